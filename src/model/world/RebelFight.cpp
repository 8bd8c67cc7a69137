/*
 * Builds battle reports for fights that haven't happened and has the battle code work out their
 * end. A forecast puts the player in as the report's first role and his foes after him, then hands
 * it to the one foresee that counts the fallen and, after a defeat, searches for the odds. Team
 * ids come from one counter per report, since losses are looked up by them. The main line's
 * mission decides who stands in a camp, so describeRebels and mayHideMore must agree on it. The
 * rest picks the player's strongest troop.
 */
#include "model/world/RebelFight.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>
#include <utility>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTrial.h"
#include "localdb/rows/BaseWild.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/ModelTypes.h"
#include "model/Records.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/battle/BattleValue.h"
#include "model/battle/Foresight.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/Scouted.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"

namespace {

bool isBand(int wildId) {
    return WildHelper::getWildKindByWildType(wildId) != 1;
}

/// Some of the first band stand apart from now on.
void detach(std::vector<WildGuard>& bands, int count) {
    const int soldierType = bands.front().soldierType;
    bands.front().count -= count;
    bands.push_back({soldierType, count});
}

/// He rides before them.
void lead(battleEnd_RoleInfo_TroopInfo& troop, int hero) {
    auto& leader = *troop.add_heroinfo();
    leader.set_baseheroinfoid(hero);
    leader.set_level(1);
}

/// Of a troop's bands. Those inside come when nobody is left outside.
battleEnd_RoleInfo_TroopInfo describe(BattleType place, const std::vector<WildGuard>& bands,
                                      const std::function<int64_t()>& makeId) {
    battleEnd_RoleInfo_TroopInfo troop;
    troop.set_battletype(static_cast<int>(place));
    for (const WildGuard& band : bands) {
        // An empty band, such as the half split off from a single man, gets neither a team nor an
        // id.
        if (band.count == 0) continue;
        auto& team = *troop.add_teaminfo();
        team.set_teamid(makeId());
        team.set_soldiertype(band.soldierType);
        team.set_count(band.count);
    }
    return troop;
}

/// The report's first troop.
battleEnd_RoleInfo_TroopInfo& getOwn(battleEnd& report) {
    return *report.mutable_roleinfo(0)->mutable_troopinfo(0);
}

/// Whether the player wins, who is the report's first role.
bool isWon(battleEnd& report) {
    // foreseeVictory is read as the attackers' victory: a player who defends wins when it is
    // false.
    const bool attacks = isAttacker(static_cast<BattleType>(getOwn(report).battletype()));
    return foreseeVictory(report) == attacks;
}

/// The player's troop has come to a place, and nobody else yet.
battleEnd describeArrival(const Troop& troop, NodeType land, BattleType type, const std::function<int64_t()>& makeId) {
    battleEnd report;
    report.set_dstnodetype(static_cast<int>(land));
    const Marching* march = MarchHelper::getMarchingByTroopId(troop.getId());
    *report.add_roleinfo() = describeTroop(*withRecruits(troop, march != nullptr && march->getIsGoingHome()));
    getOwn(report).set_battletype(static_cast<int>(type));
    // The foes' teams take their ids from the same counter, so that no two teams of the report
    // share an entry when foresee looks up who is left.
    for (auto& team : *getOwn(report).mutable_teaminfo()) team.set_teamid(makeId());
    return report;
}

/// Of troops that lose, by the smallest multiple of them that would do.
float findOdds(battleEnd report) {
    // Narrows the range between a multiple that loses and one that wins, halving it by ratio: 4 is
    // tried first, then 2 after a victory or 8 after a defeat. Eight steps bring the bounds within
    // about one percent of each other. When no multiple tried wins, 16 stays and the odds are
    // 0.0625. The cap keeps them under 1, which would count as a victory.
    constexpr float kAlmost = 0.99f;
    const battleEnd_RoleInfo whole = report.roleinfo(0);
    float enough = 16;
    float little = 1;
    for (int i = 0; i < 8; ++i) {
        const float part = std::sqrt(enough * little);
        // Every try starts from the full troop again, so that rounding and earlier multiples don't
        // add up.
        battleEnd_RoleInfo& own = *report.mutable_roleinfo(0) = whole;
        for (auto& troop : *own.mutable_troopinfo()) {
            for (auto& team : *troop.mutable_teaminfo())
                team.set_count(toInt(std::round(part * static_cast<float>(team.count()))));
        }
        (isWon(report) ? enough : little) = part;
    }
    return std::min(1 / enough, kAlmost);
}

/// Where most of his men fall.
ManForMan findHardest(const std::vector<BattlePiece>& steps, bool attacks) {
    // Looks at melee alone and takes the step with the greatest fall; of equal ones the first
    // stays. With no losses in melee the result keeps its zeros.
    ManForMan hardest;
    int most = 0;
    for (const BattlePiece& step : steps) {
        const ItemPiece& own = attacks ? step.attacker : step.defender;
        const ItemPiece& foe = attacks ? step.defender : step.attacker;
        const int fallen = own.countBefore - own.countAfter;
        // The foe's number is a divisor below, so a step without foes is passed over.
        if (step.stage != BattleStage::Melee || fallen <= most || foe.countBefore <= 0) continue;
        most = fallen;
        hardest = {own.soldierType, foe.soldierType, own.powerBefore / own.countBefore,
                   foe.powerBefore / foe.countBefore, attacks};
    }
    return hardest;
}

Forecast foresee(battleEnd report) {
    Forecast forecast;
    const std::vector<BattlePiece> steps = getBattlePieces(nullptr, report);
    // Every team of the player's needs an entry here, as at() throws for a missing id.
    const std::map<int64_t, int> left = countLeft(report, steps);
    forecast.hardest = findHardest(steps, isAttacker(static_cast<BattleType>(getOwn(report).battletype())));
    for (const auto& troop : report.roleinfo(0).troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            forecast.sent += team.count();
            forecast.back += left.at(team.teamid());
            forecast.injured += countInjured(team.count() - left.at(team.teamid()));
        }
    }
    // This comes last because findOdds takes the report over; all that is read from it has been
    // counted before.
    if (!isWon(report)) forecast.odds = findOdds(std::move(report));
    return forecast;
}

