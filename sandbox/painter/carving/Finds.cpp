/*
 * Forms two animals and a bed out of simple solids. The animals are built up from feet near y = 0,
 * with the head in a Place of its own, so that face, ears, eyes and headgear move with it; then
 * they are shown. The bed is only added to a sculpture of the caller, who has to show it.
 */
#include "sandbox/painter/carving/Finds.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

const Place kSeen = Place().at({}, {.nod = 8}).at({}, {.aside = -18});

Stuff furOf(uint32_t color) {
    return {.kind = Stuff::Kind::Hair, .colour = sculpture::colour(color), .grain = {0, -1, 0.2f}};
}

void putEyes(Sculpture& things, const Place& head, float apart, float size, uint32_t color) {
    const Chisel eyes(things.add(head, {.kind = Stuff::Kind::Glowing, .colour = sculpture::colour(color)}));
    const Chisel pupils(things.add(head, {.kind = Stuff::Kind::Eye, .colour = sculpture::colour(0x08080c)}));
    for (const float side : {-apart, apart}) {
        // Pupils reach 0.72 of the size forward and the eyeballs only 0.5, or they would be hidden
        // inside. At size 5 a pupil is 3 wide and 8 high, a slit.
        eyes.ball({side, 0, 0}, {size, 0.94f * size, 0.5f * size}, {.lean = side > 0 ? -14.0f : 14.0f});
        pupils.ball({0.96f * side, 0, 0.42f * size}, {0.3f * size, 0.8f * size, 0.3f * size});
    }
}

}  // namespace

void cat(Brush& brush) {
    Sculpture things;
    const Place head = kSeen.at({0, 58, 8}, {.lean = 9});
    Body& fur = things.add(kSeen, furOf(0x2a2838));
    const Chisel body = Chisel(fur).add(5);
    body.ball({0, 20, -4}, {20, 21, 19}).ball({0, 36, 3}, {13, 18, 12});
    for (const float side : {-1.0f, 1.0f}) {
        body.limb({side * 6, 32, 10}, {side * 6, 4, 16}, 4.6f, 4).ball({side * 6, 3, 19}, {4.8f, 3.4f, 6});
        body.ball({side * 15, 8, 6}, {8, 9, 13});
    }
    Chisel(fur).add(2).lock({{12, 5, -16}, {34, 4, -8}, {40, 10, 6}, {36, 24, 10}, {42, 32, 8}}, 4, 2.6f, 9);
    Body& face = things.add(head, furOf(0x2e2c3e));
    Chisel(face).add(3).ball({}, {17, 14.5f, 14}).ball({0, -6, 11}, {7, 5, 5});
    // The face is cut again on the second pass, after another body was added for the first ear's
    // lining; so a Body& has to stay valid while things grow. The lining's middle lies at 4.4,
    // just where the ear's front ends.
    for (const float side : {-1.0f, 1.0f}) {
        Chisel(face).add(2).plate({side * 11, 14, 2}, {{-7, -6}, {7, -6}, {0, 11}}, 2.4f, 1, {.lean = side * 16});
        Chisel(things.add(head, matter::cloth(0xc07a88)))
            .plate({side * 11, 13, 4.4f}, {{-4, -5}, {4, -5}, {0, 7}}, 0.8f, 0.4f, {.lean = side * 16});
    }
    putEyes(things, head.at({0, 1.6f, 13}), 7.4f, 5, 0x7cff5a);
    Chisel(things.add(head, matter::cloth(0xd88a90))).ball({0, -3.4f, 15.6f}, {2, 1.4f, 1.2f});
    show(brush, things, {46, 94}, 1.16f, 26);
}

