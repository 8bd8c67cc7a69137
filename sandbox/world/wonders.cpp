#include "model/world/Wonders.h"
#include "base/NodeId.h"
#include "base/TimeText.h"
#include "model/config/CfgObjCache.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

struct FamousAlliance {
    const char* name;
    const char* leader;
    const char* occupier;
    int level;
    int members;
};
constexpr FamousAlliance kAlliances[] = {{"Dawn Watch", "Tilda", "Osric", 12, 34},
                                         {"Iron Oath", "Hrodgar", "Sigrun", 15, 48},
                                         {"Grey Company", "Isolde", "Wat the Grey", 9, 27}};

/// Null for those that nobody holds.
const FamousAlliance* findHolder(const BaseWonderLoc& wonder) {
    const int id = wonder.getWonderId();
    return id % 4 != 0 ? &kAlliances[static_cast<size_t>(id) % std::size(kAlliances)] : nullptr;
}

const FamousAlliance* findAlliance(const std::string& name) {
    const auto* found = std::ranges::find(kAlliances, name, &FamousAlliance::name);
    return found != std::end(kAlliances) ? found : nullptr;
}

/// The operands: the lord, and the place.
int tellHolder(const Ask& ask, getWonderInfo& reply) {
    const auto nodeId = static_cast<int>(ask.number(1));
    if (CfgObjCache::sharedInstance().getBaseWonderLocByNodeId(nodeId) == nullptr) return kUnknown;
    reply = describeHolder(ask.world, nodeId);
    return kDone;
}

/// The operand: the lord.
int pray(const Ask& ask, worship& reply) {
    constexpr int kPrayersForAGift = 3;
    constexpr int kGift = 10;
    loginToCp::RoleInfo& role = ask.lord().getRole();
    if (role.lastworshiptime() >= getStartOfGameDay(ask.world.now())) return kNotYet;
    const BaseVip* vip = CfgObjCache::sharedInstance().getBaseVipByVipLevel(role.viplevel());
    role.set_lastworshiptime(ask.world.now());
    ask.lord().earn({.coin = getWorshipCoins(role.level(), vip != nullptr && vip->getWorship())});
    if (ask.world.random(kPrayersForAGift) == 0) {
        reply.set_gainmoney(kGift);
        ask.lord().earn({.diamonds = kGift});
    }
    return kDone;
}

}  // namespace

getWonderInfo describeHolder(World& world, int wonderNodeId) {
    const BaseWonderLoc* wonder = CfgObjCache::sharedInstance().getBaseWonderLocByNodeId(wonderNodeId);
    const Lord* occupier = findOccupier(world, wonderNodeId);
    const FamousAlliance* alliance =
        occupier != nullptr ? findAlliance(occupier->getRole().alliancename()) : findHolder(*wonder);
    getWonderInfo holder;
    if (alliance != nullptr) {
        holder.set_occupyalliance(alliance->name);
        holder.set_allianceleader(alliance->leader);
        holder.set_occupyname(alliance->occupier);
        holder.set_alliancelevel(alliance->level);
        holder.set_membernum(alliance->members);
        // The largest wonder of a land makes its holders lords of the land.
        if (wonder->getNodeType() == static_cast<int>(NodeType::MiddleWonder)) {
            holder.set_zhuhoutype(wonder->getLand());
            holder.set_isoccupantguardian(true);
        }
    }
    if (occupier != nullptr) {
        holder.set_occupyname(occupier->getRole().name());
        holder.set_occupyalliance(occupier->getRole().alliancename());
    }
    return holder;
}

void addWonders(World& world) {
    world.on(tellHolder);
    world.on(pray);
}
