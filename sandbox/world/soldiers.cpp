/*
 * Trains, hurries and heals a lord's soldiers, and lets time mend the injured or drive off the
 * hungry. A training is an entry in the lord's login data: it is paid for when it begins, props
 * may bring its end nearer, and a later request turns it into garrison soldiers. Until then its
 * men already count against the room in houses or on the wall. What costs something is checked
 * first, then paid, then carried out, so a refusal changes nothing.
 */
#include <array>
#include <cmath>

#include "base/NumberText.h"
#include "base/ToInt.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/city/Buildings.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kDrill = 14005;
constexpr int kDrillMaster = 2;
/// For operands that mean all of them.
constexpr int kAll = -1;

const Soldier* findSoldier(int type) {
    return rowsOf<Soldier>().find(type);
}

// Null when there is no such building at the lord's level, or when it is of another class. The
// reckonings of time then grant no bonus, while hasRoom and heal refuse.
template <class Level>
const Level* findLevel(const Lord& lord, int buildingType) {
    return dynamic_cast<const Level*>(getBuildings(buildingType, lord.getLevel(buildingType)));
}

/// What is left of the time that soldiers take.
float getHaste(const Lord& lord, bool isDefence) {
    // The shares multiply rather than add: 0.2 from the building and 0.1 from the technology leave
    // 0.8 * 0.9 = 0.72 of the time.
    if (isDefence) {
        const auto* wall = findLevel<MilitaryWall>(lord, iTYPE_MILITARY_WALL);
        const float built = wall != nullptr ? wall->getBuildIncrease() / 10000 : 0;
        return (1 - built) * (1 - lord.getTechBonus(kMasonry));
    }
    const auto* camp = findLevel<MilitaryFactory>(lord, iTYPE_MILITARY_CAMP);
    const float trained = camp != nullptr ? camp->getTraningIncrease() / 10000 : 0;
    return (1 - trained) * (1 - lord.getTechBonus(kDrill)) * (lord.hasTitle(kDrillMaster) ? 0.9f : 1.0f);
}

/// What all soldiers take of something, those in training too. Nobody has to live at a crossbow.
int64_t count(const Lord& lord, const Column<int> Soldier::*cost) {
    int64_t sum = 0;
    const auto add = [&sum, cost](int type, int quantity) {
        // The waiver is for population alone: where space on the wall is summed, crossbows count
        // too.
        if (cost == &Soldier::getPopulation && SoldierKind{type}.isCrossBow()) return;
        if (const Soldier* soldier = findSoldier(type)) sum += int64_t{quantity} * (soldier->*cost)();
    };
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        for (const TeamInfo& team : troop.teaminfo()) add(team.soldiertype(), team.quantity());
    }
    for (const auto& training : lord.getLogin().traininginfo()) add(training.soldiertype(), training.quantity());
    return sum;
}

int64_t getHouses(const Lord& lord) {
    int64_t room = 0;
    for (const auto& building : lord.getLogin().buildinginfo()) {
        if (building.type() != iTYPE_TOWN_HOUSE) continue;
        const auto* house = dynamic_cast<const TownHouse*>(getBuildings(building.type(), building.level()));
        if (house != nullptr) room += house->getPopulationMax();
    }
    return room;
}

// The new ones are added to those who stand or train already, and a full house is still allowed:
// with 500 places and 480 taken, 10 men of 2 places each fit, and 11 don't. Without a wall there
// is no room for its defences.
bool hasRoom(const Lord& lord, const Soldier& soldier, int64_t quantity) {
    if (!SoldierKind{soldier.getType()}.isWallDefend()) {
        return count(lord, &Soldier::getPopulation) + quantity * soldier.getPopulation() <= getHouses(lord);
    }
    const auto* wall = findLevel<MilitaryWall>(lord, iTYPE_MILITARY_WALL);
    return wall != nullptr &&
           count(lord, &Soldier::getSpaceCosts) + quantity * soldier.getSpaceCosts() <= wall->getDefenseSpace();
}

