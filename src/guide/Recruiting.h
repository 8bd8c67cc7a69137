#pragma once

#include "engine/core/Callback.h"

class Node;
class Troop;
enum class Text : int;

/// All soldiers at home join this troop, as far as its hero can lead them. The function hears of it like that of
/// reformTroop.
void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered);

/// Those who wait in the bag join the player, and the owner's window shows it with this news. False when there are
/// none, or no room for them.
bool welcomeRiders(Node* owner, Text news, bool areAllies = false);
