// The header declares the passphrase functions only for programs that ask for them.
#define SQLITE_HAS_CODEC 1
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sqlite3.h>

#include <fstream>
#include <regex>
#include <sstream>
#include <string>
#include <vector>

#include "tests/Places.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Texts = std::vector<std::string>;

/// The rows of a query, their values parted by blanks.
Texts ask(const std::string& sql) {
    // The connection is opened and unlocked on the first call only and then serves all tests in
    // the process; nothing closes it. The checks in this initializer run just that once, so a
    // failure to open or to set the key is reported by whichever test asks first, and later tests
    // show only the errors of their own statements.
    static sqlite3* const database = [] {
        sqlite3* opened = nullptr;
        const std::string passphrase = DATABASE_PASSPHRASE;
        // Read-only keeps the queries from changing the packaged file. It also makes a wrong path
        // an error, where a create flag would yield a new, empty database.
        EXPECT_EQ(sqlite3_open_v2(PACKAGED_DATABASE, &opened, SQLITE_OPEN_READONLY, nullptr), SQLITE_OK);
        // The key has to be set before the first statement, since preparing a statement already
        // reads the schema from the file.
        EXPECT_EQ(sqlite3_key(opened, passphrase.data(), static_cast<int>(passphrase.size())), SQLITE_OK);
        return opened;
    }();
    Texts rows;
    sqlite3_stmt* statement = nullptr;
    // A statement that does not compile leaves the pointer null, so the loop below ends at once
    // and the result is empty. Many tests take an empty result for success; this check is what
    // makes a misspelled column fail them instead of passing unseen.
    EXPECT_EQ(sqlite3_prepare_v2(database, sql.c_str(), -1, &statement, nullptr), SQLITE_OK)
        << sql << ": " << sqlite3_errmsg(database);
    while (sqlite3_step(statement) == SQLITE_ROW) {
        std::string row;
        for (int i = 0; i < sqlite3_column_count(statement); ++i) {
            // Numbers arrive converted to text, 120 as "120". NULL comes as a null pointer and
            // turns into an empty text, but its blank stays: NULL and 5 give " 5". The text
            // belongs to the statement and lasts only until the next step, so it is copied into
            // the row at once.
            const auto* value = reinterpret_cast<const char*>(sqlite3_column_text(statement, i));
            row += (i == 0 ? "" : " ") + std::string(value != nullptr ? value : "");
        }
        // A row is added even if its values are all NULL, so a query that finds anything never
        // looks empty.
        rows.push_back(row);
    }
    // Finalizing a null statement does nothing, so the path after a failed prepare needs no case
    // of its own.
    sqlite3_finalize(statement);
    return rows;
}

// Splits at any run of white space, so tabs and blanks count alike and never make empty words. An
// empty value in a row of ask() is therefore lost here, and the words after it move one place
// forward.
Texts words(const std::string& line) {
    std::istringstream stream(line);
    return {std::istream_iterator<std::string>(stream), {}};
}

}  // namespace

// Each line of the list is a table followed by its first columns in order. A table may have
// further columns, but only behind the listed ones. The line is rebuilt from what the database
// reports and compared as a whole, so its words must be parted by exactly one blank.
TEST(PackagedDatabase, HasEveryColumnInItsPlace) {
    std::ifstream list(sourceFile("tests/sandbox_database/files/columns.txt"));
    int tables = 0;
    for (std::string line; std::getline(list, line); ++tables) {
        const Texts wanted = words(line);
        std::string columns = wanted.front();
        const Texts found = ask("PRAGMA table_info(" + wanted.front() + ");");
        ASSERT_GE(found.size(), wanted.size() - 1) << line;
        for (size_t i = 0; i + 1 < wanted.size(); ++i) columns += " " + words(found[i])[1];
        EXPECT_EQ(columns, line);
    }
    // A list that can't be opened has no lines, and the loop would pass without checking anything.
    // The count rules that out.
    EXPECT_GT(tables, 60);
}