std::function<int64_t()> countIds() {
    // The first id is 1. The count lives in the function itself, and a copy would count on by
    // itself, so it is handed on by reference.
    return [id = int64_t{0}]() mutable { return ++id; };
}

/// All whom the player sees there.
battleEnd_RoleInfo describeSeen(const WildNode& wild, const std::function<int64_t()>& makeId) {
    // Where mayHideMore holds and the camp has guards, the last troop is that of the captain's
    // riders, so dropping it hides him and no one else.
    battleEnd_RoleInfo rebels = describeRebels(wild, getRebelMission(), makeId);
    // Nobody reckons with those whom he doesn't see.
    if (mayHideMore(wild)) rebels.mutable_troopinfo()->RemoveLast();
    return rebels;
}

/// The troop meets them.
battleEnd describeMeeting(const Troop& troop, const WildNode& wild, const std::vector<int>& props) {
    const std::function<int64_t()> makeId = countIds();
    battleEnd report = describeArrival(troop, getRebelLand(wild.getWildId()), BattleType::Attack, makeId);
    report.set_dstnodeid(wild.getNodeId());
    getOwn(report).mutable_propids()->Add(props.begin(), props.end());
    *report.add_roleinfo() = describeSeen(wild, makeId);
    return report;
}

/// Whoever is on his way somewhere else won't be there.
void addSeen(const scoutEnd_TroopInfo& seen, battleEnd& report, const std::function<int64_t()>& makeId) {
    constexpr int kInside = 0;
    constexpr int kOutside = 1;
    if (seen.troopstatus() != kInside && seen.troopstatus() != kOutside) return;
    auto& role = *report.add_roleinfo();
    role.set_rolename(seen.rolename());
    std::vector<WildGuard> bands;
    for (const auto& team : seen.teaminfo()) {
        role.set_racetype(SoldierKind{team.soldiertype()}.house());
        bands.push_back({team.soldiertype(), team.count()});
    }
    auto& troop = *role.add_troopinfo();
    troop = describe(seen.troopstatus() == kInside ? BattleType::Inside : BattleType::Outside, bands, makeId);
    if (!seen.has_baseheroinfoid()) return;
    auto& hero = *troop.add_heroinfo();
    hero.set_baseheroinfoid(seen.baseheroinfoid());
    hero.set_level(seen.level());
}

