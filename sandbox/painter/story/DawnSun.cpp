#include "sandbox/painter/story/DawnSun.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace dawn {

namespace {

using sculpture::Chisel;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

/// Of its longest rays, before it is made as large as it is to be.
constexpr float kReach = 126;
constexpr int kRays = 16;
/// Its round face, and how far that stands out.
constexpr float kDisc = 66;
constexpr float kDeep = 28;

/// Broad rays and narrow ones take turns.
void addRays(const Chisel& gold, Sun sun) {
    for (int i = 0; i < kRays; ++i) {
        const bool isBroad = i % 2 == 0;
        const float half = isBroad ? 17.0f : 8.0f;
        const std::vector<Point> whole{{-half, 68}, {half, 68}, {0, isBroad ? kReach : 104.0f}};
        const std::vector<Point> stump{{-half, 68}, {half, 68}, {0.6f * half, 90}, {0, 81}, {-0.7f * half, 94}};
        const bool isOff = sun == Sun::Broken && (i == 2 || i == 13);
        gold.plate({}, isOff ? stump : whole, 5, 2, {.lean = 360.0f * static_cast<float>(i) / kRays});
    }
}

/// On the round front, so far above it.
Vector onFace(float x, float y, float above = 0) {
    return {x, y, kDeep * std::sqrt(std::max(0.0f, 1 - (x * x + y * y) / (kDisc * kDisc))) + above};
}

/// It smiles as long as it stands on its tower, and never again.
void addFace(const Chisel& gold, Sun sun) {
    const float smile = sun == Sun::Whole ? 1.0f : -1.0f;
    gold.add(5).limb(onFace(0, 20, -2), onFace(0, -8, 3), 4, 7);
    for (const float side : {-1.0f, 1.0f}) {
        gold.add(3).ball(onFace(side * 7, -9, 1), 4.5f);
        gold.add(9).ball(onFace(side * 31, -14, -3), {12, 11, 8});
        // Who has fallen so low frowns.
        gold.add(2).lock({onFace(side * 9, 20 + 5 * smile, 1), onFace(side * 23, 28, 2), onFace(side * 40, 21, 0)},
                         4.5f, 2.4f);
        gold.carve(1).ball(onFace(side * 22, 10), {11, 6.5f, 6});
        gold.add(0.5f).ball(onFace(side * 22, 9, -4), {8, 6, 6});
        gold.add(1).lock({onFace(side * 10, 11, 1), onFace(side * 22, 16, 2), onFace(side * 34, 10, 1)}, 2.6f, 2.2f);
        gold.carve(0.4f).ball(onFace(side * 21, 9, 2), {2.8f, 3.4f, 4});
    }
    gold.add(4).ball(onFace(0, -29, -3), {16, 8, 6});
    gold.carve(1).lock({onFace(-20, -29 + 5 * smile, 2), onFace(0, -30 - 3 * smile, 3), onFace(20, -29 + 5 * smile, 2)},
                       2.6f, 2.6f);
}

/// From its brow past an eye to its chin.
void addCrack(Sculpture& sculpture, const Chisel& gold, const Place& middle) {
    const Vector way[] = {onFace(-24, 61),    onFace(-33, 44, 1),  onFace(-20, 36, 2),  onFace(-36, 17, 6),
                          onFace(-26, -2, 5), onFace(-38, -18, 7), onFace(-24, -34, 4), onFace(-30, -57)};
    const Chisel light(sculpture.add(middle, {.kind = Stuff::Kind::Glowing, .colour = {5, 1.9f, 0.4f}}));
    for (size_t i = 1; i < std::size(way); ++i) {
        gold.carve(0.5f).limb(way[i - 1], way[i], 3.8f, 3.8f);
        light.limb(way[i - 1] - Vector{0, 0, 1}, way[i] - Vector{0, 0, 1}, 2, 2);
    }
}

}  // namespace

void addSun(Sculpture& sculpture, const Place& middle, float reach, Sun sun) {
    const size_t first = sculpture.count();
    const Chisel gold(sculpture.add(middle, {.kind = Stuff::Kind::Metal, .colour = sculpture::colour(0xe0a038)}));
    gold.ball({}, {kDisc, kDisc, kDeep}).add(5).ring({}, {71, 5, 71}, 6, {.nod = 90});
    addRays(gold, sun);
    addFace(gold, sun);
    if (sun == Sun::Broken) addCrack(sculpture, gold, middle);
    sculpture.enlarge(first, middle.origin(), reach / kReach);
}

void paintSun(Brush& brush, Point middle, float reach, Sun sun) {
    light::glow(brush, middle, 1.5f * reach, 0xffb040, 0.7f);
    Sculpture sculpture({.towardsSun = Vector{0.3f, 0.7f, 0.6f}.unit(), .rim = {2.2f, 1, 0.4f}});
    addSun(sculpture, Place().at({}, {.aside = 16, .nod = -14, .lean = 22.5f}), kReach, sun);
    sculpture.paint(brush, middle, reach / kReach);
}

namespace {

void alone(Brush& brush, Sun sun) {
    Sculpture sculpture({.towardsSun = Vector{-0.4f, 0.6f, 0.6f}.unit(), .rim = {2.2f, 1, 0.4f}});
    const float reach = 0.48f * brush.width();
    addSun(sculpture, Place(), kReach, sun);
    sculpture.paint(brush, {brush.width() / 2, brush.height() / 2}, reach / kReach);
}

}  // namespace

void wholeSun(Brush& brush) {
    alone(brush, Sun::Whole);
}

void brokenSun(Brush& brush) {
    alone(brush, Sun::Broken);
}

}  // namespace dawn
