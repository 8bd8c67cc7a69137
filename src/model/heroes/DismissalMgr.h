#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"

/// What a dismissed hero leaves behind: so many of a prop, or soul fragments where that is 0.
struct HeroRemains {
    int propId = 0;
    int count = 0;
};
/// By his variant. Nothing when the tables don't know it.
HeroRemains getRemains(int newId);

/// Sends the player's heroes away.
class DismissalMgr : public Object, public SessionSingleton<DismissalMgr> {
public:
    /// The function hears the answer's status.
    void reqDismissalHero(const Ref<Hero>& hero, const Callback<int>& answered);
};
