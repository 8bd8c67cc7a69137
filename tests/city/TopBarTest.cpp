/*
 * Runs the bar above the city maps for a demo player and looks at it through a robot that taps
 * pictures and reads texts. The fixture's open() puts a new bar into a new scene. A test sets the
 * model's shared values, such as the mission or the boss's time, and then opens the bar or posts
 * an event that makes it look again. Folding and flying take time, so waits stand before their
 * results are looked at. Positions are compared as fractions of the stage, counted in places of a
 * grid with three columns.
 */
#include <gmock/gmock.h>

#include "city/CityMenuLayer.h"
#include "city/FeatureMenu.h"
#include "engine/text/Label.h"
#include "model/activities/CopyRun.h"
#include "model/activities/DailyOffer.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Storage.h"
#include "model/guide/Mission.h"
#include "model/role/DueAdvice.h"
#include "model/role/MenuEffects.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/shop/DailyRecharge.h"
#include "model/social/MessageCentre.h"
#include "model/world/LandZhuHouInfo.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "robot/NodeText.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "uikit/Roots.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/SlidingPanel.h"

namespace {

/// A part of the bar that somebody else makes.
class Panel final : public Layer, public SlidingPanel {
public:
    static Ref<Panel> create(const std::string& name) { return make<Panel>(name); }
    // make() hands its argument on to init(), so the panel has its name from the start. The tests
    // tell panels apart by it.
    bool init(const std::string& panel) {
        name = panel;
        return Layer::init();
    }
    // The answer is fixed, since the panel is empty and has nothing to slide into sight.
    bool isInSight() const override { return false; }

    std::string name;
};

// Lies below the bar and counts the touches that the bar lets through.
class TapCounter final : public Layer {
public:
    static Ref<TapCounter> create() { return make<TapCounter>(); }
    bool init() override {
        takeTouches();
        return Layer::init();
    }
    // The count is raised before it is compared, so the first touch already gives 1 > 0 and is
    // claimed.
    bool touchBegan(const Touch& /*touch*/) override { return ++taps > 0; }

    int taps = 0;
};

// A picture is named after what a tap on it does: kFold is in sight while the menu is open,
// kUnfold while it is folded.
constexpr const char* kFold = "uiEffects/menuDown.png";
constexpr const char* kUnfold = "uiEffects/menuUp.png";
constexpr const char* kMessages = "zjmshijiantuisongn.png";
constexpr const char* kBinding = "bangdingn.png";
constexpr const char* kBoss = "ImgStatic/mengmaboss.png";
constexpr const char* kHint = "SecondUIBG/portrait_selected.png";
constexpr const char* kMissions = "thornvale/zjmrenwu.png";
constexpr const char* kCopies = "thornvale/zjmjuqingfubenn.png";
constexpr const char* kWarTraining = "thornvale/zjmzhanchangn.png";
constexpr const char* kWelfare = "thornvale/zjmlibaon.png";
constexpr const char* kActivities = "thornvale/zjmhuodongn.png";
constexpr const char* kRankings = "thornvale/zjmpaihangn.png";
constexpr const char* kSettings = "thornvale/zjmshezhin.png";

// Missions, boss, advice and messages live in statics and singletons that outlast a scene, so a
// test sets the values on which its places depend.
class TopBarTest : public DemoPlayer {
protected:
    void SetUp() override { DemoPlayer::SetUp(); }
    /// Above an empty city.
    Node* open(int root = iTAG_LAYER_INNER_CITY) {
        const Ref<BareRoot> city = BareRoot::create();
        // The tag is set before the scene starts, because the bar chooses its panels by it.
        city->setTag(root);
        Node* bar = city->add(CityMenuLayer::create(), {.z = iZ_BARS});
        const auto scene = Scene::create();
        scene->add(city);
        stage().replaceScene(scene);
        m_oRobot.wait(0.5f);
        // The scene keeps the bar alive, so the pointer is good until the next open() replaces the
        // scene.
        return bar;
    }
    /// With all buttons in sight.
    Node* openWide() {
        Node* bar = open();
        unfold();
        return bar;
    }
    void unfold() {
        // Without this picture the menu is open already or has nothing to unfold, and there is
        // nothing to tap.
        if (!sees(kUnfold)) return;
        m_oRobot.tap(picture(kUnfold));
        m_oRobot.wait(0.5f);
    }
    // Sets the mission and tells nobody. A bar that is already open learns of it by an event;
    // otherwise call this before open().
    static void reach(int mission) { Mission::setMissionPrimary({.id = mission}); }
    // The boss stays for an hour, beginning the given time from now. With 0 he has just come. With
    // -kHour his hour ends at this moment, so he is gone.
    static void announceBoss(int64_t millis) {
        WorldBoss::sm_bIsBossTime = true;
        WorldBoss::sm_llBossTime = getMillisServer() + millis;
        WorldBoss::sm_llBossDuration = kHour;
    }
    // Adds to the messages that are there already. An open bar shows them after
    // refresh_MESSAGE_PUSH. A count of 0 adds none.
    static void addMessages(int count) {
        while (count-- > 0) MessageCentre::sharedInstance().insertPushArray(MessagePush::create());
    }
    bool sees(const char* name) const { return m_oRobot.sees(picture(name)); }
    // The middle of the picture as a fraction of the stage, so the expected numbers don't depend
    // on the stage's size. The picture has to be in sight.
    Point placeOf(const char* name) const {
        const Node& node = m_oRobot.see(picture(name));
        const Point middle = node.toWorld(node.at(0.5f, 0.5f));
        return {middle.x / stage().size().width, middle.y / stage().size().height};
    }
    // A thousandth of the stage is allowed for rounding. Rows are 0.102 apart and columns 0.163,
    // so a neighbouring place can't pass.
    void expectAt(const char* name, float x, float y) const {
        EXPECT_NEAR(placeOf(name).x, x, 0.001) << name;
        EXPECT_NEAR(placeOf(name).y, y, 0.001) << name;
    }
    // The button that folds the menu has the last place of the first row.
    void expectAtPlace(const char* name, int place) const {
        // Places count from 1, cells from 0, and cell 2 belongs to the folding button. Place 2 is
        // cell 1, at 0.757 and 0.78. Place 3 skips to cell 3, which begins the second row at 0.594
        // and 0.678. Place 7 is cell 7, in the middle of the third row at 0.757 and 0.576.
        const int cell = place < 3 ? place - 1 : place;
        expectAt(name, 0.92f - 0.163f * static_cast<float>(2 - cell % 3),
                 0.78f - 0.102f * static_cast<float>(cell / 3));
    }
    /// Its buttons then stand in their order.
    void openAnew() {
        // Needs an open menu, since kFold has to be in sight. The waits let the slide end, because
        // a tap in the middle of it does nothing.
        m_oRobot.tap(picture(kFold));
        m_oRobot.wait(0.5f);
        m_oRobot.tap(picture(kUnfold));
        m_oRobot.wait(0.5f);
    }
    /// Behind the five that a newcomer has earned.
    void expectWaiting(const char* name, int place) const { expectAtPlace(name, 5 + place); }
};

}  // namespace

