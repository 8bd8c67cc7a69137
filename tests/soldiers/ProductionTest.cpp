/*
 * Orders soldiers in the camp and defences on the wall, and follows them until they are ready.
 * order() goes the whole way through the windows: choose the first kind, type a number, take out
 * the tick for the drums and tap the button that tells the number. The server's answer puts the
 * men into training, turning the clock on brings them home, and expectSoldiers compares {at home,
 * in training, injured}; 900 pikemen are at home at the start. Other tests change grain, farms,
 * room, mission or bag first, and then look at the number proposed, the limit and the reason given
 * for it.
 */
#include "base/NodeId.h"
#include "base/ToInt.h"
#include "buildings/BuildUpgradeLayer.h"
#include "buildings/BuildingScreens.h"
#include "engine/controls/MenuItem.h"
#include "localdb/RowTable.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/shop/Backpack.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "soldiers/MilitaryCampLayer.h"
#include "soldiers/SoldierItemLayer.h"
#include "soldiers/TrainBuffLayer.h"
#include "soldiers/TrainLayer.h"
#include "tests/soldiers/SoldierTest.h"
#include "uikit/Detour.h"
#include "uikit/MoreMen.h"
#include "uikit/Novelties.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

constexpr const char* kProduceMessage = "produceStart";
/// It asks for 30.
constexpr int kTrainInfantry = 17030;

/// It tells how many are made.
Sight orderOf(const std::string& button) {
    // The blank demands a number behind the word, and the window must be the TrainLayer, so the
    // plain button in the list behind it isn't meant.
    return containing(button + " ").in(a<MenuItem>()).in(a<TrainLayer>());
}

class ProductionTest : public SoldierTest {
protected:
    Node* openCamp() { return open("MilitaryCampLayer", iTYPE_MILITARY_CAMP); }
    Node* openWall() { return open("MilitaryWallLayer", iTYPE_MILITARY_WALL); }
    /// Of the kind that comes first. He keeps his drums.
    void order(const char* button, const std::string& count) {
        tap(Sight(button).in(a<SoldierItemLayer>()));
        type(count);
        // Ticked drums would finish the men at once, and the tests want to see them in training.
        // The tap toggles the box, so it is tapped only when ticked, and checked afterwards.
        if (m_oRobot.sees(kTick)) m_oRobot.tap(kTick);
        EXPECT_FALSE(m_oRobot.sees(kTick));
        tap(orderOf(button));
    }
    const Sight kTick = picture("SecondUIBtn/duoxuananniun01.png").in(a<TrainLayer>());
    bool isOpen() const { return m_oRobot.sees(a<TrainLayer>()); }
};

}  // namespace

TEST_F(ProductionTest, SoldiersArePaidTrainedAndComeHome) {
    openCamp();
    order("Train", "30");
    EXPECT_FALSE(isOpen());
    expectSoldiers(kPikeman, {900, 30, 0});
    expectSamePurse();
    EXPECT_TRUE(m_oRobot.sees("Speed up")) << m_oRobot.describeScreen();
    sleep(900);
    expectSoldiers(kPikeman, {930, 0, 0});
    EXPECT_FALSE(m_oRobot.sees("Speed up"));

    closeScreen(m_oRobot.find<MilitaryCampLayer>());
    openWall();
    order("Build", "5");
    expectSoldiers(kTrap, {200, 5, 0});
    // Five traps are being built, so a second order on the wall is turned away with a message.
    m_oRobot.tap(*m_oRobot.all(Sight("Build").in(a<SoldierItemLayer>())).at(0));
    EXPECT_TRUE(m_oRobot.sees("The wall is building other defences."));
    sleep(900);
    expectSoldiers(kTrap, {205, 0, 0});
}

