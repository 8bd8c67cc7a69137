/*
 * Tries out the small widgets: hints, tabs and list menus, map sprites, marked-up and spaced
 * texts, talk texts and countdowns. Most tests put a widget into the stage's scene, touch it
 * through the robot or let time pass, and then read its state or the calls it made. Menus report
 * through one shared list of tapped indices. Texts are compared as strings or by the places of
 * their letters. Tests that replace the device clock put it back at their end, since the clock is
 * shared.
 */
#include <fmt/format.h>

#include "base/BMClock.h"
#include "base/GameConfigs.h"
#include "localdb/VarMgr.h"
#include "robot/Robot.h"
#include "tests/engine/StageTest.h"
#include "uikit/BMLayout.h"
#include "uikit/WindowArea.h"
#include "uikit/widgets/HeldHint.h"
#include "uikit/widgets/LabelRich.h"
#include "uikit/widgets/MenuEx.h"
#include "uikit/widgets/MultiText.h"
#include "uikit/widgets/RadioMenu.h"
#include "uikit/widgets/ReverseTimeLayer.h"
#include "uikit/widgets/SpacingText.h"
#include "uikit/widgets/TalkText.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

Ref<Node> makeBox(Size size) {
    auto box = Node::create();
    box->setContentSize(size);
    return box;
}

/// It tells in a broad box what it is.
class Telling final : public HeldHint {
public:
    bool init() override {
        setContentSize({60, 60});
        return HeldHint::init();
    }

protected:
    Ref<Node> makeHint() const override { return makeBox({300, 90}); }
};

class WidgetTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        std::vector<std::string> paths;
        BMLayout::initialize(paths);
    }
    // Builds a menu of the asked kind with items at x 100, 300, 500 and so on, all at y 500. A
    // tapped item appends its index to m_vecTapped, so the list shows both which items fired and
    // in what order.
    template <class M>
    M* addMenu(int items) {
        M* menu = scene()->add(M::create());
        for (int i = 0; i < items; ++i) {
            menu->add(
                MenuItem::create({.normal = makeBox({100, 100})}, {scene(), [this, i] { m_vecTapped.push_back(i); }}),
                {.at = {100 + 200 * static_cast<float>(i), 500}});
        }
        return menu;
    }
    // Throws for an index out of range and gives null for a child that is no menu item.
    MenuItem* item(const Node& menu, size_t index) const {
        return dynamic_cast<MenuItem*>(menu.getChildren().at(index).get());
    }
    std::vector<int> m_vecTapped;
    Robot m_oRobot;
};

// Flattens parsed markup into one line that can be compared: a piece of text becomes
// "words:size:rrggbb ", a picture "name:XxY " and a line break "/ ".
std::string getTexts(const std::vector<RichElement>& elements) {
    std::string text;
    for (const RichElement& element : elements) {
        if (const auto* piece = std::get_if<RichPiece>(&element)) {
            text += fmt::format("{}:{}:{:02x}{:02x}{:02x} ", piece->text, piece->size, piece->color.red,
                                piece->color.green, piece->color.blue);
        } else if (const auto* picture = std::get_if<RichPicture>(&element)) {
            text += fmt::format("{}:{}x{} ", picture->name, picture->scaleX, picture->scaleY);
        } else {
            text += "/ ";
        }
    }
    return text;
}

}  // namespace

TEST_F(WidgetTest, WhatAThingIsIsSeenWholeHoweverNearTheEdgeItLies) {
    const Size window = stage().size();
    // A strip at the top edge that cuts off its children. A hint put inside it would be clipped,
    // so the hint is expected as the last child of the scene instead.
    Node* list = scene()->add(makeBox({window.width, 100}), {.at = {0, window.height - 100}});
    list->setClipping(true);
    for (const Point corner : {Point{0, 40}, {window.width - 60, 40}, {window.width / 2, 0}}) {
        Node* thing = list->add(make<Telling>(), {.at = corner});
        m_oRobot.tap(thing->toWorld({30, 30}));
        // Holds a reference, so the hint can still be asked whether it runs after it has left the
        // scene.
        const Ref<Node> hint = scene()->getChildren().back();
        ASSERT_EQ(hint->getWidth(), 300) << "nothing cuts it off";
        const Rect shown = getAreaInWindow(*hint);
        // A rectangle that equals its own intersection with the window lies wholly inside it.
        EXPECT_EQ(shown.intersection({0, 0, window.width, window.height}), shown);
        EXPECT_FALSE(overlap(shown, getAreaInWindow(*thing)));
        thing->removeFromParent();
        m_oRobot.wait(5);
        EXPECT_FALSE(hint->isRunning());
    }
}