TEST_F(TopBarTest, EachButtonOpensItsScreenAndIsThereAgain) {
    struct Case {
        const char* button;
        const char* screen;
    };
    const Case cases[] = {
        {"AdrMain/touxiangnv.pvr.ccz", "RoleInfoLayer"},
        {"zjmvipn.png", "VipManagerLayer"},
        {"zjmziyuann.png", "OvMainLayer"},
        {"zjmzuanshin.png", "RechargeLayer"},
        {kMissions, "MissionMainLayer"},
        {kCopies, "CopySelectLayer"},
        {kWarTraining, "GridFiveLayer"},
        {kWelfare, "GiftMainLayer"},
        {kActivities, "ActivityMainUILayer"},
        {kSettings, "SystemSettingLayer"},
        {kMessages, "MessageDisposelLayer"},
        {kBinding, "AdviseLayer"},
    };
    reach(17060);
    // An empty profile means that no copy was interrupted. Otherwise the copies button would lead
    // to CopyMarchLayer.
    CopyRun::sharedInstance()->setProfileData({});
    // No mission earns the binding and the message buttons: they come with this advice and with a
    // waiting message.
    DueAdvice::sm_iSysActStatus = 1;
    addMessages(1);
    openWide();
    // No screen is registered under this button's name yet, so the tap gives words instead. It
    // folds the menu all the same, which is why unfold() follows.
    m_oRobot.tap(picture(kWarTraining));
    EXPECT_TRUE(m_oRobot.sees("This place is still closed.")) << m_oRobot.describeScreen();
    m_oRobot.wait(2);
    unfold();
    for (const Case& c : cases) {
        SCOPED_TRACE(c.screen);
        // Registered for this round alone: the destructor withdraws the name before the next case.
        const ScreenThere there(c.screen);
        m_oRobot.tap(picture(c.button));
        m_oRobot.wait(0.5f);
        auto* screen = m_oRobot.find<OpenedScreen>();
        ASSERT_NE(screen, nullptr);
        closeScreen(screen);
        m_oRobot.wait(0.5f);
        // Choosing an entry has folded the menu. After a button outside it there may be nothing to
        // unfold.
        unfold();
        EXPECT_TRUE(sees(c.button));
    }
}