// For whole numbers, the smallest, the largest and the count of distinct values prove that none is
// missing: with 1 and 120 at the ends, a single gap would leave 119 values. Numbers that occur
// several times are fine, since they count once.
TEST(PackagedDatabase, CountsWithoutGaps) {
    const struct {
        // Stands directly behind FROM, so it may bring a WHERE that narrows the table to one
        // numbered group, as for base_build_loc.
        const char* rows;
        const char* column;
        // Both ends belong to the range; 0 and 0 ask for the number 0 alone.
        int first;
        int last;
    } ranges[] = {
        {"base_hall", "BuildingLevel", 1, 120},
        {"base_storage", "BuildingLevel", 1, 120},
        {"base_house", "BuildingLevel", 1, 120},
        {"base_market", "BuildingLevel", 1, 120},
        {"base_seminary", "BuildingLevel", 1, 120},
        {"base_infirmary", "BuildingLevel", 1, 120},
        {"base_piaza", "BuildingLevel", 0, 0},
        {"base_tavern", "BuildingLevel", 0, 0},
        {"base_wall", "BuildingLevel", 0, 120},
        {"base_camp", "BuildingLevel", 1, 120},
        {"base_farmland", "BuildingLevel", 1, 120},
        {"base_smeltland", "BuildingLevel", 1, 120},
        {"base_build_loc WHERE Type = 10002", "Idx", 0, 3},
        {"base_build_loc WHERE Type = 10012", "Idx", 0, 7},
        {"base_build_loc WHERE Type = 10013", "Idx", 0, 7},
        {"base_role_cfg", "Level", 1, 120},
        {"base_vip", "VipLevel", 1, 9},
        {"base_heroExp", "level", 1, 120},
        {"base_upgradeWeapon", "ID", 1, 120},
        {"base_weaponQualityImprove", "QualityLevel", 2, 6},
        {"base_Alliance", "AllianceLevel", 1, 10},
        {"base_AllianceTech", "id", 20000, 20008},
        {"base_AllianceTechUpgrade", "rowid", 1, 120},
        {"base_allianceshop", "id", 1, 20},
        {"base_tech", "techId", 14000, 14011},
        {"base_trial_require", "Id", 1, 99},
        {"base_trial_award", "Id", 1, 99},
        {"base_trial WHERE Type = 0", "Level", 1, 99},
        {"base_trial WHERE Type = 1", "Level", 1, 99},
        {"base_copy_select", "Id", 1, 10},
        {"base_mission_primary", "Id", 17000, 17211},
        {"base_fruition", "Id", 16000, 16109},
        {"base_prolusion", "id", 1, 11},
        {"base_gift_sgin", "Date", 1, 7},
        {"base_gift_activity", "Id", 1, 4},
        {"goods", "id", 1, 7},
    };
    for (const auto& range : ranges) {
        // The inner query names the column n, so that the outer one is the same for every entry.
        // For base_wall the answer must be "0 120 121", as 0 counts too. A table without rows
        // still gives one row, with two empty values and the count 0, and so fails.
        const Texts found = ask(std::string("SELECT min(n), max(n), count(DISTINCT n) FROM (SELECT ") + range.column +
                                " AS n FROM " + range.rows + ");");
        EXPECT_THAT(found, ElementsAre(std::to_string(range.first) + " " + std::to_string(range.last) + " " +
                                       std::to_string(range.last - range.first + 1)))
            << range.rows;
    }
}

