// The replies of a large account, from the bytes to the model, against bare protobuf parsing of the same bytes; and the
// mails of a long absence, against the same rows written with SQLite alone.
// Without it the header keeps passphrases to itself.
#define SQLITE_HAS_CODEC
#include <malloc.h>
#include <sqlite3.h>

#include <filesystem>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "base/SdkMgr.h"
#include "bench/Compare.h"
#include "engine/core/Scheduler.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/Rooms.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "net/Dispatch.h"
#include "session/Responser.h"
#include "session/snapshot/HeroRecords.h"
#include "session/snapshot/ReadList.h"
#include "session/snapshot/Snapshot.h"

namespace {

// Between them these sizes settle how much payload() holds. Both sides of the comparisons read
// those same bytes, so a change here shifts both of them.
constexpr int kHeroes = 200;
constexpr int kTroops = 40;
constexpr int kEquipments = 2000;
constexpr int kBuildings = 35;
constexpr int kTechs = 60;

void fillCity(loginToCp& login) {
    auto* role = login.add_roleinfo();
    role->set_id(1);
    role->set_name("Lord of the northern marches");
    login.add_cityinfo()->set_id(1);
    for (int i = 0; i < kBuildings; ++i) {
        auto* building = login.add_buildinginfo();
        building->set_id(i);
        building->set_type(iTYPE_RES_FARM);
        building->set_level(30);
    }
    for (int i = 0; i < kTechs; ++i) {
        // mutable_techinfo(i) is the entry just added only because login had no techs before the
        // loop, so index and count run together.
        login.add_techinfo()->set_techid(14000 + i);
        login.mutable_techinfo(i)->set_techlevel(12);
    }
}

void fillTroops(loginToCp& login) {
    for (int i = 0; i < kTroops; ++i) {
        auto* troop = login.add_troopinfo();
        troop->set_id(i);
        troop->set_name("The " + std::to_string(i) + "th riders of the marches");
        troop->set_nodename("Village of the marches");
        troop->set_type(1);
        for (const int type : {120150, 120140, 120130, 120050, 120040}) {
            auto* team = troop->add_teaminfo();
            team->set_id(i * 10 + type % 100);
            team->set_soldiertype(type);
            team->set_quantity(1000);
        }
    }
}

// The heroes differ only in their id; the rest repeats, so the bytes depend on the number of
// heroes and not on any variety among them.
void fillHeroes(getHeroesInfo& heroes) {
    for (int i = 0; i < kHeroes; ++i) {
        auto* hero = heroes.add_heroinfo();
        hero->set_id(i);
        hero->set_newid(10111);
        hero->set_level(60);
        hero->set_mastername("Lord of the northern marches");
        hero->set_initgrowth(1.5f);
    }
}

void fillEquipment(getEquipmentsInfo& equipment) {
    for (int i = 0; i < kEquipments; ++i) {
        auto* piece = equipment.add_equipinfo();
        piece->set_id(i);
        piece->set_baseequipmentid(30101);
        piece->set_reinforcelevel(20);
    }
}

// Built and serialized at the first call, then handed out as the same string for the rest of the
// run. fillCity() and fillTroops() write into one login message, since mutable_logintocp() gives
// the same one both times.
const std::string& payload() {
    static const std::string bytes = [] {
        args reply;
        fillCity(*reply.mutable_logintocp());
        fillTroops(*reply.mutable_logintocp());
        fillHeroes(*reply.mutable_getheroesinfo());
        fillEquipment(*reply.mutable_getequipmentsinfo());
        return reply.SerializeAsString();
    }();
    return bytes;
}

// The model is purged before anything is applied, so a round doesn't add to the lists of the last
// one. The login goes through the snapshot functions, while heroes and equipment are read straight
// into the model's arrays; dispatch() has no part in it.
void apply(const args& reply) {
    DataModel::purge();
    applySnapshot(reply.logintocp());
    syncNormal(reply.logintocp());
    DataModel& model = *DataModel::sharedInstance();
    readList(model.getHeroArray(), reply.getheroesinfo().heroinfo());
    readList(model.getWeaponArray(), reply.getequipmentsinfo().equipinfo());
}

void startSession() {
    BMLog::setLogLevel(0);
    SdkMgr::sharedInstance().setUsePlatformBm(false);
    database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE);
    VarMgr::cache();
}

// Parsing and applying are timed together, with the session's start and end outside the loop. The
// reply is made anew in each round, as in parse(), so its building and freeing count on both
// sides.
void parseAndApply(benchmark::State& state) {
    startSession();
    for ([[maybe_unused]] auto _ : state) {
        args reply;
        reply.ParseFromString(payload());
        apply(reply);
    }
    endSession();
}

void parse(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        args reply;
        // Nobody uses the parsed reply, so the result is handed to the benchmark library lest the
        // compiler drop the work.
        benchmark::DoNotOptimize(reply.ParseFromString(payload()));
    }
}

// uordblks counts the bytes in use on malloc's heap, so 5,000,000 of them give 5. Only the
// difference of two readings tells what a step has added.
double getMegabytesHeld() {
    return static_cast<double>(mallinfo2().uordblks) / 1e6;
}

void keepModel(benchmark::State& state) {
    startSession();
    args reply;
    reply.ParseFromString(payload());
    // Applied once before the loop, so that whatever is made only the first time and then kept
    // isn't counted as the model's.
    apply(reply);
    for ([[maybe_unused]] auto _ : state) {
        // The old model has to go before the first reading, or the difference would only show what
        // changed between two equal models. The reply is held during both readings and cancels
        // out. The counter is set and not added to, so the last round's value stands.
        DataModel::purge();
        const double before = getMegabytesHeld();
        apply(reply);
        state.counters[kMegabytes] = getMegabytesHeld() - before;
    }
    endSession();
}

