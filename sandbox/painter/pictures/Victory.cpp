/*
 * Lists the pictures of the victory set and paints those that need a setting of their own.
 * victory() returns rows that give a name, a painter, a width and a height and, where the painter
 * takes them, an ink and a motif. The small templates turn a painter of a brush and a number into
 * one that takes a Subject, and they differ in the square they lay out for it. A row's size and
 * its template therefore belong together.
 */
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Finds.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/people/Homecoming.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/people/Triumphs.h"
#include "sandbox/painter/people/Victors.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Down to the belt, with room for his weapon on both sides.
template <void (*kPaint)(Brush&, int)>
void toTheBelt(Brush& brush, const Subject& subject) {
    // The square is smaller than the picture is high, so a figure can go on below it. At 690 by
    // 460 it is 460 / 1.43 = 322 wide, which leaves 184 free on either side and 138 below.
    const float size = brush.height() / 1.43f;
    brush.within({(brush.width() - size) / 2, 0, size, size}, [&] { kPaint(brush, subject.number); });
}

// The painter is a template argument and not a captured value, so each instance is a plain
// function that fits the painter column of a row.
template <void (*kPaint)(Brush&, int)>
void within(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { kPaint(brush, subject.number); });
}

template <void (*kPaint)(Brush&, int)>
void broad(Brush& brush, const Subject& subject) {
    // No square is laid out here: kPaint gets the brush as it is and has the whole width of the
    // picture to fill.
    kPaint(brush, subject.number);
}

void neighbour(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { people::neighbour(brush, subject.number, people::Pose::Cheers); });
}

template <carving::Load kLoad>
void cart(Brush& brush, const Subject& subject) {
    // The square lies at the left and is as wide as the picture is high. At 510 by 300 that leaves
    // 210 to the right for whatever reaches past it.
    brush.within({0, 0, brush.height(), brush.height()}, [&] { homecoming::cart(brush, subject.number, kLoad); });
}

/// Behind what lies before something as bright.
void shade(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    // Both colours are the same and only the opacity falls to 0, so no rim shows. The radius is
    // half the width, so the row has to be square for the circle to touch all four sides.
    brush.circle(middle, middle.x).fillOut(0x120a08, 0x120a08, 0.85f, 0);
}

/// Light that falls on something from above, and on the ground around it.
void beam(Brush& brush, const Subject&) {
    // Snow is white already: only a warm light is seen on it.
    constexpr uint32_t kLight = 0xffe2a0;
    const float w = brush.width();
    const Point ground{w / 2, 0.9f * brush.height()};
    // It has no edges: it is brightest in its middle.
    constexpr int kLayers = 6;
    // The layers grow from a sixth of the width to all of it and lie over each other. Six of them
    // cover the middle and only the last reaches the outside. At a width of 420 that one is 168
    // wide at the top and 336 at the ground.
    for (int i = 1; i <= kLayers; ++i) {
        const float wide = static_cast<float>(i) / kLayers;
        const float above = 0.2f * wide * w;
        const float below = 0.4f * wide * w;
        // The shape begins at -60, well above the picture, so that the softening of its upper edge
        // stays out of sight.
        brush.soft(30, [&] {
            brush
                .polygon({{ground.x - above, -60},
                          {ground.x + above, -60},
                          {ground.x + below, ground.y},
                          {ground.x - below, ground.y}})
                .fillAlong({0, 0}, kLight, ground, kLight, 0.17f, 0.02f);
        });
    }
    brush.ellipse(ground, 0.49f * w, 0.09f * brush.height()).fillOut(kLight, kLight, 0.5f, 0);
}

/// A helmet that nobody wears, and a candle for him.
void fallenOne(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 48).fillOut(0x4a5478, 0x141a30, 1, 1).line(kGold.middle, 4);
        // Clipped two units inside the circle above, so that the helmet and the glow cannot cover
        // its rim. The glow comes first and stays behind the helmet.
        brush.circle({50, 50}, 46).inside([&] {
            light::glow(brush, {76, 40}, 40, 0xffb050, 0.8f);
            brush.within({4, 26, 62, 62}, [&] { carving::helmet(brush); });
            prop::candle(brush, {77, 84}, 34);
        });
    });
}

}  // namespace

Rows victory() {
    return {
        {"victory/P_*", bareGoods, 300, 300},
        {"victory/x_*", bareGear, 300, 300},
        {"victory/coin", icon, 60, 60, nullptr, carving::looseCoin},
        {"victory/sack", icon, 60, 60, nullptr, carving::looseSack},
        {"victory/bar", icon, 60, 60, nullptr, carving::looseBar},
        {"victory/shade", shade, 100, 100},
        {"victory/beam", beam, 420, 420},
        {"victory/cat", icon, 150, 150, nullptr, carving::cat},
        {"victory/sheep", icon, 210, 210, nullptr, carving::drilledSheep},
        {"victory/bed_*", within<victors::onBed>, 720, 720},
        {"victory/shield_*", within<victors::onShield>, 720, 720},
        {"victory/road", scene, 768, 1024, nullptr, homecoming::road},
        {"victory/cart_*_coins", cart<carving::Load::Coins>, 510, 300},
        {"victory/cart_*_grain", cart<carving::Load::Grain>, 510, 300},
        {"victory/cart_*_iron", cart<carving::Load::Bars>, 510, 300},
        {"victory/folk_*", neighbour, 240, 240},
        {"victory/child_*", within<people::child>, 240, 240},
        {"victory/home_*", within<victors::atHome>, 92, 92},
        {"victory/wounded_*", within<victors::wounded>, 92, 92},
        {"victory/fallen", fallenOne, 92, 92},
        {"victory/catchers_*", broad<triumph::catchers>, 768, 560},
        {"victory/wall_*", broad<triumph::onWall>, 768, 560},
        {"victory/chest_*", broad<triumph::withChest>, 768, 560},
        {"victory/fire_*", broad<triumph::atFire>, 768, 560},
        {"victory/freed_*", broad<triumph::amongFreed>, 768, 560},
        {"victory/thrown_*", within<victors::thrown>, 430, 430},
        {"victory/comrade_*", toTheBelt<victors::withComrade>, 690, 460},
        {"victory/weary_*", toTheBelt<victors::weary>, 700, 500},
    };
}

}  // namespace table
