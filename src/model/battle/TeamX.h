#pragma once

#include <optional>

#include "model/Field.h"
#include "model/battle/BattleType.h"
#include "model/battle/TeamAdditions.h"

class TroopX;
class battleEnd_RoleInfo_TroopInfo_TeamInfo;

/// Who may flee does so after this share of losses.
inline constexpr float kFlightLoss = 0.25f;

/// The soldiers of one kind in a troop of a report. A replay fights with their numbers.
class TeamX {
public:
    /// Nothing for an unknown kind. In a replay the team starts with all its soldiers.
    static std::optional<TeamX> parseFromTeamInfo(const battleEnd_RoleInfo_TroopInfo_TeamInfo& info,
                                                  BattleType battleType, const TroopX* troop, bool forReplay);

    /// 0 for a team that the replay made.
    FIELD(int64_t, TeamId)
    FIELD(int, SoldierType)
    FIELD(int, OriginCount)
    /// The soldiers lost; in a replay those that are left.
    FIELD(int, ResultCount)
    /// Of one soldier.
    FIELD(int, Population)
    FIELD(BattleType, BattleType)
    /// The troop that the team belongs to, which outlives it; null for a team that the replay made.
    FIELD(const TroopX*, Troop)
    FIELD(bool, IsEscaped)

    TeamAdditions& getAdditions() { return m_oAdditions; }
    const TeamAdditions& getAdditions() const { return m_oAdditions; }
    float getAddition(FightAddType type) const { return m_oAdditions.get(type); }

    /// The team's weight in a fight.
    int64_t getScale() const { return int64_t{getResultCount()} * getPopulation(); }
    bool isAvailable() const { return getResultCount() >= 1 && !getIsEscaped(); }
    /// Robbers flee once they have lost this share of their soldiers; where any team does, all others too.
    void runAwayOrNot(float loss, bool anyTeam);

private:
    TeamAdditions m_oAdditions;
};
