/*
 * Paints the pieces of land that feed and supply a town, on a ground of trodden earth. Most scenes
 * take a stage, which adds parts at fixed thresholds and lets others grow by a little for each
 * step; diamonds counts gems instead. A scene first gathers its solid parts in a diorama, then
 * paints it on the brush. Cows, workers, smoke and light come after that, straight on the brush,
 * because they have to lie over the finished art.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <span>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/town/Settlement.h"

// What brings grain and iron outside the wall. Each fills its piece of land with one thing that is known from afar: a
// mill in its wheat, a herd, fruit trees, furnaces, a mine and a pit. From stage to stage there is more of it.

using namespace ink;
using namespace diorama;

namespace building {

namespace {

constexpr uint32_t kAcre = 0xa88c54;
constexpr uint32_t kMeadow = 0x7c9c48;
constexpr Matter kOre{kSteel, Kind::Metal};
constexpr Matter kMolten{{0xffcc50, 0xff7418, 0xa03010}, Kind::Plain, 0.62f};
constexpr Matter kWhiteHot{{0xfff8c8, 0xffd860, 0xf07820}, Kind::Plain, 0.85f};

/// What covers the houses of each stage. It is quieter than the roofs of lords.
Matter roofAt(int stage) {
    // One roof for each stage from 0 to 5. The stage is used as an index without a check, so
    // callers must keep to that range.
    static constexpr std::array kRoofs{kThatch, Ink{0xc8a070, 0x8c6440, 0x40281a},
                                       kTiles,  Ink{0xd8866c, 0x9c4a38, 0x461a16},
                                       kBronze, Ink{0xa8b8cc, 0x5c7494, 0x22304a}};
    return architecture::tilesOf(kRoofs[static_cast<size_t>(stage)]);
}

float grownBy(int stage, float each) {
    return static_cast<float>(stage) * each;
}

/// Ears in rows with furrows between them; the wind bends each in its own way.
void wheat(Diorama& art, int rows) {
    constexpr Matter kEars{{0xffe896, 0xe4ac44, 0x8c5818}};
    constexpr Matter kStalks{{0xd8c060, 0xa08434, 0x54441c}};
    constexpr int kSheaves = 66;
    for (int row = 0; row < rows; ++row) {
        // Its corners are round.
        const int corner = row == 0 ? 9 : row == 1 || row + 1 == rows ? 3 : 0;
        for (int i = corner; i < kSheaves - corner; ++i) {
            // Sines of whole numbers scatter the ears, yet give the same field at each drawing.
            const float lean = std::sin(static_cast<float>(i * 7 + row * 5));
            const float other = std::sin(static_cast<float>(i * 4 + row * 11));
            const Place foot{-43 + 1.2f * static_cast<float>(i) + 0.5f * other,
                             28 - 7 * static_cast<float>(row) + 2.6f * lean, 0};
            // It is lower at the edges of the field.
            const int edge = std::min(i, kSheaves - 1 - i) - corner;
            // A stalk at the edge has 0.16 of its height, and twelve sheaves further in it is full
            // grown, since 0.16 + 12 * 0.07 is 1. The nearest row is kept to two thirds, at 0.66.
            const float inside = std::min(1.0f, 0.16f + 0.07f * static_cast<float>(edge)) * (row == 0 ? 0.66f : 1);
            const Place neck = foot + Place{0.5f * lean, 0, (4.2f + 0.8f * other) * inside};
            art.round(foot, 0.4f, neck, 0.3f, kStalks);
            art.ball(neck + Place{0.2f * lean, 0.2f, 1.4f}, {0.62f, 0.62f, 2}, kEars);
        }
    }
}

/// What winter leaves of it: snow lies on the rows, and stubble looks out.
void stubble(Diorama& art, int rows) {
    constexpr Matter kSoil{{0xb09470, 0x7c6448, 0x443424}};
    constexpr Matter kStraw{{0xe0cc90, 0xa88c50, 0x5c4824}};
    constexpr int kStubs = 17;
    for (int row = 0; row < rows; ++row) {
        const float near = 28 - 7 * static_cast<float>(row);
        // Half the length of a ridge. Around -4 these nearly match the wheat: its nearest row runs
        // from -32.2 to 24.2 before it is scattered.
        const float half = row == 0 ? 28 : row == 1 || row + 1 == rows ? 35 : 37;
        art.block({-4, near, 0}, {2 * half, 3.6f, 1.8f}, kSoil, 0, 1, 0.5f);
        for (int i = 0; i < kStubs; ++i) {
            const float along = 2 * half * (static_cast<float>(i) + 0.5f) / kStubs;
            // The stubs start at 1.6, just under the ridge's top at 1.8, so they are rooted in it.
            const Place foot{-4 - half + along, near + 0.8f * std::sin(static_cast<float>(i * 7 + row * 5)), 1.6f};
            art.round(foot, 0.4f, foot + Place{0.3f, 0, 2.2f}, 0.34f, kStraw);
        }
    }
}

void haystack(Diorama& art, Place foot) {
    constexpr Matter kHay{{0xffe08a, 0xcc9c48, 0x6a4818}, Kind::Leaves};
    art.round(foot, 6, foot + Place{0, 0, 6}, 5.4f, kHay);
    // The cone starts with the radius at which the drum below ends, so no ledge shows between
    // them.
    art.round(foot + Place{0, 0, 6}, 5.4f, foot + Place{0, 0, 12}, 0.3f, kHay);
}

void fence(Diorama& art, Place from, Place to) {
    const Place way = to - from;
    constexpr int kPosts = 8;
    // Eight gaps need nine posts, hence the <=; one stands at either end.
    for (int i = 0; i <= kPosts; ++i) {
        const Place post = from + way * (static_cast<float>(i) / kPosts);
        art.round(post, 0.9f, post + Place{0, 0, 8}, 0.8f, kTimber);
    }
    for (const float up : {3.0f, 6.4f}) art.round(from + Place{0, 0, up}, 0.7f, to + Place{0, 0, up}, 0.7f, kTimber);
}

void cow(Brush& brush, Point at) {
    constexpr float kLarge = 136;
    // The cow is drawn at the middle of its own square, so a square centred on the point brings it
    // there, 1.36 times as large as in a square of 100.
    brush.within({at.x - kLarge / 2, at.y - kLarge / 2, kLarge, kLarge}, [&] { prop::cow(brush, {50, 50}); });
}

void fruitTree(Diorama& art, Place foot, float size, const Ink& fruit) {
    tree(art, foot, size);
    ring(8, [&](int i, float turn) {
        // Fruit alternates between two heights, and the higher hangs closer to the trunk: 0.56 of
        // size away at 0.6, but 0.494 at 0.82.
        const float high = i % 2 == 0 ? 0.6f : 0.82f;
        art.ball(foot + around(turn, (0.74f - 0.3f * high) * size, high * size), Place{1, 1, 1} * (0.065f * size),
                 {fruit});
    });
}

void ore(Diorama& art, Place foot, float size) {
    // Places and parts are shares of size. The turn is made from both, which sets the blocks at
    // different angles: 7 for the first, 43 for the second.
    for (const auto& [at, part] : Sizes{{{-0.6f, 0, 0}, 0.5f},
                                        {{0.5f, 0.1f, 0}, 0.56f},
                                        {{0, -0.5f, 0.1f}, 0.6f},
                                        {{0, 0.5f, 0}, 0.44f},
                                        {{0, 0, 0.5f}, 0.46f}})
        art.block(foot + at * size, Place{1.2f, 1.2f, 1} * (part * size), kOre, 50 * part + 30 * at.x, 0.6f, 0.6f);
}

void trolley(Diorama& art, Place foot) {
    // Wheels are set on the near side only, from 3.6 outward, just past the box's half depth of
    // 3.5.
    for (const float x : {-3.4f, 3.4f})
        art.round(foot + Place{x, 3.6f, 1.6f}, 1.8f, foot + Place{x, 4.6f, 1.6f}, 1.8f, {kIron});
    art.block(foot + Place{0, 0, 2}, {11, 7, 5}, kTimber, 0, 1.24f, 1.24f);
    // The heap starts 0.6 below the rim at 7, so it lies in the box and not on it.
    ore(art, foot + Place{0, 0, 6.4f}, 5);
}

/// The way into a hill, between beams, with rails that lead out.
void gallery(Diorama& art, Place foot, float size) {
    art.block(foot, {size, 3, size}, kHollow);
    // Dividing by size cancels the factor after it: the lamp grows in width and height but stays
    // 0.4 deep.
    art.ball(foot + Place{0, 1.4f, 0.4f * size}, Place{0.09f, 0.4f / size, 0.12f} * size, kLamp);
    for (const float side : {-0.56f, 0.56f})
        art.block(foot + Place{side * size, 2, 0}, {0.17f * size, 3, 1.06f * size}, kTimber);
    art.block(foot + Place{0, 2, size}, {1.5f * size, 3.6f, 0.2f * size}, kTimber);
    // Both rails move 0.4 of size to the right while they come 16 nearer, so they stay parallel.
    for (const float side : {-0.2f, 0.2f})
        art.round(foot + Place{side * size, 2, 0.3f}, 0.5f, foot + Place{(side + 0.4f) * size, 18, 0.3f}, 0.5f,
                  {kIron});
}

void hill(Diorama& art, Place foot, float size) {
    constexpr Matter kHill{{0xd8ccb4, 0x8c8074, 0x3a3430}, Kind::Rock};
    // Shares of the hill's size again, so it keeps its shape as it grows. Its highest block starts
    // at 0.3 and ends at 1.06.
    const auto block = [&](Place at, Place part, float turn) {
        art.block(foot + at * size, part * size, kHill, turn, 0.45f, 0.45f);
    };
    block({0, 0, 0}, {1, 0.7f, 0.9f}, 14);
    block({-0.32f, 0.1f, 0}, {0.6f, 0.6f, 0.56f}, -24);
    block({0.34f, 0.06f, 0}, {0.56f, 0.6f, 0.66f}, 32);
    block({0.06f, -0.1f, 0.3f}, {0.5f, 0.44f, 0.76f}, 48);
    for (const Place vein : {Place{-0.2f, 0.36f, 0.34f}, Place{0.24f, 0.34f, 0.44f}, Place{0.02f, 0.28f, 0.66f}})
        art.crystal(foot + vein * size, foot + (vein + Place{0.02f, 0.08f, 0.1f}) * size, 0.03f * size, kPaleIce);
}

}  // namespace

void mills(Brush& brush, int stage) {
    const Matter roof = roofAt(stage);
    trodden(brush, kAcre);
    Diorama art;
    if (stage > 4) windmill(art, {36, -22, 0}, 0.8f, roof, 0.9f);
    // Stage 0 has a plain house where a mill stands from stage 1 on. A second house joins at 2, a
    // second haystack at 3 and a second mill at 5.
    if (stage > 0) {
        windmill(art, {-20, -12, 0}, 0.86f + grownBy(stage, 0.1f), roof, 0.5f);
    } else {
        house(art, {-16, -12, 0}, {30, 22, 17}, 20, kPlaster, roof);
    }
    if (stage > 1) house(art, {18, -8, 0}, {26 + grownBy(stage, 2), 19, 14 + grownBy(stage, 1)}, -22, kPlaster, roof);
    (brush.isWinter() ? stubble : wheat)(art, 3 + stage / 3);
    haystack(art, {39, 16, 0});
    if (stage > 2) haystack(art, {43, 3, 0});
    art.paint(brush, kFoot);
}

void farm(Brush& brush) {
    mills(brush, 3);
}

void pasture(Brush& brush, int stage) {
    const Matter roof = roofAt(stage);
    trodden(brush, kMeadow);
    Diorama art;
    if (stage > 2) turret(art, {27, -18, 0}, 7, 28 + grownBy(stage, 3), kWall, roof);
    house(art, {0, -16, 0}, {34 + grownBy(stage, 2), 22, 15 + grownBy(stage, 1.6f)}, 20, stage > 2 ? kPlaster : kTimber,
          roof);
    // Points in the brush's square, where y grows downward. The third is the nearest, and as the
    // last it is painted over the others.
    constexpr std::array kHerd{Point{22, 88}, Point{72, 86}, Point{46, 95}};
    fence(art, {-46, -14, 0}, {46, -14, 0});
    art.paint(brush, kFoot - Point{0, 2});
    for (const Point at : std::span(kHerd).first(stage > 3 ? 3 : stage > 1 ? 2 : 1)) cow(brush, at);
}

void orchard(Brush& brush, int stage) {
    trodden(brush, kMeadow);
    Diorama art;
    house(art, {-20, -16, 0}, {26 + grownBy(stage, 1.4f), 19, 15 + grownBy(stage, 1.6f)}, 22, kPlaster, roofAt(stage));
    constexpr std::array kTrees{Place{18, -14, 0}, Place{36, -6, 0}, Place{4, 4, 0},   Place{26, 12, 0},
                                Place{-26, 12, 0}, Place{-8, 22, 0}, Place{38, 20, 0}, Place{12, 28, 0}};
    // How many of kTrees each stage takes, counted from its start. No entry may exceed the eight
    // places there.
    constexpr std::array<size_t, 6> kGrown{2, 3, 4, 6, 7, 8};
    for (const Place foot : std::span(kTrees).first(kGrown[static_cast<size_t>(stage)]))
        fruitTree(art, foot, 25 + grownBy(stage, 0.8f), stage > 3 ? kGold : kRuby);
    for (const float x : {-40.0f, -32.0f}) {
        // The crate's x is its angle as well, which turns the two 8 degrees apart.
        art.block({x, 24, 0}, {7, 6, 4}, kTimber, x);
        art.ball({x, 24, 4}, {2.8f, 2.4f, 2}, {kRuby});
    }
    art.paint(brush, kFoot - Point{0, 2});
}

namespace {

/// Its heat comes out at the top; bands of iron hold it together.
void furnace(Diorama& art, Place foot, float thick, float height) {
    constexpr Matter kBricks{{0xe0a080, 0x9c5c48, 0x40221e}, Kind::Stones};
    // Both helpers work with shares of the height, so the parts below fit a furnace of any size.
    // At the top it has 0.58 of its thickness: 7.54 for one of 13.
    const auto up = [&](float share) { return foot + Place{0, 0, share * height}; };
    const auto thickAt = [&](float share) { return thick * (1 - 0.42f * share); };
    art.round(foot, 1.16f * thick, up(0.1f), 1.12f * thick, kWall);
    art.round(up(0.1f), thickAt(0.1f), up(0.92f), thickAt(0.92f), kBricks);
    for (const float share : {0.32f, 0.58f, 0.82f})
        art.round(up(share), thickAt(share) + 0.5f, up(share + 0.035f), thickAt(share) + 0.5f, {kIron, Kind::Metal});
    // The collar takes its radii from lower down the shaft, so it juts out and widens upward, from
    // 0.664 to 0.706 of thick.
    art.round(up(0.92f), thickAt(0.8f), up(1), thickAt(0.7f), kWall);
    art.round(up(1), thickAt(1), up(1.004f), thickAt(1), kHollow);
    // The fire is narrower than the dark disc under it, which leaves a rim. The tiny steps in
    // height keep one above the other.
    art.round(up(1.004f), 0.86f * thickAt(1), up(1.008f), 0.86f * thickAt(1), kMolten);
}

/// Iron runs out of the fire through a gutter of stones, into a round basin.
void tap(Diorama& art, Place foot) {
    constexpr Matter kGutter{{0xb8a898, 0x74685e, 0x302a2c}, Kind::Stones};
    archway(art, foot, 4.6f, 6.4f, kMarble, kMolten);
    art.ball(foot + Place{0, 0.8f, 2}, {3.2f, 1, 4}, kWhiteHot);
    const Place basin = foot + Place{3, 17, 0};
    art.round(basin, 8.4f, basin + Place{0, 0, 2.4f}, 7.8f, kGutter);
    // The iron is 2 broad on a bed of 3.6 and lies 0.9 higher, so 0.8 of stone shows on either
    // side.
    for (const auto& [broad, up, matter] : {std::tuple{3.6f, 1.0f, kGutter}, {2.0f, 1.9f, kMolten}})
        art.board(foot + Place{0, 0, up}, basin + Place{0, 0, up}, {broad, 0, 0}, 1.4f, matter);
    // The melt ends at 2.7, above the basin's 2.4, and the white heart at 2.9; lower down they
    // would be buried in the stone.
    art.round(basin + Place{0, 0, 2.3f}, 6.2f, basin + Place{0, 0, 2.7f}, 6.2f, kMolten);
    art.round(basin + Place{0, 0, 2.6f}, 3.8f, basin + Place{0, 0, 2.9f}, 3.8f, kWhiteHot);
}

}  // namespace

void works(Brush& brush, int stage) {
    trodden(brush, 0x8c7c68);
    Diorama art;
    const float high = 42 + grownBy(stage, 4);
    struct Furnace {
        Place foot;
        float thick;
        float height;
    };
    const std::array furnaces{Furnace{{-20, -2, 0}, 13, high}, Furnace{{5, -12, 0}, 11, 1.16f * high},
                              Furnace{{-39, -12, 0}, 8, 0.76f * high}};
    // The first furnace burns at every stage, and the tap below is placed at its foot. The second
    // joins at 2 and the third at 4. The same span serves for bricks and for flames, so the two
    // always agree.
    const std::span lit = std::span(furnaces).first(stage > 3 ? 3 : stage > 1 ? 2 : 1);
    for (const auto& [foot, thick, height] : lit) furnace(art, foot, thick, height);
    house(art, {23, -4, 0}, {28 + grownBy(stage, 1.4f), 24, 16 + grownBy(stage, 2)}, -18, kWall, roofAt(stage));
    tap(art, {-20, 12, 0});
    ore(art, {37, 16, 0}, 8 + grownBy(stage, 0.6f));
    art.paint(brush, kFoot);
    for (const auto& [foot, thick, height] : lit) {
        // Repeats the diorama's slanted view by hand; 0.53 and 0.848 are about the sine and cosine
        // of 32 degrees. At stage 0 the first furnace, 42 high, has its top about 36.7 above
        // kFoot. If the view changes, these must follow, or the fires leave their furnaces.
        const Point top = kFoot + Point{foot.x, 0.53f * foot.near - 0.848f * height};
        prop::smoke(brush, top - Point{0, 0.5f * thick}, 0.7f * thick);
        light::fire(brush, top + Point{0, 0.2f * thick}, 0.9f * thick, 1.1f * thick);
        light::glow(brush, top, 1.6f * thick, 0xff9840, 0.4f);
    }
    // This glow falls between the tap's arch and its basin.
    light::glow(brush, kFoot + Point{-19, 9}, 24, 0xff8830, 0.4f);
}

void adit(Brush& brush, int stage) {
    trodden(brush, kAcre);
    Diorama art;
    const float size = 50 + grownBy(stage, 2.4f);
    if (stage > 1) hill(art, {24, -14, 0}, 0.62f * size);
    hill(art, {-8, -8, 0}, size);
    // The mouth moves outward as the hill grows. The hill's main block reaches 0.35 of size nearer
    // than its middle, so this stays slightly before the rock.
    gallery(art, {-8, 0.36f * size - 6, 0}, 17 + grownBy(stage, 1));
    if (stage > 3) gallery(art, {25, 4, 0}, 12);
    // The summit is at 1.06 of size, so the banner's foot is sunk in it.
    if (stage > 2) banner(art, {-6, -12, 0.96f * size}, 15, kSapphire);
    trolley(art, {14, 25, 0});
    if (stage > 2) trolley(art, {36, 18, 0});
    firs(art, {{{-41, 4, 0}, 17}, {{-36, 14, 0}, 13}, {{44, -2, 0}, 16}});
    art.paint(brush, kFoot);
    settlement::worker(brush, {22, 98}, townsfolk::Who::Mason, townsfolk::Deed::Hammers);
}

void mine(Brush& brush) {
    adit(brush, 2);
}

void diamonds(Brush& brush, int gems) {
    constexpr Matter kRock{{0xd2c8bc, 0x8c8480, 0x3a3640}, Kind::Rock};
    // There are six columns, so gems must lie between 0 and 6; the light grows with their share.
    const auto bright = static_cast<float>(gems) / 6;
    // The more there are, the rarer is their colour.
    constexpr Ink kClear{0xc0f0ec, 0x40b4bc, 0x0a4c74};
    constexpr Ink kBlue{0xe4f0ff, 0x3474ec, 0x08206c};
    constexpr Ink kBrilliant{0xffffff, 0x8cd4ff, 0x1c4cb0};
    // Up to 2 gems are clear, 3 and 4 are blue, 5 and 6 are brilliant.
    const Ink& color = gems > 4 ? kBrilliant : gems > 2 ? kBlue : kClear;
    const Matter gem{color, Kind::Ice, 0.08f * bright};
    struct Column {
        Place foot;
        Place tip;
        float thick;
    };
    // The order matters, since a scene takes the first of them: the tallest in the middle, then
    // the pair beside it, the outer pair, and last the one in front.
    constexpr std::array<Column, 6> kColumns{{{{0, -4, 6}, {3, -6, 80}, 9.5f},
                                              {{-16, 2, 4}, {-27, 3, 54}, 7.5f},
                                              {{17, 0, 4}, {29, 0, 60}, 7.5f},
                                              {{-31, 6, 2}, {-43, 10, 31}, 5},
                                              {{32, 7, 2}, {45, 10, 33}, 5},
                                              {{-4, 15, 3}, {-8, 23, 32}, 5.5f}}};
    trodden(brush, 0x5c6048);
    brush.ellipse({50, 50}, 46, 44).fillOut(color.light, color.middle, 0.5f * bright, 0);
    Diorama art;
    // Boulders lie around it, and splinters stick in some of them.
    ring(14, [&](int i, float turn) {
        const float size = 4 + 3 * static_cast<float>(i % 3);
        const Place foot = around(turn, 44 + 4 * static_cast<float>(i % 2), -1, 0.5f);
        // Boulders 1, 5, 9 and 13 carry a splinter. It rises to 1.9 of the boulder's size, while
        // the block is 0.7 high, so its tip sticks out.
        if (i % 4 == 1) art.crystal(foot, foot + Place{2, 1, 1.9f * size}, 0.3f * size, gem);
        art.block(foot, {1.3f * size, size, 0.7f * size}, kRock, 400 * turn, 0.6f, 0.6f);
    });
    ring(9, [&](int i, float turn) {
        const float size = 17 + 4 * static_cast<float>(i % 3);
        // A turn of 400 degrees instead of 360 shifts the blocks against the ring, so that they do
        // not all face the middle alike.
        art.block(around(turn, 27, 0, 0.55f), {1.3f * size, size, 0.62f * size}, kRock, 400 * turn, 0.5f, 0.5f);
    });
    art.block({0, -2, 0}, {46, 28, 17}, kRock, 12, 0.6f, 0.6f);
    for (const Column& one : std::span(kColumns).first(static_cast<size_t>(gems)))
        art.crystal(one.foot, one.tip, one.thick, gem);
    art.paint(brush, {50, 82});
    // Light breaks in them, and leaves them at their tips.
    for (const Column& one : std::span(kColumns).first(static_cast<size_t>(gems))) {
        // Has to match the foot given to paint above and the diorama's slant. The first tip, {3,
        // -6, 80}, comes out at x 53 and y about 11.
        const auto seen = [](Place at) { return Point{50 + at.x, 82 + 0.53f * at.near - 0.848f * at.up}; };
        const Point tip = seen(one.tip);
        const Point heart = seen(one.foot + (one.tip - one.foot) * 0.5f);
        light::glow(brush, heart, 1.5f * one.thick, 0xd8ffff, 0.55f * bright);
        brush.star(tip + Point{0, 0.3f * one.thick}, 4, 1.3f * one.thick, 0.12f * one.thick).fill(0xffffff, 0.9f);
    }
}

void orePit(Brush& brush, int stage) {
    constexpr Matter kBank{{0xdcc49c, 0xa08464, 0x4c3828}, Kind::Rock};
    trodden(brush, kAcre);
    Diorama art;
    // It goes down in steps behind its bank.
    art.round({0, 2, 0}, 34, {0, 2, 0.4f}, 34, {{0x8c7460, 0x5c483c, 0x2c201c}});
    const int steps = 2 + stage / 3;
    for (int step = 0; step < steps; ++step) {
        // Stays below 1, so even the innermost ring has some height. With two steps the rings have
        // radii of 38 and 27 and heights of 10 to 12 and 5 to 6. They all stand on the same
        // ground; the pit seems to sink because they get lower toward its middle.
        const float deep = static_cast<float>(step) / static_cast<float>(steps);
        ring(26, [&](int i, float turn) {
            const float high = (10 + static_cast<float>(i % 3)) * (1 - deep);
            art.block(around(turn, 38 - 22 * deep, 0, 0.8f) + Place{0, 2, 0}, {11, 9, high}, kBank, 360 * turn, 0.8f,
                      0.8f);
        });
    }
    for (const auto& [foot, size] : Sizes{{{-4, 4, 0}, 5}, {{8, -4, 0}, 4}, {{5, 9, 0}, 4}}) ore(art, foot, size);
    // The crane stands over it, and lifts what was found.
    const float top = 50 + grownBy(stage, 6);
    const Place head{10, 4, top};
    for (const Place foot : {Place{-44, 10, 0}, Place{-30, -22, 0}})
        art.round(foot, 2, {-29, -4, top - 9}, 1.7f, kTimber);
    art.round({-42, -6, top - 18}, 2.2f, head, 1.6f, kTimber);
    // The rope ends at 26 and the trolley hangs at 17 whatever the stage; a higher crane just has
    // a longer rope.
    art.round(head, 0.5f, {10, 4, 26}, 0.5f, kHollow);
    ring(10, [&](int, float turn) {
        const Place out = around(turn, 1, 0);
        // The next spoke's direction. Ten spokes are a tenth of a turn apart, so the rim closes;
        // another count needs another step here.
        const Place next = around(turn + 0.1f, 1, 0);
        const Place hub{-33, 12, 16};
        // The circle is level at first; using its near as height sets the wheel upright. With the
        // hub at 16 a radius of 11 clears the ground.
        art.round(hub + Place{out.x, 0, out.near} * 11, 1.5f, hub + Place{next.x, 0, next.near} * 11, 1.5f, kTimber);
        art.round(hub, 0.8f, hub + Place{out.x, 0, out.near} * 11, 0.7f, kTimber);
    });
    trolley(art, {10, 4, 17});
    ore(art, {40, 22, 0}, 8 + grownBy(stage, 1));
    art.paint(brush, kFoot);
    settlement::worker(brush, {42, 99}, townsfolk::Who::Farmer, townsfolk::Deed::CarriesStone);
}

}  // namespace building