TEST_F(ProductionTest, AYoungLordSeesInTheCampWhomHisNewMenFollow) {
    for (const bool isYoung : {false, true}) {
        // The first round leaves him as he is, the second makes him a young lord. Only in the
        // second do the new men announce that they join, and leave nobody at home. The rounds
        // can't change places, as his youth isn't undone here.
        if (isYoung) becomeYoung(kLastGuidedLevel);
        openCamp();
        order("Train", "30");
        m_oRobot.setMillis(m_oRobot.getMillis() + 900'000);
        // until gives up after 4 and returns false, which is what the first round expects.
        EXPECT_EQ(m_oRobot.until([this] { return m_oRobot.sees(containing("+30 soldiers join")); }, 4), isYoung);
        greetRecruits();
        EXPECT_FALSE(m_oRobot.sees(containing("soldiers join"))) << "he has read it";
        EXPECT_EQ(m_oRobot.until([] { return countInModel(kPikeman).home == 0; }, 2), isYoung);
        closeScreen(m_oRobot.find<MilitaryCampLayer>());
        m_oRobot.wait(2);
    }
}

TEST_F(ProductionTest, WhoeverIsSentForMenFindsTheirNumberInTheOpenWindowAndThenWhenTheyAreReady) {
    EXPECT_EQ(nameHelp(gatherMen(300)), "Heal all") << "those who lie in bed come first";
    DataModel::sharedInstance()->getTroopInjured()->getTeamArray().clear();
    const Detour help = gatherMen(300);
    ASSERT_EQ(help.errand, Errand::TrainSoldiers);
    EXPECT_EQ(nameHelp(help), "Train 300");
    // Leaves the number for the camp, which then opens the training window by itself with 300 in
    // it. It is used up by that: the next visit finds no window open.
    awaitMoreMen(help.men);
    openCamp();
    m_oRobot.tap(kTick);
    tap(orderOf("Train"));
    expectSoldiers(kPikeman, {900, 300, 0});
    EXPECT_EQ(nameHelp(gatherMen(300)), "In training: 300") << "nobody trains them twice";
    closeScreen(m_oRobot.find<MilitaryCampLayer>());
    openCamp();
    EXPECT_FALSE(isOpen()) << "he comes for something else";
    sleep(36'000);
    EXPECT_EQ(nameHelp(gatherMen(1'000'000)), "More iron") << "so few would be no help";
}

TEST_F(ProductionTest, WhileRidersComeEachTabShowsItsOwnSoldiersAndWhatTheyWaitFor) {
    Mission::setMissionPrimary({kStopRiders});
    CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)->setLevel(1);
    openCamp();
    const auto isChosen = [this](const char* tab) {
        // The label's parent is the tab's button. Cast to a reference, it throws if that ever
        // changes, rather than giving null.
        return dynamic_cast<const MenuItem&>(*m_oRobot.see(tab).getParent()).isSelected();
    };
    for (const char* tab : {"Infantry", "Riders", "Archers"}) {
        if (!isChosen(tab)) tap(tab);
        for (const char* other : {"Infantry", "Riders", "Archers"})
            EXPECT_EQ(isChosen(other), std::string_view(other) == tab) << other;
        EXPECT_EQ(m_oRobot.sees(containing("Pikeman")), std::string_view(tab) == "Infantry") << tab;
        EXPECT_EQ(m_oRobot.sees(containing("Tower Archer")), std::string_view(tab) == "Archers") << tab;
    }
    EXPECT_TRUE(m_oRobot.sees(containing("Camp level 2 required")));
    tap("Infantry");
    const Sight riders =
        picture(formatStr("vista/recruit_alarm_%d.png", BMLayout::choose(404, 504, 344))).in(a<SoldierItemLayer>());
    EXPECT_TRUE(m_oRobot.sees(riders));
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    type("3");
    EXPECT_FALSE(m_oRobot.sees("Too few for 160 riders!")) << "all who are at home help them";
    // The troops' men count as help as long as they are there. With their teams emptied the new
    // ones have to do: 3 are too few against 160 riders and 60 are enough.
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) troop->getTeamArray().clear();
    for (const auto& [count, areEnough] : {std::pair{"3", false}, {"60", true}}) {
        type(count);
        EXPECT_EQ(m_oRobot.sees("Too few for 160 riders!"), !areEnough) << count;
    }
    closeScreen(m_oRobot.find<TrainLayer>());
    Mission::setMissionPrimary({kStopRiders + 1});
    // Tells the screen that the mission has changed, for it stays open here.
    post("event_local_mission_is_finish");
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(m_oRobot.sees(riders)) << "they have fled";
}

