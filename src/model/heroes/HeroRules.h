#pragma once

#include <optional>

#include "model/heroes/Hero.h"

class BaseHero;
class BaseHeroLevel;

// What holds for every hero. His variant is kind × 100 + grade × 10 + star.

inline constexpr int kHighestHeroLevel = 120;
/// What a variant grows by before it rolled a growth of its own; nothing when there is no such variant.
std::optional<float> getHeroGrowth(int newId);
/// What a level takes; 0 when the tables lack it.
int getHeroExperienceCfg(int level);

// Stars. After the fifth one comes the next grade, and the fifth star of the fifth grade is the last.

bool isTopHero(int64_t newId);
/// The variant one step further; the top hero has none.
int64_t getNextHeroId(int64_t newId);
/// The one that he was before that.
int getVariantBefore(int newId);
/// The price and the chance of that step. The top hero gets those of his own; null when the table lacks them.
const BaseHeroLevel* getStarUpRow(int64_t newId);
/// The row of his own grade and star, which tells what he leaves behind; null when the table lacks it.
BaseHeroLevel* getUpgradeCfg(int64_t newId);
/// Makes him another variant. One who comes to the third grade learns his second skill, and in the fifth his third.
void raiseHero(Hero& hero, int newId);

// Skills, in the slots 1 to 3.

inline constexpr int kSkillSlots = 3;
struct HeroSkill {
    /// 0 for none.
    int id = 0;
    int level = 0;
};
HeroSkill getSkill(const Hero& hero, int slot);
/// In which he learns it.
int getGradeOfSkill(int slot);
void setSkill(Hero& hero, int slot, HeroSkill skill);
/// Whether one of his skills is for soldiers of this class.
bool leadsWell(const Hero& hero, int soldierClass);
/// The slot of the first skill that helps them; 0 for none.
int findSkillFor(const Hero& hero, int soldierClass);

// What players read of him.

/// Of the growth that he rolled, whatever his stars.
int toShownGrowth(float initialGrowth);
/// A hero's growth, between the lowest and the highest that one of his name can have.
struct GrowthRange {
    int own;
    int lowest;
    int highest;
};
GrowthRange getGrowthRange(int newId, float initialGrowth);
int getShownCommand(const Hero& hero);
/// The others attack.
bool isDefender(const BaseHero& kind);

/// How many heroes the player may have; 0 without a player.
int getMostHeroes();
/// The lord level that lets him lead another hero; 0 as long as he has room for one.
int getLevelForMoreHeroes();
