/*
 * Holds the parts that rooms and streets are built from: walls, floors, arches, shelves, torches,
 * house fronts and a whole town by night. Each painter draws straight onto the brush it is given
 * and keeps nothing afterwards; arch only sets an outline and hands the brush back, so the caller
 * decides how to fill it. Floors and pavements share one vanishing point, which depends on where
 * they begin. Where chance decides, the dice start from a fixed number, so the order of the draws
 * settles how the picture looks.
 */
#include "sandbox/painter/places/PlaceParts.h"

#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace place {

// The colours run from `top` at y 0 to `foot` at y `high`, so a lower wall goes through the same
// change of colour in less space. The stones cover the same area in courses of 8.
void wall(Brush& brush, uint32_t top, uint32_t foot, float high) {
    constexpr float kCourse = 8;
    const Rect area{kLeft, 0, kWidth, high};
    brush.box(area).fillDown(top, foot);
    relief::stones(brush, area, kCourse);
}

// The vanishing point lies above the far edge by 0.6 of the floor's depth: a floor from 74 is 27
// deep and runs towards y 57.8, one from 68 towards 48.2. A deeper floor thus seems to be seen
// from higher up.
Point endOf(float top) {
    return {kMiddle, top - 0.6f * (101 - top)};
}

void floor(Brush& brush, float top, uint32_t far, uint32_t near) {
    const Rect area{kLeft, top, kWidth, 101 - top};
    brush.box(area).fillDown(far, near);
    relief::floorboards(brush, area, endOf(top), 15);
    // A strip of 3 units is darkened where the floor meets the wall. It has to follow the boards,
    // or they would be drawn over it.
    brush.box({kLeft, top, kWidth, 3}).fillDown(0, far, 0.4f);
}

void pavement(Brush& brush, float top, uint32_t far, uint32_t near) {
    const Rect area{kLeft, top, kWidth, 101 - top};
    brush.box(area).fillDown(far, near);
    relief::slabs(brush, area, endOf(top), 26);
}

Brush& arch(Brush& brush, float middle, float half, float top, float foot) {
    const float shoulder = top + half * 1.1f;
    return brush.curve({{middle - half, foot},
                        {middle - half, foot},
                        {middle - half, shoulder},
                        {middle - half * 0.66f, top + half * 0.36f},
                        {middle, top},
                        {middle + half * 0.66f, top + half * 0.36f},
                        {middle + half, shoulder},
                        {middle + half, foot},
                        {middle + half, foot}});
}

