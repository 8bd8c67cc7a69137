#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "uikit/outcomes/Outcome.h"
#include "uikit/outcomes/VictoryParts.h"

/// Fills the window, in front of all screens, and takes every touch: the first one leads on. Out of a chest flies what
/// the battle has brought, each with its name and number, and home in the end. Whoever shows it may end it sooner; null
/// when there is no place for it.
Node* showOutcome(const Outcome& outcome);
/// Reads what it will show, while the battle is still seen.
void readOutcomeAhead(const Outcome& outcome);

/// In a battle that the player has just seen: what it came to tells it once.
void noteSaved(const SavedMen& saved);
SavedMen takeSaved();
/// How many of his men the player has saved in each battle that he has seen, for its report.
std::map<int64_t, int>& savedInBattles();

/// Whether one is seen.
bool isLootShown();
