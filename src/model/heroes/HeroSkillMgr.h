#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/heroes/HeroSlot.h"

class Skill;

inline constexpr int kHighestSkillLevel = 10;
/// Heroes below this level keep what they know.
inline constexpr int kReplacingLevel = 10;

/// Coins, or diamonds in their place.
struct SkillPrice {
    int coins;
    int diamonds;
};
/// For another skill, whatever it will be.
inline constexpr SkillPrice kReplacementPrice{100'000, 25};
SkillPrice getNextLevelPrice(const Skill& skill);

/// Has heroes get better at their skills, or forget them for others. The functions hear the answer's status.
class HeroSkillMgr : public Object, public SessionSingleton<HeroSkillMgr> {
public:
    void reqUpgrade(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered);
    /// Nobody knows before which skill it will be. It begins at level 1.
    void reqReplace(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered);
};
