/*
 * Checks how race, wall, technologies, hero, weapons and props raise the attack and defence of
 * whole troops and of single soldiers. For a troop, raise rebuilds the model from an Army, and
 * calcTroopBattleValue works on what it returns. For a soldier, getAddInfo and calcSoldierValue
 * start from a SoldierCard, which leads to a hero and troop of the model or to a reported troop.
 * The percentages of all sources are added up and then applied once; effects in the tables count
 * 100 for 1 %.
 */
#include "model/battle/BattleValue.h"

#include "model/battle/SoldierCard.h"
#include "model/city/Tech.h"
#include "model/heroes/Hero.h"
#include "model/troops/BattleBuffMgr.h"
#include "tests/model/BattleTest.h"

namespace {

/// Strikes with 10 and withstands 10.
constexpr int kInfantry = 120150;
/// Strikes with 71, and withstands cavalry best, with 131.
constexpr int kArcher = 120140;
// Has the archer's values but the wall, 10008, as its building, so a bonus of 0 can't come from
// empty values.
constexpr int kTrap = 120400;
constexpr int kHeroId = 5;
constexpr int kTroopId = 9;

/// A troop and all that strengthens it.
struct Army {
    // 101 soldiers make 1010, so 5 or 25 % more ends in a half and shows that results are cut, not
    // rounded: 1262.5 becomes 1262.
    std::vector<std::pair<int, int>> teams = {{kInfantry, 101}};
    RaceType race = RaceType::Sidrath;
    // Level 1 has no increase, so this wall adds nothing.
    int wall = 1;
    std::vector<std::pair<int, int>> techs = {};
    int hero = 0;
    std::vector<int> worn = {};
    std::vector<int> props = {};
};

class BattleValueTest : public BattleTest {
protected:
    void SetUp() override {
        BattleTest::SetUp();
        // Both rates are static, hence the reset in TearDown. At 0.001, a hero with attack 250 and
        // defence 110 adds 25 and 11 %.
        VarMgr::sm_fHeroAdditionRate = 0.001f;
        VarMgr::sm_fRaceAdditionAtkSoldier = 0.05f;
        addRows(
            "base_soldier(Type,AttackDamage,Damage,DefendMage,DefendCavalry,DefendArchers,DefendInfantry,Speed,"
            "PreBuildingID)",
            "(120140,71,31,120,131,90,110,50,10009),(120400,71,31,120,131,90,110,50,10008)");
        addRows("base_hero(heroId,AtkInit,AtkIncrease,DfdInit,DfdIncrease)", "(1001,50,10,30,4)");
        // This growth serves a hero known just by newId and level, such as the boss's: 1.5 × 10 ×
        // 10 + 50 = 200 gives 20 %, and 1.5 × 4 × 10 + 30 = 90 gives 9 %.
        addRows("base_hero_ex(newId,Growth)", "(100111,1.5)");
        // For archers that attack.
        addRows("base_skill(id,InitEffect,LevelEffect,EffectType)", "(4,1000,100,490)");
        // Attack 108 and defence 5, then defence 10 and 20. As a set they add 50 and 70.
        addRows("base_weapon(ID,Type,SuitType,InitAtc,AtcIncrease,InitDfn,DfnIncrease)",
                "(11,1,11,8,1,5,0),(12,2,11,900,1,10,0),(13,3,11,900,1,20,0),(14,4,11,900,1,99,0)");
        // The values of 1000 must not count, just as the 900 and 99 above. The whole set has
        // defence 5 + 10 + 20 + 70 = 105, which is 10.5 %. Without weapon 12 the set adds nothing.
        addRows("base_suitWeapon(ID,Weapon1Id,Attck,Defense)", "(1,11,50,1000),(2,11,1000,70)");
        addRows("base_tech(techId,LevelEffect)", "(14006,100)");
        addRows("base_AllianceTech(id,LevelEffect)", "(20000,100),(20002,300),(20007,700)");
        addRows("base_props(id,effect)", "(15017,1000),(15018,2000),(15019,1500)");
    }
    void TearDown() override {
        VarMgr::sm_fHeroAdditionRate = 0;
        VarMgr::sm_fRaceAdditionAtkSoldier = 0;
        BattleTest::TearDown();
    }

