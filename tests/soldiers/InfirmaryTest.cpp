/*
 * Treats injured soldiers through the infirmary's windows, or straight through the model's
 * functions, and compares the outcome with the simulated world. The usual path is to open the
 * infirmary, choose a row, type a number and pay; expectSoldiers then checks one kind as {at home,
 * in training, injured}, and expectSamePurse the purse. The world begins with 600 swordsmen at
 * home and 35 in bed. Bowmen get a price in the local database for each test, while swordsmen are
 * treated for nothing, so both cases are at hand. A few tests look at the victory report instead,
 * which tells whom the healers saved.
 */
#include "engine/views/TableCell.h"
#include "engine/views/TableView.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopPlan.h"
#include "session/results/TroopChanges.h"
#include "soldiers/InfirmaryMainLayer.h"
#include "soldiers/TreatAllLayer.h"
#include "soldiers/TreatLayer.h"
#include "soldiers/TreatPrices.h"
#include "tests/soldiers/SoldierTest.h"
#include "uikit/Screens.h"
#include "uikit/outcomes/Victory.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Comrades.h"
#include "uikit/people/Guards.h"

namespace {

constexpr int kSwordsman = 121050;
constexpr int kBowman = 121040;
constexpr const char* kTreatMessage = "treatSoldier";

/// The buttons that tell how many are treated.
Sight treatIn(const Sight& window) {
    // The blank after "Heal" leaves out a button that has no number yet and says just "Heal".
    return containing("Heal ").in(a<MenuItem>()).in(window);
}

class InfirmaryTest : public SoldierTest {
protected:
    void SetUp() override {
        SoldierTest::SetUp();
        setPrice(kBowman, 6);
    }
    void TearDown() override {
        // The price stands in the local database and not in the fixture, so it has to be put back
        // by hand.
        setPrice(kBowman, 0);
        SoldierTest::TearDown();
    }
    /// Of each who is treated.
    static void setPrice(int soldierType, int coins) {
        database().execute("UPDATE base_soldier SET TreatCosts=? WHERE Type=?;", {coins, soldierType});
        database().beginEdition();
    }
    Node* openInfirmary() { return open("InfirmaryMainLayer", iTYPE_TOWN_INFIRMARIES); }
    void choose(size_t row) {
        m_oRobot.tap(*m_oRobot.all(a<TableCell>()).at(row));
        tap("Heal");
    }
    void chooseFirst() { choose(0); }
    /// By coins, or by diamonds.
    void pay(size_t way = 0) {
        m_oRobot.tap(*m_oRobot.all(treatIn(a<TreatLayer>())).at(way));
        m_oRobot.awaitReply();
        // They get up and run out.
        m_oRobot.wait(2);
    }
};

}  // namespace

TEST_F(InfirmaryTest, SoldiersAreTreatedKindByKind) {
    openInfirmary();
    chooseFirst();
    EXPECT_TRUE(m_oRobot.sees(Sight(rowsOf<Soldier>().find(kSwordsman)->getName()).in(a<TreatLayer>())));
    type("15");
    pay();
    EXPECT_FALSE(m_oRobot.sees(a<TreatLayer>()));
    expectSoldiers(kSwordsman, {615, 0, 20});
    expectSamePurse();
    choose(1);
    // No number is typed here: the window starts with the whole kind, and so nobody is left in
    // bed.
    pay(1);
    expectSoldiers(kBowman, {520, 0, 0});
    expectSamePurse();
}

TEST_F(InfirmaryTest, AKindThatNobodyAtHomeHasMakesATeamOfItsOwn) {
    const auto isSwordsman = [](const auto& team) { return team.soldiertype() == kSwordsman; };
    eraseFrom(lord().getGarrison().mutable_teaminfo(), isSwordsman);
    // Only the world has lost the swordsmen so far. Logging in again brings the model to the same
    // state, with no team that the healed could join.
    logIn("demo");
    openInfirmary();
    chooseFirst();
    type("15");
    pay();
    expectSoldiers(kSwordsman, {15, 0, 20});
    const Team* fresh = TroopHelper::getTeamBySoldierType(*TroopHelper::getTroopUngrouped(getMyCity()), kSwordsman);
    const auto& teams = lord().getGarrison().teaminfo();
    // The team is new on both sides, so the model must have taken over the id that the world gave
    // it.
    EXPECT_EQ(fresh->getId(), std::ranges::find_if(teams, isSwordsman)->id());
}

