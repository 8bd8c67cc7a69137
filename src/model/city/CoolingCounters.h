#pragma once

#include <array>

#include "engine/core/Callback.h"
#include "model/Field.h"
#include "model/city/DailyCount.h"
#include "model/city/RegeneratingCounter.h"

/// The player's limited actions between the server's replies: free ones that come back with time, and what is counted
/// anew each day.
class CoolingCounters : public Object {
public:
    /// What the server says at the login.
    struct Free {
        int count = 0;
        int secondsToNext = 0;
    };
    struct Counted {
        int count = 0;
        int64_t lastTime = 0;
    };
    struct CoolCountInfo {
        Free tavernRefreshes;
        Free levies;
        Free quickTrainings;
        Free copyAttempts;
        Counted freeDraws;
        Counted folkDraws;
        Counted kingDraws;
        Counted speedTrainings;
        Counted buildClears;
        Counted techClears;
        Counted freeWishes;
        Counted diamondWishes;
    };

    // Free actions that come back with time.

    struct FreeActions {
        int count;
        /// Until the next one comes back.
        TimeLeft next;
    };
    FreeActions getTaverCoolingConfig() const { return read(m_oTavernRefreshes); }
    FreeActions getLevyCount() const { return read(m_oLevies); }
    FreeActions getTrainingCoolingCount() const { return read(m_oQuickTrainings); }
    FreeActions getCopyCount() const { return read(m_oCopyAttempts); }
    int getAttCopyCount() const { return m_oCopyAttempts.getCount(); }
    bool isLevyMax() const { return m_oLevies.isFull(); }
    bool isTrainingCountMax() const { return m_oQuickTrainings.isFull(); }
    bool levyIsFree() const { return m_oLevies.getCount() > 0; }
    bool trainingCountIsFree() const { return m_oQuickTrainings.getCount() > 0; }
    bool attCopyTimesIsFree() const { return m_oCopyAttempts.getCount() > 0; }

    /// Take one, and answer how many are left.
    int reduceTavernRefreshOnce() { return use(m_oTavernRefreshes, "Tavern refreshes"); }
    int reduceLevyCount() { return use(m_oLevies, "Levies"); }
    int reduceTrainingCount() { return use(m_oQuickTrainings, "Quick trainings"); }
    void reduceAttCopyCount();
    /// One more was bought.
    void addingAttCopyCount() { m_oCopyAttempts.add(); }

    /// Ask for all of them at once, for diamonds. The target hears the status.
    void callClearTavernCount();
    void callClearTrainingCount();
    using Target = Callback<int>;
    void setTavernTarget(const Target& target) { m_oTavernTarget = target; }
    void setTrainingTarget(const Target& target) { m_oTrainingTarget = target; }
    void fillUpTavernRefreshCount() { fillUp(m_oTavernRefreshes); }
    void fillUpTrainingCount() { fillUp(m_oQuickTrainings); }

    // Counted anew each day. Times are those of the last one.

    int getForceLevyTimes() const { return m_oForceLevies.get(); }
    void setForceLevyTime(int count, int64_t time) { m_oForceLevies.set(count, time); }
    int getSpeedTrainingByMoneyCount() const { return m_oSpeedTrainings.get(); }
    void setSpeedTrainingByMoneyCount(int count, int64_t time) { m_oSpeedTrainings.set(count, time); }

    int getBuildCoolingHelpCount() const { return m_oCoolingHelps.get(); }
    void setBuildCoolingHelpCount(int count) { m_oCoolingHelps.set(count); }
    void setLastBuildCoolingHelpTime(int64_t time) { m_oCoolingHelps.setTime(time); }
    void increaseCoolingHelpTimes() { m_oCoolingHelps.add(1); }

    int getResourceTransHelpCount() const { return m_oResourceHelps.get(); }
    void setResourceTransHelpCount(int count) { m_oResourceHelps.set(count); }
    void setLastResourceTransHelpTime(int64_t time) { m_oResourceHelps.setTime(time); }
    void increaseResourceHelpTimes() { m_oResourceHelps.add(1); }
    void reduceResourceHelpTimes() { m_oResourceHelps.set(std::max(m_oResourceHelps.get(), 1) - 1); }

    // Draws and wishes count on the day on which they were made, which may be over when the answer comes.

    /// Paid draws from the two pools of the treasure draw.
    int getMoneyFlokRewardUsedCount() const { return m_oFolkDraws.get(); }
    void addingMoneyFlokUsedCount(int64_t made = getMillisServer()) { m_oFolkDraws.add(1, made); }
    int getMoneyKingRewardUsedCount() const { return m_oKingDraws.get(); }
    void addingMoneyKingUsedCount(int64_t made = getMillisServer()) { m_oKingDraws.add(1, made); }

    /// Five free wishes a day.
    int getFreeWishCount() const { return m_oFreeWishes.get(); }
    void reduceFreeWishCount(int64_t made = getMillisServer()) { m_oFreeWishes.add(-1, made); }
    /// Free draws that are left. Five more come with each day, up to 15.
    int getFreeRewardCount() const { return getFreeRewardCountAt(getMillisServer()); }
    void reduceFreeRewardCount(int64_t made = getMillisServer());

    // Paid wishes for each resource, and the same four in one number: a byte each, from grain up.

    int getWishGrain() const { return m_arrWishes[0].get(); }
    int getWishIron() const { return m_arrWishes[1].get(); }
    int getWishSoul() const { return m_arrWishes[2].get(); }
    int getWishExploit() const { return m_arrWishes[3].get(); }
    int getWishCount(int wish) const { return m_arrWishes.at(static_cast<size_t>(wish)).get(); }
    void addWish(int wish, int64_t made = getMillisServer()) { m_arrWishes.at(static_cast<size_t>(wish)).add(1, made); }
    int getDiamondWishCount() const;
    void setDiamondWishCount(int packed, int64_t lastTime);

    /// What is left of the temple's trials.
    FIELD(int, TryBattleCount)

protected:
    void sync(const CoolCountInfo& info);
    /// One second passed.
    void regenerate();

private:
    static FreeActions read(const RegeneratingCounter& counter) { return {counter.getCount(), counter.getTimeLeft()}; }
    static int use(RegeneratingCounter& counter, const char* name);
    static void fillUp(RegeneratingCounter& counter);
    int getFreeRewardCountAt(int64_t time) const;

    RegeneratingCounter m_oTavernRefreshes{6, 3'600'000};
    RegeneratingCounter m_oLevies{12, 3'600'000};
    RegeneratingCounter m_oQuickTrainings{12, 300'000};
    RegeneratingCounter m_oCopyAttempts{12, 3'600'000};
    DailyCount m_oForceLevies;
    DailyCount m_oSpeedTrainings;
    DailyCount m_oCoolingHelps;
    DailyCount m_oResourceHelps;
    DailyCount m_oFolkDraws;
    DailyCount m_oKingDraws;
    DailyCount m_oFreeWishes{5};
    std::array<DailyCount, 4> m_arrWishes;
    Counted m_oFreeDraws;
    Target m_oTavernTarget;
    Target m_oTrainingTarget;
};
