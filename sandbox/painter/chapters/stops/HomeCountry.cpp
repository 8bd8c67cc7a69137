/*
 * Builds the scenes of the mountain pass and hands out the stops of two chapters, the forest and
 * the pass. The forest's stops are all drawn elsewhere and only gathered here; the scenes below
 * belong to the pass. The animals are helpers: each turns its own small measures into places of
 * the scene through a local at, starting from the foot it is given, and a scene sets it on a rock
 * or the ground. Most scenes only add solids, but watchFire and giantsTable fill and paint a
 * Diorama of their own.
 */
#include <array>

#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;

namespace stops {

namespace {

/// He sits on his haunches, turned to us, beside all that he owns.
void bear(Diorama& art, Place foot) {
    constexpr Matter kFur{{0xc08c58, 0x7c4e2c, 0x32190c}};
    constexpr Matter kMuzzle{{0xf0d0a0, 0xc89c6c, 0x6c482c}};
    constexpr Matter kDark{{0x4c3428, 0x20140e, 0x0a0604}};
    // All measures of the bear start at his foot. Only foot is captured, by value.
    const auto at = [foot](float x, float near, float up) { return foot + Place{x, near, up}; };
    art.ball(at(0, 0, 10), {10, 8, 11}, kFur);
    // Patches of another colour are balls sunk into the fur. This one reaches 9.6 to the front
    // where the body ends at 8, so a belly shows; with less it would vanish inside.
    art.ball(at(0, 4.6f, 9), {6.4f, 5, 7.4f}, kMuzzle);
    for (const float side : {-1.0f, 1.0f}) {
        // Legs, arms, and the soles of his feet.
        art.ball(at(side * 8, 7, 4), {4.4f, 6, 4}, kFur);
        art.ball(at(side * 8.6f, 12, 4.6f), {3, 1.6f, 3.4f}, kMuzzle);
        art.round(at(side * 9, 1, 16), 3.6f, at(side * 11, 7, 8.5f), 3, kFur);
        art.ball(at(side * 6.2f, -1, 33), {3, 2, 3}, kFur);
        art.ball(at(side * 6, 0.6f, 33), {1.7f, 1.2f, 1.7f}, kMuzzle);
        art.ball(at(side * 3.1f, 7, 28), {1.1f, 0.8f, 1.3f}, kDark);
    }
    art.ball(at(0, 0, 26), {8.6f, 7.6f, 8}, kFur);
    art.ball(at(0, 6.6f, 23.6f), {4.2f, 3.4f, 3.2f}, kMuzzle);
    art.ball(at(0, 9.6f, 25), {1.7f, 1.2f, 1.2f}, kDark);
    // His bundle hangs on a stick.
    art.round(at(14, 4, 0), 0.8f, at(18, 2, 30), 0.7f, kTimber);
    art.ball(at(21, 3, 23), {5, 4.4f, 5}, {kRuby});
    art.ball(at(18.6f, 3, 28.6f), {2, 1.6f, 1.6f}, {kRuby});
}

/// Others live in it now.
void bearCave(Diorama& art) {
    // One number makes the whole rock: 54 gives 54 wide, 43.2 deep, 56.7 high and a turn of 162
    // degrees. Changing a size therefore turns the rock as well.
    for (const auto& [foot, size] :
         Sizes{{{-32, -8, 0}, 34}, {{-10, -20, 0}, 54}, {{16, -12, 0}, 40}, {{-38, 6, 0}, 18}})
        art.block(foot, {size, 0.8f * size, 1.05f * size}, kCrag, 3 * size, 0.5f, 0.5f);
    archway(art, {-10, 4, 0}, 14, 26, kCrag, kHollow);
    firs(art, {{{-40, -12, 0}, 26}, {{36, -14, 0}, 30}});
    bear(art, {23, 9, 0});
}

/// Whoever rules here now takes something from all who pass.
void tollGate(const architecture::Plot& plot) {
    gatehouse(plot, kWall, kBlueTiles);
    for (const float x : {-12.0f, 12.0f}) plot.post({x, 24, 0}, 1.2f, 9, kTimber);
    // The bar is 27 long and the posts stand 24 apart, so it sticks out by 1.5 on both sides.
    plot.plate({0, 24, 7}, architecture::Side::Long, {27, 1.8f, 2}, {kRuby, Kind::Stripes});
    // person adds to the Diorama itself and not to the plot, so the place has to go through
    // plot.at first.
    person(plot.art(), plot.at({18, 25, 0}), kSapphire);
}

void quarry(Diorama& art) {
    // Terraces that climb to the back, from 82 wide and 12 high to 40 wide and 48 high. They are
    // 14 deep but 8 apart, so each hides the foot of the next.
    for (int i = 0; i < 4; ++i) {
        const auto step = static_cast<float>(i);
        art.block({-6 + 3 * step, -6 - 8 * step, 0}, {82 - 14 * step, 14, 12 + 12 * step}, kMarble, -6, 0.96f);
    }
    // The third stone lies on the first, whose top is at 0.75 * 13 = 9.75. It starts at 9 and so
    // sinks in slightly instead of floating.
    for (const auto& [foot, size] : Sizes{{{-30, 14, 0}, 13}, {{-14, 20, 0}, 10}, {{-30, 14, 9}, 9}, {{32, 20, 0}, 12}})
        art.block(foot, {1.3f * size, size, 0.75f * size}, kMarble, 4 * size);
    // A crane, with a stone on its rope.
    art.round({16, 14, 0}, 2, {16, 14, 52}, 1.6f, kTimber);
    art.round({16, 14, 46}, 1.6f, {-12, 16, 60}, 1.4f, kTimber);
    art.round({-12, 16, 60}, 0.5f, {-12, 16, 36}, 0.5f, kTimber);
    // Its top is at 27 + 9 = 36, where the rope ends. Move both together.
    art.block({-12, 16, 27}, {12, 9, 9}, kMarble, 12);
}

/// It has just come home, with its wings still spread: so broad, from its feet.
void eagle(Diorama& art, Place feet) {
    constexpr Matter kFeathers{{0xb88858, 0x6c4628, 0x28180e}};
    constexpr Matter kPinions{{0x8c6440, 0x44291a, 0x180e08}};
    constexpr Matter kWhite{{0xfffcf4, 0xe4dccc, 0x7c7468}};
    constexpr Matter kEye{{0x2a1c14, 0x120a06, 0x060302}};
    constexpr int kPinionsOfWing = 8;
    const auto at = [feet](float x, float near, float up) { return feet + Place{x, near, up}; };
    for (const float side : {-1.0f, 1.0f}) {
        const Place shoulder = at(side * 4.5f, 0, 13);
        const Place wrist = at(side * 17, -2, 23);
        // They hang from the wing's edge, the longest at its end.
        for (int i = 0; i < kPinionsOfWing; ++i) {
            // Divided by one less than the count, so the first pinion grows at the shoulder and
            // the last exactly at the wrist.
            const float share = static_cast<float>(i) / (kPinionsOfWing - 1);
            const Place root = shoulder + (wrist - shoulder) * share;
            // The squares fan the wing out: the first tip hangs 13 below its root and 3 outwards,
            // the last rises 2 above and reaches 22 outwards.
            const Place tip = root + Place{side * (3 + 19 * share * share), -1, -13 + 15 * share * share};
            // Two pieces for each pinion: three quarters stay almost equally thick, and only the
            // rest tapers, which gives a broad feather with a pointed end.
            art.round(root, 2.3f, root + (tip - root) * 0.75f, 2, kPinions);
            art.round(root + (tip - root) * 0.75f, 2, tip, 0.5f, kPinions);
        }
        art.round(shoulder, 3.8f, wrist, 2.6f, kFeathers);
        art.round(at(side * 2.4f, 2, 5), 1.6f, at(side * 3, 4, 0), 1, kGilt);
    }
    // The tail hangs to 5 below the feet, so the eagle needs a raised seat. On flat ground the
    // tail would go into it.
    for (const float x : {-3.0f, 0.0f, 3.0f}) art.round(at(0.6f * x, -3, 5), 2, at(1.6f * x, -5, -5), 1.6f, kWhite);
    art.ball(at(0, 0, 10), {6, 5, 8.4f}, kFeathers);
    art.ball(at(0, 1.4f, 17), {4.2f, 3.8f, 3.6f}, kWhite);
    art.ball(at(-0.6f, 2.4f, 21.4f), {4, 4, 4}, kWhite);
    // Its beak is bent.
    art.round(at(-2.6f, 5, 21), 1.7f, at(-6, 7, 20.4f), 1.1f, kGilt);
    art.round(at(-6, 7, 20.4f), 1.1f, at(-6.6f, 7.2f, 17.8f), 0.2f, kGilt);
    for (const float x : {-3.4f, 1.4f}) art.ball(at(x, 5.6f, 22.6f), {0.8f, 0.7f, 0.9f}, kEye);
}

void nest(Diorama& art) {
    constexpr Matter kEgg{{0xfffaf0, 0xe0d4bc, 0x8c7c64}};
    art.block({0, -6, 0}, {46, 38, 40}, kCrag, 24, 0.5f, 0.5f);
    art.block({-22, 6, 0}, {26, 24, 24}, kCrag, 50, 0.5f, 0.5f);
    art.block({24, 4, 0}, {22, 22, 18}, kCrag, 12, 0.5f, 0.5f);
    // Of twigs, which lie across each other.
    const Place heart{0, -6, 39};
    // All that follows is measured from heart, which lies at 39, one below the top of the 40 high
    // rock, so the nest is bedded in it.
    art.round(heart, 11, heart + Place{0, 0, 5}, 15, kStraw);
    ring(22, [&](int i, float turn) {
        // Three layers at 2.5, 4.1 and 5.7. A twig climbs by 1.5 along its way and so ends about
        // where the next layer starts, which makes them look woven.
        const float up = 2.5f + static_cast<float>(i % 3) * 1.6f;
        art.round(heart + around(turn, 14, up), 0.8f, heart + around(turn + 0.13f, 16, up + 1.5f), 0.6f, kTimber);
    });
    for (const float x : {-8.0f, 8.5f}) art.ball(heart + Place{x, 7, 7}, {2.6f, 2.4f, 3.4f}, kEgg);
    eagle(art, heart + Place{0, 0, 7});
}

/// It looks towards us a little. Its horns are longer than its head.
void goat(Diorama& art, Place foot, float side, const Ink& coat) {
    constexpr float kSize = 1.3f;
    constexpr Matter kWhite{{0xfffaf0, 0xe4dccc, 0x847868}};
    constexpr Matter kBlack{{0x504840, 0x241e1c, 0x0c0a0a}};
    constexpr Matter kHorn{{0xd8b888, 0x90704c, 0x40301c}};
    const Matter hair{coat};
    // Mirrors x, then scales, and adds foot unscaled. For the goat at {14, -10, 36} with side -1,
    // the nose at 14.4 comes to 14 - 18.72 = -4.72.
    const auto at = [&](float x, float near, float up) { return foot + Place{side * x, near, up} * kSize; };
    // limb and ball take the goat's own measures and scale the thickness too. Calling art directly
    // would need both at and kSize, or the parts would no longer fit each other.
    const auto limb = [&](Place from, float thick, Place to, float end, const Matter& matter) {
        art.round(at(from.x, from.near, from.up), kSize * thick, at(to.x, to.near, to.up), kSize * end, matter);
    };
    const auto ball = [&](Place middle, Place size, const Matter& matter) {
        art.ball(at(middle.x, middle.near, middle.up), size * kSize, matter);
    };
    for (const float x : {-5.0f, 5.0f}) {
        for (const float near : {-2.4f, 2.4f}) {
            limb({x, near, 2}, 1, {x, near, 10}, 1.7f, hair);
            limb({x + 0.4f, near, 0}, 1.2f, {x, near, 2}, 1, kBlack);
        }
    }
    ball({0, 0, 12}, {8, 4.8f, 5}, hair);
    ball({0, 0.6f, 9.6f}, {6, 4.2f, 3}, kWhite);
    limb({-7, 0, 14}, 1.2f, {-10, 0, 17}, 0.5f, kWhite);
    limb({5, 0, 13}, 3.4f, {9.4f, 1, 20}, 2.2f, hair);
    limb({10, 1, 21}, 2.7f, {14, 2.6f, 19.4f}, 1.7f, hair);
    ball({14.4f, 2.8f, 19}, {1.9f, 1.7f, 1.6f}, kWhite);
    limb({13, 2.4f, 17.6f}, 1, {12.6f, 2.4f, 13.6f}, 0.2f, kWhite);
    ball({11.4f, 4, 22}, {0.8f, 0.6f, 0.9f}, kBlack);
    // One ear and one horn for each half of the head, whose middle is at 1 and not at 0, because
    // the head is turned a little to the front.
    for (const float near : {-1.0f, 3.0f}) {
        limb({8.6f, near, 22}, 0.9f, {6.4f, 1.9f * near, 20.6f}, 0.5f, hair);
        // Three pieces make a horn that bends backwards. Each begins with the place and thickness
        // at which the last one ended, so change them in pairs.
        limb({10, near, 23}, 1.2f, {8, near, 29}, 1, kHorn);
        limb({8, near, 29}, 1, {3.6f, near, 31}, 0.7f, kHorn);
        limb({3.6f, near, 31}, 0.7f, {0.6f, near, 29}, 0.2f, kHorn);
    }
}

void goatPath(Diorama& art) {
    constexpr Ink kFox{0xe0a468, 0xa86834, 0x4c2810};
    constexpr Ink kAsh{0xb8b0ac, 0x7c7470, 0x383230};
    constexpr Ink kUmber{0x9c7458, 0x644430, 0x2c1a12};
    art.block({4, -8, 0}, {66, 34, 22}, kCrag, 12, 0.78f, 0.7f);
    art.block({14, -14, 16}, {38, 22, 20}, kCrag, 40, 0.72f, 0.7f);
    art.block({-36, 8, 0}, {22, 18, 12}, kCrag, 30, 0.6f, 0.6f);
    for (const auto& [foot, size] :
         Sizes{{{-26, 14, 2}, 4}, {{20, 16, 2}, 3.4f}, {{-6, 13, 3}, 3}, {{42, -2, 3}, 4.4f}})
        art.ball(foot, Place{1.2f, 1, 0.8f} * size, kGreens);
    // The heights of the feet follow the rocks: 36 is the top of the second, 16 + 20, and 21 is
    // just inside the first, which is 22 high. The third goat stands on the ground.
    goat(art, {14, -10, 36}, -1, kAsh);
    goat(art, {-15, 2, 21}, 1, kFox);
    goat(art, {34, 14, 0}, -1, kUmber);
}

/// It hangs between two rocks.
void ropeBridge(Diorama& art) {
    constexpr int kBoards = 13;
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 40, -2, 0}, {24, 28, 30}, kCrag, side * 14, 0.8f, 0.8f);
        for (const float near : {-9.0f, 9.0f})
            art.round({side * 31, near, 26}, 1.6f, {side * 32, near, 46}, 1.5f, kTimber);
    }
    // Gives a point on the sagging bridge for a board's edge, from 0 to kBoards. The square lets
    // it hang to 18 in the middle and brings it to 30 at both ends, level with the rocks.
    const auto at = [](int board, float near, float up) {
        const float share = 2 * static_cast<float>(board) / kBoards - 1;
        return Place{31 * share, near, 18 + 12 * share * share + up};
    };
    for (int i = 0; i < kBoards; ++i) {
        // Ends 0.9 before the next board begins, so that a gap stays between them.
        art.board(at(i, 0, 0), at(i + 1, 0, 0) - Place{0.9f, 0, 0}, {0, 8, 0}, 1.2f, kPlanks);
        for (const float near : {-9.0f, 9.0f}) {
            art.round(at(i, near, 13), 0.6f, at(i + 1, near, 13), 0.6f, {kThatch});
            // Only even boards get ropes up to the handrail, which runs 13 above the boards and
            // ends at 43, below the tops of the posts at 46.
            if (i % 2 == 0) art.round(at(i, near, 0), 0.4f, at(i, near, 13), 0.4f, {kThatch});
        }
    }
}

