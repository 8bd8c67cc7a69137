/*
 * Checks how grain, iron and the lord's other treasures change, and how ResourceMgr turns
 * buildings, technologies, wild nodes and troops into hourly rates. The fixture fills small tables
 * from which the expected numbers follow. A test adds to the shared city, creates the manager
 * where rates matter, and moves the clock with pass(), whose unit is a second. The city's totals
 * are then compared with rate times time. Levels without a table row serve as cases of their own.
 */
#include "model/Rooms.h"
#include "model/city/HallOrders.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Tech.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/TroopCounts.h"
#include "model/world/LandZhuHouInfo.h"
#include "model/world/WildNode.h"
#include "tests/model/ModelTest.h"

class ResourceTest : public ModelTest {
protected:
    static constexpr int kFootman = 120150;
    static constexpr int kCrossbow = 120460;

    void SetUp() override {
        ModelTest::SetUp();
        // The last column is the most the city can hold of grain or iron. Level 3 has no row, and
        // a test below relies on that gap.
        addRows("base_storage", "(10001,1,0,0,0,1000),(10001,2,0,0,0,100000),(10001,4,0,0,0,400000)");
        addRows("base_farmland", "(10012,1,0,0,0,1000),(10012,2,0,0,0,3600)");
        addRows("base_smeltland", "(10013,1,0,0,0,1800)");
        addRows("base_soldier(Type,PreBuildingID,Population)", "(120150,10009,2),(120460,10008,2)");
        // LevelEffect is in hundredths of a percent for each level, so 100 at level 5 adds 5%.
        addRows("base_tech(techId,LevelEffect)", "(14000,100),(14001,200)");
        addRows("base_AllianceTech(id,LevelEffect)", "(20003,100),(20004,100)");
        addRows("base_vip(VipLevel,IronIncrease,GrainIncrease)", "(3,1000,500)");
        createRooms();
    }
    static void addTech(int id, int level, int status = 1) {
        auto tech = Tech::create();
        tech->setTechId(id);
        tech->setTechLevel(level);
        tech->setTechStatus(status);
        DataModel::sharedInstance()->getTechArray().push_back(tech);
    }
    void addWild(int id, int wildId, int level) const {
        auto wild = WildNode::create();
        wild->setId(id);
        wild->setWildId(wildId);
        wild->setLevel(level);
        m_pCity->getWildNodeArray().push_back(wild);
    }
};

TEST_F(ResourceTest, GrainAndIronStopAtTheStorageAndAtZero) {
    addBuilding(10001, 1);
    // With a cap of 1000, a change of 0 or more cuts a surplus down to the cap, while a loss is
    // taken from the surplus itself: 1200 - 100 leaves 1100.
    const std::tuple<int, int, int> changes[] = {
        // held, change, left
        {900, 300, 1000}, {900, 100, 1000}, {1200, 0, 1000}, {1200, -100, 1100}, {50, -80, 0}, {50, -50, 0}};
    for (const auto& [held, change, left] : changes) {
        m_pCity->setTotalGrain(held);
        m_pCity->setTotalIron(held);
        changeResoure(RsType::Grain, change);
        EXPECT_EQ(m_pCity->getTotalGrain(), left) << held << " and " << change;
        // A change of grain must not clamp iron, even when 1200 are held.
        EXPECT_EQ(m_pCity->getTotalIron(), held);
        changeResoure(RsType::Iron, change);
        EXPECT_EQ(m_pCity->getTotalIron(), left) << held << " and " << change;
    }
    m_pCity->setTotalGrain(900);
    EXPECT_TRUE(checkStorageOverbrim(RsType::Grain, 101));
    EXPECT_FALSE(checkStorageOverbrim(RsType::Grain, 100));
    EXPECT_FALSE(checkStorageOverbrim(RsType::Coin, 1'000'000));
}

TEST_F(ResourceTest, ALevyIsRoundedAtEachStep) {
    addRows("base_hall(ID,BuildingLevel,Tax)", "(10000,1,700)");
    addRows("base_tech(techId,LevelEffect)", "(14003,100)");
    addBuilding(10000, 1);
    addTech(14003, 18);
    // Level 18 at 100 each adds 18%. Merging or reordering the rounding steps could give the exact
    // 826 and fail here.
    EXPECT_EQ(getLevyYield(false), 825) << "though 118% of 700 are 826";
}

