#include "replay/Tide.h"

#include <algorithm>

#include "replay/BattleField.h"

namespace {

ItemPiece& getTeam(BattlePiece& piece, BattleSide side) {
    return side == BattleSide::Attack ? piece.attacker : piece.defender;
}

}  // namespace

int hastenLosses(std::vector<BattlePiece>& battle, size_t round, BattleSide side) {
    if (round + 1 >= battle.size()) return 0;
    ItemPiece& now = getTeam(battle[round], side);
    ItemPiece& next = getTeam(battle[round + 1], side);
    // Others take their place.
    if (next.teamId != now.teamId || next.countBefore != now.countAfter) return 0;
    const int more = (next.countBefore - next.countAfter) / 2;
    now.countAfter -= more;
    next.countBefore -= more;
    return more;
}

void spareMen(std::vector<BattlePiece>& battle, size_t round, BattleSide side, int men) {
    int spared = 0;
    for (size_t i = round; i < battle.size(); ++i) {
        ItemPiece& team = getTeam(battle[i], side);
        if (i > round && team.teamId == getTeam(battle[i - 1], side).teamId) {
            team.countBefore += spared;
            team.countAfter += spared;
        }
        const int more = std::min(men - spared, team.countBefore - team.countAfter);
        team.countAfter += more;
        spared += more;
    }
}
