/*
 * These tests cover what the client does by itself: which results it asks the server for and when,
 * and what the answers and the passing of time do to the model. Each test logs in with a player
 * based on kPlayer, lets the robot run the clock, and then reads the requests or the model. The
 * server is told to refuse or replace single answers, which brings about retries and odd replies.
 */
#include <gmock/gmock.h>

#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceMgr.h"
#include "model/shop/DailyRecharge.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchInfo.h"
#include "model/world/WildNode.h"
#include "session/TrainingEnd.h"
#include "tests/session/SessionTest.h"

using testing::UnorderedElementsAreArray;

TEST_F(SessionTest, EachResultIsAskedForWithGrowingDelays) {
    loginToCp login = read(kPlayer);
    login.clear_battleinfo();
    login.mutable_traininginfo(0)->set_millisend(kNow);
    *login.add_traininginfo() = login.traininginfo(0);
    login.mutable_traininginfo(1)->set_id(6);
    // They fight in one battle.
    *login.add_actioninfo() = login.actioninfo(0);
    // The copy keeps the battle of the first march and differs in its id alone. Battle 30 is
    // therefore asked for once a round, not once for each march.
    login.mutable_actioninfo(2)->set_id(22);
    login.mutable_actioninfo(1)->set_actiontype(0);
    login.mutable_actioninfo(1)->set_needtime(0);
    m_oServer.refuse("backGame", iSUCCESS);
    logIn(login);
    m_oRobot.wait(1);
    takeRequests();
    m_oRobot.wait(30);
    // After 2, 8 and 26 seconds.
    std::vector<std::string> wanted;
    // The waits are 2, 6 and 18 seconds, each three times the last, so requests go out at 2, 8 and
    // 26. That makes three rounds of four. Another tripled wait would end at 26 + 54 = 80, and the
    // 31 seconds that follow bring just the backGame.
    for (int i = 0; i < 3; ++i) {
        wanted.insert(wanted.end(), {"produceEnd 7 5", "produceEnd 7 6", "battleEnd 7 30 1699999990000",
                                     "scoutEnd 7 21 1699999990000"});
    }
    EXPECT_THAT(takeRequests(), UnorderedElementsAreArray(wanted));
    m_oRobot.wait(31);
    EXPECT_THAT(takeRequests(), testing::ElementsAre("backGame 7"));
}

TEST_F(SessionTest, TheClockFollowsTheServerButNotAnAnswerThatTheDeviceSleptThrough) {
    logIn(read(kPlayer));
    m_oRobot.wait(1);
    int64_t ahead = 5000;
    int64_t slept = 0;
    // The answer takes the device's time plus ahead before the device clock jumps by slept. Both
    // are captured by reference, so a new value shows in the next answer without replacing the
    // handler.
    m_oServer.replace("backGame", [&](const args& request) {
        args reply = request;
        reply.mutable_backgame()->set_operatestatus(iSUCCESS);
        reply.mutable_backgame()->set_currenttime(m_oRobot.getMillis() + ahead);
        m_oRobot.setMillis(m_oRobot.getMillis() + slept);
        return reply;
    });
    AutoRequester::sharedInstance()->reqBackGame();
    m_oRobot.wait(0.5f);
    EXPECT_NEAR(getMillisServer() - m_oRobot.getMillis(), ahead, 100);
    // The answer now arrives two hours after its time was taken. Believing it would put the server
    // almost two hours behind the device, so the old lead of 5000 ms has to stay.
    slept = 2 * kHour;
    AutoRequester::sharedInstance()->reqBackGame();
    m_oRobot.wait(0.5f);
    EXPECT_NEAR(getMillisServer() - m_oRobot.getMillis(), ahead, 100);
}

