/*
 * Plays through logging in, registering and playing as a guest, against an account server that the
 * tests can make refuse, babble or stay silent. Each test starts without a kept account.
 * comeAgain() then acts as a restart: it drops the session but leaves the account table, so
 * whatever the panel still knows was read from there. Most tests end by awaiting a token and
 * comparing getKept() with the account that should be used next time.
 */
#include "login/TestLayer.h"

#include <atomic>
#include <thread>

#include "engine/controls/EditBox.h"
#include "localdb/Settings.h"
#include "login/ProLayer.h"
#include "login/RegLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/role/Account.h"
#include "tests/BareRoot.h"
#include "tests/Everywhere.h"
#include "tests/login/FrontDoor.h"

namespace {

constexpr const char* kTicked = "login/tick_box.png";

/// Somebody who has no token for the game servers.
class TestLayerTest : public FrontDoor {
protected:
    void SetUp() override {
        FrontDoor::SetUp();
        GameConfigs::shareConfigs().setToArea(1);
        // An account kept by an earlier test would fill the boxes and hide the guest's button.
        database().execute("DELETE FROM account;");
        Settings::sharedInstance().setValueForKey("1", "isAppFresh");
        comeAgain();
    }
    void TearDown() override {
        endSession();
        endAccount();
        FrontDoor::TearDown();
    }
    /// The program was ended, and starts again: what it knows is what it has kept.
    void comeAgain() {
        // Session and account are ended before the new DataModel is made, so nothing of the old
        // player reaches the new panel. The database isn't touched.
        endSession();
        endAccount();
        DataModel::createInstance();
        const auto scene = Scene::create();
        scene->add(BareRoot::create());
        stage().replaceScene(scene);
        m_oRobot.wait(0.1f);
        openScreen(TestLayer::create());
        m_oRobot.wait(0.3f);
    }
    void fill(size_t box, const std::string& text) {
        // The tap makes this box the edited one. It may already hold a kept name, and typing would
        // add to it, so it is emptied first. Box 0 is the user name, 1 the password and 2 the
        // repeated password.
        m_oRobot.tap(*m_oRobot.all(a<EditBox>()).at(box));
        while (!EditBox::getEdited()->getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    void logIn(const std::string& userId, const std::string& password) {
        fill(0, userId);
        fill(1, password);
        pressLogin();
    }
    // The same words can stand elsewhere on the screen; the button is the last of them.
    void pressLogin() { m_oRobot.tap(*m_oRobot.all("Log in").back()); }
    void comeAsGuest() {
        m_oRobot.tap("Play as guest");
        // A failed ASSERT leaves only this helper. The calling test goes on.
        ASSERT_TRUE(awaitToken());
    }
    /// Fills in the form that is open, and sends it.
    void registerAs(const std::string& userId, const std::string& password) {
        fill(0, userId);
        fill(1, password);
        fill(2, password);
        // Without the tick the form refuses to send.
        m_oRobot.tap(picture(kTicked));
        send();
    }
    void send() { m_oRobot.tap(*m_oRobot.all("Register").back()); }
    /// The panel closes as soon as the player has a token.
    /// A busy machine answers late.
    bool awaitToken() {
        // Both must hold: a panel that closed without a token counts as a failure.
        return m_oRobot.until([this] { return !m_oRobot.sees(a<TestLayer>()); }, 60) &&
               !AccountValues::sm_oStrTokenKey.empty();
    }
    /// What is kept for the next start.
    static std::string getKept() {
        // The first row decides. A registered ada1 gives "ada1", a guest gives "guest1 as a
        // guest", an empty table gives "nobody".
        Statement row = database().query("SELECT * FROM account;");
        if (!row.next()) return "nobody";
        const Ref<Account> account = Account::create(row);
        return account->getUserName() + (account->getRegistered() ? "" : " as a guest");
    }
};

}  // namespace

TEST_F(TestLayerTest, AGuestComesBackAndBindsHisAccount) {
    comeAsGuest();
    EXPECT_EQ(getKept(), "guest1 as a guest");
    comeAgain();
    // The token isn't kept over a restart. The same name after the next login shows that the guest
    // was recognised and not made anew.
    EXPECT_EQ(AccountValues::sm_oStrTokenKey, "");
    comeAsGuest();
    EXPECT_EQ(getKept(), "guest1 as a guest");

    comeAgain();
    // While a guest account is kept, logging in under a new name leads to the registration form
    // once the player agrees. Registering there turns the guest into ada1.
    logIn("ada1", "secret1");
    m_oRobot.tap("OK");
    registerAs("ada1", "secret1");
    ASSERT_TRUE(awaitToken());
    EXPECT_EQ(getKept(), "ada1");
    EXPECT_TRUE(AccountValues::sm_bIsRegistered);
    comeAgain();
    EXPECT_FALSE(m_oRobot.sees("Play as guest"));
    // Nothing is typed: name and password come from the kept account.
    pressLogin();
    EXPECT_TRUE(awaitToken()) << "the password is kept";
}

TEST_F(TestLayerTest, ANewNameIsRegisteredOnce) {
    m_oRobot.tap("Register");
    registerAs("ada1", "secret1");
    ASSERT_TRUE(awaitToken());
    comeAgain();
    m_oRobot.tap("Register");
    registerAs("ada1", "another");
    m_oRobot.await("This user name is taken.");
    // The form is still open with its passwords and its tick, so another name is enough.
    fill(0, "eve1");
    send();
    ASSERT_TRUE(awaitToken());
    EXPECT_EQ(getKept(), "eve1");

    comeAgain();
    // The kept account is eve1's. With another name in the box her password must not be sent
    // along, so the panel finds it too short.
    fill(0, "ada1");
    pressLogin();
    EXPECT_TRUE(m_oRobot.sees("The password needs at least 6 characters.")) << "the kept one is not for her";
    // This password was used only in the registration that was refused, so ada1's account must not
    // know it.
    logIn("ada1", "another");
    m_oRobot.await("The password is wrong.");
    logIn("ada1", "secret1");
    ASSERT_TRUE(awaitToken());
    EXPECT_EQ(getKept(), "ada1");
}

TEST_F(TestLayerTest, WhatCannotBeIsNotSent) {
    struct Case {
        const char* userId;
        const char* password;
        const char* repeated;
        const char* seen;
    };
    // The box is never ticked, yet only the last case hears of the agreement: it is checked after
    // all else. The third password has 21 characters and no repetition, so its length is checked
    // before the two are compared.
    const Case cases[] = {
        {"ada", "secret1", "secret1", "The user name needs at least 4 characters."},
        {"ada_1", "secret1", "secret1", "The user name can have letters and digits only."},
        {"ada1", "123456789012345678901", "", "The password can have 20 characters at most."},
        {"ada1", "secret1", "secret2", "The passwords are not the same."},
        {"ada1", "secret1", "secret1", "Please accept the user agreement first."},
    };
    m_oRobot.tap("Register");
    for (const Case& c : cases) {
        SCOPED_TRACE(c.seen);
        fill(0, c.userId);
        fill(1, c.password);
        fill(2, c.repeated);
        send();
        EXPECT_TRUE(m_oRobot.sees(c.seen)) << m_oRobot.describeScreen();
        // Lets the message go before the next case looks for its own.
        m_oRobot.wait(3);
    }
    EXPECT_EQ(m_oAccounts.getRequestCount(), 0);
}

TEST_F(TestLayerTest, TheAgreementCanBeReadOnTheWay) {
    m_oRobot.tap("Register");
    fill(0, "ada1");
    m_oRobot.tap("User agreement");
    EXPECT_TRUE(m_oRobot.sees("1. Your account"));
    EXPECT_FALSE(m_oRobot.sees(containing("Now go forth")));
    // Nine drags of 400 are enough to reach the end of the text, whose last words weren't in sight
    // before.
    for (int i = 0; i < 9; ++i) m_oRobot.drag({384, 300}, {384, 700});
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees(containing("Now go forth"))) << m_oRobot.describeScreen();
    m_oRobot.tap(picture("SecondUIBtn/guanbin.png"));
    // The form under the agreement still has what was typed.
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "ada1");
}

