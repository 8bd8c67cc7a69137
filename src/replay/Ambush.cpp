/*
 * Works out from the rounds of a battle who leads whom and when a new leader turns up. Some
 * functions only read the rounds, and others rewrite them before they are shown: they cut the
 * queues of those who wait, or put a hero at the head of the defenders. A leader counts as new
 * when the same hero led none of the earlier rounds on his side, so anything that changes heroes
 * also changes which arrivals are found.
 */
#include "replay/Ambush.h"

#include <algorithm>
#include <set>
#include <span>

#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "uikit/SortOrders.h"
#include "uikit/people/Guards.h"

namespace {

/// The last ones who wait aren't there yet.
void hideLast(ItemPiece& team, size_t hidden) {
    std::vector<ItemSimple> waiting = getWaiting(team);
    // The cut is limited to those who wait, as the size is unsigned and would wrap round below
    // zero.
    waiting.resize(waiting.size() - std::min(hidden, waiting.size()));
    std::optional<ItemSimple> fighter;
    if (team.items.startsWithFighter()) fighter = team.items.getItems().front();
    team.items = LineUp(std::move(waiting)).with(fighter);
}

/// Whether a leader comes in this round.
bool bringsLeader(const std::vector<BattlePiece>& battle, size_t round, BattleSide side) {
    const auto& leader = getSide(battle[round], side).hero;
    const auto isLedByHim = [&](const BattlePiece& piece) { return getSide(piece, side).hero == leader; };
    // Whoever leads the first round has been there from the start, so round 0 never counts as an
    // arrival.
    return round > 0 && leader != nullptr && std::ranges::none_of(std::span(battle).first(round), isLedByHim);
}

/// The friends of a lord fight beside him from the start.
bool bringsRebels(const std::vector<BattlePiece>& battle, size_t round, BattleSide side) {
    return getSide(battle[round], side).roleName.empty() && bringsLeader(battle, round, side);
}

}  // namespace

std::optional<Arrival> findArrival(const std::vector<BattlePiece>& battle, size_t round, bool areTheyApart) {
    for (const BattleSide side : kBothSides) {
        if (!(areTheyApart ? bringsLeader : bringsRebels)(battle, round, side)) continue;
        const ItemPiece& first = getSide(battle[round], side);
        std::set<int64_t> teams{first.teamId};
        int64_t others = 0;
        for (const BattlePiece& piece : std::span(battle).subspan(round)) {
            const ItemPiece& team = getSide(piece, side);
            // A team may fight several rounds. The set lets it count once, with its strength in
            // the first of them; the first team is in it beforehand, so it isn't added to the
            // others.
            if (team.hero == first.hero && teams.insert(team.teamId).second) others += team.countBefore;
        }
        const int64_t all = first.countBefore + others;
        if (!areTheyApart || others == 0) return Arrival{side, std::to_string(all), all};
        return Arrival{side, formatStr("%d + %d", first.countBefore, others), all};
    }
    return std::nullopt;
}

void hideAmbushes(std::vector<BattlePiece>& battle) {
    for (const BattleSide side : kBothSides) {
        // Goes from the last round back to round 1, so that a later group is already cut from the
        // queue when an earlier one is counted. Forwards, the later group would be hidden twice,
        // and men who were there from the start would vanish with it.
        for (size_t round = battle.size(); round-- > 1;) {
            if (!bringsRebels(battle, round, side)) continue;
            // The one is the newcomer who fights in this round; the rest still wait behind him.
            const size_t hidden = 1 + getWaiting(getSide(battle[round], side)).size();
            for (size_t before = 0; before < round; ++before)
                hideLast(side == BattleSide::Attack ? battle[before].attacker : battle[before].defender, hidden);
        }
    }
}

void bringLeader(std::vector<BattlePiece>& battle) {
    if (battle.empty()) return;
    const ItemPiece last = battle.back().defender;
    if (last.hero == nullptr || last.isRoused) return;
    for (BattlePiece& piece : battle) {
        if (piece.defender.hero == nullptr && isManned(piece.defender.soldierType)) piece.defender.hero = last.hero;
    }
}

void leadGuards(std::vector<BattlePiece>& battle) {
    std::vector<Ref<Hero>> heroes = DataModel::sharedInstance()->getHeroArray();
    // A hero without a group has no troop to look up and counts as being at home.
    std::erase_if(heroes, [](const Ref<Hero>& hero) {
        const Ref<Troop> troop = hero->getIsGroup() ? getTroopOf(*hero) : nullptr;
        return troop != nullptr && (troop->getStatus() == TroopStatus::Marching || !TroopHelper::isTroopAtHome(*troop));
    });
    if (heroes.empty()) return;
    const Ref<Hero> strongest = *std::ranges::min_element(heroes, strongerLess);
    const auto leader = HeroX::create();
    leader->setBaseHeroId(strongest->getNewId());
    leader->setLevel(strongest->getLevel());
    for (BattlePiece& piece : battle) {
        // Replaces whatever leader a piece had, where bringLeader fills only empty places. One
        // hero object is shared by these rounds, so comparing heroes finds no change of leader
        // among them.
        if (isManned(piece.defender.soldierType)) piece.defender.hero = leader;
    }
}