    /// Beside it stand a technology that isn't in force, a sword of another hero, and a prop of another troop.
    Troop& raise(const Army& army) {
        // The cases of a test share one model, so whatever an earlier case left is cleared before
        // the new army is built.
        DataModel& model = *DataModel::sharedInstance();
        m_pRole->setRaceType(army.race);
        m_pCity->getBuildingArray().clear();
        m_pCity->getTroopArray().clear();
        addBuilding(iTYPE_MILITARY_WALL, army.wall);
        model.getTechArray().clear();
        for (const auto& [id, level] : army.techs) addTech(id, level, 1);
        // Were it counted despite its status 0, it would add 50 × 3 = 150 %.
        addTech(20002, 50, 0);
        model.getHeroArray().clear();
        if (army.hero != 0) addHero(army.hero);
        model.getWeaponArray().clear();
        for (const int weapon : army.worn) addWeapon(weapon, kHeroId);
        addWeapon(11, kHeroId + 1);
        // Props of the case before would otherwise still help this troop, as its id stays the
        // same.
        BattleBuffMgr::createInstance()->removeBattleBuff(kTroopId);
        take({15017}, kTroopId + 1);
        take(army.props, kTroopId);
        std::vector<Ref<Team>> teams;
        for (const auto& [type, count] : army.teams) teams.push_back(makeTeam(type, count));
        Troop* troop = addTroop(kTroopId, TroopType::Formed, teams);
        if (army.hero != 0) troop->setHeroId(kHeroId);
        return *troop;
    }

private:
    static void addTech(int id, int level, int status) {
        auto tech = Tech::create();
        tech->setTechId(id);
        tech->setTechLevel(level);
        tech->setTechStatus(status);
        DataModel::sharedInstance()->getTechArray().push_back(tech);
    }
    /// Growth 2 and level 10: attack 2 × 10 × 10 + 50, defence 2 × 4 × 10 + 30.
    static void addHero(int newId) {
        auto hero = Hero::create();
        hero->setId(kHeroId);
        hero->setNewId(newId);
        hero->setLevel(10);
        hero->setInitialGrowth(2);
        DataModel::sharedInstance()->add(hero);
    }
    static void addWeapon(int baseId, int64_t heroId) {
        auto weapon = Weapon::create();
        weapon->setBaseId(baseId);
        weapon->setLevel(2);
        weapon->setHeroId(heroId);
        DataModel::sharedInstance()->getWeaponArray().push_back(weapon);
    }
    static void take(const std::vector<int>& props, int64_t troopId) {
        BattleBuffMgr& buffs = *BattleBuffMgr::sharedInstance();
        // Props are added without a troop and then received by one, so each troop's props must be
        // received before the next ones are added.
        for (const int prop : props) buffs.addBattleBuff(prop);
        buffs.receiveBattleBuff(troopId);
    }
};

}  // namespace

