#include "replay/Tide.h"

#include "replay/BattleField.h"

int hastenLosses(std::vector<BattlePiece>& battle, size_t round, BattleSide side) {
    if (round + 1 >= battle.size()) return 0;
    const auto get = [side](BattlePiece& piece) -> ItemPiece& {
        return side == BattleSide::Attack ? piece.attacker : piece.defender;
    };
    ItemPiece& now = get(battle[round]);
    ItemPiece& next = get(battle[round + 1]);
    // Others take their place.
    if (next.teamId != now.teamId || next.countBefore != now.countAfter) return 0;
    const int more = (next.countBefore - next.countAfter) / 2;
    now.countAfter -= more;
    next.countBefore -= more;
    return more;
}
