#pragma once

#include <json/forwards.h>

#include <string>
#include <vector>

#include "model/role/ServerInfo.h"

/// The game servers of the account server's last answer, the largest index first.
class ServerList {
public:
    /// Replaces all servers; entries that are none are left out.
    void read(const Json::Value& servers);
    bool isEmpty() const { return m_oServers.empty(); }

    /// Those that this build shows to its players.
    std::vector<Ref<ServerInfo>> getListed() const;
    /// Null when no listed server has this index.
    Ref<ServerInfo> getServerInfoByIndex(int index) const;
    /// -1 when none is listed.
    int getServerIndexMax() const;

private:
    std::vector<Ref<ServerInfo>> m_oServers;
};

/// 0 when the client's version may enter, -1 when it is too old, 1 when it is too new. Missing numbers count as 0.
int verifyVersion(const std::string& client, const ServerInfo& server);
