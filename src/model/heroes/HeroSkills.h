#pragma once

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

void upgradeSkill(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered);
/// Nobody knows before which skill it will be. It begins at level 1.
void replaceSkill(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered);