TEST(PackagedDatabase, NamesOnlyWhatExists) {
    const struct {
        // May carry a WHERE, like the rows of the ranges above, because it ends the inner query.
        const char* table;
        // Each item is an SQL expression, not just a name, so ids that are built from others can
        // be followed both ways. HeroId 11506 with Grade 5 and Star 1 gives 11506 * 100 + 50 + 1 =
        // 1150651, and the whole-number division newId / 100 leads back to 11506.
        Texts columns;
        // Completes the SELECT inside NOT IN, so it holds the column, its table and, if the target
        // must be of a certain kind, a condition, as for regress.
        const char* key;
    } references[] = {
        {"base_hall", {"UnlockID1", "UnlockID2"}, "ID FROM base_building"},
        {"base_build_loc WHERE Type < 20000", {"Type"}, "ID FROM base_building"},
        {"base_soldier", {"PreBuildingID"}, "ID FROM base_building"},
        {"base_hero", {"HeroSoulId"}, "id FROM base_props"},
        {"base_hero_ex", {"newId / 100"}, "heroId FROM base_hero"},
        {"base_hero_ex", {"InitSkill1", "InitSkill2", "InitSkill3"}, "id FROM base_skill"},
        {"base_boss", {"HeroId * 100 + Grade * 10 + Star", "HeroId * 100 + 11"}, "newId FROM base_hero_ex"},
        {"base_props", {"item1", "item2", "item3"}, "id FROM base_props"},
        {"base_props", {"heroid"}, "newId FROM base_hero_ex"},
        {"base_props WHERE type = 2", {"effect"}, "Type FROM base_soldier"},
        {"base_allianceshop", {"goodsid"}, "id FROM base_props"},
        {"base_weapon", {"SuitType"}, "Weapon1Id FROM base_suitWeapon"},
        {"base_suitWeapon",
         {"Weapon1Id", "Weapon2Id", "Weapon3Id", "Weapon4Id", "Weapon5Id", "Weapon6Id"},
         "ID FROM base_weapon"},
        {"base_wild_ex", {"NewId / 1000"}, "Id FROM base_wild"},
        {"base_wild_ex", {"SoldierId1", "SoldierId2"}, "Type FROM base_soldier"},
        {"base_wild_ex", {"PropId1", "PropId2", "PropId3", "PropId4", "PropId5"}, "id FROM base_props"},
        {"base_wild_ex", {"WeaponId"}, "ID FROM base_weapon"},
        {"base_wonder_loc", {"WonderId"}, "WonderId FROM base_wonder_dat"},
        {"base_wonder_dat", {"TechId"}, "id FROM base_AllianceTech"},
        {"base_wonder_dat", {"SoldierId"}, "Type FROM base_soldier"},
        {"base_wonder_dat", {"EquipId"}, "ID FROM base_weapon"},
        {"base_trial", {"HeroId"}, "newId FROM base_hero_ex"},
        {"base_trial", {"SoldierId"}, "Type FROM base_soldier"},
        {"base_trial", {"PropId"}, "id FROM base_props"},
        {"base_trial_award",
         {"PropId11", "PropId12", "PropId21", "PropId22", "PropId31", "PropId32"},
         "id FROM base_props"},
        {"base_copy", {"Id"}, "Id FROM base_copy_select"},
        {"base_copy", {"BossId"}, "Id FROM base_boss"},
        {"base_copy", {"EnemyId", "EnemySize"}, "Type FROM base_soldier"},
        {"base_lansquenet", {"soldier1", "soldier2", "soldier3", "soldier4"}, "Type FROM base_soldier"},
        {"base_mission_primary", {"PropId"}, "id FROM base_props"},
        {"base_gift_level", {"Property1Id", "Property2Id", "Property3Id", "Property4Id"}, "id FROM base_props"},
        {"regress", {"propsId"}, "id FROM base_props WHERE type = 2"},
    };
    for (const auto& reference : references) {
        for (const std::string& column : reference.columns) {
            // The value 0 means that nothing is referred to and is passed over, as is NULL, for
            // which the comparison is not true. DISTINCT lists a lost id once, however many rows
            // use it.
            const Texts lost =
                ask("SELECT DISTINCT value FROM (SELECT " + column + " AS value FROM " + reference.table +
                    ") WHERE value != 0 AND value NOT IN (SELECT " + reference.key + ");");
            EXPECT_THAT(lost, IsEmpty()) << reference.table << ", " << column;
        }
    }
}

