/*
 * Keeps the player's state current between replies. The constructor sends the first requests,
 * observes the claims in the welfare centre to ask for the gifts again, and starts three timers.
 * Replies update the role, DailyMissions and the gifts, while the timers watch for a new game day
 * and recompute the menu's counts and the city's protection. m_pGift is shared: setGiftInfo()
 * replaces it, addActivity() raises it and refreshMenuEffects() reads it.
 */
#include "model/role/RoleInfoMgr.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Search.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "engine/core/Scheduler.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseVip.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/Grant.h"
#include "model/city/City.h"
#include "model/city/ResourceChange.h"
#include "model/guide/DailyMissions.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kRenamePrice = 500;
/// What comes back when the player claims something in the welfare centre.
constexpr const char* kGiftReplies[] = {"event_get_sgin_award",     "event_get_login_award",
                                        "event_get_activity_award", "event_get_level_award",
                                        "event_get_frituion_award", "event_get_invite_role_award"};

/// Null when recharging brings the lord no higher.
const BaseVip* getNextVip(const Role& role) {
    if (role.getVipLevel() >= kHighestVip) return nullptr;
    // Null also when the table lacks the next level, which ends the loop in updateVipLevel().
    return rowsOf<BaseVip>().find(role.getVipLevel() + 1);
}

void rename(const std::string& name, int price) {
    Role& role = *getMyRole();
    // Taken before setName(), or the notice would carry the new name twice.
    const NameChange change{role.getName(), name};
    changeResoure(RsType::Diamond, -price);
    role.setName(name);
    MissionManager::sharedInstance()->testFinish("changeRoleName", {.value = 1});
    post("event_change_self_name", change);
}

int64_t getMyCityTime(FieldValue<int64_t> (City::*time)() const) {
    const City* city = getMyCity();
    // Without a city the end time is 0, which has long passed, so the protection counts as over.
    return city != nullptr ? (city->*time)() : 0;
}

void respDailyMission(const getDailyTaskList& list) {
    DailyMissions* missions = DailyMissions::sharedInstance();
    // A failed reply leaves the missions as they were.
    if (list.operatestatus() != iSUCCESS || missions == nullptr) return;
    constexpr int kRewardTaken = 2;
    missions->getDaliyMission().clear();
    for (const auto& task : list.dailytaskinfo()) {
        // Tasks whose reward was taken are left out, so what remains can still be worked on or
        // claimed.
        if (task.taskstatus() == kRewardTaken) continue;
        auto mission = Mission::create();
        mission->setType(MissionType::Daily);
        mission->setId(task.taskid());
        mission->setStatus(static_cast<MissionStatus>(task.taskstatus()));
        mission->setExperience(task.gexperience());
        mission->setCoin(task.gcoin());
        mission->setLastTime(getMillisServer());
        missions->saveMissionDaliy(mission);
    }
    // An empty reply isn't a finished day: 5 tasks that were all taken give true, no tasks give
    // false.
    missions->setAllDone(list.dailytaskinfo_size() > 0 && missions->getDaliyMission().empty());
}

/// What its reward is, the player's list of the day knows.
void takeDailyReward(int missionId) {
    constexpr int kLiveness = 2;
    DailyMissions* missions = DailyMissions::sharedInstance();
    const auto isIt = [missionId](const Mission& mission) { return mission.getId() == missionId; };
    const Ref<Mission> mission = findFirst(missions->getDaliyMission(), isIt);
    // A mission that has left the list grants nothing, so a second reply for it can't pay twice.
    if (mission == nullptr) return;
    grant({{RsType::Coin, mission->getCoin()}, {RsType::Experience, mission->getExperience()}});
    missions->removeMissionDaliy(missionId);
    RoleInfoMgr::sharedInstance()->addActivity(kLiveness);
}

void finishDailyMissions(const autoAccomplishDailyTask& reply) {
    // Widened before the sign changes, so the negation can't overflow. No reward is granted here:
    // the missions stay in the list as finished, and each is claimed through reqDailyReward().
    changeResoure(RsType::Diamond, -int64_t{reply.needmoney()});
    for (const Ref<Mission>& mission : DailyMissions::sharedInstance()->getDaliyMission())
        mission->setStatus(MissionStatus::Finished);
}

}  // namespace

RoleInfoMgr::RoleInfoMgr() {
    reqGetGiftInfo();
    reqDailyMission();
    for (const char* reply : kGiftReplies) observe(this, reply, &RoleInfoMgr::reqGetGiftInfo);
    // A reward that has been taken doesn't wait any longer.
    observe(this, "refresh_main_task_finish", &RoleInfoMgr::refreshMenuEffects);
    timers().schedule({this, &RoleInfoMgr::beginDay}, {.every = 1});
    timers().schedule({this, &RoleInfoMgr::refreshMenuEffects}, {.every = 1});
    timers().schedule({this, &RoleInfoMgr::refreshCityStatus}, {.every = 1});
}

// The mission counts as open until its status is Finished. After that, or with another mission or
// none, the price is 500.
int RoleInfoMgr::getRenamePrice() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const bool isAskedFor = mission != nullptr && mission->getId() == kChooseName;
    return isAskedFor && mission->getStatus() != MissionStatus::Finished ? 0 : kRenamePrice;
}

// The price is worked out when the request is made, not at the reply: by then the mission may have
// finished, and a free renaming would cost 500.
void RoleInfoMgr::reqChangeRoleName(const std::string& name, const Callback<int>& answered) {
    requestChange("changeRoleName", {getMyRoleId(), name}, answered,
                  [name, price = getRenamePrice()] { rename(name, price); });
}

