/*
 * Checks how a scroll view turns touches into offsets: dragging, gliding on after the release,
 * springing back from beyond the ends, and giving these up when something else takes over. The
 * fixture puts one view on a layer and records the y of each reported offset in m_vecReports. The
 * tests play a finger with down(), move() and up(), let time go by with stage().pass() and compare
 * offsets. An offset is the position of the content's lower left corner in the view, so 600 units
 * in a view of 200 rest between -400, the top, and 0, the bottom.
 */
#include "engine/controls/Menu.h"
#include "engine/scene/Layer.h"
#include "engine/views/ScrollView.h"
#include "tests/engine/TouchTest.h"

namespace {

/// Claims every touch and acts when it ends.
class Watcher : public Node {
public:
    static Ref<Watcher> create(int priority, std::function<void()> act) {
        auto watcher = make<Watcher>();
        watcher->setTouchPriority(priority);
        watcher->setTouchEnabled(true);
        watcher->m_oAct = std::move(act);
        return watcher;
    }
    // Returning true brings the end of the touch here, yet the view still gets the same touch, so
    // both can act on one finger.
    bool touchBegan(const Touch&) override { return true; }
    void touchEnded(const Touch&) override { m_oAct(); }

private:
    std::function<void()> m_oAct;
};

/// A view of 200 x 200 units at the lower left corner, over 600 units of content.
class ScrollTest : public TouchTest {
protected:
    void SetUp() override {
        TouchTest::SetUp();
        m_pScreen = scene()->add(Layer::create());
        m_pView = addView({});
    }
    // The size and the callback in the options are overwritten, whatever the caller passed. Going
    // to the top may be reported too, so the reports are cleared and a test sees only those of its
    // own changes.
    ScrollView* addView(ScrollViewOptions options) {
        options.size = {200, 200};
        options.scrolled = {m_pScreen, [this](ScrollView* view) { m_vecReports.push_back(view->getOffset().y); }};
        auto* view = m_pScreen->add(ScrollView::create(options));
        view->getContainer()->setContentSize({600, 600});
        view->scrollToTop();
        m_vecReports.clear();
        return view;
    }
    /// A finger that goes up or down at an even pace, frame by frame.
    static void drag(Point from, Point by, int frames) {
        // Time passes before each move, which gives the finger a speed: 80 units in 5 frames are
        // 16 units per 1/60 second. The finger stays down, and the caller has to lift it.
        down(from);
        for (int i = 1; i <= frames; ++i) {
            stage().step(1.0f / 60);
            move(from + by * (static_cast<float>(i) / static_cast<float>(frames)));
        }
    }
    float getY() const { return m_pView->getOffset().y; }

    Layer* m_pScreen = nullptr;
    ScrollView* m_pView = nullptr;
    std::vector<float> m_vecReports;
};

}  // namespace

TEST_F(ScrollTest, TheOffsetIsSetAsItIsAndEveryChangeIsReported) {
    EXPECT_EQ(m_pView->getOffset(), (Point{0, -400}));
    m_pView->setTouchEnabled(false);
    // 1000 lies far beyond the end at 0 but is neither limited nor sprung back from. Setting the
    // same offset twice gives a single report.
    m_pView->setOffset({0, 1000});
    m_pView->setOffset({0, 1000});
    stage().pass(1);
    EXPECT_EQ(m_vecReports, std::vector<float>{1000});
    // With a duration the offset is still 1000 right after the call and changes only as time
    // passes, with reports on the way.
    m_pView->setOffset({0, -7.3f}, 0.1f);
    EXPECT_EQ(getY(), 1000);
    stage().pass(1);
    EXPECT_EQ(getY(), -7.3f);
    EXPECT_GT(m_vecReports.size(), 5U);
    // New content sizes leave the offset alone; only the top moves, to 200 - 50 = 150.
    m_pView->getContainer()->setContentSize({200, 50});
    stage().pass(1);
    EXPECT_EQ(getY(), -7.3f);
    EXPECT_EQ(m_pView->getTopOffset().y, 150);
}

TEST_F(ScrollTest, ADragFollowsTheFingerBeyondTheEndsAndSpringsBackAfterTheRelease) {
    float seen = 0;
    m_pScreen->add(Watcher::create(5, [&] { seen = getY(); }));
    m_pView->setOffset({-30, 0});
    down({100, 100});
    // The finger moves by (50, 70), but the view follows only upwards, so x stays at -30 while y
    // goes 70 beyond the end at 0. It stays there as long as the finger is held.
    move({150, 170});
    EXPECT_EQ(m_pView->getOffset(), (Point{-30, 70}));
    stage().pass(0.5f);
    EXPECT_EQ(getY(), 70);
    up({150, 170});
    EXPECT_EQ(getY(), 70);
    // The watcher, too, found 70 at the release: the way back takes time and does not begin with a
    // jump.
    EXPECT_EQ(seen, 70);
    stage().pass(1);
    EXPECT_EQ(m_pView->getOffset(), (Point{-30, 0}));
}

