#include "sandbox/painter/sculpture/Horse.h"

#include <array>

namespace sculpture {

namespace {

struct Leg {
    Vector top;
    Vector knee;
    Vector ankle;
    /// How far the hoof is bent back.
    float bend = 0;
};
struct Motion {
    /// How much the back is raised and the chest lifted.
    float raised;
    float nod;
    /// Of the neck.
    float neck;
    /// Front left and right, hind left and right.
    std::array<Leg, 4> legs;
};
/// In the order of the gaits; in the numbers of the body.
constexpr std::array kMotions{
    Motion{0,
           0,
           0,
           {{{{-13, 92, 42}, {-12.5f, 54, 46}, {-12.5f, 13, 45}},
             {{13, 92, 42}, {12.5f, 54, 42}, {12.5f, 13, 40}},
             {{-14, 96, -44}, {-14, 52, -56}, {-14, 13, -50}},
             {{14, 96, -44}, {14, 52, -62}, {14, 13, -58}}}}},
    Motion{1,
           -1,
           -2,
           {{{{-13, 92, 42}, {-12.5f, 62, 62}, {-12.5f, 24, 56}, 40},
             {{13, 92, 42}, {12.5f, 53, 36}, {12.5f, 13, 26}},
             {{-14, 96, -44}, {-14, 52, -50}, {-14, 13, -36}},
             {{14, 96, -44}, {14, 52, -70}, {14, 15, -76}, 20}}}},
    Motion{14,
           -7,
           6,
           {{{{-13, 92, 44}, {-12.5f, 74, 78}, {-12.5f, 42, 66}, 70},
             {{13, 92, 44}, {12.5f, 66, 82}, {12.5f, 40, 104}, 20},
             {{-14, 96, -46}, {-14, 52, -74}, {-14, 16, -96}, 50},
             {{14, 96, -46}, {14, 54, -64}, {14, 16, -78}, 40}}}},
    Motion{6,
           -34,
           12,
           {{{{-13, 92, 44}, {-12.5f, 76, 80}, {-12.5f, 44, 72}, 70},
             {{13, 92, 44}, {12.5f, 64, 78}, {12.5f, 34, 62}, 80},
             {{-14, 96, -44}, {-14, 60, -72}, {-14, 22, -92}},
             {{14, 96, -44}, {14, 62, -64}, {14, 24, -82}}}}},
};

Place bodyOf(const Place& ground, Horse::Gait gait) {
    const Motion& motion = kMotions[static_cast<size_t>(gait)];
    // It turns about its hind legs.
    constexpr Vector kHaunch{0, 60, -50};
    return ground.at(kHaunch + Vector{0, motion.raised, 0}, {.nod = motion.nod}).at(-kHaunch);
}

void legs(const Chisel& chisel, const Motion& motion) {
    for (size_t i = 0; i < motion.legs.size(); ++i) {
        const Leg& leg = motion.legs[i];
        const bool isHind = i >= 2;
        const Vector thigh = leg.top.towards(leg.knee, 0.55f) + Vector{0, 0, isHind ? 9.0f : 1.0f};
        chisel.add(7).limb(leg.top, thigh, isHind ? 18.0f : 12.5f, isHind ? 9.5f : 7.5f);
        chisel.add(3)
            .limb(thigh, leg.knee, isHind ? 9.0f : 7.2f, 4.9f)
            .limb(leg.knee, leg.ankle, 4.4f, 3.1f)
            .ball(leg.ankle, {3.9f, 4.2f, 4.2f});
    }
}

/// Where a hoof begins and which way it points.
Place hoofOf(const Leg& leg) {
    return Place(leg.ankle).at({}, {.nod = leg.bend});
}

void head(const Chisel& chisel) {
    chisel.add(7).limb({0, 126, 52}, {0, 168, 80}, 20, 12);
    chisel.add(5).limb({0, 172, 84}, {0, 149, 113}, 10, 6.2f).ball({0, 163, 87}, {7.6f, 11, 9.5f});
    chisel.add(3).ball({0, 146.5f, 115}, {6, 6.2f, 6.6f});
    for (const float side : {-1.0f, 1.0f}) {
        chisel.add(1.5f).limb({side * 4.6f, 179, 80}, {side * 5.6f, 191, 78}, 2.8f, 0.6f);
        chisel.add(1.5f).ball({side * 6.6f, 170.5f, 93}, {2.4f, 2, 3.4f});
        chisel.carve(0.8f).ball({side * 4.6f, 148, 119.5f}, {1.4f, 1.6f, 1.6f});
    }
    chisel.carve(0.6f).limb({-6, 143.5f, 116}, {6, 143.5f, 116}, 0.7f, 0.7f);
}

void trunk(Sculpture& sculpture, const Place& place, const Ink& coat, const Motion& motion) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(coat.middle)});
    const Chisel chisel(body);
    chisel.ball({0, 106, 0}, {23, 25, 50});
    chisel.add(12).ball({0, 108, 40}, {21, 27, 22}).ball({0, 112, -44}, {24, 26, 27});
    legs(chisel, motion);
    head(chisel.at({0, 126, 52}, {.nod = motion.neck}).at({0, -126, -52}));
    body.dye = [dark = colour(coat.dark)](const Vector& at, Stuff& stuff) {
        // Dark legs and muzzle, and a paler belly.
        const float low = rise(58, 30, at.y);
        const float muzzle = at.z > 80 ? rise(156, 146, at.y) : 0;
        stuff.colour = stuff.colour.towards(dark, 0.8f * std::max(low, muzzle));
    };
    Body& eyes = sculpture.add(place, {.kind = Stuff::Kind::Eye, .colour = colour(0x1c0e08)});
    for (const float side : {-1.0f, 1.0f})
        Chisel(eyes).at({0, 126, 52}, {.nod = motion.neck}).at({0, -126, -52}).ball({side * 7.4f, 170, 93.5f}, 2.1f);
    Body& hooves = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0x2a2018)});
    for (const Leg& leg : motion.legs)
        Chisel(hooves, place.around(hoofOf(leg))).limb({0, -3.5f, 0.5f}, {0, -9, 4}, 4.3f, 5.4f);
}

