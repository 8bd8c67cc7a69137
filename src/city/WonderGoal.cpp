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

/// The one next to his city comes first, then that of Lord Varn wherever it stands, from which the road leads to the
/// Crown of Ice, then the others of his land.
float rate(const BaseWonderLoc& wonder) {
    constexpr int kCrownOfIce = 1;
    constexpr float kThird = -1;
    constexpr float kSecond = -2;
    constexpr float kFirst = -3;
    const int home = getNodeIdOfMyCity();
    if (const Ref<BaseWonderLoc> nearest = findNearestWonder(home); nearest.get() == &wonder) return kFirst;
    if (wonder.getWonderId() == kDawnTower) return kSecond;
    if (wonder.getWonderId() == kCrownOfIce) return kThird;
    return (getCell(getNodeId(wonder)) - getCell(home)).length();
}

int findTarget(const getWorldMapInfo& world) {
    const std::string& own = getMyRole()->getAllianceName();
    int target = 0;
    float best = std::numeric_limits<float>::max();
    for (const auto& wonder : world.wonderinfo()) {
        if (!own.empty() && wonder.alliancename() == own) continue;
        const BaseWonderLoc* place = getBaseWonderLocByNodeId(wonder.nodeid());
        if (place == nullptr) continue;
        const bool isNear = isSameLandNodeID(getNodeIdOfMyCity(), wonder.nodeid());
        const float rank = rate(*place);
        if ((!isNear && place->getWonderId() != kDawnTower) || rank >= best) continue;
        target = wonder.nodeid();
        best = rank;
    }
    return target;
}

bool holdsTower(const getWorldMapInfo& world) {
    const std::string& own = getMyRole()->getAllianceName();
    return !own.empty() && std::ranges::any_of(world.wonderinfo(), [&own](const auto& wonder) {
        const BaseWonderLoc* place = getBaseWonderLocByNodeId(wonder.nodeid());
        return place != nullptr && place->getWonderId() == kDawnTower && wonder.alliancename() == own;
    });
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
    WonderGoal goal{findTarget(world), holdsTower(world)};
    if (goal.wonder == 0) return goal;
    if (getMyRole()->getAllianceId() == 0)
        goal.steps.push_back({Text::StepAlliance, false, [](int /*wonder*/) { openAlliance(); }});
    // Then it stands where a village was.
    if (!isSameLandNodeID(getNodeIdOfMyCity(), goal.wonder))
        goal.steps.push_back({Text::StepMoveCity, false, openWonder});
    else
        goal.steps.push_back({Text::StepVillage, isAnybodyBy(goal.wonder) || isOnWayTo(goal.wonder), showVillageBy});
    goal.steps.push_back({Text::StepWonder, false, openWonder});
    return goal;
}
