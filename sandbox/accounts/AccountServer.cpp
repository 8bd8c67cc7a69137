/*
 * Answers the form requests that the web server hands over from its threads. Each one passes
 * through answer(), which waits out the delay and the mood under the mutex and then lets serve()
 * pick the account call by the path. The setters take the same mutex, so what they change is never
 * read half written.
 */
#include "sandbox/accounts/AccountServer.h"

#include <json/writer.h>

#include "sandbox/accounts/Status.h"

namespace {

std::string read(const WebForm& form, const char* name) {
    const auto found = form.find(name);
    return found == form.end() ? "" : found->second;
}

}  // namespace

AccountServer::AccountServer(Bulletin bulletin, int port, const std::string& file)
    : m_oBulletin(std::move(bulletin)),
      m_oAccounts(file),
      m_oWeb([this](const std::string& path, const WebForm& form) { return answer(path, form); }, port) {}

AccountServer::~AccountServer() {
    // Requests that still wait would keep the threads from ending.
    setMood(Mood::Refusing);
}

void AccountServer::setMood(Mood mood) {
    const std::scoped_lock lock(m_oMutex);
    m_eMood = mood;
    m_oMoodChanged.notify_all();
}

void AccountServer::setDelay(std::chrono::milliseconds delay) {
    const std::scoped_lock lock(m_oMutex);
    m_oDelay = delay;
}

void AccountServer::setBulletin(Bulletin bulletin) {
    const std::scoped_lock lock(m_oMutex);
    m_oBulletin = std::move(bulletin);
}

std::string AccountServer::answer(const std::string& path, const WebForm& form) {
    std::unique_lock lock(m_oMutex);
    // The condition never holds, so a change of mood can't cut the delay short. The mutex is free
    // meanwhile, and the setters get through.
    m_oMoodChanged.wait_for(lock, m_oDelay, [] { return false; });
    m_oMoodChanged.wait(lock, [this] { return m_eMood != Mood::Silent; });
    if (m_eMood == Mood::Babbling) return "<html>It works!</html>";
    // serve() runs with the mutex held, because Accounts has no lock of its own.
    const Json::Value reply = m_eMood == Mood::Refusing ? answerWith(Status::Busy) : serve(path, form);
    return Json::writeString(Json::StreamWriterBuilder(), reply);
}

Json::Value AccountServer::serve(const std::string& path, const WebForm& form) {
    const std::string userId = read(form, "uid");
    const std::string password = read(form, "password");
    if (path == "VLManager/getServerInfo") return write(m_oBulletin);
    if (path == "VLManager/loginToSp") return m_oAccounts.logIn(userId, password);
    if (path == "VLManager/registUserToSp") {
        // What counts is whether the field was sent: an empty "uid" goes to enroll() and is
        // refused as Incomplete, while a missing one makes a guest.
        return form.contains("uid") ? m_oAccounts.enroll(userId, password) : m_oAccounts.makeGuest();
    }
    if (path == "VLManager/bindUserToSp") {
        return m_oAccounts.bind(userId, password, read(form, "newUid"), read(form, "newPassword"));
    }
    return answerWith(Status::Incomplete);
}
