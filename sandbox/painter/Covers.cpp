/*
 * Paints faint backdrops, one for each public function, in the field that a frame of 14 leaves
 * free. Each lays a fine pattern first, from weave() or a ready grain, and then calls skyline()
 * with a scene. skyline() cuts the scene off at the field, thins it out, tints it, and hands it
 * the height of the ground line. Scenes paint from far to near, so the order of their calls
 * decides what hides what; where there are hills, they come last and cover the feet of the rest.
 */
#include "sandbox/painter/Covers.h"

#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Plants.h"

using namespace ink;

namespace cover {

namespace {

/// Of the frame around it.
constexpr float kEdge = 14;

// The brush must be more than 28 wide and high. top() is y plus the height, so it is the lower
// side in the picture, and skyline() uses it as the ground.
Rect fieldOf(const Brush& brush) {
    return {kEdge, kEdge, brush.width() - 2 * kEdge, brush.height() - 2 * kEdge};
}

/// Thin lines that are repeated in shifted rows; each begins at a place of its own.
void weave(Brush& brush, Size cell, uint32_t thread, const std::function<void(Point)>& figure) {
    // figure adds to the path and must not paint by itself: the whole pattern is drawn as a single
    // line at the end, with one colour and strength.
    const Rect field = fieldOf(brush);
    brush
        .gather([&] {
            int row = 0;
            // Rows and columns go one cell beyond the field, so no edge stays bare. A figure is
            // asked for when the brush reaches the cells around its point, so it must stay within
            // one cell of it: the arcs in trade() rise 24.6 where a cell is 26 high.
            for (const float y : steps(field.y, field.top() + cell.height, cell.height)) {
                const float shift = row++ % 2 == 0 ? 0 : cell.width / 2;
                for (const float x : steps(field.x - shift, field.right() + cell.width, cell.width))
                    if (brush.reaches({x - cell.width, y - cell.height, 2 * cell.width, 2 * cell.height}))
                        figure({x, y});
            }
        })
        .line(thread, 1.6f, 0.13f);
}

/// What lies in the distance: a glow, and before it hardly more than outlines. They stand on a line 0 high, and their
/// units are pixels that count from the foot's left end.
void skyline(Brush& brush, uint32_t light, uint32_t shade, const std::function<void(float)>& paint) {
    const Rect field = fieldOf(brush);
    // Whatever leaves the field, such as the lower ends of the hills, is cut off here.
    brush.box(field).inside([&] {
        brush.ellipse({brush.width() / 2, field.top()}, field.width * 0.75f, 330).fillOut(light, light, 0.2f, 0);
        brush.faint(0.26f, [&] {
            brush.lit([&] { paint(field.top()); },
                      [&] {
                          // This gives the grey shapes of the scenes their colour. It ends 400
                          // above the ground line, so a scene has to stay below that; the moon in
                          // heroes() reaches about 285.
                          brush.box({0, field.top() - 400, brush.width(), 400})
                              .fillAlong({0, field.top() - 300}, light, {0, field.top()}, shade, 0.6f, 0.9f);
                      });
        });
    });
}

void hills(Brush& brush, float foot, std::initializer_list<float> heights) {
    const float wide = brush.width();
    // The line begins and ends 40 outside the picture and 30 below the ground, where skyline()
    // hides it. Points are given twice where the curve should turn sharply.
    std::vector<Point> line{{-40, foot + 30}, {-40, foot + 30}};
    // The heights are spread evenly from edge to edge: 7 of them on a width of 600 stand 100
    // apart. At least two are needed, as one would divide by 0.
    const float step = wide / static_cast<float>(heights.size() - 1);
    float x = 0;
    for (const float height : heights) {
        line.push_back({x, foot - height});
        x += step;
    }
    line.push_back({wide + 40, foot + 30});
    line.push_back({wide + 40, foot + 30});
    brush.curve(line).fill(0x808080);
}

// foot is the middle of the lower edge, with 4 percent of the square below it: a size of 240
// reaches 230.4 up and 9.6 down.
void stand(Brush& brush, Point foot, float size, const std::function<void()>& paint) {
    brush.within({foot.x - size / 2, foot.y - size * 0.96f, size, size}, paint);
}

}  // namespace

void home(Brush& brush) {
    brush.box(fieldOf(brush)).lay(grain::damask(), 0.035f);
    skyline(brush, 0x7fa8e8, 0x4a6a9c, [&](float foot) {
        const float wide = brush.width();
        // Its foot is 34 above the ground, while the hills there are nearly 50 high, so they hide
        // where it stands. Lower hills would leave it floating.
        stand(brush, {wide * 0.24f, foot - 34}, 240, [&] { building::castle(brush, kNavy); });
        stand(brush, {wide * 0.78f, foot - 26}, 150, [&] { building::tower(brush); });
        hills(brush, foot, {40, 62, 30, 22, 40, 46, 28});
    });
}

void war(Brush& brush) {
    // Crossed spears.
    weave(brush, {96, 64}, 0xffb08a, [&](Point at) {
        // One spear is drawn twice, with x mirrored by side, which makes the cross.
        for (const float side : {-1.0f, 1.0f}) {
            const auto to = [&](float x, float y) { return at + Point{side * x, y}; };
            brush.path({to(-15, 20), to(13, -17)});
            brush.path({to(13, -17), to(11, -24), to(19, -27), to(18, -18), to(13, -17)});
        }
    });
    skyline(brush, 0xff9a6a, 0x9c4a3c, [&](float foot) {
        const float wide = brush.width();
        // The spears stand 19 apart, and a sine of x varies their height by up to 16 either way,
        // so the row looks uneven but is the same each time.
        for (const float x : steps(wide * 0.4f, wide * 0.66f, 19)) {
            const float top = foot - 150 - 16 * std::sin(x * 0.3f);
            brush.path({{x, foot}, {x + 5, top}}).line(0x808080, 4);
            brush.polygon({{x + 5, top - 26}, {x + 12, top}, {x - 2, top}}).fill(0xc0c0c0);
        }
        building::marquee(brush, {wide * 0.16f, foot - 22}, 190, kSilver, kStone);
        building::marquee(brush, {wide * 0.82f, foot - 18}, 210, kSilver, kStone);
        building::marquee(brush, {wide * 0.34f, foot - 10}, 120, kSilver, kStone);
        hills(brush, foot, {30, 26, 18, 14, 22, 26, 30});
    });
}

void heroes(Brush& brush) {
    // Stars of the night.
    weave(brush, {88, 60}, 0xd8c0ff, [&](Point at) {
        // The dot sits 44 to the right, half a cell, and so midway between two stars of its row.
        brush.star(at, 4, 13, 3.4f);
        brush.circle(at + Point{44, 0}, 1.6f);
    });
    skyline(brush, 0xb490f0, 0x6a4a9c, [&](float foot) {
        const float wide = brush.width();
        // The two tips of the crescent, at 8, -34 and 32, 18, are doubled to stay sharp; the last
        // three points lead back along the hollow side.
        const Point moon{wide * 0.8f, foot - 250};
        brush
            .curve({moon + Point{8, -34}, moon + Point{8, -34}, moon + Point{-22, -24}, moon + Point{-34, 4},
                    moon + Point{-20, 30}, moon + Point{10, 35}, moon + Point{32, 18}, moon + Point{32, 18},
                    moon + Point{8, 14}, moon + Point{-6, -6}, moon + Point{-2, -24}})
            .fill(0xffffff);
        // x is the middle, half is half the width at the ground, and high is the height of the
        // summit.
        const auto peak = [&](float x, float half, float high) {
            brush
                .polygon({{x - half, foot},
                          {x - half * 0.5f, foot - high * 0.42f},
                          {x - half * 0.3f, foot - high * 0.5f},
                          {x, foot - high},
                          {x + half * 0.26f, foot - high * 0.66f},
                          {x + half * 0.5f, foot - high * 0.5f},
                          {x + half, foot}})
                .fill(0x707070);
            // The dark side follows the same points as the right edge of the shape below it, so
            // both must be changed together. Its inner edge runs crookedly from the summit to the
            // ground.
            brush
                .polygon({{x, foot - high},
                          {x + half * 0.26f, foot - high * 0.66f},
                          {x + half * 0.5f, foot - high * 0.5f},
                          {x + half, foot},
                          {x + half * 0.2f, foot},
                          {x - half * 0.08f, foot - high * 0.6f}})
                .fill(0x202020);
        };
        peak(wide * 0.52f, 190, 150);
        peak(wide * 0.95f, 210, 170);
        stand(brush, {wide * 0.24f, foot - 128}, 160, [&] { building::tower(brush); });
        // It comes after the tower, whose foot is 128 above the ground: with 140 this summit
        // covers the foot and the tower seems to stand on it.
        peak(wide * 0.24f, 240, 140);
        hills(brush, foot, {46, 30, 22, 30, 24, 36, 40});
    });
}

void friends(Brush& brush) {
    // Leaves on their stalks.
    weave(brush, {84, 66}, 0xb8e89a, [&](Point at) {
        brush.bend({at + Point{-12, 20}, at + Point{-2, 4}, at + Point{2, -22}});
        // Leaves sit at three heights, right, left and right again. Doubled points make each one
        // sharp at the stalk and at the tip.
        for (const auto& [y, side] : {std::pair{10.0f, 1.0f}, {2.0f, -1.0f}, {-8.0f, 1.0f}})
            brush.curve({at + Point{0, y}, at + Point{0, y}, at + Point{side * 10, y - 12},
                         at + Point{side * 19, y - 10}, at + Point{side * 19, y - 10}, at + Point{side * 12, y - 1}});
    });
    skyline(brush, 0xa8e08a, 0x4c8a5c, [&](float foot) {
        const float wide = brush.width();
        // x is a share of the width. The trees come first and so stand behind the huts and the
        // farm.
        for (const auto& [x, size] : {std::pair{0.05f, 150.0f}, {0.44f, 120.0f}, {0.93f, 170.0f}})
            stand(brush, {wide * x, foot - 18}, size, [&] { plant::tree(brush); });
        stand(brush, {wide * 0.64f, foot - 26}, 130, [&] { building::hut(brush); });
        stand(brush, {wide * 0.3f, foot - 22}, 150, [&] { building::hut(brush); });
        stand(brush, {wide * 0.18f, foot - 14}, 130, [&] { building::hut(brush); });
        stand(brush, {wide * 0.79f, foot - 16}, 160, [&] { building::farm(brush); });
        hills(brush, foot, {30, 34, 24, 18, 30, 26, 30});
    });
}

void trade(Brush& brush) {
    // Waves like scales.
    weave(brush, {64, 26}, 0x9af0e8, [&](Point at) {
        // The larger arc is 60 wide in a cell of 64. Since the next row is shifted by 32, its arcs
        // rise between those above, like scales.
        for (const float half : {30.0f, 19.0f})
            brush.bend({at + Point{-half, 0}, at + Point{-half * 0.7f, -half * 0.55f}, at + Point{0, -half * 0.82f},
                        at + Point{half * 0.7f, -half * 0.55f}, at + Point{half, 0}});
    });
    skyline(brush, 0x8aeee0, 0x3a8a94, [&](float foot) {
        const float wide = brush.width();
        const auto ship = [&](Point at, float size) {
            // Ships are drawn in units of their size, with y negative upwards: at size 210 the
            // middle mast is 210 high and the hull about 248 long.
            const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
            for (const auto& [x, high] : {std::pair{-0.24f, 0.86f}, {0.1f, 1.0f}, {0.38f, 0.72f}}) {
                brush.path({to(x, -0.1f), to(x, -high)}).line(0x606060, size * 0.025f);
                brush.polygon({to(x, -high), to(x + 0.14f, -high + 0.04f), to(x, -high + 0.08f)}).fill(0xffffff);
                // Sails hang at shares of their mast's height, the lower one wider. It is painted
                // second and so lies over the upper one where they overlap, as on the shortest
                // mast.
                for (const auto& [top, half] : {std::pair{0.9f, 0.1f}, {0.66f, 0.14f}}) {
                    const float y = -high * top;
                    brush
                        .curve({to(x - half, y), to(x - half, y), to(x + half, y), to(x + half, y),
                                to(x + half * 1.5f, y + 0.1f), to(x + half, y + 0.2f), to(x + half, y + 0.2f),
                                to(x - half, y + 0.2f), to(x - half, y + 0.2f), to(x - half * 0.6f, y + 0.1f)})
                        .fill(0xd8d8d8);
                }
            }
            // The hull comes after the masts, which begin at -0.1, and hides their feet below the
            // deck at -0.16.
            brush
                .curve({to(-0.52f, -0.28f), to(-0.52f, -0.28f), to(-0.3f, -0.16f), to(0.3f, -0.16f), to(0.66f, -0.3f),
                        to(0.66f, -0.3f), to(0.5f, -0.04f), to(0.36f, 0.06f), to(-0.34f, 0.06f), to(-0.46f, -0.06f)})
                .fill(0x707070);
        };
        ship({wide * 0.27f, foot - 30}, 210);
        ship({wide * 0.56f, foot - 34}, 110);
        // These waves cross the hulls, whose keels lie lower, so the ships seem to float in the
        // water. The quay is painted later and covers the waves on its side.
        for (const float x : steps(-20, wide, 46))
            brush.bend({{x, foot - 22}, {x + 12, foot - 28}, {x + 24, foot - 22}, {x + 46, foot - 22}})
                .line(0xffffff, 3);
        // The quay, with its crane and its stalls.
        brush.box({wide * 0.62f, foot - 42, wide * 0.4f, 60}).fill(0x808080);
        for (const float x : steps(wide * 0.64f, wide, 34)) brush.box({x, foot - 48, 9, 60}, 3).fill(0x404040);
        // The market and the crane stand within the 42 that the quay rises above the ground line,
        // so keep their feet in step with it.
        stand(brush, {wide * 0.86f, foot - 36}, 190, [&] { building::market(brush); });
        stand(brush, {wide * 0.68f, foot - 40}, 120, [&] { emblem::crane(brush); });
    });
}

}  // namespace cover
