#pragma once

#include <thread>

#include "base/BMClock.h"
#include "engine/io/UserDefaults.h"
#include "model/DataModel.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/Dispatch.h"
#include "net/Request.h"
#include "net/SessionState.h"
#include "sandbox/world/World.h"
#include "sandbox/world/WorldServer.h"
#include "session/CtrlFunc.h"
#include "session/CtrlSyncLayer.h"
#include "tests/BareRoot.h"
#include "tests/uikit/PackageTest.h"
#include "uikit/Screens.h"
#include "uikit/Toolkit.h"

/// The demo player in the game, and a world of the test's own around him. The world goes by the robot's clock and
/// answers within a frame: m_oServer can change that, message by message. A test of a screen opens it, taps, looks, and
/// compares the model with the world.
class DemoPlayer : public PackageTest {
protected:
    void SetUp() override {
        PackageTest::SetUp();
        setUpToolkit();
        // Nobody's own clock is right.
        BMClock::sharedInstance().setDeviceClock([this] { return m_oRobot.getMillis() - 100'000; });
        BMNotiQue::sharedInstance().start();
        registerScreen<BareRoot>("QuickLoginLayer");
        registerScreen<BareRoot>("LoadingPicLayer");
        registerScreen<BareRoot>("InnerCityLayer");
        sm_iHeard = 0;
        BMNetMgr::sharedInstance().setPause(std::chrono::milliseconds(1));
        BMNetMgr::sharedInstance().setFrameHandler([](std::string_view payload) {
            handleByteArray(payload);
            ++sm_iHeard;
        });
        m_oRobot.accompany([this] {
            m_oServer.step();
            awaitClient();
        });
        m_oRobot.setHasRequests(
            [] { return hasRequests() || stage().getScene()->getChildByTag(iTAG_WAIT_LAYER) != nullptr; });
        userDefaults().setText("server_ip", "127.0.0.1");
        userDefaults().setInteger("server_port", m_oServer.getPort());
        logIn("demo");
        ASSERT_TRUE(SessionState::sharedInstance().isReady());
    }
    void TearDown() override {
        logout(false);
        BMNetMgr::sharedInstance().setFrameHandler(handleByteArray);
        BMClock::sharedInstance().reset();
        PackageTest::TearDown();
    }

    /// From an empty loading scene.
    void logIn(const std::string& account) {
        DataModel::sm_oStrTokenKey = account;
        const auto scene = Scene::create();
        scene->add(BareRoot::create())->add(CtrlSyncLayer::create());
        stage().replaceScene(scene);
        m_oRobot.wait(0.5f);
    }
    /// Asks the world as a screen would. An empty answer when none came.
    args ask(MessageName message, const Operands& operands) {
        args reply;
        request(&m_oAsker, message, operands, [&reply](const args& answer) { reply = answer; }, {.wait = false});
        m_oRobot.wait(0.1f);
        return reply;
    }
    /// The demo player as the world knows him.
    Lord& lord() { return *m_oWorld.findLord(getMyRoleId()); }

    World m_oWorld{{.beginning = sourceFile("sandbox/world"), .clock = [this] { return m_oRobot.getMillis(); }}};
    WorldServer m_oServer{m_oWorld};

private:
    /// The client reads, and gets connected again, on threads of its own. They keep up with the robot's time, however
    /// busy the machine is.
    void awaitClient() {
        const BMNetMgr& connection = BMNetMgr::sharedInstance();
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        const auto await = [end](const auto& isSo) {
            while (!isSo() && std::chrono::steady_clock::now() < end)
                std::this_thread::sleep_for(std::chrono::microseconds(20));
        };
        await([&] { return sm_iHeard >= m_oServer.getSentCount() || !connection.getIsConnected(); });
        await([&] {
            if (!m_oServer.haveAllNoticed()) m_oServer.step();
            return m_oServer.haveAllNoticed() && !connection.isConnecting();
        });
        sm_iHeard = m_oServer.getSentCount();
    }

    static inline std::atomic<size_t> sm_iHeard = 0;
    Object m_oAsker;
};
