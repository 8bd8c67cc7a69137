/*
 * Checks what single activity panels show and do: the list with its badges, the two cards, the
 * first recharge, gift codes, the contest and the week's ranking. Most tests shape the server's
 * side first, by changing the lord's state or by replacing an answer, then open the panel and
 * compare what the robot sees. Replaced answers are built anew from a local message held by
 * reference, so changing that message changes the next answer. Several tests move the clock, and
 * what they expect depends on the exact time waited.
 */
#include "base/Format.h"
#include "engine/controls/EditBox.h"
#include "localdb/DBConnector.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"
#include "model/role/MenuEffects.h"
#include "shop/ShopScreens.h"
#include "tests/activities/ActivityScreenTest.h"
#include "uikit/boxes/RewardFlight.h"

namespace {

constexpr const char* kBadge = "vista/dot.png";
constexpr const char* kClose = "SecondUIBtn/guanbin.png";

class PanelsTest : public ActivityScreenTest {
protected:
    // A refused code stays in the field, so the old text is deleted before the new one is typed.
    void exchange(const std::string& code) {
        m_oRobot.tap(a<EditBox>());
        while (!m_oRobot.see<EditBox>().getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(code);
        m_oRobot.press(Key::Return);
        tap("Redeem", 0.5f);
    }
};

}  // namespace

TEST_F(PanelsTest, TheListTellsWhereRewardsWait) {
    open("ActivityMainUILayer");
    // Counted now and compared at the end, when one claimed reward must have taken exactly one
    // badge with it.
    const size_t badges = m_oRobot.all(picture(kBadge)).size();
    EXPECT_GT(badges, 0);
    EXPECT_GT(MenuEffects::sm_iActivityRewards, 0);
    EXPECT_FALSE(m_oRobot.sees("Begins in: 3 d")) << "it comes last";
    // Two long drags upwards bring the end of the list into view, where the activity that hasn't
    // begun stands.
    for (int i = 0; i < 2; ++i) m_oRobot.drag({384, 100}, {384, 900});
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Begins in: 3 d")) << m_oRobot.describeScreen();
    // Back to the top, because the row that is tapped next must be in sight.
    for (int i = 0; i < 2; ++i) m_oRobot.drag({384, 800}, {384, 100});
    m_oRobot.wait(1);
    tap("Show your strength and win the rewards of the week.", 0.5f);
    EXPECT_FALSE(m_oRobot.sees("Activities")) << "one panel at a time";
    // The list asks again after a claim. This count shows that a refused claim doesn't make it do
    // so.
    const auto asked = countRequests(&args::has_getactivity);
    m_oServer.refuse("weekRankingAward", 3);
    tap("Claim", 0.5f);
    tap(picture(kClose), 0.5f);
    EXPECT_EQ(countRequests(&args::has_getactivity), asked) << "nothing was claimed";
    m_oServer.mend("weekRankingAward");
    // Gives the news of the refusal time to go before the row is tapped again.
    m_oRobot.wait(3);
    tap("Show your strength and win the rewards of the week.", 0.5f);
    // What he has won flies home first.
    tap("Claim", 3);
    tap(picture(kClose), 0.5f);
    EXPECT_TRUE(m_oRobot.sees("Activities"));
    EXPECT_EQ(m_oRobot.all(picture(kBadge)).size(), badges - 1);
    tap(picture(kClose));
    EXPECT_FALSE(m_oRobot.sees("Activities"));
}

TEST_F(PanelsTest, TheListShowsOnlyWhatRuns) {
    // Three ids are told to run. The gift code's row appears and the month card's does not, so the
    // list follows the answer and not a fixed set.
    getActivity running;
    running.add_activity()->set_activityid(2);
    running.add_activity()->set_activityid(15);
    running.add_activity()->set_activityid(99);
    m_oServer.replace("getActivity", [&running](const args&) { return World::wrap(running); });
    Node* list = open("ActivityMainUILayer");
    EXPECT_TRUE(m_oRobot.sees("Exchange your gift code here."));
    EXPECT_FALSE(m_oRobot.sees("Diamonds every day for a whole month."));
    EXPECT_EQ(MenuEffects::sm_iActivityRewards, 0);
    closeScreen(list);
    // After a refusal the earlier answer must not linger: the row is gone, yet the list can still
    // be closed.
    m_oServer.refuse("getActivity", 29002);
    open("ActivityMainUILayer");
    EXPECT_FALSE(m_oRobot.sees("Exchange your gift code here."));
    tap(picture(kClose));
    EXPECT_FALSE(m_oRobot.sees("Activities"));
}

// Days left include today until today's payment is claimed. With 3 days to go that makes 4 before
// the claim and 3 after it, and on the last day 1 and then 0. A card that has run out shows 0 days
// as no line at all.
TEST_F(PanelsTest, AMonthCardPaysToItsLastDay) {
    struct Case {
        const char* name;
        /// From today to its last day.
        int days;
        bool isClaimed;
        /// 0 for none.
        int left;
        // The offer to renew is expected with 4 or 3 days left, not with 21 and not on the last
        // day.
        bool isWarned;
    };
    const Case cases[] = {
        {"a long time", 20, false, 21, false},     {"the last days", 3, false, 4, true},
        {"paid for today", 3, true, 3, true},      {"the last day", 0, false, 1, false},
        {"the last one, paid", 0, true, 0, false}, {"gone yesterday", -1, true, 0, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        const int64_t today = getStartOfGameDay(m_oWorld.now());
        getMoonCardInfo& card = *lord().state.mutable_getmooncardinfo();
        // One second into the last day. With days at 0 the card ends today, at -1 it ended
        // yesterday.
        card.set_pastduetime(today + c.days * kMillisOfDay + 1000);
        // The start of today already counts as claimed today, while a millisecond earlier belongs
        // to the day before.
        card.set_lastgettime(c.isClaimed ? today : today - 1);
        Node* panel = open("ActivityYueKaHuiKui");
        // A card that has run out has no stamp, even if it was claimed today.
        EXPECT_EQ(m_oRobot.sees(picture(kStamp)), c.isClaimed && c.days >= 0) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.sees(button("Claim")), !c.isClaimed);
        EXPECT_EQ(m_oRobot.sees(button("Buy diamonds")), c.days < 0);
        EXPECT_EQ(m_oRobot.sees(formatStr("Days left: %d", c.left)), c.left > 0);
        EXPECT_EQ(m_oRobot.sees(button("Renew $3.99")), c.isWarned);
        closeScreen(panel);
    }
}

TEST_F(PanelsTest, ACardIsPaidAnewAfterMidnight) {
    lord().getRole().set_haspreciouscard(true);
    Node* panel = open("ActivityZhiZunHuiKui");
    const int64_t diamonds = getMyRole()->getMoney();
    tap("Claim", 0.5f);
    // One second past the next midnight of the game: a day is added first, then the time is cut
    // back to the start of that day.
    m_oRobot.setMillis(getStartOfGameDay(m_oRobot.getMillis() + kMillisOfDay) + 1000);
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees(picture(kStamp))) << "until somebody asks again";
    closeScreen(panel);
    open("ActivityZhiZunHuiKui");
    tap("Claim", 0.5f);
    // Two claims bring 160 together, so the sum is short if either of them didn't count.
    EXPECT_EQ(getMyRole()->getMoney(), diamonds + 160);
    EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
}