TEST_F(TopBarTest, NobodyComesToTheShopWhoMeansAnotherButton) {
    open();
    stage().getRootLayer()->setTouchEnabled(true);
    const ScreenThere there("RechargeLayer");
    const Node& counter = m_oRobot.see(picture("zjmzuanshin.png"));
    const Point middle = counter.toWorld(counter.at(0.5f, 0.5f));
    // Five units above the upper edge of the picture, which must not count as a tap on it.
    const Point above = counter.toWorld(counter.at(0.5f, 1)) + Point{0, 5};
    m_oRobot.tap(above);
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>()));
    Node* page = openScreen(OpenedScreen::create(), {});
    m_oRobot.wait(1);
    closeScreen(page);
    // A tap 0.2 s after a page has closed is still ignored, as it may have been meant for the
    // page. After 0.5 s more the same tap works.
    m_oRobot.wait(0.2f);
    m_oRobot.tap(middle);
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>())) << "a page has just closed here";
    m_oRobot.wait(0.5f);
    m_oRobot.tap(middle);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>()));
}

TEST_F(TopBarTest, AnInterruptedCopyGoesOn) {
    reach(17060);
    // The unfinished run changes where the button leads: CopyMarchLayer opens and gets the profile
    // as its user data, from which gate 4 is read back below.
    CopyRun::sharedInstance()->setProfileData({.id = 31, .level = 2, .gate = 4});
    openWide();
    const ScreenThere there("CopyMarchLayer");
    m_oRobot.tap(picture(kCopies));
    const auto* profile = unbox<ProfileData>(m_oRobot.find<OpenedScreen>()->getUserData());
    ASSERT_NE(profile, nullptr);
    EXPECT_EQ(profile->gate, 4);
}

TEST_F(TopBarTest, MissionsEarnTheEntries) {
    struct Case {
        int mission;
        // The entries in the order of their places, beginning with 1. Missions 17038 and 17039 lie
        // on both sides of the step that earns the copies, which then take place 7 behind the
        // rankings.
        std::vector<const char*> column;
    };
    const Case cases[] = {
        {16999, {}},
        {17012, {kMissions, kWarTraining, kWelfare, kActivities, kSettings}},
        {17038, {kMissions, kWarTraining, kWelfare, kActivities, kSettings, kRankings}},
        {17039, {kMissions, kWarTraining, kWelfare, kActivities, kSettings, kRankings, kCopies}},
        {1'000'000, {kMissions, kWarTraining, kWelfare, kActivities, kSettings, kRankings, kCopies}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.mission);
        reach(c.mission);
        openWide();
        int slot = 0;
        for (const char* button : c.column) expectAtPlace(button, ++slot);
        // These two also check the empty column, for which the loop above has nothing to look at.
        EXPECT_EQ(sees(kCopies), c.mission > 17038);
        EXPECT_EQ(sees(kWelfare), c.mission >= 17000);
    }
}

TEST_F(TopBarTest, ALordFindsItFoldedUntilHeOpensIt) {
    reach(17060);
    addMessages(3);
    post("refresh_MESSAGE_PUSH");
    open();
    EXPECT_FALSE(sees(kWelfare));
    EXPECT_TRUE(m_oRobot.sees(picture("vista/dot.png"))) << "messages wait behind it";
    m_oRobot.tap(picture(kUnfold));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Gifts"));
    // No screen is registered for it here; the choice alone folds the menu.
    m_oRobot.tap(picture(kWelfare));
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(sees(kWelfare)) << "he has chosen";
    // Unfolded again before the scene changes, so that a folded menu afterwards is the new bar's
    // doing and not left over from the old one.
    m_oRobot.tap(picture(kUnfold));
    m_oRobot.wait(0.5f);
    open();
    EXPECT_FALSE(sees(kWelfare)) << "another map begins without it";
    EXPECT_FALSE(sees("vista/dot.png")) << "he has seen what waits";
    addMessages(1);
    // The dot has to be there as soon as the event is posted, so no wait follows.
    post("refresh_MESSAGE_PUSH");
    EXPECT_TRUE(sees("vista/dot.png"));
}

TEST_F(TopBarTest, ItHidesNothingThatAMissionLeadsTo) {
    reach(17060);
    openWide();
    EXPECT_TRUE(sees(kWelfare));
    reach(17061);
    // A changed mission folds an open menu, and so does the place on the map below. In between the
    // player can still unfold it by hand.
    post("event_local_mission_is_change");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(sees(kWelfare));
    unfold();
    EXPECT_TRUE(sees(kWelfare));
    post("event_locate_coord", int64_t{3'012'034});
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(sees(kWelfare)) << "he looks at a place on the map";
}

TEST_F(TopBarTest, AllFoldsAwayAndStaysSoInTheNextScene) {
    reach(17038);
    addMessages(3);
    openWide();
    const char* const buttons[] = {kMissions, kWarTraining, kWelfare, kActivities, kMessages};
    // The picture turns to kUnfold at once, while the buttons still slide. If the second tap
    // counted, the menu would open again and the buttons would be in sight after the wait.
    m_oRobot.tap(picture(kFold));
    // In the middle of the slide a second tap does nothing.
    m_oRobot.tap(picture(kUnfold));
    m_oRobot.wait(0.5f);
    for (const char* button : buttons) EXPECT_FALSE(sees(button)) << button;
    // A new bar on another map, which has to come up folded without a tap.
    open(iTAG_LAYER_OUTER_CITY);
    for (const char* button : buttons) EXPECT_FALSE(sees(button)) << button;
    m_oRobot.tap(picture(kUnfold));
    m_oRobot.wait(0.5f);
    for (const char* button : buttons) EXPECT_TRUE(sees(button)) << button;
    EXPECT_FALSE(sees(kCopies)) << "it isn't earned yet";
    // The order survives the folding and the change of scene.
    expectAtPlace(kWarTraining, 2);
}

