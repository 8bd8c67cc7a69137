#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "model/ModelTypes.h"
#include "model/troops/TroopPlan.h"

class Troop;
struct BattleValue;

/// The picture of a row that shows a troop, and where the names of its columns have their middles: who it is, where it
/// stands or whose it is, and what it does or can be told to do.
inline constexpr const char* kTroopRow = "di007.png";
inline constexpr float kTroopColumn = 0.25f;
inline constexpr float kPlaceColumn = 0.61f;
inline constexpr float kStatusColumn = 0.865f;

/// Shows in the left half of such a row who marches: the leader with his soldiers behind him, below the troop's name.
/// Beside them stands how many and how strong they are. Of a foreign troop only the name is known. A chosen row shines.
void uiAddTroop(Node* row, std::string_view name, const Troop* troop, bool isChosen = false);

/// The same of one that nobody leads.
void uiAddTroop(Node* row, std::string_view name, const SoldierCounts& soldiers, bool isChosen = false);

/// How many soldiers there are, and how strong they are together.
void uiAddWorth(Node* row, int soldiers, const BattleValue& worth);
/// How many soldiers there are, where nobody knows more.
void uiAddHeads(Node* row, int soldiers);

/// Tells in a column above the troop's strength what it is about, and more about it in a second line.
void uiAddFact(Node* row, float column, std::string_view fact, std::string_view more);
/// Where the troop stands, and what it does there.
void uiAddWhereabouts(Node* row, const Troop& troop);

/// In its colour, behind its sign: nothing to tap.
void uiAddStatus(Node* row, TroopStatus status, std::string_view text);

std::string getStatusName(TroopStatus status);
