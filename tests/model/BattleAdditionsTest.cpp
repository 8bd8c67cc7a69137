#include <gmock/gmock.h>

#include "localdb/NodeMgr.h"
#include "model/battle/TroopX.h"
#include "tests/model/BattleTest.h"

using testing::FloatNear;
using testing::Pointwise;

class BattleAdditionsTest : public BattleTest {
protected:
    void SetUp() override {
        BattleTest::SetUp();
        VarMgr::sm_fHeroAdditionRate = 0.001f;
        VarMgr::sm_fRaceAdditionAtkSoldier = 0.05f;
        // The second star of a hero whose first one grows by 1.5.
        addRows("base_hero(heroId,AtkInit,AtkIncrease,DfdInit,DfdIncrease)", "(1001,50,10,30,4)");
        addRows("base_hero_ex(newId,Growth)", "(100111,1.5),(100112,9)");
        addRows("base_skill(id,InitEffect,LevelEffect,EffectType)",
                "(1,20000,5000,2),(2,1000,100,599),(3,1000,100,590),(4,1000,100,390),(5,1000,100,921),"
                "(6,1000,100,321),(7,1000,100,999)");
        addRows("base_weapon(ID,Type,SuitType,InitAtc,AtcIncrease,InitDfn,DfnIncrease)",
                "(11,1,11,8,1,5,0),(12,2,11,900,1,10,0),(13,3,11,900,1,20,0),(14,4,11,900,1,99,0)");
        addRows("base_suitWeapon(ID,Weapon1Id,Attck,Defense)", "(1,11,50,1000),(2,11,1000,70)");
        addRows("base_tech(techId,LevelEffect)", "(14006,100),(14007,200),(14010,300),(14011,400)");
        addRows("base_AllianceTech(id,LevelEffect)",
                "(20000,100),(20001,200),(20002,300),(20003,9000),(20005,500),(20006,600),(20007,700),(20008,800)");
        addRows("base_map_block", "(1,3004,1,0,1000),(1,5006,1,1,1000)");
        NodeMgr::sharedInstance().load();
    }
    void TearDown() override {
        VarMgr::sm_fHeroAdditionRate = 0;
        VarMgr::sm_fRaceAdditionAtkSoldier = 0;
        BattleTest::TearDown();
    }
    /// The first troop of a role, with a team of this kind.
    static Ref<TroopX> parse(int soldierType, int nodeId, const std::string& role) {
        battleEnd report = read("roleInfo { " + role + " }");
        auto& info = *report.mutable_roleinfo(0);
        auto& troop = info.troopinfo_size() > 0 ? *info.mutable_troopinfo(0) : *info.add_troopinfo();
        troop.add_teaminfo()->set_soldiertype(soldierType);
        return TroopX::parseFromTroopInfo(info, troop, nodeId, NodeType::Village, true);
    }
    static std::string tech(int id, int level) { return formatStr("techInfo { techId: %d level: %d } ", id, level); }
    static std::string hero(const std::string& text) { return "troopInfo { heroInfo { " + text + " } }"; }
};

