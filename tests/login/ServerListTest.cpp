/*
 * Checks how a list of game servers is read from JSON and how a client version is placed within a
 * server's range. The first test gives ServerList a mixed array and then a bare string; the second
 * asks verifyVersion for -1, 0 or 1.
 */
#include "login/ServerList.h"

#include <gtest/gtest.h>
#include <json/value.h>

namespace {

Json::Value entry(const char* index, int status, const char* name = "") {
    Json::Value server;
    server["displayerId"] = index;
    server["status"] = status;
    server["serverName"] = name;
    return server;
}

TEST(ServerListTest, ListsOnlyServersThatPlayersMaySee) {
    Json::Value servers(Json::arrayValue);
    for (const auto& server : {entry("002", 1, "first"), entry("007", 3), entry("2", 0, "second"), entry("9", 100),
                               entry("8", 4), Json::Value("nonsense")})
        servers.append(server);
    ServerList list;
    list.read(servers);

    // Statuses 1, 3 and 0 are listed, 100 and 4 are not. "002" and "2" are both index 2, and the
    // lookup gives the one read first.
    EXPECT_EQ(list.getListed().size(), 3u);
    EXPECT_EQ(list.getServerIndexMax(), 7);
    EXPECT_EQ(list.getServerInfoByIndex(9), nullptr);
    ASSERT_NE(list.getServerInfoByIndex(2), nullptr);
    EXPECT_EQ(list.getServerInfoByIndex(2)->getServerName(), "first");

    // A value that isn't an array still replaces the old list.
    list.read("nonsense");
    EXPECT_TRUE(list.isEmpty());
    EXPECT_EQ(list.getServerIndexMax(), -1);
}

TEST(ServerListTest, ComparesVersionsByNumber) {
    // As text, "1.2.10" would sort below "1.2.7".
    const struct {
        const char *client, *lowest, *highest;
        int result;
    } kCases[] = {
        {"1.2.7", "1.2.0", "1.2.7", 0}, {"1.2.7", "1.2.7", "1.3.0", 0},  {"1.2.7", "1.2.8", "1.3.0", -1},
        {"1.2.7", "1.0.0", "1.2.6", 1}, {"1.2.7", "1.2.0", "1.2.10", 0}, {"1.10.0", "1.9.9", "2.0.0", 0},
    };
    for (const auto& versions : kCases) {
        auto server = ServerInfo::create();
        server->setVerMin(versions.lowest);
        server->setVerMax(versions.highest);
        EXPECT_EQ(verifyVersion(versions.client, *server), versions.result)
            << versions.client << " in " << versions.lowest << " to " << versions.highest;
    }
}

}  // namespace
