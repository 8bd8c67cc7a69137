/*
 * Paints the things of a traveller, such as letters, maps, bags and boots, by building each in a
 * Sculpture of its own. A picture adds bodies, each with a Place and a matter, cuts their forms
 * with a Chisel, and may give a body a dye or relief worked out from the point on it. Only then
 * does present() paint the whole, so bodies must be added before it. The helpers at the top hold
 * the forms that pictures share or that need many steps, and put them at the Place they are given.
 */
#include "sandbox/painter/carving/Belongings.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

constexpr uint32_t kSheet = 0xf6e2b0;
constexpr uint32_t kWax = 0xc41c24;

/// A lump of wax with a raised edge, which looks to us.
void seal(Sculpture& things, const Place& place, float radius) {
    // A cone stands along y, so the nod of 90 degrees turns its flat end to the front.
    const Chisel wax(things.add(place.at({}, {.nod = 90}), pearl(kWax)));
    wax.cone({}, {radius, 2, radius}, 0.9f, 1.4f).ring({0, 2, 0}, {0.66f * radius, 0.8f, 0.66f * radius}, 1.4f);
}

void putLetter(Sculpture& things, const Place& place) {
    Body& paper = things.add(place, matter::cloth(kSheet));
    Chisel(paper).slab({}, {46, 31, 3}, 2);
    // Its lower folds meet in the middle, below the flap.
    paper.dye = [](const Vector& at, Stuff& own) {
        // Two creases climb from the lower corners: zero lies at y = -31 for x = 46 and at about y
        // = 2 for x = 0.
        const float fold = std::abs(at.y + 31 - 0.72f * (46 - std::abs(at.x)));
        // Zero on the line of the flap's edge and negative below it, so the paper darkens over the
        // last 7 units before the flap, as if in its shadow.
        const float flap = at.y - 31 + 0.86f * (46 - std::abs(at.x));
        own.colour = own.colour * (1 - 0.35f * smooth(2, 0, fold)) * (1 - 0.5f * smooth(-7, 0, flap));
    };
    const Chisel flap(things.add(place, matter::cloth(0xfff0c8)));
    flap.plate({0, 0, 4}, {{-45, 30}, {45, 30}, {4, -7}, {-4, -7}}, 1.6f, 1);
    seal(things, place.at({0, -3, 7}), 11.5f);
}

/// A sheet that was folded thrice.
Body& putFolded(Sculpture& things, const Place& place) {
    Body& sheet = things.add(place, matter::cloth(kSheet));
    for (int i = 0; i < 4; ++i) {
        // The middles lie at -33.75, -11.25, 11.25 and 33.75. A panel of half width 12.6 turned by
        // 27 degrees spans 2 * 12.6 * cos 27, about 22.45, so neighbours just meet at this step of
        // 22.5. Change width, angle and step together.
        const float x = 22.5f * static_cast<float>(i) - 33.75f;
        Chisel(sheet).slab({x, 0, 0}, {12.6f, 35, 1}, 0.4f, {.aside = i % 2 == 0 ? 27.0f : -27.0f});
    }
    // The caller gives the sheet its dye, as map() and trail() do.
    return sheet;
}

constexpr uint32_t kStrap = 0x4a2010;
// Shared by the roll and by the front of bag(), so that their straps line up.
constexpr float kStrapsAside = 16;

/// Without its flap.
void putBag(Sculpture& things, const Place& place) {
    const Chisel leather = Chisel(things.add(place, silk(0x8c4a20))).add(3);
    leather.slab({0, -14, 0}, {33, 32, 19}, 13);
    const Chisel pocket(things.add(place, silk(0xa4602c)));
    pocket.slab({0, -29, 19}, {21, 13, 7}, 5);
}

/// The blanket, with a strap around each end.
void putRoll(Sculpture& things, const Place& place, const Vector& middle) {
    const Chisel roll(things.add(place, matter::cloth(0xf2dcae)));
    // The lean of 90 degrees lays the cone along x, so 36 is half the length of the roll. The
    // straps have a radius of 12.6 against 11.5 and so stand out from it.
    roll.cone(middle, {11.5f, 36, 11.5f}, 1, 4, {.lean = 90});
    const Chisel straps(things.add(place, matter::leather(kStrap)));
    for (const float x : {-kStrapsAside, kStrapsAside})
        straps.cone(middle + Vector{x, 0, 0}, {12.6f, 3.6f, 12.6f}, 1, 1, {.lean = 90});
}

