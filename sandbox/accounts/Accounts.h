#pragma once

#include <json/value.h>

#include <map>
#include <random>
#include <string>

#include "sandbox/accounts/Status.h"

/// The players' accounts. Each call gives what the account server answers.
class Accounts {
public:
    /// Kept in the file. Without one they last as long as this object.
    explicit Accounts(std::string file = {});

    Json::Value makeGuest();
    Json::Value enroll(const std::string& userId, const std::string& password);
    Json::Value logIn(const std::string& userId, const std::string& password);
    /// Gives a guest a name and a password of his own. To the game servers he stays the same.
    Json::Value bind(const std::string& userId, const std::string& password, const std::string& newUserId,
                     const std::string& newPassword);

private:
    struct Account {
        std::string seal;
        /// By which the game servers know him.
        std::string token;
        bool isGuest = false;
    };

    void load();
    void save() const;
    Status check(const std::string& userId, const std::string& password) const;
    Json::Value add(const std::string& userId, const std::string& password, const std::string& token);
    static Json::Value welcome(const Account& account);
    std::string drawSecret();

    const std::string m_oStrFile;
    std::map<std::string, Account> m_mapAccounts;
    std::random_device m_oRandom;
};