TEST_F(InfirmaryTest, ATreatmentThatCostsNothingCanBeStarted) {
    const Ref<Layer> screen = Layer::create();
    openScreen(screen);
    std::vector<bool> paid;
    TreatPrices* prices =
        TreatPrices::addTo(screen.get(), 0.3f, {screen.get(), [&](bool byDiamonds) { paid.push_back(byDiamonds); }});
    m_oRobot.wait(0.5f);
    m_oRobot.tap("Heal");
    EXPECT_TRUE(paid.empty()) << "nobody is chosen";
    // An empty price still counts as a price: the tap calls back once, with false for coins.
    // Before show, the tap calls nobody.
    prices->show(5, TreatPrice{});
    m_oRobot.tap("Heal 5");
    EXPECT_EQ(paid, std::vector{false});
}

TEST_F(InfirmaryTest, EverybodyIsTreatedAtOnce) {
    openInfirmary();
    tap("Heal all");
    // Bowmen cost something, so "Heal all" opens a window with the price first; its first button
    // pays by coins.
    m_oRobot.tap(*m_oRobot.all(treatIn(a<TreatAllLayer>())).at(0));
    m_oRobot.awaitReply();
    m_oRobot.wait(2);
    expectSoldiers(kSwordsman, {635, 0, 0});
    expectSoldiers(kBowman, {520, 0, 0});
    expectSamePurse();
    EXPECT_TRUE(m_oRobot.sees("No injured soldiers"));
}

TEST_F(InfirmaryTest, EachOfAFewHasABedOfHisOwn) {
    auto& teams = DataModel::sharedInstance()->getTroopInjured()->getTeamArray();
    teams.resize(1);
    // Three or four men lie in a cell each, while 35 share a single one.
    for (const auto& [men, beds] : {std::pair{3, 3U}, {4, 4U}, {35, 1U}}) {
        teams.front()->setQuantity(men);
        Node* ward = openInfirmary();
        EXPECT_EQ(m_oRobot.all(a<TableCell>()).size(), beds) << men;
        closeScreen(ward);
        m_oRobot.wait(0.5f);
    }
    teams.clear();
    openInfirmary();
    EXPECT_FALSE(m_oRobot.sees("Heal all"));
}

// With the bowmen's price gone nobody costs anything, and the first tap sends the request without
// a window to confirm it.
TEST_F(InfirmaryTest, WhereItCostsNothingOneTapTreatsAll) {
    setPrice(kBowman, 0);
    openInfirmary();
    tap("Heal all");
    m_oRobot.awaitReply();
    m_oRobot.wait(2);
    expectSoldiers(kSwordsman, {635, 0, 0});
    expectSoldiers(kBowman, {520, 0, 0});
    EXPECT_TRUE(m_oRobot.sees("No injured soldiers"));
}

TEST_F(InfirmaryTest, OfSeveralKindsThoseCountWhoAreReallyUp) {
    // The server no longer knows of them.
    eraseFrom(lord().getInfirmary().mutable_teaminfo(), [](const auto& team) { return team.soldiertype() == kBowman; });
    const std::optional<EasyRecovery> recovery = findEasyRecovery({{kSwordsman, 10}, {kBowman, 5}});
    // The model still believes in both kinds, so the recovery is planned for 15 men; only the
    // answer shows that ten got up.
    ASSERT_TRUE(recovery && recovery->men.size() == 2);
    const int64_t coins = getMyRole()->getCoin();
    std::optional<EasyRecovery> treated;
    // The callback hangs on this object, so it has to live until the answer is in.
    Object listener;
    treat(*recovery, {&listener, [&treated](const EasyRecovery& up) { treated = up; }});
    ASSERT_TRUE(m_oRobot.until([&treated] { return treated.has_value(); }));
    EXPECT_EQ(treated->men, (SoldierCounts{{kSwordsman, 10}}));
    EXPECT_EQ(treated->coins, coins - getMyRole()->getCoin());
    expectSamePurse();
}

