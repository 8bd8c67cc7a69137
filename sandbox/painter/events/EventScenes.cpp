/*
 * Paints outdoor scenes, from a snowy night to a town gate in the morning, each by one function
 * that works from back to front: sky, mountains, ground, then things and people. The order of
 * calls is what makes the depth, as a later ground hides the feet of what was painted before it.
 * Scenes are 100 units high with their subject around x 72, and some build on others or on the
 * shared helpers for wagons, reflections, a boat and an island. The last function places such a
 * scene on a page measured in pixels.
 */
#include "sandbox/painter/events/EventScenes.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <tuple>
#include <utility>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Ship.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventParts.h"
#include "sandbox/painter/events/Monument.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Horse.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace event {

namespace {

/// Before its cart, to the left.
void cartHorse(Brush& brush, const Ink& collar) {
    brush.keepPlain();
    sculpture::Sculpture horse;
    sculpture::horse(horse, sculpture::Place().at({}, {.aside = 60}),
                     {.gait = sculpture::Horse::Gait::Walks, .cloth = &collar, .isBeforeCart = true});
    brush.mirrored(50, [&] { horse.paint(brush, {46, 95}, 0.45f); });
}

/// Drawn by a horse, to the left.
void wagon(Brush& brush, Point foot, float size, const Ink& cloth) {
    // Horse, cart and shaft are measured from the foot of the cart in shares of size, so they stay
    // joined at any scale. With foot (94, 94) and size 60 the cart fills x 64 to 124, the horse
    // stands at x 45.4, and the shaft runs from (54.4, 77.2) to (35.2, 70). The shaft comes last
    // because it lies over both.
    brush.ellipse(foot - Point{0.2f * size, 0.02f * size}, 0.84f * size, 0.06f * size).fill(0x3a1c0c, 0.35f);
    stand(brush, foot - Point{0.81f * size, 0}, 0.82f * size, [&] { cartHorse(brush, cloth); });
    brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { engine::wagon(brush, cloth); });
    // Its shaft ends at the collar.
    brush.path({foot + Point{-0.66f, -0.28f} * size, foot + Point{-0.98f, -0.4f} * size})
        .line(kWood.dark, 0.036f * size)
        .line(kWood.middle, 0.022f * size);
}

}  // namespace

void snowyNight(Brush& brush) {
    sky(brush, 0x14244a, 0x8fb2d8, {26, 20}, 0xdff0ff);
    brush.circle({26, 20}, 7).fill(0xf6fbff);
    stars(brush, 70, 45);
    mountains(brush, 3, 74, 50, 0xd5e4f4, 0x6d8db5);
    ground(brush, 72, 1.5f, 0xd4e4f6, 0x7c9cc6);
    outdoors::wood(
        brush, {kLeft, 72, kRight - kLeft, 5},
        {.seed = 5, .light = 0xc4d8ea, .dark = 0x1c3a5c, .haze = 0x8fb2d8, .high = 24, .count = 90, .areFirs = true});
    // Begins just below the strip of the wood, so that the trees stand behind the nearer snow.
    ground(brush, 78, 1.5f, 0xc8dcf2, 0x3c5a8c);
}

void invaders(Brush& brush) {
    sky(brush, 0x2a1030, 0xff8a3a, {40, 56}, 0xffd07a);
    brush.circle({40, 54}, 15).fillOut(0xfff4c4, 0xffc860);
    for (const Point cloud : {Point{20, 22}, Point{96, 16}, Point{150, 30}, Point{70, 36}, Point{220, 20}})
        brush.ellipse(cloud, 38, 3).fillOut(0x6a1f2c, 0x6a1f2c, 0.7f, 0);
    mountains(brush, 6, 74, 20, 0xa0443a, 0x5a2030);
    Dice dice(9);
    // The furthest row are mere shadows, with feet between 81 and 87 that the ground at 82 then
    // covers. The second share is drawn only if the first one was no banner: with even dice a
    // quarter carry banners, and axes and spears get three eighths each.
    for (const float x : steps(kLeft, kRight, 6.4f))
        shadowOf(brush, {x + dice.between(-2, 2), 84 + 3 * std::sin(x * 0.05f)}, dice.between(13, 17),
                 dice.share() < 0.25f  ? Tool::Banner
                 : dice.share() < 0.5f ? Tool::Axe
                                       : Tool::Spear,
                 0xff9a4a, kWine);
    ground(brush, 82, 3, 0x3a1418, 0x12060a);
    std::vector<Figure> rebels;
    // The number of rebels so far picks one of five neighbouring looks, so the same look returns
    // only after four others. Their feet lie between 93 and 97, in front of the shadows and behind
    // the three large ones that follow.
    for (const float x : steps(-4, 170, 15))
        rebels.push_back({{x + dice.between(-3, 3), 93 + dice.between(0, 4)},
                          dice.between(26, 30),
                          kRebel + kNeighbour * static_cast<int>(rebels.size() % 5),
                          dice.share() < 0.4f ? Strikes : Stands});
    company(brush, {0x2a0818, 0.5f, 0xff9a4a, -1}, rebels);
    ground(brush, 98, 1, 0x7a3428, 0x341418);
    glow(brush, {kMiddle, 50}, 46, 0xffb25a, 0.35f);
    company(brush, {0x3a0c1c, 0.25f, 0xffc070, -1},
            {{{12, 97}, 38, kRebel, Torch},
             {{124, 97}, 38, kRebel + 2 * kNeighbour, Stands, true},
             {{36, 100}, 46, kRebel + kNeighbour, Strikes}});
    drift(brush, 60, 0xffb25a, 0.6f);
}

