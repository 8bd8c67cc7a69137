/*
 * Reports finished lessons to the server and claims their awards. A lesson stays in the set of
 * unheard ones from its report until an answer comes, and reportTrainings sends again whatever is
 * still there.
 */
#include "model/activities/TrainingAwards.h"

#include <set>

#include "base/Lifetime.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/guide/MissionManager.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Lessons that were finished without an answer.
std::set<int>& unheard() {
    static std::set<int>& kept = ofSession(std::set<int>());
    return kept;
}

}  // namespace

void reportTraining(int lesson, const Callback<int>& answered) {
    // Noted before the request goes out, so a lost answer leaves the lesson in the set.
    unheard().insert(lesson);
    const auto hear = [lesson, answered](const commitTraining& reply) {
        // An answer with a failing status removes the lesson too; the mission test needs success.
        unheard().erase(lesson);
        answered(reply.operatestatus());
        if (reply.operatestatus() == iSUCCESS) MissionManager::sharedInstance()->testFinish("commitTraining");
    };
    request(DataModel::sharedInstance(), "commitTraining", {getMyRoleId(), lesson}, hear, {.wait = false});
}

void reportTrainings() {
    // Loops over a copy, because reportTraining and its answers change the set itself.
    for (const int lesson : std::set(unheard())) reportTraining(lesson, {});
}

void claimTrainingAward(int lesson, const Callback<int, Rewards>& answered) {
    requestChange("getTrainingAward", {getMyRoleId(), lesson}, answered, [](const getTrainingAward& reply) {
        Rewards rewards;
        for (const auto& award : reply.awardinfo()) rewards.push_back({award.propid(), award.count()});
        grant(rewards, Gain::Quiet);
        return rewards;
    });
}