TEST_F(PanelsTest, TheFirstRechargeBringsAHero) {
    registerShopScreens();
    addLord("Ann");
    // Ann starts without heroes, so the one found at the end must be the reward.
    logIn("Ann");
    open("ActivityShouChong");
    EXPECT_TRUE(m_oRobot.sees("Growth: 60")) << m_oRobot.describeScreen();
    tap(button("Buy diamonds"), 0.5f);
    // The payment is made in the world alone, while the shop covers the panel. The panel has to
    // learn of it on return.
    lord().getRole().set_rechargedmoney(60);
    tap("Back", 0.7f);
    const int64_t coins = getMyRole()->getCoin();
    tap(button("Claim"), kFlight);
    EXPECT_TRUE(m_oRobot.sees(picture(kStamp)));
    ASSERT_EQ(DataModel::sharedInstance()->getHeroArray().size(), 1);
    // The panel's 60 is the percentage above one: 1 + 60 / 100 = 1.6.
    EXPECT_EQ(DataModel::sharedInstance()->getHeroArray()[0]->getInitialGrowth(), 1.6f);
    EXPECT_EQ(getMyRole()->getCoin(), coins + 50'000);
}

TEST_F(PanelsTest, TheFirstRechargesCoinsAreToldAnew) {
    open("ActivityShouChong");
    getFirstRechargeInfo news;
    // Just the coins are set. The hero's fields are absent from the message and must not wipe out
    // what is known.
    news.set_awardcoin(77'777);
    m_oServer.replace("getFirstRechargeInfo", [&news](const args&) { return World::wrap(news); });
    // The new login makes the open panel ask again, and this time it gets the replaced answer.
    loseConnection();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(containing("77777"))) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Growth: 60")) << "what wasn't told stays";
}

TEST_F(PanelsTest, AHeroWhoIsAsGoodAtBothCountsAsDefender) {
    const auto setDefence = [](int defence) {
        database().execute(formatStr("UPDATE base_hero SET DfdInit=%d WHERE heroId=11019;", defence));
        database().beginEdition();
    };
    // Both values are read before the row is changed. The defence is needed again at the end.
    const int attack = rowsOf<BaseHero>().find(11019)->getAtkInit();
    const int defence = rowsOf<BaseHero>().find(11019)->getDfdInit();
    // With defence equal to attack the shield is expected, and one point less turns it into the
    // sword's side.
    for (const auto& [now, icon] : {std::pair{attack, "fangyu"}, {attack - 1, "gongji"}}) {
        setDefence(now);
        const Weak<Node> panel = open("ActivityShouChong");
        EXPECT_TRUE(m_oRobot.sees(picture(formatStr("SecondUIIcon/icon_%s.png", icon)))) << now;
        closeScreen(panel.get());
    }
    // The table is shared beyond this test, so the row gets its old value back.
    setDefence(defence);
}

TEST_F(PanelsTest, AHerosCardTurns) {
    open("ActivityShouChong");
    const Sight story = containing("Skills");
    // The first tap is on the front and the second on the back, so the card must turn both ways.
    for (const bool isTurned : {true, false}) {
        m_oRobot.tap(picture(isTurned ? "victory/hero_11019.png" : "SecondUIBG/tanchukuang04.png"));
        m_oRobot.wait(1.2f);
        EXPECT_EQ(m_oRobot.sees(story), isTurned) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.sees("Growth: 60"), !isTurned);
    }
}

