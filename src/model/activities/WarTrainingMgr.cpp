/*
 * Claims the award of a training lesson, grants the props that the answer lists, and passes on its
 * status.
 */
#include "model/activities/WarTrainingMgr.h"

#include "model/DataModel.h"
#include "model/Grant.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

void WarTrainingMgr::reqGetTrainingAward(int lesson, const Callback<int>& answered) {
    const auto respond = [answered](const args& reply) {
        const getTrainingAward& result = reply.gettrainingaward();
        if (result.operatestatus() == iSUCCESS) {
            for (const auto& award : result.awardinfo()) grant({{award.propid(), award.count()}});
        }
        // Comes after the grants, and also runs on failure, when nothing was granted.
        answered(result.operatestatus());
    };
    request(this, "getTrainingAward", {getMyRoleId(), lesson}, respond);
}