TEST_F(WidgetTest, TabsChooseOneAndIgnoreItsSecondTap) {
    auto* tabs = addMenu<RadioMenu>(3);
    // Choosing by code calls no handler. The tap on the same tab that follows is ignored too, so
    // the list starts with the tap on the second tab.
    tabs->setSelectedRadioItem(item(*tabs, 0));
    EXPECT_TRUE(m_vecTapped.empty());
    m_oRobot.tap(Point{100, 500});
    m_oRobot.tap(Point{300, 500});
    m_oRobot.tap(Point{300, 500});
    EXPECT_EQ(m_vecTapped, (std::vector<int>{1}));
    EXPECT_TRUE(item(*tabs, 1)->isSelected());
    EXPECT_FALSE(item(*tabs, 0)->isSelected());

    // A cancelled touch leaves the choice, and other menus hear the next tap.
    m_oRobot.down({500, 500});
    EXPECT_TRUE(item(*tabs, 2)->isSelected());
    m_oRobot.cancel();
    EXPECT_TRUE(item(*tabs, 1)->isSelected());
    m_oRobot.tap(Point{100, 500});
    // The cancelled touch on the third tab has added nothing between 1 and 0.
    EXPECT_EQ(m_vecTapped, (std::vector<int>{1, 0}));

    // So does one that refuses, and it says why.
    bool isRefused = false;
    item(*tabs, 2)->setEnabled(false);
    // A disabled item doesn't fire and doesn't become the choice, but a tap on it still calls this
    // handler.
    item(*tabs, 2)->setRefusal({scene(), [&isRefused] { isRefused = true; }});
    m_oRobot.tap(Point{500, 500});
    EXPECT_TRUE(isRefused);
    EXPECT_TRUE(item(*tabs, 0)->isSelected());
}

TEST_F(WidgetTest, ListMenusTellTapsFromDrags) {
    addMenu<MenuExEx>(1);
    // A finger that moves 45 up or sideways still taps; 120 up or 60 to the left is a drag and
    // fires nothing.
    const std::pair<Point, bool> drags[] = {{{0, 45}, true}, {{45, 0}, true}, {{0, 120}, false}, {{-60, 0}, false}};
    for (const auto& [way, fires] : drags) {
        m_vecTapped.clear();
        // The leftward drag runs from x 140 to 80 and the long one from y 455 to 575; the other
        // two start at 100, 500.
        const Point start = way.x < 0 ? Point{140, 500} : Point{100, way.y > 100 ? 455.0f : 500.0f};
        m_oRobot.drag(start, start + way);
        EXPECT_EQ(!m_vecTapped.empty(), fires) << way.x << ", " << way.y;
    }
    // The last drag left the list empty, so the 1 can only come from this menu. The first menu has
    // no item at x 300 and must not hold on to the touch.
    addMenu<Menu>(2);
    m_oRobot.tap(Point{300, 500});
    EXPECT_EQ(m_vecTapped, (std::vector<int>{1})) << "the next menu takes the next tap";
}

TEST_F(WidgetTest, MenusInViewsTakeTouchesInsideTheViewOnly) {
    auto* menu = addMenu<MenuEx>(2);
    // The second item at x 300 lies outside this area, which is 200 wide, so only the first one
    // fires.
    menu->setValidTouchRectArea({0, 0, 200, 1000});
    m_oRobot.tap(Point{300, 500});
    m_oRobot.tap(Point{100, 500});
    EXPECT_EQ(m_vecTapped, (std::vector<int>{0}));
}

TEST_F(WidgetTest, SpritesOfAMapTellATapFromADrag) {
    // The opacities are static values that the sprite reads, so the test sets them itself. Three
    // different numbers make it clear which state a sprite is in.
    VarMgr::sm_iTouchSpriteOpacityHalf = 128;
    VarMgr::sm_iTouchSpriteOpacityClicked = 254;
    VarMgr::sm_iTouchSpriteOpacityFull = 255;
    auto* sprite = scene()->add(TouchSprite::create(SpriteFrame::create(Texture::create(Bitmap(100, 100), 1))),
                                {.at = {300, 300}});
    m_oRobot.down({300, 300});
    EXPECT_EQ(sprite->getOpacity(), 128);
    // A way of 20 still counts as a tap, 21 already as a drag.
    m_oRobot.move({300, 320});
    m_oRobot.up();
    EXPECT_TRUE(sprite->isTapped());
    m_oRobot.drag({300, 300}, {300, 321});
    EXPECT_EQ(sprite->getOpacity(), 255);
    m_oRobot.tap(Point{300, 360});
    EXPECT_FALSE(sprite->isTapped()) << "beside it";
}

