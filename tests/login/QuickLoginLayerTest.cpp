/*
 * Drives the screen on which a player picks a server and enters the game, against an account
 * server whose bulletin and mood the tests set. The usual path is come, which publishes a bulletin
 * and shows the screen, then awaitList, then enter. The bulletin must be in place before the
 * screen asks for it. Success shows as a bare root, which is registered under the loading screen's
 * name. Addresses that the client wants to open end up in Platform.
 */
#include "login/QuickLoginLayer.h"

#include "base/Host.h"
#include "engine/io/UserDefaults.h"
#include "engine/text/Label.h"
#include "localdb/Settings.h"
#include "login/ServerLabel.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "tests/BareRoot.h"
#include "tests/Everywhere.h"
#include "tests/login/FrontDoor.h"

namespace {

const Sight kEnter = picture("Loading/kuaisudenglun.pvr.ccz");
const Sight kBar = picture("Loading/daquxuanzedi01.pvr.ccz");
const Sight kList = picture("Loading/uwuqixuanzedi.pvr.ccz");
const Sight kButton = picture("SecondUIBtn/main_lln.png");

// Notes the address instead of opening it. The field is static, so it can be read without the
// host, but it also keeps its value until somebody clears it.
struct Platform : Host {
    void openUrl(const std::string& url) override { sm_oVisited = url; }
    inline static std::string sm_oVisited;
};

/// Somebody who has a token for the game servers.
class QuickLoginLayerTest : public FrontDoor {
protected:
    void SetUp() override {
        FrontDoor::SetUp();
        setHost(std::make_unique<Platform>());
        registerScreen<BareRoot>("LoadingLayer");
        registerScreen<Layer>("TestLayer");
        AccountValues::sm_oStrTokenKey = "token";
        // The server entered last is proposed first, so the choice of an earlier test would
        // otherwise decide what is seen here.
        Settings::sharedInstance().setValueForKey("0", "lastServerIndex");
    }
    void TearDown() override {
        // Session, account and host go before the base class takes down what lies beneath them.
        endSession();
        endAccount();
        setHost(nullptr);
        FrontDoor::TearDown();
    }
    void come(const Bulletin& bulletin) {
        m_oAccounts.setBulletin(bulletin);
        ASSERT_TRUE(showRoot("QuickLoginLayer"));
        m_oRobot.wait(0.1f);
    }
    bool awaitList() {
        // The label appears with the answer, so it tells that the list has come over the network.
        return m_oRobot.until([this] { return m_oRobot.find<ServerLabel>() != nullptr; });
    }
    void find(const Bulletin& bulletin) {
        come(bulletin);
        ASSERT_TRUE(awaitList());
    }
    void enter() {
        m_oRobot.tap(kEnter);
        m_oRobot.wait(0.1f);
    }
    bool isLoading() const { return m_oRobot.sees(a<BareRoot>()); }
};

}  // namespace

TEST_F(QuickLoginLayerTest, TheChosenServerIsEntered) {
    find({.servers = {{.index = 1, .name = "Ash", .port = 8701, .isNew = true},
                      {.index = 3, .name = "Birch", .port = 8703}}});
    EXPECT_TRUE(m_oRobot.sees("World 3: Birch"));
    m_oRobot.tap(kBar);
    // A tap beside the list closes it and chooses nothing.
    m_oRobot.tap(Point{10, 1000});
    EXPECT_FALSE(m_oRobot.sees(kList));
    m_oRobot.tap(kBar);
    m_oRobot.tap("Ash");
    EXPECT_FALSE(m_oRobot.sees(kList));
    enter();
    EXPECT_TRUE(isLoading());
    EXPECT_EQ(ServerInfo::sm_serverName, "Ash");
    EXPECT_EQ(userDefaults().getText("server_ip"), "127.0.0.1");
    EXPECT_EQ(userDefaults().getInteger("server_port"), 8701);
    EXPECT_EQ(userDefaults().getText("server_id"), "1");
    EXPECT_EQ(ServerInfo::sm_iIsnew, 1) << "whatever the others are";

    // Ash was entered above, so the client now proposes World 1 where it proposed Birch before.
    // With status 100 Ash counts as absent, and the proposal falls back to Birch.
    find({.servers = {{.index = 1, .name = "Ash"}, {.index = 3, .name = "Birch"}}});
    EXPECT_TRUE(m_oRobot.sees("World 1: Ash"));
    find({.servers = {{.index = 1, .name = "Ash", .status = 100}, {.index = 3, .name = "Birch"}}});
    EXPECT_TRUE(m_oRobot.sees("World 3: Birch"));
}

TEST_F(QuickLoginLayerTest, SomeServersRefuseThePlayer) {
    struct Case {
        GameServer server;
        const char* seen;
    };
    // The program is too new for 1.2.6 and too old for 1.2.8, so its own version has to lie
    // between them. Raising it beyond that breaks the last two rows.
    const Case cases[] = {
        {{.index = 1, .status = 3}, "This server is under maintenance."},
        {{.index = 1, .isFull = true}, "This server is full. Please choose another one."},
        {{.index = 1, .newest = "1.2.6"}, "Your game is too new for this server."},
        {{.index = 1, .oldest = "1.2.8"}, "Your game is too old for this server. Please update it."},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.seen);
        find({.servers = {c.server}, .addresses = {{"UpdateUrl", "https://update.example"}}});
        // Twice, because a refusal must leave the button usable. The wait lets the first message
        // vanish, so that the second is a new one.
        for (int i = 0; i < 2; ++i) {
            enter();
            EXPECT_TRUE(m_oRobot.sees(c.seen)) << m_oRobot.describeScreen();
            if (m_oRobot.sees("Update")) m_oRobot.tap("Update");
            m_oRobot.wait(3);
        }
        EXPECT_FALSE(isLoading());
    }
    EXPECT_EQ(Platform::sm_oVisited, "https://update.example");

    // The same status 3 that stopped the player above doesn't stop a white user.
    find({.servers = {{.index = 1, .status = 3}}, .isWhiteUser = true});
    enter();
    EXPECT_TRUE(isLoading());
}

