#include "replay/Ambush.h"

#include <algorithm>

namespace {

/// The last ones who wait aren't there yet.
void hideLast(ItemPiece& team, size_t hidden) {
    std::vector<ItemSimple> waiting = getWaiting(team);
    waiting.resize(waiting.size() - std::min(hidden, waiting.size()));
    std::optional<ItemSimple> fighter;
    if (team.items.startsWithFighter()) fighter = team.items.getItems().front();
    team.items = LineUp(std::move(waiting)).with(fighter);
}

}  // namespace

bool bringsLeader(const std::vector<BattlePiece>& battle, size_t round, BattleSide side) {
    const auto& leader = getSide(battle[round], side).hero;
    const auto isLedByHim = [&](const BattlePiece& piece) { return getSide(piece, side).hero == leader; };
    return round > 0 && leader != nullptr &&
           std::none_of(battle.begin(), battle.begin() + static_cast<std::ptrdiff_t>(round), isLedByHim);
}

void hideAmbushes(std::vector<BattlePiece>& battle) {
    for (const BattleSide side : kBothSides) {
        for (size_t round = battle.size(); round-- > 1;) {
            if (!bringsLeader(battle, round, side)) continue;
            const size_t hidden = 1 + getWaiting(getSide(battle[round], side)).size();
            for (size_t before = 0; before < round; ++before)
                hideLast(side == BattleSide::Attack ? battle[before].attacker : battle[before].defender, hidden);
        }
    }
}
