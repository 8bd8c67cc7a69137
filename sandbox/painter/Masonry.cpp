/*
 * Draws houses, towers and their parts seen from a corner, with light from the left. Walls and
 * blocks turn lengths along and up a wall into points, and each function makes a shape of such
 * points and fills it through lit or shaded. Nothing is remembered between calls, so the caller
 * sets the order: the shade on the ground first, then walls, then roofs, and snow, doors and
 * windows on top.
 */
#include "sandbox/painter/Masonry.h"

#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"

using namespace ink;

namespace masonry {

namespace {

constexpr float kEdge = 1.1f;
/// How far a roof reaches beyond its walls.
constexpr float kOverhang = 0.1f;

// Goes from one colour to the other in each channel by itself: 0x20 and 0x60 with share 0.5 give
// 0x40. The share must stay within 0 and 1, or a channel could spill into its neighbour. The top
// byte of the result is 0.
uint32_t mix(uint32_t one, uint32_t other, float share) {
    uint32_t mixed = 0;
    for (const int shift : {0, 8, 16}) {
        const auto from = static_cast<float>(one >> shift & 0xff);
        const auto to = static_cast<float>(other >> shift & 0xff);
        mixed |= static_cast<uint32_t>(from + (to - from) * share) << shift;
    }
    return mixed;
}

/// Everything on the left lies in the light.
Brush& lit(Brush& brush, const Ink& ink) {
    return brush.fillDown(ink.light, mix(ink.light, ink.middle, 0.8f)).rim(ink.dark, kEdge);
}
// Starts about where lit ends, near the middle tone, and goes halfway to the dark one, so the two
// sides of a house differ clearly.
Brush& shaded(Brush& brush, const Ink& ink) {
    return brush.fillDown(mix(ink.middle, ink.dark, 0.12f), mix(ink.middle, ink.dark, 0.5f)).rim(ink.dark, kEdge);
}

// Draws the lines between `count` rows, one fewer than there are rows: a count of 5 gives lines at
// 0.2, 0.4, 0.6 and 0.8 of the way down.
void rows(Brush& brush, Point from, Point to, Point down, int count, const Ink& ink) {
    for (int i = 1; i < count; ++i) {
        const Point shift = down * (static_cast<float>(i) / static_cast<float>(count));
        brush.path({from + shift, to + shift}).line(ink.dark, 0.7f, 0.35f);
    }
}

}  // namespace

void paint(Brush& brush, const Wall& wall, const Ink& ink) {
    brush.polygon({wall.at(0, 0), wall.at(wall.length, 0), wall.at(wall.length, wall.height), wall.at(0, wall.height)});
    wall.side < 0 ? lit(brush, ink) : shaded(brush, ink);
}

void paint(Brush& brush, const Block& block, const Ink& ink) {
    paint(brush, block.leftWall(), ink);
    paint(brush, block.rightWall(), ink);
}

// Closes the block with a flat top. Its hidden fourth corner is found from the other three as in
// any parallelogram: near {0, 0}, left {-10, -5} and right {10, -5} give {0, -10}.
void cover(Brush& brush, const Block& block, const Ink& ink) {
    const Point near = block.leftWall().at(0, block.height);
    const Point left = block.leftWall().at(block.left, block.height);
    const Point right = block.rightWall().at(block.right, block.height);
    brush.polygon({near, left, left + right - near, right}).fill(ink.light).rim(ink.dark, kEdge);
}

// Half of the ground under the block is filled as well, so this belongs before its walls, which
// then cover that part.
void shadeBelow(Brush& brush, const Block& block) {
    const Point right = block.rightWall().at(block.right, 0);
    const Point far = right + block.leftWall().at(block.left, 0) - block.corner;
    const Point away{14, 3};
    brush.polygon({block.corner + Point{-3, 2}, right + away, far + away, far, block.corner}).fill(0, 0.22f);
}

// Sets a ridged roof on a block whose walls are already painted. The ridge runs along one visible
// wall, the slope wall, and the other wall gets the triangle. Thus a ridge to the left shows its
// slope in the light and its triangle in the shade, and the other way round for a ridge to the
// right.
void gable(Brush& brush, const Block& block, float rise, Ridge ridge, const Ink& roof, const Ink& walls) {
    const bool toTheLeft = ridge == Ridge::ToTheLeft;
    const Wall slopeWall = toTheLeft ? block.leftWall() : block.rightWall();
    const Wall gableWall = toTheLeft ? block.rightWall() : block.leftWall();
    const Point corner = gableWall.at(0, block.height);
    const Point far = gableWall.at(gableWall.length, block.height);
    const Point top = gableWall.at(gableWall.length / 2, block.height + rise);
    brush.polygon({corner, far, top});
    toTheLeft ? shaded(brush, walls) : lit(brush, walls);

    // The roof reaches a little beyond its walls.
    const Point run = slopeWall.at(slopeWall.length, 0) - slopeWall.at(0, 0);
    // Negative, so it points from the triangle towards the viewer; at the far end the roof goes
    // 0.04 beyond the wall.
    const Point out = run * -0.07f;
    const Point down = (corner - top) * (1 + kOverhang);
    const Point edge = (far - top) * (1 + kOverhang);
    // The other slope is turned away, and only the strip that juts out before the triangle is seen
    // of it. The near slope is drawn afterwards and covers the strip's edge at the ridge.
    brush.polygon({top + out, top + edge + out, top + edge, top}).fill(roof.dark).rim(roof.dark, kEdge);
    brush.polygon({top + out, top + run * 1.04f, top + run * 1.04f + down, top + down + out});
    toTheLeft ? lit(brush, roof) : shaded(brush, roof);
    rows(brush, top + out, top + run * 1.04f, down, 5, roof);
    brush.path({top + out, top + run * 1.04f}).line(roof.light, 1.3f, 0.8f);
}

// Covers the near slope of a roof that gable has drawn. Block, rise and ridge must be the same as
// there, because the slope is worked out anew in the same way.
void snow(Brush& brush, const Block& block, float rise, Ridge ridge) {
    constexpr Ink kSnow{0xffffff, 0xe4edf5, 0x8ba0b5};
    constexpr float kEaves = 2;
    const bool toTheLeft = ridge == Ridge::ToTheLeft;
    const Wall slopeWall = toTheLeft ? block.leftWall() : block.rightWall();
    const Wall gableWall = toTheLeft ? block.rightWall() : block.leftWall();
    const Point top = gableWall.at(gableWall.length / 2, block.height + rise);
    const Point run = slopeWall.at(slopeWall.length, 0) - slopeWall.at(0, 0);
    const Point slope = gableWall.at(0, block.height) - top;
    // Stops kEaves short of the roof's lower edge, so a strip of roof shows. For a slope 20 long
    // the roof reaches 22 and the snow 20 * (1.1 - 0.1) = 20.
    const Point down = slope * (1 + kOverhang - kEaves / slope.length());
    const Point near = top - run * 0.07f;
    const Point far = top + run * 1.04f;
    brush.polygon({near, far, far + down, near + down});
    toTheLeft ? lit(brush, kSnow) : shaded(brush, {kSnow.light, kSnow.middle, 0xb5c6d6});
}

// Needs at least two posts, since the wall is divided into posts - 1 parts: three posts stand at
// 0, half and the full length.
void timber(Brush& brush, const Wall& wall, int posts) {
    for (int i = 0; i < posts; ++i) {
        const float along = wall.length * static_cast<float>(i) / static_cast<float>(posts - 1);
        brush.path({wall.at(along, 0), wall.at(along, wall.height)}).line(kWood.dark, 1.5f);
    }
    for (const float up : {0.55f, 1.0f}) {
        brush.path({wall.at(0, wall.height * up), wall.at(wall.length, wall.height * up)}).line(kWood.dark, 1.5f);
    }
}

// `along` is the middle of the door. The five upper points, at 0.75, 0.93 and 1 of the height,
// make a simple arch.
void door(Brush& brush, const Wall& wall, float along, float width, float height) {
    const float from = along - width / 2;
    const float to = along + width / 2;
    brush
        .polygon({wall.at(from, 0), wall.at(from, height * 0.75f), wall.at(from + width * 0.2f, height * 0.93f),
                  wall.at(along, height), wall.at(to - width * 0.2f, height * 0.93f), wall.at(to, height * 0.75f),
                  wall.at(to, 0)})
        .fillDown(kWood.middle, kWood.dark)
        .rim(0x20120a, kEdge);
}

// `up` is the height of the sill above the foot of the wall, and `along` is the window's middle.
void window(Brush& brush, const Wall& wall, float along, float up, float width, float height) {
    const float from = along - width / 2;
    const float to = along + width / 2;
    brush.polygon({wall.at(from, up), wall.at(from, up + height), wall.at(to, up + height), wall.at(to, up)})
        .fillDown(0xffe9a0, 0xe89a3a)
        .rim(0x2b1a0d, kEdge);
    brush.path({wall.at(along, up), wall.at(along, up + height)}).line(0x2b1a0d, 0.7f);
}

// `foot` is the middle of the round base, not its lowest point.
void tower(Brush& brush, Point foot, float radius, float height, const Ink& ink) {
    std::vector<Point> outline{foot + Point{-radius, -height}, foot + Point{-radius, 0}};
    for (int i = 1; i < 8; ++i) {
        // Runs from the left side to the right along the front half of an ellipse, half as high as
        // wide. The sine is positive here and y grows downwards, so the curve bulges towards the
        // viewer.
        const float turn = 3.14159f * (1 - static_cast<float>(i) / 8);
        outline.push_back(foot + Point{std::cos(turn) * radius, std::sin(turn) * radius / 2});
    }
    outline.push_back(foot + Point{radius, 0});
    outline.push_back(foot + Point{radius, -height});
    lit(brush.polygon(outline), ink);
    // Two strips darken the right side in steps, the second over the first: together 1 - 0.75 *
    // 0.7, or about 0.48. They are cut off at the outline, so they may be wider than the tower.
    brush.inside([&] {
        brush.box({foot.x + radius * 0.1f, foot.y - height, radius, height + radius}).fill(ink.dark, 0.25f);
        brush.box({foot.x + radius * 0.5f, foot.y - height, radius, height + radius}).fill(ink.dark, 0.3f);
    });
    // Drawn again, because the strips have also darkened the inner part of the rim.
    brush.polygon(outline).rim(ink.dark, kEdge);
    brush.ellipse(foot - Point{0, height}, radius, radius / 2).fill(ink.light).rim(ink.dark, kEdge);
}

// `at` is the middle of the cone's base. For a roof on a tower that is its foot raised by its
// height, with a radius at least as large.
void cone(Brush& brush, Point at, float radius, float rise, const Ink& roof) {
    const Point top = at - Point{0, rise};
    std::vector<Point> outline{top};
    for (int i = 0; i <= 8; ++i) {
        const float turn = 3.14159f * (1 - static_cast<float>(i) / 8);
        outline.push_back(at + Point{std::cos(turn) * radius, std::sin(turn) * radius / 2});
    }
    lit(brush.polygon(outline), roof);
    brush
        .polygon({top, at + Point{radius * 0.15f, radius / 2}, at + Point{radius * 0.7f, radius * 0.35f},
                  at + Point{radius, 0}})
        .fill(roof.dark, 0.4f);
    brush.polygon(outline).rim(roof.dark, kEdge);
}

void chimney(Brush& brush, Point foot, float height) {
    const Block stack{foot, 4, 4, height};
    paint(brush, stack, kStone);
    cover(brush, stack, kIron);
}

// The pole is 15 high, and the cloth hangs from its top to the right.
void flag(Brush& brush, Point foot, const Ink& ink) {
    brush.path({foot, foot - Point{0, 15}}).line(kWood.dark, 1.3f);
    brush
        .curve({foot + Point{0.5f, -15}, foot + Point{5, -16.5f}, foot + Point{11, -14.5f}, foot + Point{10, -9.5f},
                foot + Point{5, -10.5f}, foot + Point{0.5f, -9}})
        .shade(ink, 1);
}

}  // namespace masonry
