#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <tuple>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/OpenLand.h"
#include "sandbox/painter/land/Clues.h"
#include "sandbox/painter/land/LandTiles.h"
#include "sandbox/painter/land/LandView.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/story/DawnSun.h"
#include "sandbox/painter/town/Settlement.h"

namespace table {

namespace {

/// A troop on the maps, or only what is dyed of it.
template <void (*Paint)(Brush&, int)>
void toTheRight(Brush& brush, const Subject& subject) {
    Paint(brush, subject.number);
}

template <void (*Paint)(Brush&, int)>
void toTheLeft(Brush& brush, const Subject& subject) {
    brush.mirrored(brush.width() / 2, [&] { Paint(brush, subject.number); });
}

/// Its tip shows where Lord Varn is: below it, or far to this side.
template <int Side = 0>
void varnsPin(Brush& brush) {
    constexpr int kVarn = 11107;
    std::vector<Point> edge = {{50, 98}, {36, 84}, {10, 62}, {6, 34},  {24, 8},
                               {50, 0},  {76, 8},  {94, 34}, {90, 62}, {64, 84}};
    const auto turn = [](Point point) {
        return Side == 0 ? point : Point{50 + static_cast<float>(Side) * (point.y - 50), point.x};
    };
    std::ranges::transform(edge, edge.begin(), turn);
    const Point face = turn({50, 40});
    if (Side == 0) brush.ellipse({50, 94}, 22, 6).fill(0, 0.4f);
    brush.curve(edge).shade(kWine, 4);
    brush.circle(face, 34).fillDown(kAmber.light, kAmber.dark).inside([&] {
        brush.within({face.x - 63, face.y - 66, 112, 112}, [&] { figure::paint(brush, people::looksOfHero(kVarn)); });
    });
    brush.circle(face, 34).line(kGold.middle, 4);
}

/// Of a way over the map of the world.
void step(Brush& brush) {
    brush.circle({50, 50}, 44).fill(kNight.dark);
    brush.circle({50, 50}, 32).fill(kGold.light);
}

/// As it stands in the land around the city.
void varnsCamp(Brush& brush, const Subject&) {
    constexpr Size kGate{400, 330};
    const float side = 100 * brush.width() / kGate.width;
    brush.within({0, brush.height() - side * kGate.height / 100, side, side}, [&] { siege::varnsGate(brush); });
}

/// A round place for what is to be won.
// How a fight would go, as lamps tell whether a way is free.
constexpr Ink kSafe{0x72a648, 0x2e882c, 0x195a20};
constexpr Ink kHard{0xd08a2c, 0xac620a, 0x7c4204};
constexpr Ink kGrave{0xe06a50, 0xc8342a, 0x861814};

void prizeMedal(Brush& brush, const Subject&) {
    surface::roundButton(brush, kNight, surface::Press::Up);
}

void aboveItsName(Brush& brush, const Subject& subject) {
    const float size = brush.height() * 0.68f;
    building::inTheSun(brush, 0.38f, [&] {
        brush.within({brush.width() * subject.row.middle - size / 2, brush.height() * 0.02f, size, size},
                     [&] { subject.row.sign(brush); });
    });
}

/// What lies below an open menu.
void menuGround(Brush& brush, const Subject&) {
    const Rect area{3, 3, brush.width() - 6, brush.height() - 6};
    brush.box(area, 18)
        .shadow(2.5f, 0.35f)
        .fillDown(kNight.middle, kNight.dark, 0.93f)
        .line(kGold.dark, 4)
        .line(kGold.middle, 1.8f);
}

/// Names a map; amber is the one that is seen.
void mapTab(Brush& brush, const Subject& subject) {
    const Ink& ink = subject.row.ink != nullptr ? *subject.row.ink : kNight;
    const Rect area{3, 3, brush.width() - 6, brush.height() - 6};
    brush.box(area, area.height / 2)
        .shadow(2, 0.4f)
        .fillDown(ink.middle, ink.dark, 0.92f)
        .line(kGold.dark, 3)
        .line(kGold.middle, 1.4f);
}

/// How a fight would end: a hand on a dial of five fields, from a sure defeat on the left to an easy win.
void oddsDial(Brush& brush, const Subject& subject) {
    constexpr uint32_t kEdge = 0x14100c;
    constexpr uint32_t kFields[] = {0xf04436, 0xff9634, 0xffdb48, 0xa8e25a, 0x46c24c};
    constexpr int kCount = std::size(kFields);
    constexpr float kField = 180.0f / kCount;
    const int told = std::clamp(subject.number, 1, kCount) - 1;
    const Point hub{brush.width() / 2, 0.87f * brush.height()};
    const float radius = hub.y - 0.04f * brush.height();
    const auto field = [&](float from, float to, float inner, float outer) -> Brush& {
        constexpr int kSteps = 12;
        std::vector<Point> edge;
        for (int i = 0; i <= 2 * kSteps + 1; ++i) {
            const int step = i <= kSteps ? i : 2 * kSteps + 1 - i;
            const float angle =
                (180 + from + (to - from) * static_cast<float>(step) / kSteps) * std::numbers::pi_v<float> / 180;
            edge.push_back(hub + Point{std::cos(angle), std::sin(angle)} * (radius * (i <= kSteps ? outer : inner)));
        }
        return brush.polygon(edge);
    };
    field(0, 180, 0.38f, 0.88f).fill(kEdge).line(kEdge, 0.13f * radius);
    for (int i = 0; i < kCount; ++i) {
        const float from = kField * static_cast<float>(i);
        if (i != told) field(from + 1.5f, from + kField - 1.5f, 0.4f, 0.86f).fill(mixed(kFields[i], kEdge, 0.5f));
    }
    const float from = kField * static_cast<float>(told);
    field(from - 1, from + kField + 1, 0.36f, 0.98f).line(kEdge, 0.12f * radius).fill(kFields[told]);
    brush.turned(hub, kField * (static_cast<float>(told) - 2), [&] {
        const float half = 0.11f * radius;
        brush.polygon({{hub.x - half, hub.y}, {hub.x, hub.y - 0.72f * radius}, {hub.x + half, hub.y}})
            .line(kEdge, 0.1f * radius)
            .fill(0xffffff);
    });
    brush.circle(hub, 0.17f * radius).shade(kGold, 0.05f * radius);
}

/// A place of the maps, in their low sun.
void sunned(Brush& brush, const Subject& subject) {
    building::inTheSun(brush, 0.38f, [&] { icon(brush, subject); });
}

/// The number's first digit is the land's, and the last one tells what the village gives.
void villageOf(Brush& brush, const Subject& subject) {
    const float size = std::min(brush.width(), brush.height());
    brush.within({(brush.width() - size) / 2, brush.height() - size, size, size}, [&] {
        // So that not all look alike, there are two of each trade.
        constexpr int kTrades = 4;
        const int look = subject.number % 10;
        building::village(brush, subject.number / 10, static_cast<building::Trade>(look % kTrades), look >= kTrades);
    });
}

void villageInTheSun(Brush& brush, const Subject& subject) {
    building::inTheSun(brush, 0.38f, [&] { villageOf(brush, subject); });
}

/// By night, when only a fire lights it.
void firelit(Brush& brush, const Subject& subject) {
    const Point fire{0.47f * brush.width(), 0.86f * brush.height()};
    const float reach = 0.44f * brush.width();
    brush.lit([&] { icon(brush, subject); },
              [&] {
                  brush.box(brush.all()).fill(0x0c1444, 0.46f);
                  brush.ellipse(fire, reach, 0.8f * reach).fillOut(0xffa04a, 0xff7a20, 0.5f, 0);
              });
    light::fire(brush, fire + Point{0, 0.07f * brush.height()}, 0.13f * brush.width(), 0.2f * brush.height());
}

void landmarkOf(Brush& brush, const Subject& subject, void (*paint)(Brush&)) {
    const float size = brush.height() * (subject.row.middle == 0.5f ? 0.92f : 0.68f);
    // Its shadow falls to the right.
    brush.within({brush.width() * subject.row.middle - 0.54f * size, brush.height() * 0.04f, size, size},
                 [&] { paint(brush); });
}

/// The one that has the number.
void landmark(Brush& brush, const Subject& subject) {
    const auto all = building::landmarks();
    landmarkOf(brush, subject, all[static_cast<size_t>(std::max(subject.number, 1) - 1) % all.size()]);
}

/// The Dawn Tower as long as its sun shines.
void sunlitTower(Brush& brush, const Subject& subject) {
    landmarkOf(brush, subject, [](Brush& tower) {
        tower.within({5, 9, 90, 90}, [&] { building::dawnTower(tower, 32, false); });
        dawn::paintSun(tower, {50, 22}, 19, dawn::Sun::Whole);
    });
}

/// The same since it fell: it still burns, its sun lies before it, and Lord Varn's flag flies there.
void fallenTower(Brush& brush, const Subject& subject) {
    landmarkOf(brush, subject, [](Brush& tower) {
        outside::smoke(tower, {49, 48}, 0x3c3644);
        siege::brokenTower(tower, {50, 102}, 126);
        for (const auto& [at, wide] : {std::pair{Point{45, 52}, 9.0f}, {Point{55, 53}, 7.0f}, {Point{50, 76}, 4.0f}})
            light::fire(tower, at, wide, 2.2f * wide);
        prop::standard(tower, {71, 90}, 52, kRuby, emblem::wolf);
        dawn::paintSun(tower, {27, 87}, 14, dawn::Sun::Broken);
    });
}

/// The number's last three digits tell the level of its hall; without them, it is a middling castle. The digit before
/// them tells by the roofs whose it is: a foe's, the player's, a friend's or a stranger's. The player's own has his
/// house's colours, and so has one without that digit.
void castleIn(Brush& brush, const Rect& place, const Subject& subject, int otherwise) {
    const std::array<const Ink*, 5> roofs{subject.row.ink, &kRuby, subject.row.ink, &kEmerald, &kSlate};
    const Ink& house = *roofs[static_cast<size_t>(subject.number / 1000) % roofs.size()];
    const int level = subject.number > 0 ? subject.number % 1000 : otherwise;
    building::inTheSun(brush, 0.3f, [&] { brush.within(place, [&] { building::hallOfLevel(brush, level, house); }); });
}

/// Its level and its name lie on its edges.
void castleOnMap(Brush& brush, const Subject& subject) {
    constexpr float kSide = 144;
    constexpr float kBelow = 20;
    castleIn(brush, {brush.width() * subject.row.middle - kSide / 2, brush.height() - kBelow - kSide, kSide, kSide},
             subject, 4);
}

void largeCastle(Brush& brush, const Subject& subject) {
    castleIn(brush, brush.all(), subject, 3);
}

/// Above the fields before it.
void castleOutside(Brush& brush, const Subject& subject) {
    castleIn(brush, {brush.width() * subject.row.middle - 100, 12, 200, 200}, subject, 1);
}

/// Open country of the land that the number's last digit tells. The digit before it tells the hour: 0 when the sun
/// sinks behind the mountains, 1 at night, 2 in the morning. The digit before that tells from where one looks.
void country(Brush& brush, int number) {
    struct Hour {
        uint32_t sky;
        uint32_t horizon;
        /// So much of them mixes with the land's own.
        float share;
        uint32_t sun;
        /// What falls on the land, from the sun's side to the other one.
        uint32_t light;
        uint32_t shade;
    };
    constexpr Hour kHours[] = {{0, 0, 0, 0xfff0b0, 0xd08a40, 0x1c2468},
                               {0x070d2c, 0x4a64b0, 0.85f, 0xdfe8ff, 0x2c4490, 0x0a1038},
                               {0x3f9ae0, 0xffe6ee, 0.8f, 0xffffff, 0xb0a890, 0x405a98}};
    const Hour& hour = kHours[std::clamp(number / 10 % 10, 0, 2)];
    struct Country {
        uint32_t sky;
        uint32_t horizon;
        uint32_t road;
    };
    constexpr Country kCountries[] = {
        {0x2c4a94, 0xffc8b4, 0xe8d0c8}, {0x2a55a8, 0xffc070, 0xe8cc8c}, {0x3a4c98, 0xffae5c, 0xffe8b8}};
    Country land = kCountries[std::clamp(number % 10, 1, 3) - 1];
    land.sky = mixed(land.sky, hour.sky, hour.share);
    land.horizon = mixed(land.horizon, hour.horizon, hour.share);
    constexpr Point kSun{20, 40};
    backdrop::sky(brush, land.sky, land.horizon, kSun, hour.sun);
    const bool isNight = &hour == &kHours[1];
    if (isNight) {
        backdrop::stars(brush, 160, 50);
        brush.circle({20, 22}, 7).fill(0xf4f6ff);
    }
    backdrop::clouds(brush, 3 + static_cast<unsigned>(number), land.horizon, mixed(land.sky, 0xa070b0, 0.4f));
    light::glow(brush, kSun, 60, mixed(hour.sun, land.horizon, 0.4f), 0.6f);
    land::view(brush, number % 10, number / 100);
    // Haze lies before the mountains.
    brush.box({backdrop::kLeft, 30, 600, 22}).fillAlong({0, 30}, land.horizon, {0, 52}, land.horizon, 0, 0.42f);
    brush.box({backdrop::kLeft, 52, 600, 20}).fillAlong({0, 52}, land.horizon, {0, 72}, land.horizon, 0.42f, 0);
    brush.ellipse({74, 85}, 46, 10).fillOut(land.road, land.road, 0.8f, 0);
    brush.sunlit([&] {
        brush.box({backdrop::kLeft, 0, 600, 110}).fillAlong({20, 30}, hour.light, {110, 112}, hour.shade, 0.75f, 0.7f);
    });
    // The moon leaves little of the meadows' green.
    if (isNight) brush.box({backdrop::kLeft, 30, 600, 80}).fillAlong({0, 34}, 0x16265c, {0, 60}, 0x0e1a44, 0, 0.52f);
    brush.soft(4, [&] { backdrop::beams(brush, {-20, -12}, hour.sun, isNight ? 0.04f : 0.12f); });
}

/// The same without a frame, above a window.
void openLand(Brush& brush, const Subject& subject) {
    const float h = brush.height();
    brush.within({brush.width() / 2 - 0.74f * h, 0, h, h}, [&] { country(brush, subject.number); });
}

/// Behind what stands there. To the right, where texts are, the land goes over into parchment; so it does at a foot for
/// buttons.
void landVista(Brush& brush, int number, float foot) {
    const float w = brush.width();
    const float h = brush.height();
    constexpr uint32_t kSheet = kPaper.light;
    const float size = std::max(h - foot, 0.52f * w);
    brush.box({2, 2, w - 4, h - 4}, 10).inside([&] {
        brush.within({w * 0.225f - size * 0.74f, h - foot - 0.91f * size, size, size}, [&] {
            country(brush, number);
            brush.ellipse({74, 86}, 40, 8).fillOut(0, 0, 0.45f, 0);
        });
        brush.box({w * 0.34f, 0, w, h}).fillAlong({w * 0.34f, 0}, kSheet, {w * 0.45f, 0}, kSheet, 0, 1);
        brush.box({0, h - foot, w * 0.45f, foot}).fillAlong({0, 0}, kSheet, {w * 0.45f, 0}, kSheet, 0.9f, 1);
    });
    surface::inlay(brush, {3, 3, w - 6, h - 6}, 10);
}

void landVista(Brush& brush, const Subject& subject) {
    landVista(brush, subject.number, 0);
}

/// A place that is held: what can be done with it stands below. The number's first digit tells from where one looks at
/// the land that the last one tells, and whether the sun rises or sinks there.
void heldLand(Brush& brush, const Subject& subject) {
    constexpr int kMorningHour = 20;
    const int view = subject.number / 10;
    landVista(brush, 100 * (view % 2) + (view < 2 ? kMorningHour : 0) + subject.number % 10, 72);
}

/// The same to choose from, with a place to go to.
void landTile(Brush& brush, const Subject& subject) {
    const Rect frame{1, 1, brush.width() - 2, brush.height() - 2};
    brush.box(frame, 8);
    brush.inside([&] {
        brush.within({0, 0, brush.height(), brush.height()}, [&] {
            country(brush, subject.number);
            // The first of its wonders.
            const auto wonders = building::landmarks();
            const auto land = static_cast<size_t>(std::clamp(subject.number, 1, 3) - 1);
            backdrop::stand(brush, {68, 94}, 80, [&] { wonders[land * wonders.size() / 3](brush); });
        });
    });
    surface::inlay(brush, frame, 8);
}

/// Lies on the ground around a castle. The screen gives it its colour.
void ring(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    const Size reach{brush.width() / 2 - 4, brush.height() / 2 - 4};
    brush.ellipse(middle, reach.width, reach.height).fillOut(0xffffff, 0xffffff, 0.85f, 0);
    brush.ellipse(middle, reach.width * 0.84f, reach.height * 0.84f).line(0xffffff, 2, 0.5f);
}

/// Behind the round buttons above a figure, which itself stays in sight.
void shadeBehindButtons(Brush& brush, const Subject&) {
    const Size reach{brush.width() / 2, 0.27f * brush.height()};
    brush.ellipse({reach.width, reach.height}, reach.width, reach.height).fillOut(0x0c1c4c, 0x0c1c4c, 0.6f, 0);
}

/// The sun itself shines on the player's own castle.
void sunlight(Brush& brush, const Subject&) {
    const Point middle{brush.width() * 0.5f, brush.height() * 0.66f};
    const float wide = brush.width() * 0.48f;
    const float high = brush.height() * 0.33f;
    brush.ellipse(middle, wide, high).fillOut(0xfff0b0, 0xffe08a, 0.75f, 0);
    brush.ellipse(middle, wide * 0.7f, high * 0.7f).fillOut(0xfffbe0, 0xffedb4, 0.6f, 0);
}

/// What a cloud takes from the sun.
void cloudShade(Brush& brush, const Subject&) {
    const Size size{brush.width(), brush.height()};
    for (const auto& [x, y, reach] : {std::tuple{0.3f, 0.52f, 0.3f}, {0.52f, 0.42f, 0.36f}, {0.7f, 0.56f, 0.3f}})
        brush.ellipse({size.width * x, size.height * y}, size.width * reach, size.height * reach * 1.1f)
            .fillOut(0x0c1c4c, 0x0c1c4c, 0.3f, 0);
}

void sunOnWater(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    brush.circle(middle, middle.x).fillOut(0xffffff, 0xbff4ff, 0.7f, 0);
    brush.star(middle, 4, middle.x, middle.x * 0.12f).fill(0xffffff);
}

/// The number is the land's.
void landTiles(Brush& brush, const Subject& subject) {
    land::tiles(brush, subject.number);
}

/// The number is the land's.
void landChart(Brush& brush, const Subject& subject) {
    scenery::landChart(brush, subject.number);
}

/// The snowy north of all lands, from nearer by.
void north(Brush& brush, const Subject&) {
    constexpr Point kFrom{496, 100};
    constexpr float kNearer = 2;
    brush.within({-kNearer * kFrom.x, -kNearer * kFrom.y, 100 * kNearer, 100 * kNearer},
                 [&] { scenery::sevenLands(brush); });
}

/// Lies below such a land, with lines that tell its places, and parchment at its foot.
void sea(Brush& brush, const Subject&) {
    constexpr float kBoard = 526;
    constexpr float kCell = 62;
    const float w = brush.width();
    brush.box({0, 0, w, kBoard}).fillDown(0x96dcec, 0x14487e);
    brush.ellipse({0.62f * w, 0.5f * kBoard}, 0.5f * w, 0.55f * kBoard).fillOut(0x8fe0e4, 0x8fe0e4, 0.55f, 0);
    for (const float x : steps(kCell / 2, w, kCell)) brush.path({{x, 0}, {x, kBoard}}).line(0xe8fbff, 1.5f, 0.28f);
    for (const float y : steps(kCell / 2, kBoard, kCell)) brush.path({{0, y}, {w, y}}).line(0xe8fbff, 1.5f, 0.28f);
    brush.box({0, 0, w, 14}).fillDown(0x08182c, 0x08182c, 0.3f);
    brush.box({0, kBoard, w, brush.height() - kBoard}).fillDown(kPaper.light, kPaper.middle);
    brush.path({{0, kBoard}, {w, kBoard}}).line(kGold.dark, 7).line(kGold.middle, 4).line(kGold.light, 1.4f);
}

template <const Ink& kCloth, void (*kAnimal)(Brush&, const Ink&)>
void flagOf(Brush& brush) {
    carving::flagOfHouse(brush, kCloth, kAnimal);
}

}  // namespace

Rows map() {
    return {
        {"yuananniudi", shadeBehindButtons, 230, 170},
        {"BattleMap/yuananniu?", roundButton, 92, 92, &kSapphire},
        {"spec_bg", slot, 260, 330, &kGold},
        {"spec_*", soldier, 236, 306},
        {"wzdibu", plate, 112, 34, &kNight},
        {"hero_*", toTheRight<people::troop>, 80, 80},
        {"flag_*", toTheRight<people::troopColours>, 80, 80},
        {"hero_l_*", toTheLeft<people::troop>, 80, 80},
        {"flag_l_*", toTheLeft<people::troopColours>, 80, 80},
        {"hero_lu_*", toTheLeft<people::troop>, 80, 80},
        {"flag_lu_*", toTheLeft<people::troopColours>, 80, 80},
        {"hero_dl_*", toTheLeft<people::troop>, 80, 80},
        {"flag_dl_*", toTheLeft<people::troopColours>, 80, 80},
        {"world/home", icon, 84, 96, nullptr, emblem::homePin},
        {"world/varn", icon, 120, 120, nullptr, varnsPin<>},
        {"world/varn_left", icon, 120, 120, nullptr, varnsPin<-1>},
        {"world/varn_right", icon, 120, 120, nullptr, varnsPin<1>},
        {"world/step", icon, 20, 20, nullptr, step},
        {"world/ribbon", ribbon, 380, 70, &kRuby},
        {"march/goal", icon, 56, 64, nullptr, emblem::arrowDown},
        {"quan", halo, 70, 70, &kSnow},
        {"mengmatexiao_*", burst, 180, 180, &kRuby},
        {"pigeon*", pigeon, 56, 56},
        {"protect", dome, 176, 162, &kTurquoise},
        {"vista/wide_land_*", landVista, 690, 300},
        {"vista/held_land_*", heldLand, 724, 268},
        {"map/prize", prizeMedal, 100, 100},
        {"map/plate_own", plate, 210, 46, &kSapphire},
        {"map/plate_safe", plate, 210, 46, &kSafe},
        {"map/plate_hard", plate, 210, 46, &kHard},
        {"map/plate_grave", plate, 210, 46, &kGrave},
        {"map/odds_?", oddsDial, 108, 60},
        {"map/varns_camp", varnsCamp, 206, 176},
        {"map/sunlight", sunlight, 330, 250},
        {"map/open_land_*", openLand, 900, 640},
        {"map/cloud", cloudShade, 280, 170},
        {"map/glint", sunOnWater, 36, 36},
        {"map/land_?", landTile, 200, 150},
        {"map/chart_?", landChart, 500, 500},
        {"map/sea", sea, 690, 788},
        {"map/menu", menuGround, 120, 120},
        {"map/tab", mapTab, 146, 48},
        {"map/tab_here", mapTab, 146, 48, &kAmber},
        {"vista/battle_city_corvane*", largeCastle, 400, 400, &kCorvane},
        {"vista/battle_city_ambrel*", largeCastle, 400, 400, &kAmbrel},
        {"vista/battle_city_sidrath*", largeCastle, 400, 400, &kSidrath},
        {"siege/battle_city_corvane*", largeCastle, 440, 440, &kCorvane},
        {"siege/battle_city_ambrel*", largeCastle, 440, 440, &kAmbrel},
        {"siege/battle_city_sidrath*", largeCastle, 440, 440, &kSidrath},
        {"victory/wonder_6", sunlitTower, 440, 440},
        {"victory/wonder_*", landmark, 440, 440},
        {"battle/wonder_6", fallenTower, 210, 210},
        {"battle/wonder_*", landmark, 210, 210},
        {"vista/battle_wonder_6", fallenTower, 200, 200},
        {"vista/battle_wonder_*", landmark, 200, 200},
        {"vista/battle_panjunyingdi", firelit, 440, 440, nullptr, building::rebelCamp},
        {"vista/battle_boss_mammoth", icon, 240, 200, nullptr, emblem::greatMammoth},
        {"vista/battle_village", icon, 440, 440, nullptr, building::village},
        {"vista/battle_village_??", villageOf, 440, 440},
        {"vista/diam_normal", icon, 440, 440, nullptr, building::grown<building::diamonds, 2>},
        {"vista/diam_precious", icon, 440, 440, nullptr, building::grown<building::diamonds, 4>},
        {"vista/diam_rare", icon, 440, 440, nullptr, building::grown<building::diamonds, 6>},
        {"vista/outer_wild_qiangdaomishi", icon, 320, 320, nullptr, building::hideout},
        // Each step of a march has a picture of its own.
        {"BattleMap/xingjunhero", nothing, 32, 32},
        {"BattleMap/relation", ring, 190, 94},
        {"chrome", magicCircle, 90, 90, &kGold},
        {"cross", icon, 100, 100, nullptr, emblem::cross},
        {"zhanlingqizhihong", icon, 52, 60, nullptr, built<carving::flag, kRuby>},
        {"zhanlingqizhihuang", icon, 52, 60, nullptr, built<carving::flag, kSlate>},
        {"zhanlingqizhilan", icon, 52, 60, nullptr, built<carving::flag, kPaper>},
        {"map/flag_0", icon, 52, 60, nullptr, flagOf<kAmbrel, emblem::stag>},
        {"map/flag_1", icon, 52, 60, nullptr, flagOf<kCorvane, emblem::eagle>},
        {"map/flag_2", icon, 52, 60, nullptr, flagOf<kSidrath, emblem::lion>},
        {"zhanlingqizhilv", icon, 52, 60, nullptr, built<carving::flag, kEmerald>},
        {"zhufang*", badge, 46, 46, &kSapphire, carving::helmet},
        {"xiaoqiji", sunned, 100, 96, nullptr, building::wonder, nullptr, 0.573f},
        {"daqiji", sunned, 156, 150, nullptr, building::greatWonder, nullptr, 0.573f},
        {"wonder_6", fallenTower, 142, 138},
        {"wonder_*", landmark, 142, 138},
        {"wonder_[17]", landmark, 188, 182},
        {"wonder_13", landmark, 188, 182},
        {"story/north", north, 1056, 1200},
        {"story/wonder_6", sunlitTower, 284, 276},
        {"story/wonder_*", landmark, 284, 276},
        {"story/wonder_[17]", landmark, 376, 364},
        {"battle_wonder_6", fallenTower, 250, 230, nullptr, nullptr, nullptr, 0.59f},
        {"battle_wonder_*", landmark, 250, 230, nullptr, nullptr, nullptr, 0.59f},
        {"battle_wonder_[17]", landmark, 300, 280, nullptr, nullptr, nullptr, 0.58f},
        {"battle_wonder_13", landmark, 300, 280, nullptr, nullptr, nullptr, 0.58f},
        {"battle_city_corvane*", castleOnMap, 192, 176, &kCorvane, nullptr, nullptr, 0.613f},
        {"battle_city_ambrel*", castleOnMap, 192, 176, &kAmbrel, nullptr, nullptr, 0.613f},
        {"battle_city_sidrath*", castleOnMap, 192, 176, &kSidrath, nullptr, nullptr, 0.613f},
        {"battle_boss_mammoth", sunned, 200, 150, nullptr, emblem::greatMammoth, nullptr, 0.613f},
        {"battle_panjunyingdi", sunned, 180, 154, nullptr, building::rebelCamp, nullptr, 0.613f},
        {"battle_village", sunned, 168, 154, nullptr, building::village},
        {"battle_village_??", villageInTheSun, 168, 154},
        {"battle_miracle", aboveItsName, 206, 190, nullptr, building::wonder, nullptr, 0.59f},
        {"battle_bigmiracle", aboveItsName, 300, 280, nullptr, building::greatWonder, nullptr, 0.58f},
        {"battle_totw", sunned, 420, 400, nullptr, building::throne, nullptr, 0.514f},
        {"battle_fortress", sunned, 250, 220, nullptr, building::fortress, nullptr, 0.609f},
        {"battle_portal", sunned, 230, 190, nullptr, building::portal, nullptr, 0.673f},
        {"diam_normal", sunned, 96, 92, nullptr, building::grown<building::diamonds, 2>},
        {"diam_precious", sunned, 96, 92, nullptr, building::grown<building::diamonds, 4>},
        {"diam_rare", sunned, 96, 92, nullptr, building::grown<building::diamonds, 6>},
        {"outer_city_ambrel*", castleOutside, 264, 230, &kAmbrel, nullptr, nullptr, 0.613f},
        {"outer_city_corvane*", castleOutside, 264, 230, &kCorvane, nullptr, nullptr, 0.613f},
        {"outer_city_sidrath*", castleOutside, 264, 230, &kSidrath, nullptr, nullptr, 0.613f},
        {"outer_wild_gumu", sunned, 216, 202, nullptr, camp::guarded<building::tomb, 0>},
        {"outer_wild_kuangchang", sunned, 172, 162, nullptr, building::mine},
        {"outer_wild_nongchang", sunned, 172, 162, nullptr, building::farm},
        {"outer_wild_panjunyingdi", sunned, 216, 202, nullptr, camp::guarded<building::rebelCamp, 1>},
        {"outer_wild_qiangdaomishi", sunned, 216, 202, nullptr, camp::guarded<building::hideout, 2>},
        {"outer_wild_yiji", sunned, 216, 202, nullptr, camp::guarded<building::robbersRuin, 4>},
        {"world_bg_left", scene, 1024, 1024, nullptr, part<scenery::sevenLands, 2304, 0>},
        {"world_bg_middle", scene, 1024, 1024, nullptr, part<scenery::sevenLands, 2304, 1024>},
        {"world_bg_right", scene, 256, 1024, nullptr, part<scenery::sevenLands, 2304, 2048>},
        {"*_tiles*", landTiles, land::kTiles * land::kTile, land::kRows * land::kTile},
        {"pathnode", scene, 32, 10, nullptr, scenery::dashes},
    };
}

}  // namespace table
