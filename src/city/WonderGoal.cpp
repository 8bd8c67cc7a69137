#include "city/WonderGoal.h"

#include <algorithm>
#include <limits>

#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/maps/MapPlaces.h"

namespace {

/// Beyond all places of one land.
constexpr float kFarAway = 10'000;

int findTarget(const getWorldMapInfo& world) {
    const int home = getNodeIdOfMyCity();
    const std::string& own = getMyRole()->getAllianceName();
    int target = 0;
    float shortest = std::numeric_limits<float>::max();
    for (const auto& wonder : world.wonderinfo()) {
        if (!own.empty() && wonder.alliancename() == own) continue;
        const BaseWonderLoc* place = getBaseWonderLocByNodeId(wonder.nodeid());
        const bool isTower = place != nullptr && place->getWonderId() == kDawnTower;
        const bool isNear = isSameLandNodeID(home, wonder.nodeid());
        if (place == nullptr || (!isNear && !isTower)) continue;
        const float way = isNear ? (getCell(wonder.nodeid()) - getCell(home)).length() : kFarAway;
        if (way < shortest) target = wonder.nodeid();
        shortest = std::min(way, shortest);
    }
    return target;
}

/// Whoever has set out from a village has left it, and needs it no more.
bool isOnWayTo(int wonder) {
    return std::ranges::any_of(DataModel::sharedInstance()->getMarchingArray(), [wonder](const Ref<Marching>& march) {
        return !march->getIsGoingHome() && march->getLandId() == getLandId(wonder) &&
               MarchHelper::getLastPoint(march->getActionPath()) == getCell(wonder);
    });
}

void showVillageBy(int wonder) {
    showNode(findVillageBy(wonder));
}

}  // namespace

const WonderGoal::Step& WonderGoal::getNext() const {
    const auto next = std::ranges::find(steps, false, &Step::isDone);
    return next != steps.end() ? *next : steps.back();
}

WonderGoal findWonderGoal(const getWorldMapInfo& world) {
    WonderGoal goal{findTarget(world)};
    if (goal.wonder == 0) return goal;
    if (getMyRole()->getAllianceId() == 0)
        goal.steps.push_back({Text::StepAlliance, false, [](int /*wonder*/) { openAlliance(); }});
    // It takes the place of a village there.
    if (!isSameLandNodeID(getNodeIdOfMyCity(), goal.wonder))
        goal.steps.push_back({Text::StepMoveCity, false, showVillageBy});
    goal.steps.push_back({Text::StepVillage, isAnybodyBy(goal.wonder) || isOnWayTo(goal.wonder), showVillageBy});
    goal.steps.push_back({Text::StepWonder, false, openWonder});
    return goal;
}
