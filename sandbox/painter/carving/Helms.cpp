/*
 * Models headgear from simple solids and paints it to fill a picture. All parts are set on one
 * shared head place, so shells, trimmings, gems and feathers given in the same coordinates fit
 * together and are seen from the same side. Each function collects bodies in a sculpture, gives
 * some of them a relief or a dye for hair and grooves, and presents the result. Dark bodies inside
 * the openings stand in for the wearer's face.
 */
#include "sandbox/painter/carving/Helms.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

using sculpture::Section;

/// Its middle is that of whoever wears it; a little of his right side is seen.
const Place kHead = Place().at({}, {.nod = 5}).at({}, {.aside = -22});

/// Half of what its dome measures.
constexpr Vector kDome{30, 34, 33};

/// Leaves eyes and mouth free, with trimmings along its edges.
Body& putHelm(Sculpture& things, const Stuff& shell, const Stuff& trimmings) {
    // The shell is carved before anything else is added, and the dark filling is a body of its
    // own, so the openings do not cut into it.
    Body& helm = things.add(kHead, shell);
    Chisel(helm).ball({0, 14, 0}, kDome).add(5).cone({0, -14, 0}, {31, 26, 33}, 0.95f, 2);
    // Both slabs begin at z = 14 and cut the front only: a wide slit for the eyes, from -2.5 to
    // 10.5 high, and a narrow gap for the mouth below.
    Chisel(helm).carve(2).slab({0, 4, 34}, {21, 6.5f, 20}, 5).slab({0, -26, 34}, {6.5f, 26, 20}, 4);
    // Nobody's face is seen in it.
    Chisel(things.add(kHead, matter::cloth(0x0a0a10)))
        .ball({0, 8, 0}, {27, 28, 29})
        .cone({0, -14, 0}, {28, 24, 30}, 0.96f, 1);
    const Chisel metal(things.add(kHead, trimmings));
    metal.ring({0, -38, 0}, {31.5f, 1.6f, 33.5f}, 1.6f).ring({0, 16, 0}, {30.4f, 2, 33.4f}, 1.4f);
    // Leaning by 90 sets the flat ring upright from front to back over the crown, so its 34
    // becomes a height and matches the dome's.
    metal.ring({0, 14, 0}, {34, 2.4f, 33}, 1.8f, {.lean = 90});
    for (const float side : {-1.0f, 1.0f})
        for (const float high : {-10.0f, -20.0f, -30.0f}) metal.ball({side * 14, high, 29.5f}, 1.8f);
    return helm;
}

/// Long flat things on both sides of a helm, from its temples outwards, or one of them.
void putFeather(Sculpture& things, const Vector& root, const Vector& tip, float wide, uint32_t color) {
    Body& feather = things.add(kHead, matter::cloth(color));
    // Lifted by 4 and set back by 2 from the straight line, so that the feather arches.
    const Vector middle = root.towards(tip, 0.55f) + Vector{0, 4, -2};
    const Vector front{0, 0, 1};
    Chisel(feather).strap(
        {Section{root, front, 0.4f * wide, 0.9f}, {middle, front, wide, 0.9f}, {tip, front, 0.4f, 0.5f}});
    const Vector way = (tip - root).unit();
    // The way has length 1, so the grooves lie 2.6 units apart along the feather, however long it
    // is.
    feather.relief = [way](const Vector& at) { return 0.35f * std::sin(2.4f * at.dot(way)); };
}

}  // namespace

void helmet(Brush& brush) {
    Sculpture things;
    putHelm(things, matter::metal(0xa9b6c8), matter::metal(kBrightGold));
    // A plume of hair runs over it.
    Body& plume = things.add(kHead, {.kind = Stuff::Kind::Hair, .colour = sculpture::colour(0xc4202a)});
    const Chisel hair = Chisel(plume).add(3);
    for (int i = 0; i < 9; ++i) {
        // Nine tufts, 20 degrees apart, from 62 degrees in front of the crown to 98 behind it.
        const float way = (-62 + 20 * static_cast<float>(i)) * std::numbers::pi_v<float> / 180;
        const Vector out{0, std::cos(way), -std::sin(way)};
        // 14, 34 and 33 repeat the height and half measures of the dome in putHelm(). If that
        // changes, these must follow, or the plume floats above the shell or sinks into it.
        const Vector root = Vector{0, 14, 0} + Vector{0, 34 * out.y, 33 * out.z};
        hair.limb(root, root + out * 13 + Vector{0, 0, -4}, 5, 3.4f);
    }
    plume.relief = [](const Vector& at) { return 0.5f * std::sin(1.6f * at.z + 0.8f * at.y); };
    present(brush, things, {50, 57}, 0.95f);
}

