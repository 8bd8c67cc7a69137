/*
 * Checks the rules that read several model objects together: population, upkeep, battles, wild
 * land, routes, soldier codes and hero growth. Each test puts its buildings, troops or marches
 * into the shared role, city and DataModel and then asks the helpers, which work from that state.
 * Where an event or a server message changes the model, the test sends it and looks at both the
 * changed state and the events posted on. Numbers in the expectations can be worked out from the
 * rows that the fixture or the test adds.
 */
#include "localdb/NodeMgr.h"
#include "localdb/TextConfig.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Supply.h"
#include "model/heroes/Hero.h"
#include "model/troops/Training.h"
#include "model/troops/TroopHelper.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/WildHelper.h"
#include "model/world/WildNode.h"
#include "net/Dispatch.h"
#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

// Both soldier kinds need a population of 2, but the crossbow also takes 3 of the wall's space.
// House level 2 is left out for the test of gaps.
class EntityTest : public ModelTest {
protected:
    static constexpr int kArcher = 120140;
    static constexpr int kCrossbow = 120460;

    void SetUp() override {
        ModelTest::SetUp();
        addRows("base_house(ID,BuildingLevel,PopulationMax)", "(10002,1,100),(10002,3,300)");
        addRows("base_wall(ID,BuildingLevel,DefenseSpace,Persistence)",
                "(10008,0,0,0),(10008,1,50,1000),(10008,2,60,2000)");
        addRows("base_soldier(Type,PreBuildingID,Population,SpaceCosts)", "(120140,10009,2,0),(120460,10008,2,3)");
    }
};

// Houses give 100 + 300. The archers use 150 * 2, the crossbows on the wall use none, and the kind
// without a row counts for nothing. The wall has room for 50 and holds 20 * 3, so the free space
// goes below zero and is not cut off.
TEST_F(EntityTest, CrossbowsAndTheInjuredCountAsTheyShould) {
    addBuilding(10002, 1);
    addBuilding(10002, 3);
    addBuilding(10008, 1);
    addTroop(1, TroopType::Ungrouped, {makeTeam(kArcher, 150), makeTeam(kCrossbow, 20), makeTeam(129999, 5)});
    EXPECT_EQ(CityHelper::getPopuTotal(), 400);
    EXPECT_EQ(CityHelper::getPopuUsed(), 300);
    EXPECT_EQ(CityHelper::getSpaceAvailable(*m_pCity), -10);

    auto injured = Troop::create();
    injured->getTeamArray() = {makeTeam(kCrossbow, 60)};
    DataModel::sharedInstance()->setTroopInjured(injured);
    // Injured crossbows do need room in the houses: 400 - 300 - 60 * 2 is -20.
    EXPECT_EQ(CityHelper::getPopuAvailable(), -20);
    for (const int kind : {kArcher, kCrossbow}) {
        auto training = Training::create();
        training->setSoldierType(kind);
        training->setQuantity(10);
        m_pCity->getTrainingArray().push_back(training);
    }
    // Of the two trainings the archers count, 10 * 2, and the crossbows do not.
    EXPECT_EQ(CityHelper::getPopuAvailable(), -40);
}

TEST_F(EntityTest, ADissolvedTroopFreesItsHeroAndEatsNoMore) {
    addRows("base_farmland(ID,BuildingLevel,PerHourProduction)", "(10012,1,3600)");
    addBuilding(10012, 1, 5);
    auto hero = Hero::create();
    hero->setId(3);
    hero->setIsGroup(true);
    DataModel::sharedInstance()->add(hero);
    addTroop(1, TroopType::Ungrouped, {makeTeam(kArcher, 10)});
    addTroop(2, TroopType::Formed, {makeTeam(kArcher, 100)})->setHeroId(3);
    ResourceMgr* resources = ResourceMgr::createInstance();
    TroopHelper::rmTroopById(1);
    TroopHelper::rmTroopById(9);
    // The ungrouped troop 1 cannot be dissolved and the id 9 is unknown, so both troops are still
    // there.
    EXPECT_EQ(m_pCity->getTroopArray().size(), 2U);
    TroopHelper::rmTroopById(2);
    EXPECT_FALSE(TroopHelper::isMyOwnTroop(2));
    EXPECT_FALSE(hero->getIsGroup());
    pass(1);
    // The manager was made while both troops stood there and ate 220 together. After the tick the
    // 10 archers that remain eat 20.
    EXPECT_EQ(resources->getTroopConsumeTotalPerHour(), 20);
    ResourceMgr::purge();
}