TEST_F(PanelsTest, GiftCodesAreSentAsTheyAreTyped) {
    struct Case {
        const char* code;
        const char* told;
    };
    const Case cases[] = {
        {"", "Enter your gift code."},
        {"welcome", "There is no such gift code."},
        {"%s%d%n</T>", "There is no such gift code."},
    };
    open("ActivityLiBaoDuiHuan");
    constexpr float kKeyboard = 350;
    m_oRobot.showKeyboard(kKeyboard);
    // The height grows upwards, so the button must lie above the keyboard's 350.
    EXPECT_GT(middleOf(m_oRobot.see("Redeem")).y, kKeyboard);
    m_oRobot.hideKeyboard();
    for (const Case& c : cases) {
        SCOPED_TRACE(c.code);
        exchange(c.code);
        EXPECT_TRUE(m_oRobot.sees(c.told)) << m_oRobot.describeScreen();
        // The text stays after a refusal, so that the player can correct it.
        EXPECT_EQ(m_oRobot.see<EditBox>().getText(), c.code);
        m_oRobot.wait(3);
    }
    // Three codes were tried, but the empty one is answered on the spot and never sent.
    EXPECT_EQ(countRequests(&args::has_useactivationcode), 2);
    EXPECT_EQ(m_oServer.getRequests().back().useactivationcode().inputmeta(1), "%s%d%n</T>");
    exchange("HARVEST");
    EXPECT_TRUE(isInFlight());
    m_oRobot.wait(kFlight);
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "");
    // A success has emptied the field, and the same code is now told to be used.
    exchange("HARVEST");
    EXPECT_TRUE(m_oRobot.sees("This gift code has been used already."));
}

