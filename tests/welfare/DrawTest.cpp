/*
 * Plays the treasure wheel through a robot that taps the screen, against a test server that can be
 * told to delay, refuse, replace or cut off its answers. A test sets the lord's diamonds and
 * counters in the server's record, opens the screen and draws by button, or calls TreasureDraw
 * directly. The outcome is read from the wheel's light, from the request the server heard, or with
 * expectSameLord(), which compares client and server. Changes to the record have to come before
 * the connection is dropped, because the client takes them over when it connects again.
 */
#include "model/shop/TreasureDraw.h"
#include "model/shop/Wishes.h"
#include "net/Notices.h"
#include "tests/Everywhere.h"
#include "tests/welfare/WelfareScreenTest.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "welfare/RewardLayer.h"
#include "welfare/TreasureWheel.h"

namespace {

class DrawTest : public WelfareScreenTest {
protected:
    void SetUp() override {
        WelfareScreenTest::SetUp();
        // The day's free draws are over unless a test wants some.
        drawFreeOnes(0);
    }
    // Counter 5 holds the free draws that are left, whereas counters 8 and 9 in TheDayHasItsLimits
    // hold draws already made. The time is set with the count so that the count belongs to today.
    // Losing the connection comes last, which also carries over whatever a test changed in the
    // record just before.
    void drawFreeOnes(int left) {
        auto& free = lord().getCounter(5);
        free.set_remaincount(left);
        free.set_lasttime(m_oRobot.getMillis());
        loseConnection();
    }
    Node* open(const char* tab = nullptr) {
        Node* screen = openScreen("RewardLayer");
        m_oRobot.awaitReply();
        if (tab != nullptr) tap(tab);
        return screen;
    }
    static TreasureDraw& draws() { return *TreasureDraw::sharedInstance(); }
    TreasureWheel& wheel() { return m_oRobot.see<TreasureWheel>(); }
    // Reads the third operand of the newest request, so it must be called right after the draw:
    // another message sent since would be read in its place. The tests expect "0" for a free draw,
    // "2" for an earned one and "1" for a paid one.
    std::string getPayment() const { return m_oServer.getRequests().back().lottery().inputmeta(2); }
    /// The server says that this has won, whatever the world draws.
    void replace(const lottery& drawn) {
        // The handler keeps its own copy of the answer, since it runs after the caller's variable
        // may be gone. It stays in force for later draws until mend("lottery").
        m_oServer.replace("lottery", [drawn](const args&) { return World::wrap(drawn); });
    }
};

}  // namespace

TEST_F(DrawTest, AThousandDrawsAreInTheBagOnce) {
    open();
    int drawn = 0;
    for (int i = 0; drawn < 1000; ++i) {
        // A new day every 20 rounds renews the daily limits, which a thousand draws would soon use
        // up.
        if (i % 20 == 0) passMidnight();
        own({.diamonds = 1000});
        const Pool pool = i % 3 == 0 ? Pool::Kingdom : Pool::Folk;
        // Every fifth round wants ten draws, but makes a single one when the pool has fewer than
        // ten left.
        const bool isTen = i % 5 == 4 && draws().getDrawsLeft(pool) >= 10;
        const char* message = isTen ? "tensLottery" : "lottery";
        // Rounds 0, 17, 34 and so on lose the connection after the draw is sent. Round 17 is a
        // single draw and round 34 can be a ten (34 % 5 = 4), so both messages can be hit.
        if (i % 17 == 0) m_oServer.hangUpAfter(message);
        isTen ? draws().drawTen(pool, {}) : draws().drawOne(pool, {});
        m_oRobot.awaitReply();
        if (i % 17 == 0) {
            m_oServer.mend(message);
            m_oRobot.wait(0.5f);
            m_oRobot.awaitReply();
        }
        // A draw whose answer was lost counts like the others: it must have taken effect exactly
        // once, and the comparison below shows whether it did.
        drawn += isTen ? 10 : 1;
        expectSameLord();
        // Stops at the first difference, because later rounds would repeat it and hide the draw
        // that caused it.
        ASSERT_FALSE(HasFailure()) << "draw " << drawn << ", the " << i << "th";
    }
    EXPECT_GT(getMyRole()->getCurrFolkLotCosts() + getMyRole()->getCurrKindomLotCosts(), 0);
}

