/*
 * Collects the rules that follow from a hero's variant number, his skill slots and the
 * configuration tables. Grade and star are read from the last two digits, and the steps between
 * variants are arithmetic on them. One table of member pointers lets raiseHero, getSkill and
 * setSkill treat the three skill slots alike. The rest derives the figures shown to players and
 * the number of heroes a lord may have.
 */
#include "model/heroes/HeroRules.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroExp.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/BaseVip.h"
#include "model/DataModel.h"
#include "model/role/Role.h"

namespace {

constexpr int kTop = 55;
/// The title of the realm that grants two more heroes.
constexpr int kHeroTitle = 6;

// Ties a slot to the accessors of Hero and to the column with its first skill, so that code can
// work with a slot number instead of three copies.
struct SkillSlot {
    int (Hero::*getId)() const;
    void (Hero::*setId)(int);
    int (Hero::*getLevel)() const;
    void (Hero::*setLevel)(int);
    const Column<int> BaseHeroEx::*first;
    /// The grade that opens it.
    int grade;
};
// Slot n stands at index n - 1. Access goes through at(), which throws for a slot outside 1 to 3.
constexpr std::array<SkillSlot, kSkillSlots> kSlots = {{
    {&Hero::getSkillId1, &Hero::setSkillId1, &Hero::getSkillLv1, &Hero::setSkillLv1, &BaseHeroEx::getInitSkill1, 1},
    {&Hero::getSkillId2, &Hero::setSkillId2, &Hero::getSkillLv2, &Hero::setSkillLv2, &BaseHeroEx::getInitSkill2, 3},
    {&Hero::getSkillId3, &Hero::setSkillId3, &Hero::getSkillLv3, &Hero::setSkillLv3, &BaseHeroEx::getInitSkill3, 5},
}};

int getGrade(int64_t newId) {
    return static_cast<int>(newId / 10 % 10);
}

}  // namespace

std::optional<float> getHeroGrowth(int newId) {
    const BaseHeroEx* variant = rowsOf<BaseHeroEx>().find(newId);
    return variant != nullptr ? std::optional(variant->getGrowth()) : std::nullopt;
}

// Levels below 1 read the row of level 1. The 0 for a missing row is what makes learn stop.
int getHeroExperienceCfg(int level) {
    const BaseHeroExp* row = rowsOf<BaseHeroExp>().find(std::max(level, 1));
    return row != nullptr ? row->getExperience() : 0;
}

bool isTopHero(int64_t newId) {
    return newId % 100 == kTop;
}

// 713 becomes 714, and 715 becomes 721. For a top hero such as 755 the result would be 761, so
// callers have to test isTopHero first.
int64_t getNextHeroId(int64_t newId) {
    return newId % 10 == 5 ? (newId / 10 + 1) * 10 + 1 : newId + 1;
}

// Undoes getNextHeroId: 721 becomes 715, and 714 becomes 713.
int getVariantBefore(int newId) {
    return newId % 10 == 1 ? (newId / 10 - 1) * 10 + 5 : newId - 1;
}

BaseHeroLevel* getUpgradeCfg(int64_t newId) {
    return rowsOf<BaseHeroLevel>().find(newId % 100);
}

// The row belongs to the variant that is reached: for 715 that is 721, so row 21 is read.
const BaseHeroLevel* getStarUpRow(int64_t newId) {
    return getUpgradeCfg(isTopHero(newId) ? newId : getNextHeroId(newId));
}

void raiseHero(Hero& hero, int newId) {
    // The old grade must be read before setNewId overwrites it. Going from 725 to 731 passes from
    // grade 2 to 3 and fills slot 2; a step within a grade leaves the skills alone.
    const int before = getGrade(hero.getNewId());
    hero.setNewId(newId);
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    // The new id is already set at this point; only the skills stay as they were.
    if (variant == nullptr) return LOG_ERROR("A hero became the unknown variant %d", newId);
    for (int slot = 1; slot <= kSkillSlots; ++slot) {
        const SkillSlot& facts = kSlots.at(static_cast<size_t>(slot - 1));
        if (before < facts.grade && getGrade(newId) >= facts.grade)
            setSkill(hero, slot, {(variant->*facts.first)(), 1});
    }
}

