#pragma once

#include <string>
#include <vector>

class Building;

/// What the player can raise now, the town hall first. Null when he has too little, or his mission needs that.
Building* findUpgradable();
bool canPayBoth(const Building& one, const Building& other);
/// The two that his mission leaves him to choose from. Else the town hall and the best of the others, when the player
/// can pay for either of them, but not for both. Empty otherwise.
std::vector<Building*> findRivals();
/// "Town Hall or Wall?" Empty without rivals.
std::string askForOneOfRivals();
