/*
 * Puts a pointing finger on a back button while the primary mission is one of a fixed few and
 * already finished.
 */
#include "heroes/LessonEnd.h"

#include <algorithm>

#include "model/guide/Mission.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

constexpr int kWayTag = 998'804;
constexpr int kLessons[] = {17003, 17005, 17006, 17010, 17038};

}  // namespace

void pointBackAfterLesson(Node& back) {
    // Removed first, so that repeated calls don't stack fingers.
    back.removeByTag(kWayTag);
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const bool isLesson = std::find(std::begin(kLessons), std::end(kLessons), mission->getId()) != std::end(kLessons);
    if (isLesson && mission->getStatus() == MissionStatus::Finished) {
        RookieGuide::pointAt(back, FingerSide::LowerLeft, kWayTag);
    }
}
