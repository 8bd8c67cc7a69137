#include <array>
#include <cmath>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Hoard.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Grounds.h"
#include "sandbox/painter/places/Halls.h"
#include "sandbox/painter/places/Places.h"
#include "sandbox/painter/town/Settlement.h"

namespace table {

namespace {

void crestOfName(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { carving::armsOfAlliance(brush, subject.number); });
}

/// Where the members meet before the fire. Its seats stay free for them, and the table stands before those.
void meeting(Brush& brush, const Subject&) {
    const float w = brush.width();
    brush.within({0, brush.height() - w, w, w}, [&] { hall::hearth(brush); });
}

/// What the members share lies on it. On its front there is parchment, for texts.
void sharedTable(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.within({0, 0, w, w}, [&] { hall::table(brush); });
    brush.box({0, 82, w, h - 82}).fillDown(0x3a2014, 0x1a0d06).lay(grain::wood(), 0.4f);
    const Rect plate{10, 86, w - 20, h - 94};
    brush.box(plate, 10).shadow(4, 0.5f).fillDown(kPaper.light, kPaper.middle).line(kBronze.dark, 2.4f);
}

/// The windows of the alliance's hall, out of focus, behind whoever speaks to all.
void council(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    constexpr float kWindows = 0.86f;
    brush.soft(3, [&] { brush.within({0, 0.5f * h - kWindows * w, w, w}, [&] { behind::hallWall(brush); }); });
    light::glow(brush, {w / 2, 0.5f * h}, 0.7f * h, 0xffd8a0, 0.35f);
}

/// Between a scene and what lies below it.
void bronzeEdge(Brush& brush, float y) {
    brush.path({{0, y}, {brush.width(), y}}).line(kGold.dark, 5).line(kGold.middle, 2.4f);
}

/// Parchment below a scene, for a form.
void sheetBelow(Brush& brush, float top) {
    brush.box({0, top, brush.width(), brush.height() - top})
        .fillDown(kPaper.light, kPaper.middle)
        .lay(grain::parchment(), 0.06f);
    bronzeEdge(brush, top);
}

/// The vault, where the gold of all members comes together. Below it there is room for a form.
void vault(Brush& brush, const Subject&) {
    const float w = brush.width();
    constexpr float h = 396;
    brush.box({0, 0, w, h}).inside([&] {
        brush.within({0, 0, w, w}, [&] { hall::vault(brush); });
        // Above it lies the dark, for texts.
        brush.box({0, 0, w, 118}).fillDown(0x0c0814, 0x0c0814, 0.72f);
        brush.box({0, 118, w, 46}).fillAlong({0, 118}, 0x0c0814, {0, 164}, 0x0c0814, 0.72f, 0);
    });
    sheetBelow(brush, h);
}

/// With room for what rolls down from it.
void heapOfCoins(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    constexpr float kRoom = 0.06f;
    brush.within({kRoom * w, 0, (1 - 2 * kRoom) * w, (1 - 2 * kRoom) * w}, [&] { carving::heapOfCoins(brush); });
    for (const auto& [x, y, size] : {std::array{0.3f, 0.5f, 62.0f}, {0.66f, 0.42f, 54.0f}, {0.78f, 0.7f, 66.0f}})
        brush.within({x * w, y * h, size, size}, [&] { carving::brilliant(brush); });
    brush.within({0.13f * w, 0.56f * h, 78, 78}, [&] { carving::crown(brush); });
}

/// Friends at their table, and parchment below them for what they bring.
void friends(Brush& brush, const Subject&) {
    constexpr float kTable = 318;
    brush.box({0, 0, brush.width(), kTable}).inside([&] {
        // Those who sit there, and what they eat.
        constexpr float kMeal = 1.39f;
        const float w = brush.width();
        brush.within({0, kTable - kMeal * w, w, w}, [&] { behind::feast(brush); });
    });
    sheetBelow(brush, kTable);
}

/// Where the alliance's officers sit: their seats stand before it.
void throneHall(Brush& brush, const Subject&) {
    const float w = brush.width();
    constexpr float kFloor = 330;
    brush.box({0, 0, w, kFloor}).inside([&] {
        // Its windows, and the lights below them.
        constexpr float kSeats = 1.12f;
        brush.within({0, kFloor - kSeats * w, w, w}, [&] { behind::hallWall(brush); });
    });
    const Rect floor{0, kFloor, w, 80};
    brush.box(floor).fillDown(0xa07870, 0x6a4848);
    brush.inside([&] { relief::slabs(brush, floor, {w / 2, kFloor - 90}, 120); });
    brush.box(floor).fillDown(0x94706a, 0x5c3e40, 0.55f);
    // Where the wall meets it.
    brush.box({0, kFloor - 16, w, 34}).fillAlong({0, kFloor}, 0x2a1820, {0, kFloor + 18}, 0x2a1820, 0.55f, 0);
    brush.box({0, kFloor - 14, w, 14}).fillDown(0xb48c80, 0x6a4a4a);
    // A carpet before all seats, and a step below them.
    brush.polygon({{0, kFloor + 60}, {w, kFloor + 60}, {w, 460}, {0, 460}}).fillDown(kWine.light, kWine.dark);
    for (const float y : {kFloor + 64.0f, 456.0f}) brush.path({{0, y}, {w, y}}).line(kGold.middle, 3, 0.8f);
    sheetBelow(brush, 462);
    // One pennant for the level that there is, and one for the next.
    for (const auto& [middle, cloth] : {std::pair{122.0f, &kNavy}, {w - 122, &kEmerald}}) {
        constexpr float kHalf = 98;
        brush
            .polygon(
                {{middle - kHalf, 0}, {middle + kHalf, 0}, {middle + kHalf, 184}, {middle, 152}, {middle - kHalf, 184}})
            .shadow(10, 0.6f)
            .fillDown(mixed(cloth->middle, cloth->dark, 0.62f), cloth->dark)
            .lay(grain::damask(), 0.14f)
            .line(kGold.dark, 6)
            .line(kGold.middle, 3.4f)
            .line(kGold.light, 1);
    }
    // For the alliance's name and its funds.
    brush.box({140, 190, w - 280, 74}, 12)
        .shadow(8, 0.5f)
        .fillDown(kDeepBlue.light, kDeepBlue.dark, 0.92f)
        .line(kGold.dark, 4)
        .line(kGold.middle, 2);
}

/// It waits for somebody of this house.
void freeChair(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const int house = std::min(subject.number, static_cast<int>(std::size(kHouseInks)) - 1);
    prop::chair(brush, {w / 2, h}, 0.97f * h, *kHouseInks[house]);
}

void goblet(Brush& brush, const Subject&) {
    // It is 8 units wide.
    const float size = 9 * brush.width();
    brush.within({(brush.width() - size) / 2, 0.94f * brush.height() - size, size, size}, [&] {
        prop::goblet(brush, {50, 100});
    });
}

/// A high chair with room for a sign on its back. The ink is that of its cloth.
void seat(Brush& brush, const Subject& subject) {
    const Ink& cloth = inkOf(subject, kNavy);
    const float w = brush.width();
    const float h = brush.height();
    brush.ellipse({w / 2, 0.95f * h}, 0.44f * w, 0.04f * h).fill(0, 0.5f);
    if (&cloth != &kNavy) light::glow(brush, {w / 2, 0.4f * h}, 0.62f * w, 0xffe08a, 0.9f);
    prop::chair(brush, {w / 2, 0.93f * h}, 0.92f * h, cloth);
}

/// A banner for a coat of arms hangs between the windows of the hall. Below it there is room for a form.
void wallOfArms(Brush& brush, const Subject&) {
    const float w = brush.width();
    constexpr float kFoot = 424;
    const Point middle{w / 2, 196};
    brush.box({0, 0, w, kFoot}).inside([&] {
        constexpr float kSize = 1.16f;
        brush.within({0.5f * w * (1 - kSize), -0.56f * w, kSize * w, kSize * w}, [&] { behind::hallWall(brush); });
        // Its own banner, in the light.
        brush.polygon({{w / 2 - 128, 0}, {w / 2 + 128, 0}, {w / 2 + 128, 370}, {w / 2, 416}, {w / 2 - 128, 370}})
            .shadow(16, 0.6f)
            .fillDown(kWine.light, kWine.dark)
            .lay(grain::damask(), 0.3f)
            .line(kGold.dark, 8)
            .line(kGold.middle, 5)
            .line(kGold.light, 1.4f);
        light::glow(brush, middle, 190, 0xffdc90, 0.75f);
    });
    sheetBelow(brush, kFoot);
}

/// Where everybody lends a hand.
void commonWork(Brush& brush) {
    using enum people::Pose;
    scenery::country(brush, scenery::buildingSite, kMorning, 4);
    backdrop::company(brush, {0x2a3a5a, 0.05f, 0xfff0c0},
                      {{{30, 83}, 40, 0, Strikes},
                       {{52, 84}, 38, 2},
                       {{96, 84}, 38, 5, Cheers, true},
                       {{118, 83}, 40, 1, Stands, true}});
}

/// Members at their table, as far as a broad scene shows them.
void commonMeal(Brush& brush) {
    brush.within({10, -84, 124, 124}, [&] { behind::feast(brush); });
}

/// A way to what the members do together, with the place where they do it. On its step there is room for a name.
void commonPlace(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    constexpr float kStep = 40;
    const Rect frame{3, 3, w - 6, h - 6};
    brush.box(frame, 12).shadow(4, 0.6f).fill(kDeepBlue.dark);
    brush.box(frame, 12).inside([&] {
        const float size = 1.75f * (h - kStep);
        brush.within({w / 2 - 0.72f * size, -0.28f * size, size, size}, [&] { subject.row.sign(brush); });
        brush.box({0, h - kStep - 18, w, 19})
            .fillAlong({0, h - kStep - 18}, kDeepBlue.dark, {0, h - kStep}, kDeepBlue.dark, 0, 1);
        brush.box({0, h - kStep, w, kStep}).fill(kDeepBlue.dark);
    });
    surface::inlay(brush, frame, 12);
}

/// Everyday ways stand side by side on a beam, below the gates.
void doorBeam(Brush& brush, const Subject&) {
    constexpr float kBeam = 96;
    const float w = brush.width();
    const float h = brush.height();
    const float top = h - kBeam;
    brush.box({0, 0, w, top}).fill(kVelvet.dark);
    brush.box({0, top, w, kBeam}).fillDown(kVelvet.middle, kVelvet.dark).lay(grain::cloth(), 0.1f);
    brush.box({0, top, w, 2}).fill(kGold.middle, 0.7f);
    for (int i = 1; i < 5; ++i) {
        const float x = w * static_cast<float>(i) / 5;
        brush.path({{x, top + 14}, {x, h - 14}}).line(kVelvet.dark, 3, 0.7f);
        brush.path({{x + 2, top + 14}, {x + 2, h - 14}}).line(kVelvet.light, 1, 0.5f);
    }
}

/// Something for sale stands on it, in the light of a lamp. Below it there is room for its name, its use and its price.
void merchantsShelf(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const float board = 0.49f * h;
    brush.box(brush.all()).fillDown(0x52301c, 0x8a5630).lay(grain::uprightWood(), 0.4f);
    light::glow(brush, {w / 2, 0.3f * h}, 0.52f * w, 0xffd48a, 0.95f);
    brush.box({0, 0, w, 26}).fillAlong({0, 0}, 0x0c0604, {0, 26}, 0x0c0604, 0.8f, 0);
    brush.ellipse({w / 2, board - 4}, 0.27f * w, 12).fillOut(0, 0, 0.75f, 0);
    brush.box({0, board, w, 8}).fillDown(0xe8b070, 0xb87a44);
    brush.box({0, board + 8, w, h - board - 8}).fillDown(kPaper.light, kPaper.middle).lay(grain::parchment(), 0.06f);
    brush.box({0, h - 4, w, 4}).fill(kBronze.dark);
    for (const float x : {0.0f, w - 9}) {
        brush.box({x, 0, 9, h}).fillDown(0x7a4c2c, 0x3c2214).lay(grain::uprightWood(), 0.5f);
        brush.path({{x == 0 ? 9 : x, 0}, {x == 0 ? 9 : x, h}}).line(0x0c0604, 2, 0.8f);
    }
}

/// Where somebody of this office stands in the hall, on its left; the rest of it is parchment, for texts. The
/// leader has the fire, and the others a window.
void placeOfOffice(Brush& brush, const Subject& subject) {
    constexpr uint32_t kSheet = kPaper.light;
    const float w = brush.width();
    const float h = brush.height();
    // What of the hall is seen behind him, and how large.
    struct View {
        Point middle;
        float size;
    };
    const View view = subject.number == 1 ? View{{50, 72}, 640} : View{{9.4f, 57}, 1000};
    const Point corner = Point{0.2f * w, 0.5f * h} - view.middle * (view.size / 100);
    brush.within({corner.x, corner.y, view.size, view.size}, [&] { hall::hearth(brush); });
    brush.box({0.3f * w, 0, 0.7f * w, h}).fillAlong({0.34f * w, 0}, kSheet, {0.42f * w, 0}, kSheet, 0, 1);
}

/// Around such a place.
void placeRim(Brush& brush, const Subject&) {
    const Rect frame{4, 4, brush.width() - 8, brush.height() - 8};
    surface::inlay(brush, frame, 8);
}

}  // namespace

