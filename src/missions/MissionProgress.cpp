#include "missions/MissionProgress.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/City.h"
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

/// In a troop or not: they came before the mission did.
bool hasSuchSoldiers(const MissionPrimaryCfg& row) {
    if (!isDoneBy(row, "produceEnd") || getMyCity() == nullptr) return false;
    const auto isSuch = [&row](const Ref<Team>& team) {
        return team->getQuantity() > 0 && team->getSoldierType() / 10 % 100 == row.getJudgeId1();
    };
    return std::ranges::any_of(getMyCity()->getTroopArray(), [&isSuch](const Ref<Troop>& troop) {
        return std::ranges::any_of(troop->getTeamArray(), isSuch);
    });
}

}  // namespace

DoneSteps countDoneSteps(const Mission& mission, const MissionPrimaryCfg& row) {
    const MissionManager* manager = MissionManager::sharedInstance();
    const bool asksForTwo = row.getType() == static_cast<int>(MissionJudge::TwoBuildings) && manager != nullptr;
    const int wanted = asksForTwo ? 2 : getCountedDeeds(row);
    if (mission.getStatus() == MissionStatus::Finished) return {wanted, wanted};
    if (!asksForTwo) return {mission.getLastTime(), wanted};
    const bool hasFirst = manager->hasBuildings(row.getJudgeId1(), row.getJudge1_value1(), row.getJudge1_value2());
    const bool hasOther = manager->hasBuildings(row.getJudgeId2(), row.getJudge2_value1(), row.getJudge2_value2());
    return {int{hasFirst} + int{hasOther}, wanted};
}

std::string describeProgress(const Mission& mission, const MissionPrimaryCfg& row) {
    const auto [done, wanted] = countDoneSteps(mission, row);
    if (wanted <= 1 || done == wanted) return "";
    return formatStr(done == 0 && hasSuchSoldiers(row) ? " " + TranslateUI(Text::NewSoldiers) : " (%lld/%d)", done,
                     wanted);
}

bool lacksOnlyHero(const MissionPrimaryCfg& row) {
    return isDoneBy(row, "groupTroop") && row.getJudge1_value2() == 1 && findTroopWithoutHero() != nullptr;
}
