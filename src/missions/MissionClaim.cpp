/*
 * Claims the current mission's reward and, one request after another, those of the following
 * missions that are fulfilled already. claimMission adds up the grain and iron of all of them, so
 * that the question about storage comes once, and claim then calls itself until none is left or an
 * answer stops it.
 */
#include "missions/MissionClaim.h"

#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionManager.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/pushes/Missions.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/StorageWarning.h"

namespace {

/// The server says that it isn't fulfilled.
constexpr int kNotYet = 11008;

/// Takes the reward of the current mission, and then of the next ones that he has done long ago.
void claim(const Callback<>& answered, int more) {
    const int id = Mission::getMissionPrimary()->getId();
    MissionManager::sharedInstance()->setMoreClaims(more);
    request(answered.owner(), "getMainTaskAward", {getMyRoleId(), id, getMyCity()->getId()},
            [=](const getMainTaskAward& reply) {
                alertRespInfo(reply.operatestatus());
                if (reply.operatestatus() == kNotYet) {
                    // The client took the mission for finished. Setting it anew with nothing but
                    // its id drops that, and the event tells the others.
                    Mission::setMissionPrimary({.id = id});
                    post("event_local_mission_is_change");
                }
                // Read only now, because the current mission may have changed since the request
                // was sent.
                const bool isNextReady = Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
                if (more > 0 && reply.operatestatus() == iSUCCESS && isNextReady) return claim(answered, more - 1);
                answered();
            },
            {.unanswered = [answered] {
                showMissionRewards();
                answered();
            }});
}

}  // namespace

void claimMission(const Callback<>& answered) {
    const auto fulfilled = MissionManager::sharedInstance()->findFulfilled();
    if (fulfilled.empty()) return LOG_WARN("The mission has no row");
    int64_t grain = 0;
    int64_t iron = 0;
    for (const Ref<MissionPrimaryCfg>& row : fulfilled) {
        grain += row->getGrain();
        iron += row->getIron();
    }
    // The claims after the first: three fulfilled missions give 2, and so at most three requests.
    const int more = static_cast<int>(fulfilled.size()) - 1;
    const BMMessageBox* question = claimIntoStorage({{RsType::Grain, grain}, {RsType::Iron, iron}},
                                                    {answered.owner(), [=] { claim(answered, more); }});
    // The guide would lead away from it, and back again.
    if (question != nullptr) nameThing(*question->getOk(), Thing::ClaimMission);
}
