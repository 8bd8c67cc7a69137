/*
 * Paints garden and farm scenes, a sailing boat and small groups of houses. Most scenes gather
 * solids in a local Diorama, placed as {x, near, up} around an origin, and paint it once at a
 * canvas point. Flat ground goes to the brush before that call, and workers or sacks after it, so
 * the order of calls decides what covers what. Apple and flower gardens each have one builder with
 * a flag for their two states. hamlet() works differently: it picks a layout, turns its front
 * lines into houses and leaves the painting to settlement.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;
using diorama::Diorama;
using diorama::Kind;
using diorama::Matter;
using diorama::Place;

namespace building {

namespace {

/// Where all of a garden stands.
constexpr Point kLawnMiddle{50, 76};

// The green fades to nothing at its rim, so the lawn blends into whatever was painted before it.
// It has to come before the diorama, or it would cover the feet of what stands there.
void grass(Brush& brush) {
    brush.ellipse(kLawnMiddle, 49, 24).fillOut(0x7c9c48, 0x6c9044, 0.9f, 0);
}

void appleTree(Diorama& art, Place foot, bool isPicked) {
    constexpr float kSize = 30;
    diorama::tree(art, foot, kSize);
    if (isPicked) return;
    // With a size of 30 the crown's middle is 19.8 above the foot. The apples are offset from
    // there, and their near values of 6 to 10 are positive, which puts them on the side that faces
    // us; further back the leaves would hide them.
    const Place crown = foot + Place{0, 0, 0.66f * kSize};
    for (const Place apple : {Place{-5, 9, 3}, Place{3, 9, 5}, Place{7, 8, -1}, Place{-2, 10, -3}, Place{-8, 6, -2}})
        art.ball(crown + apple, {1.2f, 1.2f, 1.2f}, {kRuby});
}

/// Full of apples.
void box(Diorama& art, Place foot) {
    art.block(foot, {6, 5, 4}, diorama::kTimber, 14);
    // The apples are centred on the box's upper edge at 4, so their lower halves sink into it and
    // the box looks filled.
    for (const float x : {-1.6f, 1.4f}) art.ball(foot + Place{x, 0, 4}, {1.4f, 1.4f, 1.4f}, {kRuby});
}

// The sign of way tells where the sheep looks: 1 puts its head on the right, -1 on the left. Other
// values would move the head off the body or into it.
void sheep(Diorama& art, Place foot, float way) {
    constexpr Matter kWool{{0xffffff, 0xe8dccc, 0x94847c}, Kind::Leaves};
    constexpr Matter kFace{{0x6c5c58, 0x40343a, 0x1c1620}};
    // The legs end at 3, inside the wool, whose lower edge is at 5.2 - 3.6 = 1.6, so no gap shows
    // between them.
    for (const Place leg : {Place{-2.6f, -1, 0}, Place{-2.6f, 1.4f, 0}, Place{2.6f, -1, 0}, Place{2.6f, 1.4f, 0}})
        art.round(foot + leg, 0.6f, foot + leg + Place{0, 0, 3}, 0.7f, kFace);
    art.crown(foot + Place{0, 0, 5.2f}, {5, 3.6f, 3.6f}, kWool);
    art.ball(foot + Place{way * 5.6f, 1, 6.2f}, {2, 1.6f, 1.8f}, kFace);
}

void fence(Diorama& art, Place from, Place to) {
    constexpr int kPosts = 7;
    // Counting up to kPosts inclusive gives eight posts for seven gaps, one at either end. Two
    // fences that share a corner both put a post there, in the same place.
    for (int post = 0; post <= kPosts; ++post) {
        // The cast keeps the division from being done in whole numbers, which would put every post
        // but the last at the start.
        const Place foot = from + (to - from) * (static_cast<float>(post) / kPosts);
        art.round(foot, 0.8f, foot + Place{0, 0, 8}, 0.7f, diorama::kTimber);
    }
    // The rails run straight from end to end, so a fence that bends needs one call for each
    // straight stretch.
    for (const float up : {3.4f, 6.4f})
        art.round(from + Place{0, 0, up}, 0.5f, to + Place{0, 0, up}, 0.5f, diorama::kTimber);
}

/// Bees live here.
void hive(Diorama& art, Place foot) {
    art.round(foot, 3.6f, foot + Place{0, 0, 4}, 3.8f, diorama::kStraw);
    // This part begins with the height and radius at which the lower one ends, 4 and 3.8, so the
    // two join without a step. Change them together.
    art.round(foot + Place{0, 0, 4}, 3.8f, foot + Place{0, 0, 8}, 1.2f, diorama::kStraw);
    // At a height of 2 the wall is 3.7 from the axis, so a hole centred at 3.5 just breaks through
    // the straw on our side.
    art.ball(foot + Place{0, 3.5f, 2}, {0.9f, 0.5f, 0.9f}, diorama::kHollow);
}

// Picking moves the apples: the trees lose theirs, and eight boxes join the two that stand there
// in either state.
void growApples(Brush& brush, bool isPicked) {
    grass(brush);
    Diorama art;
    for (const Place foot : {Place{0, -22, 0}, Place{-25, -8, 0}, Place{25, -8, 0}, Place{0, 12, 0}})
        appleTree(art, foot, isPicked);
    for (const Place foot : {Place{-16, 24, 0}, Place{-9, 27, 0}}) box(art, foot);
    if (isPicked) {
        // Places with an up of 4 are a second layer, since a box is 4 high. The one at {-12, 25}
        // rests on the boxes at {-16, 24} and {-9, 27}, and the one at {17, 20} on those at {14,
        // 22} and {21, 19}. Moving a lower box leaves its upper one in the air.
        for (const Place foot : {Place{-23, 21, 0}, Place{-12, 25, 4}, Place{-19, 31, 0}, Place{-2, 31, 0},
                                 Place{-12, 34, 0}, Place{14, 22, 0}, Place{21, 19, 0}, Place{17, 20, 4}})
            box(art, foot);
    }
    art.paint(brush, kLawnMiddle);
    // The worker is placed in canvas points, not around the diorama's origin, and comes last to
    // stand in front of the trees.
    settlement::worker(brush, {64, 88}, townsfolk::Who::Maid, townsfolk::Deed::CarriesBasket);
}

void growFlowers(Brush& brush, bool areInBloom) {
    constexpr Matter kLavender{{0xc0acd0, 0x887ca4, 0x48584c}, Kind::Leaves};
    constexpr Matter kInBloom{{0xe4b8ff, 0xb070e8, 0x6c48a0}, Kind::Leaves};
    constexpr Matter kRoses{{0xffc4d8, 0xf0709c, 0x983860}, Kind::Leaves};
    // Bloom makes the plants 1.3 times as big but leaves their spacing alone, so they close up
    // into fuller rows.
    const float size = areInBloom ? 1.3f : 1;
    grass(brush);
    Diorama art;
    // In rows, and the bees live between them.
    constexpr float kReach = 38;
    constexpr float kApart = 12;
    constexpr float kPlant = 4.6f;
    constexpr float kTurn = 32;
    // Row 0 is left out to keep a lane for the hives, which stand on that middle line.
    for (const float row : {-2.0f, -1.0f, 1.0f, 2.0f}) {
        const float near = kApart * row;
        // Half the chord of a circle makes the bed round: rows 12 from the middle reach 36.1 to
        // either side, rows 24 from it 29.5. kApart times the outermost row must stay below
        // kReach, or the root has no value and the row stays empty.
        const float half = std::sqrt(kReach * kReach - near * near);
        for (float x = -half; x <= half; x += kPlant)
            art.crown(diorama::turned({x, near, 1.4f}, kTurn), Place{2.8f, 2.4f, 2.4f} * size,
                      !areInBloom         ? kLavender
                      : std::abs(row) > 1 ? kInBloom
                                          : kRoses);
    }
    // The hives need the same kTurn as the plants, or they would stand across the rows instead of
    // between them.
    for (const float x : {-22.0f, -9.0f, 24.0f}) hive(art, diorama::turned({x, 0, 0}, kTurn));
    art.paint(brush, kLawnMiddle);
    settlement::worker(brush, {56, 80}, townsfolk::Who::Farmer, townsfolk::Deed::Sweeps);
}

}  // namespace

void appleGarden(Brush& brush) {
    growApples(brush, false);
}

void pickedGarden(Brush& brush) {
    growApples(brush, true);
}

void sheepfold(Brush& brush) {
    grass(brush);
    Diorama art;
    // The two fences meet at the back corner {0, -38}. The front stays open, so no posts stand
    // before the sheep.
    fence(art, {-42, 0, 0}, {0, -38, 0});
    fence(art, {0, -38, 0}, {42, 0, 0});
    for (const auto& [foot, way] : {std::pair{Place{0, -14, 0}, 1.0f},
                                    {Place{-17, 0, 0}, -1.0f},
                                    {Place{16, 4, 0}, 1.0f},
                                    {Place{-3, 14, 0}, -1.0f}})
        sheep(art, foot, way);
    art.round({24, -12, 0}, 6.4f, {24, -12, 6}, 5.8f, diorama::kStraw);
    // The roof of the straw stack starts from the radius and height where its lower part ends, 5.8
    // and 6.
    art.round({24, -12, 6}, 5.8f, {24, -12, 15}, 0.6f, diorama::kStraw);
    art.paint(brush, kLawnMiddle);
    settlement::worker(brush, {24, 86}, townsfolk::Who::Elder, townsfolk::Deed::Talks);
}

void flowerGarden(Brush& brush) {
    growFlowers(brush, false);
}

void bloomingGarden(Brush& brush) {
    growFlowers(brush, true);
}

void kitchenGarden(Brush& brush) {
    constexpr Matter kSoil{{0xa8845c, 0x7c5c40, 0x3c2c24}, Kind::Rock};
    constexpr Matter kPlants[] = {{{0xb8d884, 0x6ca04c, 0x2c5430}, Kind::Leaves},
                                  {{0xf0b070, 0xc87838, 0x5c3c24}, Kind::Leaves},
                                  {{0x90bc70, 0x50843c, 0x244828}, Kind::Leaves}};
    constexpr Size kHalf{42, 26};
    constexpr float kApart = 15;
    Diorama art;
    // The row number serves twice: times 15 it gives the depth, -15, 0 or 15, and plus one it
    // picks the plants. More rows need as many entries in kPlants.
    for (int row = -1; row <= 1; ++row) {
        const float near = kApart * static_cast<float>(row);
        art.block({0, near, 0}, {2 * kHalf.width - 12, 9, 1.6f}, kSoil);
        // A bed is 72 wide, so it ends at 36. Starting from -32 in steps of 9 the last plant
        // stands at 31 and, being 4 wide to either side, stays on the soil.
        for (const float x : steps(-32, 32, 9)) art.crown({x, near, 3.6f}, {4, 3.6f, 3.6f}, kPlants[row + 1]);
    }
    // There is a fence at the back and one on either side; the front is left open to show the
    // beds.
    fence(art, {-kHalf.width, -kHalf.height, 0}, {kHalf.width, -kHalf.height, 0});
    for (const float x : {-kHalf.width, kHalf.width}) fence(art, {x, -kHalf.height, 0}, {x, kHalf.height, 0});
    art.paint(brush, kLawnMiddle);
}

void washing(Brush& brush) {
    constexpr Ink kCloths[] = {kCloth, kRuby, kCloth, kSapphire, kGold};
    constexpr float kHalf = 40;
    constexpr float kHigh = 40;
    constexpr float kWide = 11;
    Diorama art;
    for (const float x : {-kHalf, kHalf}) art.round({x, 0, 0}, 1.6f, {x, 0, kHigh + 3}, 1.3f, diorama::kTimber);
    art.round({-kHalf, 0, kHigh}, 0.6f, {kHalf, 0, kHigh}, 0.6f, diorama::kTimber);
    for (size_t i = 0; i < std::size(kCloths); ++i) {
        // Subtracting 2 centres five cloths: they hang at -30, -15, 0, 15 and 30. Their outer
        // edges are at 35.5, inside the poles at 40. Another number of cloths needs another middle
        // here.
        const float x = (static_cast<float>(i) - 2) * (kWide + 4);
        // The wind lifts their hems.
        const float length = i % 2 == 0 ? 22 : 16;
        // The lower edge is shifted by 2 sideways and 3 towards us. Long cloths end at a height of
        // 18, short ones at 24.
        art.board({x, 0, kHigh}, {x + 2, 3, kHigh - length}, {kWide / 2, 0, 0}, 0.7f, {kCloths[i]});
    }
    art.paint(brush, kLawnMiddle);
}

void waterMill(Brush& brush) {
    // The hub is as high as the wheel's radius, 17, so the rim's lowest point is at the ground and
    // the paddles reach into the brook. Its near of 14 is just before the house, whose front is at
    // -2 + 14 = 12.
    constexpr Place kHub{-26, 14, 17};
    constexpr float kRadius = 17;
    constexpr int kPaddles = 12;
    Diorama art;
    art.round({-26, 16, 0}, 21, {-26, 16, 0.6f}, 21, diorama::kRiver);
    diorama::house(art, {10, -2, 0}, {42, 28, 24}, 0, diorama::kPlaster, diorama::kStraw);
    art.round(kHub, 1.4f, {-6, kHub.near, kHub.up}, 1.4f, diorama::kTimber);
    // It turns before the wall, and dips into the brook.
    const auto onRim = [&](int i) {
        const float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kPaddles;
        return kHub + Place{std::cos(turn), 0, std::sin(turn)} * kRadius;
    };
    // The last piece runs from point 11 to point 12, which is a full turn and so point 0 again;
    // this closes the rim without a special case. Even points also get a spoke, six in all.
    for (int i = 0; i < kPaddles; ++i) {
        art.round(onRim(i), 1.3f, onRim(i + 1), 1.3f, diorama::kTimber);
        if (i % 2 == 0) art.round(kHub, 0.9f, onRim(i), 0.9f, diorama::kTimber);
        art.ball(onRim(i), {2.6f, 4, 2.6f}, diorama::kTimber);
    }
    art.paint(brush, kLawnMiddle);
    prop::sacks(brush, {{76, 92}, {84, 90}});
}

void hamlet(Brush& brush, int number) {
    using settlement::Thing;
    constexpr float kHouse = 35;
    // Fronts are lines along which layRow() puts houses, and one needs two points or more to give
    // any. Gardens are finished Things with a kind, a foot and a size.
    struct Lane {
        std::vector<settlement::Line> fronts;
        std::vector<Thing> gardens;
    };
    // Neighbours across a lane, a row before its orchard, homes around a well, a crescent at a green, a corner with a
    // market, and a yard with beds.
    static const std::vector<Lane> lanes{
        {{{{24, 62}, {72, 62}}, {{32, 86}, {80, 86}}}, {{Thing::Oak, {86, 68}, 22}, {Thing::Bush, {18, 88}, 11}}},
        {{{{15, 68}, {34, 62}, {80, 62}}},
         {{Thing::Cherry, {34, 88}, 23}, {Thing::Cherry, {54, 91}, 23}, {Thing::Hay, {75, 86}, 13}}},
        {{{{22, 60}, {70, 60}}, {{8, 84}, {28, 88}}, {{60, 88}, {80, 84}}}, {{Thing::Well, {45, 84}, 14}}},
        {{{{13, 80}, {27, 66}, {44, 59}, {60, 60}, {82, 73}}},
         {{Thing::Geese, {50, 88}, 24}, {Thing::Birch, {24, 90}, 22}, {Thing::Oak, {78, 93}, 20}}},
        {{{{12, 84}, {42, 63}}, {{57, 61}, {80, 76}}},
         {{Thing::Stall, {48, 90}, 20}, {Thing::Stall, {66, 92}, 20}, {Thing::Cart, {32, 94}, 17}}},
        {{{{12, 63}, {50, 60}}, {{60, 90}, {82, 85}}},
         {{Thing::Beds, {34, 90}, 42}, {Thing::Oak, {68, 65}, 24}, {Thing::Washing, {82, 67}, 20}}}};
    // The cast to an unsigned type keeps the index in range even for a negative number. Number 7
    // gives layout 1, as there are six.
    const auto& [fronts, gardens] = lanes[static_cast<size_t>(number) % lanes.size()];
    // The layouts are static and shared between calls, so houses are added to a copy.
    std::vector<Thing> all = gardens;
    for (const settlement::Line& line : fronts)
        std::ranges::copy(settlement::layRow(line, kHouse), std::back_inserter(all));
    // Sorted by their feet, things further down the canvas are painted later and cover those
    // behind them. This has to follow the adding of the houses.
    std::ranges::sort(all, {}, [](const Thing& thing) { return thing.foot.y; });
    brush.ellipse({50, 76}, 46, 21).fillOut(0xb49c74, 0xa8906c, 0.8f, 0);
    // Shadows go on top of the ground and below the houses, hence between these two steps.
    brush.soft(1, [&] { settlement::throwShadows(brush, all, 0.4f); });
    settlement::paintInHaze(brush, all, 0.3f);
}

void geese(Brush& brush) {
    Diorama art;
    for (const Place foot : {Place{-28, 0, 0}, Place{0, -22, 0}, Place{4, 24, 0}, Place{32, 8, 0}})
        diorama::goose(art, foot, false);
    art.paint(brush, {50, 66});
}

void boat(Brush& brush) {
    using namespace diorama;
    // Its sail is mirrored in the water, and waves run away from its stem.
    brush.ellipse({48, 92}, 15, 12).fillOut(0xfff0e0, 0xc85040, 0.4f, 0);
    // Both waves start at {92, 82} and part on the way: they end at a height of 70 and 98 on the
    // left edge.
    for (const float side : {-1.0f, 1.0f})
        brush.bend({{92, 82}, {52, 83 + 9 * side}, {4, 84 + 14 * side}}).line(0xffffff, 2.4f, 0.5f);
    Diorama art;
    hull(art, {38, 13, 11});
    art.round({0, 0, 4}, 1.6f, {0, 0, 78}, 1, kTimber);
    // Full of wind, from its yard down.
    constexpr int kRows = 9;
    // For share from 0 to 1 the sail goes down from 74 to 20 and swells towards us: its near is -1
    // at the yard, about 8 halfway and 0.3 at the lower edge.
    const auto cloth = [](int row) {
        const float share = static_cast<float>(row) / kRows;
        return Place{2, 9 * std::sin(3 * share) - 1, 74 - 54 * share};
    };
    art.round({-20, 0, 75}, 1.4f, {24, 0, 75}, 1.4f, kTimber);
    // A strip spans from its own row to the next, so neighbours share an edge and the sail has no
    // gaps. Rows 3 to 5 are the red band.
    for (int row = 0; row < kRows; ++row) {
        const Ink& ink = row / 3 == 1 ? kRuby : kCloth;
        art.board(cloth(row), cloth(row + 1), {20, 0, 0}, 1.6f, {ink, Kind::Stripes, 0, ink});
    }
    art.round({-20, 2, 5}, 3.4f, {-20, 2, 15}, 2.4f, {kSapphire});
    art.ball({-20, 2, 18}, {3, 3, 3.4f}, {kSkin});
    art.paint(brush, kFoot);
}

}  // namespace building