void lostHelmet(Brush& brush) {
    // Whatever changes in helmet() shows here too, since this is the same picture turned about its
    // middle.
    brush.turned({50, 50}, 34, [&] { helmet(brush); });
}

void greyHood(Brush& brush) {
    Sculpture things;
    const Stuff fur{.kind = Stuff::Kind::Hair, .colour = sculpture::colour(0xa4adba)};
    // One pattern serves both relief and dye, so that light and dark strands lie where the fur
    // rises and falls.
    const auto hairs = [](const Vector& at) {
        return std::sin(1.5f * at.x + 0.8f * std::sin(0.5f * at.y)) * std::sin(0.55f * at.y + 0.7f * std::sin(at.x));
    };
    Body& pelt = things.add(kHead, fur);
    Chisel(pelt).ball({0, 12, -2}, {34, 33, 34}).add(7).cone({0, -18, -2}, {40, 22, 36}, 0.8f, 5);
    // Tufts hang around the wearer's face.
    for (const float side : {-1.0f, 1.0f}) {
        for (const float high : {2.0f, -12.0f, -26.0f})
            Chisel(pelt).add(4).limb({side * 33, high, 6}, {side * 46, high - 13, 6}, 7, 0.6f);
        Chisel(pelt).add(4).limb({side * 20, -34, 18}, {side * 22, -50, 20}, 8, 0.6f);
        Chisel(pelt).add(3).limb({side * 21, 34, -6}, {side * 27, 58, -8}, 9, 1.2f);
    }
    // Carved after the tufts and before the wolf's face. At z = 34 this hole reaches up to 9 and
    // the muzzle down to 7, so carving later would cut into the muzzle.
    Chisel(pelt).carve(4).ball({0, -16, 34}, {19, 25, 26});
    // The wolf's face lies above it.
    const Chisel face = Chisel(pelt).add(5);
    face.ball({0, 22, 26}, {20, 12, 14}).limb({0, 17, 34}, {0, 11, 50}, 10, 6.5f);
    pelt.relief = [hairs](const Vector& at) { return 0.7f * hairs(at); };
    pelt.dye = [hairs](const Vector& at, Stuff& own) { own.colour = own.colour * (0.95f + 0.22f * hairs(at)); };
    Chisel(things.add(kHead, matter::cloth(0x0a0a10))).ball({0, -14, 4}, {24, 28, 24});
    Body& dark = things.add(kHead, matter::leather(0x1c1a20));
    Chisel(dark).ball({0, 14, 56}, {5, 4, 3.6f});
    Body& eyes = things.add(kHead, {.kind = Stuff::Kind::Glowing, .colour = {1.7f, 0.9f, 0.1f}});
    const Chisel teeth(things.add(kHead, matter::leather(0xf4e8cc)));
    for (const float side : {-1.0f, 1.0f}) {
        Chisel(eyes).ball({side * 11, 25, 37}, {4.4f, 2.2f, 2.4f}, {.aside = side * 24, .lean = side * -24});
        Chisel(dark).limb({side * 5, 26, 39.5f}, {side * 17, 32, 33}, 1.6f, 1.4f);
        Chisel(dark).ball({side * 22, 43, -0.5f}, {3.4f, 9, 2}, {.lean = side * 12});
        // From front to back the teeth stand further apart, as the muzzle widens, and get shorter:
        // the tip is at -2 for a z of 50 and at -0.5 for 35.
        for (const auto& [x, z] : {std::pair{5.0f, 50.0f}, {9.0f, 42.0f}, {14.0f, 35.0f}})
            teeth.limb({side * x, 8, z}, {side * x, -1 - 0.1f * z + 4, z + 0.6f}, 2.1f, 0.2f);
    }
    present(brush, things, {50, 52}, 0.86f);
}

