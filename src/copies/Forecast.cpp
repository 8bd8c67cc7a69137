/*
 * Reckons before a fight how the player would fare. describeMyself() gathers what he brings along,
 * and makeGateBattle() sets that against a gate. foresee() looks closely at one gate, while
 * countFalling() runs through a row of them and hands its number to describeForecast().
 */
#include "copies/Forecast.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "base/Format.h"
#include "copies/Enemies.h"
#include "localdb/Texts.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/Records.h"
#include "model/battle/Foresight.h"
#include "model/city/Tech.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "model/shop/Wishes.h"
#include "protocol/VLProtocol.pb.h"

Challenger describeMyself(const Hero* hero, const std::vector<std::pair<int, int>>& teams) {
    Challenger me{.name = getMyRole()->getName(), .house = static_cast<int>(getMyHouse()), .teams = teams};
    for (const Ref<Tech>& tech : all<Tech>(&DataModel::getTechArray)) {
        // Those with status 0 are left out and don't count in the fight.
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

std::vector<Ref<CopyDataCfg>> getGates(int zone, int difficulty) {
    std::vector<Ref<CopyDataCfg>> gates = CopyDataCfg::createAll(zone, difficulty);
    // Gate 0 is the start, where nobody is fought, so entry 0 is the first real gate.
    std::erase_if(gates, [](const Ref<CopyDataCfg>& gate) { return gate->getGate() == 0; });
    return gates;
}

Forecast foresee(const Challenger& challenger, const CopyDataCfg& gate) {
    const battleEnd battle = makeGateBattle(challenger, gate);
    // Holds the teams of both sides by their ids. Each team of the battle needs its entry, since
    // at() throws without one.
    const std::map<int64_t, int> left = foreseeTeams(battle);
    Forecast forecast;
    int foes = 0;
    int withstand = 0;
    for (const auto& role : battle.roleinfo()) {
        // The first role is the player, known by its address; all others count as foes.
        const bool isOwn = &role == &battle.roleinfo(0);
        for (const auto& troop : role.troopinfo()) {
            for (const auto& team : troop.teaminfo()) {
                (isOwn ? forecast.sent : foes) += team.count();
                (isOwn ? forecast.back : withstand) += left.at(team.teamid());
            }
        }
    }
    // Whoever beats nearly all of them was nearly strong enough.
    constexpr float kWeakest = 0.1f;
    // If 50 of 200 foes withstand, the odds are 0.75. If all do, they are still 0.1, and if none
    // does, they stay just below 1, as the battle isn't won. The max() keeps a battle without foes
    // from dividing by 0.
    if (!foreseeVictory(battle))
        forecast.odds = std::clamp(1 - static_cast<float>(withstand) / static_cast<float>(std::max(foes, 1)), kWeakest,
                                   std::nextafter(1.0f, 0.0f));
    return forecast;
}

size_t countFalling(const std::vector<Ref<CopyDataCfg>>& gates, const Challenger& challenger) {
    const auto falls = [&](const Ref<CopyDataCfg>& gate) { return foreseeVictory(makeGateBattle(challenger, *gate)); };
    // Stops at the first gate that holds: if only the third of four does, the result is 2. Each
    // gate is tried with the same challenger, so losses aren't carried on.
    return static_cast<size_t>(std::ranges::find_if_not(gates, falls) - gates.begin());
}

std::string describeForecast(const std::vector<Ref<CopyDataCfg>>& gates, size_t falling) {
    // Has to come first, as falling is an index below; it covers an empty list, too.
    if (falling >= gates.size()) return TranslateUI(Text::AllGatesWillFall);
    const std::string boss = getBossName(*gates[falling]);
    return formatStr(TranslateUI(Text::TooStrongForYou), boss.empty() ? gates[falling]->getName() : boss);
}

int countTreasure(bool isFirstTime) {
    return isFirstTime ? kWishesOfTreasure * getMyWishAmount(Wish::Soul) : 0;
}