TEST_F(BattleValueTest, ATroopIsWorthWhatItsSoldiersHaveWithAllThatHelpsThem) {
    constexpr int kHero = 100'111;
    const std::vector<std::pair<int, int>> techs = {{14006, 3}, {20000, 1}, {20002, 2}, {20007, 1}};
    // All together, attack gets 5 + 9 + 25 + 15.8 + 30 = 84.8 %, and 1010 × 1.848 = 1866.48 is cut
    // to 1866. Each team is cut by itself: 1100.9 and 7816.39 give 8916, not 8917. The first
    // team's kind decides whether technology 14006 helps, and then it helps the archers too. In
    // single precision 20'000'001 becomes 20'000'000, which the expected value keeps. A hero
    // without configuration brings the whole troop to 0.
    const struct {
        const char* name;
        Army army;
        int attack;
        int defence;
    } cases[] = {
        {"alone", {}, 1010, 1010},
        {"house of attackers, +5 %", {.race = RaceType::Ambrel}, 1060, 1010},
        {"wall, +25 %", {.wall = 2}, 1010, 1262},
        {"house of builders, wall +30 %",
         {.teams = {{kArcher, 101}}, .race = RaceType::Corvane, .wall = 2},
         7171,
         17200},
        {"technologies, 3 + 6 and 3 + 1 + 7 %", {.techs = techs}, 1100, 1121},
        {"each team by itself, with the first one's technology",
         {.teams = {{kInfantry, 101}, {kArcher, 101}}, .techs = {{14006, 9}}},
         1100 + 7816,
         1100 + 14421},
        {"the second one's technology",
         {.teams = {{kArcher, 101}, {kInfantry, 101}}, .techs = {{14006, 9}}},
         8181,
         14241},
        {"hero, +25 and 11 %", {.hero = kHero}, 1262, 1121},
        {"hero with weapons, +10.8 and 2.5 %", {.hero = kHero, .worn = {11, 13, 14}}, 1371, 1146},
        {"hero with a whole set, +15.8 and 10.5 %", {.hero = kHero, .worn = {11, 12, 13, 14}}, 1422, 1227},
        {"props, +10 and 20 %", {.teams = {{kArcher, 101}}, .props = {15017, 15018, 15019}}, 9322, 13231},
        {"all together, +84.8 and 57.5 %",
         {.race = RaceType::Ambrel,
          .wall = 2,
          .techs = techs,
          .hero = kHero,
          .worn = {11, 12, 13, 14},
          .props = {15017, 15018}},
         1866,
         1590},
        {"more than single precision can tell apart", {.teams = {{kInfantry, 20'000'001}}}, 200'000'000, 200'000'000},
        {"hero without configuration", {.hero = 777'711}, 0, 0},
        {"nobody", {.teams = {}}, 0, 0},
    };
    for (const auto& test : cases) {
        const BattleValue value = calcTroopBattleValue(raise(test.army));
        EXPECT_EQ(value.attack, test.attack) << test.name;
        EXPECT_EQ(value.defence, test.defence) << test.name;
    }
}

TEST_F(BattleValueTest, ATroopOfAnotherCastleStandsBehindItsOwnWall) {
    Troop& troop = raise({.wall = 2});
    // This castle has no buildings, so the defence stays 1010; the wall of the other city would
    // make it 1262.
    auto castle = City::create();
    castle->setId(71);
    DataModel::sharedInstance()->getCityArray().push_back(castle);
    troop.setCityId(71);
    EXPECT_EQ(calcTroopBattleValue(troop).defence, 1010);
}

TEST_F(BattleValueTest, ASoldierHasWhatHelpsHimWhereHeIsMet) {
    constexpr int kHero = 100'111;
    raise({.race = RaceType::Ambrel, .wall = 2, .hero = kHero, .props = {15017, 15019}});
    // The hero brings his own growth of 2. Skill 4 at level 1 adds its InitEffect, 10 %, to attack
    // and defence, which lifts the 40 and 36 % of the troop below to 50 and 46.
    const battleEnd battle = read(R"(roleInfo { raceType: 0 troopInfo {
        propIds: 15017 teamInfo { soldierType: 120140 count: 8 }
        heroInfo { baseHeroInfoId: 100111 level: 10 initGrowth: 2 skillId1: 4 skillLev1: 1 } } })");
    const Ref<TroopX> reported = TroopX::parseFromTroopInfo(battle.roleinfo(0), battle.roleinfo(0).troopinfo(0),
                                                            5'000'000, NodeType::Village, false);
    const SoldierCard atHome{.soldierType = kArcher, .type = SoldierItemType::MiliCamp};
    const SoldierCard ofTroop{.soldierType = kArcher,
                              .type = SoldierItemType::Troop,
                              .heroNewId = kHero,
                              .heroLevel = 10,
                              .heroId = kHeroId,
                              .troopId = kTroopId};
    const SoldierCard ofBoss{
        .soldierType = kArcher, .type = SoldierItemType::Boss, .heroNewId = kHero, .heroLevel = 10};
    // The gains are cut value by value: 25 % of 131 is 32.75 and counts as 32. A soldier missing
    // from the report gets nothing, even though the city has a wall and a race that would help him
    // at home.
    const struct {
        const char* name;
        SoldierCard card;
        // Attack and damage; defence against mages, cavalry, archers and infantry; speed.
        AddInfo expected;
    } cases[] = {
        {"at home, +5 and 25 %", atHome, {3, 1, 30, 32, 22, 27, 0}},
        {"on the wall", {.soldierType = kTrap, .type = SoldierItemType::MiliCamp}, {}},
        {"in a troop, +40, 36 and 15 %", ofTroop, {28, 12, 43, 47, 32, 39, 7}},
        {"of a boss, +20 and 9 %", ofBoss, {14, 6, 10, 11, 8, 9, 0}},
        {"in the wild", {.soldierType = kArcher}, {}},
        {"in a report, +50 and 46 %",
         {.soldierType = kArcher, .type = SoldierItemType::Troop, .reported = reported},
         {35, 15, 55, 60, 41, 50, 0}},
        {"not in the report", {.soldierType = kInfantry, .type = SoldierItemType::Troop, .reported = reported}, {}},
    };
    for (const auto& test : cases) {
        const AddInfo info = getAddInfo(test.card);
        EXPECT_EQ(info, test.expected) << test.name << ": " << info.attack << ' ' << info.damage << ' '
                                       << info.defendMage << ' ' << info.defendCavalry << ' ' << info.defendArchers
                                       << ' ' << info.defendInfantry << ' ' << info.speed;
    }
    // The value itself isn't cut: 85.2 here, where getAddInfo gives 14 of the 14.2 gained. Defence
    // is the best of the four.
    EXPECT_NEAR(calcSoldierValue(ofBoss).attack, 71 * 1.2, 1e-3);
    EXPECT_NEAR(calcSoldierValue(ofBoss).defence, 131 * 1.09, 1e-3);
}