TEST_F(InfirmaryTest, WhoIsUpAgainGoesBackToHisTroopOnceItIsAtHome) {
    const Ref<Troop> troop = findTroopToFill();
    const int before = countSoldiers(*troop);
    const int atHome = countGuards()[kSwordsman];
    constexpr int kHurt = 20;
    // The 20 are among the 35 who lie in the infirmary already; this only notes which troop they
    // belong to.
    noteInjured(*troop, kSwordsman, kHurt);
    const TroopStatus status = troop->getStatus();
    troop->setStatus(TroopStatus::Marching);
    const Building& infirmary = *CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES);
    treatAll(infirmary, false, {troop.get(), [](int) {}});
    m_oRobot.wait(1);
    EXPECT_EQ(countSoldiers(*troop), before) << "it is away";
    // The troop itself stays as it was; withRecruits also counts those who wait for it.
    EXPECT_EQ(countSoldiers(*withRecruits(*troop)), before + kHurt) << "with whom it goes on";
    // All others who lay there belong to nobody.
    EXPECT_EQ(countGuards()[kSwordsman], atHome + 35);
    troop->setStatus(status);
    m_oRobot.wait(1);
    EXPECT_EQ(countSoldiers(*troop), before + kHurt);
    EXPECT_EQ(countMen(*lord().findTroop(troop->getId())), before + kHurt) << "in the world, too";
    // All 35 stood among the guards at first; when the troop is home again its 20 leave them, and
    // 15 more than before remain.
    EXPECT_EQ(countGuards()[kSwordsman], atHome + 35 - kHurt);
}

TEST_F(InfirmaryTest, WhoIsUpAgainGoesOnWithHisTroopFromTheVillageThatItHasTaken) {
    constexpr int kVillage = 1'110'111;
    constexpr int kHurt = 20;
    const Ref<Troop> troop = findTroopToFill();
    TroopInfo& known = *lord().findTroop(troop->getId());
    const int before = countSoldiers(*troop);
    // A troop that stands in a taken village is within reach: its men join it there at once,
    // unlike those of a marching troop, and neither its place nor its status changes.
    troop->setNodeId(kVillage);
    troop->setStatus(TroopStatus::Standing);
    known.set_nodeid(kVillage);
    noteInjured(*troop, kSwordsman, kHurt);
    treatAll(*CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES), false, {troop.get(), [](int) {}});
    m_oRobot.wait(1);
    EXPECT_EQ(countSoldiers(*troop), before + kHurt);
    EXPECT_EQ(countMen(known), before + kHurt) << "in the world, too";
    EXPECT_EQ(troop->getStatus(), TroopStatus::Standing);
    EXPECT_EQ(troop->getNodeId(), kVillage);
}

TEST_F(InfirmaryTest, WhoIsUpAgainGoesBackToATroopWithoutAHeroToo) {
    const Ref<Troop> troop = findTroopToFill();
    reformTroop(Ref<City>(getMyCity()), troop, {troop->getName(), 0, countByKind(*troop)}, {});
    m_oRobot.wait(0.5f);
    ASSERT_EQ(troop->getHeroId(), 0);
    const int before = countSoldiers(*troop);
    constexpr int kHurt = 20;
    noteInjured(*troop, kSwordsman, kHurt);
    treatAll(*CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES), false, {troop.get(), [](int) {}});
    m_oRobot.wait(1);
    EXPECT_EQ(countSoldiers(*troop), before + kHurt);
    EXPECT_EQ(countMen(*lord().findTroop(troop->getId())), before + kHurt) << "in the world, too";
    EXPECT_EQ(troop->getHeroId(), 0);
}

