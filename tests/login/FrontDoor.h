#pragma once

#include "base/SdkMgr.h"
#include "login/LoginScreens.h"
#include "sandbox/accounts/AccountServer.h"
#include "tests/PackageTest.h"
#include "uikit/Toolkit.h"

/// What comes before a game, and an account server of the test's own. Answers come over the network, and take their
/// time: m_oRobot.await and m_oRobot.until wait for them.
class FrontDoor : public PackageTest {
public:
    /// The client asks another account server from now on.
    static void ask(const std::string& address) {
        const size_t host = address.find("//") + 2;
        const std::string folder = (sm_oFolder / "served").string();
        std::string config = files().read("ipad/config.ini").value_or("");
        const std::string packaged = "127.0.0.1:8600";
        config.replace(config.find(packaged), packaged.size(), address.substr(host, address.find('/', host) - host));
        ASSERT_TRUE(files().write(folder + "/config.ini", config));
        GameConfigs::shareConfigs().load(folder);
        SdkMgr::sharedInstance().updateSpInfo(PassPortType::Bm, SdkMgr::getGameArea());
    }

protected:
    void SetUp() override {
        PackageTest::SetUp();
        setUpToolkit();
        registerLoginScreens();
        ask(m_oAccounts.getAddress());
    }
    void TearDown() override {
        GameConfigs::shareConfigs().load("ipad");
        PackageTest::TearDown();
    }

    AccountServer m_oAccounts{makeDemoBulletin(8602)};
};
