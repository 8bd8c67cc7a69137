/*
 * Runs a check about three times a second that sends a sign of life, lets records expire, and asks
 * how trainings, marches and foreign actions have ended. Each record carries its own counter and
 * delay, by which takeTurn spaces repeated questions; the ends come back as notices to the
 * observers set in the constructor. A stop notice or a changed series number holds the checks back
 * until a re-login has succeeded and the session is ready. Apart from the checks, grain and iron
 * are taken from the server and carried forward to the present.
 */
#include "session/AutoRequester.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Host.h"
#include "base/SdkMgr.h"
#include "base/ToInt.h"
#include "engine/core/Scheduler.h"
#include "localdb/VarMgr.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/TrainingAwards.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/Training.h"
#include "model/world/ActionStart.h"
#include "model/world/Marching.h"
#include "net/BMNetMgr.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"
#include "session/CtrlFunc.h"
#include "session/Expiry.h"
#include "session/HouseChoice.h"
#include "session/Lists.h"
#include "session/LoginStatus.h"
#include "session/ReLogin.h"
#include "session/Responser.h"
#include "session/TrainingEnd.h"
#include "session/results/ActionEnds.h"

namespace {

constexpr float kInterval = 0.334f;
constexpr float kKeepAlive = 60;
constexpr float kSyncAgain = 5;
/// Milliseconds after which an answer's time is no longer now.
constexpr int64_t kLate = 10'000;

/// Counts the record's delay down, and tells whether its result has to be asked for now. The next time would be later
/// each time.
template <class Record>
bool takeTurn(Record& record, float seconds, int64_t now) {
    // With steps of 0.334 a delay of 0.5 falls to 0.166 and refuses, then to 0 and allows. The end
    // has to lie before now: at the very same millisecond the record still waits.
    record.setDelay(std::max(record.getDelay() - seconds, 0.0f));
    if (record.getMillisEnd() >= now || record.getDelay() > 0) return false;
    // The counter is raised first, so the new delay belongs to the question that is about to be
    // asked.
    record.setCounter(record.getCounter() + 1);
    record.setDelay(getDelayByCounter(record.getCounter()));
    return true;
}

/// Whether the server still has to tell how it ends.
template <class Record>
bool isOpen(const Record& record) {
    // A battle that is held back isn't asked about, however long ago it should have ended.
    return record.getIsAlive() && !(record.getIsBattling() && isHeldBack(record.getBattleId()));
}

/// All who fight in a battle learn its end from one reply, and wait for it together.
template <class Record>
void awaitBattle(const std::vector<Ref<Record>>& records, int64_t battleId, int counter, float delay) {
    for (const Ref<Record>& record : records) {
        if (!record->getIsBattling() || record->getBattleId() != battleId) continue;
        // The record that asks may be in the list too: it gets its own values back, which changes
        // nothing.
        record->setCounter(counter);
        record->setDelay(delay);
    }
}

/// Asks how a march, or what another lord does, has ended.
template <class Record>
void reqEnd(AutoRequester* owner, const Record& record, const char* by) {
    // Tested before the battle, so a scout party is asked about by its own id even while it is
    // marked as battling.
    if (record.getActionType() == ActionType::Scout) {
        LOG_DEBUG("\"%sscout party\" ask result from server~", by);
        request(owner, "scoutEnd", {getMyRoleId(), record.getId(), record.getMillisBegin()}, {.wait = false});
        return;
    }
    LOG_DEBUG("\"%soperate party\" ask result from server~", by);
    if (record.getIsBattling()) {
        const DataModel& model = *DataModel::sharedInstance();
        awaitBattle(model.getMarchingArray(), record.getBattleId(), record.getCounter(), record.getDelay());
        awaitBattle(model.getActionStartArray(), record.getBattleId(), record.getCounter(), record.getDelay());
        request(owner, "battleEnd", {getMyRoleId(), record.getBattleId(), record.getMillisBegin()}, {.wait = false});
    } else {
        request(owner, "marchEnd", {getMyRoleId(), record.getId(), record.getMillisBegin()}, {.wait = false});
    }
}

/// What the server has reckoned, and what has grown since.
int getTotal(int total, int64_t perHour, int64_t seconds) {
    const auto perSecond = static_cast<double>(perHour / 3600);
    // At 7200 an hour, 1000 become 1120 after a minute. Grain can also shrink: 100 at -7200 an
    // hour would come to -20, and is held at 0.
    return std::max(toInt(total + static_cast<double>(seconds) * perSecond), 0);
}

}  // namespace

