#include "copies/Forecast.h"

#include <algorithm>
#include <map>

#include "base/Format.h"
#include "copies/Enemies.h"
#include "localdb/Texts.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/Records.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/city/Tech.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "protocol/VLProtocol.pb.h"

Challenger describeMyself(const Hero* hero, const std::vector<std::pair<int, int>>& teams) {
    Challenger me{.name = getMyRole()->getName(), .house = static_cast<int>(getMyHouse()), .teams = teams};
    for (const Ref<Tech>& tech : all<Tech>(&DataModel::getTechArray)) {
        if (tech->getTechStatus() != 0) me.techs.emplace_back(tech->getTechId(), tech->getTechLevel());
    }
    if (hero != nullptr) {
        me.leader = {hero->getNewId(),
                     hero->getLevel(),
                     hero->getInitialGrowth(),
                     {{{hero->getSkillId1(), hero->getSkillLv1()},
                       {hero->getSkillId2(), hero->getSkillLv2()},
                       {hero->getSkillId3(), hero->getSkillLv3()}}}};
    }
    return me;
}

bool canTake(const CopyDataCfg& gate, const Challenger& challenger) {
    const battleEnd battle = makeGateBattle(challenger, gate);
    // By their teams.
    std::map<int64_t, int> left;
    for (const BattlePiece& piece : getBattlePieces(nullptr, battle)) {
        for (const ItemPiece* side : {&piece.attacker, &piece.defender}) left[side->teamId] = side->countAfter;
    }
    int64_t attackers = 0;
    int64_t defenders = 0;
    for (const auto& role : battle.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            int64_t& side = isAttacker(static_cast<BattleType>(troop.battletype())) ? attackers : defenders;
            for (const auto& team : troop.teaminfo())
                side += left.contains(team.teamid()) ? left[team.teamid()] : team.count();
        }
    }
    return attackers > 0 && defenders == 0;
}

size_t findHolding(const std::vector<Ref<CopyDataCfg>>& gates, const Challenger& challenger) {
    size_t place = std::min<size_t>(1, gates.size());
    while (place < gates.size() && canTake(*gates[place], challenger)) ++place;
    return place;
}

std::string describeForecast(const std::vector<Ref<CopyDataCfg>>& gates, size_t holding) {
    if (holding >= gates.size()) return TranslateUI(Text::AllGatesWillFall);
    const std::string boss = getBossName(*gates[holding]);
    return formatStr(TranslateUI(Text::TooStrongForYou), boss.empty() ? gates[holding]->getName() : boss);
}