TEST_F(DrawTest, TheWheelStopsOnWhatWasWon) {
    open();
    // Prize ids begin at 1 and cells at 0, so id 16 has to end on cell 15.
    for (const int id : {1, 16, 6, 11}) {
        SCOPED_TRACE(id);
        own({.diamonds = 100});
        lottery drawn;
        drawn.set_lotteryid(id);
        replace(drawn);
        tap("One draw");
        // A tap on the other tab in the middle of a draw must neither take the button away nor
        // change where the light ends.
        m_oRobot.tap("Kingdom");
        EXPECT_TRUE(m_oRobot.sees("One draw"));
        ASSERT_TRUE(m_oRobot.until([&] { return !isMomentShown() && !wheel().isTurning(); }));
        EXPECT_EQ(wheel().getLitCell(), id - 1);
    }
}

TEST_F(DrawTest, TheWheelStandsStillForAMainPrize) {
    open();
    own({.diamonds = 100});
    // With this flag off, ten draws start at once, without the question that
    // TenDrawsAreConfirmedUntilThePlayerKnows answers.
    draws().setTenFlok(false);
    const Reward finest = draws().listFinest(Pool::Folk).front();
    int main = 0;
    while (draws().getPrize(Pool::Folk, main) != finest) ++main;
    tensLottery drawn;
    // The main prize comes second of three, so there is one draw before the announcement and one
    // still to be shown after it.
    for (const int cell : {1, main, 3}) drawn.add_lotteryids(cell + 1);
    m_oServer.replace("tensLottery", [drawn](const args&) { return World::wrap(drawn); });
    tap("Ten draws");
    ASSERT_TRUE(m_oRobot.until([] { return isMomentShown(); }));
    m_oRobot.wait(0.8f);
    EXPECT_TRUE(m_oRobot.sees("Main prize"));
    if (std::getenv("PICTURES")) m_oRobot.save(std::string(std::getenv("PICTURES")) + "/main_prize.png");
    ASSERT_TRUE(m_oRobot.until([] { return !isMomentShown(); }));
    EXPECT_TRUE(wheel().isTurning()) << "the others follow";
    ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees("The reward is yours!"); }));
}

TEST_F(DrawTest, TheLightRunsFromTheTouchUntilTheAnswerComes) {
    open();
    own({.diamonds = 100});
    m_oServer.delay("lottery", 3000);
    // Taken before the tap, because the light must have moved within 0.05 seconds, long before the
    // answer.
    const int start = wheel().getLitCell();
    m_oRobot.tap("One draw");
    m_oRobot.wait(0.05f);
    EXPECT_NE(wheel().getLitCell(), start);
    m_oRobot.wait(2);
    // About two of the three seconds of delay have passed. A touch stops the wheel once the prize
    // is known, but here there is nothing yet to stop on.
    m_oRobot.tap(wheel());
    EXPECT_TRUE(wheel().isTurning()) << "nobody knows yet what was won";
    m_oRobot.awaitReply();
    ASSERT_TRUE(m_oRobot.until([&] { return !wheel().isTurning(); }));
    expectSameLord();
}

TEST_F(DrawTest, ATouchStopsTheWheelOnWhatWasWon) {
    open();
    own({.diamonds = 100});
    lottery drawn;
    drawn.set_lotteryid(11);
    replace(drawn);
    tap("One draw");
    m_oRobot.wait(0.9f);
    // Read when the first draw is already paid for, so the next tap can be shown to cost nothing:
    // it ends the turning and starts no new draw.
    const int money = getMyRole()->getMoney();
    m_oRobot.tap("One draw");
    EXPECT_EQ(wheel().getLitCell(), 10);
    EXPECT_FALSE(wheel().isTurning()) << "what he has won lies there";
    EXPECT_EQ(getMyRole()->getMoney(), money) << "he has paid once";
    tap("One draw");
    EXPECT_TRUE(wheel().isTurning());
    EXPECT_LT(getMyRole()->getMoney(), money);
    // The light slows down, and has passed the place for the last time.
    m_oRobot.wait(1.8f);
    // The replaced answer still names prize 11, so the second draw is also bound for cell 10.
    // Reaching that cell after the slowdown means that the light has arrived.
    ASSERT_TRUE(m_oRobot.until([&] { return wheel().getLitCell() == 10; }));
    m_oRobot.wait(0.2f);
    const int left = getMyRole()->getMoney();
    tap("One draw");
    EXPECT_LT(getMyRole()->getMoney(), left) << "the prize is on its way: the next draw begins with the same tap";
}

