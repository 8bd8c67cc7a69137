/*
 * Shifts losses between the rounds of a battle or takes them back, and keeps each team's counts
 * joined from round to round.
 */
#include "replay/Tide.h"

#include <algorithm>
#include <map>
#include <ranges>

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
    // If 100 were to shrink to 60 next, 20 fall now: this round ends at 80, and the next goes from
    // 80 to 60.
    const int more = (next.countBefore - next.countAfter) / 2;
    now.countAfter -= more;
    next.countBefore -= more;
    return more;
}

void spareMen(std::vector<BattlePiece>& battle, size_t round, BattleSide side, int men) {
    std::map<int64_t, int> spared;
    for (BattlePiece& piece : battle | std::views::drop(round)) {
        ItemPiece& team = getTeam(piece, side);
        // What a team was spared is carried into its later rounds, or they would begin with too
        // few.
        int& ofTeam = spared[team.teamId];
        team.countBefore += ofTeam;
        team.countAfter += ofTeam;
        const int more = std::min(men, team.countBefore - team.countAfter);
        team.countAfter += more;
        ofTeam += more;
        men -= more;
    }
}
