#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/carving/Carving.h"
#include "sandbox/painter/carving/Jewels.h"

using namespace carving;
using sculpture::between;
using sculpture::colour;
using sculpture::rise;
using sculpture::Turn;

namespace emblem {

namespace {

void bar(Sculpture& things, const Place& place) {
    Body& body = things.add(place, metal(kSteel));
    Chisel(body).plate({}, {{-3.3f, -2.1f}, {3.3f, -2.1f}, {2.3f, 2.1f}, {-2.3f, 2.1f}}, 6.2f, 0.3f);
    Chisel(body).carve(0.2f).slab({0, 2.2f, 0}, {1.4f, 0.4f, 4.2f}, 0.2f);
}

void putCrown(Sculpture& things, const Stuff& gold) {
    const Place place = Place().at({0, -2.6f, 0}, {0, 16, 0});
    constexpr float kAcross = 7.4f;
    Body& body = things.add(place, gold);
    // Its points, cut out of a band that widens upwards.
    const auto gap = [](int i) { return Turn{22.5f + 45 * static_cast<float>(i), 0, 0}; };
    Chisel(body).hollow(0.7f).cone({0, 2.2f, 0}, {kAcross - 0.6f, 6, kAcross - 0.6f}, 1.24f, 0);
    Chisel(body).carve().slab({0, 9.4f, 0}, {12, 1.4f, 12}, 0).slab({0, -5, 0}, {12, 2, 12}, 0);
    for (int i = 0; i < 4; ++i)
        Chisel(body).carve().plate({0, 9, 0}, {{-3.3f, 2}, {0, -7.2f}, {3.3f, 2}}, 12, 0, gap(i));
    Chisel(body).ring({0, -2.4f, 0}, {kAcross - 0.2f, 0.8f, kAcross - 0.2f}, 0.7f);
    Chisel(body).ring({0, 0.2f, 0}, {kAcross + 0.1f, 0.4f, kAcross + 0.1f}, 0.5f);
    Body& rubies = things.add(place, glass(0xc2231f));
    Body& sapphires = things.add(place, glass(0x2458c8));
    for (int i = 0; i < 8; ++i) {
        const float turn = kCircle * static_cast<float>(i) / 8;
        const auto at = [turn](float far, float y) { return Vector{far * std::sin(turn), y, far * std::cos(turn)}; };
        Chisel(body).ball(at(kAcross + 1.3f, 8), 0.95f);
        Chisel(i % 2 == 0 ? rubies : sapphires).ball(at(kAcross + 0.4f, -1.1f), 1.0f);
    }
    Body& velvet = things.add(place, cloth(0x7c1822));
    Chisel(velvet).ball({0, -1, 0}, {kAcross - 0.6f, 5.4f, kAcross - 0.6f});
    Chisel(velvet).keep().slab({0, 2.4f, 0}, {8, 5, 8}, 0.1f);
}

void page(Sculpture& things, const Place& place, float halfWidth, float halfHeight, Body::Dye dye = {}) {
    Body& body = things.add(place, cloth(kPaper));
    body.dye = std::move(dye);
    Chisel(body).slab({}, {halfWidth, halfHeight, 0.25f}, 0.12f);
}

/// Written lines, from a height down.
Body::Dye lines(float half, float top, float bottom) {
    return [=](const Vector& at, Stuff& stuff) {
        if (at.y > top || at.y < bottom || std::abs(at.x) > half) return;
        const float line = (at.y - bottom) / 1.7f;
        if (line - std::floor(line) < 0.36f) stuff.colour = stuff.colour * 0.3f;
    };
}

void wax(Sculpture& things, const Place& place, float size) {
    Body& seal = things.add(place, glass(0xa81f1a));
    Chisel(seal).ball({}, {size, size, 0.45f * size});
    Chisel(seal).carve(0.2f).ball({0, 0, 0.75f * size}, {0.62f * size, 0.62f * size, 0.45f * size});
}

/// The crown's promise, between rods, with a seal.
void putCharter(Sculpture& things, const Stuff& rods, const Stuff& seal) {
    const Place place = Place().at({}, {-16, 0, -5});
    page(things, place, 7.6f, 9, lines(5, -0.5f, -5));
    Body& ends = things.add(place, rods);
    for (const float y : {9.2f, -9.2f}) {
        Chisel(ends).limb({-8, y, 0.6f}, {8, y, 0.6f}, 1.5f, 1.5f);
        for (const float x : {-9.4f, 9.4f}) Chisel(ends).ball({x, y, 0.6f}, 1.3f);
    }
    Body& wax = things.add(place, seal);
    Chisel(wax).plate({4.6f, -4.8f, 1}, starOutline(12, 3.3f, 2.8f), 0.5f, 0.2f);
}

}  // namespace

void coin(Brush& brush) {
    show(brush, [](Sculpture& things) {
        putCoin(things, Place().at({2.2f, -1.8f, -3}, {-24, -8, 0}), 8.4f);
        putCoin(things, Place().at({-1.4f, 1.0f, 1.5f}, {-16, -12, -8}), 8.9f);
    });
}

void grain(Brush& brush) {
    show(brush, [](Sculpture& things) {
        for (const float lean : {-36.0f, 36.0f, -18.0f, 18.0f, 0.0f})
            putEar(things, Place().at({0, -8, 2.4f - std::abs(lean) * 0.07f}, {0, 0, lean}).at({0, 8.2f, 0}), 1);
        Body& tie = things.add(Place().at({0, -6.4f, 1}), cloth(kRed));
        Chisel(tie).ring({}, {2.5f, 1.1f, 2.2f}, 0.7f);
    });
}

void ingot(Brush& brush) {
    shadow(brush, 80, 42);
    show(brush, [](Sculpture& things) {
        const Place stand = Place().at({0, -1, 0}, {0, 28, 0});
        bar(things, stand.at({-4.9f, -3.8f, 0}, {24, 0, 0}));
        bar(things, stand.at({3.8f, -3.8f, 0}, {24, 0, 0}));
        bar(things, stand.at({-0.6f, 0.8f, 0}, {24, 0, 0}));
    });
}

void gem(Brush& brush) {
    show(brush, [](Sculpture& things) { putBrilliant(things, Place().at({0, 1.6f, 0}, {0, 16, 0}), 11, kDiamond); });
}

void soul(Brush& brush) {
    brush.circle({50, 50}, 50).fillOut(0xb070ff, 0x8440bf, 0.6f, 0);
    show(brush, [](Sculpture& things) {
        putCrystal(things, Place().at({0, -0.4f, 0}, {14, 6, 6}), 3.5f, 10.6f, 0x9a4fe0);
        putCrystal(things, Place().at({-6, -5.4f, -1}, {0, 6, -20}), 2, 5, 0x9a4fe0);
        putCrystal(things, Place().at({6, -5, 1}, {30, 6, 22}), 2.2f, 5.6f, 0x9a4fe0);
    });
}

void medal(Brush& brush) {
    show(brush, [](Sculpture& things) {
        Body& red = things.add(Place(), cloth(kRed));
        Chisel(red).slab({-2.8f, 6.6f, -0.6f}, {2.1f, 6, 0.3f}, 0.15f, {0, 0, -18});
        Body& blue = things.add(Place(), cloth(kBlue));
        Chisel(blue).slab({2.8f, 6.6f, -0.2f}, {2.1f, 6, 0.3f}, 0.15f, {0, 0, 18});
        const Place place = Place().at({0, -3.4f, 1}, {-10, 0, 0});
        Body& rays = things.add(place, metal(kGold));
        Chisel(rays).plate({}, starOutline(12, 8.2f, 6.6f), 0.7f, 0.3f);
        Chisel(rays).ring({0, 0, 0.7f}, {5.3f, 0.6f, 5.3f}, 0.5f, {0, 90, 0});
        Body& field = things.add(place, leather(0xb03a1c));
        Chisel(field).cone({}, {5.2f, 0.95f, 5.2f}, 1, 0.1f, {0, 90, 0});
        Body& blade = things.add(place, metal(0xe4ecf5));
        Chisel(blade).slab({0, 0.4f, 1.2f}, {0.7f, 3.8f, 0.4f}, 0.2f, {0, 0, 38});
        Chisel(blade).slab({-1.3f, -1.3f, 1.2f}, {1.9f, 0.5f, 0.4f}, 0.2f, {0, 0, 38});
    });
}

void hourglass(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {0, 10, 8});
        Body& gold = things.add(place, metal(kGold));
        for (const float y : {-10.0f, 10.0f}) Chisel(gold).cone({0, y, 0}, {7.4f, 1, 7.4f}, 1, 0.4f);
        for (const float turn : {-100.0f, 20.0f, 140.0f}) {
            const float x = 6.3f * std::sin(turn * kCircle / 360);
            const float z = 6.3f * std::cos(turn * kCircle / 360);
            if (z < 5) Chisel(gold).limb({x, -10, z}, {x, 10, z}, 0.6f, 0.6f);
        }
        Body& bulbs = things.add(place, glass(0xbfdcea));
        bulbs.dye = [](const Vector& at, Stuff& stuff) {
            if ((at.y > 0 && at.y < 5) || at.y < -4.4f + 0.5f * (3 - std::abs(at.x))) stuff.colour = colour(0xe09a3c);
        };
        Chisel(bulbs).shape({}, 11,
                            turned({{4.4f, -9.4f},
                                    {5.3f, -7},
                                    {4.8f, -4},
                                    {2.2f, -1.4f},
                                    {0.8f, 0},
                                    {2.2f, 1.4f},
                                    {4.8f, 4},
                                    {5.3f, 7},
                                    {4.4f, 9.4f}}));
    });
}

