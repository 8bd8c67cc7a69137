#pragma once

#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"
#include "model/shop/Reward.h"

/// What a dismissed hero leaves behind, by his variant: soul fragments, or souls of his own. Nothing when the tables
/// don't know it.
Reward getRemains(int newId);

/// Sends one of the player's heroes away.
void dismissHero(const Ref<Hero>& hero, const Callback<int>& answered);
