#include "sandbox/painter/sculpture/Mammoth.h"

#include <array>
#include <numbers>

#include "sandbox/painter/sculpture/Fur.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

constexpr uint32_t kHide = 0x6c5244;
constexpr uint32_t kIvory = 0xe9dab8;

void clump(Sculpture& sculpture, const Place& place, const Ink& ink, const Lock& hairs) {
    constexpr float kCoarse = 5;
    coarseLock(sculpture, place, ink, hairs, kCoarse);
}

/// From the body to the foot.
struct Leg {
    Vector top;
    Vector knee;
    Vector foot;
};
constexpr std::array kLegs{
    Leg{{-36, 130, 66}, {-38, 86, 84}, {-38, 48, 80}}, Leg{{36, 130, 60}, {36, 78, 58}, {36, 26, 52}},
    Leg{{-34, 130, -66}, {-36, 84, -62}, {-36, 26, -50}}, Leg{{36, 130, -70}, {36, 82, -80}, {36, 28, -92}}};

/// Clumps of fur that hang around his body in a row, from one height to another: 1 is his back, and -1 his belly.
struct Row {
    float root;
    float tip;
    int clumps;
    Ink ink;
};
/// Sun has bleached his back, and mud has darkened what hangs low.
constexpr std::array kRows{
    Row{-0.25f, -1.5f, 17, {0x80593a, 0x4c3120, 0x1a0f09}}, Row{0.15f, -0.85f, 18, {0x977048, 0x5b3c26, 0x22140c}},
    Row{0.52f, -0.25f, 18, {0xae865a, 0x6c4a30, 0x2a1a10}}, Row{0.82f, 0.24f, 16, {0xc29a6a, 0x7c5638, 0x322014}},
    Row{0.985f, 0.62f, 12, {0xd2ac7a, 0x8a6242, 0x3a2618}}};

/// Where his coat is, on the side that this way from his middle leads to.
Vector onCoat(float way, float high) {
    constexpr Vector kSize{68, 80, 108};
    const float wide = std::sqrt(1 - std::pow(std::max(high, 0.0f), 2.0f));
    const float z = kSize.z * wide * std::cos(way);
    // His shoulders are higher than his haunches.
    return {kSize.x * wide * std::sin(way), 168 + kSize.y * high + 0.22f * z * std::max(high, 0.0f), z - 8};
}

/// Strands of his short coat, from -1 between them to 1.
float hairs(const Vector& at) {
    return 0.6f * std::sin(0.42f * at.x + 0.36f * at.z + 0.03f * at.y) + 0.4f * std::sin(0.7f * at.x - 0.6f * at.z);
}

Body& fur(Sculpture& sculpture, const Place& place, uint32_t color) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(color)});
    body.relief = [](const Vector& at) { return 0.6f * hairs(at); };
    body.dye = [](const Vector& at, Stuff& stuff) { stuff.colour = stuff.colour * (1 + 0.2f * hairs(at)); };
    return body;
}

void hang(Sculpture& sculpture, const Place& place, const Row& row) {
    for (int i = 0; i < row.clumps; ++i) {
        const auto number = static_cast<float>(i);
        const float way = 2 * std::numbers::pi_v<float> * (number + 3 * row.root) / static_cast<float>(row.clumps);
        const float longer = 0.2f * std::sin(2.4f * number + 5 * row.root);
        const float tip = row.tip - 0.1f - longer;
        const Vector front{std::sin(way), 0.3f, 0.7f * std::cos(way)};
        // Nobody sees what hangs behind him.
        if (place.way(front).z < -0.15f) continue;
        const auto over = [&](float high, float more) {
            const Vector at = onCoat(way, high);
            return Vector{at.x * more, at.y, at.z * more};
        };
        clump(sculpture, place, row.ink,
              {.through = {over(row.root, 0.94f), over(between(row.root, tip, 0.45f), 1.06f),
                           over(tip, 1.09f) + Vector{0, 0, -12 + 40 * longer}},
               .width = 21,
               .thick = 7,
               .root = 0.9f,
               .taper = 1.4f,
               .rough = 0.5f,
               .front = front});
    }
}

