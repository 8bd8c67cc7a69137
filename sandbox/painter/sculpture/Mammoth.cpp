#include "sandbox/painter/sculpture/Mammoth.h"

#include <array>

namespace sculpture {

namespace {

constexpr std::array kSides{-1.0f, 1.0f};
constexpr uint32_t kFur = 0x6e4526;
constexpr uint32_t kIvory = 0xe6d6b4;

/// From the body to the foot.
struct Leg {
    Vector top;
    Vector knee;
    Vector foot;
};
constexpr std::array kLegs{
    Leg{{-44, 150, 78}, {-46, 92, 112}, {-46, 44, 92}}, Leg{{44, 150, 70}, {42, 78, 66}, {42, 16, 50}},
    Leg{{-42, 150, -74}, {-42, 84, -66}, {-42, 16, -44}}, Leg{{42, 150, -74}, {42, 82, -92}, {42, 18, -110}}};

/// Which way somebody looks who stands in his middle and sees this place: strands hang down on all sides.
float wayTo(const Vector& at) {
    return std::atan2(at.x, 0.6f * at.z);
}

/// Where a strand is in its clump, from -1 to 1; no two clumps are as long.
float clumpAt(const Vector& at) {
    const float way = wayTo(at) + 0.045f * std::sin(0.07f * at.y + 5 * wayTo(at));
    const float row = 0.05f * at.y + 1.6f * std::sin(9 * way);
    return 0.6f * std::sin(17 * way + 1.5f * std::sin(row)) +
           0.4f * std::sin(41 * way + 0.8f * std::sin(2 * row)) * std::sin(row + 6 * way);
}

float strands(const Vector& at) {
    return 3.4f * clumpAt(at) + 0.3f * std::sin(130 * wayTo(at) + 1.5f * std::sin(0.09f * at.y));
}

void trunk(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(kFur), .grain = {0, 1, 0.2f}});
    const Chisel chisel = Chisel(body).add(30);
    chisel.ball({0, 178, 0}, {72, 74, 112}).ball({0, 226, 56}, {56, 58, 58}).ball({0, 172, -78}, {58, 66, 52});
    chisel.ball({0, 244, 124}, {44, 50, 42}).ball({0, 286, 118}, {27, 26, 28});
    for (const Leg& leg : kLegs) chisel.limb(leg.top, leg.knee, 36, 25).add(8).limb(leg.knee, leg.foot, 24, 21);
    // His coat hangs down from his flanks.
    const Chisel coat = Chisel(body).add(12);
    constexpr int kLocks = 7;
    for (const float side : kSides) {
        for (int i = 0; i < kLocks; ++i) {
            const auto at = static_cast<float>(i);
            const float z = 92 - 30 * at;
            const float low = 84 + 9 * std::sin(2.3f * at) + 0.004f * z * z;
            coat.limb({side * 58, 160, z}, {side * 52, low, z - 12}, 22, 5);
        }
    }
    // And over his brow.
    for (const float x : {-20.0f, -7.0f, 8.0f, 21.0f})
        coat.limb({x, 300, 132}, {1.5f * x, 262 + 0.4f * std::abs(x), 166}, 12, 3);
    Chisel(body).add(10).lock({{0, 190, -122}, {4, 160, -142}, {10, 116, -138}}, 9, 5, 3);
    body.relief = strands;
    body.dye = [](const Vector& at, Stuff& stuff) {
        // Sun has bleached his back, and snow and mud have darkened his feet.
        const float high = rise(120, 290, at.y);
        stuff.colour = stuff.colour * (between(0.5f, 1.25f, high) * (1 + 0.3f * clumpAt(at)));
    };
}

void face(Sculpture& sculpture, const Place& place) {
    Body& skin = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0x7a5c48)});
    const Chisel chisel = Chisel(skin).add(8);
    chisel.ball({0, 232, 150}, {26, 30, 22});
    chisel.lock({{0, 226, 166}, {0, 176, 192}, {2, 118, 190}, {10, 72, 206}, {20, 76, 234}, {24, 94, 240}}, 21, 7, 9);
    for (const float side : kSides) chisel.ball({side * 50, 250, 104}, {7, 25, 17}, {.aside = side * 24});
    skin.relief = [](const Vector& at) { return at.y < 225 ? 0.9f * std::sin(0.62f * at.y - 0.3f * at.z) : 0.0f; };
    Body& tusks = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(kIvory)});
    for (const float side : kSides)
        Chisel(tusks).add(2).lock({{side * 22, 214, 160},
                                   {side * 44, 158, 200},
                                   {side * 54, 124, 250},
                                   {side * 42, 136, 296},
                                   {side * 18, 178, 312}},
                                  10.5f, 2.2f, 10);
    tusks.dye = [](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour * (0.86f + 0.1f * std::sin(0.4f * at.y + 0.5f * at.z)) *
                       between(0.6f, 1, rise(160, 200, at.z));
    };
    Body& eyes = sculpture.add(place, {.kind = Stuff::Kind::Glowing, .colour = {3.4f, 1.2f, 0.2f}});
    for (const float side : kSides) Chisel(eyes).ball({side * 33, 250, 154}, 4);
    Body& toes = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(kIvory)});
    for (const Leg& leg : kLegs) {
        for (const float x : {-11.0f, 0.0f, 11.0f})
            Chisel(toes).ball(leg.foot + Vector{x, -12, 18 - 0.05f * x * x}, {5.5f, 6, 5});
    }
}

void covering(Sculpture& sculpture, const Place& place, const Ink& cloth) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    const Chisel chisel(body);
    chisel.hollow(4).ball({0, 172, -12}, {84, 96, 96});
    chisel.keep(4).slab({0, 220, -14}, {110, 80, 62}, 10);
    body.relief = [](const Vector& at) { return rise(260, 150, at.y) * 3 * std::sin(0.11f * at.z); };
    body.dye = [](const Vector& at, Stuff& stuff) {
        const float hem = std::max(bell(at.y, 150, 7), bell(std::abs(at.z + 14), 55, 6));
        if (hem > 0.4f) stuff = {.kind = Stuff::Kind::Metal, .colour = colour(0xdca53f)};
    };
}

}  // namespace

void mammoth(Sculpture& sculpture, const Place& ground, const Ink* cloth) {
    trunk(sculpture, ground);
    face(sculpture, ground);
    if (cloth != nullptr) covering(sculpture, ground, *cloth);
}

}  // namespace sculpture