TEST_F(ProductionTest, AsManyAreProposedAsTheMissionStillAsksFor) {
    // 28 of the 30 are done, so 2 are missing.
    Mission::setMissionPrimary({kTrainInfantry, 28});
    openCamp();
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "2");
}

TEST_F(ProductionTest, ATypedNumberStaysWithinWhatTheCityCanPay) {
    // 45 grain for each, enough for 40. Leading zeros go, 99 is cut to 40, and with 0 the button
    // orders nobody and the window stays.
    getMyCity()->setTotalGrain(45 * 40);
    openCamp();
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    EXPECT_TRUE(m_oRobot.sees("/ 40"));
    type("007");
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "7");
    type("99");
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "40");
    type("0");
    tap(orderOf("Train"));
    EXPECT_TRUE(isOpen());
    expectSoldiers(kPikeman, {900, 0, 0});
    // The first tap counts, though the number is still being typed.
    m_oRobot.tap(a<EditBox>());
    m_oRobot.type("5");
    tap(orderOf("Train"));
    expectSoldiers(kPikeman, {900, 5, 0});
}

TEST_F(ProductionTest, WhatComesInWhileHeChoosesCountsAtOnce) {
    const Soldier& pikeman = *rowsOf<Soldier>().find(kPikeman);
    // Grain for 12, of whom half are proposed. When there is enough for 200, the number that he
    // hasn't touched rises by itself to 100 or more, and the hint at grain goes until "Max"
    // reaches the limit.
    getMyCity()->setTotalGrain(12 * pikeman.getGrainCosts());
    openCamp();
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "6");
    EXPECT_TRUE(m_oRobot.sees("More grain")) << m_oRobot.describeScreen();
    getMyCity()->setTotalGrain(200 * pikeman.getGrainCosts());
    m_oRobot.wait(1);
    EXPECT_GE(std::stoi(m_oRobot.see<EditBox>().getText()), 100) << "he can have more now";
    EXPECT_FALSE(m_oRobot.sees("More grain"));
    tap("Max");
    EXPECT_TRUE(m_oRobot.sees("More grain")) << "why he can't have more";
}

TEST_F(ProductionTest, TheSliderEndsWhereTheFarmsEnd) {
    constexpr int kFed = 75;
    ResourceMgr& resources = *ResourceMgr::sharedInstance();
    // Leaves the farms a surplus of 150 an hour. Each pikeman takes 2, so 75 can be fed, and half
    // of them, rounded up, are 38. The stock would pay for 200, so it isn't the limit.
    resources.addConsumeToUngroupTroop(resources.getGrainGainPerHour() - 2 * kFed);
    getMyCity()->setTotalGrain(200 * rowsOf<Soldier>().find(kPikeman)->getGrainCosts());
    m_oRobot.wait(1.1f);
    openCamp();
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "38") << "half of them";
    const std::string most = std::to_string(kFed);
    EXPECT_TRUE(m_oRobot.sees("/ " + most)) << m_oRobot.describeScreen();
    tap("Max");
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), most);
    type("99");
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), most);
}

