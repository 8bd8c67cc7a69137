/*
 * Holds the records of the nodes around the cell that was last asked for. requestMapData asks the
 * server when the view has moved too far, and a good reply replaces all records. Between replies,
 * notices alter single ones, mostly through change or updateNodeOccupyView. m_oChanged then tells
 * the owner, while m_oLoses and m_oRobbed report places that the player loses. Where a notice
 * tells only a part of the news, the records expire as well.
 */
#include "map/NodeCache.h"

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "engine/core/Scheduler.h"
#include "localdb/NodeMgr.h"
#include "localdb/VarMgr.h"
#include "map/NodeStatus.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleHelper.h"
#include "model/role/RoleInfoMgr.h"
#include "model/world/Enemy.h"
#include "model/world/Scouted.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/pushes/OnSuccess.h"
#include "session/results/Occupiers.h"
#include "uikit/alerts/StatusAlerts.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"

namespace {

/// Cells in each direction. The server tells of some more, so that the edge of the view is known too.
constexpr float kRadius = 15;
constexpr float kPause = 5;

using NodeInfo = NodeCache::NodeInfo;

/// A city tells of its lord's alliance, other places of their occupier's.
bool isCity(const NodeInfo& node) {
    return node.nodetype() == static_cast<int>(NodeType::City);
}

bool isWhole(const NodeInfo& node) {
    if (!hasFields(node, {"nodeId", "nodeType"})) return false;
    return !isCity(node) || hasFields(node, {"roleId", "roleName", "cityName", "raceType", "hallLevel", "cityStatus"});
}

/// Whoever has joined the player's alliance is no enemy any more.
void makePeace(const NodeInfo& node) {
    const std::string& alliance = getMyRole()->getAllianceName();
    // Two lords without an alliance share an empty name, but that makes them no allies, so an
    // empty one ends it here.
    if (alliance.empty() || node.alliancename() != alliance) return;
    if (const Enemy* enemy = RoleHelper::getEnemyByRoleId(node.roleid())) DataModel::sharedInstance()->remove(enemy);
}

void clearOccupier(NodeInfo& node) {
    // A city's alliance is that of its lord and outlasts the occupier.
    if (!isCity(node)) node.clear_alliancename();
    node.clear_occupyname();
    node.clear_occupyroleallianceid();
}

void turnRebelsOut(NodeInfo& node) {
    const auto type = static_cast<NodeType>(node.nodetype());
    // It told of the beast's army.
    if (type == NodeType::WorldBoss) node.clear_halllevel();
    if (type == NodeType::RebelCamp || type == NodeType::WorldBoss)
        node.set_nodetype(static_cast<int>(NodeType::Village));
}

/// A node that only a battle's result has told of.
NodeInfo makeNode(int nodeId) {
    NodeInfo node;
    node.set_nodeid(nodeId);
    node.set_citystatus(kNodeTaken);
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    node.set_nodetype(static_cast<int>(place != nullptr ? place->nodeType : NodeType::Village));
    return node;
}

}  // namespace

