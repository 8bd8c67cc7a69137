/*
 * Drives a map view in a bare scene with scripted fingers and checks where the map ends up, how it
 * is scaled and which taps it reports. Each test calls show() first, which builds the view, hangs
 * a house in its middle and wires the view's callbacks to the fixture's records. Fingers come from
 * the robot or, where the time between two events counts, straight from the touch dispatcher.
 * Afterwards shift(), isCovered() and takeTapped() tell what became of it.
 */
#include <algorithm>
#include <random>

#include "engine/controls/Menu.h"
#include "engine/touch/TouchDispatcher.h"
#include "localdb/VarMgr.h"
#include "robot/Robot.h"
#include "tests/engine/StageTest.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"

namespace {

/// A map of 2000 × 1600 points in a window of 768 × 1024, with a house of 100 × 100 in its middle.
class MapViewTest : public StageTest {
protected:
    // The gliding tests depend on these factors: 0.765, which a glide loses per frame, is 45 ×
    // 0.017, so other values here move the expected distances. They are statics of VarMgr and
    // therefore outlive a single test.
    void SetUp() override {
        StageTest::SetUp();
        stage().setDesignSize({768, 1024});
        VarMgr::sm_iTouchSpriteOpacityHalf = 128;
        VarMgr::sm_iTouchSpriteOpacityClicked = 254;
        VarMgr::sm_iTouchSpriteOpacityFull = 255;
        VarMgr::sm_fFactorVelocity = 1;
        VarMgr::sm_fFactorAccelerate = 45;
        VarMgr::sm_fFactorMaxInitSpeed = 3000;
    }

    // With its anchor in the middle, the map's position is its centre, which shift() relies on.
    // m_pView must be set before addHouse(), which hangs the house on that view's map.
    MapView* show(MapViewOptions options = {}, float height = 1600) {
        const auto map = Node::create();
        map->setContentSize({2000, height});
        map->setAnchor({0.5f, 0.5f});
        options.tapped = {scene(), [this](TouchSprite* place) { m_vecTapped.push_back(place->getTag()); }};
        // Ground goes into the same list as 0, so a house needs another tag to be told from it,
        // and the list keeps the order of both.
        options.tappedGround = {scene(), [this] { m_vecTapped.push_back(0); }};
        options.rested = {scene(), [this] { ++m_iRests; }};
        m_pView = scene()->add(MapView::create(map, options));
        m_pHouse = addHouse(map->at(0.5f, 0.5f), 1);
        return m_pView;
    }
    BuildSprite* addHouse(Point place, int tag) {
        // Every byte is 255, so the picture has no transparent spot and reaches 50 points from its
        // middle to each side.
        Bitmap wall(100, 100);
        std::fill_n(wall.at(0, 0), wall.pixels.size(), uint8_t{255});
        return addHouse(place, tag, SpriteFrame::create(Texture::create(wall, 1)));
    }
    BuildSprite* addHouse(Point place, int tag, const Ref<SpriteFrame>& picture) {
        return m_pView->getMap()->add(BuildSprite::create(picture), {.at = place, .tag = tag});
    }

    /// How far the map lies from the middle.
    Point shift() const { return m_pView->getMap()->getPosition() - m_pView->at(0.5f, 0.5f); }
    // The map's box must reach past all four sides of the window; a hundredth of a point is
    // allowed for rounding after scaling.
    bool isCovered() const {
        const Rect map = m_pView->getMap()->getBoundingBox();
        return map.x <= 0.01f && map.y <= 0.01f && map.right() >= 767.99f && map.top() >= 1023.99f;
    }
    // Empties the list as it reads it, so that each check sees only the taps since the one before.
    std::vector<int> takeTapped() { return std::exchange(m_vecTapped, {}); }

    MapView* m_pView = nullptr;
    BuildSprite* m_pHouse = nullptr;
    std::vector<int> m_vecTapped;
    int m_iRests = 0;
    Robot m_oRobot;
};

using Tags = std::vector<int>;

}  // namespace

