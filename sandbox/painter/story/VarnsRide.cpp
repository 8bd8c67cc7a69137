/*
 * Paints two full pictures of Varn's campaign, fallenSun() and nightWatch(), and the pieces they
 * are made of: the burning tower, the riders, the darkened upper edge. Stones, rubble and a crack
 * can be painted on their own as well. Both pictures are 768 wide and work from back to front:
 * sky, clouds, mountains, snow, tower, figures, and at the end dark veils above and below. Each
 * has one kFire, from which its glow comes and which clouds and mountains take as their light.
 * Within nightWatch(), kHeadOfHost ties the lane, the glow, the shadow and Varn himself together.
 */
#include "sandbox/painter/story/VarnsRide.h"
#include "sandbox/painter/sculpture/Wardrobe.h"
#include "sandbox/painter/story/Host.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Stonework.h"
#include "sandbox/painter/story/DawnSun.h"
#include "sandbox/painter/story/Host.h"
#include "sandbox/painter/story/Ram.h"

using namespace ink;

namespace siege {

namespace {

constexpr int kVarn = 11107;

/// Of a horse that stands.
void shadowBelow(Brush& brush, Point foot, float size) {
    // The blur grows with the figure, so a small rider far away keeps a crisp shadow: 1.2 at size
    // 100, about 4 at size 330.
    brush.soft(0.012f * size, [&] {
        brush.ellipse(foot + Point{0, 2}, size * 0.4f, size * 0.03f).fill(0x080410, 0.7f);
    });
}

/// What fell with it lies in the snow.
void brokenStones(Brush& brush, Point at) {
    constexpr diorama::Matter kStones{{0xf0c8a8, 0x94707c, 0x342444}, diorama::Kind::Stones};
    diorama::Diorama art(0xf8d8c8);
    for (const auto& [foot, size, turn] : {std::tuple{diorama::Place{-27, 6, -1}, 9.0f, 24.0f},
                                           {{-40, 14, -2}, 7.0f, 60.0f},
                                           {{27, 4, -1}, 9.0f, -18.0f},
                                           {{42, 12, -2}, 11.0f, 40.0f},
                                           {{52, -6, -1}, 6.0f, 10.0f},
                                           {{14, 22, -2}, 7.0f, -40.0f}})
        art.block(foot, {1.3f * size, size, 0.9f * size}, kStones, turn, 0.86f);
    // The square has its centre in the point given, so the stones scatter around it and not above
    // it.
    brush.within({at.x - 125, at.y - 125, 250, 250}, [&] { art.paint(brush, {50, 50}); });
}

/// Those who got away, on foot and in a long line.
void escape(Brush& brush) {
    constexpr int kMen = 11;
    constexpr Point kFirst{92, 672};
    constexpr Point kLast{334, 594};
    constexpr int kKinds[] = {backdrop::kGuard, backdrop::kArcher, backdrop::kAxeman};
    std::vector<backdrop::Figure> men;
    // Counts down because the highest number is the farthest man, and the nearer ones must be
    // painted over him.
    for (int i = kMen - 1; i >= 0; --i) {
        const float far = static_cast<float>(i) / (kMen - 1);
        // The feet run along the line from kFirst to kLast, and every second man steps aside by up
        // to 12, less with distance. Number 5 is halfway: (213, 633) moved down by 9 to 642, at a
        // size of 70.
        const Point foot = kFirst + (kLast - kFirst) * far + Point{0, i % 2 == 0 ? 0 : 12 * (1 - 0.5f * far)};
        // Three kinds and five neighbours have no common factor, so a pairing would return only
        // after 15 men, more than there are here.
        men.push_back({foot, 88 - 36 * far, kKinds[i % 3] + i % 5 * people::kNeighbour, people::Pose::Stands, true});
    }
    backdrop::company(brush, {0x2c1c48, 0.3f, 0xffb070, 1}, men);
}

}  // namespace

void towerInFlames(Brush& brush, Point foot, float size) {
    brush.lit([&] { brokenTower(brush, foot, size); },
              [&] {
                  // Wider than the tower and reaching a fifth of its size below the foot, so that
                  // the tint also covers what lies there.
                  const Rect all{foot.x - size, foot.y - size, 2 * size, 1.2f * size};
                  brush.box(all).fillAlong(foot - Point{0.3f * size, 0}, 0x6a2c30, foot + Point{0.3f * size, 0},
                                           0x1c1030, 0.3f, 0.7f);
                  brush.gleam({0.5f, -1.6f}, 0xffb060, 0.8f);
              });
    // Places and sizes are fractions of the tower's size, so the fires stay in place when it is
    // scaled. At size 310 the first burns 130 above the foot and is 46.5 by about 102.
    for (const auto& [at, large] : {std::pair{Point{0.01f, -0.42f}, 0.15f},
                                    {Point{-0.2f, -0.2f}, 0.09f},
                                    {Point{0.2f, -0.22f}, 0.1f},
                                    {Point{0.03f, -0.16f}, 0.05f}})
        light::fire(brush, foot + at * size, large * size, large * size * 2.2f);
}

void ashlar(Brush& brush) {
    diorama::Diorama art(0xf8e0d8);
    art.lookDown(24);
    art.block({0, 0, -16}, {54, 38, 32}, diorama::kMarble, 28, 0.9f);
    // Takes whatever surface the caller gives, unlike the two full pictures, which count in fixed
    // units.
    brush.lit([&] { brush.within(brush.all(), [&] {
                        art.paint(brush, {50, 50});
                    }); },
              [&] { brush.box(brush.all()).fill(0x4a5890, 0.12f); });
}

void rubble(Brush& brush) {
    diorama::Diorama art(0xf8e0d8);
    art.lookDown(24);
    // The tower's round wall lies there in three hollow pieces.
    for (const auto& [foot, way] : {std::pair{diorama::Diorama::Place{-34, 4, 10}, diorama::Diorama::Place{-9, 14, 0}},
                                    {{2, -4, 13}, {5, 17, 1}},
                                    {{30, 6, 9}, {12, 10, -1}}}) {
        constexpr float kThick = 12;
        art.round(foot, kThick, foot + way, kThick, diorama::kMarble);
        // A slightly thinner core of coal starts halfway along the piece and sticks out of its end
        // by 2 percent. That dark end is what makes the marble look hollow; at exactly the same
        // length the two faces would coincide.
        art.round(foot + way * 0.5f, 0.76f * kThick, foot + way * 1.02f, 0.76f * kThick, {kCoal});
    }
    Dice dice(23);
    for (int i = 0; i < 46; ++i) {
        const float x = dice.between(-50, 50);
        // Shapes the heap: stones in the middle may lie up to 13 high, those at either end, 50
        // away, only about 2.
        const float high = 13 * (1 - std::abs(x) / 60);
        const float size = dice.between(3, 9);
        art.block({x, dice.between(-12, 26), dice.between(-1, std::max(high, 0.0f))}, {1.5f * size, size, 0.8f * size},
                  diorama::kMarble, dice.between(-60, 60), 0.86f);
    }
    // Measured by the brush, so the heap keeps its place, a little below the middle, at any size
    // of picture.
    const Point foot{brush.width() / 2, 0.63f * brush.height()};
    const float size = 0.8f * brush.width();
    brush.lit(
        [&] {
            brush.within({foot.x - size / 2, foot.y - size / 2, size, size}, [&] { art.paint(brush, {50, 50}); });
        },
        [&] {
            brush.box(brush.all()).fillAlong({0, 0}, 0xffc070, {brush.width(), 0}, 0x2c4480, 0.15f, 0.3f);
        });
    light::fire(brush, foot + Point{-0.25f * brush.width(), -10}, 30, 64);
    light::fire(brush, foot + Point{0.2f * brush.width(), -24}, 34, 74);
}

void crack(Brush& brush) {
    constexpr uint32_t kDepth = 0x38242c;
    constexpr uint32_t kEdge = 0xfff6e4;
    Dice dice(34);
    const float middle = brush.height() / 2;
    // From joint to joint of its stones, and along each of them.
    std::vector<Point> way{{0, middle}};
    // Each round goes along a joint, nearly level, and then jumps within 4 units to a new height.
    // The jump is measured from the middle and not from the last point, so the crack wanders but
    // cannot drift off. As x grows in every round, the loop ends once the right edge is reached.
    while (way.back().x < brush.width()) {
        const float x = way.back().x + dice.between(6, 24);
        way.push_back({x, way.back().y + dice.between(-2, 2)});
        way.push_back({x + 4, middle + dice.between(-14, 14)});
    }
    // The bright edge comes first and is shifted by 2.4; the dark line then covers most of it, and
    // the rest shows as a lit rim along one side.
    for (const auto& [aside, color] : {std::pair{2.4f, kEdge}, {0.0f, kDepth}}) {
        // Set anew for each colour, so both lines narrow alike: 8, 7.04, 6.2 and so on, until they
        // stay at 2 from the twelfth piece on.
        float thick = 8;
        for (size_t i = 1; i < way.size(); ++i, thick = std::max(0.88f * thick, 2.0f))
            brush.path({way[i - 1] + Point{aside, aside}, way[i] + Point{aside, aside}}).line(color, thick);
    }
}

void dusk(Brush& brush) {
    // Fades to nothing exactly at the lower edge of the box, so the veil ends without a line.
    brush.box({0, 0, brush.width(), 230}).fillAlong({0, 20}, 0x120c20, {0, 230}, 0x120c20, 0.78f, 0);
}

void varnRides(Brush& brush, Point foot, float size, uint32_t rim, steed::Rider::Pace pace) {
    const Rect place{foot.x - size / 2, foot.y - size, size, size};
    // Outside the lighting below, which would otherwise tint the shadow and put a bright rim on
    // it.
    shadowBelow(brush, foot, size);
    brush.lit(
        [&] {
            // Mirrored around the foot, so the rider turns the other way but stays on the same
            // spot and over his shadow.
            brush.mirrored(foot.x, [&] {
                brush.within(place, [&] { steed::ride(brush, {kRuby, steed::Rider::Spear, kVarn, pace}); });
            });
        },
        [&] {
            // Goes one size beyond the square on each side, so the faint red still covers anything
            // that sticks out of it.
            brush.box({place.x - size, place.y - size, 3 * size, 3 * size}).fill(0x3c0c14, 0.1f);
            brush.gleam({-2.4f, -1.2f}, rim, 0.95f);
        });
}

void varnsRiders(Brush& brush, std::initializer_list<std::pair<Point, float>> places, uint32_t rim) {
    for (const auto& [foot, size] : places) {
        shadowBelow(brush, foot, size);
        brush.lit(
            [&] {
                brush.mirrored(foot.x, [&] {
                    brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] {
                        steed::ride(brush, {kCoal, steed::Rider::Spear});
                    });
                });
            },
            [&] {
                // Much stronger than the tint on Varn, 0.75 against 0.1: his men become dark
                // shapes with a bright rim, and he stands out among them.
                brush.box({0, 0, 800, 1024}).fill(0x1c0a20, 0.75f);
                brush.gleam({-1.8f, -1}, rim, 0.8f);
            });
    }
}