/// Whether the main line sends the player against them.
bool isAgainstRebels(const MissionPrimaryCfg& mission) {
    constexpr int kTarget = 2;
    return mission.getType() == static_cast<int>(MissionJudge::Deed) && mission.getFinishType() == kTarget &&
           mission.getJudgeId1() == static_cast<int>(ActionType::Trial);
}

/// A troop that has been formed, of others than scouts alone.
bool isForFights(const Troop& troop) {
    return troop.getType() == TroopType::Formed && !troop.getTeamArray().empty() && !TroopHelper::isTroopAllSpy(troop);
}

}  // namespace

int getRebelMission() {
    const int id = Mission::getMissionPrimary()->getId();
    const MissionPrimaryCfg* mission = rowsOf<MissionPrimaryCfg>().find(id);
    return mission != nullptr && isMissionOpen(id) && isAgainstRebels(*mission) ? id : 0;
}

bool isWanted(int wildId) {
    const int mission = getRebelMission();
    // The two comparisons must agree: during kWinWithRiders only kVarnsOwnCamp is wanted, during
    // any other rebel mission every band's land but that one.
    return mission != 0 && isBand(wildId) && (mission == kWinWithRiders) == (wildId == kVarnsOwnCamp);
}

bool countsFor(int mission, int wildId) {
    // Wider than isWanted: outside kWinWithRiders it doesn't turn kVarnsOwnCamp away as such, and
    // from kBeatGuards on, unless an earlier line has decided, land without a band counts too.
    if (mission == kWinWithRiders) return wildId == kVarnsOwnCamp;
    // The captain comes to the player's own land.
    if (mission == kWinThirdBattle) return wildId != 0 && isBand(wildId);
    // Whoever guards a farm is no rebel.
    return isBand(wildId) || mission >= kBeatGuards;
}

std::string getWildName(int wildId) {
    if (wildId == kVarnsOwnCamp) return TranslateUI(Text::VarnsCamp);
    const BaseWild* row = rowsOf<BaseWild>().find(wildId);
    return row != nullptr ? row->getName() : std::string();
}

NodeType getRebelLand(int wildId) {
    constexpr auto kRobbedLand = static_cast<NodeType>(101);
    return isBand(wildId) ? kRobbedLand : NodeType::Wild;
}

// Without a rebel mission every camp but Lord Varn's shows its guards as one troop inside. With
// one, the first band is split, and mission and camp decide whether the halves stand together or
// on both sides of the gate, and who leads. The order of the troops matters to describeSeen, which
// may cut off the last.
battleEnd_RoleInfo describeRebels(const WildNode& wild, int mission, const std::function<int64_t()>& makeId) {
    constexpr int kAllRiders = 20;
    constexpr int kSleepingRiders = 10;
    battleEnd_RoleInfo rebels;
    const int wildId = wild.getWildId();
    std::vector<WildGuard> bands = getWildGuards(wild);
    const bool isVarns = wildId == kVarnsOwnCamp;
    // An empty list has to leave here, since the lines below read its first band.
    if ((mission == 0 && !isVarns) || !isBand(wildId) || bands.empty()) {
        *rebels.add_troopinfo() = describe(BattleType::Inside, bands, makeId);
        return rebels;
    }
    // The riders keep the thousands of the guards' type: 120150 / 1000 * 1000 + 130 gives 120130.
    const WildGuard riders{bands.front().soldierType / 1000 * 1000 + 130,
                           sleepsCaptain(wild.getLevel()) ? kSleepingRiders : kAllRiders};
    // Of 15 men 8 stay in the first band and 7 go to the end of the list; with 4 of another kind
    // between them the order is 8, 4, 7.
    detach(bands, bands.front().count / 2);
    const bool hasWatcher = mission == kWinNextBattle && isChestCamp(wildId);
    // Outside stands the first band only; with 8, 4 and 7 men, the 4 and the 7 wait inside.
    if (isVarns || hasWatcher) {
        // The second half comes out of the gate when the first has fallen, behind its leader.
        *rebels.add_troopinfo() = describe(BattleType::Outside, {bands.front()}, makeId);
        *rebels.add_troopinfo() = describe(BattleType::Inside, {bands.begin() + 1, bands.end()}, makeId);
        lead(*rebels.mutable_troopinfo()->rbegin(), hasWatcher ? kPaleMonk : kGatekeeper);
        return rebels;
    }
    *rebels.add_troopinfo() = describe(BattleType::Outside, bands, makeId);
    if (mission != kWinThirdBattle) return rebels;
    auto& captain = *rebels.add_troopinfo();
    captain = describe(BattleType::Inside, {riders}, makeId);
    lead(captain, kVarnsCaptain);
    return rebels;
}

