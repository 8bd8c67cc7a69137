#include <algorithm>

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

/// What whoever fights him gets besides some iron, by the part of his army that fell.
struct Spoils {
    double part;
    int prop;
    int count;
};
constexpr Spoils kSpoils[] = {{1, 15016, 1}, {0.6, 15015, 1}, {0.3, 15014, 3}, {0.1, 15013, 20}, {0, 15012, 5000}};
constexpr int kIron = 15002;
constexpr int kIronCount = 3;

double getFallenPart(const battleEnd& report) {
    double fallen = 0;
    double all = 0;
    for (const auto& role : report.roleinfo()) {
        if (role.has_roleid()) continue;
        for (const auto& team : role.troopinfo(0).teaminfo()) {
            fallen += team.countex();
            all += team.count();
        }
    }
    return all > 0 ? fallen / all : 0;
}

/// He learns of it when the beast has fallen or left. The state remembers it until it comes again.
void bringReward(World& world, Lord& lord) {
    if (!lord.state.has_sendworldbossaward()) return;
    sendWorldBossAward& reward = *lord.state.mutable_sendworldbossaward();
    if (reward.awardinfo().empty() || reward.awardtime() > world.now()) return;
    reward.set_awardtime(world.now());
    for (const auto& award : reward.awardinfo()) lord.addProps(award.propid(), award.quantity());
    world.tell(lord, reward);
    reward.clear_awardinfo();
}

}  // namespace

bool isBossAt(int nodeId, const Lord& visitor, int64_t now) {
    const int64_t begin = getBossTime(now);
    const sendWorldBossAward& last = visitor.state.sendworldbossaward();
    const bool isBeaten = !last.rolerankinfo().empty() && last.awardtime() >= begin;
    return nodeId == getBossNode(resolve(nodeId).land) && begin <= now && !isBeaten;
}

void rewardHunter(Lord& lord, const battleEnd& report) {
    const double part = getFallenPart(report);
    const bool isBeaten = part >= 1;
    const int64_t end = getBossTime(report.fightendtime()) + kStays;
    const Spoils& spoils = *std::ranges::find_if(kSpoils, [part](const Spoils& one) { return part >= one.part; });
    sendWorldBossAward& reward = *lord.state.mutable_sendworldbossaward();
    // The best fight of an evening counts.
    const bool hadMore =
        reward.awardtime() == end && !reward.awardinfo().empty() && reward.awardinfo(0).propid() >= spoils.prop;
    if (hadMore) return;
    reward.Clear();
    reward.set_awardtime(isBeaten ? report.fightendtime() : end);
    reward.set_bossnodeid(report.dstnodeid());
    if (isBeaten) {
        auto& first = *reward.add_rolerankinfo();
        first.set_ranknumber(1);
        first.set_rolename(lord.getRole().name());
    }
    for (const auto& [id, count] : {std::pair{spoils.prop, spoils.count}, {kIron, kIronCount}}) {
        auto& award = *reward.add_awardinfo();
        award.set_propid(id);
        award.set_quantity(count);
    }
}

void addBoss(World& world) {
    world.on(tellNearest);
    world.often(bringReward);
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
