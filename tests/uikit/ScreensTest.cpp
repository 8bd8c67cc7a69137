/*
 * Opens and closes named screens over a small scene and checks that closing brings back the state
 * from before. The scene has a root that takes touches, a visible city, a layer hidden from the
 * start and a layer for toasts. SetUp registers three tiny screens by name, and the tests then
 * open them by that name with or without data. Slides only move when the stage or the robot lets
 * time pass, so what holds during a slide and what holds after it are checked apart.
 */
#include "uikit/Screens.h"

#include "engine/controls/Menu.h"
#include "engine/text/Label.h"
#include "robot/Robot.h"
#include "tests/engine/StageTest.h"

namespace {

struct Stall : Object {
    int level = 0;
};
// Unlike Stall this is no Object, so a test has to wrap it with box() before it can be handed over
// as screen data.
struct Crest {
    int64_t alliance = 0;
};

}  // namespace

// Ties the data type to the screen that takes it. A specialisation must stand in a namespace that
// encloses its template, so the unnamed namespace is closed before these lines and opened again
// after them.
template <>
inline constexpr std::string_view kScreensWith<Stall>[] = {"Market"};
template <>
inline constexpr std::string_view kScreensWith<Crest>[] = {"Alliance"};

namespace {

class Market : public Layer {
public:
    static Ref<Market> create(const Ref<Stall>& stall) { return make<Market>(stall); }
    // Refuses a level of 0 or less, which lets a test make a screen that fails while it is being
    // built. The stall is read without a check, so a missing one has to be turned away before
    // create() is called.
    bool init(const Ref<Stall>& stall) {
        m_iLevel = stall->level;
        return Layer::init() && m_iLevel > 0;
    }
    int m_iLevel = 0;
};

class Alliance : public Layer {
public:
    static Ref<Alliance> create(const Crest& crest) {
        auto screen = make<Alliance>();
        screen->m_lId = crest.alliance;
        return screen;
    }
    int64_t m_lId = 0;
};

class News : public Layer {
public:
    static Ref<News> create() { return make<News>(); }
};

Ref<Stall> makeStall(int level) {
    const auto stall = Ref<Stall>::adopt(new Stall);
    stall->level = level;
    return stall;
}

class ScreensTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        registerScreen<Market>("Market");
        registerScreen<Alliance>("Alliance");
        registerScreen<News>("News");
        m_pRoot = scene()->add(Layer::create());
        m_pRoot->setTouchEnabled(true);
        m_pCity = m_pRoot->add(Layer::create());
        m_pAsleep = m_pRoot->add(Layer::create());
        // Hidden before any screen opens, so a closing that simply showed all siblings would be
        // noticed.
        m_pAsleep->setVisible(false);
        m_pToasts = addPopupLayer(m_pRoot);
    }

    /// Something to tap that counts the taps.
    static void addButton(Node* node, int& taps) {
        node->add(Menu::create())
            ->add(MenuItem::create({.normal = Label::create("Button", {.size = 60})}, {node, [&taps] { ++taps; }}),
                  {.at = {300, 300}});
    }

    Node* m_pRoot = nullptr;
    Node* m_pCity = nullptr;
    Node* m_pAsleep = nullptr;
    Node* m_pToasts = nullptr;
    Robot m_oRobot;
};

}  // namespace

// The frame is 1024 high, so a screen that comes from below starts at y -1024 and rests at 0 once
// 0.3 seconds have passed. The city may vanish only then, or a gap would be seen during the slide.
TEST_F(ScreensTest, ClosingUndoesWhatOpeningDid) {
    int closed = 0;
    Node* market = openScreen(
        "Market", makeStall(7),
        {.tag = 110, .slide = ExitDirection::Down, .covers = true, .closed = {m_pRoot, [&closed] { ++closed; }}});
    ASSERT_NE(market, nullptr);
    EXPECT_EQ(findScreen<Market>(110)->m_iLevel, 7);
    EXPECT_EQ(market->getPosition(), (Point{0, -1024}));
    EXPECT_TRUE(m_pCity->isVisible()) << "still seen while the screen comes";
    stage().pass(0.3f);
    EXPECT_EQ(market->getPosition(), (Point{0, 0}));
    EXPECT_FALSE(m_pCity->isVisible());
    EXPECT_FALSE(m_pRoot->isTouchEnabled());
    EXPECT_TRUE(m_pToasts->isVisible());

    closeScreen(market);
    // A second call during the slide must neither start it again nor report twice: closed is still
    // 0 here and exactly 1 afterwards.
    closeScreen(market);
    EXPECT_TRUE(m_pCity->isVisible());
    EXPECT_EQ(closed, 0);
    stage().pass(0.3f);
    EXPECT_EQ(findScreen<Market>(110), nullptr);
    EXPECT_TRUE(m_pRoot->isTouchEnabled());
    EXPECT_FALSE(m_pAsleep->isVisible()) << "was hidden before";
    EXPECT_EQ(closed, 1);
}

