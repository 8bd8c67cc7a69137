/*
 * Turns the numbers of men left into one percentage, the attackers' part, and moves the bar, the
 * front and the caption to it. The battle is split into stages, each up to an end where one side
 * wins, and planStage weighs each so that it begins at the forecast's share. Afterwards lose and
 * count change m_arrNow, getPercent reads it, and moveTo shows the result. There must be at least
 * one end, and their rounds must rise, since the search in getPercent relies on it.
 */
#include "replay/StrengthBar.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/world/RebelFight.h"
#include "replay/CountOut.h"
#include "replay/Tactics.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Shake.h"

namespace {

/// As long as the last ones are counted out.
constexpr float kChange = CountOut::kSeconds;
/// Of the groove's height.
constexpr float kThick = 2.1f;
/// It stays on the bar.
constexpr float kLeastShare = 4;
/// Of a side as long as somebody of it stands: he is seen there, too.
constexpr float kStands = 6;
/// Of the width, from the bar's end.
constexpr float kCaptionX = 0.03f;
constexpr float kCaptionRoom = 0.4f;
constexpr float kCaption = 24;

float whileBothStand(float percent, float least) {
    return std::clamp(percent, least, 100 - least);
}

// At least 1, so that one can still divide by a side that has nobody left.
float weigh(int64_t men) {
    return static_cast<float>(std::max<int64_t>(men, 1));
}

}  // namespace

bool StrengthBar::init(const std::vector<BattlePiece>& battle, const std::vector<End>& ends, BattleSide own,
                       float width) {
    foresee(battle);
    for (const BattleSide side : kBothSides) getSide(m_arrNow, side) = getSide(m_arrLeft, side).front();
    for (size_t start = 0; const End& end : ends) {
        m_vecStages.push_back(planStage(start, end, end.rounds == ends.back().rounds));
        start = end.rounds;
    }
    const bool isAttacker = own == BattleSide::Attack;
    Sprite* groove = add(Sprite::create("vista/gain.png"));
    // Numbers and stages are ready by now. Without the pictures m_pFront stays null, and moveTo
    // and jerk do nothing.
    if (groove == nullptr) return true;
    groove->setScale(width / groove->getWidth(), kThick);
    groove->add(Sprite::create(isAttacker ? "vista/odds_foe.png" : "vista/odds_own.png"),
                {.at = groove->at(0.5f, 0.5f)});
    m_pAttackers = groove->add(ProgressBar::create(isAttacker ? "vista/odds_own.png" : "vista/odds_foe.png"),
                               {.at = groove->at(0.5f, 0.5f)});
    if (m_pAttackers == nullptr) return true;
    m_pAttackers->setPercent(getPercent());
    m_pFront = add(Sprite::create("battle/front.png"), {.at = getFront(getPercent()), .z = 1});
    const TextStyle style{.font = "Name", .size = kCaption, .maxWidth = kCaptionRoom * width};
    m_pCaption = add(Label::create(TranslateUI(Text::Strength), style));
    addOutline(*m_pCaption);
    // Whoever defends sees the bar from the other side, but reads this.
    if (!isAttacker) m_pCaption->setTurn(180);
    // This comes after the turn, on which the caption's anchor depends.
    placeCaption(getPercent());
    return true;
}

StrengthBar::Stage StrengthBar::planStage(size_t start, End end, bool isLast) const {
    const std::vector<int64_t>& winners = getSide(m_arrLeft, end.winners);
    const std::vector<int64_t>& losers = getSide(m_arrLeft, other(end.winners));
    // Losers still counted at the end of an earlier stage come only later; left in, they would
    // make the beaten side look strong.
    const int64_t hidden = isLast ? 0 : losers[end.rounds];
    // It begins where the forecast has shown it.
    const float lost = 1 - static_cast<float>(winners[end.rounds]) / weigh(winners[start]);
    const float foreseen = OddsBar::getShare(Forecast::getStrengthOf(lost));
    // Chosen so that getPercentBefore gives the foreseen share at the start. With 200 winners, 300
    // losers of whom 100 are hidden, and 60 foreseen, the worth is 60 / 40 * 200 / 200 = 1.5; the
    // odds are then 1.5 too, and 100 * 1.5 / 2.5 is 60 again.
    return {end, hidden, foreseen / (100 - foreseen) * weigh(losers[start] - hidden) / weigh(winners[start])};
}

