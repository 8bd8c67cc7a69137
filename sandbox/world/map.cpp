#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "model/ModelTypes.h"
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

}  // namespace

void addMap(World& world) {
    world.on(showMap);
}
