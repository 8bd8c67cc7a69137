/*
 * Puts one of the player's troops, or one soldier with his hero, into the form of a battle report
 * and lets TroopX read it, so own troops and reported ones go through the same sums. What hero,
 * house, technologies, wall, skills and props give is gathered as fractions in Additions and then
 * applied to the values of the Soldier table. A troop yields the worth of all its soldiers; a card
 * yields either the extra alone or one soldier's worth with his hero. Soldiers or heroes unknown
 * to the tables mostly end in zeros instead of an error for the caller.
 */
#include "model/battle/BattleValue.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/Soldier.h"
#include "model/Records.h"
#include "model/battle/SoldierCard.h"
#include "model/battle/TroopAdditions.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/city/Tech.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "protocol/VLProtocol.pb.h"

namespace {

using RoleInfo = battleEnd_RoleInfo;
using TroopInfo = battleEnd_RoleInfo_TroopInfo;

/// In parts of the soldiers' own values. They are summed up in single precision, in the order in which they stand here.
struct Additions {
    // 0.25 adds a quarter. The order of summing matters because float sums depend on it, and a
    // last digit can tip the later rounding to another whole number.
    float attack = 0;
    float defence = 0;
    float speed = 0;

    void add(float toAttack, float toDefence) {
        attack += toAttack;
        defence += toDefence;
    }
};

void addTeam(TroopInfo& troop, int soldierType, int count) {
    auto* team = troop.add_teaminfo();
    team->set_soldiertype(soldierType);
    team->set_count(count);
}

/// Without what he wears. False when the tables lack him.
bool addHero(TroopInfo& troop, int newId, int level, const Hero* own) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(newId);
    // The row ending in 11 supplies the growth of a hero whom the player doesn't own: 12345 / 100
    // * 100 + 11 gives 12311. Both rows are looked up before the message is touched, so a failure
    // leaves the troop without a half-filled hero.
    const Ref<BaseHeroEx> first = rowsOf<BaseHeroEx>().find(newId / 100 * 100 + 11);
    if (variant == nullptr || first == nullptr) {
        LOG_ERROR("Failed to rowsOf<BaseHeroEx>().find(%d)", newId);
        return false;
    }
    auto* hero = troop.add_heroinfo();
    hero->set_baseheroinfoid(newId);
    hero->set_level(level);
    hero->set_initgrowth(own != nullptr ? own->getInitialGrowth() : first->getGrowth());
    hero->set_skillid1(variant->getInitSkill1());
    hero->set_skillid2(variant->getInitSkill2());
    hero->set_skillid3(variant->getInitSkill3());
    // Without an own hero each skill counts as level 1.
    hero->set_skilllev1(own != nullptr ? own->getSkillLv1() : 1);
    hero->set_skilllev2(own != nullptr ? own->getSkillLv2() : 1);
    hero->set_skilllev3(own != nullptr ? own->getSkillLv3() : 1);
    return true;
}

/// The house and the technologies in force.
void addPlayer(RoleInfo& role) {
    role.set_racetype(static_cast<int>(getMyRole()->getRaceType()));
    for (const Ref<Tech>& tech : all<Tech>(&DataModel::getTechArray)) {
        if (tech->getTechStatus() == 0) continue;
        auto* info = role.add_techinfo();
        info->set_techid(tech->getTechId());
        info->set_level(tech->getTechLevel());
    }
}

/// Without what its hero wears. False when the tables lack him.
bool addTroop(RoleInfo& role, const Troop& troop) {
    addPlayer(role);
    TroopInfo& info = *role.add_troopinfo();
    for (const Ref<Team>& team : troop.getTeamArray()) addTeam(info, team->getSoldierType(), team->getQuantity());
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    // No hero, or one whose new id is 0, is a success with an empty heroinfo. Even on false the
    // role already holds the player and the teams.
    return hero == nullptr || hero->getNewId() == 0 || addHero(info, hero->getNewId(), hero->getLevel(), hero);
}

/// The troop as a battle report would tell of it, from where no ground helps anybody. Null without soldiers.
Ref<TroopX> report(const RoleInfo& role) {
    constexpr int kFarAway = 5'000'000;
    // Reads troop 0, so the caller must have added one to the role.
    Ref<TroopX> troop = TroopX::parseFromTroopInfo(role, role.troopinfo(0), kFarAway, NodeType::Village, true);
    // Whoever gets a troop from here may rely on its having a first team.
    if (!troop->getTeamArray().empty()) return troop;
    LOG_ERROR("There are no soldiers");
    return nullptr;
}

