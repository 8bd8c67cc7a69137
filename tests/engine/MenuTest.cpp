/*
 * Checks how menus turn touches into callbacks. In the log a digit stands for a button's callback
 * and "!" for the event posted after it, so "1!" shows both and their order. Two things are shared
 * by all menus and outlast a test: the flag that says whether a tap is free to be taken, and the
 * count of activated items. A menu takes the flag as the finger comes down and has to give it back
 * however the touch ends, or the other menus would stay blocked.
 */
#include "engine/controls/Menu.h"

#include "engine/scene/Layer.h"
#include "engine/text/Label.h"
#include "tests/engine/Notify.h"
#include "tests/engine/TouchTest.h"

namespace {

// Read while the program starts, before a test can have changed the flag.
const bool kIsFreeAtStart = Menu::getApplyClick();

/// A screen with a row of buttons, 100 units each.
class MenuTest : public TouchTest {
protected:
    void SetUp() override {
        TouchTest::SetUp();
        m_pScreen = scene()->add(Layer::create());
        m_pMenu = m_pScreen->add(Menu::create());
        m_pFirst = addButton(*m_pMenu, 0);
        m_pSecond = addButton(*m_pMenu, 1);
        observe(m_pScreen, "event_click_event", [this] { m_oStrLog += "!"; });
        // The count belongs to the class, so the last test's value would still be there.
        MenuItem::setActviteCount(0);
    }

    // The callback logs the index first and then runs m_oOnCall, through which a test acts from
    // inside the callback.
    MenuItem* addButton(Menu& menu, int index) {
        const Callback<MenuItem*> call(m_pScreen, [this, index] {
            m_oStrLog += std::to_string(index);
            if (m_oOnCall) m_oOnCall();
        });
        return menu.add(MenuItem::create({.normal = picture(100, 50)}, call), {.at = place(index)});
    }
    // The middle of a button: number 1 sits at (150, 25) and covers 100 to 200.
    static Point place(int index) { return {100.0f * static_cast<float>(index) + 50, 25}; }
    std::string takeLog() { return std::exchange(m_oStrLog, {}); }

    Layer* m_pScreen = nullptr;
    Menu* m_pMenu = nullptr;
    MenuItem* m_pFirst = nullptr;
    MenuItem* m_pSecond = nullptr;
    std::string m_oStrLog;
    std::function<void()> m_oOnCall;
};

}  // namespace

// During the callback the count is still 0, and by the time the event is posted it is 1. The flag
// and the tracking are already released in the callback, so that it may open something that takes
// the next tap.
TEST_F(MenuTest, ATapRunsTheCallbackThenCountsThenPosts) {
    m_oOnCall = [this] {
        EXPECT_EQ(MenuItem::getActviteCount(), 0);
        // The next tap is free already.
        EXPECT_TRUE(Menu::getApplyClick());
        EXPECT_FALSE(m_pMenu->isTracking());
    };
    observe(m_pMenu, "event_click_event", [] { EXPECT_EQ(MenuItem::getActviteCount(), 1); });
    tap(place(1));
    EXPECT_EQ(takeLog(), "1!");
    EXPECT_EQ(MenuItem::getActviteCount(), 1);
    // Without a callback it only posts.
    m_pFirst->setCall({});
    tap(place(0));
    EXPECT_EQ(takeLog(), "!");
    // An item without a callback posts the event but doesn't count.
    EXPECT_EQ(MenuItem::getActviteCount(), 1);
}

TEST_F(MenuTest, PostsAlsoWhenTheCallbackRemovedTheItemOrReplacedTheScene) {
    int posts = 0;
    // Not part of the scene, so it goes on hearing the event when the screen with its own observer
    // is gone.
    const auto watcher = Node::create();
    observe(watcher.get(), "event_click_event", [&] { ++posts; });
    m_oOnCall = [this] { m_pFirst->removeFromParent(); };
    tap(place(0));
    m_oOnCall = [this] {
        m_pScreen->removeFromParent();
        stage().replaceScene(Scene::create());
    };
    tap(place(1));
    EXPECT_EQ(posts, 2);
    EXPECT_EQ(MenuItem::getActviteCount(), 2);
}

// What counts is the item under the finger when it lifts, not the one it came down on. Lifting far
// from both fires nothing and leaves nothing selected.
TEST_F(MenuTest, TheFingerMaySlideToAnotherItemOrAway) {
    down(place(0));
    EXPECT_TRUE(m_pMenu->isTracking());
    EXPECT_TRUE(m_pFirst->isSelected());
    move(place(1));
    EXPECT_FALSE(m_pFirst->isSelected());
    EXPECT_TRUE(m_pSecond->isSelected());
    up(place(1));
    EXPECT_EQ(takeLog(), "1!");
    down(place(0));
    up({50, 500});
    EXPECT_FALSE(m_pFirst->isSelected());
    EXPECT_EQ(takeLog(), "");
}