TEST_F(ProductionTest, WhoseFarmsFeedFewTrainsACompanyAsLongAsHisStockFeedsIt) {
    ResourceMgr& resources = *ResourceMgr::sharedInstance();
    resources.addConsumeToUngroupTroop(resources.getGrainGainPerHour());
    const Soldier& pikeman = *rowsOf<Soldier>().find(kPikeman);
    // What one man costs and what he eats in a day, with his Population taken as grain per hour.
    const int forDay = pikeman.getGrainCosts() + 24 * pikeman.getPopulation();
    struct Case {
        MissionState mission;
        int grain;
        const char* most;
    };
    // Stock for 70 men ends at a company of 60. One grain less than ten men need still gives 10,
    // so a part counts as a whole. In the third case, grain that buys 40 gives the 30 for whom the
    // mission asks.
    for (const auto& [mission, grain, most] : {Case{{kStopRiders + 1}, 70 * forDay, "60"},
                                               {{kStopRiders + 1}, 10 * forDay - 1, "10"},
                                               {{kTrainInfantry}, 40 * pikeman.getGrainCosts(), "30"}}) {
        getMyCity()->setTotalGrain(grain);
        m_oRobot.wait(1.1f);
        Mission::setMissionPrimary(mission);
        openCamp();
        tap(Sight("Train").in(a<SoldierItemLayer>()));
        tap("Max");
        EXPECT_EQ(m_oRobot.see<EditBox>().getText(), most);
        closeScreen(m_oRobot.find<TrainLayer>());
        m_oRobot.wait(0.5f);
    }
}

TEST_F(ProductionTest, TheCitySaysWhatItLacks) {
    const Soldier& pikeman = *rowsOf<Soldier>().find(kPikeman);
    const Soldier& trap = *rowsOf<Soldier>().find(kTrap);
    City& city = *getMyCity();
    EXPECT_EQ(getShortage(pikeman), Shortage::None);
    Team* soldiers = TroopHelper::getTroopUngrouped(&city)->getTeamArray().front().get();
    // So many men use up the room for people; the wall is not touched by it. Later the traps use
    // up the wall's space in the same way.
    soldiers->setQuantity(10'000'000);
    EXPECT_EQ(getShortage(pikeman), Shortage::People);
    EXPECT_EQ(getMostProduced(pikeman), 0);
    // Defences live on the wall.
    EXPECT_EQ(getShortage(trap), Shortage::None);
    TroopHelper::getTeamBySoldierType(*TroopHelper::getTroopUngrouped(&city), kTrap)->setQuantity(10'000'000);
    EXPECT_EQ(getShortage(trap), Shortage::Space);
    // The earlier lacks remain, so these lines also fix the order in which they are told: grain
    // before iron, iron before people.
    city.setTotalIron(0);
    EXPECT_EQ(getShortage(pikeman), Shortage::Iron);
    city.setTotalGrain(0);
    EXPECT_EQ(getShortage(pikeman), Shortage::Grain);
    openCamp();
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    EXPECT_TRUE(m_oRobot.sees("You don't have enough grain."));
    EXPECT_FALSE(isOpen());
    tap("Close");
    const std::string price = std::to_string(pikeman.getGrainCosts());
    EXPECT_EQ(m_oRobot.see(price).getColor(), kOnPanel.bad);
    city.setTotalGrain(1000);
    m_oRobot.wait(0.5f);
    EXPECT_EQ(m_oRobot.see(price).getColor(), kOnPanel.caption) << "it has come meanwhile";
}

