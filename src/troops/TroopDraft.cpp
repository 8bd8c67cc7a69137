/*
 * Keeps a hero and a map of soldier counts by type, and measures them against what the city has:
 * its ungrouped troop together with the troop that is formed anew. Drafted soldiers stay part of
 * that total, so those who could still join are the total less the draft, worked out afresh on
 * each call. Calls for more go through getCalled, which keeps scouts apart, and fillUp then cuts
 * them to the population the hero can lead. The order of the free heroes depends on the drafted
 * soldiers and is renewed in refresh and setHero.
 */
#include "troops/TroopDraft.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/Records.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "uikit/SortOrders.h"

namespace {

bool isScout(const SoldierCounts::value_type& soldiers) {
    return SoldierKind{soldiers.first}.isSpy();
}

// A negative quantity counts as 0, and the sum is made in 64 bits before toInt narrows it. A new
// type gets an entry even when nothing is added, so fillUp has to drop empty ones afterwards.
void addTo(SoldierCounts& soldiers, int type, int quantity) {
    int& known = soldiers[type];
    known = toInt(int64_t{known} + std::max(quantity, 0));
}

void count(const Troop* troop, SoldierCounts& soldiers) {
    if (troop == nullptr) return;
    for (const Ref<Team>& team : troop->getTeamArray()) {
        const Soldier* soldier = rowsOf<Soldier>().find(team->getSoldierType());
        // A type without a row is logged and skipped, so it is in neither the draft nor the total.
        // Teams of the same type are added up.
        if (soldier == nullptr) {
            LOG_WARN("Nothing is known of soldiers of type %d", team->getSoldierType());
        } else if (soldier->getPreBuildingID() != iTYPE_MILITARY_WALL) {
            addTo(soldiers, team->getSoldierType(), team->getQuantity());
        }
    }
}

void dropEmpty(SoldierCounts& soldiers) {
    std::erase_if(soldiers, [](const auto& kind) { return kind.second <= 0; });
}

}  // namespace

TroopDraft::TroopDraft(const Ref<City>& city, const Ref<Troop>& troop) : m_pCity(city), m_pTroop(troop) {
    if (troop != nullptr) {
        m_pHero = Ref<Hero>(HeroHelper::getHeroById(troop->getHeroId()));
        count(troop.get(), m_mapSoldiers);
    }
    refresh();
}

// The hero is checked before free ones are gathered, because a hero who leads is kept off their
// list. Soldiers are cut before the sorting, which judges heroes by them.
void TroopDraft::refresh() {
    const auto& heroes = all<Hero>(&DataModel::getHeroArray);
    const auto isGone = [&](const Ref<Hero>& hero) {
        return std::ranges::find(heroes, hero) == heroes.end() || !canLead(*hero);
    };
    if (m_pHero != nullptr && isGone(m_pHero)) m_pHero = nullptr;
    std::erase_if(m_vecFreeHeroes, isGone);
    for (const Ref<Hero>& hero : heroes) {
        const bool isKnown = hero == m_pHero || std::ranges::find(m_vecFreeHeroes, hero) != m_vecFreeHeroes.end();
        if (!isKnown && canLead(*hero)) m_vecFreeHeroes.push_back(hero);
    }
    SoldierCounts present = getAll();
    // A type that is gone reads as 0 here and is dropped below; of 300 drafted with 200 left, 200
    // stay.
    for (auto& [type, quantity] : m_mapSoldiers) quantity = std::min(quantity, present[type]);
    dropEmpty(m_mapSoldiers);
    sortHeroes();
}

void TroopDraft::sortHeroes() {
    std::ranges::sort(m_vecFreeHeroes, strongerLess);
    // The partition has to be stable to keep the order by strength among those who suit and among
    // those who don't.
    std::ranges::stable_partition(m_vecFreeHeroes, [this](const Ref<Hero>& hero) { return suits(*hero); });
}

// Types of one class are added up: 60 and 50 of two types outweigh 100 of another class. Of equal
// classes the one with the lowest number counts, and without any soldiers nobody suits.
bool TroopDraft::suits(const Hero& hero) const {
    const SoldierCounts& soldiers = m_mapSoldiers.empty() ? getCalled() : m_mapSoldiers;
    std::map<int, int64_t> classes;
    for (const auto& [type, quantity] : soldiers) classes[SoldierKind{type}.soldierClass()] += quantity;
    const auto most = std::ranges::max_element(classes, {}, [](const auto& one) { return one.second; });
    return most != classes.end() && leadsWell(hero, most->first);
}

bool TroopDraft::canLead(const Hero& hero) const {
    // A hero in a group is busy, unless the group is the very troop that is formed anew.
    return !hero.getIsGroup() || (m_pTroop != nullptr && hero.getId() == m_pTroop->getHeroId());
}

// An empty draft counts as scouts here, since all_of holds for nothing, and so gets no leader. The
// list has those who suit in front, so one of them wins over a stronger hero who doesn't.
Ref<Hero> TroopDraft::findLeader() const {
    if (m_pHero != nullptr || std::ranges::all_of(m_mapSoldiers, isScout)) return nullptr;
    const auto canLeadAll = [people = getPopulation()](const Ref<Hero>& hero) {
        return ::getPopulationLed(*hero) >= people;
    };
    const auto found = std::ranges::find_if(m_vecFreeHeroes, canLeadAll);
    return found != m_vecFreeHeroes.end() ? *found : nullptr;
}