void drilledSheep(Brush& brush) {
    Sculpture things;
    const Place ground = Place().at({}, {.nod = 8}).at({}, {.aside = -52});
    Body& wool = things.add(ground, furOf(0xf4eee0));
    const Chisel curls = Chisel(wool).add(3);
    curls.ball({0, 34, -4}, {17, 16, 25});
    constexpr int kCurls = 70;
    for (int i = 0; i < kCurls; ++i) {
        // Spreads the curls evenly over the wool: equal steps in height, and a turn by the golden
        // angle each time, so no rows appear. The height runs from 0.99 down to -0.69, which
        // leaves the belly free and keeps the root below from getting a negative number.
        const float up = 1 - 1.7f * (static_cast<float>(i) + 0.5f) / kCurls;
        const float way = 2.39996f * static_cast<float>(i);
        const float wide = std::sqrt(1 - up * up);
        curls.ball({17 * wide * std::sin(way), 34 + 16 * up, -4 + 25 * wide * std::cos(way)}, 5.2f);
    }
    const Chisel legs(things.add(ground, furOf(0x3c3436)));
    for (const float side : {-1.0f, 1.0f})
        for (const float along : {-18.0f, 12.0f}) legs.limb({side * 9, 20, along}, {side * 9, 2, along}, 3.6f, 3);
    // Turned back by 30 of the body's 52, so the body is seen from the side while the face looks
    // nearly at us.
    const Place head = ground.at({0, 52, 28}, {.aside = 30, .nod = 8});
    Body& face = things.add(head, furOf(0x4a4042));
    Chisel(face).add(3).ball({}, {9, 10, 11}).ball({0, -4, 10}, {6.4f, 6, 8});
    for (const float side : {-1.0f, 1.0f})
        Chisel(face).add(2).ball({side * 13, 1, -1}, {7, 2.6f, 3.6f}, {.lean = side * 24});
    putEyes(things, head.at({0, 1, 9.5f}), 5.6f, 3.4f, 0xfff6e0);
    // It sits a little askew.
    const Place top = head.at({0, 8, -1}, {.lean = 10});
    Chisel(things.add(top, matter::metal(matter::kSteel)))
        .ball({0, 3, 0}, {11, 10, 11})
        .cone({0, 1, 0}, {19, 1, 19}, 0.7f, 0.6f);
    // At the height where the steel is widest, with a radius of 11.4 to its 11, so the band shows
    // all round.
    Chisel(things.add(top, matter::metal(matter::kGold))).ring({0, 3, 0}, {11.4f, 1.2f, 11.4f}, 0.9f);
    show(brush, things, {44, 92}, 1.06f, 34);
}

void putLordsBed(Sculpture& things, const Place& floor) {
    Body& wood = things.add(floor, matter::leather(0x4a2418));
    wood.dye = matter::boards(6);
    // The boards at both ends stand on edge at -42 and 42 and rise to 50 and 28; the frame between
    // them ends at 17, and the mattress sinks 1 into it.
    Chisel(wood).slab({0, 12, 0}, {25, 5, 42}, 1).slab({0, 26, -42}, {27, 24, 2}, 1).slab({0, 15, 42}, {27, 13, 2}, 1);
    const Chisel posts(things.add(floor, matter::metal(matter::kGold)));
    for (const float side : {-1.0f, 1.0f}) {
        posts.limb({side * 27, 0, -42}, {side * 27, 54, -42}, 2.4f, 2).ball({side * 27, 57, -42}, 4);
        posts.limb({side * 27, 0, 42}, {side * 27, 30, 42}, 2.4f, 2).ball({side * 27, 33, 42}, 4);
    }
    const Chisel linen(things.add(floor, matter::cloth(0xf6f0e4)));
    linen.slab({0, 21, 0}, {24, 5, 40}, 4).add(3).ball({-10, 29, -30}, {11, 5, 8}).ball({10, 29, -30}, {11, 5, 8});
    Body& blanket = things.add(floor, matter::cloth(0xa81e22));
    // Wider than mattress and frame, 26.5 to 24 and 25, so it hangs over their sides. It starts at
    // -17, in front of the pillows, which end at -22.
    Chisel(blanket).slab({0, 21, 12}, {26.5f, 7.4f, 29}, 5);
    // Creases up to 0.8 deep; the inner sine bends them, so that they don't run straight.
    blanket.relief = [](const Vector& at) {
        return 0.8f * std::sin(0.32f * at.x + 0.11f * at.z + std::sin(0.2f * at.z));
    };
}

}  // namespace carving
