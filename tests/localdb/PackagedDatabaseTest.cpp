/*
 * Checks the data of the packaged database itself instead of the code that reads it. Two tables of
 * expectations, kReferences and kLadders, are turned into SELECT statements by joining strings, so
 * a new rule of either kind needs just a new entry. The last test lets VarMgr load its constants
 * and collects the complaints it logs. The fixture opens the one shared database() before a test
 * and closes it afterwards.
 */
#include <gtest/gtest.h>

#include "base/BMLog.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"

namespace {

constexpr const char* kProps = "SELECT id FROM base_props";
constexpr const char* kSoldiers = "SELECT Type FROM base_soldier";
constexpr const char* kWeapons = "SELECT ID FROM base_weapon";
constexpr const char* kVariants = "SELECT newId FROM base_hero_ex";

/// Columns that name rows of another table; 0 names none.
struct Reference {
    const char* table;
    // They are pasted into the SELECT, so an expression will do as well as a name:
    // HeroId*100+Grade*10+Star makes 345 of hero 3, grade 4 and star 5, and newId/100 makes 3 of
    // it again.
    std::vector<const char*> columns;
    const char* ids;
};

const Reference kReferences[] = {
    {"base_wild_ex", {"PropId1", "PropId2", "PropId3", "PropId4", "PropId5"}, kProps},
    {"base_trial", {"PropId"}, kProps},
    {"base_trial_award", {"PropId11", "PropId12", "PropId21", "PropId22", "PropId31", "PropId32"}, kProps},
    {"base_gift_level", {"Property1Id", "Property2Id", "Property3Id", "Property4Id"}, kProps},
    {"base_allianceshop", {"goodsid"}, kProps},
    {"base_mission_primary", {"PropId"}, kProps},
    {"regress", {"propsId"}, kProps},
    {"base_props", {"item1", "item2", "item3"}, kProps},
    {"base_hero", {"HeroSoulId"}, kProps},
    {"base_copy", {"EnemyId", "EnemySize"}, kSoldiers},
    {"base_lansquenet", {"soldier1", "soldier2", "soldier3", "soldier4"}, kSoldiers},
    {"base_trial", {"SoldierId"}, kSoldiers},
    {"base_wild_ex", {"SoldierId1", "SoldierId2"}, kSoldiers},
    {"base_wonder_dat", {"SoldierId"}, kSoldiers},
    {"base_wild_ex", {"WeaponId"}, kWeapons},
    {"base_wonder_dat", {"EquipId"}, kWeapons},
    {"base_suitWeapon", {"Weapon1Id", "Weapon2Id", "Weapon3Id", "Weapon4Id", "Weapon5Id", "Weapon6Id"}, kWeapons},
    {"base_weapon", {"SuitType"}, "SELECT Weapon1Id FROM base_suitWeapon"},
    {"base_boss", {"HeroId*100+Grade*10+Star"}, kVariants},
    {"base_props", {"heroid"}, kVariants},
    {"base_trial", {"HeroId"}, kVariants},
    {"base_hero_ex", {"newId/100"}, "SELECT heroId FROM base_hero"},
    {"base_hero_ex", {"InitSkill1", "InitSkill2", "InitSkill3"}, "SELECT id FROM base_skill"},
    {"base_copy", {"BossId"}, "SELECT Id FROM base_boss"},
    {"base_wonder_dat", {"TechId"}, "SELECT id FROM base_AllianceTech"},
    {"base_wonder_loc", {"WonderId"}, "SELECT WonderId FROM base_wonder_dat"},
};

/// Levels that may have no gap.
struct Ladder {
    /// The table, and a condition where it holds several ladders.
    const char* rows;
    const char* level;
    int first;
    int last;
};

const Ladder kLadders[] = {
    {"base_hall", "BuildingLevel", 1, 120},       {"base_storage", "BuildingLevel", 1, 120},
    {"base_house", "BuildingLevel", 1, 120},      {"base_market", "BuildingLevel", 1, 120},
    {"base_seminary", "BuildingLevel", 1, 120},   {"base_infirmary", "BuildingLevel", 1, 120},
    {"base_wall", "BuildingLevel", 0, 120},       {"base_camp", "BuildingLevel", 1, 120},
    {"base_farmland", "BuildingLevel", 1, 120},   {"base_smeltland", "BuildingLevel", 1, 120},
    {"base_role_cfg", "Level", 1, 120},           {"base_vip", "VipLevel", 1, 9},
    {"base_upgradeWeapon", "ID", 1, 120},         {"base_Alliance", "AllianceLevel", 1, 10},
    {"base_trial_require", "Id", 1, 99},          {"base_trial WHERE Type=0", "Level", 1, 99},
    {"base_trial WHERE Type=1", "Level", 1, 99},  {"base_tech_ex WHERE techId=14000", "techLevel", 1, 120},
    {"base_mission_primary", "Id", 17000, 17211}, {"base_fruition", "Id", 16000, 16109},
};

class PackagedDatabaseTest : public testing::Test {
protected:
    // ASSERT here keeps the test's body from running on a database that did not open.
    void SetUp() override { ASSERT_TRUE(database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE)); }
    void TearDown() override { database().close(); }
};

}  // namespace

TEST_F(PackagedDatabaseTest, EveryReferenceHasItsRow) {
    for (const Reference& reference : kReferences) {
        for (const char* column : reference.columns) {
            // The alias lets WHERE test the same column or expression without repeating it;
            // named>0 drops 0 and NULL. What is left is a row that points nowhere, so a table
            // without dead references gives an empty result.
            Statement missing = database().query(std::string("SELECT ") + column + " AS named FROM " + reference.table +
                                                 " WHERE named>0 AND named NOT IN (" + reference.ids + ");");
            EXPECT_FALSE(missing.next()) << reference.table << " names " << column << " " << missing.getInt(0);
            // An empty result must not come from a query that failed, say on a misspelt column.
            EXPECT_FALSE(missing.hasFailed()) << reference.table;
        }
    }
}

TEST_F(PackagedDatabaseTest, LevelsHaveNoGaps) {
    for (const Ladder& ladder : kLadders) {
        int next = ladder.first;
        Statement rows = database().query(std::string("SELECT ") + ladder.level + " FROM " + ladder.rows + ";");
        // The query has no ORDER BY, so the rows must arrive in rising order by themselves. If 4
        // is followed by 6, next is 5 and the test stops there; a level that stands twice stops it
        // too.
        for (; rows.next(); ++next) ASSERT_EQ(rows.getInt(0), next) << ladder.rows;
        // Catches a ladder that ends early or has no rows: for levels 1 to 9, next must have
        // reached 10.
        EXPECT_EQ(next, ladder.last + 1) << ladder.rows;
    }
}

TEST_F(PackagedDatabaseTest, HoldsEveryConstant) {
    std::string missing;
    BMLog::setConsole([&missing](const std::string& line) {
        if (line.ends_with("not found!")) missing += line + "\n";
    });
    VarMgr::cache();
    // The lambda refers to the local string, so it must be gone before the test returns.
    BMLog::setConsole(nullptr);
    EXPECT_EQ(missing, "");
}
