#pragma once

#include <string>

#include "uikit/outcomes/Outcome.h"
#include "uikit/outcomes/VictoryParts.h"

/// Fills the window, in front of all screens, and takes every touch: the first one leads on. Out of a chest flies what
/// the battle has brought, each with its name and number, and home in the end. Whoever shows it may end it sooner; null
/// when there is no place for it.
Node* showOutcome(const Outcome& outcome);
/// Reads what it will show, while the battle is still seen.
void readOutcomeAhead(const Outcome& outcome);

/// A chest opens, large, and what lies in it flies to the player's bag; it takes the place of a toast. The chest is
/// called like its picture: "SecondUIIcon/box_gold".
Node* showChest(const std::string& chest, const Rewards& contents);

/// Whether something flies out of one of the two.
bool isLootShown();