TEST_F(SessionTest, ATrainingEndsAsTheServerSays) {
    struct Case {
        const char* reply;
        int soldiers;
        int trainings;
        int eaten;
    };
    // A success with a known training and a team gives 10 soldiers, who eat 10 more per hour.
    // 11008 keeps the training running, while 11016 and 3 remove it without soldiers. A success
    // without a team, or for the unknown training 77, changes nothing.
    const Case cases[] = {
        {"operateStatus: 1 producingId: 5 teamId: 8", 10, 0, 10},
        {"operateStatus: 11008 producingId: 5 needTime: 5000", 0, 1, 0},
        {"operateStatus: 11016 producingId: 5", 0, 0, 0},
        {"operateStatus: 3 producingId: 5", 0, 0, 0},
        {"operateStatus: 1 producingId: 5", 0, 1, 0},
        {"operateStatus: 1 producingId: 77 teamId: 8", 0, 1, 0},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.reply);
        logIn(read(kPlayer));
        m_oRobot.wait(1);
        const int eaten = ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour();
        produceEnd result;
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(c.reply, &result));
        endTraining(result);
        // The same result comes twice, and the second must find nothing left to do: 10 soldiers,
        // not 20.
        endTraining(result);
        m_oRobot.wait(1);
        const Team* team = TroopHelper::getTeamBySoldierType(*TroopHelper::getTroopUngrouped(getMyCity()), 120030);
        EXPECT_EQ(team != nullptr ? team->getQuantity() : 0, c.soldiers);
        EXPECT_EQ(getMyCity()->getTrainingArray().size(), c.trainings);
        EXPECT_EQ(ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour() - eaten, c.eaten);
        logout(false);
    }
}

TEST_F(SessionTest, WhatHasHadItsTimeGoes) {
    logIn(read(kPlayer));
    DataModel& model = *DataModel::sharedInstance();
    // A march with no times set counts as over and goes within the first second. The count of 0
    // and the sum of 60 must last until the clock is moved on by a day.
    model.getMarchInfoArray().push_back(MarchInfo::create());
    CoolingManager::sharedInstance()->setTryBattleCount(0);
    DailyRecharge::sharedInstance()->setDailyRechargedSum(60);
    ASSERT_EQ(model.getMapBattleInfo().size(), 1);
    int heard = 0;
    Object listener;
    for (const char* name : {"event_refresh_wild", "event_refresh_battle_info", "event_refresh_try_battle_count"}) {
        observe(&listener, name, [&heard] { ++heard; });
    }
    m_oRobot.wait(1);
    EXPECT_TRUE(model.getMarchInfoArray().empty());
    EXPECT_EQ(heard, 0);
    EXPECT_EQ(CoolingManager::sharedInstance()->getTryBattleCount(), 0);
    EXPECT_EQ(DailyRecharge::sharedInstance()->getDailyRechargedSum(), 60);

    m_oRobot.setMillis(kNow + 24 * kHour);
    m_oRobot.wait(1);
    EXPECT_TRUE(getMyCity()->getWildNodeArray().empty());
    EXPECT_TRUE(model.getMapBattleInfo().empty());
    EXPECT_EQ(CoolingManager::sharedInstance()->getTryBattleCount(), 3);
    EXPECT_EQ(DailyRecharge::sharedInstance()->getDailyRechargedSum(), 0);
    EXPECT_EQ(heard, 3) << "once each";
}

TEST_F(SessionTest, GrainAndIronAreWhatTheServerReckons) {
    loginToCp login = read(kPlayer);
    login.mutable_buildinginfo(1)->set_level(60);
    logIn(login);
    m_oRobot.wait(1);
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    // The division drops the fraction, so a net gain below 3600 an hour would give 0, and the
    // check of the grain would prove nothing.
    const int perSecond = (resources.getGrainProduceTotalPerHour() + resources.getGrainWildProduceTotalPerHour() -
                           resources.getTroopConsumeTotalPerHour()) /
                          3600;
    EXPECT_NE(perSecond, 0);
    m_oServer.refuse("microSync", 29001);
    AutoRequester::sharedInstance()->reqBackMicroSync();
    m_oRobot.wait(1);
    // It is asked for again.
    m_oServer.replace("microSync", [this](const args& request) {
        args reply = request;
        reply.mutable_microsync()->set_operatestatus(1);
        reply.mutable_microsync()->set_grain(5000);
        reply.mutable_microsync()->set_iron(4000);
        // The amounts are 100 seconds old, so the grain has to be brought forward. A net gain of
        // 7200 an hour is 2 a second and turns 5000 into 5200, give or take 4. Iron must stay at
        // 4000.
        reply.mutable_microsync()->set_calculatetime(m_oRobot.getMillis() - 100'000);
        return reply;
    });
    m_oRobot.wait(5);
    EXPECT_NEAR(getMyCity()->getTotalGrain(), 5000 + 100 * perSecond, 2 * perSecond);
    EXPECT_EQ(getMyCity()->getTotalIron(), 4000);
}