// A march counts when it is battling, ends at the city's point and lies in the same land. A battle
// id alone does not make it a battle, and the same point in land 3 is another place. An attack
// aimed at the node also counts, without a march.
TEST_F(EntityTest, TheCityFightsWhereABattlingMarchEnds) {
    m_pCity->setNodeId(2'012'045);
    auto march = Marching::create();
    march->setBattleId(5);
    march->setLandId(2);
    march->setActionPath("13045,12045");
    DataModel::sharedInstance()->add(march);
    EXPECT_FALSE(MarchHelper::isCityStatusBattling(*m_pCity));
    EXPECT_TRUE(MarchHelper::getMarchingArrayByBattleId(5).empty());
    march->setIsBattling(true);
    EXPECT_TRUE(MarchHelper::isCityStatusBattling(*m_pCity));
    EXPECT_EQ(MarchHelper::getMarchingArrayByBattleId(5).size(), 1U);
    march->setLandId(3);
    EXPECT_FALSE(MarchHelper::isCityStatusBattling(*m_pCity));
    auto attack = ActionStart::create();
    attack->setEnd(2'012'045);
    attack->setIsBattling(true);
    DataModel::sharedInstance()->add(attack);
    EXPECT_TRUE(MarchHelper::isCityStatusBattling(*m_pCity));
}

TEST_F(EntityTest, TheMainCityIsFreeWhenItsOccupierLeaves) {
    m_pCity->setNodeId(2'012'045);
    m_pCity->setOccupyRoleId(9);
    const Listener others("event_abandon_occupy");
    // The number of posts is the sum so far. Leaving another node posts the event and keeps the
    // occupier; leaving the city's node clears the occupier and posts nothing more.
    for (const auto& [node, occupier, posts] : {std::tuple{2'012'046, 9, 1}, std::tuple{2'012'045, 0, 1}}) {
        auto left = std::make_shared<args>(makeReply(3, 11));
        left->mutable_abandonoccupy()->set_dstnodeid(node);
        dispatch(left, Delivery::Live);
        EXPECT_EQ(m_pCity->getOccupyRoleId(), occupier);
        EXPECT_EQ(others.m_iHeard, posts);
    }
}

TEST_F(EntityTest, TheLordsLevelLimitsWildLand) {
    addRows("base_role_cfg(Level,OccupyWildCount)", "(1,1)");
    EXPECT_TRUE(WildHelper::canOccupyWild());
    for (const bool occupied : {false, true}) {
        auto wild = WildNode::create();
        wild->setIsOccupied(occupied);
        // Asked before the node is added. The free node in the first round does not use up the one
        // place that level 1 allows; the occupied one does.
        EXPECT_TRUE(WildHelper::canOccupyWild());
        m_pCity->getWildNodeArray().push_back(wild);
    }
    EXPECT_FALSE(WildHelper::canOccupyWild());
    m_pRole->setLevel(2);
    m_pCity->getWildNodeArray().clear();
    // Level 2 has no row, which allows none, even with no land held.
    EXPECT_FALSE(WildHelper::canOccupyWild());
}

TEST_F(EntityTest, LandGivesByItsKind) {
    const std::tuple<int, int, int, int> wilds[] = {// kind, level, grain, iron
                                                    {11, 3, 28, 0},
                                                    {12, 0, 0, 10},
                                                    {13, 9, 0, 0}};
    for (const auto& [kind, level, grain, iron] : wilds) {
        auto wild = WildNode::create();
        wild->setWildId(kind);
        wild->setLevel(level);
        const WildProduction given = calcWildProduction(*wild);
        EXPECT_EQ(std::tuple(given.grain, given.iron), std::tuple(grain, iron)) << kind;
    }

    write("package/text_config/DBTranslateUI.txt", "63002=iron +\n63005=speed +\n163205=%d diamonds");
    // Texts loaded earlier must be dropped, or the file just written would not be read. The same
    // call at the end keeps these texts from later tests.
    TextConfig::releaseAll();
    addRows("base_map_block", "(1,5005,1,3,1250),(1,5006,1,1,99),(1,5007,1,-1,200),(1,5008,2,0,7)");
    NodeMgr::sharedInstance().load();
    // Amounts are hundredths of a percent cut to whole ones: 1250 shows 12 and 99 shows 0. The
    // block of the second kind puts its 7 into the text as it is, and a node without a block has
    // no text.
    const std::pair<int, const char*> nodes[] = {{2'005'005, "speed +12%"},
                                                 {2'005'006, "iron +0%"},
                                                 {2'005'007, "speed +2%"},
                                                 {2'005'008, "7 diamonds"},
                                                 {2'005'009, ""}};
    for (const auto& [node, text] : nodes) EXPECT_EQ(WildHelper::getFeatureDesc(node), text) << node;
    TextConfig::releaseAll();
}