void houseFront(Brush& brush, const Rect& wall, const Ink& roof, bool hasGable) {
    // The margin of 24 above the wall leaves room for the roof. A gable rises 0.62 of the width
    // less 1 over the wall, so it stays within the margin up to a width of 40, where it rises
    // 23.8.
    if (!brush.reaches({wall.x - 4, wall.y - 24, wall.width + 8, wall.height + 24})) return;
    constexpr Ink kPlaster{0xfff0d4, 0xd8bc94, 0x6a4c34};
    const float rise = wall.width * (hasGable ? 0.62f : 0.42f);
    const float middle = wall.x + wall.width / 2;
    // The eaves lie one unit below the wall's upper edge, so the roof covers that edge.
    const float eaves = wall.y + 1;
    brush.box(wall).fillDown(kPlaster.light, kPlaster.middle);
    brush.box({middle, wall.y, wall.width / 2, wall.height})
        .fillAlong({middle, 0}, 0x5a3a4a, {wall.right(), 0}, 0x5a3a4a, 0, 0.32f);
    const auto beam = [&](Point from, Point to) {
        brush.path({from, to}).line(kWood.dark, 2).line(kWood.middle, 1.1f);
    };
    // The beam between the storeys, 17 below the upper edge. Within this method the name hides the
    // function floor, just as `wall` hides the function of that name.
    const float floor = wall.y + 17;
    for (const float share : {0.03f, 0.35f, 0.65f, 0.97f}) {
        const float x = wall.x + wall.width * share;
        // As y grows downwards, top() is the far end of the rectangle and here the foot of the
        // wall.
        beam({x, wall.y}, {x, wall.top()});
    }
    for (const float y : {wall.y + 3, floor}) beam({wall.x, y}, {wall.right(), y});
    beam({wall.x + wall.width * 0.35f, floor}, {wall.x + wall.width * 0.03f, floor + 14});
    beam({wall.x + wall.width * 0.65f, floor}, {wall.x + wall.width * 0.97f, floor + 14});
    // The shares lie half way between the posts: 0.19 between 0.03 and 0.35, and so on.
    // townAtNight lights its windows at the same shares and at the panes' middle, 9.5 below the
    // wall's upper edge, so a change here has to be made there too.
    for (const float share : {0.19f, 0.5f, 0.81f}) {
        const Rect pane{wall.x + wall.width * share - 2.2f, wall.y + 6, 4.4f, 7};
        brush.box(pane, 0.8f).fillDown(0x3a5470, 0x7aa0b8).line(kWood.dark, 0.8f);
        brush.path({{pane.x + 2.2f, pane.y}, {pane.x + 2.2f, pane.top()}}).line(kWood.dark, 0.5f);
    }
    // Names the roof's outline afresh each time it is called: once to fill it and hold the tiles,
    // and once more for the dark edge, which must lie over them.
    const auto cover = [&]() -> Brush& {
        return hasGable
                   ? brush.polygon({{wall.x - 3, eaves + 2}, {middle, eaves - rise}, {wall.right() + 3, eaves + 2}})
                   : brush.polygon({{wall.x - 3, eaves + 2},
                                    {wall.x + 2, eaves - rise},
                                    {wall.right() - 2, eaves - rise},
                                    {wall.right() + 3, eaves + 2}});
    };
    cover().fillDown(roof.light, roof.middle);
    brush.inside([&] {
        for (const float y : steps(eaves - rise, eaves + 2, 3.2f)) {
            brush.path({{wall.x - 3, y}, {wall.right() + 3, y}}).line(roof.dark, 0.6f, 0.5f);
            // Shifts the joints from row to row, so that they do not stand in one line: y 10 gives
            // 0, 13.2 gives 2.4 and 16.4 gives 0.8. The shift stays below the tile's width of 4.
            // It counts on y not being negative, since fmod keeps the sign.
            const float shift = std::fmod(y, 2.0f) * 2;
            for (const float x : steps(wall.x - shift, wall.right() + 3, 4))
                brush.path({{x, y}, {x, y + 3.2f}}).line(roof.dark, 0.4f, 0.35f);
        }
        brush
            .polygon({{middle, eaves - rise},
                      {wall.right() + 4, eaves - rise},
                      {wall.right() + 4, eaves + 3},
                      {middle + 6, eaves + 3}})
            .fill(roof.dark, 0.3f);
    });
    cover().line(roof.dark, 1);
}

void townAtNight(Brush& brush, float foot, uint32_t shade) {
    constexpr std::array roofs{&kTiles, &kSlate, &kThatch};
    Dice dice(6);
    const std::vector<float> corners = scattered(6, 21, 32);
    std::vector<Rect> walls;
    // Each pair of neighbouring corners bounds one house, so the count begins at 1, and fewer than
    // two corners give no house at all.
    for (size_t i = 1; i < corners.size(); ++i) {
        const float top = foot - dice.between(22, 32);
        walls.push_back({corners[i - 1], top, corners[i] - corners[i - 1], foot - top});
    }
    // The night is laid over the houses before any window is lit; the other way round it would dim
    // the lamps too. Roofs and shapes both go round in threes, so slate always shows its long
    // side, tiles and thatch their gables.
    brush.lit(
        [&] {
            for (size_t i = 0; i < walls.size(); ++i) houseFront(brush, walls[i], *roofs[i % roofs.size()], i % 3 != 1);
        },
        [&] {
            brush.box({kLeft, 0, kWidth, 100}).fillDown(shade, 0x120e2c, 0.74f);
        });
    for (const Rect& wall : walls) {
        for (const float share : {0.19f, 0.5f, 0.81f}) {
            // Nearly half of the windows stay dark. The draw is made for each window in turn, so
            // one more draw anywhere above would light different ones.
            if (dice.share() < 0.45f) continue;
            const Point window{wall.x + wall.width * share, wall.y + 9.5f};
            glow(brush, window, 7, kFirelight, 0.5f);
            brush.box({window.x - 2, window.y - 3.2f, 4, 6.4f}, 0.6f).fillDown(0xffefb0, 0xffb048);
            brush.path({window - Point{0, 3.2f}, window + Point{0, 3.2f}}).line(0x4a2410, 0.6f);
        }
    }
}