TEST_F(QuickLoginLayerTest, WithoutATokenTheAccountPanelOpens) {
    // Cleared before the screen is shown, because the panel is already there, hidden, when the
    // list has come.
    AccountValues::sm_oStrTokenKey.clear();
    find(makeDemoBulletin(8602));
    const Node* panel = stage().getRootLayer()->getChildByTag(200);
    ASSERT_NE(panel, nullptr);
    EXPECT_FALSE(panel->isVisible()) << "it waits behind the news";
    m_oRobot.tap(kButton);
    EXPECT_TRUE(panel->isVisible());
    closeScreen(stage().getRootLayer()->getChildByTag(200));
    enter();
    EXPECT_FALSE(isLoading());
    // Without a token, the button that enters the game brings the closed panel back instead.
    EXPECT_NE(stage().getRootLayer()->getChildByTag(200), nullptr);
}

TEST_F(QuickLoginLayerTest, AsksUntilTheServerAnswers) {
    m_oAccounts.setMood(AccountServer::Mood::Refusing);
    come({.servers = {{.index = 1}}});
    m_oRobot.await("The account server is busy. Please try again later.");
    EXPECT_TRUE(m_oRobot.sees(containing("Looking for servers")));
    m_oRobot.tap(Point{300, 700});
    EXPECT_TRUE(m_oRobot.sees("There are no servers. Please try again later.")) << m_oRobot.describeScreen();
    // The first request was refused. The second one is taken but left without an answer until the
    // mood changes.
    m_oAccounts.setMood(AccountServer::Mood::Silent);
    m_oRobot.wait(8);
    ASSERT_TRUE(m_oRobot.until([this] { return m_oAccounts.getRequestCount() == 2; }, 7));
    m_oAccounts.setMood(AccountServer::Mood::Helpful);
    ASSERT_TRUE(awaitList());
    m_oRobot.wait(20);
    // The waiting request was answered and no third one came, so the client stops asking once it
    // has its list.
    EXPECT_EQ(m_oAccounts.getRequestCount(), 2);
}

TEST_F(QuickLoginLayerTest, ALateAnswerDisturbsNobody) {
    m_oAccounts.setMood(AccountServer::Mood::Silent);
    come({});
    ASSERT_TRUE(m_oRobot.until([this] { return m_oAccounts.getRequestCount() == 1; }));
    showRoot("LoadingLayer");
    m_oRobot.wait(0.1f);
    m_oAccounts.setMood(AccountServer::Mood::Helpful);
    // Here it is good that the wait runs out: a label on the bare root could only come from the
    // answer to a screen that is gone.
    EXPECT_FALSE(m_oRobot.until([this] { return m_oRobot.sees(a<Label>()); }, 3)) << m_oRobot.describeScreen();
}

TEST_F(QuickLoginLayerTest, WithoutServersThereIsOneWay) {
    come({.servers = {{.index = 1, .status = 100}}, .addresses = {{"UpdateUrl", "file:///etc/passwd"}}});
    m_oRobot.await("Update");
    // An earlier address may still stand there, and the check below would then see the wrong one.
    Platform::sm_oVisited.clear();
    m_oRobot.tap("Update");
    EXPECT_EQ(Platform::sm_oVisited, "") << "only pages are opened";

    come({});
    m_oRobot.await("There are no servers at the moment. Please try again later.");
    EXPECT_FALSE(stage().hasQuit());
    m_oRobot.tap("Confirm");
    EXPECT_TRUE(stage().hasQuit());
}

TEST_F(QuickLoginLayerTest, WhoWaitsForTheEndOfAMaintenanceGetsIn) {
    struct Case {
        Bulletin closed;
        const char* button;
    };
    // No servers at all lead to Confirm, and a single one with status 100 leads to Update.
    for (const Case& c : {Case{{}, "Confirm"}, {{.servers = {{.index = 1, .status = 100}}}, "Update"}}) {
        SCOPED_TRACE(c.button);
        come(c.closed);
        m_oRobot.await(c.button);
        // The server opens while the message is still on the screen. Its button isn't touched: the
        // client has to ask again by itself, and the message must not be in the way when he
        // enters.
        m_oAccounts.setBulletin({.servers = {{.index = 1, .name = "Ash"}}});
        m_oRobot.wait(8);
        ASSERT_TRUE(awaitList());
        enter();
        EXPECT_TRUE(isLoading()) << m_oRobot.describeScreen();
    }
}

TEST_F(QuickLoginLayerTest, LooksRightEverywhere) {
    // The bulletin is fetched anew for each look, and the account button and the server bar are
    // tapped before the whole root is handed over.
    everywhere(m_oRobot, "servers", [this] {
        find(makeDemoBulletin(8602));
        m_oRobot.tap(kButton);
        m_oRobot.tap(kBar);
        return stage().getRootLayer();
    });
}
