#include "localdb/rows/MissionPrimaryCfg.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// The operands: the lord, and the mission. The client knows best whether it is finished.
int reward(const Ask& ask, getMainTaskAward&) {
    Lord& lord = ask.lord();
    if (lord.getLogin().maintaskinfo_size() == 0) return kRefused;
    auto& mission = *lord.getLogin().mutable_maintaskinfo(0);
    const Ref<MissionPrimaryCfg> row = MissionPrimaryCfg::createById(mission.taskid());
    if (row == nullptr || mission.taskid() != ask.number(1)) return kUnknown;
    lord.earn({.grain = row->getGrain(),
               .iron = row->getIron(),
               .coin = row->getCoin(),
               .diamonds = row->getMoney(),
               .exploit = row->getExploit(),
               .soul = row->getSoul(),
               .experience = row->getExperience()});
    if (row->getPropsId() != 0) lord.addProps(row->getPropsId(), row->getPropsCount());
    mission.set_taskid(mission.taskid() + 1);
    mission.set_taskstatus(0);
    mission.set_dotimes(0);
    return kDone;
}

}  // namespace

void addMissions(World& world) {
    world.on(reward);
}
