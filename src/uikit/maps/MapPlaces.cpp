/*
 * Turns nodes into cells and cells into positions, and finds out from where the player can enter a
 * wonder. Node ids are taken apart with resolve() and put together with combine(). The questions
 * about wonders come down to canEnterWonder(): findOwnPlaceBy() puts it to the player's troops,
 * findVillageBy() to the villages around, and findRouteObstacle() picks the text for a refusal.
 * Nothing is kept between calls, so an answer holds only until troops or seen places change.
 */
#include "uikit/maps/MapPlaces.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"

namespace {

constexpr int kSmallWonder = 3;
constexpr int kMiddleWonder = 4;
constexpr int kWildLand = 11;
constexpr ActionType kGarrison{1};
constexpr ActionType kOccupation{4};
constexpr float kLongestWayToWonder = 5;

/// Below 0 it only cuts.
float round(float value) {
    // So -0.7 becomes 0, while 2.5 becomes 3.
    return value < 0 ? std::trunc(value) : std::floor(value + 0.5f);
}

/// Whether another lord lives there or holds it, as far as the player has seen.
bool isHeldByOthers(int nodeId) {
    const getMapInfo_NodeInfo* seen = findSeenPlace(nodeId);
    // A place the player hasn't seen counts as free.
    if (seen == nullptr || isHeldByPlayer(*seen)) return false;
    return NodeType{seen->nodetype()} == NodeType::City || !seen->occupyname().empty();
}

}  // namespace

Point getCell(int nodeId) {
    const NodePlace place = resolve(nodeId);
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

Point getCoordFromPosiEx(Point position, float factor) {
    // Rows count downwards from 240 while positions grow upwards: with a factor of 1, (250, 1000)
    // gives 2.5 and 230, which is the cell (3, 230).
    return {round(position.x * factor / 100), round(240 - position.y * factor / 100)};
}

Point getPosiFromCoordWild(Point coord, float factor) {
    // Here the rows are turned over at 20: with a factor of 1 the cell (3, 4) lies at (150, 800).
    return {coord.x * 50 / factor, (20 - coord.y) * 50 / factor};
}

std::string getViewIds(Point centre) {
    const Rect view{std::trunc(centre.x - 4), std::trunc(centre.y - 6), 8, 12};
    std::set<int> nodes;
    const auto add = [&](int nodeId) {
        const NodePlace place = resolve(nodeId);
        // Only x and y are held against the view; the id is built with the land that is shown. The
        // set names a node once even if a city and several troops share it.
        if (view.contains(getCell(nodeId))) nodes.insert(combine(ShownLand::sm_eLandType, place.x, place.y));
    };
    for (const Ref<City>& city : DataModel::sharedInstance()->getCityArray()) {
        add(city->getNodeId());
        for (const Ref<Troop>& troop : city->getTroopArray()) {
            if (troop->getType() == TroopType::Formed || troop->getStatus() == TroopStatus::Marching) {
                add(troop->getNodeId());
            }
        }
    }
    return fmt::format("{}", fmt::join(nodes, ":"));
}

bool canEnterWonder(int fromNode, int wonderNode) {
    const NodePlace from = resolve(fromNode);
    // The reach is a circle: 3 and 4 cells off is exactly 5 and still enough, 4 and 4 is about
    // 5.66 and too far.
    return isSameLandNodeID(fromNode, wonderNode) && NodeMgr::sharedInstance().canAttackWonder(from.x, from.y) &&
           (getCell(wonderNode) - getCell(fromNode)).length() <= kLongestWayToWonder;
}

int findOwnPlaceBy(int wonderNode) {
    const auto& troops = getMyCity()->getTroopArray();
    const auto found = std::ranges::find_if(troops, [wonderNode](const Ref<Troop>& troop) {
        // Whoever still fights for a village doesn't have it yet.
        const bool fightsForIt = troop->getStatus() == TroopStatus::Battling && troop->getNodeId() != wonderNode;
        return troop->getType() == TroopType::Formed && !fightsForIt && canEnterWonder(troop->getNodeId(), wonderNode);
    });
    return found != troops.end() ? (*found)->getNodeId() : 0;
}

bool isAnybodyBy(int wonderNode) {
    return findOwnPlaceBy(wonderNode) != 0;
}

int findVillageBy(int wonderNode) {
    const NodePlace wonder = resolve(wonderNode);
    // Pairs compare their first halves first, and false is less than true. So a free village 9
    // cells from home beats a held one 2 cells from it.
    const auto rate = [home = getCell(getNodeIdOfMyCity())](int nodeId) {
        return std::pair(isHeldByOthers(nodeId), (getCell(nodeId) - home).length());
    };
    constexpr int kReach = static_cast<int>(kLongestWayToWonder);
    int best = 0;
    // The square of 11 by 11 cells is only the rough search; canEnterWonder() drops its corners,
    // which lie farther than 5.
    for (int x = wonder.x - kReach; x <= wonder.x + kReach; ++x) {
        for (int y = wonder.y - kReach; y <= wonder.y + kReach; ++y) {
            const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(x, y);
            const int nodeId = combine(wonder.land, x, y);
            if (place == nullptr || place->nodeType != NodeType::Village || !canEnterWonder(nodeId, wonderNode))
                continue;
            // Of two equal villages the one found first stays, since only a smaller rating
            // replaces it.
            if (best == 0 || rate(nodeId) < rate(best)) best = nodeId;
        }
    }
    return best;
}

Text findRouteObstacle(int targetType, ActionType action, int fromNode, int targetNode) {
    // This comes before the question of the land, so wild land is never refused for lying on
    // another one.
    if (targetType == kWildLand) return Text::None;
    if (!isSameLandNodeID(fromNode, targetNode)) return Text::CantCrossToOtherLand;
    const bool isWonder = targetType == kSmallWonder || targetType == kMiddleWonder;
    const bool stays = action == kGarrison || action == kOccupation;
    return !isWonder || !stays || canEnterWonder(fromNode, targetNode) ? Text::None : Text::OccupyVillageByWonder;
}
