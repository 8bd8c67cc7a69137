/*
 * Sums up the population on one side of a report, and works out the traps that remain and the
 * scouts that are lost. The sums share one loop, which is told which battle types count and which
 * number to take from each team.
 */
#include "model/battle/ReportCounts.h"

#include <algorithm>

#include "model/battle/TroopX.h"
#include "protocol/VLProtocol.pb.h"

namespace {

template <class IsCounted, class GetCount>
int64_t sumPopulation(const TroopList& troops, IsCounted isCounted, GetCount getCount) {
    int64_t sum = 0;
    for (const Ref<TroopX>& troop : troops) {
        if (!isCounted(troop->getBattleType())) continue;
        // A team of 10 with population 3 adds 30.
        for (const TeamX& team : troop->getTeamArray()) sum += int64_t{team.getPopulation()} * getCount(team);
    }
    return sum;
}

bool isOnTheWay(BattleType type) {
    return type == BattleType::ToRob || type == BattleType::ToAttack || type == BattleType::ToOccupy;
}

bool hasFought(BattleType type, BattleSide side) {
    return side == BattleSide::Attack ? isAttacker(type) || type == BattleType::Scout : isDefender(type);
}

}  // namespace

int64_t getSoldierCountFromTroopXArr(const TroopList& troops, BattleSide side) {
    const auto isCounted = [side](BattleType type) {
        return hasFought(type, side) || (side == BattleSide::Defence && isOnTheWay(type));
    };
    return sumPopulation(troops, isCounted, [](const TeamX& team) { return team.getOriginCount(); });
}

int64_t getSoldierLostCountFromTroopXArr(const TroopList& troops, BattleSide side) {
    return sumPopulation(
        troops, [side](BattleType type) { return hasFought(type, side); },
        [](const TeamX& team) { return team.getResultCount(); });
}

int getTrapsLeft(const battleEnd_WallDefendInfo& walls) {
    // An odd trap is lost: of 10 traps with 5 gone off, 3 are taken away and 7 remain.
    return std::max(walls.trapcount() - (walls.trapcountex() + 1) / 2, 0);
}

int64_t getScoutSoldierByTroopType(const TroopList& troops, BattleSide side) {
    return sumPopulation(
        troops, [side](BattleType type) { return (type == BattleType::Scout) == (side == BattleSide::Attack); },
        [](const TeamX& team) { return SoldierKind{team.getSoldierType()}.isSpy() ? team.getOriginCount() : 0; });
}

int64_t getScoutLost(int64_t attackers, int64_t defenders) {
    const float ratio = static_cast<float>(attackers) / static_cast<float>(defenders);
    // Too few attackers are lost altogether, as 20 against 100.
    if (ratio < 0.3f) return attackers;
    // Also where nobody defends.
    if (!(ratio < 10)) return 0;
    // The share falls by 0.03 with each whole step of the ratio and applies to the smaller side.
    // 250 against 100 has ratio 2, so 0.24 of 100 makes 24. Passing through float rounds off tiny
    // errors that would otherwise be cut down to 23.
    const double share = 0.3 - static_cast<int>(ratio) * 0.03;
    return static_cast<int64_t>(static_cast<float>(static_cast<double>(std::min(attackers, defenders)) * share));
}
