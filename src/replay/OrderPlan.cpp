/*
 * Works out in which rounds the player's order matters, and keeps them as a short list that the
 * queries search. The constructor gives up early and leaves the list empty, or fills it with
 * rounds 0 and 1 or with a single round, and then drops orders that would save too few. Only where
 * an order is left does it replace the caller's battle with the rounds that the orders belong to.
 */
#include "replay/OrderPlan.h"

#include <algorithm>
#include <utility>

#include "model/world/RebelFight.h"
#include "replay/BattleField.h"
#include "replay/Tactics.h"

namespace {

/// As kForOne, where nobody's home is at stake.
constexpr int64_t kForOneInField = 7;

/// Those in front threaten him, or else the catapults behind them.
std::optional<Dilemma> findDilemma(const BattlePiece& round, BattleSide own, int engines) {
    if (!hasSpear(getSide(round, own).soldierType)) return std::nullopt;
    const std::optional<Dilemma> menace = findMenace(getSide(round, other(own)).soldierType);
    return menace ? menace : findMenace(engines);
}

bool isEasy(const std::vector<BattlePiece>& battle, const OrderPlan::Occasion& occasion) {
    return getLoss(battle, occasion.own) < kEasyLoss &&
           areFoesFew(battle, occasion.own, occasion.isForPeople ? kForOne : kForOneInField);
}

}  // namespace

OrderPlan::OrderPlan(std::vector<BattlePiece>& battle, std::vector<BattlePiece> reported, const Occasion& occasion,
                     const StandsOut& standsOut)
    : m_iSavable(occasion.savable) {
    const BattleSide side = occasion.own;
    if (battle.empty() || occasion.winners != side) return;
    const ItemPiece& own = getSide(battle.back(), side);
    if (!isManned(own.soldierType) || own.countAfter <= 0 || getLoss(battle, side) <= 0) return;
    if (isEasy(battle, occasion) && !occasion.isGreat) return;
    // meetInTurn() gets a copy, so that reported is still as it was for meetAtOnce() if two orders
    // don't work out.
    std::vector<BattlePiece> inTurn = reported;
    if (meetInTurn(inTurn, side, standsOut))
        m_vecOrders = {{0, ::findDilemma(inTurn[0], side, 0)}, {1, ::findDilemma(inTurn[1], side, occasion.engines)}};
    // Two orders must differ and save at least two men each: with 3 savable men each would get 3 /
    // 2 = 1, which counts as 0, so a single order takes all 3. A great occasion skips this test.
    if (!m_vecOrders.empty() && (occasion.isGreat || (areUnlike() && countSavedByEach() > 0))) {
        reported = std::move(inTurn);
    } else {
        const size_t first = meetAtOnce(reported, side, standsOut);
        m_vecOrders.clear();
        // Nobody has come out from behind his wall.
        if (first == reported.size()) return;
        m_vecOrders = {{first, ::findDilemma(reported[first], side, occasion.engines)}};
    }
    dropIdleOnes();
    if (!m_vecOrders.empty()) battle = std::move(reported);
}

bool OrderPlan::areUnlike() const {
    const std::optional<Dilemma>& first = m_vecOrders.front().dilemma;
    const std::optional<Dilemma>& second = m_vecOrders.back().dilemma;
    return first && second && first->right != second->right;
}

void OrderPlan::dropIdleOnes() {
    while (m_vecOrders.size() > 1 && countSavedByEach() == 0) m_vecOrders.pop_back();
    // The last order stays even if it saves nobody, as long as it asks a question; a mere drum
    // goes.
    if (!m_vecOrders.front().dilemma && countSavedByEach() == 0) m_vecOrders.clear();
}

const OrderPlan::Order* OrderPlan::find(size_t round) const {
    const auto found = std::ranges::find(m_vecOrders, round, &Order::round);
    return found != m_vecOrders.end() ? &*found : nullptr;
}

std::optional<Dilemma> OrderPlan::findDilemma(size_t round) const {
    const Order* order = find(round);
    return order != nullptr ? order->dilemma : std::nullopt;
}

bool OrderPlan::isAbout(Threat threat) const {
    return std::ranges::any_of(
        m_vecOrders, [threat](const Order& order) { return order.dilemma && order.dilemma->threat == threat; });
}

// Needs at least one order, or it divides by zero; countSaved() asks isOrdered() first. The
// remainder is lost: 7 men over 2 orders are 3 each.
int OrderPlan::countSavedByEach() const {
    const int men = m_iSavable / static_cast<int>(m_vecOrders.size());
    // Nobody speaks of a single man.
    return men > 1 ? men : 0;
}
