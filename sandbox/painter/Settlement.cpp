#include "sandbox/painter/Settlement.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"

using namespace ink;

namespace settlement {

namespace {

/// Quiet, so that it doesn't vie with the player's buildings. With a hearth it stands so that the smoke leaves at
/// (42, 24).
void cottage(Brush& brush, Dice& dice, bool hasHearth) {
    constexpr Ink kRoofs[] = {{0xd8b98a, 0xbb9868, 0x735a3c},
                              {0xd29c7c, 0xb57f60, 0x6f4a38},
                              {0xcda27c, 0xae8262, 0x6c4e3a},
                              {0xb3aa98, 0x968c7c, 0x5f584c}};
    constexpr Ink kWalls[] = {{0xf3e6c4, 0xcfbd94, 0x7d6a4a}, {0xeadfc8, 0xbfb094, 0x756850}};
    const Ink& roof = dice.pick(kRoofs);
    const Ink& walls = dice.pick(kWalls);
    const bool turned = !hasHearth && dice.share() < 0.5f;
    const auto paintHouse = [&] {
        const Point foot{54, 95};
        const Point left{-40, -20};
        const Point right{28, -14};
        const Point up{0, -20};
        const Point ridge = up + right / 2 + Point{0, -21};
        brush
            .polygon({foot + Point{0, 2}, foot + right + Point{17, 4}, foot + right + left + Point{20, 4}, foot + left})
            .fill(0x1b2140, 0.2f);
        brush.polygon({foot, foot + left, foot + left + up, foot + up}).fill(walls.light);
        brush.polygon({foot, foot + right, foot + right + up, foot + ridge, foot + up}).fill(walls.middle);
        brush.path({foot + left, foot, foot + right}).line(walls.dark, 2, 0.7f);
        for (const float share : {0.25f, 0.7f}) {
            const Point at = foot + left * share + Point{0, -12};
            brush.box({at.x - 3, at.y - 3, 6, 7}).fill(0x7a5a3a, 0.8f);
        }
        brush.box({foot.x + 11, foot.y - 21, 7, 12}).fill(0x6b4a30, 0.75f);
        const Point eaves = foot + up + Point{-1, 3};
        const Point top = foot + ridge + Point{-1, -1};
        const std::array slope{top + Point{3, 1.5f}, top + left, eaves + left + Point{-2, 0}, eaves + Point{2, 1}};
        brush.path({top + Point{3, 1.5f}, foot + right + up + Point{3, 3}}).line(roof.dark, 5).line(roof.middle, 3);
        brush.polygon(slope).fillDown(roof.light, roof.middle).line(roof.dark, 1.8f, 0.75f);
        for (const float share : {0.3f, 0.55f, 0.8f})
            brush.path({slope[0] + (slope[3] - slope[0]) * share, slope[1] + (slope[2] - slope[1]) * share})
                .line(roof.dark, 1.4f, 0.3f);
        brush.path({slope[0], slope[1]}).line(mixed(roof.light, 0xffffff, 0.3f), 2, 0.7f);
    };
    turned ? brush.mirrored(48, paintHouse) : paintHouse();
    if (turned) brush.polygon({{42, 95}, {82, 75}, {82, 55}, {42, 75}}).fill(0x1b2140, 0.14f);
    if (hasHearth || dice.share() < 0.3f) {
        const float x = turned ? 56.0f : 42.0f;
        brush.box({x - 4, 26, 8, 18}).fillDown(0xaaa396, 0x857d70).line(0x5c554a, 1.6f);
    }
}

/// Leaves in heaps, the lighter the nearer to the sun.
void heaps(Brush& brush, std::initializer_list<std::pair<Point, float>> places, const Ink& leaves) {
    const auto layer = [&](float size, float more, uint32_t color, float opacity) {
        brush
            .gather([&] {
                for (const auto& [at, radius] : places)
                    brush.circle(at - Point{0.8f, 1} * (radius * (1 - size) * 0.8f), radius * size + more);
            })
            .fill(color, opacity);
    };
    layer(1, 2, leaves.dark, 1);
    layer(1, 0, mixed(leaves.middle, leaves.dark, 0.4f), 1);
    layer(0.78f, 0, leaves.middle, 1);
    layer(0.42f, 0, leaves.light, 0.55f);
}

void oak(Brush& brush, Dice& dice) {
    constexpr Ink kLeaves[] = {
        {0xa9c765, 0x6b9a45, 0x2f5433}, {0x93bd62, 0x588d47, 0x294f35}, {0xb9c868, 0x7f9f46, 0x3c5a30}};
    const Ink& leaves = dice.pick(kLeaves);
    brush.ellipse({62, 92}, 40, 10).fill(0x1b2140, 0.24f);
    brush.box({44, 66, 12, 28}, 3).fill(kWood.middle).line(kWood.dark, 2);
    heaps(brush, {{{25, 54}, 20}, {{75, 55}, 19}, {{36, 31}, 21}, {{65, 32}, 20}, {{50, 60}, 21}}, leaves);
}

void poplar(Brush& brush) {
    constexpr Ink kLeaves{0x8db46a, 0x4f7f4c, 0x24462f};
    brush.ellipse({60, 94}, 28, 7).fill(0x1b2140, 0.24f);
    brush.box({46, 76, 8, 18}, 2).fill(kWood.middle).line(kWood.dark, 2);
    heaps(brush, {{{50, 72}, 17}, {{50, 52}, 17}, {{50, 32}, 14}, {{50, 15}, 9}}, kLeaves);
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
        if (margin > 0 && (a - at).length() < margin) return false;
        if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

float distance(const std::vector<Street>& streets, Point from) {
    float shortest = 1e6f;
    for (const Street& street : streets) {
        float square = 1e12f;
        for (const Point& at : street.line) {
            // Depth looks half as long.
            const Point way{at.x - from.x, (at.y - from.y) * 1.6f};
            square = std::min(square, way.x * way.x + way.y * way.y);
        }
        shortest = std::min(shortest, std::sqrt(square) - street.width / 2);
    }
    return shortest;
}

bool isWood(Point at, float share) {
    const float waves = std::sin(at.x * 0.023f + 1) + std::sin(at.y * 0.037f + 2) + std::sin((at.x + at.y) * 0.011f);
    return waves > 2 - 4 * share;
}

void shine(Brush& brush, Point sun, float shade) {
    brush.ellipse(sun, 420, 300).fillOut(0xfff3b0, 0xffe98a, 0.26f, 0);
    for (const Rect& cloud :
         {Rect{-160, 120, 420, 280}, Rect{880, 520, 460, 330}, Rect{230, 120, 330, 140}, Rect{-120, 640, 420, 260}})
        brush.ellipse({cloud.x + cloud.width / 2, cloud.y + cloud.height / 2}, cloud.width / 2, cloud.height / 2)
            .fillOut(0x16405a, 0x16405a, 0.2f * shade, 0);
    brush.box(brush.all()).fillOut(0x0c2a4a, 0x0c2a4a, 0, 0.34f * shade);
}

void pave(Brush& brush, const std::vector<Street>& streets, Dice& dice) {
    constexpr Ink kPaving{0xdfd0ae, 0xc7b48d, 0x7f6c4d};
    for (const Street& street : streets) brush.path(street.line).line(0x3f4a24, street.width + 9, 0.28f);
    for (const Street& street : streets) brush.path(street.line).line(kPaving.dark, street.width + 3, 0.9f);
    for (const Street& street : streets) brush.path(street.line).line(kPaving.middle, street.width);
    for (const Street& street : streets) brush.path(street.line).line(kPaving.light, street.width * 0.6f, 0.6f);
    std::array<std::vector<std::pair<Point, Point>>, 2> stones;
    for (const Street& street : streets) {
        for (const Point& at : street.line) {
            const bool isSeen = brush.reaches({at.x - 30, at.y - 30, 60, 60});
            for (size_t i = 0; i < 4; ++i) {
                const Point stone = at + Point{dice.between(-0.44f, 0.44f) * street.width,
                                               dice.between(-0.44f, 0.44f) * street.width * 0.8f};
                const Point size{dice.between(1.6f, 3.2f), dice.between(1, 1.7f)};
                if (isSeen) stones[i % 2].emplace_back(stone, size);
            }
        }
    }
    for (const auto& some : stones) {
        brush
            .gather([&] {
                for (const auto& [at, size] : some) brush.ellipse(at, size.x, size.y);
            })
            .fill(&some == &stones[0] ? kPaving.dark : 0xfff4d8, 0.35f);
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
            case Thing::Oak:
                return oak(brush, dice);
            case Thing::Poplar:
                return poplar(brush);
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
        const Point way{thing.foot.x - foot.x, (thing.foot.y - foot.y) * 1.5f};
        const float least = (thing.size + size) * 0.43f;
        if (way.x * way.x + way.y * way.y < least * least) return false;
    }
    return m_oIsGround(foot, size);
}

bool Settlers::settle(const Thing& thing) {
    if (!isFree(thing.foot, thing.size)) return false;
    things.push_back(thing);
    return true;
}

void Settlers::scatter(Thing::Kind kind, int tries, float smallest, float largest) {
    for (int i = 0; i < tries; ++i) {
        const Point foot{m_oDice.between(m_oArea.x, m_oArea.right()), m_oDice.between(m_oArea.y, m_oArea.top())};
        const float size = m_oDice.between(smallest, largest);
        settle({kind, foot, size});
    }
}

}  // namespace settlement
