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

void sword(Brush& brush) {
    show(brush, [](Sculpture& things) { putSword(things, Place().at({}, {-10, 0, 35})); });
}
void swords(Brush& brush) {
    show(brush, [](Sculpture& things) {
        putSword(things, Place().at({0.6f, 0, -1.2f}, {0, 0, -42}));
        putSword(things, Place().at({-0.6f, 0, 1.2f}, {0, 0, 42}));
    });
}

void shield(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const auto outline = [](float size) {
            std::vector<Point> corners;
            for (const Point at : {Point{0, 11},
                                   {4.6f, 9.6f},
                                   {9.6f, 9},
                                   {9.4f, 1.5f},
                                   {7.8f, -3.4f},
                                   {4.6f, -7.6f},
                                   {0, -11},
                                   {-4.6f, -7.6f},
                                   {-7.8f, -3.4f},
                                   {-9.4f, 1.5f},
                                   {-9.6f, 9},
                                   {-4.6f, 9.6f}})
                corners.push_back(at * size);
            return corners;
        };
        const Place place = Place().at({}, {-12, 0, 0});
        Body& rim = things.add(place, metal(kGold));
        Chisel(rim).plate({}, outline(1), 1.1f, 0.6f);
        Body& face = things.add(place, leather(kBlue));
        // It bulges, and its cross is of steel.
        face.relief = [](const Vector& at) { return -0.032f * (at.x * at.x + 0.5f * at.y * at.y); };
        face.dye = [](const Vector& at, Stuff& stuff) {
            if (std::abs(at.x) < 1.35f || std::abs(at.y - 2) < 1.35f) stuff = metal(kSilver);
        };
        Chisel(face).plate({0, 0, 0.4f}, outline(0.84f), 1.0f, 0.3f);
        Body& boss = things.add(place, metal(kGold));
        Chisel(boss).ball({0, 2, 1.3f}, {2.1f, 2.1f, 1.2f});
    });
}

void helmet(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -1, 0}, {-24, 6, 0});
        putHelmet(things, place, metal(kSteel), metal(kGold));
        Body& plume = things.add(place, cloth(0xb3241d));
        plume.relief = [](const Vector& at) { return 0.3f * std::sin(4 * at.z + 3 * at.y); };
        Chisel(plume).add(0.5f).lock({{0, 8.4f, 5}, {0, 11.4f, 1}, {0, 9.6f, -6}, {0, 3, -10}, {0, -3, -10}}, 1.1f,
                                     1.8f, 8);
    });
}

void armour(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {-18, 4, 0});
        putBreastplate(things, place, metal(kSteel), metal(kGold), {});
        putPauldrons(things, place, metal(kSteel));
    });
}

void axe(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {-14, 0, 32});
        Body& haft = things.add(place, leather(kWood));
        haft.dye = boards(40);
        Chisel(haft).limb({0, -12, 0}, {0, 10, 0}, 0.95f, 0.85f);
        Body& blade = things.add(place, metal(0xcfd9e6));
        blade.relief = [](const Vector& at) { return 1.4f * rise(8.2f, 5.4f, std::abs(at.x)); };
        Chisel(blade).plate({0, 5, 0},
                            mirrored({{1, 2.2f},
                                      {4.6f, 3.4f},
                                      {7, 6.4f},
                                      {8.6f, 3},
                                      {9, 0},
                                      {8.4f, -3.4f},
                                      {6.6f, -6.6f},
                                      {4.6f, -3.4f},
                                      {1, -2.2f}}),
                            0.8f, 0.3f);
        Body& gold = things.add(place, metal(kGold));
        Chisel(gold).slab({0, 5, 0}, {1.5f, 2.6f, 1.4f}, 0.4f).ball({0, 10.6f, 0}, 1.2f).ball({0, -12, 0}, 1.2f);
    });
}

void bow(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {0, 0, 45});
        Body& wood = things.add(place, leather(0x8a5426));
        Chisel(wood).add(0.2f).lock({{-10.6f, -2.4f, 0}, {-6, 3, 0}, {0, 4.6f, 0}}, 0.5f, 1.1f, 7);
        Chisel(wood).add(0.2f).lock({{10.6f, -2.4f, 0}, {6, 3, 0}, {0, 4.6f, 0}}, 0.5f, 1.1f, 7);
        Body& string = things.add(place, cloth(0xf2ead6));
        Chisel(string).limb({-10.4f, -2.4f, 0}, {0, -6, 0}, 0.2f, 0.2f).limb({10.4f, -2.4f, 0}, {0, -6, 0}, 0.2f, 0.2f);
        Body& shaft = things.add(place, leather(0xd9b27a));
        Chisel(shaft).limb({0, -8, 0.6f}, {0, 10, 0.6f}, 0.45f, 0.45f);
        Body& tip = things.add(place, metal(kSilver));
        tip.relief = ridge(0.5f);
        Chisel(tip).plate({0, 11, 0.6f}, {{0, 3.4f}, {2.1f, -1.8f}, {0, -0.8f}, {-2.1f, -1.8f}}, 0.5f, 0.1f);
        Body& feathers = things.add(place, cloth(kRed));
        Chisel(feathers).plate({0, -8, 0.6f}, mirrored({{0.3f, 3}, {2, 1.6f}, {2, -2.6f}, {0.3f, -1}}), 0.3f, 0.1f);
    });
}

