/*
 * Fills in the form for selling and buying resources and checks its limits, its sums and what a
 * trade does to the goods. The market is open with 5000 of both resources and 2000 coins when a
 * test begins; openForm() goes through the tabs to a row's button, type() fills a box, and
 * confirm() sends the form. The later tests refuse, delay or cut off the server's answer and
 * require that the trade is booked once. Amounts in one test build on those before, so its steps
 * cannot be reordered.
 */
#include "market/ResourceSellLayer.h"

#include "engine/controls/MenuItem.h"
#include "engine/controls/Slider.h"
#include "engine/views/TableCell.h"
#include "market/MarketMainLayer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "tests/Guided.h"
#include "tests/market/MarketTest.h"

namespace {

class ResourceSellLayerTest : public MarketTest {
protected:
    void SetUp() override {
        MarketTest::SetUp();
        own({.grain = 5000, .iron = 5000, .coins = 2000});
        open();
    }
    /// By its tabs, and a button of the page that is open then.
    void openForm(const std::vector<const char*>& tabs, const char* button, RsType type = RsType::Grain) {
        for (const char* tab : tabs) tap(tab);
        // The search is kept to the table's cells, since a tab can bear the same caption as the
        // button, as "Sell" does. The resource's number serves as the row's index, so the rows
        // have to follow the order of RsType; at() throws when there are too few.
        m_oRobot.tap(*m_oRobot.all(Sight(button).in(a<TableCell>())).at(static_cast<size_t>(type)));
        m_oRobot.wait(0.5f);
    }
    /// Into the box for the amount, or for the price.
    void type(size_t box, const std::string& text) {
        // Box 0 holds the amount and box 1 the price. The old text is deleted first, or the new
        // digits would be added to it, and Return ends the input before the result is read.
        auto& edit = dynamic_cast<EditBox&>(*m_oRobot.all(a<EditBox>()).at(box));
        m_oRobot.tap(edit);
        while (!edit.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    std::string read(size_t box) const { return dynamic_cast<EditBox&>(*m_oRobot.all(a<EditBox>()).at(box)).getText(); }
    bool isOpen() const { return m_oRobot.sees(a<ResourceSellLayer>()); }
    // Looked for inside the form, because the rows behind it have buttons with the same caption.
    void confirm(const char* button) { tap(Sight(button).in(a<ResourceSellLayer>())); }
};

}  // namespace

TEST_F(ResourceSellLayerTest, AmountsAndPricesStayWithinTheirLimits) {
    openForm({"Sell"}, "Sell");
    struct Case {
        const char* amount;
        const char* price;
        const char* amountShown;
        const char* priceShown;
        const char* total;
    };
    // An amount of 5 is raised to 10 and a price of 7 cut to 5.0, which makes 50; 99999 is cut to
    // the 5000 he owns, and price 0 raised to 0.5. 15 at 0.5 is 7.5 and shown as 7. As floats 2.3
    // and 0.7 lie a little below their decimal values, so 30 times either, cut down in double
    // precision, would give 68 and 20 instead of 69 and 21.
    constexpr Case kCases[] = {
        {"5", "7", "10", "5.0", "50"},      {"99999", "0", "5000", "0.5", "2500"}, {"15", "0.5", "15", "0.5", "7"},
        {"0030", "2.3", "30", "2.3", "69"}, {"30", "0.7", "30", "0.7", "21"},
    };
    // Fields go on yielding while the form opens; setting the goods again keeps the upper limit at
    // exactly 5000.
    own({.grain = 5000, .iron = 5000, .coins = 2000});
    for (const Case& one : kCases) {
        type(0, one.amount);
        type(1, one.price);
        EXPECT_EQ(read(0), one.amountShown);
        EXPECT_EQ(read(1), one.priceShown);
        EXPECT_TRUE(m_oRobot.sees(one.total)) << one.total << "\n" << m_oRobot.describeScreen();
    }
}

TEST_F(ResourceSellLayerTest, OneTapAsksWhatOthersAsk) {
    offerOnly(RsType::Grain, 333, 1.5f);
    openForm({"Sell"}, "Sell");
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Others ask 1.5"); })) << m_oRobot.describeScreen();
    tap("Others ask 1.5");
    // The tap fills in the price alone; the amount is typed afterwards, and 30 at 1.5 make 45.
    EXPECT_EQ(read(1), "1.5");
    type(0, "30");
    EXPECT_TRUE(m_oRobot.sees("45")) << m_oRobot.describeScreen();
}

TEST_F(ResourceSellLayerTest, ThePanOnWhichMoreLiesHangsLower) {
    openForm({"Sell"}, "Sell");
    const Node& given = m_oRobot.await(picture("scales/grain.png"));
    const Node& gained = m_oRobot.await(picture("scales/coins.png"));
    // At 0.5 the grain outweighs the coins paid for it, at 5 the coins outweigh the grain. A
    // smaller y is lower on the screen, and the second of waiting lets the pans come to rest.
    type(1, "0.5");
    m_oRobot.wait(1);
    EXPECT_LT(given.getPosition().y, gained.getPosition().y);
    type(1, "5");
    m_oRobot.wait(1);
    EXPECT_GT(given.getPosition().y, gained.getPosition().y);
}

TEST_F(ResourceSellLayerTest, LittleThatIsLeftOfTheDayCannotBeTraded) {
    const int limit = getDailyLimit(MarketTrade::SellToPlayers, 18);
    // Only 8 may still be traded today, less than the smallest amount of 10. The box keeps its 10
    // and the form stays open without sending a request, even after a tap on the slider.
    ResourceTradeMgr::sharedInstance()->setRightDayPlayerTradeSum(limit - 8);
    openForm({"Sell"}, "Sell");
    EXPECT_TRUE(m_oRobot.sees("/ 8"));
    m_oRobot.tap(a<Slider>());
    confirm("Sell");
    EXPECT_EQ(read(0), "10");
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(countRequests(&args::has_resourcesell), 0);
}

TEST_F(ResourceSellLayerTest, ANewDayBringsANewAllowance) {
    const int limit = getDailyLimit(MarketTrade::BuyOnBlackMarket, 18);
    // With the whole limit used up, its number stands once on the page, as today's trade. A day
    // later it stands there twice, as what is left for grain and for iron.
    ResourceTradeMgr::sharedInstance()->setRightDayBlackTradeSum(limit);
    tap("Black market");
    const auto countShown = [&] { return m_oRobot.all(std::to_string(limit)).size(); };
    EXPECT_EQ(countShown(), 1U) << "so much was bought today";
    m_oRobot.setMillis(m_oRobot.getMillis() + kMillisOfDay);
    m_oRobot.wait(2);
    EXPECT_EQ(countShown(), 2U) << "so much grain or iron can be bought";
}

TEST_F(ResourceSellLayerTest, EachTradeTakesAndBringsWhatTheFormSays) {
    openForm({"Sell"}, "Sell", RsType::Iron);
    type(0, "100");
    type(1, "2.3");
    confirm("Sell");
    EXPECT_FALSE(isOpen());
    // An offer takes the 100 iron at once, but the coins stay at 2000 until somebody buys.
    expectOwned(5000, 4900, 2000);
    EXPECT_EQ(lord().state.getmyorders().myordersinfo(0).unitprice(), 2.3f);
    EXPECT_TRUE(m_oRobot.sees("Waits for a buyer")) << "he sees where his offer is";

    openForm({"Black market"}, "Buy");
    type(0, "101");
    confirm("Buy");
    // 101 grain cost 5 coins apiece, so 2000 falls by 505 to 1495. The 300 asked for next would
    // cost 1500, just 5 more than he has.
    expectOwned(5101, 4900, 1495);
    EXPECT_EQ(getTradedToday(MarketTrade::BuyOnBlackMarket), 101);
    openForm({}, "Buy");
    type(0, "300");
    confirm("Buy");
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("You don't have enough coins."); }))
        << "once he has seen what he bought before";
    closeScreen(m_oRobot.find<ResourceSellLayer>());

    // Opened from the black market's page, this sale pays at once and no price is typed: 15 iron
    // bring 7 coins, and 1495 becomes 1502.
    openForm({"Sell"}, "Sell", RsType::Iron);
    type(0, "15");
    confirm("Sell");
    expectOwned(5101, 4885, 1502);
}

