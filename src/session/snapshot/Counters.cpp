/*
 * Brings the player's limited actions and the waiting queues of building and research into the
 * CoolingManager. The login's action entries are first gathered by type, so that each setting can
 * look up its own, whatever their order. Actions that come back with time are reckoned up to the
 * present server time, the others are passed on as sent. Queues arrive as a start and a duration
 * and are turned into the seconds that are left.
 */
#include "session/snapshot/Counters.h"

#include <map>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "model/city/CoolingManager.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int64_t kHour = 3'600'000;
constexpr int64_t kQuickTraining = 300'000;
constexpr int kTrialBattles = 3;

/// What the server calls the limited actions.
enum Action {
    // The values are the numbers in the server's entries, so they must not be renumbered. The
    // constructor of Actions takes the first and the last of them as the bounds of the known
    // types.
    kTavernRefresh = 2,
    kLevy = 3,
    kTraining = 4,
    kFreeDraw = 5,
    kCopy = 6,
    kForceLevy = 7,
    kFolkDraw = 8,
    kKingDraw = 9,
    kSpeedTraining = 10,
    kBuildClear = 11,
    kTechClear = 12,
    kBuildHelp = 13,
    kResourceHelp = 14,
    kTrialBattle = 15,
    kFreeWish = 16,
    kDiamondWish = 17,
};

class Actions {
public:
    // An unknown type is logged but stored all the same, which is harmless to the lookups, as they
    // ask for known types. If a type comes twice, the later entry wins.
    explicit Actions(const loginToCp& login) {
        for (const auto& entry : login.welfarequeueinfo()) {
            if (entry.type() < kTavernRefresh || entry.type() > kDiamondWish) LOG_DEBUG("Welfare is error!!!");
            LOG_DEBUG("Action [%d]: count [%d], last time [%lld]", entry.type(), entry.remaincount(), entry.lasttime());
            m_mapCounts[entry.type()] = {entry.remaincount(), entry.lasttime()};
        }
    }

    /// All 0 when the server says nothing of it.
    CoolingManager::Counted get(Action action) const {
        const auto found = m_mapCounts.find(action);
        return found != m_mapCounts.end() ? found->second : CoolingManager::Counted{};
    }
    /// One more came back with each period since the last time.
    CoolingManager::Free getFree(Action action, int64_t period) const {
        // An example with a period of an hour: 2 were left 9,000,000 ms ago. Two whole periods
        // have passed, so the count is 4, and the next comes in (3,600,000 - 1,800,000) / 1000 =
        // 1800 seconds.
        const auto [count, lastTime] = get(action);
        // A last time ahead of the clock counts as just now; a negative span would lower the count
        // and stretch the wait beyond one period.
        const int64_t elapsed = std::max<int64_t>(getMillisServer() - lastTime, 0);
        return {toInt(count + elapsed / period), toInt((period - elapsed % period) / 1000)};
    }

private:
    std::map<int, CoolingManager::Counted> m_mapCounts;
};

void readActions(const Actions& actions, CoolingManager& cooling) {
    // The first four come back with time and need getFree with their period; the rest are taken as
    // they stand. Designated initializers must keep the order in which the fields are declared.
    cooling.syncServerCoolCountInfo({
        .tavernRefreshes = actions.getFree(kTavernRefresh, kHour),
        .levies = actions.getFree(kLevy, kHour),
        .quickTrainings = actions.getFree(kTraining, kQuickTraining),
        .copyAttempts = actions.getFree(kCopy, kHour),
        .freeDraws = actions.get(kFreeDraw),
        .folkDraws = actions.get(kFolkDraw),
        .kingDraws = actions.get(kKingDraw),
        .speedTrainings = actions.get(kSpeedTraining),
        .buildClears = actions.get(kBuildClear),
        .techClears = actions.get(kTechClear),
        .freeWishes = actions.get(kFreeWish),
        .diamondWishes = actions.get(kDiamondWish),
    });
    cooling.setForceLevyTime(actions.get(kForceLevy).count, actions.get(kForceLevy).lastTime);
    cooling.setBuildCoolingHelpCount(actions.get(kBuildHelp).count);
    cooling.setLastBuildCoolingHelpTime(actions.get(kBuildHelp).lastTime);
    cooling.setResourceTransHelpCount(actions.get(kResourceHelp).count);
    cooling.setLastResourceTransHelpTime(actions.get(kResourceHelp).lastTime);
    // The count sent is taken away from the 3 battles: 1 leaves 2, and no entry at all leaves 3.
    // The subtraction is done in 64 bits, and toInt narrows the result.
    cooling.setTryBattleCount(toInt(int64_t{kTrialBattles} - actions.get(kTrialBattle).count));
}

void readQueues(const loginToCp& login, CoolingManager& cooling) {
    // Both start at 0, so a queue that the login does not mention, or whose time is up, is written
    // as free.
    CoolingManager::QueueSeconds build{};
    CoolingManager::QueueSeconds tech{};
    // Asking for help is allowed unless a running queue's entry says otherwise, so this has to
    // come before the entries are read.
    for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) cooling.setBuildCoolingHelpPermission(queue, true);
    for (const auto& entry : login.upgradequeueinfo()) {
        const bool isBuild = entry.type() == 0;
        const int64_t left = entry.lasttime() + entry.usedtime() - getMillisServer();
        // A queue that has run out is passed over whole, its word on asking for help included, and
        // keeps the permission given above.
        if (left < 0) continue;
        // Queues are numbered from 1 and the arrays from 0. This check must come before the index
        // is used, for a wrong number would write outside the array.
        if (!CoolingQueues::exists(entry.index())) {
            LOG_ERROR("%s Queue is error ", isBuild ? "Build" : "Tech");
            continue;
        }
        (isBuild ? build : tech)[static_cast<size_t>(entry.index() - 1)] = toInt(left / 1000);
        if (isBuild && entry.has_canrequesthelp())
            cooling.setBuildCoolingHelpPermission(entry.index(), entry.canrequesthelp());
    }
    cooling.syncServerCoolQueneTime(build, tech);
}

}  // namespace

void readCounters(const loginToCp& login) {
    CoolingManager& cooling = *CoolingManager::createInstance();
    // Runs before the counts and queues are written, and goes by the role's level, so the role has
    // to be read by then.
    cooling.updateCoolingCfgByRoleLevel();
    readActions(Actions(login), cooling);
    readQueues(login, cooling);
}