TEST_F(ProductionTest, AButtonThatCantTrainTellsOneReasonAndLeadsToWhatMendsIt) {
    // Static, because the runner is a lambda that captures nothing. It keeps the last errand for
    // the comparison below.
    static Errand last;
    setRunner([](const Detour& detour) { last = detour.errand; });
    registerBuildingScreens();
    openCamp();
    const int hall = CityHelper::getHallLevel();
    const int64_t grain = getMyCity()->getTotalGrain();
    const Ref<Team> pikemen(TroopHelper::getTeamBySoldierType(*TroopHelper::getTroopUngrouped(getMyCity()), kPikeman));
    // beds is the room left for people, house the level of each town house, and errand what "Go
    // there" has to run. None means that no errand is run and the house's upgrade window opens
    // instead.
    const struct {
        const char* name;
        int64_t beds;
        int64_t grain;
        int house;
        std::string title;
        const char* words;
        Errand errand;
    } cases[] = {{"no-beds", 0, grain, 1, "beds taken", "A higher house has room for more people.", Errand::None},
                 {"no-higher-house", 0, grain, hall, "beds taken", "For higher houses, upgrade your town hall first.",
                  Errand::RaiseHall},
                 {"few-beds", 2, grain, 1, "beds taken", "A higher house has room for more people.", Errand::None},
                 {"no-grain", 2000, 0, 1, "You don't have enough grain.",
                  "We lack grain or iron. There is some in your bag!", Errand::UseSupplies}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        last = Errand::None;
        for (const Ref<Building>& one : getMyCity()->getBuildingArray()) {
            if (one->getType() == iTYPE_TOWN_HOUSE) one->setLevel(c.house);
        }
        // Adds pikemen until just c.beds places are free. With 50 free and 2 wanted, 48 come in;
        // with 2000 wanted the difference is negative and men are taken away.
        pikemen->setQuantity(pikemen->getQuantity() + toInt(CityHelper::getPopuAvailable() - c.beds));
        getMyCity()->setTotalGrain(c.grain);
        tap(Sight("Train").in(a<SoldierItemLayer>()));
        // Whoever can train some sees the same reason beside the limit.
        if (isOpen()) tap("More beds");
        m_oRobot.wait(1);
        if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/" + c.name + ".png");
        EXPECT_TRUE(m_oRobot.sees(containing(c.title))) << m_oRobot.describeScreen();
        EXPECT_TRUE(m_oRobot.sees(c.words)) << m_oRobot.describeScreen();
        m_oRobot.tap("Go there");
        EXPECT_EQ(last, c.errand);
        EXPECT_EQ(m_oRobot.sees(a<BuildUpgradeLayer>()), c.errand == Errand::None);
        if (auto* upgrade = m_oRobot.find<BuildUpgradeLayer>()) closeScreen(upgrade);
        if (auto* training = m_oRobot.find<TrainLayer>()) closeScreen(training);
        m_oRobot.wait(1);
    }
    setRunner(nullptr);
}

TEST_F(ProductionTest, AnswersCountHoweverTheyCome) {
    openCamp();
    m_oServer.refuse(kProduceMessage, 11009);
    order("Train", "30");
    EXPECT_TRUE(isOpen());
    expectSoldiers(kPikeman, {900, 0, 0});
    expectSamePurse();

    m_oServer.mend(kProduceMessage);
    m_oServer.delay(kProduceMessage, 3000);
    // The 30 from the refused order are still typed. The windows close before the answer, and the
    // men must be in training nevertheless.
    m_oRobot.tap(orderOf("Train"));
    closeScreen(m_oRobot.find<TrainLayer>());
    closeScreen(m_oRobot.find<MilitaryCampLayer>());
    m_oRobot.awaitReply();
    expectSoldiers(kPikeman, {900, 30, 0});
    expectSamePurse();
    sleep(900);

    m_oServer.mend(kProduceMessage);
    m_oServer.hangUpAfter(kProduceMessage);
    openCamp();
    order("Train", "12");
    // The answer is lost but the world has taken the order, so the model catches up after the
    // break.
    ASSERT_TRUE(m_oRobot.until([] { return countInModel(kPikeman).training == 12; }));
    expectSoldiers(kPikeman, {930, 12, 0});
    EXPECT_FALSE(isOpen()) << "it would order as many again";

    m_oServer.hangUpAfter("reduceTrainTime");
    tap("Speed up");
    m_oRobot.tap("Use");
    ASSERT_TRUE(m_oRobot.until([] { return countInModel(kPikeman).home == 942; })) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(a<TrainBuffLayer>()));
    expectSoldiers(kPikeman, {942, 0, 0});
}

