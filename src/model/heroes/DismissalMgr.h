#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"
#include "model/shop/Reward.h"

/// What a dismissed hero leaves behind, by his variant: soul fragments, or souls of his own. Nothing when the tables
/// don't know it.
Reward getRemains(int newId);

/// Sends the player's heroes away.
class DismissalMgr : public Object, public SessionSingleton<DismissalMgr> {
public:
    /// The function hears the answer's status.
    void reqDismissalHero(const Ref<Hero>& hero, const Callback<int>& answered);
};
