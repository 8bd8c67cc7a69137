/*
 * Scans the model's marches for the one that arrives first, then formats its leader and remaining
 * time or opens the fitting screen. One search serves both fights and peaceful errands, told apart
 * by the march's order. No result is kept between calls: each search compares the marches with the
 * server's clock anew. The returned pointer is borrowed from the model's array, so use it before
 * that march can be removed.
 */
#include "session/results/NextFight.h"

#include "base/BMClock.h"
#include "localdb/NodeMgr.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/PlaceNames.h"
#include "model/world/WildLand.h"
#include "protocol/VLProtocol.pb.h"
#include "session/results/TroopChanges.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"

namespace {

/// The first to arrive of those who come in peace, or of all others.
const Marching* findNext(bool inPeace, int64_t begun = 0) {
    const Marching* next = nullptr;
    for (const Ref<Marching>& march : DataModel::sharedInstance()->getMarchingArray()) {
        const ActionType order = march->getActionType();
        const bool isPeaceful = order == ActionType::Scout || order == ActionType::Garrison;
        // A positive limit reaches into the past: with begun at 5000, a march that arrived 3000 ms
        // ago still counts, one that arrived 5000 ms ago does not.
        if (march->getIsGoingHome() || isPeaceful != inPeace || march->getMillisEnd() <= getMillisServer() - begun)
            continue;
        // The comparison is strict, so of two marches with the same end the one earlier in the
        // array stays.
        if (next == nullptr || march->getMillisEnd() < next->getMillisEnd()) next = march.get();
    }
    return next;
}

/// Only lords have names of their own for where they live.
NodeType getPlaceType(int nodeId, std::string_view name) {
    for (const NodeType guest : {NodeType::RebelCamp, NodeType::WorldBoss})
        if (getPlaceName(nodeId, guest) == name) return guest;
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    // A node without a row, or whose name differs from the one its type would give, counts as a
    // city.
    return place != nullptr && getPlaceName(nodeId, place->nodeType) == name ? place->nodeType : NodeType::City;
}

/// His men have come to a place for which they will fight, and both armies wait there.
void showStandoff(int nodeId, std::string_view placeName) {
    getMapInfo_NodeInfo node;
    node.set_nodeid(nodeId);
    node.set_cityname(std::string(placeName));
    node.set_nodetype(static_cast<int>(getPlaceType(nodeId, placeName)));
    openScreen("BattleGroundInfoLayer", node);
}

}  // namespace

const Marching* findNextFight(int64_t begun) {
    return findNext(false, begun);
}

const Marching* findNextGuest() {
    return findNextFight() == nullptr ? findNext(true) : nullptr;
}

std::string countDownTo(const Marching* march) {
    if (march == nullptr) return "";
    const Ref<Troop> troop(TroopHelper::getTroopById(march->getTroopId()));
    const Hero* leader = troop != nullptr ? HeroHelper::getHeroById(troop->getHeroId()) : nullptr;
    // The name is left out when the troop or its hero isn't found, and the time stands alone.
    const std::string name = leader != nullptr ? getHeroName(leader->getNewId()) + " " : "";
    return name + formatTimeLeft((MarchHelper::getMoment(*march) - getMillisServer()) / 1000);
}

std::string countDownToFight() {
    return countDownTo(findNextFight());
}

void showNextFight() {
    const Marching* next = findNextFight();
    if (next == nullptr) return;
    // A battle in the wild land around the city shows the troop instead of the standoff.
    const bool isSiege = next->getIsBattling() && !isAroundCity(next->getLandId());
    isSiege ? showStandoff(getLastNode(*next), next->getDestNodeName())
            : void(showTroop(Ref<Troop>(TroopHelper::getTroopById(next->getTroopId()))));
}
