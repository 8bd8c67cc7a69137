/*
 * Sums up a troop's teams: its character, its heads by kind or in total, and the text that
 * requests carry. The functions only read the teams and keep nothing between calls.
 */
#include "model/troops/TroopCounts.h"

#include <algorithm>
#include <array>

#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"

// Spies decide first, however few they are. Otherwise two populations are compared, not heads: 100
// soldiers of population 2 in the first sum outweigh 150 of population 1 in the second, 200 to
// 150, and the result is 0. A tie gives 0 too, and so does a list without teams.
TroopCharactor getTroopCharacter(const std::vector<Ref<Team>>& teams) {
    std::array<int64_t, 3> population{};
    for (const Ref<Team>& team : teams) {
        const Soldier* soldier = rowsOf<Soldier>().find(team->getSoldierType());
        if (soldier == nullptr) continue;
        population.at(static_cast<size_t>(Team::getRealType(team->getSoldierType()))) +=
            int64_t{soldier->getPopulation()} * team->getQuantity();
    }
    if (population[2] != 0) return TroopCharactor{2};
    return TroopCharactor{population[0] < population[1] ? 1 : 0};
}

SoldierCounts countByKind(const Troop& troop) {
    SoldierCounts kinds;
    // A kind that is new to the map starts at 0, so several teams of one kind add up.
    for (const Ref<Team>& team : troop.getTeamArray()) kinds[team->getSoldierType()] += team->getQuantity();
    return kinds;
}

int countSoldiers(const SoldierCounts& kinds) {
    int soldiers = 0;
    for (const auto& [type, quantity] : kinds) soldiers += quantity;
    return soldiers;
}

int countSoldiers(const Troop& troop) {
    int soldiers = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) soldiers += team->getQuantity();
    return soldiers;
}

int countFighters(const Troop& troop) {
    int fighters = 0;
    for (const Ref<Team>& team : troop.getTeamArray())
        fighters += SoldierKind{team->getSoldierType()}.isFighter() ? team->getQuantity() : 0;
    return fighters;
}

std::string teamArrayToString(const std::vector<Ref<Team>>& teams) {
    std::string text;
    for (const Ref<Team>& team : teams) {
        if (!text.empty()) text += ':';
        text += std::to_string(team->getId()) + ':' + std::to_string(team->getQuantity());
    }
    return text;
}

bool hasRiders(const Troop& troop) {
    constexpr int kCavalry = 3;
    return std::ranges::any_of(troop.getTeamArray(), [](const Ref<Team>& team) {
        return SoldierKind{team->getSoldierType()}.soldierClass() == kCavalry;
    });
}
