#include <algorithm>

#include "base/NodeId.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "localdb/NodeMgr.h"
#include "model/ModelTypes.h"
#include "model/world/MarchTime.h"
#include "model/world/WorldBoss.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// He comes at a quarter past one, past four and so on, and sleeps for ten minutes before.
constexpr int64_t kFirst = 5 * kHour / 4;
constexpr int64_t kEvery = 3 * kHour;
constexpr int64_t kStays = kEvery - kHour / 6;

/// When he comes next, or has come.
int64_t getBossTime(int64_t now) {
    const int64_t since = (now - kFirst) % kEvery;
    return now - since + (since < kStays ? 0 : kEvery);
}

bool hasBeaten(const Lord& lord, int64_t begin) {
    const sendWorldBossAward& last = lord.state.sendworldbossaward();
    return !last.rolerankinfo().empty() && last.inputmeta(0) == std::to_string(begin);
}

/// Whoever has beaten him sees him again at the next hunt.
int64_t getNextHunt(const Lord& lord, int64_t now) {
    const int64_t begin = getBossTime(now);
    return hasBeaten(lord, begin) ? begin + kEvery : begin;
}

/// He comes to a village a short ride from a lord's city in which nobody lives.
int findBossNode(World& world, const Lord& hunter) {
    constexpr int kNearest = 6;
    constexpr int kFarthest = 30;
    const NodePlace home = resolve(hunter.getCity().nodeid());
    for (int way = kNearest; way < kFarthest; ++way) {
        for (int aside = -way; aside <= way; ++aside) {
            const int nodeId = combine(home.land, home.x + aside, home.y + way);
            const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
            if (node == nullptr || node->nodeType != NodeType::Village) continue;
            const auto livesThere = [nodeId](const Lord& lord) { return lord.getCity().nodeid() == nodeId; };
            if (world.findLord(livesThere) == nullptr && findOccupier(world, nodeId) == nullptr) return nodeId;
        }
    }
    return 0;
}

int tellNearest(const Ask& ask, getNearestBoss& reply) {
    // He keeps away from the cities, which have to be there.
    populate(ask.world);
    reply.set_nearestbossnodeid(findBossNode(ask.world, ask.lord()));
    return kDone;
}

/// The parts of his army that have to fall for each prize.
constexpr double kParts[] = {0, 0.1, 0.3, 0.6, 1};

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

}  // namespace

bool isBossAt(World& world, int nodeId, const Lord& visitor) {
    return visitor.getRole().level() >= kExperienced && getNextHunt(visitor, world.now()) <= world.now() &&
           nodeId == findBossNode(world, visitor);
}

void rewardHunter(Lord& lord, battleEnd& report) {
    const double part = getFallenPart(report);
    const auto reached =
        static_cast<size_t>(std::ranges::count_if(kParts, [part](double needed) { return part >= needed; }));
    sendWorldBossAward& last = *lord.state.mutable_sendworldbossaward();
    const std::string hunt = std::to_string(getBossTime(report.fightendtime()));
    // Nothing is won twice in one hunt.
    const bool isSameHunt = last.inputmeta_size() > 1 && last.inputmeta(0) == hunt;
    const size_t had = isSameHunt ? static_cast<size_t>(string2int(last.inputmeta(1))) : 0;
    if (reached <= had) return;
    const Rewards prizes = WorldBoss::getPrizes(lord.getLevel(iTYPE_TOWN_HALL));
    for (size_t i = had; i < reached; ++i) {
        auto& won = *report.add_propinfo();
        won.set_id(std::get<int>(prizes[i].what));
        won.set_count(static_cast<int>(prizes[i].amount));
        lord.addProps(won.id(), won.count());
    }
    last.Clear();
    last.add_inputmeta(hunt);
    last.add_inputmeta(std::to_string(reached));
    if (part >= 1) last.add_rolerankinfo()->set_rolename(lord.getRole().name());
}

void addBoss(World& world) {
    world.on(tellNearest);
    // Every session of a lord who can fight him hears when he comes, and when he has gone, of the next time.
    world.often([told = std::string()](World& world, Lord& player) mutable {
        if (player.getRole().level() < kExperienced) return;
        const int64_t begin = getNextHunt(player, world.now());
        const std::string news = player.getLogin().guid() + std::to_string(begin);
        if (std::exchange(told, news) == news) return;
        getBossActivityStartTime time;
        time.set_activitystarttime(begin);
        time.set_activityduration(kStays);
        world.tell(player, time);
    });
}
