/*
 * Keeps the servers of an answer in descending order of index, and filters them by status and show
 * flag whenever they are asked for. The lookups go through getListed, so a server that isn't shown
 * can't be found by its index either. verifyVersion stands apart and compares a client with one
 * server's limits.
 */
#include "login/ServerList.h"

#include <json/value.h>

#include <algorithm>
#include <array>
#include <iterator>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"

namespace {

constexpr int kLastListedStatus = 3;

// A show flag of 0 lists only servers that aren't hidden, 1 only the hidden ones, and any other
// value both.
bool isListed(const ServerInfo& server) {
    if (server.getStatus() < 0 || server.getStatus() > kLastListedStatus) return false;
    const int showFlag = GameConfigs::shareConfigs().getServerShowFlag();
    return server.getFlagEx() == FlagEx::Hide ? showFlag != 0 : showFlag != 1;
}

using Version = std::array<int, 3>;

// "1.2" becomes 1.2.0, and a fourth number is dropped. Arrays compare from the left by number, so
// 1.10.0 is above 1.9.9.
Version readVersion(const std::string& text) {
    Version version{};
    const auto parts = splitStr(text, ".");
    for (size_t i = 0; i < std::min(parts.size(), version.size()); ++i) version[i] = string2int(parts[i]);
    return version;
}

}  // namespace

void ServerList::read(const Json::Value& servers) {
    // Cleared before the check, so an answer that is no array leaves an empty list and not the old
    // one.
    m_oServers.clear();
    if (!servers.isArray()) return;
    for (const Json::Value& entry : servers) {
        if (auto server = ServerInfo::create(entry))
            m_oServers.push_back(server);
        else
            LOG_WARN("An entry of the server list is no server");
    }
    std::ranges::stable_sort(m_oServers, std::ranges::greater{},
                             [](const auto& server) { return server->getServerIndex(); });
}

std::vector<Ref<ServerInfo>> ServerList::getListed() const {
    std::vector<Ref<ServerInfo>> listed;
    std::ranges::copy_if(m_oServers, std::back_inserter(listed), [](const auto& server) { return isListed(*server); });
    return listed;
}

Ref<ServerInfo> ServerList::getServerInfoByIndex(int index) const {
    for (const auto& server : getListed())
        if (server->getServerIndex() == index) return server;
    return nullptr;
}

int ServerList::getServerIndexMax() const {
    const auto listed = getListed();
    // The front is the largest only because read has sorted the servers.
    return listed.empty() ? -1 : listed.front()->getServerIndex();
}

int verifyVersion(const std::string& client, const ServerInfo& server) {
    const Version version = readVersion(client);
    const Version highest = readVersion(server.getVerMax());
    // With limits of 1.3.0 and 1.5.0, 1.6.0 gives 1, 1.4.0 gives 0 and 1.2.9 gives -1. The highest
    // version itself may enter whatever the lowest is.
    if (version > highest) return 1;
    return version < highest && version < readVersion(server.getVerMin()) ? -1 : 0;
}