bool NodeCache::init(const Callback<>& changed, const Callback<int>& loses, const Callback<int>& robbed) {
    m_oChanged = changed;
    m_oLoses = loses;
    m_oRobbed = robbed;
    m_iHome = getNodeIdOfMyCity();
    observe(this, "event_add_burning", [this](int nodeId) {
        change(nodeId, [](NodeInfo& node) { node.set_citystatus(node.citystatus() | kNodeBurning); });
    });
    observe(this, "event_rm_burning", [this](int nodeId) {
        change(nodeId, [](NodeInfo& node) { node.set_citystatus(node.citystatus() & ~kNodeBurning); });
    });
    observe(this, "event_change_status_chaos", [this](int nodeId) {
        change(nodeId, [](NodeInfo& node) {
            if (!isCity(node)) return;
            node.set_citystatus(node.citystatus() | kNodeConfused);
            node.set_endconfusiontime(getMillisServer() + VarMgr::sm_iMillisOfChaosPeriod);
        });
    });
    observe(this, "event_turn_rebel_to_village", [this](int nodeId) {
        change(nodeId, turnRebelsOut);
        // Only the server knows whom it serves now.
        expire();
    });
    observe(this, "event_rm_occupy_info", [this](int nodeId) {
        // Must come before clearOccupier, since isOwn judges by the record that is about to be
        // changed.
        if (isOwn(nodeId)) m_oLoses(nodeId);
        change(nodeId, clearOccupier);
    });
    observe(this, "event_node_occupied", &NodeCache::updateNodeOccupyView);
    observe(this, "event_refresh_finish_brun_city", &NodeCache::eventFinishBurnCity);
    observe(this, "event_rm_protect_cover", &NodeCache::eventRmProtectCover);
    observe(this, "event_refresh_move_my_city", &NodeCache::eventMoveMyCity);
    observe(this, "event_change_self_name", &NodeCache::eventChangeSelfName);
    observe(this, "event_refresh_wonder_names", &NodeCache::expire);
    observe(this, "event_refresh_by_force", &NodeCache::expire);
    return true;
}

void NodeCache::requestMapData(Point cell) {
    // He comes and leaves by the clock, and nobody tells.
    if (std::exchange(m_bHasBoss, WorldBoss::isThere()) != WorldBoss::isThere()) expire();
    const Point way = m_oAsked ? cell - *m_oAsked : Point{};
    // After asking at (100, 100), the cell (115, 100) is still covered, and (116, 100) asks anew.
    if (!m_oAsked || std::abs(way.x) > kRadius || std::abs(way.y) > kRadius) reqGetMapInfo(cell);
}

void NodeCache::reqGetMapInfo(Point cell) {
    // Set before the reply is there, so that requestMapData doesn't ask for the same view again in
    // the meantime.
    m_oAsked = cell;
    const int nodeId = combine(ShownLand::sm_eLandType, static_cast<int>(cell.x), static_cast<int>(cell.y));
    LOG_DEBUG("nodeId = %d", nodeId);
    request(this, "getMapInfo", {getMyRoleId(), 0, nodeId, getViewIds(cell)},
            [this, cell](const getMapInfo& reply) { respGetMapInfo(reply, cell); },
            {.wait = false, .unanswered = [this, cell] { expireLater(cell); }});
}

void NodeCache::respGetMapInfo(const getMapInfo& reply, Point cell) {
    if (reply.operatestatus() != iSUCCESS) {
        quietRespInfo(reply.operatestatus());
        return expireLater(cell);
    }
    // Only a good reply clears the old records; after a failed one they stay on show. Changes made
    // by notices are replaced by what the server says.
    m_mapNodes.clear();
    for (const NodeInfo& node : reply.nodeinfo()) insert(node);
    m_bFilled = true;
    m_oChanged();
}

void NodeCache::insert(const NodeInfo& node) {
    if (!isWhole(node)) return;
    makePeace(node);
    rememberPlace(node);
    // emplace keeps the first of two records with the same id.
    m_mapNodes.emplace(node.nodeid(), node);
}

void NodeCache::expireLater(Point cell) {
    const auto expireNow = [this, cell] {
        // If another cell has been asked for during the pause, that newer request must not expire
        // because of this one.
        if (m_oAsked == cell) expire();
    };
    timers().scheduleOnce({this, expireNow}, kPause);
}

int NodeCache::findNearest(Point cell, const std::function<bool(const NodeInfo&)>& fits) const {
    int nearest = 0;
    const auto isNearer = [&](int nodeId) {
        return nearest == 0 || (getCell(nodeId) - cell).length() < (getCell(nearest) - cell).length();
    };
    for (const auto& [nodeId, node] : m_mapNodes) {
        // Distance is tested first, so fits is asked only about nodes nearer than the best so far.
        // At equal distance the earlier one stays, and 0 is returned if none fits.
        if (isNearer(nodeId) && fits(node)) nearest = nodeId;
    }
    return nearest;
}