void watchFire(Brush& brush) {
    Diorama art;
    art.block({0, -4, 0}, {40, 30, 14}, kCrag, 20, 0.8f, 0.8f);
    bastion(art, {0, -4, 10}, 12, 34, kWall);
    art.ball({0, -4, 46}, {9, 9, 4}, kEmbers);
    for (const float x : {-34.0f, -27.0f}) art.round({x, 14, 3}, 3, {x + 2, 2, 3}, 3, kTimber);
    person(art, {26, 18, 0}, kSapphire);
    art.paint(brush, kFoot);
    // Painted after the solids, so the flames stand in front of the tower, and at the same place
    // as the embers. Nothing has been turned here, so the place can be used as it is.
    burn(brush, {0, -4, 46}, 20);
}

void icyLedge(Diorama& art) {
    for (const auto& [foot, size] : Sizes{{{-22, -6, 0}, 38}, {{8, -12, 0}, 50}, {{32, -2, 0}, 28}})
        art.block(foot, {size, 0.7f * size, 0.66f * size}, kCrag, 3 * size, 0.8f, 0.7f);
    // The tips lean away from the middle by 0.12 of x: the crystal at -30 ends at -33.6, the one
    // at 34 at about 38.
    for (const auto& [x, high] :
         {std::pair{-30.0f, 34.0f}, {-18.0f, 46.0f}, {-6.0f, 30.0f}, {6.0f, 54.0f}, {20.0f, 40.0f}, {34.0f, 28.0f}})
        art.crystal({x, 12, 0}, {x + 0.12f * x, 14, high}, 5, kPaleIce);
}

