#pragma once

#include <string_view>

#include "engine/scene/Node.h"

class Team;
class Troop;

/// Where the name of a troop's column has its middle when rows show the troop itself.
inline constexpr float kTroopColumn = 0.3f;

/// Shows in the left half of a high row who marches: the leader, and below the troop's name its soldiers. Of a foreign
/// troop only the name is known. A chosen row shines.
void uiAddTroop(Node* row, std::string_view name, const Troop* troop, bool isChosen = false);

/// The same with any card in the leader's place.
void uiAddTroop(Node* row, std::string_view name, const Ref<Node>& card, bool isChosen = false);

/// The card of who leads it, or an empty frame. Null for a hero who is gone.
Ref<Node> createLeaderCard(const Troop& troop);
Ref<Node> createTeamCard(const Team& team);
Ref<Node> createTeamCard(int soldierType, int count);
