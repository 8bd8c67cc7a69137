#pragma once

#include <string>

#include "engine/core/Callback.h"

class Node;
class Troop;

/// What becomes of a place that the player gives up, and what he loses with it.
std::string describeLoss(int nodeId);

/// Goes on at once, unless the troop is the player's last one at a place that he holds: then he hears first what he
/// loses. The screen asks.
void leavePlace(Node* screen, const Troop& troop, const Callback<>& leave);
/// The same where the screen knows whether he holds it.
void leavePlace(Node* screen, const Troop& troop, bool isHeld, const Callback<>& leave);
