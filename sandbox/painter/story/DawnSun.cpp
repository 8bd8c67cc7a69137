#include "sandbox/painter/story/DawnSun.h"

#include <algorithm>
#include <cmath>
#include <numbers>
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
using sculpture::Turn;
using sculpture::Vector;

/// Of its longest rays, before it is made as large as it is to be.
constexpr float kReach = 126;
constexpr int kRays = 16;
/// Its round face, and how far that stands out.
constexpr float kDisc = 66;
constexpr float kDeep = 28;

/// Broad rays and narrow ones take turns.
struct Ray {
    float half;
    float reach;
};
constexpr Ray kBroad{17, kReach};
constexpr Ray kNarrow{9, 106};
/// From where on they are seen.
constexpr float kRaysFoot = 68;

const Ray& rayOf(int number) {
    return number % 2 == 0 ? kBroad : kNarrow;
}

void addRays(const Chisel& gold, Sun sun) {
    for (int i = 0; i < kRays; ++i) {
        const auto [half, reach] = rayOf(i);
        const std::vector<Point> whole{{-half, kRaysFoot}, {half, kRaysFoot}, {0, reach}};
        const std::vector<Point> stump{
            {-half, kRaysFoot}, {half, kRaysFoot}, {0.6f * half, 90}, {0, 81}, {-0.7f * half, 94}};
        const bool isOff = sun == Sun::Broken && (i == 1 || i == 13);
        gold.plate({}, isOff ? stump : whole, 3, 1, {.lean = 360.0f * static_cast<float>(i) / kRays});
    }
}

/// Each of them has a ridge along its middle.
float ridgeAt(const Vector& at) {
    constexpr float kBetween = 2 * std::numbers::pi_v<float> / kRays;
    const float far = std::hypot(at.x, at.y);
    const float turn = std::atan2(at.x, at.y) / kBetween;
    const float nearest = std::round(turn);
    const auto [half, reach] = rayOf(std::abs(static_cast<int>(nearest)));
    const float width = half * (reach - far) / (reach - kRaysFoot);
    return 0.5f * std::max(width - far * std::abs(std::sin((turn - nearest) * kBetween)), 0.0f);
}

/// On the round front, so far above it.
Vector onFace(float x, float y, float above = 0) {
    return {x, y, kDeep * std::sqrt(std::max(0.0f, 1 - (x * x + y * y) / (kDisc * kDisc))) + above};
}

constexpr Point kEye{25, 10};
constexpr Point kMouth{0, -33};

/// It smiles as long as it stands on its tower. Then it sleeps.
void addFace(const Chisel& gold, Sun sun) {
    const bool isAwake = sun == Sun::Whole;
    gold.add(7).limb(onFace(0, 20, -3), onFace(0, -8, 4), 4, 7);
    gold.add(6)
        .ball(onFace(kMouth.x, kMouth.y + 4, -3), {18, 5, 6})
        .ball(onFace(kMouth.x, kMouth.y - 5, -3), {15, 5, 6});
    for (const float side : {-1.0f, 1.0f}) {
        gold.add(4).ball(onFace(side * 8, -10, 0), 5);
        gold.add(12).ball(onFace(side * 35, -15, -4), {14, 12, 9});
        const Vector lid = onFace(side * kEye.x, kEye.y, -3);
        gold.add(2).ball(lid, {14, 10, 8}, {.aside = side * 14});
        if (!isAwake) continue;
        gold.carve(1).ball(onFace(side * kEye.x, kEye.y - 0.5f, 5), {11, 5, 5}, {.aside = side * 14});
        gold.add(0.4f).ball(lid, {10, 8, 7});
    }
}

/// On the face, on one side of its middle or on both.
struct Line {
    Point middle;
    float half;
    float thick;
    /// How far its ends lie above its middle, and the inner one above the outer one.
    float bend;
    float slant = 0;

    /// From 0 to 1. It fades towards its ends.
    float at(Point place) const {
        const float along = (place.x - middle.x) / half;
        const float inside = std::max(1 - along * along, 0.0f);
        const float away = (place.y - middle.y - bend * along * along + slant * along / 2) / thick;
        return inside * inside * std::exp(-away * away);
    }
};

