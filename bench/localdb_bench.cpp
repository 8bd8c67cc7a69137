// The tables and texts that the game reads at its start, against loops that read the same with SQLite and files alone.
// Without it the header keeps passphrases to itself.
#define SQLITE_HAS_CODEC
#include <sqlite3.h>

#include <array>
#include <filesystem>
#include <fstream>
#include <unordered_map>

#include "base/BMLog.h"
#include "bench/Compare.h"
#include "engine/io/Files.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/TextConfig.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseAllianceShopGoods.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/BaseSuitWeapon.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "localdb/rows/BaseTrial.h"
#include "localdb/rows/BaseTrialAward.h"
#include "localdb/rows/BaseTrialRequire.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/BaseVipGift.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponQualityImprove.h"
#include "localdb/rows/BaseWeaponUpgrade.h"
#include "localdb/rows/BaseWild.h"
#include "localdb/rows/BaseWildEx.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "localdb/rows/DialogCfg.h"
#include "localdb/rows/Soldier.h"

namespace {

// Compares the game's own readers of tables and texts with bare loops over SQLite and
// std::ifstream, in three pairs: opening and reading, reading alone, and look-ups by key.
// openOurs() and readOurs() go through the shared database() and files(); openPlain() and
// readPlain() use a connection of their own and add up what they read. Both sides must cover the
// same tables, or the comparison means nothing. The constant here is the folder two levels above
// the database file, in which text_config lies.
const std::filesystem::path kPackage = std::filesystem::path(PACKAGED_DATABASE).parent_path().parent_path();

// Has to run before readOurs() or a look-up: it gives files() the package folder and database()
// the file with its passphrase.
void openOurs() {
    BMLog::setLogLevel(0);
    files().setPackageRoot(kPackage.string());
    database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE);
}

// Asks for the rows of each type in the order listed, as a fold over the comma runs from left to
// right. The results are dropped.
template <class... Rows>
void readTables() {
    (rowsOf<Rows>(), ...);
}

// Runs once per round of the benchmark, so the texts are released and a new edition is begun
// before they are asked for again. Otherwise a later round could find them still in memory.
void readOurs() {
    VarMgr::cache();
    TextConfig::releaseAll();
    for (int file = 0; file < kTextFiles; ++file) TextConfig::getText(static_cast<TextFile>(file), 1);
    database().beginEdition();
    readTables<BaseSkill, BaseTechAlliance, BaseTech, BaseWonderDat, BaseBuildLoc, BaseWild, BaseWildEx, BaseVip,
               BaseVipGift, BaseBuilding, BaseHero, BaseBoss, Soldier, BaseRoleCfg, BaseProperty, BaseAllianceShopGoods,
               BaseTrial, BaseTrialAward, BaseTrialRequire, BaseWeapon, BaseSuitWeapon, BaseWeaponUpgrade,
               BaseWeaponQualityImprove, BaseWonderLoc, DialogCfg, BaseHeroEx>();
    NodeMgr::sharedInstance().load();
}

// The key is given before the first query, since the pages can't be read without it. The caller
// closes the connection.
sqlite3* openPlain() {
    sqlite3* file = nullptr;
    sqlite3_open(PACKAGED_DATABASE, &file);
    // sizeof counts the closing zero of the literal, hence the - 1. This works for a literal or a
    // char array, not for a pointer.
    sqlite3_key(file, DATABASE_PASSPHRASE, sizeof DATABASE_PASSPHRASE - 1);
    return file;
}

// Adds up text lengths and numbers so that each value is really fetched. The sum has no meaning of
// its own: a negative number becomes a huge size_t and wraps, which is well defined.
size_t readRows(sqlite3* file, const std::string& sql) {
    size_t sum = 0;
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(file, sql.c_str(), -1, &statement, nullptr);
    const int columns = sqlite3_column_count(statement);
    while (sqlite3_step(statement) == SQLITE_ROW) {
        for (int column = 0; column < columns; ++column) {
            // The type is asked before a value is taken, because a conversion may change it. What
            // isn't text is read as int, so NULL counts as 0 and a fraction is cut off.
            if (sqlite3_column_type(statement, column) == SQLITE_TEXT) {
                sum += std::string(reinterpret_cast<const char*>(sqlite3_column_text(statement, column))).size();
            } else {
                sum += static_cast<size_t>(sqlite3_column_int(statement, column));
            }
        }
    }
    sqlite3_finalize(statement);
    return sum;
}

size_t readTexts() {
    size_t sum = 0;
    for (const auto& file : std::filesystem::directory_iterator(kPackage / "text_config")) {
        std::unordered_map<int, std::string> texts;
        std::ifstream lines(file.path());
        for (std::string line; std::getline(lines, line);) {
            // "12=Castle" becomes key 12 with the text "Castle". Without a '=' find() gives npos,
            // npos + 1 is 0, and the whole line is the text. Of two lines with the same number the
            // first stays.
            texts.emplace(std::atoi(line.c_str()), line.substr(line.find('=') + 1));
        }
        sum += texts.size();
    }
    return sum;
}