TEST_F(DrawTest, ATouchShowsAllOfTenDrawsAtOnce) {
    open();
    own({.diamonds = 100});
    draws().setTenFlok(false);
    tap("Ten draws");
    m_oRobot.wait(0.9f);
    m_oRobot.tap(wheel());
    EXPECT_FALSE(wheel().isTurning());
    EXPECT_TRUE(m_oRobot.sees("Ten draws"));
    expectSameLord();
}

TEST_F(DrawTest, WhoLeavesInTheMiddleHasWhatHeWon) {
    Node* screen = open();
    own({.diamonds = 100});
    tap("One draw");
    EXPECT_TRUE(wheel().isTurning());
    closeScreen(screen);
    expectSameLord();
    EXPECT_LT(getMyRole()->getMoney(), 100 + 30);
}

TEST_F(DrawTest, DrawsAreFreeThenEarnedThenPaid) {
    struct Case {
        int free, spent, diamonds;
        const char* button;
        /// Empty when nothing is sent.
        std::string payment;
    };
    // The free draw goes first, even when 600 has been spent. With none left, 600 spent earns a
    // draw and 499 does not. An earned draw still needs 5 diamonds in hand: with 4 the button
    // reads the same, but nothing is sent.
    const Case cases[] = {{2, 600, 0, "Draw free", "0"},
                          {0, 600, 5, "Draw free", "2"},
                          {0, 600, 4, "Draw free", ""},
                          {0, 499, 5, "One draw", "1"},
                          {0, 499, 4, "One draw", ""}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.button + std::to_string(c.diamonds));
        own({.diamonds = c.diamonds});
        // Set before drawFreeOnes(), whose new connection brings both changes to the client.
        lord().getRole().set_currfolklotcosts(c.spent);
        drawFreeOnes(c.free);
        Node* screen = open();
        const size_t heard = m_oServer.getHeardCount();
        tap(c.button);
        if (c.payment.empty()) {
            EXPECT_EQ(m_oServer.getHeardCount(), heard);
            EXPECT_TRUE(m_oRobot.sees("You don't have enough diamonds. Buy some now?"));
            tap("Close");
        } else {
            EXPECT_EQ(getPayment(), c.payment);
        }
        closeScreen(screen);
        expectSameLord();
    }
}

TEST_F(DrawTest, ANewDayBringsFreeDrawsWhileThePlayerLooksOn) {
    open();
    EXPECT_TRUE(m_oRobot.sees("One draw"));
    passMidnight();
    tap("Draw free");
    EXPECT_EQ(getPayment(), "0");
    expectSameLord();
}

TEST_F(DrawTest, WhereADrawWasFreeThePlayerIsAskedOnceBeforeHePays) {
    own({.diamonds = 100});
    drawFreeOnes(1);
    open();
    const auto draw = [this](const char* button) {
        // Lets the last draw run out, since a tap while the wheel turns would only stop it.
        m_oRobot.wait(3);
        tap(button);
    };
    draw("Draw free");
    const int money = getMyRole()->getMoney();
    // This tap only brings up the question, so the money stays the same until OK. The next paid
    // draw starts without asking.
    draw("One draw");
    EXPECT_EQ(getMyRole()->getMoney(), money);
    tap("OK");
    EXPECT_EQ(getPayment(), "1");
    draw("One draw");
    EXPECT_TRUE(wheel().isTurning());
    EXPECT_LT(getMyRole()->getMoney(), money);
}

