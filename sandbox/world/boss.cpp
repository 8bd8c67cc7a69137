#include "base/NodeId.h"
#include "base/TimeText.h"
#include "localdb/NodeMgr.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int64_t kComes = 19 * kHour;
constexpr int64_t kStays = 3 * kHour;

/// When he comes next, or has come.
int64_t getBossTime(int64_t now) {
    const int64_t begin = now - now % 1000 - int64_t{1000} * getSecondOfDay(now) + kComes;
    return now < begin + kStays ? begin : begin + kMillisOfDay;
}

/// In the middle of each land.
int getBossNode(int land) {
    constexpr int kMiddle = 125;
    int y = kMiddle;
    while (y < 2 * kMiddle && NodeMgr::sharedInstance().getNodeInfo(kMiddle, y) == nullptr) ++y;
    return combine(land, kMiddle, y);
}

int tellNearest(const Ask& ask, getNearestBoss& reply) {
    reply.set_nearestbossnodeid(getBossNode(resolve(ask.lord().getCity().nodeid()).land));
    return kDone;
}

}  // namespace

bool isBossAt(int nodeId, int64_t now) {
    return nodeId == getBossNode(resolve(nodeId).land) && getBossTime(now) <= now;
}

void rewardHunter(World& world, Lord& lord) {
    sendWorldBossAward reward;
    reward.set_awardtime(world.now());
    reward.set_bossnodeid(getBossNode(resolve(lord.getCity().nodeid()).land));
    reward.add_rolerankinfo()->set_rolename(lord.getRole().name());
    for (const auto& [prop, count] : {std::pair{15002, 3}, {15003, 1}}) {
        auto& award = *reward.add_awardinfo();
        award.set_propid(prop);
        award.set_quantity(count);
        lord.addProps(prop, count);
    }
    world.tell(lord, reward);
}

void addBoss(World& world) {
    world.on(tellNearest);
    // Every session hears when he comes, and when he has gone, of the next time.
    world.often([told = std::string()](World& world, Lord& player) mutable {
        const int64_t begin = getBossTime(world.now());
        const std::string news = player.getLogin().guid() + std::to_string(begin);
        if (std::exchange(told, news) == news) return;
        getBossActivityStartTime time;
        time.set_activitystarttime(begin);
        time.set_activityduration(kStays);
        world.tell(player, time);
    });
}
