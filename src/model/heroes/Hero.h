#pragma once

#include "model/Field.h"

class BaseHeroEx;

/// A hero of the player, or another one that a screen shows.
class Hero final : public Object {
public:
    static Ref<Hero> create() { return Ref<Hero>::adopt(new Hero); }
    Hero();
    ~Hero() override;

    FIELD(int64_t, Id)
    /// The variant: kind × 100 + grade × 10 + star.
    FIELD(int, NewId)
    /// Within the level.
    FIELD(int, Experience)
    FIELD(int, Level)
    /// Leads a formed troop.
    FIELD(bool, IsGroup)
    /// Three slots; id 0 is an empty one.
    FIELD(int, SkillId1)
    FIELD(int, SkillLv1)
    FIELD(int, SkillId2)
    FIELD(int, SkillLv2)
    FIELD(int, SkillId3)
    FIELD(int, SkillLv3)
    FIELD(int, Rank)
    FIELD(int64_t, MillisRecruit)
    FIELD(float, InitialGrowth)
    /// Attempts at a higher star.
    FIELD_AS(int, FailedTimes, getFailedTimes, setFaliedTimes)

    /// The variant's configuration; null when there is none.
    BaseHeroEx* getBaseHeroEx() const;

    // 0 when the configuration is missing.
    int getCommand() const;
    int getActtack() const;
    int getDefe() const;

private:
    mutable Ref<BaseHeroEx> m_pBaseHeroEx;
};

/// The growth of a variant: 1.08 for each grade and star above the first, in single precision.
float calcHeroGrowth(int64_t newId, float initialGrowth);