TEST_F(EntityTest, GapsInLevelTablesAreNothing) {
    EXPECT_EQ(getBuildings(10002, 2), nullptr);
    EXPECT_EQ(getBuildings(10011, 1), nullptr);
    EXPECT_EQ(getBuildings(10002, 0), nullptr);
    EXPECT_EQ(getBuildings(10002, 121), nullptr);
    // Compares pointers: a repeated lookup gives the same object and not a copy.
    EXPECT_EQ(getBuildings(10002, 3), getBuildings(10002, 3));
    EXPECT_EQ(getBuildings(10002, 3)->getBuildingName(), "House");
    // A level holds up to and including its persistence, so 1000 is still level 1 and 1001 is
    // level 2. Above the last row the answer is the highest level, 120.
    const std::pair<int, int> levels[] = {{0, 0}, {1, 1}, {1000, 1}, {1001, 2}, {2001, 120}};
    for (const auto& [persistence, level] : levels) EXPECT_EQ(getWallLevelFromPersistence(persistence), level);
}

TEST_F(EntityTest, RoutesAreReadFromBothEnds) {
    const std::string path = "12045,13045,13046";
    EXPECT_EQ(MarchHelper::getFirstPoint(path), (Point{12, 45}));
    EXPECT_EQ(MarchHelper::getLastPoint(path), (Point{13, 46}));
    EXPECT_EQ(MarchHelper::getReversePath(path), "13046,13045,12045");
    EXPECT_EQ(MarchHelper::getReversePath("12045"), "12045");
    EXPECT_EQ(MarchHelper::getVecPathStr(MarchHelper::getVecPath(path)), path);
    // An empty route gives the origin as its point and an empty list, so callers cannot tell it
    // from a route that ends at 0,0 by the point alone.
    EXPECT_EQ(MarchHelper::getLastPoint(""), (Point{0, 0}));
    EXPECT_TRUE(MarchHelper::getVecPath("").empty());
}

TEST_F(EntityTest, SoldierKindsAreReadFromTheirCode) {
    // The kind is read from the code without any table. The third digit matters as well: 123230
    // ends like the spy 121230 and is none.
    const std::tuple<int, bool, bool, bool> kinds[] = {// spy, siege, wall defence
                                                       {121230, true, false, false},  {120340, false, true, false},
                                                       {122410, false, false, true},  {120460, false, false, true},
                                                       {123230, false, false, false}, {120140, false, false, false}};
    for (const auto& [code, spy, siege, wall] : kinds) {
        const SoldierKind kind{code};
        EXPECT_EQ(std::tuple(kind.isSpy(), kind.isSiege(), kind.isWallDefend()), std::tuple(spy, siege, wall)) << code;
    }
    EXPECT_EQ(Team::getRealType(120150), 1);
    EXPECT_EQ(Team::getRealType(120230), 2);
    EXPECT_EQ(Team::getRealType(120330), 0);
    EXPECT_EQ(TroopHelper::getEffectDescBySoldierType(121340), "AdrMain/gongchengche.png");
    EXPECT_EQ(TroopHelper::getEffectDescBySoldierType(120400), "");
}

TEST_F(EntityTest, HeroesGrowWithGradeAndStar) {
    EXPECT_EQ(calcHeroGrowth(100211, 1.5f), 1.5f);
    float growth = 1.5f;
    // The last digits of 100232 are grade 3 and star 2. Two full grades of five steps and one star
    // make 11. Repeated multiplication is used because the floats are compared exactly, and
    // another way to the power might round differently.
    for (int i = 0; i < 11; ++i) growth *= 1.08f;
    EXPECT_EQ(calcHeroGrowth(100232, 1.5f), growth);

    addRows("base_hero(heroId,AtkInit,AtkIncrease)", "(1002,50,10)");
    addRows("base_hero_ex(newId)", "(100211),(100212)");
    const auto hero = Hero::create();
    hero->setLevel(3);
    hero->setInitialGrowth(1.5f);
    // Without a new id there is no row to start from, so the attack is 0.
    EXPECT_EQ(hero->getActtack(), 0);
    hero->setNewId(100211);
    // 50 at the start and 10 * 1.5 for each of 3 levels make 95. One star more raises the growth
    // to 1.62, and 98.6 is cut to 98.
    EXPECT_EQ(hero->getActtack(), 95);
    hero->setNewId(100212);
    EXPECT_EQ(hero->getActtack(), 98);
}
