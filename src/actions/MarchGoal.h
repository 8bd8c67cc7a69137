#pragma once

#include <optional>
#include <string>

#include "uikit/maps/Opponent.h"

class getMapInfo_NodeInfo;
class NamePlate;
struct MarchPlan;

/// The name and the coordinates of where a troop shall go: "Village(124,136)".
std::string getGoalText(const getMapInfo_NodeInfo& node);
/// What it shall do there: "Attack: Village".
std::string getOrderText(const MarchPlan& plan);

/// The wild land that a troop shall go to; null where it goes elsewhere.
WildNode* findWildGoal(const MarchPlan& plan);

/// Whom it would meet there, as far as the player can know.
std::optional<Opponent> findOpponent(const MarchPlan& plan);
/// Whether it goes there to fight with somebody.
bool isAttack(const MarchPlan& plan);
/// Whether nobody has told the player who waits there.
bool needsScouts(const MarchPlan& plan);
/// Warns whoever can't send any.
Ref<NamePlate> createRiskPlate(float letters);
