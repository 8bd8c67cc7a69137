/*
 * Takes the wall's work out of a battle before it is shown: the rounds before the first fight
 * between men are cut off and their losses added up, and later rounds against ballistas are merged
 * into earlier ones. The battle is changed in place, unless no such fight is in it.
 */
#include "replay/WallStrike.h"

#include <algorithm>

#include "replay/BattleField.h"

namespace {

bool isAgainstBallistas(const BattlePiece& round) {
    return round.stage == BattleStage::Melee && !isManned(round.defender.soldierType);
}

/// Whoever has met the same team before has beaten it that far. Whether anybody has.
bool leaveToOthers(std::vector<BattlePiece>& battle, size_t round) {
    const ItemPiece& team = battle[round].attacker;
    for (size_t before = round; before-- > 0;) {
        ItemPiece& known = battle[before].attacker;
        if (known.teamId != team.teamId || isAgainstBallistas(battle[before])) continue;
        // If a team went from 100 to 80 and then lost 15 to ballistas, its earlier round now ends
        // at 65.
        known.countAfter = team.countAfter;
        known.powerAfter = team.powerAfter;
        known.flees = team.flees;
        return true;
    }
    return false;
}

}  // namespace

std::optional<WallStrike> takeWallStrike(std::vector<BattlePiece>& battle) {
    const auto isFight = [](const BattlePiece& round) {
        return round.stage == BattleStage::Melee && isManned(round.defender.soldierType);
    };
    const auto first = std::ranges::find_if(battle, isFight);
    if (first == battle.end()) return std::nullopt;
    WallStrike strike{.comers = battle.front().attacker};
    for (const BattlePiece& round : std::vector(battle.begin(), first))
        strike.fallen += round.attacker.countBefore - round.attacker.countAfter;
    battle.erase(battle.begin(), first);
    for (size_t round = 0; round < battle.size();) {
        if (isAgainstBallistas(battle[round])) strike.ballista = battle[round].defender.soldierType;
        if (isAgainstBallistas(battle[round]) && leaveToOthers(battle, round)) {
            // The next round has moved to this index, so it isn't raised. A round without an
            // earlier one of its team stays.
            battle.erase(battle.begin() + static_cast<std::ptrdiff_t>(round));
        } else {
            ++round;
        }
    }
    return strike.fallen > 0 || strike.ballista != 0 ? std::optional(strike) : std::nullopt;
}
