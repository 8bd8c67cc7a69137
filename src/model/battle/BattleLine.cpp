/*
 * Gives the teams of one side their turns. callNext finds the team, the caller lets it fight and
 * then ends the turn, and at the end of a pass the list is cleaned and sorted anew. The line-up
 * behind the team is kept in m_oWaiting and must be reset whenever the list changes.
 */
#include "model/battle/BattleLine.h"

#include <algorithm>

#include "model/battle/TeamX.h"

int64_t BattleLine::getScale() const {
    int64_t sum = 0;
    for (const Rank& rank : m_aRanks) {
        for (const TeamX* team : rank.teams) sum += team->getScale();
    }
    return sum;
}

TeamX& BattleLine::callNext() {
    // Happens once: the rank never goes back to 0. The reserve starts with a pass of its own, so
    // losses of the front don't count for it.
    if (m_iRank == 0 && !hasAlive(m_aRanks[0].teams)) {
        m_iRank = 1;
        m_iTurn = 0;
        m_bHadLosses = false;
        m_oWaiting.reset();
    }
    const TeamList& teams = m_aRanks[m_iRank].teams;
    if (m_iTurn == teams.size()) startPass();
    if (!m_oWaiting) lineUp();
    return *teams[m_iTurn];
}

void BattleLine::startPass() {
    Rank& rank = m_aRanks[m_iRank];
    rmTeamsUnavailable(rank.teams);
    sortTeams(rank.teams, rank.order);
    m_iTurn = 0;
    m_oWaiting.reset();
    // Judges the pass that has just ended, so the flag must be cleared after this line.
    m_bIsStuck = !m_bHadLosses;
    m_bHadLosses = false;
}

void BattleLine::lineUp() {
    const auto behind = std::span<TeamX* const>(m_aRanks[m_iRank].teams).subspan(m_iTurn + 1);
    // The reserve is shown only while the front still fights.
    const TeamList reserve = m_iRank == 0 ? m_aRanks[1].teams : TeamList();
    m_oWaiting.emplace(getItemSimples(behind, reserve, m_vecBehind));
    // Lets getLineUp skip teams instead of building the list at each turn: made at turn 2 and read
    // at turn 5, it leaves out 3.
    m_iWaitingFrom = m_iTurn;
}

void BattleLine::endTurnAndRetreat(bool anyTeam) {
    TeamList& teams = m_aRanks[m_iRank].teams;
    const auto isRobber = [](const TeamX* team) { return team->getBattleType() == BattleType::Rob; };
    const auto behind = teams.begin() + static_cast<ptrdiff_t>(m_iTurn) + 1;
    const auto next = anyTeam ? teams.end() : std::find_if_not(behind, teams.end(), isRobber);
    // Kept as a pointer, since erasing shifts the positions. In A, B, C, D with the turn at B and
    // robbers B and C, D is next; A and D remain, and the turn is again 1. Null finds the end,
    // which starts a new pass.
    const TeamX* nextTeam = next != teams.end() ? *next : nullptr;
    const bool allLeave = anyTeam && m_iRank == 0;
    const size_t gone = std::erase_if(teams, [&](const TeamX* team) { return allLeave || isRobber(team); });
    if (gone != 0) m_oWaiting.reset();
    m_iTurn = static_cast<size_t>(std::find(teams.begin(), teams.end(), nextTeam) - teams.begin());
}

void BattleLine::noteLosses() {
    m_bHadLosses = true;
    m_bIsStuck = false;
}
