#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "model/ModelTypes.h"
#include "model/config/CfgObjCache.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// How far a lord sees in each direction.
constexpr int kWidth = 19;
constexpr int kHeight = 21;

void describe(const Lord& lord, getMapInfo::NodeInfo& info) {
    const loginToCp::RoleInfo& role = lord.getRole();
    const loginToCp::CityInfo& city = lord.getCity();
    info.set_roleid(role.id());
    info.set_rolename(role.name());
    info.set_alliancename(role.alliancename());
    info.set_racetype(role.racetype());
    info.set_cityname(city.name());
    info.set_citystatus(city.status());
    info.set_halllevel(lord.getLevel(iTYPE_TOWN_HALL));
    info.set_endprotecttime(std::max(city.newprotecttime(), city.moveprotecttime()));
    info.set_endconfusiontime(city.endconfusiontime());
}

/// The operands: the lord, 0, and the middle of what he looks at.
int showMap(const Ask& ask, getMapInfo& reply) {
    const NodePlace middle = resolve(ask.number(2));
    for (int x = std::max(middle.x - kWidth, 0); x <= middle.x + kWidth; ++x) {
        for (int y = std::max(middle.y - kHeight, 0); y <= middle.y + kHeight; ++y) {
            const int nodeId = combine(middle.land, x, y);
            if (NodeMgr::sharedInstance().getNodeInfo(x, y) == nullptr) continue;
            const Goal goal = findGoal(ask.world, ask.lord(), nodeId);
            auto& info = *reply.add_nodeinfo();
            info.set_nodeid(nodeId);
            info.set_nodetype(static_cast<int>(goal.type));
            if (goal.owner != nullptr) describe(*goal.owner, info);
        }
    }
    return kDone;
}

constexpr int64_t kProtection = 28'800'000;
constexpr int kRandomMap = 15006;
constexpr int kChosenMap = 15007;

/// False when the lord has neither the prop nor the diamonds.
bool payWithProp(Lord& lord, int prop, bool inDiamonds) {
    const BaseProperty* row = CfgObjCache::sharedInstance().getBaseProperty(prop);
    if (inDiamonds) return row != nullptr && lord.pay({.diamonds = row->getMoney()});
    if (lord.countProps(prop) == 0) return false;
    lord.addProps(prop, -1);
    return true;
}

template <class Reply>
int move(const Ask& ask, int nodeId, Reply& reply) {
    Lord& lord = ask.lord();
    const loginToCp::CityInfo& city = lord.getCity();
    moveHome(lord, nodeId, ask.world.now() + kProtection);
    reply.set_cityid(city.id());
    reply.set_nodeid(nodeId);
    reply.set_cityname(city.name());
    reply.set_rolename(lord.getRole().name());
    reply.set_moveprotecttime(city.moveprotecttime());
    return kDone;
}

/// The operands: the lord, his city, and whether diamonds pay.
int moveSomewhere(const Ask& ask, moveCityByRandom& reply) {
    if (!payWithProp(ask.lord(), kRandomMap, ask.flag(2))) return kTooPoor;
    return move(ask, findFreeNode(ask.world, resolve(ask.lord().getCity().nodeid()).land), reply);
}

/// The operands: the lord, his city, the place, and whether diamonds pay.
int moveThere(const Ask& ask, moveCity& reply) {
    const Goal goal = findGoal(ask.world, ask.lord(), static_cast<int>(ask.number(2)));
    if (goal.type != NodeType::Village) return kNoRoom;
    if (!payWithProp(ask.lord(), kChosenMap, ask.flag(3))) return kTooPoor;
    reply.set_paytype(static_cast<int>(ask.number(3)));
    return move(ask, goal.nodeId, reply);
}

}  // namespace

int findFreeNode(World& world, int land) {
    constexpr int kMapSize = 240;
    while (true) {
        const int x = world.random(kMapSize);
        const int y = world.random(kMapSize);
        const StaticNode* info = NodeMgr::sharedInstance().getNodeInfo(x, y);
        const int node = combine(land, x, y);
        if (info == nullptr || info->nodeType != NodeType::Village) continue;
        if (world.findLord([node](const Lord& lord) { return lord.getCity().nodeid() == node; }) == nullptr)
            return node;
    }
}

void moveHome(Lord& lord, int nodeId, int64_t protectedUntil) {
    loginToCp::CityInfo& city = lord.getCity();
    for (TroopInfo& troop : *lord.getLogin().mutable_troopinfo()) {
        if (troop.nodeid() == city.nodeid()) troop.set_nodeid(nodeId);
    }
    city.set_nodeid(nodeId);
    city.set_moveprotecttime(protectedUntil);
}

bool isProtected(const Lord& lord, int64_t now) {
    const loginToCp::CityInfo& city = lord.getCity();
    return std::max({city.newprotecttime(), city.moveprotecttime(), city.useprotectshieldlimittime()}) > now;
}

void addMap(World& world) {
    world.on(showMap);
    world.on(moveSomewhere);
    world.on(moveThere);
}
