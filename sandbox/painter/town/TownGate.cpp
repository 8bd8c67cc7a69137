/*
 * Builds the town's gates and pieces of its wall as dioramas and paints them with their foot at
 * kFoot. Each public function is one look of its own: it puts up walls and towers, then hangs on
 * them what the helpers above make, such as grating, pennants, windows and arms. The second
 * coordinate of a place grows towards the eye, so ornaments must lie slightly before the front of
 * the wall that bears them. The city gate and the gate in snow share one body, buildGate(), and
 * differ in cloth, grating and the way they are painted.
 */
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Works.h"

using namespace architecture;
using diorama::Diorama;
using diorama::kGilt;
using ink::kGold;
using ink::kRuby;

/// The gate of the town. It stands before its wall, whose foot lies at 80 and whose top at 58.
namespace building {

namespace {

constexpr Point kFoot{50, 80};
/// Of the way through.
constexpr float kHalf = 9;

/// A grating hangs in it, down to such a share of its height.
void portcullis(Diorama& art, float near, float height, float down = 0.6f, float half = kHalf) {
    constexpr Matter kBars{{0xa4acba, 0x565e6e, 0x1c202c}, Kind::Metal};
    diorama::archway(art, {0, near, 0}, half, height, kTrim, diorama::kHollow);
    for (const float share : {-2.0f, -1.0f, 0.0f, 1.0f, 2.0f}) {
        // Five bars a third of `half` apart: with 9 they stand at -6, -3, 0, 3 and 6. Their tops
        // follow the arch, 7.2 above `height` in the middle and 4.8 at the outer ones.
        const float x = share * half / 3;
        const float low = down * height;
        art.round({x, near + 0.9f, low}, 0.5f, {x, near + 0.9f, height + 0.8f * (half - std::abs(x) / 2)}, 0.5f, kBars);
        // The points hang 2 below the bars, so `down` times `height` should stay above 2, or they
        // sink into the ground.
        art.round({x, near + 0.9f, low - 2}, 0.05f, {x, near + 0.9f, low}, 0.6f, kBars);
    }
    // Crossbars go down from the top while they are above the lower end: with 0.6 there are two,
    // at 1 and 0.72, with 0.12 there are four.
    for (float up = 1; up > down; up -= 0.28f)
        art.block({0, near + 0.8f, up * height}, {2 * half - 1, 0.8f, 0.9f}, kBars);
}

void pennant(Diorama& art, Place top, Size size, const Ink& cloth = kRuby) {
    art.round(top - Place{size.width / 2 + 1, 0, 0}, 0.5f, top + Place{size.width / 2 + 1, 0, 0}, 0.5f, kGilt);
    art.stir(Stir::Kind::Cloth, top - Place{size.width / 2, 0, 0}, top + Place{size.width / 2, 0, -size.height}, top);
    // Blocks stand on their foot, so the cloth starts its full height below `top`.
    art.block(top - Place{0, 0, size.height}, {size.width, 0.5f, size.height}, {cloth});
    // Slightly wider and thicker than the cloth, or the hem would vanish in it.
    art.block(top - Place{0, 0, size.height}, {size.width + 0.2f, 0.8f, 1}, kGilt);
    art.round(top - Place{0, 0, 0.45f * size.height}, 0.28f * size.width, top + Place{0, 0.7f, -0.45f * size.height},
              0.28f * size.width, kGilt);
}

void lights(Diorama& art, Place foot, float thick, std::initializer_list<float> all) {
    for (const float up : all) {
        // The spot lies 0.98 of the radius from the tower's axis, a little left of its front, so
        // the sill sinks in slightly and the blocks stick out.
        const Place sill = foot + Place{-0.3f * thick, 0.93f * thick, up};
        art.block(sill - Place{0, 0, 0.8f}, {4, 2, 7}, kTrim);
        art.block(sill, {2.4f, 2.6f, 5}, kWindow);
    }
}

/// A shield between two crossed spears.
void coatOfArms(Diorama& art, Place middle, const Ink& cloth) {
    for (const float side : {-1.0f, 1.0f}) {
        const Place tip = middle + Place{side * 8, 0.4f, 7.5f};
        art.round(middle - Place{side * 8, -0.4f, 7}, 0.5f, tip, 0.5f, kOak);
        art.round(tip, 1.1f, tip + Place{side * 2.2f, 0, 2.2f}, 0.05f, kGilt);
    }
    // The same shield twice: gilded at full size, then in cloth at 0.82 and 0.6 farther forward,
    // which leaves a golden rim around it.
    for (const auto& [size, out, matter] : {std::tuple{1.0f, 1.0f, kGilt}, {0.82f, 1.6f, Matter{cloth}}}) {
        const Place heart = middle + Place{0, out, 0.6f};
        art.block(heart, Place{10, 1, 4.6f} * size, matter);
        // It is as wide as the block above. Its lower half hangs below that and rounds off the
        // shield.
        art.ball(heart, Place{5, 0.9f, 7} * size, matter);
    }
    for (const float side : {-1.0f, 1.0f})
        art.board(middle + Place{side * 3.4f, 2.6f, -1.6f}, middle + Place{0, 2.6f, 2.4f}, {0, 0, 0.8f}, 0.6f, kGilt);
}

}  // namespace

void firstGate(Brush& brush) {
    Diorama art;
    // Darkness behind the open wings, 22 wide, so that it reaches 11 to each side and nearly meets
    // the towers at 11.5.
    art.block({0, 0.4f, 0}, {2 * kHalf + 4, 1, 23}, diorama::kHollow);
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 17, 0, 0}, {11, 11, 40}, kOak, 0, 0.92f, 0.92f);
        art.block({side * 17, 0, 40}, {14, 14, 12}, kReed, 0, 0.03f, 0.03f);
        lights(art, {side * 17, -0.6f, 0}, 6, {28});
        // Its wings stand open.
        art.board({side * 10, 1, 10}, {side * 13.5f, 9, 10}, {0, 0, 10}, 1, kOak);
    }
    art.block({0, 1, 24}, {26, 6, 6}, kOak);
    pennant(art, {0, 4.4f, 31}, {9, 13});
    paintWorks(brush, art, 0, kFoot);
}