void putBoot(Sculpture& things, const Place& place) {
    Body& skin = things.add(place, silk(0x96501e));
    const Chisel leather = Chisel(skin).add(7);
    // Shaft, ankle and foot melt into each other over the blend of 7.
    leather.cone({0, 6, -6}, {11.5f, 27, 13}, 1.12f, 3)
        .ball({0, -24, 2}, {12, 13, 18})
        .ball({0, -28, 20}, {12, 10, 17});
    // Takes away what lies below y = -33, since the foot would bulge down to -38. The sole reaches
    // up to -31.4 and so covers the cut.
    Chisel(skin).carve().slab({0, -47, 0}, {40, 14, 60}, 0);
    // It creases above the foot.
    skin.relief = [](const Vector& at) {
        // The bell keeps the waves near y = -10, and the share of z makes them run aslant.
        return 1.1f * std::sin(0.75f * at.y + 0.2f * at.z) * sculpture::bell(at.y, -10, 9);
    };
    const Chisel sole(things.add(place, matter::leather(0x3a1c10)));
    sole.slab({0, -34, 9}, {11.5f, 2.6f, 24}, 2.4f).slab({0, -38.5f, -7}, {10, 4, 8}, 1.5f);
    const Chisel cuff(things.add(place, matter::cloth(0xf0dcb4)));
    cuff.cone({0, 33, -6}, {15.5f, 7, 17}, 1.06f, 4);
    const Chisel strap(things.add(place, matter::leather(0x54200e)));
    strap.cone({0, -9, -4}, {13, 3.2f, 15}, 1, 1);
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    gold.slab({12, -9, 1}, {3, 5.4f, 5.4f}, 1.4f);
}

}  // namespace

void letter(Brush& brush) {
    Sculpture things;
    putLetter(things, Place().at({}, {.aside = -14, .nod = 12, .lean = -5}));
    present(brush, things, {50, 50}, 1);
}

void scroll(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.aside = -18, .nod = 8, .lean = 6});
    Body& sheet = things.add(place, matter::cloth(kSheet));
    Chisel(sheet).slab({}, {30, 36, 1.4f}, 0.6f);
    sheet.dye = [](const Vector& at, Stuff& own) {
        // The distance to the nearest multiple of 11, where the lines of writing lie.
        const float line = std::abs(std::remainder(at.y, 11.0f));
        // The lines at 22, 11 and 0 have full width. Those at -11 and -22 end at x = 2, because
        // the seal at x = 15 with radius 10 begins at 5.
        const bool isWritten = std::abs(at.x) < 21 && at.y < 28 && (at.y > -8 || (at.x < 2 && at.y > -28));
        if (isWritten) own.colour = own.colour.towards(sculpture::colour(0x5a3418), smooth(2.4f, 1.4f, line));
        // Darkens the sheet towards the rolls, which hide its ends: they begin at 29.5 and the
        // sheet ends at 36.
        own.colour = own.colour * (1 - 0.45f * smooth(24, 32, std::abs(at.y)));
    };
    const Chisel rolls(things.add(place, matter::cloth(0xffe9ba)));
    const Chisel rods(things.add(place, matter::metal(kBrightGold)));
    for (const float y : {-37.0f, 37.0f}) {
        rolls.cone({0, y, 3}, {7.5f, 33, 7.5f}, 1, 1, {.lean = 90});
        rods.limb({-39, y, 3}, {39, y, 3}, 3, 3).ball({-40, y, 3}, 4.8f).ball({40, y, 3}, 4.8f);
    }
    seal(things, place.at({15, -18, 3}), 10);
    present(brush, things, {50, 50}, 1);
}

