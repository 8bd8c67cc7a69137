#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Node.h"
#include "model/troops/TroopPlan.h"

class Label;
class Team;
class Troop;

/// The picture of a row that shows a troop, and where the name of its column has its middle.
inline constexpr const char* kTroopRow = "di007.png";
inline constexpr float kTroopColumn = 0.25f;

/// Shows in the left half of such a row who marches: the leader with his soldiers behind him, below the troop's name,
/// and how strong they are. Of a foreign troop only the name is known. A chosen row shines.
void uiAddTroop(Node* row, std::string_view name, const Troop* troop, bool isChosen = false);

/// The same of one that nobody leads.
void uiAddTroop(Node* row, std::string_view name, const SoldierCounts& soldiers, bool isChosen = false);

/// Lifts what a row tells of a troop above its strength.
void uiLiftTexts(const std::vector<Label*>& texts);

Ref<Node> createTeamCard(const Team& team);
