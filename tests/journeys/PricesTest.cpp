/*
 * Buys things as a player would and compares what leaves the purse with the prices written here.
 * Most tests list Payment entries, and expectPrices() runs them in order: fill the purse, ask,
 * look for the price on the screen, agree, compare. The purse is read twice, from the world's
 * records through lord() and from the client's model through getMyRole() and getMyCity(), and both
 * must have lost the same. Changes to the world's records are followed by logIn(), which brings
 * them to the client. Draws have a loop of their own.
 */
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "engine/views/TableCell.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "map/CityMoveOffer.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "research/TechUpgardeLayer.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/subjects.h"
#include "shell/AppLauncher.h"
#include "shop/PropertyUseLayer.h"
#include "soldiers/SoldierItemLayer.h"
#include "soldiers/TreatAllLayer.h"
#include "soldiers/TreatLayer.h"
#include "tests/DemoPlayer.h"

namespace {

// Serves as a price and as the contents of a purse. What is left out is 0, so a price of 147
// diamonds also says that coins and exploit must stay untouched.
struct Price {
    int grain = 0;
    int iron = 0;
    int64_t coins = 0;
    int diamonds = 0;
    int64_t exploit = 0;
};

// One purchase, in the order of its fields: he owns this, asks, is shown these sights, agrees, and
// has paid the price. An entry that sets owned to {.diamonds = 5000} has 0 of all else, so
// diamonds have to stand in.
struct Payment {
    const char* what;
    /// More than enough, but for what diamonds are to stand in for.
    Price owned = {500'000, 500'000, 5'000'000, 5000, 50'000};
    /// Until he is asked for the price.
    std::function<void()> ask;
    std::vector<Sight> shown;
    std::function<void()> agree;
    Price price;
};

/// Client and world share some rules, and agree on a wrong price, too. So prices are written out here, reckoned by hand
/// from the tables.
class PricesTest : public DemoPlayer {
protected:
    static constexpr int kFreeDraws = 5;

    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        // Has to come after registerScreens(), whose own entry for this name it replaces.
        registerScreen<BareRoot>("InnerCityLayer");
        // The news would lie over all else.
        registerScreen("SysNoticeBoardLayer", nullptr);
        lord().getLogin().mutable_maintaskinfo(0)->set_taskid(17164);
        lord().getLogin().clear_knapsackinfo();
        lord().getCity().set_newprotecttime(0);
        lord().getCounter(kFreeDraws).set_remaincount(0);
        lord().getCounter(kFreeDraws).set_lasttime(m_oRobot.getMillis());
        // Comes last, so that the client starts from the records as changed above.
        logIn("demo");
    }
    using Step = std::function<void()>;
    // Makes one step of several; nothing happens until it is called. After each step it waits for
    // the world's answer and for the screen, since the next step often taps what the last one has
    // opened. The steps are copied into the lambda, so the list passed in need not live on.
    Step all(const std::vector<Step>& steps) {
        return [=, this] {
            for (const Step& step : steps) {
                step();
                m_oRobot.awaitReply();
                m_oRobot.wait(0.3f);
            }
        };
    }
    // Looked up at each call. The steps call it when they run, not when the list of payments is
    // built, because a login lies between the payments.
    static Ref<Building> get(int type) { return Ref<Building>(CityHelper::getBuildingByType(type)); }
    // The sight is searched for when the step runs, as the button is not there yet when the step
    // is made. Counting starts at 0, and at() throws if fewer are in sight.
    Step tapOn(const Sight& sight, size_t which = 0) {
        return [=, this] {
            m_oRobot.tap(*m_oRobot.all(sight).at(which));
            m_oRobot.awaitReply();
        };
    }
    /// Nobody's, and no rebels' either.
    int findVillage() {
        // Asks for free nodes until one turns out to be a village, so it returns only when there
        // is one to be found.
        while (true) {
            const int node = findFreeNode(m_oWorld, 2);
            if (findGoal(m_oWorld, lord(), node).type == NodeType::Village) return node;
        }
    }
    // The box is emptied first: if it already held "1", typing "20" would order 120.
    void type(const std::string& text) {
        EditBox& box = m_oRobot.see<EditBox>();
        m_oRobot.tap(box);
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    // What the world has on record. The values are given by position, here and in getKnownPurse(),
    // so both must keep to the order of Price.
    Price getPurse() {
        return {lord().getCity().totalgrain(), lord().getCity().totaliron(), lord().getRole().coin(),
                static_cast<int>(lord().getRole().money()), lord().getRole().exploit()};
    }
    static Price getKnownPurse() {
        const Role& role = *getMyRole();
        return {static_cast<int>(getMyCity()->getTotalGrain()), static_cast<int>(getMyCity()->getTotalIron()),
                role.getCoin(), static_cast<int>(role.getMoney()), role.getExploit()};
    }
    // The differences are what was spent, so a gain counts as negative. Grain and iron may be off
    // by up to 100: for a price of 76,256 anything from 76,156 to 76,356 passes. The rest has to
    // fit exactly.
    static void expectPaid(const Price& before, const Price& after, const Price& price) {
        // Fields and mines go on meanwhile.
        constexpr int kGrown = 100;
        EXPECT_NEAR(before.grain - after.grain, price.grain, kGrown);
        EXPECT_NEAR(before.iron - after.iron, price.iron, kGrown);
        EXPECT_EQ(before.coins - after.coins, price.coins);
        EXPECT_EQ(before.diamonds - after.diamonds, price.diamonds);
        EXPECT_EQ(before.exploit - after.exploit, price.exploit);
    }
    void expectPrices(const std::vector<Payment>& payments);
};

void PricesTest::expectPrices(const std::vector<Payment>& payments) {
    for (const Payment& one : payments) {
        SCOPED_TRACE(one.what);
        own({one.owned.grain, one.owned.iron, one.owned.coins, one.owned.diamonds, one.owned.exploit});
        one.ask();
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        for (const Sight& sight : one.shown) EXPECT_TRUE(m_oRobot.sees(sight)) << m_oRobot.describeScreen();
        // Both purses are read after asking and before agreeing, so only what the agreement itself
        // takes is compared.
        const Price before = getPurse();
        const Price known = getKnownPurse();
        one.agree();
        m_oRobot.awaitReply();
        expectPaid(before, getPurse(), one.price);
        expectPaid(known, getKnownPurse(), one.price);
        // The client starts afresh for the next payment, but the world goes on: later payments
        // build on what earlier ones have done.
        logIn("demo");
    }
}

}  // namespace

TEST_F(PricesTest, WhatIsBuiltAndLearnt) {
    const auto openHouse = [] { openScreen("BuildUpgradeLayer", get(iTYPE_TOWN_HOUSE)); };
    // Looks for the word inside a button, so that the same word in a title is not tapped.
    const Sight upgrade = Sight("Upgrade").in(a<MenuItem>());
    const auto choose = [](int techId) {
        return [techId] { openScreen(TechUpgardeLayer::create(techId, get(iTYPE_TOWN_SEMINARY))); };
    };
    const Sight research = Sight("Research").in(a<MenuItem>());
    // Where diamonds pay, asking includes the tap on the usual button: with nothing else in the
    // purse it brings up the offer in diamonds, and "OK" accepts that.
    expectPrices({
        // From level 21 on, from 12 on, and from 10 on.
        {.what = "a house",
         .ask = openHouse,
         .shown = {"76256", "53379"},
         .agree = tapOn(upgrade),
         .price = {.grain = 76'256, .iron = 53'379}},
        {.what = "a house, for diamonds",
         .owned = {.diamonds = 5000},
         .ask = all({openHouse, tapOn(upgrade)}),
         .shown = {containing(" 147 ")},
         .agree = tapOn("OK"),
         .price = {.diamonds = 147}},
        {.what = "economy",
         .ask = choose(14000),
         .shown = {"160160"},
         .agree = tapOn(research),
         .price = {.coins = 160'160}},
        {.what = "economy, for diamonds",
         .owned = {.diamonds = 5000},
         .ask = all({choose(14000), tapOn(research)}),
         .shown = {containing(" 47 ")},
         .agree = tapOn("OK"),
         .price = {.diamonds = 47}},
        {.what = "the art of war",
         .ask = choose(14005),
         .shown = {"3460"},
         .agree = tapOn(research),
         .price = {.exploit = 3460}},
        {.what = "the art of war, for diamonds",
         .owned = {.diamonds = 5000},
         .ask = all({choose(14005), tapOn(research)}),
         .shown = {containing(" 450 ")},
         .agree = tapOn("OK"),
         .price = {.diamonds = 450}},
    });
}

TEST_F(PricesTest, Soldiers) {
    // Opens the building's screen, taps the button of the first kind of soldier and types the
    // number, all still without buying. The button then carries the number, as in "Build 20".
    const auto order = [this](ScreenWith<Building> screen, int building, const char* button, const char* count) {
        return all({[=] { openScreen(screen, get(building)); }, tapOn(Sight(button).in(a<SoldierItemLayer>())),
                    [=, this] { type(count); }});
    };
    // By the piece a trap costs 20 grain and 30 iron, a pikeman 45 and 50. The third payment needs
    // the second before it, as it shortens the training of those 30 pikemen.
    expectPrices({
        {.what = "20 traps",
         .ask = order("MilitaryWallLayer", iTYPE_MILITARY_WALL, "Build", "20"),
         .shown = {"400", "600"},
         .agree = tapOn("Build 20"),
         .price = {.grain = 400, .iron = 600}},
        {.what = "30 pikemen",
         .ask = order("MilitaryCampLayer", iTYPE_MILITARY_CAMP, "Train", "30"),
         .shown = {"1350", "1500"},
         .agree = tapOn("Train 30"),
         .price = {.grain = 1350, .iron = 1500}},
        {.what = "half an hour less for them",
         .ask = all({[] { openScreen("MilitaryCampLayer", get(iTYPE_MILITARY_CAMP)); }, tapOn("Speed up")}),
         .shown = {" 15"},
         .agree = tapOn("Buy"),
         .price = {.diamonds = 15}},
    });
}

TEST_F(PricesTest, Treatments) {
    // Whoever packs the tables may let the healers be paid.
    constexpr size_t kBowmen = 1;
    // Writes to the database itself, not to a copy of the test's own, so the test ends by setting
    // the price to 0 again.
    const auto setPrice = [](int each) {
        database().execute("UPDATE base_soldier SET TreatCosts=? WHERE Type=121040;", {each});
        database().beginEdition();
    };
    setPrice(6);
    // Enough for all three payments, which draw on the same wounded: 9020 less 4500 and 4500
    // leaves 20. With a price of 6 each, 4500 cost 27,000, and 18 of 100 off makes 22,140. The
    // last 20 cost 120, which comes to 98.4 and is rounded up to 99.
    lord().getInfirmary().mutable_teaminfo(kBowmen)->set_quantity(9020);
    logIn("demo");
    const Step open = [] { openScreen("InfirmaryMainLayer", get(iTYPE_TOWN_INFIRMARIES)); };
    // The same index serves for the team in the world's record and for the cell in the table, so
    // the list has to show the teams in that order.
    const Step choose = all({open, tapOn(a<TableCell>(), kBowmen), tapOn("Heal"), [this] { type("4500"); }});
    // Two buttons of the layer fit this sight: the first pays with coins, the second, tapped as
    // number 1, with diamonds.
    const Sight treat = containing("Heal ").in(a<MenuItem>()).in(a<TreatLayer>());
    // As buttons say it.
    const auto priceOf = [](int64_t price) { return Sight(" " + res2str(price)); };
    // The infirmary takes 18 of 100 off.
    expectPrices({
        {.what = "4500 bowmen",
         .ask = choose,
         .shown = {priceOf(22'140)},
         .agree = tapOn(treat),
         .price = {.coins = 22'140}},
        {.what = "4500 more, for diamonds",
         .ask = choose,
         .shown = {priceOf(6)},
         .agree = tapOn(treat, 1),
         .price = {.diamonds = 6}},
        {.what = "all who are left",
         .ask = all({open, tapOn("Heal all")}),
         .shown = {priceOf(99), priceOf(1)},
         .agree = tapOn(containing("Heal ").in(a<MenuItem>()).in(a<TreatAllLayer>())),
         .price = {.coins = 99}},
    });
    setPrice(0);
}

TEST_F(PricesTest, ACityElsewhere) {
    constexpr int kMap = 15006;
    // Client and world each keep this time, so both are cleared. It is done anew before each
    // payment, since both move the same city.
    const Step unprotect = [this] {
        getMyCity()->setMoveProtectTime(0);
        lord().getCity().set_moveprotecttime(0);
    };
    // The village is looked for when the step runs, in the world as it is then.
    const Step choose = [this] { offerCityMove(findVillage(), {stage().getRootLayer(), [] {}}); };
    const Step chooseNone = [] { openScreen(PropertyUseLayer::create(Ref(rowsOf<BaseProperty>().find(kMap)))); };
    expectPrices({
        {.what = "where he wants",
         .ask = all({unprotect, choose}),
         .shown = {containing(" 500 ")},
         .agree = tapOn("OK"),
         .price = {.diamonds = 500}},
        {.what = "anywhere",
         .ask = all({unprotect, chooseNone}),
         .shown = {containing(" 100 ")},
         .agree = tapOn("Confirm"),
         .price = {.diamonds = 100}},
    });
}

TEST_F(PricesTest, Draws) {
    struct Case {
        const char* tab;
        const char* button;
        const char* shown;
        int price;
    };
    // Ten draws cost a fifth less than ten single ones: 40 instead of 50, and 240 instead of 300.
    for (const auto& [tab, button, shown, price] : {Case{"Folk", "One draw", " 5", 5},
                                                    {"Folk", "Ten draws", " 40", 40},
                                                    {"Kingdom", "One draw", " 30", 30},
                                                    {"Kingdom", "Ten draws", " 240", 240}}) {
        SCOPED_TRACE(price);
        // Both sums start at 0 in the world and reach the client with the login. The purse is
        // filled after that, with just enough for the one purchase.
        lord().getRole().set_currfolklotcosts(0);
        lord().getRole().set_currkindomlotcosts(0);
        logIn("demo");
        own({.diamonds = price});
        all({[] { openScreen("RewardLayer"); }, tapOn(tab)})();
        EXPECT_TRUE(m_oRobot.sees(shown)) << m_oRobot.describeScreen();
        all({tapOn(button)})();
        // Not every draw asks again before it is paid.
        if (m_oRobot.sees("Confirm")) all({tapOn("Confirm")})();
        // Diamonds can be won, too; but what is spent is counted.
        const auto& role = lord().getRole();
        // Adding both sums lets one check serve both tabs, as the tab not drawn from adds 0.
        EXPECT_EQ(role.currfolklotcosts() + role.currkindomlotcosts(), price);
        EXPECT_EQ(getMyRole()->getCurrFolkLotCosts() + getMyRole()->getCurrKindomLotCosts(), price);
        // Whatever has been won, client and world must agree on what is left.
        EXPECT_EQ(getMyRole()->getMoney(), role.money());
    }
}
