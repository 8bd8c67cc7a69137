/*
 * Finds who should fight for a wonder and how many men he lacks, by foreseeing the fight against
 * its guards. The one who would go anyway is tried before others, and whoever is named for the
 * place isn't replaced. Where the guards aren't known nothing can be foreseen: the counts are 0
 * then, and the choice rests on who would go.
 */
#include "uikit/maps/WonderTaker.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "base/NodeId.h"
#include "base/ToInt.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchPlan.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/NewTroop.h"
#include "uikit/maps/Opponent.h"
#include "uikit/maps/WonderGate.h"

namespace {

// Up to the next full 50, so 120 men become 150, while 150 stay as they are.
int roundUp(float men) {
    constexpr float kRound = 50;
    return toInt(kRound * std::ceil(men / kRound));
}

}  // namespace

WonderTaker findWonderTaker(const scoutEnd& guards, const Ref<Troop>& goer) {
    const Opponent foe(guards, ActionType::Occupy);
    // Null and empty troops are sorted out first, so the searches below can hand over whatever
    // they find.
    const auto wins = [&foe](const Ref<Troop>& troop) {
        return troop != nullptr && troop->getType() == TroopType::Formed && !troop->getTeamArray().empty() &&
               foe.foresee(*troop, getTakenAlong()).isWon();
    };
    if (wins(goer)) return {goer};
    const auto& troops = getMyCity()->getTroopArray();
    // Whoever is at rest can leave at once, so he comes before a troop that must still be formed.
    const auto ready =
        std::ranges::find_if(troops, [&](const Ref<Troop>& troop) { return isAtRest(*troop) && wins(troop); });
    if (ready != troops.end()) return {*ready};
    if (const Ref<Troop> next = findNewTroop(); wins(next)) return {next, true};
    // Last of all those who are busy count too: what is left here has to be waited for.
    const auto other = std::ranges::find_if(troops, wins);
    return {other != troops.end() ? *other : nullptr};
}

WonderTaker findWonderTaker(int village, const Ref<Troop>& goer) {
    const Ref<BaseWonderLoc> wonder = findNearestWonder(village);
    const getMapInfo_NodeInfo* place = wonder != nullptr ? findSeenPlace(getNodeId(*wonder)) : nullptr;
    // Seen, but held by the player's side or with no gate open to it: the empty answer looks to
    // callers just like a fight that nobody would win.
    if (place != nullptr && findWonderToTake(village) == 0) return {};
    if (const std::optional<scoutEnd> guards = place != nullptr ? findGuards(*place) : std::nullopt)
        return findWonderTaker(*guards, goer);
    // Against strangers the most go.
    return goer != nullptr && areStrongerAtHome(*goer) ? WonderTaker{findNewTroop(), true} : WonderTaker{goer};
}

Ref<Troop> findWonderFighter(const getMapInfo_NodeInfo& wonder) {
    // Whoever is away comes along with the city.
    if (!isSameLandNodeID(getNodeIdOfMyCity(), wonder.nodeid())) return getStrongestOfAll();
    const Ref<Troop> goer = findGoer({.node = wonder, .action = ActionType::Occupy});
    const std::optional<scoutEnd> guards = findGuards(wonder);
    // Whoever is named for it stays, even if he would lose and another would win.
    if (!guards || (goer != nullptr && goer == findChosen(wonder.nodeid()))) return goer;
    const Ref<Troop> taker = findWonderTaker(*guards, goer).troop;
    return taker != nullptr ? taker : goer;
}

int countMissingMen(const Troop& fighter, const getMapInfo_NodeInfo& wonder) {
    // Some are lost on the way there.
    constexpr float kBarely = 0.85f;
    // He is brought to odds of 1.25, not just to an even fight.
    constexpr float kReserve = 1.25f;
    const std::optional<scoutEnd> guards = findGuards(wonder);
    if (!guards) return 0;
    const Forecast fight = foresee(fighter, *guards, ActionType::Occupy, getTakenAlong());
    if (fight.isWon() && fight.getLoss() < kBarely) return 0;
    // With 1000 men sent at odds of 0.8 it is 1000 * (1.25 / 0.8 - 1) = 562.5, which becomes 600.
    return roundUp(static_cast<float>(fight.sent) * (kReserve / fight.odds - 1));
}

int countMenAgainstLosses(const Troop& fighter, const getMapInfo_NodeInfo& wonder) {
    // New ones can do less than those whom they follow.
    constexpr float kRecruits = 1.8f;
    const std::optional<scoutEnd> guards = findGuards(wonder);
    if (!guards) return 0;
    const Forecast fight = foresee(fighter, *guards, ActionType::Occupy, getTakenAlong());
    if (fight.isGood()) return 0;
    const auto square = [](float part) { return part * part; };
    // Strength counts by the square of numbers: a side that keeps the part k of its men has met a
    // foe worth 1 - k * k of its own square. The root tells how many times as many men bring the
    // loss down to kFairLoss. If that were 0.2, a loss of 0.5 would give the root of 0.75 / 0.36,
    // about 1.44, and for 1000 men 1.8 * 443, rounded up to 800.
    const float stronger = std::sqrt((1 - square(1 - fight.getLoss())) / (1 - square(1 - kFairLoss)));
    return roundUp(kRecruits * static_cast<float>(fight.sent) * (stronger - 1));
}

bool needsMoreMen(const Ref<Troop>& fighter, const getMapInfo_NodeInfo& wonder) {
    const std::optional<scoutEnd> guards = fighter != nullptr ? findGuards(wonder) : std::nullopt;
    if (!guards) return false;
    // The search covers all troops, so more men are needed only where no other could win instead.
    return fighter != findChosen(wonder.nodeid()) && findWonderTaker(*guards, fighter).troop == nullptr;
}
