#include "localdb/VarMgr.h"
#include "model/EntityHelper.h"
#include "model/config/CfgObjCache.h"
#include "model/services/DataServiceMgr.h"
#include "tests/localdb/DatabaseTest.h"

namespace {

/// Archers and crossbows take 2 people each; crossbows stand on the wall, 3 units of space each.
constexpr const char* kTables =
    "CREATE TABLE base_building(ID,BuildingName,a,b,BuildingDesc);"
    "INSERT INTO base_building VALUES(10002,'House','','',''),(10008,'Wall','','','');"
    "CREATE TABLE base_house(ID,BuildingLevel,GrainRequire,IronRequire,UpgradeTime,PopulationMax);"
    "INSERT INTO base_house VALUES(10002,1,5,6,7,100),(10002,3,50,60,70,300);"
    "CREATE TABLE base_wall(ID,BuildingLevel,GrainRequire,IronRequire,UpgradeTime,DefenseIncrease,BuildIncrease,"
    "DefenseSpace,Persistence);"
    "INSERT INTO base_wall VALUES(10008,0,0,0,0,0,0,0,0),(10008,1,0,0,0,0.1,0,50,1000),(10008,2,0,0,0,0.2,0,60,2000);"
    "CREATE TABLE base_soldier(a,b,c,d,e,f,g,h,i,j,k,l,m,n,o,p,q,r,s,t,u,v,w,x,y,z);"
    "INSERT INTO base_soldier VALUES(120140,'Archer','',0,10009,1,0,0,0,0,0,0,0,2,0,0,0,0,0,0,0,0,0,'','',''),"
    "(120460,'Crossbow','',0,10008,1,0,0,0,0,0,0,0,2,0,0,0,0,0,0,9,3,0,'','','');";

Ref<Team> makeTeam(int soldierType, int quantity) {
    auto team = Team::create();
    team->setSoldierType(soldierType);
    team->setQuantity(quantity);
    return team;
}

Ref<Building> makeBuilding(int type, int level) {
    auto building = Building::create();
    building->setType(type);
    building->setServerLevel(level);
    return building;
}

}  // namespace

class EntityTest : public DatabaseTest {
protected:
    void SetUp() override {
        DatabaseTest::SetUp();
        package("1.0.0", kTables);
        ASSERT_EQ(start(), 1);
        CfgObjCache::sharedInstance().RefreshCache();
        DataServiceMgr::sharedInstance().forgetBuildings();
        VarMgr::sm_iMaxLevelOfBuilding = 120;
        m_pCity = City::create();
        DataModel::createInstance()->getCityArray().push_back(m_pCity);
    }
    void TearDown() override {
        DataModel::purge();
        DatabaseTest::TearDown();
    }
    Ref<City> m_pCity;
};

TEST_F(EntityTest, CrossbowsAndTheInjuredCountAsTheyShould) {
    m_pCity->getBuildingArray() = {makeBuilding(10002, 1), makeBuilding(10002, 3), makeBuilding(10008, 1)};
    auto troop = Troop::create();
    troop->getTeamArray() = {makeTeam(120140, 150), makeTeam(120460, 20), makeTeam(129999, 5)};
    m_pCity->getTroopArray().push_back(troop);
    EXPECT_EQ(EntityHelper::getPopuTotal(), 400);
    EXPECT_EQ(EntityHelper::getPopuUsed(), 300);
    EXPECT_EQ(EntityHelper::getSpaceAvailable(*m_pCity), -10);

    auto injured = Troop::create();
    injured->getTeamArray() = {makeTeam(120460, 60)};
    DataModel::sharedInstance()->setTroopInjured(injured);
    EXPECT_EQ(EntityHelper::getPopuAvailable(), -20);
}

TEST_F(EntityTest, GapsInLevelTablesAreNothing) {
    DataServiceMgr& services = DataServiceMgr::sharedInstance();
    EXPECT_EQ(services.getBuildings(10002, 2), nullptr);
    EXPECT_EQ(services.getBuildings(10011, 1), nullptr);
    EXPECT_EQ(services.getBuildings(10002, 0), nullptr);
    EXPECT_EQ(services.getBuildings(10002, 121), nullptr);
    EXPECT_EQ(services.getBuildings(10002, 3), services.getBuildings(10002, 3));
    EXPECT_EQ(services.getBuildings(10002, 3)->getBuildingName(), "House");
    const std::pair<int, int> levels[] = {{0, 0}, {1, 1}, {1000, 1}, {1001, 2}, {2001, 120}};
    for (const auto& [persistence, level] : levels) EXPECT_EQ(services.getWallLevelFromPersistence(persistence), level);
}

TEST_F(EntityTest, RoutesAreReadFromBothEnds) {
    const std::string path = "12045,13045,13046";
    EXPECT_EQ(EntityHelper::getFirstPoint(path), (Point{12, 45}));
    EXPECT_EQ(EntityHelper::getLastPoint(path), (Point{13, 46}));
    EXPECT_EQ(EntityHelper::getReversePath(path), "13046,13045,12045");
    EXPECT_EQ(EntityHelper::getReversePath("12045"), "12045");
    EXPECT_EQ(EntityHelper::getVecPathStr(EntityHelper::getVecPath(path)), path);
    EXPECT_EQ(EntityHelper::getLastPoint(""), (Point{0, 0}));
    EXPECT_TRUE(EntityHelper::getVecPath("").empty());
}

TEST_F(EntityTest, SoldierKindsAreReadFromTheirCode) {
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
    EXPECT_EQ(EntityHelper::getEffectDescBySoldierType(121340), "AdrMain/gongchengche.png");
    EXPECT_EQ(EntityHelper::getEffectDescBySoldierType(120400), "");
}

TEST_F(EntityTest, HeroesGrowWithGradeAndStar) {
    EXPECT_EQ(calcHeroGrowth(100211, 1.5f), 1.5f);
    float growth = 1.5f;
    for (int i = 0; i < 11; ++i) growth *= 1.08f;
    EXPECT_EQ(calcHeroGrowth(100232, 1.5f), growth);
}