int getRebelLeader(const WildNode& wild) {
    // Goes by what the player may see: a captain whom describeSeen has cut off gives 0, one who
    // sleeps in the camp is found.
    const battleEnd_RoleInfo rebels = describeSeen(wild, countIds());
    for (const auto& troop : rebels.troopinfo())
        if (!troop.heroinfo().empty()) return troop.heroinfo(0).baseheroinfoid();
    return 0;
}

bool sleepsCaptain(int level) {
    return level % 2 == 1;
}

bool haveHidden(const battleEnd& report) {
    if (!report.has_basewildid()) return true;
    const int level = report.basewildid() % 1000;
    int unknown = 0;
    // Starts at minus the guards that the land is known to have and adds all defenders in the
    // report, so what is above zero came unannounced. With 40 known and 60 met, 20 are left over,
    // which counts at an even level; at an odd one the captain slept there in plain sight.
    for (const WildGuard& guard : getWildGuards(*WildNode::create(report.basewildid()))) unknown -= guard.count;
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            if (isAttacker(static_cast<BattleType>(troop.battletype()))) continue;
            for (const auto& team : troop.teaminfo()) unknown += team.count();
        }
    }
    return unknown > 0 && !sleepsCaptain(level);
}

bool mayHideMore(const WildNode& wild) {
    // These conditions mirror the branch of describeRebels that adds the captain; if one changes
    // without the other, describeSeen drops the wrong troop.
    return isBand(wild.getWildId()) && wild.getWildId() != kVarnsOwnCamp && getRebelMission() == kWinThirdBattle &&
           !sleepsCaptain(wild.getLevel());
}

battleEnd_RoleInfo_TroopInfo describeRiders(int soldierType, int count, const std::function<int64_t()>& makeId) {
    constexpr double kFirst = 0.25;
    constexpr double kSecond = 0.3;
    // 160 riders come as 40, 48 and 72. No wave is ever empty, so even a count of 1 gives three
    // waves of one rider each.
    const auto share = [count](double part) { return std::max(static_cast<int>(std::lround(part * count)), 1); };
    const int first = share(kFirst);
    const int second = share(kSecond);
    // Together they are as many as were announced.
    const std::vector<WildGuard> waves{
        {soldierType, first}, {soldierType, second}, {soldierType, std::max(count - first - second, 1)}};
    return describe(BattleType::Attack, waves, makeId);
}

void addVarn(battleEnd_RoleInfo_TroopInfo& army) {
    auto& varn = *army.add_heroinfo();
    varn.set_baseheroinfoid(kVarn);
    varn.set_level(kVarnsLevel);
}

float Forecast::getStrengthOf(float loss) {
    // Without this floor a victory without losses would give infinity, as zero is raised to a
    // negative power.
    constexpr float kLeast = 0.01f;
    // However dear it is, what helps still shows.
    constexpr float kSteepness = 0.215f;
    // A loss of 0.01 gives about 2.7, of 0.1 about 1.64 and of 0.3 about 1.3; a loss of everyone
    // gives 1, so no victory ranks below that.
    return std::pow(std::max(loss, kLeast), -kSteepness);
}

