/*
 * Paints the great wall around the town with its towers and back gate, and two openings of fixed
 * shape, a way in and an arch for the river. The wall comes as a line of points, and its far and
 * near halves are painted by separate calls, which lets the town be drawn between them. Within a
 * half, pieces go from far to near, then get their cloths and ivy, then the towers, each step over
 * the one before. Chance is seeded from positions, so looks belong to a place and not to the order
 * of painting.
 */
#include "sandbox/painter/town/TownWall.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Foliage.h"

using namespace ink;
using architecture::kAzure;
using architecture::kCrimson;
using architecture::kFoundation;
using architecture::kLimestone;
using architecture::kTrim;
using diorama::Diorama;
using diorama::kWindow;
using diorama::Place;
using settlement::Line;

namespace scenery {

namespace {

// Stones, walkway and teeth follow this height; the buttress, the gallery and its snow have
// heights of their own that must change along with it.
constexpr float kWallHeight = 48;
constexpr uint32_t kSnow = 0xf6f8fa;
constexpr uint32_t kSnowInShade = 0xa8b8dc;

/// A piece of the wall between two places, as high as the gate's.
struct Stretch {
    Brush& brush;
    Point from;
    Point to;
    /// Whether it is seen from the town.
    bool isFar;

    void paint() const {
        // The box is 130 wide and high whatever the piece's length, so a piece may span about 120
        // across and 60 down. The 70 above leave room for snow, which ends at 61.
        if (!brush.reaches({std::min(from.x, to.x) - 10, std::min(from.y, to.y) - 70, 130, 130})) return;
        lay();
        buttress();
        isFar ? roof() : battlements();
    }

private:
    Point at(float along, float up) const { return from + (to - from) * along - Point{0, up}; }
    Brush& band(float low, float high) const {
        // Overshoots both ends by a hundredth, so neighbours overlap and no gap shows at the
        // joint.
        return brush.polygon({at(-0.01f, low), at(1.01f, low), at(1.01f, high), at(-0.01f, high)});
    }
    /// The sides that look to the left lie in the sun.
    uint32_t lit(uint32_t sunny, uint32_t shady) const {
        // The far half shows its inner side, the near half its outer one, so left and right swap.
        // A far piece at x = 76 gets 0.5 + 500 / 1000 = 1, full shade; a near one there gets 0,
        // full sun.
        const float aside = isFar ? 576 - from.x : from.x - 576;
        return mixed(sunny, shady, std::clamp(0.5f + aside / 1000, 0.0f, 1.0f));
    }
    /// Stones in rows, some lighter or darker than the others.
    void lay() const {
        constexpr int kRows = 9;
        constexpr int kColumns = 6;
        constexpr float kHigh = kWallHeight / kRows;
        const auto stones = [&](float least, float most) {
            for (int i = 0; i < kRows * kColumns; ++i) {
                // Asked with the same numbers in each pass, so light, dark and outline fall on the
                // same stones. Those between 0.3 and 0.7 get an outline only.
                const float choice = chance(static_cast<int>(from.x), i, 521);
                if (choice < least || choice > most) continue;
                const int row = i / kColumns;
                // Odd rows are shifted by half a stone to stagger the joints, and clamping cuts
                // what sticks out. In even rows the first stone shrinks to nothing; in odd ones
                // the first covers 0 to 0.1 and the last 0.9 to 1.
                const float left = static_cast<float>(i % kColumns) - (row % 2 == 0 ? 1 : 0.5f);
                const auto place = [](float along) { return std::clamp(along / (kColumns - 1), 0.0f, 1.0f); };
                const float low = kHigh * static_cast<float>(row);
                brush.polygon({at(place(left), low), at(place(left + 1), low), at(place(left + 1), low + kHigh),
                               at(place(left), low + kHigh)});
            }
        };
        band(0, kWallHeight).fillDown(lit(0xecd0a0, 0x9c8c88), lit(0xa88c70, 0x5c5058));
        brush.gather([&] { stones(0.7f, 1); }).fill(0xfff0cc, 0.16f);
        brush.gather([&] { stones(0, 0.3f); }).fill(0x2c2440, 0.16f);
        brush.gather([&] { stones(0, 1); }).line(0x3c3040, 0.6f, 0.3f);
        // Grass and dirt climb its foot.
        band(0, 9).fillAlong(at(0, 0), 0x2c3c24, at(0, 9), 0x2c3c24, 0.6f, 0);
    }
    void buttress() const {
        brush.polygon({at(0, -2), at(0.1f, -2), at(0.08f, 33), at(0.02f, 33)})
            .fillDown(lit(0xf0d8ac, 0xa89c94), lit(0xb09878, 0x706468));
        brush.polygon({at(0.1f, -2), at(0.17f, 0), at(0.1f, 32), at(0.08f, 33)}).fill(0x3c3048, 0.6f);
    }
    /// A gallery of wood below tiles runs along its top.
    void roof() const {
        // Dark depth first, then the posts, then the tiles, which begin at 46 and so cover the
        // posts' ends at 48.
        band(34, 50).fill(0x2a1e26);
        brush
            .gather([&] {
                for (const float along : steps(0, 1, 0.2f)) brush.path({at(along, 34), at(along, 48)});
                brush.path({at(0, 39), at(1, 39)});
            })
            .line(lit(0xb07c4c, 0x6c4c40), 1.6f);
        band(46, 60).fillDown(lit(0xc87c58, 0x70485a), lit(0xa4543c, 0x50303c)).line(0x3c1c20, 0.9f, 0.8f);
        brush
            .gather([&] {
                for (const float up : {49.0f, 52.0f, 55.0f, 57.6f}) brush.path({at(0, up), at(1, up)});
                for (const float along : steps(0.05f, 1, 0.1f)) brush.path({at(along, 46), at(along, 60)});
            })
            .line(0x3c1c20, 0.6f, 0.34f);
        brush.path({at(0, 60), at(1, 60)}).line(lit(0xf0b888, 0x9c7480), 1.6f);
        if (brush.isWinter()) snowOver(50, 61);
    }
    /// Its lower edge hangs down here and there.
    void snowOver(float low, float high) const {
        constexpr int kLobes = 6;
        // Upper corners from right to left, then the lower side from left to right, so the outline
        // never crosses itself.
        Line edge{at(1.01f, high), at(-0.01f, high)};
        for (int i = 0; i <= 2 * kLobes; ++i) {
            const float hangs = i % 2 == 0 ? 0 : 1 + 2.4f * chance(static_cast<int>(from.x), i, 523);
            edge.push_back(at(static_cast<float>(i) / (2 * kLobes), low - hangs));
        }
        brush.polygon(edge).fillDown(lit(kSnow, kSnowInShade), lit(0xd0dcf0, 0x8494bc)).line(0x3c4468, 0.7f, 0.5f);
    }
    void battlements() const {
        const Point back{0, -11};
        brush.polygon({at(0, kWallHeight), at(1, kWallHeight), at(1, kWallHeight) + back, at(0, kWallHeight) + back})
            .fill(brush.isWinter() ? lit(kSnow, kSnowInShade) : lit(0x9c8468, 0x60546a));
        // One tooth for each full 12 of length, but at least one, each in the middle of its share:
        // a piece 50 long gets 4, at 0.125, 0.375, 0.625 and 0.875.
        const int teeth = std::max(1, static_cast<int>((to - from).length() / 12));
        for (int i = 0; i < teeth; ++i) {
            const Point foot = at((static_cast<float>(i) + 0.5f) / static_cast<float>(teeth), kWallHeight);
            brush.box({foot.x - 3.8f, foot.y - 9, 7.6f, 10})
                .fillAlong(foot - Point{4, 0}, lit(0xf4dcb0, 0xa498a4), foot + Point{4, 0}, lit(0xac9478, 0x5c5468))
                .line(0x3c3040, 0.8f, 0.8f);
        }
    }
};

/// One of the wall's towers, with teeth around a lower roof.
Diorama raiseTurret(bool isBroad) {
    const float thick = isBroad ? 11.6f : 8.8f;
    const float high = isBroad ? 46 : 39;
    const float eaves = high + 8;
    const auto up = [](float height) { return Place{0, 0, height}; };
    Diorama art;
    art.round({}, 1.16f * thick, up(5), 1.1f * thick, kFoundation);
    art.round({}, thick, up(high), 0.94f * thick, kLimestone);
    art.round(up(high - 2), thick, up(high), 1.2f * thick, kTrim);
    art.round(up(high), 1.2f * thick, up(high + 3), 1.2f * thick, kLimestone);
    diorama::ring(14, [&](int, float turn) {
        art.block(diorama::around(turn, 1.1f * thick, high + 3), Place{0.2f, 0.3f, 0.3f} * thick, kLimestone,
                  360 * turn);
    });
    art.round(up(high), 0.8f * thick, up(eaves), 0.8f * thick, kLimestone);
    // Starts 0.6 below the top of the drum that carries it, so no gap opens. A broad tower's roof
    // ends at 46 + 8 + 2.1 * 11.6, about 78.4.
    art.round(up(eaves - 0.6f), 1.14f * thick, up(eaves + 2.1f * thick), 0.1f, isBroad ? kCrimson : kAzure);
    for (const float share : {0.3f, 0.66f}) {
        const Place sill{-0.3f * thick, 0.92f * thick, share * high};
        art.block(sill - up(0.6f), {3.6f, 2, 7}, kTrim);
        art.block(sill, {2.2f, 2.6f, 5.4f}, kWindow);
    }
    if (isBroad) diorama::banner(art, up(eaves + 2 * thick), 12, kCloth);
    return art;
}

void turret(Brush& brush, Point foot, bool isBroad) {
    if (!brush.reaches({foot.x - 40, foot.y - 150, 100, 170})) return;
    architecture::stand(brush, raiseTurret(isBroad), 1.6f, foot);
}

/// Another road leaves the town towards the mountains.
void backGate(Brush& brush, Point foot) {
    if (!brush.reaches({foot.x - 60, foot.y - 150, 120, 180})) return;
    Diorama art;
    const architecture::Plot plot(art);
    const architecture::Hall house{{}, {20, 20, 36}, 0};
    plot.block({}, {21.4f, 21.4f, 3}, kFoundation);
    plot.block({}, house.size, kLimestone);
    plot.block({0, 0, 35}, {22, 22, 1.4f}, kTrim);
    plot.pyramid({0, 0, 36.6f}, 20, 20, kCrimson);
    plot.door(house.on(architecture::Side::Long, 0, 0), architecture::Side::Long, {7, 8});
    for (const auto side : {architecture::Side::Long, architecture::Side::Gable})
        plot.windows(house, side, {-5, 5}, 25, {3, 4.4f});
    architecture::stand(brush, art, 1.9f, foot);
}

/// Ivy climbs the side that visitors see, and cloths hang there.
void dress(Brush& brush, Point foot, size_t number) {
    // Takes the middle of a piece as its foot. Of three pieces in a row, the first gets a cloth,
    // the second ivy, and the third stays bare.
    if (!brush.reaches({foot.x - 30, foot.y - 50, 60, 60})) return;
    if (number % 3 == 0) {
        brush.box({foot.x - 6, foot.y - 33, 14, 22}).fill(0x1b2140, 0.25f);
        brush
            .polygon({foot + Point{-7, -34}, foot + Point{7, -34}, foot + Point{7, -14}, foot + Point{0, -9},
                      foot + Point{-7, -14}})
            .shade(kCloth, 1);
        brush.path({foot + Point{-8, -34}, foot + Point{8, -34}}).line(kGold.middle, 2);
        brush.star(foot - Point{0, 23}, 4, 4.6f, 2).fill(kGold.middle);
    } else if (number % 3 == 1) {
        // Each stem has climbed as high as it could, and is thickest at its foot.
        constexpr Ink kIvy{0x7ea04c, 0x3c6834, 0x16301e};
        constexpr int kTufts = 12;
        // From the top down, so that the larger tufts below cover the upper ones: 20 wide at the
        // foot, about 12.7 at the top.
        for (int i = kTufts; i-- > 0;) {
            const auto luck = [&](int seed) { return chance(i, seed, static_cast<int>(foot.x)); };
            const float up = static_cast<float>(i) / kTufts;
            const float size = 20 - 8 * up;
            const Point at = foot + Point{(2 * luck(1) - 1) * (17 - 9 * up), 2 - 36 * up};
            brush.within({at.x - size / 2, at.y - size, size, size},
                         [&] { foliage::grow(brush, foliage::Form::Bush, kIvy); });
        }
    }
}

}  // namespace

std::vector<std::pair<Point, Point>> piecesOf(const Line& wall, bool isFar) {
    std::vector<std::pair<Point, Point>> pieces;
    // The last point is not joined to the first, which keeps the gap for the gate. Fewer than two
    // points give no pieces.
    for (size_t i = 0; i + 1 < wall.size(); ++i) {
        // Comparing the sum with 1010 puts the piece's middle against 505, the border that
        // towersOf uses, too. Change both together.
        if ((wall[i].y + wall[i + 1].y < 1010) == isFar) pieces.emplace_back(wall[i], wall[i + 1]);
    }
    // What lies higher up is farther away and must be painted first. This order also numbers the
    // pieces for dress.
    std::sort(pieces.begin(), pieces.end(), [](const auto& one, const auto& other) {
        return one.first.y + one.second.y < other.first.y + other.second.y;
    });
    return pieces;
}

std::vector<Point> towersOf(const Line& wall, bool isFar) {
    // None hides a building.
    constexpr size_t kTowers[] = {2, 7, 13, 18, 22, 28, 34, 40, 46, 53, 59};
    std::vector<Point> towers;
    // The indices are not checked against the line, which therefore needs at least 60 points.
    for (const size_t i : kTowers) {
        if ((wall[i].y < 505) == isFar) towers.push_back(wall[i]);
    }
    std::sort(towers.begin(), towers.end(), [](Point one, Point other) { return one.y < other.y; });
    return towers;
}

void fortify(Brush& brush, const Line& wall, bool isFar) {
    const std::vector<std::pair<Point, Point>> pieces = piecesOf(wall, isFar);
    // All pieces come before any ornament, or a neighbour painted later could cover it. Towers
    // follow, as they stand on points where pieces meet and hide the joints.
    for (const auto& [from, to] : pieces) Stretch{brush, from, to, isFar}.paint();
    for (size_t i = 0; i < pieces.size(); ++i) dress(brush, (pieces[i].first + pieces[i].second) / 2, i);
    const std::vector<Point> towers = towersOf(wall, isFar);
    // Broad and slender towers alternate by their distance within this half, not by their order
    // along the wall.
    for (size_t i = 0; i < towers.size(); ++i) turret(brush, towers[i], i % 2 == 0);
    // This place is written out, so it does not follow when the wall is laid elsewhere.
    if (isFar) backGate(brush, {503, 178});
}

void breach(Brush& brush) {
    brush.box({548, 797, 56, 41}, 2).shade(kStone, 1.4f);
    brush.curve({{556, 838}, {556, 838}, {556, 816}, {576, 803}, {596, 816}, {596, 838}, {596, 838}})
        .fillDown(0x1a110a, 0x4a3826)
        .line(kStone.dark, 3)
        .line(kStone.light, 1.4f);
    // Each post is 8 wide and centred on a side of the arch, at 556 or 596, so it covers the
    // outline there.
    for (const float x : {552.0f, 592.0f}) brush.box({x, 812, 8, 27}, 1).shade(kWood, 1.2f);
}

void sluice(Brush& brush, Point at) {
    brush
        .curve({at + Point{-24, 3}, at + Point{-24, 3}, at + Point{-22, -14}, at + Point{0, -25}, at + Point{22, -14},
                at + Point{24, 3}, at + Point{24, 3}})
        .fillDown(0x10222c, 0x2f7391)
        .line(kStone.dark, 3)
        .line(kStone.light, 1.4f);
    // The outer bars end lower to stay below the arch: 21 - 12 * 0.4 = 16.2 up, against 21 in the
    // middle.
    for (const float x : {-12.0f, 0.0f, 12.0f})
        brush.path({at + Point{x, 2}, at + Point{x, -21 + std::abs(x) * 0.4f}}).line(kIron.dark, 1.8f);
}

}  // namespace scenery