void hammer(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {-24, 10, 38});
        Body& haft = things.add(place, leather(kWood));
        haft.dye = boards(40);
        Chisel(haft).limb({0, -11, 0}, {0, 6, 0}, 1.15f, 1.0f);
        Body& head = things.add(place, metal(kSteel));
        Chisel(head).slab({0, 6.4f, 0}, {6, 3, 3}, 0.5f);
        Chisel(head).carve(0.2f).slab({0, 10, 0}, {3.4f, 1, 4}, 0.6f);
        Body& gold = things.add(place, metal(kGold));
        for (const float x : {-4.2f, 4.2f}) Chisel(gold).slab({x, 6.4f, 0}, {0.6f, 3.2f, 3.2f}, 0.3f);
        Chisel(gold).ball({0, -11, 0}, 1.5f);
    });
}

void army(Brush& brush) {
    show(brush, [](Sculpture& things) {
        Body& poles = things.add(Place(), leather(kWood));
        Body& tips = things.add(Place(), metal(kSilver));
        tips.relief = ridge(0.5f);
        for (const float side : {-1.0f, 1.0f}) {
            Chisel(poles).limb({side * 6, -10, -5}, {side * 9.6f, 7, -5}, 0.5f, 0.5f);
            Chisel(tips).plate({side * 10, 9, -5}, {{0, 3}, {1.5f, -1}, {0, -2}, {-1.5f, -1}}, 0.4f, 0.1f,
                               {0, 0, side * 12});
        }
        Chisel(poles).limb({0, -4, -6}, {0, 11.4f, -6}, 0.5f, 0.5f);
        Body& flag = things.add(Place(), cloth(0xa4201c));
        flag.relief = [](const Vector& at) { return 0.6f * std::sin(0.9f * at.x); };
        Chisel(flag).plate({4, 8.4f, -6}, {{-4, 3}, {4.6f, 2.4f}, {2.4f, 0}, {4.6f, -2.6f}, {-4, -3}}, 0.3f, 0.1f);
    });
    for (const Rect& place : {Rect{0, 34, 50, 50}, Rect{50, 34, 50, 50}, Rect{21, 42, 58, 58}})
        brush.within(place, [&] { helmet(brush); });
}

void wall(Brush& brush) {
    shadow(brush, 88, 44);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -1.4f, 0}, {0, 14, 0}).at({}, {-22, 0, 0});
        Body& stone = things.add(place, leather(0xa79c88));
        stone.dye = stones(4, 2.4f);
        Chisel(stone).slab({0, -2.4f, 0}, {10.4f, 6, 2.6f}, 0.2f);
        for (const float x : {-8.4f, -2.8f, 2.8f, 8.4f}) Chisel(stone).slab({x, 5.2f, 1.2f}, {1.9f, 2, 1.3f}, 0.2f);
    });
}

void tower(Brush& brush) {
    shadow(brush, 94, 30);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -1, 0}, {0, 14, 0});
        Body& stone = things.add(place, leather(0xa79c88));
        stone.dye = [](const Vector& at, Stuff& stuff) {
            const float row = at.y / 1.9f + 50;
            const float block =
                std::atan2(at.x, at.z) / kCircle * 14 + (static_cast<int>(row) % 2 == 0 ? 0.5f : 0.0f) + 40;
            const float edge = std::min({(row - std::floor(row)) * 1.9f, (block - std::floor(block)) * 2.4f});
            const float shade = 1 + 0.16f * std::sin(12.9f * std::floor(row) + 7.2f * std::floor(block));
            stuff.colour = stuff.colour * (between(0.4f, 1, rise(0, 0.3f, edge)) * shade);
        };
        Chisel(stone).shape({}, 13, turned({{6, -9.4f}, {5, -7}, {4.7f, 4}, {6.4f, 6}, {6.4f, 9.6f}}));
        Chisel(stone).carve().shape({}, 13, turned({{5.2f, 7.4f}, {5.2f, 12}}));
        for (const float turn : {0.0f, 60.0f, 120.0f})
            Chisel(stone).carve().slab({0, 9.8f, 0}, {1.2f, 1.9f, 9}, 0.1f, {turn + 30, 0, 0});
        Body& dark = things.add(place, cloth(0x17120e));
        Chisel(dark).slab({0, -0.6f, 4.4f}, {0.9f, 2, 0.9f}, 0.4f).slab({0, -7.6f, 5}, {1.7f, 2.6f, 1.4f}, 1.2f);
    });
}

}  // namespace emblem
