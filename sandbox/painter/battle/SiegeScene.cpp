/*
 * Paints the pictures of a siege and the battlefields around it: the snowy land with its host, the
 * tower whole or broken, riders, guards, castles, and fields won or lost. Each function lays its
 * picture from back to front, so the order of the calls decides what hides what. Most of them open
 * a square with within and work inside it in hundredths of its side, leaning on the battlefield,
 * building, turf and backdrop painters for the pieces. The tower's foot and top go through the
 * same helpers, which is what makes them fit together.
 */
#include "sandbox/painter/battle/SiegeScene.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/battle/Battlefields.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/battle/Remains.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/battle/Turf.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/land/LandModels.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/pictures/Table.h"

using namespace ink;

namespace siege {

namespace {

/// Where sky and snow meet.
constexpr float kHorizon = 452;
/// Where the tower breaks, in hundredths of its picture.
constexpr Point kBreak[] = {{38, 57},    {41, 57.4f},    {41.6f, 59.8f}, {45.5f, 60.6f}, {46.2f, 58.2f}, {50, 58.8f},
                            {50.6f, 61}, {54.8f, 60.6f}, {55.4f, 58},    {59, 57.6f},    {59.6f, 59.4f}, {62, 58.6f}};

constexpr battlefield::Ground kSnowInMorning{
    {0x2c68b4, 0x86bce8, 0xffe4b0}, 0xffe8b0, 0.9f,     0xffffff,
    {0xb4c8e4, 0x5c7cac},           0xfffaf0, 0x9cb4e4, {0xffffff, 0xc0d2f0, 0x5c78b4}};

/// Those who wait for their turn, far away before the fires of their camp.
void host(Brush& brush) {
    // The glow comes before the tents, so that they stand against it.
    light::glow(brush, {640, kHorizon + 6}, 170, 0xffa060, 0.35f);
    diorama::Diorama camp;
    for (const auto& [at, size] :
         diorama::Sizes{{{-34, -8, 0}, 8}, {{-14, -12, 0}, 9}, {{8, -9, 0}, 8}, {{30, -13, 0}, 10}})
        diorama::pavilion(camp, at, size, kWine);
    brush.lit(
        [&] {
            // In pixels the tents' square runs from 530 to 780, clear of the firs in field, which
            // end at 470.
            brush.within({530, kHorizon - 160, 250, 250}, [&] { camp.paint(brush, diorama::kFoot); });
        },
        [&] { brush.box(brush.all()).fill(0x2c3c68, 0.2f); });
    // Each quality takes its own second number in strewn, so that a man's height does not follow
    // from his place. The loops for the horde and the rain use other numbers again.
    for (int i = 0; i < 90; ++i) {
        const Point foot{500 + 280 * strewn(i, 1), kHorizon + 20 + 20 * strewn(i, 2)};
        const float high = 21 + 7 * strewn(i, 3);
        brush.path({foot + Point{4, 0}, foot + Point{5, -high * 1.5f}}).line(0x1c1018, 1.6f);
        brush.ellipse(foot - Point{0, high * 0.4f}, high * 0.2f, high * 0.42f).fill(0x54161a);
        brush.circle(foot - Point{0, high * 0.9f}, high * 0.17f).fill(0x2a1a22);
        brush.path({foot + Point{-high * 0.2f, -high * 0.3f}, foot + Point{-high * 0.14f, -high * 0.9f}})
            .line(0xffa050, 1.2f, 0.8f);
    }
    // The fires come last and so burn in front of the crowd.
    for (const Point at : {Point{598, kHorizon + 30}, Point{672, kHorizon + 36}, Point{738, kHorizon + 34}})
        light::fire(brush, at, 11, 24);
}

// In hundredths of the tower's picture. The light is laid on the whole tower before paintPart cuts
// it, so both parts carry the same shades where they meet.
void dawnTower(Brush& brush) {
    brush.lit([&] { building::dawnTower(brush, 32, false); },
              [&] {
                  // Reaches from -40 to 140 both ways, since parts of the tower may lie outside
                  // its square. The colour turns from warm to blue between 30 and 70 across.
                  brush.box({-40, -40, 180, 180}).fillAlong({30, 0}, 0xffc070, {70, 0}, 0x2c4480, 0.15f, 0.3f);
              });
}

// Paints the tower through an outline that keeps only what is below the break, or above it. Both
// outlines come from kBreak, so a change there moves both edges together.
void paintPart(Brush& brush, bool isTop) {
    // A copy, because the top moves its points down by 0.8 to overlap the foot, while the hollow
    // below still needs kBreak as it is.
    std::vector<Point> part(std::begin(kBreak), std::end(kBreak));
    const float end = isTop ? -40.0f : 120.0f;
    // No gap is seen while it stands.
    if (isTop) std::ranges::for_each(part, [](Point& at) { at.y += 0.8f; });
    // The roofs beside it stay where they are.
    constexpr float kRoofs = 50;
    // The break runs from left to right, and these points close the outline around the far side:
    // down to 120 for the foot, up to -40 for the top. Beyond 34 and 66 the cut lies at 50 instead
    // of at the break, so whatever stands there below 50 belongs to the foot.
    part.insert(part.end(),
                {{66, 58}, {66, kRoofs}, {120, kRoofs}, {120, end}, {-20, end}, {-20, kRoofs}, {34, kRoofs}, {34, 55}});
    // It is hollow, and burns inside.
    if (!isTop) brush.polygon(std::span(kBreak)).fillDown(0x2a1218, 0x080408);
    // The foot is painted over the dark hollow, which therefore shows only in the notches of the
    // break.
    brush.polygon(part).inside([&] { dawnTower(brush); });
}

/// The tower in the middle of its picture, with room for its sun and what it sheds.
void paintTower(Brush& brush, bool isTop) {
    // For a picture 134 high the tower's square is 100: it leaves 26 free above and 8 below. The
    // foot and the top must be given pictures of the same size, or they no longer meet.
    const float size = brush.height() / 1.34f;
    brush.within({(brush.width() - size) / 2, brush.height() - size * 1.08f, size, size},
                 [&] { paintPart(brush, isTop); });
}

}  // namespace

void field(Brush& brush) {
    battlefield::paint(brush, {kSnowInMorning, kHorizon, 150});
    // The wood ends at 470, which leaves the right side open for the host.
    outdoors::wood(
        brush, {-30, kHorizon, 500, 30},
        {.seed = 5, .light = 0xe8f0fa, .dark = 0x3c5c78, .haze = 0xa8c4e0, .high = 80, .count = 60, .areFirs = true});
    host(brush);
    remains::paint(brush, kHorizon);
}

void catapult(Brush& brush) {
    // Mirrored about 50, the middle of the square, so that the engine turns round without leaving
    // its place.
    brush.within({10, 10, 180, 180}, [&] { brush.mirrored(50, [&] { engine::catapult(brush, kRuby); }); });
}

void thrownCatapult(Brush& brush) {
    brush.within({10, 10, 180, 180}, [&] { brush.mirrored(50, [&] { engine::thrownCatapult(brush, kRuby); }); });
}

// The riders are painted from the farthest to the nearest: each stands 12/22 of a pixel lower than
// the one before him, so later ones rightly cover earlier ones.
void horde(Brush& brush) {
    constexpr int kRiders = 22;
    const float foot = brush.height() - 12;
    for (int i = 0; i < kRiders; ++i) {
        const float size = 64 + 12 * strewn(i, 8);
        // 13 and 22 share no factor, so each of the 22 places along the line is taken once: 0, 13,
        // 4, 17 and so on. Riders side by side are thus not next to each other in depth. Another
        // count of riders must not be a multiple of 13.
        const Point at{
            20 + (brush.width() - 40) * (static_cast<float>(i * 13 % kRiders) + 0.4f * strewn(i, 9)) / kRiders,
            foot - 12 + 12 * static_cast<float>(i) / kRiders};
        // Of its picture: so far above its foot a galloping horse's hoofs are.
        constexpr float kHoofs = 0.09f;
        // The shadow is raised to the hoofs: for a size of 64 it lies 5.76 pixels above the foot
        // of the rider's square.
        brush.ellipse({at.x, at.y - kHoofs * size}, 0.5f * size, 4.5f).fillOut(0x1c1838, 0x1c1838, 0.9f, 0.1f);
        // Riders 3, 9, 15 and 21 carry banners, the others spears.
        const auto tool = i % 6 == 3 ? steed::Rider::Banner : steed::Rider::Spear;
        brush.lit(
            [&] {
                // The axis is the rider's own middle, so he turns round on the spot and stays
                // above his shadow.
                brush.mirrored(at.x, [&] {
                    brush.within({at.x - size / 2, at.y - size, size, size}, [&] {
                        steed::ride(
                            brush, {.cloth = kRuby, .tool = tool, .pace = steed::Rider::Pace::Gallops, .neighbour = i});
                    });
                });
            },
            [&] {
                // Darkens the rider almost to an outline first; the gleam must follow, or it would
                // be darkened too.
                brush.box(brush.all()).fill(0x180c24, 0.72f);
                brush.gleam({-0.8f, -0.6f}, 0xffa060, 0.8f);
            });
    }
    // Snow flies up.
    brush.soft(3, [&] {
        // Painted after all riders, so that it veils their hoofs.
        for (int i = 0; i < 90; ++i)
            brush.circle({brush.width() * strewn(i, 10), foot - 5 - 12 * strewn(i, 11)}, 4 + 6 * strewn(i, 12))
                .fill(0xf4dce4, 0.55f);
    });
}

void castle(Brush& brush, const Ink& roofs) {
    // The castle's square is as wide as the picture and stands on its lower edge: at 680 by 730,
    // 50 pixels stay free above it.
    const float size = brush.width();
    brush.lit(
        [&] {
            brush.within({0, brush.height() - size, size, size}, [&] { building::castle(brush, roofs); });
        },
        [&] {
            // It stands in the last light.
            brush.box(brush.all()).fillAlong({0, 0}, 0xff9a58, {size, 0}, 0x2c1c58, 0.14f, 0.34f);
        });
}

void towersFoot(Brush& brush) {
    paintTower(brush, false);
}

void towersTop(Brush& brush) {
    paintTower(brush, true);
}

// Unlike paintTower it leaves no margin: the square's lower edge lies on the foot, with its middle
// above it.
void brokenTower(Brush& brush, Point foot, float size) {
    brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { paintPart(brush, false); });
}

