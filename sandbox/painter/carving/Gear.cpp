/*
 * Forms the 24 pieces that a hero can wear, wield or ride; equipment picks one from a table and
 * shows it. A piece is a function that adds bodies to a sculpture, one for each stuff, mostly at a
 * common Place so that its parts turn together. Dyes and reliefs are functions of a point in the
 * body's own frame, so their numbers have to fit the outline they lie on. Small helpers for
 * feathers, claws, hafts, cloaks, rings and horses give the pieces their common shapes, and some
 * return a Place or a Body for the caller to go on with.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/carving/Carving.h"
#include "sandbox/painter/carving/Jewels.h"

using namespace carving;
using sculpture::between;
using sculpture::colour;
using sculpture::rise;

/// What heroes wear: each house's animal gave its suit a look.
namespace emblem {

namespace {

constexpr uint32_t kBone = 0xe6d3ac;
constexpr uint32_t kFur = 0x7d8896;
constexpr uint32_t kBlack = 0x2a2c36;
constexpr uint32_t kSky = 0x2f66b4;

// Brighter than the colour itself by 1.6, so that it looks like a source of light.
Stuff glowing(uint32_t color) {
    const Vector light = colour(color);
    return {Stuff::Kind::Glowing, light * 1.6f};
}

/// Hot in its middle.
Body::Dye ember(float reach) {
    return [reach](const Vector& at, Stuff& stuff) {
        // 1 on the middle line and 0 from reach outwards, where the min keeps it from going
        // negative. With a reach of 2.4, x = 1.2 gives 0.5, halfway from red to yellow. The colour
        // is set outright, so of the stuff it is used on only the kind remains.
        const float hot = 1 - std::min(std::abs(at.x) / reach, 1.0f);
        stuff.colour = colour(0xc22a10).towards(colour(0xffd24a), hot) * between(0.9f, 2.2f, hot);
    };
}

Body::Relief tufts(float deep) {
    return [deep](const Vector& at) {
        // The inner sines bend the strands and the second factor, between 0.2 and 1, breaks them
        // into tufts; the result stays within deep on both sides of the surface.
        const float hair = std::sin(6.1f * at.x + 2.2f * std::sin(1.3f * at.y) + 3 * at.z);
        return deep * hair * (0.6f + 0.4f * std::sin(2.3f * at.y + 3.7f * std::sin(1.9f * at.x)));
    };
}

/// Rows that lie over each other.
Body::Relief scales(float size) {
    return [size](const Vector& at) {
        // Rows are counted with floor, so they go on evenly below zero, and abs keeps the shift of
        // odd rows at half a scale there too. With size 1.5, y = -0.6 is in row -1 at down = 0.6.
        const float row = std::floor(at.y / size);
        const float shift = std::fmod(std::abs(row), 2.0f) * 0.5f;
        const float across = std::remainder(at.x / size + shift, 1.0f);
        const float down = at.y / size - row;
        // Thickest at the lower edge of a row, 0.63 for size 1.5, and nothing at its top, so the
        // next row seems to come out from under... over it with a step. Towards the sides, where
        // across is 0.5, it falls to 0.4 of that, which rounds the scale.
        return 0.42f * size * (1 - down) * (1 - 2.4f * across * across);
    };
}

// The quill's place is the foot of the feather, which grows upwards from there; a lean beyond 90
// therefore makes it hang.
void plume(Sculpture& things, const Place& quill, float length, uint32_t color) {
    Body& feather = things.add(quill, cloth(color));
    feather.relief = [](const Vector& at) {
        // Both terms use the distance from the shaft, so the barbs slant alike on both sides and
        // the feather gets thinner towards its edges.
        return -0.3f * std::abs(at.x) + 0.1f * std::sin(5 * (at.y - std::abs(at.x)));
    };
    Chisel(feather).ball({0, length / 2, 0}, {0.2f * length, length / 2, 0.35f});
}

/// Bent to a point.
void claw(const Chisel& chisel, const Vector& root, const Vector& bend, const Vector& tip, float thick) {
    // Thick at the root and 0.08 at the tip. The caller brings the chisel, so that several claws
    // can share a body.
    chisel.add(0.1f).lock({root, bend, tip}, thick, 0.08f, 7);
}

void haft(Sculpture& things, const Place& place, float top, uint32_t wrap) {
    Body& wood = things.add(place, leather(kWood));
    Chisel(wood).limb({0, -12, 0}, {0, top, 0}, 0.85f, 0.8f);
    Body& leatherWrap = things.add(place, leather(wrap));
    // The grooves go 0.16 deep at most, which leaves 0.89 of the wrap's 1.05, still outside the
    // wood's 0.85.
    leatherWrap.relief = [](const Vector& at) { return 0.16f * std::sin(4 * at.y + at.x); };
    Chisel(leatherWrap).limb({0, -8, 0}, {0, -2, 0}, 1.05f, 1.05f);
}

void fangBlade(Sculpture& things) {
    const Place place = Place().at({-0.6f, -0.4f, 0}, {-10, 0, 40});
    Body& blade = things.add(place, metal(kSilver));
    // Nothing at the cutting edge and full towards the back. The square of y follows the blade's
    // bend: at its corner (-0.4, 10.6) the sum is 1.85, almost the 1.9 where the rise begins, just
    // as near the straight part at x = 1.8.
    blade.relief = [](const Vector& at) { return 1.1f * rise(1.9f, -0.6f, at.x + 0.02f * at.y * at.y); };
    Chisel(blade).plate({},
                        {{-1.6f, -4}, {1.2f, -4}, {1.8f, 1}, {1.4f, 6}, {-0.4f, 10.6f}, {-3.2f, 13}, {-3, 8}, {-2, 2}},
                        0.5f, 0.15f);
    Body& fangs = things.add(place, leather(kBone));
    for (int i = 0; i < 4; ++i) {
        const float y = -1.6f + 2.6f * static_cast<float>(i);
        claw(Chisel(fangs), {1.2f, y, 0}, {2.6f, y + 0.6f, 0}, {3.2f, y + 2.2f, 0}, 0.75f);
    }
    for (const float side : {-1.0f, 1.0f})
        claw(Chisel(fangs), {0, -4.6f, 0}, {side * 3, -4.8f, 0}, {side * 4.6f, -2.6f, 0}, 1.1f);
    Body& grip = things.add(place, leather(0x3c2418));
    grip.relief = [](const Vector& at) { return 0.18f * std::sin(5 * at.y + at.x); };
    Chisel(grip).limb({0, -5, 0}, {0, -9.6f, 0}, 0.95f, 0.85f);
    Body& knob = things.add(place, metal(kSteel));
    Chisel(knob).ball({0, -10.8f, 0}, 1.4f);
}

void talonSpear(Sculpture& things) {
    const Place place = Place().at({}, {0, 0, 42});
    haft(things, place, 5, kSky);
    Body& talons = things.add(place, metal(kSilver));
    claw(Chisel(talons), {0, 4.6f, 0.4f}, {0.8f, 9, 0.8f}, {-0.2f, 14, 0.4f}, 1.3f);
    for (const float side : {-1.0f, 1.0f})
        claw(Chisel(talons), {0, 4.6f, 0}, {side * 4, 7, 0}, {side * 3, 11, 0}, 1.1f);
    Body& gold = things.add(place, metal(kGold));
    // Covers the joint where the three talons begin, at 4.6, on the haft that ends at 5.
    Chisel(gold).ring({0, 4.4f, 0}, {1.5f, 1, 1.5f}, 0.6f);
    plume(things, place.at({-0.8f, 3.4f, 0.8f}, {0, 0, -142}), 5.6f, kSky);
    plume(things, place.at({0.8f, 3.4f, 0.8f}, {0, 0, 146}), 6.4f, 0xf1f3f6);
}

void clawAxe(Sculpture& things) {
    const Place place = Place().at({-1, 0, 0}, {-12, 0, 30});
    haft(things, place, 10, kRed);
    Body& blade = things.add(place, metal(kGold));
    // The plate is moved up by 5 but the relief counts from the body's origin, so 5 is taken off
    // again. Halving the height stretches the thick part along the edge: the outline's (9, 0)
    // gives 9 and is thin, (4, 3.6) gives 4.4 and is full.
    blade.relief = [](const Vector& at) { return 1.3f * rise(8.6f, 5.6f, std::hypot(at.x, 0.5f * (at.y - 5))); };
    Chisel(blade).plate(
        {0, 5, 0},
        {{0.6f, 2.4f}, {4, 3.6f}, {7, 7}, {8.6f, 3}, {9, 0}, {8.4f, -4}, {6.4f, -7.4f}, {4, -3.6f}, {0.6f, -2.4f}},
        0.8f, 0.3f);
    Body& claws = things.add(place, leather(kBone));
    for (const float y : {7.4f, 5.0f, 2.6f})
        claw(Chisel(claws), {-0.6f, y, 0}, {-4, y + 0.6f, 0}, {-6.4f, y - 2, 0}, 1);
    Body& knob = things.add(place, metal(kGold));
    Chisel(knob).slab({0, 5, 0}, {1.5f, 3, 1.4f}, 0.5f).ball({0, -12, 0}, 1.4f).ball({0, 10.4f, 0}, 1.1f);
}

void flameTongue(Sculpture& things) {
    const Place place = Place().at({-0.4f, -0.4f, 0}, {0, 0, 38});
    Body& blade = things.add(place, glowing(0xf0651c));
    // A reach a little below the outline's widest 2.7, so its outermost corners have the darkest
    // red.
    blade.dye = ember(2.4f);
    Chisel(blade).plate({},
                        {{-1.5f, -3.6f},
                         {1.5f, -3.6f},
                         {2.5f, 0},
                         {1.5f, 3},
                         {2.7f, 6},
                         {1.3f, 9},
                         {0.6f, 13},
                         {-1, 9.6f},
                         {-2.6f, 7.4f},
                         {-1.4f, 4.4f},
                         {-2.7f, 1}},
                        0.5f, 0.2f);
    Body& guard = things.add(place, metal(0x4a4c5a));
    for (const float side : {-1.0f, 1.0f}) {
        claw(Chisel(guard), {0, -4, 0}, {side * 3.4f, -4.6f, 0}, {side * 5.2f, -1.6f, 0}, 1.3f);
        claw(Chisel(guard), {side * 1.4f, -4.2f, 0}, {side * 2.6f, -2.4f, 0.6f}, {side * 2.4f, 0, 0.6f}, 0.7f);
    }
    Chisel(guard).limb({0, -4.6f, 0}, {0, -9.4f, 0}, 0.9f, 0.8f);
    Body& gem = things.add(place, glowing(0xff9a30));
    Chisel(gem).ball({0, -10.8f, 0}, 1.4f).ball({0, -4.2f, 1}, 0.9f);
}

// Helmet, fur, horns and feathers all start from here; a part with another place would slip off
// when this one is turned.
Place head() {
    return Place().at({0, -1.4f, 0}, {-20, 4, 0});
}

void greyHood(Sculpture& things) {
    putHelmet(things, head(), metal(kSteel), metal(kSilver));
    Body& fur = things.add(head(), cloth(kFur));
    fur.relief = tufts(0.22f);
    const Chisel cut(fur);
    cut.ball({0, 4.2f, -1}, {8.2f, 6.2f, 8.4f});
    // The opening for the face is cut before ears and cheeks are added, so the cut doesn't touch
    // them.
    cut.carve(0.8f).ball({0, -2, 7}, {6.4f, 6.4f, 7});
    for (const float side : {-1.0f, 1.0f}) {
        cut.add(0.6f).limb({side * 4.6f, 8, 0}, {side * 6.8f, 12.4f, -0.6f}, 2.3f, 0.5f);
        cut.add(0.8f).ball({side * 7, -3.4f, 0.6f}, {2, 5, 4});
    }
    Body& fangs = things.add(head(), leather(0xf4ecd8));
    // Their roots at 4.2 are just under the opening's upper edge at 4.4, so they hang into it like
    // an upper jaw's.
    for (const float x : {-3.6f, -1.3f, 1.3f, 3.6f})
        claw(Chisel(fangs), {x, 4.2f, 7.2f}, {x, 3, 7.8f}, {x, 1.6f, 7.7f}, 0.6f);
}

void featherHelm(Sculpture& things) {
    putHelmet(things, head(), metal(0xcfdcec), metal(kGold));
    for (const float side : {-1.0f, 1.0f}) {
        // A fan: each next feather starts lower and farther back, leans 19 more and is 0.9
        // shorter, from 20 and 8.4 to 77 and 5.7.
        for (int i = 0; i < 4; ++i) {
            const auto step = static_cast<float>(i);
            plume(things, head().at({side * 7.2f, 2 - step, 2 - 0.8f * step}, {0, 0, side * (20 + 19 * step)}),
                  8.4f - 0.9f * step, i % 2 == 0 ? 0xf1f3f6 : kSky);
        }
    }
    putCrystal(things, head().at({0, 5.6f, 7.2f}, {0, -20, 0}), 1.2f, 2.4f, 0x3f86e8);
}

void manedHelm(Sculpture& things) {
    Body& mane = things.add(head().at({0, 0, -1}), cloth(0x9c5218));
    mane.relief = tufts(0.22f);
    // Reaches out to 12, well beyond the helmet, and lies 1 behind its middle so that the face
    // stays free.
    Chisel(mane).plate({}, starOutline(13, 12, 8.6f), 2.4f, 1);
    putHelmet(things, head(), metal(kGold), metal(0xb8382a));
}

void hornedHelm(Sculpture& things) {
    putHelmet(things, head(), metal(0x4a4c5a), metal(0x8c2a1c));
    Body& horns = things.add(head(), leather(kBone));
    horns.relief = [](const Vector& at) { return 0.14f * std::sin(4 * at.y + 2 * at.x); };
    for (const float side : {-1.0f, 1.0f})
        claw(Chisel(horns), {side * 6, 4, 0}, {side * 11, 6, 0}, {side * 10, 12.6f, 1}, 2.1f);
    Body& eyes = things.add(head(), glowing(0xff8a20));
    for (const float side : {-1.0f, 1.0f})
        Chisel(eyes).ball({side * 3, 0.5f, 6.4f}, {1.3f, 0.5f, 0.5f}, {0, 0, side * -12});
}

// The common place of a breastplate and all that is fixed to it, as head() is for helmets.
Place chest() {
    return Place().at({0, 0.4f, 0}, {-16, 4, 0});
}

void huntersMail(Sculpture& things) {
    putBreastplate(things, chest(), metal(kSteel), leather(0x6a3c1a), scales(1.5f));
    Body& fur = things.add(chest(), cloth(kFur));
    fur.relief = tufts(0.22f);
    for (const float side : {-1.0f, 1.0f})
        Chisel(fur).add(1).ball({side * 6.4f, 6, 0}, {5, 3.2f, 4.8f}, {0, 0, side * 24});
}

void skyMail(Sculpture& things) {
    putBreastplate(things, chest(), metal(0x4a80c8), metal(kSilver), scales(1.7f));
    // Four feathers on each shoulder, turned from 92, about level, to 152, nearly hanging, each
    // starting 0.5 below the one before.
    for (const float side : {-1.0f, 1.0f})
        for (int i = 0; i < 4; ++i)
            plume(things,
                  chest().at({side * 4.6f, 6.2f - 0.5f * static_cast<float>(i), 2.6f},
                             {0, 0, side * (92 + 20 * static_cast<float>(i))}),
                  7, i % 2 == 0 ? 0xf1f3f6 : 0xc6d6ea);
    putBrilliant(things, chest().at({0, 2.6f, 6}, {0, 60, 0}), 1.9f, kDiamond);
}

void pridePlate(Sculpture& things) {
    putBreastplate(things, chest(), metal(kGold), metal(0xb8382a), {});
    Body& mane = things.add(chest().at({0, 1.2f, 5}), metal(0xa8321f));
    Chisel(mane).plate({}, starOutline(11, 4, 2.9f), 0.8f, 0.3f);
    // In front of the mane, whose face is at 5.8, or the mane would swallow it. The eyes are cut
    // last, when the muzzle is there.
    Body& face = things.add(chest().at({0, 1.2f, 5.9f}), metal(0xf2c05a));
    Chisel(face).ball({0, 0.3f, 0}, {2.1f, 2, 1}).ball({0, -0.9f, 0.7f}, {1, 0.9f, 0.8f});
    Chisel(face).carve(0.1f).ball({-0.9f, 0.7f, 1}, 0.35f).ball({0.9f, 0.7f, 1}, 0.35f);
    putPauldrons(things, chest(), metal(kGold));
}

void scalePlate(Sculpture& things) {
    putBreastplate(things, chest(), metal(0x5a4a52), metal(0x2f3038), scales(2));
    putPauldrons(things, chest(), metal(0x3c3e4a));
    Body& spikes = things.add(chest(), metal(0x4a4c5a));
    for (const float side : {-1.0f, 1.0f})
        for (const float x : {7.0f, 9.4f})
            claw(Chisel(spikes), {side * x, 5, 0}, {side * (x + 1), 8, 0}, {side * (x + 0.6f), 11, 0}, 1.1f);
    Body& fire = things.add(chest().at({0, 1.4f, 5}), glowing(0xf0651c));
    // The reach is just half the flame's width, so the whole range from yellow to red fits on it.
    fire.dye = ember(1.3f);
    Chisel(fire).plate({}, {{0, 4.6f}, {1.3f, 1}, {0.8f, -3.6f}, {0, -4.8f}, {-0.8f, -3.6f}, {-1.3f, 1}}, 0.7f, 0.3f);
}

/// Hangs from the shoulders in folds.
Body& putCloak(Sculpture& things, uint32_t color) {
    Body& body = things.add(Place().at({}, {0, 4, 0}), cloth(color));
    body.relief = [](const Vector& at) {
        // No folds at the shoulders at y = 8, full ones from -4 down. They also grow wider on the
        // way: the factor of x is about 2 at the top and 1.5 at y = -10.
        return 0.8f * std::sin(1.5f * at.x * (1 + 0.02f * (at.y + 10))) * rise(8, -4, at.y);
    };
    Chisel(body).plate({},
                       mirrored({{0, 8.6f}, {3.4f, 8.4f}, {5.6f, 4}, {7.6f, -3}, {9.6f, -10.4f}, {5, -9.6f}, {0, -11}}),
                       1.6f, 1.2f);
    return body;
}

void clasp(Sculpture& things, const Stuff& rim, uint32_t stone) {
    Body& brooch = things.add(Place(), rim);
    // Cones lie about an upright axis, so a nod of 90 turns the brooch to face us. Its stone
    // reaches 5.3 forward, past the fur collar's 4.9, and is seen on cloaks that have one.
    Chisel(brooch).cone({0, 6.4f, 4}, {2, 0.5f, 2}, 1, 0.2f, {0, 90, 0});
    Body& gem = things.add(Place(), glass(stone));
    Chisel(gem).ball({0, 6.4f, 4.5f}, {1.2f, 1.2f, 0.8f});
}

void furCollar(Sculpture& things, uint32_t color) {
    Body& fur = things.add(Place(), cloth(color));
    fur.relief = tufts(0.22f);
    Chisel(fur).add(1).lock({{-7, 4.6f, 1}, {-3.6f, 7.6f, 2}, {0, 6.4f, 2.6f}, {3.6f, 7.6f, 2}, {7, 4.6f, 1}}, 2.3f,
                            2.3f, 8);
}

void winterPelt(Sculpture& things) {
    // Fur takes the place of the folds here, since the relief is assigned anew.
    putCloak(things, 0x5f6a78).relief = tufts(0.22f);
    furCollar(things, 0xdfe3e8);
    clasp(things, metal(kSilver), 0x2458c8);
}

void wingCloak(Sculpture& things) {
    putCloak(things, 0x24508f);
    for (int row = 2; row >= 0; --row) {
        // Rows have 5, 6 and 7 feathers from the top down, with the lower ones spread wider.
        const int count = 5 + row;
        for (int i = 0; i < count; ++i) {
            // Centred on 0 and independent of the count: 5 feathers run from -0.4 to 0.4, which
            // the top row's width of 11 turns into -4.4 to 4.4. The upper rows lie farther forward
            // and cover the quills of those below.
            const float aside =
                (static_cast<float>(i) - 0.5f * static_cast<float>(count - 1)) / static_cast<float>(count);
            const auto down = static_cast<float>(row);
            plume(things,
                  Place().at({aside * (11 + 4 * down), 6.4f - 4 * down, 3 - 0.5f * down}, {0, -6, 180 - 34 * aside}),
                  7.4f,
                  row == 1   ? 0xdfe8f2
                  : row == 0 ? 0xf4f6f9
                             : 0x3f7ac8);
        }
    }
    clasp(things, metal(kGold), 0x2bb0ad);
}

void royalMantle(Sculpture& things) {
    Body& velvet = putCloak(things, 0x96202a);
    velvet.dye = [](const Vector& at, Stuff& stuff) {
        // Follows the sides of the outline in putCloak: 5.6 at y = 4 and 7.5 at y = -3, where the
        // corner is at 7.6. If that outline changes, this line has to change with it.
        const float edge = 5.6f + 0.27f * (4 - at.y);
        const bool isTrim = std::abs(at.x) > edge - 1.9f || at.y < -8;
        if (!isTrim) return;
        // Tails are 0.7 wide and 1 high, repeated every 2.2 across and 2.8 upwards; the share of x
        // in the first term shifts each column by 0.88, so they don't stand in rows.
        const bool isTail =
            std::abs(std::remainder(at.y + 0.4f * at.x, 2.8f)) < 0.5f && std::abs(std::remainder(at.x, 2.2f)) < 0.35f;
        stuff.colour = colour(isTail ? 0x1c1a20 : 0xf2ece0);
    };
    furCollar(things, 0xf2ece0);
    clasp(things, metal(kGold), 0xc2231f);
}

void emberCloak(Sculpture& things) {
    Body& cloth = putCloak(things, kBlack);
    cloth.dye = [](const Vector& at, Stuff& stuff) {
        // The sine makes the border waver by 1.6 up and down. Above it the cloth stays as it is;
        // below it starts to glow from a dark brown, so no seam is seen.
        const float hot = rise(-4, -11, at.y + 1.6f * std::sin(1.9f * at.x));
        if (hot <= 0) return;
        stuff.kind = Stuff::Kind::Glowing;
        stuff.colour = colour(0x2a1614).towards(colour(0xff7a20) * 1.8f, hot);
    };
    furCollar(things, 0x22232b);
    clasp(things, metal(0x4a4c5a), 0xff7a20);
}

/// A ring, with the place of its stone.
Place putRing(Sculpture& things, const Stuff& metal) {
    const Place place = Place().at({0, -3.4f, 0}, {-24, 0, 0});
    Body& hoop = things.add(place, metal);
    Chisel(hoop).ring({}, {6.8f, 1.7f, 6.8f}, 1.25f, {0, 90, 0});
    Chisel(hoop).add(1).ball({0, 7, 0}, {3, 1.4f, 2});
    return place.at({0, 10.4f, 0.6f});
}

void moonRing(Sculpture& things) {
    const Place stone = putRing(things, metal(kSilver));
    Body& disc = things.add(stone, metal(kSilver));
    Chisel(disc).cone({}, {4.4f, 0.9f, 4.4f}, 1, 0.3f, {0, 90, 0});
    Body& enamel = things.add(stone, glass(0x1c3f86));
    // Smaller than the disc, 3.7 to 4.4, and farther forward, which leaves a silver rim.
    Chisel(enamel).cone({0, 0, 0.4f}, {3.7f, 0.8f, 3.7f}, 1, 0.2f, {0, 90, 0});
    Body& moon = things.add(stone, metal(0xf0f4fa));
    Chisel(moon).cone({-0.2f, 0, 1}, {2.5f, 0.5f, 2.5f}, 1, 0.1f, {0, 90, 0});
    // A crescent: the two circles are 1.3 apart, so 2.5 + 1.3 - 2.1 leaves 1.7 at its thickest,
    // and on the other side the cut runs 0.9 past the edge and opens it. The enamel is another
    // body and stays whole.
    Chisel(moon).carve().cone({1, 0.5f, 1.2f}, {2.1f, 1, 2.1f}, 1, 0, {0, 90, 0});
}

void windRing(Sculpture& things) {
    const Place stone = putRing(things, metal(0xcfdcec));
    // A third of a circle apart, at 20, 140 and 260; the pearl covers the spot where the quills
    // meet.
    for (int i = 0; i < 3; ++i)
        plume(things, stone.at({0, 0, 0.4f}, {0, 0, 120 * static_cast<float>(i) + 20}), 5, 0x35b4b0);
    Body& pearl = things.add(stone, glass(0xf2efe6));
    Chisel(pearl).ball({0, 0, 1}, 1.6f);
}

void sunRing(Sculpture& things) {
    const Place stone = putRing(things, metal(kGold));
    Body& rays = things.add(stone, metal(kGold));
    // The notches between the rays reach in to 3.5, outside the amber's 2.9, so gold is seen all
    // round the stone.
    Chisel(rays).plate({}, starOutline(12, 5.4f, 3.5f), 0.7f, 0.2f);
    Body& amber = things.add(stone, glass(0xd96a12));
    Chisel(amber).ball({0, 0, 0.6f}, {2.9f, 2.9f, 1.8f});
}

void fireRing(Sculpture& things) {
    const Place stone = putRing(things, metal(0x4a4c5a));
    Body& claws = things.add(stone, metal(0x4a4c5a));
    for (const float side : {-1.0f, 1.0f})
        claw(Chisel(claws), {side * 1.6f, -3, 0}, {side * 4, -1, 0}, {side * 3, 2.4f, 0.6f}, 1);
    Body& fire = things.add(stone, glowing(0xf0651c));
    fire.dye = ember(2.6f);
    Chisel(fire).plate(
        {}, {{0, 5.6f}, {1.4f, 2.4f}, {2.8f, 1}, {2.4f, -2.2f}, {0, -3.2f}, {-2.4f, -2.2f}, {-2.8f, 0.6f}, {-1, 1.6f}},
        1.3f, 0.8f);
}

// Colours, but a bridle of 0 means that there is none, so a bridle can't be pure black.
struct Coat {
    uint32_t hair;
    uint32_t mane;
    uint32_t bridle;
};

/// A horse's head and neck, turned to the left.
Place putHorse(Sculpture& things, const Coat& coat) {
    const Place place = Place().at({0.6f, -0.6f, 0}, {-14, 0, 0});
    Body& horse = things.add(place, leather(coat.hair));
    const Chisel cut(horse);
    cut.limb({6, -12, 0}, {2.6f, 4, 0}, 6, 3.9f);
    cut.add(2.4f).ball({-0.4f, 5.4f, 0}, {4, 3.7f, 2.9f}, {0, 0, -30});
    cut.add(2).limb({-1, 5, 0}, {-7.6f, -2, 0}, 2.8f, 1.9f);
    cut.add(0.8f).ball({-8, -2.4f, 0}, {2.1f, 2.2f, 1.9f});
    for (const float side : {-1.0f, 1.0f}) {
        cut.add(0.3f).limb({2, 8, side * 1.6f}, {2.4f, 12, side * 2}, 1.1f, 0.2f);
        // After the nose has been added, or that would fill the nostrils again.
        cut.carve(0.3f).ball({-9.2f, -2, side * 1.4f}, {0.6f, 0.5f, 0.6f});
    }
    Body& eye = things.add(place, glass(0x140c0a));
    // One eye is enough, as the other side of the head is turned away from us.
    Chisel(eye).ball({-2.4f, 5, 2.6f}, {0.9f, 0.8f, 0.6f});
    Body& mane = things.add(place, cloth(coat.mane));
    mane.relief = [](const Vector& at) { return 0.35f * std::sin(2.6f * at.y + 1.4f * at.x); };
    // Down the back of the neck, from (3.4, 8.4) to (7.9, -6.6). Each lock falls by 4 while the
    // roots are 3 apart, so it covers the root of the next.
    for (int i = 0; i < 6; ++i) {
        const auto down = static_cast<float>(i);
        const Vector root{3.4f + 0.9f * down, 8.4f - 3 * down, 0.6f};
        Chisel(mane).add(0.4f).lock({root, root + Vector{3, -0.6f, 1}, root + Vector{4.4f, -4, 1}}, 1.5f, 0.4f, 5);
    }
    Chisel(mane).add(0.4f).lock({{1.4f, 9.4f, 0}, {-2, 9, 1}, {-3.4f, 6.4f, 1.6f}}, 1.1f, 0.3f, 5);
    // All that a horse needs is done by now; only straps and their gold follow.
    if (coat.bridle == 0) return place;
    Body& straps = things.add(place, leather(coat.bridle));
    Chisel(straps).ring({-5.8f, 0, 0}, {2.5f, 0.6f, 2.4f}, 0.35f, {0, 0, -48});
    Chisel(straps)
        .limb({-5, 1, 2.4f}, {1.2f, 5.6f, 4.1f}, 0.4f, 0.4f)
        .limb({1.2f, 5.6f, 4.1f}, {0.6f, 0.6f, 4.4f}, 0.4f, 0.4f);
    Body& ringlet = things.add(place, metal(kGold));
    Chisel(ringlet).ring({-5.4f, 0.4f, 2.5f}, {1, 0.4f, 1}, 0.3f, {0, 90, 0}).ball({1.2f, 5.6f, 4.2f}, 0.8f);
    return place;
}

void greyMare(Sculpture& things) {
    putHorse(things, {0x7a838f, 0x3c434e, 0x7a4520});
}
void whiteStallion(Sculpture& things) {
    const Place place = putHorse(things, {0xe2e5ea, 0xf4f6fa, 0x2c5aa6});
    // In the place that putHorse returns, so the crystal turns with the head.
    putCrystal(things, place.at({-2, 8.6f, 1.4f}, {0, 0, -40}), 0.9f, 1.8f, 0x3f86e8);
}
void goldenCharger(Sculpture& things) {
    const Place place = putHorse(things, {0xa8642a, 0xf0dcae, 0xa8261f});
    Body& gold = things.add(place, metal(kGold));
    claw(Chisel(gold), {-2.4f, 7.2f, 0.6f}, {-4.6f, 9.6f, 0.6f}, {-7, 12.4f, 0.6f}, 1.1f);
    // Rings down the neck, which grow and move back as it does: the first has 5 where the neck has
    // about 4.6, the last 6 to its 5.6.
    for (const float down : {0.0f, 1.0f, 2.0f})
        Chisel(gold).ring({4 + 0.9f * down, -1.4f - 3.6f * down, 0}, {5 + 0.5f * down, 1.6f, 4.9f + 0.5f * down}, 0.7f,
                          {0, 0, 12});
}
void blackDrake(Sculpture& things) {
    const Place place = putHorse(things, {0x2c2e3a, 0x9c241a, 0});
    Body& horns = things.add(place, leather(kBone));
    claw(Chisel(horns), {1.6f, 8, 1.4f}, {4.6f, 10.4f, 2}, {8.4f, 11, 2}, 1.3f);
    // The term with x lets the roots follow the slope of the muzzle: -2.3 at x = -8.8 and 0.9 at x
    // = -5.2. The tips are 2.8 lower, so the spines hang from the jaw.
    for (const float x : {-8.8f, -7.0f, -5.2f})
        claw(Chisel(horns), {x, -1.6f + 0.9f * (x + 8), 1.7f}, {x, -3 + 0.9f * (x + 8), 2.1f},
             {x + 0.2f, -4.4f + 0.9f * (x + 8), 2}, 0.5f);
    Body& eye = things.add(place, glowing(0xff9a20));
    // Lies over the glass eye that putHorse made, reaching 3.4 forward to its 3.2, so the glow is
    // what we see.
    Chisel(eye).ball({-2.5f, 5, 2.8f}, {1.2f, 0.7f, 0.6f}, {0, 0, 20});
}

}  // namespace

void equipment(Brush& brush, int piece, int suit) {
    // In the order of a hero's slots; in each the wolf's, the eagle's, the lion's and the dragon's.
    constexpr std::array<void (*)(Sculpture&), 24> kPieces{
        fangBlade,   talonSpear, clawAxe,    flameTongue, greyHood,   featherHelm,   manedHelm,     hornedHelm,
        huntersMail, skyMail,    pridePlate, scalePlate,  winterPelt, wingCloak,     royalMantle,   emberCloak,
        moonRing,    windRing,   sunRing,    fireRing,    greyMare,   whiteStallion, goldenCharger, blackDrake};
    // Four suits to a piece: piece 2 with suit 1 is 9, skyMail. A suit has to be 0 to 3, or it
    // runs into another piece's row. Past the end, min picks the last entry, and a negative sum
    // does the same, since it becomes huge as size_t.
    const auto place = static_cast<size_t>(piece * 4 + suit);
    // Blades and horns need some room around them.
    brush.within({3, 3, 94, 94}, [&] { show(brush, kPieces[std::min(place, kPieces.size() - 1)]); });
}

}  // namespace emblem