// Takes the present connection for the one that the player is logged in over, so it has to be
// created after the login on it.
AutoRequester::AutoRequester() : m_iLoggedIn(BMNetMgr::sharedInstance().getSeries()) {
    observe(this, "event_produce_end", endTraining);
    observe(this, "event_march_end", respMarchEnd);
    observe(this, "event_scout_end", [](const args& reply) { respScoutEnd(reply); });
    observe(this, "event_battle_end", [](const args& reply) { respBattleEnd(reply); });
    observe(this, "event_stop_auto_requester", &AutoRequester::eventForbidChecking);
    observe(this, "event_re_login", &AutoRequester::reqReLogin);
    observe(this, "event_reco_synchron", &AutoRequester::respReLogin);
    timers().schedule({this, &AutoRequester::check}, {.every = kInterval});
}

// The series number guards the time before the stop notice is heard. Both guards have to be lifted
// again by respReLogin, or nothing is checked any more.
void AutoRequester::check(float seconds) {
    // The connection may have been lost within this frame.
    if (m_bForbidChecking || BMNetMgr::sharedInstance().getSeries() != m_iLoggedIn) return;
    // Read once, so that all steps of this check judge by the same moment.
    const int64_t now = getMillisServer();
    keepAlive(seconds);
    expireRecords(now);
    checkTrainings(seconds, now);
    checkMarches(seconds, now);
    checkForeignActions(seconds, now);
}

void AutoRequester::keepAlive(float seconds) {
    m_fUntilBackGame -= seconds;
    if (m_fUntilBackGame > 0) return;
    reqBackGame();
    // Set anew rather than added to: after a gap of 300 seconds one request goes out, not five.
    m_fUntilBackGame = kKeepAlive;
}

void AutoRequester::checkTrainings(float seconds, int64_t now) {
    for (const Ref<Training>& training : getMyCity()->getTrainingArray()) {
        if (!takeTurn(*training, seconds, now)) continue;
        request(this, "produceEnd", {getMyRoleId(), training->getId()}, {.wait = false});
        // Records behind this one don't count down in this check. They get their turn in a later
        // one, while this one waits for its new delay.
        return;
    }
}

void AutoRequester::checkMarches(float seconds, int64_t now) {
    for (const Ref<Marching>& march : DataModel::sharedInstance()->getMarchingArray()) {
        // The order matters: a march that isn't open never reaches takeTurn, so its counter and
        // delay stand still meanwhile.
        if (!isOpen(*march) || !takeTurn(*march, seconds, now)) continue;
        reqEnd(this, *march, "");
        return;
    }
}

void AutoRequester::checkForeignActions(float seconds, int64_t now) {
    for (const Ref<ActionStart>& action : DataModel::sharedInstance()->getActionStartArray()) {
        if (!isOpen(*action) || !takeTurn(*action, seconds, now)) continue;
        reqEnd(this, *action, "by ");
        return;
    }
}

void AutoRequester::reqBackGame() {
    if (getMyRole() == nullptr) {
        LOG_DEBUG("There is no lord");
        return;
    }
    // A connection can die without a word: then nothing else comes either.
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    // The count is taken now, before the request goes out, so that it can later be compared with
    // what has arrived since.
    const auto giveUp = [&connection, signs = connection.getSignsOfLife()] { connection.giveUpSilent(signs); };
    const auto answered = [this, asked = getMillisServer()](const backGame& result) { respBackGame(result, asked); };
    request(this, "backGame", {getMyRoleId()}, answered, {.wait = false, .unanswered = giveUp});
}

void AutoRequester::respBackGame(const backGame& result, int64_t asked) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // The device may have slept meanwhile. Our own clock has run on.
    const bool isLate = getMillisServer() - asked > kLate;
    // An answer after 3 seconds sets the clock; one after 12 seconds is past the limit, and its
    // time would put the clock back by about as much.
    if (result.has_currenttime() && !isLate) BMClock::sharedInstance().setMillisServer(result.currenttime());
    // Posted even when the clock was left alone, so the listeners are refreshed by each successful
    // answer.
    post("event_timing_done");
    post("event_refresh_marching_troop");
}