void lowGate(Brush& brush) {
    Diorama art;
    art.block({0, -1, 0}, {34, 8, 29}, kLimestone);
    art.block({0, -1, 29}, {36, 9.4f, 1.4f}, kTrim);
    portcullis(art, 3.2f, 13);
    for (const float side : {-1.0f, 1.0f}) {
        const Place foot{side * 25, -2, 0};
        art.round(foot, 11.4f, foot + Place{0, 0, 3}, 11, kFoundation);
        art.round(foot, 10.6f, foot + Place{0, 0, 35}, 9.8f, kLimestone);
        art.round(foot + Place{0, 0, 34}, 13.6f, foot + Place{0, 0, 54}, 0.1f, kReed);
        lights(art, foot, 10, {20});
    }
    pennant(art, {0, 4.4f, 31}, {9, 8});
    paintWorks(brush, art, 0, kFoot);
}

namespace {

// All but the grating, which each caller hangs itself at 4.2, just before the wall's front at 4.
void buildGate(Diorama& art, const Ink& cloth) {
    art.block({0, -1, 0}, {38, 10, 46}, kLimestone);
    art.block({0, -1, 45}, {40, 11.6f, 1.6f}, kTrim);
    // The battlements stand on the trim, which ends at 45 + 1.6; between blocks of 4.2 at steps of
    // 7 remain gaps of 2.8.
    for (const float x : {-14.0f, -7.0f, 0.0f, 7.0f, 14.0f}) art.block({x, 3.6f, 46.6f}, {4.2f, 2, 4.4f}, kLimestone);
    for (const float side : {-1.0f, 1.0f}) {
        const Place foot{side * 28, -2, 0};
        art.round(foot, 13.4f, foot + Place{0, 0, 4}, 13, kFoundation);
        diorama::bastion(art, foot, 12.6f, 57, kLimestone);
        lights(art, foot, 12, {42});
        pennant(art, foot + Place{0, 13.4f, 35}, {10, 19}, cloth);
        diorama::banner(art, foot + Place{0, 0, 57}, 20, cloth);
    }
}

}  // namespace

