#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/carving/Carving.h"

using namespace carving;
using sculpture::between;
using sculpture::colour;
using sculpture::rise;
using sculpture::Turn;

namespace emblem {

namespace {

void leaves(Sculpture& things, const Place& place) {
    Body& green = things.add(place, leather(0x2f8a3a));
    for (const float side : {-1.0f, 1.0f}) {
        for (int i = 0; i < 6; ++i) {
            const float turn = (200 - 24 * static_cast<float>(i)) * kCircle / 360;
            const float degrees = 200 - 24 * static_cast<float>(i);
            const Vector at{side * 9.4f * std::sin(turn), 9.6f * std::cos(turn), 0};
            Chisel(green).ball(at, {1.3f, 2.7f, 0.9f}, {side * 20, 0, side * (degrees - 62)});
        }
    }
}

void putStar(Sculpture& things, const Stuff& metal) {
    Body& body = things.add(Place().at({0, -0.6f, 0}, {-10, 0, 0}), metal);
    // Each ray has an edge; its two sides fall away from it.
    body.relief = [](const Vector& at) {
        const float turn = std::remainder(std::atan2(at.x, at.y), kCircle / 5);
        const float far = std::hypot(at.x, at.y);
        return -0.32f * far * std::cos(turn) - 0.86f * far * std::abs(std::sin(turn));
    };
    Chisel(body).plate({}, starOutline(5, 11.4f, 5), 1.3f, 0.5f);
}

}  // namespace

void star(Brush& brush) {
    show(brush, [](Sculpture& things) { putStar(things, metal(0xf2ad35)); });
}
void silverStar(Brush& brush) {
    show(brush, [](Sculpture& things) { putStar(things, metal(0xb4bfcd)); });
}

void experience(Brush& brush) {
    show(brush, [](Sculpture& things) {
        leaves(things, Place());
        Body& arrow = things.add(Place().at({0, 0.6f, 1}, {-10, 0, 0}), metal(kGold));
        Chisel(arrow).plate({},
                            {{0, 8}, {6.4f, 0.8f}, {2.9f, 0.8f}, {2.9f, -7}, {-2.9f, -7}, {-2.9f, 0.8f}, {-6.4f, 0.8f}},
                            1.2f, 0.6f);
    });
}

void calendar(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -0.6f, 0}, {-18, 10, 0});
        Body& sheet = things.add(place, cloth(0xf2e6c8));
        sheet.dye = [](const Vector& at, Stuff& stuff) {
            const bool isLine =
                std::abs(std::remainder(at.x, 3.9f)) > 1.8f || std::abs(std::remainder(at.y + 1.2f, 3.4f)) > 1.56f;
            if (at.y < 4.6f && isLine) stuff.colour = stuff.colour * 0.5f;
        };
        Chisel(sheet).slab({}, {9.6f, 10, 1.2f}, 0.5f);
        Body& head = things.add(place, leather(kBlue));
        Chisel(head).slab({0, 7.4f, 0.2f}, {9.9f, 2.8f, 1.5f}, 0.5f);
        Body& rings = things.add(place, metal(kSteel));
        for (const float x : {-5.0f, 5.0f}) Chisel(rings).ring({x, 9.6f, 0}, {2.2f, 0.6f, 2.4f}, 0.55f, {0, 0, 90});
        Body& sign = things.add(place, metal(kGold));
        Chisel(sign).plate({0, -2.6f, 1.6f}, starOutline(5, 5.4f, 2.4f), 0.6f, 0.2f);
    });
}

void handshake(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place;
        Body& blue = things.add(place, cloth(kBlue));
        Chisel(blue).limb({-11.4f, 3.4f, 0}, {-5.4f, 0.6f, 0}, 3.7f, 3.3f);
        Body& red = things.add(place, cloth(kRed));
        Chisel(red).limb({11.4f, 3.4f, 0}, {5.4f, 0.6f, 0.4f}, 3.7f, 3.3f);
        Body& cuffs = things.add(place, metal(kGold));
        for (const float side : {-1.0f, 1.0f})
            Chisel(cuffs).ring({side * 5.2f, 0.5f, 0.2f}, {3.5f, 0.9f, 3.3f}, 0.6f, {0, 0, side * 66});
        Body& his = things.add(place, {Stuff::Kind::Skin, colour(0xd9a07a)});
        Chisel(his).ball({-1.6f, -0.8f, 0}, {4.4f, 3.1f, 2}, {0, 0, 14});
        Chisel(his).add(0.6f).lock({{-3.4f, 1.6f, 1.4f}, {-0.4f, 3, 2.2f}, {2.4f, 2.2f, 2.4f}}, 1.1f, 0.95f, 4);
        Body& hers = things.add(place, {Stuff::Kind::Skin, colour(0xb8764e)});
        Chisel(hers).ball({2, -0.8f, 1}, {4, 3, 1.8f}, {0, 0, -14});
        for (int i = 0; i < 4; ++i) {
            const auto step = static_cast<float>(i);
            Chisel(hers).add(0.35f).lock({{1.6f, 1.2f - 1.5f * step, 2.2f},
                                          {-1.8f, 0.4f - 1.4f * step, 2.8f},
                                          {-4.2f + 0.3f * step, -0.6f - 1.25f * step, 1.8f}},
                                         0.95f, 0.8f, 4);
        }
    });
}

