/*
 * Flattens the teams of many troops into lists of pointers, then splits, joins and filters those
 * lists. The pointers lead into the troops' own team vectors, so a list holds good only while the
 * troops live and no team is added to them. Splitting and filtering keep the order in which the
 * teams stood.
 */
#include "model/battle/TeamList.h"

#include <algorithm>

#include "model/battle/TroopX.h"

TeamList toTeamArray(const TroopList& troops) {
    TeamList teams;
    for (const Ref<TroopX>& troop : troops) {
        for (TeamX& team : troop->getTeamArray()) teams.push_back(&team);
    }
    return teams;
}

TeamList toTeamArray(const TroopList& first, const TroopList& second, const TroopList& third) {
    return join(join(toTeamArray(first), toTeamArray(second)), toTeamArray(third));
}

SeparatedTeams separateTeams(const TeamList& teams) {
    SeparatedTeams separated;
    for (TeamX* team : teams) {
        const SoldierKind kind{team->getSoldierType()};
        TeamList& list = kind.isSiege() ? separated.siege : kind.isSpy() ? separated.spies : separated.normal;
        list.push_back(team);
    }
    return separated;
}

TeamList getTeamsNormal(const TeamList& teams) {
    return separateTeams(teams).normal;
}

TeamList getTeamsSpecial(const TeamList& teams) {
    const SeparatedTeams separated = separateTeams(teams);
    // Spies come before siege engines here, however the two were mixed in the input.
    return join(separated.spies, separated.siege);
}

TeamList join(TeamList first, const TeamList& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

void rmTeamsUnavailable(TeamList& teams) {
    // Only pointers are dropped; the teams stay in their troops with their final numbers.
    std::erase_if(teams, [](const TeamX* team) { return !team->isAvailable(); });
}

bool hasAlive(const TeamList& teams) {
    return std::any_of(teams.begin(), teams.end(), [](const TeamX* team) { return team->isAvailable(); });
}