void AutoRequester::reqBackMicroSync() {
    if (getMyCity() == nullptr) return;
    request(this, "microSync", {getMyRoleId()}, &AutoRequester::respBackMicroSync, {.wait = false});
}

void AutoRequester::respBackMicroSync(const microSync& result) {
    if (result.operatestatus() != iSUCCESS) {
        // Until it is told, the player sees what he had when he left.
        LOG_WARN("The store was refused: %d", result.operatestatus());
        // Each refusal plans the next try, so it goes on every few seconds until the server
        // accepts.
        timers().scheduleOnce({this, &AutoRequester::reqBackMicroSync}, kSyncAgain);
        return;
    }
    // Both amounts have to be there before either is stored, so the city never holds one new and
    // one old.
    if (!result.has_grain()) return LOG_DEBUG("The grain is missing");
    if (!result.has_iron()) return LOG_DEBUG("The iron is missing");
    // Whole seconds since the server reckoned: 2900 milliseconds count as 2. A time ahead of our
    // clock counts as 0, as does a missing one, and the amounts are then taken as they are.
    const int64_t elapsed =
        result.has_calculatetime() ? std::max<int64_t>(getMillisServer() - result.calculatetime(), 0) / 1000 : 0;
    LOG_DEBUG("Delay time [%d]", elapsed);
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    // Widened before adding, so that large rates can't overflow. The troops eat grain only, which
    // is why this rate can fall below zero and that of iron has no such part.
    const int64_t grainPerHour = int64_t{resources.getGrainProduceTotalPerHour()} +
                                 resources.getGrainWildProduceTotalPerHour() - resources.getTroopConsumeTotalPerHour();
    const int64_t ironPerHour =
        int64_t{resources.getIronProduceTotalPerHour()} + resources.getIronWildProduceTotalPerHour();
    City& city = *getMyCity();
    city.setTotalGrain(getTotal(result.grain(), grainPerHour, elapsed));
    city.setTotalIron(getTotal(result.iron(), ironPerHour, elapsed));
    LOG_DEBUG("Grain sync[%ld], Iron sync[%ld]!", city.getTotalGrain(), city.getTotalIron());
}

void AutoRequester::reqReLogin() {
    const int series = BMNetMgr::sharedInstance().getSeries();
    // The notice may come more than once for one connection, but a login goes out over it only
    // once.
    if (series == m_iSeries) return;
    SessionState::sharedInstance().setNotReady();
    const std::string device = jntGetUuid();
    const bool isSent =
        request(this, "loginToCp",
                {AccountValues::sm_oStrTokenKey, "2", device, SdkMgr::sharedInstance().getPlatformName(), device,
                 AccountValues::sm_oStrGuid, "adr", "PK"});
    // Remembered only when it was really sent, so a failed attempt can be repeated over the same
    // connection.
    if (isSent) m_iSeries = series;
}

void AutoRequester::respReLogin(const loginToCp& login) {
    if (login.operatestatus() == kTokenInvalid) {
        LOG_WARN("Failed to relogin, server may have restarted!");
        return logout(false);
    }
    // Any other status ends the session, and the player is told which one it was.
    if (login.operatestatus() != kWelcomeBack) return logoutFor(login.operatestatus());
    if (login.has_currenttime()) BMClock::sharedInstance().setMillisServer(login.currenttime());
    if (!synLoginToCp(login)) {
        LOG_ERROR("Failed to relogin, logout to avoid crash");
        return logout(false);
    }
    LOG_INFO("Succeed to relogin");
    m_fUntilBackGame = kKeepAlive;
    // Takes the connection that the login went out over, not the present one: if that has been
    // lost again meanwhile, the numbers differ and the checks go on resting.
    m_iLoggedIn = m_iSeries;
    SessionState::sharedInstance().setReady([this] {
        // Lifted only when the session is ready, so no check asks for anything between the reply
        // and that moment.
        m_bForbidChecking = false;
        reqLists();
        reportHouseChoice();
        reportTrainings();
        RoleInfoMgr::sharedInstance()->reqGetGiftInfo();
        RoleInfoMgr::sharedInstance()->reqDailyMission();
        Responser::sharedInstance()->reqPaymentSuccess();
    });
    post("event_timing_done");
    post("event_refresh_by_force");
}