TEST_F(TopBarTest, BehindThemComesWhatWaits) {
    struct Case {
        int messages;
        int advice;
        bool boss;
        /// Which place they take.
        int messagesAt;
        // Counted from the first place behind the entries. It is 0 where the button is absent and
        // no place is checked.
        int bossAt;
    };
    // Together the cases give the order: binding, boss, messages. With all three present they take
    // the waiting places 1, 2 and 3, and when one is missing, those behind it move up. Advice 2
    // brings no binding button, so the messages come first there.
    const Case cases[] = {
        {0, 0, false, 0, 0}, {3, 0, true, 2, 1}, {0, 1, true, 0, 2}, {3, 1, true, 3, 2}, {3, 2, false, 1, 0},
    };
    reach(17012);
    // An expired recharge event has no button that could shift the places.
    DailyRecharge::sharedInstance()->setDailyRechargeEventExpireTime(0);
    openWide();
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message() << c.messages << " messages, advice " << c.advice);
        // The centre still holds the messages of the case before, so it is emptied first.
        MessageCentre& messages = MessageCentre::sharedInstance();
        while (!messages.getPushArray().empty()) messages.removeFormPushArray(messages.getPushArray().front().get());
        addMessages(c.messages);
        DueAdvice::sm_iSysActStatus = c.advice;
        announceBoss(c.boss ? kHour : -kHour);
        post("refresh_MESSAGE_PUSH");
        // First the bar as the event left it, then once more after folding. The places are
        // compared after the second round, because buttons that come or go in an open menu are not
        // put in order until it is opened again.
        for (const bool isAnew : {false, true}) {
            if (isAnew) openAnew();
            EXPECT_EQ(sees(kBinding), c.advice == 1);
            EXPECT_FALSE(sees("haopingn.png")) << "only where there is a store";
            // Asserted, because expectWaiting() below has to find the button.
            ASSERT_EQ(sees(kMessages), c.messages > 0);
            ASSERT_EQ(sees(kBoss), c.boss);
            // The number is looked for as a text of its own, so without messages no 0 may be in
            // sight either.
            EXPECT_EQ(m_oRobot.sees(std::to_string(c.messages)), c.messages > 0);
        }
        if (c.messages > 0) expectWaiting(kMessages, c.messagesAt);
        if (c.boss) expectWaiting(kBoss, c.bossAt);
    }
}

TEST_F(TopBarTest, NoButtonMovesBelowTheFingerWhenAnotherGoes) {
    reach(17012);
    DueAdvice::sm_iSysActStatus = 1;
    DailyRecharge::sharedInstance()->setDailyRechargeEventExpireTime(0);
    announceBoss(kHour);
    openWide();
    // The binding button has waiting place 1 and the boss 2, which are places 6 and 7 of the menu.
    expectWaiting(kBoss, 2);
    DueAdvice::sm_iSysActStatus = 0;
    post("refresh_MESSAGE_PUSH");
    EXPECT_FALSE(sees(kBinding));
    // The gap stays, so a finger on its way to the boss still meets him. Opening the menu anew
    // closes it, and he moves up to 1.
    expectWaiting(kBoss, 2);
    openAnew();
    expectWaiting(kBoss, 1);
}

TEST_F(TopBarTest, ActivitiesHaveADotWhileARewardWaits) {
    logIn("demo");
    reach(17100);
    openWide();
    // Gives the count of rewards time to arrive before it is remembered.
    m_oRobot.wait(2);
    const int rewards = MenuEffects::sm_iActivityRewards;
    // The picture is a child of its entry. The dot is searched inside this entry, because the same
    // picture can also stand elsewhere, as it does while messages wait behind a folded menu.
    const Node* button = m_oRobot.see(picture(kActivities)).getParent();
    const Sight dot =
        Sight(picture("vista/dot.png")).in({"the entry", [button](const Node& node) { return &node == button; }});
    EXPECT_TRUE(m_oRobot.sees(dot)) << m_oRobot.describeScreen();
    // The first recharge's hero comes to him.
    lord().state.mutable_getheroaward()->set_heroid(1);
    // The server's state has changed, but the test posts no event. The count has to follow by
    // itself within 3 s, and by exactly one.
    m_oRobot.wait(3);
    EXPECT_EQ(MenuEffects::sm_iActivityRewards, rewards - 1) << "nobody has to ask for it";
    // Other rewards may be left, so the count is set to nothing by hand. The refresh then takes
    // the dot away without a wait.
    MenuEffects::sm_iActivityRewards = 0;
    RoleInfoMgr::sharedInstance()->refreshMenuEffects();
    EXPECT_FALSE(m_oRobot.sees(dot));
}

