/*
 * Paints tents, stalls and the stages of building, from fenced ground over a site with its sign to
 * half-built walls with a scaffold. Parts are put on a Plot, which fills a local Diorama, and
 * stand() then paints that with a scale at a canvas point. The helpers that take a Plot only add
 * parts, so they can be combined before one stand() call. What is drawn straight with the brush,
 * such as the signpost, comes after it and lies on top.
 */
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/emblems/Emblems.h"

using namespace architecture;
using diorama::Diorama;
using namespace ink;

namespace building {

void marquee(Brush& brush, Point foot, float size, const Ink& cloth, const Ink& trim) {
    constexpr float kRadius = 20;
    Diorama art;
    Plot(art).tent({}, kRadius, {cloth, Kind::Stripes, 0, trim});
    // The scale is chosen so that the tent's radius becomes 0.43 of the size asked for: a size of
    // 100 gives 2.15, and 20 * 2.15 = 43 to either side of the foot.
    stand(brush, art, 0.43f * size / kRadius, foot);
}

void stall(Brush& brush, Point foot, const Ink& cloth, const Ink& goods) {
    Diorama art;
    Plot(art).stall({}, cloth, goods);
    stand(brush, art, 0.9f, foot - Point{2, 8});
}

namespace {

/// Boards on poles before a wall, for those who build it.
void gangway(const Plot& plot, Side side, float half) {
    // Lets the same loops serve both walls: along runs beside the wall and out leads away from it,
    // counted from its face at half. For the long side that is x and near, for the other side they
    // are swapped.
    const auto at = [&](float along, float out, float up) {
        return side == Side::Long ? Place{along, half + out, up} : Place{half + out, along, up};
    };
    for (const float along : {-half, 0.0f, half}) {
        for (const float out : {1.6f, 7.0f}) plot.post(at(along, out, 0), 0.6f, 44, kPole);
    }
    // The boards are centred at 4.4, about midway between the poles at 1.6 and 7, and are 6.4
    // deep, so they rest on both rows. The rails below run along the outer row.
    for (const float up : {15.0f, 30.0f}) plot.plate(at(0, 4.4f, up), side, {2 * half + 5, 6.4f, 0.8f}, kBoards);
    for (const float up : {21.0f, 36.0f, 42.0f}) plot.plate(at(0, 7, up), side, {2 * half + 3, 0.8f, 0.8f}, kPole);
}

}  // namespace

void unfinishedHouse(const Plot& plot) {
    constexpr float kHalf = 25;
    // The masons lay stone upon stone, and haven't come equally far everywhere.
    constexpr float kHeights[] = {33, 27, 20, 25, 17};
    // Five heights share 50, so a piece is 10 wide and their middles are at -20, -10, 0, 10 and
    // 20.
    constexpr float kStep = 2 * kHalf / std::size(kHeights);
    for (size_t i = 0; i < std::size(kHeights); ++i) {
        const float along = kStep * (static_cast<float>(i) + 0.5f) - kHalf;
        plot.block({along, kHalf - 2, 0}, {kStep, 4, kHeights[i]}, kLimestone);
        // The second wall takes the same heights with along negated. In the corner that both walls
        // share, the first one's lowest piece, 17, therefore meets the second one's highest, 33.
        plot.block({kHalf - 2, -along, 0}, {4, kStep, kHeights[i]}, kLimestone);
    }
    for (const Side side : {Side::Long, Side::Gable}) gangway(plot, side, kHalf);
    // The next stones lie ready.
    for (const Place stone : {Place{10, 38, 0}, Place{14.4f, 38, 0}, Place{12, 38, 2.6f}, Place{38, 12, 0}})
        plot.block(stone, {4, 3, 2.5f}, kTrim);
}

void scaffold(Brush& brush) {
    Diorama art;
    unfinishedHouse(Plot(art));
    stand(brush, art, 1, {50, 68});
}

void builtUpon(Brush& brush) {
    Diorama art;
    // Half width, scale and point are those of scaffold(), so the poles come to the same place as
    // on its long side.
    gangway(Plot(art), Side::Long, 25);
    stand(brush, art, 1, {50, 68});
}

namespace {

/// Ropes around a square.
void fenceOff(const Plot& plot, const Matter& soil) {
    constexpr float kHalf = 26;
    // The soil is 1 high, so whatever is put on it has to start at an up of 1, as the crates and
    // beams in site() do.
    plot.block({}, {2 * kHalf, 2 * kHalf, 1}, soil);
    for (const float side : {-kHalf, kHalf}) {
        for (const float other : {-kHalf, kHalf}) plot.post({side, other, 0}, 0.9f, 9, kPole);
        plot.block({side, 0, 7}, {0.6f, 2 * kHalf, 0.6f}, kTrim);
        plot.block({0, side, 7}, {2 * kHalf, 0.6f, 0.6f}, kTrim);
    }
}

/// A hammer on a board: here one can build.
void signpost(Brush& brush, Point foot, float high) {
    brush.ellipse(foot + Point{5, 0}, 9, 3).fill(0x1b2140, 0.35f);
    brush.path({foot, foot - Point{0, high}}).line(kWood.dark, 5).line(kWood.light, 2.4f);
    // The board is 0.72 of the height wide and starts 0.36 left of the post, so it is centred on
    // it and its upper edge is at the post's tip.
    const Rect board{foot.x - high * 0.36f, foot.y - high, high * 0.72f, high * 0.6f};
    brush.box(board, 3).shade(kParchment, 3);
    brush.within({board.x + 2, board.y + 1, board.width - 4, board.height - 2}, [&] { emblem::hammer(brush); });
}

}  // namespace

void fencedGround(Brush& brush) {
    Diorama art;
    fenceOff(Plot(art), {{0xa8c468, 0x88a850, 0x405c34}, Kind::Rock});
    stand(brush, art, 1, {50, 76});
}

void site(Brush& brush) {
    Diorama art;
    const Plot plot(art);
    fenceOff(plot, {{0xecc890, 0xbc905c, 0x60442c}, Kind::Rock});
    // What the first days need.
    plot.crates({{14, -14, 1}, {19, -12, 1}, {16, -13, 5}});
    for (const float near : {6.0f, 9.4f, 12.8f}) plot.block({16, near, 1}, {16, 2.6f, 2.4f}, kOak);
    // The fourth beam starts at 1 + 2.4 = 3.4, on top of the middle one of the three.
    plot.block({16, 9, 3.4f}, {16, 2.6f, 2.4f}, kOak);
    stand(brush, art, 1, {50, 76});
    signpost(brush, {42, 84}, 46);
}

}  // namespace building