TEST_F(MapViewTest, FollowsTheFingerAsFarAsItsEdges) {
    show();
    m_oRobot.down({300, 300});
    m_oRobot.move({350, 280});
    EXPECT_EQ(shift(), (Point{50, -20}));
    m_oRobot.move({5000, -5000});
    // The map's edge stops at the window's: half of 2000 less half of 768 leaves 616 sideways,
    // half of 1600 less half of 1024 leaves 288 up and down.
    EXPECT_EQ(shift(), (Point{1000 - 384, -(800 - 512)}));
    EXPECT_TRUE(isCovered());
    m_oRobot.cancel();
    m_oRobot.wait(1);
    EXPECT_EQ(shift(), (Point{616, -288})) << "no glide";
    EXPECT_EQ(m_iRests, 1);
}

TEST_F(MapViewTest, GlidesAsFastAsItWasFlung) {
    struct Case {
        const char* name;
        Point way;
        bool sideways;
        Point glide;
    };
    // 100 points in a tenth of a second: 17 units in the first frame, 0.765 less in each that follows.
    const Case cases[] = {{"across", {100, 0}, false, {197.45f, 0}},
                          {"down", {0, -60}, false, {0, -73.19f}},
                          {"down a map that only goes to the sides", {0, -100}, true, {0, 0}}};
    for (const Case& c : cases) {
        show({.sideways = c.sideways}, c.sideways ? 1024 : 1600);
        touches().began(0, {300, 700});
        // The only time that passes between press and move, so the speed is exactly 100 points in
        // 0.1 seconds.
        stage().step(0.1f);
        touches().moved(0, Point{300, 700} + c.way);
        // Taken before the finger lifts, so that the drag itself doesn't count as glide.
        const Point held = shift();
        touches().ended(0, Point{300, 700} + c.way);
        m_oRobot.wait(2);
        const Point glide = shift() - held;
        EXPECT_NEAR(glide.x, c.glide.x, 0.1f) << c.name;
        EXPECT_NEAR(glide.y, c.glide.y, 0.1f) << c.name;
        EXPECT_EQ(std::exchange(m_iRests, 0), 1) << c.name;
        // The next case builds another view in the same scene, and this one would otherwise stay
        // there beside it.
        m_pView->removeFromParent();
    }
}

TEST_F(MapViewTest, StaysWhereAHastyOrReturningFingerLeavesIt) {
    show();
    // Within one frame.
    touches().began(0, {300, 300});
    touches().moved(0, {400, 300});
    touches().ended(0, {400, 300});
    m_oRobot.wait(1);
    EXPECT_EQ(shift(), (Point{100, 0}));

    // The finger ends where it began: there and back cancel out, and neither a shift nor a glide
    // may remain.
    m_oRobot.down({300, 300});
    m_oRobot.move({400, 300});
    m_oRobot.move({300, 300});
    m_oRobot.up();
    m_oRobot.wait(1);
    EXPECT_EQ(shift(), (Point{100, 0}));
}

TEST_F(MapViewTest, TwoFingersDrawTheMapNearerWithinBounds) {
    show({.largestScale = 2});
    const auto scale = [this] { return m_pView->getMap()->getScale(); };
    m_oRobot.down({300, 500}, 1);
    m_oRobot.down({400, 500}, 2);
    m_oRobot.move({410, 500}, 2);
    EXPECT_EQ(scale(), 1) << "the first move only measures";
    // The fingers were 110 apart when first measured and are now 165, which makes 1.5. Measured
    // from the 100 at which they came down it would be 1.65.
    m_oRobot.move({465, 500}, 2);
    EXPECT_FLOAT_EQ(scale(), 1.5f);
    // 400 to 110 would be more than 3.6; largestScale holds it at 2.
    m_oRobot.move({700, 500}, 2);
    EXPECT_EQ(scale(), 2);

    // One goes, the other drags on from where it is.
    const Point before = shift();
    m_oRobot.up(1);
    m_oRobot.move({710, 530}, 2);
    EXPECT_EQ(shift() - before, (Point{10, 30}));
    m_oRobot.down({100, 500}, 1);
    m_oRobot.move({110, 500}, 1);
    EXPECT_EQ(scale(), 2);
    // From about 600 apart to about 67, the map would shrink far below its own size, but it stops
    // at 1, where it still covers the window.
    m_oRobot.move({650, 500}, 1);
    EXPECT_EQ(scale(), 1);
    EXPECT_TRUE(isCovered());
    m_oRobot.up(1);
    m_oRobot.up(2);
    const Point left = shift();
    m_oRobot.wait(1);
    EXPECT_EQ(shift(), left) << "a pinch leaves no glide";
    EXPECT_TRUE(takeTapped().empty());
}