TEST_F(MenuTest, AnItemInSightTakesTheTouchFromWhatLiesBehindEvenWhileItIsOff) {
    auto* behind = m_pScreen->add(Menu::create({.priority = -127}));
    // Replaces the callback that addButton gave it, so it logs "behind" in place of its index.
    addButton(*behind, 1)->setCall({m_pScreen, [this] { m_oStrLog += "behind"; }});
    tap(place(1));
    EXPECT_EQ(takeLog(), "1!");
    m_pSecond->setEnabled(false);
    // Activating a disabled item from code does nothing either.
    m_pSecond->activate();
    tap(place(1));
    EXPECT_EQ(takeLog(), "");
    m_pSecond->setEnabled(true);
    // Only a hidden item lets the touch through. A disabled one, or one in a disabled menu,
    // swallows it.
    m_pSecond->setVisible(false);
    tap(place(1));
    EXPECT_EQ(takeLog(), "behind!");
    m_pSecond->setVisible(true);
    m_pMenu->setEnabled(false);
    tap(place(1));
    EXPECT_EQ(takeLog(), "");
}

// The menu goes off in the middle of handling its own touch. No trace of that touch may remain, or
// it would refuse the next one after being switched on again.
TEST_F(MenuTest, SwitchedOffInItsOwnCallbackItTakesTouchesAgainAtOnce) {
    m_oOnCall = [this] { m_pMenu->setTouchEnabled(false); };
    tap(place(0));
    EXPECT_EQ(takeLog(), "0!");
    EXPECT_FALSE(m_pMenu->isTracking());
    tap(place(0));
    EXPECT_EQ(takeLog(), "");
    m_pMenu->setTouchEnabled(true);
    tap(place(0));
    EXPECT_EQ(takeLog(), "0!");
}

TEST_F(MenuTest, OneMenuAtATimeHandlesATap) {
    EXPECT_TRUE(kIsFreeAtStart);
    auto* other = m_pScreen->add(Menu::create());
    addButton(*other, 3);
    // Both menus complete a touch here, which makes them respect the flag from now on.
    tap(place(3));
    tap(place(0));
    takeLog();
    EXPECT_TRUE(Menu::getApplyClick());
    down(place(0), 1);
    EXPECT_FALSE(Menu::getApplyClick());
    // The first finger holds the flag, so the second menu ignores this one.
    down(place(3), 2);
    EXPECT_FALSE(other->isTracking());
    up(place(3), 2);
    // One that has completed no touch yet doesn't wait.
    auto* fresh = m_pScreen->add(Menu::create());
    addButton(*fresh, 4);
    // Goes round twice because a cancelled touch isn't a completed one: after it the menu still
    // starts tracking while the flag is taken.
    for (int i = 0; i < 2; ++i) {
        touches().cancelled(3);
        Menu::setApplyClick(false);
        down(place(4), 3);
        EXPECT_TRUE(fresh->isTracking());
    }
    fresh->removeFromParent();
    // Takes the flag again on behalf of finger 1, whose touch is still going on and must fire when
    // it lifts.
    Menu::setApplyClick(false);
    up(place(0), 1);
    EXPECT_EQ(takeLog(), "0!");
    EXPECT_TRUE(Menu::getApplyClick());
    // Somebody else took the tap for itself meanwhile.
    down(place(0));
    // The flag is free although a touch is under way, which tells the menu that its claim is gone,
    // so the release fires nothing.
    Menu::setApplyClick(true);
    up(place(0));
    EXPECT_EQ(takeLog(), "");
}

TEST_F(MenuTest, ATouchThatEndsEarlyFreesTheOtherMenus) {
    // Removing the screen stays last, because later rounds could no longer touch the menu.
    const std::vector<std::function<void()>> cases = {
        [this] { m_pMenu->setTouchEnabled(false); }, [this] { m_pMenu->setVisible(false); },
        [this] { m_pMenu->setEnabled(false); },      [] { stage().enterBackground(); },
        [this] { m_pScreen->setVisible(false); },    [this] { m_pScreen->removeFromParent(); },
    };
    for (size_t i = 0; i < cases.size(); ++i) {
        m_pMenu->setTouchEnabled(true);
        m_pMenu->setVisible(true);
        m_pScreen->setVisible(true);
        m_pMenu->setEnabled(true);
        down(place(0));
        // Makes sure that the touch has really taken the flag, without which the check after the
        // case would prove nothing.
        ASSERT_FALSE(Menu::getApplyClick()) << i;
        cases[i]();
        EXPECT_TRUE(Menu::getApplyClick()) << i;
        EXPECT_FALSE(m_pFirst->isSelected()) << i;
        // The finger lifts after the touch has been ended, and this must not fire: the log is
        // still empty after the loop.
        up(place(0));
    }
    EXPECT_EQ(takeLog(), "");
}

