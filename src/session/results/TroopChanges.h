#pragma once

#include <cstdint>

#include "model/troops/Troop.h"
#include "model/world/Marching.h"

// What the ends of marches, scouts and battles do to troops.

/// Reckons anew how many people the troop is, and what they eat with what its props save.
void refreshTroop(Troop& troop);

/// The march turns round where it ended; the way back takes as long as the way there.
void troopGoBack(Marching& march);
/// The troop stays where its march has led it.
void troopStickThere(Troop& troop, const Marching& march);

/// It is over, and with it what the troop took along for it.
void endMarch(const Marching& march);

/// The node at the end of the march's path.
int getLastNode(const Marching& march);
/// All who stand at a node, at rest, take up arms or lay them down.
void changeTroopStatus(int nodeId, TroopStatus status);

void deleteSoldierByTypeAndQuantity(const Troop& troop, int soldierType, int quantity);
void addInjuredSoldierByTypeAndQuantity(int soldierType, int quantity, int64_t teamId);
