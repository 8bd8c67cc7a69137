/*
 * Works out how much of a mission is done and how much is wanted, and turns that pair into a short
 * text. Missions that ask for two buildings are counted by looking for each of them; the others
 * take their count from the mission itself.
 */
#include "missions/MissionProgress.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/MissionManager.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "net/Routes.h"

namespace {

bool isDoneBy(const MissionPrimaryCfg& row, std::string_view message) {
    const Route* route = findRoute(row.getServiceKey(), row.getEventKey());
    return route != nullptr && route->message == message;
}

}  // namespace

DoneSteps countDoneSteps(const Mission& mission, const MissionPrimaryCfg& row) {
    const MissionManager* manager = MissionManager::sharedInstance();
    const bool asksForTwo = row.getType() == static_cast<int>(MissionJudge::TwoBuildings) && manager != nullptr;
    const int wanted = asksForTwo ? 2 : getCountedDeeds(row);
    // Being finished outweighs any count, so the bar is full even if a building is no longer
    // found.
    if (mission.getStatus() == MissionStatus::Finished) return {wanted, wanted};
    if (!asksForTwo) return {mission.getLastTime(), wanted};
    const bool hasFirst = manager->hasBuildings(row.getJudgeId1(), row.getJudge1_value1(), row.getJudge1_value2());
    const bool hasOther = manager->hasBuildings(row.getJudgeId2(), row.getJudge2_value1(), row.getJudge2_value2());
    // With the first building there and the other missing this gives 1 of 2.
    return {int{hasFirst} + int{hasOther}, wanted};
}

std::string describeProgress(const Mission& mission, const MissionPrimaryCfg& row) {
    const auto [done, wanted] = countDoneSteps(mission, row);
    // Nothing done yet stays without text too: 0 of 30 gives an empty string.
    return done > 0 && done < wanted ? formatStr(" (%lld/%d)", done, wanted) : "";
}

bool lacksOnlyHero(const MissionPrimaryCfg& row) {
    return isDoneBy(row, "groupTroop") && row.getJudge1_value2() == 1 && findTroopWithoutHero() != nullptr;
}
