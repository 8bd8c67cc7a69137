/*
 * Paints a soldier's bed in one of three states. The builders add bodies to a Sculpture that
 * paintBed owns, and these show once it is painted: first the headboard, rails and sheets, then
 * whoever lies there with blanket and footboard. Both sculptures are painted at kGround with scale
 * 1 and their bed parts share inBed(), so they fit together as one bed. The subject's number picks
 * the soldier, his blanket's colour and his weapon.
 */
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/Household.h"
#include "sandbox/painter/sculpture/Parts.h"

using namespace ink;

namespace household {

namespace {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::colour;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

/// On the ground, in the middle of the bed's foot.
constexpr Point kGround{50, 124};
constexpr std::array kBoth{-1.0f, 1.0f};
/// How far its head is from its foot.
constexpr float kLong = 100;

/// One looks down on it from its foot.
Place inBed() {
    // The bed runs from z = 0 at its foot to z = -kLong at its head, with y up. Back and front
    // need the same tilt, or the blanket would part from the sheets.
    return Place().at({}, {.nod = 38});
}

/// Candles on the left, and the evening behind the windows.
sculpture::Light lightOfWard() {
    sculpture::Light light;
    light.sun = {1.75f, 1.46f, 1.1f};
    light.sky = {0.46f, 0.42f, 0.5f};
    light.rim = {1.1f, 0.7f, 0.45f};
    return light;
}

Body& oak(Sculpture& bed) {
    Body& body = bed.add(inBed(), {.kind = Stuff::Kind::Leather, .colour = colour(0x74482a)});
    body.dye = [](const Vector& at, Stuff& stuff) {
        // The fibre lies between -1 and 1, so the colour is scaled by 0.88 to 1.12. It changes
        // fast with x and slowly with y, which draws streaks along the height.
        const float fibre = std::sin(0.9f * at.x + 2.4f * std::sin(0.37f * at.x) + 0.9f * std::sin(0.07f * at.y));
        stuff.colour = stuff.colour * (1 + 0.12f * fibre);
    };
    return body;
}

Body& brass(Sculpture& bed) {
    return bed.add(inBed(), {.kind = Stuff::Kind::Metal, .colour = colour(0xb98a40)});
}

Body& linen(Sculpture& bed) {
    Body& body = bed.add(inBed(), {.kind = Stuff::Kind::Cloth, .colour = colour(0xf4ead8)});
    body.relief = [](const Vector& at) {
        return 0.5f * std::sin(0.32f * at.x + 0.16f * at.y) * std::sin(0.21f * at.y - 0.13f * at.x);
    };
    return body;
}

void headboard(Sculpture& bed) {
    const Chisel wood(oak(bed));
    constexpr int kCorners = 12;
    std::vector<Point> arch{{-42, 0}};
    // Thirteen points draw the curved top from left to right: i = 0 gives (-42, 46), i = 6 the
    // crown at (0, 60), i = 12 gives (42, 46). The points before and after the loop end the
    // outline at the floor.
    for (int i = 0; i <= kCorners; ++i) {
        const float x = -1 + 2 * static_cast<float>(i) / kCorners;
        arch.push_back({42 * x, 46 + 14 * std::cos(1.5708f * x)});
    }
    arch.push_back({42, 0});
    wood.plate({0, 0, -kLong}, arch, 2, 1.2f);
    const Chisel knobs(brass(bed));
    // The wood is worked on after the brass was added, so a body has to stay valid while others
    // join the sculpture.
    for (const float side : kBoth) {
        wood.limb({side * 43, 0, -kLong}, {side * 43, 52, -kLong}, 3.8f, 3.8f);
        wood.slab({side * 42, 15, -kLong / 2}, {2.4f, 6, kLong / 2}, 1);
        knobs.ball({side * 43, 58, -kLong}, 5);
    }
    const Chisel sheets(linen(bed));
    sheets.slab({0, 19, -kLong / 2}, {39, 6, kLong / 2 - 3}, 3);
    sheets.ball({0, 33, -84}, {35, 11, 15}, {.nod = 24});
}

/// He rests on his pillow, with his arms below the blanket.
void patient(Sculpture& bed, int number) {
    Looks looks = people::soldierOf(number);
    looks.headgear = Looks::Headgear::Kerchief;
    looks.gear = &kCloth;
    looks.chest = Looks::Chest::Robe;
    looks.metal = &kCloth;
    looks.cloth = &kCloth;
    looks.mood = Looks::Mood::Calm;
    looks.tool = Looks::Tool::Unarmed;
    looks.beast = nullptr;
    sculpture::Bones bones(looks, sculpture::Extent::Half);
    bones.head = bones.head.at({}, {.aside = -10, .lean = -5});
    bones.moveTo(Place({0, -60, -34}).at({}, {.nod = -14}));
    for (const sculpture::Side side : sculpture::kSides) {
        // The hand is aimed in the bed's frame, for the bones have a place of their own. At y = 20
        // and z = -26 it lies within the blanket's slab, which fills y 19 to 31 and z -41 to -3.
        const float out = sign(side);
        bones.reach(side, Place::along(inBed().out({out * 12, 20, -26}), {-out, 0.1f, 0.3f}, {-out * 0.4f, -0.3f, 1}),
                    {out, -0.6f, -0.4f}, sculpture::Grasp::Loose);
    }
    sculpture::somebody(bed, bones, looks, sculpture::Extent::Half);
}

/// The blanket lies over all of him but his head and his shoulders, with its linen turned down.
void blanket(Sculpture& bed, const Ink& cloth) {
    Body& wool = bed.add(inBed(), {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    const Chisel over(wool);
    over.slab({0, 25, -22}, {42, 6, 19}, 4);
    over.add(9).ball({0, 30, -32}, {34, 10, 12});
    for (const float side : kBoth) over.add(9).limb({side * 9, 31, -30}, {side * 11, 29, -10}, 8, 7);
    wool.relief = [](const Vector& at) {
        return 0.9f * std::sin(0.3f * at.x + 0.9f * std::sin(0.12f * at.z)) * smooth(4, 30, std::abs(at.x));
    };
    Chisel(linen(bed))
        .lock({{-41, 30, -41}, {-24, 37, -42}, {0, 40, -43}, {24, 37, -42}, {41, 30, -41}}, 5.4f, 5.4f, 8);
}

/// Smooth, with its linen turned down: it waits for somebody.
void smoothBlanket(Sculpture& bed, const Ink& cloth) {
    Body& wool = bed.add(inBed(), {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    Chisel(wool).slab({0, 25, -32}, {42, 5, 30}, 4);
    wool.relief = [](const Vector& at) { return 0.5f * std::sin(0.2f * at.x) * std::sin(0.17f * at.z); };
    Chisel(linen(bed)).slab({0, 30, -60}, {42, 2, 6}, 2);
}

/// In a heap at the foot, as it fell.
void thrownBlanket(Sculpture& bed, const Ink& cloth) {
    Body& wool = bed.add(inBed(), {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    const Chisel over(wool);
    over.slab({6, 26, -12}, {40, 5, 11}, 4);
    over.add(9).ball({16, 34, -12}, {24, 13, 11}, {.lean = 14}).ball({-14, 31, -9}, {20, 9, 10}, {.lean = -10});
    wool.relief = [](const Vector& at) { return 1.6f * std::sin(0.34f * at.x + 1.4f * std::sin(0.2f * at.z)); };
    Chisel(linen(bed))
        .lock({{-36, 27, -22}, {-14, 38, -20}, {8, 44, -22}, {30, 42, -20}, {46, 26, -14}}, 4.6f, 4.6f, 8);
}

void footboard(Sculpture& bed) {
    const Chisel wood(oak(bed));
    wood.slab({0, 14, 0}, {43, 14, 2.4f}, 1.4f).limb({-43, 28, 0}, {43, 28, 0}, 2.6f, 2.6f);
    const Chisel knobs(brass(bed));
    for (const float side : kBoth) {
        wood.limb({side * 45, 0, 0}, {side * 45, 32, 0}, 3.8f, 3.8f);
        knobs.ball({side * 45, 37, 0}, 4.8f);
    }
}

/// What lies on his bed tells what he does when he is well.
void (*weaponOf(int number))(Brush&) {
    // The last digit doesn't count: the hundreds give the grade, the tens the kind, and grade 2 is
    // asked first. So 243 gives a cloak although its kind is 4, 143 a bow, 121 a hat shield, 321 a
    // staff, and 311 an axe because no kind matched.
    const int grade = number / 100 % 10;
    const int kind = number / 10 % 10;
    if (grade == 2) return emblem::cloak;
    if (kind == 2) return grade == 1 ? emblem::hatShield : emblem::staff;
    if (kind == 3) return emblem::horseshoe;
    if (kind == 4) return emblem::bow;
    return grade == 1 ? emblem::shield : emblem::axe;
}

/// At his feet.
void layDown(Brush& brush, void (*weapon)(Brush&)) {
    constexpr Rect kPlace{60, 72, 27, 27};
    brush.soft(1, [&] { brush.ellipse({75, 89}, 13, 8).fill(0x1c0c06, 0.3f); });
    brush.within(kPlace, [&] { weapon(brush); });
}

// The order is that of kBlankets in paintBed, which is indexed by the state: a new state needs its
// blanket at the same position there.
enum class Bed : uint8_t { Taken, Left, Made };

void paintBed(Brush& brush, const Subject& subject, Bed state) {
    const float size = brush.width();
    brush.within({0, 0, size, size}, [&] {
        brush.ellipse({50, 100}, 62, 30).fillOut(0, 0, 0.85f, 0);
        Sculpture back(lightOfWard());
        headboard(back);
        back.paint(brush, kGround, 1);
        Sculpture front(lightOfWard());
        // Asked for a taken bed alone, and painted between back and front, so that the engine lies
        // over the sheets and under the blanket. If it answers true, the patient and his weapon
        // are left out, while the blanket stays.
        const bool isEngine = state == Bed::Taken && people::paintEngine(brush, subject.number, {24, 4, 52, 68});
        const bool isTaken = state == Bed::Taken && !isEngine;
        if (isTaken) patient(front, subject.number);
        constexpr std::array kBlankets{blanket, thrownBlanket, smoothBlanket};
        // The soldier is looked up for empty beds too, since the blanket takes its colour from
        // him: his cloth must not be null in any state.
        kBlankets[static_cast<size_t>(state)](front, *people::soldierOf(subject.number).cloth);
        footboard(front);
        // His gown ends where the bed does.
        brush.box({-10, -20, 120, kGround.y + 20}).inside([&] { front.paint(brush, kGround, 1); });
        if (isTaken) layDown(brush, weaponOf(subject.number));
        // This leaves the lambda before the plate is drawn. In the other states the plate reaches
        // from x = 9 to 91, inside the footboard's 7 to 93.
        if (state == Bed::Made) return;
        // A number fits on its foot.
        brush.box({9, 104, 82, 17}, 2).fillDown(0x1c120c, 0x342214).line(kGold.middle, 0.9f);
    });
}

}  // namespace

void sickbed(Brush& brush, const Subject& subject) {
    paintBed(brush, subject, Bed::Taken);
}

void leftBed(Brush& brush, const Subject& subject) {
    paintBed(brush, subject, Bed::Left);
}

void madeBed(Brush& brush, const Subject& subject) {
    paintBed(brush, subject, Bed::Made);
}

}  // namespace household