void mane(Sculpture& sculpture, const Place& place, const Ink& coat, const Motion& motion) {
    const bool blows = motion.raised > 4;
    Body& body = sculpture.add(
        place, {.kind = Stuff::Kind::Hair, .colour = colour(coat.dark) * 0.5f, .grain = {0, 1, blows ? 1.0f : 0.3f}});
    const Chisel chisel = Chisel(body).at({0, 126, 52}, {.nod = motion.neck}).at({0, -126, -52}).add(3);
    constexpr int kLocks = 6;
    for (int i = 0; i < kLocks; ++i) {
        const float share = static_cast<float>(i) / (kLocks - 1);
        const Vector root = Vector{0, 184, 76}.towards({0, 144, 38}, share);
        const float back = blows ? 22.0f : 7.0f;
        chisel.lock({root, root + Vector{-7, blows ? 3.0f : -4.0f, -0.5f * back},
                     root + Vector{-11, blows ? -2.0f : -20.0f, -back}},
                    5.5f, 1.2f, 3);
    }
    chisel.lock({{0, 186, 80}, {1, 184, 90}, {2, 174, 97}}, 3.6f, 0.8f, 3);
    const float out = blows ? 34.0f : 10.0f;
    Chisel(body)
        .add(4)
        .lock({{0, 126, -68},
               {2, 122, -78 - 0.5f * out},
               {5, blows ? 104.0f : 84.0f, -84 - out},
               {3, blows ? 84.0f : 42.0f, -82 - 1.5f * out}},
              5, 2, 5)
        .lock({{0, 124, -68},
               {-3, 116, -78 - 0.3f * out},
               {-6, blows ? 92.0f : 76.0f, -82 - 0.7f * out},
               {-4, blows ? 70.0f : 36.0f, -80 - out}},
              5, 1.6f, 5);
    body.relief = [](const Vector& at) { return 0.35f * std::sin(1.7f * at.x + 0.5f * at.y + 0.9f * at.z); };
}

/// With a golden hem; the wind takes it back.
void covering(Sculpture& sculpture, const Place& place, const Ink& cloth) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    const Chisel chisel(body);
    chisel.hollow(1.6f).ball({0, 100, -32}, {36, 39, 56});
    chisel.keep(2).slab({0, 118, -34}, {40, 38, 42}, 4);
    body.relief = [](const Vector& at) {
        return rise(120, 88, at.y) * 1.5f * std::sin(0.3f * at.z + 0.4f * std::sin(0.1f * at.y));
    };
    body.dye = [](const Vector& at, Stuff& stuff) {
        const float hem = std::max(bell(at.y, 84, 2.4f), bell(at.z, 4, 2.2f));
        if (hem > 0.4f) stuff = {.kind = Stuff::Kind::Metal, .colour = colour(0xdca53f)};
    };
}

void harness(Sculpture& sculpture, const Place& place, const Motion& motion) {
    Body& saddle = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0x5a341c)});
    Chisel(saddle)
        .ball({0, 131, -4}, {15, 6, 20})
        .add(4)
        .limb({-7, 138, 14}, {7, 138, 14}, 4, 4)
        .limb({-11, 139, -22}, {11, 139, -22}, 4.4f, 4.4f);
    Body& bridle = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0x3a1c10)});
    const Chisel chisel = Chisel(bridle).at({0, 126, 52}, {.nod = motion.neck}).at({0, -126, -52});
    chisel.ring({0, 155, 105}, {7.6f, 1.5f, 8}, 0.9f, {.nod = 46});
    for (const float side : {-1.0f, 1.0f}) {
        chisel.limb({side * 7.6f, 155, 104}, {side * 8.2f, 177, 82}, 0.9f, 0.9f);
        chisel.limb({side * 7.8f, 152, 106}, {side * 9, 142, 22}, 0.8f, 0.8f);
    }
    chisel.ring({0, 118, 44}, {24, 2.2f, 25}, 1.2f, {.nod = 62});
}

}  // namespace

Place saddleOf(const Place& ground, Horse::Gait gait) {
    return bodyOf(ground, gait).at({0, 134, -4}, {.nod = -0.6f * kMotions[static_cast<size_t>(gait)].nod});
}

void horse(Sculpture& sculpture, const Place& ground, const Horse& horse) {
    const Motion& motion = kMotions[static_cast<size_t>(horse.gait)];
    const Place place = bodyOf(ground, horse.gait);
    trunk(sculpture, place, *horse.coat, motion);
    mane(sculpture, place, *horse.coat, motion);
    if (horse.cloth == nullptr) return;
    covering(sculpture, place, *horse.cloth);
    harness(sculpture, place, motion);
}

}  // namespace sculpture
