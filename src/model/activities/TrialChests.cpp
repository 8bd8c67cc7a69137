/*
 * Finds the two props of a trial chest in the local table, and claims the chest. The grant after a
 * claim comes from that same table, not from the answer.
 */
#include "model/activities/TrialChests.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseTrialAward.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "protocol/VLProtocol.pb.h"

// In the column names the first digit is the chest and the second the slot: Silver reads 21 and
// 22.
Rewards getTrialAwards(int stair, TrialChest chest) {
    const BaseTrialAward* row = rowsOf<BaseTrialAward>().find(stair);
    if (row == nullptr) {
        LOG_ERROR("Stair %d has no chests", stair);
        return {};
    }
    switch (chest) {
        case TrialChest::Gold:
            return {{row->getPropId11(), row->getPropCt11()}, {row->getPropId12(), row->getPropCt12()}};
        case TrialChest::Silver:
            return {{row->getPropId21(), row->getPropCt21()}, {row->getPropId22(), row->getPropCt22()}};
        case TrialChest::Iron:
            return {{row->getPropId31(), row->getPropCt31()}, {row->getPropId32(), row->getPropCt32()}};
    }
    return {};
}

void claimTrialChest(int stair, TrialChest chest, const Callback<int>& answered) {
    // Stair and chest are captured by value, for use when the answer comes.
    requestChange("getTryAwards", {getMyRoleId(), stair, chest}, answered,
                  [=] { grant(getTrialAwards(stair, chest), Gain::Quiet); });
}