// Starts from what the troop reports for its hero and adds the points of his equipment, turned
// into fractions by the rate. The worn items come as an argument because addHero leaves them out
// of the message. Speed stays 0.
Additions getHero(const TroopX& troop, const std::vector<Ref<Weapon>>& worn) {
    const EquipmentBonus equipment = calcEquipmentBonus(worn);
    Additions hero{troop.getAddHeroAtk(), troop.getAddHeroDfd()};
    hero.add(static_cast<float>(equipment.attack) * VarMgr::sm_fHeroAdditionRate,
             static_cast<float>(equipment.defence) * VarMgr::sm_fHeroAdditionRate);
    return hero;
}

/// What the city's wall gives; one of level 1 where there is none.
float getWall(const City& city) {
    const Building* wall = CityHelper::getBuildingByType(city, iTYPE_MILITARY_WALL);
    const auto* level =
        dynamic_cast<const MilitaryWall*>(getBuildings(iTYPE_MILITARY_WALL, wall != nullptr ? wall->getLevel() : 1));
    if (level == nullptr) return 0;
    // The table counts in ten-thousandths: 10'000 becomes 1.0, and 1.2 for Corvane. The house is
    // the player's own, whichever city is passed.
    const float increase = level->getDefenseIncrease() / 10'000;
    return getMyRole()->getRaceType() == RaceType::Corvane ? increase * 1.2f : increase;
}

/// All but the hero and the props. A troop has the technologies of its first team.
void addOwner(Additions& additions, const TroopX& troop, const TeamX& team, const City& city) {
    const float tech = getTechAddition(team.getSoldierType(), troop.getMapTech());
    const TeamAdditions& before = team.getAdditions();
    // The alliance's technologies are applied to a copy, so that after minus before is their share
    // alone; the rest of the team's additions enters through the other lines.
    TeamAdditions after = before;
    addTechAlliance(after, troop.getMapTech());
    additions.add(troop.getAddRaceAtk(), troop.getAddNodeDfd());
    additions.add(tech, tech);
    additions.add(after.attack - before.attack, after.defence[0] - before.defence[0]);
    additions.defence += getWall(city);
    // The team's speed is a factor, so 1.15 becomes an addition of 0.15. This assigns and doesn't
    // add: any speed put in earlier is lost, and props must be added after this call.
    additions.speed = before.speed - 1;
}

/// What those two of the props give that the troop has taken along.
float getProps(int64_t troopId, int first, int second) {
    float sum = 0;
    const BattleBuffMgr* buffs = BattleBuffMgr::sharedInstance();
    if (buffs == nullptr) return sum;
    for (const BattleBuffInUse& buff : buffs->getBattleBuffInUse()) {
        const int id = buff.getBuffIdInUse();
        // A prop counts when it belongs to this troop and has one of the two ids. Several matching
        // ones add up, each in ten-thousandths.
        if (buff.getBuffTroopId() != troopId || (id != first && id != second)) continue;
        const BaseProperty* prop = rowsOf<BaseProperty>().find(id);
        if (prop != nullptr) sum += prop->getEffect() / 10'000;
    }
    return sum;
}

/// What the hero's skills do for soldiers of this class.
void addSkillsOf(Additions& additions, const HeroX& hero, int soldierClass) {
    for (const HeroX::SkillSlot& slot : hero.getVecSkill()) {
        const BaseSkill* skill = rowsOf<BaseSkill>().find(slot.id);
        if (skill == nullptr) {
            LOG_WARN("have not found BaseSkill by id (%d)", slot.id);
            continue;
        }
        // The effect type holds the soldier class in its hundreds and the use in its last digit: 0
        // for attack, 1 for defence, 9 for both. So 309 gives class 3 both, 301 gives it defence,
        // and other digits add nothing.
        if (skill->getEffectType() / 100 != soldierClass) continue;
        // A slot of level 0 or less counts as level 1.
        const float effect = getSkillEffect(*skill, std::max(slot.level, 1));
        const int use = skill->getEffectType() % 10;
        additions.add(use == 0 || use == 9 ? effect : 0, use == 1 || use == 9 ? effect : 0);
    }
}

