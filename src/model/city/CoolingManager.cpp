/*
 * Runs the building and technology queues between the server's replies. The login reply sets the
 * queues' ends and starts a timer that each second finishes what has passed and lets the free
 * actions grow. Access through getQueues first opens what the VIP level grants. Clearing takes two
 * steps: getQueueClear quotes a price with its time, and clearQueue sends that quote and applies
 * the change once it is granted.
 */
#include "model/city/CoolingManager.h"

#include "base/BMLog.h"
#include "engine/core/Scheduler.h"
#include "localdb/rows/BaseVip.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceChange.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

CoolingManager* CoolingManager::sharedInstance(CityNumber city) {
    switch (city) {
        case CityNumber::Main:
            if (SessionSingleton::sharedInstance() == nullptr) {
                LOG_DEBUG("The main city's queues aren't there yet");
            }
            return SessionSingleton::sharedInstance();
        case CityNumber::Second:
        case CityNumber::Third:
            return nullptr;
    }
    // Reached only by a number cast to CityNumber that is none of its values.
    LOG_ERROR("got not exist cool manage");
    return nullptr;
}

CoolingManager::CoolingManager() {
    observe(this, "event_timing_done", &CoolingManager::callApplicationWillEnterForeground);
    updateCoolingCfgByRoleLevel();
}

void CoolingManager::syncServerCoolCountInfo(const CoolCountInfo& info) {
    sync(info);
    // The daily clears live in the queues, whose price depends on them, so the base class's sync
    // leaves them out.
    m_oBuild.getClears().set(info.buildClears.count, info.buildClears.lastTime);
    m_oTech.getClears().set(info.techClears.count, info.techClears.lastTime);
}

void CoolingManager::syncServerCoolQueneTime(const QueueSeconds& build, const QueueSeconds& tech) {
    const int64_t now = getMillisServer();
    const auto sync = [now](CoolingQueues& queues, const QueueSeconds& seconds) {
        for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) {
            const int left = seconds[static_cast<size_t>(queue - 1)];
            // An end of 0 marks an idle queue, so 0 seconds must stay 0 and not become now. With
            // 60 seconds left the end is now + 60,000 ms.
            queues.setEnd(queue, left != 0 ? now + int64_t{1000} * left : 0);
        }
    };
    sync(m_oBuild, build);
    sync(m_oTech, tech);
    timers().schedule({this, &CoolingManager::updateTime}, {.every = 1});
    // Catches up at once instead of waiting for the timer's first tick.
    updateTime();
}

void CoolingManager::updateCoolingCfgByRoleLevel() {
    // Closed first and then opened by the VIP row, so a queue that is no longer granted doesn't
    // stay open. This comes before the early returns below and so works without a town hall, in
    // which case the limits keep their old values.
    m_oBuild.closeAdditional();
    m_oTech.closeAdditional();
    openQueuesByVip();
    const Building* building = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    if (building == nullptr) return;
    const auto* hall = getBuildings<TownHall>(building);
    if (hall == nullptr) {
        LOG_DEBUG("There is no town hall");
        return;
    }
    // The table holds seconds, the queues reckon in milliseconds.
    m_oBuild.setLimit(int64_t{1000} * hall->getBuildingColdTime());
    m_oTech.setLimit(int64_t{1000} * hall->getTechColdTime());
}

void CoolingManager::openQueuesByVip() {
    const BaseVip* vip = getMyBaseVip();
    if (vip == nullptr) return;
    m_oBuild.open(vip->getCountQueueBuild());
    m_oTech.open(vip->getCountQueueTech());
}

CoolingQueues& CoolingManager::getQueues(QueueKind kind) {
    // Done at each access, so a new VIP level takes effect without a notice. That is why methods
    // that go through here can't be const.
    openQueuesByVip();
    return kind == QueueKind::Build ? m_oBuild : m_oTech;
}

void CoolingManager::updateTime() {
    const int64_t now = getMillisServer();
    m_oBuild.finishPassed(now);
    m_oTech.finishPassed(now);
    regenerate();
}

