/*
 * Gathers what strengthens a team into one TeamAdditions: the owner's technologies, those of the
 * alliance and the skills of the hero. Technologies are chosen by id and skills by the digits of
 * their effect type, both matched to a class that is derived from the soldier type. Effects are
 * fractions, and get puts together the one that counts against a given opponent.
 */
#include "model/battle/TeamAdditions.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "model/ModelTypes.h"
#include "model/battle/HeroX.h"

namespace {

// The classes that skills and technologies know.
constexpr int kMage = 2;
constexpr int kCavalry = 3;
constexpr int kArcher = 4;
constexpr int kInfantry = 5;
constexpr int kSiege = 8;
/// Every class; also that of a kind that is none of the above.
constexpr int kAny = 9;

constexpr int kSpeedTech = 14011;
constexpr int kFirstAllianceTech = 20000;

int getFightClass(int soldierType) {
    const SoldierKind kind{soldierType};
    // Grade is looked at before class, so a kind of class 3 and grade 3 is siege and not cavalry.
    if (kind.grade() == 3) return kSiege;
    return kind.soldierClass() >= kMage && kind.soldierClass() <= kInfantry ? kind.soldierClass() : kAny;
}

/// Effects are in 1/10000 for each level.
float getTechEffect(int level, int levelEffect) {
    // Level 5 at 200 for each level gives 0.1. The product is formed in 64 bits.
    return static_cast<float>(int64_t{level} * levelEffect) / 10'000;
}

/// What a technology of the owner gives; 0 for one that the owner lacks.
float getRoleTech(const TechLevels& techs, int techId) {
    const auto tech = techs.find(techId);
    const BaseTech* row = rowsOf<BaseTech>().find(techId);
    // Needs both the owner's level and a row in the table; a technology that lacks either gives
    // nothing.
    return tech != techs.end() && row != nullptr ? getTechEffect(tech->second, row->getLevelEffect()) : 0;
}

/// The technology that makes the soldiers' class stronger; -1 for none.
int getTechOf(int soldierType) {
    switch (getFightClass(soldierType)) {
        case kInfantry:
            return 14006;
        case kArcher:
            return 14007;
        case kCavalry:
            return 14008;
        case kMage:
            return 14009;
        case kSiege:
            return 14010;
        default:
            return -1;
    }
}

// A skill's effect type has three digits: the class that it strengthens, the class that it is used against, and what
// it strengthens.

void caseAtkSoldier(TeamAdditions& additions, int fightClass, int effectType, float effect) {
    LOG_DEBUG("have addition when attack");
    // Type 390 gives attack to class 3 alone: 3 is the class, 9 stands for every opponent and 0
    // leads here. A skill for another class is no error and is passed over silently.
    if (effectType / 100 != fightClass) return;
    if (effectType / 10 % 10 != kAny) return LOG_DEBUG("%d -- out of range (2,3,4,5,8)", effectType);
    additions.attack += effect;
}

void caseDfdSoldier(TeamAdditions& additions, int effectType, float effect) {
    LOG_DEBUG("have addition when defend");
    // Defence against one class is only taken from skills for every class, so the team's own class
    // isn't asked for. Type 931 strengthens the defence against class 3.
    if (effectType / 100 != kAny) return;
    const int opponent = effectType / 10 % 10;
    if (opponent < kMage || opponent > kInfantry) return LOG_DEBUG("SoldierType of oppo is undefined");
    // Classes 2 to 5 become places 0 to 3, the order that TeamAdditions::get reads them in. The
    // check above keeps the index in range.
    additions.defence[static_cast<size_t>(opponent - kMage)] += effect;
}

void caseAllSoldier(TeamAdditions& additions, int fightClass, int effectType, float effect) {
    LOG_DEBUG("have addition when attack and defend ");
    // Type 999 helps every team, 599 only infantry; either way both attack and defence gain.
    if (effectType / 100 != kAny && effectType / 100 != fightClass) return;
    if (effectType / 10 % 10 != kAny) return LOG_DEBUG("%d -- out of range (2,3,4,5,8,9)", effectType);
    additions.attack += effect;
    additions.addToDefence(effect);
}

void addSkill(TeamAdditions& additions, int fightClass, const HeroX::SkillSlot& slot) {
    const BaseSkill* skill = rowsOf<BaseSkill>().find(slot.id);
    if (skill == nullptr) return LOG_DEBUG("have not found BaseSkill by id (%d)", slot.id);
    // Level 0 counts as level 1, as getSkillEffect would otherwise take one step off the initial
    // effect.
    const float effect = getSkillEffect(*skill, slot.level != 0 ? slot.level : 1);
    const int type = skill->getEffectType();
    // The last digit chooses what is strengthened; the functions called check the other two.
    switch (type % 10) {
        case 0:
            return caseAtkSoldier(additions, fightClass, type, effect);
        case 1:
            return caseDfdSoldier(additions, type, effect);
        case 2:
        case 3:
            // These strengthen the hero itself.
            return;
        case 9:
            return caseAllSoldier(additions, fightClass, type, effect);
        default:
            LOG_DEBUG("Unexpected branch~");
    }
}

}  // namespace

