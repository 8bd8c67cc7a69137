#include "copies/RoadAhead.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "copies/Enemies.h"
#include "copies/Forecast.h"
#include "copies/ZoneLook.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/CopyDataCfg.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/ItemCards.h"

namespace {

// By fractions of its size.
/// The map reaches above it, before whoever stands behind.
constexpr float kMap = 1.19f;
/// Below the road: whoever goes along it needs the room above.
constexpr float kVerdictY = 0.13f;
constexpr float kFrom = 0.09f;
constexpr float kTo = 0.93f;
constexpr float kRoadY = 0.43f;
constexpr float kBend = 0.04f;
constexpr float kSign = 0.34f;
constexpr float kHero = 0.56f;
/// Of the way between two gates: he stands before the one that stops him.
constexpr float kBefore = 0.46f;

constexpr float kTracks = 1.5f;
constexpr float kLeap = 0.11f;
/// Gates behind the one that holds out.
constexpr Color kBeyond{150, 140, 128};

}  // namespace

bool RoadAhead::init(Size size, const std::vector<Ref<CopyDataCfg>>& gates) {
    setContentSize(size);
    m_vecGates = gates;
    const int look = gates.empty() ? 0 : static_cast<int>(getZoneLook(gates.front()->getId()));
    if (Sprite* land =
            add(Sprite::create(formatStr("copies/way_%d.png", look)), {.at = at(0.5f, 0), .anchor = {0.5f, 0}}))
        land->setScale(size.width / land->getWidth(), kMap * size.height / land->getHeight());
    const auto count = static_cast<float>(gates.size());
    for (size_t i = 0; i <= gates.size(); ++i) {
        const auto stop = static_cast<float>(i);
        m_vecStops.push_back(at(kFrom + (kTo - kFrom) * stop / count, kRoadY + kBend * std::sin(1.9f * stop)));
    }
    m_pSigns = add(Node::create(), {.z = 2});
    m_pSigns->setContentSize(size);
    return true;
}

Point RoadAhead::getPlace(size_t falling) const {
    if (falling >= m_vecGates.size()) return m_vecStops.back();
    return m_vecStops[falling] + (m_vecStops[falling + 1] - m_vecStops[falling]) * kBefore;
}

void RoadAhead::addSigns(size_t falling) {
    m_pSigns->removeAll();
    const bool isWon = falling >= m_vecGates.size();
    const TextStyle style{
        .font = "Title", .size = 36, .color = isWon ? kOnPanel.good : kOnPanel.bad, .maxWidth = 0.94f * getWidth()};
    Label* verdict =
        m_pSigns->add(Label::create(TranslateUI(isWon ? Text::AllGatesWillFall : Text::YouGetThisFar), style),
                      {.at = at(0.5f, kVerdictY)});
    // It stands below him who is stopped.
    const float margin = 0.03f * getWidth() + verdict->getWidth() / 2;
    if (!isWon) verdict->setPositionX(std::clamp(getPlace(falling).x, margin, getWidth() - margin));
    drawRoad(m_pSigns, m_vecStops, m_vecGates.size(), kTracks);
    const float size = std::min(kSign * getHeight(), 0.8f * (m_vecStops[1].x - m_vecStops[0].x));
    for (size_t i = 0; i < m_vecGates.size(); ++i) {
        const bool isLast = i + 1 == m_vecGates.size();
        Sprite* sign = m_pSigns->add(Sprite::create(isLast ? "state/lord.png" : getGateSign(*m_vecGates[i])),
                                     {.at = m_vecStops[i + 1], .z = 1, .height = (i == falling ? 1.3f : 1) * size});
        if (sign == nullptr) continue;
        if (i > falling) sign->setColor(kBeyond);
        if (i < falling) sign->add(Sprite::create("state/won.png"), {.at = sign->at(0.8f, 0.75f)});
    }
}

void RoadAhead::show(size_t falling, const std::string& hero) {
    addSigns(falling);
    moveHero(falling, hero);
    m_oReached = falling;
}

void RoadAhead::moveHero(size_t falling, const std::string& picture) {
    remove(m_pHero);
    const Point goal = getPlace(falling);
    const Point from = getPlace(m_oReached.value_or(falling));
    m_pHero = picture.empty() ? nullptr
                              : add(Sprite::create(picture),
                                    {.at = from, .z = 1, .anchor = {0.5f, 0}, .height = kHero * getHeight()});
    if (m_pHero == nullptr || goal == from) return;
    m_pHero->setFlipX(goal.x < from.x);
    const int leaps = 2 * std::abs(static_cast<int>(falling) - static_cast<int>(*m_oReached));
    const Point half = (goal - from) / static_cast<float>(2 * leaps);
    const Point up{0, 0.06f * getHeight()};
    m_pHero->run(sequence(repeat(leaps, sequence(sineOut(moveBy(kLeap, half + up)), sineIn(moveBy(kLeap, half - up)))),
                          call({this, [this] { m_pHero->setFlipX(false); }})));
}