void keepParsed(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        const double before = getMegabytesHeld();
        args reply;
        reply.ParseFromString(payload());
        // Read while the reply is still alive: it is freed at the end of the round, and a later
        // reading would miss it.
        state.counters[kMegabytes] = getMegabytesHeld() - before;
    }
}

// Mails. The mailbox keeps the newest hundred of them.

constexpr int kMails = 500;
// Title and text serve writeMails() and writeRows() alike, so that both sides store the same
// words.
constexpr const char* kTitle = "News from the northern marches";
constexpr const char* kText =
    "The orchard is full again. Come by before the others do, and bring a cart or two with you.";

/// A copy that may be written to.
std::string copyDatabase(const char* name) {
    // Each side passes a name of its own, so they don't write to one file. A copy left behind by a
    // run that broke off is overwritten; without that option copy_file would throw.
    const auto path = std::filesystem::temp_directory_path() / name;
    std::filesystem::copy_file(PACKAGED_DATABASE, path, std::filesystem::copy_options::overwrite_existing);
    return path;
}

// All mails are made before the timing starts, so receiveMails() times only their way in.
std::vector<std::shared_ptr<const args>> writeMails() {
    std::vector<std::shared_ptr<const args>> mails;
    for (int i = 0; i < kMails; ++i) {
        auto mail = std::make_shared<args>();
        mail->set_servicekey(4);
        mail->set_eventkey(0);
        mail->set_isoffline(true);
        mail->mutable_sendemail()->set_operatestatus(1);
        auto& info = *mail->mutable_sendemail()->add_emailinfo();
        info.set_sendrolename("Tilda");
        info.set_title(kTitle);
        info.set_content(kText);
        // The times rise with the ids and stay in the past: mail 0 is dated 500 before the
        // server's clock, mail 499 just 1 before.
        info.set_sendtime(getMillisServer() - kMails + i);
        info.set_emailid(i);
        mails.push_back(mail);
    }
    return mails;
}

void receiveMails(benchmark::State& state) {
    startSession();
    const std::string path = copyDatabase("mails_ours.db");
    // startSession() has opened the packaged database; from here on the copy is the open one, so
    // the mails don't end up in the packaged file.
    database().open(path, DATABASE_PASSPHRASE);
    const auto role = Role::create();
    role->setId(1);
    DataModel::createInstance()->setRole(role);
    createRooms();
    Responser::createInstance();
    const auto mails = writeMails();
    for ([[maybe_unused]] auto _ : state) {
        for (const auto& mail : mails) dispatch(mail, Delivery::Live);
        // One step for the whole batch, within the timing, so that work the mails leave to a timer
        // is counted with them.
        timers().step(16'667);
    }
    // 500 mails go in and a hundred are kept, so any other number means the mails didn't arrive as
    // they should, and the time would say nothing. It is asked before the session ends.
    if (getPersonalEmailArr().size() != 100) state.SkipWithError("The mailbox isn't full");
    endSession();
    database().close();
    std::filesystem::remove(path);
}

void writeRows(benchmark::State& state) {
    const std::string path = copyDatabase("mails_plain.db");
    sqlite3* file = nullptr;
    sqlite3_open(path.c_str(), &file);
    // The key must be given before anything is read from the file. sizeof counts the zero at the
    // end of the literal, which isn't part of the passphrase, hence the 1 less; with a pointer in
    // its place this would give a wrong length.
    sqlite3_key(file, DATABASE_PASSPHRASE, sizeof DATABASE_PASSPHRASE - 1);
    // The key is made at the first look into the file.
    sqlite3_exec(file, "SELECT 1 FROM sqlite_master;", nullptr, nullptr, nullptr);
    for ([[maybe_unused]] auto _ : state) {
        // One transaction holds the whole batch, so the file is committed once and not 500 times.
        // The deletion keeps the table from growing from round to round.
        sqlite3_exec(file, "BEGIN;DELETE FROM email;", nullptr, nullptr, nullptr);
        sqlite3_stmt* row = nullptr;
        sqlite3_prepare_v2(file, "INSERT INTO email VALUES(NULL,?,0,0,0,0,'Tilda',?,?,NULL,?,0,1);", -1, &row, nullptr);
        for (int i = 0; i < kMails; ++i) {
            sqlite3_bind_int(row, 1, i);
            // SQLite counts parameters from 1. SQLITE_STATIC spares a copy, which is allowed
            // because the constants outlive the statement.
            sqlite3_bind_text(row, 2, kTitle, -1, SQLITE_STATIC);
            sqlite3_bind_text(row, 3, kText, -1, SQLITE_STATIC);
            sqlite3_bind_int64(row, 4, i);
            sqlite3_step(row);
            // A statement that has been stepped must be reset before new values can be bound to
            // it.
            sqlite3_reset(row);
        }
        // Finalized in each round, as sqlite3_close() refuses to close a file that still has
        // statements.
        sqlite3_finalize(row);
        sqlite3_exec(file, "COMMIT;", nullptr, nullptr, nullptr);
    }
    sqlite3_close(file);
    std::filesystem::remove(path);
}

// The client's own way comes first, and what it is held against comes last.
const Compare kLogin("a large account's login, heroes and equipment applied", 3, parseAndApply, parse);
const Compare kMemory("the same, held by the model", 1.25, keepModel, keepParsed);
const Compare kPost("500 mails of a long absence stored", 1.5, receiveMails, writeRows);

}  // namespace