TEST_F(ScrollTest, WithoutBouncingADragStopsAtTheEnds) {
    m_pView->setBouncing(false);
    down({100, 100});
    // The view rests at its top, -400, so a finger going down moves nothing, and one going far up
    // gets no further than 0.
    move({100, 50});
    EXPECT_EQ(getY(), -400);
    move({100, 1000});
    EXPECT_EQ(getY(), 0);
    up({100, 1000});
    stage().pass(1);
    EXPECT_EQ(getY(), 0);
    // So does a glide.
    m_pView->setOffset({0, -90});
    drag({100, 20}, {0, 80}, 5);
    up({100, 100});
    stage().pass(1);
    EXPECT_EQ(getY(), 0);
    EXPECT_EQ(*std::max_element(m_vecReports.begin(), m_vecReports.end()), 0);
}

TEST_F(ScrollTest, AcrossItSpringsBackToTheLeftOrTheRightEnd) {
    m_pView->setDirection(Direction::Horizontal);
    // Content 600 wide rests between 200 - 600 = -400 and 0. Content of 50 is narrower than the
    // view and returns to the left end, 0, not to 150. The y of -10 has to survive each case.
    const struct { float width, from, by, end; } cases[] = {{600, 0, 70, 0}, {600, -400, -70, -400}, {50, 0, -70, 0}};
    for (const auto& [width, from, by, end] : cases) {
        m_pView->getContainer()->setContentSize({width, 600});
        m_pView->setOffset({from, -10});
        drag({100, 100}, {by, 0}, 2);
        EXPECT_EQ(m_pView->getOffset(), (Point{from + by, -10}));
        up({100 + by, 100});
        stage().pass(1);
        EXPECT_EQ(m_pView->getOffset(), (Point{end, -10}));
    }
}

TEST_F(ScrollTest, ShorterContentRestsAtTheTop) {
    // The top offset of content this short is positive, 200 - 50 = 150. Pulled down by 60 it
    // stands at 90 and comes back to 150, not to 0.
    m_pView->getContainer()->setContentSize({200, 50});
    m_pView->scrollToTop();
    EXPECT_EQ(getY(), 150);
    drag({100, 100}, {0, -60}, 3);
    EXPECT_EQ(getY(), 90);
    up({100, 40});
    stage().pass(1);
    EXPECT_EQ(getY(), 150);
}

TEST_F(ScrollTest, AQuickDragGlidesOnUntilTheContentIsRebuilt) {
    drag({100, 20}, {0, 80}, 5);
    up({100, 100});
    EXPECT_EQ(getY(), -320);
    stage().pass(0.1f);
    EXPECT_GT(getY(), -300);
    // Placing the container directly ends the glide, and the new position holds.
    m_pView->getContainer()->setPosition({0, -200});
    stage().pass(1);
    EXPECT_EQ(getY(), -200);

    // The same at the very release, by handlers that hear of it before and after the view. What lies behind or in front
    // of the rows may stay.
    Node* content = m_pView->getContainer();
    for (const int z : {0, 1}) content->add(Node::create(), {.z = z});
    // Takes one child out and adds another at the same z, so the number of children is the same
    // before and after.
    const auto renew = [content](size_t index, int z) {
        content->remove(content->getChildren()[index]);
        content->add(Node::create(), {.z = z});
    };
    const std::function<void()> rebuild[] = {
        [&] { renew(0, 0); },
        [&] { renew(1, 1); },
        [&] { content->add(Node::create()); },
        [this] { m_pView->setOffset(m_pView->getOffset()); },
    };
    // In each round the drag ends at -400 + 80 = -320 with enough speed to glide. Staying there
    // for a second shows that the act has cancelled the glide, whether it ran before or after the
    // view heard of the release.
    for (const int priority : {-1, 1}) {
        for (const auto& act : rebuild) {
            auto* watcher = m_pScreen->add(Watcher::create(priority, act));
            m_pView->scrollToTop();
            drag({100, 20}, {0, 80}, 5);
            up({100, 100});
            stage().pass(1);
            EXPECT_EQ(getY(), -320) << priority;
            // Without this the acts of earlier rounds would run again in later ones and hide a
            // failure.
            watcher->removeFromParent();
        }
    }
}

