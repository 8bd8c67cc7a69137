#pragma once

#include <vector>

#include "engine/core/Ref.h"

class TeamX;
class TroopX;

/// Teams that stand together in a replay. They belong to their troops.
using TeamList = std::vector<TeamX*>;
using TroopList = std::vector<Ref<TroopX>>;

/// The teams of all troops, troop by troop.
TeamList toTeamArray(const TroopList& troops);
TeamList toTeamArray(const TroopList& first, const TroopList& second, const TroopList& third);

struct SeparatedTeams {
    TeamList normal;
    TeamList spies;
    TeamList siege;
};
SeparatedTeams separateTeams(const TeamList& teams);
/// Soldiers: no spies, no siege engines.
TeamList getTeamsNormal(const TeamList& teams);
/// The others.
TeamList getTeamsSpecial(const TeamList& teams);
TeamList join(TeamList first, const TeamList& second);

/// Removes who has fallen or fled.
void rmTeamsUnavailable(TeamList& teams);
bool hasAlive(const TeamList& teams);