TEST_F(ResourceTest, TheStorageCountsAtItsLastKnownLevel) {
    changeResoure(RsType::Grain, 2'000'000'000);
    EXPECT_EQ(m_pCity->getTotalGrain(), 999'999'999);

    Building* storage = addBuilding(10001, 1);
    const std::pair<int, int> levels[] = {{1, 1000}, {2, 100'000}, {3, 100'000}, {4, 400'000}};
    for (const auto& [level, maximum] : levels) {
        storage->setLevel(level);
        // In the first round 999,999,999 are already held, so held plus change is 2,999,999,999.
        // That is beyond an int and must not wrap before it is cut to 1000.
        changeResoure(RsType::Grain, 2'000'000'000);
        EXPECT_EQ(m_pCity->getTotalGrain(), maximum) << level;
    }
}

TEST_F(ResourceTest, TheLordsTreasuresHaveNoLimit) {
    m_pRole->setMoney(2'147'483'647);
    changeResoure(RsType::Diamond, 10);
    // Diamonds go past the int range and need a wider total, whereas souls below stop at the int
    // maximum.
    EXPECT_EQ(m_pRole->getMoney(), 2'147'483'657);
    changeResoure(RsType::Coin, 70);
    changeResoure(RsType::Coin, -80);
    EXPECT_EQ(m_pRole->getCoin(), 0);
    changeResoure(RsType::Soul, 2'147'483'647);
    changeResoure(RsType::Soul, 1);
    EXPECT_EQ(m_pRole->getSoulCount(), 2'147'483'647);
    changeResoure(RsType::Exploit, 10);
    changeResoure(RsType::Exploit, -4);
    EXPECT_EQ(m_pRole->getExploit(), 6);
    // This total takes in gains alone, so the loss of 4 doesn't lower it.
    EXPECT_EQ(m_pRole->getExploitAnd(), 10);
}

TEST_F(ResourceTest, ExperienceRaisesTheLevelAsFarAsTheTableGoes) {
    addRows("base_role_cfg(Level,Experience)", "(1,0),(2,100),(3,200),(5,400)");
    RoleInfoMgr::createInstance();
    changeResoure(RsType::Experience, 99);
    EXPECT_EQ(m_pRole->getLevel(), 1);
    // 99 + 206 = 305. Level 2 takes 100 and level 3 takes 200, which leaves 5. With no row for
    // level 4 the climb ends there, although level 5 has one.
    changeResoure(RsType::Experience, 206);
    EXPECT_EQ(m_pRole->getLevel(), 3);
    EXPECT_EQ(m_pRole->getExperience(), 5);
    changeResoure(RsType::Experience, 1000);
    EXPECT_EQ(m_pRole->getLevel(), 3);
}

TEST_F(ResourceTest, TroopsEatByTheirStatus) {
    Troop* troop = addTroop(1, TroopType::Formed, {makeTeam(kFootman, 100), makeTeam(kCrossbow, 50)});
    // The same teams eat half as much again in statuses 2 and 3 as in 0 and 1, and nothing in 5.
    const std::pair<int, float> statuses[] = {{0, 200}, {1, 200}, {2, 300}, {3, 300}, {5, 0}};
    for (const auto& [status, grain] : statuses) {
        troop->setStatus(static_cast<TroopStatus>(status));
        EXPECT_EQ(getTroopPerHourConsume(*troop), grain) << status;
    }
    troop->setStatus(TroopStatus::Standing);
    troop->getTeamArray() = {makeTeam(kFootman, 10), makeTeam(999, 10), makeTeam(kFootman, 10)};
    EXPECT_EQ(getTroopPerHourConsume(*troop), 20);
}

TEST_F(ResourceTest, ADayBringsWhatTheFactoriesGive) {
    addBuilding(10012, 1, 1);
    addBuilding(10012, 2, 2);
    addBuilding(10013, 1, 3);
    ResourceMgr::createInstance();
    // At 4600 an hour, 3 seconds bring 3.83 and 4 seconds 5.11. Fractions have to be carried from
    // second to second, or the next check would find 4 instead of 5.
    pass(3);
    EXPECT_EQ(m_pCity->getTotalGrain(), 3);
    pass(1);
    EXPECT_EQ(m_pCity->getTotalGrain(), 5);
    // The last unit may come a second late: its parts are not exact.
    pass(24 * 3600 - 3);
    EXPECT_EQ(m_pCity->getTotalGrain(), 24 * 4600 + 1);
    EXPECT_EQ(m_pCity->getTotalIron(), 12 * 3600);
}

TEST_F(ResourceTest, EveryBonusCountsForItsResource) {
    addBuilding(10012, 1, 1);
    addBuilding(10013, 1, 2);
    // 14000 gives grain 5%, 14001 gives iron 10% and 20004 another 5%. 20003 has status 0 and adds
    // nothing.
    addTech(14000, 5);
    addTech(14001, 5);
    addTech(20003, 5, 0);
    addTech(20004, 5);
    ResourceMgr* manager = ResourceMgr::createInstance();
    const auto expect = [&](int grain, int iron, const char* with) {
        // Gives the manager a second to take up the change just made before the rates are read.
        pass(1);
        EXPECT_EQ(manager->getGrainProduceTotalPerHour(), grain) << with;
        EXPECT_EQ(manager->getIronProduceTotalPerHour(), iron) << with;
    };
    expect(1050, 1800 * 115 / 100, "technologies");
    manager->updateTechIncrease(20004, 0);
    expect(1050, 1980, "no alliance");
    m_pRole->setRaceType(RaceType::Sidrath);
    // Percentages are added, not multiplied: iron now has 10% + 10%, so 1800 become 2160.
    expect(1150, 2160, "the house");
    m_pRole->setVipLevel(1);
    m_pRole->setExpVipLevel(3);
    expect(1200, 2340, "VIP");
    manager->updateNodeFeatureIncrease(1, 0.25f);
    expect(1450, 2340, "good soil");
    // A new feature replaces the former one: grain falls back to 1200 while iron gains a quarter
    // of 1800, which is 450.
    manager->updateNodeFeatureIncrease(2, 0.25f);
    expect(1200, 2790, "ore");
    DataModel::sharedInstance()->getZhuHouInfo()->setGrainRate(50);
    expect(1200, 2790, "others' land");
    m_pRole->setZhuHouType(2);
    expect(1700, 2790, "own land");
}

TEST_F(ResourceTest, HungryTroopsTakeWholeUnits) {
    addBuilding(10012, 1, 1);
    m_pCity->setTotalGrain(100);
    addTroop(1, TroopType::Ungrouped, {makeTeam(kFootman, 300)});
    addTroop(2, TroopType::Formed, {makeTeam(kFootman, 380)});
    addTroop(3, TroopType::Injured, {makeTeam(kFootman, 5000)});
    ResourceMgr* manager = ResourceMgr::createInstance();
    // The injured don't eat; 300 and 380 footmen at 2 each make 1360. Against 1000 from the farm
    // that is a loss of 0.1 a second: 99.9 are left after 1 second, 99.1 after 9 and 98.8 after
    // 12, shown without the fraction.
    pass(1);
    EXPECT_EQ(manager->getTroopConsumeTotalPerHour(), 1360);
    EXPECT_EQ(m_pCity->getTotalGrain(), 99);
    pass(8);
    EXPECT_EQ(m_pCity->getTotalGrain(), 99);
    pass(3);
    EXPECT_EQ(m_pCity->getTotalGrain(), 98);
    pass(3600);
    EXPECT_EQ(m_pCity->getTotalGrain(), 0);

    manager->setTroopConsumeBuff(2, 0.5f);
    // The 20 is grain, not soldiers: 600 + 20, and half of 760 for troop 2, make 1000.
    manager->addConsumeToUngroupTroop(20);
    pass(1);
    EXPECT_EQ(manager->getTroopConsumeTotalPerHour(), 1000);
    manager->deleteTroopConsume(1);
    manager->deleteTroopConsume(2);
    pass(1);
    EXPECT_EQ(manager->getTroopConsumeTotalPerHour(), 0);
}

TEST_F(ResourceTest, WithoutGrainSourcesNothingIsEaten) {
    m_pCity->setTotalGrain(100);
    // They would eat 20,000 an hour and empty the store within a minute, but nothing is taken
    // until a source of grain exists.
    addTroop(1, TroopType::Ungrouped, {makeTeam(kFootman, 10'000)});
    addWild(5, 12, 10);
    addWild(6, 11, 10);
    ResourceMgr* manager = ResourceMgr::createInstance();
    manager->addWildProducePerHour(5);
    // There is no node 99, so this must change nothing.
    manager->addWildProducePerHour(99);
    pass(60);
    EXPECT_EQ(m_pCity->getTotalGrain(), 100);
    EXPECT_EQ(manager->getIronWildProduceTotalPerHour(), 210);
    EXPECT_EQ(m_pCity->getTotalIron(), 3);

    manager->addWildProducePerHour(6);
    manager->removeWildProduce(5);
    pass(1);
    EXPECT_EQ(manager->getGrainWildProduceTotalPerHour(), 210);
    EXPECT_EQ(manager->getIronWildProduceTotalPerHour(), 0);
    EXPECT_LT(m_pCity->getTotalGrain(), 100);
}

TEST_F(ResourceTest, AFactoryWithoutRowKeepsItsOutput) {
    Building* farm = addBuilding(10012, 2, 1);
    ResourceMgr* manager = ResourceMgr::createInstance();
    // Level 2 yields 3600 an hour, one a second. Level 3 has no row, so the refresh must leave
    // that rate alone, as must the one for 10002, which is no factory.
    farm->setLevel(3);
    manager->refreshResourceFacCfg(*farm);
    manager->refreshResourceFacCfg(*addBuilding(10002, 1, 2));
    pass(10);
    EXPECT_EQ(m_pCity->getTotalGrain(), 10);
}
