#pragma once

#include "model/battle/TeamList.h"

/// Whether a team stands before another.
using TeamOrder = bool(const TeamX& a, const TeamX& b);

// The attackers, by what they came for: occupiers, then other attackers, then robbers.

/// Soldiers that traps and towers strike, the weakest first.
TeamOrder cmpAtk11;
/// Spies that traps and towers strike, the weakest first.
TeamOrder cmpAtk12;
/// Siege engines, the strongest first.
TeamOrder cmpAtk2;
/// Teams that fight hand to hand, the strongest first.
TeamOrder cmpAtk31;
TeamOrder cmpAtk32;
/// Teams that break through the last towers, the strongest first.
TeamOrder cmpAtk4;

// The defenders, the strongest first.

TeamOrder cmpDfd31;
TeamOrder cmpDfd32;

/// Teams that are equal in every respect stay as they stood.
void sortTeams(TeamList& teams, TeamOrder* order);