void shelf(Brush& brush, const Rect& place) {
    constexpr std::array covers{&kWine, &kNavy, &kLeaf, &kSaffron, &kLeather, &kThatch};
    Dice dice(4);
    brush.box(place).fill(0x1c0f08).line(0x5c3219, 1.6f);
    // `y` is the upper face of a board, on which the books of its row stand. Boards are 17 apart
    // and 1.6 thick, which leaves 15.4 for books of 14 at most. The shadow below a board comes
    // before the next row and so falls behind those books.
    for (const float y : steps(place.y + 17, place.top() + 1, 17)) {
        for (const float x : steps(place.x + 1.5f, place.right() - 4, 3.6f)) {
            const float high = dice.between(9, 14);
            // The cast cuts off the fraction, so a draw up to 5.9 gives 0 to 5 and never runs past
            // the six covers. With a seventh cover the bound would have to rise to 6.9.
            brush.box({x, y - high, 3.2f, high}, 0.4f).shade(*covers[static_cast<size_t>(dice.between(0, 5.9f))], 0.4f);
            brush.path({{x + 0.5f, y - high * 0.75f}, {x + 2.7f, y - high * 0.75f}}).line(kGold.middle, 0.5f, 0.7f);
        }
        brush.box({place.x, y, place.width, 1.6f}).fill(0x7a4523);
        brush.box({place.x, y + 1.6f, place.width, 4}).fillDown(0, 0x1c0f08, 0.5f);
    }
}

void sconce(Brush& brush, Point at) {
    // Rows of torches reach far to both sides, so one that lies outside the picture is left out
    // before its glow and fire are painted.
    if (!brush.reaches({at.x - 40, at.y - 40, 80, 80})) return;
    glow(brush, at - Point{0, 6}, 38, kFirelight, 0.55f);
    brush.polygon({at + Point{-2.6f, 0}, at + Point{2.6f, 0}, at + Point{1.2f, 12}, at + Point{-1.2f, 12}})
        .shade(kWood, 0.7f);
    brush.box({at.x - 3.4f, at.y - 1, 6.8f, 3}, 1).shade(kIron, 0.7f);
    light::fire(brush, at, 7, 15);
}

void cobbles(Brush& brush, float top, uint32_t stone, uint32_t gap) {
    Dice dice(12);
    for (int i = 0; i < 190; ++i) {
        // Both draws come before the test for what is in view, so a skipped stone uses up its
        // numbers as well and the others keep their places however the picture is cut.
        const float y = dice.between(top, 100);
        // Stones grow towards us: with `top` at 77 a stone there has a half width of 1, one at 100
        // nearly 4. The height is 0.38 of that, as the ground is seen at a slant.
        const float near = 1 + (y - top) * 0.13f;
        const Point at{dice.between(kLeft, kRight), y};
        if (!brush.reaches({at.x - near, at.y - near, 2 * near, 2 * near})) continue;
        brush.ellipse(at, near, near * 0.38f).fill(stone, 0.35f).line(gap, 0.4f, 0.5f);
    }
}

}  // namespace place
