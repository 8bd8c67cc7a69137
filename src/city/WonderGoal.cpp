#include "city/WonderGoal.h"

#include <algorithm>
#include <limits>

#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/MoreMen.h"
#include "uikit/Openings.h"
#include "uikit/maps/Conquest.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/WonderTaker.h"

namespace {

bool isVarns(const getWorldMapInfo::WonderInfo& wonder) {
    return wonder.alliancename() == kVarnsRiders;
}

/// The one next to his city comes first, then that of Lord Varn wherever it stands, then the others of his land.
float rate(const getWorldMapInfo::WonderInfo& wonder) {
    constexpr float kSecond = -1;
    constexpr float kFirst = -2;
    const int home = getNodeIdOfMyCity();
    const Ref<BaseWonderLoc> nearest = findNearestWonder(home);
    if (nearest != nullptr && getNodeId(*nearest) == wonder.nodeid()) return kFirst;
    return isVarns(wonder) ? kSecond : (getCell(wonder.nodeid()) - getCell(home)).length();
}

int findTarget(const getWorldMapInfo& world) {
    const std::string& own = getMyRole()->getAllianceName();
    int target = 0;
    float best = std::numeric_limits<float>::max();
    for (const auto& wonder : world.wonderinfo()) {
        if (!own.empty() && wonder.alliancename() == own) continue;
        if (getBaseWonderLocByNodeId(wonder.nodeid()) == nullptr) continue;
        const bool isNear = isSameLandNodeID(getNodeIdOfMyCity(), wonder.nodeid());
        const float rank = rate(wonder);
        if ((!isNear && !isVarns(wonder)) || rank >= best) continue;
        target = wonder.nodeid();
        best = rank;
    }
    return target;
}

const Marching* findMarchTo(int wonder) {
    return findConquest([wonder](int target) { return target == wonder; });
}

/// Null as long as the player hasn't seen who waits there now.
const getMapInfo_NodeInfo* findPlace(const WonderGoal& goal) {
    const getMapInfo_NodeInfo* place = findSeenPlace(goal.wonder);
    return place != nullptr && (place->alliancename() == kVarnsRiders) == goal.isVarnThere ? place : nullptr;
}

bool needsMoreMen(const WonderGoal& goal) {
    const getMapInfo_NodeInfo* place = findPlace(goal);
    return place != nullptr && findMarchTo(goal.wonder) == nullptr && needsMoreMen(findWonderFighter(*place), *place) &&
           gatherMen(1).errand != Errand::None;
}

/// Lord Varn may have too many men for that: where he lives his page tells first.
bool leadsByVillage(const WonderGoal& goal) {
    return !canEnterWonder(getNodeIdOfMyCity(), goal.wonder) && (!goal.isVarnThere || findPlace(goal) != nullptr);
}

}  // namespace

const WonderGoal::Step& WonderGoal::getNext() const {
    const auto next = std::ranges::find(steps, false, &Step::isDone);
    return next != steps.end() ? *next : steps.back();
}

WonderGoal findWonderGoal(const getWorldMapInfo& world) {
    WonderGoal goal{findTarget(world)};
    if (goal.wonder == 0) return goal;
    goal.isVarnThere = std::ranges::any_of(
        world.wonderinfo(), [&goal](const auto& wonder) { return wonder.nodeid() == goal.wonder && isVarns(wonder); });
    if (getMyRole()->getAllianceId() == 0)
        goal.steps.push_back({Text::StepAlliance, false, [](int /*wonder*/) { openAlliance(); }});
    if (gatherMen().errand == Errand::HealSoldiers) {
        // Whoever goes to its village before has too few men there.
        goal.steps.push_back({Text::TreatAll, false, [](int /*wonder*/) { getWay(gatherMen())(); }});
    } else if (needsMoreMen(goal)) {
        // Its card tells how many, and leads on.
        goal.steps.push_back({Text::TrainMore, false, openPlace});
    } else if (!isSameLandNodeID(getNodeIdOfMyCity(), goal.wonder)) {
        goal.steps.push_back({Text::StepMoveCity, false, openPlace});
    } else if (leadsByVillage(goal)) {
        // Whoever has set out from a village has left it, and needs it no more.
        const bool isTaken = isAnybodyBy(goal.wonder) || findMarchTo(goal.wonder) != nullptr;
        goal.steps.push_back({Text::StepVillage, isTaken, openPlace});
    }
    goal.steps.push_back({Text::StepWonder, false, openPlace});
    return goal;
}

const Marching* findMarchFor(const WonderGoal& goal) {
    if (goal.wonder == 0) return nullptr;
    switch (goal.getNext().name) {
        case Text::StepVillage:
            return findConquest([&goal](int target) { return canEnterWonder(target, goal.wonder); });
        case Text::StepWonder:
            return findMarchTo(goal.wonder);
        default:
            return nullptr;
    }
}