// The gains against mages and cavalry come on top of the general attack: attack 1.2 and attackMage
// 0.1 make 1.3. The defences have no such common part, so whatever helps against everybody must be
// added to each of the four.
float TeamAdditions::get(FightAddType type) const {
    switch (type) {
        case FightAddType::Attack:
            return attack;
        case FightAddType::AttackMage:
            return attack + attackMage;
        case FightAddType::AttackCavalry:
            return attack + attackCavalry;
        case FightAddType::DefendMage:
            return defence[0];
        case FightAddType::DefendCavalry:
            return defence[1];
        case FightAddType::DefendArchers:
            return defence[2];
        case FightAddType::DefendInfantry:
            return defence[3];
    }
    // Reached only with a value outside the enumeration.
    return 0;
}

float getTechAddition(int soldierType, const TechLevels& techs) {
    return getRoleTech(techs, getTechOf(soldierType));
}

void addTech(TeamAdditions& additions, int soldierType, const TechLevels& techs) {
    const float effect = getTechAddition(soldierType, techs);
    additions.add(effect, effect);
    // Only classes without a technology of their own march faster.
    if (!techs.contains(getTechOf(soldierType))) additions.speed += getRoleTech(techs, kSpeedTech);
}

void addSkills(TeamAdditions& additions, int soldierType, const HeroX& hero) {
    const int fightClass = getFightClass(soldierType);
    // This is only logged: such a team still gains from skills whose first digit is 9.
    if (fightClass == kAny) LOG_DEBUG("calc enum SoldierType  Unexpected branch~");
    for (const HeroX::SkillSlot& slot : hero.getVecSkill()) addSkill(additions, fightClass, slot);
}

void addTechAlliance(TeamAdditions& additions, const TechLevels& techs) {
    // The map is ordered by id, so starting at 20000 leaves out the owner's own technologies.
    for (auto tech = techs.lower_bound(kFirstAllianceTech); tech != techs.end(); ++tech) {
        const BaseTechAlliance* row = rowsOf<BaseTechAlliance>().find(tech->first);
        // A technology without a row is skipped, and the rest still count.
        if (row == nullptr) continue;
        const float effect = getTechEffect(tech->second, row->getLevelEffect());
        switch (tech->first) {
            case 20000:
                additions.addToDefence(effect);
                break;
            case 20001:
                // This and attackMage are set and not added to, so an earlier value is replaced.
                // They hold only the extra part, since get adds the general attack.
                additions.attackCavalry = effect;
                break;
            case 20002:
                additions.attack += effect;
                break;
            case 20005:
                additions.attackMage = effect;
                break;
            case 20006:
                // The place is the class less kMage, as in caseDfdSoldier: 1 for cavalry here and
                // 0 for mages below.
                additions.defence[kCavalry - kMage] += effect;
                break;
            case 20007:
                additions.defence[kMage - kMage] += effect;
                break;
            case 20008:
                additions.speed += effect;
                break;
            default:
                // The others help the owner's cities.
                break;
        }
    }
}