TEST_F(MapViewTest, TellsWhichPlaceWasTapped) {
    show();
    const Point middle{384, 512};
    m_oRobot.tap(middle);
    EXPECT_EQ(takeTapped(), (Tags{1}));
    m_oRobot.tap(middle + Point{38, 0});
    EXPECT_EQ(takeTapped(), (Tags{0})) << "its outer fifth is ground, but for what a finger needs";
    // A negative padding widens the spot that takes taps beyond the picture, which ends 50 points
    // from the middle, so 70 hits. With 0.7 nothing is left of it, even in the middle.
    m_pHouse->setPadding(-0.25f);
    m_oRobot.tap(middle + Point{70, 0});
    EXPECT_EQ(takeTapped(), (Tags{1}));
    m_pHouse->setPadding(0.7f);
    m_oRobot.tap(middle);
    EXPECT_EQ(takeTapped(), (Tags{0}));
    m_pHouse->setPadding(0.2f);

    // Of two on one spot, one: whoever stands in front.
    BuildSprite* other = addHouse(m_pView->getMap()->at(0.5f, 0.5f), 2);
    // At equal z-order the tap goes to the house that was added first; raising the other to 1
    // hands it the tap.
    m_oRobot.tap(middle);
    m_oRobot.tap(Point{100, 100});
    EXPECT_EQ(takeTapped(), (Tags{1, 0}));
    other->setZOrder(1);
    m_oRobot.tap(middle);
    EXPECT_EQ(takeTapped(), (Tags{2}));
    other->setZOrder(0);

    // Thirty points are already a drag, which reports neither house nor ground.
    m_oRobot.drag(middle, middle + Point{30, 0});
    EXPECT_TRUE(takeTapped().empty());
    m_oRobot.down({100, 100}, 1);
    m_oRobot.tap(middle);
    m_oRobot.up(1);
    EXPECT_TRUE(takeTapped().empty()) << "another finger was down";
}

TEST_F(MapViewTest, OpensNothingAboveALowHouse) {
    show();
    m_pHouse->removeFromParent();
    const Ref<Texture> sheet = Texture::create(Bitmap(200, 200), 1);
    const Rect lowerHalf{0, 0, 200, 100};
    // The source is 200 high and stands centred on 512, but the hut fills only its lower half,
    // from 412 to 512. So 557 lies in the trimmed space above it and counts as ground, while 487
    // hits.
    const SpriteFrame::Packed hut{.texels = lowerHalf, .source = {200, 200}, .trimmed = lowerHalf};
    addHouse(m_pView->getMap()->at(0.5f, 0.5f), 1, SpriteFrame::create(sheet, hut));
    m_oRobot.tap({384, 512 + 45});
    m_oRobot.tap({384, 512 - 25});
    EXPECT_EQ(takeTapped(), (Tags{0, 1}));
}

