/*
 * A session ends by a lost connection or by a logout, and the tests check what is left on the
 * screen, in the model and in the account table. Boxes, toasts and a waiting layer are piled up,
 * events about the connection are posted, and taps show which layer gets the touch. The fixture
 * sets up the role, host, table and login screens that the end of a session needs, on top of what
 * its base class provides.
 */
#include "base/Host.h"
#include "base/SdkMgr.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/city/ResourceMgr.h"
#include "model/role/Account.h"
#include "model/role/MenuEffects.h"
#include "model/role/Role.h"
#include "model/role/ServerInfo.h"
#include "net/BMNotiQue.h"
#include "net/Notices.h"
#include "session/CtrlFunc.h"
#include "session/Decouple.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/BMModalLayer.h"
#include "uikit/boxes/Toast.h"

namespace {

// This number ties the waiting layer to its request: the same one has to be posted to take the
// layer away.
constexpr int kMessage = 4019;
const Sight kLost = containing("connection to the server is lost");

// A login screen that counts the events and touches that reach it. A touch caught by something
// above it leaves m_iTouched unchanged, which shows whether the screen is free.
class Login : public Layer {
public:
    static Ref<Login> create() { return make<Login>(); }
    bool init() override {
        observe(this, "event_refresh_wild", [this] { ++m_iHeard; });
        if (!Layer::init()) return false;
        takeTouches();
        return true;
    }
    bool touchBegan(const Touch& touch) override {
        ++m_iTouched;
        return Layer::touchBegan(touch);
    }
    int m_iHeard = 0;
    int m_iTouched = 0;
};

class SessionEndTest : public PopupTest {
protected:
    struct Platform : Host {
        void userCallLogout(const RoleTexts& role) override { sm_oRole = role; }
        // Static, because the fixture gives the host away and keeps no pointer to it. It outlives
        // the host, so SetUp has to empty it before each test.
        static inline RoleTexts sm_oRole;
    };

    void SetUp() override {
        PopupTest::SetUp();
        database().execute("CREATE TABLE account(id INTEGER PRIMARY KEY,userName,password,millisLast,registered);");
        // Both names lead to the counting screen, so it doesn't matter which of them the end of a
        // session opens.
        registerScreen<Login>("LoadingPicLayer");
        registerScreen<Login>("QuickLoginLayer");
        SdkMgr::sharedInstance().setUsePlatformBm(false);
        DataModel::createInstance()->setRole(Role::create());
        getMyRole()->setId(7);
        getMyRole()->setName("Ann");
        AccountValues::sm_oStrTokenKey = "token";
        Platform::sm_oRole = {};
        setHost(std::make_unique<Platform>());
    }
    void TearDown() override {
        setHost(nullptr);
        DataModel::purge();
        AccountValues::sm_oStrTokenKey.clear();
        PopupTest::TearDown();
    }
    /// Two boxes, one over the other, toasts, and a request that waits.
    void showAll() {
        addButton({100, 100});
        for (const char* name : {"lower", "upper"}) {
            showToast("done");
            BMMessageBox::show({.text = "Sure?", .ok = {m_pRoot, says(name)}});
        }
        // The button's place is kept as a point, so that a tap can aim there even when the button
        // is covered or gone.
        m_oOk = m_oRobot.see("OK").toWorld({5, 5});
        BMModalLayer::cover(kMessage);
        m_oRobot.wait(0.3f);
    }

    Point m_oOk;
};

}  // namespace

