/*
 * Builds troops from battle reports and from scout reports. For a battle, the owner, hero,
 * technologies and props are read first, calculate() turns them into the troop's additions, and
 * strengthen() then applies these to each team before it is stored. A scout report takes the
 * shorter path: names, hero kind and level, and soldier counts, with no additions worked out, so
 * its teams keep their default multipliers.
 */
#include "model/battle/TroopX.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/TroopAdditions.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Scout reports number their states in their own way, so these are mapped one by one instead of
// cast as in battle reports. A status without a case counts as standing outside.
BattleType getSeenType(int troopStatus) {
    switch (troopStatus) {
        case 0:
            return BattleType::Inside;
        case 1:
            return BattleType::Outside;
        case 3:
            return BattleType::ToRob;
        case 4:
            return BattleType::ToAttack;
        case 5:
            return BattleType::ToOccupy;
        case 6:
            return BattleType::Scout;
        default:
            LOG_DEBUG("not expect branch");
            return BattleType::Outside;
    }
}

}  // namespace

Ref<TroopX> TroopX::parseFromTroopInfo(const battleEnd_RoleInfo& role, const battleEnd_RoleInfo_TroopInfo& info,
                                       int dstNodeId, NodeType dstNodeType, bool forReplay) {
    auto troop = create();
    troop->setRoleId(role.roleid());
    // Without a race in the message the troop keeps the default of the field.
    if (role.has_racetype()) troop->setRaceType(static_cast<RaceType>(role.racetype()));
    troop->setRoleName(role.rolename());
    troop->setTroopName(info.troopname());
    troop->setCityName(info.cityname());
    const auto type = static_cast<BattleType>(info.battletype());
    troop->setBattleType(forReplay ? getPurpose(type) : type);
    troop->setDstNodeId(dstNodeId);
    troop->setDstNodeType(dstNodeType);
    // Should a technology appear twice, emplace keeps the first level.
    for (const auto& tech : role.techinfo()) troop->m_mapTech.emplace(tech.techid(), tech.level());
    if (info.heroinfo_size() > 0) troop->setHero(HeroX::parseFromHeroInfo(info.heroinfo(0)));
    troop->m_vecProp.assign(info.propids().begin(), info.propids().end());
    // Needs the race, battle type, node, hero and props set above, and must come before the teams,
    // because strengthen() reads its results.
    troop->calculate();

    for (const auto& teamInfo : info.teaminfo()) {
        // The team gets a plain pointer to its troop; a counted reference would have the two keep
        // each other alive.
        auto team = TeamX::parseFromTeamInfo(teamInfo, troop->getBattleType(), troop.get(), forReplay);
        if (!team) continue;
        // The vector stores a copy, so additions made to this local team after the push would be
        // lost.
        troop->strengthen(*team);
        troop->m_vecTeamArray.push_back(*team);
    }
    return troop;
}

Ref<TroopX> TroopX::parseFromTroopInfo(const scoutEnd_TroopInfo& info) {
    auto troop = create();
    troop->setRoleName(info.rolename());
    troop->setTroopName(info.troopname());
    troop->setCityName(info.cityname());
    troop->setBattleType(getSeenType(info.troopstatus()));
    // A hero is shown only when both his level and his kind are known.
    if (info.has_level() && info.has_baseheroinfoid()) {
        auto hero = HeroX::create();
        hero->setBaseHeroId(info.baseheroinfoid());
        hero->setLevel(info.level());
        troop->setHero(hero);
    }
    for (const auto& teamInfo : info.teaminfo()) {
        const Soldier* soldier = rowsOf<Soldier>().find(teamInfo.soldiertype());
        if (soldier == nullptr) continue;
        TeamX team;
        team.setSoldierType(teamInfo.soldiertype());
        team.setOriginCount(std::max(teamInfo.count(), 0));
        team.setPopulation(soldier->getPopulation());
        troop->m_vecTeamArray.push_back(team);
        // Nothing else tells whom they serve.
        const SoldierKind kind{team.getSoldierType()};
        // Kinds that any house can field say nothing about the owner and are skipped by this test
        // as its name has it; of the others, the last one read decides.
        if (kind.isOfAnyHouse()) troop->setRaceType(static_cast<RaceType>(kind.house()));
    }
    return troop;
}

void TroopX::calculate() {
    if (m_Hero != nullptr) {
        const HeroAdditions hero = getHeroAdditions(*m_Hero);
        setAddHeroAtk(hero.attack);
        setAddHeroDfd(hero.defence);
    }
    setAddRaceAtk(getRaceAddition(getRaceType()));
    // Depends on the battle type and node already being set; attackers get 0 from the ground.
    setAddNodeDfd(isDefender(getBattleType()) ? getNodeAddition(getDstNodeId()) : 0);
    setAddBuffAll(getPropAddition(m_vecProp));
}

// The shares are summed onto the starting 1, not multiplied with each other. A hero's 0.2, a
// race's 0.1 and props of 0.1 make an attack of 1.4 before technologies and skills. Race goes to
// attack only and ground to defence only, while props raise both. Calling it twice on one team
// would add everything twice.
void TroopX::strengthen(TeamX& team) const {
    TeamAdditions& additions = team.getAdditions();
    additions.add(getAddHeroAtk(), getAddHeroDfd());
    additions.add(getAddRaceAtk(), getAddNodeDfd());
    additions.add(getAddBuffAll(), getAddBuffAll());
    addTech(additions, team.getSoldierType(), m_mapTech);
    if (m_Hero != nullptr) addSkills(additions, team.getSoldierType(), *m_Hero);
    addTechAlliance(additions, m_mapTech);
}
