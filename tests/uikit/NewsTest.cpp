/*
 * Checks when news appear, what pushes them aside and which of them come back. Some carry a
 * function that a tap opens and others are plain, and this decides whether they may be replaced or
 * dropped while they wait. The later tests set news against toasts, letters, rewards, moments and
 * new levels, which all compete for the same attention. An open page is a node named Thing::Back,
 * and the news go on when it is removed.
 */
#include "uikit/moments/News.h"

#include "base/SceneTable.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "robot/NodeText.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/LevelUpLayer.h"
#include "uikit/moments/Moment.h"

namespace {

class NewsTest : public PopupTest {
protected:
    void SetUp() override {
        PopupTest::SetUp();
        m_pRoot->add(Node::create(), {.tag = iTAG_TOP_BAR});
        // Static, since the function that tell() passes captures nothing; so it has to be set back
        // for each test.
        sm_iOpened = 0;
    }
    Node* openPage() {
        Node* page = m_pRoot->add(Node::create());
        nameThing(*page, Thing::Back);
        return page;
    }
    static void tell(const char* text) {
        // All news told this way share one function to open, which makes them count as the same
        // thing.
        showNews({text, "emblem/trophy.png", [] { ++sm_iOpened; }});
    }
    static void tellPlainly(const char* text) { showNews({text, "emblem/trophy.png"}); }

    inline static int sm_iOpened = 0;
};

}  // namespace

TEST_F(NewsTest, TheyWaitForToastsAndPagesAndComeOneByOne) {
    Node* page = openPage();
    showToast("Raised");
    tellPlainly("Builder");
    tellPlainly("Farmer");
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Raised"));
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees("Raised"));
    EXPECT_FALSE(m_oRobot.sees("Builder")) << "it would lie on the page";
    EXPECT_FALSE(isAnnounced()) << "the guide goes on there";
    page->removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Builder"));
    EXPECT_FALSE(m_oRobot.sees("Farmer"));
    // Two seconds after the page closed the first has made room, and the second follows without a
    // new call.
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    EXPECT_TRUE(m_oRobot.sees("Farmer"));
    m_oRobot.wait(3);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(NewsTest, WhoeverOpensAPageBeforeHeHasReadThemFindsThemAfterwards) {
    tell("Builder");
    m_oRobot.wait(0.5f);
    Node* page = openPage();
    // The page came after half a second, too early for the news to count as read, so they return
    // once it closes.
    m_oRobot.wait(0.2f);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    page->removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Builder"));
}

TEST_F(NewsTest, TheyGiveWayToALetterAndComeAgain) {
    tellPlainly("Builder");
    m_oRobot.wait(0.3f);
    ASSERT_TRUE(m_oRobot.sees("Builder"));
    // A letter takes the place even of news already on show. They aren't lost, but come back when
    // its label is removed.
    announceOnMap(Rank::Letter, [](Node& popup) -> Node* { return popup.add(Label::create("Dear lord", {})); });
    m_oRobot.wait(0.3f);
    EXPECT_TRUE(m_oRobot.sees("Dear lord") && !m_oRobot.sees("Builder")) << m_oRobot.describeScreen();
    m_oRobot.see("Dear lord").removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Builder"));
}

TEST_F(NewsTest, ATapOpensWhatTheyAreAboutAndAnEarlierOneMeansWhatLiesBelow) {
    const Rect room = getRoomForNews();
    const Point place{room.x + room.width / 2, room.y + room.height / 2};
    addButton(place, -100);
    tell("Builder");
    // Tapped in the same instant, the news are too new to be meant, and the button below gets the
    // tap. After 0.6 seconds the same spot opens them and the button hears nothing.
    m_oRobot.tap(place);
    EXPECT_EQ(takeCalled(), "screen ");
    EXPECT_EQ(sm_iOpened, 0);
    m_oRobot.wait(0.6f);
    m_oRobot.tap(place);
    EXPECT_EQ(takeCalled(), "");
    EXPECT_EQ(sm_iOpened, 1);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
}