// The number picks one of five neighbours, so 7 is the same man as 2; only the last value, true
// below 3, differs. At a height of 120 the square is 100, and his foot at 106 lies below it but
// still within the picture.
void guard(Brush& brush, int number) {
    const float size = brush.height() / 1.2f;
    brush.within({0, 0, size, size}, [&] {
        backdrop::company(brush, {0x2a3a5a, 0.05f, 0xffffff, -1},
                          {{{100 * brush.width() / size / 2, 106},
                            65,
                            backdrop::kGuard + number % 5 * people::kNeighbour,
                            people::Pose::Stands,
                            number < 3}});
    });
}

void meadow(Brush& brush) {
    constexpr float kTrees = 540;
    const battlefield::Ground& ground = battlefield::groundOf(1);
    battlefield::paint(brush, {ground, kTrees, 230});
    outdoors::wood(brush, {-30, kTrees, 830, 36},
                   {.seed = 8,
                    .light = ground.grass.light,
                    .dark = ground.grass.dark,
                    .haze = ground.hills[0],
                    .high = 84,
                    .count = 70});
    // Begins 100 pixels below the horizon and ends at 1024, the lower edge of the picture.
    turf::lay(brush, {0, 640, 768, 384}, {.horizon = kTrees, .ink = ground.grass, .groups = 60});
}

