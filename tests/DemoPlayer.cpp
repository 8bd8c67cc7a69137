/*
 * Runs the real client against a world server inside the test, in step with the robot. While the
 * robot passes time, the server steps and awaitClient holds the robot back until the client's
 * threads have caught up. For that, s_iHeard counts the frames handled and is compared with the
 * server's count of frames sent. Helpers that change the player write to the client's model, to
 * the world, or to both, and need somebody logged in.
 */
#include "tests/DemoPlayer.h"

#include <atomic>
#include <thread>

#include "base/BMClock.h"
#include "engine/io/UserDefaults.h"
#include "engine/render/Pictures.h"
#include "localdb/DBConnector.h"
#include "localdb/Settings.h"
#include "model/AccountValues.h"
#include "model/city/City.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/FrameHandler.h"
#include "net/SessionState.h"
#include "sandbox/world/subjects.h"
#include "session/CtrlFunc.h"
#include "session/CtrlSyncLayer.h"
#include "tests/BareRoot.h"
#include "uikit/Toolkit.h"

namespace {

/// How many answers of the world the client has read.
std::atomic<size_t> s_iHeard = 0;

}  // namespace

void DemoPlayer::SetUp() {
    PackageTest::SetUp();
    setUpToolkit();
    // Nobody's own clock is right.
    BMClock::sharedInstance().setDeviceClock([this] { return m_oRobot.getMillis() - 100'000; });
    BMNotiQue::sharedInstance().start();
    registerScreen<BareRoot>("QuickLoginLayer");
    registerScreen<BareRoot>("LoadingPicLayer");
    registerScreen<BareRoot>("InnerCityLayer");
    s_iHeard = 0;
    BMNetMgr::sharedInstance().setPause(std::chrono::milliseconds(1));
    // Counted only after handling, so that whoever sees the new count finds the frame's effects in
    // place.
    BMNetMgr::sharedInstance().setFrameHandler([](std::string_view payload) {
        handleByteArray(payload);
        ++s_iHeard;
    });
    m_oRobot.accompany([this] {
        m_oServer.step();
        awaitClient();
    });
    // The wait layer counts as an open request, too.
    m_oRobot.setHasRequests(
        [] { return hasRequests() || stage().getScene()->getChildByTag(iTAG_WAIT_LAYER) != nullptr; });
    // In the world of the last test.
    Settings::sharedInstance().setValueForKey("", "research");
    EXPECT_EQ(database().execute("DELETE FROM email;"), 0);
    // Each test has a server of its own, so its port must be stored before the login.
    userDefaults().setText("server_ip", "127.0.0.1");
    userDefaults().setInteger("server_port", m_oServer.getPort());
    logIn("demo");
    // A fatal failure here keeps the test's body from running.
    ASSERT_TRUE(SessionState::sharedInstance().isReady());
}

// Resting, frame handler and clock belong to singletons that outlast the test. The clock reads
// m_oRobot through this fixture, so it has to be reset before the fixture is gone.
void DemoPlayer::TearDown() {
    setAway(false);
    logout(false);
    BMNetMgr::sharedInstance().setFrameHandler(handleByteArray);
    BMClock::sharedInstance().reset();
    PackageTest::TearDown();
}

void DemoPlayer::logIn(const std::string& account) {
    // At the first login of a program there may be no model yet, and nobody to log out.
    if (DataModel::sharedInstance() != nullptr) {
        logout(false);
        // What is still under way there reaches nobody.
        m_oServer.drop();
        // Frames dropped unread would otherwise be missing from the count: with 40 sent and 38
        // heard, awaitClient would look for two that never come.
        s_iHeard = m_oServer.getSentCount();
    }
    logInAgain(account);
}

void DemoPlayer::logInAgain(const std::string& account) {
    AccountValues::sm_oStrTokenKey = account;
    const auto scene = Scene::create();
    scene->add(BareRoot::create())->add(CtrlSyncLayer::create());
    stage().replaceScene(scene);
    // The whole login has to fit into this half second: SetUp checks right afterwards whether the
    // session is ready.
    m_oRobot.wait(0.5f);
}

void DemoPlayer::becomeYoung(int level) {
    // Only the model changes. In the world the lord keeps his level, so what the server checks
    // still goes by the old one.
    getMyRole()->setLevel(level);
    MissionManager::createInstance()->changeCity(0);
}

void DemoPlayer::disbandOldGuard() {
    constexpr int64_t kOldGuard = 4005;
    // The troop is dereferenced at once, so the player logged in must have it in his model.
    dissolveTroop(*TroopHelper::getTroopById(kOldGuard), {});
    m_oRobot.awaitReply();
}

void DemoPlayer::becomeRich() {
    // Souls are left out and stay as they are.
    own({.grain = 900'000, .iron = 700'000, .coins = 2'400'000, .diamonds = 5200, .exploit = 68'000});
}

void DemoPlayer::forgetWorship() {
    // Both sides have to forget, or the client would offer what the world still counts as done.
    getMyRole()->setLastWorshipTime(0);
    lord().getRole().set_lastworshiptime(0);
}

void DemoPlayer::setAway(bool away) {
    // Set first, because awaitClient reads it: while away, it doesn't wait for a connection
    // attempt to end.
    m_bIsAway = away;
    // The client rests before the connection drops, so that it doesn't come straight back.
    BMNetMgr::sharedInstance().setResting(away);
    if (away) m_oServer.drop();
}

void DemoPlayer::loseConnection() {
    m_oServer.drop();
    // Just after the drop the session still counts as ready. Without this first wait the second
    // would pass at once, before anything was lost.
    ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
    ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
}

void DemoPlayer::tap(const Sight& button, float seconds) {
    m_oRobot.tap(button);
    m_oRobot.awaitReply();
    m_oRobot.wait(seconds);
}

args DemoPlayer::ask(MessageName message, const Operands& operands) {
    args reply;
    // The callback fills the reply during the wait below, which makes an asynchronous request read
    // like a plain call.
    request(&m_oAsker, message, operands, [&reply](const args& answer) { reply = answer; }, {.wait = false});
    m_oRobot.wait(0.1f);
    return reply;
}

Lord& DemoPlayer::addLord(const std::string& name) {
    constexpr int kLand = 2;
    Lord& lord = m_oWorld.addLord();
    lord.getLogin().add_inputmeta(name);
    lord.getRole().set_name(name);
    // Races count from 0 and lands from 1 here: land 2 gives race type 1, and the home is sought
    // in the same land.
    lord.getRole().set_racetype(kLand - 1);
    lord.getRole().set_level(3);
    lord.getRole().set_coin(10'000);
    lord.getRole().set_money(500);
    // Changes an entry that the world's addLord has already made; it adds none.
    lord.getLogin().mutable_maintaskinfo(0)->set_taskid(17016);
    lord.getCity().set_name(name + "'s House");
    moveHome(lord, findFreeNode(m_oWorld, kLand), 0);
    return lord;
}

args DemoPlayer::ask(Lord& lord, MessageName message, const Operands& operands) {
    // This goes straight to the world, not over the connection. The wait afterwards gives the
    // player's client time to hear of it.
    args answer = m_oWorld.ask(lord, message, operands);
    m_oRobot.wait(0.1f);
    return answer;
}

/// The client reads, gets connected again, and paints ahead on threads of its own. They keep up with the robot's time,
/// however busy the machine is.
void DemoPlayer::awaitClient() {
    const BMNetMgr& connection = BMNetMgr::sharedInstance();
    // Real time, since the client's threads don't follow the robot's clock. Both waits share these
    // five seconds, and when they are over the test simply goes on.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
    const auto await = [end](const auto& isSo) {
        while (!isSo() && std::chrono::steady_clock::now() < end)
            std::this_thread::sleep_for(std::chrono::microseconds(20));
    };
    // Once the connection is lost, the remaining frames won't arrive, so waiting for them ends.
    await([&] { return s_iHeard >= m_oServer.getSentCount() || !connection.getIsConnected(); });
    await([&] {
        // The robot stands still meanwhile, so the server has to be stepped from here.
        if (!m_oServer.haveAllNoticed()) m_oServer.step();
        return m_oServer.haveAllNoticed() && (m_bIsAway || !connection.isConnecting());
    });
    // Frames lost with a connection are written off: after 12 sent and 10 heard, the next frame
    // starts from 12.
    s_iHeard = m_oServer.getSentCount();
    pictures().awaitAhead();
}

// Model and world get the same amounts, so that a price the client finds affordable is also paid
// by the server.
void DemoPlayer::own(const Purse& purse) {
    City& city = *getMyCity();
    Role& role = *getMyRole();
    auto& cityInWorld = lord().getCity();
    auto& roleInWorld = lord().getRole();
    const auto set = [](const auto& amount, const auto& inModel, const auto& inWorld) {
        // Asks whether an amount was given, not whether it is zero: coins = 0 empties the purse,
        // while coins left out stay untouched.
        if (!amount) return;
        inModel(*amount);
        inWorld(*amount);
    };
    set(
        purse.grain, [&](int n) { city.setTotalGrain(n); }, [&](int n) { cityInWorld.set_totalgrain(n); });
    set(
        purse.iron, [&](int n) { city.setTotalIron(n); }, [&](int n) { cityInWorld.set_totaliron(n); });
    set(
        purse.coins, [&](int64_t n) { role.setCoin(n); }, [&](int64_t n) { roleInWorld.set_coin(n); });
    set(
        purse.diamonds, [&](int n) { role.setMoney(n); }, [&](int n) { roleInWorld.set_money(n); });
    set(
        purse.exploit, [&](int64_t n) { role.setExploit(n); }, [&](int64_t n) { roleInWorld.set_exploit(n); });
    set(
        purse.souls, [&](int n) { role.setSoulCount(n); }, [&](int n) { roleInWorld.set_soulcount(n); });
}
