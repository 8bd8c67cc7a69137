#include "sandbox/painter/story/Ram.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Wardrobe.h"
#include "sandbox/painter/story/DawnSun.h"

using namespace ink;

namespace siege {

namespace {

using sculpture::Body;
using sculpture::Bones;
using sculpture::Chisel;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Side;
using sculpture::Stuff;
using sculpture::Vector;

/// What has become of its left horn.
enum class Horn : uint8_t { Whole, Broken };

constexpr int kHornSteps = 19;
/// Where the left horn broke off at the gate.
constexpr int kHornBreaks = 7;

/// It winds up from the temple, outwards and in again beside the cheek, with a ridge at each step.
void addHorn(Sculpture& sculpture, const Place& neck, float side, Horn state) {
    const Chisel horn(sculpture.add(neck, sculpture::metalOf(kGold)));
    const auto along = [side](int step) {
        const float way = static_cast<float>(step) / kHornSteps;
        const float turn = 0.5f + 6.6f * way;
        const float wide = 13 - 9 * way;
        return Vector{side * (18 - wide * std::cos(turn)), 3 + wide * std::sin(turn), 1 + 9 * way};
    };
    const auto thick = [](int step) { return 5.4f - 0.19f * static_cast<float>(step); };
    for (int i = 0; i < (state == Horn::Broken ? kHornBreaks : kHornSteps); ++i)
        horn.add(0.4f).limb(along(i), along(i + 1), thick(i), 0.74f * thick(i));
}

/// A ram's head with curled horns, which looks to the place's front.
void bronzeRam(Sculpture& sculpture, const Place& neck, Horn left) {
    const Chisel bronze(sculpture.add(neck, sculpture::metalOf(kBronze)));
    bronze.limb({0, 0, -8}, {0, 0, -2}, 14, 14)
        .add(3)
        .ball({0, 3, 5}, {10, 11, 12})
        .add(4)
        .limb({0, 3, 12}, {0, -9, 30}, 7.4f, 4.6f);
    // Brows, cheeks and a muzzle.
    for (const float side : {-1.0f, 1.0f}) {
        bronze.add(1.5f).limb({side * 3, 8, 16}, {side * 9, 6, 11}, 2.4f, 2);
        bronze.add(2).ball({side * 3, -10, 31}, {2.8f, 3, 3.4f});
        bronze.carve(0.5f).ball({side * 3.2f, -8.5f, 35}, {1, 1.6f, 1.6f});
        addHorn(sculpture, neck, side, side < 0 ? left : Horn::Whole);
        Chisel(sculpture.add(neck, {.kind = Stuff::Kind::Glowing, .colour = {4, 0.9f, 0.2f}}))
            .ball({side * 6.4f, 3.6f, 16}, {1.8f, 1.3f, 1.8f});
    }
    bronze.carve(0.5f).limb({-4, -13, 33}, {4, -13, 33}, 0.8f, 0.8f);
}

/// A trunk with bands of iron.
void trunkWithHead(Sculpture& sculpture, const Place& middle, Horn left) {
    Body& trunk = sculpture.add(middle, sculpture::leatherOf(kWood));
    Chisel(trunk).limb({0, 0, -90}, {0, 0, 44}, 11, 11);
    trunk.relief = [](const Vector& at) { return 0.4f * std::sin(9 * std::atan2(at.y, at.x) + 0.05f * at.z); };
    const Chisel bands(sculpture.add(middle, sculpture::metalOf(kIron)));
    for (const float z : {-40.0f, -4.0f, 38.0f}) bands.ring({0, 0, z}, {11.4f, 2.4f, 11.4f}, 1, {.nod = 90});
    bronzeRam(sculpture, middle.at({0, 0, 52}), left);
}

}  // namespace

void batteringRam(Sculpture& sculpture, const Place& middle) {
    trunkWithHead(sculpture, middle, Horn::Broken);
    // He has nailed it there.
    dawn::addSun(sculpture, middle.at({0, 13, 70}, {.nod = -14}), 17, dawn::Sun::Broken);
    const Chisel frame(sculpture.add(middle, sculpture::leatherOf(kWood)));
    const Chisel chains(sculpture.add(middle, sculpture::metalOf(kSteel)));
    for (const float z : {-40.0f, 24.0f}) {
        for (const float side : {-1.0f, 1.0f}) frame.limb({side * 30, -110, z}, {side * 15, 54, z}, 3.6f, 3.2f);
        frame.limb({-15, 54, z}, {15, 54, z}, 3.4f, 3.4f);
        for (int i = 0; i < 8; ++i)
            chains.ring({0, 14 + 5 * static_cast<float>(i), z}, {1.6f, 0.6f, 2.6f}, 0.7f,
                        {.aside = i % 2 == 0 ? 0.0f : 90.0f, .nod = 90});
    }
    frame.limb({0, 52, -60}, {0, 52, 40}, 4, 4);
}

namespace {

constexpr float kHips = 84;
/// Of the pictures, in centimetres.
constexpr float kHigh = 296;
/// It is a great ram.
constexpr float kGreat = 1.7f;

/// As one looks down on the land, while it runs past us at the gate.
Place onLand() {
    return Place().at({}, {.nod = 30}).at({}, {.aside = 52});
}

/// One looks over their shoulders while they run up to a gate with it.
Place toGate() {
    return Place().at({}, {.nod = 20}).at({}, {.aside = 132});
}

/// One of its men, who runs with a hand on the trunk, or away from it with both in the air.
void ramsMan(Sculpture& sculpture, const Place& land, Looks looks, const Vector& foot, float stride, bool flees) {
    looks.tool = Looks::Tool::Unarmed;
    looks.mood = Looks::Mood::Fierce;
    Bones bones = sculpture::poseOf(looks, sculpture::Extent::Whole);
    const float side = foot.x < 0 ? 1.0f : -1.0f;
    for (const Side leg : sculpture::kSides)
        bones.step(leg, Place({sculpture::sign(leg) * 9, stride * sculpture::sign(leg) > 0 ? 0.0f : 9.0f,
                               stride * sculpture::sign(leg)}));
    for (const Side arm : sculpture::kSides) {
        const float x = sculpture::sign(arm);
        if (flees)
            bones.reach(arm, Place({x * 30, 168, 8}), {x, 0, 0}, sculpture::Grasp::Open);
        else if (x == side)
            bones.reach(arm, Place({x * 24, kHips, 16}), {x, -0.6f, -0.4f});
    }
    bones.moveTo(land.at(foot, {.aside = flees ? 180.0f : 0.0f}));
    sculpture::somebody(sculpture, bones, looks, sculpture::Extent::Whole);
}

/// Three on each side.
void ramsMen(Sculpture& sculpture, bool flee) {
    for (int i = 0; i < 6; ++i) {
        const float side = i % 2 == 0 ? -1.0f : 1.0f;
        const float wide = flee ? 46.0f + 14 * static_cast<float>(i % 3) : 50.0f;
        ramsMan(sculpture, onLand(), people::soldierOf(backdrop::kRebel + i * people::kNeighbour),
                {side * wide, 0, 44 - 50 * static_cast<float>(i / 2)}, i % 2 == 0 ? 20.0f : -20.0f, flee);
    }
}

constexpr uint32_t kOnSnow = 0x3c5a78;

void onGround(Brush& brush, const Sculpture& sculpture, uint32_t shadow) {
    const Point foot{brush.width() / 2, 0.74f * brush.height()};
    brush.soft(5, [&] { brush.ellipse(foot, 0.3f * brush.width(), 0.13f * brush.height()).fill(shadow, 0.5f); });
    sculpture.paint(brush, foot, brush.height() / kHigh);
}

}  // namespace

void ramAtGate(Brush& brush) {
    Sculpture sculpture;
    trunkWithHead(sculpture, onLand().at({0, kHips, 0}), Horn::Whole);
    sculpture.enlarge(0, onLand().out({0, kHips, 0}), kGreat);
    ramsMen(sculpture, false);
    onGround(brush, sculpture, kOnSnow);
}

void ramAtHomeGate(Brush& brush, int soldier, float stride) {
    // The ram's head is in front of them.
    const Place land = toGate().at({0, 0, 16});
    Sculpture sculpture;
    trunkWithHead(sculpture, land.at({0, kHips, 0}), Horn::Whole);
    sculpture.enlarge(0, land.out({0, kHips, 0}), kGreat);
    for (int i = 0; i < 4; ++i) {
        Looks looks = people::soldierOf(soldier + i * people::kNeighbour);
        // Their lord's colours are seen from behind, too.
        looks.cape = looks.cloth;
        ramsMan(sculpture, land, looks, {i % 2 == 0 ? -50.0f : 50.0f, 0, i < 2 ? 2.0f : -72.0f},
                i % 3 == 0 ? stride : -stride, false);
    }
    onGround(brush, sculpture, 0x0c0a18);
}

void ramAtBrokenGate(Brush& brush) {
    Sculpture sculpture;
    trunkWithHead(sculpture, toGate().at({0, 12, 0}, {.aside = 16, .lean = 16}), Horn::Broken);
    sculpture.enlarge(0, {}, kGreat);
    onGround(brush, sculpture, 0x0c0a18);
}

void ramLeftBehind(Brush& brush) {
    Sculpture sculpture;
    trunkWithHead(sculpture, onLand().at({0, 12, 0}, {.aside = -6, .lean = 16}), Horn::Broken);
    sculpture.enlarge(0, {}, kGreat);
    onGround(brush, sculpture, kOnSnow);
}

void ramsMenFlee(Brush& brush) {
    Sculpture sculpture;
    ramsMen(sculpture, true);
    sculpture.paint(brush, {brush.width() / 2, 0.74f * brush.height()}, brush.height() / kHigh);
}

}  // namespace siege
