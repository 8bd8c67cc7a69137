/*
 * Puts a pointing sign on a control, or takes it away, by the state of the main mission at the
 * time of the call. Nothing here follows the mission, so the call must be repeated when it
 * changes.
 */
#include "uikit/widgets/MissionSign.h"

#include "model/guide/Mission.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

constexpr int kSignTag = 998'803;

}  // namespace

bool isMissionOpen(int mission) {
    const Ref<Mission> primary = Mission::getMissionPrimary();
    return primary->getId() == mission && primary->getStatus() != MissionStatus::Finished;
}

void pointForMission(Node& control, int mission, FingerSide side) {
    // Removed first, so that repeated calls don't pile up signs and an outdated one goes.
    stopPointing(control);
    if (isMissionOpen(mission)) RookieGuide::pointAt(control, side, kSignTag);
}

void pointAfterMission(Node& control, int mission, FingerSide side) {
    stopPointing(control);
    const Ref<Mission> primary = Mission::getMissionPrimary();
    const bool isOver = primary->getId() == mission && primary->getStatus() == MissionStatus::Finished;
    if (isOver) RookieGuide::pointAt(control, side, kSignTag);
}

void stopPointing(Node& control) {
    control.removeByTag(kSignTag);
}