void fallenSun(Brush& brush) {
    constexpr Point kFire{250, 430};
    brush.box({0, 0, 768, 250}).fillDown(0x0e1030, 0x5c2444);
    // Begins one unit before the upper band ends and in the colour in which that one ends, so that
    // no seam shows.
    brush.box({0, 249, 768, 251}).fillDown(0x5c2444, 0xf07038);
    light::glow(brush, kFire, 430, 0xff7a30, 0.75f);
    // The clouds take 81 to 84. nightWatch() starts from 40, so its clouds get other seeds.
    unsigned seed = 80;
    for (const auto& [foot, size] : {std::pair{Point{340, 250}, 190.0f},
                                     {Point{560, 180}, 200.0f},
                                     {Point{60, 300}, 130.0f},
                                     {Point{720, 330}, 130.0f}})
        panorama::cloud(brush, kFire, ++seed, foot, size, {0xe86038, 0x2a1430});
    panorama::range(brush, kFire,
                    {.peaks = {{-20, 420}, {80, 440}, {300, 480}, {480, 450}, {620, 360}, {790, 420}},
                     .foot = 520,
                     .light = {0xf08a60, 0x4a2448},
                     .air = 0xb84c38});
    // Rises to between 462 and 478, above the foot of the mountains at 520, and so covers their
    // lower edge.
    panorama::meadow(
        brush,
        {{{0, 470}, {170, 464}, {300, 466}, {420, 478}, {560, 470}, {690, 462}, {768, 470}}, 0xf0a080, 0xa87088, 200});
    towerInFlames(brush, {270, 582}, 310);
    varnsRiders(brush, {{{712, 560}, 120}, {{640, 548}, 110}, {{416, 552}, 100}}, 0xff9a50);
    // Snow, in which the golden sun of the tower lies.
    panorama::meadow(brush, {{{0, 590}, {80, 584}, {260, 606}, {480, 588}, {768, 598}}, 0xe8a8a0, 0x4c4878, 260});
    brush.soft(20, [&] { brush.ellipse({200, 640}, 330, 60).fill(0xffd8b8, 0.6f); });
    brokenStones(brush, {370, 672});
    dawn::paintSun(brush, {442, 668}, 84, dawn::Sun::Broken);
    // The nearest snow goes over the lower part of the middle ground and has to be there before
    // Varn, whose horse stands on it at 716.
    panorama::meadow(brush,
                     {{{0, 716}, {60, 706}, {190, 722}, {330, 704}, {480, 726}, {768, 704}}, 0xb48ca8, 0x1c2046, 260});
    escape(brush);
    varnRides(brush, {540, 716}, 330, 0xffb070);
    Dice dice(61);
    for (int i = 0; i < 150; ++i)
        brush.circle({dice.between(0, 768), dice.between(0, 800)}, dice.between(0.8f, 2.8f))
            .fill(i % 3 == 0 ? 0xffa050 : 0xffffff, 0.85f);
    dusk(brush);
    brush.box(brush.all()).fillAlong({0, 730}, 0x0c1026, {0, 810}, 0x0c1026, 0, 0.92f);
}