/// Each query finds the rows that break a rule of the game.
TEST(PackagedDatabase, KeepsTheRulesOfTheGame) {
    // Each statement must return nothing while its rule holds, so its conditions describe the
    // fault and its selected columns identify the row in the failure message. Rules about growth
    // join a level to the next one, low to high; the last level finds no partner and is not
    // compared. Soldier types are composed: house 1 and kind 410 give 121410, and 121410 / 100 %
    // 10 is 4, the mark by which the rule for traps and towers picks its rows.
    const struct {
        // Says what holds, not what went wrong; it is printed when the query finds a row.
        const char* rule;
        // A bare count(*) always returns one row, so rules on the size of a table wrap it and
        // filter the result. The wonder rule splits a coordinate into block and node: ThirdX 45
        // and ThirdY 40 give block (45 + 19) / 20 = 3 and 2, so blockId 3002, and node 5 and 0, so
        // nodeId 5000. It compares with IS NOT, because a cell that isn't found yields NULL, and
        // != would then let the wonder pass.
        const char* broken;
    } rules[] = {
        {"what the client stores has a row",
         "WITH needed (key) AS (VALUES ('version'), ('isBgMusicOn'), ('isFgEffectOn'), ('millisRefreshWild'),"
         " ('isAppFresh'), ('lastServerIndex'), ('netInner'), ('languageId'), ('NewBeginnerComes'), ('IsBindAward'),"
         " ('updateDb'), ('freedPlaces'), ('greatDeeds'),"
         " ('hasCharged'), ('hasOrdered')) SELECT key FROM needed WHERE key NOT IN (SELECT key FROM settings)"},
        {"props that the client knows by number exist",
         "WITH known (id) AS (VALUES (15000), (15001), (15002), (15003), (15004), (15005), (15006), (15007), (15010),"
         " (15012), (15013), (15014), (15015), (15016), (15017), (15018), (15019), (15020), (15021), (15022), (15026),"
         " (15027), (15028), (15029), (15030), (15031), (15044), (15045), (15046), (15047), (15048), (15049), (15050),"
         " (15051), (15052), (15053), (15054), (15055), (15056), (15057), (15058), (15059), (15061))"
         " SELECT id FROM known WHERE id NOT IN (SELECT id FROM base_props)"},
        {"the lord of the world boss exists", "SELECT 1150651 WHERE 1150651 NOT IN (SELECT newId FROM base_hero_ex)"},
        {"no tuning constant is 0", "SELECT key FROM base_var WHERE value + 0 = 0"},
        {"every building stands somewhere",
         "SELECT ID FROM base_building WHERE ID NOT IN (SELECT Type FROM base_build_loc WHERE Idx = 0)"},
        {"the castle stands on the outer map",
         "SELECT 20000 WHERE 20000 NOT IN (SELECT Type FROM base_build_loc WHERE Idx = 0)"},
        {"higher levels cost more",
         "SELECT low.ID, low.BuildingLevel FROM base_hall low JOIN base_hall high"
         " ON high.BuildingLevel = low.BuildingLevel + 1 WHERE high.GrainRequire <= low.GrainRequire"
         " OR high.IronRequire <= low.IronRequire OR high.UpgradeTime <= low.UpgradeTime OR high.Tax <= low.Tax"},
        {"the storage holds what the next level of the hall costs",
         "SELECT hall.BuildingLevel FROM base_hall hall JOIN base_storage storage"
         " ON hall.BuildingLevel = storage.BuildingLevel + 1"
         " WHERE max(hall.GrainRequire, hall.IronRequire) > StorageMax"},
        {"a wall is as high as it is strong",
         "SELECT low.BuildingLevel FROM base_wall low JOIN base_wall high"
         " ON high.BuildingLevel = low.BuildingLevel + 1 WHERE high.Persistence <= low.Persistence"},
        {"a razed wall has no strength",
         "SELECT Persistence FROM base_wall WHERE BuildingLevel = 0 AND Persistence != 0"},
        {"every house has all kinds of soldiers",
         "WITH house (h) AS (VALUES (0), (1), (2)), kind (k) AS (VALUES (20), (30), (40), (50), (120), (130), (140),"
         " (150), (230), (340), (400), (410), (460)) SELECT 120000 + 1000 * h + k AS type FROM house, kind"
         " WHERE type NOT IN (SELECT Type FROM base_soldier)"},
        {"soldiers can fight",
         "SELECT Type FROM base_soldier WHERE min(AttackDamage, DefendInfantry, DefendCavalry, DefendArchers, "
         "DefendMage,"
         " Population) <= 0"},
        {"traps and towers strike",
         "SELECT Type FROM base_soldier WHERE Type / 100 % 10 = 4 AND (PreBuildingID != 10008 OR min(PopulationKills,"
         " Persistence) <= 0)"},
        {"a hero has all grades and stars",
         "SELECT newId / 100 FROM base_hero_ex GROUP BY newId / 100 HAVING count(*) != 25 OR min(Growth) <= 0"},
        {"each star has its price",
         "SELECT found FROM (SELECT count(*) AS found FROM base_heroLevel) WHERE found != 25"},
        {"a suit has three rows", "SELECT Weapon1Id FROM base_suitWeapon GROUP BY Weapon1Id HAVING count(*) != 3"},
        {"a better VIP level costs more",
         "SELECT low.VipLevel FROM base_vip low JOIN base_vip high ON high.VipLevel = low.VipLevel + 1"
         " WHERE high.Diamond <= low.Diamond"},
        {"a floor of the temple opens no earlier than the one below",
         "SELECT low.Id FROM base_trial_require low JOIN base_trial_require high ON high.Id = low.Id + 1"
         " WHERE high.RoleLv < low.RoleLv"},
        {"a technology has 120 levels", "SELECT techId FROM base_tech_ex GROUP BY techId HAVING count(*) != 120"},
        {"a zone has a start and all its gates in each difficulty",
         "SELECT Id, Type, count(*) FROM base_copy GROUP BY Id, Type"
         " HAVING count(*) != CASE Id WHEN 1 THEN 4 WHEN 2 THEN 6 ELSE 10 END OR max(Toll) != count(*) - 1"},
        {"mercenaries can be hired everywhere",
         "SELECT DISTINCT Id, Type FROM base_copy EXCEPT SELECT id, type FROM base_lansquenet"},
        {"a wonder stands on its cell of the map",
         "SELECT WonderName FROM base_wonder_loc WHERE NodeType IS NOT (SELECT base_map_block.nodeType"
         " FROM base_map_outline JOIN base_map_block USING (blockType)"
         " WHERE land = 0 AND blockId = (ThirdX + 19) / 20 * 1000 + (ThirdY + 19) / 20"
         " AND nodeId = ThirdX % 20 * 1000 + ThirdY % 20)"},
        {"only wonders need an entry in the outline",
         "SELECT blockId FROM base_map_outline WHERE blockType NOT IN (2, 3)"},
        {"no mission asks for more than the town hall allows by then",
         "SELECT Id FROM base_mission_primary AS later WHERE Type = 0 AND FinishType = 0 AND Judge1value2 >"
         " (SELECT max(Judge1value2) FROM base_mission_primary WHERE JudgeId1 = 10000 AND Id <= later.Id)"},
        {"no mission asks for a building that the town hall has not unlocked by then",
         "SELECT Id FROM base_mission_primary AS later WHERE Type = 0 AND FinishType = 0 AND (SELECT min(BuildingLevel)"
         " FROM base_hall WHERE JudgeId1 IN (UnlockID1, UnlockID2) AND JudgeId1 NOT IN (10002, 10012, 10013)) >"
         " (SELECT max(Judge1value2) FROM base_mission_primary WHERE JudgeId1 = 10000 AND Id < later.Id)"},
        {"no hero is called like a soldier, and no two goods have one name",
         "SELECT DISTINCT Type FROM base_hero WHERE lower(Type) IN (SELECT lower(Name) FROM base_soldier)"
         " UNION ALL SELECT name FROM base_props GROUP BY lower(name) HAVING count(*) > 1"},
        {"status codes are shown in one of four ways",
         "SELECT statusCode FROM dialog WHERE msgType NOT BETWEEN 0 AND 3"},
        {"a translation has the numbers and placeholders of its text",
         "SELECT tname, fname, rowid FROM (SELECT *, length(en) - length(replace(en, '%', '')) AS wanted"
         " FROM base_translate) WHERE instr(ch || tw || sa || vn, '#') > 0"
         " OR length(ch) - length(replace(ch, '%', '')) != wanted OR length(tw) - length(replace(tw, '%', '')) != "
         "wanted"
         " OR length(sa) - length(replace(sa, '%', '')) != wanted OR length(vn) - length(replace(vn, '%', '')) != "
         "wanted"},
        {"twelve gifts wait for those who rise",
         "SELECT found FROM (SELECT count(*) AS found FROM base_gift_level) WHERE found < 12"},
        {"four rewards wait for those who invite friends",
         "SELECT found FROM (SELECT count(*) AS found FROM base_gift_invite) WHERE found < 4"},
    };
    for (const auto& rule : rules) EXPECT_THAT(ask(rule.broken), IsEmpty()) << rule.rule;
}

