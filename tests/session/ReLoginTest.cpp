/*
 * Breaks the connection at chosen moments and checks that the model after the re-login equals the
 * one a fresh login gives. Some tests script the login replies with kPlayer and kLater, others
 * play against the demo server. loseConnection() drops the link and waits for the outcome, and
 * describeFresh() supplies the model to compare with. The rest covers what a reply leaves out, a
 * day that begins while offline, replies that end the session, and pushes that arrive while one
 * session gives way to the next.
 */
#include <thread>

#include "base/TimeText.h"
#include "model/AccountValues.h"
#include "model/shop/DailyRecharge.h"
#include "model/troops/TroopHelper.h"
#include "sandbox/envelopes/Loopback.h"
#include "tests/BareRoot.h"
#include "tests/ModelText.h"
#include "tests/ScriptedServer.h"
#include "tests/session/SessionTest.h"
#include "uikit/maps/ShownLand.h"

namespace {

/// What became of the lord while the connection was lost.
const char* const kLater = R"(
    operateStatus: 27100 guid: "guid" loginCountPerDevice: 1
    roleInfo { id: 7 name: "Anna" level: 21 vipLevel: 1 rechargedMoney: 70 coin: 900 guideStep: 14 titles: 4 }
    cityInfo { id: 70 name: "Home" nodeId: 2121136 totalGrain: 4000 totalIron: 3000 }
    buildingInfo { id: 1 type: 10000 cityId: 70 level: 7 }
    buildingInfo { id: 3 type: 10013 cityId: 70 level: 1 }
    trainingInfo { id: 6 buildingId: 1 soldierType: 120050 quantity: 20 millisEnd: 1700000900000 cityId: 70 }
    troopInfo { id: 10 cityId: 70 type: 0 status: 1 nodeId: 2121136 teamInfo { id: 1 soldierType: 120050 quantity: 9 } }
    troopInfo {
        id: 11 cityId: 70 name: "Riders" type: 1 status: 1 garrisonStatus: 1 nodeId: 2121136 nodeName: "Home"
        teamInfo { id: 4 soldierType: 120050 quantity: 10 }
    }
    troopInfo { id: 13 type: 2 teamInfo { id: 3 soldierType: 120030 quantity: 5 } }
    actionInfo {
        id: 22 troopId: 99 actionType: 2 actionPath: 2130140 actionPath: 2121136 startTime: 1699999990000
        needTime: 60000 processStatus: 2 battleId: 31
    }
    battleInfo { id: 31 startTime: 1700000000000 fightTime: 600000 }
    techInfo { techId: 14000 techLevel: 3 }
    wildInfo { id: 41 nodeId: 2121141 baseWildId: 5012004 millisBorn: 1699999000000 isOccupied: true }
    upgradeQueueInfo { index: 3 type: 1 lastTime: 1700000000000 usedTime: 90000 }
    welfareQueueInfo { type: 3 remainCount: 4 lastTime: 1700000000000 }
    knapsackInfo { propId: 15002 count: 1 }
    mainTaskInfo { taskId: 17006 taskStatus: 0 doTimes: 0 }
    battleBuffInfo: ""
)";

/// The demo player, with a world around him.
class ReLoginTest : public SessionTest {
protected:
    /// Breaks the connection, and waits until the player has logged in again, or has left.
    void loseConnection() {
        const size_t logins = countLogins();
        m_oServer.drop();
        // A new login request alone isn't enough, as it goes out before its answer is applied; nor
        // is a ready session, which may not have noticed the drop yet. An emptied token means that
        // the player has left instead.
        const auto isOver = [&] {
            return (countLogins() > logins && SessionState::sharedInstance().isReady()) ||
                   AccountValues::sm_oStrTokenKey.empty();
        };
        ASSERT_TRUE(m_oRobot.until(isOver));
        // As long as describeFresh() waits, so that both models have run on for the same time.
        m_oRobot.wait(1.1f);
    }
    size_t countLogins() {
        // takeRequests() is emptied by each call, so the sum is kept in a member.
        for (const std::string& request : takeRequests()) m_iLogins += request.starts_with("loginToCp") ? 1 : 0;
        return m_iLogins;
    }
    /// Full stores keep time from showing.
    void fillStores() {
        constexpr int64_t kMore = 1'000'000'000;
        // Changes the server's record only; the client learns of it at its next login.
        m_oWorld.findLord(1001)->earn({.grain = kMore, .iron = kMore});
    }
    /// The same moment after a login that nothing troubled.
    ModelText describeFresh() {
        // Ends the running session, so a caller has to describe its own model first. The stores
        // are filled before the new login, so that its answer brings them.
        logout(false);
        fillStores();
        DemoPlayer::logIn("demo");
        m_oRobot.wait(1.1f);
        return ModelText::describe();
    }

private:
    size_t m_iLogins = 0;
};

}  // namespace

