/*
 * Pushes from the server are handed to the client as a message name and a text, and the tests
 * check what the model, the mails and the screen make of them. A push changes the model's
 * singletons, which are then read directly. Where a sum or a text takes shape later, the robot
 * first lets some time run. Within a test the pushes build on one another, so their order matters.
 */
#include "engine/core/Log.h"
#include "model/activities/Achievements.h"
#include "model/city/ResourceMgr.h"
#include "model/shop/DailyRecharge.h"
#include "model/world/WildLand.h"
#include "model/world/WorldBoss.h"
#include "tests/session/PushTest.h"

using testing::ElementsAre;

TEST_F(PushTest, TheBossComesAndGoes) {
    struct Case {
        int64_t begins;
        bool isTime;
    };
    // The event lasts one kHour, and its time counts from before the start until the end. One that
    // starts in an hour is on, one that began half an hour ago has half an hour left, and one that
    // began two hours ago has been over for an hour.
    for (const Case& c : {Case{+kHour, true}, Case{-kHour / 2, true}, Case{-2 * kHour, false}}) {
        const int64_t begin = getMillisServer() + c.begins;
        hear("getBossActivityStartTime", formatStr("activityStartTime: %lld activityDuration: %lld", begin, kHour));
        EXPECT_EQ(WorldBoss::sm_bIsBossTime, c.isTime);
        EXPECT_EQ(WorldBoss::sm_llBossTime, begin);
    }
}

TEST_F(PushTest, ARechargeEventTakesThePlaceOfTheLastOneUntilItEnds) {
    DailyRecharge& recharge = *DailyRecharge::sharedInstance();
    // The second event overwrites the first: the amount goes from 100 to 300, and the list of
    // prizes stays at one entry instead of growing to two.
    for (const int amount : {100, 300}) {
        hear("updateRechargeActivities",
             formatStr("updateType: 1 buyCount: %d limitTime: %lld awardProp { propId: 15001 count: 2 }", amount,
                       getMillisServer() + kHour));
        EXPECT_EQ(recharge.getDailyEventRechargeMoney(), amount);
        EXPECT_EQ(recharge.getPropsArrForRecharge().size(), 1U);
    }
    EXPECT_GT(recharge.getDailyRechargeEventExpireTime(), getMillisServer());
    hear("updateRechargeActivities", "updateType: 0");
    EXPECT_EQ(recharge.getDailyRechargeEventExpireTime(), 0);
    EXPECT_TRUE(recharge.getPropsArrForRecharge().empty());
}

TEST_F(PushTest, WildLandIsDealtAnew) {
    VarMgr::sm_iMaxHoursOfOneOffWild = 0;
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    EXPECT_GT(resources.getGrainWildProduceTotalPerHour(), 0);
    hear("getWildMapInfo",
         "wildInfo { wildId: 50 nodeId: 5021040 baseWildId: 5012004 lifePeriod: 9 generateTime: 1700000000000 "
         "isOccupy: true } wildInfo { wildId: 51 }");
    m_oRobot.wait(1.1f);
    const auto& wild = getMyCity()->getWildNodeArray();
    // The second wildInfo, which has nothing but its id, adds no node. The assertion also stops
    // the test before wild[0] is read from an empty array.
    ASSERT_EQ(wild.size(), 1U);
    // The expected values match the digits 012 and 004 of baseWildId 5012004, not the wildId 50 of
    // the message.
    EXPECT_EQ(wild[0]->getWildId(), 12);
    EXPECT_EQ(wild[0]->getLevel(), 4);
    EXPECT_EQ(resources.getGrainWildProduceTotalPerHour(), 0);
    EXPECT_EQ(resources.getIronWildProduceTotalPerHour(), 42);
    EXPECT_TRUE(DataModel::sharedInstance()->getMapRef().at(getWildPeriod()));
    VarMgr::cache();
}