namespace {

/// Where he halts, at the head of them all.
constexpr Point kHeadOfHost{352, 506};

/// A lane leads through his host up to him.
bool isLane(Point foot, float high) {
    // Given to host() as isFree. The lane widens with the men's height, which makes it look even
    // as it comes nearer: 43.8 to either side at a height of 9, 134 at 50, the least and most that
    // nightWatch() sets.
    return std::abs(foot.x - kHeadOfHost.x) < 24 + 2.2f * high;
}

/// The fire behind him throws it on the snow, from his horse's hooves as far as the wall.
void shadowOfVarn(Brush& brush) {
    const Point hooves = kHeadOfHost + Point{22, -6};
    brush.soft(5, [&] {
        brush.ellipse(hooves, 36, 6).fill(0x0a0614, 0.7f);
        // The shape spreads as it comes nearer and ends 120 below the hooves, but the colour is
        // already gone at 110, so its lower edge stays unseen.
        brush
            .curve({hooves + Point{-26, -2}, hooves + Point{26, -2}, hooves + Point{64, 60}, hooves + Point{30, 120},
                    hooves + Point{-60, 120}, hooves + Point{-70, 60}})
            .fillAlong(hooves, 0x0a0614, hooves + Point{0, 110}, 0x0a0614, 0.6f, 0);
    });
}

/// It has come with them, and the sun on it.
void ramBesideVarn(Brush& brush) {
    // Only the light from behind is set here; the other lights keep their defaults.
    sculpture::Sculpture sculpture({.towardsRim = sculpture::Vector{0.3f, 0.5f, -0.7f}.unit(), .rim = {4, 2, 0.8f}});
    batteringRam(sculpture, sculpture::Place().at({0, 110, 0}, {.aside = 24}));
    sculpture.paint(brush, {470, 518}, 0.56f);
}

/// Not half as high as it shall be, with a gap right before Lord Varn; a crane waits for the masons.
void unfinishedWall(sculpture::Sculpture& sculpture) {
    using sculpture::Place;
    constexpr float kCourse = 14;
    constexpr float kDeep = 12;
    // The wall and the crane share this place, 60 behind the two watchers. Their coordinates
    // therefore match, which the hanging stone needs.
    const Place before({0, 0, -60});
    struct Pile {
        float from;
        float to;
        int courses;
    };
    const sculpture::Chisel wall(sculpture::stonework(sculpture, before, kStone.middle, kCourse));
    // The piles join without a break from -130 to 130, and their steps form the gap: 8, 7, 5, 7
    // and 8 courses.
    for (const auto& [from, to, courses] :
         {Pile{-130, -96, 9}, {-96, -22, 8}, {-22, -9, 7}, {-9, 14, 5}, {14, 27, 7}, {27, 92, 8}, {92, 130, 9}}) {
        // A slab is given by its middle and half its size, so half the height serves as both and
        // the pile stands on the ground. Five courses are 70 high: middle at 35, reaching 35 up
        // and down.
        const float half = 0.5f * kCourse * static_cast<float>(courses);
        wall.slab({(from + to) / 2, half, 0}, {(to - from) / 2, half, kDeep}, 1);
    }
    // The stone on the crane. Its top is at 155 and the rope ends at 154, so the two touch; below
    // it, 17 units stay free above the highest courses. Move one and the other must follow.
    wall.slab({91, 149, 0}, {8, 6, 7}, 1);
    const sculpture::Chisel crane(sculpture.add(before, sculpture::clothOf(kWood)));
    // The mast starts at 100, inside the pile that reaches 126 there, so its foot is hidden.
    crane.limb({111, 100, 0}, {111, 182, 0}, 2.4f, 2).limb({117, 176, 0}, {87, 186, 0}, 2, 1.6f);
    crane.limb({111, 158, 0}, {98, 181, 0}, 1.4f, 1.4f).limb({91, 185, 0}, {91, 154, 0}, 0.5f, 0.5f);
}

/// The player and his adviser behind his wall: they look out on all this.
void watchers(Brush& brush, const Ink& house, bool isWoman) {
    using sculpture::Place;
    using sculpture::Vector;
    sculpture::Sculpture sculpture({.towardsSun = Vector{-0.6f, 0.35f, 0.7f}.unit(),
                                    .sun = {1.3f, 0.9f, 0.62f},
                                    .sky = {0.38f, 0.38f, 0.56f},
                                    .ground = {0.3f, 0.18f, 0.18f},
                                    .towardsRim = Vector{0.5f, 0.3f, -0.7f}.unit(),
                                    .rim = {4.6f, 2.2f, 0.8f}});
    // Looks and bones are copies, so mood and place change only for the figure being built. The
    // move comes last: a pose such as the hand on the hip is set before, in the figure's own
    // coordinates.
    const auto stand = [&](Looks looks, sculpture::Bones bones, const Place& place) {
        looks.mood = Looks::Mood::Firm;
        bones.moveTo(place);
        sculpture::somebody(sculpture, bones, looks, sculpture::Extent::Whole);
    };
    Looks lord = people::looksOfRuler(isWoman, house);
    // Only the address is kept, so house must last until the figure has been built and painted.
    lord.cape = &house;
    sculpture::Bones his = sculpture::poseOf(lord, sculpture::Extent::Whole);
    // On his hip, where it is seen from behind.
    his.reach(sculpture::Side::Left, Place::along({-20, 96, -3}, {0, 0.6f, -1}, {1, -0.7f, 0.3f}), {-1, -0.5f, 0.5f},
              sculpture::Grasp::Loose);
    // Turned to 160, and the adviser to 206: both nearly have their backs to us, each off the half
    // turn to a different side.
    stand(lord, his, Place().at({-56, 0, 0}, {.aside = 160}));
    const Looks adviser = people::looksOfAdviser();
    stand(adviser, sculpture::poseOf(adviser, sculpture::Extent::Whole), Place().at({69, 0, -4}, {.aside = 206}));
    // In the same sculpture as the watchers, so that wall and figures are painted in one go, with
    // one light.
    unfinishedWall(sculpture);
    sculpture.paint(brush, {384, 876}, 3.3f);
}

}  // namespace