namespace {

/// Only the sky is full of them.
void raysFrom(Brush& brush, Point sun, float horizon, uint32_t color, float opacity) {
    // The square around the sun is far larger than the sky, so without this clip the rays would
    // run over the land.
    brush.box({0, 0, brush.width(), horizon}).inside([&] {
        brush.within({sun.x - 500, sun.y - 500, 1000, 1000}, [&] { light::rays(brush, {50, 50}, color, opacity); });
    });
}

/// Calm above, for a great word, and below, for texts.
void afterBattle(Brush& brush, const battlefield::Ground& ground) {
    // The night takes its tint from the land's own near colour. It fades out from 60 to 300 and
    // grows again from 540 to 800, so the band between keeps its full colours.
    const uint32_t night = mixed(ground.near, 0x0a1020, 0.62f);
    brush.box({0, 0, 768, 300}).fillAlong({0, 60}, night, {0, 300}, night, 0.6f, 0);
    brush.box({0, 540, 768, 484}).fillAlong({0, 540}, night, {0, 800}, night, 0, 0.9f);
}

// The horizon of both the won and the lost field. It should stay between 300 and 540, the band
// that afterBattle leaves clear.
constexpr float kBehindWinners = 450;
/// As battles are numbered.
constexpr int kSnowLand = 9;
constexpr int kWasteland = 10;

}  // namespace

