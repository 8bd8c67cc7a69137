/*
 * Paints the stands, shelves and cards on which goods and prizes are shown, and lists the pictures
 * of the shop with their painters, sizes and colours. The painters here take a brush and a
 * subject, measure from the brush's width and height, and work from back to front, so that later
 * strokes cover the edges of earlier ones. The list at the end ties them to picture names, beside
 * painters that come from elsewhere. Fixed measures in the painters fit the sizes in that list, so
 * the two should be changed together.
 */
#include <cmath>
#include <functional>

#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Places.h"

namespace table {

namespace {

/// As dark as a cave.
constexpr Ink kTreasury{0x2c5a78, 0x14304a, 0x0a1530};

/// Tells that a thing brings its double.
void twice(Brush& brush, const Subject&) {
    surface::plate(brush, kRuby);
    // Both measures follow the picture: at 66 by 50 they come to 31 and 52.8, around the middle at
    // (33, 25).
    brush.text("×2", {brush.width() / 2, brush.height() / 2}, 0.62f * brush.height(), 0.8f * brush.width(), kGold);
}

/// A plank at the foot of what stands on it.
void shelf(Brush& brush, const Subject& /*subject*/) {
    constexpr float kThick = 16;
    // At a height of 310 the plank begins at 294 and ends on the lower edge. Nothing is painted
    // above it.
    surface::plank(brush, {0, brush.height() - kThick, brush.width(), kThick});
}

/// A card in the colour of its row, with a glow behind what lies on it on the left.
void alcove(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    // The row must bring an ink, as it is dereferenced unasked; both rows with this painter do.
    const Ink& ink = *subject.row.ink;
    const Point light{0.24f * w, 0.6f * h};
    // The clip is needed: at 356 by 284 the light lies at (85, 170) and its circle reaches 128,
    // past the left and lower edges.
    brush.box({2, 2, w - 4, h - 4}, 8).inside([&] {
        brush.box(brush.all()).fillDown(ink.light, mixed(ink.light, ink.middle, 0.7f)).lay(grain::parchment(), 0.05f);
        // It fades to nothing at its rim, so no edge of the circle shows.
        brush.circle(light, 0.36f * w).fillOut(ink.dark, ink.middle, 0.8f, 0);
        brush.star(light, 16, 0.4f * w, 0.12f * w).fill(0xffffff, 0.18f);
    });
    // The same box and corners as the clip, and painted last, so the frame covers the cut edge.
    surface::inlay(brush, {2, 2, w - 4, h - 4}, 8);
}

/// What else is kept there, on both sides of the light. It stands on a plank so far down.
void stores(Brush& brush, float plank) {
    const float w = brush.width();
    const float size = 1.9f * w;
    const auto heap = [&](float middle, const std::function<void()>& things) {
        brush.lit(
            [&] {
                // The things are placed in hundredths of this box. Across, 50 falls on the middle;
                // downwards, 90 falls on the plank, which is why they stand at about 89 to 90 and
                // those stacked on them at 82. On a screen 768 wide one hundredth is about 14.6.
                brush.within({middle - size / 2, plank - 0.9f * size, size, size}, things);
            },
            [&] {
                brush.box({0, 0, w, plank}).fill(0x182050, 0.28f);
                // The sideways part changes its sign with the half: the heap at 0.1 of the width
                // gets 3, the one at 0.9 gets -3, so they mirror each other about the light
                // between them.
                brush.gleam({middle < w / 2 ? 3.0f : -3.0f, -2}, 0xa8dcff, 0.8f);
            });
    };
    heap(0.1f * w, [&] {
        prop::barrels(brush, {{46.6f, 89.4f}, {53.4f, 89.6f}, {50, 82.4f}});
        prop::sacks(brush, {{58.4f, 90.2f}});
    });
    heap(0.9f * w, [&] {
        prop::crates(brush, {{46.4f, 89}, {54, 89}, {50.6f, 82}});
        prop::sacks(brush, {{41, 90.2f}});
    });
}

/// A plank in the storehouse, near, as wide as a screen. Below it lies parchment, for texts.
void litShelf(Brush& brush, const Subject& /*subject*/) {
    const float w = brush.width();
    const float h = brush.height();
    // Taken from the width, not the height: 768 gives 614, and a taller picture only gains
    // parchment.
    const float plank = 0.8f * w;
    const Point light{0.5f * w, 0.44f * w};
    brush.box({0, 0, w, plank}).inside([&] {
        constexpr float kStore = 0.94f;
        const float size = kStore * w;
        brush.soft(3, [&] {
            // What lies 0.72 across the cellar comes to the middle of the screen, and what lies
            // 0.8 down comes to the plank. The rest reaches lower and is cut off by the clip.
            brush.within({0.5f * w - 0.72f * size, plank - 0.8f * size, size, size}, [&] { place::cellar(brush); });
        });
        // After the cellar and before the stores, so that the light lies behind the heaps.
        brush.circle(light, 0.62f * w).fillOut(0x9ad0ff, 0x2a5cc0, 0.85f, 0);
        stores(brush, plank);
    });
    brush.box({0, plank, w, h - plank}).fillDown(kPaper.light, kPaper.middle);
    // It begins 10 above the seam between storehouse and parchment and ends 20 below it, so it
    // must come after both.
    surface::plank(brush, {0, plank - 10, w, 30});
}

/// A prize stands on its velvet; the dark band below bears the count.
void pedestal(Brush& brush, const Subject& /*subject*/) {
    using sculpture::Chisel;
    constexpr float kFoot = 68;
    // Leaves 5 free on either side: a width of 236 gives 113. The band is then 104 in radius and
    // the velvet 99, so the gold rings stand out beyond both.
    const float half = brush.width() / 2 - 5;
    sculpture::Sculpture things;
    const sculpture::Place ground = sculpture::Place().at({}, {.nod = 6});
    Chisel(things.add(ground, matter::leather(0x16204c))).cone({0, 25, 0}, {half - 9, 24, half - 9}, 1, 1);
    Chisel(things.add(ground, matter::leather(0x74080e))).cone({0, 49, 0}, {half - 14, 3, half - 14}, 0.97f, 2);
    const Chisel gold(things.add(ground, matter::metal(matter::kGold)));
    for (const float high : {3.0f, 47.0f}) gold.cone({0, high, 0}, {half, 3, half}, 1, 2);
    // Studs leave room for digits.
    for (const float side : {-1.0f, 1.0f}) {
        // Turns count from the front, so the studs sit 85 and 100 to either side and the middle
        // stays free. Their centres lie 105 out, just beyond the band's 104; in a much wider
        // picture they would sink into it.
        for (const float turn : {0.95f, 1.25f})
            gold.ball({side * half * 0.93f * std::sin(turn), 25, half * 0.93f * std::cos(turn)}, 5);
    }
    // The foot is fixed at 68 of a height of 84 and does not follow another height.
    things.paint(brush, {brush.width() / 2, kFoot}, 1);
}

/// One of the stairs on which prizes stand, the next one higher. The way there runs in its groove.
void step(Brush& brush, const Subject& /*subject*/) {
    constexpr float kLip = 4;
    constexpr float kGroove = 9;
    const float w = brush.width();
    const float h = brush.height();
    brush.box({0, 0, w, h}).fillDown(kDrape.middle, kDrape.dark);
    brush.path({{1, 0}, {1, h}}).line(kDrape.light, 2, 0.7f);
    // The lip and the groove come after the lit left edge and cover its upper end. The groove runs
    // from 4 to 13.
    brush.box({0, 0, w, kLip}).fill(kGold.middle);
    brush.box({0, kLip, w, kGroove}).fill(kDrape.dark);
}

/// The front of a long counter, dark enough for texts.
void counterFront(Brush& brush, const Subject& /*subject*/) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box({0, 0, w, h}).fillDown(mixed(kWood.dark, kWood.middle, 0.3f), 0x160c0a).lay(grain::uprightWood(), 0.3f);
    // Starts at 1 and stops before 6, so no seam falls on an outer edge: 768 gives five, from 128
    // to 640.
    for (int i = 1; i < 6; ++i) {
        const float x = static_cast<float>(i) * w / 6;
        brush.path({{x, 0}, {x, h}}).line(0x140804, 3, 0.45f);
    }
    // The plank's shadow, strongest at its lower edge at 26 and gone at 80.
    brush.box({0, 0, w, 80}).fillAlong({0, 26}, 0, {0, 80}, 0, 0.5f, 0);
    surface::plank(brush, {0, 0, w, 26});
}

/// A part of a winners' podium, with room for what its place brings.
void column(Brush& brush, const Subject& /*subject*/) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box({3, 10, w - 6, h - 18}).fillDown(kNavy.middle, kNight.dark).line(kGold.dark, 3);
    brush.path({{9, 18}, {9, h}}).line(kNavy.light, 3, 0.5f);
    // Painted last, as the caps cover the ends of the shaft and of the light line, which runs down
    // to the very edge.
    for (const float y : {0.0f, h - 14}) brush.box({0, y, w, 14}, 4).shade(kGold, 2);
}

