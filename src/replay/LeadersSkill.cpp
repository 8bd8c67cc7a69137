/*
 * Finds which of a leader's skills works for one soldier type against another, and words its
 * effect at the level he has it. findHelp() picks the skill, and tellEffect() can then be given it
 * together with the hero.
 */
#include "replay/LeadersSkill.h"

#include <algorithm>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseSkill.h"
#include "model/ModelTypes.h"
#include "model/heroes/Skill.h"
#include "uikit/people/SkillIcon.h"

namespace {

/// As a skill's effect tells: it helps this class, against that one; 9 means all. Siege engines are a class of their
/// own.
bool helps(const BaseSkill& skill, const ItemPiece& team, const ItemPiece& foe) {
    constexpr int kAll = 9;
    constexpr int kEngines = 8;
    const auto getClass = [](int soldierType) {
        const SoldierKind kind{soldierType};
        return kind.grade() == 3 ? kEngines : kind.soldierClass();
    };
    // The hundreds tell who is helped, the tens against whom: 290 helps class 2 against all, 180
    // class 1 against engines. The last digit isn't read here.
    const int own = skill.getEffectType() / 100;
    const int other = skill.getEffectType() / 10 % 10;
    return (own == kAll || own == getClass(team.soldierType)) && (other == kAll || other == getClass(foe.soldierType));
}

}  // namespace

const BaseSkill* findHelp(const ItemPiece& team, const ItemPiece& foe) {
    if (team.hero == nullptr) return nullptr;
    // The first that fits wins, so their order matters; an id without a row is passed over.
    for (const int id : {team.hero->getSkillId0(), team.hero->getSkillId1(), team.hero->getSkillId2()}) {
        const BaseSkill* skill = rowsOf<BaseSkill>().find(id);
        if (skill != nullptr && helps(*skill, team, foe)) return skill;
    }
    return nullptr;
}

std::string tellEffect(const HeroX& hero, const BaseSkill& skill) {
    // Stays 1 where he has no slot for it, or one of level 0.
    int level = 1;
    for (const HeroX::SkillSlot& slot : hero.getVecSkill()) {
        if (slot.id == skill.getId()) level = std::max(slot.level, 1);
    }
    return describeEffect(*Skill::createById(skill.getId()), level, int64_t{hero.getLevel()});
}