void horde(Brush& brush) {
    // Whatever changes in the scene of the invaders changes here too; the large warrior is added
    // on top of all of it.
    invaders(brush);
    company(brush, {0x3a0c1c, 0.25f, 0xffc070, -1}, {{{122, 99}, 66, 210'124'000, Stands, true}});
}

namespace {

/// What stands at the water's edge, as the waves show it once more.
void reflected(Brush& brush, Point edge, const std::function<void()>& paint) {
    // Half a turn around the edge and a mirroring at its x together turn the picture upside down
    // without swapping left and right: (x, y) lands on (x, 2 * edge.y - y). With the edge at 84, a
    // castle's foot at 80 shows at 88. The box keeps the copy below the edge. As paint runs here
    // and once more for the thing itself, it must paint the same both times, and the copy has to
    // come first.
    brush.faint(0.34f, [&] {
        brush.box({kLeft, edge.y, kRight - kLeft, kPageFoot - edge.y}).inside([&] {
            brush.turned(edge, 180, [&] { brush.mirrored(edge.x, paint); });
        });
    });
}

}  // namespace

void harbour(Brush& brush) {
    sky(brush, 0x3f8ae0, 0xe4f4ff, {30, 44}, 0xffffff);
    sun(brush, {30, 44}, 8);
    mountains(brush, 37, 64, 12, 0xb8a0b0, 0x8a90a8);
    outdoors::water(brush, {kLeft, 62, kRight - kLeft, 60}, {0x3f8ae0, 0xe4f4ff, {30, 44}, 0xffffff}, 0x1c5a80);
    // The far ship comes first, so that the near one may cover it. The mirror line lies 0.09 of
    // the size above the foot, which is 86.7 for the near ship with its foot at 93.
    for (const auto& [foot, size] : {std::pair{Point{130, 72}, 24.0f}, {Point{66, 93}, 70.0f}}) {
        const auto ship = [&, foot = foot, size = size] { stand(brush, foot, size, [&] { carving::ship(brush); }); };
        reflected(brush, foot - Point{0, 0.09f * size}, ship);
        ship();
        brush.stir(Stir::Kind::Drift, {foot.x - 0.8f * size, foot.y - 1.1f * size, 1.6f * size, 1.5f * size}, foot);
    }
    // The quay.
    constexpr float kQuay = 108;
    // Painted after the ships, because the box in which the near one drifts reaches down to 121,
    // beyond the edge of the quay at 108.
    floor(brush, kQuay, 0xd8a468, 0x3a2638, Laid::Boards);
    brush.box({kLeft, kQuay, kRight - kLeft, 3}).shade(kWood, 0.6f);
    brush.rest({kLeft, kQuay - 4, kRight - kLeft, kPageFoot - kQuay});
    for (const float x : {2.0f, 144.0f}) {
        brush.box({x - 4, kQuay - 9, 8, 16}, 2).shade(kWood, 0.8f);
        brush.box({x - 5, kQuay - 10, 10, 3}, 1).shade(kIron, 0.6f);
    }
}

