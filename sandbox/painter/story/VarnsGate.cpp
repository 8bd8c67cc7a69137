/*
 * Paints the gate of a besiegers' camp, either whole with its grating half raised or broken by a
 * ram. Both entry points lead to gateOfCamp(), which first paints the camp behind with flat
 * shapes, then gathers stakes, gate and two towers in a single Sculpture and paints that at once,
 * and last heaps earth before it. The solid parts are built around x = 0 with y upwards, while the
 * brush counts y downwards; the point (200, 304) joins the two. The flat parts rely on that point
 * too, so they have to move along with it.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Print.h"
#include "sandbox/painter/sculpture/Wardrobe.h"
#include "sandbox/painter/story/DawnSun.h"

using namespace ink;

namespace siege {

namespace {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::colour;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

constexpr float kTowers = 104;
constexpr float kPlatform = 148;

// The direction in which a trunk runs. Grain and colour follow it, so upright posts and cross
// beams need bodies of their own.
enum class Way : uint8_t { Up, Aside };

/// Rough trunks, each of another brown, which all go one way.
Body& timber(Sculpture& sculpture, uint32_t color, Way way = Way::Up) {
    // The body stands at the default Place, so callers carve it in the coordinates of the whole
    // gate. It belongs to the sculpture; only a reference is handed back.
    Body& body = sculpture.add(Place(), {.kind = Stuff::Kind::Leather, .colour = colour(color)});
    const auto bark = [way](const Vector& at) {
        const float along = way == Way::Up ? at.y : at.x;
        const float across = way == Way::Up ? at.x : at.y;
        // The wave is quick across the trunk and very slow along it, which draws long, slightly
        // winding grooves. The sum stays within -1.5 and 1.5.
        return std::sin(1.1f * across + 0.5f * std::sin(0.09f * along)) +
               0.5f * std::sin(2.3f * across + 0.03f * along);
    };
    // These functions are kept in the body and run after timber() has returned, so bark and way
    // are captured by value.
    body.relief = [bark](const Vector& at) { return 0.35f * bark(at); };
    body.dye = [bark, way](const Vector& at, Stuff& own) {
        // The floor gives one tone to each strip 15.6 wide, the same measure as the step between
        // the stakes in palisade(). With the bark added, the colour is scaled by 0.6 to 1.16.
        const float shade = way == Way::Up ? 0.16f * std::sin(7 * std::floor(at.x / 15.6f)) : 0;
        own.colour = own.colour * (0.88f + 0.08f * bark(at) + shade);
    };
    return body;
}

/// Pointed trunks side by side.
void palisade(Sculpture& sculpture) {
    const Chisel logs(timber(sculpture, 0x5e3d24));
    const Chisel beams(timber(sculpture, 0x6c4728, Way::Aside));
    constexpr float kThick = 8;
    for (const float side : {-1.0f, 1.0f}) {
        for (int i = 0; i < 9; ++i) {
            // Stakes stand 15.6 apart but are 16 thick, so they overlap slightly and leave no
            // slits. The first begins 54 from the middle, which leaves room for the gate.
            const float x = side * (62 + 15.6f * static_cast<float>(i));
            // Heights vary between 85 and 99; adding side keeps the left half from mirroring the
            // right.
            const float high = 92 + 7 * std::sin(2.7f * static_cast<float>(i) + side);
            logs.limb({x, 0, -8}, {x, high, -8}, kThick, kThick)
                .limb({x, high, -8}, {x, high + 19, -8}, kThick - 1, 0.6f);
        }
        beams.limb({side * 58, 34, 1}, {side * 194, 34, 1}, 3.4f, 3.4f);
        beams.limb({side * 58, 72, 1}, {side * 194, 72, 1}, 3.4f, 3.4f);
    }
}

void flame(Sculpture& sculpture, const Vector& at) {
    // Placed at the flame's own foot, so the y in its dye counts from there and not from the
    // ground.
    Body& fire = sculpture.add(Place(at), {.kind = Stuff::Kind::Glowing, .colour = {3.2f, 1.3f, 0.2f}});
    Chisel(fire).lock({{0, 0, 0}, {2, 9, 0}, {-1, 22, 0}}, 6.4f, 0.6f, 6);
    fire.stir = Stir::Kind::Flame;
    // Redder towards its tip.
    fire.dye = [](const Vector& at, Stuff& own) {
        // Fades over the first 20 units and is clamped beyond them: halfway up, at 10, the colour
        // is (2.6, 0.75, 0.11), at the tip (2, 0.2, 0.02).
        own.colour = own.colour + Vector{-1.2f, -1.1f, -0.18f} * std::clamp(at.y / 20, 0.0f, 1.0f);
    };
    // The glowing body gets a lamp of its own, set a little above and in front of it, to light the
    // wood around.
    sculpture.add({.place = at + Vector{0, 9, 6}, .color = 0xff8a30, .reach = 34});
}

/// His wolf, in gold on red.
void banner(Sculpture& sculpture, float x) {
    Body& cloth = sculpture.add(Place({x, 100, 36}), sculpture::clothOf(kRuby));
    Chisel(cloth).plate({0, 0, 0}, {{-19, 38}, {19, 38}, {19, -34}, {0, -48}, {-19, -34}}, 1.2f, 0.6f);
    const auto fold = [](const Vector& at) { return std::sin(0.33f * at.x + 0.01f * at.y); };
    cloth.relief = [fold](const Vector& at) { return 1.6f * fold(at); };
    // The print is built once and moved into the function, so it lives as long as the dye does.
    cloth.dye = [fold, print = sculpture::Print(emblem::wolf)](const Vector& at, Stuff& own) {
        own.colour = own.colour * (0.85f + 0.16f * fold(at));
        // The order matters: folds first, then the gold border on the outer 3.5 units of each
        // side, which replaces the shaded red, and the wolf over both.
        if (std::abs(at.x) > 15.5f) own.colour = colour(kGold.middle);
        print.lay({at.x, at.y - 4}, 34, own);
    };
}

void tower(Sculpture& sculpture, float x) {
    const Chisel wood(timber(sculpture, 0x6c4728));
    const Chisel beams(timber(sculpture, 0x6c4728, Way::Aside));
    for (const float side : {-1.0f, 1.0f}) {
        for (const float z : {-4.0f, 30.0f})
            wood.limb({x + side * 31, 0, z}, {x + side * 27, kPlatform + 68, z}, 5, 4.4f);
        // Starts on one side and ends on the other, so the two rounds of the loop make a cross in
        // front of the legs.
        beams.limb({x + side * 30, 30, 31}, {x - side * 29, kPlatform - 10, 31}, 3, 3);
    }
    beams.slab({x, kPlatform, 14}, {39, 4, 30}, 1.4f);
    for (const float high : {16.0f, 28.0f})
        beams.limb({x - 35, kPlatform + high, 40}, {x + 35, kPlatform + high, 40}, 3, 3);
    Body& roof =
        sculpture.add(Place({x, kPlatform + 86, 14}), {.kind = Stuff::Kind::Leather, .colour = colour(0x3e2c28)});
    Chisel(roof).cone({0, 0, 0}, {50, 26, 44}, 0.04f, 1);
    // A sawtooth that climbs from 0 to 1 within each row of 8 units. Both uses turn it round, so a
    // row is thickest and brightest at its lower edge: at y = 18 it gives 0.25, a relief of 1.125
    // and a brightness of 1.075.
    const auto shingle = [](const Vector& at) { return at.y / 8 - std::floor(at.y / 8); };
    roof.relief = [shingle](const Vector& at) { return 1.5f * (1 - shingle(at)); };
    roof.dye = [shingle](const Vector& at, Stuff& own) { own.colour = own.colour * (0.7f + 0.5f * (1 - shingle(at))); };
    flame(sculpture, {x, kPlatform + 34, 18});
    banner(sculpture, x);
}

/// It lets us look into the yard.
void halfOpenGate(Sculpture& sculpture) {
    const Chisel wood(timber(sculpture, 0x6c4728));
    for (const float side : {-1.0f, 1.0f}) wood.limb({side * 50, 0, 4}, {side * 50, 128, 4}, 9, 8);
    Chisel(timber(sculpture, 0x6c4728, Way::Aside)).limb({-66, 116, 8}, {66, 116, 8}, 8, 8);
    const Chisel iron(sculpture.add(Place(), sculpture::metalOf(kIron)));
    // Five bars hang from the beam and end in points at 46, which leaves the way below them free.
    for (const float x : {-34.0f, -17.0f, 0.0f, 17.0f, 34.0f})
        iron.limb({x, 116, -8}, {x, 60, -8}, 3, 3).limb({x, 60, -8}, {x, 46, -8}, 3.4f, 0.4f);
    iron.limb({-44, 84, -6}, {44, 84, -6}, 2.6f, 2.6f);
}

/// What a ram has left of it: its beam is split, and its bars lie on the way.
void brokenGate(Sculpture& sculpture) {
    const Chisel wood(timber(sculpture, 0x5c3c24));
    wood.limb({-50, 0, 4}, {-50, 128, 4}, 9, 8).limb({50, 0, 4}, {58, 122, 0}, 9, 8);
    Chisel(timber(sculpture, 0x5c3c24, Way::Aside))
        .limb({-66, 118, 8}, {-12, 96, 10}, 8, 5)
        .limb({64, 116, 8}, {22, 62, 16}, 8, 4)
        .limb({-8, 5, 30}, {48, 8, 22}, 6, 3);
    const Chisel iron(sculpture.add(Place(), sculpture::metalOf(kIron)));
    iron.limb({-36, 108, -6}, {-30, 62, 0}, 3, 1.5f).limb({-22, 102, -6}, {-34, 44, 6}, 3, 1);
    iron.limb({-44, 3, 20}, {4, 6, 34}, 3, 2)
        .limb({-28, 3, 36}, {22, 4, 18}, 3, 1)
        .limb({40, 70, 0}, {30, 26, 8}, 3, 1);
}

/// Tents around a fire, behind the gate, and the tops of others above the stakes.
void campBehind(Brush& brush, bool isOpen) {
    const auto tents = [&](const Rect& place, const diorama::Sizes& sizes) {
        // A new diorama for each group, since each is fitted into a rectangle of its own.
        diorama::Diorama art;
        for (const auto& [at, size] : sizes) diorama::pavilion(art, at, size, kWine);
        brush.within(place, [&] { art.paint(brush, diorama::kFoot); });
    };
    tents({-30, 20, 230, 230}, {{{-22, 0, 0}, 11}, {{6, -6, 0}, 12}});
    tents({200, 20, 230, 230}, {{{-8, -6, 0}, 12}, {{22, 0, 0}, 11}});
    // Its upper edge at 186 lies behind the beam of the whole gate, which is 8 thick either way
    // around a height of 116 and so sits at about 188 in the picture.
    constexpr Rect kOpening{152, 186, 96, 84};
    // Where no beam ends it, the dusk fades into the sky.
    constexpr uint32_t kDusk = 0x6c4838;
    isOpen ? brush.box(kOpening).fillAlong({0, 192}, kDusk, {0, 268}, kDusk, 0, 0.9f)
           : brush.box(kOpening).fillDown(0x2a2038, kDusk);
    // The way leads in over the field's own ground.
    brush.box({152, 268, 96, 36}).fillAlong({0, 268}, 0x7a5c3c, {0, 302}, 0x5c5038, 1, 0);
    // Keeps tents and firelight within the gateway, as the tents' rectangle and the glow both
    // reach beyond it.
    brush.box({152, 186, 96, 118}).inside([&] {
        tents({130, 176, 130, 130}, {{{-16, -8, 0}, 13}, {{16, -10, 0}, 14}});
        light::glow(brush, {200, 282}, 60, 0xff9a40, 0.7f);
        light::fire(brush, {200, 292}, 9, 22);
    });
}

/// Earth is heaped up against the stakes, and many feet have trodden a way.
void earthBefore(Brush& brush) {
    constexpr uint32_t kTrodden = 0x6e5c40;
    brush.soft(3, [&] {
        for (int i = 0; i < 15; ++i) {
            const float x = 18 + 26 * static_cast<float>(i);
            const Rect clod{x - 16, 301 - static_cast<float>(i * 5 % 4), 32, 16};
            // Leaves out the three clods at 174, 200 and 226, where the way passes through the
            // gate. The others are 32 wide at steps of 26 and so join into one bank.
            if (std::abs(x - 200) > 50) brush.box(clod, 8).fillDown(0x707a4c, 0x3c4630);
        }
    });
    for (const auto& [x, y, wide] :
         {std::tuple{200.0f, 304.0f, 58.0f}, {194.0f, 313.0f, 74.0f}, {184.0f, 320.0f, 86.0f}})
        brush.ellipse({x, y}, wide, 9).fillOut(kTrodden, kTrodden, 0.8f, 0);
}

void gateOfCamp(Brush& brush, bool isBroken) {
    brush.ellipse({200, 304}, 196, 15).fillOut(0x0c0610, 0x0c0610, 0.7f, 0);
    campBehind(brush, isBroken);
    // One sculpture for all solid parts, so that the same low sun and the lamps of both towers
    // belong to the whole scene.
    Sculpture sculpture({.towardsSun = {-0.6f, 0.45f, 0.66f},
                         .sun = {1.75f, 1.3f, 0.95f},
                         .sky = {0.34f, 0.3f, 0.42f},
                         .ground = {0.36f, 0.2f, 0.12f},
                         .towardsRim = {0.7f, 0.5f, -0.5f},
                         .rim = {1.8f, 0.9f, 0.4f}});
    palisade(sculpture);
    isBroken ? brokenGate(sculpture) : halfOpenGate(sculpture);
    for (const float side : {-1.0f, 1.0f}) tower(sculpture, side * kTowers);
    // He takes it along when he flees.
    if (!isBroken) dawn::addSun(sculpture, Place({0, 146, 22}), 40, dawn::Sun::Broken);
    sculpture.paint(brush, {200, 304}, 1);
    // Has to come after the sculpture, because it hides where the stakes meet the ground at 304.
    earthBefore(brush);
}

}  // namespace

void varnsGate(Brush& brush) {
    gateOfCamp(brush, false);
}

void varnsBrokenGate(Brush& brush) {
    gateOfCamp(brush, true);
}

}  // namespace siege
