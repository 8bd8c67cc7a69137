#include "replay/OrderPlan.h"

#include <utility>

#include "model/world/RebelFight.h"
#include "replay/BattleField.h"
#include "replay/Tactics.h"

namespace {

/// As kForOne, where nobody's home is at stake.
constexpr int64_t kForOneInField = 7;

}  // namespace

OrderPlan::OrderPlan(std::vector<BattlePiece>& battle, std::vector<BattlePiece> reported, const Occasion& occasion,
                     const StandsOut& standsOut) {
    if (battle.empty()) return;
    occasion.winners == occasion.own ? planVictory(battle, std::move(reported), occasion, standsOut)
                                     : planLastCharge(battle, occasion.own);
}

void OrderPlan::planVictory(std::vector<BattlePiece>& battle, std::vector<BattlePiece> reported,
                            const Occasion& occasion, const StandsOut& standsOut) {
    const BattleSide side = occasion.own;
    const ItemPiece& own = getSide(battle.back(), side);
    const float loss = getLoss(battle, side);
    const bool isEasy = loss < kEasyLoss && areFoesFew(battle, side, occasion.isForPeople ? kForOne : kForOneInField);
    if (!isManned(own.soldierType) || own.countAfter <= 0 || loss <= 0 || (isEasy && !occasion.isGreat)) return;
    const size_t first = meetAtOnce(reported, side, standsOut);
    std::optional<Dilemma> dilemma;
    if (first < reported.size())
        dilemma = ::findDilemma(getSide(reported[first], side).soldierType,
                                getSide(reported[first], other(side)).soldierType);
    m_bHasDrum = !takeTurn(dilemma);
    if (!m_bHasDrum) {
        m_oDilemma = dilemma;
        battle = std::move(reported);
    }
    m_iBeds = battle.size() - 1;
    m_iOrdered = m_bHasDrum ? m_iBeds : first;
}

void OrderPlan::planLastCharge(const std::vector<BattlePiece>& battle, BattleSide own) {
    if (battle.size() < 2) return;
    m_iBeds = m_iOrdered = battle.size() - 2;
    const ItemPiece& team = getSide(battle[m_iOrdered], own);
    const ItemPiece& foes = getSide(battle[m_iOrdered], other(own));
    m_bHasDrum = isManned(team.soldierType) && team.countAfter > 0 && isManned(foes.soldierType) &&
                 foes.countAfter < foes.countBefore;
}
