/*
 * Paints whole scenes as backgrounds, on a page whose y grows downwards. A scene usually lays down
 * the sky or a view with the brush, fills a diorama with solid parts, paints that through a stage
 * and sets flat figures over it, so the order of calls runs from far to near. In a diorama x runs
 * aside, y towards us and z up. Fires gathers lights while the model is built and needs its paint
 * at the end; scenes without it hand their lights to room::show. Window, study wall, hall and lane
 * each serve two scenes.
 */
#include "sandbox/painter/places/Grounds.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/places/Rooms.h"

using namespace ink;
using namespace backdrop;
using diorama::Diorama;
using diorama::Kind;
using diorama::Matter;
using diorama::Place;
using room::Fires;
using room::kBars;
using room::kPavement;
using room::Opening;
using room::Stage;
using enum people::Pose;

namespace behind {

namespace {

constexpr float kWide = 100;
// The lower edge down to which camp, road and gatehouse fill the page. studyWindow has a point of
// the same name, which hides this one there.
constexpr float kFoot = 161.3f;
/// Those who stand before us are seen from their own height, and so is what is around them.
constexpr float kGlance = 14;

/// A hall with high windows of coloured glass, which begin so far above its floor.
void hall(Diorama& art, float sill) {
    constexpr Ink kHoney{0xffe69a, 0xeca840, 0x4a260c};
    constexpr Ink kSky{0xa4dcf4, 0x3c80c0, 0x102444};
    constexpr Ink kRose{0xff9c84, 0xc8442e, 0x3c1010};
    for (const float x : {-32.0f, 0.0f, 32.0f}) {
        // Three pieces, each 32 wide and 32 apart, close up into one wall.
        room::wallAround(art, {{x, 0, sill}, 8, 30}, {32, 6, 146}, architecture::kLimestone, architecture::kFoundation);
        // Ten rows of 4 reach 40 above the sill, past the 38 of the upright bar, so the glass also
        // fills the arch.
        for (int row = 0; row < 10; ++row) {
            const auto up = sill + 4 * static_cast<float>(row);
            // Rows 1, 5 and 9 are rose, the others honey.
            const Ink& glass = row % 4 == 1 ? kRose : kHoney;
            art.block({x, 0, up}, {9, 0.8f, 4}, {glass, Kind::Panes, 0.55f});
            // The middle pane reaches 4.5 to each side. These go on from there to 8.1, just past
            // the opening's 8, so no slit stays beside the stone.
            for (const float side : {-6.3f, 6.3f})
                art.block({x + side, 0, up}, {3.6f, 0.8f, 4}, {kSky, Kind::Panes, 0.5f});
        }
        art.block({x, 0.4f, sill}, {0.9f, 1, 38}, architecture::kFoundation);
        art.block({x, 0.4f, sill + 26}, {16, 1, 0.9f}, architecture::kFoundation);
    }
    // The columns stand before the seams of the wall, which lie at 16 on each side.
    for (const float x : {-16.0f, 16.0f}) {
        art.block({x, 4, 0}, {7, 7, 5}, architecture::kFoundation);
        art.round({x, 4, 5}, 2.6f, {x, 4, 146}, 2.6f, architecture::kLimestone);
    }
    art.block({0, 40, -2}, {110, 90, 2.1f}, architecture::kOak);
}

void studyWindow(Brush& brush) {
    // The view comes before the room, whose wall then covers all but what its opening leaves free.
    room::daylight(brush, kWide, 126, {72, 96});
    outdoors::range(brush, {20, 90, 80, 16}, {7, 0x9aa8d4, 0xd4d8e4});
    // The crest swings by 3 around 106, so it stays between 103 and 109, inside a box that begins
    // at 100.
    outdoors::soil(brush, {20, 100, 80, 30},
                   {0xa8c068, 0x5c8438, [](float x) { return 106 - 3 * std::sin(x / 14); }, 30});
    // It lies far away, in the haze.
    constexpr Point kFoot{62, 107};
    constexpr float kHigh = 14;
    brush.lit([&] { panorama::citadel(brush, kFoot, kHigh, ownCloth(brush), ownCloth(brush)); },
              [&] {
                  // The haze reaches from two heights above the foot to one below it, here from 79
                  // to 121.
                  brush.box({kFoot.x - kHigh, kFoot.y - 2 * kHigh, 2 * kHigh, 3 * kHigh}).fill(0xd4dcec, 0.3f);
              });
}

/// Books fill the wall beside the window.
void furnishStudy(Diorama& art, Fires& fires) {
    // The opening reaches from -4 to 22 and the bookcase from -35 to -9, so neither gets in the
    // way of the other.
    room::wallAround(art, {{9, 0, 9}, 13, 16}, {100, 6, 100}, architecture::kLimestone, architecture::kFoundation);
    // Hides backdrop::kMiddle in here: this one is a place in the model, not on the page.
    constexpr float kMiddle = -22;
    constexpr float kBroad = 26;
    art.block({kMiddle, 3, 0}, {kBroad, 1, 92}, architecture::kBeam);
    for (const float side : {-0.5f, 0.5f})
        art.block({kMiddle + side * kBroad, 6, 0}, {1.6f, 9, 92}, architecture::kOak);
    // Eight boards, at 3, 14 and so on up to 80. These are whole numbers, which a float holds
    // exactly, so the count can't slip by one.
    for (float shelf = 3; shelf < 86; shelf += 11) {
        art.block({kMiddle, 6, shelf}, {kBroad, 9, 1.2f}, architecture::kOak);
        // The books stand on the upper side of the board and reach 12 to each side, while the
        // uprights begin at 12.2.
        room::books(art, {kMiddle, 6.4f, shelf + 1.2f}, kBroad / 2 - 1);
    }
    fires.torch(art, {29, 3, 24});
}

// Shared by library and study, so the room keeps its place whether the desk is there or not.
constexpr Stage kStudy{{50, 126}, 1.5f};

}  // namespace

void library(Brush& brush) {
    studyWindow(brush);
    Diorama art;
    Fires fires(kStudy);
    furnishStudy(art, fires);
    fires.shine({0, 24, 6}, 70, 0x80583c);
    fires.paint(brush, art, 0xd8ccc0);
}

void study(Brush& brush) {
    studyWindow(brush);
    Diorama art;
    Fires fires(kStudy);
    furnishStudy(art, fires);
    // The desk is broad, and near.
    art.block({0, 30, 0}, {90, 40, 6}, {{0xa87048, 0x6c4024, 0x28120a}, Kind::Planks}, 0);
    // The height of the desk's block. Whatever lies on the desk starts here and has to move with
    // it.
    constexpr float kTop = 6;
    fires.candle(art, {27, 20, kTop}, 8);
    fires.candle(art, {-30, 17, kTop}, 6);
    // Letters are written on leather.
    art.block({3, 25, kTop}, {38, 17, 0.3f}, diorama::kGilt);
    // Smaller than the gilt by 0.7 and 0.6 at each edge and 0.1 higher, so the gilt shows only as
    // a thin rim around it.
    art.block({3, 25, kTop}, {36.6f, 15.8f, 0.4f}, {{0x7c342c, 0x56201e, 0x200c0c}});
    room::book(art, {-22, 24, kTop}, -14, kSapphire);
    // Lies on the first book, 2.6 higher, and is turned the other way.
    room::book(art, {-22, 24, kTop + 2.6f}, 12, kRuby);
    room::letter(art, {-9, 20, kTop}, 8);
    room::letter(art, {-6, 28, kTop}, -16);
    room::scroll(art, {8, 24, kTop}, -6);
    room::inkpot(art, {19, 26, kTop});
    fires.shine({0, 24, 6}, 70, 0x80583c);
    fires.paint(brush, art, 0xd8ccc0);
}

void street(Brush& brush) {
    // The sky goes on above the lane.
    brush.box({0, 0, kWide, 12}).fill(0x5c9ae0);
    // It is seen below what hangs on the board.
    constexpr float kLane = 100 * kWide / 42;
    // The lane is drawn 42 wide in a frame of 100. A frame of 100 * 100 / 42, about 238, stretches
    // those 42 to the full 100 of the page. It starts at 10, above the end of the sky strip at 12,
    // and the strip has the colour of the lane's own upper sky, so no seam is seen.
    brush.within({0, 10, kLane, kLane}, [&] { lane(brush); });
    // The posts of the town's notice board.
    for (const float x : {0.0f, 95.0f}) {
        // The post is 5 wide, so 2.5 is its middle. The shadow comes first, and the post stands on
        // it.
        brush.ellipse({x + 2.5f, 156}, 7, 1.6f).fillOut(0, 0, 0.8f, 0);
        brush.box({x, 0, 5, 156}, 0.6f).shade(kWood, 0.5f).lay(grain::uprightWood(), 0.5f);
    }
    // Neighbours talk, two by two.
    company(
        brush, {0x2a2a5a, 0.06f, 0xfff0c0, 1},
        {{{13, 150}, 26, 0}, {{26, 151}, 24, 1, Stands, true}, {{75, 151}, 24, 4}, {{87, 150}, 26, 2, Stands, true}});
}

void hideaway(Brush& brush) {
    const Stage stage{{50, 126}, 1.2f};
    brush.box({0, 0, kWide, 110}).fillDown(0x131940, 0x7c5048);
    stars(brush, 130, 44);
    outdoors::range(brush, {-20, 40, 140, 50}, {5, 0x50487c, 0x2a2650});
    Diorama art;
    Fires fires(stage);
    art.block({0, 10, -2}, {140, 190, 2.1f}, {{0xa88c60, 0x705a40, 0x281e1c}});
    // Fifteen firs from -49 to 49, in three rows 14 apart and 44, 50, 56 or 62 high. The rows
    // repeat after 3 trees and the heights after 4, so the same pair returns only after 12. The
    // wood looks uneven, yet is the same each time.
    for (int i = 0; i < 15; ++i) {
        const auto x = 7 * static_cast<float>(i) - 49;
        diorama::firs(art, {{{x, -44 - 14 * static_cast<float>(i % 3), 0}, 44 + 6 * static_cast<float>(i * 5 % 4)}});
    }
    // The two fences run back towards the middle and leave a gap of 20 between them.
    diorama::stakes(art, {-48, -14, 0}, {-10, -26, 0}, 24);
    diorama::stakes(art, {10, -26, 0}, {48, -14, 0}, 24);
    diorama::tent(art, {-27, -6, 0}, 14, kRuby);
    diorama::tent(art, {27, -6, 0}, 14, kMail);
    diorama::campfire(art, {0, 22, 0});
    // The campfire was given only to the model, so its light has to be added here, at the same
    // spot. Move both together.
    fires.add({0, 22, 1}, 9, 100);
    fires.paint(brush, art, 0x5a5888);
    // The last value of the hour changes its sign between the two groups, since the fire burns
    // between them and lights them from opposite sides.
    company(brush, {0x1a1440, 0.12f, 0xffb25a, 1}, {{{13, 148}, 34, kRebel + 4 * kNeighbour}, {{27, 158}, 40, kRebel}});
    company(
        brush, {0x1a1440, 0.12f, 0xffb25a, -1},
        {{{88, 148}, 34, kRebel + kNeighbour, Stands, true}, {{74, 158}, 40, kRebel + 2 * kNeighbour, Cheers, true}});
}

void feast(Brush& brush) {
    const Stage stage{{50, 126}, 1.2f};
    Diorama art;
    Fires fires(stage);
    art.block({0, 40, -2}, {110, 100, 2.1f}, architecture::kOak);
    art.block({0, -6, 0}, {100, 5, 130}, architecture::kLimestone);
    // A fire burns below a great chimney.
    room::wallAround(art, {{0, 1, 0}, 13, 16}, {38, 9, 44}, architecture::kLimestone, architecture::kFoundation);
    // The parts of the chimney stand on one another: 44 of wall, 3 of mantel up to 47, then 84
    // more up to 131, just past the wall's 130. Whoever changes one height must move what is above
    // it.
    art.block({0, 1, 44}, {38, 10, 3}, architecture::kLimestone);
    art.block({0, -1, 47}, {34, 8, 84}, architecture::kLimestone, 0, 0.6f);
    for (const float side : {-1.0f, 1.0f}) {
        room::hanging(art, {side * 30, -2, 66}, {11, 26}, side < 0 ? kSapphire : kWine);
        fires.torch(art, {side * 38, -3, 34});
    }
    fires.add({0, 4, 0}, 15, 90);
    fires.paint(brush, art, 0xb8a8a0);
    struct Guest {
        float x;
        int hero;
    };
    for (const Guest& one : {Guest{13, 11016}, Guest{87, 11001}, Guest{30, 11017}, Guest{70, 11013}}) {
        constexpr float kSize = 41;
        // Turns both the guest and the gleam on him, so that each side faces the middle, where the
        // fire burns.
        const bool isLeft = one.x < 50;
        brush.lit(
            [&] {
                // A frame of 41 around x. The outer guests, at 13 and 87, have frames that go 7.5
                // past the edges of the page.
                brush.within({one.x - kSize / 2, 87, kSize, kSize}, [&] { people::guest(brush, one.hero, isLeft); });
            },
            [&] {
                brush.gleam({isLeft ? 0.7f : -0.7f, -0.24f}, 0xffb25a, 0.8f);
            });
    }
    // The meal.
    Diorama meal;
    // The table needs a model and a stage of its own. The guests are flat and must come between
    // the room and the table, but a model is painted in one go, wholly before them or wholly
    // after.
    const Stage front{{50, 145}, 1.2f};
    Fires candles(front);
    constexpr float kTop = 24;
    meal.block({0, 30, 0}, {110, 26, kTop}, architecture::kOak);
    // The cloth begins 13 below the table's top and ends 0.3 above it, and it lies 1 nearer to us.
    // So it covers the top and hangs down before the front edge.
    meal.block({0, 31, kTop - 13}, {110, 26, 13.3f}, {kWine});
    // A hem at the lower edge of the cloth, a little deeper than the cloth so that it isn't
    // swallowed by it.
    meal.block({0, 31, kTop - 13}, {110, 26.3f, 1.2f}, diorama::kGilt);
    room::fruits(meal, {-22, 30, kTop}, {{0xff9a80, 0xd43a30, 0x5c1014}});
    room::roast(meal, {0, 30, kTop});
    room::fruits(meal, {22, 30, kTop}, {{0xc89aec, 0x6c3c9c, 0x281244}});
    for (const float x : {-12.0f, 11.0f}) room::loaf(meal, {x, 34, kTop}, 24);
    for (const float x : {-33.0f, -11.0f, 11.0f, 33.0f}) {
        meal.round({x, 38, kTop}, 1.3f, {x, 38, kTop + 2}, 0.5f, diorama::kGilt);
        meal.round({x, 38, kTop + 2}, 1, {x, 38, kTop + 5}, 1.9f, diorama::kGilt);
        candles.candle(meal, {x + 2, 22, kTop}, 7);
    }
    candles.paint(brush, meal, 0xb49a9c);
}

void ceremony(Brush& brush) {
    const Stage stage{{50, 136}, 1.2f};
    room::daylight(brush, kWide, 100, {50, 60});
    Diorama art;
    Fires fires(stage);
    art.block({0, 30, -2}, {120, 90, 2.1f}, architecture::kLimestone);
    constexpr int kSteps = 18;
    for (int i = 0; i < kSteps; ++i) {
        const auto step = static_cast<float>(i);
        const float near = -4.4f * step - 6;
        // Each step is a solid block from the floor up: the first is 2.6 high, the last 18 * 2.6 =
        // 46.8. The blocks are 4.6 deep but only 4.4 apart, and this overlap keeps slits from
        // opening between them.
        art.block({0, near, 0}, {110, 4.6f, 2.6f * (step + 1)}, diorama::kMarble);
        // The carpet is 0.2 nearer and 0.3 higher than the marble, and its gilt edges are 0.1 more
        // in both, so each shows on the treads as well as on the fronts.
        art.block({0, near + 0.2f, 0}, {26, 4.6f, 2.6f * (step + 1) + 0.3f}, {kRuby});
        for (const float side : {-12.4f, 12.4f})
            art.block({side, near + 0.3f, 0}, {1, 4.6f, 2.6f * (step + 1) + 0.4f}, diorama::kGilt);
    }
    art.block({0, 14, 0}, {26, 50, 0.3f}, {kRuby});
    for (const float side : {-1.0f, 1.0f}) {
        for (const float near : {-38.0f, -64.0f}) {
            const Place foot{side * 29, near, 0};
            // near is negative, so the pillars grow towards the back: 36.8 at -38 and 52.4 at -64.
            // The 0.6 is close to the slope of the stairs, 2.6 / 4.4, which keeps the bowls about
            // equally high above the steps beside them.
            const float high = 14 - 0.6f * near;
            art.block(foot, {8, 8, high}, diorama::kMarble);
            art.round(foot + Place{0, 0, high}, 1.6f, foot + Place{0, 0, high + 3}, 4, diorama::kBrass);
            // The flame starts inside the bowl, below its rim at 3.
            fires.add(foot + Place{0, 0, high + 2}, 4, 26);
        }
    }
    // What all of them want.
    const auto up = [](float high) { return Place{0, 14, high}; };
    art.round(up(0), 15, up(3), 15, diorama::kMarble);
    art.round(up(3), 11, up(8), 10, diorama::kMarble);
    fires.shine(up(22), 40, 0xe0a850);
    fires.paint(brush, art, 0xd8d0d8);
    constexpr Hour kHour{0x2a2a5a, 0.06f, 0xfff0c0, 1};
    // Glow, cup and figures are flat and follow the paint of the stairs, which would otherwise
    // cover them.
    light::glow(brush, {50, 132}, 30, 0xffe08a, 0.7f);
    stand(brush, {50, 145}, 42, [&] { carving::trophy(brush); });
    company(brush, kHour, {{{20, 157}, 33, kGuard, Banner}});
    // The same hour, with only the side of the light turned for the figure on the right.
    company(brush, {kHour.shade, kHour.depth, kHour.light, -1}, {{{81, 157}, 33, kArcher, Banner, true}});
}

void hallWall(Brush& brush) {
    const Stage stage{{50, 140}, 1.15f};
    room::daylight(brush, kWide, 134, {70, 96});
    Diorama art;
    Fires fires(stage);
    hall(art, 44);
    constexpr float kTop = 11;
    art.block({0, 26, 0}, {110, 30, kTop}, architecture::kOak);
    // The cloth lies from 20 to 32, along the middle of the table. Candles at 18, and scroll and
    // book at 33 and 34, have their places beside it.
    art.block({0, 26, 0}, {110, 12, kTop + 0.3f}, {kWine});
    for (const float x : {-38.0f, -12.0f, 12.0f, 38.0f}) fires.candle(art, {x, 18, kTop}, 8);
    for (const float x : {-16.0f, 16.0f}) fires.torch(art, {x, 6, 50});
    room::scroll(art, {-25, 33, kTop}, -8);
    room::book(art, {25, 34, kTop}, 10, kSapphire);
    fires.shine({0, 30, 10}, 70, 0x80583c);
    fires.paint(brush, art, 0xd8ccc0);
}

namespace {

/// Somebody sits on it in the light of a fire.
void stump(Brush& brush, Point foot, Point fire) {
    Diorama art;
    art.lookDown(kGlance);
    art.round({0, 0, 0}, 6, {0, 0, 9.6f}, 5, diorama::kTimber);
    // The cut face is 0.2 narrower than the upper end of the trunk, so a rim of bark stays around
    // it.
    art.round({0, 0, 9.6f}, 4.8f, {0, 0, 10}, 4.8f, architecture::kOak);
    brush.ellipse(foot, 8, 2.4f).fillOut(0, 0, 0.7f, 0);
    // The model stands with its origin on foot. The fire is a point of the page, not of the model,
    // so one fire lights several stumps, each from its own side.
    room::show(brush, art, {foot, 1}, {0xd8ccc4, {{fire, 40, 0x805030}}});
}

}  // namespace

void camp(Brush& brush) {
    const outdoors::Air air{0x4a8cdc, 0xfff0d4, {30, 60}, 0xfff6d8};
    brush.box({0, 0, kWide, 124}).fillDown(air.top, air.horizon);
    outdoors::veil(brush, {0, 40, kWide, 70}, air, 5);
    outdoors::range(brush, {-20, 72, 140, 36}, {29, 0xa4b0dc, 0xd8dcec});
    outdoors::wood(brush, {-10, 98, 120, 10}, {4, 0x8cac58, 0x2c5434, 0xb8c4c4, 26, 26, true});
    outdoors::soil(brush, {0, 104, kWide, kFoot - 104},
                   {0xa8c068, 0x5c8438, [](float x) { return 108 + std::sin(x / 17); }, 50});
    const Stage stage{{50, 122}, 1};
    Diorama art;
    art.lookDown(kGlance);
    diorama::pavilion(art, {-33, 0, 0}, 15, kRuby);
    diorama::pavilion(art, {34, -4, 0}, 15, kSapphire);
    diorama::pavilion(art, {6, -40, 0}, 11, kEmerald);
    room::show(brush, art, stage, {0xe4dcd8, {{{50, 134}, 40, 0x805030}}});
    // No flame is painted here, only the light that a fire at this point throws on the grass.
    constexpr Point kFire{50, 141};
    brush.ellipse(kFire + Point{0, 4}, 52, 12).fillOut(0xffe0a0, 0xffe0a0, 0.4f, 0);
}

void fireside(Brush& brush) {
    // Counted in the frame of this scene, which is only 63 high. It isn't the point that camp
    // uses.
    constexpr Point kFire{50, 51};
    glow(brush, kFire - Point{0, 18}, 27, 0xffc080, 0.4f);
    for (const float x : {20.0f, 80.0f}) stump(brush, {x, 58}, kFire);
    // The feet at 60 are nearer to us than the stumps at 58, which are painted before, so the
    // neighbours cover the wood they sit on.
    company(brush, {0x2a2a5a, 0.06f, 0xffd8a0, 1}, {{{21, 60}, 53, 6, Rests}});
    company(brush, {0x2a2a5a, 0.06f, 0xffd8a0, -1}, {{{79, 60}, 53, 1, Rests, true}});
    light::fire(brush, kFire + Point{0, 1}, 17, 32);
    for (const Point spark : {Point{-5, -28}, {4, -33}, {-1, -38}, {7, -25}, {2, -42}})
        brush.circle(kFire + spark, 0.45f).fill(0xffc060, 0.9f);
    // Stones and logs come after the flames and therefore lie in front of them.
    Diorama hearth;
    hearth.lookDown(kGlance);
    diorama::ring(13, [&](int i, float turn) {
        // Sizes of 1.7, 2 and 2.3 take turns, so the ring doesn't look too even.
        const float size = 1.7f + 0.3f * static_cast<float>(i % 3);
        hearth.ball(diorama::around(turn, 10.4f, 0), {size, size, 0.8f * size}, diorama::kCrag);
    });
    // Each log begins on one side and leans across the middle to the other. Their upper ends lie
    // at 3 and 5, so one passes before the other.
    for (const float side : {-1.0f, 1.0f})
        hearth.round({side * 7, 2, 0.6f}, 1.3f, {-side * 5, 4 + side, 4}, 1.2f, diorama::kTimber);
    room::show(brush, hearth, {kFire + Point{0, 1}, 1}, {0xd0c4bc, {{kFire - Point{0, 4}, 26, 0xff9c4a}}});
}

void road(Brush& brush) {
    const outdoors::Air air{0x4a70c8, 0xffe0b4, {74, 74}, 0xfff2c8};
    brush.box({0, 0, kWide, 110}).fillDown(air.top, air.horizon);
    glow(brush, air.sun, 50, 0xfff2c8, 0.8f);
    outdoors::veil(brush, {0, 0, kWide, 92}, air, 2);
    outdoors::clouds(brush, {0, 30, kWide, 36}, air, 11, 34);
    outdoors::range(brush, {-20, 74, 140, 20}, {12, 0xa4a4d0, 0xd8bcc0});
    outdoors::soil(brush, {0, 84, kWide, kFoot - 84},
                   {0xa8b860, 0x4c7034, [](float x) { return 93 - 3 * std::sin(x / 22); }, 140});
    outdoors::wood(brush, {-6, 92, 112, 8}, {6, 0x8cac58, 0x2c5434, 0xb8b4b4, 14, 22});
    // The way winds down from the gate.
    brush.soft(0.8f, [&] {
        // The outline goes down one bank and comes back up the other. It is 4 wide at the gate and
        // 58 at 170, which is below the foot of the page, so its lower end is never seen.
        brush
            .curve({{73, 110},
                    {66, 116},
                    {78, 123},
                    {62, 134},
                    {40, 150},
                    {26, 170},
                    {84, 170},
                    {80, 150},
                    {88, 134},
                    {90, 122},
                    {78, 116},
                    {77, 110}})
            .fillDown(0xe0c890, 0xa88450, 0.85f);
    });
    // Follows the way, since its foot at 113 has to cover the way's upper end at 110.
    panorama::citadel(brush, {74, 113}, 44, ownCloth(brush), ownCloth(brush));
    const Hour morning{0x2a2a5a, 0.06f, 0xfff0c0, 1};
    // The lower somebody stands on the page, the nearer and larger he is: 25 at 135, 28 at 138, 32
    // at 142. The rider, nearest of all, comes last.
    company(brush, morning, {{{88, 135}, 25, kArcher}, {{77, 138}, 28, kAxeman}, {{64, 142}, 32, kGuard, Banner}});
    company(brush, morning, {{{30, 143}, 50, kRider}});
}

void gatehouse(Brush& brush) {
    const Stage stage{{52, 128}, 1.2f};
    const outdoors::Air air{0x3f7cc8, 0xf8e6c0, {10, 40}, 0xfff0c8};
    brush.box({0, 0, kWide, kFoot}).fillDown(air.top, air.horizon);
    outdoors::veil(brush, {0, 0, kWide, 100}, air, 4);
    outdoors::clouds(brush, {0, 20, kWide, 50}, air, 7, 44);
    Diorama art;
    art.block({0, 10, -2}, {140, 140, 2.1f}, kPavement);
    // The lord's house looks over the wall.
    const auto tower = [&](Place foot, float thick, float height) {
        const Place top = foot + Place{0, 0, height};
        art.round(foot, thick, top, 0.94f * thick, architecture::kLimestone);
        art.round(top, 1.15f * thick, top + Place{0, 0, 3}, 1.15f * thick, architecture::kTrim);
        // The roof starts wider than the ledge, so its eaves stand out. For the middle tower the
        // parts add up to 84 + 3 + 19.6 = 106.6.
        art.round(top + Place{0, 0, 3}, 1.4f * thick, top + Place{0, 0, 3 + 2.8f * thick}, 0.1f, architecture::kAzure);
        // Windows are placed by the tower's own size. At 0.93 of the radius they are partly sunk
        // in the wall and partly before it.
        for (const float up : {0.62f, 0.84f})
            art.block(foot + Place{0.1f * thick, 0.93f * thick, up * height}, {2, 1, 5}, diorama::kHollow);
    };
    tower({-17, -50, 0}, 7, 70);
    tower({3, -50, 0}, 7, 84);
    tower({19, -50, 0}, 6, 62);
    art.block({0, -52, 0}, {40, 12, 58}, architecture::kLimestone);
    architecture::Plot(art).stall(diorama::turned({1, -22, 0}, -42), kRuby, kAmber);
    // Wall and bars both take their shape from this opening, so a new width or height changes them
    // together.
    const Opening way{{0, 0, 0}, 13, 22};
    room::wallAround(art, way, {74, 12, 50}, architecture::kLimestone, architecture::kTrim);
    art.block({0, 0.6f, 50}, {74, 13, 1.6f}, architecture::kTrim);
    // Nine merlons, 3.6 wide with gaps of 2.4. They stand on the coping, at 50 + 1.6 = 51.6.
    for (float x = -24; x <= 24; x += 6) art.block({x, 5, 51.6f}, {3.6f, 2.4f, 4}, architecture::kLimestone);
    for (const float x : {-10.0f, -5.0f, 0.0f, 5.0f, 10.0f}) {
        // The arch is asked for its height at each bar, so the bars follow its curve. Each hangs
        // down 9, and its point 2 more.
        art.round({x, 1, way.topAt(x) - 9}, 0.6f, {x, 1, way.topAt(x)}, 0.6f, kBars);
        art.round({x, 1, way.topAt(x) - 11}, 0.05f, {x, 1, way.topAt(x) - 9}, 0.7f, kBars);
    }
    art.block({0, 1, 29}, {22, 1, 1.2f}, kBars);
    for (const float side : {-1.0f, 1.0f}) {
        const Place foot{side * 30, 2, 0};
        art.round(foot, 13, foot + Place{0, 0, 5}, 12.4f, architecture::kFoundation);
        diorama::bastion(art, foot, 11.6f, 62, architecture::kLimestone);
        // 1 before the bastion's radius of 11.6, or the cloth would sink into the stone.
        room::hanging(art, foot + Place{0, 12.6f, 44}, {10, 17}, kSapphire);
        diorama::banner(art, foot + Place{0, 0, 62}, 20, kSapphire);
    }
    room::show(brush, art, stage, {0xb8b8d8, {{{4, 70}, 150, 0x6c5030}}});
    brush.within({-12, 84, 72, 72}, [&] { people::sentry(brush, true); });
}

void lane(Brush& brush) {
    // street stretches this frame over the page and doorstep takes it at its own size. Both count
    // on its width of 42.
    constexpr Rect seen{0, 0, 42, 82};
    constexpr float middle = 21;
    constexpr float horizon = 50;
    // Cuts everything off at the frame. The ground relies on it: its boxes begin at the horizon
    // and are as high as the whole frame, so they would reach down to 132 instead of 82.
    brush.box(seen).inside([&] {
        brush.box(seen).fillAlong({0, seen.y}, 0x5c9ae0, {0, horizon}, 0xffeccc);
        glow(brush, {middle, horizon}, 24, 0xfff0c0, 0.9f);
        stand(brush, {middle + 2, horizon + 1}, 17, [&] { building::castle(brush, ownCloth(brush)); });
        brush.box({seen.x, horizon, seen.width, seen.height}).fillDown(0xe4d0b0, 0xa89080);
        relief::slabs(brush, {seen.x, horizon, seen.width, seen.height}, {middle, horizon - 4}, 17);
        brush.box({seen.x, horizon, seen.width, seen.height}).fillDown(0xffe8c8, 0xb09888, 0.3f);
        // How far from the middle, how far below the horizon, and how large. The far pair comes
        // first, so that nearer houses cover it. The last pair has its feet at -2 and 44, outside
        // the frame, which cuts it off. Only the first entry names the type; the others take it
        // over.
        for (const auto& [aside, down, size] :
             {std::array{8.0f, 2.0f, 14.0f}, {14.0f, 6.0f, 23.0f}, {23.0f, 13.0f, 38.0f}}) {
            for (const float side : {-1.0f, 1.0f}) {
                const Point foot{middle + side * aside, horizon + down};
                stand(brush, foot, size,
                      [&, size = size] { building::cottageFromBelow(brush, static_cast<int>(size), side > 0); });
            }
        }
    });
}

void doorstep(Brush& brush) {
    const Stage stage{{50, 140}, 1.45f};
    // Moved by 29, the lane has its middle at 50, behind the door. The opening is 26 wide, which
    // makes 37.7 at a scale of 1.45, so the lane's 42 fill it.
    brush.within({29, 66, 100, 100}, [&] { lane(brush); });
    Diorama art;
    Fires fires(stage);
    const Opening way{{0, 0, 0}, 13, 33};
    room::wallAround(art, way, {90, 7, 112}, architecture::kLimestone, architecture::kTrim);
    art.block({0, 30, -2}, {90, 60, 2.1f}, architecture::kOak);
    // A round rug lies on the floor.
    art.round({0, 13.4f, 0}, 13, {0, 13.4f, 0.4f}, 13, diorama::kGilt);
    // Each round starts at the height where the last one ended and is smaller, so a border of the
    // lower one stays in sight.
    art.round({0, 13.4f, 0.4f}, 12, {0, 13.4f, 0.8f}, 12, {kWine});
    art.round({0, 13.4f, 0.8f}, 8, {0, 13.4f, 1}, 8, {kRuby});
    // Its leaf stands open.
    art.board({-14, 5, 22}, {-27, 13, 22}, {0, 0, 22}, 1.4f, architecture::kOak);
    // These follow the line of the leaf, but 0.9 nearer, so that they lie on its front.
    for (const float up : {8.0f, 36.0f}) art.board({-14, 5.9f, up}, {-26, 13.3f, up}, {0, 0, 1}, 1.4f, kBars);
    fires.torch(art, {23, 3.6f, 30});
    fires.paint(brush, art, 0xc8bcb4);
}

void mapRoom(Brush& brush) {
    const Stage stage{{50, 134}, 1.2f};
    room::daylight(brush, kWide, 122, {70, 96});
    Diorama art;
    Fires fires(stage);
    hall(art, 40);
    constexpr float kTop = 9;
    art.block({0, 34, 0}, {104, 44, kTop}, architecture::kOak);
    // Little towers and woods stand on the map.
    const auto on = [](float x, float near) { return Place{x, 34 + near, kTop + 0.4f}; };
    // As high as the places that on returns, so things neither float above the map nor sink into
    // it.
    art.block({0, 34, 0}, {100, 40, kTop + 0.4f}, {{0xffecc0, 0xdcbc80, 0x6a4a2c}});
    // A hundred flat discs, 1 apart and 1.2 in radius, overlap into one river. The sine keeps it
    // within 4 of the map's middle, far from the edges at 20.
    for (int i = -50; i < 50; ++i) {
        const auto x = static_cast<float>(i);
        art.round(on(x, 4 * std::sin(x / 9)), 1.2f, on(x, 4 * std::sin(x / 9)) + Place{0, 0, 0.2f}, 1.2f,
                  diorama::kRiver);
    }
    for (const auto& [foot, size] :
         diorama::Sizes{{on(-24, -11), 7}, {on(-18, -13), 9}, {on(-13, -10), 6}, {on(15, 12), 7}})
        art.round(foot, 0.5f * size, foot + Place{0, 0, size}, 0.1f, diorama::kCrag);
    diorama::firs(art, {{on(-4, -12), 6}, {on(0, -10), 5}, {on(3, -13), 6}, {on(-27, 10), 6}, {on(-23, 12), 5}});
    const auto fort = [&](Place foot, const Ink& house) {
        for (const float x : {-2.6f, 2.6f}) {
            art.round(foot + Place{x, 0, 0}, 1.5f, foot + Place{x, 0, 6}, 1.4f, diorama::kWall);
            art.round(foot + Place{x, 0, 6}, 2, foot + Place{x, 0, 9}, 0.1f, {house});
        }
        // 5 wide between towers at 2.6 on each side, so both ends of the wall are hidden inside
        // the towers.
        art.block(foot, {5, 2, 4}, diorama::kWall);
        diorama::banner(art, foot, 12, house);
    };
    // The forts lie on opposite banks. At -12 the river runs at about -3.9 and this fort stands at
    // 9; at 18 it runs at about 3.6 and the other stands at -9.
    fort(on(-12, 9), kSapphire);
    fort(on(18, -9), kRuby);
    diorama::banner(art, on(4, 10), 9, kSapphire);
    diorama::banner(art, on(27, 6), 9, kRuby);
    for (const float x : {-35.0f, 35.0f}) fires.candle(art, {x, 18, kTop}, 8);
    for (const float x : {-16.0f, 16.0f}) fires.torch(art, {x, 6, 40});
    fires.shine({0, 34, 10}, 70, 0x80583c);
    fires.paint(brush, art, 0xd8ccc0);
}

}  // namespace behind