// Climbs one level at a time and never lowers it. If levels 1 to 3 need 100, 500 and 1000
// diamonds, 600 recharged take a lord from level 0 to 2.
void RoleInfoMgr::updateVipLevel() {
    Role* role = getMyRole();
    if (role == nullptr) return;
    for (const BaseVip* next = getNextVip(*role); next != nullptr; next = getNextVip(*role)) {
        if (role->getRechargedDiamond() < next->getDiamond()) return;
        role->setVipLevel(role->getVipLevel() + 1);
    }
}

// With 120 recharged and 500 needed it gives 380; without a next level it gives 0.
// updateVipLevel() has to run first after a recharge, as a threshold already passed would give a
// negative number.
int RoleInfoMgr::getRechargeDiamondRemainingToNextVipLevel() const {
    const Role* role = getMyRole();
    const BaseVip* next = role != nullptr ? getNextVip(*role) : nullptr;
    return next != nullptr ? toInt(int64_t{next->getDiamond()} - role->getRechargedDiamond()) : 0;
}

int RoleInfoMgr::getVipProgressBarPercentage() const {
    const Role* role = getMyRole();
    const BaseVip* next = role != nullptr ? getNextVip(*role) : nullptr;
    // A demand of 0 must not reach the division below.
    if (next == nullptr || next->getDiamond() <= 0) return 0;
    const float recharged = static_cast<float>(role->getRechargedDiamond()) * 100;
    // Rounded down: 499 of 500 gives 99, not 100.
    return toInt(std::floor(recharged / static_cast<float>(next->getDiamond())));
}

std::string RoleInfoMgr::getVipProgressBarInfo() const {
    const Role* role = getMyRole();
    if (role == nullptr) return "";
    // Level 3 shows the demand of level 4. The highest level, 9, has no next one and shows its
    // own.
    const int shown = std::min(role->getVipLevel(), kHighestVip - 1) + 1;
    const BaseVip* vip = rowsOf<BaseVip>().find(shown);
    if (vip == nullptr) {
        LOG_ERROR("The rows of this VIP level and the next one are missing");
        return "";
    }
    return formatStr("%d / %d", role->getRechargedDiamond(), vip->getDiamond());
}

bool RoleInfoMgr::isNewbieProtectTimeOut() const {
    // At the very millisecond of the end the protection is already over.
    return getMillisServer() >= getMyCityTime(&City::getNewbieProtectEndTime);
}

bool RoleInfoMgr::isMoveCityProtectTimeOut() const {
    return getMillisServer() >= getMyCityTime(&City::getMoveProtectEndTime);
}

void RoleInfoMgr::refreshCityStatus() {
    if (City* city = getMyCity()) {
        // Both protection bits are cleared, and those still running are set again below; the other
        // bits of the status stay.
        int status = city->getStatus() & ~(kCityNewbieProtected | kCityMoveProtected);
        if (!isNewbieProtectTimeOut()) status |= kCityNewbieProtected;
        if (!isMoveCityProtectTimeOut()) status |= kCityMoveProtected;
        city->setStatus(status);
    }
}

void RoleInfoMgr::refreshMenuEffects() {
    // This has to be a copy: refresh() changes the map in place, so a reference would always equal
    // the result and nothing would be posted.
    const std::map<int, int> before = getMenuEffects();
    m_oMenuEffects.refresh(m_pGift);
    if (getMenuEffects() != before) post("event_refresh_menu_effects");
}

void RoleInfoMgr::addActivity(int points) {
    // Does nothing until the gifts are known. The sum is formed in 64 bits, so it can't overflow
    // before toInt() narrows it.
    if (m_pGift != nullptr) m_pGift->setActivity(toInt(int64_t{m_pGift->getActivity()} + points));
}

void RoleInfoMgr::setGiftInfo(const Ref<Gift>& gift) {
    m_pGift = gift;
    post("event_refresh_gifts");
}

void RoleInfoMgr::beginDay() {
    // This runs with every tick of the timer but asks only when the game day differs from the one
    // noted at the last request.
    if (getGameDay(getMillisServer()) != m_lGiftDay) reqGetGiftInfo();
}

void RoleInfoMgr::reqGetGiftInfo() {
    // Noted when asking, not at the reply, or beginDay() would ask again at every tick until the
    // reply came.
    m_lGiftDay = getGameDay(getMillisServer());
    request(this, "getGiftProgress", {getMyRoleId()}, &RoleInfoMgr::respGetGiftInfo, {.wait = false});
}

void RoleInfoMgr::respGetGiftInfo(const getGiftProgress& reply) {
    const int status = reply.operatestatus();
    // After a failure the last known gifts stay. They also stay when the reply yields no gift
    // object.
    if (status != iSUCCESS) return alertRespInfo(status);
    if (const Ref<Gift> gift = Gift::createWithString(reply)) setGiftInfo(gift);
}

void RoleInfoMgr::reqDailyMission(const Callback<int>& answered) {
    // The missions are updated before the caller hears the status, so he can read the new list at
    // once. When no reply comes he hears kUnanswered instead.
    const auto settle = [answered](const getDailyTaskList& reply) {
        respDailyMission(reply);
        answered(reply.operatestatus());
    };
    request(this, "getDailyTaskList", {getMyRoleId()}, settle,
            {.wait = false, .unanswered = [answered] { answered(kUnanswered); }});
}

void RoleInfoMgr::reqDailyReward(int missionId, const Callback<int>& answered) {
    requestChange("getDailyTaskAward", {getMyRoleId(), missionId}, answered,
                  [missionId] { takeDailyReward(missionId); });
}

void RoleInfoMgr::reqFinishAll(const Callback<int>& answered) {
    // The price isn't known when asking; finishDailyMissions() reads it from the reply.
    requestChange("autoAccomplishDailyTask", {getMyRoleId()}, answered, finishDailyMissions);
}