TEST_F(PanelsTest, TheContestCountsToItsTime) {
    getZhuHouInfo contest;
    contest.set_grain(8);
    contest.set_isopen(1);
    // In milliseconds: 3'725 seconds are 1 hour, 2 minutes and 5 seconds. After the second waited
    // below, 01:02:04 is left.
    contest.set_endtime(3'725'000);
    auto& plain = *contest.add_zhuhouinfo();
    plain.set_maptype(2);
    plain.set_allianceid(9001);
    plain.set_alliancename("Dawn Watch");
    plain.set_rolename("Osric");
    m_oServer.replace("getZhuHouInfo", [&contest](const args&) { return World::wrap(contest); });
    Node* panel = openScreen("ActivityZhuHouZhengXiong");
    m_oRobot.awaitReply();
    m_oRobot.wait(1.05f);
    EXPECT_TRUE(m_oRobot.sees("Ends in: 01:02:04")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Osric"));
    // One land was told with its lord, and four places remain without one.
    EXPECT_EQ(m_oRobot.all("--").size(), 4);
    // The program slept for an hour.
    m_oRobot.setMillis(m_oRobot.getMillis() + kHour);
    m_oRobot.wait(1);
    // The hour and another second have passed: 01:02:04 becomes 00:02:03. The countdown follows
    // the clock and not the number of its ticks.
    EXPECT_TRUE(m_oRobot.sees("Ends in: 00:02:03")) << m_oRobot.describeScreen();
    m_oRobot.setMillis(m_oRobot.getMillis() + kHour);
    m_oRobot.wait(2);
    // The second hour is longer than what was left, so the countdown must stop at zero and not go
    // below.
    EXPECT_TRUE(m_oRobot.sees("Ends in: 00:00:00")) << m_oRobot.describeScreen();
    closeScreen(panel);
    m_oServer.refuse("getZhuHouInfo", 29002);
    open("ActivityZhuHouZhengXiong");
    // The lords come from the earlier answer. The end of the contest isn't taken from it, so no
    // countdown appears.
    EXPECT_TRUE(m_oRobot.sees("Osric")) << "as far as it is known";
    EXPECT_FALSE(m_oRobot.sees(containing("Ends in")));
}

TEST_F(PanelsTest, TheWeekRewardsTheBestOnce) {
    getWeekRanking week;
    week.set_nowrankingnum(3);
    week.set_countdowntime(59'999);
    week.set_status(1);
    // Out of order on purpose of the check below, and in three forms: a range, a range of one and
    // a single number.
    for (const char* ranking : {"4-10", "2-2", "1-1", "7"}) {
        auto& band = *week.add_rankingawardinfo();
        band.set_ranking(ranking);
        band.set_soulpiecenum(100);
        band.set_exploit(200);
        for (const int prop : {15015, 15016}) {
            band.add_awardprop()->set_propid(prop);
            // Goes to the prop added in the line above, which is the last one.
            band.mutable_awardprop()->rbegin()->set_propnum(3);
        }
    }
    m_oServer.replace("getWeekRanking", [&week](const args&) { return World::wrap(week); });
    Node* panel = open("ActivityMeiZhouPaiHang");
    const Sight first = picture("SecondUIIcon/icon_paiming01.png");
    for (const Sight& rank : {first, picture("SecondUIIcon/icon_paiming02.png"), Sight("4-10"), Sight("7")}) {
        EXPECT_TRUE(m_oRobot.sees(rank)) << m_oRobot.describeScreen();
    }
    EXPECT_GT(middleOf(m_oRobot.see(first)).y, middleOf(m_oRobot.see("4-10")).y);
    // Each band has soul pieces, exploit and two props, four things for three places. One prop per
    // row is left out, so four rows show "× 3" four times instead of eight.
    EXPECT_EQ(m_oRobot.all("× 3").size(), 4) << "a row has room for three things";
    // While a reward waits, its button is shown in place of the countdown.
    EXPECT_FALSE(m_oRobot.sees("Ends in:"));
    tap("Claim", kFlight);
    EXPECT_TRUE(m_oRobot.sees("Ends in:")) << m_oRobot.describeScreen();
    closeScreen(panel);
    week.set_nowrankingnum(150);
    panel = openScreen("ActivityMeiZhouPaiHang");
    m_oRobot.awaitReply();
    m_oRobot.wait(1.05f);
    // Of 59'999 milliseconds a second has passed, which leaves 58 whole seconds.
    EXPECT_TRUE(m_oRobot.sees("00:00:58")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Claim")) << "too far behind";
    m_oRobot.wait(60);
    EXPECT_FALSE(m_oRobot.sees("Ends in:"));
    closeScreen(panel);
    // A rank of 0 stands for no rank, and the bands are still listed.
    week.set_nowrankingnum(0);
    for (const char* screen : {"ActivityMeiZhouPaiHang", "ActivityDianFengZhiCheng"}) {
        SCOPED_TRACE(screen);
        panel = open(screen);
        EXPECT_TRUE(m_oRobot.sees("No rank yet"));
        EXPECT_TRUE(m_oRobot.sees("4-10"));
        EXPECT_FALSE(m_oRobot.sees("Claim"));
        closeScreen(panel);
    }
}