TEST_F(SessionEndTest, WaitingBoxesAndToastsLeaveTheScreenUsable) {
    showAll();
    m_oRobot.tap(m_oOk);
    EXPECT_EQ(takeCalled(), "");
    post("event_remove_modal_layer", kMessage);
    m_oRobot.tap(m_oOk);
    EXPECT_EQ(takeCalled(), "upper ");
    m_oRobot.wait(0.5f);
    m_oRobot.tap(Point{100, 100});
    m_oRobot.tap(m_oOk);
    EXPECT_EQ(takeCalled(), "") << "a tap beside the lower one only closes it";
    m_oRobot.wait(2);
    m_oRobot.tap(Point{100, 100});
    EXPECT_EQ(takeCalled(), "screen ");
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(SessionEndTest, ALostConnectionLeavesOnlyTheWayToTheLogin) {
    // The second round shows that the first has left nothing behind that would hide or double the
    // message.
    for (int session = 1; session <= 2; ++session) {
        SCOPED_TRACE(session);
        DataModel::createInstance();
        ResourceMgr::createInstance();
        MenuEffects::sm_iActivityRewards = 1;
        BMNotiQue::sharedInstance().start();
        Decouple::getInstance();
        // A second call must not make the events heard twice, or one loss could bring two boxes.
        Decouple::getInstance();
        showAll();
        post("event_toast_conn_broken");
        // The box isn't up 0.4 seconds after the first event; in the next test 0.6 are enough.
        // Both events tell of one loss, so a single box is expected after 0.7 seconds in all.
        m_oRobot.wait(0.4f);
        EXPECT_FALSE(m_oRobot.sees(kLost));
        post("event_toast_time_out");
        m_oRobot.wait(0.3f);
        EXPECT_EQ(m_oRobot.all(kLost).size(), 1);
        EXPECT_EQ(m_oRobot.find<BMModalLayer>(), nullptr);
        for (const Point place : {Point{100, 100}, m_oRobot.see("OK").toWorld({-300, 400})}) m_oRobot.tap(place);
        EXPECT_EQ(takeCalled(), "");

        // Posted just before the session ends. The login screen listens for the same name and must
        // not get an event meant for the old session.
        BMNotiQue::sharedInstance().postNotification("event_refresh_wild");
        m_oRobot.tap("OK");
        m_oRobot.wait(0.1f);
        EXPECT_EQ(takeCalled(), "");
        EXPECT_EQ(m_oRobot.find<Login>()->m_iHeard, 0);
        m_oRobot.tap(m_oOk);
        EXPECT_EQ(m_oRobot.find<Login>()->m_iTouched, 1) << "nothing lies over the login";
        EXPECT_EQ(DataModel::sharedInstance(), nullptr);
        EXPECT_EQ(ResourceMgr::sharedInstance(), nullptr);
        EXPECT_EQ(MenuEffects::sm_iActivityRewards, 0);
        // Unlike a logout, a lost connection keeps the token.
        EXPECT_EQ(AccountValues::sm_oStrTokenKey, "token");
        start({768, 1024});
    }
}

TEST_F(SessionEndTest, ALossIsToldWhicheverSceneComes) {
    Decouple::getInstance();
    post("event_toast_conn_broken");
    start({768, 1024});
    m_oRobot.wait(0.6f);
    EXPECT_TRUE(m_oRobot.sees(kLost));

    stage().replaceScene(Scene::create());
    post("event_toast_time_out");
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees(kLost));

    // He has left before he was told.
    post("event_toast_conn_broken");
    change();
    // A full second is longer than the 0.6 that brought up the box before, so a box that was still
    // due would be seen.
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(kLost));
}

TEST_F(SessionEndTest, ALogoutForgetsTheTokenAndTheAccountWhereAsked) {
    struct Case {
        bool ownAccounts;
        bool registered;
        bool forget;
        bool isKept;
    };
    // The account's row goes only in the first case, where all three flags are true. Each of the
    // others has one false flag, and that is enough to keep it.
    const Case cases[] = {
        {true, true, true, false}, {true, true, false, true}, {true, false, true, true}, {false, true, true, true}};
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message() << c.ownAccounts << c.registered << c.forget);
        // The row is written anew for each case, as the first one deletes it and the later ones
        // need it there to show that it is kept.
        database().execute("INSERT OR REPLACE INTO account VALUES(1,'ann','',0,1);");
        SdkMgr::sharedInstance().setUsePlatformBm(c.ownAccounts);
        const auto account = Account::create();
        account->setRegistered(c.registered);
        DataModel::createInstance()->setAccount(account);
        AccountValues::sm_oStrTokenKey = "token";
        logout(c.forget);
        EXPECT_EQ(database().query("SELECT * FROM account;").next(), c.isKept);
        EXPECT_EQ(AccountValues::sm_oStrTokenKey, "");
        EXPECT_TRUE(stage().isReplacing());
    }
}

TEST_F(SessionEndTest, ThePlatformShowsItsLoginForTheRoleThatLeft) {
    ServerInfo::sm_serverName = "North";
    logout1(false);
    // The host has its own copy of the texts, so they can be read after the role has left.
    EXPECT_EQ(Platform::sm_oRole, (Host::RoleTexts{"7", "Ann", "0", "", "North", "1"}));
}
