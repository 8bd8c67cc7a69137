#pragma once

#include <string>

#include "engine/core/Callback.h"

class Node;
class Troop;

/// The player sees the place that he would lose, and what it brought him, before he gives it up.
void askToGiveUp(int nodeId, const Callback<>& giveUp, const std::string& question = {});

/// Goes on at once, unless the troop is the player's last one at a place that he holds: then he hears first what he
/// loses. The screen asks.
void leavePlace(Node* screen, const Troop& troop, const Callback<>& leave);
/// The same for a march to this place.
void leavePlaceFor(int goal, Node* screen, const Troop& troop, const Callback<>& leave);
/// The same where the screen knows whether he holds it.
void leavePlace(Node* screen, const Troop& troop, bool isHeld, const Callback<>& leave);
