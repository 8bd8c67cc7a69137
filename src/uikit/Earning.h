#pragma once

#include "uikit/Detour.h"

class Building;
class Soldier;
enum class QueueKind;

// Where the player gets what he lacks.

/// Grain or iron, for whoever wants more of it.
Detour earnSupplies(bool isGrain);
Detour earnCoins();
/// Soul fragments.
Detour earnSouls();
/// A higher lord level.
Detour gainExperience();
/// A house more, where somebody has no bed.
Detour makeRoom();

/// All that the next level of a building needs.
Detour findDetour(const Building& building);
/// All that so many more soldiers of a kind need.
Detour findDetour(const Soldier& soldier, int64_t count = 1);

// Where he can't get it now: something else to do until then.

Detour passTime(Text reason, int64_t seconds = 0);
/// Only time helps.
Detour waitFor(int64_t seconds);
/// Until builders or scholars take work: they needn't have done all of theirs.
Detour waitFor(QueueKind kind);