TEST_F(ReLoginTest, TheModelEqualsAFreshSnapshot) {
    logIn(read(kPlayer));
    // Held over the re-login to check that it updates these objects instead of putting new ones in
    // their place.
    const Ref<City> city = getMyCity();
    const Ref<Troop> riders = TroopHelper::getTroopById(11);
    constexpr int kOtherLand = 3;
    ShownLand::sm_eLandType = kOtherLand;
    setReply(read(kLater));
    loseConnection();
    EXPECT_EQ(ShownLand::sm_eLandType, kOtherLand) << "the map shows it";
    EXPECT_TRUE(AutoRequester::sharedInstance()->isChecking());
    EXPECT_EQ(getMyCity(), city) << "screens hold the records";
    EXPECT_EQ(TroopHelper::getTroopById(11), riders);
    const ModelText after = ModelText::describe();
    EXPECT_EQ(compare(describeFresh(), after), "");
}

TEST_F(ReLoginTest, WhatTheReplyLeavesOutStaysAsItIs) {
    loginToCp login = read(kPlayer);
    loginToCp::RoleInfo& lord = *login.mutable_roleinfo(0);
    lord.set_totalexploit(900);
    lord.set_currfolklotcosts(30);
    lord.set_currkindomlotcosts(60);
    lord.set_haspreciouscard(true);
    logIn(login);
    loginToCp later = read(kLater);
    // kLater names title 4 itself, so it is cleared to see the old one stay. The other values kept
    // are ones kLater doesn't have; the 950 further down shows that a value in the reply is taken.
    later.mutable_roleinfo(0)->clear_titles();
    setReply(later);
    loseConnection();
    const Role& role = *getMyRole();
    EXPECT_EQ(role.getLevel(), 21);
    EXPECT_EQ(role.getExploitAnd(), 900);
    EXPECT_EQ(role.getCurrFolkLotCosts(), 30);
    EXPECT_EQ(role.getCurrKindomLotCosts(), 60);
    EXPECT_TRUE(role.getHasZhiZunCard());
    EXPECT_TRUE(role.isTitle(4));
    later.mutable_roleinfo(0)->set_totalexploit(950);
    setReply(later);
    loseConnection();
    EXPECT_EQ(role.getExploitAnd(), 950);
}

