/*
 * Checks the activities in which a row of targets is reached by recharging, spending or raising
 * heroes. The tests bring the lord to a target in the world, through recharge() or pay(), and then
 * look at which target the panel selects, whether it can be claimed and what reaches the model.
 * Others let the week or the day run out in front of an open panel. The last ones replace the
 * server's answers with empty or odd ones, which the panel must still show.
 */
#include "sandbox/world/Targets.h"
#include "shop/ShopScreens.h"
#include "tests/activities/ActivityScreenTest.h"

namespace {

/// Activities that reward whoever reaches their targets.
class TargetsTest : public ActivityScreenTest {
protected:
    /// As if the device had slept until then.
    void sleepUntil(int64_t millis) {
        m_oRobot.setMillis(millis);
        // The clock has jumped, and these two seconds let the open panel notice it. They count
        // towards the time that has passed.
        m_oRobot.wait(2);
    }
};

}  // namespace

TEST_F(TargetsTest, AHeroShowsWhoHeIs) {
    everywhere(m_oRobot, "target-hero", [this] {
        Node* panel = open("ActivityMeiZhouChongZhi");
        tap("3280");
        EXPECT_TRUE(m_oRobot.sees(picture("CardHero/b_11015.pkm")));
        return panel;
    });
}

/// The shop opens over the panel.
TEST_F(TargetsTest, APaymentShowsOnReturn) {
    // Needed before the button can open the shop.
    registerShopScreens();
    struct Case {
        const char* panel;
        /// Until it is opened again nothing changes.
        bool isShownAtOnce;
    };
    for (const Case& c : {Case{"ActivityMeiZhouChongZhi", true}, {"ActivityMeiRiChongZhi", false}}) {
        SCOPED_TRACE(c.panel);
        // Both cases use the same lord. The payment of the first would otherwise already count for
        // the daily panel.
        lord().state.clear_getdailyrechargeactivity();
        Node* panel = open(c.panel);
        tap(button("Buy diamonds"), 0.7f);
        // Paid behind the shop, so the panel underneath has to ask again to show it.
        recharge(m_oWorld, lord(), 300);
        tap("Back", 0.7f);
        EXPECT_EQ(m_oRobot.sees(button("Claim")), c.isShownAtOnce) << m_oRobot.describeScreen();
        closeScreen(panel);
        panel = open(c.panel);
        EXPECT_TRUE(m_oRobot.sees(button("Claim")));
        closeScreen(panel);
    }
}

TEST_F(TargetsTest, WhatIsSpentCounts) {
    Node* panel = open("ActivityLeiJiXiaoFei");
    tap(button("Claim"));
    // The button is there before the target is reached, but a tap on it must not trouble the
    // server.
    EXPECT_EQ(countRequests(&args::has_getmoneyconsumeaward), 0) << "not reached";
    closeScreen(panel);
    ASSERT_TRUE(lord().pay({.diamonds = 500}));
    open("ActivityLeiJiXiaoFei");
    // 500 were spent and the target is 100, so progress is shown no higher than the target.
    EXPECT_TRUE(m_oRobot.sees(containing("100 / 100"))) << m_oRobot.describeScreen();
    tap(button("Claim"), kFlight);
    EXPECT_FALSE(m_oRobot.sees(picture(kStamp))) << "the next one waits";
    // The 500 reach two targets. After the first claim one is still ready, and just the second
    // claim brings the stamp.
    EXPECT_TRUE(isTargetReady(m_oWorld, lord(), 13));
    tap(button("Claim"), kFlight);
    EXPECT_FALSE(isTargetReady(m_oWorld, lord(), 13));
    EXPECT_TRUE(m_oRobot.sees(picture(kStamp)));
}

/// What is still to come may lie outside the row.
TEST_F(TargetsTest, TheRowTellsWhereTheWayLeads) {
    Node* panel = open("ActivityLeiJiChongZhi");
    EXPECT_TRUE(m_oRobot.sees(picture("Activity/behind.png")));
    EXPECT_FALSE(m_oRobot.sees(picture("Activity/before.png")));
    closeScreen(panel);
    open("ActivityLeiJiXiaoFei");
    EXPECT_FALSE(m_oRobot.sees(picture("Activity/behind.png"))) << "all five are in sight";
}

TEST_F(TargetsTest, HeroesAndEquipmentAreThePlayers) {
    // Enough for the target of 3280, and the next line spends exactly the 1500 of the other one.
    recharge(m_oWorld, lord(), 3300);
    ASSERT_TRUE(lord().pay({.diamonds = 1500}));
    // The model is filled anew after the payments, so the counts below are those right before the
    // claims.
    logInWithFullStores();
    const size_t heroes = DataModel::sharedInstance()->getHeroArray().size();
    const size_t pieces = DataModel::sharedInstance()->getWeaponArray().size();
    for (const auto& [screen, target] :
         {std::pair{"ActivityMeiZhouChongZhi", "3280"}, {"ActivityLeiJiXiaoFei", "1500"}}) {
        Node* panel = open(screen);
        tap(target);
        tap(button("Claim"), kFlight);
        closeScreen(panel);
    }
    // One of the two rewards is a hero and the other a piece of equipment. Each must arrive in the
    // model once.
    EXPECT_EQ(DataModel::sharedInstance()->getHeroArray().size(), heroes + 1);
    EXPECT_EQ(DataModel::sharedInstance()->getWeaponArray().size(), pieces + 1);
    expectNoNews();
}

