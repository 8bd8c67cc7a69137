#pragma once

#include <json/value.h>

#include <map>
#include <random>
#include <string>

#include "sandbox/accounts/Status.h"

/// The players' accounts, as long as this object lives. Each call gives what the account server answers.
class Accounts {
public:
    Json::Value makeGuest();
    Json::Value enroll(const std::string& userId, const std::string& password);
    Json::Value logIn(const std::string& userId, const std::string& password);
    /// Gives a guest a name and a password of his own.
    Json::Value bind(const std::string& userId, const std::string& password, const std::string& newUserId,
                     const std::string& newPassword);

private:
    struct Account {
        std::string password;
        bool isGuest = false;
    };

    Status check(const std::string& userId, const std::string& password) const;
    Json::Value welcome();
    std::string drawSecret();

    std::map<std::string, Account> m_mapAccounts;
    int m_iGuests = 0;
    std::random_device m_oRandom;
};