TEST_F(DrawTest, TheDayHasItsLimits) {
    own({.diamonds = 1000});
    // Maren may pay for 30 draws a day from the folk, and for 16 from the kingdom.
    struct Case {
        const char* tab;
        int counter, drawn;
        const char* button;
        bool isAllowed;
        const char* lack;
    };
    // Here the counter holds draws made: 30 - 21 leaves 9 from the folk, too few for ten, while 29
    // leaves one that can still be drawn.
    constexpr Case kCases[] = {{"Folk", 8, 30, "One draw", false, "None left today"},
                               {"Folk", 8, 21, "Ten draws", false, "Attempts left today: 9"},
                               {"Folk", 8, 29, "One draw", true, "None left today"},
                               {"Kingdom", 9, 14, "One draw", true, "None left today"},
                               {"Kingdom", 9, 15, "One draw", false, "None left today"},
                               {"Kingdom", 9, 7, "Ten draws", false, "Attempts left today: 9"}};
    for (const Case& c : kCases) {
        SCOPED_TRACE(std::string(c.tab) + c.button + std::to_string(c.drawn));
        auto& counter = lord().getCounter(c.counter);
        counter.set_remaincount(c.drawn);
        counter.set_lasttime(m_oRobot.getMillis());
        loseConnection();
        Node* screen = open(c.tab);
        // The label's parent is the button itself. Its picture turns grey when the limit is
        // reached, yet it still takes the tap and answers with a notice.
        const auto& button = dynamic_cast<const MenuItem&>(*m_oRobot.see(c.button).getParent());
        EXPECT_EQ(dynamic_cast<const Sprite&>(*button.getNormal()).isGrey(), !c.isAllowed);
        EXPECT_EQ(m_oRobot.sees(c.lack), !c.isAllowed) << m_oRobot.describeScreen();
        tap(c.button);
        EXPECT_EQ(m_oRobot.sees("You have no draws left today."), !c.isAllowed) << m_oRobot.describeScreen();
        EXPECT_EQ(wheel().isTurning(), c.isAllowed);
        closeScreen(screen);
        // Lets the notice or the running draw end, so that it isn't mistaken for part of the next
        // case.
        m_oRobot.wait(5);
    }
}

TEST_F(DrawTest, WhatWasSaidOnATabEndsWithIt) {
    open();
    showWarning("No draws here.");
    m_oRobot.wait(1);
    tap("Kingdom");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("No draws here."));
}

TEST_F(DrawTest, WhatCantBeHadIsntOffered) {
    lord().getRole().set_viplevel(0);
    // Already so since SetUp(), but the new connection is needed to bring the VIP level to the
    // client.
    drawFreeOnes(0);
    open();
    EXPECT_TRUE(m_oRobot.sees("New free draws in:"));
    for (const char* button : {"One draw", "Ten draws", "Kingdom"}) EXPECT_FALSE(m_oRobot.sees(button)) << button;
    passMidnight();
    tap("Draw free");
    EXPECT_EQ(getPayment(), "0");
}

TEST_F(DrawTest, TenDrawsAreConfirmedUntilThePlayerKnows) {
    own({.diamonds = 1000});
    Node* screen = open();
    tap("Ten draws");
    EXPECT_NE(m_oRobot.find<DialogBoxLayer>(), nullptr);
    // This tap before Confirm is what turns the question off for the second round.
    tap(picture("SecondUIBtn/duoxuananniun02.png"));
    tap("Confirm");
    ASSERT_TRUE(wheel().isTurning()) << m_oRobot.describeScreen();
    ASSERT_TRUE(m_oRobot.until([this] { return !wheel().isTurning(); }, 20));
    tap("Ten draws");
    EXPECT_TRUE(wheel().isTurning()) << m_oRobot.describeScreen();
    closeScreen(screen);
    expectSameLord();
}

TEST_F(DrawTest, AfterARefusalThePlayerCanTryAgain) {
    own({.diamonds = 1000});
    open();
    for (const int status : {11001, 10032, 19003}) {
        m_oServer.refuse("lottery", status);
        tap("One draw");
        EXPECT_FALSE(wheel().isTurning());
        m_oRobot.wait(3);
    }
    // The wheel has no such prize: it is paid for all the same.
    lottery strange;
    strange.set_lotteryid(17);
    replace(strange);
    tap("One draw");
    EXPECT_FALSE(wheel().isTurning());
    // One draw costs 5, so 1000 - 5 also shows that the three refusals took nothing.
    EXPECT_EQ(getMyRole()->getMoney(), 995);
    getMyRole()->setMoney(1000);
    m_oServer.mend("lottery");
    tap("One draw");
    EXPECT_TRUE(wheel().isTurning());
}

