/*
 * Draws the people of a town as small posed sculptures, built anew for each call, so that the step
 * in `Act` alone tells which picture of a deed is shown. An act picks a row of looks and a deed;
 * the looks are copied and given the tool or mood that the deed calls for. Then bones are posed,
 * turned towards the viewer, covered with a carved body and painted at the foot point. Deeds
 * before `Talks` are computed as strides, the later ones are looked up in a table. Posing has to
 * come before turning, and turning before carving, since things in the hands are built where the
 * hands ended up.
 */
#include "sandbox/painter/town/Townsfolk.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Burden.h"
#include "sandbox/painter/sculpture/Tools.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace townsfolk {

namespace {

using namespace traits;
using sculpture::Bones;
using sculpture::Chisel;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Side;
using sculpture::Vector;

// Cloth that the sun has bleached: heroes alone wear strong colours.
constexpr Ink kSky{0xd8ecff, 0x8cb8e4, 0x3c5c88};
constexpr Ink kMeadow{0xe4f4c0, 0xa4c878, 0x4c6c34};
constexpr Ink kRose{0xffe0d4, 0xe89484, 0x8c4440};
constexpr Ink kButter{0xfff4cc, 0xf0d088, 0x8c6c34};
constexpr Ink kLilac{0xf0e4ff, 0xbca4dc, 0x5c4880};
constexpr Ink kFlax{0xfffaf0, 0xf0e4cc, 0x9c8c74};
constexpr Ink kTrousers{0xc8b8a8, 0x94806c, 0x504038};
constexpr Ink kTan{0xd8a878, 0xa87448, 0x58381c};

// A row that leaves out `high` keeps 1, as the first one does; 0.72 makes somebody 72 high where a
// grown man is 100.
struct Townsman {
    Looks looks;
    /// Beside a grown man.
    float high = 1;
};

/// In the order of `Who`.
const std::array kTownsfolk{
    Townsman{{{Man, Grown, Smile, Broad, &kFair, Unhurt, Bear},
              {Bald, &kChestnut, Bare, &kFlax, Full},
              {&kFlax, &kTan, Apron}}},
    Townsman{{{Woman, Young, Smile, Strong, &kFair, Freckles, Fox},
              {Braids, &kRed, Kerchief, &kFlax},
              {&kSky, &kFlax, Robe}},
             0.95f},
    Townsman{{{Man, Old, Smile, Slight, &kFair, Unhurt, Gaunt},
              {Long, &kGrey, Bare, &kMeadow, Flowing},
              {&kMeadow, &kTan, Robe}},
             0.92f},
    Townsman{
        {{Woman, Child, Laugh, Slight, &kFair, Unhurt, Imp}, {Braids, &kBlond, Bare, &kRose}, {&kRose, &kFlax, Robe}},
        0.72f},
    Townsman{{{Man, Child, Laugh, Slight, &kFair, Freckles, Boyish},
              {Short, &kRed, Bare, &kRose},
              {&kButter, &kTan, Gambeson}},
             0.74f},
    Townsman{
        {{Woman, Grown, Speaking, Broad, &kBrown, Unhurt, Round}, {Bun, &kCoal, Bare, &kFlax}, {&kRose, &kFlax, Robe}},
        0.95f},
    Townsman{{{Man, Grown, Smile, Strong, &kTanned, Unhurt, Plain},
              {Short, &kChestnut, FeatherCap, &kTan, Moustache},
              {&kMeadow, &kTan, Gambeson}}},
    Townsman{{{Man, Grown, Smile, Broad, &kTanned, Unhurt, Bear},
              {Bald, &kCoal, Bare, &kTan, Full},
              {&kFlax, &kTan, Apron}}},
    Townsman{{{Man, Grown, Smile, Broad, &kFair, Unhurt, Round},
              {Short, &kRed, Kerchief, &kRose, Full},
              {&kFlax, &kTan, Gambeson}}},
    Townsman{{{Man, Young, Smile, Strong, &kBrown, Unhurt, Boyish},
              {Short, &kCoal, Kerchief, &kButter},
              {&kSky, &kTan, Gambeson}}},
    Townsman{{{Woman, Old, Smile, Broad, &kFair, Unhurt, Round}, {Bun, &kGrey, Bare, &kFlax}, {&kLilac, &kFlax, Robe}},
             0.92f},
    Townsman{{{Man, Young, Smile, Strong, &kFair, Freckles, Boyish},
              {Short, &kBlond, KettleHat, &kSilver},
              {&kSky, &kTan, Gambeson}}},
    Townsman{{{Man, Grown, Smile, Broad, &kTanned, Unhurt, Ox},
              {Short, &kCoal, KettleHat, &kSilver, Moustache},
              {&kRose, &kTan, Gambeson}}},
    Townsman{{{Man, Grown, Fierce, Broad, &kTanned, Unhurt, Ox},
              {Short, &kCoal, Hood, &kWine, Full},
              {&kWine, &kTan, Gambeson}}},
};

/// Where a hand is and which way its thumb points, told from the middle between the shoulders.
struct Grip {
    // In the axes of the chest: x goes aside and is negative for the left hand, y goes up, z goes
    // forward.
    Vector at;
    // Unlike the position, this direction isn't turned along with the chest.
    Vector thumb;
    sculpture::Grasp grasp = sculpture::Grasp::Fist;
};
void reach(Bones& bones, Side side, const Grip& grip) {
    // The chest is read as it stands now, so it has to be turned before the hands are placed.
    // Sweeping lives on that: both its postures have the same grips, and only the chest, turning
    // from -18 to 22, swings the broom.
    const Vector hand = bones.chest.out(grip.at);
    bones.reach(side, Place::along(hand, grip.thumb, hand - bones.arm(side).shoulder), {sign(side), -0.7f, -0.4f},
                grip.grasp);
}

/// How somebody works on the spot.
struct Posture {
    Grip left;
    Grip right;
    /// How far he bends his knees.
    float sunk = 0;
    sculpture::Turn chest = {};
};
constexpr sculpture::Grasp kOpen = sculpture::Grasp::Open;
/// Two for each deed, from the first one on that nobody does on his way.
constexpr std::array<std::array<Posture, 2>, 9> kWork{
    {// Talks
     {{{{{-24, -34, 8}, {0.4f, 0.6f, 0.6f}}, {{22, -26, 26}, {0.5f, 1, 0.2f}, kOpen}},
       {{{-24, -34, 8}, {0.4f, 0.6f, 0.6f}}, {{26, -8, 32}, {0.5f, 1, 0.2f}, kOpen}}}},
     // Cheers
     {{{{{-46, 38, 8}, {0, 1, 0}, kOpen}, {{46, 38, 8}, {0, 1, 0}, kOpen}},
       {{{-52, 22, 8}, {0, 1, 0}, kOpen}, {{52, 22, 8}, {0, 1, 0}, kOpen}}}},
     // Sweeps
     {{{{{-6, -14, 28}, {0.1f, 1, -0.5f}}, {{4, -36, 38}, {0.1f, 1, -0.5f}}, 3, {.aside = -18, .nod = 16}},
       {{{-6, -14, 28}, {0.1f, 1, -0.5f}}, {{4, -36, 38}, {0.1f, 1, -0.5f}}, 3, {.aside = 22, .nod = 16}}}},
     // Hammers
     {{{{{-40, 34, 12}, {0, 1, -0.4f}}, {{20, -30, 24}, {0, 1, 0.3f}}, 2, {.nod = -4}},
       {{{-10, -22, 44}, {0, 0.3f, 1}}, {{20, -30, 24}, {0, 1, 0.3f}}, 6, {.nod = 18}}}},
     // Pulls
     {{{{{-4, 18, 34}, {0, 1, 0}}, {{4, 36, 34}, {0, 1, 0}}, 2, {.nod = 4}},
       {{{-4, -22, 34}, {0, 1, 0}}, {{4, -4, 34}, {0, 1, 0}}, 10, {.nod = -14}}}},
     // Thrusts
     {{{{{-14, -26, 2}, {0, 0.1f, 1}}, {{14, -22, 18}, {0, 0.1f, 1}}, 2},
       {{{-6, -18, 30}, {0, 0.1f, 1}}, {{8, -16, 46}, {0, 0.1f, 1}}, 8}}},
     // Drinks
     {{{{{-24, -40, 8}, {0.4f, 0.6f, 0.6f}}, {{30, -26, 26}, {0, 1, 0}}},
       {{{-24, -40, 8}, {0.4f, 0.6f, 0.6f}}, {{34, 16, 26}, {0, 1, 0}}, 0, {.nod = -6}}}},
     // Threatens
     {{{{{-24, -40, 8}, {0.4f, 0.6f, 0.6f}}, {{38, 34, 26}, {0, 1, 0}}, 2, {.nod = 8}},
       {{{-24, -40, 8}, {0.4f, 0.6f, 0.6f}}, {{26, 14, 42}, {0, 1, 0.4f}}, 4, {.nod = 14}}}},
     // Trembles
     {{{{{-15, 16, 26}, {0.2f, 1, 0}, kOpen}, {{15, 16, 26}, {-0.2f, 1, 0}, kOpen}, 5, {.aside = -6}},
       {{{-17, 12, 26}, {0.2f, 1, 0}, kOpen}, {{17, 12, 26}, {-0.2f, 1, 0}, kOpen}, 9, {.aside = 6}}}}}};

// Sinks the body first, then puts the feet back at height 0, so that the knees take up the
// difference, and places the hands last, from the lowered and turned chest. The feet stand 13 to
// either side and 12 before or behind the middle.
void work(Bones& bones, const Posture& posture) {
    bones.moveTo(Place({0, -posture.sunk, 0}));
    for (const Side side : sculpture::kSides)
        bones.step(side, Place({13 * sign(side), 0, -12 * sign(side)}).at({}, {.aside = 14 * sign(side)}));
    bones.turnChest(posture.chest);
    reach(bones, Side::Left, posture.left);
    reach(bones, Side::Right, posture.right);
}

/// One foot goes before him and the other one back, as far as told, while his arms swing against them.
void stride(Bones& bones, float length, float swing) {
    // With a length of 26, the foot on the side of sign 1 stands flat at z 26; the other is at z
    // -26, lifted by 13 and tipped by 41.6 degrees. A negative length swaps them, and 0 sets both
    // flat beside each other.
    for (const Side side : sculpture::kSides) {
        const float out = sign(side);
        const float lift = std::max(0.0f, -out * length);
        bones.step(side, Place({8 * out, 0.5f * lift, length * out}).at({}, {.aside = 8 * out, .nod = 1.6f * lift}));
        // The swing is subtracted where the length is added, which sends each hand against the
        // foot of its side. Hands also rise by a third of the swing: at 30 they are at -41 instead
        // of -51.
        reach(bones, side, {{26 * out, -51 + std::abs(swing) / 3, 4 - swing * out}, {0, 0, 1}});
    }
}

void go(Bones& bones, const Act& act) {
    // Steps 0, 1, 2, 3 give 0, 1, 0, -1: feet together, one foot ahead, together, the other ahead.
    // Step 4 begins anew.
    const float step = std::sin(static_cast<float>(act.step) * std::numbers::pi_v<float> / 2);
    switch (act.deed) {
        case Deed::Runs:
            bones.turnChest({.nod = 12});
            // A runner skips the pictures with his feet together and changes between the two
            // widest strides, so his series repeats after two steps.
            return act.step % 2 == 1 ? stride(bones, 26, 30) : stride(bones, -26, -30);
        case Deed::CarriesBasket:
            stride(bones, 16 * step, 0);
            return sculpture::take(bones, sculpture::Burden::Basket);
        case Deed::CarriesStone:
            stride(bones, 13 * step, 0);
            // `stride` has already placed the hands for walking. Once the chest leans back they
            // are placed again, now in front of it, 15 to either side, where they hold the stone.
            bones.turnChest({.nod = -8});
            for (const Side side : sculpture::kSides) reach(bones, side, {{15 * sign(side), -34, 24}, {0, 0.3f, 1}});
            return;
        default:
            return stride(bones, 18 * step, 22 * step);
    }
}

// Depends on the order of `Deed`: all that comes before `Talks` is done on the way, and the rest
// index `kWork` by their distance from `Talks`, so `Drinks` finds row 6. A new deed on the spot
// needs its row at the same position. The step must not be negative, as its remainder is used as
// an index too.
void pose(Bones& bones, const Act& act) {
    if (act.deed < Deed::Talks) return go(bones, act);
    const auto deed = static_cast<size_t>(act.deed) - static_cast<size_t>(Deed::Talks);
    work(bones, kWork[deed][static_cast<size_t>(act.step % 2)]);
}

void broom(Sculpture& sculpture, const Bones& bones) {
    const Vector& high = bones.arm(Side::Left).hand.origin();
    const Vector& low = bones.arm(Side::Right).hand.origin();
    const Vector way = (low - high).unit();
    // How far the stick goes on below the lower hand until it is 14 above the ground, which leaves
    // room for the twigs. With that hand at 54 and a slope of -0.8 this is 50, and 54 - 0.8 * 50 =
    // 14. The lower bound of 0.2 keeps a stick held almost level from growing without end.
    const float far = (low.y - 14) / std::max(0.2f, -way.y);
    const Vector end = low + way * far;
    sculpture::Body& stick = sculpture.add(Place(), sculpture::leatherOf(kTan));
    Chisel(stick).limb(high - way * 12, end, 1.8f, 1.8f);
    sculpture::Body& twigs = sculpture.add(Place(), sculpture::leatherOf(kThatch));
    Chisel(twigs).limb(end, end + way * 14, 3, 9);
}

void stone(Sculpture& sculpture, const Bones& bones) {
    // The point between the hands is taken into the axes of the chest and back out as a place, so
    // that the stone turns and leans with the chest instead of staying level. Its half width of 15
    // matches the grips in `go`.
    const Vector middle = (bones.arm(Side::Left).hand.origin() + bones.arm(Side::Right).hand.origin()) * 0.5f;
    sculpture::Body& body = sculpture.add(bones.chest.at(bones.chest.in(middle)), sculpture::clothOf(kStone));
    Chisel(body).slab({0, 8, 2}, {15, 10, 11}, 2);
}

/// Softer than that on heroes, from above, as it falls on roofs and walls.
sculpture::Light daylight() {
    sculpture::Light light;
    // From the left, above and in front, which fits the shadows that `throwShadow` lays to the
    // right.
    light.towardsSun = Vector{-0.42f, 0.72f, 0.55f}.unit();
    light.sun = {1.6f, 1.48f, 1.26f};
    light.sky = {0.66f, 0.7f, 0.82f};
    light.ground = {0.46f, 0.44f, 0.36f};
    light.rim = {0.4f, 0.42f, 0.5f};
    return light;
}

// Height of a grown man in the units of the sculpture; asking for 78 paints at a scale of 0.5.
constexpr float kManHigh = 156;

/// Heads are so much larger than on portraits, but not the necks below them.
void carve(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    constexpr float kHead = 2.1f;
    constexpr Vector kNeck{0, -15, -2};
    sculpture::legs(sculpture, bones, looks);
    sculpture::torso(sculpture, bones, looks);
    for (const Side side : sculpture::kSides) sculpture::arm(sculpture, bones, looks, side);
    sculpture::tool(sculpture, bones, looks);
    // Neck and shoulders are shrunk on a copy by as much as the head grows later, so they come out
    // at their usual size: a neck of 10 becomes 4.8 and then 10 again. The body above was carved
    // from the unchanged bones.
    Bones small = bones;
    small.frame.neck /= kHead;
    small.frame.shoulders /= kHead;
    // Everything added from here on is enlarged about a point low in the neck. Limbs and tools
    // must therefore be carved before this count, and only what belongs to the head after it.
    const size_t first = sculpture.count();
    sculpture::head(sculpture, small, looks);
    sculpture::hair(sculpture, small, looks);
    sculpture::beard(sculpture, small, looks);
    sculpture::headgear(sculpture, small, looks);
    sculpture.enlarge(first, bones.head.out(kNeck), kHead);
}

void paintAs(Brush& brush, Point foot, float high, Looks looks, const Act& act) {
    // One looks down on them, and sees their faces.
    constexpr float kFromAbove = 16;
    constexpr float kToUs = -16;
    if (act.deed == Deed::Thrusts) looks.tool = Spear;
    if (act.deed == Deed::Drinks) looks.tool = Mug;
    if (act.deed == Deed::Trembles) looks.mood = Worried;
    // In the hammering postures it is the left hand that is raised and falls, so the hammer goes
    // to the other hand than usual.
    if (act.deed == Deed::Hammers) {
        looks.tool = Hammer;
        looks.hand = Other;
    }
    Person stature = looks;
    // Set on a copy that only the bones are made from; carving still gets the looks as they are.
    stature.isAfar = true;
    Bones bones(stature);
    bones.frame.features = 1.2f;
    bones.frame.gear = 1.6f;
    pose(bones, act);
    bones.look({.aside = kToUs});
    // The turn aside lies within the tilt, so he turns on ground that is itself tipped towards us.
    // The other way round, the tilt would turn along with him and make him lean sideways.
    bones.moveTo(Place().at({}, {.nod = kFromAbove}).at({}, {.aside = act.aside}));
    Sculpture sculpture(daylight());
    carve(sculpture, bones, looks);
    if (act.deed == Deed::Sweeps) broom(sculpture, bones);
    if (act.deed == Deed::CarriesStone) stone(sculpture, bones);
    if (act.deed == Deed::CarriesBasket) sculpture::burden(sculpture, bones, sculpture::Burden::Basket);
    sculpture.paint(brush, foot, high / kManHigh);
}

}  // namespace

