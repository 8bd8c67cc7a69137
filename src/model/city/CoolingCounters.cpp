/*
 * Keeps the player's limited actions in step with the server's clock. A sync turns the login reply
 * into local counters, regenerate then lets the timed ones grow, and the use and fill-up methods
 * change them as the player acts. Daily counts carry the time of their last change, while free
 * draws are reckoned from a stored count and the days since.
 */
#include "model/city/CoolingCounters.h"

#include "base/BMLog.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kFreeDrawsPerDay = 5;
constexpr int kMostFreeDraws = 15;

}  // namespace

void CoolingCounters::sync(const CoolCountInfo& info) {
    const int64_t now = getMillisServer();
    const auto sync = [now](RegeneratingCounter& counter, const Free& free) {
        // The server sends seconds from now, the counter wants a point in time: 90 seconds become
        // now + 90,000 ms.
        counter.set(free.count, now + int64_t{1000} * free.secondsToNext);
    };
    sync(m_oTavernRefreshes, info.tavernRefreshes);
    // A negative count stands for a full counter here, so this must follow the sync that has just
    // stored it.
    if (info.tavernRefreshes.count < 0) m_oTavernRefreshes.fillUp();
    sync(m_oLevies, info.levies);
    sync(m_oQuickTrainings, info.quickTrainings);
    sync(m_oCopyAttempts, info.copyAttempts);

    m_oFreeDraws = info.freeDraws;
    m_oFolkDraws.set(info.folkDraws.count, info.folkDraws.lastTime);
    m_oKingDraws.set(info.kingDraws.count, info.kingDraws.lastTime);
    m_oSpeedTrainings.set(info.speedTrainings.count, info.speedTrainings.lastTime);
    m_oFreeWishes.set(info.freeWishes.count, info.freeWishes.lastTime);
    setDiamondWishCount(info.diamondWishes.count, info.diamondWishes.lastTime);
    LOG_DEBUG("Free wishes [%d] at [%lld], diamond wishes [%d] at [%lld]", info.freeWishes.count,
              info.freeWishes.lastTime, info.diamondWishes.count, info.diamondWishes.lastTime);
}

void CoolingCounters::regenerate() {
    m_oTavernRefreshes.grow();
    m_oLevies.grow();
    m_oQuickTrainings.grow();
    // Only the copy attempts announce their growth.
    if (m_oCopyAttempts.grow()) post("event_refresh_copy_coun");
}

int CoolingCounters::use(RegeneratingCounter& counter, const char* name) {
    counter.use();
    post("event_refresh_event_hint");
    LOG_DEBUG("%s: [%d]", name, counter.getCount());
    return counter.getCount();
}

void CoolingCounters::fillUp(RegeneratingCounter& counter) {
    counter.fillUp();
    post("event_refresh_event_hint");
}

void CoolingCounters::callClearTavernCount() {
    LOG_DEBUG("Ask for all tavern refreshes");
    // The callback holds a reference, so the counters outlive the request even if the session
    // drops them meanwhile.
    requestChange("erasureDrunkeryTime", {getMyRoleId()}, m_oTavernTarget,
                  [self = Ref(this)] { self->fillUpTavernRefreshCount(); });
}

void CoolingCounters::callClearTrainingCount() {
    LOG_DEBUG("Ask for all quick trainings");
    requestChange("erasureQucikTrainTimes", {getMyRoleId()}, m_oTrainingTarget,
                  [self = Ref(this)] { self->fillUpTrainingCount(); });
}

void CoolingCounters::reduceAttCopyCount() {
    if (m_oCopyAttempts.getCount() > 0) m_oCopyAttempts.use();
}

int CoolingCounters::getFreeRewardCountAt(int64_t time) const {
    const int64_t days = getGameDay(time) - getGameDay(m_oFreeDraws.lastTime);
    if (days <= 0) return m_oFreeDraws.count;
    // With 3 draws left, two game days later there are 3 + 10 = 13, and after three days 18 is cut
    // to 15. Within the same day the stored count stands as it is.
    return static_cast<int>(std::min<int64_t>(m_oFreeDraws.count + kFreeDrawsPerDay * days, kMostFreeDraws));
}

void CoolingCounters::reduceFreeRewardCount(int64_t made) {
    // An answer may come for a draw older than the stored time. Taking the later one keeps the
    // time from moving back, which would grant the same day's draws twice.
    const int64_t time = std::max(made, m_oFreeDraws.lastTime);
    // The draws regained so far go into the count before the time moves on, or they would be lost:
    // 3 left yesterday become 8, less this one 7.
    m_oFreeDraws = {toInt(int64_t{getFreeRewardCountAt(time)} - 1), time};
    LOG_DEBUG("Free draws [%d]", m_oFreeDraws.count);
}

int CoolingCounters::getDiamondWishCount() const {
    uint32_t packed = 0;
    for (size_t i = 0; i < m_arrWishes.size(); ++i) {
        // Clamped to a byte, so that a large count can't spill into its neighbour. 2 for grain and
        // 1 for iron pack into 2 + 256 = 258.
        packed |= static_cast<uint32_t>(std::clamp(m_arrWishes[i].get(), 0, 0xff)) << 8 * i;
    }
    return static_cast<int>(packed);
}

void CoolingCounters::setDiamondWishCount(int packed, int64_t lastTime) {
    for (size_t i = 0; i < m_arrWishes.size(); ++i) {
        // The reverse: 258 gives 2 for grain and 1 for iron. All four share one time, as the
        // server sends only one.
        m_arrWishes[i].set(static_cast<int>(static_cast<uint32_t>(packed) >> 8 * i & 0xff), lastTime);
    }
    LOG_DEBUG("许愿粮食次数:[%d]", getWishGrain());
    LOG_DEBUG("许愿铁矿次数:[%d]", getWishIron());
    LOG_DEBUG("许愿灵魂次数:[%d]", getWishSoul());
    LOG_DEBUG("许愿战功次数:[%d]", getWishExploit());
}
