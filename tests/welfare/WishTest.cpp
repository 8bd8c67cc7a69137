/*
 * Makes wishes on the reward screen and compares what is shown, what the server hears and what the
 * lord then owns. Most tests fill the purse with own(), call open() and tap through wish(), which
 * waits until the reward has flown home; those about haste or interruption tap the button
 * themselves and wait less. An unchanged getHeardCount() proves that a tap sent nothing,
 * getPayment() tells free wishes from paid ones, and expectSameLord() compares client and world.
 * make() changes the counters in the world, then drops the connection so that the client takes
 * them over.
 */
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/heroes/Hero.h"
#include "model/shop/Wishes.h"
#include "tests/Everywhere.h"
#include "tests/welfare/WelfareScreenTest.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/lists/TabBar.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/prizes/ResourceIcons.h"
#include "welfare/RewardLayer.h"
#include "welfare/WishPage.h"

namespace {

/// Until the luckiest wish has flown home.
constexpr float kGranted = 2.7f;

class WishTest : public WelfareScreenTest {
protected:
    // Wishes are the third tab, index 2; it is turned to only after the replies to opening the
    // screen have come.
    Node* open() {
        Node* screen = openScreen("RewardLayer");
        m_oRobot.awaitReply();
        dynamic_cast<TabbedScreen*>(screen)->showTab(2);
        return screen;
    }
    /// With its picture, and not what still rises from the fountain.
    static Sight card(RsType what) {
        // Fits a MenuItem whose child, or a child of that child, bears the emblem; nothing deeper
        // is searched. The sign is captured by value because the Sight is used after this function
        // has returned.
        return {"a wish", [sign = picture(getResourceEmblem(what))](const Node& node) {
                    const auto shows = [&sign](const Ref<Node>& part) {
                        return sign.fits(*part) || std::ranges::any_of(part->getChildren(), [&](const auto& one) {
                                   return sign.fits(*one);
                               });
                    };
                    return dynamic_cast<const MenuItem*>(&node) != nullptr &&
                           std::ranges::any_of(node.getChildren(), shows);
                }};
    }
    // The card is a MenuItem too, so this asks for the one inside it. Within these tests it hides
    // the base class's button(caption).
    static Sight button(RsType what) { return a<MenuItem>().in(card(what)); }
    void wish(Wish wish) { tap(button(getWished(wish)), kGranted); }
    /// So many free wishes are left, and so many for grain were paid for today.
    void make(int free, int paid) {
        // Both counters are stamped with the present time, or the counts would not belong to
        // today.
        for (const auto& [counter, count] : {std::pair(16, free), {17, paid}}) {
            lord().getCounter(counter).set_remaincount(count);
            lord().getCounter(counter).set_lasttime(m_oRobot.getMillis());
        }
        loseConnection();
        m_oRobot.awaitReply();
    }
    // Reads the third input of the latest request: "0" for a free wish, "1" for a paid one. Ask
    // right after the wish, since the last request must be a makeAWish.
    std::string getPayment() const { return m_oServer.getRequests().back().makeawish().inputmeta(2); }
};

}  // namespace

TEST_F(WishTest, TheFirstOfADayAreFree) {
    // Empty stores keep the question about a full storage away, and the 100 diamonds must outlast
    // all five free wishes.
    own({.grain = 0, .iron = 0, .diamonds = 100});
    open();
    EXPECT_TRUE(m_oRobot.sees(Sight("5").in(a<TabBar>()))) << "the tab tells of them";
    for (int i = 0; i < 5; ++i) {
        EXPECT_TRUE(m_oRobot.sees(formatStr("Free wishes: %d", 5 - i))) << m_oRobot.describeScreen();
        // Goes through the four kinds, and i = 4 comes back to the first.
        wish(static_cast<Wish>(i % 4));
        EXPECT_EQ(getPayment(), "0");
    }
    EXPECT_EQ(getMyRole()->getMoney(), 100);
    expectSameLord();
    EXPECT_FALSE(m_oRobot.sees(containing("Free wishes")));
    // Paid wishes are now sent without the question that has to be confirmed in
    // TheyBecomeDearerDuringTheDay, so a stray tap would really cost something.
    TreasureDraw::sharedInstance()->setShopWish(false);
    const size_t heard = m_oServer.getHeardCount();
    tap(card(RsType::Soul), 2);
    EXPECT_EQ(m_oServer.getHeardCount(), heard) << "whoever taps on pays nothing";
    tap("More wishes");
    wish(Wish::Soul);
    wish(Wish::Soul);
    EXPECT_EQ(getPayment(), "1");
    // The first paid wish of the day costs 2 and the second 3, which leaves 95.
    EXPECT_EQ(getMyRole()->getMoney(), 100 - 2 - 3);
    expectSameLord();
    passMidnight();
    EXPECT_TRUE(m_oRobot.sees("Free wishes: 5"));
}

