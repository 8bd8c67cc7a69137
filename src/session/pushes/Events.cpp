/*
 * Handles what the server announces to the player at large: the end of his session, the time of
 * the world boss, activities with rewards, guests and titles. The handlers mostly write into
 * shared static fields or into the player's role, where other code reads them. The Responser
 * methods are the asking side and send requests for activities, land lords and the game's status.
 */
#include <algorithm>

#include "base/BMClock.h"
#include "base/GameConfigs.h"
#include "base/TimeText.h"
#include "engine/io/MessageBox.h"
#include "model/DataModel.h"
#include "model/heroes/Recruitment.h"
#include "model/role/MenuEffects.h"
#include "model/role/Role.h"
#include "model/world/LandLords.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "session/CtrlFunc.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"

namespace {

// The server ends the session.

struct Farewell {
    const char* title = "";
    const char* elsewhere = "";
    const char* maintenance = "";
};

/// In the language of the build's area.
Farewell getFarewell() {
    switch (GameConfigs::shareConfigs().getToArea()) {
        case 0:
            return {"信息", "您的账号已在别处登录", "系统维护，请稍后重试"};
        case 1:
            return {"Info", "Your account has been logged in elsewhere", "System Maintenance, please try later"};
        case 2:
            return {"資訊", "您的帳號已在別處登錄", "系統維護，請稍後重試"};
        default:
            // An area without texts of its own gets the empty defaults.
            return {};
    }
}

// Two statuses end the session; any other is shown as an ordinary reply and the player stays
// logged in. The logout comes before the message, so the session is over whether or not he closes
// the box.
void respLoginStatus(const loginStatus& push) {
    enum { kElsewhere = 1, kMaintenance = 10005 };
    if (!hasFields(push, {"operateStatus"})) return;
    const int status = push.operatestatus();
    if (status != kElsewhere && status != kMaintenance) return alertRespInfo(status);
    logout(true);
    const Farewell farewell = getFarewell();
    showNativeMessage(farewell.title, status == kElsewhere ? farewell.elsewhere : farewell.maintenance,
                      MessageShown::EachTime);
}

// What goes on in the realm.

void respUpdateBossStatus(const getBossActivityStartTime& push) {
    // Begin and duration are in milliseconds like the server's clock, as they are added and
    // compared with it: a begin of 1000 and a duration of 500 give an end of 1500.
    const int64_t now = getMillisServer();
    const int64_t begin = push.activitystarttime();
    const int64_t end = begin + push.activityduration();
    LOG_DEBUG("The boss comes at %s, and it is %s", getFormatDate(begin), getFormatDate(now));
    WorldBoss::sm_llBossTime = begin;
    WorldBoss::sm_llBossDuration = push.activityduration();
    WorldBoss::sm_bIsBossTime = now < end;
    post("refresh_MESSAGE_PUSH");
}

void respActivities(const getActivity& list) {
    // Counts the activities whose status is 1 and replaces the old number: statuses 1, 0 and 1
    // give 2, and an empty list gives 0.
    MenuEffects::sm_iActivityRewards = static_cast<int>(
        std::ranges::count(list.activity(), 1, [](const auto& activity) { return activity.status(); }));
}

void respUpdateTitle(const titleChanged& push) {
    Role& role = *getMyRole();
    // A changeType of 0 takes the title away; any other value gives it.
    if (push.changetype() != 0) {
        role.addTitle(push.titletype());
    } else {
        role.removeTitle(push.titletype());
    }
}

}  // namespace

void Responser::refreshActivityStatus() {
    // Sent without a handler of its own. A getActivity that comes as an event is taken by
    // respActivities.
    request(this, "getActivity", {getMyRoleId()});
}

void Responser::reqGetZhuHouInfo() {
    refreshLandLords({this, [](int status) { alertRespInfo(status); }});
}

void Responser::reqGameStatus(GameStatus status) {
    // Can be called before there is a role, and then nothing is sent.
    if (getMyRole() == nullptr) return LOG_WARN("There is no lord");
    request(this, "gameStatus", {getMyRoleId(), status}, {.wait = false});
}

void observeEvents(Responser* session) {
    // Bound without onSuccess, because here the status is the news itself and the handler must see
    // each value.
    observe(session, "event_login_status", respLoginStatus);
    observe(session, "event_refresh_boss", onSuccess(&respUpdateBossStatus, {"activityStartTime", "activityDuration"}));
    observe(session, "event_get_activity_open_ids", onSuccess(&respActivities));
    observe(session, "event_update_hero", onSuccess(&seatGuests));
    observe(session, "event_update_role_title", onSuccess(&respUpdateTitle, {"changeType", "titleType"}));
}