void CoolingManager::callApplicationWillEnterForeground() {
    updateTime();
    // Works on a copy, since a target may add or remove targets while it is called, which would
    // upset a loop over the member.
    const auto targets = m_vecUpdateTimeTargets;
    for (const Callback<>& target : targets) target();
}

void CoolingManager::setUpdateTimeTarget(const Callback<>& target) {
    // Leaves one target per owner: setting another replaces the first.
    removeUpdateTimeTarget(target.owner());
    m_vecUpdateTimeTargets.push_back(target);
}

void CoolingManager::removeUpdateTimeTarget(const Object* owner) {
    // Targets whose owner is null are swept out on the same occasion.
    std::erase_if(m_vecUpdateTimeTargets,
                  [owner](const Callback<>& target) { return target.owner() == nullptr || target.owner() == owner; });
}

bool CoolingManager::insert(CoolingQueues& queues, int queue, int seconds) {
    // A refused insert changes nothing to show, so no notice goes out.
    if (!queues.insert(queue, seconds, getMillisServer())) return false;
    post("event_refresh_event_hint");
    return true;
}

CoolingManager::ShownQueue CoolingManager::getShownQueue(QueueKind kind) {
    const CoolingQueues& queues = getQueues(kind);
    const int64_t now = getMillisServer();
    const int queue = queues.choose(now);
    return {queue, TimeLeft::ofMillis(queues.getEnd(queue) - now)};
}

void CoolingManager::reduceCoolingTimeByindex(int queue) {
    // With 400 seconds left, 100 remain. An end that is already passed is dealt with by the next
    // updateTime.
    m_oBuild.setEnd(queue, m_oBuild.getEnd(queue) - kHelpedMillis);
    post("event_refresh_event_hint");
}

bool CoolingManager::getBuildCoolingHelpPermission(int queue) const {
    // Queues count from 1 and the array from 0; the check keeps queue 0 or one beyond the last
    // from reaching outside it.
    return CoolingQueues::exists(queue) && m_arrHelpPermissions[static_cast<size_t>(queue - 1)];
}

void CoolingManager::setBuildCoolingHelpPermission(int queue, bool permitted) {
    if (CoolingQueues::exists(queue)) m_arrHelpPermissions[static_cast<size_t>(queue - 1)] = permitted;
}

CoolingManager::QueueClear CoolingManager::getQueueClear(QueueKind kind, int queue) {
    const int64_t now = getMillisServer();
    // Price and time come from the same reading of the clock, so the quote is consistent in
    // itself.
    return {kind, queue, getQueues(kind).getClearCost(queue, now), now};
}

void CoolingManager::clearQueue(const QueueClear& agreed, const Callback<int>& answered) {
    const City* city = getMyCity();
    if (city == nullptr) return;
    LOG_DEBUG("clear cool time： %s", getFormatDate(agreed.time));
    const auto [kind, queue, price, time] = agreed;
    const int baseCost = getQueues(kind).getBaseCost(queue, getMillisServer());
    // Diamonds, queue and count change only in the callback, which holds its own reference to the
    // manager and a copy of the quote.
    requestChange("clearCoolQueue", {getMyRoleId(), city->getId(), queue, kind, time, baseCost}, answered,
                  [self = Ref(this), agreed] {
                      // Takes the price that was agreed on, not a new one: the queue has gone on
                      // running since the quote.
                      changeResoure(RsType::Diamond, -agreed.price);
                      self->finishQueue(agreed.kind, agreed.queue);
                      self->getQueues(agreed.kind).getClears().add(1);
                  });
}

void CoolingManager::finishQueue(QueueKind kind, int queue) {
    getQueues(kind).setEnd(queue, 0);
    // The next work in this queue may ask the alliance for help again. Technology queues have no
    // such permission.
    if (kind == QueueKind::Build) setBuildCoolingHelpPermission(queue, true);
    post("event_refresh_event_hint");
}