TEST_F(TopBarTest, TheRechargeEventStandsBehindTheOthersWhileItRuns) {
    constexpr const char* kEvent = "chongzhihuodongn.png";
    // Sets the end of the event and makes the open bar look again. An end of 0 lies in the past,
    // so there is no button; an end one day ahead brings it.
    const auto run = [](int64_t end) {
        DailyRecharge::sharedInstance()->setDailyRechargeEventExpireTime(end);
        post("refresh_MESSAGE_PUSH");
    };
    reach(17012);
    DueAdvice::sm_iSysActStatus = 0;
    // With neither advice nor boss, the event comes first behind the five entries.
    WorldBoss::sm_bIsBossTime = false;
    openWide();
    run(0);
    EXPECT_FALSE(sees(kEvent));
    run(getMillisServer() + kMillisOfDay);
    expectWaiting(kEvent, 1);
    addMessages(1);
    // The message lines up behind the event, which keeps waiting place 1, that is place 6 of the
    // menu.
    run(getMillisServer() + kMillisOfDay);
    expectWaiting(kEvent, 1);
    expectWaiting(kMessages, 2);
    const ScreenThere there("DailyRechargeEventLayer");
    m_oRobot.tap(picture(kEvent));
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>()));
}

TEST_F(TopBarTest, ANewCopiesButtonFliesIn) {
    reach(17038);
    auto* bar = dynamic_cast<CityMenuLayer*>(openWide());
    reach(17039);
    post("refresh_main_task_finish");
    // Locked from the moment of the event, while the new button still flies. After 1.6 s in all
    // the lock must be gone, or the menu would stay dead.
    EXPECT_TRUE(bar->getMenu()->getLockStatus());
    m_oRobot.wait(0.1f);
    EXPECT_LT(placeOf(kCopies).x, 0.8f);
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(bar->getMenu()->getLockStatus());
    // The six entries of mission 17038 come first and the new one is the seventh, both now and
    // after folding.
    expectAtPlace(kCopies, 7);
    expectAtPlace(kWarTraining, 2);
    m_oRobot.tap(picture(kFold));
    m_oRobot.wait(0.5f);
    m_oRobot.tap(picture(kUnfold));
    m_oRobot.wait(0.5f);
    expectAtPlace(kCopies, 7);
}