/// Long fur hangs around a leg, almost to the ground.
void shag(Sculpture& sculpture, const Place& place, const Leg& leg) {
    constexpr int kClumps = 9;
    for (int i = 0; i < kClumps; ++i) {
        const float way = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kClumps;
        const Vector out{std::sin(way), 0, std::cos(way)};
        if (place.way(out).z < -0.1f) continue;
        const float longer = i % 2 == 0 ? 0.0f : 9.0f;
        clump(sculpture, place, kRows[i % 2].ink,
              {.through = {leg.top + out * 12 + Vector{0, 18, 0}, leg.knee.towards(leg.foot, 0.5f) + out * 32,
                           leg.foot + out * 34 + Vector{0, -longer, 0}},
               .width = 13,
               .thick = 5,
               .root = 0.8f,
               .taper = 2,
               .rough = 0.5f,
               .front = out});
    }
}

void trunk(Sculpture& sculpture, const Place& place) {
    Chisel(fur(sculpture, place, 0x5e3e28)).ball({0, 166, -8}, {60, 76, 98}).add(16).ball({0, 200, 40}, {46, 46, 50});
    const Chisel column = Chisel(fur(sculpture, place, 0x432c1e)).add(6);
    Body& nails = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0x84725a)});
    for (const Leg& leg : kLegs) {
        column.limb(leg.top, leg.knee, 20, 28).limb(leg.knee, leg.foot, 28, 28);
        column.cone(leg.foot + Vector{0, -14, 2}, {35, 13, 37}, 0.84f, 6);
        for (const float way : {-66.0f, -33.0f, 0.0f, 33.0f, 66.0f})
            Chisel(nails).at(leg.foot + Vector{0, -21, 2}, {.aside = way}).ball({0, 0, 32.5f}, {9, 7, 3.6f});
    }
    for (const Leg& leg : kLegs) shag(sculpture, place, leg);
    for (const Row& row : kRows) hang(sculpture, place, row);
    clump(sculpture, place, kRows[2].ink,
          {.through = {{0, 200, -108}, {4, 170, -134}, {10, 96, -128}}, .width = 9, .thick = 7, .front = {-1, 0, 0}});
}

/// Looks along its front, from the middle of the skull.
void skull(Sculpture& sculpture, const Place& place) {
    Chisel(fur(sculpture, place, 0x5e3e28)).ball({0, 0, 6}, {43, 48, 41}).add(12).ball({0, 42, 0}, {29, 27, 29});
    const auto falls = [&](const Vector& root, const Vector& over, const Vector& tip, const Vector& front) {
        clump(sculpture, place, kRows[3].ink,
              {.through = {root, over, tip}, .width = 14, .thick = 6, .root = 0.8f, .rough = 0.5f, .front = front});
    };
    for (const float side : kBothSides) {
        const Vector out{side, 0.2f, 0.3f};
        falls({side * 30, 44, -14}, {side * 48, 6, -18}, {side * 54, -50, -16}, out);
        falls({side * 34, 34, 2}, {side * 49, -6, 0}, {side * 52, -72, 2}, out);
        falls({side * 36, 4, 18}, {side * 44, -30, 20}, {side * 42, -84, 22}, out);
    }
    // A shock of hair falls over his brow.
    for (const float x : {-26.0f, -14.0f, 14.0f, 26.0f, 0.0f})
        falls({0.5f * x, 70, -6}, {1.1f * x, 56 - 0.3f * std::abs(x), 34}, {1.3f * x, 14 + 0.3f * std::abs(x), 54},
              {0.02f * x, 0.5f, 1});
}