// Counts on the soldiers, and the robber, coming last in `Who`, from `Recruit` on: 11 is the baker
// again and 25 the girl. The number must not be negative.
Who anyone(int number) {
    return static_cast<Who>(number % static_cast<int>(Who::Recruit));
}

void paint(Brush& brush, Point foot, float high, const Act& act) {
    // The row is shared, so the looks are copied before the trousers, which are the same for all,
    // are put in.
    const auto& [usual, size] = rowFor(kTownsfolk, act.who);
    Looks looks = usual;
    looks.trousers = &kTrousers;
    paintAs(brush, foot, high * size, looks, act);
}

// Main hand and upright hold fit the drinking postures, where the right hand lifts the mug that
// replaces the hero's own tool. `who` stays empty because `paintAs` doesn't read it.
void paintGuest(Brush& brush, Point foot, float high, int hero, int step) {
    Looks looks = people::looksOfHero(hero);
    looks.hand = Looks::Hand::Main;
    looks.hold = Looks::Hold::Upright;
    looks.cape = nullptr;
    throwShadow(brush, foot, high);
    paintAs(brush, foot, high, looks, {{}, Deed::Drinks, step, 20});
}

void throwShadow(Brush& brush, Point foot, float high) {
    constexpr uint32_t kShade = 0x182446;
    // Measures the lying figure in parts of its height: `up` runs to the right from the heels,
    // `aside` across. At a height of 100 the middle of the head, 0.51 up, is 51 to the right and
    // 2.55 down.
    const auto at = [&](float up, float aside) { return foot + Point{up, 0.05f * up + aside} * high; };
    brush.soft(0.03f * high, [&] {
        // He lies there from his heels to his head.
        brush
            .polygon({at(-0.05f, -0.05f), at(0.2f, -0.035f), at(0.24f, -0.065f), at(0.4f, -0.06f), at(0.44f, -0.02f),
                      at(0.44f, 0.02f), at(0.4f, 0.06f), at(0.24f, 0.065f), at(0.2f, 0.035f), at(-0.03f, 0.06f),
                      at(-0.04f, 0.02f), at(0.14f, 0), at(-0.04f, -0.015f)})
            .fill(kShade, 0.5f);
        brush.ellipse(at(0.51f, 0), 0.09f * high, 0.055f * high).fill(kShade, 0.5f);
    });
    // A patch right below the feet ties him to the ground. It fades out by itself and so needs no
    // softening.
    brush.ellipse(foot, 0.13f * high, 0.04f * high).fillOut(kShade, kShade, 0.6f, 0);
}

void paintOnGround(Brush& brush, Point foot, float high, const Act& act) {
    // `paint` applies the size of the person itself, but the shadow has to be told. It comes
    // first, to lie beneath the figure.
    throwShadow(brush, foot, high * rowFor(kTownsfolk, act.who).high);
    paint(brush, foot, high, act);
}

}  // namespace townsfolk
