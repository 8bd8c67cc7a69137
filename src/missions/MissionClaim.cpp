#include "missions/MissionClaim.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/StorageWarning.h"

namespace {

/// The server says that it isn't fulfilled.
constexpr int kNotYet = 11008;

}  // namespace

void claimMission(const Callback<>& answered) {
    const int id = Mission::getMissionPrimary()->getId();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(id);
    if (row == nullptr) return LOG_WARN("The mission has no row");
    const auto claim = [=] {
        request(answered.owner(), "getMainTaskAward", {getMyRoleId(), id, getMyCity()->getId()},
                [answered, id](const getMainTaskAward& reply) {
                    alertRespInfo(reply.operatestatus());
                    if (reply.operatestatus() == kNotYet) Mission::setMissionPrimary({.id = id});
                    answered();
                },
                {.unanswered = [answered] { answered(); }});
    };
    const BMMessageBox* question =
        takeIntoStorage({{RsType::Grain, row->getGrain()}, {RsType::Iron, row->getIron()}}, {answered.owner(), claim});
    // The guide would lead away from it, and back again.
    if (question != nullptr) nameThing(*question->getOk(), Thing::ClaimMission);
}
