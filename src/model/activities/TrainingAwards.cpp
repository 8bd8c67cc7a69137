#include "model/activities/TrainingAwards.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "protocol/VLProtocol.pb.h"

void claimTrainingAward(int lesson, const Callback<int>& answered) {
    requestChange("getTrainingAward", {getMyRoleId(), lesson}, answered, [](const args& reply) {
        for (const auto& award : reply.gettrainingaward().awardinfo()) grant({{award.propid(), award.count()}});
    });
}