void fallingStars(Brush& brush) {
    sky(brush, 0x0d1038, 0x8a4ab8, {84, 66}, 0xffc8f0);
    brush.turned({60, 40}, -24, [&] { brush.ellipse({60, 40}, 190, 14).fillOut(0xe0d0ff, 0x9a7ae0, 0.45f, 0); });
    stars(brush, 220, 80);
    mountains(brush, 12, 86, 22, 0x4a3a86, 0x2a2058);
    struct Falling {
        Point at;
        float size;
    };
    for (const auto& [at, size] :
         {Falling{{16, 62}, 17}, {{30, 36}, 22}, {{117, 44}, 20}, {{132, 78}, 13}, {{6, 24}, 11}, {{104, 14}, 12}}) {
        // A star falls to the lower left, so its tail points to the upper right and narrows to
        // this point. For the star at (16, 62) of size 17 it ends at (43.2, 26.3). The tail is
        // painted before its glow and the star, which hide its broad end.
        const Point tail = at + Point{size * 1.6f, -size * 2.1f};
        brush.polygon({at + Point{-size * 0.3f, -size * 0.16f}, tail, at + Point{size * 0.3f, size * 0.16f}})
            .fillAlong(at, 0xffeaa3, tail, 0xffb0f0, 0.75f, 0);
        glow(brush, at, size * 1.3f, 0xffd76a, 0.8f);
        stand(brush, at + Point{0, size / 2}, size, [&] { carving::star(brush); });
    }
    ground(brush, 90, 3, 0x3a2c66, 0x100c26);
    glow(brush, {kMiddle, 56}, 40, 0xfff0c8, 0.6f);
    constexpr float kHigh = 72;
    constexpr float kCrest = 89;
    brush.lit(
        [&] {
            brush.within({kMiddle - 4 - kHigh / 2, -3, kHigh, kHigh},
                         [&] { people::hero(brush, 11001, people::Spirit::Triumphant); });
        },
        [&] {
            brush.gleam({-0.8f, -0.6f}, 0xffe9a8, 0.8f);
        });
    // He stands behind a hill's crest.
    ground(brush, kCrest, 3, 0x8a68b8, 0x241a50);
}

void caravan(Brush& brush) {
    sky(brush, 0x2f6cc4, 0xfff0dc, {34, 40}, 0xfffdf6);
    sun(brush, {34, 36}, 8);
    mountains(brush, 14, 66, 14, 0xe0a07a, 0xc08468);
    ground(brush, 62, 4, 0xf0c07a, 0xc98a4a);
    ground(brush, 74, 4, 0xdc9c52, 0x96602c);
    // From the last wagon to the first: each is larger and stands lower than the one before, so it
    // covers what it overlaps.
    wagon(brush, {236, 78}, 24, kCloth);
    wagon(brush, {196, 83}, 34, kEmerald);
    wagon(brush, {94, 94}, 60, kRuby);
    ground(brush, 96, 1.5f, 0xe0a45c, 0x8a5430);
    company(brush, {0x5a2c1a, 0.05f, 0xfff0c0}, {{{16, 99}, 40, 2}});
}

void newLand(Brush& brush) {
    // Within this function the name hides the function that paints a sun, hence the plain circle
    // below.
    const Point sun{56, 24};
    sky(brush, 0x2c4ea8, 0xffc898, sun, 0xffe0b0);
    clouds(brush, 5, 0xffe6cc, 0xc8a8d0);
    brush.circle(sun, 5).fill(0xfffbe6);
    mountains(brush, 14, 40, 16, 0xc0a4c8, 0x8a84b8);
    mountains(brush, 21, 44, 9, 0x94a4a0, 0x64887c);
    ground(brush, 41, 2, 0xd8d08a, 0x7a9a52);
    for (const float x : scattered(8, 4, 9)) stand(brush, {x, 46 + 1.5f * std::sin(x)}, 6, [&] { plant::pine(brush); });
    ground(brush, 50, 2, 0x98b45a, 0x3c5c30);
    // The road as an outline: six points down its right side, then four back up its left. It is 6
    // units wide at y 48, 14 at 53 and 130 at 70, which makes it come towards us. The last ground,
    // from 68 on, covers its straight end.
    brush.curve({{56, 43}, {60, 45}, {50, 48}, {66, 53}, {120, 58}, {150, 70}, {20, 70}, {30, 60}, {52, 53}, {44, 48}})
        .fill(0xf0d29a, 0.85f);
    stand(brush, {105, 56}, 26, [&] { plant::tree(brush); });
    stand(brush, {38, 54}, 20, [&] { plant::tree(brush); });
    glow(brush, sun, 40, 0xfff0c8, 0.3f);
    wagon(brush, {87, 62}, 35, kRuby);
    company(brush, {0x3a2c5a, 0.1f, 0xffe0a8, -1}, {{{50.5f, 65}, 22, 4, Stands, true}, {{41, 64.6f}, 22, 1}});
    ground(brush, 68, 1, 0x86a850, 0x3c6434);
}

