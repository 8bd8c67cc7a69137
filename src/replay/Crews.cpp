/*
 * Replaces siege engines in the teams of a battle by men and changes the pieces in place. Both
 * teams of a piece are treated alike, and its stage decides whether a team's own type changes too.
 */
#include "replay/Crews.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "replay/BattleField.h"

namespace {

/// An axeman of his house.
int getCrew(int engine) {
    constexpr int kAxeman = 50;
    // The division keeps the thousands: 3070 becomes 3050.
    return engine / 1000 * 1000 + kAxeman;
}

void join(ItemPiece& team, bool fights) {
    const auto isEngine = [](const ItemSimple& one) { return SoldierKind{one.soldierType}.isSiege(); };
    const bool serves = fights && SoldierKind{team.soldierType}.isSiege();
    std::vector<ItemSimple> items = team.items.getItems();
    if (!serves && std::ranges::none_of(items, isEngine)) return;
    if (serves) team.soldierType = getCrew(team.soldierType);
    // The head of the line-up is set aside with the team's own type. So outside a melee an engine
    // there stays one, while engines farther back become men at any stage.
    std::optional<ItemSimple> fighter;
    if (team.items.startsWithFighter()) {
        fighter = {team.soldierType, items.front().count};
        items.erase(items.begin());
    }
    for (ItemSimple& one : items) {
        if (isEngine(one)) one.soldierType = getCrew(one.soldierType);
    }
    team.items = LineUp(std::move(items)).with(fighter);
}

}  // namespace

void joinCrews(std::vector<BattlePiece>& battle) {
    for (BattlePiece& piece : battle) {
        const bool isMelee = piece.stage == BattleStage::Melee;
        join(piece.attacker, isMelee);
        join(piece.defender, isMelee);
    }
}
