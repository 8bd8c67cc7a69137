/*
 * Covers the ground between an area's far and near edge with grass and flowers, or with
 * footprints, ruts and pebbles. The kind of field and the season choose which. Places are
 * scattered first and then painted from far to near, each thing as large as its distance from the
 * horizon allows. The dice start from fixed numbers, so the same field looks the same each time,
 * but one more draw changes all that follows.
 */
#include "sandbox/painter/battle/Turf.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Numbers.h"

namespace turf {

namespace {

/// So high grows grass before somebody's feet, in pixels.
constexpr float kGrass = 74;

/// Of what stands there, as a share of what it is before our feet.
float sizeAt(Point foot, const Rect& area, const Field& field) {
    // Heights grow downwards here, and area.top() is the near edge. With the horizon at 300 and
    // that edge at 700, a foot at 500 gives 0.5. The two must differ, or this divides by zero.
    return (foot.y - field.horizon) / (area.top() - field.horizon);
}

/// Places anywhere on the ground, the farthest first; near ones have more room.
std::vector<Point> scatter(Dice& dice, const Rect& area, const Field& field, int count) {
    const float deep = area.top() - field.horizon;
    // The far edge's share of the depth. It is the base of the power below, so the area has to
    // begin below the horizon.
    const float first = (area.y - field.horizon) / deep;
    std::vector<Point> places;
    for (int i = 0; i < count; ++i) {
        // Somewhat closer together far away.
        const float near = std::pow(first, 1 - dice.share());
        // Depth runs from the far edge to 1 as the share grows. With a first of 0.25, a share of
        // 0.5 gives 0.5, so half of the places fall into the farthest third. Across, they may go
        // 3% beyond the sides, which leaves no bare margin.
        places.push_back({area.x + area.width * dice.between(-0.03f, 1.03f), field.horizon + deep * near});
    }
    // Whatever is nearer gets painted later, and covers what is behind it.
    std::ranges::sort(places, {}, &Point::y);
    return places;
}

/// Blades that lean away from each other; they are as high as told.
void blades(Brush& brush, Dice& dice, Point foot, float high, int count) {
    // Only gathers the shapes; the caller has to fill them next.
    brush.gather([&] {
        for (int i = 0; i < count; ++i) {
            // Each blade has its own slot from -1 to 1 and a random spot in it: the third of five
            // with a share of 0.5 stands at 0. The outermost reach only 0.55 of the height.
            const float out = 2 * (static_cast<float>(i) + dice.share()) / static_cast<float>(count) - 1;
            const float up = high * (1 - 0.45f * out * out) * dice.between(0.75f, 1);
            const Point root = foot + Point{0.22f * out * high, 0};
            const Point tip = root + Point{0.6f * out * up, -up};
            const Point bend = root + Point{0.14f * out * up, -0.6f * up};
            const float wide = 0.05f * high;
            brush.curve({root - Point{wide, 0}, root - Point{wide, 0}, bend - Point{wide, 0}, tip, tip,
                         bend + Point{wide, 0}, root + Point{wide, 0}, root + Point{wide, 0}});
        }
    });
}

void tuft(Brush& brush, Dice& dice, Point foot, float high, const Ink& ink) {
    // From back to front: a shadow, a high dark row, then a lower and brighter one, which leaves
    // dark tips behind it.
    brush.ellipse(foot + Point{0.12f * high, 0}, 0.7f * high, 0.16f * high).fillOut(ink.dark, ink.dark, 0.6f, 0);
    blades(brush, dice, foot - Point{0, 0.05f * high}, high, 6);
    brush.fillDown(ink.middle, ink.dark);
    blades(brush, dice, foot, 0.8f * high, 5);
    brush.fillDown(mixed(ink.middle, ink.light, 0.8f), mixed(ink.dark, ink.middle, 0.7f));
}

void flower(Brush& brush, Point foot, float high, uint32_t color, const Ink& ink) {
    const Point head = foot - Point{0, high};
    brush.path({foot, head}).line(ink.middle, 0.08f * high);
    const float size = 0.24f * high;
    brush.gather([&] {
        for (int i = 0; i < 5; ++i) {
            // A fifth of a turn for each petal. The ring is flattened to 0.75, as it is seen at a
            // slant.
            const float turn = 1.2566f * static_cast<float>(i);
            brush.ellipse(head + Point{std::cos(turn), 0.75f * std::sin(turn)} * (0.62f * size), 0.5f * size,
                          0.42f * size);
        }
    });
    brush.fillDown(mixed(color, 0xffffff, 0.4f), mixed(color, ink.dark, 0.15f));
    brush.ellipse(head, 0.32f * size, 0.26f * size).fill(0xf0b030);
}

/// What stands everywhere, hardly told from the ground.
void sward(Brush& brush, Dice& dice, const Rect& area, const Field& field) {
    const Ink& ink = field.ink;
    // The light layer goes over the dark one. Both draw from the same dice, so their blades stand
    // in different places.
    for (const auto& [color, opacity] : {std::pair{ink.dark, 0.3f}, {ink.light, 0.34f}}) {
        brush.gather([&] {
            for (const Point foot : scatter(dice, area, field, 2600)) {
                // Between 15 and 30 pixels at the near edge, less than half of what the tufts may
                // reach.
                const float high = 0.4f * kGrass * sizeAt(foot, area, field) * dice.between(0.5f, 1);
                const float lean = dice.between(-0.4f, 0.5f) * high;
                const float wide = 0.07f * high;
                brush.polygon({foot - Point{wide, 0}, foot + Point{0.3f * lean - 0.8f * wide, -0.55f * high},
                               foot + Point{lean, -high}, foot + Point{0.3f * lean + 0.8f * wide, -0.5f * high},
                               foot + Point{wide, 0}});
            }
        });
        brush.fill(color, opacity);
    }
}

void meadow(Brush& brush, const Rect& area, const Field& field) {
    constexpr uint32_t kFlowers[] = {0xffffff, 0xffd84a, 0xf4806c, 0xffffff, 0xa88cf0};
    const Ink& ink = field.ink;
    Dice dice(21);
    // It draws from the same dice before the flowers do, so a change to its count also moves every
    // group.
    sward(brush, dice, area, field);
    // They stand in groups.
    for (const Point middle : scatter(dice, area, field, field.groups)) {
        const float size = kGrass * sizeAt(middle, area, field);
        // All flowers of a group share one colour, at night drawn strongly towards the dark ink.
        const uint32_t petals = mixed(dice.pick(kFlowers), ink.dark, field.isNight ? 0.6f : 0);
        for (int i = 0; i < 5; ++i) {
            // Each plant stands a little nearer than the last, so the order of painting stays
            // right within a group: three tufts with two flowers between them.
            const Point foot = middle + Point{dice.between(-1.3f, 1.3f), 0.14f * static_cast<float>(i)} * size;
            const float high = size * dice.between(0.45f, 1);
            if (i % 2 == 0)
                tuft(brush, dice, foot, high, ink);
            else
                flower(brush, foot, 0.8f * high, petals, ink);
        }
    }
}

/// Rounded by the wind, with light on their upper left.
void pebbles(Brush& brush, Dice& dice, const Rect& area, const Field& field, const Ink& ink) {
    for (const Point foot : scatter(dice, area, field, 150)) {
        const float size = 15 * sizeAt(foot, area, field) * dice.between(0.4f, 1);
        // The shadow lies to the lower right, away from the light, and has to be there before the
        // stone.
        brush.ellipse(foot + Point{0.5f * size, 0.3f * size}, 1.5f * size, 0.5f * size).fill(ink.dark, 0.35f);
        brush.ellipse(foot, size, 0.66f * size)
            .fillAlong(foot - Point{size, size}, ink.light, foot + Point{size, size},
                       mixed(ink.middle, ink.dark, 0.6f));
    }
}

/// Boots have sunk into it: each print has a dark near wall and a bright far edge.
void footprints(Brush& brush, const Rect& area, const Field& field) {
    constexpr int kMen = 9;
    constexpr int kSteps = 16;
    const Ink& ink = field.ink;
    for (int man = 0; man < kMen; ++man) {
        // Taken from the man's number and not from dice, so his track does not depend on what was
        // painted before.
        const Point from{area.x + area.width * strewn(man, 1), area.y + area.height * (0.12f + 0.9f * strewn(man, 2))};
        const Point way{man % 2 == 0 ? 1.0f : -1.0f, 0.34f * (strewn(man, 3) - 0.5f)};
        for (int step = 0; step < kSteps; ++step) {
            // Measured once where he starts, so his prints and his stride of 74 keep one size
            // along the track, which is nearly level. Left and right feet alternate by 9 to either
            // side.
            const float size = sizeAt(from, area, field);
            const Point foot =
                from + way * (74 * size * static_cast<float>(step)) + Point{0, (step % 2 == 0 ? 9.0f : -9.0f) * size};
            // The light print is larger and a little lower, so the dark one painted over it leaves
            // a bright rim.
            brush.ellipse(foot + Point{0, 2.6f * size}, 19 * size, 7 * size).fill(ink.light, 0.5f);
            brush.ellipse(foot, 17 * size, 6 * size).fillDown(mixed(ink.middle, ink.dark, 0.75f), ink.middle);
        }
    }
}

/// The wheels of carts have left them, which all lead to one place far away.
void ruts(Brush& brush, const Rect& area, const Field& field) {
    const Ink& ink = field.ink;
    const Point far{area.x + 0.62f * area.width, field.horizon + 8};
    for (const float x : {0.02f, 0.34f}) {
        const Point near{area.x + x * area.width, area.top() + 20};
        const auto strip = [&](float aside, float wide) {
            // The strip has no width at the far point, 0.4 of it at the bend, and all of it near
            // us.
            const Point bend = far + (near - far) * 0.4f + Point{26, 0};
            brush.curve({far, far, bend + Point{aside - 0.4f * wide, 0}, near + Point{aside - wide, 0},
                         near + Point{aside - wide, 0}, near + Point{aside + wide, 0}, near + Point{aside + wide, 0},
                         bend + Point{aside + 0.4f * wide, 0}});
        };
        brush.soft(2, [&] {
            // The light strip spans -8 to 26 at its near end and the dark one -14 to 14, so 12
            // units of light stay visible on the right.
            strip(9, 17);
            brush.fill(ink.light, 0.4f);
            strip(0, 14);
            brush.fill(mixed(ink.middle, ink.dark, 0.5f), 0.75f);
        });
    }
}

}  // namespace

void lay(Brush& brush, const Rect& area, const Field& field) {
    constexpr Ink kSnow{0xffffff, 0xc4d2e8, 0x7c90b8};
    // A meadow returns here. In winter it gets footprints in snow colours instead of grass, with
    // the same horizon.
    if (field.kind == Kind::Meadow)
        return brush.isWinter() ? footprints(brush, area, {.horizon = field.horizon, .ink = kSnow})
                                : meadow(brush, area, field);
    Dice dice(5);
    if (field.kind == Kind::Sand) ruts(brush, area, field);
    // Over the ruts but under the pebbles. Snow gets nothing else, in the field's own ink.
    footprints(brush, area, field);
    if (field.kind == Kind::Sand) pebbles(brush, dice, area, field, field.ink);
}

}  // namespace turf
