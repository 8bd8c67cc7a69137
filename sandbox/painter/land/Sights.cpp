/*
 * Paints six sights, mostly along one path: first the ground, a lake or a ridge printed over the
 * area, then a model built from simple solids and set on it by stand, and last what must lie over
 * the model, such as steam. The sphinx prints no ground, and the canyon has no model but draws its
 * bridge straight onto its terrain. In a model y points towards the viewer and z up, while the
 * places given to stand count from the area's corner.
 */
#include "sandbox/painter/land/Sights.h"

#include <array>
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/land/LandModels.h"

using namespace ink;
using namespace diorama;

namespace land::sight {

namespace {

/// With the middle of its ground at a place of the area, where 100 units are so many pixels.
void stand(Brush& brush, const Rect& area, const Diorama& art, Point foot, float size) {
    // KFoot is where the middle of the model's ground lies in a picture of 100 units. Scaled to
    // size and taken from foot, it comes to lie right there: at a size of 200 the corner is moved
    // back by twice kFoot.
    const Point corner = area.origin() + foot - kFoot * (size / 100);
    brush.within({corner.x, corner.y, size, size}, [&] { art.paint(brush, kFoot); });
}

void steam(Brush& brush, Point from, float size) {
    brush.soft(0.2f * size, [&] {
        // The square makes the column lean more the higher it gets. For a size of 40 the second
        // puff is 0.8 to the left, the third 4.8 to the right, and the fifth 35.2 to the right,
        // 54.4 up and down to an opacity of 0.14.
        for (int i = 0; i < 5; ++i) {
            const auto up = static_cast<float>(i);
            brush
                .circle(from + Point{0.08f * size * up * up - 0.1f * size * up, -0.34f * size * up},
                        size * (0.3f + 0.09f * up))
                .fill(0xffffff, 0.5f - 0.09f * up);
        }
    });
}

}  // namespace

void frozenShip(Brush& brush, const Climate& climate, const Rect& area) {
    // A copy, since the climate belongs to the caller; just the water of this lake turns to ice.
    Climate frozen = climate;
    frozen.water = {0xf2fcff, 0x9cd4f0};
    brush.box(area).print(model::lake(frozen, area.size(), 4), area);
    // The ice has cracked around it.
    const Point middle = area.origin() + Point{200, 158};
    // The cracks are placed around middle, and the ship is set at nearly the same point, (200,
    // 160), so both have to move together.
    for (const auto& [first, second, end] : {std::tuple{Point{-72, 14}, Point{-88, 4}, Point{-104, 14}},
                                             {Point{64, 26}, Point{80, 22}, Point{98, 34}},
                                             {Point{-30, 34}, Point{-44, 50}, Point{-34, 62}},
                                             {Point{24, 36}, Point{38, 48}, Point{32, 62}},
                                             {Point{74, -10}, Point{92, -20}, Point{106, -14}}}) {
        brush.path({middle + first, middle + second, middle + end}).line(0xffffff, 4, 0.8f).line(0x4c94c4, 1.6f, 0.9f);
    }
    Diorama art(diorama::kSnow);
    hull(art, {44, 14, 15}, 4);
    art.round({0, 0, 4}, 2.2f, {-2, 0, 66}, 1.6f, kTimber);
    art.round({-4, -22, 54}, 1.4f, {-1, 24, 56}, 1.4f, kTimber);
    constexpr Matter kSail{kRuby, Kind::Stripes};
    // Four strips hang from one height, 54, but end at 24, 20, 26 and 32, which makes the sail
    // look torn.
    for (const auto& [from, low] : {std::pair{-20.0f, 24.0f}, {-9.0f, 20.0f}, {2.0f, 26.0f}, {13.0f, 32.0f}})
        art.board({-3, from + 5, 54}, {5, from + 5, low}, {0, 5.6f, 0}, 1.2f, kSail);
    // Each piece joins two neighbouring places, so the loop starts at 1.
    constexpr std::array kNeck{Place{42, 0, 20}, Place{48, 0, 34}, Place{46, 0, 45}, Place{50, 0, 52}};
    for (size_t i = 1; i < kNeck.size(); ++i) art.round(kNeck.at(i - 1), 3.2f, kNeck.at(i), 2.8f, kGilt);
    art.ball({52, 0, 53}, {6, 3.6f, 4}, kGilt);
    art.round({-43, 0, 20}, 2.8f, {-49, 0, 38}, 1.8f, kGilt);
    for (const auto& [foot, size] : Sizes{{{-26, 17, 0}, 12}, {{-8, 21, 0}, 9}, {{16, 20, 0}, 13}, {{36, 14, 0}, 10}})
        art.block(foot, {1.7f * size, size, 0.8f * size}, kPaleIce, 4 * size, 0.6f, 0.6f);
    art.turn(16);
    stand(brush, area, art, {200, 160}, 196);
    // His crew has found something to do.
    Diorama crew(diorama::kSnow);
    // A second diorama, so that the ship's turn and size do not touch the fisherman. The hole lies
    // at (6, 6), and so does the tip of the rod above it, which lets the line hang straight down.
    crew.round({6, 6, 0}, 9, {6, 6, 0.5f}, 9, {{0x2c6c9c, 0x143c64, 0x081c34}});
    stops::person(crew, {-12, 2, 0}, kAmber);
    crew.round({-10, 3, 7}, 0.7f, {6, 6, 18}, 0.5f, kTimber);
    crew.round({6, 6, 18}, 0.3f, {6, 6, 0}, 0.3f, {kCloth});
    stand(brush, area, crew, {262, 206}, 130);
}

void snowKing(Brush& brush, const Climate& climate, const Rect& area) {
    brush.box(area).print(model::ridge(climate, area.size(), 3), area);
    constexpr Matter kPacked{{0xffffff, 0xe2ecf8, 0x88a4cc}};
    Diorama art;
    // The balls sink into each other so that no gap shows: the lowest reaches up to 37, the next
    // goes from 29 to 61, and the head starts at 56.
    art.ball({0, 0, 17}, {25, 23, 20}, kPacked);
    art.ball({0, 0, 45}, {18, 16, 16}, kPacked);
    art.ball({0, 0, 68}, {13, 12, 12}, kPacked);
    for (const float side : {-4.6f, 4.6f}) art.ball({side, 11, 71}, {1.7f, 1.4f, 2}, {kCoal});
    art.round({0, 11, 67}, 2, {3, 24, 66}, 0.3f, {kAmber});
    // The square lifts the corners into a smile: the coal in the middle sits at 61.4, those 5 to
    // either side at 63.65.
    for (const float x : {-5.0f, -2.6f, 0.0f, 2.6f, 5.0f})
        art.ball({x, 11.4f, 61.4f + 0.09f * x * x}, {0.9f, 0.8f, 0.9f}, {kCoal});
    for (const float up : {38.0f, 46.0f}) art.ball({0, 15.6f, up}, {1.9f, 1.4f, 1.9f}, {kCoal});
    // His scarf was a sail, and his arms were trees.
    art.round({0, 0, 55}, 14.4f, {0, 0, 59}, 13, {kRuby, Kind::Stripes});
    art.board({9, 13, 56}, {13, 17, 36}, {3.4f, 0, 0}, 1.6f, {kRuby, Kind::Stripes});
    for (const float side : {-1.0f, 1.0f}) {
        const Place hand{side * 38, 4, 62};
        art.round({side * 15, 2, 46}, 1.8f, hand, 1.2f, kTimber);
        for (const Place twig : {Place{side * 6, 0, 8}, Place{side * 9, 0, 2}, Place{side * 1, 0, 9}})
            art.round(hand, 0.9f, hand + twig, 0.4f, kTimber);
    }
    art.round({0, 0, 77}, 9, {0, 0, 81}, 9.4f, kGilt);
    ring(8, [&](int, float turn) { art.round(around(turn, 8.4f, 80), 1.8f, around(turn, 9.6f, 89), 0.3f, kGilt); });
    for (const float x : {-30.0f, -26.0f}) art.round({x, 18, 0}, 0.6f, {x + 14, 8, 50}, 0.6f, kTimber);
    // Rungs follow the leaning rails, which go 14 sideways and 10 back over a height of 50, hence
    // 0.28 and 0.2 for a unit of height. The fifth, at 28, starts at x = -22.16 and y = 12.4.
    for (int i = 1; i < 9; ++i) {
        const float up = 5.6f * static_cast<float>(i);
        art.round({-30 + 0.28f * up, 18 - 0.2f * up, up}, 0.5f, {-26 + 0.28f * up, 18 - 0.2f * up, up}, 0.5f, kTimber);
    }
    stops::person(art, {26, 20, 0}, kWine);
    stops::person(art, {33, 17, 0}, kAmber);
    stand(brush, area, art, {196, 226}, 250);
}

void hotSprings(Brush& brush, const Climate& climate, const Rect& area) {
    brush.box(area).print(model::ridge(climate, area.size(), 6), area);
    constexpr Matter kWarm{{0xa4fff0, 0x3cc4cc, 0x0c6078}};
    constexpr Matter kBare{kSkin};
    Diorama art;
    // The water ends 3.4 above the foot, just over the rim, and there is one stone for each whole
    // unit of reach, so a larger pool gets more.
    const auto pool = [&](Place foot, float reach) {
        art.round(foot, reach + 3, foot + Place{0, 0, 3}, reach + 1.6f, kCrag);
        art.round(foot + Place{0, 0, 3}, reach - 1, foot + Place{0, 0, 3.4f}, reach - 1, kWarm);
        const int stones = static_cast<int>(reach);
        ring(stones, [&](int i, float turn) {
            const float size = 2.2f + 1.4f * chance(i, stones, 11);
            art.ball(foot + around(turn, reach + 0.6f, 3), {size, size, size}, kCrag);
        });
    };
    // Feet at 10, 5 and 0 make the pools step down the slope. The bathers' heights below are these
    // plus 3, so a pool that is raised must take its bathers along.
    pool({-24, -12, 10}, 15);
    pool({8, -4, 5}, 18);
    pool({32, 16, 0}, 14);
    // Their helmets wait on the stones.
    for (const Place head : {Place{2, -6, 8}, Place{12, 0, 8}, Place{-26, -12, 13}, Place{32, 16, 3}}) {
        art.ball(head, {5, 3, 2.6f}, kBare);
        art.ball(head + Place{0, 0, 5}, {3, 2.8f, 3.2f}, kBare);
        art.ball(head + Place{0, -0.9f, 6.6f}, {3.4f, 3, 2.6f}, {kLeather});
    }
    for (const Place helmet : {Place{-8, 17, 3}, Place{14, 18, 3}}) art.ball(helmet, {3.2f, 3.2f, 4}, kGilt);
    stand(brush, area, art, {196, 180}, 300);
    // Steam follows the model because it has to drift over the heads.
    for (const auto& [from, size] :
         {std::pair{Point{120, 100}, 34.0f}, {Point{216, 130}, 40.0f}, {Point{290, 190}, 32.0f}})
        steam(brush, area.origin() + from, size);
}

void oasis(Brush& brush, const Climate& climate, const Rect& area) {
    brush.box(area).print(model::lake(climate, area.size(), 7), area);
    Diorama art;
    // Smaller y is further back: the tents stand behind the people, whose y is 4 and 2, and three
    // palms at 24 to 27 come in front of both.
    pavilion(art, {-40, -14, 0}, 13, kRuby);
    pavilion(art, {36, -18, 0}, 15, kSapphire);
    pavilion(art, {18, -27, 0}, 11, kSaffron);
    for (const auto& [foot, size] : Sizes{{{-22, -26, 0}, 34},
                                          {{-4, -30, 0}, 28},
                                          {{-50, 4, 0}, 30},
                                          {{50, 2, 0}, 33},
                                          {{-34, 24, 0}, 24},
                                          {{-26, 27, 0}, 30},
                                          {{34, 26, 0}, 28}})
        palm(art, foot, size);
    stops::person(art, {-36, 4, 0}, kCloth);
    stops::person(art, {40, 2, 0}, kWine);
    stand(brush, area, art, {200, 166}, 290);
}

// The climate has no name because nothing here depends on the land's colours; the model stands on
// what the area shows already.
void sphinx(Brush& brush, const Climate&, const Rect& area) {
    constexpr Matter kStripes{{0xffe48c, 0xe0a83c, 0x7c5014}, Kind::Stripes, 0, {0x7cc0e8, 0x2c6cb0, 0x102c5c}};
    constexpr Matter kStone{{0xffe2a8, 0xd8a468, 0x6e4426}, Kind::Rock};
    constexpr Matter kFace{{0xffe8b8, 0xe4b47c, 0x7c5030}};
    Diorama art;
    art.block({0, -4, 0}, {56, 82, 4}, kSandstone, 0, 0.94f, 0.94f);
    art.block({0, -16, 4}, {30, 52, 19}, kStone, 0, 0.8f, 0.94f);
    // Haunch, foreleg and paw are mirrored by the sign of x; a wider body needs the 16 and the 12
    // changed with it.
    for (const float side : {-1.0f, 1.0f}) {
        art.ball({side * 16, -30, 12}, {8, 14, 13}, kStone);
        art.block({side * 12, 20, 4}, {9, 32, 8}, kStone, 0, 0.9f);
        art.ball({side * 12, 35, 8}, {6, 5, 5}, kStone);
    }
    art.block({0, 8, 4}, {24, 16, 26}, kStone, 0, 0.8f, 0.8f);
    // The cloth on its head hangs down on both sides of its face.
    art.block({0, 5, 24}, {39, 13, 26}, kStripes, 0, 0.62f, 0.8f);
    art.ball({0, 6, 49}, {12, 8, 7}, kStripes);
    art.ball({0, 11, 38}, {10.4f, 7.6f, 13}, kFace);
    art.round({0, 14, 49}, 2.2f, {0, 16, 54}, 0.8f, kGilt);
    for (const float side : {-1.0f, 1.0f}) {
        // The dark ball lies 1.2 further forward than the white one; at the same y it would vanish
        // inside.
        art.ball({side * 4.2f, 17.6f, 41}, {2.5f, 1.4f, 1.7f}, {kCloth});
        art.ball({side * 4.2f, 18.8f, 41}, {1.1f, 0.7f, 1.3f}, {kCoal});
    }
    // Somebody has taken its nose.
    art.ball({0, 18.6f, 36.6f}, {1.8f, 1, 1.7f}, kStone);
    art.board({-3.6f, 17.6f, 31.6f}, {3.6f, 17.6f, 31.6f}, {0, 0, 0.7f}, 1.2f, {kWine});
    art.round({0, 14, 27}, 1.8f, {0, 16, 18}, 1.4f, {kSapphire});
    art.turn(-14);
    palm(art, {42, 16, 0}, 24);
    palm(art, {-42, 4, 0}, 27);
    stops::person(art, {-14, 36, 0}, kWine);
    stand(brush, area, art, {200, 186}, 270);
}

void canyon(Brush& brush, const Climate& climate, const Rect& area) {
    const model::Waves bends(area.size(), 70, 51);
    const model::Waves ragged(area.size(), 12, 52);
    const Size size = area.size();
    // Distance from the river's winding middle, with ragged edges. Bends is asked at a fixed x of
    // 60, so the middle shifts from row to row but is one value within a row.
    const auto gorgeAt = [&](Point at) {
        return std::abs(at.x - 0.5f * size.width - 90 * bends.at({60, at.y})) + 9 * ragged.at(at);
    };
    const auto spotAt = [&](Point at) {
        const Point way{(at.x - 0.5f * size.width) / (0.5f * size.width - 14),
                        (at.y - 0.56f * size.height) / (0.44f * size.height - 16)};
        // The exponent 3 gives a box with round corners. Its measure is taken from 0.9, so inside
        // is large around the middle and falls below 0 towards the edges, and the waves make that
        // outline uneven.
        const float inside = 0.9f - std::pow(std::pow(std::abs(way.x), 3.0f) + std::pow(std::abs(way.y), 3.0f), 0.33f) +
                             0.3f * bends.at(at) + 0.06f * ragged.at(at);
        const float gorge = gorgeAt(at);
        // Full height needs both: a place well within the outline and at least 36 from the river.
        // Below 24 the ground stays flat, which leaves banks beside the water, as that ends at 15.
        const float high = smooth(0.02f, 0.1f, inside) * smooth(24, 36, gorge);
        constexpr float kHigh = 58;
        // The height itself drives the stripes, so they follow the cliffs in level layers: a light
        // and a dark one together take about 12.6 units, which gives some 4.6 pairs over 58.
        const float layer = std::sin(0.5f * kHigh * high + 2 * ragged.at(at));
        const uint32_t cliff = mixed(climate.rock.middle, layer > 0 ? climate.rock.light : 0xa4482c, 0.45f);
        const bool isRiver = gorge < 15 && inside > 0;
        const uint32_t ground =
            isRiver ? mixed(climate.water.top, climate.water.bottom, 0.4f + ragged.at(at)) : climate.country[1];
        return Terrain::Spot{.height = kHigh * high,
                             .color = high > 0.97f ? mixed(climate.country[1], climate.country[2], 0.5f + bends.at(at))
                                      : high > 0.02f ? cliff
                                                     : ground,
                             .opacity = smooth(0, 0.03f, inside),
                             .isWater = isRiver};
    };
    brush.box(area).print(Terrain({0, 0, size.width, size.height}, 70, spotAt).look(climate.light), area);
    // Planks hang between the cliffs; nobody knows who goes first.
    const float row = 0.6f * size.height;
    // Has to stay the same formula as in gorgeAt, or the bridge would miss the gorge.
    const float middle = 0.5f * size.width + 90 * bends.at({60, row});
    // Along runs from -1 to 1, 44 to each side, and 58 lifts the ends to the height of the cliffs.
    // The square makes the bridge sag: it hangs at row - 45 in the middle and at row - 58 at both
    // ends.
    const auto at = [&](float along, float up) {
        return area.origin() + Point{middle + 44 * along, row - 58 + 13 * (1 - along * along) - up};
    };
    for (int i = -8; i <= 8; ++i) {
        const float along = static_cast<float>(i) / 8;
        brush.path({at(along, -7), at(along, 7)}).line(kTimber.ink.dark, 5.4f).line(kTimber.ink.light, 3.6f);
    }
    // Ropes and posts come after the planks and lie over them. The posts stand at 1.1, where the
    // ropes end, and reach 3 higher than these.
    for (const float side : {-8.0f, 7.0f}) {
        brush
            .bend({at(-1.1f, side + 10), at(-0.5f, side + 6), at(0, side + 5), at(0.5f, side + 6), at(1.1f, side + 10)})
            .line(kTimber.ink.dark, 2.6f)
            .line(0xf0d49c, 1.4f);
        for (const float end : {-1.1f, 1.1f})
            brush.path({at(end, side - 2), at(end, side + 13)}).line(kTimber.ink.dark, 5).line(kTimber.ink.middle, 3);
    }
}

}  // namespace land::sight
