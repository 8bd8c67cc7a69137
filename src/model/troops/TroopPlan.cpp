/*
 * Forms a troop out of a city's soldiers, or changes one, in two stages. First getMoves compares
 * the troop with the plan and lists who has to change sides, and this list goes into the request
 * as text. When the answer fits, apply carries out the same list on the model, takes over the team
 * ids and sets name, hero, character, status and consumption; until then the model stays as it
 * was. The functions for population, fitting, naming and forecasts send nothing.
 */
#include "model/troops/TroopPlan.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/TeamMoves.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Soldiers who change troops. Their ids are those of the team and the troop that they leave.
using Moves = std::vector<Ref<Team>>;

// A kind that the source has no team of gives no move, nor does a quantity of 0, so getMoves calls
// this without checking. The troop id noted here is how move later knows the direction.
void addMove(Moves& moves, const Troop& from, int soldierType, int quantity) {
    const Team* left = TroopHelper::getTeamBySoldierType(from, soldierType);
    if (left == nullptr || quantity <= 0) return;
    auto move = Team::create();
    move->setId(left->getId());
    move->setTroopId(from.getId());
    move->setSoldierType(soldierType);
    move->setQuantity(quantity);
    moves.push_back(move);
}

/// Between the troop and those at home, until the troop is as wanted.
Moves getMoves(const Troop& home, const Troop& troop, const SoldierCounts& wanted) {
    Moves moves;
    for (const auto& [type, quantity] : wanted) {
        const Team* team = TroopHelper::getTeamBySoldierType(troop, type);
        // Tells how many are lacking, and by its sign where they come from. If the troop has 300
        // and 200 are wanted, it is -100, and 100 leave the troop. If the troop has 50, it is 150,
        // and these come from home.
        const int missing = quantity - (team != nullptr ? team->getQuantity() : 0);
        addMove(moves, missing > 0 ? home : troop, type, std::abs(missing));
    }
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const int type = team->getSoldierType();
        // Kinds that the plan doesn't name leave altogether. One that it names with 0 was handled
        // above.
        if (!wanted.contains(type)) addMove(moves, troop, type, team->getQuantity());
    }
    return moves;
}

bool hasMoved(const Moves& moves, int soldierType) {
    return std::ranges::any_of(moves, [=](const auto& moved) { return moved->getSoldierType() == soldierType; });
}

/// The answer names a team by the kind of its soldiers: the one at home when the troop had some already, else that of
/// the troop. Later orders speak of it by this id.
template <class Result>
void takeIds(const Result& result, const Moves& moves, const std::set<int>& before, Troop& home, Troop& troop) {
    for (const auto& info : result.teaminfo()) {
        Team* team = TroopHelper::getTeamBySoldierType(before.contains(info.type()) ? home : troop, info.type());
        if (team != nullptr && info.has_teamid() && hasMoved(moves, info.type())) {
            team->setId(info.teamid());
        } else {
            LOG_WARN("No soldiers of type %d went where the answer says", info.type());
        }
    }
}

/// A team that moves as a whole keeps its id, unless the answer tells another one.
template <class Result>
void move(const Moves& moves, Troop& home, Troop& troop, const Result& result) {
    // Gathered before the first move, since moves add kinds to the troop or take them away, and
    // takeIds needs to know what it had.
    std::set<int> before;
    for (const Ref<Team>& team : troop.getTeamArray()) before.insert(team->getSoldierType());
    for (const Ref<Team>& moved : moves) {
        const bool isJoining = moved->getTroopId() == home.getId();
        removeSoldiers(isJoining ? home : troop, moved->getSoldierType(), moved->getQuantity());
        // Say 100 of the 300 in home's team 11 join a troop without that kind: its new team is 11
        // too, until takeIds gives it the id from the answer. With all 300 gone, there would be no
        // such team left at home.
        addSoldiers(isJoining ? troop : home, moved->getSoldierType(), moved->getQuantity(), moved->getId());
    }
    takeIds(result, moves, before, home, troop);
}

void setLeader(Troop& troop, int64_t heroId) {
    // The former hero is freed before the new one is taken, so a troop that keeps its hero ends
    // with the mark set.
    if (Hero* former = HeroHelper::getHeroById(troop.getHeroId())) former->setIsGroup(false);
    if (Hero* hero = HeroHelper::getHeroById(heroId)) hero->setIsGroup(true);
    troop.setHeroId(heroId);
}

/// What follows from a troop's soldiers.
void settle(Troop& troop, const Troop* home) {
    constexpr TroopCharactor kDefenders{1};
    // The status below depends on the character, so this comes first: 1 puts a troop at home in
    // front of the wall, 0 and 2 behind it. Away from home the status stays untouched.
    troop.setCharactor(getTroopCharacter(troop.getTeamArray()));
    troop.setPopulation(toInt(getPopulationOfTroop(troop)));
    if (TroopHelper::isTroopAtHome(troop)) {
        const bool isDefending = troop.getCharactor() == kDefenders;
        troop.setStatus(isDefending ? TroopStatus::Standing : TroopStatus::StandingInside);
        troop.setInitStatus(troop.getStatus());
    }
    ResourceMgr::sharedInstance()->updateTroopConsume(troop);
    if (home != nullptr) ResourceMgr::sharedInstance()->updateTroopConsume(*home);
}

