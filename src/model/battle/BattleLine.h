#pragma once

#include <array>

#include "model/battle/LineUp.h"
#include "model/battle/TeamOrder.h"

/// One side of a melee. Its teams fight in turn, pass after pass; when none of them is left, the reserve steps in.
class BattleLine {
public:
    struct Rank {
        TeamList teams;
        TeamOrder* order;
    };
    /// All teams can fight. Towers and wall, if any, stand behind them.
    BattleLine(Rank front, Rank reserve, std::vector<ItemSimple> behind = {})
        : m_aRanks{std::move(front), std::move(reserve)}, m_vecBehind(std::move(behind)) {}

    bool isBeaten() const { return !hasAlive(m_aRanks[0].teams) && !hasAlive(m_aRanks[1].teams); }
    /// The population that stands in the line.
    int64_t getScale() const;

    /// The team whose turn it is. The line must not be beaten.
    TeamX& callNext();
    /// The turn goes to the team behind.
    void endTurn() { ++m_iTurn; }
    /// The same, but robbers leave the battle for good; where any team flees, the whole front does.
    void endTurnAndRetreat(bool anyTeam);
    /// The team whose turn it is, if it is shown, and all that stands behind it.
    LineUp getLineUp(std::optional<ItemSimple> next) const { return m_oWaiting->with(next, m_iTurn - m_iWaitingFrom); }

    /// Tells the line that an exchange cost soldiers, on whichever side.
    void noteLosses();
    /// Whether a whole pass went by without losses.
    bool isStuck() const { return m_bIsStuck; }

private:
    void startPass();
    void lineUp();

    std::array<Rank, 2> m_aRanks;
    std::vector<ItemSimple> m_vecBehind;
    size_t m_iRank = 0;
    size_t m_iTurn = 0;
    /// Who stands behind the team with this turn; empty when that has changed.
    std::optional<LineUp> m_oWaiting;
    size_t m_iWaitingFrom = 0;
    bool m_bHadLosses = false;
    bool m_bIsStuck = false;
};
