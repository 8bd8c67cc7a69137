/*
 * Judges whether one deed fulfils a mission, by the mission's type: for State the reply alone or
 * the passed stage decides, for Deed the content of the reply. The progress belongs to the caller
 * and is raised here only by missions that count; nothing else is changed.
 */
#include "model/guide/MissionDeed.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/rows/CopyDataCfg.h"
#include "localdb/rows/MissionPrimaryCfg.h"

namespace {

/// The trigger's reply is all that these ask for.
constexpr int kReplyAlone[] = {5, 8, 14};

/// What is asked of a reply's content.
enum ContentCondition { kSoldiers = 0, kValue = 1, kTarget = 2 };
/// Wild land.
constexpr int kFirstCountedTarget = 5;

bool isReplyEnough(const MissionDeed& deed, const MissionPrimaryCfg& mission) {
    const int condition = mission.getFinishType();
    if (condition != static_cast<int>(StateCondition::CopyStage))
        return std::ranges::find(kReplyAlone, condition) != std::end(kReplyAlone);
    // The stage and its type must match exactly, while a higher gate counts too.
    return deed.stage != nullptr && deed.stage->getId() == mission.getJudgeId1() &&
           deed.stage->getType() == mission.getJudge1_value1() && deed.stage->getGate() >= mission.getJudge1_value2();
}

bool isContentEnough(const MissionDeed& deed, const MissionPrimaryCfg& mission, int64_t& progress) {
    const int wanted = mission.getJudgeId1();
    const int count = mission.getJudge1_value1();
    const int detail = mission.getJudge1_value2();
    switch (mission.getFinishType()) {
        case kSoldiers: {
            if (!deed.kind) return false;
            // The tens and hundreds digits are what is compared: 1234 / 10 is 123, and % 100
            // leaves 23.
            const bool isWanted = *deed.kind / 10 % 100 == wanted;
            // A count of 1 needs no progress, and wanted 0 then takes soldiers of any kind.
            if (count == 1) return isWanted || wanted == 0;
            if (!isWanted || !deed.value) return false;
            progress += *deed.value;
            return progress >= count;
        }
        case kValue:
            // A deed that gives no value passes.
            return !deed.value || deed.value == detail;
        case kTarget:
            // An empty optional equals no number, so a deed without kind or value fails here.
            if (deed.kind != detail || deed.value != wanted || detail < 2 || detail > 6) return false;
            // Once is enough, but for wild land.
            if (detail < kFirstCountedTarget) return true;
            ++progress;
            LOG_DEBUG("now  attack  wild times is:[%lld]", progress);
            return progress >= count;
        default:
            return false;
    }
}

}  // namespace

bool asksForEither(const MissionPrimaryCfg& mission) {
    return mission.getType() == static_cast<int>(MissionJudge::State) &&
           mission.getFinishType() == static_cast<int>(StateCondition::Deed) && mission.getJudgeId2() != 0;
}

// Must agree with isContentEnough: whatever adds to the progress there has its count here.
int getCountedDeeds(const MissionPrimaryCfg& mission) {
    if (mission.getType() != static_cast<int>(MissionJudge::Deed)) return 1;
    const bool isWild = mission.getFinishType() == kTarget && mission.getJudge1_value2() >= kFirstCountedTarget;
    return mission.getFinishType() == kSoldiers || isWild ? mission.getJudge1_value1() : 1;
}

bool isFulfilledBy(const MissionDeed& deed, const MissionPrimaryCfg& mission, int64_t& progress) {
    switch (static_cast<MissionJudge>(mission.getType())) {
        case MissionJudge::State:
            return isReplyEnough(deed, mission);
        case MissionJudge::Deed:
            return isContentEnough(deed, mission, progress);
        // Two buildings can't be judged by a deed; MissionManager compares them itself.
        default:
            return false;
    }
}