void cityWall(Brush& brush) {
    Diorama art;
    buildGate(art, kRuby);
    portcullis(art, 4.2f, 18);
    coatOfArms(art, {0, 4, 38}, kRuby);
    paintWorks(brush, art, 0, kFoot);
}

void gateInSnow(Brush& brush, bool isOpen) {
    constexpr float kUp = 0.98f;
    constexpr float kDown = 0.12f;
    // A rider passes through it.
    constexpr float kHigh = 28;
    constexpr float kWide = 11;
    Diorama art(diorama::kSnow);
    buildGate(art, ink::kSapphire);
    // Open, the lower end hangs at 27.4 of 28; shut, it hangs at 3.4, with its points 1.4 above
    // the ground.
    portcullis(art, 4.2f, kHigh, isOpen ? kUp : kDown, kWide);
    art.paint(brush, kFoot);
}

// Over water the wall has a low arch left of its middle; on land a bastion rises 10 above it and
// carries a banner.
void wallInSnow(Brush& brush, bool isOverWater) {
    // It goes on at both ends.
    constexpr float kReach = 66;
    constexpr float kHeight = 34;
    Diorama art(diorama::kSnow);
    art.block({0, -2, 0}, {2 * kReach, 8, kHeight}, kLimestone);
    art.block({0, -2, kHeight}, {2 * kReach, 9.6f, 1.6f}, kTrim);
    for (const float x : steps(-63, 64, 7)) art.block({x, 1.6f, kHeight + 1.6f}, {4.2f, 2, 4.4f}, kLimestone);
    if (isOverWater) {
        // The river is seen in it.
        constexpr Matter kOpen{.kind = diorama::Kind::Unseen};
        diorama::archway(art, {-38, 2.2f, 0}, 13, 9, kTrim, kOpen);
    } else {
        diorama::bastion(art, {0, -2, 0}, 11, kHeight + 10, kLimestone);
        diorama::banner(art, {0, -2, kHeight + 10}, 18, ink::kSapphire);
    }
    art.paint(brush, kFoot);
}

void highGate(Brush& brush) {
    Diorama art;
    art.block({0, -1, 0}, {40, 12, 46}, kLimestone);
    for (const float up : {30.0f, 45.0f}) art.block({0, -1, up}, {41, 13, 1.6f}, kTrim);
    art.block({0, -1, 46.6f}, {45, 17, 17}, kCrimson, 0, 0.6f, 0.05f);
    // The roof narrows to 0.6 of its 45, so its ridge is 27 long and lies at 46.6 + 17, just where
    // this gilded rod runs.
    art.round({-13.5f, -1, 63.6f}, 1, {13.5f, -1, 63.6f}, 1, kGilt);
    for (const float x : {-12.0f, 0.0f, 12.0f}) {
        art.block({x, 5, 35}, {6, 1.4f, 8}, kTrim);
        art.block({x, 5.2f, 36}, {4, 1.6f, 6}, kWindow);
    }
    portcullis(art, 5.4f, 14);
    for (const float side : {-1.0f, 1.0f}) {
        const Place foot{side * 31, -2, 0};
        art.round(foot, 14, foot + Place{0, 0, 4}, 13.6f, kFoundation);
        diorama::bastion(art, foot, 12.6f, 46, kLimestone);
        // A narrower drum on top of the bastion. The roof begins 1 below the drum's end, so no gap
        // shows between them.
        art.round(foot + Place{0, 0, 46}, 8.6f, foot + Place{0, 0, 56}, 8.2f, kLimestone);
        art.round(foot + Place{0, 0, 55}, 11.6f, foot + Place{0, 0, 76}, 0.1f, kCrimson);
        art.ball(foot + Place{0, 0, 76}, {1.2f, 1.2f, 1.2f}, kGilt);
        lights(art, foot, 12.6f, {34});
        pennant(art, foot + Place{0, 13.6f, 28}, {9, 16});
        diorama::banner(art, foot + Place{0, 0, 76}, 10, kGold);
    }
    paintWorks(brush, art, 0, kFoot);
}

}  // namespace building
