#include "sandbox/accounts/Accounts.h"

Json::Value Accounts::makeGuest() {
    const std::string userId = "guest" + std::to_string(++m_iGuests);
    if (m_mapAccounts.contains(userId)) return makeGuest();
    const std::string password = drawSecret();
    m_mapAccounts[userId] = {.password = password, .isGuest = true};
    Json::Value answer = welcome();
    answer["uid"] = userId;
    answer["password"] = password;
    return answer;
}

Json::Value Accounts::enroll(const std::string& userId, const std::string& password) {
    if (userId.empty() || password.empty()) return answerWith(Status::Incomplete);
    if (!m_mapAccounts.try_emplace(userId, Account{.password = password}).second) return answerWith(Status::NameTaken);
    return welcome();
}

Json::Value Accounts::logIn(const std::string& userId, const std::string& password) {
    const Status status = check(userId, password);
    return status == Status::Done ? welcome() : answerWith(status);
}

Json::Value Accounts::bind(const std::string& userId, const std::string& password, const std::string& newUserId,
                           const std::string& newPassword) {
    const Status status = check(userId, password);
    if (status != Status::Done) return answerWith(status);
    if (!m_mapAccounts[userId].isGuest) return answerWith(Status::AlreadyBound);
    Json::Value answer = enroll(newUserId, newPassword);
    if (answer["opStatus"] == static_cast<int>(Status::Done)) m_mapAccounts.erase(userId);
    return answer;
}

Status Accounts::check(const std::string& userId, const std::string& password) const {
    const auto found = m_mapAccounts.find(userId);
    if (found == m_mapAccounts.end()) return Status::UnknownName;
    return found->second.password == password ? Status::Done : Status::WrongPassword;
}

Json::Value Accounts::welcome() {
    Json::Value answer = answerWith(Status::Done);
    answer["tokenKey"] = drawSecret();
    return answer;
}

std::string Accounts::drawSecret() {
    return std::to_string(m_oRandom()) + std::to_string(m_oRandom());
}
