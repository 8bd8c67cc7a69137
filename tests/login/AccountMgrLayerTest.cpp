/*
 * Plays a guest through the account page of the settings: binding an account, logging out, and the
 * fit of the texts. SetUp() registers the guest at an account server run by the test and waits
 * until he is kept before it opens the page. The server's mood then decides how it answers the
 * form that fillIn() completes, and the outcome is read from the screen, the kept account and
 * AccountValues.
 */
#include "login/AccountMgrLayer.h"

#include "engine/controls/EditBox.h"
#include "login/KeptAccount.h"
#include "login/RegisterLayer.h"
#include "login/SystemSettingLayer.h"
#include "login/TreatyLayer.h"
#include "model/AccountValues.h"
#include "model/role/Account.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/login/FrontDoor.h"

namespace {

/// A guest in the game, with his settings open.
class AccountMgrLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        setUpToolkit();
        registerLoginScreens();
        registerScreen<BareRoot>("QuickLoginLayer");
        GameConfigs::shareConfigs().setToArea(1);
        FrontDoor::ask(m_oAccounts.getAddress());
        m_oRobot.leaveThreadsTime();
        PassportServer::registGuestToSp({&m_oGuest, [](const auto& passport) { enterWith(*passport, false); }});
        // The registration is answered later, through the callback; without the wait the page
        // could open before there is a guest.
        ASSERT_TRUE(m_oRobot.until(isGuestKept));
        openPage();
    }
    void TearDown() override {
        // SetUp() changed these shared settings, so they are loaded again for the tests that
        // follow.
        GameConfigs::shareConfigs().load("ipad");
        DemoPlayer::TearDown();
    }
    void openPage() {
        openScreen("SystemSettingLayer");
        m_oRobot.find<SystemSettingLayer>()->callManageAccount();
        m_oRobot.wait(0.1f);
    }
    void fillIn() {
        m_oRobot.tap("Register");
        m_oRobot.tap("OK");
        m_oRobot.wait(0.1f);
        const char* texts[] = {"ada1", "secret1", "secret1"};
        for (size_t i = 0; i < std::size(texts); ++i) {
            m_oRobot.tap(*m_oRobot.all(a<EditBox>()).at(i));
            m_oRobot.type(texts[i]);
            m_oRobot.press(Key::Return);
        }
        m_oRobot.tap(picture("login/tick_box.png"));
    }

    AccountServer m_oAccounts{makeDemoBulletin(8602)};
    Object m_oGuest;
};

}  // namespace

TEST_F(AccountMgrLayerTest, AGuestBindsHisAccountWithoutLeaving) {
    EXPECT_TRUE(m_oRobot.sees("You are playing as a guest."));
    EXPECT_FALSE(m_oRobot.sees("Log out"));
    fillIn();
    // The refused attempt must leave the guest as he was, and the form filled, for the second
    // Confirm is tapped without typing again.
    m_oAccounts.setMood(AccountServer::Mood::Refusing);
    m_oRobot.tap("Confirm");
    m_oRobot.await("The account server is busy. Please try again later.");
    EXPECT_TRUE(isGuestKept());

    m_oAccounts.setMood(AccountServer::Mood::Helpful);
    AccountValues::sm_oStrTokenKey = "this login";
    // Emptied so that a value found below must come from this binding. The token in use stays as
    // it is; the new one waits beside it.
    AccountValues::sm_oStrNewTokenKey.clear();
    m_oRobot.tap("Confirm");
    m_oRobot.await("Your account is registered and bound.");
    // The message of the first attempt may still hide it.
    m_oRobot.await("Log out");
    EXPECT_FALSE(m_oRobot.sees("Register"));
    EXPECT_EQ(getKeptAccount()->getUserName(), "ada1");
    EXPECT_EQ(AccountValues::sm_oStrTokenKey, "this login") << "the next one takes the new token";
    EXPECT_TRUE(AccountValues::sm_bFixTokenKey);
    EXPECT_NE(AccountValues::sm_oStrNewTokenKey, "");
}

TEST_F(AccountMgrLayerTest, ALateAnswerCountsWithoutTheScreen) {
    fillIn();
    m_oAccounts.setMood(AccountServer::Mood::Silent);
    m_oRobot.tap("Confirm");
    // The answer is still due here. It comes when the mood changes, after change() and a new data
    // model, and must reach the kept account all the same.
    change();
    m_oRobot.wait(0.1f);
    DataModel::createInstance();
    m_oAccounts.setMood(AccountServer::Mood::Helpful);
    ASSERT_TRUE(m_oRobot.until([] { return !isGuestKept(); }));
    EXPECT_EQ(getKeptAccount()->getUserName(), "ada1");
}

TEST_F(AccountMgrLayerTest, WhoLogsOutIsForgottenHere) {
    enterWith({.userId = "ada1", .password = "digest", .tokenKey = "token"}, true);
    // The open page was made for a guest, so it is opened anew to show the registered account.
    closeScreen(m_oRobot.find<SystemSettingLayer>());
    openPage();
    EXPECT_FALSE(m_oRobot.sees("You are playing as a guest."));
    m_oRobot.tap("Log out");
    // Closing the question logs nobody out: the page stays, and Log out can be tapped again.
    m_oRobot.tap("Close");
    EXPECT_TRUE(m_oRobot.sees(a<AccountMgrLayer>()));
    m_oRobot.tap("Log out");
    m_oRobot.tap("OK");
    m_oRobot.wait(0.1f);
    EXPECT_EQ(DataModel::createInstance()->getAccount(), nullptr);
    EXPECT_EQ(AccountValues::sm_oStrTokenKey, "");
}

TEST_F(AccountMgrLayerTest, AllTextsHaveTheirPlace) {
    closeScreen(m_oRobot.find<SystemSettingLayer>());
    const auto look = [this](const Ref<Layer>& made) {
        Node* screen = openScreen(made);
        m_oRobot.wait(0.1f);
        return screen;
    };
    everywhere(m_oRobot, "guest", [&] { return look(AccountMgrLayer::create()); });
    AccountValues::sm_bIsRegistered = true;
    everywhere(m_oRobot, "registered", [&] { return look(AccountMgrLayer::create()); });
    everywhere(m_oRobot, "binding", [&] { return look(RegisterLayer::create()); });
    everywhere(m_oRobot, "treaty", [&] { return look(TreatyLayer::create()); });
}