TEST_F(BattleAdditionsTest, EverySourceStrengthensWhatItShould) {
    constexpr int kInfantry = 120150;
    constexpr int kSiege = 120340;
    constexpr int kPlain = 2'003'004;
    constexpr int kOtherGround = 2'005'006;
    constexpr int kOtherLand = 5'003'004;
    const struct {
        int soldierType;
        int nodeId;
        std::string role;
        // Attack in general, against mages and cavalry; defence against mages, cavalry, archers and infantry; speed.
        std::vector<float> expected;
    } cases[] = {
        {kInfantry, kPlain, "troopInfo { battleType: 3 }", {1, 1, 1, 1, 1, 1, 1, 1}},
        {kInfantry, 0, "raceType: 0", {1.05f, 1.05f, 1.05f, 1, 1, 1, 1, 1}},
        // The ground helps those who defend it, where it is of the right kind.
        {kInfantry, kPlain, "troopInfo { battleType: 0 }", {1, 1, 1, 1.1f, 1.1f, 1.1f, 1.1f, 1}},
        {kInfantry, kOtherGround, "troopInfo { battleType: 0 }", {1, 1, 1, 1, 1, 1, 1, 1}},
        {kInfantry, kOtherLand, "troopInfo { battleType: 0 }", {1, 1, 1, 1, 1, 1, 1, 1}},
        // Items count once each.
        {kInfantry, 0, "troopInfo { propIds: [15017, 15017, 15018] }", {1.3f, 1.3f, 1.3f, 1.3f, 1.3f, 1.3f, 1.3f, 1}},
        // Of a technology that is told twice the first level counts. Only who has none for the class marches faster.
        {kInfantry,
         0,
         tech(14006, 2) + tech(14006, 9) + tech(14011, 1),
         {1.02f, 1.02f, 1.02f, 1.02f, 1.02f, 1.02f, 1.02f, 1}},
        {kSiege, 0, tech(14007, 1) + tech(14010, 1), {1.03f, 1.03f, 1.03f, 1.03f, 1.03f, 1.03f, 1.03f, 1}},
        {kSiege, 0, tech(14007, 1) + tech(14011, 1), {1, 1, 1, 1, 1, 1, 1, 1.04f}},
        // The alliance's technologies.
        {kInfantry, 0, tech(20000, 1) + tech(20003, 1), {1, 1, 1, 1.01f, 1.01f, 1.01f, 1.01f, 1}},
        {kInfantry, 0, tech(20001, 1) + tech(20002, 1) + tech(20005, 1), {1.03f, 1.08f, 1.05f, 1, 1, 1, 1, 1}},
        {kInfantry, 0, tech(20006, 1) + tech(20007, 1) + tech(20008, 1), {1, 1, 1, 1.07f, 1.06f, 1, 1, 1.08f}},
        // Skills for infantry: in all, and for its attack.
        {kInfantry,
         0,
         hero("skillId1: 2 skillLev1: 3 skillId2: 3 skillLev2: 1"),
         {1.22f, 1.22f, 1.22f, 1.12f, 1.12f, 1.12f, 1.12f, 1}},
        // For cavalry, against mages, and one that never helps.
        {kInfantry,
         0,
         hero("skillId1: 4 skillLev1: 1 skillId2: 5 skillLev2: 0 skillId3: 6 skillLev3: 1"),
         {1, 1, 1, 1.1f, 1, 1, 1, 1}},
        // An unknown one, and one for all.
        {kSiege,
         0,
         hero("skillId1: 99 skillLev1: 1 skillId3: 7 skillLev3: 1"),
         {1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 1}},
    };
    for (const auto& test : cases) {
        const Ref<TroopX> troop = parse(test.soldierType, test.nodeId, test.role);
        const TeamX& team = troop->getTeamArray().at(0);
        std::vector<float> additions(8, team.getAdditions().speed);
        for (int type = 0; type < 7; ++type) additions[type] = team.getAddition(static_cast<FightAddType>(type));
        EXPECT_THAT(additions, Pointwise(FloatNear(1e-6f), test.expected)) << test.role;
    }
}

TEST_F(BattleAdditionsTest, AHeroAddsItsValuesSkillsAndEquipment) {
    const Ref<TroopX> troop = parse(120150, 0, hero(R"(
        baseHeroInfoId: 100112 level: 10 skillId1: 1 skillLev1: 3
        equipmentInfo { baseEquipmentId: 11 reforceLevel: 2 } equipmentInfo { baseEquipmentId: 12 reforceLevel: 2 }
        equipmentInfo { baseEquipmentId: 13 reforceLevel: 2 } equipmentInfo { baseEquipmentId: 14 reforceLevel: 2 }
        equipmentInfo { baseEquipmentId: 99 })"));
    // Growth 1.5 × 1.08 = 1.62. Attack 1.62 × 10 × 10 + 50, the skill 10 × (2 + 2 × 0.5), the weapon 108, the set 50.
    EXPECT_NEAR(troop->getAddHeroAtk(), 0.4, 1e-6);
    // Defence 1.62 × 4 × 10 + 30, three pieces 5 + 10 + 20, the set 70.
    EXPECT_NEAR(troop->getAddHeroDfd(), 0.1998, 1e-6);
    EXPECT_NEAR(troop->getTeamArray().at(0).getAddition(FightAddType::Attack), 1.4, 1e-6);

    // Its own growth counts where it has one; a hero that the tables lack adds nothing.
    EXPECT_NEAR(parse(120150, 0, hero("baseHeroInfoId: 100111 level: 1 initGrowth: 2"))->getAddHeroAtk(), 0.07, 1e-6);
    EXPECT_EQ(parse(120150, 0, hero("baseHeroInfoId: 100211 level: 1 initGrowth: 2"))->getAddHeroAtk(), 0);
}
