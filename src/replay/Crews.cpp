#include "replay/Crews.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "replay/BattleField.h"

namespace {

/// As most of a side's men; 0 where there are none.
int findCrew(const std::vector<BattlePiece>& battle, BattleSide side) {
    ItemSimple largest;
    for (const BattlePiece& piece : battle) {
        const ItemPiece& team = getSide(piece, side);
        if (isManned(team.soldierType) && team.countBefore > largest.count)
            largest = {team.soldierType, team.countBefore};
    }
    return largest.soldierType;
}

void join(ItemPiece& team, int crew, bool fights) {
    std::vector<ItemSimple> items = team.items.getItems();
    const auto isEngine = [](const ItemSimple& one) { return SoldierKind{one.soldierType}.isSiege(); };
    const bool serves = fights && SoldierKind{team.soldierType}.isSiege();
    if (!serves && std::ranges::none_of(items, isEngine)) return;
    std::optional<ItemSimple> fighter;
    if (team.items.startsWithFighter()) {
        fighter = {serves ? crew : team.soldierType, items.front().count};
        items.erase(items.begin());
    }
    for (ItemSimple& one : items) {
        if (isEngine(one)) one.soldierType = crew;
    }
    if (serves) team.soldierType = crew;
    team.items = LineUp(std::move(items)).with(fighter);
}

}  // namespace

void joinCrews(std::vector<BattlePiece>& battle) {
    const int attackers = findCrew(battle, BattleSide::Attack);
    const int defenders = findCrew(battle, BattleSide::Defence);
    for (BattlePiece& piece : battle) {
        const bool isMelee = piece.stage == BattleStage::Melee;
        if (attackers != 0) join(piece.attacker, attackers, isMelee);
        if (defenders != 0) join(piece.defender, defenders, isMelee);
    }
}