// The keys are taken from the source of the client, so a constant that is newly read there is
// demanded of base_var without a change here.
TEST(PackagedDatabase, HoldsTheTuningConstantsThatTheClientReads) {
    std::ifstream stream(sourceFile("src/localdb/VarMgr.cpp"));
    const std::string source{std::istreambuf_iterator<char>(stream), {}};
    // Only quoted names of this shape are found: an i or f, then capitals and underscores. The
    // group leaves out the quotes, so its text can go straight into the query.
    const std::regex key("\"([if][A-Z_]+)\"");
    int keys = 0;
    for (std::sregex_iterator found(source.begin(), source.end(), key), end; found != end; ++found, ++keys) {
        // Exactly one row is wanted, so a key that is missing and one that is stored twice both
        // fail.
        EXPECT_THAT(ask("SELECT key FROM base_var WHERE key = '" + found->str(1) + "';"), ElementsAre(found->str(1)));
    }
    // Guards against a source that can't be read or that spells its keys differently, where the
    // loop would have nothing to check.
    EXPECT_GT(keys, 30);
}

/// The client tells what a march has reached by the name of the place.
TEST(PackagedDatabase, CallsWildLandAsTheTextsDo) {
    std::ifstream texts(sourceFile("sandbox/texts/text_config/strpool.txt"));
    std::string names;
    for (std::string line; std::getline(texts, line);) {
        // Reads the number before the equals sign; a line without one gives 0, which lies outside
        // the range below.
        const int id = std::atoi(line.c_str());
        // The names are joined in the order of the lines, so ids 36 to 41 must stand in ascending
        // order to match the six kinds below: 36 belongs to 11, 37 to 12, and so on up to 41 and
        // 24.
        if (id >= 36 && id <= 41) names += line.substr(line.find('=') + 1) + ", ";
    }
    std::string found;
    for (const char* kind : {"11", "12", "21", "22", "23", "24"}) {
        // A kind without a row makes at() throw, which ends the test as failed.
        found += ask(std::string("SELECT Name FROM base_wild WHERE Id = ") + kind + ";").at(0) + ", ";
    }
    EXPECT_EQ(found, names);
}