TEST_F(ResourceSellLayerTest, AnswersCountHoweverTheyCome) {
    m_oServer.refuse("resourceSell", 29021);
    openForm({"Sell"}, "Sell");
    type(0, "10");
    confirm("Sell");
    EXPECT_TRUE(m_oRobot.sees("That is more than your market may trade today."));
    EXPECT_TRUE(isOpen());
    expectOwned(5000, 5000, 2000);

    m_oServer.mend("resourceSell");
    m_oServer.delay("resourceSell", 3000);
    m_oRobot.tap(Sight("Sell").in(a<ResourceSellLayer>()));
    // The form is gone before the delayed answer comes. The 10 grain must be booked all the same,
    // which shows that the booking does not hang on the form.
    closeScreen(m_oRobot.find<ResourceSellLayer>());
    m_oRobot.awaitReply();
    expectOwned(4990, 5000, 2000);

    m_oServer.hangUpAfter("resourceSell");
    openForm({}, "Sell");
    type(0, "3000");
    m_oRobot.tap(Sight("Sell").in(a<ResourceSellLayer>()));
    // 4990 less 3000 leaves 1990, so falling under 3000 tells that the trade was booked although
    // its answer was cut off.
    ASSERT_TRUE(m_oRobot.until([] { return getMyCity()->getTotalGrain() < 3000; }));
    expectOwned(1990, 5000, 2000);
    EXPECT_FALSE(isOpen()) << "it would sell as much again";
}

TEST_F(ResourceSellLayerTest, AMissionLeadsToItsTrade) {
    struct Case {
        int mission;
        std::vector<const char*> way;
        const char* button;
    };
    becomeYoung(kLastPointedLevel);
    callGuide();
    const Case cases[] = {{17053, {"Sell"}, "Sell"}, {17054, {"Black market"}, "Buy"}};
    for (const Case& one : cases) {
        // The market is closed and opened again with the mission already set, so that its pages
        // are built with that mission in force.
        closeScreen(m_oRobot.find<MarketMainLayer>());
        Mission::setMissionPrimary({.id = one.mission});
        MissionManager::sharedInstance()->changeMission(one.mission);
        open();
        const auto isShown = [&](const char* button) {
            // The caption is found first, but the pointer is set on the button around it, hence
            // the look at the parent.
            return std::ranges::any_of(m_oRobot.all(Sight(button).in(a<MenuItem>())), [this](const Node* caption) {
                return isPointedAt(m_oRobot, *caption->getParent());
            });
        };
        EXPECT_TRUE(isShown(one.way[0]));
        openForm(one.way, one.button);
        // Who has traded before is shown it again only when he hesitates.
        m_oRobot.wait(8);
        EXPECT_TRUE(isShown(one.button));
        confirm(one.button);
        EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Finished);
    }
}
