#include "sandbox/painter/town/Townsfolk.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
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
    Townsman{{{Man, Young, Smile, Strong, &kFair, Freckles, Boyish},
              {Short, &kBlond, KettleHat, &kSilver},
              {&kSky, &kTan, Gambeson}}},
    Townsman{{{Man, Grown, Smile, Broad, &kTanned, Unhurt, Ox},
              {Short, &kCoal, KettleHat, &kSilver, Moustache},
              {&kRose, &kTan, Gambeson}}},
};

/// Where a hand is and which way its thumb points, told from the middle between the shoulders.
void reach(Bones& bones, Side side, const Vector& at, const Vector& thumb,
           sculpture::Grasp grasp = sculpture::Grasp::Fist) {
    const Vector hand = bones.chest.out(at);
    bones.reach(side, Place::along(hand, thumb, hand - bones.arm(side).shoulder), {sign(side), -0.7f, -0.4f}, grasp);
}

/// Each foot before or behind him, while arms swing against the legs.
void stride(Bones& bones, float step, float length, float swing) {
    for (const Side side : sculpture::kSides) {
        const float out = sign(side);
        const float lift = std::max(0.0f, -out * step);
        bones.step(
            side,
            Place({8 * out, 0.5f * length * lift, length * out * step}).at({}, {.aside = 8 * out, .nod = 30 * lift}));
        reach(bones, side, {26 * out, -51 + std::abs(swing * step) / 3, 4 - swing * out * step}, {0, 0, 1});
    }
}

void standFirm(Bones& bones, float sunk) {
    bones.moveTo(Place({0, -sunk, 0}));
    for (const Side side : sculpture::kSides)
        bones.step(side, Place({13 * sign(side), 0, -12 * sign(side)}).at({}, {.aside = 14 * sign(side)}));
}

void pose(Bones& bones, Looks& looks, const Act& act) {
    const bool isSecond = act.step % 2 == 1;
    const float step = std::sin(static_cast<float>(act.step) * std::numbers::pi_v<float> / 2);
    switch (act.deed) {
        case Deed::Walks:
            return stride(bones, step, 18, 18);
        case Deed::Runs:
            bones.turnChest({.nod = 12});
            return stride(bones, isSecond ? 1 : -1, 26, 30);
        case Deed::CarriesBasket:
            stride(bones, step, 16, 0);
            return sculpture::take(bones, sculpture::Burden::Basket);
        case Deed::CarriesStone:
            stride(bones, step, 13, 0);
            bones.turnChest({.nod = -8});
            for (const Side side : sculpture::kSides) reach(bones, side, {15 * sign(side), -34, 24}, {0, 0.3f, 1});
            return;
        case Deed::Talks:
            standFirm(bones, 0);
            reach(bones, Side::Right, isSecond ? Vector{26, -8, 32} : Vector{22, -26, 26}, {0.5f, 1, 0.2f},
                  sculpture::Grasp::Open);
            return reach(bones, Side::Left, {-24, -34, 8}, {0.4f, 0.6f, 0.6f});
        case Deed::Cheers:
            standFirm(bones, 0);
            for (const Side side : sculpture::kSides)
                reach(bones, side, {(isSecond ? 52.0f : 46.0f) * sign(side), isSecond ? 22.0f : 38.0f, 8}, {0, 1, 0},
                      sculpture::Grasp::Open);
            return;
        case Deed::Sweeps:
            standFirm(bones, 3);
            bones.turnChest({.aside = isSecond ? 22.0f : -18.0f, .nod = 16});
            reach(bones, Side::Left, {-6, -14, 28}, {0.1f, 1, -0.5f});
            return reach(bones, Side::Right, {4, -36, 38}, {0.1f, 1, -0.5f});
        case Deed::Hammers:
            standFirm(bones, isSecond ? 6 : 2);
            bones.turnChest({.nod = isSecond ? 18.0f : -4.0f});
            looks.tool = Hammer;
            looks.hand = Other;
            reach(bones, Side::Left, isSecond ? Vector{-10, -22, 44} : Vector{-40, 34, 12},
                  isSecond ? Vector{0, 0.3f, 1} : Vector{0, 1, -0.4f});
            return reach(bones, Side::Right, {20, -30, 24}, {0, 1, 0.3f});
        case Deed::Pulls:
            standFirm(bones, isSecond ? 10 : 2);
            bones.turnChest({.nod = isSecond ? -14.0f : 4.0f});
            reach(bones, Side::Right, {4, isSecond ? -4.0f : 36.0f, 34}, {0, 1, 0});
            return reach(bones, Side::Left, {-4, isSecond ? -22.0f : 18.0f, 34}, {0, 1, 0});
        case Deed::Thrusts:
            standFirm(bones, isSecond ? 8 : 2);
            looks.tool = Spear;
            reach(bones, Side::Right, isSecond ? Vector{8, -16, 46} : Vector{14, -22, 18}, {0, 0.1f, 1});
            return reach(bones, Side::Left, isSecond ? Vector{-6, -18, 30} : Vector{-14, -26, 2}, {0, 0.1f, 1});
    }
}