TEST_F(InfirmaryTest, AVictoryTellsWhomTheOrderHasSaved) {
    struct Case {
        SavedMen saved;
        const char* told;
        /// As the report says it.
        std::vector<const char*> men;
    };
    // The saved move from the second number to the first: 20, 8, 2 with 5 saved becomes 25, 3, 2.
    // With 8 saved the second is empty, so only 28 and 2 are looked for. The second field of
    // SavedMen, 32 here, is what the line about the healers tells.
    for (const Case& c : {Case{{8}, "Saved: 8 men", {"28", "2"}},
                          {{5}, "Saved: 5 men", {"25", "3", "2"}},
                          {{8, 32}, "Healers: -32", {"28", "2"}},
                          {{}, "", {"20", "8", "2"}}}) {
        SCOPED_TRACE(c.told);
        Node* outcome = showOutcome(
            {.soldiers = {100'121'050}, .men = {20, 8, 2}, .loot = {{RsType::Coin, 20'000}}, .saved = c.saved});
        m_oRobot.wait(2);
        EXPECT_EQ(m_oRobot.sees(containing("Saved: ")), c.saved.count > 0);
        if (c.saved.count > 0) EXPECT_TRUE(m_oRobot.sees(c.told));
        for (const char* men : c.men) EXPECT_TRUE(m_oRobot.sees(men)) << men;
        outcome->removeFromParent();
    }
}

TEST_F(InfirmaryTest, ASinglePrizeIsNeverNone) {
    showOutcome({.soldiers = {100'121'050}, .men = {20, 0, 0}, .loot = {{RsType::Coin, 1}}});
    // Watches the whole time: until must run out without ever having seen "+0".
    EXPECT_FALSE(m_oRobot.until([this] { return m_oRobot.sees("+0"); }, 3));
    EXPECT_TRUE(m_oRobot.sees("+1"));
}

TEST_F(InfirmaryTest, ThoseWhomTheOrderHasSavedLookRight) {
    everywhere(m_oRobot, "saved", [&] {
        Node* outcome = showOutcome({.hero = 1100111,
                                     .name = "Aldric",
                                     .soldiers = {100'121'050, 100'121'040},
                                     .men = {20'000, 12'000, 3000},
                                     .loot = {{15012, 1800}, {RsType::Exploit, 7}},
                                     .saved = {12'000, 5200}});
        m_oRobot.wait(3);
        return outcome;
    });
}

TEST_F(InfirmaryTest, AnswersCountHoweverTheyCome) {
    openInfirmary();
    m_oServer.refuse(kTreatMessage, 11009);
    chooseFirst();
    type("15");
    pay();
    EXPECT_TRUE(m_oRobot.sees(a<TreatLayer>()));
    expectSoldiers(kSwordsman, {600, 0, 35});

    m_oServer.mend(kTreatMessage);
    m_oServer.delay(kTreatMessage, 3000);
    // The 15 typed before the refusal still stand in the window, so this tap treats 15. Both
    // windows close before the answer, which must reach the model all the same.
    m_oRobot.tap(*m_oRobot.all(treatIn(a<TreatLayer>())).at(0));
    closeScreen(m_oRobot.find<TreatLayer>());
    closeScreen(m_oRobot.find<InfirmaryMainLayer>());
    m_oRobot.awaitReply();
    expectSoldiers(kSwordsman, {615, 0, 20});
    expectSamePurse();

    m_oServer.mend(kTreatMessage);
    m_oServer.hangUpAfter(kTreatMessage);
    openInfirmary();
    chooseFirst();
    type("5");
    pay();
    // The answer is lost with the connection. The model has to learn after the break that 5 more
    // are up, which leaves 20 - 5 = 15 in bed.
    ASSERT_TRUE(m_oRobot.until([] { return countInModel(kSwordsman).injured == 15; }));
    expectSoldiers(kSwordsman, {620, 0, 15});
    EXPECT_TRUE(m_oRobot.sees("/ 15"));
}

TEST_F(InfirmaryTest, WhoComesAndGoesMeanwhileIsSeen) {
    openInfirmary();
    EXPECT_TRUE(m_oRobot.sees("35")) << m_oRobot.describeScreen();
    // The open infirmary must show both changes without being opened again: seven pikemen who come
    // in, and then a message from the server that leaves 28 of the 35 swordsmen.
    addInjuredSoldierByTypeAndQuantity(kPikeman, 7, 1);
    EXPECT_TRUE(m_oRobot.sees("7")) << m_oRobot.describeScreen();
    refreshInjuredSoldier recovery;
    recovery.set_operatestatus(1);
    recovery.set_refreshtype(1);
    m_oWorld.tell(lord(), recovery);
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("28"); })) << m_oRobot.describeScreen();
}

TEST_F(InfirmaryTest, AnOpenDialogFollowsWhoGetsUpMeanwhile) {
    constexpr int64_t kHours = 6;
    // Turns the clock on by six hours and waits until some have got up. ASSERT_TRUE leaves only
    // this lambda, so the test goes on even if nobody did.
    const auto recover = [this] {
        const int before = countInModel(kSwordsman).injured;
        m_oRobot.setMillis(m_oRobot.getMillis() + kHours * 3'600'000);
        ASSERT_TRUE(m_oRobot.until([&] { return countInModel(kSwordsman).injured < before; }));
    };
    m_oRobot.wait(1);
    openInfirmary();
    tap("Heal all");
    recover();
    const int coins = getTreatAllPrice(*CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES))->coins;
    EXPECT_TRUE(m_oRobot.sees(" " + res2str(coins)));
    closeScreen(m_oRobot.find<TreatAllLayer>());

    chooseFirst();
    // All 28 are chosen. When six more get up, the limit and the number both fall to 22, so he
    // doesn't pay for somebody who is no longer there.
    type("28");
    recover();
    EXPECT_TRUE(m_oRobot.sees("/ 22")) << m_oRobot.describeScreen();
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "22");
    pay();
    EXPECT_EQ(countInModel(kSwordsman).injured, 0);
    EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
}

TEST_F(InfirmaryTest, ATreatmentMayCostNothing) {
    const int64_t coins = getMyRole()->getCoin();
    openInfirmary();
    chooseFirst();
    type("15");
    pay();
    expectSoldiers(kSwordsman, {615, 0, 20});
    EXPECT_EQ(getMyRole()->getCoin(), coins);
}

TEST_F(InfirmaryTest, AStartedDiamondIsAWholeOne) {
    Team& team = *DataModel::sharedInstance()->getTroopInjured()->getTeamArray().front();
    const Building& infirmary = *CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES);
    for (int quantity = 1; quantity < 5000; quantity += 7) {
        const TreatPrice price = getTreatPrice(infirmary, team, quantity).value();
        // Rounds up: 1 coin and 4000 coins make one diamond, 4001 make two, and 0 coins none.
        EXPECT_EQ(price.diamonds, (price.coins + 3999) / 4000) << price.coins;
    }
}

TEST_F(InfirmaryTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "infirmary", [&] { return openInfirmary(); });
    const Ref<Building> infirmary(CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES));
    everywhere(m_oRobot, "treat", [&] {
        return openScreen(
            TreatLayer::create(infirmary, DataModel::sharedInstance()->getTroopInjured()->getTeamArray().front()));
    });
    everywhere(m_oRobot, "treat-all", [&] { return openScreen(TreatAllLayer::create(infirmary)); });
    // From here on the model itself is emptied, first to one man and then to nobody, so the
    // windows that need the injured come before.
    auto& injured = DataModel::sharedInstance()->getTroopInjured()->getTeamArray();
    injured.resize(1);
    injured.front()->setQuantity(1);
    everywhere(m_oRobot, "infirmary-one", [&] { return openInfirmary(); });
    DataModel::sharedInstance()->removeTroopInjured();
    everywhere(m_oRobot, "infirmary-empty", [&] { return openInfirmary(); });
}