// Both scales meet at 1: a victory gives 1 or more, and a defeat with odds of 0.25 gives 0.5.
float Forecast::getStrength() const {
    // Who is stronger strikes harder and falls later: the odds grow by the square of his strength.
    return isWon() ? getStrengthOf(getLoss()) : std::sqrt(odds);
}

Forecast foresee(const Troop& troop, const WildNode& wild, const std::vector<int>& props) {
    return foresee(describeMeeting(troop, wild, props));
}

Forecast foresee(const Troop& troop, const BaseTrial& trial, const std::vector<int>& props) {
    constexpr int kDefence = 0;
    const bool defends = trial.getType() == kDefence;
    const std::function<int64_t()> makeId = countIds();
    battleEnd report =
        describeArrival(troop, NodeType::Other, defends ? BattleType::Outside : BattleType::Attack, makeId);
    getOwn(report).mutable_propids()->Add(props.begin(), props.end());
    auto& role = *report.add_roleinfo();
    // The house is the digit of the thousands: 127120 gives 7.
    role.set_racetype(trial.getSoldierId() / 1000 % 10);
    auto& guards = *role.add_troopinfo();
    guards = describe(defends ? BattleType::Attack : BattleType::Inside, {{trial.getSoldierId(), trial.getSoldierCt()}},
                      makeId);
    auto& hero = *guards.add_heroinfo();
    hero.set_baseheroinfoid(trial.getHeroId());
    hero.set_level(trial.getHeroLv());
    return foresee(std::move(report));
}

Forecast foresee(const Troop& troop, const scoutEnd& seen, ActionType action, const std::vector<int>& props) {
    const std::function<int64_t()> makeId = countIds();
    const BattleType purpose = action == ActionType::Rob      ? BattleType::Rob
                               : action == ActionType::Occupy ? BattleType::Occupy
                                                              : BattleType::Attack;
    battleEnd report = describeArrival(troop, NodeType{seen.dstnodetype()}, purpose, makeId);
    report.set_dstnodeid(seen.dstnodeid());
    getOwn(report).mutable_propids()->Add(props.begin(), props.end());
    for (const auto& one : seen.troopinfo()) addSeen(one, report, makeId);
    if (seen.walldefendinfo().empty()) return foresee(std::move(report));
    auto& wall = *report.add_walldefendinfo();
    wall.set_walllevel(seen.walldefendinfo(0).walllevel());
    wall.set_trapcount(seen.walldefendinfo(0).trapcount());
    wall.set_arrowtowercount(seen.walldefendinfo(0).arrowtowercount());
    wall.set_crossbowcount(seen.walldefendinfo(0).crossbowcount());
    // Role 0 is the player, so role 1 is the first of those seen; with nobody there the wall's
    // race stays unset.
    if (report.roleinfo_size() > 1) wall.set_racetype(report.roleinfo(1).racetype());
    return foresee(std::move(report));
}

namespace {

/// All that stands on the player's wall.
void addOwnWall(battleEnd& report) {
    const Building* building = CityHelper::getBuildingByType(iTYPE_MILITARY_WALL);
    auto& wall = *report.add_walldefendinfo();
    wall.set_racetype(static_cast<int>(getMyHouse()));
    wall.set_walllevel(building != nullptr ? building->getLevel() : 0);
    const Troop* city = TroopHelper::getTroopUngrouped(getMyCity());
    for (const Ref<Team>& team : city != nullptr ? city->getTeamArray() : std::vector<Ref<Team>>()) {
        const SoldierKind kind{team->getSoldierType()};
        if (kind.isTrap()) wall.set_trapcount(team->getQuantity());
        if (kind.isTower()) wall.set_arrowtowercount(team->getQuantity());
        if (kind.isCrossBow()) wall.set_crossbowcount(team->getQuantity());
    }
}

}  // namespace