TEST_F(ScrollTest, PulledBeyondItsEndItSpringsBackToTheEndOfWhatWasAdded) {
    // The content grows at the release, which moves the top from -400 to 200 - 700 = -500. The
    // first pull, to -480, is then within the ends and stays; the second goes on by -80 to -560
    // and springs back to -500.
    m_pScreen->add(Watcher::create(5, [this] { m_pView->getContainer()->setContentSize({600, 700}); }));
    drag({100, 20}, {0, -80}, 5);
    EXPECT_EQ(getY(), -480);
    up({100, -60});
    stage().pass(1);
    EXPECT_EQ(getY(), -480);
    drag({100, 20}, {0, -80}, 5);
    up({100, -60});
    stage().pass(1);
    EXPECT_EQ(getY(), -500);
}

TEST_F(ScrollTest, ATouchStopsAGlide) {
    // Two ways to set the content in motion: a quick release and an offset set with a duration. A
    // finger that rests without moving has to stop either, and lifting it must not start the
    // motion again.
    const std::function<void()> starts[] = {
        [] {
            drag({100, 20}, {0, 80}, 5);
            up({100, 100});
        },
        [this] {
            m_pView->setOffset({0, 0}, 0.5f);
        },
    };
    for (const auto& start : starts) {
        start();
        stage().pass(0.1f);
        const float offset = getY();
        down({100, 100});
        stage().pass(0.5f);
        up({100, 100});
        stage().pass(0.5f);
        EXPECT_EQ(getY(), offset);
    }
}

TEST_F(ScrollTest, ButtonsInTheContentWorkAlsoOutsideTheView) {
    int taps = 0;
    auto* menu = m_pView->getContainer()->add(Menu::create({.priority = 3}));
    menu->add(MenuItem::create({.normal = picture(100, 50)}, {m_pScreen, [&] { ++taps; }}), {.at = {100, 300}});
    // The button's 300 minus 200 puts it at height 100 on the screen, where the tap goes.
    m_pView->setOffset({0, -200});
    tap({100, 100});
    EXPECT_EQ(taps, 1);
    // Whoever cares tells a drag from a tap.
    drag({100, 100}, {0, 30}, 3);
    up({100, 130});
    EXPECT_EQ(taps, 2);
    // Now the button stands at 300, above the view's upper edge at 200, and still takes taps. The
    // view does not scroll from there.
    m_pView->setOffset({0, 0});
    tap({100, 300});
    EXPECT_EQ(taps, 3);
    tap({300, 300});
    EXPECT_EQ(taps, 3);
    drag({100, 300}, {0, 30}, 3);
    EXPECT_EQ(getY(), 0) << "the view itself takes only what begins inside";
    up({100, 330});
}

TEST_F(ScrollTest, NestedViewsFollowEachItsOwnAxis) {
    // With the outer view at its top, the inner one stands at 400 - 400 = 0 on the screen. One
    // finger moving by (-50, 30) then scrolls the inner view by -50 across and the outer one by 30
    // upwards.
    auto* inner = m_pView->getContainer()->add(
        ScrollView::create({.size = {200, 100}, .direction = Direction::Horizontal}), {.at = {0, 400}});
    inner->getContainer()->setContentSize({500, 100});
    down({150, 100});
    move({100, 130});
    EXPECT_EQ(m_pView->getOffset(), (Point{0, -370}));
    EXPECT_EQ(inner->getOffset(), (Point{-50, 0}));
    up({100, 130});
}

TEST_F(ScrollTest, ADragEndsWhenTheViewIsSwitchedOff) {
    down({100, 100});
    move({100, 10});
    EXPECT_EQ(getY(), -490);
    // Switched off in mid-drag, the view drops the finger without an up(): later moves count for
    // nothing and it springs back from -490 to -400. After it is switched on again, a new down()
    // starts from there.
    m_pView->setTouchEnabled(false);
    move({100, 100});
    stage().pass(1);
    EXPECT_EQ(getY(), -400);
    m_pView->setTouchEnabled(true);
    down({100, 100});
    move({100, 120});
    EXPECT_EQ(getY(), -380);
    up({100, 120});
}

TEST_F(ScrollTest, TheContainerCanBeExchanged) {
    const auto other = Layer::create();
    other->setContentSize({200, 300});
    m_pView->setContainer(other);
    // One child means that the former container has left the view.
    EXPECT_EQ(m_pView->getChildren().size(), 1U);
    EXPECT_EQ(other->getParent(), m_pView);
    m_pView->scrollToTop();
    EXPECT_EQ(other->getPosition(), (Point{0, -100}));
}
