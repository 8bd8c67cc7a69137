#include "queues/MemberHelp.h"

#include <functional>

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "model/activities/WelfareMgr.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/config/CfgObjCache.h"
#include "model/social/Badges.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr int kLeastHours = 4;

/// The session asks, and applies what was granted. Tells whether the request went out.
template <class Payload>
bool ask(MessageName message, const Operands& operands, const Payload& (args::*payload)() const,
         const std::function<void()>& apply, const Callback<int>& answered) {
    return request(CoolingManager::sharedInstance(), message, operands, [=](const args& reply) {
        const int status = (reply.*payload)().operatestatus();
        if (status == iSUCCESS) apply();
        answered(status);
    });
}

}  // namespace

bool isHelpable(int queue) {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    const int64_t end = cooling.getBuildCoolingTimeByIndex(queue);
    const auto [hours, minutes, seconds] = TimeLeft::ofMillis(end - getMillisServer());
    return hours >= kLeastHours && (minutes != 0 || seconds != 0) && cooling.getBuildCoolingHelpPermission(queue);
}

bool mayAskForHelp(int queue) {
    const Role& role = *getMyRole();
    const BaseRoleCfg* grants = CfgObjCache::sharedInstance().getBaseRoleCfgByLevel(role.getLevel());
    if (grants == nullptr || role.getAllianceId() == 0 || !isHelpable(queue)) return false;
    // The first two queues are helped once more than the third.
    const int most = grants->getCoolingHelpTimes() + (queue == CoolingQueues::kCount ? 0 : 1);
    return CoolingManager::sharedInstance()->getBuildCoolingHelpCount() < most;
}

void askForHelp(int queue, const Callback<int>& answered) {
    const bool isSent = ask(
        "postCoolingClear", {getMyRoleId(), getMyCity()->getId(), queue}, &args::postcoolingclear,
        [] { showToast(TranslateUI(163207)); }, answered);
    if (!isSent) return;
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    cooling.setBuildCoolingHelpPermission(queue, false);
    cooling.increaseCoolingHelpTimes();
    post("event_refresh_event_hint");
}

void helpMember(const CoolingHelpRequest& request, const Callback<int>& answered) {
    const auto apply = [] { setHelpCount(WelfareMgr::sharedInstance()->getAllianceCoolingHelpCount() - 1); };
    ask("helpCoolingClear", {getMyRoleId(), request.queueId}, &args::helpcoolingclear, apply, answered);
}

void helpAllMembers(const Callback<int>& answered) {
    ask(
        "helpAllCoolingClear", {getMyRoleId()}, &args::helpallcoolingclear, [] { setHelpCount(0); }, answered);
}

void setHelpCount(int count) {
    WelfareMgr::sharedInstance()->setAllianceCoolingHelpCount(count);
    refreshBadges();
}

void askForResources(int grain, int iron, const Callback<int>& answered) {
    const auto apply = [] { CoolingManager::sharedInstance()->increaseResourceHelpTimes(); };
    ask("postResourceTransport", {getMyRoleId(), getMyCity()->getId(), grain, iron}, &args::postresourcetransport,
        apply, answered);
}

void sendResources(const ResourceHelpRequest& request, const Callback<int>& answered) {
    const auto apply = [grain = request.grainSum, iron = request.ironSum] {
        changeResoure(RsType::Grain, -grain);
        changeResoure(RsType::Iron, -iron);
    };
    ask("helpResourceTransport", {getMyRoleId(), request.requestId, getMyCity()->getId()}, &args::helpresourcetransport,
        apply, answered);
}

void cancelRequest(const ResourceHelpRequest& request, const Callback<int>& answered) {
    // One of an earlier day counts no more.
    const auto apply = [day = getGameDay(request.requestTime)] {
        if (day >= getGameDay(getMillisServer())) CoolingManager::sharedInstance()->reduceResourceHelpTimes();
    };
    ask("cancelResourceTransport", {getMyRoleId(), request.requestId}, &args::cancelresourcetransport, apply, answered);
}
