/*
 * Moves the clock of the world through days and weeks and asks the server directly, as the lord
 * Ann, what activities offer and pay. SetUp() fixes a Monday, goTo() counts days and hours from
 * it, and isWaiting() and the claims show whether a reward can be had. Time only moves forward
 * within a test.
 */
#include "base/GameConfigs.h"
#include "base/TimeText.h"
#include "model/role/Role.h"
#include "tests/DemoPlayer.h"

namespace {

class ActivitiesTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        m_pAnn = &addLord("Ann");
        // A Monday.
        m_iMonday =
            getStartOfGameDay(m_oRobot.getMillis()) + (11 - getGameDay(m_oRobot.getMillis()) % 7) % 7 * kMillisOfDay;
    }
    void goTo(int64_t day, int64_t hour = 0) {
        // One second past the hour, so that a change due on the hour has already happened.
        m_oRobot.setMillis(m_iMonday + day * kMillisOfDay + hour * kHour + 1000);
    }
    /// Each order is paid at once.
    void buy(int diamonds) {
        const args order = ask(*m_pAnn, "createOrderForm", {m_pAnn->getId(), diamonds, 510});
        // The trade number from the first reply ties the payment to its order.
        ask(*m_pAnn, "paymentInfo", {m_pAnn->getId(), order.createorderform().trade_no(), 510, ""});
    }
    bool isWaiting(int activity) {
        const args reply = ask(*m_pAnn, "getActivity", {m_pAnn->getId()});
        const auto& all = reply.getactivity().activity();
        return std::ranges::any_of(
            all, [activity](const auto& one) { return one.activityid() == activity && one.status() == 1; });
    }
    getZhuHouInfo askForLords() { return ask(*m_pAnn, "getZhuHouInfo", {m_pAnn->getId()}).getzhuhouinfo(); }

    Lord* m_pAnn = nullptr;
    int64_t m_iMonday = 0;
};

}  // namespace

TEST_F(ActivitiesTest, AMonthCardPaysThirtyTimes) {
    constexpr int kMonthCard = 260;
    constexpr int kActivity = 3;
    GameConfigs::shareConfigs().setToArea(0);
    goTo(0, 5);
    EXPECT_FALSE(isWaiting(kActivity));
    const auto claim = [this] {
        return ask(*m_pAnn, "getMoonCardAward", {m_pAnn->getId()}).getmooncardaward().operatestatus();
    };
    EXPECT_EQ(claim(), kRefused);
    buy(kMonthCard);
    // Read after the purchase, so that only the daily payments are counted: 30 times 100.
    const int diamonds = m_pAnn->getRole().money();
    int payments = 0;
    for (int day = 0; day < 40; ++day) {
        goTo(day, 23);
        EXPECT_EQ(isWaiting(kActivity), day < 30) << day;
        // The first claim of a day pays on days 0 to 29; the second must fail on each of the 40
        // days.
        if (claim() == kDone) ++payments;
        EXPECT_NE(claim(), kDone) << "once a day";
    }
    EXPECT_EQ(payments, 30);
    EXPECT_EQ(m_pAnn->getRole().money(), diamonds + 30 * 100);
    // The configuration is shared, so later tests would otherwise run in area 0.
    GameConfigs::shareConfigs().setToArea(1);
}

TEST_F(ActivitiesTest, TheLordsContendEachWeek) {
    goTo(0, 1);
    const getZhuHouInfo before = askForLords();
    EXPECT_EQ(before.isopen(), 0);
    // The time left, in milliseconds. It is now 1 hour and 1 second into Monday, so the end lies 5
    // days and 12 hours after Monday's start; an hour later, at goTo(5, 13), it is open.
    EXPECT_EQ(before.endtime(), 5 * kMillisOfDay + 11 * kHour - 1000);
    goTo(5, 13);
    EXPECT_EQ(askForLords().isopen(), 1);
    EXPECT_EQ(askForLords().grain(), before.grain());
    goTo(6, 21);
    const getZhuHouInfo after = askForLords();
    EXPECT_EQ(after.isopen(), 2);
    EXPECT_NE(after.grain(), before.grain());
    ASSERT_EQ(after.zhuhouinfo_size(), 3);
    for (const auto& lord : after.zhuhouinfo()) {
        EXPECT_NE(m_oWorld.findLeague(lord.allianceid()), nullptr);
        EXPECT_NE(m_oWorld.findLord(lord.roleid()), nullptr);
    }
}

TEST_F(ActivitiesTest, EachWeekHasItsRanking) {
    const auto claim = [this] {
        return ask(*m_pAnn, "weekRankingAward", {m_pAnn->getId()}).weekrankingaward().operatestatus();
    };
    EXPECT_NE(claim(), kDone) << "she has just come";
    for (const int64_t week : {1, 2}) {
        goTo(7 * week, 1);
        EXPECT_TRUE(isWaiting(12));
        EXPECT_EQ(claim(), kDone);
        EXPECT_FALSE(isWaiting(12));
        EXPECT_NE(claim(), kDone);
    }
}
