#pragma once

#include "model/Field.h"
#include "model/heroes/Weapon.h"

class BaseSkill;
class battleEnd_RoleInfo_TroopInfo_HeroInfo;

/// The hero of a troop in a report.
class HeroX final : public Object {
public:
    static Ref<HeroX> create() { return Ref<HeroX>::adopt(new HeroX); }
    static Ref<HeroX> parseFromHeroInfo(const battleEnd_RoleInfo_TroopInfo_HeroInfo& info);

    /// The variant: kind × 100 + grade × 10 + star.
    FIELD(int, BaseHeroId)
    FIELD(int, Level)
    // Three slots; id 0 is an empty one.
    FIELD(int, SkillId0)
    FIELD(int, SkillLv0)
    FIELD(int, SkillId1)
    FIELD(int, SkillLv1)
    FIELD(int, SkillId2)
    FIELD(int, SkillLv2)
    /// 0 for a hero that never rolled its own.
    FIELD(float, InitialGrowth)
    /// What the hero wears.
    RECORDS(Weapon, WeaponArr)

    struct SkillSlot {
        int id;
        int level;
    };
    /// The slots that are not empty.
    std::vector<SkillSlot> getVecSkill() const;
};

/// What a skill gives at a level, as a fraction.
float getSkillEffect(const BaseSkill& skill, int level);
