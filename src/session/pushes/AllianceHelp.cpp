/*
 * Turns pushes about help among allies into model changes, news and letters. Each handler is told
 * by isOnline whether the push came after the login. For an older one the counts, the building
 * queue and the stores are left alone, since adding again would count the same help twice, though
 * the player may still be told of it. observeAllianceHelp binds the handlers to their events.
 */
#include "base/Format.h"
#include "localdb/DateText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/social/Badges.h"
#include "model/social/Email.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/News.h"
#include "uikit/people/LordParts.h"

namespace {

/// A member wants his building to be finished sooner. The login has counted those who asked before it.
void respPostCoolingHelpReq(const postCoolingClear& push, bool isOnline) {
    WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    // A request that carries the player's own roleId is not counted, nor one that names nobody.
    if (isOnline && push.has_roleid() && push.roleid() != getMyRoleId()) {
        waiting.setAllianceCoolingHelpCount(waiting.getAllianceCoolingHelpCount() + 1);
    }
    refreshBadges();
}

/// A member has helped the player's building. The login tells of its queue as it is then.
void respCoolingClearHelpReq(const helpCoolingClear& push, bool isOnline) {
    // The number picks the queue to shorten. The news below needs a name instead, so one can
    // happen without the other.
    if (isOnline && push.has_num()) CoolingManager::sharedInstance()->reduceCoolingTimeByindex(push.num());
    if (push.has_rolename())
        showNews({formatStr(TranslateUI(Text::HasSpedUpYourBuilding), push.rolename()), "emblem/hammer.png"});
}

/// A member sends grain and iron.
void respResourceTransHelpReq(const helpResourceTransport& push, bool isOnline) {
    enum Type { kUnderWay = 0, kArrived = 1 };
    const std::string& helper = push.helpername();
    if (push.type() == kUnderWay) {
        return Email::storeLetter(
            helper, TranslateUI(Text::ResourceHelp),
            formatStr(TranslateUI(Text::ResourcesOnTheWay), helper, describeDate(push.arrivetime())));
    }
    // An unknown type ends here, before anything is added or written.
    if (push.type() != kArrived) return LOG_WARN("A transport can't be of type %d", push.type());
    const std::string text = formatStr(TranslateUI(Text::ResourcesArrived), helper, push.grain(), push.iron());
    if (isOnline) {
        changeResoure(RsType::Grain, push.grain());
        changeResoure(RsType::Iron, push.iron());
        // The flight is left out while other news is on show, but the stores have grown by then
        // and the news still follows.
        if (isNewsRoomFree())
            showFlight({{RsType::Grain, push.grain()}, {RsType::Iron, push.iron()}}, {.isBrief = true});
        showNews({text, getArms(helper)});
    }
    // Reached online and offline alike, so the letter is the one trace of a transport that arrived
    // before the login.
    Email::storeLetter(helper, TranslateUI(Text::ResourcesArrivedTitle), text);
}

}  // namespace

void observeAllianceHelp(Responser* session) {
    observe(session, "event_post_Cooling_Clear_x", onSuccess(&respPostCoolingHelpReq));
    observe(session, "event_help_Cooling_Clear_x", onSuccess(&respCoolingClearHelpReq));
    observe(session, "event_help_Resource_Transport_x",
            onSuccess(&respResourceTransHelpReq, {"helperId", "helperName", "arriveTime", "grain", "iron"}));
}
