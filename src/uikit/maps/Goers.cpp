/*
 * Decides which troop to offer for a goal, and lets the player go on to the choice of troops. One
 * he has picked for the same node comes first if it can still go; otherwise forecasts of the fight
 * decide between the strongest troop and the others. The last choice is shared through
 * lastChoice(): chooseGoer() writes it, and findChosen() reads it for both findGoer() functions.
 */
#include "uikit/maps/Goers.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "base/Lifetime.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchPlan.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildNode.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Opponent.h"
#include "uikit/maps/Sending.h"

namespace {

struct Choice {
    int nodeId = 0;
    int64_t troop = 0;
};
// There is one choice at a time: choosing for another node makes findChosen() return null for the
// earlier one.
Choice& lastChoice() {
    static Choice& choice = ofSession<Choice>();
    return choice;
}

// findGoer() relies on this order when its own comparison ends in a tie.
std::vector<Ref<Troop>> collectFit(const MarchPlan& plan) {
    const auto isFit = [&plan](const Troop& troop) {
        return canMarch(troop, plan) && !troop.getTeamArray().empty() && !TroopHelper::isTroopAllSpy(troop);
    };
    auto fit = collect(getMyCity()->getTroopArray(), isFit);
    std::ranges::stable_sort(fit, attTroopLess);
    return fit;
}

/// Whoever could fight around the city now, the strongest first.
std::vector<Ref<Troop>> collectAtHome() {
    auto ready = collect(getMyCity()->getTroopArray(), [](const Troop& troop) {
        return troop.getType() == TroopType::Formed && canSetOut(troop) && !troop.getTeamArray().empty() &&
               !TroopHelper::isTroopAllSpy(troop);
    });
    std::ranges::stable_sort(ready, attTroopLess);
    return ready;
}

}  // namespace

Ref<Troop> findChosen(int nodeId) {
    return lastChoice().nodeId == nodeId ? Ref<Troop>(TroopHelper::getTroopById(lastChoice().troop)) : nullptr;
}

Ref<Troop> findGoer(const MarchPlan& plan) {
    if (Ref<Troop> chosen = findChosen(plan.node.nodeid()); chosen != nullptr && canMarch(*chosen, plan)) return chosen;
    Ref<Troop> best = getStrongestTroop();
    if (best == nullptr) return best;
    const std::optional<scoutEnd> guards = findGuards(plan.node);
    // Without known guards nobody counts as losing.
    const auto loses = [&](const Troop& troop) {
        return guards && !Opponent(*guards, plan.action).foresee(troop, getTakenAlong(plan.node.nodeid())).isWon();
    };
    const bool isReady = canMarch(*best, plan) && !isLastThere(*best);
    if (isReady && !loses(*best)) return best;
    const auto ready = collectFit(plan);
    // false sorts before true, so winners come first, and among them those who weren't the last
    // ones there. Of (true, false), (false, true) and (false, false) the third is taken; equal
    // pairs leave the earlier troop.
    const auto found = std::ranges::min_element(
        ready, {}, [&loses](const Ref<Troop>& troop) { return std::pair(loses(*troop), isLastThere(*troop)); });
    if (found != ready.end() && !loses(**found)) return *found;
    // Rather than lose, he waits until the best one is back. Should that one lose, too, it still comes closest.
    Ref<Troop> awaited = getStrongestOfAll();
    // The result may thus be a troop that isn't back yet, which callers have to allow for.
    if (awaited != nullptr && !isAtRest(*awaited)) return awaited;
    // By now every fit troop loses, or there is none. The best one is still the answer if it is
    // ready, isn't free or has nobody to replace it.
    return isReady || !isFree(*best, plan) || found == ready.end() ? best : *found;
}

Ref<Troop> findGoer(const WildNode& wild) {
    Ref<Troop> chosen = findChosen(wild.getNodeId());
    return chosen != nullptr && canSetOut(*chosen) ? chosen : findBestGoer(wild);
}

Ref<Troop> findBestGoer(const WildNode& wild) {
    Ref<Troop> best = getStrongestTroop();
    if (best == nullptr) return best;
    const auto foreseeFor = [&](const Troop& troop) { return foresee(troop, wild, getTakenAlong(wild.getNodeId())); };
    const auto ready = collectAtHome();
    if (!canSetOut(*best)) {
        // Others fight in its place if they win, or if nobody can wait for it, as it stays elsewhere.
        const bool isAwaited = findReturn(*best).resting == 0;
        // The front is the strongest that is ready. It goes if the best one isn't awaited, or if
        // it wins anyway; otherwise the best one is returned although it can't set out yet.
        const bool isReplaced = !ready.empty() && (!isAwaited || foreseeFor(*ready.front()).isWon());
        return isReplaced ? ready.front() : best;
    }
    const Forecast first = foreseeFor(*best);
    // Nobody needs to do better.
    if (first.isGood() && first.getLoss() < kEasyLoss) return best;
    // Only a higher strength takes over, so a tie leaves the earlier one. A troop without a hero
    // counts as 0.
    float most = first.getStrength();
    for (const Ref<Troop>& troop : ready) {
        const float worth = troop->getHeroId() != 0 ? foreseeFor(*troop).getStrength() : 0;
        if (worth <= most) continue;
        most = worth;
        best = troop;
    }
    return best;
}

std::vector<Ref<Troop>> findGoers(const MarchPlan& plan) {
    auto led = collectFit(plan);
    std::erase_if(led, [](const Ref<Troop>& troop) { return troop->getHeroId() == 0; });
    return led;
}

void chooseGoer(int nodeId, const Troop& troop) {
    lastChoice() = {nodeId, troop.getId()};
}

void prepareFight(const Troop& troop, const MarchPlan& plan, Node* card) {
    // Stored before the question, so the choice stands whatever he answers. The callback holds its
    // own copy of the plan, because it may run after this function has returned.
    chooseGoer(plan.node.nodeid(), troop);
    askToEndProtection({card, [plan, card] { openScreen("SelectTroopLayer", plan, {.in = card, .covers = true}); }});
}