void gift(Brush& brush) {
    shadow(brush, 90, 38);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -2.4f, 0}, {0, 20, 0}).at({}, {-30, 0, 0});
        Body& box = things.add(place, leather(0xa8221f));
        Chisel(box).slab({0, -2.6f, 0}, {6.8f, 4.8f, 6.8f}, 0.3f);
        Chisel(box).slab({0, 3, 0}, {7.4f, 1.3f, 7.4f}, 0.3f);
        Body& ribbon = things.add(place, metal(kGold));
        Chisel(ribbon).slab({0, -1.5f, 0}, {1.3f, 5.9f, 7.55f}, 0.15f);
        Chisel(ribbon).slab({0, -1.5f, 0}, {7.55f, 5.9f, 1.3f}, 0.15f);
        for (const float side : {-1.0f, 1.0f})
            Chisel(ribbon).ring({side * 2.9f, 6.6f, 0}, {2.9f, 1.2f, 1.7f}, 0.35f, {20 * side, 90, side * -22});
        Chisel(ribbon).add(0.3f).ball({0, 5.2f, 0.4f}, 1.3f);
    });
}

void bag(Brush& brush) {
    shadow(brush, 95, 34);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -1.4f, 0}, {0, 12, 0}).at({}, {-20, 0, 0});
        Body& body = things.add(place, leather(0x7a4520));
        Chisel(body).ball({0, -3, 0}, {8, 8, 5}).add(2).slab({0, -2, 0}, {7, 7, 4}, 2.5f);
        Chisel(body).add(0.4f).slab({0, -4.8f, 4.4f}, {4.6f, 3.4f, 1.6f}, 1);
        Body& flap = things.add(place, leather(0x9c5c2c));
        Chisel(flap).slab({0, 3, 0.6f}, {7.3f, 3.6f, 4.9f}, 2);
        Body& blanket = things.add(place, cloth(0xb3382c));
        blanket.relief = [](const Vector& at) {
            return 0.2f * std::sin(2.4f * std::atan2(at.y - 8.4f, at.z) + 0.4f * at.x);
        };
        Chisel(blanket).limb({-6.2f, 8.4f, 0}, {6.2f, 8.4f, 0}, 2.5f, 2.5f);
        Body& straps = things.add(place, leather(0x3c2012));
        Body& buckles = things.add(place, metal(kGold));
        for (const float x : {-3.7f, 3.7f}) {
            Chisel(straps).ring({x, 8.4f, 0}, {2.7f, 0.8f, 2.7f}, 0.3f, {0, 0, 90});
            Chisel(straps).slab({x, 1.4f, 5.6f}, {0.85f, 4.6f, 0.3f}, 0.2f);
            Chisel(buckles).slab({x, -1.6f, 6.1f}, {1.2f, 1.1f, 0.35f}, 0.3f);
        }
    });
}