void nightWatch(Brush& brush, const Ink& house, bool isWoman) {
    constexpr Point kFire{330, 330};
    brush.box({0, 0, 768, 190}).fillDown(0x16204c, 0x6c3460);
    brush.box({0, 189, 768, 171}).fillDown(0x6c3460, 0xff9848);
    light::glow(brush, kFire, 460, 0xff9a40, 0.9f);
    unsigned seed = 40;
    for (const auto& [foot, size] : {std::pair{Point{690, 190}, 200.0f},
                                     {Point{330, 170}, 180.0f},
                                     {Point{60, 230}, 150.0f},
                                     {Point{750, 270}, 110.0f}})
        panorama::cloud(brush, kFire, ++seed, foot, size, {0xffa060, 0x4c2450});
    panorama::range(brush, kFire,
                    {.peaks = {{-20, 250}, {90, 220}, {200, 310}, {400, 330}, {700, 320}, {790, 260}},
                     .foot = 360,
                     .light = {0xffa070, 0x6a3058},
                     .air = 0xe07040});
    panorama::meadow(brush, {{{0, 340}, {300, 350}, {560, 340}, {768, 350}}, 0xf09060, 0x50304c, 220});
    towerInFlames(brush, {200, 372}, 150);
    // Before the host, so the men in front of the glow stand dark against it.
    light::glow(brush, kHeadOfHost - Point{0, 90}, 190, 0xffb050, 0.9f);
    host(brush, {.top = 356,
                 .foot = 506,
                 .least = 9,
                 .most = 50,
                 .far = 0xa85040,
                 .near = 0x1c0e20,
                 .rim = 0xffa860,
                 .isFree = isLane});
    // Shadow, ram and Varn follow in this order, after the host: the shadow falls on the snow
    // already there, and Varn covers both where they meet his horse. The watchers come last, as
    // they stand nearest.
    shadowOfVarn(brush);
    ramBesideVarn(brush);
    varnRides(brush, kHeadOfHost, 170, 0xffc080, steed::Rider::Pace::Rears);
    watchers(brush, house, isWoman);
    dusk(brush);
    // Where it is told when he comes, and what he can do.
    brush.box(brush.all()).fillAlong({0, 524}, 0x0c1026, {0, 592}, 0x0c1026, 0, 0.96f);
}

}  // namespace siege
