/*
 * Looks up the two awards of a trial chest in the cached configuration and claims them from the
 * server. When the answer reports success, each award is saved through WelfareMgr, and then the
 * caller hears the status.
 */
#include "model/activities/TrialMgr.h"

#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/activities/WelfareMgr.h"
#include "model/config/CfgObjCache.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

// The array has two entries in any case, so a missing row gives two awards with prop 0 and count
// 0, not an empty list.
std::array<TrialAward, 2> getTrialAwards(int stair, TrialChest chest) {
    const BaseTrialAward* row = CfgObjCache::sharedInstance().getBaseTrialAwardById(stair);
    if (row == nullptr) {
        LOG_ERROR("Failed to getBaseTrialAwardById(%d)", stair);
        return {};
    }
    switch (chest) {
        case TrialChest::Gold:
            return {{{row->getPropId11(), row->getPropCt11()}, {row->getPropId12(), row->getPropCt12()}}};
        case TrialChest::Silver:
            return {{{row->getPropId21(), row->getPropCt21()}, {row->getPropId22(), row->getPropCt22()}}};
        case TrialChest::Iron:
            return {{{row->getPropId31(), row->getPropCt31()}, {row->getPropId32(), row->getPropCt32()}}};
    }
    return {};
}

void TrialMgr::reqGetTryAwards(int stair, TrialChest chest, const Callback<int>& answered) {
    const auto respond = [stair, chest, answered](const args& reply) {
        const int status = reply.gettryawards().operatestatus();
        if (status == iSUCCESS) {
            for (const TrialAward& award : getTrialAwards(stair, chest)) {
                WelfareMgr::sharedInstance()->saveProperty(award.prop, award.count, {.animate = true});
            }
        }
        // Called after the saving, so the listener can count on the props being booked. A failing
        // status arrives here too, with nothing saved.
        answered(status);
    };
    request(this, "getTryAwards", {getMyRoleId(), stair, chest}, respond);
}
