/*
 * Tells what a visitor meets at a node: findGoal tries wild land, a lord's city, the world boss
 * and then the places of the map, and the first that fits is the goal. Strengths are worked out
 * from the node number and the visitor, so two lords may find the same place guarded differently.
 * A goal points into the data of the lords and holds only as long as those entries do. Its guards
 * are made when getGuards or getPosts is called, with new ids each time.
 */
#include "sandbox/world/Goal.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTrial.h"
#include "model/ModelTypes.h"
#include "model/shop/Bounty.h"
#include "model/world/MarchTime.h"
#include "model/world/PlaceNames.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "model/world/Wonders.h"
#include "model/world/WorldBoss.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// One village of so many has fallen to rebels. None is near a wonder: whoever wins a village there can go on to it.
bool isRebels(const StaticNode& node, int nodeId) {
    // The choice rests on the node number alone, so it is the same at each visit: village 45 may
    // be a camp, village 46 can't be. Distance is the larger of the two differences: 8 cells
    // across and 3 down is 8 and still too near, 9 is far enough.
    constexpr int kVillagesForACamp = 9;
    constexpr int kNear = 8;
    if (node.nodeType != NodeType::Village || nodeId % kVillagesForACamp != 0) return false;
    const Ref<BaseWonderLoc> wonder = findNearestWonder(nodeId);
    const NodePlace cell = resolve(nodeId);
    return wonder == nullptr ||
           std::max(std::abs(wonder->getThirdX() - cell.x), std::abs(wonder->getThirdY() - cell.y)) > kNear;
}

TeamInfo makeTeam(World& world, int soldierType, int quantity) {
    TeamInfo team;
    team.set_id(world.makeId());
    team.set_soldiertype(soldierType);
    team.set_quantity(quantity);
    return team;
}

/// All lords of the realm fight the world boss, each with a part of his army that is worth the lord: so many of each
/// kind. The years double it.
int countBossSoldiers(const Lord& visitor, int day) {
    // With a town hall of level 10 the first number is 50. A boss count of 3,000,000 adds half of
    // it, so 75 come of each kind, and 6,000,000 makes it 100. The division is done in doubles, as
    // whole numbers would add nothing before the full 6,000,000.
    constexpr double kDoubled = 6'000'000;
    constexpr int kForEachLevel = 5;
    const int first = kForEachLevel * visitor.getLevel(iTYPE_TOWN_HALL);
    return first + static_cast<int>(first * (WorldBoss::getSoldierCount(day) / kDoubled));
}

/// A wonder is a prize for an army: its holders know who may come, and guard it with what his best troop has to fear.
int getWonderLevel(const Lord& visitor, int nodeId) {
    // The factor runs from 7 to 13 by node. Node 10 has 7 + 3 = 10, which for a standing of 2
    // makes 10 * 4 = 40. The square lets wonders grow faster than the visitor's standing.
    const int standing = getStanding(visitor.getLevel(iTYPE_TOWN_HALL));
    return (7 + nodeId % 7) * standing * standing;
}

/// Lord Varn has more men than whoever comes first, and more again wherever he flees to.
int getVarnsStrength(const World& world, const Lord& visitor) {
    // After two losses a visitor with a standing of 3 meets (16 + 2) * 9 = 162, or the member
    // number in his wonder info if that is larger.
    constexpr int kAtFirst = 16;
    const int standing = getStanding(visitor.getLevel(iTYPE_TOWN_HALL));
    return std::max((kAtFirst + countVarnsLosses(world)) * standing * standing,
                    visitor.state.getwonderinfo().membernum());
}

/// Some hundred men guard a place, the same each time; a village has fewer the nearer it lies to a lord who has only
/// just begun.
int getPlaceLevel(const Lord& visitor, int nodeId, NodeType type) {
    if (type == NodeType::SmallWonder || type == NodeType::MiddleWonder) return getWonderLevel(visitor, nodeId);
    // Camps have 10, 20 or 30, other places 10 to 40 in steps of 5: village 12 has 10 + 5 * 5 =
    // 35. For villages and camps this is only the upper bound, and getLevelNear may lower it.
    const int usual = type == NodeType::RebelCamp ? 10 * (1 + nodeId % 3) : 10 + 5 * (nodeId % 7);
    const bool isSmall = type == NodeType::Village || type == NodeType::RebelCamp;
    return isSmall ? std::min(usual, getLevelNear(visitor, nodeId)) : usual;
}

Goal describePlace(const Lord& visitor, int nodeId, NodeType type) {
    return {.nodeId = nodeId,
            .type = type,
            .name = getPlaceName(nodeId, type),
            .level = getPlaceLevel(visitor, nodeId, type)};
}

/// He stands in the city of an ally.
bool isGuest(const World& world, const Lord& lord, int nodeId) {
    // An alliance of 0 means none. Without this check all lords who have no alliance would pass
    // for allies of each other.
    const int64_t alliance = lord.getRole().allianceid();
    return alliance != 0 && std::ranges::any_of(world.getLords(), [=](const auto& host) {
               return host->getCity().nodeid() == nodeId && host->getRole().allianceid() == alliance;
           });
}

}  // namespace

int getLevelNear(const Lord& newcomer, int nodeId) {
    constexpr int kNextVillage = 3;
    const NodePlace place = resolve(nodeId);
    const NodePlace home = resolve(newcomer.getCity().nodeid());
    // The largest number means no limit: the caller takes the smaller of two levels, so the usual
    // one stays.
    if (newcomer.getRole().level() >= kExperienced || place.land != home.land) return std::numeric_limits<int>::max();
    const int way = std::max(std::abs(place.x - home.x), std::abs(place.y - home.y));
    // Grows with the square of the way: 12 cells give 144 / 9 = 16, and 6 cells give 4. At 2 cells
    // the division gives 0, which is raised to 1.
    return std::max(way * way / (kNextVillage * kNextVillage), 1);
}

