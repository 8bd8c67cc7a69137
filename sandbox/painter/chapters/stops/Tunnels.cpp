/*
 * Paints the ten stops of the tunnels as small scenes built from blocks, rounds and balls. A scene
 * fills a Diorama, turns it if it stands askew, and paints it at kFoot; glows, fires and puffs of
 * gas go straight onto the brush, after the parts except in crystalHall. Such lights do not belong
 * to the Diorama, so a turned scene has to turn their places by the same kAskew. Places are given
 * as sideways, towards the viewer, and up. The lift and the cart race only fill a Diorama and
 * leave the painting to raised.
 */
#include <array>

#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;

/// Below the mountains, where people dig, melt and forge.
namespace stops {

namespace {

constexpr Matter kDeep{{0x8498ac, 0x465a70, 0x101a28}, Kind::Rock};

void mineGate(Brush& brush) {
    Diorama art;
    // Only the first pair names its type, and the list takes it from there. The x is also the
    // block's turn in degrees, so the outer rocks turn by 28 to either side and the middle one
    // stands straight.
    for (const auto& [x, size] : {std::pair{-28.0f, 40.0f}, {0.0f, 54.0f}, {28.0f, 42.0f}})
        art.block({x, -14, 0}, {0.9f * size, 28, size}, kDeep, x, 0.6f, 0.6f);
    art.block({0, 2, 0}, {26, 1, 32}, kHollow);
    for (const float x : {-15.0f, 15.0f}) art.block({x, 5, 0}, {5, 5, 34}, kPlanks);
    art.block({0, 5, 34}, {42, 6, 5}, kPlanks);
    // The rails spread towards the viewer, from 6 at the gate to 6 * 1.4 = 8.4 at near 30.
    for (const float x : {-6.0f, 6.0f}) art.round({x, 2, 1}, 0.9f, {x * 1.4f, 30, 1}, 0.9f, kIronwork);
    for (const float near : {8.0f, 15.0f, 22.0f}) art.block({0, near, 0}, {24, 3, 1}, kPlanks);
    for (const float x : {-21.0f, 21.0f}) art.ball({x, 9, 26}, {3.4f, 3.4f, 4.2f}, kLamp);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    // The same places as the two lamp balls above: move them together, or the light parts from its
    // lamp.
    for (const float x : {-21.0f, 21.0f}) light::glow(brush, seenAt(turned({x, 9, 26}, kAskew)), 17, 0xffb84a, 0.7f);
}

void lift(Diorama& art) {
    for (const float x : {-17.0f, 17.0f}) {
        for (const float near : {-11.0f, 11.0f})
            art.round({x, near, 0}, 1.8f, {0.8f * x, 0.8f * near, 62}, 1.6f, kTimber);
        // The x changes its sign on the way, so a brace runs from 17 at height 6 to -14.45 at
        // height 40, and the two of them cross.
        art.round({x, 11, 6}, 1.1f, {-0.85f * x, 9, 40}, 1, kTimber);
    }
    art.block({0, 0, 61}, {34, 24, 3}, kPlanks);
    wheel(art, {0, 12, 64}, 11);
    // The heights of the cage hang together: its floor ends at 14, where the wall and the person's
    // feet begin, and its roof ends at 32, where the rope starts. To raise the cage, shift them
    // all by the same amount.
    art.block({0, 0, 12}, {20, 16, 2}, kPlanks);
    art.block({0, -7, 14}, {20, 1, 16}, kPlanks);
    art.block({0, 0, 30}, {20, 16, 2}, kPlanks);
    for (const float x : {-9.0f, 9.0f}) art.round({x, 7, 13}, 0.8f, {x, 7, 31}, 0.8f, kIronwork);
    art.round({0, 4, 32}, 0.6f, {0, 10, 62}, 0.6f, {kThatch});
    person(art, {0, 2, 14}, kAmber);
    art.round({0, 0, 0}, 26, {0, 0, 0.4f}, 26, kHollow);
}

void lampRoom(Brush& brush) {
    Diorama art;
    for (const float x : {-34.0f, 0.0f, 34.0f}) art.round({x, -4, 0}, 1.8f, {x, -4, 48}, 1.6f, kTimber);
    for (const float up : {24.0f, 46.0f}) {
        art.round({-37, -4, up}, 1.4f, {37, -4, up}, 1.4f, kTimber);
        for (int i = 0; i < 5; ++i) {
            // Five lamps hang from -28 to 28. Below the beam at 24, a lamp begins at 16, and its
            // cap goes from 21 to 23.4, up to the beam.
            const Place at{-28 + 14 * static_cast<float>(i), -2, up - 8};
            art.round(at, 3.4f, at + Place{0, 0, 5}, 3, kLamp);
            art.round(at + Place{0, 0, 5}, 3.4f, at + Place{0, 0, 7.4f}, 0.6f, kIronwork);
        }
    }
    for (const float x : {-18.0f, 16.0f}) art.block({x, 12, 0}, {20, 11, 10}, kPlanks, x);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    // These heights are chosen for the lamps, not for the beams: 16 + 2 = 18 lies within the glass
    // from 16 to 21, and 40 + 2 = 42 within the one from 38 to 43.
    for (const float up : {16.0f, 40.0f}) {
        for (int i = 0; i < 5; ++i)
            light::glow(brush, seenAt(turned({-28 + 14 * static_cast<float>(i), -2, up + 2}, kAskew)), 12, 0xffb84a,
                        0.55f);
    }
}

// Everything is placed from the foot, which is the height at which the wheels stand: their middles
// are 4 above it.
void trolley(Diorama& art, Place foot, const Matter& load) {
    for (const float x : {-8.0f, 8.0f}) wheel(art, foot + Place{x, 8, 4}, 4);
    art.block(foot + Place{0, 0, 5}, {21, 14, 11}, kIronwork, 0, 1.16f, 1.16f);
    for (const float x : {-6.0f, 0.0f, 6.0f}) art.ball(foot + Place{x, 0, 17}, {5, 5.4f, 4}, load);
}

void cartRace(Diorama& art) {
    for (const float near : {-10.0f, 14.0f}) {
        // The sleepers lie around near + 2, halfway between the rails at near - 3 and near + 7.
        // Nine of them, 11 apart, reach from -44 to 44.
        for (int i = 0; i < 9; ++i) art.block({-44 + 11 * static_cast<float>(i), near + 2, 0}, {4, 15, 1.2f}, kPlanks);
        for (const float rail : {-3.0f, 7.0f})
            art.round({-48, near + rail, 2}, 0.9f, {48, near + rail, 2}, 0.9f, kIronwork);
    }
    trolley(art, {-16, -12, 2}, {kGold});
    trolley(art, {18, 12, 2}, {kTurquoise});
    banner(art, {42, -18, 0}, 40, kAmber);
}

void deepForge(Brush& brush) {
    Diorama art;
    art.block({-18, -12, 0}, {40, 26, 36}, kDeep, 6, 0.8f, 0.8f);
    archway(art, {-17, 3, 0}, 9, 12, kWall, kEmbers);
    art.round({-18, -12, 34}, 8, {-18, -12, 58}, 6, kWall);
    // An anvil, with something that still glows.
    art.round({22, 10, 0}, 8, {22, 10, 11}, 8, kPlanks);
    art.block({22, 10, 11}, {11, 8, 6}, kIronwork, 0, 1.3f, 1.1f);
    art.block({22, 10, 17}, {24, 10, 5}, kIronwork);
    art.round({12, 10, 19.4f}, 2.2f, {3, 10, 20}, 0.4f, kIronwork);
    // The hot iron lies on top of the anvil, at 17 + 5 = 22; its glow is set one higher, at 23.
    art.block({23, 11, 22}, {19, 3, 1.4f}, kEmbers, 8);
    person(art, {40, 2, 0}, kLeather);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    // The fire stands 3 before the arch and comes after all parts, so none of them hides it.
    burn(brush, turned({-17, 6, 1}, kAskew), 12);
    light::glow(brush, seenAt(turned({23, 11, 23}, kAskew)), 15, 0xff8a2a, 0.6f);
}

void gasShaft(Brush& brush) {
    Diorama art;
    art.round({0, 2, 0}, 32, {0, 2, 9}, 27, kDeep);
    art.round({0, 2, 9}, 20, {0, 2, 9.6f}, 20, {{0xc8f470, 0x5c9c34, 0x143410}, Kind::Plain, 0.6f});
    // Stones of 11, 14 and 17 follow each other around the shaft. The turn counts in parts of a
    // full circle, so 360 * turn gives degrees.
    ring(11, [&](int i, float turn) {
        const float size = 11 + 3 * static_cast<float>(i % 3);
        art.block(around(turn, 27, 0, 0.8f) + Place{0, 2, 0}, {size, size, 1.1f * size}, kDeep, 360 * turn, 0.6f, 0.6f);
    });
    art.block({36, 16, 0}, {3, 3, 24}, kPlanks);
    art.block({36, 18, 20}, {19, 1.6f, 12}, {kAmber});
    art.paint(brush, kFoot);
    // Each puff is higher, wider and fainter than the one before: from height 10 and opacity 0.5
    // to height 60 and 0.5 - 0.06 * 5 = 0.2. The sine moves them by at most 9 to either side. From
    // a tenth puff on, the opacity would fall below 0.
    for (int i = 0; i < 6; ++i) {
        const auto puff = static_cast<float>(i);
        brush.ellipse(seenAt({9 * std::sin(1.4f * puff), 2, 10 + 10 * puff}), 13 + 2 * puff, 8 + puff)
            .fillOut(0xc8f470, 0x8cc84c, 0.5f - 0.06f * puff, 0);
    }
}

void silverLake(Brush& brush) {
    constexpr Matter kSilverWater{{0xffffff, 0xa8c4dc, 0x4c6c8c}, Kind::Metal};
    Diorama art;
    art.round({0, 2, 0}, 42, {0, 2, 1}, 41, kDeep);
    art.round({0, 2, 1}, 37, {0, 2, 1.6f}, 37, kSilverWater);
    ring(13, [&](int i, float turn) {
        const float size = 9 + 4 * static_cast<float>(i % 3);
        art.block(around(turn, 40, 0) + Place{0, 2, 0}, {size, size, 0.9f * size}, kDeep, 360 * turn, 0.6f, 0.6f);
    });
    for (const auto& [x, high] : {std::pair{-12.0f, 24.0f}, {-4.0f, 34.0f}, {6.0f, 20.0f}})
        art.crystal({x, -6, 0}, {1.2f * x, -6, high}, 4, kPaleIce);
    art.paint(brush, kFoot);
    light::glow(brush, seenAt({0, 4, 2}), 40, 0xc8e8ff, 0.4f);
}

void crystalHall(Brush& brush) {
    constexpr Matter kRose{{0xfff0ff, 0xd07cf0, 0x54187c}, Kind::Ice, 0.3f};
    constexpr Matter kSea{{0xe8fffc, 0x48d4dc, 0x0c4c6c}, Kind::Ice, 0.3f};
    // This glow comes first, so that it lies behind the crystals. It is given in the brush's own
    // units, not as a place in the scene.
    light::glow(brush, {50, 52}, 56, 0x9c8cff, 0.5f);
    Diorama art;
    const Place feet[] = {{-32, 0, 0},  {-20, -10, 0}, {-6, -16, 0}, {10, -16, 0},
                          {24, -10, 0}, {35, 0, 0},    {-14, 14, 0}, {17, 16, 0}};
    for (size_t i = 0; i < std::size(feet); ++i) {
        const Place& foot = feet[i];
        // Crystals are higher at the back and lower towards the sides: 46 + 12.8 - 1.8 = 57 at
        // (-6, -16), but 36.4 at (-32, 0). The two in front stay low and thin, so that the others
        // are seen above them.
        const float high = foot.near > 5 ? 24.0f : 46 - 0.8f * foot.near - 0.3f * std::abs(foot.x);
        art.crystal(foot, {1.3f * foot.x, foot.near, high}, foot.near > 5 ? 5.0f : 7.4f, i % 2 == 0 ? kRose : kSea);
    }
    art.paint(brush, kFoot);
}

/// Locked from the inside, and chained from the outside.
void sealedDoor(Brush& brush) {
    constexpr Matter kRunes{{0xffc0b0, 0xf0482c, 0x6c100c}, Kind::Plain, 0.7f};
    Diorama art;
    for (const auto& [x, size] : {std::pair{-30.0f, 46.0f}, {0.0f, 66.0f}, {30.0f, 48.0f}})
        art.block({x, -12, 0}, {0.9f * size, 26, size}, kDeep, x, 0.7f, 0.7f);
    archway(art, {0, 4, 0}, 18, 26, kWall, kIronwork);
    for (const float up : {10.0f, 24.0f}) art.round({-18, 6, up}, 1.6f, {18, 6, up + 4}, 1.6f, kBrass);
    art.round({-17, 7, 32}, 1.4f, {17, 7, 6}, 1.4f, kBrass);
    ring(6, [&](int, float turn) {
        // The circle is laid out on the ground. Using its near as a height stands it upright on
        // the door, around the middle rune at 22.
        const Place out = around(turn, 8, 0);
        art.ball({out.x, 7.4f, 22 + out.near}, {1.7f, 1, 1.7f}, kRunes);
    });
    art.ball({0, 8, 22}, {4, 1.6f, 4}, kRunes);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    light::glow(brush, seenAt(turned({0, 8, 22}, kAskew)), 24, 0xff4828, 0.6f);
}

/// A hall within the mountain: its furnace lights the pillars, and molten iron runs out of it.
void forgeHall(Brush& brush) {
    constexpr Matter kDeepRock{{0x4c5e72, 0x26323f, 0x080e16}, Kind::Rock};
    constexpr Matter kHewn{{0x8496a8, 0x465a70, 0x101a28}, Kind::Stones};
    constexpr Matter kMolten{{0xffc860, 0xf47a1c, 0x8a2408}, Kind::Plain, 0.7f};
    constexpr Matter kFurnace{{0xb8401a, 0x7a200c, 0x2a0804}, Kind::Plain, 0.25f};
    Diorama art;
    for (const auto& [x, high] : {std::pair{-40.0f, 50.0f}, {-24.0f, 76.0f}, {24.0f, 72.0f}, {41.0f, 46.0f}})
        art.block({x, -24, 0}, {26, 22, high}, kDeepRock, 0.7f * x, 0.5f, 0.6f);
    art.block({0, -14, 0}, {74, 16, 52}, kHewn, 0, 0.94f);
    art.block({0, -12, 52}, {80, 20, 7}, kHewn);
    // The chimney of the furnace.
    art.round({0, -14, 58}, 11, {0, -14, 92}, 7, kHewn);
    archway(art, {0, -4, 0}, 15, 42, kHewn, kFurnace);
    for (const float side : {-1.0f, 1.0f}) {
        column(art, {side * 30, 2, 0}, 5, 56, kHewn);
        // Fire burns in bowls before the pillars.
        art.round({side * 27, 20, 0}, 2, {side * 27, 20, 12}, 2, kIronwork);
        art.round({side * 27, 20, 12}, 3, {side * 27, 20, 17}, 7, kBrass);
        art.ball({side * 27, 20, 18}, {5, 5, 3}, kMolten);
    }
    // Molten iron runs down between its steps.
    for (int i = 0; i < 4; ++i) {
        // The steps fall towards the viewer, 8, 6, 4 and 2 high, and the iron between them stays 1
        // lower, from 7 down to 1, until it reaches the pool. A fifth step would have no height
        // left.
        const auto step = static_cast<float>(i);
        for (const float side : {-1.0f, 1.0f}) art.block({side * 12.5f, 6 + 6 * step, 0}, {15, 6, 8 - 2 * step}, kHewn);
        art.block({0, 6 + 6 * step, 0}, {9, 6, 7 - 2 * step}, kMolten);
    }
    art.ball({0, 33, 0}, {13, 7, 1.4f}, kMolten);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    // Lets the fires be given in the same numbers as the parts, although those have been turned
    // already.
    const auto burnAt = [&](Place at, float size) { burn(brush, turned(at, kAskew), size); };
    burnAt({0, -3, 2}, 24);
    for (const float x : {-27.0f, 27.0f}) burnAt({x, 20, 18}, 9);
}

}  // namespace

std::span<const Thing> listTunnels() {
    // The array is static because the span only points to it and is used after the return. A
    // stop's position is its gate, so one put in between moves all later ones. Keep the count in
    // step with the entries: with too few, the rest would be null. raised makes a function that
    // fills a Diorama fit among those that take a brush.
    static constexpr std::array<Thing, 10> kStops{mineGate, raised<lift>, lampRoom,    raised<cartRace>, deepForge,
                                                  gasShaft, silverLake,   crystalHall, sealedDoor,       forgeHall};
    return kStops;
}

}  // namespace stops
