/*
 * Holds the accounts in a map by user id and, where a file is named, mirrors them there as JSON.
 * Each request is answered with a status, and on success welcome() adds the token. Changes go into
 * the map first, then save() writes all of it anew. Nothing here locks, so calls must come one at
 * a time.
 */
#include "sandbox/accounts/Accounts.h"

#include <json/json.h>

#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/io/Files.h"
#include "sandbox/accounts/Password.h"

Accounts::Accounts(std::string file) : m_oStrFile(std::move(file)) {
    // A file that is there but can't be parsed makes load() throw, and with it the constructor.
    // Starting empty instead would let the next save() overwrite it.
    if (std::filesystem::exists(m_oStrFile)) load();
}

Json::Value Accounts::makeGuest() {
    // Takes the lowest free number: with guest1 and guest3 present the next is guest2. The name of
    // a guest who was bound is free again.
    int number = 1;
    while (m_mapAccounts.contains("guest" + std::to_string(number))) ++number;
    const std::string userId = "guest" + std::to_string(number);
    const std::string password = drawSecret();
    m_mapAccounts[userId] = {.seal = sealPassword(password), .token = drawSecret(), .isGuest = true};
    save();
    Json::Value answer = welcome(m_mapAccounts[userId]);
    answer["uid"] = userId;
    // Only this answer carries the password in clear. The map keeps its seal, from which it can't
    // be given again.
    answer["password"] = password;
    return answer;
}

Json::Value Accounts::enroll(const std::string& userId, const std::string& password) {
    const Json::Value answer = add(userId, password, drawSecret());
    save();
    return answer;
}

Json::Value Accounts::logIn(const std::string& userId, const std::string& password) {
    const Status status = check(userId, password);
    // Indexing would add an account for an unknown name, but check() has already found it.
    return status == Status::Done ? welcome(m_mapAccounts[userId]) : answerWith(status);
}

Json::Value Accounts::bind(const std::string& userId, const std::string& password, const std::string& newUserId,
                           const std::string& newPassword) {
    const Status status = check(userId, password);
    if (status != Status::Done) return answerWith(status);
    const Account guest = m_mapAccounts[userId];
    if (!guest.isGuest) return answerWith(Status::AlreadyBound);
    // The new account takes over the guest's token. add() leaves isGuest false, so a second bind()
    // of it ends in AlreadyBound.
    const Json::Value answer = add(newUserId, newPassword, guest.token);
    if (answer["opStatus"] != static_cast<int>(Status::Done)) return answer;
    // The guest goes only after the new account is in. If the new name is taken, or the name or
    // password is empty, he stays as he was.
    m_mapAccounts.erase(userId);
    save();
    return answer;
}

Status Accounts::check(const std::string& userId, const std::string& password) const {
    const auto found = m_mapAccounts.find(userId);
    if (found == m_mapAccounts.end()) return Status::UnknownName;
    return isSealOf(found->second.seal, password) ? Status::Done : Status::WrongPassword;
}

// Changes the map only. Whoever calls it has to save().
Json::Value Accounts::add(const std::string& userId, const std::string& password, const std::string& token) {
    if (userId.empty() || password.empty()) return answerWith(Status::Incomplete);
    if (m_mapAccounts.contains(userId)) return answerWith(Status::NameTaken);
    m_mapAccounts[userId] = {.seal = sealPassword(password), .token = token};
    return welcome(m_mapAccounts[userId]);
}

Json::Value Accounts::welcome(const Account& account) {
    Json::Value answer = answerWith(Status::Done);
    answer["tokenKey"] = account.token;
    return answer;
}

void Accounts::load() {
    Json::Value kept;
    std::ifstream file(m_oStrFile);
    std::string fault;
    // Valid JSON that isn't an object, such as a list, is refused too, since it has no member
    // names to go through.
    if (!Json::parseFromStream(Json::CharReaderBuilder(), file, &kept, &fault) || !kept.isObject()) {
        throw std::runtime_error("The accounts in " + m_oStrFile + " can't be read: " + fault);
    }
    for (const std::string& userId : kept.getMemberNames()) {
        const Json::Value& account = kept[userId];
        m_mapAccounts[userId] = {.seal = account["password"].asString(),
                                 .token = account["token"].asString(),
                                 .isGuest = account["isGuest"].asBool()};
    }
}

void Accounts::save() const {
    if (m_oStrFile.empty()) return;
    // Starts as an object, since without accounts a plain value would be written as null, which
    // load() refuses. That can happen: enroll() saves even when it has refused the first name.
    Json::Value kept = Json::objectValue;
    for (const auto& [userId, account] : m_mapAccounts) {
        kept[userId]["password"] = account.seal;
        kept[userId]["token"] = account.token;
        kept[userId]["isGuest"] = account.isGuest;
    }
    // Whoever has a token can play for its owner: nobody else on this machine reads the file.
    files().write(m_oStrFile, Json::writeString(Json::StreamWriterBuilder(), kept));
}

std::string Accounts::drawSecret() {
    return std::to_string(m_oRandom()) + std::to_string(m_oRandom());
}