TEST_F(DrawTest, ARefusalHidesTheFreeDrawsUntilTheScreenCloses) {
    drawFreeOnes(2);
    Node* screen = open();
    m_oServer.refuse("lottery", 11001);
    tap("Draw free");
    // The record still has two free draws, but after the refusal the button offers a paid one.
    // Opening the screen anew brings the free ones back.
    EXPECT_TRUE(m_oRobot.sees("One draw")) << m_oRobot.describeScreen();
    closeScreen(screen);
    open();
    EXPECT_TRUE(m_oRobot.sees("Draw free")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Ten draws")) << "nobody pays while draws are free";
    drawFreeOnes(0);
    own({.diamonds = 1000});
    draws().setTenFlok(false);
    m_oServer.refuse("tensLottery", 11001);
    m_oRobot.wait(3);
    tap("Ten draws");
    EXPECT_TRUE(m_oRobot.sees("No attempts left today."));
}

/// The world counts them on the day before.
TEST_F(DrawTest, WhatWasDoneBeforeMidnightCountsOnThatDay) {
    own({.diamonds = 1000});
    open();
    // Two seconds before the next day begins. Answers delayed by five seconds then arrive about
    // three seconds into the new day, though the requests were made on the old one.
    m_oRobot.setMillis(getStartOfGameDay(m_oRobot.getMillis() + kMillisOfDay) - 2000);
    m_oRobot.wait(0.1f);
    for (const char* message : {"lottery", "tensLottery", "makeAWish"}) m_oServer.delay(message, 5000);
    draws().drawOne(Pool::Folk, {});
    draws().drawTen(Pool::Kingdom, {});
    makeWish(Wish::Soul, {});
    m_oRobot.wait(8);
    m_oRobot.awaitReply();
    expectSameLord();
    // The draws made before midnight must not lower what the new day allows.
    EXPECT_EQ(draws().getDrawsLeft(Pool::Folk), draws().getMostDraws(Pool::Folk));
    EXPECT_EQ(draws().getDrawsLeft(Pool::Kingdom), draws().getMostDraws(Pool::Kingdom));
    EXPECT_EQ(draws().getDailyDraws(Pool::Folk), 5);
    EXPECT_EQ(CoolingManager::sharedInstance()->getFreeWishCount(), 5);
}

TEST_F(DrawTest, AnIncompleteListIsAskedForAgain) {
    getLotteryConfigInfo few;
    // One prize for the folk and none for the kingdom: such a list must not be kept as known, or
    // the wheel would never be asked for again.
    few.add_folklotteryprop()->set_itemid(15000);
    m_oServer.replace("getLotteryConfigInfo", [few](const args&) { return World::wrap(few); });
    closeScreen(open("Kingdom"));
    EXPECT_FALSE(draws().isKnown());
    m_oServer.mend("getLotteryConfigInfo");
    open("Kingdom");
    EXPECT_TRUE(m_oRobot.sees("One draw"));
}

TEST_F(DrawTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "draw-folk", [this] { return open(); });
    everywhere(m_oRobot, "draw-kingdom", [this] {
        Node* screen = open();
        // The tab is chosen by number, so this doesn't depend on the text of its label.
        dynamic_cast<TabbedScreen*>(screen)->showTab(1);
        return screen;
    });
    lord().getCounter(8).set_remaincount(30);
    lord().getCounter(8).set_lasttime(m_oRobot.getMillis());
    loseConnection();
    everywhere(m_oRobot, "draw-none", [this] { return open(); });
    drawFreeOnes(7);
    everywhere(m_oRobot, "draw-free", [this] { return open(); });
    lord().getRole().set_viplevel(0);
    drawFreeOnes(0);
    everywhere(m_oRobot, "draw-waits", [this] { return open(); });
}
