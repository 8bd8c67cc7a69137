/*
 * Draws a great army as a few pictures in depth. init() turns the number of men into up to six
 * ranks and keeps them nearest first, so that an index into m_vecRanks is also one into kPlaces.
 * shrink() relies on that and takes ranks off the far end, while charge() and pursue() move the
 * whole node and leave the ranks where they stand in it.
 */
#include "replay/Ranks.h"

#include <algorithm>
#include <cmath>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Steps.h"

namespace {

/// From so many men on there are so many ranks.
struct Step {
    int64_t men;
    size_t ranks;
};
// Sorted downwards, as countRanks() takes the first step that fits: 1500 men pass 5000 and 2000
// and get 4 ranks, 49 get none. No step may have more ranks than kPlaces has entries.
constexpr Step kSteps[] = {{5000, 6}, {2000, 5}, {1000, 4}, {300, 3}, {120, 2}, {50, 1}};

/// Where each of them ends towards the foe, as its side sees it, and how far up it stands.
constexpr Point kPlaces[] = {{-150, 452}, {-126, 474}, {-104, 494}, {-84, 512}, {-66, 528}, {-50, 542}};
/// Farther than a window is wide.
constexpr float kAway = 480;
constexpr float kRuns = 1.6f;

size_t countRanks(int64_t men) {
    const auto* step = std::ranges::find_if(kSteps, [men](const Step& one) { return men >= one.men; });
    return step != std::end(kSteps) ? step->ranks : 0;
}

}  // namespace

bool Ranks::init(const Throng& side, BattleSide which, const Ground& ground) {
    constexpr float kComes = 1.2f;
    m_eSide = which;
    m_oGround = ground;
    m_iMen = side.men;
    m_vecKinds = {{side.team.soldierType, side.team.countBefore}};
    for (const ItemSimple& kind : getWaiting(side.team)) m_vecKinds.push_back(kind);
    std::erase_if(m_vecKinds, [](const ItemSimple& kind) { return !isManned(kind.soldierType); });
    // Returns before place % m_vecKinds.size() could divide by zero; a side without soldiers
    // simply has no ranks.
    if (m_vecKinds.empty()) return true;
    for (size_t place = 0; place < countRanks(side.men); ++place)
        addRank(side, place,
                getLooks(side.team.roleName, m_vecKinds[place % m_vecKinds.size()].soldierType, side.colours));
    m_iAll = m_vecRanks.size();
    if (!side.comes) return true;
    // Put back by the way and moved forward by the same, they end at the origin, which is where
    // charge() returns to.
    const Point way{forward(which, Ground::toUnits(kAway)), 0};
    setPosition(way * -1);
    run(sineOut(moveBy(kComes, way)));
    return true;
}

float Ranks::getScale(float size, Point place) const {
    return Ground::toUnits(size * m_oGround.getSize(place.y) * BMLayout::factor().value);
}

void Ranks::addRank(const Throng& side, size_t place, int looks) {
    constexpr float kLarge = 2.3f;
    constexpr float kBreath = 0.5f;
    const Point end = kPlaces[place];
    // The higher up a rank stands, the farther away it is, so its z is lower: -452 for the first
    // and -542 for the last.
    Node* rank = add(Node::create(), {.z = -toInt(end.y)});
    m_vecRanks.push_back(rank);
    if (place % 2 == 0) addBanner(*rank, side, place);
    const float scale = getScale(kLarge, end);
    Sprite* men =
        rank->add(Sprite::create(formatStr("battle/rank_%d.png", looks + kNeighbour * static_cast<int>(place))),
                  {.anchor = {0.5f, 0.06f}, .scale = scale});
    if (men == nullptr) return;
    // end is the edge towards the foe, but the picture is placed by its middle, so it moves back
    // by half its scaled width.
    men->setPosition(m_oGround.at(m_eSide, end) - Point{forward(m_eSide, scale * men->getWidth() / 2), 0});
    men->setColor(seenFrom(side.light, end.y / 2));
    men->setFlipX(m_eSide == BattleSide::Defence);
    // No two of them move at once.
    men->run(forever(leap(kBreath + 0.07f * static_cast<float>(place), 5)));
    if (side.comes) raiseDust(end);
}

void Ranks::raiseDust(Point end) {
    constexpr float kBehind = 130;
    constexpr float kThick = 1.5f;
    add(makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.14f}),
        {.at = m_oGround.at(m_eSide, end - Point{kBehind, 0}),
         .z = 1 - toInt(end.y),
         .anchor = {0.5f, 0.16f},
         .scale = kThick});
}

void Ranks::addBanner(Node& rank, const Throng& side, size_t place) {
    constexpr float kBehind = 60;
    constexpr float kTall = 1.7f;
    const Point foot = kPlaces[place] - Point{kBehind * static_cast<float>(place + 1), 0};
    rank.add(createFlags("banner", side.colours, side.team),
             {.at = m_oGround.at(m_eSide, foot), .anchor = {0.1f, 0}, .scale = getScale(kTall, kPlaces[place])});
}

void Ranks::charge() {
    constexpr float kMeets = 0.45f;
    constexpr float kHolds = 0.9f;
    constexpr float kBack = 0.7f;
    constexpr float kFar = 64;
    const Point way{forward(m_eSide, Ground::toUnits(kFar)), 0};
    run(sequence(sineIn(moveTo(kMeets, way)), delay(kHolds), sineInOut(moveTo(kBack, {}))));
}

void Ranks::shrink(int64_t men) {
    if (m_iMen <= 0) return;
    // Worked out from the first number of men and ranks, so rounding doesn't add up over several
    // calls: of 1000 men in 4 ranks 600 leave 2.4, thus 2 ranks, and 100 leave 0.4, thus none.
    // Ranks never come back.
    const auto left = static_cast<size_t>(
        std::lround(static_cast<float>(m_iAll) * static_cast<float>(men) / static_cast<float>(m_iMen)));
    for (; m_vecRanks.size() > left; m_vecRanks.pop_back()) {
        Node* rank = m_vecRanks.back();
        raiseDust(kPlaces[m_vecRanks.size() - 1]);
        for (const Ref<Node>& part : rank->getChildren()) part->setScaleX(-part->getScaleX());
        // It has left the list by the time it removes itself, so no pointer to a removed node
        // stays behind.
        rank->run(sequence(sineIn(moveBy(kRuns, {forward(m_eSide, -Ground::toUnits(kAway)), 0})), removeSelf()));
    }
}

bool Ranks::haveOneOf(const std::vector<int>& types) const {
    return std::ranges::any_of(
        m_vecKinds, [&types](const ItemSimple& kind) { return std::ranges::count(types, kind.soldierType) > 0; });
}

void Ranks::pursue() {
    constexpr float kFar = 120;
    run(sineOut(moveBy(kRuns, {forward(m_eSide, Ground::toUnits(kFar)), 0})));
}
