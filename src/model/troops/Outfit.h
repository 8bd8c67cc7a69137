#pragma once

#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Weapon.h"

// How a hero changes what he wears. Whoever leads a troop can't, but may fill an empty slot. Where his troop is at
// home, he hands it over for that moment and leads it again afterwards.

/// Whether he can put something in the place of what he wears.
bool canChangeOutfit(const Hero& hero);
/// The best of the spare pieces for a slot, if he can put it on now; null without any.
Ref<Weapon> findBetter(const Hero& hero, int slot);
inline bool canImprove(const Hero& hero, int slot) {
    return findBetter(hero, slot) != nullptr;
}
/// For so many slots something better lies in the bag.
int countImprovable(const Hero& hero);

void putOn(const Ref<Hero>& hero, const Ref<Weapon>& piece, const Callback<int>& answered);
void takeOff(const Ref<Hero>& hero, const Ref<Weapon>& piece, const Callback<int>& answered);
/// One piece after the other, until nothing better lies in the bag.
void putOnBest(const Ref<Hero>& hero, const Callback<int>& answered);