void map(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.nod = 18, .lean = -4});
    Body& sheet = putFolded(things, place);
    sheet.dye = [](const Vector& at, Stuff& own) {
        const auto colour = [&](uint32_t color, float share) {
            own.colour = own.colour.towards(sculpture::colour(color), share);
        };
        // Grows from the sea to the land, with the coast at -14. At y = 0, x = -20 is water and x
        // = 0 is land.
        const float shore = at.x + 0.5f * at.y + 9 * std::sin(0.13f * at.y);
        const bool isInside = std::abs(at.y) < 30 && std::abs(at.x) < 40;
        // Leaves a blank margin around the picture.
        if (!isInside) return;
        // Each colour goes over the one before: ground first, then the coast, then the road.
        colour(shore < -14 ? 0x4fa4c8 : 0x7fae48, 0.85f);
        colour(0x7a4a20, smooth(2.2f, 1, std::abs(shore + 14)));
        const float road = std::abs(at.y + 10 - 9 * std::sin(0.11f * at.x));
        // The remainder runs from -4.5 to 4.5, so 6 of every 9 units are painted, which makes
        // dashes. The bound of -8 keeps the road off the coast.
        if (shore > -8 && std::remainder(at.x, 9.0f) > -1.5f) colour(0xb01c1c, smooth(2.6f, 1.6f, road));
    };
    const Place head = place.at({16, 20, 17});
    const Chisel pin(things.add(head, pearl(0xd8202a)));
    pin.add(5).ball({}, 13).limb({0, -6, 0}, {0, -27, -6}, 7, 0.8f);
    Chisel(things.add(head, pearl(0xfff6e4))).ball({0, 1, 10}, {5.4f, 5.4f, 4.6f});
    present(brush, things, {50, 51}, 1);
}

void trail(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.nod = 18, .lean = -4});
    putFolded(things, place).dye = [](const Vector& at, Stuff& own) {
        // The height above a winding path, which is at y = -14 for x = -40 and at about -2 for x =
        // -20.
        const float way = at.y + 14 - 12 * std::sin(0.07f * (at.x + 40));
        // Dots sit on the path where x is a multiple of 10. They stop at x = 12, before the
        // question mark.
        const float dot = std::hypot(std::remainder(at.x, 10.0f), way);
        const float isWay = at.x > -40 && at.x < 12 ? smooth(3.4f, 2.4f, dot) : 0.0f;
        own.colour = own.colour.towards(sculpture::colour(0x6a3c1c), isWay);
        // Zero on a frame of 39 by 29 around the middle, negative within it.
        const float edge = std::max(std::abs(at.x) - 39, std::abs(at.y) - 29);
        own.colour = own.colour.towards(sculpture::colour(0xb47c3c), smooth(1.6f, 0.8f, std::abs(edge)));
    };
    const Chisel question(things.add(place.at({19, 1, 16}), pearl(0xd01c26)));
    question.lock({{-11, 12, 0}, {-8, 23, 0}, {3, 26, 0}, {11, 18, 0}, {6, 8, 0}, {0, 2, 0}, {0, -7, 0}}, 4.8f, 4.8f)
        .ball({0, -19, 0}, 5.8f);
    present(brush, things, {50, 51}, 1);
}

void bag(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.aside = -20, .nod = 10});
    putBag(things, place);
    const Chisel flap(things.add(place, silk(0xb8482a)));
    // Its front is at z = 24, so the straps at 20 to 26 show before it and the buckles stand out
    // further still.
    flap.slab({0, 8, 4}, {35, 17, 20}, 11);
    putRoll(things, place, {0, 35, 0});
    const Chisel straps(things.add(place, matter::leather(kStrap)));
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    for (const float x : {-kStrapsAside, kStrapsAside}) {
        straps.slab({x, 2, 23}, {4, 21, 3}, 1.2f);
        gold.slab({x, -11, 26}, {7, 6.4f, 2.6f}, 1.6f);
    }
    present(brush, things, {50, 50}, 1);
}
void openBag(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.aside = -20, .nod = 10});
    putBag(things, place);
    // Its flap hangs down behind what it has covered.
    const Chisel flap(things.add(place, silk(0xb8482a)));
    // Set behind the bag, whose back is at z = -19, so that the opening stays free for the heap.
    flap.slab({0, 28, -22}, {34, 24, 8}, 7.6f, {.nod = -16});
    heapUp(things, place, {{0, 14, 0}, {28, 16, 14}, 44, 8, 32});
    putRoll(things, place, {4, -38, 36});
    present(brush, things, {50, 50}, 1);
    // Comes after the painting, and is given in units of the picture and not of the sculpture.
    brush.stir(Stir::Kind::Glitter, {24, 18, 52, 34}, {50, 40});
}