// The menu is taken out of the scene while it is still handling the press. It has to notice this
// after select() returns, free the flag and track nothing.
TEST_F(MenuTest, AnItemMayEndItsMenuAsItIsPressed) {
    struct Trap : MenuItem {
        void select() override { getParent()->removeFromParent(); }
    };
    m_pMenu->add(make<Trap>(MenuItemLooks{.normal = picture(100, 50)}, MenuItem::Call()), {.at = place(3)});
    down(place(3));
    EXPECT_TRUE(Menu::getApplyClick());
    EXPECT_FALSE(m_pMenu->isTracking());
}

// The touch began on an item that has since left the menu, so lifting the finger finds nothing to
// activate.
TEST_F(MenuTest, AnItemThatIsRemovedUnderTheFingerDoesNotFire) {
    down(place(0));
    m_pMenu->removeAll();
    up(place(0));
    EXPECT_EQ(takeLog(), "");
    EXPECT_FALSE(m_pFirst->isSelected());
}

TEST_F(MenuTest, CaptionsSinkAndGrowDimWhileTheItemIsPressed) {
    auto* caption = m_pFirst->add(Label::create("Back"), {.at = {50, 25}});
    auto* name = m_pFirst->add(Label::create("To the harbour"), {.at = {50, -10}});
    auto* icon = m_pFirst->add(sprite(10, 10), {.at = {10, 25}});
    down(place(0));
    // The button is 50 high, so a pressed caption goes from 25 down to 22.5. It also dims to 178,
    // about 70 percent of 255, while the icon, being no label, keeps its full opacity.
    EXPECT_EQ(caption->getPosition(), (Point{50, 50 * 0.45f}));
    EXPECT_EQ(caption->getOpacity(), 178);
    EXPECT_EQ(icon->getOpacity(), 255);
    up(place(0));
    EXPECT_EQ(caption->getPosition(), (Point{50, 25}));
    EXPECT_EQ(caption->getOpacity(), 255);
    EXPECT_NEAR(name->getPosition().y, -10, 0.01f) << "a name below the button stays there";
    // Ends only the sinking. The caption stays at 10 when pressed but still grows dim.
    m_pFirst->closeAutoMoveLabel();
    caption->setPositionY(10);
    down(place(0));
    EXPECT_EQ(caption->getPosition(), (Point{50, 10}));
    EXPECT_EQ(caption->getOpacity(), 178);
}

// Colour and opacity go from the menu to the item and its picture and stop there, so text on a
// dimmed button stays readable.
TEST_F(MenuTest, PassesColourAndOpacityToItemsButNotToCaptions) {
    auto* caption = m_pFirst->add(Label::create("Back"));
    m_pMenu->setColor(kGray);
    m_pMenu->setOpacity(100);
    EXPECT_EQ(m_pFirst->getOpacity(), 100);
    EXPECT_EQ(m_pFirst->getNormal()->getColor(), kGray);
    EXPECT_EQ(caption->getOpacity(), 255);
    EXPECT_EQ(caption->getColor(), kWhite);
    // A new picture comes in the item's colour.
    m_pFirst->setNormal(picture(60, 40));
    EXPECT_EQ(m_pFirst->getNormal()->getColor(), kGray);
    EXPECT_EQ(m_pFirst->getContentSize(), (Size{60, 40}));
}

TEST_F(MenuTest, ItemsMayChangeTheirPictureAndCallbackFromWithin) {
    m_oOnCall = [this] {
        m_pFirst->setNormal(picture(80, 40));
        // Replaces the callback that is running at this moment. It must stay alive until it
        // returns, as the next line still uses what it captured.
        m_pFirst->setCall({m_pScreen, [this] { m_oStrLog += "second"; }});
        EXPECT_EQ(m_oStrLog, "0");
    };
    tap(place(0));
    tap(place(0));
    // The first tap still finishes with its event, and the new callback comes into play only with
    // the second.
    EXPECT_EQ(takeLog(), "0!second!");
}