TEST_F(TopBarTest, FiguresFollowTheModel) {
    open();
    // All this is set after the bar has opened, so the test sees that the figures follow changes
    // and are not just what the bar was built with.
    Role& role = *getMyRole();
    City& city = *getMyCity();
    role.setCoin(1'034'567);
    role.setMoney(99'999);
    role.setVipLevel(2);
    role.setExpVipLevel(4);
    role.setLevel(120);
    city.setName("Greywater");
    city.setTotalGrain(getStorageMax());
    m_oRobot.wait(2);
    // 1'034'567 is shortened to 1.03M, while 99'999 is written out. The 4 comes from
    // setExpVipLevel(), not from the 2 of setVipLevel().
    for (const char* text : {"1.03M", "99999", "4", "Lv 120", "Greywater"}) {
        EXPECT_TRUE(m_oRobot.sees(text)) << text << "\n" << m_oRobot.describeScreen();
    }
    city.setTotalIron(1'505'000);
    // A change of the stores has to show within little more than a second, without any event.
    m_oRobot.wait(1.1f);
    // Grain that fills the storage has the bad colour. The iron, 1'505'000, is cut to 1.50M and
    // not rounded up to 1.51M.
    EXPECT_EQ(m_oRobot.see(res2str(getStorageMax())).getColor(), kOnBoard.bad);
    EXPECT_EQ(m_oRobot.see("1.50M").getColor(), kWhite);
    const Sight dwindles = picture("state/dwindles.png");
    EXPECT_FALSE(m_oRobot.sees(dwindles));
    city.setTotalGrain(getStorageMax() - 100'000);
    m_oRobot.wait(1.1f);
    // Looks the label up by its present text, since that changes with the grain.
    const auto getGrainColour = [this, &city] { return m_oRobot.see(res2str(city.getTotalGrain())).getColor(); };
    EXPECT_EQ(getGrainColour(), kWhite);
    ResourceMgr& resources = *ResourceMgr::sharedInstance();
    // The soldiers now eat 3000 an hour more than the gain read here. A nearly full storage lasts
    // for days, so its colour stays white. The 1000 grain set below would be gone in about 20
    // minutes, and then the colour and the picture both warn.
    resources.addConsumeToUngroupTroop(resources.getGrainGainPerHour() + 3000);
    m_oRobot.wait(1.1f);
    EXPECT_EQ(getGrainColour(), kWhite) << "it falls, but there is enough for days";
    EXPECT_FALSE(m_oRobot.sees(dwindles));
    city.setTotalGrain(1000);
    m_oRobot.wait(1.1f);
    EXPECT_EQ(getGrainColour(), kOnBoard.bad);
    EXPECT_TRUE(m_oRobot.sees(dwindles)) << "her soldiers eat more than that";
}

TEST_F(TopBarTest, ASmallGainIsSeenInAFullPurse) {
    Role& role = *getMyRole();
    role.setCoin(123'100);
    open();
    // 123'100 becomes 123'450 and then 132'450. The first gain is shown as +350, the second not as
    // +9000, and both times the new sum has to stand there in the end.
    for (const int gain : {350, 9000}) {
        role.setCoin(role.getCoin() + gain);
        m_oRobot.wait(1.5f);
        EXPECT_EQ(m_oRobot.sees("+" + std::to_string(gain)), gain == 350) << m_oRobot.describeScreen();
        m_oRobot.wait(2);
        EXPECT_TRUE(m_oRobot.sees(res2str(role.getCoin()))) << m_oRobot.describeScreen();
    }
}

TEST_F(TopBarTest, ThePurseOnlyGrowsWhileItsRewardFliesThere) {
    open();
    Role& role = *getMyRole();
    role.setCoin(1000);
    m_oRobot.wait(3);
    // Found by its first text and then kept, because the loop below reads the same label while its
    // text changes.
    const Label& coins = dynamic_cast<const Label&>(m_oRobot.see("1000"));
    // One part lets 500 coins fly, the other adds them to the purse. Both orders are tried: with
    // first = 0 the flight comes before the sum, with first = 1 after it.
    const std::function<void()> parts[] = {[] {
                                               showFlight({{RsType::Coin, 500}}, {.isBrief = true});
                                           },
                                           [&] {
                                               role.setCoin(role.getCoin() + 500);
                                               post("event_refresh_role_info");
                                           }};
    // Some replies are shown before they are applied.
    for (const size_t first : {0, 1}) {
        std::vector<int> shown;
        for (const size_t part : {first, 1 - first}) parts[part]();
        // 60 looks, 0.04 s apart, cover 2.4 s. The sums go from 1000 to 1500 and then to 2000,
        // small enough to be written in plain digits, which stoi() needs.
        for (int look = 0; look < 60; ++look) {
            shown.push_back(std::stoi(coins.getText()));
            m_oRobot.wait(0.04f);
        }
        // Sorting a copy must change nothing, so the figure may not fall back even for a single
        // look.
        EXPECT_THAT(shown, testing::WhenSorted(testing::ElementsAreArray(shown))) << first;
        EXPECT_EQ(shown.back(), role.getCoin());
    }
}

TEST_F(TopBarTest, TheActivityCheckEndsWhateverComes) {
    struct Case {
        const char* name;
        int mission;
        std::function<void()> misbehave;
        // Whether RegionSwitch is ready right after open(). Otherwise the check has to end by
        // time.
        bool endsAtOnce;
        int opened;
    };
    constexpr const char* kMessage = "getActivity";
    // A refusal is an answer and ends the check at once, while a lost or late reply leaves it
    // waiting. At mission 17028 it ends at once too, but opens nothing, although the server does
    // not misbehave.
    const Case cases[] = {
        {"refused", 17030, [this] { m_oServer.refuse(kMessage, 29001); }, true, 0},
        {"lost", 17030, [this] { m_oServer.lose(kMessage); }, false, 0},
        {"late", 17030, [this] { m_oServer.delay(kMessage, 32'000); }, false, 0},
        {"while the guide speaks", 17028, [] {}, true, 0},
        {"fine", 17030, [] {}, true, 1},
    };
    // There for the whole test, so a count of 0 means that the bar didn't open the screen, not
    // that there was none to open.
    const ScreenThere there("ActivityMeiRiChongZhi");
    auto& offer = *lord().state.mutable_getdailyrechargeactivity();
    offer.set_limittime(m_oWorld.now() + kMillisOfDay);
    offer.set_status(2);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        logIn("demo");
        reach(c.mission);
        // Raised anew for each case. The openings after the loop leave it alone, and there the
        // screen has to stay away.
        DailyOffer::sm_bNeedOpenMeiRiCZ = true;
        c.misbehave();
        open();
        EXPECT_EQ(RegionSwitch::sm_bIsReady, c.endsAtOnce);
        // 35 s are longer than the 32 s of the late reply, so even that has come by then and must
        // open nothing.
        if (!c.endsAtOnce) m_oRobot.wait(35);
        EXPECT_TRUE(RegionSwitch::sm_bIsReady);
        EXPECT_EQ(m_oRobot.all(a<OpenedScreen>()).size(), c.opened);
        // Takes the misbehaviour back, so that it doesn't reach the next case.
        m_oServer.mend(kMessage);
    }
    EXPECT_GT(MenuEffects::sm_iActivityRewards, 0);
    open();
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>())) << "it opens by itself once";
    logout(false);
    logIn("demo");
    reach(17030);
    open();
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>())) << "not with each login";
}

TEST_F(TopBarTest, TheBossIsAwaitedAndFound) {
    // A bare root with the tag of the battle map is enough to see below that the bar has gone
    // there.
    registerScreen("BattleMapLayer", [](const Ref<Object>&) {
        const Ref<BareRoot> map = BareRoot::create();
        map->setTag(iTAG_LAYER_BATTLE_MAP);
        return Ref<Layer>(map);
    });
    constexpr const char* kMessage = "getNearestBoss";
    std::vector<int64_t> shown;
    // The observer is tied to this object. It is declared after shown, to which the callback
    // writes, so it is destroyed first.
    Object map;
    observe(&map, "event_locate_coord", [&shown](int64_t node) { shown.push_back(node); });
    // An appearance that is already over. The next one is announced after this message has had
    // time to arrive, so that the message can't write over it.
    getBossActivityStartTime lastOne;
    lastOne.set_activitystarttime(getMillisServer() - 2);
    lastOne.set_activityduration(1);
    m_oWorld.tell(lord(), lastOne);
    m_oRobot.wait(0.1f);
    // 3'725'900 ms are 1 h 2 min 5.9 s. The words leave out the seconds, which give the test some
    // time before the minute changes.
    announceBoss(3'725'900);
    openWide();
    m_oRobot.tap(picture(kBoss));
    m_oRobot.await("The mammoth comes in 1 h 2 min", 3);
    // While he is still awaited, a tap leads to this screen once it is registered.
    const ScreenThere hunt("ActivityJuRenMenMa");
    m_oRobot.tap(picture(kBoss));
    closeScreen(&m_oRobot.see<OpenedScreen>());
    const Sight effect("the boss's light",
                       [](const Node& node) { return pictureOf(node).find("mengmatexiao") != std::string::npos; });
    EXPECT_FALSE(m_oRobot.sees(effect));
    const Sight ring("a ring that calls",
                     [](const Node& node) { return pictureOf(node).starts_with("uiEffects/light"); });
    EXPECT_EQ(m_oRobot.all(ring).size(), 1) << "others wait their turn";
    // He comes now, and no event is posted: the bar has to notice it by the clock within a second.
    WorldBoss::sm_llBossTime = getMillisServer();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(effect));
    EXPECT_FALSE(m_oRobot.sees(ring)) << "he is the only call";
    // Code 3 has no text in the dialog table at first, so the general words are shown. Once it has
    // a row, the player reads that text and the general words after it.
    m_oServer.refuse(kMessage, 3);
    m_oRobot.tap(picture(kBoss));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("The mammoth can't be found now.")) << m_oRobot.describeScreen();
    database().execute("INSERT INTO dialog VALUES(3,'He hides.',1);");
    database().beginEdition();
    m_oRobot.wait(3);
    m_oRobot.tap(picture(kBoss));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("He hides."));
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("The mammoth can't be found now."));
    // Neither refusal may lead him to a place on the map.
    EXPECT_TRUE(shown.empty());
    // From here on the server names a node. The tap then has to post it exactly once, choose land
    // 3 and make the battle map the root.
    m_oServer.replace(kMessage, [](args reply) {
        reply.mutable_getnearestboss()->set_operatestatus(iSUCCESS);
        reply.mutable_getnearestboss()->set_nearestbossnodeid(3'012'034);
        return reply;
    });
    // The words hang over his button.
    m_oRobot.wait(3);
    m_oRobot.tap(picture(kBoss));
    m_oRobot.wait(0.5f);
    EXPECT_THAT(shown, testing::ElementsAre(3'012'034));
    EXPECT_EQ(ShownLand::sm_eLandType, 3);
    EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_BATTLE_MAP);
    // Registered without a ScreenThere, so it has to be withdrawn by hand.
    registerScreen("BattleMapLayer", nullptr);
    // He leaves without a word.
    openWide();
    EXPECT_TRUE(sees(kBoss));
    // With the start moved back an hour, his hour is over. Again no event is posted, and the
    // button has to go by the clock.
    WorldBoss::sm_llBossTime -= kHour;
    m_oRobot.wait(1.1f);
    EXPECT_FALSE(sees(kBoss));
}

