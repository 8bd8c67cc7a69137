/*
 * Works out what a hero, the owner's race, the ground and the carried props add to a troop's
 * multipliers. The hero's part is the longest: growth, level, skills and equipment are summed for
 * attack and defence and then scaled by one configured rate. The functions keep no state, and a
 * source that does not apply yields 0.
 */
#include "model/battle/TroopAdditions.h"

#include <algorithm>
#include <optional>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseSkill.h"
#include "model/battle/HeroX.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"

namespace {

/// The growth of a hero that never rolled its own is that of its kind's first variant.
std::optional<float> getInitialGrowth(const HeroX& hero) {
    const float own = hero.getInitialGrowth();
    // Anything within 0.00001 of zero counts as not rolled.
    if (own <= -0.00001 || own >= 0.00001) return own;
    // The integer division cuts off the last two digits: kind 1234 becomes 1200 and then 1211.
    return getHeroGrowth(hero.getBaseHeroId() / 100 * 100 + 11);
}

}  // namespace

HeroAdditions getHeroAdditions(const HeroX& hero) {
    const BaseHero* kind = findHeroKind(hero.getBaseHeroId());
    const std::optional<float> initialGrowth = getInitialGrowth(hero);
    // The hero's own kind must have a growth too, even when the initial growth comes from another
    // variant.
    if (!getHeroGrowth(hero.getBaseHeroId()) || kind == nullptr || !initialGrowth) return {};

    const float growth = calcHeroGrowth(hero.getBaseHeroId(), *initialGrowth);
    const auto level = static_cast<float>(hero.getLevel());
    const HeroAdditions skills = getAtribAddToHero(hero);
    const EquipmentBonus equipment = calcEquipmentBonus(hero.getWeaponArr());
    // Growth and level multiply only the increase; the initial value, skills and equipment count
    // once. Growth 2, increase 3, level 10 and init 5 give 65; with 4 from skills and 6 worn that
    // makes 75, before the rate.
    const auto grow = [growth, level](int increase, int init, float skill, int64_t worn) {
        const float grown = growth * static_cast<float>(increase) * level + static_cast<float>(init);
        return (grown + skill + static_cast<float>(worn)) * VarMgr::sm_fHeroAdditionRate;
    };
    return {grow(kind->getAtkIncrease(), kind->getAtkInit(), skills.attack, equipment.attack),
            grow(kind->getDfdIncrease(), kind->getDfdInit(), skills.defence, equipment.defence)};
}

HeroAdditions getAtribAddToHero(const HeroX& hero) {
    HeroAdditions sum;
    for (const HeroX::SkillSlot& slot : hero.getVecSkill()) {
        const BaseSkill* skill = rowsOf<BaseSkill>().find(slot.id);
        if (skill == nullptr) {
            LOG_DEBUG("have not found BaseSkill by id (%d)", slot.id);
            continue;
        }
        const float effect = static_cast<float>(hero.getLevel()) * getSkillEffect(*skill, slot.level);
        // Only the last digit of the effect type matters: 12 would add to attack and 13 to
        // defence, while other endings add nothing here.
        if (skill->getEffectType() % 10 == 2) sum.attack += effect;
        if (skill->getEffectType() % 10 == 3) sum.defence += effect;
    }
    return sum;
}

float getRaceAddition(RaceType race) {
    return race == RaceType::Ambrel ? VarMgr::sm_fRaceAdditionAtkSoldier : 0;
}

float getNodeAddition(int nodeId) {
    const int land = getLandId(nodeId);
    if (land < 1 || land > 3) return 0;
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (node == nullptr) LOG_DEBUG("Node %d is unknown", nodeId);
    // The rate is stored in ten-thousandths, so 1500 gives 0.15. Only nodes with addition type 0
    // count.
    return node != nullptr && node->additionType == 0 ? static_cast<float>(node->additionRate) / 10'000 : 0;
}

float getPropAddition(const std::vector<int>& props) {
    const auto carries = [&props](int prop) { return std::find(props.begin(), props.end(), prop) != props.end(); };
    // Both props together give 0.3. A prop listed twice still counts once.
    return (carries(15017) ? 0.1f : 0.0f) + (carries(15018) ? 0.2f : 0.0f);
}