void letter(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {-16, 10, -6});
        page(things, place, 10.2f, 6.8f);
        Body& flap = things.add(place, cloth(0xf4e6c2));
        Chisel(flap).plate({0, 0, 0.35f}, {{-10, 6.6f}, {0, -1.6f}, {10, 6.6f}}, 0.25f, 0.12f);
        wax(things, place.at({0, -0.8f, 0.9f}), 2.3f);
    });
}

void scroll(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {-16, 0, -5});
        page(things, place, 7.2f, 9, lines(5, 6, -5));
        Body& rolls = things.add(place, cloth(0xdcc390));
        for (const float y : {9.0f, -9.0f}) Chisel(rolls).limb({-7.3f, y, 0.6f}, {7.3f, y, 0.6f}, 1.5f, 1.5f);
        Body& knobs = things.add(place, metal(kGold));
        for (const float y : {9.0f, -9.0f})
            for (const float x : {-9.2f, 9.2f}) Chisel(knobs).ball({x, y, 0.6f}, 1.1f);
        wax(things, place.at({4, -5, 0.7f}), 2.1f);
    });
}

void book(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {-26, 12, -4});
        Body& pages = things.add(place, cloth(0xf0e2bf));
        Chisel(pages).slab({0.3f, 0, 0}, {7.4f, 9.4f, 1.8f}, 0.2f);
        Body& cover = things.add(place, leather(kBlue));
        for (const float z : {-2.0f, 2.0f}) Chisel(cover).slab({0, 0, z}, {8, 10, 0.4f}, 0.3f);
        Chisel(cover).add(0.3f).slab({-7.7f, 0, 0}, {0.5f, 10, 2.2f}, 0.3f);
        Body& gold = things.add(place, metal(kGold));
        Chisel(gold).plate({0.6f, 0.6f, 2.5f}, starOutline(8, 4, 1.9f), 0.3f, 0.1f);
        for (const float x : {-6.2f, 6.9f})
            for (const float y : {-8.9f, 8.9f}) Chisel(gold).slab({x, y, 2.3f}, {1.2f, 1.2f, 0.4f}, 0.2f);
    });
}