void featherHelm(Brush& brush) {
    Sculpture things;
    for (const float side : {-1.0f, 1.0f}) {
        for (int i = 0; i < 5; ++i) {
            const auto at = static_cast<float>(i);
            // The feathers spread like a fan: the first tip is 70 high and 40 to the side, the
            // last 22 high and 60 to the side. Roots move back by 4 each time, so that they lie
            // behind one another.
            putFeather(things, {side * 30, 2 + at, 4 - 4 * at}, {side * (40 + 5 * at), 70 - 12 * at, -10 - 3 * at}, 8,
                       i % 2 == 0 ? 0xf6f2e4 : 0xd4dae6);
        }
    }
    // It is open: his face is seen below it.
    Body& dome = things.add(kHead, matter::metal(matter::kSilver));
    // The slab's upper face is at y = 0, so only the dome above it is left.
    Chisel(dome).ball({0, 4, 0}, {32, 37, 34}).carve(1).slab({0, -36, 0}, {60, 36, 60}, 0);
    Chisel(things.add(kHead, matter::cloth(0x0a0a10))).ball({0, 0, 0}, {30, 9, 32});
    const Chisel gold(things.add(kHead, matter::metal(kBrightGold)));
    gold.ring({0, 1, 0}, {32.5f, 4, 34.5f}, 2).ring({0, 4, 0}, {38, 2.6f, 33}, 1.8f, {.lean = 90});
    for (const float side : {-1.0f, 1.0f}) {
        gold.ball({side * 32, 4, 4}, {3.4f, 8, 8});
        gold.limb({side * 31, 0, 8}, {side * 25, -34, 16}, 4.4f, 2.4f);
    }
    // Nodding by 80 turns the gem's table to the front, still a little upwards, just before the
    // brow ring.
    gem(things, kHead.at({0, 4, 35}, {.nod = 80}), 6, kTints[1]);
    present(brush, things, {50, 64}, 0.86f);
}

void manedHelm(Brush& brush) {
    Sculpture things;
    Body& mane = things.add(kHead, {.kind = Stuff::Kind::Hair, .colour = sculpture::colour(0x9c4a18)});
    constexpr int kLocks = 15;
    for (int i = 0; i < kLocks; ++i) {
        // Fifteen locks from -130 to 130 degrees, about 18.6 apart; the eighth is at 0. The rest
        // of the circle stays free.
        const Vector out = onFace(-130 + 260.0f * static_cast<float>(i) / (kLocks - 1), 1);
        // Long and short locks take turns, which makes the mane's outline ragged.
        const float far = i % 2 == 0 ? 54.0f : 47.0f;
        Chisel(mane).add(3).limb(out * 28 + Vector{0, 4, -6}, out * far + Vector{0, 2, -10}, 9, 0.8f);
    }
    // The strands follow the angle around the head. 44 is a whole number, so they also meet where
    // the angle jumps.
    mane.relief = [](const Vector& at) { return 1.1f * std::sin(44 * std::atan2(at.x, at.y) + 0.12f * at.length()); };
    putHelm(things, matter::metal(kBrightGold), matter::metal(0xc42a24));
    gem(things, kHead.at({0, 22, 33}, {.nod = 80}), 6, kTints[1]);
    present(brush, things, {50, 52}, 0.84f);
}

void hornedHelm(Brush& brush) {
    Sculpture things;
    putHelm(things, matter::metal(0x3a3c46), matter::metal(0x8a2a1c));
    Body& horns = things.add(kHead, matter::leather(0xe0c898));
    for (const float side : {-1.0f, 1.0f}) {
        const auto at = [side](float x, float y, float z) { return Vector{side * x, y, z}; };
        // The horn sweeps outwards to 50 and then back to 42 at its tip, while it thins from 9 to
        // 0.8.
        Chisel(horns).lock({at(25, 24, 0), at(44, 28, 2), at(50, 46, 4), at(42, 64, 6)}, 9, 0.8f, 16);
        Body& eye = things.add(kHead, {.kind = Stuff::Kind::Glowing, .colour = {2.4f, 0.9f, 0.1f}});
        Chisel(eye).ball(at(9, 4, 29), {5.6f, 2, 2.6f}, {.lean = side * -18});
    }
    // Without the absolute value, the grooves would slant differently on the two horns.
    horns.relief = [](const Vector& at) { return 0.6f * std::sin(1.1f * (std::abs(at.x) + at.y)); };
    const Chisel spikes(things.add(kHead, matter::metal(0x8a2a1c)));
    // The spikes start further back the higher they stand, at z = 24.6, 15.6 and 9.3, as the dome
    // curves away. Each points 9 up and 10 forwards.
    for (const float high : {30.0f, 40.0f, 47.0f})
        spikes.limb({0, high, 30 - 0.9f * (high - 24)}, {0, high + 9, 40 - 0.9f * (high - 24)}, 3.4f, 0.3f);
    present(brush, things, {50, 60}, 0.86f);
}

}  // namespace carving