void fountain(Brush& brush) {
    sky(brush, 0x3a78e0, 0xfff0d8, {kMiddle, 40}, 0xfffdf4);
    outdoors::wood(
        brush, {kLeft, 56, kRight - kLeft, 8},
        {.seed = 9, .light = 0x7ab070, .dark = 0x2c5a48, .haze = 0xa8c8d0, .high = 16, .count = 90, .areFirs = false});
    ground(brush, 60, 2, 0xa6cf74, 0x5a8a44);
    // The town stands around its plaza.
    for (const auto& [x, size] : {std::pair{-6.0f, 46.0f}, {150.0f, 48.0f}, {24.0f, 38.0f}, {121.0f, 39.0f}})
        stand(brush, {x, 72}, size, [&] { building::cottageFromBelow(brush, static_cast<int>(size), x > kMiddle); });
    constexpr float kEye = 20;
    constexpr float kFar = 150;
    brush.seenFrom({{kMiddle, kEye}, kFar}, [&] { stand(brush, {kMiddle, 88}, 88, [&] { building::plaza(brush); }); });
    glow(brush, {kMiddle, 62}, 40, 0xc8fff4, 0.4f);
    Dice dice(17);
    for (int i = 0; i < 18; ++i) {
        const Point at{kMiddle + dice.between(-30, 30), dice.between(20, 78)};
        glow(brush, at, 3, 0xfff6c8, 0.8f);
        brush.circle(at, 0.6f).fill(0xffffff);
    }
}

void peak(Brush& brush) {
    sky(brush, 0x3a70e0, 0xffdce4, {24, 46}, 0xfffaf4);
    mountains(brush, 15, 84, 30, 0xb89ac0, 0xe0b0a0);
    glow(brush, {kMiddle, 30}, 54, 0xfff2c0, 0.7f);
    mountainFortress(brush, {kMiddle, 65}, 48);
    ground(brush, 102, 3, 0xffffff, 0x93a6d8);
    for (const auto& [x, y, size] : {std::tuple{-20.0f, 84.0f, 40.0f},
                                     {26.0f, 92.0f, 34.0f},
                                     {120.0f, 88.0f, 36.0f},
                                     {170.0f, 82.0f, 44.0f},
                                     {236.0f, 90.0f, 46.0f},
                                     {76.0f, 101.0f, 40.0f},
                                     {300.0f, 88.0f, 40.0f}}) {
        // Three overlapping puffs make one cloud, the outer two 3.6 units lower whatever its size.
        // The cloud at x 120 of size 36 has its puffs at 98.4, 120 and 141.6 and spans about 76 to
        // 164. Their rims fade to nothing, so they melt into each other.
        for (const float by : {-0.6f, 0.0f, 0.6f})
            brush.ellipse({x + by * size, y + std::abs(by) * 6}, size * 0.62f, size * 0.26f)
                .fillOut(0xffffff, 0xffe6d0, 0.95f, 0);
    }
}