int getGradeOfSkill(int slot) {
    return kSlots.at(static_cast<size_t>(slot - 1)).grade;
}

HeroSkill getSkill(const Hero& hero, int slot) {
    const SkillSlot& facts = kSlots.at(static_cast<size_t>(slot - 1));
    return {(hero.*facts.getId)(), (hero.*facts.getLevel)()};
}

void setSkill(Hero& hero, int slot, HeroSkill skill) {
    const SkillSlot& facts = kSlots.at(static_cast<size_t>(slot - 1));
    (hero.*facts.setId)(skill.id);
    (hero.*facts.setLevel)(skill.level);
}

int findSkillFor(const Hero& hero, int soldierClass) {
    for (int slot = 1; slot <= kSkillSlots; ++slot) {
        const BaseSkill* skill = rowsOf<BaseSkill>().find(getSkill(hero, slot).id);
        // The hundreds of the effect type are the soldier class: 302 helps class 3. Slots whose
        // skill has no row are passed over.
        if (skill != nullptr && skill->getEffectType() / 100 == soldierClass) return slot;
    }
    return 0;
}

bool leadsWell(const Hero& hero, int soldierClass) {
    return findSkillFor(hero, soldierClass) != 0;
}

int toShownGrowth(float initialGrowth) {
    return toInt(std::floor(initialGrowth * 37.5f));
}

GrowthRange getGrowthRange(int newId, float initialGrowth) {
    constexpr float kSpread = 0.100001f;
    // 735 becomes 711, the first grade and star of the same kind, whose growth is the middle of
    // the range. Around 1.0 the shown range is 33 to 41. Without that row the hero's own growth is
    // the middle.
    const int plain = newId / 100 * 100 + 11;
    const float usual = getHeroGrowth(plain).value_or(initialGrowth);
    return {toShownGrowth(initialGrowth), toShownGrowth(usual - kSpread), toShownGrowth(usual + kSpread)};
}

int getShownCommand(const Hero& hero) {
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (kind == nullptr) return 0;
    // Unlike getValue, this multiplies level and increase first and converts the grown part before
    // adding the start value. Float rounding depends on that order, so the two can differ.
    const auto grown = static_cast<float>(hero.getLevel() * kind->getCmdIncrease());
    const int64_t command = toInt(grown * calcHeroGrowth(hero.getNewId(), hero.getInitialGrowth()));
    return toInt(command + kind->getCmdInit());
}

bool isDefender(const BaseHero& kind) {
    return kind.getDfdInit() > kind.getAtkInit();
}

int getMostHeroes() {
    const Role* role = getMyRole();
    const BaseRoleCfg* grants = role != nullptr ? rowsOf<BaseRoleCfg>().find(role->getLevel()) : nullptr;
    if (grants == nullptr) return 0;
    const BaseVip* vip = getMyBaseVip();
    return grants->getHeroCount() + (vip != nullptr ? vip->getCountHero() : 0) + (role->isTitle(kHeroTitle) ? 2 : 0);
}

int getLevelForMoreHeroes() {
    if (static_cast<int>(DataModel::sharedInstance()->getHeroArray().size()) < getMostHeroes()) return 0;
    const int level = getMyRole()->getLevel();
    const BaseRoleCfg* now = rowsOf<BaseRoleCfg>().find(level);
    for (const Ref<BaseRoleCfg>& row : rowsOf<BaseRoleCfg>().getRows()) {
        // Returns the first match in table order, which is the nearest level only if the rows rise
        // by level. With no match the next level is returned.
        if (now != nullptr && row->getLevel() > level && row->getHeroCount() > now->getHeroCount())
            return row->getLevel();
    }
    return level + 1;
}