TEST_F(WishTest, OnlyItsButtonSpendsAWishAndEachTapOnItCounts) {
    open();
    // Beside the button.
    const Node& grain = m_oRobot.see(card(RsType::Grain));
    m_oRobot.tap(grain.toWorld(grain.at(0.9f, 0.9f)));
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees("Free wishes: 5"));
    // Also while the last one still shines.
    tap(button(RsType::Grain), 0.5f);
    tap(button(RsType::Grain), 2);
    EXPECT_TRUE(m_oRobot.sees("Free wishes: 3")) << m_oRobot.describeScreen();
}

TEST_F(WishTest, WhatHeHasNeverRunsBackwardsHoweverFastHeWishes) {
    own({.grain = 0, .iron = 1000});
    // Where few cards lie, there is room to count.
    DataModel::sharedInstance()->getHeroArray().clear();
    std::erase_if(getMyCity()->getBuildingArray(),
                  [](const Ref<Building>& one) { return one->getType() == iTYPE_TOWN_SEMINARY; });
    open();
    // Read before the first wish, as the sum at the end is reckoned from it.
    const int gain = getMyWishAmount(Wish::Iron);
    int64_t highest = 0;
    const auto look = [&] {
        // Every number in the flying tags must be at least as high as the highest seen so far, so
        // a label that falls back for a single look fails.
        for (const Node* tag : m_oRobot.all(a<Label>().in(a<ResTagLayer>()))) {
            const int64_t shown = string2int64(dynamic_cast<const Label*>(tag)->getText());
            EXPECT_GE(shown, highest);
            highest = std::max(highest, shown);
        }
    };
    // The robot taps directly, since wish() would wait 2.7 seconds and let each reward land first.
    // Here the taps are 0.4 seconds apart and the rewards overlap.
    for (int wish = 0; wish < 5; ++wish) {
        m_oRobot.tap(button(RsType::Iron));
        for (int i = 0; i < 4; ++i) {
            m_oRobot.wait(0.1f);
            look();
        }
    }
    // Six more seconds of looking, so that the last rewards can land and be counted.
    for (int i = 0; i < 60; ++i) {
        m_oRobot.wait(0.1f);
        look();
    }
    // His smelters work meanwhile.
    EXPECT_GE(highest, 1000 + 5 * gain);
}

TEST_F(WishTest, WithoutHeroesNoWishLiesOnAnother) {
    DataModel::sharedInstance()->getHeroArray().clear();
    open();
    EXPECT_FALSE(m_oRobot.sees(card(RsType::Soul)));
    // Areas are compared in window coordinates, so it doesn't matter which parents the cards have.
    const Rect merit = getAreaInWindow(m_oRobot.see(card(RsType::Exploit)));
    for (const RsType what : {RsType::Grain, RsType::Iron})
        EXPECT_FALSE(overlap(merit, getAreaInWindow(m_oRobot.see(card(what)))));
}

TEST_F(WishTest, WhatItsButtonCallsFreeIsNeverPaid) {
    open();
    // With the question switched off, a paid wish would go out at once and show in the heard
    // count.
    TreasureDraw::sharedInstance()->setShopWish(false);
    // The last ones were made elsewhere.
    for (int i = 0; i < 5; ++i) CoolingManager::sharedInstance()->reduceFreeWishCount();
    const size_t heard = m_oServer.getHeardCount();
    // The client's count is used up, so this tap only leads to "More wishes" and sends nothing.
    tap(button(RsType::Soul));
    EXPECT_EQ(m_oServer.getHeardCount(), heard);
    EXPECT_TRUE(m_oRobot.sees("More wishes"));
}

TEST_F(WishTest, ATabIsTurnedToWhileARewardIsShownButNothingIsSpent) {
    open();
    // The places are found before the reward is shown, and the taps later go to these points,
    // whatever lies over them by then.
    const auto find = [this](const Sight& sight) {
        const Node& node = m_oRobot.see(sight);
        return node.toWorld(node.at(0.5f, 0.5f));
    };
    const Point grain = find(button(RsType::Grain));
    const Point otherTab = find(Sight("Folk").in(a<TabBar>()));
    const auto reward = [this] {
        showFlight({{RsType::Coin, 500}}, {.heading = "The reward is yours!"});
        m_oRobot.wait(0.8f);
        // A failed ASSERT leaves only this lambda; the test itself goes on.
        ASSERT_TRUE(m_oRobot.sees("The reward is yours!"));
    };
    reward();
    const size_t heard = m_oServer.getHeardCount();
    m_oRobot.tap(grain);
    m_oRobot.wait(1);
    EXPECT_EQ(m_oServer.getHeardCount(), heard);
    EXPECT_TRUE(m_oRobot.sees("Free wishes: 5"));
    reward();
    m_oRobot.tap(otherTab);
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Free wishes: 5"));
}

