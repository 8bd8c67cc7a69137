#include "model/activities/TrainingAwards.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "protocol/VLProtocol.pb.h"

void claimTrainingAward(int lesson, const Callback<int, Rewards>& answered) {
    requestChange("getTrainingAward", {getMyRoleId(), lesson}, answered, [](const getTrainingAward& reply) {
        Rewards rewards;
        for (const auto& award : reply.awardinfo()) rewards.push_back({award.propid(), award.count()});
        grant(rewards);
        return rewards;
    });
}
