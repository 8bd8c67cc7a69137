/*
 * Checks the layer that blocks touches while requests are waiting for an answer. The tests cover
 * the screen under a request's number and take the cover away by posting that number, or let the
 * time run out. A button beneath serves as the probe: if a tap on it writes nothing down, the
 * screen is covered.
 */
#include "base/BMClock.h"
#include "net/Notices.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/boxes/BMModalLayer.h"

namespace {

constexpr int kFirst = 2001;
constexpr int kSecond = 2023;

class WaitLayerTest : public PopupTest {
protected:
    void SetUp() override {
        PopupTest::SetUp();
        BMClock::sharedInstance().setDeviceClock([this] { return m_lNow; });
        // With the default priority this button would be asked before the cover, and no cover
        // could keep a touch from it.
        addButton({100, 100}, iTOUCH_BOX_BUTTONS);
    }
    void TearDown() override {
        // The clock's handler reads a field of this object, so it must be dropped before the
        // object goes.
        BMClock::sharedInstance().reset();
        PopupTest::TearDown();
    }
    /// Whether the screen beneath hears no touch.
    bool isCovered() {
        m_oRobot.tap(Point{100, 100});
        return takeCalled().empty();
    }

    int64_t m_lNow = 1'700'000'000'000;
};

}  // namespace

TEST_F(WaitLayerTest, TheScreenIsCoveredUntilTheLastAnswer) {
    EXPECT_FALSE(isCovered());
    BMModalLayer::cover(kFirst);
    BMModalLayer::cover(kSecond);
    EXPECT_TRUE(isCovered());
    post("event_remove_modal_layer", kFirst);
    EXPECT_TRUE(isCovered()) << "the last request waits still";
    post("event_remove_modal_layer", kSecond);
    EXPECT_FALSE(isCovered());
}

TEST_F(WaitLayerTest, NobodyWaitsForEver) {
    int timeouts = 0;
    Object listener;
    observe(&listener, "event_toast_time_out", [&timeouts] { ++timeouts; });
    BMModalLayer::cover(kFirst);
    // The device clock leaps an hour while the program's own time stands still. The cover must
    // hold at 29.9 seconds of running time and be gone at 30.1.
    m_lNow += 3'600'000;
    m_oRobot.wait(29.9f);
    EXPECT_TRUE(isCovered()) << "only the time counts that the program ran";
    m_oRobot.wait(0.2f);
    EXPECT_FALSE(isCovered());
    EXPECT_EQ(timeouts, 1);
}

TEST_F(WaitLayerTest, TheFlowerIsSmallAndLiesWhereThePlayerHasTapped) {
    for (const Point place : {Point{100, 100}, Point{600, 800}}) {
        m_oRobot.tap(place);
        BMModalLayer::cover(kFirst);
        m_oRobot.wait(0.7f);
        const Node& flower = m_oRobot.see(picture("BattleMap/chrome.png"));
        EXPECT_LT((flower.toWorld(flower.at(0.5f, 0.5f)) - place).length(), 120);
        // The width alone is that of the unscaled picture; times the scale it is what the player
        // sees.
        EXPECT_LT(flower.getScale() * flower.getWidth(), 60);
        post("event_remove_modal_layer", kFirst);
    }
}