/// What a podium stands on.
void sill(Brush& brush, const Subject& /*subject*/) {
    brush.box(brush.all(), 4).shade(kGold, 2);
}

}  // namespace

// A row gives name, painter, width and height, then if needed an ink, a painter for what is shown,
// and a text. What is left off at the end keeps its default, so a row without ink but with
// something to show needs nullptr in between.
Rows shop() {
    return {
        {"chakantequann", button, 190, 62, &kAmethyst},
        {"icon_diam", icon, 80, 80, nullptr, carving::brilliant},
        {"daojuxiaodi", slot, 48, 48, &kBronze},
        {"P_*", goods, 92, 92},
        {"medal/P_*", bareGoods, 130, 130},
        {"raise/P_*", bareGoods, 440, 440},
        {"medal/x_*", bareGear, 130, 130},
        {"prize/pedestal", pedestal, 236, 84},
        {"prize/step", step, 132, 130},
        {"vista/counter", counterFront, 768, 640},
        {"prize/sill", sill, 684, 16},
        {"prize/column", column, 188, 378},
        {"SpecialUI/goods_ground", emptyTile, 92, 92},
        {"daoju_*", goods, 230, 230},
        {"libao_daoju_*", goods, 80, 80},
        {"vip_*", namedPlate, 130, 54, &kAmethyst, nullptr, "VIP"},
        {"vista/shelf", shelf, 740, 310},
        {"bag/shelf", litShelf, 768, 1290},
        {"bag/journey", event::wholeStage, 768, 1024, nullptr, event::newLand},
        {"bag/own", alcove, 356, 284, &kHoney},
        {"bag/for_sale", alcove, 356, 284, &kPaper},
        {"badge/vip*", namedPlate, 200, 88, &kAmethyst, nullptr, "VIP"},
        {"vip*", namedPlate, 84, 36, &kAmethyst, nullptr, "VIP"},
        {"*renyiedu", gemNumber, 150, 44, nullptr, carving::brilliant, "1+"},
        {"figure/seller", event::seller, 480, 230},
        {"vista/best_value", ribbon, 226, 56, &kAmethyst},
        {"chongzhizuanshi*", event::diamonds, 190, 160},
        {"chongzhiyueka", icon, 160, 160, nullptr, emblem::card},
        {"chongzhi_zhizunka*", icon, 160, 160, nullptr, emblem::goldCard},
        {"vista/treasury_cave", event::treasury, 768, 330, &kTreasury},
        {"throne/wall", event::throneHall, 768, 1024},
        {"throne/room", event::throne, 768, 330},
        {"treasury/shelf", event::treasuryShelf, 172, 290, &kSapphire},
        {"vista/counter_month", event::counter, 340, 164, &kAmethyst},
        {"vista/counter_supreme", event::counter, 340, 164, &kAmber},
        {"chongzhi_jiaobiao*", twice, 66, 50},
        {"privilege/1", icon, 110, 110, nullptr, carving::fewIngots},
        {"privilege/2", icon, 110, 110, nullptr, emblem::trumpet},
        {"privilege/3", icon, 110, 110, nullptr, carving::crown},
        {"privilege/4", icon, 110, 110, nullptr, carving::scroll},
        {"privilege/5", icon, 110, 110, nullptr, carving::wingedBoots},
        {"privilege/6", icon, 110, 110, nullptr, carving::hammer},
        {"privilege/7", icon, 110, 110, nullptr, carving::medal},
        {"privilege/8", icon, 110, 110, nullptr, carving::coinPair},
        {"privilege/9", icon, 110, 110, nullptr, carving::helmet},
        {"privilege/10", icon, 110, 110, nullptr, carving::handshake},
        {"privilege/11", icon, 110, 110, nullptr, carving::gift},
        {"privilege/12", icon, 110, 110, nullptr, emblem::warBook},
        {"privilege/13", icon, 110, 110, nullptr, carving::purseOfCoins},
        {"privilege/14", icon, 110, 110, nullptr, carving::goldChest},
    };
}

}  // namespace table