TEST_F(TopBarTest, TheLordsOfTheLandsAreKnown) {
    // Filled before open(), which fetches it. The entry carries the player's own role and
    // alliance, so its map type 2 becomes his, and the rate of 12 goes to the data model.
    getZhuHouInfo& lords = *lord().state.mutable_getzhuhouinfo();
    lords.set_grain(12);
    auto& plain = *lords.add_zhuhouinfo();
    plain.set_maptype(2);
    plain.set_allianceid(getMyRole()->getAllianceId());
    plain.set_roleid(getMyRoleId());
    open();
    EXPECT_EQ(DataModel::sharedInstance()->getZhuHouInfo()->getGrainRate(), 12);
    EXPECT_EQ(getMyRole()->getZhuHouType(), 2);
    EXPECT_TRUE(getMyRole()->getIsShuHu());
}

TEST_F(TopBarTest, ItHoldsThePanelsOfItsScene) {
    struct Case {
        int root;
        int mission;
        std::vector<std::string> panels;
        bool hasHint;
    };
    // Of these maps the inner city alone has the events panel. At mission 1'000'000 both the
    // mission panel and the hint are gone.
    const Case cases[] = {
        {iTAG_LAYER_INNER_CITY, 17030, {"queues", "events", "mission"}, true},
        {iTAG_LAYER_OUTER_CITY, 17030, {"queues", "mission"}, true},
        {iTAG_LAYER_BATTLE_MAP, 17030, {"queues", "mission"}, true},
        {iTAG_LAYER_OUTER_CITY, 1'000'000, {"queues"}, false},
    };
    // The three panels differ by their names alone, so what a scene holds can be compared as a
    // list of names, in whatever order they were added.
    registerScreen("EventCoolingLayer", [](const Ref<Object>&) { return Ref<Layer>(Panel::create("queues")); });
    registerScreen("EventHintLayer", [](const Ref<Object>&) { return Ref<Layer>(Panel::create("events")); });
    registerScreen("MissionHintLayer", [](const Ref<Object>&) { return Ref<Layer>(Panel::create("mission")); });
    const ScreenThere missions("MissionMainLayer");
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message() << c.root << " " << c.mission);
        reach(c.mission);
        open(c.root);
        std::vector<std::string> panels;
        for (const Node* panel : m_oRobot.all(a<Panel>())) panels.push_back(dynamic_cast<const Panel*>(panel)->name);
        EXPECT_THAT(panels, testing::UnorderedElementsAreArray(c.panels));
        EXPECT_EQ(sees(kHint), c.hasHint);
        if (!c.hasHint) continue;
        m_oRobot.tap(picture(kHint));
        EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << "what the button is called";
        closeScreen(m_oRobot.find<OpenedScreen>());
    }
    // Withdrawn by hand, or later tests would find these panels in their bars.
    for (const char* name : {"EventCoolingLayer", "EventHintLayer", "MissionHintLayer"}) registerScreen(name, nullptr);
}