// The table names follow the order of the types in readOurs(). BaseHeroEx, the last one there, has
// a query of its own below that takes just two columns. A table added on one side belongs on the
// other too.
size_t readPlain(sqlite3* file) {
    static constexpr const char* kTables[] = {"base_skill",
                                              "base_AllianceTech",
                                              "base_tech",
                                              "base_wonder_dat",
                                              "base_build_loc",
                                              "base_wild",
                                              "base_wild_ex",
                                              "base_vip",
                                              "base_gift_vip",
                                              "base_building",
                                              "base_hero",
                                              "base_boss",
                                              "base_soldier",
                                              "base_role_cfg",
                                              "base_props",
                                              "base_allianceshop",
                                              "base_trial",
                                              "base_trial_award",
                                              "base_trial_require",
                                              "base_weapon",
                                              "base_suitWeapon",
                                              "base_upgradeWeapon",
                                              "base_weaponQualityImprove",
                                              "base_wonder_loc",
                                              "dialog",
                                              "base_var"};
    size_t sum = readTexts();
    for (const char* table : kTables) sum += readRows(file, std::string("SELECT * FROM ") + table);
    sum += readRows(file, "SELECT newId,Growth FROM base_hero_ex");
    sum += readRows(file, "SELECT nodeId,nodeType,additionType,additionRate FROM base_map_block");
    return sum + readRows(file, "SELECT blockId,blockType FROM base_map_outline WHERE land=0");
}

// Opening is inside the loop and is timed along with the reading; readingOurs() opens before its
// loop instead.
void startOurs(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        openOurs();
        readOurs();
    }
}
void startPlain(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        sqlite3* file = openPlain();
        benchmark::DoNotOptimize(readPlain(file));
        sqlite3_close(file);
    }
}

void readingOurs(benchmark::State& state) {
    openOurs();
    for ([[maybe_unused]] auto _ : state) readOurs();
}
void readingPlain(benchmark::State& state) {
    sqlite3* file = openPlain();
    for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(readPlain(file));
    sqlite3_close(file);
}

// One look-up in each cached table that has a key.

constexpr std::array kKeys = {1, 2, 3, 10, 20, 100, 1000, 10000, 10001, 120250};
// The number of find() calls in findOurs(). A larger value would leave null entries there, a
// smaller one wouldn't compile.
constexpr int kLookUps = 14;

void findOurs(benchmark::State& state) {
    openOurs();
    size_t i = 0;
    for ([[maybe_unused]] auto _ : state) {
        const int key = kKeys[i++ % kKeys.size()];
        const void* found[kLookUps] = {rowsOf<BaseSkill>().find(key),      rowsOf<BaseTechAlliance>().find(key),
                                       rowsOf<BaseTech>().find(key),       rowsOf<BaseVip>().find(key),
                                       rowsOf<BaseBuilding>().find(key),   rowsOf<BaseHero>().find(key),
                                       rowsOf<BaseBoss>().find(key),       rowsOf<BaseRoleCfg>().find(key),
                                       rowsOf<BaseProperty>().find(key),   rowsOf<BaseAllianceShopGoods>().find(key),
                                       rowsOf<BaseWild>().find(key),       rowsOf<Soldier>().find(key),
                                       rowsOf<BaseTrialAward>().find(key), rowsOf<BaseWeapon>().find(key)};
        benchmark::DoNotOptimize(found);
    }
}
// openOurs() is needed here too, as the table is filled from the weapon rows. It keeps bare
// pointers to them, so the rows must outlive the loop.
void findPlain(benchmark::State& state) {
    openOurs();
    std::unordered_map<int, const void*> table;
    for (const auto& weapon : rowsOf<BaseWeapon>().getRows()) table.emplace(weapon->getId(), weapon.get());
    // Fourteen copies with memory of their own, so the look-ups don't all go to one table.
    const std::vector tables(kLookUps, table);
    size_t i = 0;
    for ([[maybe_unused]] auto _ : state) {
        const int key = kKeys[i++ % kKeys.size()];
        const void* found[kLookUps];
        for (size_t t = 0; t < kLookUps; ++t) {
            const auto row = tables[t].find(key);
            found[t] = row != tables[t].end() ? row->second : nullptr;
        }
        benchmark::DoNotOptimize(found);
    }
}

const Compare kStart("the database opened and read at the start", 1.5, startOurs, startPlain);
const Compare kReading("the same without opening it", 1.5, readingOurs, readingPlain);
const Compare kFinding("a look-up in each of 14 cached tables", 1.5, findOurs, findPlain);

}  // namespace