void card(Brush& brush) {
    show(brush, [](Sculpture& things) {
        putCharter(things, leather(0x5e2c8c), metal(kGold));
        putBrilliant(things, Place().at({0, 4.2f, 2}, {-10, 20, 0}), 3.6f, kDiamond);
    });
}
void goldCard(Brush& brush) {
    show(brush, [](Sculpture& things) { putCharter(things, metal(kGold), leather(0x5e2c8c)); });
    brush.within({32, 16, 36, 36}, [&] { crown(brush); });
}
void potion(Brush& brush) {
    shadow(brush, 92, 30);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -1, 0}, {0, 10, 0});
        Body& bottle = things.add(place, glass(0xb9dcd2));
        bottle.dye = [](const Vector& at, Stuff& stuff) {
            if (at.y < -1) stuff.colour = colour(0x1f8a4a);
        };
        Chisel(bottle).shape({}, 12,
                             turned({{5.4f, -9}, {7.6f, -6.6f}, {7.8f, -3.6f}, {5.6f, 0}, {2.6f, 2.6f}, {2.4f, 6.4f}}));
        Body& cork = things.add(place, leather(0xa8703a));
        Chisel(cork).cone({0, 7.8f, 0}, {2, 1.8f, 2}, 1.15f, 0.3f);
        Body& neck = things.add(place, metal(kGold));
        Chisel(neck).ring({0, 6, 0}, {2.6f, 0.8f, 2.6f}, 0.5f);
    });
}
void feather(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {10, 0, 40});
        Body& vane = things.add(place, cloth(0xeef1f5));
        vane.relief = [](const Vector& at) {
            return 0.12f * std::sin(5 * (at.y - 1.2f * std::abs(at.x))) - 0.25f * std::abs(at.x);
        };
        Chisel(vane).plate(
            {0, 2.6f, 0},
            {{0, 11}, {2.6f, 7}, {3.3f, 1}, {2.4f, -5}, {0.4f, -7}, {-2.2f, -4.6f}, {-2.9f, 1}, {-2.2f, 7}}, 0.3f,
            0.1f);
        Body& quill = things.add(place, leather(0xc9a76e));
        Chisel(quill).limb({0, -12, 0.3f}, {0, 11, 0.4f}, 0.45f, 0.15f);
    });
}

void trophy(Brush& brush) {
    shadow(brush, 94, 26);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, 0, 0}, {0, 14, 0});
        Body& cup = things.add(place, metal(kGold));
        Chisel(cup).shape({0, 2.6f, 0}, 11,
                          turned({{3.4f, -9.2f},
                                  {3, -8.4f},
                                  {1.1f, -7},
                                  {1.1f, -5},
                                  {2.2f, -4},
                                  {5.4f, -1},
                                  {6.4f, 3},
                                  {6.6f, 6.6f},
                                  {7.1f, 7.2f},
                                  {7.1f, 7.8f}}));
        Chisel(cup).carve(0.2f).shape({0, 2.6f, 0}, 9, turned({{1, -2}, {5, 0}, {6, 4}, {6.2f, 9}}));
        for (const float side : {-1.0f, 1.0f})
            Chisel(cup).ring({side * 7.2f, 6, 0}, {3, 0.7f, 3.2f}, 0.65f, {0, 90, 0});
        Body& foot = things.add(place, leather(0x4a2616));
        Chisel(foot).slab({0, -8.6f, 0}, {4.6f, 2, 4.6f}, 0.4f);
        Body& sign = things.add(place, metal(0xf6d27a));
        Chisel(sign).plate({0, 5.6f, 6.4f}, starOutline(5, 2.9f, 1.3f), 0.5f, 0.2f);
    });
}

void crown(Brush& brush) {
    show(brush, [](Sculpture& things) { putCrown(things, metal(kGold)); });
}
void silverCrown(Brush& brush) {
    show(brush, [](Sculpture& things) { putCrown(things, metal(kSilver)); });
}

}  // namespace emblem
