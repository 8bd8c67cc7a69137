#pragma once

#include "login/PassportServer.h"

class Account;
class Node;

// The account that is remembered on this device. There is one at most.

/// Null when there is none.
const Account* getKeptAccount();
/// Whether it is a guest's: nobody else knows its password.
bool isGuestKept();
/// Gives the guest's account a name; where none is kept this makes a new account.
void registerKeptAccount(const std::string& userId, const std::string& password,
                         const PassportServer::Answer<Passport>& answer);

/// The player has logged in: from now on he plays with this account.
void enterWith(const Passport& passport, bool isRegistered);
/// Whether an answer has come too late: the player has left the screen that asked, and come in another way since. A
/// guest whose account it took the place of would never find his lord again.
bool isOvertaken(const Node& screen, const Passport& passport);
/// He has bound his guest's account to a name in the middle of a game. The next login takes the new token. Nothing
/// changes when somebody else plays here by now.
void upgradeTo(const Passport& passport);