/// He eats alone, and a lot: all is too large for anybody else.
void giantsTable(Brush& brush) {
    constexpr Matter kMeat{{0xe08c58, 0x94481f, 0x401808}};
    constexpr Matter kPewter{{0xe4ecf4, 0x98a4b4, 0x3c4654}, Kind::Metal};
    Diorama table;
    for (const float x : {-27.0f, 27.0f}) table.block({x, -2, 0}, {15, 26, 26}, kCrag, x, 0.9f, 0.9f);
    // The slab starts at 25, one below the top of its supports, and ends at 32. Plate, mug and
    // fruit are placed from that height, so they have to move with it.
    table.block({0, -2, 25}, {88, 40, 7}, kCrag, -3, 0.98f, 0.96f);
    table.round({-8, 4, 32}, 13, {-8, 4, 33.6f}, 15, kPewter);
    table.ball({-9, 3, 38}, {11, 8, 6}, kMeat);
    table.round({-1, 6, 39}, 2.4f, {11, 10, 44}, 1.8f, kBone);
    for (const float near : {8.4f, 11.4f}) table.ball({12, near, 45}, {2.4f, 2, 2.4f}, kBone);
    table.round({24, -4, 32}, 7, {24, -4, 50}, 7.6f, kPlanks);
    // The foam is narrower than the mug and rises 1 above its edge at 50, so it shows without
    // breaking through the wall.
    table.round({24, -4, 49}, 6.4f, {24, -4, 51}, 7, {kCloth});
    // The handle leaves and meets the mug at x = 31, which is the mug's middle at 24 plus its
    // radius of 7.
    table.round({31, -4, 36}, 1.6f, {36, -4, 41}, 1.6f, kIronwork);
    table.round({36, -4, 41}, 1.6f, {31, -4, 46}, 1.6f, kIronwork);
    for (const auto& [x, up] : {std::pair{-34.0f, 32.0f}, {-30.0f, 32.0f}})
        table.ball({x, 0, up + 3}, {3.4f, 3.4f, 3.2f}, {kRuby});
    // Where he sits, and whom he has asked to dinner.
    table.block({-2, -36, 0}, {44, 12, 62}, kCrag, 2, 0.8f, 0.8f);
    person(table, {-42, 30, 0}, kSapphire);
    table.paint(brush, kFoot);
}

}  // namespace

std::span<const Thing> listForest() {
    // Only four stops, where the pass has ten, so a caller must not count on a fixed number.
    static constexpr std::array<Thing, 4> kStops{raised<signpost>, raised<brokenCart>, building::waterMill,
                                                 building::rebelCamp};
    return kStops;
}

std::span<const Thing> listPass() {
    // Scenes that already take a Brush stand here bare; those that take a Diorama need raised, and
    // tollGate, which takes a Plot, needs built.
    static constexpr std::array<Thing, 10> kStops{
        building::tavern, raised<goatPath>, raised<ropeBridge>, raised<bearCave>, watchFire,
        built<tollGate>,  raised<icyLedge>, raised<quarry>,     raised<nest>,     giantsTable};
    return kStops;
}

}  // namespace stops