TEST_F(TestLayerTest, ABadServerCostsNothing) {
    struct Case {
        AccountServer::Mood mood;
        const char* seen;
    };
    m_oRobot.tap("Register");
    registerAs("ada1", "secret1");
    ASSERT_TRUE(awaitToken());
    comeAgain();
    logIn("ada1", "secret1");
    ASSERT_TRUE(awaitToken());
    for (const Case& c : {Case{AccountServer::Mood::Refusing, "The account server is busy. Please try again later."},
                          {AccountServer::Mood::Babbling, "The server's answer could not be read."}}) {
        SCOPED_TRACE(c.seen);
        comeAgain();
        // Set after the restart, so that the panel opens normally and only the login meets the bad
        // server.
        m_oAccounts.setMood(c.mood);
        pressLogin();
        m_oRobot.await(c.seen);
        EXPECT_EQ(getKept(), "ada1");
        m_oAccounts.setMood(AccountServer::Mood::Helpful);
        // The same panel is used again: after a failure its button must still work.
        pressLogin();
        EXPECT_TRUE(awaitToken());
    }
}

TEST_F(TestLayerTest, ALateAnswerKeepsWhatWasSent) {
    m_oRobot.tap("Register");
    m_oAccounts.setMood(AccountServer::Mood::Silent);
    registerAs("ada1", "secret1");
    // The name is changed after sending. What gets kept must be the name that was sent, not the
    // one in the box when the answer comes.
    fill(0, "eve1");
    closeScreen(m_oRobot.find<RegLayer>());
    closeScreen(m_oRobot.find<TestLayer>());
    m_oAccounts.setMood(AccountServer::Mood::Helpful);
    // The panel is closed already, so awaitToken() would stop waiting at once and find no token.
    ASSERT_TRUE(m_oRobot.until([] { return !AccountValues::sm_oStrTokenKey.empty(); }));
    EXPECT_EQ(getKept(), "ada1");
    comeAgain();
    pressLogin();
    EXPECT_TRUE(awaitToken());
}