void broom(Sculpture& sculpture, const Bones& bones) {
    const Vector& high = bones.arm(Side::Left).hand.origin();
    const Vector& low = bones.arm(Side::Right).hand.origin();
    const Vector way = (low - high).unit();
    const float far = (low.y - 14) / std::max(0.2f, -way.y);
    const Vector end = low + way * far;
    sculpture::Body& stick = sculpture.add(Place(), sculpture::leatherOf(kTan));
    Chisel(stick).limb(high - way * 12, end, 1.8f, 1.8f);
    sculpture::Body& twigs = sculpture.add(Place(), sculpture::leatherOf(kThatch));
    Chisel(twigs).limb(end, end + way * 14, 3, 9);
}

void stone(Sculpture& sculpture, const Bones& bones) {
    const Vector middle = (bones.arm(Side::Left).hand.origin() + bones.arm(Side::Right).hand.origin()) * 0.5f;
    sculpture::Body& body = sculpture.add(bones.chest.at(bones.chest.in(middle)), sculpture::clothOf(kStone));
    Chisel(body).slab({0, 8, 2}, {15, 10, 11}, 2);
}

/// Softer than that on heroes, from above, as it falls on roofs and walls.
sculpture::Light daylight() {
    sculpture::Light light;
    light.towardsSun = Vector{-0.42f, 0.72f, 0.55f}.unit();
    light.sun = {1.6f, 1.48f, 1.26f};
    light.sky = {0.66f, 0.7f, 0.82f};
    light.ground = {0.46f, 0.44f, 0.36f};
    light.rim = {0.4f, 0.42f, 0.5f};
    return light;
}

constexpr float kManHigh = 172;

/// Heads are so much larger than on portraits, but not the necks below them.
void carve(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    constexpr float kHead = 3;
    constexpr Vector kNeck{0, -15, -2};
    sculpture::legs(sculpture, bones, looks);
    sculpture::torso(sculpture, bones, looks);
    for (const Side side : sculpture::kSides) sculpture::arm(sculpture, bones, looks, side);
    sculpture::tool(sculpture, bones, looks);
    Bones small = bones;
    small.frame.neck /= kHead;
    small.frame.shoulders /= kHead;
    const size_t first = sculpture.count();
    sculpture::head(sculpture, small, looks);
    sculpture::hair(sculpture, small, looks);
    sculpture::beard(sculpture, small, looks);
    sculpture::headgear(sculpture, small, looks);
    sculpture.enlarge(first, bones.head.out(kNeck), kHead);
}

}  // namespace

Who anyone(int number) {
    return static_cast<Who>(number % static_cast<int>(Who::Recruit));
}

void paint(Brush& brush, Point foot, float high, const Act& act) {
    constexpr float kToUs = -16;
    const auto& [usual, size] = kTownsfolk[static_cast<size_t>(act.who)];
    Looks looks = usual;
    looks.trousers = &kTrousers;
    Person stature = looks;
    stature.isAfar = true;
    Bones bones(stature);
    bones.frame.features = 1.2f;
    bones.frame.gear = 1.6f;
    pose(bones, looks, act);
    bones.look({.aside = kToUs});
    // One looks down on them, and sees their faces.
    constexpr float kFromAbove = 16;
    bones.moveTo(Place().at({}, {.nod = kFromAbove}).at({}, {.aside = act.aside}));
    Sculpture sculpture(daylight());
    carve(sculpture, bones, looks);
    if (act.deed == Deed::Sweeps) broom(sculpture, bones);
    if (act.deed == Deed::CarriesStone) stone(sculpture, bones);
    if (act.deed == Deed::CarriesBasket) sculpture::burden(sculpture, bones, sculpture::Burden::Basket);
    sculpture.paint(brush, foot, high * size / kManHigh);
}

void throwShadow(Brush& brush, Point foot, float high) {
    constexpr uint32_t kShade = 0x182446;
    brush.turned(foot, 8, [&] {
        brush.ellipse(foot + Point{0.22f * high, 0}, 0.36f * high, 0.08f * high).fillOut(kShade, kShade, 0.62f, 0);
    });
    brush.ellipse(foot, 0.2f * high, 0.07f * high).fillOut(kShade, kShade, 0.7f, 0);
}

void paintOnGround(Brush& brush, Point foot, float high, const Act& act) {
    throwShadow(brush, foot, high * kTownsfolk[static_cast<size_t>(act.who)].high);
    paint(brush, foot, high, act);
}

}  // namespace townsfolk