TEST_F(TargetsTest, TheWeekEndsInFrontOfThePlayer) {
    recharge(m_oWorld, lord(), 300);
    Node* panel = openScreen("ActivityMeiZhouChongZhi");
    m_oRobot.awaitReply();
    const int64_t end = ask("getWeeklyRechargeActivity", {getMyRoleId()}).getweeklyrechargeactivity().endtime();
    // 90'061 seconds are 1 day, 1 hour, 1 minute and 1 second. The 2000 milliseconds make up for
    // the wait inside sleepUntil(), so that much is left when the text is read.
    sleepUntil(end - 90'061'000 - 2000);
    EXPECT_TRUE(m_oRobot.sees(containing("1 d 1 h"))) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(button("Claim")));
    sleepUntil(end);
    EXPECT_FALSE(m_oRobot.sees(containing("Ends in"))) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(button("Claim")));
    // 300 was reached and 3280 was not. Once the week is over neither a claim nor a recharge may
    // be offered.
    for (const char* target : {"300", "3280"}) {
        tap(target);
        EXPECT_FALSE(m_oRobot.sees(button("Claim"))) << target;
        EXPECT_FALSE(m_oRobot.sees(button("Recharge"))) << target;
    }
    closeScreen(panel);
    open("ActivityMeiZhouChongZhi");
    // Opened again, the panel shows the new week, in which the 300 no longer count.
    EXPECT_TRUE(m_oRobot.sees(containing("Diamonds bought: 0 /")));
    EXPECT_TRUE(m_oRobot.sees(button("Buy diamonds")));
}

/// As it does in the morning, without the list.
TEST_F(TargetsTest, TheTopBarLearnsThatTheDaysGiftIsTaken) {
    recharge(m_oWorld, lord(), 300);
    open("ActivityMeiRiChongZhi");
    const auto asked = countRequests(&args::has_getactivity);
    tap(button("Claim"), kFlight);
    // Exactly one more request, though the list isn't open: the claim itself has to ask.
    EXPECT_EQ(countRequests(&args::has_getactivity), asked + 1);
    EXPECT_TRUE(m_oRobot.sees(picture(kStamp)));
}

TEST_F(TargetsTest, TheDaysGiftEndsAtMidnight) {
    recharge(m_oWorld, lord(), 300);
    open("ActivityMeiRiChongZhi");
    EXPECT_TRUE(m_oRobot.sees(button("Claim")));
    // The start of today plus a day is the next midnight.
    sleepUntil(getStartOfGameDay(m_oRobot.getMillis()) + kMillisOfDay);
    EXPECT_FALSE(m_oRobot.sees(button("Claim")));
    EXPECT_FALSE(m_oRobot.sees("Ends in:"));
}

/// Odd answers: nothing to reach, more targets than the row has room for, qualities and heroes that nobody knows.
TEST_F(TargetsTest, WhateverTheServerTellsIsShown) {
    getHeroUpStar told;
    // The message is read at each request, so the targets added later appear when the panel opens
    // again.
    m_oServer.replace("getHeroUpStar", [&told](const args&) { return World::wrap(told); });
    Node* panel = open("ActivityShengXingHaoLi");
    EXPECT_FALSE(m_oRobot.sees(button("Claim")));
    closeScreen(panel);
    for (int i = 0; i < 12; ++i) {
        auto& target = *told.add_heroupstaraward();
        target.set_awardid(70 + i);
        target.set_heroqualitynum(i);
        target.set_herostarnum(i);
        // Just the tenth target, with the id 70 + 9 = 79, can be claimed.
        target.set_status(i == 9 ? 2 : 1);
    }
    told.mutable_heroupstaraward(9)->add_awardhero()->set_baseheroid(99);
    open("ActivityShengXingHaoLi");
    // A quality of 9 is beyond the known ones and is shown as the highest.
    EXPECT_TRUE(m_oRobot.sees("Legendary with 9 stars, or better: 1 / 1")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Legendary"));
    EXPECT_FALSE(m_oRobot.sees("Common")) << "the row begins with what waits";
    EXPECT_FALSE(m_oRobot.sees(containing("79"))) << "nobody told when it runs";
    tap(button("Claim"));
    // The claim must carry the id of the target and not its place in the row.
    EXPECT_EQ(m_oServer.getRequests().back().getheroupstaraward().inputmeta(1), "79");
}

TEST_F(TargetsTest, NothingIsAskedOfThePlayerThatTheServerDoesNotAsk) {
    getHeroQuality contest;
    // An id and nothing else. Without a condition the reward can be claimed, and no text about
    // heroes is made up.
    contest.add_heroqualityaward()->set_awardid(81);
    m_oServer.replace("getHeroQuality", [&contest](const args&) { return World::wrap(contest); });
    Node* panel = open("ActivityYingXiongBiPing");
    EXPECT_TRUE(m_oRobot.sees(button("Claim"))) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(containing("heroes with")));
    closeScreen(panel);
    m_oServer.replace("getFirstRechargeInfo", [](const args&) { return World::wrap(getFirstRechargeInfo()); });
    open("ActivityShouChong");
    EXPECT_FALSE(m_oRobot.sees(button("Buy diamonds"))) << "for no hero";
}
