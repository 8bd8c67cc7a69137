// The replies of a large account, from the bytes to the model, against bare protobuf parsing of the same bytes.
#include <malloc.h>

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "base/SdkMgr.h"
#include "bench/Compare.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "session/snapshot/HeroRecords.h"
#include "session/snapshot/ReadList.h"
#include "session/snapshot/Snapshot.h"

namespace {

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
        benchmark::DoNotOptimize(reply.ParseFromString(payload()));
    }
}

double getMegabytesHeld() {
    return static_cast<double>(mallinfo2().uordblks) / 1e6;
}

void keepModel(benchmark::State& state) {
    startSession();
    args reply;
    reply.ParseFromString(payload());
    apply(reply);
    for ([[maybe_unused]] auto _ : state) {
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
        state.counters[kMegabytes] = getMegabytesHeld() - before;
    }
}

const Compare kLogin("a large account's login, heroes and equipment applied", 3, parseAndApply, parse);
const Compare kMemory("the same, held by the model", 0, keepModel, keepParsed);

}  // namespace