TEST_F(PushTest, ACityThatHasMovedIsSeen) {
    hear("moveCity", "cityId: 70 nodeId: 2100104");
    m_oRobot.wait(1.1f);
    EXPECT_TRUE(m_oRobot.sees("Your city has moved.")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Tap to go on"));
}

TEST_F(PushTest, GoodSoilHelpsOnlyTheCityThatStandsOnIt) {
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    const auto moveTo = [&](int nodeId) {
        hear("moveCity", formatStr("cityId: 70 nodeId: %d", nodeId));
        m_oRobot.wait(1.1f);
        return resources.getGrainProduceTotalPerHour();
    };
    constexpr int kBareGround = 2100101;
    constexpr int kGoodSoil = 2100104;
    const int plain = moveTo(kBareGround);
    EXPECT_GT(moveTo(kGoodSoil), plain);
    // Back on bare ground the sum must be what it was, so the bonus is taken off again and doesn't
    // pile up over several moves.
    EXPECT_EQ(moveTo(kBareGround), plain);
}

TEST_F(PushTest, TheLastMissionOfTheGuideBringsThreeLetters) {
    const auto mission = Mission::create();
    mission->setId(17028);
    mission->save();
    const int iron = getMyCity()->getTotalIron();
    hear("getMainTaskAward", "");
    EXPECT_EQ(Mission::getMissionPrimary()->getId(), 17029);
    EXPECT_GT(getMyCity()->getTotalIron(), iron + 200);
    EXPECT_EQ(takeMails().size(), 3U);
}

TEST_F(PushTest, AnAchievementOpensItsReward) {
    const auto& achievements = Achievements::sharedInstance()->getFruition();
    const size_t known = achievements.size();
    hear("informClientAchievementFinish", "achievementId: 15023");
    // The same achievement is told twice, and the list may grow by one only.
    hear("informClientAchievementFinish", "achievementId: 15023");
    ASSERT_EQ(achievements.size(), known + 1);
    EXPECT_EQ(achievements.back()->getType(), 3);
    EXPECT_EQ(achievements.back()->getStatus(), GiftStatus::CanGet);
}

TEST_F(PushTest, TitlesComeAndGo) {
    hear("titleChanged", "titleType: 5 changeType: 1");
    EXPECT_TRUE(getMyRole()->isTitle(5));
    hear("titleChanged", "titleType: 5 changeType: 0");
    EXPECT_FALSE(getMyRole()->isTitle(5));
}

TEST_F(PushTest, TheServerEndsTheSessionAndTellsWhyEachTime) {
    const std::string elsewhere = "Info: Your account has been logged in elsewhere";
    const std::string maintenance = "Info: System Maintenance, please try later";
    std::vector<std::string> boxes;
    setEngineLog([&boxes](LogLevel level, const std::string& line) {
        if (level == LogLevel::Error) boxes.push_back(line);
    });
    // Each round needs its own login, as the push clears the role and closes the connection.
    // Status 1 comes again at the end to show that its message isn't held back as already told.
    for (const char* status : {"operateStatus: 1", "operateStatus: 10005", "operateStatus: 1"}) {
        logIn(read(kPlayer));
        ASSERT_NE(getMyRole(), nullptr);
        hear("loginStatus", status);
        EXPECT_EQ(getMyRole(), nullptr);
        EXPECT_FALSE(BMNetMgr::sharedInstance().getIsConnected());
    }
    // The callback holds a reference to the local boxes, so it has to be removed before they go
    // out of scope.
    setEngineLog(nullptr);
    EXPECT_THAT(boxes, ElementsAre(elsewhere, maintenance, elsewhere));
}

TEST_F(PushTest, ACityThatCannotMoveTellsWhy) {
    for (const char* message : {"moveCity", "moveCityByRandom"}) {
        hear(message, "operateStatus: 19003");
        EXPECT_TRUE(m_oRobot.sees("The march no longer exists")) << message;
        // Both messages bring the same text. The first has to be gone before the second is sent,
        // or sees() could find the old one.
        m_oRobot.wait(5);
    }
}