TEST_F(ReLoginTest, ADayBeginsWithoutAConnectionToo) {
    constexpr int64_t kMinute = 60'000;
    // Rounds down to the minute, as 61,500 would become 60,000, and then steps on by minutes until
    // the game's own day token changes. So midnight is found in whatever time zone the token uses.
    int64_t midnight = kNow / kMinute * kMinute;
    while (getTimeTokenByMillis(midnight) == getTimeTokenByMillis(kNow)) midnight += kMinute;
    // Leaves ten seconds for the first login and a re-login on the same day, which must keep the
    // day's sum.
    m_oRobot.setMillis(midnight - 10'000);
    logIn(read(kPlayer));
    DailyRecharge& recharge = *DailyRecharge::sharedInstance();
    recharge.setDailyRechargedSum(60);
    setReply(read(kLater));
    loseConnection();
    EXPECT_EQ(recharge.getDailyRechargedSum(), 60);

    int trials = 0;
    Object tower;
    observe(&tower, "event_refresh_try_battle_count",
            [&trials] { trials = CoolingManager::sharedInstance()->getTryBattleCount(); });
    CoolingManager::sharedInstance()->setTryBattleCount(0);
    // With logins lost, the ten seconds below run past midnight unconnected. Only the event writes
    // to trials, so the 3 at the end shows both that the count was refilled and that the event was
    // posted.
    m_oServer.lose("loginToCp");
    m_oServer.drop();
    ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
    m_oRobot.wait(10);
    setReply(read(kLater));
    loseConnection();
    EXPECT_EQ(recharge.getDailyRechargedSum(), 0);
    EXPECT_EQ(trials, 3);
}

TEST_F(ReLoginTest, TheConnectionMayBreakAtAnyMoment) {
    // The delays stretch the login, so that breaks after 0 to 9 frames can fall into different
    // stages of it.
    m_oServer.delay("loginToCp", 50);
    m_oServer.delay("getHeroesInfo", 50);
    const ModelText fresh = describeFresh();
    for (int frames = 0; frames < 10; ++frames) {
        SCOPED_TRACE(frames);
        logout(false);
        // Starts the login by way of the token and the sync layer without waiting for its end, so
        // that it can be broken on the way.
        const auto scene = Scene::create();
        scene->add(BareRoot::create())->add(CtrlSyncLayer::create());
        AccountValues::sm_oStrTokenKey = "demo";
        stage().replaceScene(scene);
        const auto breakNow = [&](const char* moment) {
            SCOPED_TRACE(moment);
            for (int i = 0; i < frames; ++i) m_oRobot.wait(Scheduler::kFrame);
            loseConnection();
            EXPECT_EQ(compare(fresh, ModelText::describe()), "");
        };
        breakNow("during the login");
        // Starts the re-login that the next call breaks in its turn.
        m_oServer.drop();
        breakNow("during the re-login");
    }
}

TEST_F(ReLoginTest, ATrainingEndsOnceWhateverTheConnectionDoes) {
    constexpr int kCamp = 3011;
    constexpr int kLancer = 121030;
    // The second server ends the training but hangs up before it says so. The client has to learn
    // of it from the re-login, and must not ask again.
    const std::function<void()> cases[] = {[] {}, [this] { m_oServer.hangUpAfter("produceEnd"); }};
    for (const auto& misbehave : cases) {
        DemoPlayer::logIn("demo");
        ASSERT_EQ(ask("produceStart", {getMyRoleId(), kCamp, kLancer, 10}).producestart().operatestatus(), 1);
        fillStores();
        loseConnection();
        ASSERT_EQ(getMyCity()->getTrainingArray().size(), 1) << "a screen would have added it";
        misbehave();
        // Drops the requests so far, so that the count below starts here.
        takeRequests();
        m_oRobot.setMillis(getMyCity()->getTrainingArray().front()->getMillisEnd() + 1);
        m_oRobot.wait(1);
        m_oServer.mend("produceEnd");
        m_oRobot.wait(10);
        const auto isEnd = [](const std::string& request) { return request.starts_with("produceEnd"); };
        EXPECT_EQ(std::ranges::count_if(takeRequests(), isEnd), 1);
        const ModelText after = ModelText::describe();
        EXPECT_EQ(compare(describeFresh(), after), "");
        logout(false);
    }
}

TEST_F(ReLoginTest, OnlyAnotherPlayerEndsTheSession) {
    struct Case {
        const char* change;
        const char* seen;
    };
    // All four replies end the session: another role, a role with nothing but its id, and two
    // other statuses. An empty text asks nothing of the screen.
    const Case cases[] = {
        {"roleInfo { id: 8 }", ""},
        {"roleInfo { id: 7 }", ""},
        {"operateStatus: 27000", ""},
        {"operateStatus: 10005", "The servers are under maintenance. Please come back a little later."},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.change);
        logIn(read(kPlayer));
        loginToCp reply = read(c.change);
        // Rows without a status get the one kLater carries, so that it is their content which is
        // refused.
        if (!reply.has_operatestatus()) reply.set_operatestatus(27100);
        setReply(reply);
        loseConnection();
        EXPECT_EQ(DataModel::sharedInstance(), nullptr);
        EXPECT_EQ(AutoRequester::sharedInstance(), nullptr);
        EXPECT_EQ(AccountValues::sm_oStrTokenKey, "");
        EXPECT_TRUE(*c.seen == 0 || m_oRobot.sees(c.seen)) << m_oRobot.describeScreen();
    }
}

TEST_F(ReLoginTest, NothingOfASessionReachesTheNextOne) {
    ScriptedServer server;
    BMNetMgr::sharedInstance().setServerIpAndPort("127.0.0.1", server.getPort());
    args push;
    push.set_servicekey(1);
    push.set_eventkey(3);
    std::string bytes;
    for (int i = 0; i < 20'000; ++i) bytes += toFrame(push);
    SessionState::sharedInstance().setReady();
    // Sent from another thread, so that the session can change while frames are still arriving.
    // The join() below keeps the bytes alive long enough and lets the sending finish before
    // anything is counted.
    std::thread pushing([&] { server.pushBytes(bytes); });
    // The first two tell of the connection itself.
    while (BMNotiQue::sharedInstance().getPendingCount() <= 2) std::this_thread::yield();
    change();
    pushing.join();
    int heard = 0;
    Object listener;
    observe(&listener, "event_login_status", [&heard] { ++heard; });
    // Ready again and with a listener, so that a push left over from the old session would be
    // heard.
    SessionState::sharedInstance().setReady();
    BMNotiQue::sharedInstance().postNotifications();
    EXPECT_EQ(heard, 0);
}
