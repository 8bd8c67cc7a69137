#pragma once

#include <google/protobuf/text_format.h>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "engine/core/Notifications.h"
#include "engine/io/UserDefaults.h"
#include "model/DataModel.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"
#include "sandbox/server/SandboxServer.h"
#include "session/BareRoot.h"
#include "session/CtrlFunc.h"
#include "session/CtrlSyncLayer.h"
#include "tests/uikit/PackageTest.h"
#include "uikit/Screens.h"

/// A player before the login, and a server that answers it with what the test says.
class SessionTest : public PackageTest {
protected:
    static constexpr int64_t kNow = 1'700'000'000'000;
    static constexpr int64_t kHour = 3'600'000;

    void SetUp() override {
        PackageTest::SetUp();
        BMLog::setConsole([this](const std::string& line) { m_oStrLog += line + "\n"; });
        BMClock::sharedInstance().setDeviceClock([this] { return m_oRobot.getMillis(); });
        BMNotiQue::sharedInstance().start();
        registerScreen<BareRoot>("QuickLoginLayer");
        registerScreen<BareRoot>("InnerCityLayer");
        userDefaults().setText("server_ip", "127.0.0.1");
        userDefaults().setInteger("server_port", m_oServer.getPort());
        userDefaults().setText("server_id", "7");
        m_oServer.answer("loginToCp", [this](const args&) { return std::vector{m_oReply}; });
        DataModel::sm_oStrTokenKey = "token";
    }
    void TearDown() override {
        logout(false);
        userDefaults().setText("server_id", "");
        BMLog::setConsole(nullptr);
        BMClock::sharedInstance().reset();
        PackageTest::TearDown();
    }

    static loginToCp read(const std::string& text) {
        loginToCp login;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &login));
        return login;
    }
    /// What the next login is answered.
    void setReply(const loginToCp& login) {
        m_oReply.set_servicekey(1);
        m_oReply.set_eventkey(0);
        *m_oReply.mutable_logintocp() = login;
        m_oReply.mutable_logintocp()->set_currenttime(m_oRobot.getMillis());
    }
    /// From an empty loading scene, until the reply was heard.
    void logIn() {
        const auto scene = Scene::create();
        scene->add(BareRoot::create())->add(CtrlSyncLayer::create());
        stage().replaceScene(scene);
        bool isAnswered = false;
        observe(&m_oListener, "event_init_synchron", [&] { isAnswered = true; });
        ASSERT_TRUE(m_oRobot.until([&] { return isAnswered; }));
        unobserve(&m_oListener, "event_init_synchron");
        m_oRobot.wait(0.5f);
    }
    /// The operands of the last request of a message; empty when there was none.
    std::vector<std::string> getOperands() const {
        for (const args& request : m_oServer.getRequests()) {
            if (request.has_logintocp()) m_oLast = request.logintocp();
        }
        return {m_oLast.inputmeta().begin(), m_oLast.inputmeta().end()};
    }

    Object m_oListener;
    std::string m_oStrLog;
    args m_oReply;
    mutable loginToCp m_oLast;
    SandboxServer m_oServer{""};
};