/// He has closed the form before its answer came, and plays as a guest.
TEST_F(TestLayerTest, ALateRegistrationCostsNoGuestHisLord) {
    // Atomic because the test changes it while the server's thread reads it. It is declared before
    // the server and so outlives it, as the handler holds a reference.
    std::atomic<bool> isSlow = true;
    const WebServer server([&isSlow](const std::string& path, const WebForm& form) -> std::string {
        // Holds back the binding of a guest and a registration that carries a uid. Other requests,
        // such as the guest's login, are answered at once and so overtake them.
        while (isSlow && (path.ends_with("bindUserToSp") || (path.ends_with("registUserToSp") && form.contains("uid"))))
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // The path is part of the token, so the tokens of different requests can be told apart.
        return R"({"opStatus":1,"uid":"guest1","password":"given","tokenKey":"token of )" + path + "\"}";
    });
    ask(server.getAddress());
    struct Case {
        const char* moment;
        const char* kept;
        bool isBound;
    };
    // The second case builds on the first, which leaves guest1 in the table. That is why Register
    // now asks first, and why ada1 replaces the guest in the end.
    for (const Case& c : {Case{"on a new device", "guest1 as a guest", false}, {"as a guest", "ada1", true}}) {
        SCOPED_TRACE(c.moment);
        comeAgain();
        m_oRobot.tap("Register");
        if (c.isBound) m_oRobot.tap("OK");
        isSlow = true;
        registerAs("ada1", "secret1");
        // The closed form lives on until its request is answered. When the weak pointer is empty,
        // the late answer has been dealt with.
        const Weak<RegLayer> form(m_oRobot.find<RegLayer>());
        closeScreen(form.get());
        comeAsGuest();
        const std::string token = AccountValues::sm_oStrTokenKey;
        isSlow = false;
        ASSERT_TRUE(m_oRobot.until([&form] { return !form; }));
        // The running session keeps the guest's token in both cases.
        EXPECT_EQ(AccountValues::sm_oStrTokenKey, token);
        EXPECT_EQ(getKept(), c.kept);
        EXPECT_EQ(AccountValues::sm_bFixTokenKey, c.isBound) << "the next login takes the new token";
    }
}

TEST_F(TestLayerTest, AnotherPlatformsLoginIsAwaited) {
    AccountValues::sm_iLoginStatus = 1;
    m_oRobot.tap(picture("SpecialUI/facebook_logo.png"));
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(a<TestLayer>())) << "an earlier login doesn't count";
    // The other platform reports its login through these two values; here they are set as if it
    // had just done so.
    AccountValues::sm_oStrTokenKey = "token";
    AccountValues::sm_iLoginStatus = 1;
    EXPECT_TRUE(awaitToken());

    comeAgain();
    comeAsGuest();
    comeAgain();
    m_oRobot.tap(picture("SpecialUI/facebook_logo.png"));
    // A kept guest account isn't given up for another platform's login.
    EXPECT_TRUE(m_oRobot.sees("Register your guest account first."));
}

TEST_F(TestLayerTest, AllTextsHaveTheirPlace) {
    const auto look = [this](const Ref<Layer>& made) {
        Node* screen = openScreen(made);
        m_oRobot.wait(0.3f);
        return screen;
    };
    // The panel that SetUp opened would otherwise lie under the screens that are looked at.
    closeScreen(m_oRobot.find<TestLayer>());
    everywhere(m_oRobot, "accounts", [&] { return look(TestLayer::create()); });
    everywhere(m_oRobot, "registration", [&] { return look(RegLayer::create()); });
    everywhere(m_oRobot, "agreement", [&] { return look(ProLayer::create()); });
}