TEST_F(NewsTest, WhatWaitsForHisTapStaysForAWhileButNoLongerThanItIsTrue) {
    // Static, so that the functions below can read it without capturing a local.
    static bool waits;
    // Seven seconds outlast ordinary news, 0.3 is less than they get. In both cases they go within
    // a tenth of a second once waits returns an empty text.
    for (const float gone : {7.0f, 0.3f}) {
        SCOPED_TRACE(gone);
        waits = true;
        showNews(
            {.sign = "emblem/helmet.png", .open = [] {}, .waits = [] { return std::string(waits ? "Ten wait" : ""); }});
        m_oRobot.wait(gone);
        EXPECT_TRUE(m_oRobot.sees("Ten wait"));
        waits = false;
        m_oRobot.wait(0.1f);
        EXPECT_FALSE(m_oRobot.sees("Ten wait"));
    }
}

TEST_F(NewsTest, OfThoseThatOpenTheSameOnlyTheNewestComes) {
    Node* page = openPage();
    for (const char* text : {"Builder", "Farmer", "Miner"}) tell(text);
    page->removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Miner"));
    // Long enough for the two older ones to show up if they had been kept.
    m_oRobot.wait(3);
    EXPECT_TRUE(m_pPopup->getChildren().empty()) << "once is enough";
}

TEST_F(NewsTest, WhoeverComesBackLateIsToldNothingThatHeFindsElsewhere) {
    Node* page = openPage();
    tell("Builder");
    tellPlainly("Truce");
    // After a minute, news with something to open are dropped, while plain ones, which can't be
    // looked up by a tap, are still told.
    m_oRobot.wait(60);
    page->removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Truce") && !m_oRobot.sees("Builder")) << m_oRobot.describeScreen();
}

/// Whatever comes in the same moment, each thing has the player's eyes for itself.
TEST_F(NewsTest, ABurstIsToldOneByOneInItsOrder) {
    // Called in the reverse of the expected order, so that the order comes from their ranking and
    // not from who asked first.
    tellPlainly("A builder is free");
    LevelUpLayer::show(2);
    showMoment({.thing = Sprite::create("emblem/swords.png"), .text = "Ready!", .name = "First Riders"});
    showToast("Raised");
    showFlight({{RsType::Coin, 300}}, {.isBrief = true});
    const Sight level{"a new level", [](const Node& node) { return classOf(node) == "LevelUpLayer"; }};
    const Sight voices[] = {"+300", "Raised", "First Riders", level, "A builder is free"};
    std::vector<size_t> order;
    // Looks every tenth of a second, for at most 30 seconds, and stops as soon as five appearances
    // are noted.
    for (int tenth = 0; tenth < 300 && order.size() < std::size(voices); ++tenth) {
        m_oRobot.wait(0.1f);
        std::vector<size_t> seen;
        for (size_t i = 0; i < std::size(voices); ++i) {
            if (m_oRobot.sees(voices[i])) seen.push_back(i);
        }
        ASSERT_LE(seen.size(), 1U) << m_oRobot.describeScreen();
        // Noted only when it differs from the last, so a voice that stays counts once, but one
        // that comes back after another would spoil the order. Moments with nothing to see are
        // passed over.
        if (!seen.empty() && (order.empty() || order.back() != seen[0])) order.push_back(seen[0]);
    }
    EXPECT_THAT(order, testing::ElementsAre(0, 1, 2, 3, 4));
}

TEST_F(NewsTest, AToastThatARewardCoversComesAgainUnlessItHasBeenRead) {
    for (const bool isRead : {false, true}) {
        SCOPED_TRACE(isRead);
        showToast("Your troop has come home.");
        // After 2.5 seconds the toast has had its time; after 0.2 the reward cuts it short and it
        // must come again.
        m_oRobot.wait(isRead ? 2.5f : 0.2f);
        showFlight({{RsType::Coin, 300}}, {.isBrief = true});
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(m_oRobot.sees("+300") && !m_oRobot.sees("Your troop has come home."));
        m_oRobot.until([] { return !isInFlight(); });
        m_oRobot.wait(0.2f);
        // Seen if it wasn't read, and not seen if it was: the two must differ.
        EXPECT_NE(m_oRobot.sees("Your troop has come home."), isRead);
        // Lets the returned toast run out before the next round shows the same words.
        m_oRobot.wait(5);
    }
}

TEST_F(NewsTest, WhyAnAnswerWasRefusedIsToldWhileARewardWaitsForIt) {
    BMMessageBox::show({.text = "Do you want it?"});
    showFlight({{15000, 1}}, {.heading = "A gift"});
    // The reward waits behind the open question, but the warning must not queue behind the reward,
    // or the player would miss why his answer didn't count.
    showWarning("Not yet!");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Not yet!") && !m_oRobot.sees("A gift"));
}
