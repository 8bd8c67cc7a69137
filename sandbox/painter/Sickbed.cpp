/*
 * Paints somebody in a sickbed as layers on one brush: the headboard, then a weapon on its hook,
 * then the patient under blanket and footboard. The solid parts are sculptures, and there are two
 * of them because the flat weapon and a soft shadow have to come between. Helpers add a body of
 * one stuff to a sculpture, and a chisel then shapes that body. In the sculptures x runs across
 * the bed, y upwards, and z from its head to its foot.
 */
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Household.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/Soldiers.h"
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
constexpr Point kGround{50, 125};
constexpr std::array kBoth{-1.0f, 1.0f};

/// Candles on the left, and the evening behind the windows.
sculpture::Light lightOfWard() {
    sculpture::Light light;
    light.sun = {1.75f, 1.46f, 1.1f};
    light.sky = {0.46f, 0.42f, 0.5f};
    light.rim = {1.1f, 0.7f, 0.45f};
    return light;
}

// The dye lightens and darkens the wood by at most 0.12 of its colour. Its waves are quick across
// x and slow along y, so the grain runs upright.
Body& oak(Sculpture& bed) {
    Body& body = bed.add(Place(), {.kind = Stuff::Kind::Leather, .colour = colour(0x74482a)});
    body.dye = [](const Vector& at, Stuff& stuff) {
        const float fibre = std::sin(0.9f * at.x + 2.4f * std::sin(0.37f * at.x) + 0.9f * std::sin(0.07f * at.y));
        stuff.colour = stuff.colour * (1 + 0.12f * fibre);
    };
    return body;
}

Body& brass(Sculpture& bed) {
    return bed.add(Place(), {.kind = Stuff::Kind::Metal, .colour = colour(0xb98a40)});
}

Body& linen(Sculpture& bed) {
    Body& body = bed.add(Place(), {.kind = Stuff::Kind::Cloth, .colour = colour(0xf4ead8)});
    // Two waves at nearly right angles are multiplied, which gives soft dents of at most 0.5
    // instead of stripes.
    body.relief = [](const Vector& at) {
        return 0.5f * std::sin(0.32f * at.x + 0.16f * at.y) * std::sin(0.21f * at.y - 0.13f * at.x);
    };
    return body;
}

void headboard(Sculpture& bed) {
    const Chisel wood(oak(bed));
    constexpr int kCorners = 12;
    std::vector<Point> arch{{-42, 30}};
    // Thirteen points from x -42 to 42: the cosine is about 0 at both ends and 1 in the middle, so
    // the edge climbs from 92 to 108 and falls back.
    for (int i = 0; i <= kCorners; ++i) {
        const float x = -1 + 2 * static_cast<float>(i) / kCorners;
        arch.push_back({42 * x, 92 + 16 * std::cos(1.5708f * x)});
    }
    arch.push_back({42, 30});
    wood.plate({0, 0, -16}, arch, 2, 1.2f);
    const Chisel knobs(brass(bed));
    for (const float side : kBoth) {
        wood.limb({side * 43, 0, -14}, {side * 43, 98, -14}, 3.8f, 3.8f);
        knobs.ball({side * 43, 104, -14}, 5);
    }
    Chisel(linen(bed)).ball({0, 70, -6}, {37, 22, 7}).ball({0, 56, -4}, {38, 14, 8});
}

/// He sits up, and his hands lie on the blanket.
void patient(Sculpture& bed, int number) {
    // The looks start as those of his house, then what belongs to battle is replaced. This has to
    // happen before the pose is worked out, since poseOf is given these looks.
    Looks looks = people::looksOf(people::houseOf(number));
    looks.headgear = Looks::Headgear::Kerchief;
    looks.gear = &kCloth;
    looks.chest = Looks::Chest::Robe;
    looks.metal = &kCloth;
    looks.cloth = &kCloth;
    looks.mood = Looks::Mood::Calm;
    looks.tool = Looks::Tool::Unarmed;
    looks.beast = nullptr;
    sculpture::Bones bones = sculpture::poseOf(looks);
    bones.moveTo(Place({0, -67, 2}).at({}, {.nod = -9}));
    // The hands reach only after the body has been moved, because their goals are places in the
    // bed: 13 to each side and 45 high.
    for (const sculpture::Side side : sculpture::kSides) {
        const float out = sign(side);
        bones.reach(side, Place::along({out * 13, 45, 27}, {-out, 0.1f, 0.3f}, {-out * 0.4f, -0.3f, 1}),
                    {out, -0.6f, 0}, sculpture::Grasp::Loose);
    }
    sculpture::somebody(bed, bones, looks, sculpture::Extent::Half);
}

