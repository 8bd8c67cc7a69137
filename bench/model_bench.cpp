// The player's state in its busiest second.

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "bench/Compare.h"
#include "engine/core/Scheduler.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/Rooms.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceMgr.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/Troop.h"
#include "model/world/Marching.h"

namespace {

// Sets up one player with a city, troops, marches and managers, then advances time by a second per
// round. startSession() fills the model before startManagers() creates the managers. sm_lNow is
// shared: tick() moves it and the device clock set in startSession() reads it.
constexpr int kMarches = 200;
constexpr int kTroops = 40;
constexpr int kFactories = 30;

int64_t sm_lNow = 1'700'000'000'000;

template <class T>
Ref<T> makeRecord(int id) {
    auto record = T::create();
    record->setId(id);
    return record;
}

Ref<Building> makeBuilding(int type, int id) {
    auto building = makeRecord<Building>(id);
    building->setType(type);
    building->setLevel(30);
    return building;
}

Ref<Troop> makeTroop(int id) {
    auto troop = makeRecord<Troop>(id);
    troop->setType(TroopType::Formed);
    for (const int type : {120150, 120140, 120130}) {
        auto team = makeRecord<Team>(type);
        team->setSoldierType(type);
        // Three teams a troop make 120 teams in all. A team's id is its soldier type, so ids
        // repeat from troop to troop.
        team->setQuantity(1000);
        troop->getTeamArray().push_back(team);
    }
    return troop;
}

void startManagers() {
    createRooms();
    RoleInfoMgr::createInstance();
    ResourceMgr::createInstance();
    CoolingManager* cooling = CoolingManager::createInstance();
    cooling->syncServerCoolCountInfo({});
    // 31,536,000 seconds, so that no queue runs out while rounds of one second are measured.
    constexpr int kYear = 365 * 24 * 3600;
    cooling->syncServerCoolQueneTime({kYear, kYear, kYear}, {kYear, kYear, kYear});
}

void startSession() {
    // The benchmark library may call tick() several times; the session is built once and kept,
    // with its clock going on from where it was.
    if (DataModel::sharedInstance() != nullptr) return;
    BMLog::setLogLevel(0);
    database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE);
    VarMgr::cache();
    BMClock::sharedInstance().setDeviceClock([] { return sm_lNow; });
    DataModel* model = DataModel::createInstance();
    auto role = makeRecord<Role>(1);
    role->setVipLevel(9);
    model->setRole(role);
    auto city = makeRecord<City>(1);
    city->getBuildingArray() = {makeBuilding(iTYPE_TOWN_HALL, 1), makeBuilding(iTYPE_TOWN_STORAGE, 2)};
    for (int i = 0; i < kFactories; ++i) {
        // Fifteen of each type, with ids 10 to 39, clear of the ids 1 and 2 above.
        city->getBuildingArray().push_back(makeBuilding(i % 2 == 0 ? iTYPE_RES_FARM : iTYPE_RES_SMELT, 10 + i));
    }
    for (int i = 0; i < kTroops; ++i) city->getTroopArray().push_back(makeTroop(i));
    model->getCityArray().push_back(city);
    for (int i = 0; i < kMarches; ++i) model->add(makeRecord<Marching>(i));
    startManagers();
}

void tick(benchmark::State& state) {
    startSession();
    for ([[maybe_unused]] auto _ : state) {
        // The clock counts milliseconds and the scheduler microseconds: both move on by the same
        // second.
        sm_lNow += 1000;
        timers().step(1'000'000);
    }
}

const Compare kTick("a second's tick of all managers", 0.01, tick, paintLayer);

}  // namespace