// The highest of the four defences, and at least 0 should all be negative.
int getBestDefence(const Soldier& soldier) {
    return std::max({soldier.getDefendMage(), soldier.getDefendArchers(), soldier.getDefendCavalry(),
                     soldier.getDefendInfantry(), 0});
}

/// One soldier and the hero that leads him; null when either is unknown to the tables.
Ref<TroopX> reportOne(const SoldierCard& card) {
    RoleInfo role;
    // A boss gets neither the player's house nor his technologies.
    if (card.type != SoldierItemType::Boss) addPlayer(role);
    TroopInfo& info = *role.add_troopinfo();
    addTeam(info, card.soldierType, 1);
    const Hero* own = HeroHelper::getHeroById(card.heroId);
    // A new id of 0 means a soldier without a hero, which is no failure. A hero whom the player
    // doesn't own is described from the tables, with skills of level 1.
    if (card.heroNewId != 0 && !addHero(info, card.heroNewId, card.heroLevel, own)) return nullptr;
    return report(role);
}

/// What strengthens a soldier of one of the player's troops, or one at home.
Additions getOwn(const SoldierCard& card, const TroopX& unit) {
    Additions additions = getHero(unit, getWorn(card.heroId));
    const Troop* troop = TroopHelper::getTroopById(card.troopId);
    // A card whose troop isn't found is reckoned with the player's own city and its wall.
    const City* city = troop != nullptr ? TroopHelper::getCityOfTroop(*troop) : getMyCity();
    addOwner(additions, unit, unit.getTeamArray().front(), *city);
    if (card.type == SoldierItemType::Troop) {
        additions.attack += getProps(card.troopId, 15017, 15018);
        // Has to follow addOwner, which overwrites the speed.
        additions.speed += getProps(card.troopId, 15019, 15020);
    }
    return additions;
}

/// What strengthened a soldier in a battle, as far as its report tells.
Additions getReported(const TroopX& troop, int soldierType) {
    const auto& teams = troop.getTeamArray();
    const auto team =
        std::ranges::find_if(teams, [=](const TeamX& one) { return one.getSoldierType() == soldierType; });
    if (team == teams.end()) {
        LOG_WARN("Not exsit soldier type[%d]", soldierType);
        // Empty additions make strengthen return zeros.
        return {};
    }
    Additions additions{troop.getAddHeroAtk(), troop.getAddHeroDfd()};
    if (const HeroX* hero = troop.getHero().get()) {
        // Replaces the two values above instead of adding to them, since getHero starts from the
        // same ones; adding would count the hero twice.
        additions = getHero(troop, hero->getWeaponArr());
        addSkillsOf(additions, *hero, SoldierKind{soldierType}.soldierClass());
    }
    addOwner(additions, troop, *team, *getMyCity());
    // The general buff goes to attack and defence but not to speed.
    additions.add(troop.getAddBuffAll(), troop.getAddBuffAll());
    return additions;
}

// Soldiers in the camp that need the wall as their building get nothing, as do the card types not
// named here; getAddInfo then returns zeros.
bool isStrengthened(SoldierItemType type, const Soldier& soldier) {
    const bool isDefence = soldier.getPreBuildingID() == iTYPE_MILITARY_WALL;
    return type == SoldierItemType::Troop || type == SoldierItemType::Boss ||
           (type == SoldierItemType::MiliCamp && !isDefence);
}

// Gives the extra alone, without the soldier's own value: 45 with an addition of 0.25 is 11.25 and
// becomes 11. Each value is rounded by itself, in the way the caller passes in. Attack and damage
// share one addition, and so do the four defences.
template <class Round>
AddInfo strengthen(const Soldier& soldier, const Additions& additions, const Round& round) {
    const auto grow = [&round](int value, float addition) {
        return toInt(double{round(static_cast<float>(value) * addition)});
    };
    return {grow(soldier.getAttackDamage(), additions.attack),
            grow(soldier.getDamage(), additions.attack),
            grow(soldier.getDefendMage(), additions.defence),
            grow(soldier.getDefendCavalry(), additions.defence),
            grow(soldier.getDefendArchers(), additions.defence),
            grow(soldier.getDefendInfantry(), additions.defence),
            grow(soldier.getSpeed(), additions.speed)};
}

}  // namespace