Goal findGoal(World& world, Lord& visitor, int nodeId) {
    const auto isThere = [nodeId](const auto& one) { return one.nodeid() == nodeId; };
    if (isWildLand(nodeId)) {
        // This node stands for the visitor's own castle, so the search starts again with the place
        // of his city on the map.
        if (nodeId == kCastleInWildLand) return findGoal(world, visitor, visitor.getCity().nodeid());
        if (nodeId == kTrialNode) {
            const BaseTrial* trial = findTrial(visitor);
            return {.nodeId = nodeId,
                    .type = trial != nullptr ? NodeType::Wild : NodeType{},
                    .name = TranslateUI(Text::TrialTower),
                    .trial = trial};
        }
        auto* wild = findIn(visitor.getLogin().mutable_wildinfo(), isThere);
        // A goal with nothing but its node tells that there is nothing to go to. The same is
        // returned for nodes that the map doesn't know.
        if (wild == nullptr) return {.nodeId = nodeId};
        return {nodeId, NodeType::Wild, getWildName(wild->basewildid() % 1'000'000 / 1000), nullptr, wild};
    }
    if (Lord* owner = world.findLord([&](const Lord& lord) { return isThere(lord.getCity()); })) {
        return {nodeId, NodeType::City, owner->getCity().name(), owner};
    }
    if (isBossAt(world, nodeId, visitor)) {
        const int day = getServiceDay(visitor, world.now());
        return {.nodeId = nodeId,
                .type = NodeType::WorldBoss,
                .name = getPlaceName(nodeId, NodeType::WorldBoss),
                .bossDay = day,
                .bossSoldiers = countBossSoldiers(visitor, day)};
    }
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (node == nullptr) return {.nodeId = nodeId};
    // An occupied camp is no longer one: from then on the node is described as the village that it
    // is on the map.
    if (isRebels(*node, nodeId) && findOccupier(world, nodeId) == nullptr)
        return describePlace(visitor, nodeId, NodeType::RebelCamp);
    Goal place = describePlace(visitor, nodeId, node->nodeType);
    // Replaces the level of the place itself, as getGuards sends Lord Varn's army of this level
    // instead of the militia.
    if (isVarnsHome(world, nodeId)) place.level = getVarnsStrength(world, visitor);
    return place;
}

// The first claim to a node stays, as try_emplace changes nothing that is there. Troops are gone
// through before the files, so a troop on the spot outweighs a holding that another lord has on
// file.
std::map<int, Lord*> listOccupiers(const World& world) {
    std::map<int, Lord*> occupiers;
    for (const auto& lord : world.getLords()) {
        for (const TroopInfo& troop : lord->getLogin().troopinfo()) {
            const bool isAway = troop.nodeid() != lord->getCity().nodeid();
            // Troops at home or in the city of an ally occupy nothing, though they stand there
            // like any others.
            if (troop.type() == 1 && troop.status() == kStanding && isAway && !isGuest(world, *lord, troop.nodeid()))
                occupiers.try_emplace(troop.nodeid(), lord.get());
        }
    }
    // Places that are held without a troop stand in what a lord's file tells of his holdings.
    for (const auto& lord : world.getLords()) {
        for (const auto& place : lord->state.getoccupynode().occupynodeinfo())
            occupiers.try_emplace(place.nodeid(), lord.get());
        for (const auto& ore : lord->state.getoccupydiamondore().diamondinfo())
            occupiers.try_emplace(ore.orenodeid(), lord.get());
    }
    return occupiers;
}

Lord* findOccupier(const World& world, int nodeId) {
    // The whole list is built again for each call. Whoever asks about many nodes should call
    // listOccupiers once and look them up in it.
    const std::map<int, Lord*> occupiers = listOccupiers(world);
    const auto found = occupiers.find(nodeId);
    return found != occupiers.end() ? found->second : nullptr;
}

std::vector<TeamInfo> Goal::getGuards(World& world) const {
    if (trial != nullptr) return {makeTeam(world, trial->getSoldierId(), trial->getSoldierCt())};
    if (bossDay > 0) {
        std::vector<TeamInfo> army;
        // Each kind comes in the full number, so the army is that number times the count of kinds.
        for (const int type : WorldBoss::kSoldiers) army.push_back(makeTeam(world, type, bossSoldiers));
        return army;
    }
    // Occupied wild land is the visitor's own by now, so no rebels are left in it.
    if (wild != nullptr && wild->isoccupied()) return {};
    std::vector<TeamInfo> guards;
    for (const WildGuard& guard : wild != nullptr              ? getWildGuards(*WildNode::create(wild->basewildid()))
                                  : isVarnsHome(world, nodeId) ? getVarnsArmy(nodeId, level)
                                                               : getMilitia(nodeId, level))
        guards.push_back(makeTeam(world, guard.soldierType, guard.count));
    return guards;
}

std::vector<Goal::Post> Goal::getPosts(World& world) const {
    const std::vector<TeamInfo> guards = getGuards(world);
    // There is one post from the start, so the list isn't empty even without guards. A team
    // outside closes its post and opens the next, while teams inside gather in one: A and B
    // outside, C and D inside give A, B and then C with D. If the last team is outside, an empty
    // post follows it.
    std::vector<Post> posts{{}};
    for (size_t i = 0; i < guards.size(); ++i) {
        posts.back().guards.push_back(guards[i]);
        posts.back().isOutside = standsOutside(type, i, guards.size());
        if (posts.back().isOutside) posts.emplace_back();
    }
    return posts;
}