/// How far brows, lids and mouth stand out.
float mienAt(const Vector& at, Sun sun) {
    constexpr Line kMerryBrow{{25, 32}, 24, 3.6f, -8};
    constexpr Line kSadBrow{{25, 30}, 24, 3.6f, -4, 15};
    constexpr Line kClosedLid{{25, 5}, 18, 1.5f, 7};
    constexpr Line kSmile{kMouth, 34, 1.5f, 14};
    constexpr Line kSadMouth{kMouth, 30, 1.5f, -6};
    const Point half{std::abs(at.x), at.y};
    const Point whole{at.x, at.y};
    return sun == Sun::Whole ? 4 * kMerryBrow.at(half) - 3 * kSmile.at(whole)
                             : 4 * kSadBrow.at(half) - 3 * kClosedLid.at(half) - 3 * kSadMouth.at(whole);
}

void addPupils(const Vector& at, Stuff& stuff) {
    if (std::hypot(std::abs(at.x) - kEye.x, at.y - kEye.y) < 4.2f) stuff.colour = sculpture::colour(0x4a1c08);
}

struct Crack {
    Point from;
    Point to;
    float wide;
    float end;
};

/// From its edge past its nose to its chin, and out at its sides.
constexpr Crack kCracks[] = {
    {{14, 82}, {22, 60}, 6, 4},         {{22, 60}, {27, 47}, 4, 4.4f},    {{27, 47}, {11, 36}, 4.4f, 3},
    {{11, 36}, {15, 24}, 3, 3.4f},      {{15, 24}, {-1, 8}, 3.4f, 2.6f},  {{-1, 8}, {5, -5}, 2.6f, 3},
    {{5, -5}, {-12, -20}, 3, 2},        {{-12, -20}, {-8, -31}, 2, 2.2f}, {{-8, -31}, {-23, -46}, 2.2f, 1},
    {{-23, -46}, {-22, -58}, 1, 0},     {{27, 47}, {41, 43}, 2.4f, 1.6f}, {{41, 43}, {56, 28}, 1.6f, 0},
    {{11, 36}, {-6, 41}, 2.2f, 1.3f},   {{-6, 41}, {-15, 53}, 1.3f, 0},   {{5, -5}, {19, -15}, 2.2f, 1.5f},
    {{19, -15}, {23, -28}, 1.5f, 1.2f}, {{23, -28}, {38, -38}, 1.2f, 0},  {{-12, -20}, {-28, -17}, 1.8f, 1},
    {{-28, -17}, {-41, -26}, 1, 0}};

/// How far a place lies inside of them; less than 0 beside them.
float crackAt(Point at) {
    float inside = -kReach;
    for (const auto& [from, to, wide, end] : kCracks) {
        const Point way = to - from;
        const Point here = at - from;
        const float share = std::clamp((here.x * way.x + here.y * way.y) / (way.x * way.x + way.y * way.y), 0.0f, 1.0f);
        inside = std::max(inside, wide + (end - wide) * share - (here - way * share).length());
    }
    return inside;
}

/// One looks into its dark inside.
void addCracks(const Vector& at, Stuff& stuff) {
    const float inside = crackAt({at.x, at.y});
    if (inside <= 0) return;
    stuff.kind = Stuff::Kind::Leather;
    stuff.colour = sculpture::colour(inside < 0.8f ? 0x6a2c0c : 0x1c0a08);
}

}  // namespace

void addSun(Sculpture& sculpture, const Place& middle, float reach, Sun sun) {
    const size_t first = sculpture.count();
    const Stuff metal{.kind = Stuff::Kind::Metal, .colour = sculpture::colour(0xe0a038)};
    sculpture::Body& rays = sculpture.add(middle, metal);
    rays.relief = ridgeAt;
    addRays(Chisel(rays), sun);
    sculpture::Body& face = sculpture.add(middle, metal);
    face.relief = [sun](const Vector& at) { return mienAt(at, sun); };
    face.dye = sun == Sun::Broken ? addCracks : addPupils;
    const Chisel gold(face);
    gold.ball({}, {kDisc, kDisc, kDeep}).add(5).ring({}, {71, 5, 71}, 6, {.nod = 90});
    addFace(gold, sun);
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