TEST_F(ProductionTest, PropsAndDiamondsSaveTime) {
    constexpr int kDrums = 5;
    openCamp();
    order("Train", "1000");
    const auto getEnd = [] { return getMyCity()->getTrainingArray().front()->getMillisEnd(); };
    const int64_t end = getEnd();
    tap("Speed up");
    tap(formatStr("Use ×%d", kDrums));
    // Each drum takes 1'800'000 milliseconds, half an hour, off the end: five of them two and a
    // half hours, with one tap.
    EXPECT_TRUE(m_oRobot.until([&] { return getEnd() == end - kDrums * 1'800'000; })) << "one tap uses all that help";
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(15026), 0);
    EXPECT_EQ(lord().countProps(15026), 0);
    EXPECT_EQ(m_oRobot.all("Buy").size(), 2) << "nothing is sold where he has just tapped";

    // Only the model's purse is emptied, so the window has to offer diamonds and leave the
    // training as it is. 5200 is put back later, or the purse would differ from the world's at the
    // end.
    getMyRole()->setMoney(0);
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees("You don't have enough diamonds. Buy some now?"));
    m_oRobot.find<BMMessageBox>()->callClose();
    EXPECT_EQ(getEnd(), end - kDrums * 1'800'000);
    getMyRole()->setMoney(5200);
    tap("Buy");
    EXPECT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees(a<TrainBuffLayer>()); })) << "they are drummed ready";
    m_oRobot.wait(3);
    m_oRobot.awaitReply();
    expectSoldiers(kPikeman, {1900, 0, 0});
    expectSamePurse();
}

TEST_F(ProductionTest, WhatIsTickedMakesThemReadyWithTheSameTap) {
    const auto countDrums = [] { return Backpack::sharedInstance()->getPropertyCount(15026); };
    const int drums = countDrums();
    openCamp();
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    EXPECT_TRUE(m_oRobot.sees(kTick));
    type("300");
    EXPECT_TRUE(m_oRobot.sees(kTick)) << "he has enough of them, and nobody takes it out";
    // The most he can train needs more drums than he has, so the tick goes. Tapping the offer of
    // as many as the drums suffice for brings it back.
    tap("Max");
    EXPECT_FALSE(m_oRobot.sees(kTick)) << "there aren't enough of them";
    tap(containing("Done at once: up to "));
    EXPECT_TRUE(m_oRobot.sees(kTick) && m_oRobot.sees("Done at once")) << m_oRobot.describeScreen();
    type("30");
    EXPECT_TRUE(m_oRobot.sees("Done at once")) << m_oRobot.describeScreen();
    tap(orderOf("Train"));
    // For 30 men one drum is enough; 900 + 30 are at home without the clock being turned on.
    ASSERT_TRUE(m_oRobot.until([&] { return countDrums() == drums - 1; }));
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Pikeman ×30"); })) << m_oRobot.describeScreen();
    expectSoldiers(kPikeman, {930, 0, 0});
    greetRecruits();

    // What the server refuses is left to him.
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    type("30");
    // Training and drumming are two requests. If the second is refused, the men stay in training,
    // the drum isn't spent and "Speed up" is there for him.
    m_oServer.refuse("reduceTrainTime", 11009);
    tap(orderOf("Train"));
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Speed up"); })) << m_oRobot.describeScreen();
    EXPECT_EQ(countDrums(), drums - 1);
}

TEST_F(ProductionTest, TheyAreDrummedReadyAlsoWhenHeHasLeftTheCity) {
    openCamp();
    tap(Sight("Train").in(a<SoldierItemLayer>()));
    type("300");
    EXPECT_TRUE(m_oRobot.sees("Training Drum -2")) << "it takes more than one answer";
    m_oServer.delay("reduceTrainTime", 500);
    m_oRobot.tap(orderOf("Train"));
    ASSERT_TRUE(m_oRobot.until([this] { return !isOpen(); }));
    // Leaves the camp while the drumming is still under way. The rest must not depend on the
    // closed window: 900 + 300 are at home in the end.
    ASSERT_TRUE(showRoot("InnerCityLayer"));
    EXPECT_TRUE(m_oRobot.until([] { return countInModel(kPikeman).home == 1200; }));
}

TEST_F(ProductionTest, WhoeverUsesWhatHeNoLongerHasPaysNothing) {
    openCamp();
    order("Train", "1000");
    tap("Speed up");
    // Takes the drums out of the model's bag behind the back of the open window, whose button
    // still says ×5. The tap must not fall back on diamonds.
    Backpack::sharedInstance()->saveProperty(15026, -5);
    const int diamonds = getMyRole()->getMoney();
    tap("Use ×5");
    m_oRobot.awaitReply();
    EXPECT_EQ(getMyRole()->getMoney(), diamonds);
}

