/*
 * Forms four emblems and paints each without a shadow on the ground. Every painter fills a
 * Sculpture of its own with bodies, shapes them with chisels, and hands the whole to present with
 * a point and a scale. Where a surface needs a pattern that isn't cut into it, such as sand or
 * teeth, a dye recolours the body point by point. Nothing is kept from one call to the next.
 */
#include "sandbox/painter/carving/Signs.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

constexpr std::array kFingers{0.0f, 1.0f, 2.0f, 3.0f};

/// A sleeve that ends in a golden cuff, this way from the hand.
void sleeve(Sculpture& things, const Place& wrist, uint32_t cloth) {
    // Along its place's upright axis the cloth runs from 4 to 24 and the cuff from 0.4 to 7.6, so
    // the wider cuff hides where the cloth begins.
    Chisel(things.add(wrist, silk(cloth))).cone({0, 14, 0}, {16, 10, 15}, 1.15f, 3);
    Chisel(things.add(wrist, matter::metal(kBrightGold))).cone({0, 4, 0}, {18, 3.6f, 17}, 1.04f, 1.6f);
}

}  // namespace

void brilliant(Brush& brush) {
    Sculpture things;
    gem(things, Place().at({}, {.aside = 9, .nod = 12}), 50);
    present(brush, things, {50, 32}, 0.98f);
}

void hourglass(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.aside = 24, .nod = 12});
    Body& glass = things.add(place, enamel(0xbfe4ff));
    const Chisel bulbs = Chisel(glass).add(7);
    bulbs.ball({0, 21, 0}, {22, 20, 22}).ball({0, -21, 0}, {22, 20, 22});
    glass.dye = [](const Vector& at, Stuff& own) {
        // The upper sand fills its bulb up to the middle, at 21. The lower sand ends at -19 on the
        // axis but at -13 where x is 20, so its surface dips in the middle.
        const bool isSand = (at.y > 0 && at.y < 21) || at.y < -19 + 0.3f * std::abs(at.x);
        if (isSand) own.colour = sculpture::colour(0xf08a1c);
    };
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    for (const float side : {-1.0f, 1.0f})
        gold.cone({0, 43 * side, 0}, {33, 4.5f, 33}, 1, 2).cone({0, 37 * side, 0}, {25, 3, 25}, 1, 1.5f);
    for (const float way : {0.0f, 2.0944f, 4.1888f}) {
        const Vector out{29 * std::sin(way + 0.5f), 0, 29 * std::cos(way + 0.5f)};
        // Of three rods, 120 degrees apart and turned by 0.5 radians, the first would stand in
        // front of the glass (z about 25) and is left out. The others have z of about -25 and
        // -0.7.
        if (out.z < 0) gold.limb(out + Vector{0, -42, 0}, out + Vector{0, 42, 0}, 3, 3);
    }
    for (const float x : {-28.0f, 28.0f}) gold.limb({x, -42, 0}, {x, 42, 0}, 3, 3).ball({x, 0, 0}, {4.6f, 3.4f, 4.6f});
    present(brush, things, {50, 50}, 1);
}

void skull(Brush& brush) {
    Sculpture things;
    Body& bone = things.add(Place().at({}, {.aside = -14, .nod = 4}), pearl(0xf6e8cc));
    const Chisel head = Chisel(bone).add(6);
    head.ball({0, 12, 0}, {38, 35, 38}).ball({0, -18, 14}, {24, 18, 20}).slab({0, -34, 14}, {17, 12, 14}, 7);
    for (const float side : {-1.0f, 1.0f}) head.ball({25 * side, -9, 18}, {9, 7, 12});
    const Chisel away = Chisel(bone).carve(3);
    for (const float side : {-1.0f, 1.0f}) away.ball({15.5f * side, 0, 36}, {11, 12, 20}, {.lean = -12 * side});
    away.plate({0, -18, 34}, {{0, 8}, {6, -5}, {-6, -5}}, 14, 1);
    bone.dye = [](const Vector& at, Stuff& own) {
        const float eye = std::hypot((std::abs(at.x) - 15.5f) / 12, at.y / 13);
        const float nose = std::hypot(at.x / 6, (at.y + 19) / 8);
        // Eye and nose are measured so that 1 is the rim of an ellipse around each hole. The
        // darkness is full below 0.85 and gone above 1.05; z keeps it off the back of the head.
        const float hollow = at.z > 0 ? smooth(1.05f, 0.85f, std::min(eye, nose)) : 0.0f;
        // Dark lines stand 7.5 apart, counted from the middle, and one at -35 parts the upper
        // teeth from the lower.
        const float gap = std::min(std::abs(std::remainder(at.x, 7.5f)), std::abs(at.y + 35));
        const float teeth = at.y < -27 && at.y > -44 && at.z > 0 ? smooth(1.5f, 0.8f, gap) : 0.0f;
        own.colour = own.colour.towards(sculpture::colour(0x1c0c08), std::max(hollow, 0.85f * teeth));
        if (hollow > 0.5f) own.kind = Stuff::Kind::Cloth;
    };
    present(brush, things, {50, 51}, 1);
}

void handshake(Brush& brush) {
    Sculpture things;
    const auto skin = [&](uint32_t color) -> Chisel {
        return Chisel(things.add(Place(), {.kind = Stuff::Kind::Skin, .colour = sculpture::colour(color)}));
    };
    // One hand lies before the other, whose thumb and fingertips close around it.
    const Chisel near = skin(0xf2b48a).add(2.5f);
    near.slab({-16, 0, 6}, {17, 16, 8}, 7).limb({-34, -3, 2}, {-20, 0, 4}, 11, 12);
    for (const float i : kFingers)
        near.lock({{-4, 11 - 7.4f * i, 10}, {13, 9 - 7.4f * i, 13}, {28 - 2 * i, 2 - 5.5f * i, 7}}, 4.6f, 4, 5);
    const Chisel far = skin(0xb86c3c).add(2.5f);
    far.slab({17, 0, -4}, {18, 17, 8}, 7).limb({34, -3, -2}, {20, 0, -2}, 11, 12);
    far.lock({{20, 14, -2}, {6, 20, 6}, {-9, 15, 14}}, 6.4f, 5, 6);
    // These fingers start behind the palm of the near hand, pass below it and end at z 15, just
    // before its front at 14.
    for (const float i : kFingers)
        far.lock({{2 - 7.4f * i, -15, -2}, {-1 - 7.4f * i, -20, 8}, {-3 - 7.4f * i, -12, 15}}, 4.4f, 3.8f, 5);
    sleeve(things, Place::along({-28, -3, 2}, {-1, -0.25f, 0}), 0x2458c8);
    sleeve(things, Place::along({28, -3, -2}, {1, -0.25f, 0}), 0xc0202a);
    present(brush, things, {50, 51}, 1.08f);
}

}  // namespace carving