Forecast foreseeAtGate(const std::vector<Ref<Troop>>& defenders, int riders) {
    // Without defenders there is nothing to reckon with: these odds are set, not searched for.
    constexpr Forecast kNobodyThere{.odds = 0.1f};
    const std::function<int64_t()> makeId = countIds();
    battleEnd report;
    report.set_dstnodetype(static_cast<int>(NodeType::City));
    report.set_dstnodeid(getMyCity()->getNodeId());
    battleEnd_RoleInfo& own = *report.add_roleinfo();
    for (const Ref<Troop>& defender : defenders) {
        battleEnd_RoleInfo one = describeTroop(*defender);
        one.mutable_troopinfo(0)->set_battletype(static_cast<int>(BattleType::Outside));
        auto& teams = *one.mutable_troopinfo(0)->mutable_teaminfo();
        // Towers and traps stay with the wall.
        const auto isWall = [](const auto& team) { return SoldierKind{team.soldiertype()}.isWallDefend(); };
        // addOwnWall brings these in as counts of the wall, so a troop that kept them would count
        // them twice.
        teams.erase(std::remove_if(teams.begin(), teams.end(), isWall), teams.end());
        for (auto& team : teams) team.set_teamid(makeId());
        if (teams.empty()) continue;
        // The first troop with men gives the whole role; later ones add only their troop to it.
        if (own.troopinfo().empty()) {
            own = one;
        } else {
            *own.add_troopinfo() = one.troopinfo(0);
        }
    }
    if (own.troopinfo().empty()) return kNobodyThere;
    battleEnd_RoleInfo& enemy = *report.add_roleinfo();
    enemy.set_racetype(SoldierKind{kVarnsRider}.house());
    *enemy.add_troopinfo() = describeRiders(kVarnsRider, riders, makeId);
    addVarn(*enemy.mutable_troopinfo(0));
    addOwnWall(report);
    return foresee(std::move(report));
}

bool canSetOut(const Troop& troop) {
    return isAtRest(troop) && TroopHelper::isTroopAtHome(troop) && !MarchHelper::isNodeBattling(troop.getNodeId());
}

Ref<Troop> getStrongestTroop() {
    const City* city = getMyCity();
    Ref<Troop> strongest;
    std::tuple<bool, bool, int64_t> most;
    for (const Ref<Troop>& troop : city != nullptr ? city->getTroopArray() : std::vector<Ref<Troop>>()) {
        if (!isForFights(*troop)) continue;
        // Compared from left to right: a troop with a hero beats any without one, however strong,
        // and being able to set out comes before battle value. Equal troops leave the first in
        // place, and one without hero, readiness or value is never chosen.
        const std::tuple worth(troop->getHeroId() != 0, canSetOut(*troop), calcTroopBattleValue(*troop).getSum());
        if (worth <= most) continue;
        most = worth;
        strongest = troop;
    }
    return strongest;
}

Ref<Troop> getStrongestOfAll() {
    const auto& troops = getMyCity()->getTroopArray();
    const auto best = std::ranges::max_element(troops, {}, [](const Ref<Troop>& troop) {
        return isForFights(*troop) ? calcTroopBattleValue(*troop).getSum() : 0;
    });
    // Troops that don't fight are worth 0 and can still come out on top when there is nothing
    // better, so the winner is checked again.
    return best != troops.end() && isForFights(**best) ? *best : nullptr;
}

Ref<Troop> getStrongestMen() {
    if (Ref<Troop> troop = getStrongestTroop()) return troop;
    Ref<Troop> home(TroopHelper::getTroopUngrouped(getMyCity()));
    const auto isFighter = [](const Ref<Team>& team) { return SoldierKind{team->getSoldierType()}.isFighter(); };
    // One team that isn't a fighter rules out all the men at home. The check for emptiness is
    // needed as all_of is true for an empty list.
    const bool canFight =
        home != nullptr && !home->getTeamArray().empty() && std::ranges::all_of(home->getTeamArray(), isFighter);
    return canFight ? home : nullptr;
}
