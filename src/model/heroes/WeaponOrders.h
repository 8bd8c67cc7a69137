#pragma once

#include "engine/core/Callback.h"
#include "model/heroes/Weapon.h"

// What the player does with his equipment. "event_refresh_equipment" follows each change.

/// A hero puts a piece on, in the place of what he wears there.
void wearWeapon(const Ref<Weapon>& weapon, int64_t heroId, const Callback<int>& answered);
void takeOffWeapon(const Ref<Weapon>& weapon, const Callback<int>& answered);
void sellWeapon(const Ref<Weapon>& weapon, const Callback<int>& answered);