/// The operands: the lord, the camp or the wall, the kind, and how many.
int startTraining(const Ask& ask, produceStart& reply) {
    Lord& lord = ask.lord();
    const auto* building = lord.findBuilding(ask.number(1));
    const Soldier* soldier = findSoldier(static_cast<int>(ask.number(2)));
    const int64_t quantity = ask.number(3);
    if (building == nullptr || soldier == nullptr || soldier->getPreBuildingID() != building->type() || quantity <= 0) {
        return kRefused;
    }
    if (building->level() < soldier->getPreBuildingLevel()) return kTooLow;
    const int type = soldier->getType();
    const auto isSame = [type](const auto& one) { return one.soldiertype() == type; };
    // Each kind trains once at a time, whichever building is asked.
    if (findIn(lord.getLogin().mutable_traininginfo(), isSame) != nullptr) return kTooBusy;
    if (!hasRoom(lord, *soldier, quantity)) return kNoRoom;
    // Payment is the last step that can refuse, so nobody is charged for a training that doesn't
    // begin.
    if (!lord.pay({.grain = quantity * soldier->getGrainCosts(), .iron = quantity * soldier->getIronCosts()})) {
        return kTooPoor;
    }
    const float haste = getHaste(lord, SoldierKind{type}.isWallDefend());
    // Rounded up once for the whole batch, not for each man. Ten men of 30 seconds at a haste of
    // 0.75 take 225 seconds, and the second added below ends the training after 226,000
    // milliseconds.
    const auto seconds = static_cast<int64_t>(
        std::ceil(static_cast<float>(soldier->getSecondCosts()) * haste * static_cast<float>(quantity)));
    auto* training = lord.getLogin().add_traininginfo();
    training->set_id(ask.world.makeId());
    training->set_buildingid(building->id());
    training->set_cityid(lord.getCity().id());
    training->set_soldiertype(type);
    training->set_quantity(static_cast<int>(quantity));
    training->set_millisbegin(ask.world.now());
    training->set_millisend(ask.world.now() + 1000 * (seconds + 1));
    reply.set_producingid(training->id());
    return kDone;
}

loginToCp::TrainingInfo* findTraining(Lord& lord, int64_t id) {
    return findIn(lord.getLogin().mutable_traininginfo(), [id](const auto& one) { return one.id() == id; });
}

/// The operands: the lord, and the training.
int endTraining(const Ask& ask, produceEnd& reply) {
    Lord& lord = ask.lord();
    const int64_t id = ask.number(1);
    const auto* training = findTraining(lord, id);
    reply.set_producingid(id);
    if (training == nullptr) return kUnknown;
    if (training->millisend() > ask.world.now()) {
        reply.set_needtime(training->millisend() - training->millisbegin());
        return kNotYet;
    }
    reply.set_teamid(
        addSoldiers(lord.getGarrison(), training->soldiertype(), training->quantity(), ask.world.makeId()).id());
    noteDeed(ask.world, lord, "produceEnd", {.value = training->quantity(), .kind = training->soldiertype()});
    // This has to come last: training points into the list that shrinks here, and the lines above
    // still read it.
    eraseFrom(lord.getLogin().mutable_traininginfo(), [id](const auto& one) { return one.id() == id; });
    return kDone;
}

// The order within props matters: hurryTraining takes index 1 for the wall's defences and index 0
// for all other soldiers.
struct Speed {
    std::array<int, 2> props;
    int64_t millis;
};
/// For soldiers, and for the wall's defences.
constexpr std::array<Speed, 3> kSpeeds = {
    {{{15026, 15044}, 1'800'000}, {{15027, 15045}, 7'200'000}, {{15028, 15046}, 14'400'000}}};

/// The operands: the lord, the training, the prop, and whether diamonds pay for it.
int hurryTraining(const Ask& ask, reduceTrainTime&) {
    Lord& lord = ask.lord();
    auto* training = findTraining(lord, ask.number(1));
    if (training == nullptr) return kUnknown;
    const auto prop = static_cast<int>(ask.number(2));
    const size_t column = SoldierKind{training->soldiertype()}.isWallDefend() ? 1 : 0;
    // A prop of the other column is refused here, before useProp can spend it.
    const auto* speed = findIn(&kSpeeds, [=](const Speed& one) { return one.props[column] == prop; });
    if (speed == nullptr) return kRefused;
    if (!lord.useProp(prop, ask.flag(3))) return kTooPoor;
    // The end never falls before now, and what the prop saves beyond that is lost: with ten
    // minutes left, a prop of half an hour ends the training at once.
    training->set_millisend(std::max(training->millisend() - speed->millis, ask.world.now()));
    return kDone;
}

