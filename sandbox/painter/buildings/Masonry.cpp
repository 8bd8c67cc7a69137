/*
 * Paints houses and round towers by laying shapes over one another, so the order of calls decides
 * what covers what. Wall::at turns lengths along the ground into places in the picture; a shape is
 * chosen from these, lit or shaded colours it, and weave and age add what it is made of and its
 * dirt. A house goes from its shadow over its walls to its roof, doors and windows are laid on top
 * afterwards, and a cone follows its tower. The calls share only the brush, whose chosen shape the
 * helpers replace, so a shape is set again before its last rim. What looks random comes from a
 * hash of row and column, so equal input gives equal patterns.
 */
#include "sandbox/painter/buildings/Masonry.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"

using namespace ink;

namespace masonry {

namespace {

// How wide the rim around a finished shape is; the slope of a roof takes 1.6 times as much.
constexpr float kEdge = 0.85f;
/// How far a roof reaches beyond its walls.
constexpr float kOverhang = 0.1f;
/// Shadows are cool, and so is what lies in them.
constexpr uint32_t kShadow = 0x2a2a5c;
/// The low sun warms what it falls on.
constexpr uint32_t kSun = 0xffdf9c;
// The length of a tile down the slope; its width is 1.1 times this. Both are only aimed at, since
// tiles fits whole numbers of rows and columns to the roof.
constexpr float kTile = 3.1f;
// How high a row of stones is on a flat wall, and the least it may be on a tower.
constexpr float kCourse = 3.4f;

/// Lines in a dark shade of the thing's own colour.
uint32_t lineOf(const Ink& ink) {
    return mixed(ink.dark, ink.middle, 0.22f);
}

/// Roofs are never as pure as the paint: sun and rain have been at them.
Ink worn(const Ink& roof) {
    constexpr uint32_t kWeather = 0x8f7c66;
    // The middle shade takes the most weather and the dark one the least, so that lines and
    // undersides drawn with the dark shade keep their depth.
    return {mixed(roof.light, kWeather, 0.16f), mixed(roof.middle, kWeather, 0.2f), mixed(roof.dark, kWeather, 0.08f)};
}

/// Everything on the left lies in the light.
Brush& lit(Brush& brush, const Ink& ink) {
    // This colours the shape that was chosen last, as shaded does, so an outline or a polygon has
    // to come right before the call.
    return brush.fillDown(mixed(ink.light, kSun, 0.3f), mixed(mixed(ink.light, ink.middle, 0.6f), kSun, 0.22f))
        .rim(lineOf(ink), kEdge);
}
Brush& shaded(Brush& brush, const Ink& ink) {
    // Both ends of the fill lean towards the shadow's blue, the lower one more (0.38 against
    // 0.26), so the wall grows darker and cooler towards the ground.
    return brush
        .fillDown(mixed(mixed(ink.middle, ink.dark, 0.15f), kShadow, 0.26f),
                  mixed(mixed(ink.middle, ink.dark, 0.42f), kShadow, 0.38f))
        .rim(lineOf(ink), kEdge);
}

void outline(Brush& brush, const Wall& wall) {
    // The upright edges stay upright and the level ones slant by half their length. With its foot
    // at (50, 80), side 1, length 30 and height 20, the corners are (50, 80), (80, 65), (80, 45)
    // and (50, 60).
    brush.polygon({wall.at(0, 0), wall.at(wall.length, 0), wall.at(wall.length, wall.height), wall.at(0, wall.height)});
}

/// The same for the same place: -1 to 1.
float chance(int row, int column) {
    // Unsigned numbers wrap around when they overflow, which the hash relies on; with signed ones
    // that would be undefined.
    const unsigned mixed =
        (static_cast<unsigned>(row) * 73856093U ^ static_cast<unsigned>(column) * 19349663U) * 2654435761U;
    // One byte from the middle of the hash gives 256 steps: 0 becomes -1 and 255 becomes 1. Row 0
    // with column 0 always hashes to 0, so that piece is always among the dark ones.
    return static_cast<float>(mixed >> 16 & 0xff) / 127.5f - 1;
}

/// Some stones, planks or tiles are lighter or darker than the others.
template <class Piece>
void vary(Brush& brush, int rows, int columns, float share, const Piece& piece) {
    // One pass for each tone, because all pieces gathered in a pass share a single fill.
    for (const bool isLight : {true, false}) {
        brush
            .gather([&] {
                for (int row = 0; row < rows; ++row) {
                    for (int column = 0; column < columns; ++column) {
                        const float odd = chance(row, column);
                        // The share is measured on a range two wide, so each tone gets half of it:
                        // with 0.5, a quarter of the pieces turn lighter (above 0.5), a quarter
                        // darker (below -0.5), and the rest stay as they are.
                        if (isLight ? odd > 1 - share : odd < share - 1) piece(row, column);
                    }
                }
            })
            .fill(isLight ? 0xffffff : 0x1a1208, 0.1f);
    }
}

// Stones run beyond the ends and the top of the wall, so this has to be called while the brush is
// kept inside the wall's shape, as weave does.
void courses(Brush& brush, const Wall& wall, float top, const Ink& ink) {
    constexpr float kStoneLength = 7;
    const int rows = static_cast<int>(top / kCourse) + 1;
    // One column more for the part left over and one for the odd rows, which start half a stone
    // early. A length of 34 gives 6 columns, and an odd row then reaches from -3.5 to 38.5; with 5
    // it would end at 31.5, short of the wall.
    const int columns = static_cast<int>(wall.length / kStoneLength) + 2;
    const auto stone = [&](int row, int column) {
        const float from = (static_cast<float>(column) - (row % 2 == 0 ? 0 : 0.5f)) * kStoneLength;
        return Wall{wall.at(from, static_cast<float>(row) * kCourse), wall.side, kStoneLength, kCourse};
    };
    vary(brush, rows, columns, 0.5f, [&](int row, int column) { outline(brush, stone(row, column)); });
    brush
        .gather([&] {
            for (int row = 0; row < rows; ++row) {
                const float up = static_cast<float>(row) * kCourse;
                brush.path({wall.at(0, up), wall.at(wall.length, up)});
                for (int column = 0; column < columns; ++column) {
                    const Wall one = stone(row, column);
                    brush.path({one.at(0, 0), one.at(0, kCourse)});
                }
            }
        })
        .line(ink.dark, 0.6f, 0.4f);
}

void planks(Brush& brush, const Wall& wall, float top, const Ink& ink) {
    constexpr float kPlank = 3.6f;
    // The last plank may be cut: a length of 20 gives 6 planks, which would reach 21.6, and the
    // shape that weave keeps to ends them at 20.
    const int count = static_cast<int>(wall.length / kPlank) + 1;
    const auto plank = [&](int i) { return Wall{wall.at(static_cast<float>(i) * kPlank, 0), wall.side, kPlank, top}; };
    vary(brush, 1, count, 0.6f, [&](int, int i) { outline(brush, plank(i)); });
    brush
        .gather([&] {
            for (int i = 0; i < count; ++i) brush.path({plank(i).at(0, 0), plank(i).at(0, top)});
        })
        .line(ink.dark, 0.7f, 0.6f);
}

void beam(Brush& brush, Point from, Point to, float width) {
    // The lighter line is half as wide and lies on the dark one, which leaves a dark edge on both
    // sides: a beam of 1.7 shows 0.85 of light wood between edges of about 0.43.
    brush.path({from, to}).line(kWood.dark, width).line(kWood.middle, width * 0.5f);
}

/// What a wall is made of, up to a height, within the chosen shape.
void weave(Brush& brush, const Wall& wall, float top, const Ink& ink, Fabric fabric) {
    if (fabric == Fabric::Plain) return;
    // The shape to stay within is the one chosen last, so callers outline the wall or the gable
    // before they call this.
    brush.inside([&] {
        // Stone and planks return here and so get no row of foot stones; only timber and plaster
        // go on to it.
        if (fabric == Fabric::Stone) return courses(brush, wall, top, ink);
        if (fabric == Fabric::Planks) return planks(brush, wall, top, ink);
        if (fabric == Fabric::Timber) {
            // Fields are about 9.5 wide and at least two, so that there is a post between the
            // ends. A length of 30 gives 3 fields of 10, with posts at 0, 10, 20 and 30.
            const int fields = std::max(2, static_cast<int>(wall.length / 9.5f));
            const float step = wall.length / static_cast<float>(fields);
            for (int i = 0; i <= fields; ++i) {
                const float along = step * static_cast<float>(i);
                beam(brush, wall.at(along, 0), wall.at(along, top), 1.7f);
            }
            for (const float up : steps(wall.height * 0.5f, top, wall.height * 0.5f))
                beam(brush, wall.at(0, up), wall.at(wall.length, up), 1.7f);
            // A brace in each outer field, rising outwards to half the height. With a length of 30
            // and fields of 10, one goes from 10 at the foot to 0, the other from 20 to 30.
            for (const float end : {0.0f, wall.length - step})
                beam(brush, wall.at(end + (end == 0 ? step : 0), 0),
                     wall.at(end + (end == 0 ? 0 : step), wall.height / 2), 1.3f);
        }
        // Such houses stand on stones.
        const Wall foot{wall.foot, wall.side, wall.length, 3};
        brush.polygon({foot.at(0, 0), foot.at(foot.length, 0), foot.at(foot.length, 3), foot.at(0, 3)})
            .fill(wall.side < 0 ? kStone.middle : mixed(kStone.middle, kStone.dark, 0.5f))
            .line(kStone.dark, 0.7f);
    });
}

/// The shade below the eaves and the dirt at the foot.
void age(Brush& brush, const Wall& wall) {
    const float deep = std::min(3.5f, wall.height * 0.2f);
    // Both strips start at the top and the second is half as deep, so the upper half is shaded
    // twice. For a height of 15 they are 3 and 1.5 deep, and right below the eaves about 0.29 of
    // the shade lies on the wall.
    for (const float share : {1.0f, 0.5f}) {
        const float down = wall.height - deep * share;
        brush
            .polygon({wall.at(0, wall.height), wall.at(wall.length, wall.height), wall.at(wall.length, down),
                      wall.at(0, down)})
            .fill(kShadow, 0.16f);
    }
    brush.polygon({wall.at(0, 0), wall.at(wall.length, 0), wall.at(wall.length, deep * 0.7f), wall.at(0, deep * 0.7f)})
        .fill(0x2a1c08, 0.14f);
}

/// Rows of tiles from a ridge down; each lies over the one below it.
void tiles(Brush& brush, Point top, Point run, Point down, const Ink& ink, bool isLit) {
    // The least of three rows and three columns keeps the divisions in the helper below from
    // meeting zero, and lets even a tiny roof show tiles.
    const int rows = std::max(3, static_cast<int>(down.length() / kTile));
    const int count = std::max(3, static_cast<int>(run.length() / (kTile * 1.1f)));
    const uint32_t high = isLit ? mixed(ink.light, ink.middle, 0.25f) : mixed(ink.middle, kShadow, 0.06f);
    const uint32_t low =
        isLit ? mixed(ink.light, ink.middle, 0.95f) : mixed(mixed(ink.middle, ink.dark, 0.5f), kShadow, 0.12f);
    // Counts in tiles: one step along is a column, one step below is a row, whatever the slant of
    // the roof.
    const auto at = [&](float along, float below) {
        return top + run * (along / static_cast<float>(count)) + down * (below / static_cast<float>(rows));
    };
    // From the eaves up to the ridge, so that each row is painted over the top of the one below
    // it.
    for (int row = rows; row-- > 0;) {
        const auto below = static_cast<float>(row);
        const float shift = row % 2 == 0 ? 0 : 0.5f;
        std::vector<Point> strip{at(static_cast<float>(count), below), at(0, below)};
        const auto hang = [&](float along, float deep) {
            // Odd rows begin half a tile outside, and the last tile of a row would end beyond the
            // edge; clamping cuts them straight at both ends of the roof.
            strip.push_back(at(std::clamp(along, 0.0f, static_cast<float>(count)), below + deep));
        };
        for (int i = 0; i <= count; ++i) {
            const float along = static_cast<float>(i) - shift;
            // Each tile hangs to 1.1, a little over the next row, which starts at 1. Between two
            // tiles the hem rises to 0.86, and the dark slope that gable fills beforehand shows
            // through the notch.
            hang(along + 0.06f, 0.86f);
            hang(along + 0.25f, 1.1f);
            hang(along + 0.75f, 1.1f);
            hang(along + 0.94f, 0.86f);
        }
        const float share = (below + 0.5f) / static_cast<float>(rows);
        brush.polygon(strip).fill(mixed(high, low, share)).line(lineOf(ink), 0.5f, 0.55f);
    }
    // One column fewer, since nothing clips these pieces and odd rows are shifted by half a tile.
    // With 10 columns the last piece ends at 8.5 + 0.9 = 9.4; one more would stick out to 10.4.
    vary(brush, rows, count - 1, 0.6f, [&](int row, int i) {
        const auto below = static_cast<float>(row);
        const float along = static_cast<float>(i) + (row % 2 == 0 ? 0 : 0.5f);
        brush.polygon({at(along + 0.1f, below + 0.2f), at(along + 0.9f, below + 0.2f), at(along + 0.9f, below + 0.95f),
                       at(along + 0.1f, below + 0.95f)});
    });
    // Some were fired longer than others, and the side towards the sun is warmer.
    for (const bool isWarm : {true, false}) {
        brush
            .gather([&] {
                // Each tint gets a fifth as many picks as there are tiles. The second number given
                // to chance serves as a seed: each tint has one for the column and another for the
                // row, so that the two vary apart.
                for (int i = 0; i < rows * count / 5; ++i) {
                    // The factor 0.98 keeps the highest pick inside: chance can be exactly 1, and
                    // with 10 columns 9.8 then rounds down to 9, where 10 would lie off the roof.
                    const float along = std::floor((0.5f + 0.5f * chance(i, isWarm ? 31 : 57)) * 0.98f * count);
                    const float below = std::floor((0.5f + 0.5f * chance(i, isWarm ? 83 : 17)) * 0.98f * rows);
                    brush.polygon({at(along + 0.1f, below + 0.1f), at(along + 0.9f, below + 0.1f),
                                   at(along + 0.9f, below + 0.95f), at(along + 0.1f, below + 0.95f)});
                }
            })
            .fill(isWarm ? 0xe89a58 : 0x3c3c68, isWarm ? 0.17f : 0.13f);
    }
    brush.polygon({top, top + run, top + run + down, top + down})
        .fillAlong(top + run, isLit ? 0xffc878 : 0x30305c, top, 0x3c2c58, isLit ? 0.24f : 0.1f, isLit ? 0.16f : 0.26f);
    // Moss grows near the eaves, and the sun has bleached some spots.
    const float size = run.length() / 9;
    for (int i = 0; i < 5; ++i) {
        // The middles of the spots fall between 0.13 and 0.97 of the way along. They depend on the
        // number of columns alone, so roofs with equally many have their spots at the same shares.
        const float along = static_cast<float>(count) * (0.55f + 0.42f * chance(i, count));
        const bool isMoss = i % 2 == 0;
        const Point spot = at(along, static_cast<float>(rows) * (isMoss ? 0.82f : 0.35f));
        const uint32_t color = isMoss ? 0x6c7a3c : 0xffe6bc;
        brush.ellipse(spot, size * 1.5f, size * 0.8f).fillOut(color, color, isMoss ? 0.3f : 0.2f, 0);
    }
}

/// Round things turn from the light on their left into the shade on their right.
void round(Brush& brush, std::span<const Point> outline, Point middle, float radius, uint32_t dark) {
    // Shares of the radius, from -1 at the left rim to 1 at the right. Around 50 with a radius of
    // 10, a thin shade fades out from 40 to 43.5, and the deep one grows from 48 to 59.5; between
    // them the colour stays clear.
    const auto at = [&](float share) { return middle + Point{radius * share, 0}; };
    const uint32_t shade = mixed(dark, kShadow, 0.5f);
    brush.polygon(outline).fillAlong(at(-1), shade, at(-0.65f), shade, 0.25f, 0);
    brush.polygon(outline).fillAlong(at(-0.2f), shade, at(0.95f), shade, 0, 0.72f);
}

}  // namespace

std::vector<Point> hoop(Point middle, float radius) {
    constexpr int kPieces = 10;
    std::vector<Point> line;
    for (int i = 0; i <= kPieces; ++i) {
        // Turning from half a circle down to zero makes the line run from left to right, and since
        // y grows downwards, it bows towards us. Its eleven points are in a fixed order that tower
        // and cone build on: the first is the left end, the last the right one.
        const float turn = 3.14159f * (1 - static_cast<float>(i) / kPieces);
        line.push_back(middle + Point{std::cos(turn) * radius, std::sin(turn) * radius / 2});
    }
    return line;
}

void paint(Brush& brush, const Wall& wall, const Ink& ink, Fabric fabric) {
    brush.keepPlain();
    outline(brush, wall);
    wall.side < 0 ? lit(brush, ink) : shaded(brush, ink);
    if (fabric == Fabric::Plain) return;
    weave(brush, wall, wall.height, ink, fabric);
    age(brush, wall);
    // The shape is now the strip of dirt at the foot that age chose last, so the wall has to be
    // outlined anew, or the rim would go around that strip.
    outline(brush, wall);
    brush.rim(ink.dark, kEdge);
}

void paint(Brush& brush, const Block& block, const Ink& ink, Fabric fabric) {
    paint(brush, block.leftWall(), ink, fabric);
    paint(brush, block.rightWall(), ink, fabric);
}

void shadeBelow(Brush& brush, const Block& block) {
    const Point right = block.rightWall().at(block.right, 0);
    // The hidden corner at the back, found by adding both walls' ways along the ground to the
    // nearest corner.
    const Point far = right + block.leftWall().at(block.left, 0) - block.corner;
    // The shadow grows with the height up to 26 and no further: a height of 20 throws it by (13,
    // 3.8), and everything from 26 on by (16, 4.64).
    const Point away = Point{0.5f, 0.14f} * std::min(block.height, 26.0f) + Point{3, 1};
    brush.soft(2.4f, [&] {
        // This shape also crosses the ground on which the block stands, so the walls have to be
        // painted after it, as house does.
        brush
            .polygon({block.corner + Point{-2, 1}, block.corner + away * 0.55f + Point{0, 1}, right + away, far + away,
                      far, block.corner})
            .fill(kShadow, 0.42f);
    });
}

void gable(Brush& brush, const Block& block, float rise, Ridge ridge, const Ink& paint, const Ink& walls,
           Fabric fabric) {
    const Ink roof = worn(paint);
    // The ridge runs along one wall, whose slope we see; the other wall carries the triangle. A
    // ridge to the left therefore shows a lit slope above a shaded gable, and one to the right the
    // reverse.
    const bool toTheLeft = ridge == Ridge::ToTheLeft;
    const Wall slopeWall = toTheLeft ? block.leftWall() : block.rightWall();
    const Wall gableWall = toTheLeft ? block.rightWall() : block.leftWall();
    const Point corner = gableWall.at(0, block.height);
    const Point far = gableWall.at(gableWall.length, block.height);
    // For a right wall with its foot at (50, 80), length 20, height 15 and a rise of 10, the
    // eaves' ends are (50, 65) and (70, 55), and the point is at (60, 50).
    const Point top = gableWall.at(gableWall.length / 2, block.height + rise);
    brush.polygon({corner, far, top});
    toTheLeft ? shaded(brush, walls) : lit(brush, walls);
    // The triangle is handed on as a wall of its own that starts at the eaves. For plaster, weave
    // would only add foot stones, which would lie up there, so it is taken as plain.
    weave(brush, {gableWall.at(0, block.height), gableWall.side, gableWall.length, rise}, rise, walls,
          fabric == Fabric::Plaster ? Fabric::Plain : fabric);

    // The roof reaches a little beyond its walls.
    const Point run = slopeWall.at(slopeWall.length, 0) - slopeWall.at(0, 0);
    // Against the run of the ridge, so the roof comes forward over the gable by 0.07 of its
    // length.
    const Point out = run * -0.07f;
    // In the example above this is (-11, 16.5) instead of (-10, 15), so the eaves hang 1.5 below
    // the top of the wall and 1 outside it.
    const Point down = (corner - top) * (1 + kOverhang);
    const Point edge = (far - top) * (1 + kOverhang);
    brush.polygon({top + out, top + edge + out, top + edge, top}).fill(roof.dark).rim(roof.dark, kEdge);
    const std::array slope{top + out, top + run * 1.04f, top + run * 1.04f + down, top + down + out};
    brush.polygon(slope).fill(roof.dark).rim(roof.dark, kEdge * 1.6f);
    // Starting 0.07 before the gable, 1.11 of the run ends at 1.04, just where the dark slope
    // below ends. Changing one of these three numbers alone leaves tiles sticking out or a bare
    // strip.
    tiles(brush, top + out, run * 1.11f, down, roof, toTheLeft);
    // Its thickness at the end in sight, and the ridge.
    brush.path({top + down + out, top + out, top + edge + out})
        .rim(roof.dark, 2.1f)
        .rim(mixed(kWood.light, kSun, 0.3f), 1);
    brush.path({top + out, top + run * 1.04f}).rim(roof.dark, 1.9f).rim(mixed(roof.light, kSun, 0.4f), 0.9f);
}

void house(Brush& brush, const Block& block, float rise, Ridge ridge, const Ink& roof, const Ink& walls,
           Fabric fabric) {
    shadeBelow(brush, block);
    paint(brush, block, walls, fabric);
    // Last, because the eaves and the overhang have to cover the tops of the walls.
    gable(brush, block, rise, ridge, roof, walls, fabric);
}

void door(Brush& brush, const Wall& wall, float along, float width, float height) {
    // The same arch, wider by this much on both sides and higher by as much, but with its foot
    // still on the ground. For a width of 6 and a height of 10 at 12, the wood spans 9 to 15 and
    // the stones 7.7 to 16.3, up to 11.3.
    const auto arch = [&](float more) {
        const float from = along - width / 2 - more;
        const float to = along + width / 2 + more;
        const float top = height + more;
        brush.polygon({wall.at(from, 0), wall.at(from, top * 0.72f), wall.at(from + width * 0.16f, top * 0.91f),
                       wall.at(along, top), wall.at(to - width * 0.16f, top * 0.91f), wall.at(to, top * 0.72f),
                       wall.at(to, 0)});
    };
    // The stones are filled whole and the wood covers their middle, which leaves the frame.
    // Nothing cuts it to the wall, so it's up to the caller to stay 1.3 plus half the width away
    // from the ends.
    arch(1.3f);
    brush.fill(wall.side < 0 ? kStone.light : kStone.middle).rim(kStone.dark, 0.9f);
    arch(0);
    brush.fillDown(kWood.dark, kWood.middle).rim(0x20120a, kEdge);
    for (const float share : {-0.25f, 0.0f, 0.25f})
        brush.path({wall.at(along + width * share, 0), wall.at(along + width * share, height * 0.85f)})
            .line(0x20120a, 0.6f, 0.8f);
    brush.circle(wall.at(along + width * 0.28f, height * 0.4f), 0.8f).fill(kGold.middle);
}

void window(Brush& brush, const Wall& wall, float along, float up, float width, float height) {
    const auto frame = [&](float more) {
        const float from = along - width / 2 - more;
        const float to = along + width / 2 + more;
        const float top = up + height;
        // The head comes to a point a quarter of the width above the given height. With up 8,
        // width 4 and height 5, the panes end at 14 and the frame at 14.9, so leave room for that
        // below the eaves.
        brush.polygon({wall.at(from, up - more), wall.at(from, top), wall.at(along, top + more + width * 0.25f),
                       wall.at(to, top), wall.at(to, up - more)});
    };
    const Point middle = wall.at(along, up + height / 2);
    // The glow is wider than the window and goes first, so that it lies on the wall around the
    // frame but not on the wood.
    brush.circle(middle, height * 1.15f).fillOut(0xffc45a, 0xffc45a, 0.32f, 0);
    frame(0.9f);
    brush.fill(kWood.dark);
    frame(0);
    brush.fillDown(0xfff3b8, 0xf29b32);
    brush.path({wall.at(along, up), wall.at(along, up + height)}).line(0x3a210d, 0.6f);
    brush.path({wall.at(along - width / 2, up + height * 0.5f), wall.at(along + width / 2, up + height * 0.5f)})
        .line(0x3a210d, 0.6f);
    brush.path({wall.at(along - width / 2 - 1, up - 0.9f), wall.at(along + width / 2 + 1, up - 0.9f)})
        .line(wall.side < 0 ? kStone.light : kStone.middle, 1.1f);
}

void tower(Brush& brush, Point foot, float radius, float height, const Ink& ink) {
    brush.keepPlain();
    std::vector<Point> outline = hoop(foot, radius);
    // The hoop ends at the right, so the right top corner has to come before the left one; the
    // other way round, the sides would cross.
    outline.push_back(foot + Point{radius, -height});
    outline.push_back(foot + Point{-radius, -height});
    brush.polygon(outline).fillDown(mixed(ink.light, kSun, 0.3f),
                                    mixed(mixed(ink.light, ink.middle, 0.6f), kSun, 0.2f));
    brush.inside([&] {
        // Broad towers get larger stones: a radius of 10 gives rows of 4, while up to 8.5 they
        // stay at 3.4.
        const float course = std::max(kCourse, radius * 0.4f);
        brush
            .gather([&] {
                size_t first = 1;
                // A hoop bows down by half the radius in its middle, so the rows go on that much
                // beyond the height to fill the front up to the top.
                for (const float up : steps(0, height + radius / 2, course)) {
                    const std::vector<Point> line = hoop(foot - Point{0, up}, radius);
                    brush.path(line);
                    for (size_t i = first; i + 1 < line.size(); i += 2)
                        brush.path({line[i], line[i] - Point{0, course}});
                    // Switches between 1 and 2, so the joints of a row stand between those of the
                    // row below. The ends of the hoop are left out, as the tower's own edges are
                    // there.
                    first = 3 - first;
                }
            })
            .line(ink.dark, 0.5f, 0.3f);
    });
    round(brush, outline, foot, radius, ink.dark);
    brush.polygon(outline).rim(lineOf(ink), kEdge);
    // The sides end in a straight line at the top; this oval hides it and closes the tower, so it
    // has to come after the shading and the rim.
    brush.ellipse(foot - Point{0, height}, radius, radius / 2).fill(ink.light).rim(lineOf(ink), kEdge);
}

void cone(Brush& brush, Point at, float radius, float rise, const Ink& paint) {
    const Ink roof = worn(paint);
    const Point top = at - Point{0, rise};
    // The shade that it throws on its tower.
    brush.polygon(hoop(at + Point{0, radius * 0.3f}, radius * 0.77f)).fill(kShadow, 0.45f);
    // It is steep at its top and swings out above the eaves.
    const auto hemAt = [&](float share) {
        // At the hem the share is 1 and the radius is full. Halfway down it is about 0.4 of it,
        // where a straight cone would have 0.5, which gives the slope its hollow curve.
        return hoop(top + Point{0, rise * share}, radius * (0.72f * share + 0.28f * share * share * share));
    };
    std::vector<Point> outline = hemAt(1);
    // The outline goes on from the right end of the hem up the right side to the top, and then
    // down the left side through the front points, back to where it began.
    for (const float share : {0.85f, 0.6f, 0.3f}) outline.push_back(hemAt(share).back());
    outline.push_back(top);
    for (const float share : {0.3f, 0.6f, 0.85f}) outline.push_back(hemAt(share).front());
    brush.polygon(outline).fillAlong(at - Point{radius, 0}, mixed(mixed(roof.light, roof.middle, 0.35f), kSun, 0.2f),
                                     at + Point{radius * 0.4f, 0}, roof.middle);
    const int rows = std::max(4, static_cast<int>(rise / (kTile * 0.8f)));
    brush
        .gather([&] {
            for (int row = 1; row < rows; ++row) {
                std::vector<Point> hem = hemAt(static_cast<float>(row) / static_cast<float>(rows));
                for (size_t i = 1; i + 1 < hem.size(); ++i)
                    hem[i].y += (i + static_cast<size_t>(row)) % 2 == 0 ? 0.35f : -0.35f;
                // The points were moved up and down in turn, the other way in the next row, which
                // hints at tiles. The two end points stay put, so that each line still meets the
                // outline.
                brush.path(hem);
            }
        })
        .line(roof.dark, 0.5f, 0.45f);
    round(brush, outline, at, radius, roof.dark);
    brush.polygon(outline).rim(lineOf(roof), kEdge);
    brush.circle(top, 0.8f).shade(kGold, 0.4f);
}

}  // namespace masonry