Rows alliance() {
    return {
        {"alliance/vault", vault, 690, 788},
        {"alliance/heap", heapOfCoins, 640, 264},
        {"alliance/throne_hall", throneHall, 690, 788},
        {"alliance/chair_*", freeChair, 220, 330},
        {"alliance/goblet", goblet, 80, 100},
        {"alliance/seat", seat, 150, 200, &kNavy},
        {"alliance/seat_new", seat, 150, 200, &kRuby},
        {"alliance/wall_of_arms", wallOfArms, 690, 788},
        {"alliance/friends", friends, 690, 788},
        {"alliance/brings_goods", badge, 160, 160, &kSapphire, carving::fewIngots},
        {"alliance/brings_lore", badge, 160, 160, &kSapphire, carving::book},
        {"alliance/brings_wonders", badge, 160, 160, &kSapphire, emblem::tower},
        {"alliance/brings_ores", badge, 160, 160, &kSapphire, carving::brilliant},
        {"alliance/crest_*", crestOfName, 240, 240},
        {"alliance/council", council, 900, 540},
        {"alliance/hall", meeting, 724, 980},
        {"alliance/table", sharedTable, 724, 196},
        {"alliance/long_table", sharedTable, 724, 142},
        {"alliance/ledger_table", sharedTable, 724, 226},
        {"alliance/shelf", merchantsShelf, 362, 268},
        {"alliance/place_?", placeOfOffice, 724, 330},
        {"alliance/place_rim", placeRim, 120, 120},
        {"alliance/beam", doorBeam, 724, 264},
        {"alliance/gate_members", commonPlace, 182, 164, nullptr, commonMeal},
        {"alliance/gate_help", commonPlace, 340, 164, nullptr, commonWork},
        {"alliance/gate_battles", commonPlace, 182, 164, nullptr, place::siege},
        {"didis01", row, 90, 70, &kPaper},
        {"wangguan", icon, 110, 92, nullptr, carving::crown},
        {"wangguan_mengzhu", icon, 110, 92, nullptr, emblem::silverCrown},
        {"zhuhou_x*", badge, 110, 110, &kSapphire, emblem::crown},
        {"zhuhou_p*", badge, 110, 110, &kEmerald, emblem::crown},
        {"zhuhou_h*", badge, 110, 110, &kAmber, emblem::crown},
    };
}

}  // namespace table
