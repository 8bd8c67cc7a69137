/*
 * Checks how an entry of the server list becomes a ServerInfo, also when values are missing or of
 * the wrong type, how the package's config sets the show flag, and how days of service are
 * counted. The last test changes a static date and the shared clock, and puts both back at its
 * end.
 */
#include "model/role/ServerInfo.h"

#include <json/json.h>

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "model/DataModel.h"
#include "tests/localdb/DatabaseTest.h"

namespace {

Ref<ServerInfo> read(const std::string& text) {
    Json::Value entry;
    Json::Reader().parse(text, entry);
    return ServerInfo::create(entry);
}

}  // namespace

class ServerInfoTest : public DatabaseTest {};

TEST_F(ServerInfoTest, AnEntryOfTheListIsRead) {
    // The text "007" becomes the number 7, an isFull of 5 becomes 1, and 5000000000 is more than
    // 32 bits can hold.
    const auto server =
        read(R"({"displayerId":"007","serverName":"One","ip":"10.0.0.1","port":8600,"status":1,"isNew":1,
        "verMin":"1.0.0","verMax":"2.0.0","serverId":5000000000,"isFull":5})");
    ASSERT_NE(server, nullptr);
    EXPECT_EQ(
        server->toString(),
        "dispalayId:7, RechargeNumber:0, ServerName:One, ip:10.0.0.1, port:8600, status:1, isNew:1, verMin:1.0.0, "
        "verMax:2.0.0, flag:0, IsFull1, ServerId5000000000");
    EXPECT_EQ(server->getIsnew(), 1);
    EXPECT_EQ(read(R"({"displayerId":"000"})")->getServerIndex(), 0);
}

TEST_F(ServerInfoTest, ABrokenEntryDoesNoHarm) {
    EXPECT_EQ(read("[1]"), nullptr);
    EXPECT_EQ(read("\"text\""), nullptr);
    // Numeric text such as "8600" counts as a number, 1e20 is beyond the integers and gives 0, and
    // an array in place of the ip gives empty text.
    const auto server =
        read(R"({"displayerId":12,"serverName":{},"port":"8600","status":1e20,"isFull":null,"ip":[1]})");
    ASSERT_NE(server, nullptr);
    EXPECT_EQ(server->getServerIndex(), 12);
    EXPECT_EQ(server->getPort(), 8600);
    EXPECT_EQ(server->getStatus(), 0);
    EXPECT_EQ(server->getIp(), "");
}

TEST_F(ServerInfoTest, ABuildCanShowOnlyItsOwnServers) {
    for (const auto& [showFlag, flag] : {std::pair{0, FlagEx::Hide}, {1, FlagEx::Show}, {2, FlagEx::Hide}}) {
        write("package/ipad/config.ini",
              "[no_encrypt]<BaseConfig><serverShow>" + std::to_string(showFlag) + "</serverShow></BaseConfig>");
        GameConfigs::shareConfigs().load("ipad");
        EXPECT_EQ(ServerInfo::create()->getFlagEx(), flag) << showFlag;
    }
}

TEST(ServiceDaysTest, TheServersDaysBeginAtMidnight) {
    constexpr int64_t kMidnight = getStartOfGameDay(1'700'000'000'000);
    ServerInfo::sm_lServiceOpenDate = kMidnight - 60'000;
    // Service opens a minute before midnight, so day 1 lasts just that minute: midnight itself is
    // day 2, and one full day later day 3 begins.
    const std::pair<int64_t, int> times[] = {{-60'000, 1}, {-1, 1}, {0, 2}, {kMillisOfDay - 1, 2}, {kMillisOfDay, 3}};
    for (const auto& [since, day] : times) {
        BMClock::sharedInstance().setDeviceClock([now = kMidnight + since] { return now; });
        EXPECT_EQ(getServiceOpenDays(), day) << since;
    }
    BMClock::sharedInstance().reset();
    ServerInfo::sm_lServiceOpenDate = 0;
}
