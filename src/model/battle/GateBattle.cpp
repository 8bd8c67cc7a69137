/*
 * Builds the message of a battle from a challenger and the row of a gate, and later marks its
 * outcome in the same message. The player's role comes first and the enemy's second, each with a
 * single troop. One counter numbers the teams of both sides, and the battle type of a troop tells
 * afterwards which side it is on.
 */
#include "model/battle/GateBattle.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/ModelTypes.h"
#include "model/battle/BattleType.h"
#include "model/heroes/HeroRules.h"
#include "protocol/VLProtocol.pb.h"

namespace {

using TroopInfo = battleEnd_RoleInfo_TroopInfo;

// The first skill is written even when its id is 0, while an empty second or third one stays
// unset, so that HeroX::parseFromHeroInfo passes over it.
void addLeader(TroopInfo& troop, const Challenger::Leader& leader) {
    auto& hero = *troop.add_heroinfo();
    hero.set_baseheroinfoid(leader.newId);
    hero.set_level(leader.level);
    hero.set_initgrowth(leader.growth);
    const auto& [first, second, third] = leader.skills;
    hero.set_skillid1(first.first);
    hero.set_skilllev1(first.second);
    if (second.first != 0) {
        hero.set_skillid2(second.first);
        hero.set_skilllev2(second.second);
    }
    if (third.first != 0) {
        hero.set_skillid3(third.first);
        hero.set_skilllev3(third.second);
    }
}

void addTeam(TroopInfo& troop, int64_t& lastId, int soldierType, int count) {
    auto& team = *troop.add_teaminfo();
    // Counts up before use, so ids begin at 1. They must be unique across both sides, since
    // countLeft keeps its counts by id alone.
    team.set_teamid(++lastId);
    team.set_soldiertype(soldierType);
    team.set_count(count);
}

/// Nothing where nobody leads the enemies, or the tables lack him.
std::optional<Challenger::Leader> findBoss(const CopyDataCfg& gate) {
    if (gate.getBossId() == 0) return std::nullopt;
    const BaseBoss* boss = rowsOf<BaseBoss>().find(gate.getBossId());
    // Kind 12 of grade 3 with star 4 is variant 1234. Without a boss the variant stays 0, and the
    // check below gives up whatever the hero lookup finds.
    const int variant = boss != nullptr ? boss->getHeroId() * 100 + boss->getGrade() * 10 + boss->getStar() : 0;
    const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(variant);
    if (boss == nullptr || hero == nullptr) {
        LOG_ERROR("Nobody leads the enemies at the gate %s: boss %d, hero %d", gate.getName(), gate.getBossId(),
                  variant);
        return std::nullopt;
    }
    // The growth is looked up for grade 1 and star 1, whatever the boss has: kind 12 asks for
    // 1211. Where there is none it is 1.
    return Challenger::Leader{variant,
                              boss->getLevel(),
                              getHeroGrowth(boss->getHeroId() * 100 + 11).value_or(1),
                              {{{hero->getInitSkill1(), boss->getSkillLv1()},
                                {hero->getInitSkill2(), boss->getSkillLv2()},
                                {hero->getInitSkill3(), boss->getSkillLv3()}}}};
}

}  // namespace

battleEnd makeGateBattle(const Challenger& challenger, const CopyDataCfg& gate) {
    battleEnd battle;
    int64_t lastId = 0;
    auto& player = *battle.add_roleinfo();
    player.set_rolename(challenger.name);
    player.set_racetype(challenger.house);
    for (const auto& [id, level] : challenger.techs) {
        auto& tech = *player.add_techinfo();
        tech.set_techid(id);
        tech.set_level(level);
    }
    TroopInfo& attackers = *player.add_troopinfo();
    attackers.set_battletype(static_cast<int>(BattleType::Occupy));
    // Goes before the enemies, so with three teams the player has ids 1 to 3 and the enemies go on
    // from 4.
    for (const auto& [soldierType, count] : challenger.teams) addTeam(attackers, lastId, soldierType, count);
    if (challenger.leader) addLeader(attackers, *challenger.leader);

    auto& enemy = *battle.add_roleinfo();
    enemy.set_racetype(static_cast<int>(RaceType::Sidrath));
    TroopInfo& defenders = *enemy.add_troopinfo();
    defenders.set_battletype(static_cast<int>(BattleType::Outside));
    if (const auto boss = findBoss(gate)) addLeader(defenders, *boss);
    addTeam(defenders, lastId, gate.getEnemyId(), gate.getEnemyCount());
    // A second kind of enemy, with getEnemySize as its soldier type and getTroopSize as its count;
    // type 0 means that there is none.
    if (gate.getEnemySize() != 0) addTeam(defenders, lastId, gate.getEnemySize(), gate.getTroopSize());
    return battle;
}

void decideGateBattle(battleEnd& battle, bool hasWon) {
    for (auto& role : *battle.mutable_roleinfo()) {
        for (TroopInfo& troop : *role.mutable_troopinfo()) {
            const bool attacks = isAttacker(static_cast<BattleType>(troop.battletype()));
            if (attacks && hasWon) troop.set_battletype(static_cast<int>(BattleType::OccupyWon));
            // Passes over the winning side: the attackers after a victory, the defenders after a
            // defeat. It compares the side read before the type was changed.
            if (attacks == hasWon) continue;
            // The losers get their whole count here, so a team of 50 has 50 in countex.
            for (auto& team : *troop.mutable_teaminfo()) team.set_countex(team.count());
        }
    }
}