TEST_F(MapViewTest, RestsWhileItsTouchIsOff) {
    show();
    auto* menu = scene()->add(Menu::create());
    m_oRobot.down({384, 512});
    EXPECT_FALSE(Menu::getApplyClick());
    // Switched off in the middle of a touch, the view has to undo what the press began: menus get
    // their clicks back and the house its full opacity. The rest of that touch is ignored.
    m_pView->setTouchEnabled(false);
    EXPECT_TRUE(Menu::getApplyClick()) << "menus take taps again";
    EXPECT_EQ(m_pHouse->getOpacity(), 255);
    m_oRobot.move({500, 512});
    m_oRobot.up();
    m_oRobot.tap(Point{384, 512});
    EXPECT_EQ(shift(), (Point{}));
    m_pView->setTouchEnabled(true);
    m_oRobot.tap(Point{384, 512});
    // One entry for two taps, as the one made while touch was off is lost and not kept for later.
    EXPECT_EQ(takeTapped(), (Tags{1}));

    // Unlike touch switched off, this stops only dragging; places can still be tapped.
    m_pView->setMovable(false);
    m_oRobot.drag({100, 512}, {300, 512});
    m_oRobot.tap(Point{384, 512});
    EXPECT_EQ(shift(), (Point{}));
    EXPECT_EQ(takeTapped(), (Tags{1}));
    menu->removeFromParent();
}

TEST_F(MapViewTest, ShowsAPointInItsMiddle) {
    show();
    m_pView->showPoint({900, 700});
    EXPECT_EQ(m_pView->getShownPoint(), (Point{900, 700}));
    m_pView->showPoint({0, 0});
    // A point nearer to the edge than half a window can't be in the middle without baring the
    // border, so the nearest that can is shown.
    EXPECT_EQ(m_pView->getShownPoint(), (Point{384, 512})) << "the corner of the window";
}

TEST_F(MapViewTest, WhateverComesBetweenLeavesNoOddScale) {
    show({.largestScale = 3});
    const auto scale = [this] { return m_pView->getMap()->getScale(); };
    m_pView->glideTo({900, 800}, 1.5f);
    m_oRobot.wait(1);
    EXPECT_FLOAT_EQ(scale(), 1.5f);
    // A tap on the way home doesn't stop it.
    m_pView->glideTo({900, 800});
    m_oRobot.wait(0.1f);
    m_oRobot.tap(Point{100, 100});
    m_oRobot.wait(1);
    EXPECT_FLOAT_EQ(scale(), 1);
    // Somebody shows another place meanwhile.
    m_pView->glideTo({900, 800}, 1.5f);
    m_oRobot.wait(1);
    m_pView->glideTo({900, 800});
    m_oRobot.wait(0.1f);
    m_pView->showPoint({1000, 800});
    m_oRobot.wait(1);
    EXPECT_FLOAT_EQ(scale(), 1);
}

TEST_F(MapViewTest, SurvivesAnythingThreeFingersDo) {
    show({.largestScale = 2});
    // A fixed seed makes each run the same, so the number of a failing step leads back to it. The
    // remainder is taken by hand because std::uniform_int_distribution may give different numbers
    // with another standard library.
    std::mt19937 random(7);
    const auto pick = [&random](int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); };
    for (int i = 0; i < 5000; ++i) {
        const int finger = pick(3);
        const Point place{static_cast<float>(pick(768)), static_cast<float>(pick(1024))};
        // Four and five both fall to the default, so a third of the steps are moves. Fingers may
        // move or lift without having come down, and come down twice.
        switch (pick(6)) {
            case 0:
                touches().began(finger, place);
                break;
            case 1:
                touches().ended(finger, place);
                break;
            case 2:
                touches().cancelled(finger);
                break;
            case 3:
                stage().step(0.0167f);
                break;
            default:
                touches().moved(finger, place);
        }
        ASSERT_TRUE(isCovered()) << i;
    }
    touches().cancelAll();
    EXPECT_TRUE(Menu::getApplyClick());
    // Drops what the random taps reported, so that the last check sees its own tap alone.
    takeTapped();
    m_pView->showPoint(m_pView->getMap()->at(0.5f, 0.5f));
    m_oRobot.tap(Point{384, 512});
    EXPECT_EQ(takeTapped(), (Tags{1}));
}