TEST_F(TopBarTest, TheMapOfTheWorldHasNothingToUnfold) {
    open(iTAG_LAYER_WORLD_MAP);
    EXPECT_TRUE(m_oRobot.sees(getMyRole()->getName())) << m_oRobot.describeScreen();
    // The bar is there with the lord's name, but it has no missions button to lead him to, and
    // showThing() says so with false.
    EXPECT_FALSE(showThing(Thing::Missions));
}

TEST_F(TopBarTest, TapsBesideTheButtonsDoNotReachTheCity) {
    open();
    // At z -1 it lies below the bar, so it counts just what the bar has not taken for itself.
    auto* city = stage().getRootLayer()->add(TapCounter::create(), {.z = -1});
    const float height = stage().size().height;
    // 120 units below the upper edge the bar keeps the tap, although no button is hit. At 300
    // units the tap belongs to the city.
    m_oRobot.tap(Point{384, height - 120});
    EXPECT_EQ(city->taps, 0);
    m_oRobot.tap(Point{384, height - 300});
    EXPECT_EQ(city->taps, 1);
}

TEST_F(TopBarTest, TheLargestFiguresAndTheLongestNamesHaveTheirPlace) {
    reach(17060);
    addMessages(12);
    DueAdvice::sm_iSysActStatus = 1;
    // With 0 he has already come and is no longer awaited.
    announceBoss(0);
    everywhere(m_oRobot, "topbar", [&] {
        Role& role = *getMyRole();
        role.setName("WWWWWWWWWWWW");
        role.setLevel(119);
        role.setVipLevel(9);
        role.setMoney(8'888'888);
        role.setCoin(88'888'888);
        getMyCity()->setName("WWWWWWWWWWWW");
        getMyCity()->setTotalGrain(8'888'888);
        getMyCity()->setTotalIron(888'888);
        Node* bar = open();
        std::vector<Rect> places;
        for (const Node* text : m_oRobot.all(a<Label>())) {
            // The label's own rectangle in stage coordinates, so that labels with different
            // parents can be compared.
            const Rect place = text->getWorldTransform().apply(Rect{0, 0, text->getWidth(), text->getHeight()});
            EXPECT_GE(place.x, 0);
            EXPECT_LE(place.right(), stage().size().width);
            // Compared with the labels before it, so each pair is looked at once.
            for (const Rect& other : places) EXPECT_FALSE(overlap(place, other)) << textOf(*text);
            places.push_back(place);
        }
        // A missing label can't overlap another, so without this count its absence would go
        // unnoticed.
        EXPECT_EQ(places.size(), 13) << m_oRobot.describeScreen();
        return bar;
    });
}
