/*
 * Paints the stops of two chapters, the desert and the tunnels below the mountains, and offers
 * each as a list of ten. Functions that take a Diorama only add bodies, and the raised template
 * turns and paints them. Functions that take a Brush do their own painting, mostly because light
 * or haze must go on before or after the bodies. These do not turn their diorama, so seenAt can be
 * given the very places the bodies were built at.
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

constexpr Matter kSand{{0xffe4b0, 0xdcac70, 0x7c4c2c}, Kind::Rock};

/// Of something that was larger than a house.
void whiteRoad(Diorama& art) {
    // The five ribs stand from x -27.6 to 27.6, which leaves room for the skull at the right. The
    // long bone below runs from -34 to 30 and ties them together.
    ribs(art, 5, 46);
    art.ball({38, 14, 9}, {13, 10, 9}, kBone);
    art.round({46, 16, 7}, 6, {56, 18, 4}, 4, kBone);
    // The eye must break through the skull to be seen: the skull ends at near 24, and the eye
    // reaches 24.6.
    art.ball({41, 23, 10}, {3, 1.6f, 3}, kHollow);
    art.round({-34, 0, 2}, 3, {30, 6, 3}, 3, kBone);
}

void emptyWell(Diorama& art) {
    art.round({0, 2, 0}, 25, {0, 2, 4}, 25, kSandstone);
    art.round({0, 2, 4}, 19, {0, 2, 19}, 18, kSandstone);
    art.round({0, 2, 19}, 20, {0, 2, 22}, 20, kSandstone);
    // No hole is cut. A thin dark disc of radius 15 lies on a rim of radius 20, and the ring left
    // over reads as the well's wall.
    art.round({0, 2, 22}, 15, {0, 2, 22.5f}, 15, kHollow);
    for (const float x : {-18.0f, 18.0f}) art.round({x, 2, 20}, 2, {x, 2, 52}, 1.8f, kTimber);
    art.round({-22, 2, 44}, 1.8f, {22, 2, 44}, 1.8f, kTimber);
    art.block({0, 2, 50}, {50, 26, 15}, kRedTiles, 0, 1, 0);
    art.round({0, 2, 44}, 0.6f, {0, 2, 32}, 0.6f, {kThatch});
    // The bucket is a barrel 8 high, so its top is at 34. The rope ends at 32, inside it, and no
    // gap can show.
    barrel(art, {0, 2, 26}, 8);
    // Whoever was thirsty has left his jars.
    for (const auto& [foot, size] : Sizes{{{33, 12, 0}, 7}, {{-35, 10, 0}, 6}, {{25, 22, 0}, 5}})
        art.ball(foot + Place{0, 0, 0.8f * size}, Place{0.8f, 0.8f, 1} * size, kRedTiles);
}

/// Towers over the sand that nobody can reach.
void mirage(Brush& brush) {
    // The shimmer of air goes first, as it must lie behind the towers.
    brush.ellipse({50, 62}, 54, 30).fillOut(0xd8fff8, 0xa8f0f0, 0.5f, 0);
    // The diorama is built and painted inside the call, so that the faintness of 0.6 applies to it
    // and not to the stripes that follow.
    brush.faint(0.6f, [&] {
        Diorama art;
        // Palace and towers begin 8 above the ground, which makes them float.
        art.block({0, -8, 8}, {56, 20, 22}, kMarble);
        for (const auto& [x, high] : {std::pair{-30.0f, 40.0f}, {-14.0f, 54.0f}, {14.0f, 50.0f}, {30.0f, 38.0f}}) {
            art.round({x, -4, 8}, 5, {x, -4, high}, 4.4f, kMarble);
            art.ball({x, -4, high + 4}, {6.6f, 6.6f, 7}, kBlueTiles);
        }
        art.ball({0, -4, 38}, {15, 14, 15}, kGilt);
        art.paint(brush, kFoot);
    });
    // Stripes of haze go over the finished towers. They move down by 4 and get narrower by 3 each
    // time, from a half width of 46 at y 74 to 34 at y 90, and the sine shifts them sideways by at
    // most 5.
    for (int i = 0; i < 5; ++i) {
        const auto row = static_cast<float>(i);
        brush.ellipse({50 + 5 * std::sin(2 * row), 74 + 4 * row}, 46 - 3 * row, 1.3f).fill(0xe8fffc, 0.6f);
    }
}

void camel(Diorama& art, Place foot, float side) {
    constexpr Matter kCoat{{0xf4c88c, 0xb8844c, 0x54341c}};
    // Side is 1 or -1 and mirrors only left and right; depth and height stay. The head is 20 from
    // the foot, on the side given.
    const auto at = [&](float x, float near, float up) { return foot + Place{side * x, near, up}; };
    // They lie in the sand, and wait.
    art.ball(at(0, 0, 7), {14, 8, 7}, kCoat);
    art.ball(at(0, 0, 14), {6, 5, 6}, kCoat);
    art.round(at(11, 0, 8), 3.4f, at(17, 0, 22), 2.6f, kCoat);
    art.ball(at(20, 0, 23), {5.4f, 2.8f, 3}, kCoat);
    art.round(at(4, 7, 2), 2, at(15, 9, 1.6f), 1.8f, kCoat);
    art.board(at(-5, 0, 13), at(5, 0, 13), {0, 8, 0}, 2, {kRuby});
}

void caravanGrave(Diorama& art) {
    // The two face each other: the heads come to x -4 and 6, with the wheel between them at 2.
    camel(art, {-24, 4, 0}, 1);
    camel(art, {26, -6, 0}, -1);
    wheel(art, {2, -8, 15}, 15);
    // Its middle is below the ground and it reaches up to 6, a little in front of the wheel, so
    // the wheel looks half buried.
    art.ball({2, -6, -2}, {26, 12, 8}, kSand);
    for (const auto& [foot, size] : Sizes{{{-2, 18, 0}, 10}, {{14, 20, 0}, 8}})
        art.block(foot, {1.3f * size, size, size}, kPlanks, 5 * size);
    art.round({-10, -14, 0}, 1.2f, {-8, -14, 40}, 1, kTimber);
    pennon(art, {-8, -14, 40}, {22, 13}, kWine);
}

void scorpion(Diorama& art) {
    constexpr Matter kShell{{0xd08448, 0x74381c, 0x240e08}, Kind::Metal};
    art.ball({0, 2, 9}, {19, 12, 7}, kShell);
    art.ball({-2, 13, 8}, {12, 8, 6}, kShell);
    // The tail's joints from the back to above the head. The loop below joins neighbours, so a
    // joint can be added here, but the ball at tail[4] and the sting after it are tied to the last
    // one.
    const Place tail[] = {{8, -8, 11}, {20, -14, 22}, {24, -14, 38}, {16, -8, 52}, {2, 0, 55}};
    for (size_t i = 1; i < std::size(tail); ++i) {
        // Thickness falls 6, 5, 4, 3, and a piece ends one thinner than it began, just as thick as
        // the next one starts. The balls are one thicker than the pieces and hide the bends.
        const float thick = 7 - static_cast<float>(i);
        art.ball(tail[i - 1], {thick + 1, thick + 1, thick + 1}, kShell);
        art.round(tail[i - 1], thick, tail[i], thick - 1, kShell);
    }
    // The loop sets a ball only where a piece begins, so the last joint needs its own. At 5 it is
    // larger than the one before: the bulb that carries the sting.
    art.ball(tail[4], {5, 5, 5}, kShell);
    art.round({0, 1, 54}, 2.8f, {-9, 6, 45}, 0.2f, {kRuby});
    for (const float side : {-1.0f, 1.0f}) {
        for (const float near : {-4.0f, 3.0f, 10.0f}) {
            // Upper leg out to a raised knee, then lower leg from that same point to the ground.
            // For the right leg at near -4: {14, -4, 9}, {30, -2, 15}, {39, 0, 0}.
            art.round({side * 14, near, 9}, 1.9f, {side * 30, near + 2, 15}, 1.6f, kShell);
            art.round({side * 30, near + 2, 15}, 1.6f, {side * 39, near + 4, 0}, 0.9f, kShell);
        }
        art.round({side * 9, 18, 8}, 2.8f, {side * 25, 24, 11}, 2.4f, kShell);
        art.ball({side * 28, 27, 12}, {7, 5, 5}, kShell);
        // The jaws start 3 to either side of the claw's middle and end 1.2 from it, so they close
        // towards the tips.
        for (const float jaw : {-3.0f, 3.0f})
            art.round({side * 28 + jaw, 29, 12}, 2.6f, {side * 26 + 0.4f * jaw, 37, 11}, 0.4f, kShell);
        art.ball({side * 4, 20, 11}, {1.5f, 1.4f, 1.5f}, kLamp);
    }
}

/// No fires, no voices, no tracks.
void nightCamp(Diorama& art) {
    // Tents and banner share one cold ink, and nothing here glows.
    constexpr Ink kDark{0x8c94c0, 0x444a74, 0x161a34};
    tent(art, {-27, 2, 0}, 16, kDark);
    tent(art, {27, 4, 0}, 15, kDark);
    tent(art, {0, -14, 0}, 20, kDark);
    for (const float x : {-9.0f, 9.0f}) barrel(art, {x, 20, 0}, 8);
    banner(art, {44, -4, 0}, 40, kDark);
}

/// Where he sits over the only water far and wide.
void nadirsWell(Brush& brush) {
    constexpr Matter kPool{{0xb8fff0, 0x34b4b4, 0x0c5464}};
    // This paints on the brush at once, so it has to come before the diorama that stands in front
    // of it.
    chapters::pyramid(brush);
    Diorama art;
    art.round({-26, 24, 0}, 19, {-26, 24, 3}, 18, kSandstone);
    // Water is a thin disc of 15 on a basin of 18, which leaves a stone edge of 3.
    art.round({-26, 24, 3}, 15, {-26, 24, 3.5f}, 15, kPool);
    pavilion(art, {43, 34, 0}, 12, kAmber);
    art.paint(brush, kFoot);
}

// Below the mountains.

constexpr Matter kDeep{{0x8498ac, 0x465a70, 0x101a28}, Kind::Rock};

void mineGate(Brush& brush) {
    Diorama art;
    for (const auto& [x, size] : {std::pair{-28.0f, 40.0f}, {0.0f, 54.0f}, {28.0f, 42.0f}})
        art.block({x, -14, 0}, {0.9f * size, 28, size}, kDeep, x, 0.6f, 0.6f);
    art.block({0, 2, 0}, {26, 1, 32}, kHollow);
    for (const float x : {-15.0f, 15.0f}) art.block({x, 5, 0}, {5, 5, 34}, kPlanks);
    art.block({0, 5, 34}, {42, 6, 5}, kPlanks);
    // The rails run apart towards us, from 6 to 8.4 beside the middle, and lie at height 1, on top
    // of the sleepers.
    for (const float x : {-6.0f, 6.0f}) art.round({x, 2, 1}, 0.9f, {x * 1.4f, 30, 1}, 0.9f, kIronwork);
    for (const float near : {8.0f, 15.0f, 22.0f}) art.block({0, near, 0}, {24, 3, 1}, kPlanks);
    for (const float x : {-21.0f, 21.0f}) art.ball({x, 9, 26}, {3.4f, 3.4f, 4.2f}, kLamp);
    art.paint(brush, kFoot);
    // The lamps' own places again. If a lamp moves, its light must move with it.
    for (const float x : {-21.0f, 21.0f}) light::glow(brush, seenAt({x, 9, 26}), 17, 0xffb84a, 0.7f);
}

void lift(Diorama& art) {
    for (const float x : {-17.0f, 17.0f}) {
        for (const float near : {-11.0f, 11.0f})
            art.round({x, near, 0}, 1.8f, {0.8f * x, 0.8f * near, 62}, 1.6f, kTimber);
        // One brace starts at each side and ends near the other side's post, so the two cross in
        // front.
        art.round({x, 11, 6}, 1.1f, {-0.85f * x, 9, 40}, 1, kTimber);
    }
    art.block({0, 0, 61}, {34, 24, 3}, kPlanks);
    wheel(art, {0, 12, 64}, 11);
    // The cage is stacked from here: the floor ends at 14, where the back wall and the person
    // stand, the roof lies at 30, and the rope leads from its top at 32 to the beams.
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
        // Five lamps from x -28 to 28 hang below a bar; the lowest point of a lamp is 8 under it,
        // at 16 and 38. The second loop repeats these places for the glows.
        for (int i = 0; i < 5; ++i) {
            const Place at{-28 + 14 * static_cast<float>(i), -2, up - 8};
            art.round(at, 3.4f, at + Place{0, 0, 5}, 3, kLamp);
            art.round(at + Place{0, 0, 5}, 3.4f, at + Place{0, 0, 7.4f}, 0.6f, kIronwork);
        }
    }
    for (const float x : {-18.0f, 16.0f}) art.block({x, 12, 0}, {20, 11, 10}, kPlanks, x);
    art.paint(brush, kFoot);
    // Lights can only follow once the lamps are painted. They sit at heights 18 and 42, within the
    // glass of the two rows, which spans 16 to 21 and 38 to 43.
    for (const float up : {16.0f, 40.0f}) {
        for (int i = 0; i < 5; ++i)
            light::glow(brush, seenAt({-28 + 14 * static_cast<float>(i), -2, up + 2}), 12, 0xffb84a, 0.55f);
    }
}

void trolley(Diorama& art, Place foot, const Matter& load) {
    // Only the wheels on our side are built. Their hubs are as high as their radius, so the foot
    // is the level of the rails.
    for (const float x : {-8.0f, 8.0f}) wheel(art, foot + Place{x, 8, 4}, 4);
    art.block(foot + Place{0, 0, 5}, {21, 14, 11}, kIronwork, 0, 1.16f, 1.16f);
    // The box ends at 16 and the load reaches 21, so a heap shows above the edge.
    for (const float x : {-6.0f, 0.0f, 6.0f}) art.ball(foot + Place{x, 0, 17}, {5, 5.4f, 4}, load);
}

void cartRace(Diorama& art) {
    // One track a round. Rails lie 3 behind and 7 before the given depth; the sleepers are shifted
    // by 2 so that they stay centred below both.
    for (const float near : {-10.0f, 14.0f}) {
        for (int i = 0; i < 9; ++i) art.block({-44 + 11 * static_cast<float>(i), near + 2, 0}, {4, 15, 1.2f}, kPlanks);
        for (const float rail : {-3.0f, 7.0f})
            art.round({-48, near + rail, 2}, 0.9f, {48, near + rail, 2}, 0.9f, kIronwork);
    }
    // The 2 is the rails' height. The wheels stand 8 nearer than the foot, at -4, beside the front
    // rail at -3.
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
    art.block({23, 11, 22}, {19, 3, 1.4f}, kEmbers, 8);
    person(art, {40, 2, 0}, kLeather);
    art.paint(brush, kFoot);
    // The fire burns a little before the archway, at near 6 against 3, and like the glow after it
    // must follow the painting.
    burn(brush, {-17, 6, 1}, 12);
    light::glow(brush, seenAt({23, 11, 23}), 15, 0xff8a2a, 0.6f);
}

void gasShaft(Brush& brush) {
    Diorama art;
    art.round({0, 2, 0}, 32, {0, 2, 9}, 27, kDeep);
    art.round({0, 2, 9}, 20, {0, 2, 9.6f}, 20, {{0xc8f470, 0x5c9c34, 0x143410}, Kind::Plain, 0.6f});
    ring(11, [&](int i, float turn) {
        // Sizes 11, 14 and 17 take turns, so that the rim looks broken.
        const float size = 11 + 3 * static_cast<float>(i % 3);
        art.block(around(turn, 27, 0, 0.8f) + Place{0, 2, 0}, {size, size, 1.1f * size}, kDeep, 360 * turn, 0.6f, 0.6f);
    });
    art.block({36, 16, 0}, {3, 3, 24}, kPlanks);
    art.block({36, 18, 20}, {19, 1.6f, 12}, {kAmber});
    art.paint(brush, kFoot);
    // Puffs rise by 10, from height 10 to 60, growing and fading from 0.5 to 0.2. A tenth puff
    // would bring the strength below zero, so a longer column needs a slower fade.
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
        // The stones stand at 40, over the edge of both bed and water, and hide it.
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
    // Unlike the other lights this one goes first: it shines from behind the crystals.
    light::glow(brush, {50, 52}, 56, 0x9c8cff, 0.5f);
    Diorama art;
    const Place feet[] = {{-32, 0, 0},  {-20, -10, 0}, {-6, -16, 0}, {10, -16, 0},
                          {24, -10, 0}, {35, 0, 0},    {-14, 14, 0}, {17, 16, 0}};
    for (size_t i = 0; i < std::size(feet); ++i) {
        const Place& foot = feet[i];
        // Crystals in front are 24 high and slim, or they would hide the hall. The others grow
        // towards the back and the middle: 36.4 for {-32, 0, 0}, but 57 for {-6, -16, 0}.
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
        const Place out = around(turn, 8, 0);
        // The ring's depth becomes height, so the signs stand upright on the door, in a circle
        // around the seal at height 22.
        art.ball({out.x, 7.4f, 22 + out.near}, {1.7f, 1, 1.7f}, kRunes);
    });
    art.ball({0, 8, 22}, {4, 1.6f, 4}, kRunes);
    art.paint(brush, kFoot);
    light::glow(brush, seenAt({0, 8, 22}), 24, 0xff4828, 0.6f);
}

}  // namespace

std::span<const Thing> listDesert() {
    // Two entries come from building::landmarks() and are picked by position, so a change of order
    // there changes this road, and it needs at least 18 entries. A plain const array does not ask
    // for values known at compile time, as the other list does. Static keeps it alive for the
    // span.
    static const std::array<Thing, 10> kStops{chapters::palm,   raised<whiteRoad>,    raised<emptyWell>,
                                              mirage,           raised<caravanGrave>, building::landmarks()[13],
                                              raised<scorpion>, raised<nightCamp>,    building::landmarks()[17],
                                              nadirsWell};
    return kStops;
}

std::span<const Thing> listTunnels() {
    // The order is that of the list handed out. The array is static because the span does not own
    // it.
    static constexpr std::array<Thing, 10> kStops{mineGate,   raised<lift>,       lampRoom,   raised<cartRace>,
                                                  deepForge,  gasShaft,           silverLake, crystalHall,
                                                  sealedDoor, chapters::forgeHall};
    return kStops;
}

}  // namespace stops
