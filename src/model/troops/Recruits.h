#pragma once

#include <map>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"
#include "model/troops/TroopCounts.h"

class Troop;
struct TroopPlan;

/// Fighters of the player's whom nobody leads.
SoldierCounts countGuards();
/// Those of the men who are at home and fit into the troop. One without a hero has room for all.
SoldierCounts findComers(const Troop& troop, SoldierCounts men);

/// Soldiers who have got up since their troop set out, by its id: they wait for it at home.
std::map<int64_t, SoldierCounts>& getWaitingForTroops();

/// A troop as it marches next: at home all of those join it whom its hero can still lead, unless they are more than it
/// has and somebody else is free to lead them. One that is away finds those at home who wait for it, and once it is on
/// its way home everybody else there. Where nobody joins it is the troop itself.
Ref<const Troop> withRecruits(const Troop& troop, bool isNearlyHome = false);
/// What becomes of it when these men join it.
TroopPlan planWith(const Troop& troop, const SoldierCounts& recruits);
/// They join it now, before it sets out. Whoever goes to rob leaves siege engines at home. The function hears of it
/// like that of reformTroop.
void callRecruits(const Troop& troop, bool robs, const Callback<int>& answered);
/// The player has said himself who belongs to it, and others stay at home.
void keepAsChosen(const Troop& troop, bool isKept);
bool isAnyKeptAsChosen();

/// Whether soldiers who follow nobody yet can join a troop: it is at home, and its hero could lead more.
bool canTakeMore(const Troop& troop);
/// The first such troop. Null where nobody can.
Ref<Troop> findTroopToFill();
/// One at home that nobody leads, and that isn't there to scout. Null where each has its hero.
Ref<Troop> findTroopWithoutHero();