// Only what lies behind the covering screen is hidden. One News has a higher z, and another is
// opened after Market while that still slides; both stay visible, and the first one, opened
// earlier with the usual z, does not.
TEST_F(ScreensTest, WhatLiesInFrontOfACoveringScreenIsSeen) {
    Node* behind = openScreen("News");
    Node* news = openScreen("News", {.z = iZ_GUIDE_LAYER});
    openScreen("Market", makeStall(7), {.slide = ExitDirection::Left, .covers = true});
    Node* quick = openScreen("News");
    m_oRobot.wait(1);
    EXPECT_TRUE(news->isVisible());
    EXPECT_TRUE(quick->isVisible()) << "it came while the other one was on its way";
    EXPECT_FALSE(behind->isVisible());
}

TEST_F(ScreensTest, OnlyTheOpenScreenIsTouchedAndNotWhileItGoes) {
    int below = 0;
    int above = 0;
    addButton(m_pCity, below);
    Node* news = openScreen("News", {.slide = ExitDirection::Down});
    stage().pass(0.3f);
    m_oRobot.tap(Point{300, 300});
    EXPECT_EQ(below, 0);
    // Placed at the same point as the city's button, so the two counters tell which layer got the
    // tap.
    addButton(news, above);
    m_oRobot.tap(Point{300, 300});
    EXPECT_EQ(above, 1);

    closeScreen(news, ExitDirection::Up);
    // The screen is still sliding out, so neither its own button nor the city's may count this
    // tap. The city hears taps again only after the slide.
    m_oRobot.tap(Point{300, 300});
    EXPECT_GT(news->getPosition().y, 0) << "by another side than it came from";
    stage().pass(0.3f);
    EXPECT_EQ(std::pair(below, above), std::pair(0, 1));
    m_oRobot.tap(Point{300, 300});
    EXPECT_EQ(below, 1);
}

TEST_F(ScreensTest, ScreensThatRefuseTheirDataChangeNothing) {
    struct Case {
        const char* screen;
        Ref<Object> data;
        bool opens;
    };
    // Covers an unknown name, missing data, data of the wrong type, a level that init() refuses,
    // and good data. News needs no data and opens even when it is given some.
    const Case cases[] = {
        {"Palace", nullptr, false},        {"Market", nullptr, false},     {"Market", box(7), false},
        {"Market", makeStall(0), false},   {"Market", makeStall(1), true}, {"Alliance", nullptr, false},
        {"Alliance", box(Crest{5}), true}, {"News", nullptr, true},        {"News", makeStall(1), true}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.screen);
        const size_t before = m_pRoot->getChildren().size();
        Node* screen = openScreen(c.screen, c.data, {.covers = true});
        EXPECT_EQ(screen != nullptr, c.opens);
        EXPECT_EQ(m_pRoot->isTouchEnabled(), !c.opens);
        EXPECT_EQ(m_pCity->isVisible(), !c.opens);
        // Refused screens come back as null, so closing has to accept null. Without a slide the
        // screen is gone at once, and the number of children can be compared right away.
        closeScreen(screen);
        EXPECT_EQ(m_pRoot->getChildren().size(), before);
        EXPECT_TRUE(m_pRoot->isTouchEnabled() && m_pCity->isVisible());
    }
    EXPECT_FALSE(showRoot("Palace"));
    EXPECT_FALSE(stage().isReplacing());
    EXPECT_EQ(m_pToasts->getChildren().size(), 1) << "the player hears that there is no such place";
    m_oRobot.wait(5);
    EXPECT_TRUE(m_pToasts->getChildren().empty());
}

TEST_F(ScreensTest, ScreensThatWereAddedByHandCloseToo) {
    m_pRoot->setTouchEnabled(false);
    Node* first = m_pRoot->add(News::create());
    closeScreen(first);
    EXPECT_EQ(first->getParent(), nullptr);
    // Holds a reference of its own, so the screen can still be asked for its parent after the
    // slide has removed it.
    const Ref<News> second(m_pRoot->add(News::create()));
    closeScreen(second.get(), ExitDirection::Down);
    EXPECT_EQ(second->getParent(), m_pRoot);
    stage().pass(0.3f);
    EXPECT_EQ(second->getParent(), nullptr);
    // Touch was switched off by the test and not by openScreen(), so closing must leave it off.
    EXPECT_FALSE(m_pRoot->isTouchEnabled()) << "whoever added them switches it on";
}
