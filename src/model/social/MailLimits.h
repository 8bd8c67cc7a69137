#pragma once

#include <string>

#include "localdb/DBConnector.h"

// How many mails the local database keeps. Everything concerns the mails of the current server and role only.

/// The parts of the mailbox, as conditions on the table.
inline constexpr const char* kPersonalMails = "collect=0 AND type NOT IN (2,3)";
inline constexpr const char* kBattleMails = "collect=0 AND type IN (2,3)";
inline constexpr const char* kCollectedMails = "collect=1";

inline constexpr int kMostPersonalMails = 100;

/// Runs a query of the mail table that ends with a condition, and gets the mails of the current server and role.
Statement queryMails(const std::string& sql, const std::string& end = "");

/// Unread mails that were not collected.
int getUnreadEmailCount();

// What deletes mails gives 0, or the database's code for the failure.

/// Deletes mails of more than 40 days, collected ones too.
int checkEmailValidByDate_();

// Make room for one more mail where a part is full, oldest first; mails of one date go together.

int checkPersonalEmail_();
int checkBattleEmail_();
int checkCollectEmail_();

/// Deletes what is too much after many mails came at once, oldest first.
int keepNewestPersonalEmail_();
