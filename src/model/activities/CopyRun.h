#pragma once

#include <utility>
#include <vector>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/Field.h"
#include "model/activities/CopyRules.h"

class loginToCp_CopyInfo;
class startCopy;

/// A run through a copy of the dungeon; id 0 for none.
struct ProfileData {
    int64_t id = 0;
    int level = 0;
    int64_t heroid = 0;
    /// The last one that was won; 0 at the start.
    int gate = 0;
    int troopSize = 0;
    /// The copy's heroes still have something to say.
    bool isOpenDialog = false;

    bool operator==(const ProfileData&) const = default;
};

/// Where the player wants to go, and with whom.
struct CopyPlan {
    int zone = 0;
    int difficulty = 1;
    int64_t heroId = 0;
    Hiring hired;
    /// For mercenaries whom he can't pay in coins.
    bool paysDiamonds = false;
    /// No harder difficulty is open yet.
    bool isFirstTime = false;
};

/// How a gate was fought for. Without a gate there was no usable answer.
struct GateFight {
    Ref<CopyDataCfg> gate;
    bool hasWon = false;
    /// There is no other one behind it.
    bool isLast = false;
    int souls = 0;
    int stars = 0;
    /// Whom the player led: kinds of soldiers, and how many.
    std::vector<std::pair<int, int>> teams;
};

/// A whole zone at once. Without stars it was lost.
struct SweepResult {
    int stars = 0;
    int coins = 0;
    int souls = 0;
    int experience = 0;
};

/// The player's run through a copy, and all that the server does for him there. The run is kept as soon as an answer
/// comes: whoever shows it may be gone by then.
class CopyRun : public Object, public SessionSingleton<CopyRun> {
public:
    ProfileData& getCopyData() { return m_oCopyData; }
    void setProfileData(const ProfileData& profile) { m_oCopyData = profile; }
    std::string profileToString() const;
    bool hasBegun() const { return m_oCopyData.id != 0; }
    void read(const loginToCp_CopyInfo& copies);

    /// Hears how many difficulties of each zone are open.
    using Progress = std::vector<int>;
    void reqProgress(const Callback<int, Progress>& answered);
    /// Begins a run. When the answer to an earlier attempt got lost, that run goes on.
    void setOut(const CopyPlan& plan, const Callback<int>& answered);
    /// Fights for the next gate.
    void attack(const Callback<int, GateFight>& answered);
    void sweep(const CopyPlan& plan, const Callback<int, SweepResult>& answered);
    void buyAttempt(const Callback<int>& answered);

    /// Kinds of soldiers who march with him, and how many, as far as this session knows.
    const std::vector<std::pair<int, int>>& getTeams() const { return m_vecTeams; }

    /// The player buys further attempts without being asked.
    FIELD(bool, CopyAutoBuy)

private:
    /// After an answer that tells of one.
    void findRun(const Callback<int>& answered);
    GateFight apply(const ProfileData& run, const startCopy& result);

    ProfileData m_oCopyData;
    std::vector<std::pair<int, int>> m_vecTeams;
};
