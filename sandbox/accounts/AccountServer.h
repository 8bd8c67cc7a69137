#pragma once

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <string>

#include "sandbox/accounts/Accounts.h"
#include "sandbox/accounts/Bulletin.h"
#include "sandbox/web/WebServer.h"

/// Keeps the accounts and tells where the game servers are, on this machine. It answers by itself, on threads of its
/// own, and can behave as badly as a server does on a bad day.
class AccountServer {
public:
    /// Silent: requests wait until the mood changes. Babbling: what it says means nothing.
    enum class Mood { Helpful, Refusing, Silent, Babbling };

    /// Port 0 takes any that is free. Without a file the accounts are forgotten with this object.
    explicit AccountServer(Bulletin bulletin, int port = 0, const std::string& file = {});
    ~AccountServer();
    AccountServer(const AccountServer&) = delete;
    AccountServer& operator=(const AccountServer&) = delete;

    /// What the paths of the requests follow; ends in "/".
    std::string getAddress() const { return m_oWeb.getAddress() + "VLManager/"; }
    int getRequestCount() const { return m_oWeb.getRequestCount(); }

    void setMood(Mood mood);
    /// How long each answer takes.
    void setDelay(std::chrono::milliseconds delay);
    void setBulletin(Bulletin bulletin);

private:
    std::string answer(const std::string& path, const WebForm& form);
    Json::Value serve(const std::string& path, const WebForm& form);

    std::mutex m_oMutex;
    std::condition_variable m_oMoodChanged;
    Mood m_eMood = Mood::Helpful;
    std::chrono::milliseconds m_oDelay{0};
    Bulletin m_oBulletin;
    Accounts m_oAccounts;
    /// Last, since its threads use all the others.
    WebServer m_oWeb;
};