TEST_F(ProductionTest, WhatIsOverCannotBeHurried) {
    openCamp();
    order("Train", "300");
    tap("Speed up");
    // The training ends while the window is open, so the button offers drums for something that is
    // gone.
    getMyCity()->getTrainingArray().clear();
    tap("Use ×2");
    EXPECT_TRUE(m_oRobot.sees("This is finished already."));
    EXPECT_FALSE(m_oRobot.sees(a<TrainBuffLayer>()));
}

TEST_F(ProductionTest, WhoCanBeTrainedSinceTheLastLevelShinesOnce) {
    const auto lookAt = [this](int building, int kind, const char* name) {
        addNovelty(building, kind);
        // The first visit shows the sign and uses it up; the second finds none.
        for (const bool isNew : {true, false}) {
            Node* screen = building == iTYPE_MILITARY_CAMP ? openCamp() : openWall();
            m_oRobot.wait(1);
            if (const char* folder = std::getenv("PICTURES"); folder != nullptr && isNew)
                m_oRobot.save(formatStr("%s/new-%d.png", folder, building));
            EXPECT_EQ(m_oRobot.sees("New!"), isNew);
            if (isNew) EXPECT_TRUE(m_oRobot.sees(containing(name))) << m_oRobot.describeScreen();
            closeScreen(screen);
            m_oRobot.wait(0.5f);
        }
    };
    lookAt(iTYPE_MILITARY_CAMP, 121040, "Huntsman");
    // The last kind in the wall's list is taken, with its name from the same row, as the list is
    // made for the player's house.
    const auto defences = getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_WALL);
    lookAt(iTYPE_MILITARY_WALL, defences.back()->getType(), defences.back()->getName().c_str());
}

TEST_F(ProductionTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "camp", [&] { return openCamp(); });
    everywhere(m_oRobot, "wall", [&] { return openWall(); });
    openCamp();
    order("Train", "300");
    // Half of them are done.
    Training& training = *getMyCity()->getTrainingArray()[0];
    // Puts the beginning as far before now as the end lies after it: with now at 1000 and the end
    // at 1600 it becomes 400, so 600 of 1200 have passed.
    training.setMillisBegin(2 * getMillisServer() - training.getMillisEnd());
    everywhere(m_oRobot, "camp-busy", [&] { return openCamp(); });
    // Until the camp lies in the dark.
    const auto settle = [&](Node* window) {
        m_oRobot.wait(0.4f);
        return window;
    };
    everywhere(m_oRobot, "hurry",
               [&] { return settle(openScreen(TrainBuffLayer::create(getMyCity()->getTrainingArray()[0]))); });
    everywhere(m_oRobot, "train",
               [&] { return settle(openScreen(TrainLayer::create(Ref<Soldier>(rowsOf<Soldier>().find(kPikeman))))); });
}

TEST_F(ProductionTest, AYoungLordsCampHasRoomForItsFewTexts) {
    // Each setting stays for the pictures after it: the young lord with a camp of level 1 comes
    // first, then the same camp in the snow, and there at last the riders.
    becomeYoung(5);
    CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)->setLevel(1);
    everywhere(m_oRobot, "camp-young", [&] { return openCamp(); });
    everywhere(m_oRobot, "train-young", [&] {
        Node* window = openScreen(TrainLayer::create(Ref<Soldier>(rowsOf<Soldier>().find(kPikeman))));
        m_oRobot.wait(0.4f);
        return window;
    });
    constexpr int kSnowLand = 1;
    getMyCity()->setNodeId(combine(kSnowLand, 30, 30));
    everywhere(m_oRobot, "camp-snow", [&] { return openCamp(); });
    Mission::setMissionPrimary({kStopRiders});
    everywhere(m_oRobot, "camp-riders", [&] { return openCamp(); });
}