float StrengthBar::getPercent() const {
    // The first stage that ends after m_iRounds. With ends at 2 and 5, rounds 0 and 1 belong to
    // the first, 2 to 4 to the second, and 5 to none: the last winners have it all.
    const auto stage =
        std::ranges::upper_bound(m_vecStages, m_iRounds, {}, [](const Stage& one) { return one.end.rounds; });
    if (stage == m_vecStages.end()) return m_vecStages.back().end.winners == BattleSide::Attack ? 100 : 0;
    return getPercentBefore(*stage);
}

float StrengthBar::getPercentBefore(const Stage& stage) const {
    const BattleSide winners = stage.end.winners;
    const float odds =
        stage.worth * weigh(getSide(m_arrNow, winners)) / weigh(getSide(m_arrNow, other(winners)) - stage.hidden);
    const float share = whileBothStand(100 * odds / (1 + odds), kStands);
    return winners == BattleSide::Attack ? share : 100 - share;
}

Point StrengthBar::getFront(float percent) const {
    // The bar lies within the scaled groove, but the front doesn't, so the groove's scale has to
    // be counted in.
    const float width = m_pAttackers->getWidth() * m_pAttackers->getParent()->getScaleX();
    return {(std::clamp(percent, kLeastShare, 100 - kLeastShare) / 100 - 0.5f) * width, 0};
}

void StrengthBar::placeCaption(float percent) {
    const float side = percent < 50 ? 1 : -1;
    const float width = m_pAttackers->getWidth() * m_pAttackers->getParent()->getScaleX();
    // The text reaches from its outer end towards the middle. When it is turned by 180, its left
    // end is the one on the right, so the anchor changes sides.
    m_pCaption->setAnchor({(percent < 50) == (m_pCaption->getTurn() == 0) ? 1.0f : 0.0f, 0.5f});
    m_pCaption->setPosition({side * (0.5f - kCaptionX) * width, 0});
}

void StrengthBar::moveTo(float percent) {
    if (m_pFront == nullptr) return;
    placeCaption(percent);
    m_pAttackers->stopAllActions();
    m_pAttackers->run(percentTo(kChange, percent));
    m_pFront->stopAllActions();
    m_pFront->run(::moveTo(kChange, getFront(percent)));
}

void StrengthBar::foresee(const std::vector<BattlePiece>& battle) {
    // The stages keep the worth and the hidden men planned in init, and m_arrNow stays as it is
    // until the next count.
    for (const BattleSide side : kBothSides) getSide(m_arrLeft, side) = countLeft(battle, side);
}

void StrengthBar::lose(BattleSide side, int men) {
    getSide(m_arrNow, side) -= men;
    moveTo(getPercent());
}

void StrengthBar::count(size_t rounds) {
    m_iRounds = rounds;
    // Set from the table, not reduced, so those whom lose has taken off already aren't taken
    // twice.
    for (const BattleSide side : kBothSides) getSide(m_arrNow, side) = getSide(m_arrLeft, side)[rounds];
}

void StrengthBar::show(size_t rounds) {
    constexpr float kClose = 14;
    count(rounds);
    const float percent = getPercent();
    moveTo(percent);
    // Nobody knows yet who will win.
    if (rounds > 0 && std::abs(percent - 50) < kClose) run(shake(7));
}

void StrengthBar::showAlmost(size_t rounds) {
    count(rounds);
    const bool isLast = rounds >= m_vecStages.back().end.rounds;
    // From the last end on getPercent would give 0 or 100, so the last stage is asked instead, and
    // the beaten side keeps at least 6.
    moveTo(whileBothStand(isLast ? getPercentBefore(m_vecStages.back()) : getPercent(), kStands));
}

void StrengthBar::showWon(BattleSide winners) {
    moveTo(winners == BattleSide::Attack ? 100 : 0);
}

void StrengthBar::jerk(BattleSide side) {
    constexpr float kSeconds = 0.1f;
    constexpr float kWay = 90;
    if (m_pFront == nullptr || m_pFront->hasActions()) return;
    const float x = m_pFront->getPosition().x;
    // Not beyond the bar's ends.
    const float end = std::clamp(x + forward(side, BMLayout::toUnits(kWay)), getFront(0).x, getFront(100).x);
    // At 200 on a bar 500 wide, a step of 90 towards the right is cut at 230: the front goes 30
    // and comes back 30.
    const Point way{end - x, 0};
    m_pFront->run(sequence(together(moveBy(kSeconds, way), scaleTo(kSeconds, 1.9f)),
                           sineOut(together(moveBy(3 * kSeconds, way * -1), scaleTo(3 * kSeconds, 1)))));
}
