/*
 * Turns the hero of a report message into an object with skills and weapons, and works out how
 * strong a skill is. The message numbers the skills from 1, the object from 0.
 */
#include "model/battle/HeroX.h"

#include "localdb/rows/BaseSkill.h"
#include "protocol/VLProtocol.pb.h"

Ref<HeroX> HeroX::parseFromHeroInfo(const battleEnd_RoleInfo_TroopInfo_HeroInfo& info) {
    auto hero = create();
    hero->setBaseHeroId(info.baseheroinfoid());
    hero->setLevel(info.level());
    hero->setInitialGrowth(info.initgrowth());
    // A slot is filled only when both the id and the level are present; half a pair is ignored.
    if (info.has_skillid1() && info.has_skilllev1()) {
        hero->setSkillId0(info.skillid1());
        hero->setSkillLv0(info.skilllev1());
    }
    if (info.has_skillid2() && info.has_skilllev2()) {
        hero->setSkillId1(info.skillid2());
        hero->setSkillLv1(info.skilllev2());
    }
    if (info.has_skillid3() && info.has_skilllev3()) {
        hero->setSkillId2(info.skillid3());
        hero->setSkillLv2(info.skilllev3());
    }
    for (const auto& equipment : info.equipmentinfo()) {
        auto weapon = Weapon::create();
        weapon->setBaseId(equipment.baseequipmentid());
        weapon->setLevel(equipment.reforcelevel());
        hero->getWeaponArr().push_back(weapon);
    }
    return hero;
}

std::vector<HeroX::SkillSlot> HeroX::getVecSkill() const {
    std::vector<SkillSlot> skills{
        {getSkillId0(), getSkillLv0()}, {getSkillId1(), getSkillLv1()}, {getSkillId2(), getSkillLv2()}};
    // The rest keep their order but move up: ids 7, 0, 9 become 7, 9, so a position no longer
    // tells the slot.
    std::erase_if(skills, [](const SkillSlot& slot) { return slot.id == 0; });
    return skills;
}

float getSkillEffect(const BaseSkill& skill, int level) {
    // Level 1 gives the initial effect alone. With 500 at first and 100 for each level, level 3
    // gives 0.05 + 2 × 0.01 = 0.07.
    const auto steps = static_cast<float>(int64_t{level} - 1);
    return static_cast<float>(skill.getInitEffect()) / 10'000 +
           steps * (static_cast<float>(skill.getLevelEffect()) / 10'000);
}