// The troop has no id yet and stands in no city's array; formTroop sees to both with the answer.
Ref<Troop> makeTroop(const City& city) {
    auto troop = Troop::create();
    troop->setType(TroopType::Formed);
    troop->setCityId(city.getId());
    troop->setSupplyCityId(city.getId());
    troop->setNodeId(city.getNodeId());
    troop->setNodeName(city.getName());
    return troop;
}

template <class Result>
void apply(const Result& result, const Moves& moves, const TroopPlan& plan, Troop* home, Troop& troop) {
    if (home != nullptr) move(moves, *home, troop, result);
    troop.setName(plan.name);
    setLeader(troop, plan.heroId);
    settle(troop, home);
}

void tellScreens() {
    post("event_refresh_troops");
    post("event_refresh_heroes");
}

/// Where the city's other soldiers are. A city without them gets a place for them with the next login.
Ref<Troop> getHome(const City& city) {
    Ref<Troop> home(TroopHelper::getTroopUngrouped(&city));
    if (home == nullptr) LOG_WARN("There are no soldiers without a troop");
    return home;
}

}  // namespace

int64_t getPopulationOf(const SoldierCounts& soldiers) {
    int64_t population = 0;
    for (const auto& [type, quantity] : soldiers) {
        const Soldier* soldier = rowsOf<Soldier>().find(type);
        population += soldier != nullptr ? int64_t{soldier->getPopulation()} * quantity : 0;
    }
    return population;
}

// Kinds are served in the order of their numbers, and each takes what it can before the next. With
// room for 100, 20 soldiers of population 3 take 60; of 30 with population 4, only 10 fit into the
// other 40.
SoldierCounts fitInto(int64_t room, const SoldierCounts& soldiers) {
    SoldierCounts fitting;
    for (const auto& [type, count] : soldiers) {
        const int64_t each = getPopulationOf({{type, 1}});
        // A kind without a row or a population is left out, which also keeps the next line from
        // dividing by zero.
        if (each <= 0) continue;
        fitting[type] = toInt(std::clamp<int64_t>(room / each, 0, count));
        room -= each * fitting[type];
    }
    std::erase_if(fitting, [](const auto& kind) { return kind.second <= 0; });
    return fitting;
}

std::string nameNewTroop(const SoldierCounts& soldiers) {
    const bool areScouts =
        std::ranges::all_of(soldiers, [](const auto& kind) { return SoldierKind{kind.first}.isSpy(); });
    const std::string kind = TranslateUI(areScouts ? Text::Scouts : Text::TroopByNumber);
    const auto call = [&kind](int number) { return kind + " " + std::to_string(number); };
    // Three formed troops can't take all four names from 1 to 4, so the search starts at 4 and
    // goes down until one is free.
    int number = TroopHelper::getAllNormalTroopCount() + 1;
    while (number > 1 && TroopHelper::getTroopByName(call(number)) != nullptr) --number;
    return call(number);
}

// The troop stays outside the city and its teams have the id 0. Neither the soldiers at home nor
// the hero are touched.
Ref<Troop> imagineTroop(const City& city, const TroopPlan& plan) {
    Ref<Troop> troop = makeTroop(city);
    troop->setHeroId(plan.heroId);
    for (const auto& [type, quantity] : plan.soldiers) addSoldiers(*troop, type, quantity, 0);
    return troop;
}

void formTroop(const Ref<City>& city, const TroopPlan& plan, const Callback<int>& answered) {
    const Ref<Troop> home = getHome(*city);
    if (home == nullptr) {
        answered(kUnanswered);
        return;
    }
    const Ref<Troop> troop = makeTroop(*city);
    const Moves moves = getMoves(*home, *troop, plan.soldiers);
    const auto form = [=](const groupTroop& result) {
        if (!result.has_troopid()) return kUnanswered;
        // The id comes first, since apply hands the troop on to ResourceMgr. The city gets the
        // troop before the screens are told, so that they can find it there.
        troop->setId(result.troopid());
        apply(result, moves, plan, home.get(), *troop);
        city->getTroopArray().push_back(troop);
        tellScreens();
        post("event_refresh_battle_map_icons");
        MissionManager::sharedInstance()->testFinish("groupTroop", {.value = plan.heroId != 0 ? 1 : 0});
        return iSUCCESS;
    };
    requestChange("groupTroop", {getMyRoleId(), plan.name, plan.heroId, teamArrayToString(moves)}, answered, form);
}

void reformTroop(const Ref<City>& city, const Ref<Troop>& troop, const TroopPlan& plan, const Callback<int>& answered) {
    const Ref<Troop> home = getHome(*city);
    // Where nobody could come from or go to, the troop still gets another name or hero.
    const Moves moves = home != nullptr ? getMoves(*home, *troop, plan.soldiers) : Moves();
    const auto form = [=](const regroupTroop& result) {
        // An answer about another troop changes nothing.
        if (result.troopid() != troop->getId()) return kUnanswered;
        apply(result, moves, plan, home.get(), *troop);
        tellScreens();
        MissionManager::sharedInstance()->testFinish("regroupTroop");
        // A troop that gets its hero only now is as good as a new one.
        if (plan.heroId != 0) MissionManager::sharedInstance()->testFinish("groupTroop", {.value = 1});
        return iSUCCESS;
    };
    requestChange("regroupTroop", {getMyRoleId(), plan.name, plan.heroId, teamArrayToString(moves), troop->getId()},
                  answered, form);
}