// Fills the role through addTroop and then completes the hero with his present skills and his
// equipment. Without a hero, or with one the tables lack, the role comes back with the player and
// the soldiers alone.
battleEnd_RoleInfo describeTroop(const Troop& troop) {
    RoleInfo role;
    if (!addTroop(role, troop) || role.troopinfo(0).heroinfo().empty()) return role;
    auto& hero = *role.mutable_troopinfo(0)->mutable_heroinfo(0);
    // With the skills that he has by now.
    const Hero& own = *HeroHelper::getHeroById(troop.getHeroId());
    // addHero has entered the initial skills of the table row; calcTroopBattleValue goes on with
    // those, while this description replaces them.
    hero.set_skillid1(own.getSkillId1());
    hero.set_skillid2(own.getSkillId2());
    hero.set_skillid3(own.getSkillId3());
    for (const Ref<Weapon>& weapon : getWorn(troop.getHeroId())) {
        auto& worn = *hero.add_equipmentinfo();
        worn.set_baseequipmentid(weapon->getBaseId());
        worn.set_reforcelevel(weapon->getLevel());
    }
    return role;
}

// Adds up the teams, all with the additions worked out for the first one. Props already in use by
// the troop and those passed in both raise the attack; speed plays no part.
BattleValue calcTroopBattleValue(const Troop& troop, const std::vector<int>& props) {
    RoleInfo role;
    const Ref<TroopX> reported = addTroop(role, troop) ? report(role) : nullptr;
    if (reported == nullptr) return {};

    Additions additions = getHero(*reported, getWorn(troop.getHeroId()));
    addOwner(additions, *reported, reported->getTeamArray().front(), *TroopHelper::getCityOfTroop(troop));
    additions.attack += getProps(troop.getId(), 15017, 15018) + getPropAddition(props);
    BattleValue sum;
    for (const TeamX& team : reported->getTeamArray()) {
        const Soldier& soldier = *rowsOf<Soldier>().find(team.getSoldierType());
        const auto add = [count = static_cast<float>(team.getOriginCount())](int total, int value, float addition) {
            // Rounds down once for each team, after multiplying by the count: 3 soldiers of value
            // 7 with an addition of 0.5 give 31.5, so 31, where rounding each soldier would give
            // 30.
            return toInt(total + std::floor(double{static_cast<float>(value) * (1 + addition) * count}));
        };
        sum.attack = add(sum.attack, soldier.getAttackDamage(), additions.attack);
        sum.defence = add(sum.defence, getBestDefence(soldier), additions.defence);
    }
    return sum;
}

// A reported card takes its additions from the report, whatever its type. Otherwise the soldier is
// put into a report of his own, if his type is strengthened at all.
AddInfo getAddInfo(const SoldierCard& card) {
    const Soldier* soldier = rowsOf<Soldier>().find(card.soldierType);
    if (soldier == nullptr) {
        LOG_ERROR("There are no soldiers of kind %d", card.soldierType);
        return {};
    }
    const auto floor = [](float value) { return std::floor(value); };
    if (card.reported != nullptr) return strengthen(*soldier, getReported(*card.reported, card.soldierType), floor);
    const Ref<TroopX> unit = isStrengthened(card.type, *soldier) ? reportOne(card) : nullptr;
    if (unit == nullptr) return {};
    if (card.type != SoldierItemType::Boss) return strengthen(*soldier, getOwn(card, *unit), floor);
    // A boss has his hero's additions alone. They are cut towards zero, which differs from floor
    // below zero: -2.5 becomes -2 here and -3 above.
    return strengthen(*soldier, getHero(*unit, getWorn(card.heroId)), [](float value) { return std::trunc(value); });
}

// Unlike getAddInfo this includes the soldier's own value and isn't rounded: 80 with an addition
// of 0.25 gives 100. Of the additions, those of the hero and his equipment alone are applied.
SoldierValue calcSoldierValue(const SoldierCard& card) {
    const Ref<TroopX> unit = reportOne(card);
    if (unit == nullptr) return {};
    const Additions hero = getHero(*unit, getWorn(card.heroId));
    const Soldier& soldier = *rowsOf<Soldier>().find(card.soldierType);
    return {static_cast<float>(soldier.getAttackDamage()) * (1 + hero.attack),
            static_cast<float>(getBestDefence(soldier)) * (1 + hero.defence)};
}