namespace {

/// It hides the feet of those who sit in it.
void boat(Brush& brush, Point water) {
    sculpture::Sculpture things;
    const sculpture::Place place = sculpture::Place().at({}, {.nod = 8});
    sculpture::Body& planks = things.add(place, matter::leather(matter::kWood));
    planks.dye = matter::boards(3);
    const sculpture::Chisel hull(planks);
    hull.ball({0, 12, 0}, {36, 15, 10}).ball({33, 13, 0}, {5, 6, 3}).ball({-33, 13, 0}, {5, 6, 3});
    hull.keep(0.6f).slab({0, 5, 0}, {46, 5.5f, 14}, 0.5f);
    things.paint(brush, water, 1);
}

/// Rocks with a level top; their shore bends towards us, and the waves wash it.
void island(Brush& brush, Point shore, float width) {
    const float half = width / 2;
    const float high = 0.17f * width;
    const float near = 0.09f * width;
    // Height of the rocks as a share: 1 in the middle, still about 0.92 halfway out and 0.61 at
    // nine tenths, then a steep fall to 0. Beyond the ends the power of a negative number would
    // not be a number, so these give 0 at once.
    const auto level = [=](float x) {
        const float out = std::abs(x - shore.x) / half;
        return out < 1 ? std::pow(1 - out * out, 0.3f) : 0.0f;
    };
    std::vector<Point> edge;
    // The near half of an ellipse, from left to right. Rounding may carry the last step slightly
    // past 1, and the max keeps the root from a negative number.
    for (const float out : steps(-1, 1, 0.08f))
        edge.push_back(shore + Point{out * half, near * std::sqrt(std::max(1 - out * out, 0.0f))});
    std::vector<Point> rocks = edge;
    // Right corner before left, so that the outline goes on from the shore's right end without
    // crossing itself. The corners lie at twice the height of the rocks, which leaves their tops
    // unclipped.
    rocks.push_back(shore + Point{half, -2 * high});
    rocks.push_back(shore + Point{-half, -2 * high});
    brush.polygon(rocks).inside([&] {
        outdoors::range(brush, {shore.x - half, shore.y - high, width, high + near}, {5, 0x9ab08a, 0x2c3c5a, level});
    });
    brush.soft(0.9f, [&] { brush.bend(edge).line(0xc4d4f4, 1, 0.4f); });
}

}  // namespace

void moonlight(Brush& brush) {
    sky(brush, 0x0d1540, 0x5a78c0, {44, 38}, 0xe6eeff);
    stars(brush, 120, 60);
    brush.circle({44, 38}, 16).fillOut(0xffffff, 0xe6e2c8);
    for (const Point crater : {Point{39, 33}, Point{49, 41}, Point{42, 45}})
        brush.circle(crater, 2.5f).fill(0xc9c6b0, 0.5f);
    mountains(brush, 19, 72, 24, 0x44589a, 0x26356a);
    outdoors::water(brush, {kLeft, 70, kRight - kLeft, kPageFoot - 70}, {0x0d1540, 0x5a78c0, {44, 38}, 0xe6eeff},
                    0x101c48);
    const auto fortress = [&] {
        island(brush, {109, 81}, 62);
        stand(brush, {109, 80}, 46, [&] { building::castle(brush, ownCloth(brush)); });
    };
    reflected(brush, {109, 84}, fortress);
    fortress();
    // Somebody rows home what the day has brought.
    brush.ellipse({42, 97}, 36, 4).fillOut(0xffd08a, 0xffd08a, 0.45f, 0);
    // The boat is painted last, over the feet of the rower and the foot of the chest. As a lambda,
    // the whole group can be painted once for the water and once for itself.
    const auto rower = [&] {
        company(brush, {0x141c48, 0.2f, 0xffd08a, 1}, {{{28, 95}, 30, kArcher, Torch}});
        stand(brush, {50, 96}, 23, [&] { carving::diamondChest(brush); });
        boat(brush, {42, 99});
    };
    reflected(brush, {42, 99}, rower);
    rower();
}

void daybreak(Brush& brush) {
    sky(brush, 0x4f98f0, 0xfff2e0, {20, 44}, 0xfffdf4);
    brush.circle({20, 46}, 13).fill(0xfffdf0);
    mountains(brush, 23, 72, 18, 0xc9b0a8, 0x9aa080);
    ground(brush, 68, 4, 0xb9cf74, 0x7a9a48);
    stand(brush, {92, 92}, 86, [&] { building::highGate(brush); });
    // Covers the lowest part of the gate, whose foot is at 92. The road is painted on this ground
    // and starts at 84, a little above it, so that it seems to come out of the gate.
    ground(brush, 86, 3, 0x8fae54, 0x2f4a1e);
    brush.curve({{84, 84}, {100, 84}, {92, 92}, {70, 104}, {20, 104}, {60, 94}}).fillDown(0xf0d8a0, 0xb08a54);
    for (const float x : {-30.0f, 2.0f, 150.0f, 178.0f, 214.0f}) stand(brush, {x, 99}, 44, [&] { plant::tree(brush); });
    stand(brush, {46, 103}, 32, [&] { people::hiredRider(brush); });
}

void onNearStage(Brush& brush, const Subject& subject) {
    // Puts x 72 of the scene on the middle of the brush: at 6 pixels a unit that is 432 from the
    // scene's left side, so a brush 1000 wide gets the scene at 68, and 68 + 432 = 500.
    brush.within({brush.width() / 2 - kNearScene * kMiddle / 100, 0, kNearScene, kNearScene},
                 [&] { subject.row.sign(brush); });
}

}  // namespace event