TEST_F(WidgetTest, MarkupBecomesPiecesOfText) {
    // Markup on the left, its flattened form on the right. Without attributes a text has size 20
    // and is white. Colours may be written with or without 0x, </N> breaks the line, what stands
    // in <C> is dropped, and a scale of 0 becomes 1. A nested <T> keeps the outer size unless it
    // sets its own, and the outer colour returns after it. A < that begins no tag is left out.
    const std::pair<const char*, const char*> texts[] = {
        {"<T>plain</T>", "plain:20:ffffff "},
        {"<T fs='24' fc='0xff0000'>a</N>b</T>", "a:24:ff0000 / b:24:ff0000 "},
        {"<T>x<C>left out</C>y<I fp='coin.png' sx='0' sy='2'></I></T>", "x:20:ffffff y:20:ffffff coin.png:1x2 "},
        {"<T>5 < 6 <b and <T open</T>", "5  6 b and <T open:20:ffffff "},
        {"<T>grey <T fc='808080'>and</T> white</T>", "grey :20:ffffff and:20:808080  white:20:ffffff "},
        {"<T fs='24'>all <T fc='808080'>grey</T></T>", "all :24:808080 grey:24:808080 "}};
    for (const auto& [markup, elements] : texts) {
        // Made anew for each text, because parsing writes into it. Shared defaults would carry one
        // text's colour over to the next, as the check below the loop shows.
        MarkupDefaults defaults;
        EXPECT_EQ(getTexts(parseMarkup(markup, defaults)), elements) << markup;
    }
    MarkupDefaults defaults;
    parseMarkup("<T fc='ff0000'>first</T>", defaults);
    EXPECT_EQ(getTexts(parseMarkup("<T>later</T>", defaults)), "later:20:ff0000 ");
    // This older notation starts in black. Here #c02 turns all that follows red, even beyond the
    // line break that the underscore makes.
    EXPECT_EQ(getTexts(LabelRich::create("hello#c02world_next", "Arial", 20, {300, 0})->getElements()),
              "hello:20:000000 world:20:ff0000 / next:20:ff0000 ");
}

TEST_F(WidgetTest, MarkedUpTextsKeepWhatTheyShowWhenTheNextOneIsBroken) {
    auto* text = scene()->add(MultiText::create("<T>first</T>", {.box = {0, 0}}));
    const Size size = text->getContentSize();
    EXPECT_EQ(size, text->getRichText()->getContentSize());
    // No tags at all, no end and no beginning: each is refused as a whole, and the text shown
    // before stays.
    for (const char* broken : {"abc", "<T>second", "second</T>"}) {
        text->resetText(broken);
        EXPECT_TRUE(m_oRobot.sees("first")) << broken;
    }
    text->resetText("<T>second one</T>");
    EXPECT_TRUE(m_oRobot.sees("second one"));
    EXPECT_GT(text->getWidth(), size.width);
}

TEST_F(WidgetTest, SpacedWordsBreakInChineseOnly) {
    // How many characters stand in the first line.
    const auto countFirst = [](const char* words) {
        // Letters of the first line stand at y 0 and those of later lines don't, so counting the
        // zeros gives the length of the first line.
        const auto text = SpacingText::create(words, {.lineWidth = 100});
        int count = 0;
        for (const Ref<Node>& letter : text->getChildren()) count += letter->getPosition().y == 0;
        return count;
    };
    GameConfigs::shareConfigs().setToArea(0);
    // The first line holds "Nâng" and the blank, which makes 5; the next word moves down whole.
    // Chinese may break between any two characters, so there 5 is simply what fits into 100. In
    // the mixed text two characters and the blank stay, and the name moves down.
    EXPECT_EQ(countFirst("Nâng thưởng cấp"), 5);
    EXPECT_EQ(countFirst("城市城市城市城市"), 5);
    EXPECT_EQ(countFirst("城市 Bertram"), 3);
    // The configuration is shared, so a test that runs later would otherwise find area 0.
    GameConfigs::shareConfigs().setToArea(1);
}

TEST_F(WidgetTest, ArabicBeginsAtTheRight) {
    const char* words = "قلب مدينتك";
    auto* talk = scene()->add(TalkText::create({.text = words, .area = {300, 100}}));
    talk->startPrint();
    talk->finishPage();
    EXPECT_EQ(talk->getChildren().front()->getBoundingBox().right(), 300);
    const auto spaced = SpacingText::create(words, {.characterSpacing = 2, .lineWidth = 300});
    // The text has ten characters but is set as three parts, since Arabic letters join and a word
    // has to stay whole. Tags follow the reading order: tag 0 is the first word and ends at the
    // right edge, and tag 2 lies to the left of it.
    ASSERT_EQ(spaced->getMaxCount(), 3) << "two words and a blank";
    EXPECT_EQ(spaced->getChildByTag(0)->getBoundingBox().right(), 300);
    EXPECT_LT(spaced->getChildByTag(2)->getBoundingBox().right(), spaced->getChildByTag(0)->getBoundingBox().x);
}