void gear(Brush& brush) {
    show(brush, [](Sculpture& things) {
        Body& steel = things.add(Place().at({}, {-20, 10, 0}), metal(kSteel));
        Chisel(steel).cone({}, {8.4f, 1.7f, 8.4f}, 1, 0.4f, {0, 90, 0});
        for (int i = 0; i < 4; ++i) Chisel(steel).add(0.3f).slab({}, {1.8f, 11, 1.7f}, 0.5f, {0, 0, 45.0f * i});
        Chisel(steel).carve(0.2f).cone({}, {3.6f, 4, 3.6f}, 1, 0, {0, 90, 0});
        Chisel(steel).carve(0.2f).ring({0, 0, 2}, {5.9f, 0.8f, 5.9f}, 0.8f, {0, 90, 0});
    });
}

void lock(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -2.6f, 0}, {-20, 8, 0});
        Body& bow = things.add(place, metal(kSteel));
        Chisel(bow).ring({0, 4.6f, 0}, {4.6f, 1.2f, 5.2f}, 1.2f, {0, 90, 0});
        Body& body = things.add(place, metal(kGold));
        Chisel(body).slab({0, -2.4f, 0}, {7.6f, 6, 2.7f}, 1.2f);
        Chisel(body).carve(0.1f).ball({0, -1.2f, 2.7f}, {1.4f, 1.4f, 1.6f});
        Chisel(body).carve(0.1f).slab({0, -3.6f, 2.7f}, {0.6f, 2, 1.4f}, 0.2f);
    });
}

void magnifier(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({-2, 2, 0}, {-10, 6, 0});
        Body& rim = things.add(place, metal(kGold));
        Chisel(rim).ring({}, {7.6f, 1.1f, 7.6f}, 1.1f, {0, 90, 0});
        Body& lens = things.add(place, glass(0x9cc8de));
        Chisel(lens).ball({}, {7.2f, 7.2f, 1.2f});
        Body& haft = things.add(place, leather(kWood));
        Chisel(haft).limb({6.2f, -6.2f, 0}, {12, -12, 0}, 1.2f, 1.7f);
    });
}

void homePin(Brush& brush) {
    shadow(brush, 96, 18);
    show(brush, [](Sculpture& things) {
        Body& body = things.add(Place(), glass(0xb0231d));
        Chisel(body).add(1).limb({0, -11, 0}, {0, 3, 0}, 0.5f, 8.4f);
        Body& house = things.add(Place().at({0, 2.6f, 7.6f}), cloth(0xf6eede));
        Chisel(house).plate({},
                            {{0, 5}, {5.2f, 0.4f}, {3.7f, 0.4f}, {3.7f, -4}, {-3.7f, -4}, {-3.7f, 0.4f}, {-5.2f, 0.4f}},
                            0.7f, 0.2f);
        Chisel(house).carve().slab({0, -2.6f, 0.6f}, {1, 1.7f, 1}, 0.1f);
    });
}

void skull(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, 0.6f, 0}, {-14, 4, 0});
        Body& bone = things.add(place, leather(0xe4d8bd));
        const Chisel cut(bone);
        cut.ball({0, 2, -1}, {8.4f, 8, 8.6f});
        cut.add(2).slab({0, -4.6f, 2.6f}, {4.4f, 4, 3.6f}, 1.8f);
        for (const float side : {-1.0f, 1.0f}) {
            cut.add(1.2f).ball({side * 5.6f, -2.2f, 4}, {2, 1.5f, 2.2f});
            cut.carve(0.8f).ball({side * 3.5f, 0.2f, 7}, {2.5f, 2.6f, 3.4f}, {0, 0, side * 12});
        }
        cut.carve(0.5f).plate({0, -3.3f, 6.4f}, {{-1.3f, -1.2f}, {1.3f, -1.2f}, {0, 1.6f}}, 2, 0.3f);
        for (const float x : {-2.7f, -0.9f, 0.9f, 2.7f}) cut.carve(0.2f).slab({x, -7.6f, 6}, {0.22f, 1.6f, 2}, 0.1f);
        Body& dark = things.add(place, cloth(0x140c0a));
        Chisel(dark).ball({0, 0, 0.4f}, {6, 5, 5.4f});
    });
}

}  // namespace emblem
