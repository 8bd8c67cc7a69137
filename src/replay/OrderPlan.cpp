#include "replay/OrderPlan.h"

#include <utility>

#include "model/world/RebelFight.h"
#include "replay/BattleField.h"
#include "replay/Tactics.h"

namespace {

/// As kForOne, where nobody's home is at stake.
constexpr int64_t kForOneInField = 7;

/// Those in front threaten him, or else the catapults behind them.
std::optional<Dilemma> findDilemma(const ItemPiece& own, const ItemPiece& foes, int engines) {
    if (!hasSpear(own.soldierType)) return std::nullopt;
    const std::optional<Dilemma> menace = findMenace(foes.soldierType);
    return menace ? menace : findMenace(engines);
}

}  // namespace

OrderPlan::OrderPlan(std::vector<BattlePiece>& battle, std::vector<BattlePiece> reported, const Occasion& occasion,
                     const StandsOut& standsOut) {
    const BattleSide side = occasion.own;
    if (battle.empty() || occasion.winners != side) return;
    const ItemPiece& own = getSide(battle.back(), side);
    const float loss = getLoss(battle, side);
    const bool isEasy = loss < kEasyLoss && areFoesFew(battle, side, occasion.isForPeople ? kForOne : kForOneInField);
    if (!isManned(own.soldierType) || own.countAfter <= 0 || loss <= 0 || (isEasy && !occasion.isGreat)) return;
    const size_t first = meetAtOnce(reported, side, standsOut);
    // Nobody has come out from behind his wall.
    if (first == reported.size()) return;
    m_oOrdered = first;
    m_oDilemma = ::findDilemma(getSide(reported[first], side), getSide(reported[first], other(side)), occasion.engines);
    battle = std::move(reported);
}
