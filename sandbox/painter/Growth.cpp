/*
 * Paints three structures in a slanted view: a round tent, a market stall and a wall that is still
 * being built. Each function paints straight onto the brush it is given, so later strokes cover
 * earlier ones and the order of the calls is the order of depth. Heights are taken off y, since y
 * grows downwards. The tent is put together from hoops of points, while the stall and the scaffold
 * measure along the walls of a Block. Nothing is kept from one call to the next.
 */
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Props.h"

using namespace ink;
using masonry::Block;
using masonry::cover;
using masonry::Fabric;
using masonry::flag;
using masonry::paint;
using masonry::shadeBelow;
using masonry::Wall;

namespace building {

// Hem and top are shares of size: with size 40 the hem lies 13.6 above the foot and the top 37.6.
void marquee(Brush& brush, Point foot, float size, const Ink& cloth, const Ink& trim) {
    const float half = size / 2;
    const Point hem = foot - Point{0, size * 0.34f};
    const Point top = foot - Point{0, size * 0.94f};
    brush.ellipse(foot + Point{size * 0.14f, 1}, half * 1.1f, half * 0.5f).fill(0x1b2140, 0.3f);
    std::vector<Point> drum = masonry::hoop(foot, half * 0.86f);
    // The right corner of the hem comes before the left one, so the outline doesn't cross itself
    // as long as the hoop runs from left to right.
    drum.push_back(hem + Point{half * 0.86f, 0});
    drum.push_back(hem - Point{half * 0.86f, 0});
    brush.polygon(drum).shade(cloth, 1.1f);
    const std::vector<Point> folds = masonry::hoop(foot, half * 0.86f);
    // The hoop's two ends get no fold. Comparing i + 1 also keeps an empty hoop out, where size()
    // - 1 would wrap round.
    for (size_t i = 1; i + 1 < folds.size(); ++i)
        brush.path({folds[i], folds[i] - Point{0, size * 0.34f}}).line(cloth.dark, 0.6f, 0.4f);
    brush
        .polygon({foot + Point{-half * 0.32f, half * 0.42f}, foot + Point{-half * 0.05f, -size * 0.26f},
                  foot + Point{half * 0.22f, half * 0.43f}})
        .fill(0x24160c)
        .rim(trim.middle, 1.2f);
    const std::vector<Point> edge = masonry::hoop(hem, half * 1.08f);
    for (size_t i = 0; i + 1 < edge.size(); ++i) {
        // Two pieces of the hoop share one stripe: 0 and 1 are cloth, 2 and 3 trim, 4 and 5 cloth
        // again.
        const Ink& ink = i / 2 % 2 == 0 ? cloth : trim;
        // Climbs from 0 to just under 1 along the hoop, so the stripes pass from the light side to
        // the dark one whatever their ink.
        const float dark = static_cast<float>(i) / static_cast<float>(edge.size());
        const uint32_t color =
            dark < 0.5f ? mixed(ink.light, ink.middle, 0.2f + dark) : mixed(ink.middle, ink.dark, dark - 0.5f);
        brush.polygon({top, edge[i], edge[i + 1]}).fill(color).line(color, 0.3f);
        // Each flap hangs by 0.7 of this at its corners and by all of it in the middle, which
        // makes the hem jagged.
        const Point down{0, size * 0.09f};
        brush
            .polygon({edge[i], edge[i] + down * 0.7f, (edge[i] + edge[i + 1]) / 2 + down, edge[i + 1] + down * 0.7f,
                      edge[i + 1]})
            .fill(mixed(color, trim.dark, 0.15f))
            .rim(ink.dark, 0.6f);
    }
    std::vector<Point> roof = edge;
    roof.push_back(top);
    brush.polygon(roof).rim(cloth.dark, 1.1f);
    // A small tent has a small flag.
    const float share = std::min(size / 42, 1.0f);
    // The box is 100 * share wide and starts 50 * share left of and above a spot just below the
    // top, so its middle falls on that spot. With size 21 the share is 0.5 and the box is 50 wide.
    const Point pole = top + Point{0, 1} - Point{50, 50} * share;
    brush.within({pole.x, pole.y, 100 * share, 100 * share}, [&] { flag(brush, {50, 50}, trim); });
}

void stall(Brush& brush, Point foot, const Ink& cloth, const Ink& goods) {
    const Block table{foot, 17, 13, 8};
    shadeBelow(brush, table);
    paint(brush, table, kWood, Fabric::Planks);
    cover(brush, table, kWood);
    // Eight pieces in two rows. They sit at height 10 on a table 8 high, and the second row is
    // moved right and up, which is backwards in this view.
    for (const float along : {3.0f, 7.0f, 11.0f, 15.0f}) {
        for (const float back : {2.0f, 6.0f}) {
            brush.circle(table.leftWall().at(along, 10) + Point{back, -back / 2}, 2.2f).shade(goods, 0.7f);
        }
    }
    // Posts stand at the near corner and at the far ends of both walls; the hidden fourth corner
    // gets none.
    for (const Point pole : {foot, table.leftWall().at(17, 0), table.rightWall().at(13, 0)}) {
        brush.path({pole, pole - Point{0, 22}}).line(kWood.dark, 1.6f).line(kWood.light, 0.6f);
    }
    // The awning falls towards the buyers, in stripes.
    const Point near = foot - Point{0, 19};
    // This edge is at height 26 and the near one at 19, which gives the awning its slope.
    const Point back = table.rightWall().at(13, 26);
    constexpr int kStripes = 6;
    // One stripe's share of the way along the left wall, about {-3.8, -1.9}.
    const Point step = Point{-23, -11.5f} / kStripes;
    for (int i = 0; i < kStripes; ++i) {
        const Point from = step * static_cast<float>(i) + Point{2, 1};
        const Ink& ink = i % 2 == 0 ? cloth : kCloth;
        brush.polygon({near + from, near + from + step, back + from + step, back + from}).shade(ink, 0.9f);
        const Point hem = near + from;
        brush.polygon({hem, hem + Point{0, 3}, hem + step / 2 + Point{0, 4.6f}, hem + step + Point{0, 3}, hem + step})
            .fill(mixed(ink.middle, ink.dark, 0.15f))
            .rim(ink.dark, 0.7f);
    }
}

void scaffold(Brush& brush) {
    // The masons lay stone upon stone, and haven't come equally far everywhere.
    const Block walls{{50, 96}, 40, 40, 0};
    // Five heights at kStep = 8 fill the wall's length of 40 exactly, so a change to one of these
    // needs the others changed too.
    constexpr float kHeights[] = {15, 21, 18, 27, 33};
    constexpr float kStep = 8;
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        // Runs from the far end to the near corner, so that nearer pieces cover farther ones. The
        // test comes before the decrement because an unsigned i can't go below 0.
        for (size_t i = std::size(kHeights); i-- > 0;) {
            const float along = kStep * static_cast<float>(i);
            // The right wall starts two places on, so from the corner it reads 18, 27, 33, 15, 21
            // and not the 15, 21, 18, 27, 33 of the left one.
            const float high = kHeights[wall.side < 0 ? i : (i + 2) % std::size(kHeights)];
            const Point in{wall.side * -4, -2};
            const Point from = wall.at(along, high);
            const Point to = wall.at(along + kStep, high);
            brush.polygon({from, to, to + in, from + in}).fill(kCloth.light).rim(kStone.dark, 0.7f);
            paint(brush, Wall{wall.at(along, 0), wall.side, kStep, high}, kStone, Fabric::Stone);
        }
    }
    // They walk on boards before it.
    const auto pole = [&brush](Point from, Point to, float width) {
        brush.path({from, to}).line(kWood.dark, width).line(kWood.light, width * 0.45f);
    };
    // Its foot is 3 lower and its sides are 6 longer than those of the walls, so the frame stands
    // before them.
    const Block frame{{50, 99}, 46, 46, 44};
    for (const Wall& wall : {frame.leftWall(), frame.rightWall()}) {
        const Point in{wall.side * -6, -3};
        for (const float along : {1.0f, 23.0f, 45.0f}) pole(wall.at(along, 0), wall.at(along, wall.height), 1.9f);
        pole(wall.at(1, 2), wall.at(23, 26), 1.2f);
        brush.polygon({wall.at(0, 27), wall.at(47, 27), wall.at(47, 27) + in, wall.at(0, 27) + in})
            .shade(kThatch, 0.8f);
        pole(wall.at(0, 41), wall.at(46, 41), 1.3f);
    }
    // A ladder leads up, and the next stones lie ready.
    for (const float x : {30.0f, 35.0f}) pole({x, 97}, {x - 5, 60}, 1.4f);
    // The ladder leans 5 to the left over a rise of 37, hence 0.135 for each unit of height: the
    // rung at y = 66 is moved by about 4.2.
    for (const float y : {66.0f, 72.0f, 78.0f, 84.0f, 90.0f})
        pole({30 - (97 - y) * 0.135f, y}, {35 - (97 - y) * 0.135f, y}, 1.1f);
    for (const Point at : {Point{72, 98}, Point{80, 96}, Point{76, 93}})
        brush.box({at.x - 4, at.y - 4, 8, 4.6f}, 0.8f).shade(kStone, 0.8f);
}

}  // namespace building
