#pragma once

#include <string>
#include <string_view>

#include "engine/controls/MenuItem.h"
#include "model/ModelTypes.h"
#include "model/troops/TroopPlan.h"

class Troop;
struct BattleValue;

/// The pictures of rows that show a troop: in the field, and on the wall that it guards.
inline constexpr const char* kTroopRow = "vista/troop.png";
inline constexpr const char* kGuardRow = "vista/guards.png";

/// Shows on such a row who marches: the leader with his soldiers behind him, below the troop's name. The band at its
/// foot tells how many and how strong they are. A chosen row shines.
void uiAddTroop(Node* row, std::string_view name, const Troop& troop, bool isChosen = false);

/// The same of one that nobody leads.
void uiAddTroop(Node* row, std::string_view name, const SoldierCounts& soldiers, bool isChosen = false);

/// A foreign troop, of which nobody knows more than its name and how many march in it.
void uiAddStrangers(Node* row, std::string_view name, int soldiers);

/// How many soldiers there are, and how strong they are together.
void uiAddWorth(Node* row, int soldiers, const BattleValue& worth);

/// Tells in the band what the troop is about, behind a sign where there is one, and more about it in a second line.
void uiAddFact(Node* row, std::string_view fact, std::string_view more, const char* sign = nullptr);
/// One of the player's own with where it stands and what it does there. Whoever is inside stands on the wall. Before a
/// march it tells how long that takes.
void uiAddOwnTroop(Node* row, const Troop& troop, bool isChosen = false, std::string_view way = "");
/// The same, and in the place of where it stands a button.
void uiAddOwnTroop(Node* row, const Troop& troop, bool isChosen, std::string_view caption, const MenuItem::Call& act);

const char* getStatusSign(TroopStatus status);
/// Behind the name at the row's end, in its colour and with its sign: nothing to tap. The time that is left counts
/// down.
void uiAddStatus(Node* row, TroopStatus status, std::string_view text, int64_t until = 0);

std::string getStatusName(TroopStatus status);
