#include "sandbox/world/Goal.h"

#include <cmath>

#include "localdb/NodeMgr.h"
#include "localdb/TextConfig.h"
#include "model/config/CfgObjCache.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kVillageName = 43;
constexpr int kCampName = 46;
constexpr int kBossName = 47;
/// One village of so many has fallen to rebels.
constexpr int kVillagesForACamp = 9;

/// How many guards of the first and the second kind wild land of a level has: as the player was told.
struct Guards {
    float power[2];
    float factor[2];
    float base[2];
};
constexpr Guards kGuardsByGrade[] = {{{2.2f, 2.2f}, {0.125f, 0.03125f}, {1, 2}},
                                     {{3.1f, 3.1f}, {0.0045454544f, 0.002f}, {2, 8}},
                                     {{3.6f, 3.7f}, {0.0025f, 0.00015625f}, {3, 2}}};

/// Some hundred spearmen and archers, the same each time.
constexpr int kMilitia[] = {120150, 120140};

/// Places that are held without a troop stand in what a lord's file tells of his holdings.
bool hasPeopleAt(const Lord& lord, int nodeId) {
    const auto& places = lord.state.getoccupynode().occupynodeinfo();
    const auto& ores = lord.state.getoccupydiamondore().diamondinfo();
    return std::any_of(places.begin(), places.end(), [=](const auto& one) { return one.nodeid() == nodeId; }) ||
           std::any_of(ores.begin(), ores.end(), [=](const auto& one) { return one.orenodeid() == nodeId; });
}

TeamInfo makeTeam(World& world, int soldierType, int quantity) {
    TeamInfo team;
    team.set_id(world.makeId());
    team.set_soldiertype(soldierType);
    team.set_quantity(quantity);
    return team;
}

}  // namespace

Goal findGoal(World& world, Lord& visitor, int nodeId) {
    const auto isThere = [nodeId](const auto& one) { return one.nodeid() == nodeId; };
    if (isWildLand(nodeId)) {
        if (nodeId == kCastleInWildLand) return findGoal(world, visitor, visitor.getCity().nodeid());
        auto* wild = findIn(visitor.getLogin().mutable_wildinfo(), isThere);
        if (wild == nullptr) return {.nodeId = nodeId};
        const BaseWild* row = CfgObjCache::sharedInstance().getBaseWildById(wild->basewildid() % 1'000'000 / 1000);
        return {nodeId, NodeType::Wild, row != nullptr ? row->getName() : std::string(), nullptr, wild};
    }
    if (Lord* owner = world.findLord([&](const Lord& lord) { return isThere(lord.getCity()); })) {
        return {nodeId, NodeType::City, owner->getCity().name(), owner};
    }
    if (isBossAt(nodeId, world.now())) {
        return {nodeId, NodeType::WorldBoss, TextConfig::getText(TextFile::StrPool, kBossName)};
    }
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (node == nullptr) return {.nodeId = nodeId};
    if (node->nodeType == NodeType::Village && nodeId % kVillagesForACamp == 0 &&
        findOccupier(world, nodeId) == nullptr)
        return {nodeId, NodeType::RebelCamp, TextConfig::getText(TextFile::StrPool, kCampName)};
    return {nodeId, node->nodeType, TextConfig::getText(TextFile::StrPool, kVillageName)};
}

Lord* findOccupier(World& world, int nodeId) {
    Lord* occupier = world.findLord([nodeId](const Lord& lord) {
        const auto& troops = lord.getLogin().troopinfo();
        return lord.getCity().nodeid() != nodeId &&
               std::any_of(troops.begin(), troops.end(), [=](const TroopInfo& one) {
                   return one.type() == 1 && one.status() == 0 && one.nodeid() == nodeId;
               });
    });
    if (occupier != nullptr) return occupier;
    return world.findLord([nodeId](const Lord& lord) { return hasPeopleAt(lord, nodeId); });
}

std::vector<TeamInfo> Goal::getGuards(World& world) const {
    if (wild == nullptr) {
        const int strength = nodeId % 7;
        return {makeTeam(world, kMilitia[0], 60 + 30 * strength), makeTeam(world, kMilitia[1], 40 + 20 * strength)};
    }
    const int kind = wild->basewildid() % 1'000'000 / 1000;
    const int level = wild->basewildid() % 1000;
    const bool isBand = kind > 20;
    const BaseWildEx* row =
        CfgObjCache::sharedInstance().getBaseWildExByNewId(1000 * kind + (isBand ? (level - 1) / 10 * 10 + 1 : 1));
    if (row == nullptr || wild->isoccupied()) return {};
    const Guards& guards = kGuardsByGrade[isBand ? std::min((kind - 21) / 4, 2) : 0];
    const auto count = [&](int i) {
        return static_cast<int>(std::pow(static_cast<float>(level), guards.power[i]) * guards.factor[i] +
                                guards.base[i]);
    };
    return {makeTeam(world, row->getSoldierId1(), count(0)), makeTeam(world, row->getSoldierId2(), count(1))};
}
