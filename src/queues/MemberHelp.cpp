/*
 * Sends what members ask of one another and keeps the local counts in step. mayAskForHelp, which
 * rests on isHelpable, is the test to make before askForHelp, which makes none itself. askForHelp
 * books the request as soon as it is sent, while the other requests hand requestChange a function
 * that books the change. CoolingManager holds the permissions and the counts of requests,
 * WaitingRequests the number that waits for help.
 */
#include "queues/MemberHelp.h"

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/role/Role.h"
#include "model/social/Badges.h"
#include "net/Notices.h"
#include "uikit/boxes/Toast.h"

namespace {

// Whole hours: with 3 h 59 min left a queue isn't helpable.
constexpr int kLeastHours = 4;

}  // namespace

bool isHelpable(int queue) {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    const int64_t end = cooling.getBuildCoolingTimeByIndex(queue);
    const auto [hours, minutes, seconds] = TimeLeft::ofMillis(end - getMillisServer());
    return hours >= kLeastHours && (minutes != 0 || seconds != 0) && cooling.getBuildCoolingHelpPermission(queue);
}

bool mayAskForHelp(int queue) {
    const Role& role = *getMyRole();
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(role.getLevel());
    if (grants == nullptr || role.getAllianceId() == 0 || !isHelpable(queue)) return false;
    // The first two queues are helped once more than the third.
    const int most = grants->getCoolingHelpTimes() + (queue == CoolingQueues::kCount ? 0 : 1);
    // One count serves the three queues. With 2 granted and 2 used, queue 1 still passes, as 2 <
    // 3, but queue 3 doesn't, as 2 < 2 is false.
    return CoolingManager::sharedInstance()->getBuildCoolingHelpCount() < most;
}

void askForHelp(int queue, const Callback<int>& answered) {
    const bool isSent = requestChange("postCoolingClear", {getMyRoleId(), getMyCity()->getId(), queue}, answered,
                                      [] { showToast(TranslateUI(Text::AllianceAskedForHelp)); });
    // Unsent, the permission and the count stay as they were. Sent, the permission goes at once,
    // and isHelpable refuses a second request for this queue.
    if (!isSent) return;
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    cooling.setBuildCoolingHelpPermission(queue, false);
    cooling.increaseCoolingHelpTimes();
    // Comes last, so that whoever listens reads the new state.
    post("event_refresh_event_hint");
}

void helpMember(const CoolingHelpRequest& request, const Callback<int>& answered) {
    // Reads the count when it runs, so two helps under way take 3 down to 1.
    const auto apply = [] { setHelpCount(WaitingRequests::sharedInstance()->getAllianceCoolingHelpCount() - 1); };
    requestChange("helpCoolingClear", {getMyRoleId(), request.queueId}, answered, apply);
}

void helpAllMembers(const Callback<int>& answered) {
    requestChange("helpAllCoolingClear", {getMyRoleId()}, answered, [] { setHelpCount(0); });
}

void setHelpCount(int count) {
    WaitingRequests::sharedInstance()->setAllianceCoolingHelpCount(count);
    refreshBadges();
}

void askForResources(int grain, int iron, const Callback<int>& answered) {
    const auto apply = [] { CoolingManager::sharedInstance()->increaseResourceHelpTimes(); };
    requestChange("postResourceTransport", {getMyRoleId(), getMyCity()->getId(), grain, iron}, answered, apply);
}

void sendResources(const ResourceHelpRequest& request, const Callback<int>& answered) {
    // Holds copies of the sums, as it may run after the caller's request is gone.
    const auto apply = [grain = request.grainSum, iron = request.ironSum] {
        changeResoure(RsType::Grain, -grain);
        changeResoure(RsType::Iron, -iron);
    };
    requestChange("helpResourceTransport", {getMyRoleId(), request.requestId, getMyCity()->getId()}, answered, apply);
}

void cancelRequest(const ResourceHelpRequest& request, const Callback<int>& answered) {
    // One of an earlier day counts no more.
    const auto apply = [day = getGameDay(request.requestTime)] {
        // Made on day 10 and cancelled on day 11, a request gives nothing back; cancelled on day
        // 10, it does.
        if (day >= getGameDay(getMillisServer())) CoolingManager::sharedInstance()->reduceResourceHelpTimes();
    };
    requestChange("cancelResourceTransport", {getMyRoleId(), request.requestId}, answered, apply);
}