void wonField(Brush& brush, int land) {
    const battlefield::Ground& ground = battlefield::groundOf(land);
    const Point sun{330, 0.86f * kBehindWinners};
    battlefield::paint(brush, {ground, kBehindWinners, sun.x});
    raysFrom(brush, sun, kBehindWinners, ground.light, 0.5f * ground.brightness);
    // Any other number gets a meadow, land 1 for example.
    const turf::Kind kind = land == kSnowLand    ? turf::Kind::Snow
                            : land == kWasteland ? turf::Kind::Sand
                                                 : turf::Kind::Meadow;
    turf::lay(brush, {0, kBehindWinners + 60, 768, 514}, {kBehindWinners, ground.grass, kind, ground.isNight});
}

void lostField(Brush& brush) {
    constexpr battlefield::Ground kRain{
        {0x10152a, 0x262c48, 0x565c80}, 0x8c98bc, 0.4f,     0x687298,
        {0x3c4464, 0x1c2238},           0x525a74, 0x161c2c, {0x6c7898, 0x384058, 0x101420}};
    battlefield::paint(brush, {kRain, kBehindWinners, 250});
    for (const Point at : {Point{120, 476}, Point{420, 470}, Point{650, 484}}) light::fire(brush, at, 15, 34);
    // Dims the fires as well, but not the rain, which is drawn afterwards and stays bright over
    // the dark.
    afterBattle(brush, kRain);
    for (int i = 0; i < 60; ++i) {
        const Point at{800 * strewn(i, 51), 470 * strewn(i, 52)};
        brush.path({at, at + Point{-7, 26 + 22 * strewn(i, 53)}}).line(0xc8d4f0, 1.4f, 0.3f);
    }
}

namespace {

/// Scenes that are 100 units high, with their middle in that of the picture.
void inMiddle(Brush& brush, const std::function<void()>& paint) {
    // The square is as high as the picture, shifted so that kMiddle falls on the picture's middle.
    // At 740 by 360 a unit is 3.6 pixels and about 205 units are seen across, so scenes must reach
    // well beyond 0 and 100.
    const float h = brush.height();
    brush.within({brush.width() / 2 - h * backdrop::kMiddle / 100, 0, h, h}, paint);
}

// Four puffs that drift right by half of what they rise, and swell: with a size of 5 the last is
// 34 up, 17 to the right and 17.24 wide.
void smokeFrom(Brush& brush, Point from, float size) {
    for (const float up : {4.0f, 12.0f, 22.0f, 34.0f})
        brush.ellipse(from + Point{up * 0.5f, -up}, size + up * 0.36f, size * 0.9f + up * 0.25f)
            .fillOut(0x241620, 0x241620, 0.7f, 0);
}

}  // namespace