TEST_F(WishTest, TheyBecomeDearerDuringTheDay) {
    // Pairs of wishes already paid for today and the price of the next. It climbs from 2 to 200,
    // reached after 19, and stays there even after 250.
    const std::pair<int, int> prices[] = {{0, 2}, {1, 3}, {5, 7}, {10, 24}, {18, 171}, {19, 200}, {250, 200}};
    for (const auto& [made, price] : prices) EXPECT_EQ(getWishPrice(made), price) << made;
    // After 19 paid wishes the next costs 200, so 199 diamonds are one too few.
    own({.diamonds = 199});
    make(0, 19);
    open();
    tap("More wishes");
    wish(Wish::Grain);
    EXPECT_TRUE(m_oRobot.sees("You don't have enough diamonds. Buy some now?"));
    tap("Close");
    // Those of yesterday don't count.
    passMidnight();
    // The new day brings free wishes again; they are taken away here so that the next wish is paid
    // at the first price, 199 - 2 = 197.
    make(0, 0);
    tap("More wishes");
    wish(Wish::Exploit);
    EXPECT_TRUE(m_oRobot.sees(containing("on a wish?"))) << m_oRobot.describeScreen();
    tap("Confirm");
    m_oRobot.awaitReply();
    EXPECT_EQ(getMyRole()->getMoney(), 197);
    expectSameLord();
}

TEST_F(WishTest, AFullStorageIsAskedAbout) {
    own({.grain = 2'000'000'000});
    open();
    // The question must come before anything is sent: closing it leaves the count unchanged, and a
    // wish for exploit then goes out without it.
    const size_t heard = m_oServer.getHeardCount();
    wish(Wish::Grain);
    EXPECT_TRUE(m_oRobot.sees("Storage full"));
    EXPECT_TRUE(m_oRobot.sees("Take anyway"));
    EXPECT_EQ(m_oServer.getHeardCount(), heard);
    tap("Close");
    wish(Wish::Exploit);
    EXPECT_GT(m_oServer.getHeardCount(), heard);
}

TEST_F(WishTest, LuckBringsSeveralPortions) {
    struct Case {
        int count, times;
        const char* told;
    };
    open();
    // The count is already the whole gain: 3000 with times 3 adds 3000 souls, not 9000, and times
    // 0 still adds its 700.
    for (const Case& c : {Case{3000, 3, "3000"}, {800, 1, "800"}, {700, 0, "700"}}) {
        makeAWish granted;
        granted.set_restype(2);
        granted.set_rescount(c.count);
        granted.set_times(c.times);
        m_oServer.replace("makeAWish", [granted](const args&) { return World::wrap(granted); });
        const int souls = getMyRole()->getSoulCount();
        tap(button(RsType::Soul), 1.5f);
        EXPECT_EQ(getMyRole()->getSoulCount(), souls + c.count);
        EXPECT_TRUE(m_oRobot.sees(c.told)) << m_oRobot.describeScreen();
        // With the 1.5 seconds of the tap this makes 3, longer than kGranted, so one reward is
        // gone before the next case.
        m_oRobot.wait(1.5f);
    }
}

TEST_F(WishTest, WishesCountOnceHoweverTheAnswerComes) {
    own({.diamonds = 100});
    Node* screen = open();
    // The free wishes go 5, 5, 4, 3: a refusal takes none, a connection lost around the answer
    // takes one, and so does an answer that comes after the screen is closed.
    m_oServer.refuse("makeAWish", 11001);
    wish(Wish::Soul);
    EXPECT_TRUE(m_oRobot.sees("Free wishes: 5"));
    m_oServer.mend("makeAWish");
    m_oServer.hangUpAfter("makeAWish");
    wish(Wish::Soul);
    m_oServer.mend("makeAWish");
    m_oRobot.awaitReply();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Free wishes: 4")) << m_oRobot.describeScreen();
    m_oServer.delay("makeAWish", 2000);
    m_oRobot.tap(button(RsType::Soul));
    // The answer is held back for two seconds, so the screen is gone when it comes; the count is
    // therefore read from the CoolingManager.
    closeScreen(screen);
    m_oRobot.awaitReply();
    EXPECT_EQ(CoolingManager::sharedInstance()->getFreeWishCount(), 3);
    expectSameLord();
}

TEST_F(WishTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "wishes-free", [this] { return open(); });
    make(0, 0x13030201);
    everywhere(m_oRobot, "wishes-none-free", [this] { return open(); });
    everywhere(m_oRobot, "wishes", [this] {
        Node* screen = open();
        // The caption is looked up, not written in English, so that the tap finds it in other
        // languages too.
        tap(TranslateUI(Text::MoreWishes));
        return screen;
    });
}
