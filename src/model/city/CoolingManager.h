#pragma once

#include "base/SessionSingleton.h"
#include "model/city/CoolingCounters.h"
#include "model/city/CoolingQueues.h"

/// What an alliance member's help takes off a building queue.
inline constexpr int64_t kHelpedMillis = 300'000;

enum class CityNumber { Main = 1, Second = 2, Third = 3 };

/// Keeps what runs on the server's clock between its replies: the queues for buildings and technologies, and the
/// player's limited actions. Queues are numbered from 1.
class CoolingManager final : public CoolingCounters, public SessionSingleton<CoolingManager> {
public:
    CoolingManager();

    /// Null outside a session. Only the main city has one.
    static CoolingManager* sharedInstance(CityNumber city = CityNumber::Main);

    // What the server says at the login.

    void syncServerCoolCountInfo(const CoolCountInfo& info);
    /// The seconds that the queues 1 to 3 have left.
    using QueueSeconds = std::array<int, CoolingQueues::kCount>;
    void syncServerCoolQueneTime(const QueueSeconds& build, const QueueSeconds& tech);

    /// Reads anew how many queues are open, and how much they take on.
    void updateCoolingCfgByRoleLevel();

    // Work for the queues.

    /// False when the queue is closed or full.
    bool insertCoolingToBuildQueue(int queue, int seconds) {
        return insert(getQueues(QueueKind::Build), queue, seconds);
    }
    bool insertCoolingToTechQueue(int queue, int seconds) { return insert(getQueues(QueueKind::Tech), queue, seconds); }
    /// Whether any open queue takes work now.
    bool buildQueueIsFree() { return getQueues(QueueKind::Build).isAnyFree(getMillisServer()); }
    bool techQueneIsFree() { return getQueues(QueueKind::Tech).isAnyFree(getMillisServer()); }
    /// Whether the queue takes work now, open or not.
    bool applyUpgradeBuilding(int queue) const { return m_oBuild.takesWork(queue, getMillisServer()); }
    bool applyUpgradeTech(int queue) const { return m_oTech.takesWork(queue, getMillisServer()); }
    /// Whether the queue is open and has work.
    bool isBuildBusy(int queue) { return getQueues(QueueKind::Build).isBusy(queue); }
    bool isTechBusy(int queue) { return getQueues(QueueKind::Tech).isBusy(queue); }

    // What the queues have left.

    struct ShownQueue {
        int queue;
        TimeLeft left;
    };
    /// The queue to show: the first open one that takes work, else the one that ends first.
    ShownQueue getShownQueue(QueueKind kind);
    /// When the open queues take work, now and after some of so many seconds.
    CoolingQueues::Rest foresee(QueueKind kind, int seconds) {
        return getQueues(kind).foresee(int64_t{1000} * seconds, getMillisServer());
    }
    /// How much a queue takes on.
    TimeLeft getBuildCoolingMax() const { return TimeLeft::ofMillis(m_oBuild.getLimit()); }
    TimeLeft getTechCoolingMax() const { return TimeLeft::ofMillis(m_oTech.getLimit()); }
    /// When a queue ends; 0 for an idle one.
    int64_t getBuildCoolingTimeByIndex(int queue) const { return m_oBuild.getEnd(queue); }
    int64_t getTechCoolingTimeByIndex(int queue) const { return m_oTech.getEnd(queue); }

    /// An alliance member helped with a building queue.
    void reduceCoolingTimeByindex(int queue);
    /// Whether the alliance may be asked to help with a building queue.
    bool getBuildCoolingHelpPermission(int queue) const;
    void setBuildCoolingHelpPermission(int queue, bool permitted);

    // Clearing a queue for diamonds.

    struct QueueClear {
        QueueKind kind;
        int queue;
        int price;
        /// When the price was reckoned: the server reckons with this time.
        int64_t time;
    };
    /// What it takes now.
    QueueClear getQueueClear(QueueKind kind, int queue);
    /// At the price that the player has agreed to.
    void clearQueue(const QueueClear& agreed, const Callback<int>& answered);
    /// Makes a queue idle.
    void finishQueue(QueueKind kind, int queue);

    // Who corrects what it counts down itself when the server's clock was set anew, as after each return to the
    // program.

    void setUpdateTimeTarget(const Callback<>& target);
    void removeUpdateTimeTarget(const Object* owner);

private:
    void updateTime();
    void callApplicationWillEnterForeground();
    void openQueuesByVip();
    /// As many of them are open as the VIP level grants by now.
    CoolingQueues& getQueues(QueueKind kind);
    static bool insert(CoolingQueues& queues, int queue, int seconds);

    CoolingQueues m_oBuild{{"Building", "building"}};
    CoolingQueues m_oTech{{"Tech cooling", "tech"}};
    std::array<bool, CoolingQueues::kCount> m_arrHelpPermissions{true, true, true};
    std::vector<Callback<>> m_vecUpdateTimeTargets;
};