void TroopDraft::setHero(const Ref<Hero>& hero) {
    // The former hero is put back before the new one is erased, so naming the same hero twice
    // doesn't leave him among the free.
    if (m_pHero != nullptr) m_vecFreeHeroes.push_back(m_pHero);
    std::erase(m_vecFreeHeroes, hero);
    sortHeroes();
    m_pHero = hero;
}

SoldierCounts TroopDraft::getAll() const {
    SoldierCounts soldiers;
    count(TroopHelper::getTroopUngrouped(m_pCity.get()), soldiers);
    count(m_pTroop.get(), soldiers);
    return soldiers;
}

SoldierCounts TroopDraft::getOthers() const {
    if (MarchHelper::isCityStatusBattling(*m_pCity)) return {};
    SoldierCounts others = getAll();
    for (const auto& [type, quantity] : m_mapSoldiers) others[type] -= quantity;
    dropEmpty(others);
    return others;
}

void TroopDraft::add(int soldierType, int quantity) {
    addTo(m_mapSoldiers, soldierType, quantity);
    refresh();
}

SoldierCounts TroopDraft::getCalled() const {
    SoldierCounts called = getOthers();
    // An empty draft is judged by those who could join: scouts are called only if there is nobody
    // else.
    const bool areScouts = std::ranges::all_of(m_mapSoldiers.empty() ? called : m_mapSoldiers, isScout);
    std::erase_if(called, [&](const auto& soldiers) { return isScout(soldiers) != areScouts; });
    return called;
}

void TroopDraft::addAll() {
    for (const auto& [type, quantity] : getCalled()) addTo(m_mapSoldiers, type, quantity);
}

// The room is measured anew for each type, so earlier types take it first. With room for 100, 60
// soldiers of population 1 leave 40, which is enough for 13 of population 3. Without a hero there
// is no room and nobody joins.
void TroopDraft::fillUp() {
    for (const auto& [type, quantity] : getCalled()) {
        // At least 1, so that a type without population doesn't divide by zero.
        const int64_t each = std::max<int64_t>(getPopulationOf({{type, 1}}), 1);
        addTo(m_mapSoldiers, type, toInt(std::min<int64_t>(quantity, getPopulationLeft() / each)));
    }
    dropEmpty(m_mapSoldiers);
}

// Too large a draft is emptied and filled again rather than trimmed, so its mix of types can
// change. Without a hero the limit is 0.
void TroopDraft::dropSurplus() {
    if (getPopulation() <= getPopulationLed()) return;
    m_mapSoldiers.clear();
    fillUp();
}

void TroopDraft::callAll() {
    const bool needsHero = std::ranges::none_of(getCalled(), isScout);
    // The copy is needed because setHero changes the very list that front() refers to.
    if (m_pHero == nullptr && needsHero && !m_vecFreeHeroes.empty()) setHero(Ref<Hero>(m_vecFreeHeroes.front()));
    m_pHero != nullptr ? fillUp() : addAll();
}

void TroopDraft::callRecruits() {
    if (m_pTroop != nullptr) m_mapSoldiers = countByKind(*withRecruits(*m_pTroop));
}

// Without a hero anybody who could be called is enough; with one, there must be room for at least
// a single soldier of some type.
bool TroopDraft::canGrow() const {
    const SoldierCounts called = getCalled();
    const auto hasRoom = [left = getPopulationLeft()](const auto& kind) {
        return getPopulationOf({{kind.first, 1}}) <= left;
    };
    return m_pHero == nullptr ? !called.empty() : std::ranges::any_of(called, hasRoom);
}

int64_t TroopDraft::getPopulation() const {
    return getPopulationOf(m_mapSoldiers);
}

int64_t TroopDraft::getPopulationLed() const {
    return m_pHero != nullptr ? ::getPopulationLed(*m_pHero) : 0;
}

int64_t TroopDraft::getPopulationLeft() const {
    return std::max<int64_t>(getPopulationLed() - getPopulation(), 0);
}

// Builds a passing troop with the ids of city, troop and hero, because the calculation takes a
// whole troop.
BattleValue TroopDraft::getWorth() const {
    if (m_mapSoldiers.empty()) return {};
    const Ref<Troop> troop = Troop::create();
    troop->setCityId(m_pCity->getId());
    if (m_pTroop != nullptr) troop->setId(m_pTroop->getId());
    if (m_pHero != nullptr) troop->setHeroId(m_pHero->getId());
    for (const auto& [type, quantity] : m_mapSoldiers) {
        const Ref<Team> team = Team::create();
        team->setSoldierType(type);
        team->setQuantity(quantity);
        troop->getTeamArray().push_back(team);
    }
    return calcTroopBattleValue(*troop);
}

std::string TroopDraft::getName() const {
    return m_pTroop != nullptr ? m_pTroop->getName() : nameNewTroop(m_mapSoldiers);
}