void eyes(Sculpture& sculpture, const Place& place) {
    static constexpr Vector kEye{29, 1, 43};
    static constexpr float kRadius = 7.5f;
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Eye, .colour = colour(0x140a06)});
    for (const float side : kBothSides) Chisel(body).ball(kEye * Vector{side, 1, 1}, kRadius);
    // They glow with fury.
    body.dye = [](const Vector& at, Stuff& stuff) {
        const Vector off = (Vector{std::abs(at.x), at.y, at.z} - kEye) * (1 / kRadius);
        const float aside = (off - Vector{0.5f, -0.1f, 0.86f}).length();
        if (aside > 0.3f && aside < 0.75f) stuff = {.kind = Stuff::Kind::Glowing, .colour = {2.6f, 0.7f, 0.08f}};
        if ((off - Vector{0.5f, 0.3f, 0.8f}).length() < 0.22f) stuff.colour = {3, 3, 3};
    };
}

void face(Sculpture& sculpture, const Place& place) {
    Body& skin = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(kHide)});
    const Chisel chisel = Chisel(skin).add(8);
    chisel.ball({0, -8, 34}, {27, 32, 22});
    chisel.strap(roundSections(
        {{0, -8, 46}, {0, -52, 70}, {2, -98, 76}, {8, -130, 98}, {14, -122, 126}, {16, -96, 134}}, 24, 7));
    // His brows are drawn together.
    for (const float side : kBothSides) chisel.add(3).limb({side * 10, -5, 57}, {side * 38, 9, 45}, 8.5f, 3);
    skin.relief = [](const Vector& at) {
        const float along = at.y - 0.4f * at.z;
        return rise(-30, -50, at.y) * (0.5f * std::sin(0.7f * along) + 0.25f * std::sin(1.6f * along + 0.1f * at.x));
    };
    eyes(sculpture, place);
}

void tusks(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(kIvory)});
    for (const float side : kBothSides)
        Chisel(body).strap(roundSections({{side * 24, -24, 44},
                                          {side * 46, -72, 74},
                                          {side * 58, -94, 112},
                                          {side * 48, -74, 144},
                                          {side * 26, -36, 156}},
                                         15, 2));
    body.dye = [](const Vector& at, Stuff& stuff) {
        const float ring = 0.06f * std::sin(0.5f * at.z - 0.3f * at.y) + 0.05f * std::sin(1.3f * at.z + 0.4f * at.y);
        stuff.colour =
            stuff.colour * (0.92f + ring) * Vector{1, 0.95f, 0.86f}.towards({0.5f, 0.38f, 0.28f}, rise(84, 44, at.z));
    };
}

void covering(Sculpture& sculpture, const Place& place, const Ink& cloth) {
    Body& body = sculpture.add(place, clothOf(cloth));
    const Chisel chisel(body);
    chisel.hollow(4).ball({0, 160, -12}, {94, 118, 136});
    chisel.keep(4).slab({0, 220, -14}, {110, 80, 62}, 10);
    const auto fold = [](const Vector& at) { return rise(250, 160, at.y) * std::sin(0.2f * at.z); };
    body.relief = [fold](const Vector& at) { return 3 * fold(at); };
    body.dye = [fold, gold = metalOf(ink::kGold)](const Vector& at, Stuff& stuff) {
        const float inside = std::min(at.y - 142, 60 - std::abs(at.z + 14));
        if (inside < 11 || (inside > 14 && inside < 16)) stuff = gold;
        stuff.colour = stuff.colour * (1 + 0.25f * fold(at));
    };
}

}  // namespace

void mammoth(Sculpture& sculpture, const Place& ground, const Ink* cloth) {
    trunk(sculpture, ground);
    // He lowers his head in fury.
    const Place head = ground.at({0, 216, 108}, {.nod = 16});
    skull(sculpture, head);
    face(sculpture, head);
    tusks(sculpture, head);
    if (cloth != nullptr) covering(sculpture, ground, *cloth);
}

}  // namespace sculpture
