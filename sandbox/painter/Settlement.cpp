#include "sandbox/painter/Settlement.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"

using namespace ink;

namespace settlement {

namespace {

/// With a hearth it stands so that the smoke leaves at (42, 24).
void cottage(Brush& brush, Dice& dice, bool hasHearth) {
    using namespace masonry;
    constexpr const Ink* kRoofs[] = {&kThatch, &kTiles, &kTiles, &kSlate};
    constexpr const Ink* kWalls[] = {&kParchment, &kCloth, &kStone};
    const Ink& roof = *dice.pick(kRoofs);
    const Ink& walls = *dice.pick(kWalls);
    const bool turned = !hasHearth && dice.share() < 0.5f;
    const Block home{{turned ? 42.0f : 54.0f, 95}, turned ? 28.0f : 40.0f, turned ? 40.0f : 28.0f, 20};
    brush.ellipse({62, 82}, 44, 17).fill(0, 0.16f);
    paint(brush, home, walls);
    if (dice.share() < 0.5f) {
        timber(brush, home.leftWall(), 4);
        timber(brush, home.rightWall(), 4);
    }
    const Wall front = turned ? home.rightWall() : home.leftWall();
    const Wall side = turned ? home.leftWall() : home.rightWall();
    for (const float along : {8.0f, 32.0f}) window(brush, front, along, 8, 6, 7);
    door(brush, front, 20, 8, 14);
    window(brush, side, 14, 8, 6, 7);
    gable(brush, home, 22, turned ? Ridge::ToTheRight : Ridge::ToTheLeft, roof, walls);
    if (hasHearth || dice.share() < 0.4f) chimney(brush, {turned ? 56.0f : 42.0f, 44}, 18);
}

void garden(Brush& brush, Dice& dice) {
    constexpr uint32_t kCrops[] = {0x7fb04a, 0xd9c04e, 0x5f9440, 0xcf6f4c};
    brush.polygon({{50, 98}, {6, 76}, {50, 54}, {94, 76}}).fill(0x8a6540).line(kWood.middle, 2.5f);
    for (int row = 0; row < 5; ++row) {
        const float back = 5 + static_cast<float>(row) * 8.5f;
        const Point from{50 - 40 + back, 76 + back / 2 - 1};
        const uint32_t crop = dice.pick(kCrops);
        for (int plant = 0; plant < 6; ++plant) {
            brush.circle(from + Point{6.5f, -3.25f} * static_cast<float>(plant), 3.4f).fill(crop).line(0x2f4a1e, 0.8f);
        }
    }
}

void well(Brush& brush) {
    using namespace masonry;
    tower(brush, {50, 84}, 20, 16, kStone);
    brush.ellipse({50, 68}, 14, 7).fill(kWater.dark);
    for (const float x : {32.0f, 68.0f}) brush.path({{x, 70}, {x, 34}}).line(kWood.dark, 4);
    cone(brush, {50, 40}, 27, 20, kThatch);
}

void haystack(Brush& brush) {
    brush.ellipse({52, 86}, 40, 12).fill(0, 0.2f);
    brush.curve({{14, 84}, {24, 50}, {50, 32}, {76, 50}, {86, 84}, {50, 94}}).shade(kThatch, 2);
}

/// Whether something of this size can stand there without hiding the foot of a building or being hidden by it.
bool isClearOf(const Site& site, Point foot, float size) {
    const float reach = site.size * 0.47f + size * 0.42f;
    const float aside = std::abs(foot.x - site.middle.x);
    if (aside >= reach) return true;
    const float share = 1 - aside / reach;
    const float inFront = foot.y - (site.middle.y + site.size * 0.25f);
    return inFront < -(site.size * 0.3f) || inFront > (site.size * 0.24f + size * 0.85f) * share + 6;
}

}  // namespace

Line soften(const Line& points) {
    constexpr int kPieces = 12;
    const auto last = static_cast<int>(points.size()) - 1;
    const auto at = [&](int i) { return points[static_cast<size_t>(std::clamp(i, 0, last))]; };
    Line line;
    for (int i = 0; i < last; ++i) {
        const Point leave = at(i) + (at(i + 1) - at(i - 1)) / 6;
        const Point arrive = at(i + 1) - (at(i + 2) - at(i)) / 6;
        for (int piece = 0; piece < kPieces; ++piece) {
            const float t = static_cast<float>(piece) / kPieces;
            const float s = 1 - t;
            line.push_back(at(i) * (s * s * s) + leave * (3 * s * s * t) + arrive * (3 * s * t * t) +
                           at(i + 1) * (t * t * t));
        }
    }
    line.push_back(at(last));
    return line;
}

bool isInside(const Line& border, Point at, float margin) {
    bool inside = false;
    for (size_t i = 0; i + 1 < border.size(); ++i) {
        const Point a = border[i];
        const Point b = border[i + 1];
        if ((a - at).length() < margin) return false;
        if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

float distance(const std::vector<Street>& streets, Point from) {
    float shortest = 1e6f;
    for (const Street& street : streets) {
        for (const Point& at : street.line) {
            const Point way = at - from;
            // Depth looks half as long.
            shortest = std::min(shortest, std::hypot(way.x, way.y * 1.6f) - street.width / 2);
        }
    }
    return shortest;
}

void pave(Brush& brush, const std::vector<Street>& streets, Dice& dice) {
    for (const Street& street : streets) brush.path(street.line).line(0x5d5a2c, street.width + 7, 0.45f);
    for (const Street& street : streets) brush.path(street.line).line(kCobbles.dark, street.width + 2);
    for (const Street& street : streets) brush.path(street.line).line(kCobbles.middle, street.width);
    for (const Street& street : streets) brush.path(street.line).line(kCobbles.light, street.width * 0.55f, 0.5f);
    for (const Street& street : streets) {
        for (const Point& at : street.line) {
            for (int i = 0; i < 4; ++i) {
                const Point stone = at + Point{dice.between(-0.42f, 0.42f) * street.width,
                                               dice.between(-0.42f, 0.42f) * street.width * 0.8f};
                brush.ellipse(stone, dice.between(1.6f, 3), dice.between(1.1f, 1.7f))
                    .fill(i % 2 == 0 ? kCobbles.dark : 0xf6e8c6, 0.35f);
            }
        }
    }
}

void paint(Brush& brush, const Thing& thing) {
    const Rect place{thing.foot.x - thing.size / 2, thing.foot.y - thing.size * 0.95f, thing.size, thing.size};
    // Shadows fall a little beyond it.
    if (!brush.reaches({place.x - 20, place.y, place.width + 40, place.height + 20})) return;
    Dice dice(static_cast<unsigned>(static_cast<int64_t>(thing.foot.x * thing.foot.y)));
    brush.within(place, [&] {
        switch (thing.kind) {
            case Thing::Cottage:
                return cottage(brush, dice, false);
            case Thing::Bakery:
                return cottage(brush, dice, true);
            case Thing::Garden:
                return garden(brush, dice);
            case Thing::Tree:
                return plant::tree(brush);
            case Thing::Pine:
                return plant::pine(brush);
            case Thing::Bush:
                return plant::bush(brush);
            case Thing::BareTree:
                return plant::bareTree(brush);
            case Thing::SnowyPine:
                return plant::snowyPine(brush);
            case Thing::SnowyBush:
                return plant::snowyBush(brush);
            case Thing::DeadTree:
                return plant::deadTree(brush);
            case Thing::Cactus:
                return plant::cactus(brush);
            case Thing::Thorns:
                return plant::thorns(brush);
            case Thing::Well:
                return well(brush);
            case Thing::Hay:
                return haystack(brush);
        }
    });
}

bool Settlers::isFree(Point foot, float size) const {
    const auto isClear = [&](const Site& site) { return isClearOf(site, foot, size); };
    if (!std::all_of(m_vecSites.begin(), m_vecSites.end(), isClear)) return false;
    for (const Thing& thing : things) {
        const Point way = thing.foot - foot;
        if (std::hypot(way.x, way.y * 1.5f) < (thing.size + size) * 0.43f) return false;
    }
    return m_oIsGround(foot, size);
}

void Settlers::scatter(Thing::Kind kind, int tries, float smallest, float largest) {
    for (int i = 0; i < tries; ++i) {
        const Point foot{m_oDice.between(m_oArea.x, m_oArea.right()), m_oDice.between(m_oArea.y, m_oArea.top())};
        const float size = m_oDice.between(smallest, largest);
        if (isFree(foot, size)) things.push_back({kind, foot, size});
    }
}

}  // namespace settlement
