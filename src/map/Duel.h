#pragma once

#include "engine/core/Callback.h"
#include "localdb/TextConfig.h"

class Node;
class Troop;
class WildNode;
struct MarchPlan;

/// Before a fight for wild land: above the window the troop's leader and the first of the rebels face each other,
/// large, before what they fight for. All their men show how the fight would go, as the verdict says.
/// Whoever else could go on this march can be chosen there.
void addDuel(Node* panel, const Troop& troop, const WildNode& wild, Text verdict, const MarchPlan& plan,
             const Callback<>& chosen);