void standoff(Brush& brush) {
    inMiddle(brush, [&] {
        using namespace backdrop;
        const Point town{kMiddle, 62};
        backdrop::sky(brush, 0x2a1c44, 0xf0803c, town - Point{0, 16}, 0xffc06a);
        clouds(brush, 5, 0xf0905a, 0x4a2c54);
        backdrop::mountains(brush, 23, 56, 18, 0x8a4450, 0xa85444);
        ground(brush, 52, 2, 0x786c38, 0x404828);
        glow(brush, town - Point{0, 22}, 52, 0xffa040, 0.9f);
        for (const float x : {-9.0f, 6.0f, 15.0f}) smokeFrom(brush, town + Point{x, -38}, 5);
        light::fire(brush, town + Point{-12, -16}, 8, 20);
        light::fire(brush, town + Point{12, -18}, 10, 24);
        // The nearer ground follows the burning town, so that the town's glow and smoke stay
        // behind it.
        ground(brush, 66, 2, 0x949048, 0x20301c);
        // Their fires are all that parts them.
        light::fire(brush, {kMiddle, 84}, 3, 7);
    });
}

namespace {

/// To the place in question, through fields.
void onTheWay(Brush& brush, const std::function<void()>& company) {
    // Its foot lies below texts.
    const float h = 1.12f * brush.height();
    // At a height of 310 the square is 347.2 and ends at 260.4, while its top lies 86.8 above the
    // picture. Whatever is higher than 25 units is therefore cut off.
    brush.within({brush.width() / 2 - h * backdrop::kMiddle / 100, 0.84f * brush.height() - h, h, h}, [&] {
        scenery::openLand(brush, table::kHarvest, 2);
        backdrop::glow(brush, {132, 48}, 54, 0xfff0b0, 0.5f);
        // It leads there.
        brush.soft(1.6f, [&] {
            brush
                .curve({{-60, 104},
                        {-20, 92},
                        {40, 88},
                        {92, 82},
                        {118, 74},
                        {132, 70},
                        {140, 74},
                        {112, 90},
                        {60, 100},
                        {20, 112}})
                .fillDown(0xdcc08c, 0xa4845a);
        });
        company();
    });
}

constexpr backdrop::Hour kNoon{0x2a3a5a, 0.05f, 0xfff0c0, 1};

}  // namespace

void approach(Brush& brush, int house) {
    using namespace backdrop;
    using people::Pose;
    const auto own = [house](int who) { return ofHouse(who, house); };
    onTheWay(brush, [&] {
        // The smaller row at the back is listed before the larger one in front. Multiples of
        // kNeighbour set men of one kind apart.
        company(brush, kNoon,
                {{{-4, 84}, 31, own(kAxeman)},
                 {{20, 83}, 31, own(kGuard + 2 * kNeighbour)},
                 {{44, 83}, 31, own(kArcher)},
                 {{-20, 97}, 42, own(kGuard), Pose::Banner},
                 {{10, 97}, 42, own(kAxeman + kNeighbour)},
                 {{40, 96}, 42, own(kGuard + 3 * kNeighbour)},
                 {{70, 96}, 42, own(kAxeman + 4 * kNeighbour), Pose::Strikes}});
    });
}

void reconnoitre(Brush& brush, int house) {
    using namespace backdrop;
    // 100 more raises the hundreds digit of a soldier's number, which is his grade.
    constexpr int kScout = kGuard + 100;
    onTheWay(brush, [&] {
        company(brush, kNoon, {{{26, 93}, 58, ofHouse(kScout, house)}});
        for (const auto& [x, size] : {std::pair{-14.0f, 17.0f}, {2.0f, 12.0f}, {56.0f, 11.0f}})
            stand(brush, {x, 95}, size, [&] { plant::bush(brush); });
    });
}

}  // namespace siege