/// Soldiers leave the infirmary. Those who find no team of their kind make one.
void release(Lord& lord, TeamInfo& injured, int quantity, int64_t newId, treatSoldier& reply) {
    const int type = injured.soldiertype();
    TroopInfo& garrison = lord.getGarrison();
    // Remembered to tell afterwards whether addSoldiers had to form a new team. Only then is newId
    // in use, and only then does the reply name it.
    const int teams = garrison.teaminfo_size();
    addSoldiers(garrison, type, quantity, newId);
    injured.set_quantity(injured.quantity() - quantity);
    if (garrison.teaminfo_size() == teams) return;
    auto* info = reply.add_teaminfo();
    info->set_teamid(newId);
    info->set_type(type);
}

/// The operands: the lord, the infirmary, the team and how many of it, or -1 for everybody, and whether diamonds pay.
int heal(const Ask& ask, treatSoldier& reply) {
    Lord& lord = ask.lord();
    const auto* infirmary = findLevel<TownInfirmary>(lord, iTYPE_TOWN_INFIRMARIES);
    auto* teams = lord.getInfirmary().mutable_teaminfo();
    const bool isAll = ask.number(2) == kAll;
    bool isThere = false;
    int64_t coins = 0;
    // This pass only checks and adds up, so that one bad quantity refuses the whole request before
    // anybody has paid or moved. The pass after the payment does the moving.
    for (const TeamInfo& team : *teams) {
        const int64_t quantity = isAll ? team.quantity() : ask.number(3);
        const Soldier* soldier = findSoldier(team.soldiertype());
        if (soldier == nullptr || (!isAll && team.id() != ask.number(2))) continue;
        if (quantity <= 0 || quantity > team.quantity()) return kRefused;
        isThere = true;
        coins += quantity * soldier->getTreatCosts();
    }
    if (infirmary == nullptr || !isThere) return kRefused;
    coins =
        static_cast<int64_t>(std::ceil(static_cast<float>(coins) * (1 - infirmary->getReduceRecoverSpend() / 10000)));
    const bool isPaidInDiamonds = ask.flag(4);
    // Rounded up, so part of a diamond costs a whole one.
    if (!lord.pay(isPaidInDiamonds ? Price{.diamonds = toInt(std::ceil(double{exchangeCoinToDiamond(toInt(coins))}))}
                                   : Price{.coin = coins})) {
        return kTooPoor;
    }
    for (TeamInfo& team : *teams) {
        if (isAll) {
            // Each of them is named, and keeps its id where it makes a team of its own.
            auto* info = reply.add_teaminfo();
            info->set_teamid(team.id());
            info->set_type(team.soldiertype());
            addSoldiers(lord.getGarrison(), team.soldiertype(), team.quantity(), team.id());
            team.set_quantity(0);
        } else if (team.id() == ask.number(2)) {
            release(lord, team, static_cast<int>(ask.number(3)), ask.world.makeId(), reply);
        }
    }
    // Emptied teams go only now, because erasing them inside the loop would upset the iteration.
    eraseFrom(teams, [](const TeamInfo& team) { return team.quantity() == 0; });
    return kDone;
}

// What time does.

/// Some of the injured get up by themselves.
void recover(World& world, Lord& lord) {
    constexpr int kRecovery = 1;
    refreshInjuredSoldier news;
    news.set_refreshtype(kRecovery);
    news.set_refreshtime(world.now());
    auto* injured = lord.getInfirmary().mutable_teaminfo();
    if (injured->empty()) return;
    for (TeamInfo& team : *injured) {
        // A fifth, rounded up: of 12 men 3 get up and 9 stay. Even a single man counts as one, so
        // teams shrink to nothing instead of lingering.
        const int count = (team.quantity() + 4) / 5;
        // A team that leaves as a whole takes its id along. Otherwise those who stay keep it, and
        // the others need a new one, or two teams would share an id.
        const int64_t id = count == team.quantity() ? team.id() : world.makeId();
        // Another id means that they have joined a team that was there already, which the news
        // doesn't list.
        if (addSoldiers(lord.getGarrison(), team.soldiertype(), count, id).id() == id) {
            auto& info = *news.add_teaminfo();
            info.set_teamid(id);
            info.set_type(team.soldiertype());
            info.set_count(count);
        }
        team.set_quantity(team.quantity() - count);
    }
    eraseFrom(injured, [](const TeamInfo& team) { return team.quantity() == 0; });
    world.tell(lord, news);
}

