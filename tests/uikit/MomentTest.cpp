/*
 * Checks the full-screen moments: that they queue, when a tap is theirs and when it belongs to the
 * button behind, and what holds or ends them. Tests put a moment up, let the robot's time run and
 * look at the popup node, which must be empty once all is over. The waits are chosen around the
 * moment's coming and going, so a change to its timing has to be followed here.
 */
#include "uikit/moments/Moment.h"

#include "base/Lifetime.h"
#include "engine/render/Sprite.h"
#include "robot/NodeText.h"
#include "tests/Everywhere.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/Turns.h"
#include "uikit/moments/LevelUpLayer.h"
#include "uikit/moments/MovingCity.h"

namespace {

class MomentTest : public PopupTest {
protected:
    static void show(const char* name) {
        showMoment({.thing = Sprite::create("emblem/swords.png"), .text = "Ready!", .name = name});
    }
};

}  // namespace

TEST_F(MomentTest, OneFollowsTheOther) {
    show("First Riders");
    show("Second Riders");
    m_oRobot.wait(1.5f);
    m_oRobot.see("First Riders");
    EXPECT_FALSE(m_oRobot.sees("Second Riders"));
    m_oRobot.wait(1);
    m_oRobot.see("Second Riders");
    EXPECT_FALSE(m_oRobot.sees("First Riders"));
    m_oRobot.wait(2.2f);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(MomentTest, ATapIsMeantForWhatIsSeen) {
    addButton({384, 512}, 0);
    struct Case {
        float wait;
        const char* pressed;
        const char* why;
    };
    // The same tap at four times: only the one at 0.6 seconds is the moment's own, the others
    // reach the button.
    for (const Case& c : {Case{0.1f, "screen ", "he aimed at what was there before"},
                          {0.6f, "", "he sends it away"},
                          {2.1f, "screen ", "it is going by itself, and the button shines through"},
                          {2.7f, "screen ", "it is long gone"}}) {
        SCOPED_TRACE(c.why);
        show("First Riders");
        m_oRobot.wait(c.wait);
        m_oRobot.tap(Point{384, 512});
        EXPECT_EQ(takeCalled(), c.pressed);
        // A second later the popup must be empty in each case, even after the tap at 0.1 seconds,
        // though an untouched moment still shows at 1.5. The next case then starts afresh.
        m_oRobot.wait(1);
        EXPECT_TRUE(m_pPopup->getChildren().empty());
    }
}

TEST_F(MomentTest, WhatAsksForATapWaitsForItAndKeepsIt) {
    addButton({384, 512}, 0);
    showMoment({.text = "Welcome!", .name = "Foxes", .place = Node::create()});
    // Much longer than a moment without a place stays, so this one does wait for the tap.
    m_oRobot.wait(10);
    EXPECT_TRUE(m_oRobot.sees("Tap to go on"));
    m_oRobot.tap(Point{384, 512});
    m_oRobot.wait(0.4f);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
    // The moment has gone from the popup by now, yet a tap 0.4 seconds after the first is still
    // swallowed. Another 0.2 later the button works again.
    m_oRobot.tap(Point{384, 512});
    EXPECT_EQ(takeCalled(), "") << "nothing behind it is pressed, though he taps twice";
    m_oRobot.wait(0.2f);
    m_oRobot.tap(Point{384, 512});
    EXPECT_EQ(takeCalled(), "screen ") << "by now he sees what he taps";

    LevelUpLayer::show(9);
    m_oRobot.wait(0.6f);
    for (int i = 0; i < 2; ++i) m_oRobot.tap(Point{384, 512});
    EXPECT_EQ(takeCalled(), "") << "nor behind a new level";
}

TEST_F(MomentTest, NothingIsLeftOfASmallLevelOnThePortrait) {
    nameCounter(*m_pRoot->add(Node::create(), {.at = {84, 942}, .tag = iTAG_TOP_BAR}), RsType::Experience, {});
    LevelUpLayer::show(2);
    m_oRobot.wait(0.6f);
    // Proves that the burst was there at all; otherwise the empty popup below would also pass if
    // nothing had come.
    ASSERT_TRUE(m_oRobot.sees(picture("moment/burst6.png"))) << m_oRobot.describeScreen();
    m_oRobot.wait(2.5f);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(MomentTest, WaitsUntilAStoryIsTold) {
    Node* story = m_pRoot->add(Layer::create());
    // The hold hangs on the node: taking the story away is enough to let the moment come, without
    // another call.
    holdMoments(story);
    show("First Riders");
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees("First Riders"));
    story->removeFromParent();
    m_oRobot.wait(0.5f);
    m_oRobot.see("First Riders");
}

TEST_F(MomentTest, EndsWithTheSession) {
    show("First Riders");
    show("Second Riders");
    m_oRobot.wait(0.5f);
    // Drops the moment on show and the queued one. At 3.5 seconds the second would still be seen
    // if it had been kept.
    endSession();
    m_oRobot.wait(3);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(MomentTest, TheLandPassesByWhileACityMoves) {
    int land = 0;
    everywhere(m_oRobot, "moving-city", [&] {
        // Goes 1, 2, 3 and round again, as each call shows the next land.
        land = land % 3 + 1;
        showMoment(
            {.text = "Your city has moved!", .place = MovingCity::create({.house = 0, .level = 25, .land = land})});
        m_oRobot.wait(0.6f);
        const Node& tree = m_oRobot.see(picture(formatStr("moving/tree_%d.png", land)));
        const Node& hall = m_oRobot.see(picture("moving/hall_250.png"));
        const float before = hall.getPosition().x - tree.getPosition().x;
        m_oRobot.wait(0.2f);
        // The distance between hall and tree is compared, not their places, because a picture that
        // moves as a whole would leave it unchanged.
        EXPECT_NE(hall.getPosition().x - tree.getPosition().x, before);
        return &m_oRobot.see({"a moment", [](const Node& node) { return classOf(node).ends_with("MomentLayer"); }});
    });
}
