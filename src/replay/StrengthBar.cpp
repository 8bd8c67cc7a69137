#include "replay/StrengthBar.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/visuals/ProgressBar.h"

namespace {

constexpr float kChange = 0.4f;
/// Of the groove's height.
constexpr float kThick = 2.1f;
/// It stays on the bar.
constexpr float kLeastShare = 4;

/// What a side has left at the beginning and after each round: traps and walls don't count.
std::vector<int64_t> countLeft(const std::vector<BattlePiece>& battle, BattleSide side) {
    std::vector<int64_t> left{0};
    int64_t lost = 0;
    int64_t all = 0;
    for (const BattlePiece& piece : battle) {
        const ItemPiece& team = getSide(piece, side);
        const bool counts = isManned(team.soldierType);
        // Fresh troops may come later.
        int64_t here = counts ? team.countBefore : 0;
        for (const ItemSimple& other : getWaiting(team)) here += isManned(other.soldierType) ? other.count : 0;
        all = std::max(all, lost + here);
        if (counts) lost += team.countBefore - team.countAfter;
        left.push_back(-lost);
    }
    for (int64_t& count : left) count += all;
    return left;
}

/// What a man of a side is worth in the fight, on average. Who only takes the blow has no power of his own.
float getPowerOfMan(const std::vector<BattlePiece>& battle, BattleSide side) {
    float power = 0;
    float men = 0;
    for (const BattlePiece& piece : battle) {
        const ItemPiece& team = getSide(piece, side);
        if (!isManned(team.soldierType) || team.powerBefore <= 0) continue;
        power += static_cast<float>(team.powerBefore);
        men += static_cast<float>(team.countBefore);
    }
    return men > 0 ? power / men : 0;
}

}  // namespace

bool StrengthBar::init(const std::vector<BattlePiece>& battle, BattleSide own, float width) {
    m_eOwn = own;
    m_vecAttackers = countLeft(battle, BattleSide::Attack);
    m_vecDefenders = countLeft(battle, BattleSide::Defence);
    const float attackersPower = getPowerOfMan(battle, BattleSide::Attack);
    const float defendersPower = getPowerOfMan(battle, BattleSide::Defence);
    // Where one isn't known, heads are counted.
    if (attackersPower > 0 && defendersPower > 0) m_fWorth = attackersPower / defendersPower;
    const bool isAttacker = own == BattleSide::Attack;
    Sprite* groove = add(Sprite::create("vista/gain.png"));
    groove->setScale(width / groove->getWidth(), kThick);
    groove->add(Sprite::create(isAttacker ? "vista/odds_foe.png" : "vista/odds_own.png"),
                {.at = groove->at(0.5f, 0.5f)});
    m_pAttackers = groove->add(ProgressBar::create(isAttacker ? "vista/odds_own.png" : "vista/odds_foe.png"),
                               {.at = groove->at(0.5f, 0.5f)});
    m_pAttackers->setPercent(getPercent(0));
    m_pFront = add(Sprite::create("battle/front.png"), {.at = getFront(getPercent(0))});
    return true;
}

float StrengthBar::getPercent(size_t rounds) const {
    const size_t i = std::min(rounds, m_vecAttackers.size() - 1);
    const float attackers = m_fWorth * static_cast<float>(m_vecAttackers[i]);
    const auto defenders = static_cast<float>(m_vecDefenders[i]);
    return 100 * attackers / std::max(attackers + defenders, 1.0f);
}

Point StrengthBar::getFront(float percent) const {
    const float width = m_pAttackers->getWidth() * m_pAttackers->getParent()->getScaleX();
    return {(std::clamp(percent, kLeastShare, 100 - kLeastShare) / 100 - 0.5f) * width, 0};
}

void StrengthBar::show(size_t rounds) {
    m_pAttackers->stopAllActions();
    const float percent = getPercent(rounds);
    m_pAttackers->run(percentTo(kChange, percent));
    m_pFront->stopAllActions();
    m_pFront->run(moveTo(kChange, getFront(percent)));
}