/// Players of another language read every text without a phrase in English.
TEST(PackagedDatabase, HasAPhraseForEveryTextThatIsTranslated) {
    std::ifstream list(sourceFile("sandbox/database/tables/make_translation.tsv"));
    std::string line;
    // The first line holds the headings and is dropped.
    std::getline(list, line);
    int columns = 0;
    for (; std::getline(list, line); ++columns) {
        const Texts place = words(line);
        // A line is a table, a column and the expression that gives a row its number in
        // base_translate. That expression must contain no blanks, or it would fall into several
        // words.
        ASSERT_EQ(place.size(), 3U) << line;
        const std::string& table = place[0];
        const std::string& column = place[1];
        // Only texts with two letters in a row need a phrase, so "12/30" is left alone; GLOB heeds
        // case, hence both ranges. A translation belongs to a text by table, column and row number
        // together. The quotes let a column bear a name that is also an SQL keyword.
        EXPECT_THAT(ask("SELECT DISTINCT \"" + column + "\" FROM " + table + " WHERE \"" + column +
                        "\" GLOB '*[A-Za-z][A-Za-z]*' AND " + place[2] +
                        " NOT IN (SELECT base_translate.\"rowid\" FROM base_translate WHERE tname = '" + table +
                        "' AND fname = '" + column + "');"),
                    IsEmpty())
            << table << ", " << column;
    }
    // Fails if the list is missing or has shrunk, when few or no columns would have been checked.
    EXPECT_GT(columns, 30);
}
