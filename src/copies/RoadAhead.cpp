/*
 * Draws a road with its gates, marks which of them fall and which one holds out, and moves the
 * leader's figure to where he would be stopped. init works out the stops once: index 0 is the
 * beginning, and gate i lies at stop i + 1. Each show rebuilds the signs, then moves the figure
 * from the place reached before, and only then stores the new one. The road needs at least one
 * gate.
 */
#include "copies/RoadAhead.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "copies/Enemies.h"
#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "localdb/rows/CopyDataCfg.h"
#include "uikit/TextLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// By fractions of its size.
/// Below the road: whoever goes along it needs the room above.
constexpr float kVerdictY = 0.13f;
/// On both sides of the verdict.
constexpr float kMargin = 0.05f;
constexpr float kSign = 0.17f;
constexpr float kHero = 0.4f;
/// Of the way between two gates: he stands before the one that stops him.
constexpr float kBefore = 0.5f;
/// Its edge is soft, and lies behind the gate that holds out.
constexpr float kShadeFrom = 0.3f;

constexpr float kTracks = 1.5f;
constexpr float kLeap = 0.11f;
/// Gates behind the one that holds out.
constexpr Color kBeyond{150, 140, 150};

}  // namespace

bool RoadAhead::init(Size size, const std::vector<Ref<CopyDataCfg>>& gates) {
    setContentSize(size);
    m_vecGates = gates;
    const int zone = gates.empty() ? 1 : static_cast<int>(gates.front()->getId());
    if (Sprite* land = add(Sprite::create(formatStr("copies/way_%d.png", zone)), {.at = at(0.5f, 0.5f)}))
        land->setScale(size.width / land->getWidth(), size.height / land->getHeight());
    for (size_t i = 0; i <= gates.size(); ++i) {
        const Point stop = getStop(i, gates.size() + 1);
        m_vecStops.push_back(at(stop.x, stop.y));
    }
    // In front of the figure, which is added at 1.
    m_pSigns = add(Node::create(), {.z = 2});
    m_pSigns->setContentSize(size);
    return true;
}

Point RoadAhead::getStop(size_t stop, size_t count) {
    // count takes in the beginning, so it must be at least 2. With five stops, stop 2 lies at 0.07
    // + 0.83 * 2 / 4 = 0.485 across and, being even, at 0.28 of the height.
    const float way = static_cast<float>(stop) / static_cast<float>(count - 1);
    return {0.07f + 0.83f * way, stop % 2 == 0 ? 0.28f : 0.44f};
}

Point RoadAhead::getPlace(size_t falling) const {
    if (falling >= m_vecGates.size()) return m_vecStops.back();
    // With none falling he stands midway between the beginning and the first gate.
    return m_vecStops[falling] + (m_vecStops[falling + 1] - m_vecStops[falling]) * kBefore;
}

void RoadAhead::addSigns(size_t falling, const std::string& told) {
    m_pSigns->removeAll();
    const bool isWon = falling >= m_vecGates.size();
    if (!isWon) addShade(m_vecStops[falling + 1].x);
    // One line leaves the gates in sight.
    const std::string words = TranslateUI(isWon ? Text::AllGatesWillFall : Text::YouGetThisFar);
    const TextStyle style{.size = told.empty() ? 30.0f : 26.0f, .color = isWon ? kOnBoard.good : kOnBoard.value};
    NamePlate* verdict = m_pSigns->add(NamePlate::create(told.empty() ? words : words + " – " + told, style),
                                       {.at = at(0.5f, kVerdictY), .z = 2});
    verdict->fit((1 - 2 * kMargin) * getWidth());
    // It stands below whoever stops him.
    if (!isWon) {
        verdict->setGround("copies/halt.png");
        // Measured after fit, which limits the plate to 0.9 of the width. At that limit the margin
        // is 0.05 + 0.45 = 0.5, so the lower bound of the clamp meets the upper one but does not
        // pass it.
        const float margin = kMargin * getWidth() + verdict->getWidth() * verdict->getScaleX() / 2;
        verdict->setPositionX(std::clamp(m_vecStops[falling + 1].x, margin, getWidth() - margin));
    }
    drawRoad(m_pSigns, m_vecStops, falling, kTracks);
    // Where gates stand close together, the size follows the distance between them, so that
    // neighbouring signs stay apart.
    const float size = std::min(kSign * getHeight(), 0.62f * (m_vecStops[1].x - m_vecStops[0].x));
    for (size_t i = 0; i < m_vecGates.size(); ++i) {
        const bool isLast = i + 1 == m_vecGates.size();
        Sprite* sign = m_pSigns->add(Sprite::create(isLast ? "state/lord.png" : getGateSign(*m_vecGates[i])),
                                     {.at = m_vecStops[i + 1], .z = 1, .height = (i == falling ? 1.5f : 1) * size});
        if (sign == nullptr) continue;
        if (i > falling) sign->setColor(kBeyond);
        if (i < falling) sign->add(Sprite::create("state/won.png"), {.at = sign->at(0.8f, 0.75f)});
    }
}

void RoadAhead::addShade(float from) {
    Sprite* shade = m_pSigns->add(Sprite::create("copies/shade.png"), {.anchor = {0, 0}});
    if (shade == nullptr) return;
    // For a road 1000 wide and a gate at 485, the shade begins at 485 - 150 = 335 and is stretched
    // over the remaining 665.
    const float left = from - kShadeFrom * getWidth() / 2;
    shade->setPosition({left, 0});
    shade->setScale((getWidth() - left) / shade->getWidth(), getHeight() / shade->getHeight());
}

void RoadAhead::show(size_t falling, const std::string& hero, const std::string& told) {
    addSigns(falling, told);
    moveHero(falling, hero);
    m_oReached = falling;
}

void RoadAhead::moveHero(size_t falling, const std::string& picture) {
    remove(m_pHero);
    const Point goal = getPlace(falling);
    // On the first show nothing is stored yet, so from equals goal and he appears there without
    // walking. The check below then also returns before m_oReached is read.
    const Point from = getPlace(m_oReached.value_or(falling));
    m_pHero = picture.empty() ? nullptr
                              : add(Sprite::create(picture),
                                    {.at = from, .z = 1, .anchor = {0.5f, 0}, .height = kHero * getHeight()});
    if (m_pHero == nullptr || goal == from) return;
    m_pHero->setFlipX(goal.x < from.x);
    // Two leaps for each gate between. From 1 to 3 that makes 4 leaps of two halves, each an
    // eighth of the way. The rise in one half is undone by the next, so he lands on the goal after
    // 8 * 0.11 = 0.88 seconds.
    const int leaps = 2 * std::abs(static_cast<int>(falling) - static_cast<int>(*m_oReached));
    const Point half = (goal - from) / static_cast<float>(2 * leaps);
    const Point up{0, 0.06f * getHeight()};
    m_pHero->run(sequence(repeat(leaps, sequence(sineOut(moveBy(kLeap, half + up)), sineIn(moveBy(kLeap, half - up)))),
                          call({this, [this] { m_pHero->setFlipX(false); }})));
}