/// The blanket lies over his legs, with its linen turned down.
void blanket(Sculpture& bed, const Ink& cloth) {
    Body& wool = bed.add(Place(), {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    const Chisel over(wool);
    over.slab({0, 25, 24}, {40, 5, 31}, 4, {.nod = 36});
    for (const float side : kBoth) over.add(9).limb({side * 9, 36, 18}, {side * 11, 22, 48}, 9, 8);
    // The folds are weighted by the distance from the middle line, so both sides of the bed get
    // the same weight.
    wool.relief = [](const Vector& at) {
        return 0.9f * std::sin(0.3f * at.x + 0.9f * std::sin(0.12f * at.y)) * sculpture::rise(4, 30, std::abs(at.x));
    };
    Chisel(linen(bed)).lock({{-39, 37, 12}, {-20, 41, 16}, {0, 42, 18}, {20, 41, 16}, {39, 37, 12}}, 5.4f, 5.4f, 8);
}

void footboard(Sculpture& bed) {
    const Chisel wood(oak(bed));
    // The panel is given by its middle and half its size, so it stands from 0 to 25, and the rail
    // runs along that upper edge.
    wood.slab({0, 12.5f, 56}, {43, 12.5f, 2.4f}, 1.4f).limb({-43, 25, 56}, {43, 25, 56}, 2.6f, 2.6f);
    const Chisel knobs(brass(bed));
    for (const float side : kBoth) {
        wood.limb({side * 45, 0, 57}, {side * 45, 29, 57}, 3.8f, 3.8f);
        knobs.ball({side * 45, 34, 57}, 4.8f);
    }
}

/// What hangs at his bed tells what he does when he is well.
void (*weaponOf(int number))(Brush&) {
    // Both are digits of the number: 134 has grade 1 and kind 3, and gets the horseshoe.
    const int grade = number / 100 % 10;
    const int kind = number / 10 % 10;
    // Asked before the kind, so 234 gets the cloak although its kind is 3.
    if (grade == 2) return emblem::cloak;
    if (kind == 2) return grade == 1 ? emblem::hatShield : emblem::staff;
    if (kind == 3) return emblem::horseshoe;
    if (kind == 4) return emblem::bow;
    return grade == 1 ? emblem::shield : emblem::axe;
}

/// On the headboard, by a strap.
void hangOnHook(Brush& brush, Point hook, void (*weapon)(Brush&)) {
    constexpr float kSize = 23;
    const Rect place{hook.x - kSize / 2, hook.y + 2, kSize, kSize};
    // The shadow goes first and 2 to the right, as the candles are on the left. The hook comes
    // last and covers the bend of the strap.
    brush.soft(1, [&] { brush.ellipse({hook.x + 2, hook.y + 15}, 9, 10).fill(0x1c0c06, 0.5f); });
    brush.path({{hook.x - 4, hook.y + 9}, hook, {hook.x + 4, hook.y + 9}}).line(kLeather.dark, 1.8f);
    brush.within(place, [&] { weapon(brush); });
    brush.circle(hook, 2).shade(kGold, 0.5f);
}

}  // namespace

void sickbed(Brush& brush, const Subject& subject) {
    // The width sets the scale. The ground at 125 lies below the square of 100 units, so the
    // picture has to be taller than it is wide.
    const float size = brush.width();
    brush.within({0, 0, size, size}, [&] {
        brush.ellipse({50, 122}, 54, 8).fillOut(0, 0, 0.85f, 0);
        Sculpture back(lightOfWard());
        headboard(back);
        back.paint(brush, kGround, 1);
        // Filled from here on but painted in one go near the end, within a box that starts at -20,
        // is 145 high and so ends on the ground at 125.
        Sculpture front(lightOfWard());
        // If this returns true, the engine has taken the place of the patient, and he, his weapon
        // and the shadow behind him are left out. Blanket and footboard follow in both cases.
        if (!people::paintEngine(brush, subject.number, {22, 12, 56, 73})) {
            hangOnHook(brush, {80, 25}, weaponOf(subject.number));
            brush.ellipse({50, 52}, 27, 30).fillOut(0x3a2018, 0x3a2018, 0.5f, 0);
            patient(front, subject.number);
        }
        // The house must have a cloth, since its pointer is followed here.
        blanket(front, *people::houseOf(subject.number).cloth);
        footboard(front);
        // His gown ends where the bed does.
        brush.box({-10, -20, 120, kGround.y + 20}).inside([&] { front.paint(brush, kGround, 1); });
        // A number fits on its foot.
        brush.box({9, 104, 82, 17}, 2).fillDown(0x1c120c, 0x342214).line(kGold.middle, 0.9f);
    });
}

}  // namespace household
