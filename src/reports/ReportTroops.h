#pragma once

#include <map>

#include "model/battle/ReportCounts.h"
#include "model/battle/TroopX.h"

class battleEnd;
class scoutEnd;

/// Whom a troop serves, or what those without a lord are called.
std::string getLordName(const TroopX& troop);

/// The troops of a report, and what its reader learns of them: he can't count strangers who are ten times as strong.
class ReportTroops {
public:
    ReportTroops() = default;
    ReportTroops(const battleEnd& report, int64_t readerId);
    explicit ReportTroops(const scoutEnd& report);

    /// So many of the reader's injured are well again: they aren't lost.
    void bringBack(int healed);
    /// In the order of the report.
    TroopList getTroops(BattleSide side) const;
    bool isScouting() const { return m_bScouting; }
    /// The population of the spies that were sent, and of those who didn't come back.
    int64_t getScoutsSent() const { return m_lScoutsSent; }
    int64_t getScoutsLost() const { return m_lScoutsLost; }

    struct Sum {
        /// Heads, however much room they take.
        int64_t count = 0;
        /// Of a hundred.
        int64_t lost = 0;
        bool isHidden = false;
    };
    /// What the reader, who attacked or didn't, learns of a side.
    Sum getSum(BattleSide side, bool isReaderAttacking) const;
    int getLost(const TroopX& troop, const TeamX& team) const;
    bool isHidden(const TroopX& troop) const;
    bool hasHidden() const;

private:
    int64_t getStrength(int64_t roleId) const;

    TroopList m_vecTroops;
    bool m_bScouting = false;
    int64_t m_lReaderId = 0;
    /// Of all troops of a role together.
    std::map<int64_t, int64_t> m_mapStrengths;
    int64_t m_lScoutsSent = 0;
    int64_t m_lScoutsLost = 0;
};