// Null for a node that isn't known. The pointer is good only until its record goes, and the next
// good reply clears them all.
const NodeInfo* NodeCache::getNodeInfoByNodeId(int nodeId) const {
    const auto found = m_mapNodes.find(nodeId);
    return found != m_mapNodes.end() ? &found->second : nullptr;
}

bool NodeCache::isOwn(int nodeId) const {
    const NodeInfo* node = getNodeInfoByNodeId(nodeId);
    return node != nullptr && isHeldByPlayer(*node);
}

// Takes a plain function pointer, so a lambda passed here can't capture. For an unknown node no
// record is made and m_oChanged isn't called.
void NodeCache::change(int nodeId, void (*apply)(NodeInfo&)) {
    const auto found = m_mapNodes.find(nodeId);
    if (found == m_mapNodes.end()) return LOG_DEBUG("The node %d is not known", nodeId);
    apply(found->second);
    rememberPlace(found->second);
    m_oChanged();
}

void NodeCache::rmNodeMarks(int nodeId) {
    change(nodeId, [](NodeInfo& node) {
        clearOccupier(node);
        // Only these two bits are cleared; others in the status stay.
        node.set_citystatus(node.citystatus() & ~(kNodeBurning | kNodeConfused));
        node.clear_endconfusiontime();
    });
}

void NodeCache::updateNodeOccupyView(const NodeOccupier& occupier) {
    const int nodeId = occupier.nodeId;
    if (getLandId(nodeId) != ShownLand::sm_eLandType) return LOG_DEBUG("The node %d lies elsewhere", nodeId);
    const bool isMine = occupier.name == getMyRole()->getName();
    if (isOwn(nodeId) && !isMine) {
        if (!occupier.name.empty()) m_oRobbed(nodeId);
        // Posted before the new name is written below, because the handler in init calls m_oLoses
        // only while isOwn still holds. m_oRobbed is kept for places that have a new occupier.
        post("event_rm_occupy_info", nodeId);
    }
    const bool isFreed = isMine && findCityAt(nodeId) != nullptr;
    if (isFreed || occupier.name.empty()) return change(nodeId, clearOccupier);
    const std::string& alliance = getMyRole()->getAllianceName();
    const bool isAlly = !alliance.empty() && occupier.alliance == alliance;
    // change won't do here: it passes over unknown nodes, while an occupied one is recorded even
    // if no reply has told of it.
    NodeInfo& node = m_mapNodes.try_emplace(nodeId, makeNode(nodeId)).first->second;
    node.set_occupyname(occupier.name);
    node.set_occupyroleallianceid(isAlly ? getMyRole()->getAllianceId() : 0);
    if (!isCity(node)) node.set_alliancename(occupier.alliance);
    turnRebelsOut(node);
    rememberPlace(node);
    m_oChanged();
}

void NodeCache::eventFinishBurnCity(int nodeId) {
    rmNodeMarks(nodeId);
    expire();
}

void NodeCache::eventRmProtectCover() {
    change(m_iHome, [](NodeInfo& node) { node.set_endprotecttime(getMillisServer()); });
}

void NodeCache::eventMoveMyCity() {
    // exchange hands back the old home to be erased and stores the new one, so the model must have
    // moved the city already.
    m_mapNodes.erase(std::exchange(m_iHome, getNodeIdOfMyCity()));
    expire();
    m_oChanged();
}

void NodeCache::eventChangeSelfName(const NameChange& change) {
    // Places that he holds carry his name too, so all records are searched, not just his castle's.
    for (auto& [nodeId, node] : m_mapNodes) {
        if (nodeId == m_iHome) node.set_rolename(change.now);
        if (node.occupyname() == change.before) node.set_occupyname(change.now);
    }
    m_oChanged();
}