void boots(Brush& brush) {
    Sculpture things;
    // This boot stands further back and higher, so the second one partly covers it.
    putBoot(things, Place().at({-19, 11, -16}, {.aside = 62, .nod = 8}));
    putBoot(things, Place().at({10, -6, 14}, {.aside = 62, .nod = 8}));
    present(brush, things, {47, 50}, 1);
}

void wingedBoots(Brush& brush) {
    Sculpture things;
    putBoot(things, Place().at({14, 0, 0}, {.aside = 62, .nod = 8}));
    // The longest feather is the highest one.
    constexpr int kFeathers = 4;
    for (int i = 0; i < kFeathers; ++i) {
        const auto down = static_cast<float>(i);
        // Half lengths of 27, 23, 19 and 15, while the lean goes from -38 to -89 degrees, which
        // spreads the feathers like a fan.
        const float half = 27 - 4 * down;
        const Place root = Place().at({10, 2 - 4 * down, 26 - 2 * down}, {.lean = -38 - 17 * down});
        // The middle is as far from the root as the half length, so a feather begins at its root
        // whatever its size.
        Chisel(things.add(root, pearl(0xfff4e0))).ball({0, half, 0}, {7, half, 3});
    }
    // Covers the place where the feathers meet.
    Chisel(things.add(Place({10, -3, 29}), matter::metal(kBrightGold))).ball({}, 6);
    present(brush, things, {48, 50}, 1);
}

void horn(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.aside = -16, .nod = 8});
    Body& bone = things.add(place, pearl(0xf0d6a2));
    // The thickness grows from 4.5 at the tip to 21 at the mouth.
    Chisel(bone).lock({{-42, 34, 0}, {-36, 6, 0}, {-12, -18, 0}, {18, -16, 0}, {34, 8, 0}}, 4.5f, 21, 12);
    bone.dye = [](const Vector& at, Stuff& own) {
        own.colour = own.colour.towards(sculpture::colour(0x7a4420), 0.8f * smooth(-10, -44, at.x));
    };
    const Place mouth = place.at({33, 12, 0}, {.nod = 20, .lean = -14});
    // Works on the bone but in the frame of the mouth, and cuts it off flat above y = 2 there.
    Chisel(bone, mouth).carve().slab({0, 32, 0}, {40, 30, 40}, 0);
    // A dark disc over the cut makes the horn look hollow. It ends at y = 3, and the rim is carved
    // out from y = 1, so it stays in sight.
    Chisel(things.add(mouth, matter::cloth(0x2a1008))).cone({0, 2, 0}, {20, 1, 20}, 1, 0.5f);
    const auto band = [&](const Vector& at, const Vector& way, float radius, float high) {
        // Point and direction are given in the frame of the horn and must be brought out of it, as
        // the new Place does not start from the horn's. The band then has its axis along the
        // direction.
        Body& gold = things.add(Place::along(place.out(at), place.way(way)), matter::metal(kBrightGold));
        Chisel(gold).cone({}, {radius, high, radius}, 1.1f, 1.5f);
    };
    band({-42, 34, 0}, {-0.1f, 1, 0}, 6.5f, 5);
    band({-20, -13, 0}, {1, -0.6f, 0}, 13.5f, 4);
    const Chisel rim(things.add(mouth, matter::metal(kBrightGold)));
    rim.cone({0, 4, 0}, {22, 6, 22}, 1.12f, 2);
    rim.carve(0.5f).cone({0, 10, 0}, {19, 9, 19}, 1.12f, 1);
    present(brush, things, {50, 53}, 1);
}

}  // namespace carving
