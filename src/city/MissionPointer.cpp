/*
 * Puts a finger on a control only while the given mission is the current one and unfinished; for
 * another mission the control stays untouched.
 */
#include "city/MissionPointer.h"

#include "model/guide/Mission.h"
#include "uikit/widgets/RookieGuide.h"

void pointForMission(Node& control, int mission) {
    constexpr int kPointerTag = 17'000;
    const Ref<Mission> current = Mission::getMissionPrimary();
    if (current == nullptr || current->getId() != mission) return;
    // Comes before the check of the status, so that a call after the mission is fulfilled takes
    // the old finger away.
    control.removeByTag(kPointerTag);
    if (current->getStatus() != MissionStatus::Finished)
        RookieGuide::pointAt(control, FingerSide::UpperRight, kPointerTag);
}
