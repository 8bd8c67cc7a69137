/*
 * Paints a town, its wall with the gate, and the road up to them, so that the pictures fit
 * together. Houses, wall and gate are models in the same units, and all go through one helper with
 * the same turn, tilt and scale. The road, and the hole that a ram leaves in the gate, are drawn
 * flat in pixels instead. The hole therefore has to work out for itself where the model's boards
 * are seen, and depends on the same constants.
 */
#include "sandbox/painter/battle/HomeWall.h"

#include <array>
#include <cmath>
#include <numbers>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Outdoors.h"

using diorama::Diorama;
using diorama::Matter;
using diorama::Place;

namespace home {

namespace {

/// So many pixels long is a unit of what stands there.
constexpr float kUnit = 3.6f;
// The share of the picture's height at which the ground line of the models lies. The gate's hole
// is placed by it too.
constexpr float kFoot = 0.76f;
/// One stands before its left half and looks down on it a little.
constexpr float kDown = 20;
constexpr float kTurn = 17;
/// From the gate to both ends.
constexpr float kEdge = 132;
constexpr float kTower = 30;
/// Of its walls and towers.
constexpr float kWallHigh = 32;
constexpr float kTowerHigh = 45;

/// From this stage on it is of stone.
constexpr int kOfStone = 2;

// Takes a finished model, turns it, fits it to the season and fills the whole picture with it. At
// 900 by 540 pixels the view is 250 by 150 units, with the origin in the middle and 114 units
// below the top.
void stand(Brush& brush, Diorama& art) {
    art.turn(kTurn);
    art.followSeason(brush);
    const Rect seen{-0.5f * brush.width() / kUnit, -kFoot * brush.height() / kUnit, brush.width() / kUnit,
                    brush.height() / kUnit};
    brush.box(brush.all()).print(art.drawAlone(seen, kUnit * brush.pixels()), brush.all());
}

void woodenTower(Diorama& art, float x) {
    art.block({x, 0, 0}, {23, 22, 5}, architecture::kFoundation);
    art.block({x, 0, 5}, {21, 19, kTowerHigh - 5}, architecture::kOak, 0, 0.94f, 0.94f);
    // The posts start on the foundation at 5 and are as long as the tower is high, so they end at
    // 50 and go through the floor at 45 into the room above.
    for (const float side : {-1.0f, 1.0f})
        art.block({x + 9.8f * side, 9.6f, 5}, {2.4f, 2.4f, kTowerHigh}, architecture::kBeam);
    art.block({x, 0, kTowerHigh}, {26, 24, 2.4f}, architecture::kBeam);
    art.block({x, 0, kTowerHigh + 2.4f}, {23, 22, 10}, architecture::kOak);
    // It starts 0.4 below the top of the room, so no gap shows, and ends at 45 + 12 + 20 = 77, as
    // the roof of the stone tower does.
    art.block({x, 0, kTowerHigh + 12}, {30, 29, 20}, architecture::kReed, 0, 0.03f, 0.03f);
    art.block({x, 10.6f, kTowerHigh + 4}, {5.6f, 1.4f, 6}, diorama::kWindow);
    art.block({x, 9.6f, 22}, {5, 1.2f, 8}, diorama::kWindow);
}

void stoneTower(Diorama& art, float x) {
    art.round({x, 0, 0}, 14, {x, 0, 5}, 13.6f, architecture::kFoundation);
    art.round({x, 0, 5}, 13, {x, 0, kTowerHigh + 6}, 12.4f, architecture::kLimestone);
    art.round({x, 0, kTowerHigh + 6}, 15, {x, 0, kTowerHigh + 8.4f}, 15, architecture::kTrim);
    // Its foot is 1 wider all round than the trim below, which makes the eaves.
    art.round({x, 0, kTowerHigh + 8.4f}, 16, {x, 0, kTowerHigh + 32}, 0.2f, architecture::kCrimson);
    art.ball({x, 0, kTowerHigh + 32}, {1.4f, 1.4f, 1.4f}, diorama::kGilt);
    art.block({x, 12, 27}, {5, 2.4f, 9}, diorama::kWindow);
}

/// Those who guard it look over its edge.
void wing(Diorama& art, float side, bool isOfStone) {
    constexpr float kFrom = kTower + 10;
    // Turns a distance along the wing into an x, so the same code serves both sides. 0 is 40 from
    // the middle of the way in, still inside the tower, and 92 is the far end.
    const auto at = [side](float out) { return side * (kFrom + out); };
    if (isOfStone) {
        const float middle = at((kEdge - kFrom) / 2);
        art.block({middle, 0, 0}, {kEdge - kFrom, 10, kWallHigh}, architecture::kLimestone);
        art.block({middle, 0, kWallHigh}, {kEdge - kFrom, 11.4f, 1.6f}, architecture::kTrim);
        // Ten merlons, from 3 to 84, each 5.2 wide with 3.8 between them.
        for (float out = 3; out < kEdge - kFrom; out += 9)
            art.block({at(out), 4.4f, kWallHigh + 1.6f}, {5.2f, 2.4f, 5.6f}, architecture::kLimestone);
        return;
    }
    diorama::stakes(art, {at(0), 0, 0}, {at(kEdge - kFrom), 0, 0}, kWallHigh);
    for (const float up : {9.0f, 25.0f})
        art.round({at(0), 1.8f, up}, 1.1f, {at(kEdge - kFrom), 1.8f, up}, 1.1f, diorama::kTimber);
}

void bushes(Diorama& art) {
    for (int i = 0; i < 36; ++i) {
        const float x = -kEdge + 7.4f * static_cast<float>(i);
        // Nothing grows within 43 of the middle, which keeps the way in and the towers clear.
        if (std::abs(x) < kTower + 13) continue;
        const auto size = 0.8f * static_cast<float>(3 + i * 7 % 5);
        art.ball({x, 7 + 0.5f * size, 0}, {1.5f * size, size, 1.3f * size}, diorama::kGreens);
    }
}

}  // namespace

void town(Brush& brush) {
    constexpr std::array kRoofs{architecture::kCrimson, architecture::kAzure, architecture::kReed,
                                architecture::kCrimson, architecture::kOchre, architecture::kAzure};
    Diorama art;
    art.lookDown(kDown);
    for (int i = 0; i < 14; ++i) {
        // Houses come in pairs: the odd one stands 20 to the right of the even one, 38 farther
        // back and 13 higher, so it shows between the roofs. House 3 has place 1 and stands at
        // -118 + 39 + 20 = -59.
        const auto place = static_cast<float>(i / 2);
        const bool isBehind = i % 2 == 1;
        const Place foot{-118 + 39 * place + (isBehind ? 20.0f : 0), isBehind ? -76.0f : -38.0f, isBehind ? 13.0f : 0};
        // The roof's i / 3 shifts the row of colours now and then, for i * 5 alone would repeat
        // after six houses.
        diorama::house(art, foot, {28, 21, 20 + static_cast<float>(i * 5 % 7)}, static_cast<float>(i * 29 % 50 - 34),
                       architecture::kLime, kRoofs[static_cast<size_t>(i * 5 + i / 3) % kRoofs.size()]);
        diorama::tree(art, foot + Place{19, 6, 0}, 9);
    }
    stand(brush, art);
}

void road(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    // It is wider the nearer it comes, and grass grows into it here and there.
    const auto strip = [&](float from, float to, float ragged = 0) -> Brush& {
        constexpr int kSteps = 70;
        std::vector<Point> line;
        const auto at = [&](int step, float side) {
            const float near = static_cast<float>(step) / kSteps;
            // At the far end the middle is at 0.62 of the width and the half width is 0.13, so the
            // road spans 0.49 to 0.75; at the near end the half width is 0.33. The stones below
            // repeat this formula and have to follow if it changes.
            const float middle = 0.62f - 0.2f * near + 0.04f * std::sin(6 * near);
            // The draw is asked for by step and by the sign of side alone, so strips laid over one
            // another are uneven in the same places.
            const float edge = side * (1 + ragged * (chance(step, side > 0 ? 1 : 0, 71) - 0.5f));
            return Point{w * (middle + edge * (0.13f + 0.2f * near)), h * near};
        };
        for (int i = 0; i <= kSteps; ++i) line.push_back(at(i, from));
        for (int i = kSteps; i >= 0; --i) line.push_back(at(i, to));
        return brush.polygon(line);
    };
    const bool isWinter = brush.isWinter();
    const uint32_t light = isWinter ? 0xe4e0e0 : 0xdcb680;
    const uint32_t dark = isWinter ? 0xa8a4b0 : 0x94703f;
    // The layers go from wide to narrow: this blurred border, the soil on it, then the ruts.
    brush.soft(6, [&] { strip(-0.86f, 0.86f, 0.3f).fillDown(light, dark, 0.7f); });
    brush.soft(1.5f, [&] {
        strip(-0.78f, 0.78f, 0.24f).inside([&] {
            // The soil's crest lies at -4, above the picture, so its edge is not seen.
            outdoors::soil(brush, {0, -4, w, h + 8}, {light, dark, [](float) { return -4.0f; }, h, w / 2});
        });
    });
    brush.soft(4, [&] {
        for (const float rut : {-0.42f, 0.42f})
            strip(rut - 0.09f, rut + 0.09f, 0.1f).fillDown(dark, mixed(dark, 0x241810, 0.45f), 0.5f);
    });
    // Wheels push stones to its edges.
    Dice dice(31);
    for (int i = 0; i < 44; ++i) {
        // Each stone takes three draws from the seeded dice, for its place, its side and its size.
        // One draw more or fewer would move every stone after it.
        const float near = dice.share();
        const float aside = (i % 2 == 0 ? 1.0f : -1.0f) * dice.between(0.7f, 0.95f);
        const Point at{w * (0.62f - 0.2f * near + 0.04f * std::sin(6 * near) + aside * (0.13f + 0.2f * near)),
                       h * near};
        const Size size{(2.4f + 4.6f * near) * dice.between(0.6f, 1.2f), 1.6f + 2.8f * near};
        // The shadow goes first and a little to the lower right, so the stone covers most of it.
        brush.ellipse(at + Point{0.4f * size.width, 0.5f * size.height}, size.width, size.height).fill(0x2c2418, 0.3f);
        brush.ellipse(at, size.width, size.height).fillDown(0xd8d0c0, 0x6c645c);
    }
}

void wall(Brush& brush, int stage) {
    const bool isOfStone = stage >= kOfStone;
    Diorama art;
    art.lookDown(kDown);
    for (const float side : {-1.0f, 1.0f}) {
        wing(art, side, isOfStone);
        (isOfStone ? stoneTower : woodenTower)(art, side * kTower);
    }
    // Above the way in.
    art.block({0, 0, 37}, {40, 7, 5}, architecture::kBeam);
    // Both beams are 40 wide and so reach into the towers, whose middles are 30 away. The lower
    // one starts at 37, exactly the height of the gate.
    art.block({0, 0, 42}, {40, 12, 4}, isOfStone ? architecture::kLimestone : architecture::kOak);
    bushes(art);
    stand(brush, art);
}

void gate(Brush& brush, int blows) {
    constexpr float kHigh = 37;
    constexpr float kBoard = 6.4f;
    Diorama art;
    art.lookDown(kDown);
    for (int i = 0; i < 6; ++i)
        art.block({kBoard * (static_cast<float>(i) - 2.5f), 0, 0}, {6.1f, 2.4f, kHigh}, architecture::kOak);
    for (const float up : {5.0f, 27.0f}) art.block({0, 1.3f, up}, {38, 1.3f, 3.2f}, architecture::kFoundation);
    stand(brush, art);
    // A whole gate ends here. Going on with 0 would also make teeth 0, and across is divided by
    // it.
    if (blows == 0) return;
    // Where the ram hits it: boards have broken off between the iron bands, each along its grain.
    constexpr uint32_t kFresh = 0xf0c48a;
    constexpr float kHeart = 17.5f;
    constexpr int kTeeth = 4;
    // Each blow breaks two of the six boards. At 6.4 a board the hole is 12.8, 25.6 or 38.4 wide
    // after one, two or three, and the last takes the whole gate.
    const auto boards = static_cast<float>(2 * blows);
    // The hole has to stay between the iron bands, which leave 8.2 to 27 free. The larger value
    // reaches at most 1.02 * 8.5 from 17.5, so from about 8.8 to 26.2.
    const float half = blows == 1 ? 5.5f : 8.5f;
    // On its boards, which are seen from the side.
    constexpr float kPart = 0.8f * kUnit;
    // How far the boards sink in the picture for each unit to the right, because the gate is
    // turned and seen from above. The sines of 17 and 20 degrees multiply to about 0.1, so 10
    // units to the right lie 1 unit lower.
    const float slope =
        std::sin(kTurn * std::numbers::pi_v<float> / 180) * std::sin(kDown * std::numbers::pi_v<float> / 180);
    const auto at = [&](float x, float up) {
        return Point{brush.width() / 2 + kPart * x, kFoot * brush.height() - kPart * (up - slope * x)};
    };
    std::vector<Point> above;
    std::vector<Point> below;
    const int teeth = kTeeth * 2 * blows;
    for (int i = 0; i <= teeth; ++i) {
        const float across = 2 * static_cast<float>(i) / static_cast<float>(teeth) - 1;
        // 1.04 in place of 1 leaves a fifth of half at both ends, where across is -1 and 1, so the
        // hole does not close to a point there. It also keeps rounding from putting a negative
        // number under the root.
        const float round = half * std::sqrt(1.04f - across * across);
        const float x = 0.5f * kBoard * boards * across;
        const auto tooth = [&](int side) { return round * (0.45f + 0.55f * strewn(i, side)); };
        above.push_back(at(x, kHeart + tooth(3)));
        below.push_back(at(x, kHeart - tooth(4)));
    }
    std::vector<Point> hole = above;
    // The lower edge is added backwards, or the outline would cross itself.
    hole.insert(hole.end(), below.rbegin(), below.rend());
    brush.polygon(hole).line(kFresh, 2, 0.7f);
    brush.polygon(hole).fillAlong(at(0, kHeart + half), 0x0e0704, at(0, kHeart - half), 0x4a2c16);
    // From there the grain has split.
    for (int i = 1; i < teeth; i += 3) {
        const float length = 3 + 6 * strewn(i, 5);
        // A thin triangle, 2.6 pixels wide where it leaves the hole; way is its length in pixels,
        // and negative goes up.
        const auto crack = [](Point from, float way) {
            return std::array{from - Point{1.3f, 0}, from + Point{0, way}, from + Point{1.3f, 0}};
        };
        brush.polygon(crack(above[static_cast<size_t>(i)], -kPart * length)).fill(0x1a0e06, 0.85f);
        brush.polygon(crack(below[static_cast<size_t>(i)], kPart * length)).fill(0x1a0e06, 0.85f);
    }
}

}  // namespace home