TEST_F(WidgetTest, TalkWaitsAfterEachPage) {
    const auto talk = TalkText::create(
        {.text = "one long line\ntwo\n城市\nfour", .area = {400, 50}, .lineHeight = 25, .pageByPage = true});
    scene()->add(talk);
    const auto read = [&talk] {
        std::string text;
        for (const Ref<Node>& line : talk->getChildren()) text += dynamic_cast<Label&>(*line).getText() + "|";
        return text;
    };
    talk->startPrint();
    EXPECT_EQ(read(), "one long|") << "nobody looks at an empty box";
    // Each of these steps adds one character, here the blank and the "l".
    stage().step(0.02f);
    stage().step(0.02f);
    EXPECT_EQ(read(), "one long l|");
    stage().pass(0.3f);
    EXPECT_EQ(read(), "one long line|two|");
    EXPECT_TRUE(talk->isWaiting());
    // The first call turns to the second page, which is then still being written. The second call
    // completes that page at once instead of turning again.
    talk->goNextPage();
    EXPECT_FALSE(talk->getIsTalkFinish());
    talk->goNextPage();
    EXPECT_EQ(read(), "城市|four|");
    EXPECT_TRUE(talk->getIsTalkFinish());
}

TEST_F(WidgetTest, NarrowAreasStillTakeACharacterALine) {
    // Not even one character fits into this area. A line must take one all the same, or breaking
    // the text would never get to its end.
    const auto talk = TalkText::create({.text = "城市", .area = {1, 1}});
    scene()->add(talk);
    talk->startPrint();
    stage().pass(1);
    EXPECT_TRUE(talk->getIsTalkFinish());
    EXPECT_EQ(talk->getChildren().size(), 2U);
    const auto spaced = SpacingText::create("城市", {.lineWidth = 1});
    EXPECT_LT(spaced->getChildByTag(1)->getPosition().y, spaced->getChildByTag(0)->getPosition().y);
}

TEST_F(WidgetTest, CountdownsCallWhenTheyAreOver) {
    // The clock follows the robot's time, so waiting moves both the frames and the countdown.
    BMClock::sharedInstance().setDeviceClock([this] { return m_oRobot.getMillis(); });
    std::vector<std::string> calls;
    auto* countdown = scene()->add(ReverseTimeLayer::create(62), {.at = {300, 300}});
    // The call for 60 comes once fewer than 60 seconds are left, so the text already reads 59 when
    // it is made.
    countdown->setCallTime(60, {scene(), [&] { calls.push_back("soon " + countdown->getText()); }});
    countdown->setCallBack({scene(), [&] { calls.push_back("over " + countdown->getText()); }});
    m_oRobot.wait(5);
    EXPECT_EQ(countdown->getText(), "00:01:02") << "not started yet";
    countdown->startRevrse();
    m_oRobot.wait(3.1f);
    EXPECT_EQ(countdown->getText(), "00:00:59");
    m_oRobot.wait(60);
    EXPECT_EQ(calls, (std::vector<std::string>{"soon 00:00:59", "over 00:00:00"}));
    EXPECT_FALSE(countdown->isRunning());
    // The clock's handler uses this test's robot and must not outlive it.
    BMClock::sharedInstance().reset();
}

TEST_F(WidgetTest, CountdownsAreRightAgainAfterTheProgramSlept) {
    int64_t now = 1'000'000;
    BMClock::sharedInstance().setDeviceClock([&now] { return now; });
    int calls = 0;
    // Counts towards a fixed moment, 7200.5 seconds away and shown as 7200, and needs no start.
    // The other one counts a span from the moment it is started.
    auto* toAnEnd = scene()->add(ReverseTimeLayer::createUntil(now + 7'200'500));
    auto* started = scene()->add(ReverseTimeLayer::create(7200));
    started->startRevrse();
    for (ReverseTimeLayer* countdown : {toAnEnd, started}) {
        countdown->setCallBack({scene(), [&calls] { ++calls; }});
        EXPECT_EQ(countdown->getSeconds(), 7200);
    }
    now += 3'600'000;
    // Only lets the countdowns update; the device clock moves solely through the variable now.
    stage().pass(1.01f);
    EXPECT_EQ(toAnEnd->getSeconds(), 3600);
    EXPECT_EQ(started->getSeconds(), 3600);
    started->setAddTime(60);
    // In all 7200.5 seconds have passed. The first countdown has reached 0 but has not called yet,
    // and the second has 7260 - 7200.5 = 59.5 left. After the next 1.5 seconds the first one
    // calls, and the second shows 58.
    now += 3'600'500;
    stage().pass(1.01f);
    EXPECT_EQ(toAnEnd->getSeconds(), 0);
    EXPECT_EQ(calls, 0) << "the last second is shown to its end";
    now += 1'500;
    stage().pass(3);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(started->getSeconds(), 58);
    BMClock::sharedInstance().reset();
}