/// Healers take nothing, so a higher infirmary doesn't make them cheaper: it gets the injured up sooner.
int64_t getRecoveryMillis(const Lord& lord) {
    constexpr int64_t kUsual = 6 * kHour;
    const auto* infirmary = findLevel<TownInfirmary>(lord, iTYPE_TOWN_INFIRMARIES);
    const float sooner = infirmary != nullptr ? infirmary->getReduceRecoverSpend() / 10000 : 0;
    // A share of 0.25 shortens the six hours to four and a half.
    return std::llround(static_cast<double>(kUsual) * (1 - sooner));
}

/// Hungry soldiers go home.
void desert(World& world, Lord& lord) {
    if (lord.getCity().totalgrain() > 0 || lord.getGarrison().teaminfo().empty()) return;
    TeamInfo& team = *lord.getGarrison().mutable_teaminfo(0);
    // A tenth of the first team, rounded up: 25 men lose 3, and a last man goes too. Once that
    // team is gone, the next one stands first and is the one to shrink.
    const int count = (team.quantity() + 9) / 10;
    troopDesertion news;
    news.set_cityid(lord.getCity().id());
    news.set_teamid(team.id());
    news.set_count(count);
    news.set_desertiontime(world.now());
    team.set_quantity(team.quantity() - count);
    eraseFrom(lord.getGarrison().mutable_teaminfo(), [](const TeamInfo& one) { return one.quantity() == 0; });
    world.tell(lord, news);
}

}  // namespace

bool hasRoomFor(const Lord& lord, int soldierType, int64_t quantity) {
    const Soldier* soldier = findSoldier(soldierType);
    return soldier != nullptr && hasRoom(lord, *soldier, quantity);
}

// The scarcest of four things decides: time saved by drums, room, grain and iron. Three drums save
// 5,400 seconds, enough for 180 men of 30 seconds each. The time is the plain one of the row,
// without getHaste.
int countSpearmenAtOnce(const Lord& lord) {
    constexpr int64_t kSecondsSaved = 1800;
    const Soldier* spearman = findSoldier(120'150 + 1000 * lord.getRole().racetype());
    if (spearman == nullptr || spearman->getPreBuildingLevel() > lord.getLevel(iTYPE_MILITARY_CAMP)) return 0;
    // Overcrowded houses make room negative, which counts as none here, and a cost of 0 is taken
    // as 1 to avoid dividing by zero.
    const auto countFor = [](int64_t store, int64_t cost) {
        return std::max<int64_t>(store, 0) / std::max<int64_t>(cost, 1);
    };
    const int64_t drums = lord.countProps(15026) + lord.countProps(15044);
    const int64_t room = getHouses(lord) - count(lord, &Soldier::getPopulation);
    return static_cast<int>(std::min({countFor(kSecondsSaved * drums, spearman->getSecondCosts()),
                                      countFor(room, spearman->getPopulation()),
                                      countFor(lord.getCity().totalgrain(), spearman->getGrainCosts()),
                                      countFor(lord.getCity().totaliron(), spearman->getIronCosts())}));
}

void addTraining(World& world) {
    world.on(startTraining);
    world.on(endTraining);
    world.on(hurryTraining);
    world.on(heal);
    // The lambda itself keeps the time of the last recovery, so its first call merely starts the
    // clock and nobody gets up before a full interval has passed. The clock moves on even when
    // recover finds nobody injured.
    world.often([last = int64_t{0}](World& now, Lord& lord) mutable {
        if (last == 0) last = now.now();
        if (now.now() < last + getRecoveryMillis(lord)) return;
        last = now.now();
        recover(now, lord);
    });
    world.every(kHour, desert, World::First::AfterThem);
}
