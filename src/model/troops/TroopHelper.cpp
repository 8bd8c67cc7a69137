/*
 * Finds troops, teams and cities by walking the player's cities and their troop arrays, and
 * answers questions about what a troop is made of. The troop and team lookups give plain pointers
 * to objects that the arrays hold, or null when nothing matches, so a caller that keeps one while
 * those arrays change needs a Ref. Only rmTroopById changes the model: it also frees the hero and
 * ends the troop's consumption.
 */
#include "model/troops/TroopHelper.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/Soldier.h"
#include "model/Records.h"
#include "model/city/ResourceMgr.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"

namespace {

template <class Test>
bool hasTeam(const Troop& troop, Test test) {
    return findFirst(troop.getTeamArray(),
                     [&test](const Team& team) { return test(SoldierKind{team.getSoldierType()}); }) != nullptr;
}

}  // namespace

Troop* TroopHelper::getTroopById(int64_t troopId) {
    return findInCities<Troop>(&City::getTroopArray,
                               [troopId](const Troop& troop) { return troop.getId() == troopId; });
}

Troop* TroopHelper::getTroopByName(std::string_view name) {
    return findInCities<Troop>(&City::getTroopArray, [name](const Troop& troop) { return troop.getName() == name; });
}

Troop* TroopHelper::getTroopUngrouped(const City* city) {
    if (city == nullptr) {
        LOG_DEBUG("There is no city");
        return nullptr;
    }
    return findFirst(city->getTroopArray(), [](const Troop& troop) { return troop.getType() == TroopType::Ungrouped; });
}

City* TroopHelper::getCityOfTroop(const Troop& troop) {
    City* city = findFirst(cities(), [&troop](const City& one) { return one.getId() == troop.getCityId(); });
    return city != nullptr ? city : getMyCity();
}

// Only a formed troop can go: the id of a city's ungrouped soldiers finds nothing here and is just
// logged.
void TroopHelper::rmTroopById(int64_t troopId) {
    const auto isMeant = [troopId](const Ref<Troop>& troop) {
        return troop->getId() == troopId && troop->getType() == TroopType::Formed;
    };
    for (const Ref<City>& city : cities()) {
        auto& troops = city->getTroopArray();
        const auto found = std::find_if(troops.begin(), troops.end(), isMeant);
        if (found == troops.end()) continue;
        // The hero's id is read from the troop, so this comes before the erase, which may drop the
        // last reference to it.
        if (Hero* hero = HeroHelper::getHeroById((*found)->getHeroId())) hero->setIsGroup(false);
        troops.erase(found);
        if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->deleteTroopConsume(troopId);
        return;
    }
    LOG_DEBUG("Failed to rmTroopById(%lld)", troopId);
}

Team* TroopHelper::getTeamBySoldierType(const Troop& troop, int soldierType) {
    return findFirst(troop.getTeamArray(), [=](const Team& team) { return team.getSoldierType() == soldierType; });
}

bool TroopHelper::isTroopAtHome(const Troop& troop) {
    return findFirst(cities(), [&troop](const City& city) { return city.getNodeId() == troop.getNodeId(); }) != nullptr;
}

bool TroopHelper::isTroopContainsSpy(const Troop& troop) {
    return hasTeam(troop, [](SoldierKind kind) { return kind.isSpy(); });
}

bool TroopHelper::isTroopAllSpy(const Troop& troop) {
    // A team holds one kind of soldier, so a single team with a spy in it is nothing but spies.
    return troop.getTeamArray().size() == 1 && isTroopContainsSpy(troop);
}

bool TroopHelper::hasScouts() {
    const Troop* home = getTroopUngrouped(getMyCity());
    // Scouts at home count only while the player may lead one more troop. At the limit, it takes a
    // formed troop of scouts in the main city.
    if (home != nullptr && isTroopContainsSpy(*home) && hasPlaceForTroop()) return true;
    return std::ranges::any_of(getMyCity()->getTroopArray(), [](const Ref<Troop>& troop) {
        return troop->getType() == TroopType::Formed && isTroopAllSpy(*troop);
    });
}

bool TroopHelper::isTroopContainsSiege(const Troop& troop) {
    return hasTeam(troop, [](SoldierKind kind) { return kind.isSiege(); });
}

int64_t TroopHelper::getCarry(const Troop& troop) {
    int64_t carry = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const Soldier* kind = rowsOf<Soldier>().find(team->getSoldierType());
        // The product is made in 64 bits: 200000 soldiers who carry 20000 each come to 4000000000,
        // more than a 32-bit int holds. A kind without a row adds nothing.
        if (kind != nullptr) carry += int64_t{team->getQuantity()} * kind->getCarry();
    }
    return carry;
}

int TroopHelper::getAllNormalTroopCount() {
    size_t count = 0;
    for (const Ref<City>& city : cities()) {
        count += collect(city->getTroopArray(), [](const Troop& t) { return t.getType() == TroopType::Formed; }).size();
    }
    return static_cast<int>(count);
}

bool TroopHelper::hasPlaceForTroop() {
    const BaseRoleCfg* level = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel());
    // With a limit of 5, four formed troops leave a place and five do not. A level without a row
    // allows none.
    return level != nullptr && getAllNormalTroopCount() < level->getMapTroopMax();
}

std::string TroopHelper::getEffectDescBySoldierType(int soldierType) {
    const SoldierKind kind{soldierType};
    // Grade 3 wins over spies, and both win over the class, so the order of these tests matters.
    if (kind.grade() == 3) return "AdrMain/gongchengche.png";
    if (kind.isSpy()) return "AdrMain/jiandie.png";
    static constexpr const char* kPictures[] = {"",
                                                "AdrMain/jianta.png",
                                                "AdrMain/fashi.png",
                                                "AdrMain/qibing.png",
                                                "AdrMain/gongbing.png",
                                                "AdrMain/bubing.png",
                                                "AdrMain/nupao.png"};
    // A negative class would turn into a huge index, so it becomes 0, whose picture is empty.
    // Class 3 gives qibing.png; 7 or more is past the table and gives an empty text.
    const auto index = static_cast<size_t>(std::max(kind.soldierClass(), 0));
    return index < std::size(kPictures) ? kPictures[index] : "";
}
