/*
 * Paints eighteen landmarks, a function for each, and hands them out as a table of function
 * pointers. The scenes share no state but the brush they are given, so they can be drawn in any
 * order. Within a scene the order counts: there is no depth, and whatever is painted later covers
 * what lies below it, so the code runs from glow and sky through the far parts to the near ones.
 * Points are written for a field of about 100 by 100 units with x = 50 as the middle and y growing
 * downward, which is why heights are subtracted from a foot. Most scenes begin with a shared patch
 * of ground, then put together masonry, props and free outlines.
 */
#include <array>
#include <span>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"

using namespace ink;
using masonry::Block;
using masonry::cone;
using masonry::flag;
using masonry::paint;
using masonry::pyramid;
using masonry::shadeBelow;
using masonry::tower;

namespace building {

namespace {

/// Things of several sizes.
struct Spot {
    Point at;
    // Used as the radius of a circle around the point wherever a spot is drawn.
    float size;
};

// The three tones run from light to dark. Scenes take them singly as well as handing over the
// whole ink, so a new ink must keep that order.
constexpr Ink kIce{0xf2fcff, 0x9fd6ee, 0x3c7ea3};
constexpr Ink kSnowfield{0xffffff, 0xdce8f2, 0x8ba0b5};
constexpr Ink kSand{0xf3dfae, 0xd9b676, 0x8d6334};
constexpr Ink kMarble{0xfffdf6, 0xe9e2d2, 0x8a8272};

/// Blends with any land, and lies in the shade away from the light.
void ground(Brush& brush, const Ink& ink) {
    // The same fade is laid down twice. Where one layer covers half, two cover three quarters, so
    // the patch grows denser toward the middle while its rim still fades to nothing and leaves no
    // edge against the land.
    brush.ellipse({50, 86}, 50, 15).fillOut(ink.light, ink.middle, 1, 0).fillOut(ink.light, ink.middle, 1, 0);
    // The shadow's middle lies 12 units right of the ground's and 3 below it, as the light comes
    // from the left. Shaded parts in the scenes below lie on the right to agree with it.
    brush.ellipse({62, 89}, 38, 10).fillOut(0x101a24, 0x101a24, 0.5f, 0);
    for (const Point at : {Point{10, 84}, Point{22, 94}, Point{84, 92}, Point{91, 82}, Point{70, 97}})
        brush.ellipse(at, 3.4f, 2).shade(kStone, 0.7f);
}

/// A cut stone that stands on its foot, one side in the light.
void crystal(Brush& brush, Point foot, float width, float height, float lean, const Ink& ink) {
    // The stone is drawn upright and turned about its foot, so the foot stays in place whatever
    // the lean. Callers often derive the lean from the distance to x = 50: with a factor of 0.5,
    // feet at 30 and 70 give -10 and 10 degrees, and the group opens like a fan.
    brush.turned(foot, lean, [&] {
        const Point top = foot - Point{0, height};
        const float half = width / 2;
        // The shoulders sit at 72 percent of the height and the point takes the rest. A stone 50
        // high has its shoulders at 36 and a tip of 14.
        const float neck = height * 0.72f;
        brush
            .polygon({top, foot + Point{half, -neck}, foot + Point{half * 0.8f, 0}, foot - Point{half * 0.8f, 0},
                      foot + Point{-half, -neck}})
            .shade(ink, 1.1f);
        // The lit face shares the tip and the left shoulder with the outline. Its inner edge runs
        // a little right of the middle, 1.5 units for a stone 20 wide, and it ends one unit above
        // the foot.
        brush.polygon({top, foot + Point{half * 0.15f, -neck}, foot - Point{0, 1}, foot + Point{-half, -neck}})
            .fill(0xffffff, 0.45f);
    });
}

// The ring of marble stands between two rows of crystals. The three behind are painted first, so
// the ring hides their feet; the five in front come after it and hide parts of the ring.
void crownOfIce(Brush& brush) {
    ground(brush, kSnowfield);
    brush.circle({50, 50}, 46).fillOut(0xc9f2ff, 0xc9f2ff, 0.6f, 0);
    for (const float x : {30.0f, 50.0f, 70.0f}) crystal(brush, {x, 74}, 15, 52, (x - 50) * 0.5f, kIce);
    tower(brush, {50, 81}, 36, 11, kMarble);
    for (int i = 0; i < 5; ++i) {
        const float x = 18 + 16 * static_cast<float>(i);
        // The feet follow the near edge of the ring: the outer two, i = 0 and 4, stand at y = 80
        // and the three between them at 90. Even numbers are 46 high and odd ones 32, which gives
        // the points of the crown their change of tall and short.
        crystal(brush, {x, i % 4 == 0 ? 80.0f : 90.0f}, 14, i % 2 == 0 ? 46.0f : 32.0f, (x - 50) * 0.4f, kIce);
    }
    // The balls follow the curve of the ring as well: 95 in the middle and 90.2 at the sides,
    // since 24 * 0.2 = 4.8.
    for (const float x : {26.0f, 50.0f, 74.0f})
        brush.circle({x, 95 - std::abs(x - 50) * 0.2f}, 3.2f).shade(kGold, 0.8f);
}

// The gate is built in layers: crystals behind, the face of the bridge with its joints, the
// passage, then snow, and last the two towers, which cover the ends of the bridge and of the snow.
void frostGate(Brush& brush) {
    constexpr Ink kFrost{0xffffff, 0xbfe4f5, 0x4f86a8};
    ground(brush, kSnowfield);
    brush.ellipse({50, 46}, 44, 42).fillOut(0xaef0ff, 0xaef0ff, 0.5f, 0);
    for (const float x : {34.0f, 66.0f}) crystal(brush, {x, 66}, 12, 50, (x - 50) * 0.5f, kIce);
    // A bridge of ice between two towers.
    const std::array front{Point{22, 88}, Point{22, 44}, Point{36, 27}, Point{50, 20},
                           Point{64, 27}, Point{78, 44}, Point{78, 88}};
    brush.polygon(front).shade(kFrost, 1.5f);
    for (const float y : {40.0f, 52.0f, 64.0f, 76.0f}) brush.path({{23, y}, {77, y}}).line(kFrost.dark, 0.7f, 0.4f);
    for (const float x : {27.0f, 33.0f, 67.0f, 73.0f}) brush.path({{x, 46}, {x, 86}}).line(kFrost.dark, 0.6f, 0.3f);
    // Lays the outline of the passage, widened by the given amount, without painting it. With 0 it
    // spans x = 36 to 64 and peaks at y = 35; with 3.5 it spans 32.5 to 67.5 and peaks at 30.1.
    // The doubled points mark the corners at the feet.
    const auto way = [&](float more) {
        brush.curve({{36 - more, 91},
                     {36 - more, 91},
                     {36 - more, 54},
                     {50, 35 - more * 1.4f},
                     {64 + more, 54},
                     {64 + more, 91},
                     {64 + more, 91}});
    };
    // The wide outline goes first and the narrow one over it, so a frame of ice is left between
    // them. The brush paints the outline laid last, so each call must be followed by its own
    // colours before the next.
    way(3.5f);
    brush.shade(kIce, 1.2f);
    way(0);
    brush.fillDown(0x1f5fa8, 0xe8fdff).line(kIce.dark, 1.2f);
    // Keeps the streaks of light within the passage, whose outline must still be the latest one.
    // They run down to y = 92, past its foot at 91.
    brush.inside([&] {
        for (const float x : {42.0f, 50.0f, 57.0f})
            brush.bend({{x, 36}, {x + 5, 56}, {x - 3, 72}, {x + 2, 92}}).line(0xb8ffe9, 4, 0.2f);
    });
    for (const float x : {38.0f, 43.0f, 57.0f, 62.0f}) {
        // The icicles follow the slope of the arch: 12 units from the middle they hang at y = 53,
        // and 7 units from it at 49.25. Their upper ends start 4 units higher, on the frame.
        const float y = 44 + std::abs(x - 50) * 0.75f;
        brush.polygon({{x - 1.8f, y - 4}, {x + 1.8f, y - 4}, {x, y + 8}}).fill(0xf6feff).rim(kIce.dark, 0.7f);
    }
    // The white line is 1.6 narrower than the grey one below it, which leaves a grey edge of 0.8
    // on both sides of the snow.
    brush.bend({{20, 45}, {36, 26}, {50, 18.5f}, {64, 26}, {80, 45}}).line(0x8ba0b5, 6).line(0xffffff, 4.4f);
    for (const float x : {19.0f, 81.0f}) {
        // The foot at 90 less the height of 44 gives 46, where the battlements are set. Change one
        // of these numbers and the other must follow; the crystal starts at 44 to rise from
        // within.
        tower(brush, {x, 90}, 10, 44, kFrost);
        masonry::crown(brush, {x, 46}, 10, kFrost);
        crystal(brush, {x, 44}, 11, 34, 0, kIce);
        brush.box({x - 3, 58, 5, 11}, 2.5f).fillDown(0x8fe6ff, 0x2b64b8).line(kIce.dark, 0.9f);
    }
    brush.star({50, 14}, 6, 10, 3.4f).shade(kGold, 0.9f);
    for (const float x : {6.0f, 94.0f}) crystal(brush, {x, 96}, 8, 16, (x - 50) * 0.3f, kIce);
}

void wolfShrine(Brush& brush) {
    constexpr Ink kFur{0xd3deea, 0x71839a, 0x18202e};
    ground(brush, kSnowfield);
    // The moon must come before the wolf, whose head is painted across it.
    brush.circle({62, 31}, 30).fillOut(0xffffff, 0xd6ecfa, 1, 0.75f).rim(0xb7cfe2, 0.8f);
    for (const Spot& crater : {Spot{{74, 22}, 4}, {{80, 38}, 5}, {{66, 48}, 3}})
        brush.circle(crater.at, crater.size).fill(0xa9c3d8, 0.45f);
    const Block foot{{50, 99}, 40, 40, 7};
    paint(brush, foot, kStone, masonry::Fabric::Stone);
    cover(brush, foot, kSnowfield);
    // The upper block stands on the lower one, whose near top corner is at 99 - 7 = 92. Starting
    // at 90 leaves a narrow ledge in front.
    const Block step{{50, 90}, 30, 30, 11};
    paint(brush, step, kStone, masonry::Fabric::Stone);
    cover(brush, step, kStone);
    for (const masonry::Wall& wall : {step.leftWall(), step.rightWall()}) {
        // The marks are placed in the wall's own measures, along and up, so they slant with it on
        // either side. On a wall 30 long, 15 is the middle and the other two lie 7 to each side.
        for (const float along : {8.0f, 15.0f, 22.0f})
            brush.path({wall.at(along - 1.6f, 2.5f), wall.at(along, 8.5f), wall.at(along + 1.6f, 2.5f)})
                .line(0x7fe3ff, 1.3f, 0.95f);
    }
    // He sits with his back to the left, and howls at the moon.
    brush.curve({{34, 70}, {20, 74}, {10, 66}, {9, 52}, {17, 56}, {22, 64}, {36, 60}}).shade(kFur, 1.5f);
    // Body, raised head and open jaws are one outline, painted over the root of the tail. Points
    // given twice mark sharp places such as the ear, the nose and the corner of the mouth. The
    // nose reaches y = -2, a little above the field.
    brush
        .curve({{33, 74}, {31, 58}, {36, 44}, {41, 34}, {40, 26}, {33, 18}, {33, 18}, {43, 18}, {47, 13}, {55, 6},
                {65, -2}, {65, -2}, {68, 0},  {62, 9},  {62, 9},  {69, 7},  {69, 11}, {61, 18}, {60, 26}, {63, 36},
                {64, 48}, {63, 60}, {66, 74}, {66, 74}, {54, 76}, {54, 76}, {53, 62}, {48, 70}, {46, 76}, {46, 76}})
        .shade(kFur, 1.7f);
    // The haunch is a shape of its own over the body, so that it gets its own light and dark edge
    // and stands out from fur of the same ink.
    brush.curve({{32, 75}, {31, 62}, {38, 53}, {48, 56}, {51, 66}, {56, 75}, {56, 75}, {44, 78}}).shade(kFur, 1.4f);
    // The light mane on throat and chest.
    brush
        .polygon({{58, 17},
                  {61, 20},
                  {60, 27},
                  {63, 30},
                  {61, 35},
                  {64, 40},
                  {61, 45},
                  {63, 52},
                  {58, 56},
                  {55, 48},
                  {53, 38},
                  {52, 27}})
        .fill(0xf4f9ff, 0.85f);
    brush.polygon({{33, 18}, {41, 19}, {42, 25}}).fill(kFur.dark, 0.7f);
    brush.bend({{50, 14}, {53, 14.5f}, {55, 12.5f}}).line(kFur.dark, 1.6f);
    brush.circle({66.5f, -0.5f}, 1.7f).fill(kFur.dark);
    brush.bend({{34, 60}, {34, 48}, {40, 36}}).line(0xffffff, 2, 0.6f);
    for (const float x : {12.0f, 88.0f}) {
        tower(brush, {x, 90}, 5, 9, kStone);
        // The bowl's top lies at 90 - 9 = 81 and the box of the flame ends at 83, so the fire
        // begins inside the bowl rather than on its edge.
        brush.within({x - 7, 64, 14, 19}, [&] { emblem::flame(brush); });
    }
}

void hallOfWinds(Brush& brush) {
    ground(brush, kSnowfield);
    tower(brush, {50, 81}, 36, 5, kMarble);
    // This dark patch stands for the depth of the hall and has to lie behind the columns.
    brush.ellipse({50, 60}, 26, 22).fill(0x2d4b6b, 0.5f);
    for (const float x : {20.0f, 35.0f, 50.0f, 65.0f, 80.0f}) {
        // The columns stand on the near half of a round floor. The middle foot comes to 93, those
        // at 35 and 65 to about 86.8, and the outer ones to about 80.6. A straight slope is close
        // enough to the curve for five thin columns.
        const float foot = 79 + 14 * (1 - std::abs(x - 50) / 34);
        tower(brush, {x, foot}, 3.6f, 38, kMarble);
    }
    // Painted after the columns, so that the ring covers their uneven tops: with one height of 38
    // they end between y = 42.6 and 55.
    tower(brush, {50, 46}, 37, 6, kMarble);
    cone(brush, {50, 40}, 38, 24, kSapphire);
    for (const Point at : {Point{2, 60}, Point{8, 30}, Point{70, 20}})
        brush.bend(std::array{at, at + Point{14, -5}, at + Point{22, 2}, at + Point{30, -4}})
            .line(0xffffff, 2.6f, 0.8f);
    // The roof starts at 40 and is 24 high, so its tip is at 16. The flag's foot at 17 lets the
    // pole grow out of it.
    flag(brush, {50, 17}, kGold);
}

void starWell(Brush& brush) {
    ground(brush, kSnowfield);
    // The beam widens from 36 units at the water to 76 at the top. It runs from clear above to 0.6
    // below, so the light seems to come out of the well and is lost in the sky.
    brush.polygon({{32, 62}, {68, 62}, {88, 2}, {12, 2}}).fillAlong({50, 2}, 0xe6f7ff, {50, 60}, 0xbff0ff, 0, 0.6f);
    tower(brush, {50, 81}, 36, 5, kMarble);
    tower(brush, {50, 77}, 30, 4, kStone);
    // Rings of gold turn about the star.
    const auto back = [&](float x) {
        tower(brush, {x, 64}, 3.4f, 36, kMarble);
        brush.circle({x, 25}, 3.6f).shade(kGold, 0.9f);
    };
    // The pillars come before the glow, the rings and the star, all of which float in front of
    // them. The rings reach x = 25 and 75 and so cross the pillars.
    for (const float x : {24.0f, 76.0f}) back(x);
    brush.circle({50, 30}, 30).fillOut(0xfff3b0, 0xffd25a, 0.75f, 0);
    brush.ellipse({50, 30}, 25, 8).line(kGold.dark, 3.4f).line(kGold.light, 1.6f);
    // The same ring again, turned about the star's own centre so that the two stay concentric. The
    // star is painted afterwards and hides the place where they cross.
    brush.turned({50, 30}, 58, [&] { brush.ellipse({50, 30}, 25, 8).line(kGold.dark, 3.4f).line(kGold.middle, 1.8f); });
    brush.star({50, 30}, 5, 19, 8).shade(kGold, 1.5f);
    brush.star({49, 29}, 5, 10, 4).fill(0xfffbe0, 0.8f);
    tower(brush, {50, 75}, 23, 14, kStone);
    // The small stars follow the round wall of the well: those at 32 and 68 sit at about 77.1, and
    // the inner two at about 81.7.
    for (const float x : {32.0f, 44.0f, 56.0f, 68.0f})
        brush.star({x, 74 + 10 * (1 - std::abs(x - 50) / 26)}, 4, 4, 1.5f).fill(0x8fe0ff);
    // The water lies at 75 - 14 = 61, the top of the well. Its half width of 18.5 against the
    // wall's 23 leaves a stone rim of 4.5.
    brush.ellipse({50, 61}, 18.5f, 8.2f).fillDown(0x123070, 0x9ff0ff).line(kStone.dark, 1.2f);
    brush.inside([&] {
        for (const Point at : {Point{40, 62}, Point{50, 58}, Point{58, 63}, Point{47, 65}})
            brush.star(at, 4, 2.6f, 0.9f).fill(0xffffff);
    });
    for (const Point at : {Point{20, 10}, Point{82, 14}, Point{70, 4}, Point{12, 40}})
        brush.star(at, 4, 5, 1.3f).fill(0xffffff);
}

void dawnTower(Brush& brush) {
    ground(brush, kSnowfield);
    brush.ellipse({50, 18}, 38, 24).fillOut(0xffe9a0, 0xff9a4a, 0.85f, 0);
    tower(brush, {50, 92}, 25, 6, kMarble);
    tower(brush, {50, 87}, 20, 6, kMarble);
    tower(brush, {50, 80}, 13.5f, 42, kMarble);
    // The bands end at 36.5 and 63.5, which is 50 less and plus the shaft's radius of 13.5, and
    // sag in the middle to lie round it. A wider or narrower shaft needs new ends here. Three
    // lines of falling width make dark edges, a gold face and a thin gleam.
    for (const float y : {70.0f, 47.0f})
        brush.bend({{36.5f, y}, {42, y + 5}, {50, y + 6.7f}, {58, y + 5}, {63.5f, y}})
            .line(kGold.dark, 4.4f)
            .line(kGold.middle, 3)
            .line(kGold.light, 0.8f);
    for (const Point at : {Point{42, 55}, Point{51, 57}}) {
        brush.box({at.x, at.y, 4.6f, 10}, 2.3f).fillDown(0xffe9a0, 0xe89a3a).line(0x4a2a12, 1);
    }
    brush.box({45.5f, 78, 9, 13}, 4.5f).fillDown(kWood.middle, kWood.dark).line(kGold.dark, 1.2f);
    for (const float x : {31.0f, 69.0f}) {
        tower(brush, {x, 87}, 5, 22, kMarble);
        cone(brush, {x, 65}, 6.6f, 13, kAmber);
    }
    // The sun rises from a gallery.
    tower(brush, {50, 39}, 17.5f, 5, kMarble);
    // The posts stand along the near edge of the gallery, at 39.5 in the middle and about 34.2 at
    // the ends. The sun is painted after them, so its rays pass in front.
    for (const float x : {35.0f, 42.5f, 50.0f, 57.5f, 65.0f})
        tower(brush, {x, 33.5f + 6 * (1 - std::abs(x - 50) / 17)}, 1.6f, 8, kGold);
    brush.star({50, 15}, 16, 21, 14).shade(kGold, 1.3f);
    brush.circle({50, 15}, 11).shade(kAmber, 1);
    brush.ellipse({46, 11}, 4.5f, 3).fill(0xfff3c4, 0.7f);
}

void goldenOak(Brush& brush) {
    ground(brush, kGrass);
    brush.ellipse({50, 38}, 54, 42).fillOut(0xfff0a8, 0xffd25a, 0.7f, 0);
    // Roots, trunk and both boughs are one outline. It comes before the leaves, which cover the
    // ends of the boughs.
    brush
        .curve({{32, 92},
                {43, 80},
                {43, 58},
                {28, 46},
                {33, 41},
                {47, 52},
                {60, 40},
                {70, 43},
                {57, 60},
                {57, 79},
                {69, 92},
                {58, 88},
                {51, 95},
                {44, 88}})
        .shade(kWood, 1.8f);
    // Each ball of leaves has light above and shade below.
    for (const auto& [at, size] : {Spot{{50, 14}, 16},
                                   {{30, 22}, 17},
                                   {{70, 21}, 17},
                                   {{16, 40}, 15},
                                   {{85, 40}, 15},
                                   {{50, 32}, 20},
                                   {{33, 46}, 15},
                                   {{67, 46}, 15}}) {
        brush.circle(at, size).shade(kGold, 1.8f);
        // Offsets and sizes are shares of the ball's radius, so balls of any size look alike. For
        // the ball at (50, 32) with radius 20 the shade is centred on (54, 41) and reaches 14 to
        // the sides and 8 up and down. The balls overlap, and each is finished before the next, so
        // a later one also covers its neighbour's shade.
        brush.ellipse(at + Point{0.2f, 0.45f} * size, size * 0.7f, size * 0.4f).fill(kBronze.middle, 0.35f);
        for (const Point leaf : {Point{-0.45f, -0.4f}, Point{-0.05f, -0.55f}, Point{-0.3f, -0.02f}, Point{0.3f, -0.2f}})
            brush.ellipse(at + leaf * size, size * 0.19f, size * 0.13f).fill(0xfff6c8, 0.9f);
    }
}

void riverThrone(Brush& brush) {
    ground(brush, kGrass);
    brush.ellipse({50, 84}, 47, 14).fill(kWater.dark, 0.7f);
    brush.ellipse({50, 83}, 45, 12.5f).fillDown(kWater.light, kWater.middle);
    for (const Point at : {Point{14, 82}, Point{22, 90}, Point{76, 91}, Point{86, 83}})
        brush.bend({at - Point{5, 0}, at + Point{0, 1.4f}, at + Point{5, 0}}).line(0xffffff, 1.2f, 0.8f);
    // Jars pour the river out on both sides.
    for (const float side : {-1.0f, 1.0f}) {
        // The sign mirrors the whole group about the middle: the pillars stand at x = 17 and 83,
        // and tilt and water follow the same sign.
        const float x = 50 + side * 33;
        tower(brush, {x, 80}, 6, 30, kMarble);
        // The jar is drawn upright around (x, 45) and then tipped outward about that point, so its
        // middle stays above the pillar.
        brush.turned({x, 45}, side * 62, [&] {
            brush
                .curve({{x - 3, 36},
                        {x + 3, 36},
                        {x + 2.4f, 40},
                        {x + 6, 47},
                        {x + 3, 54},
                        {x - 3, 54},
                        {x - 6, 47},
                        {x - 2.4f, 40}})
                .shade(kGold, 1.2f);
        });
        // This finds the mouth of the tipped jar. The mouth is 9 units from the turning point, and
        // 62 degrees carry it sideways by about 7.9 and leave it about 4.2 above, near y = 40.8.
        // The water therefore starts at 8 to the side and at y = 42; a new tilt needs new numbers
        // here.
        const float fall = x + side * 8;
        brush
            .curve({{fall - 2, 42},
                    {fall + 2, 42},
                    {fall + side * 2 + 3, 60},
                    {fall + side * 2 + 4, 84},
                    {fall + side * 2 - 4, 84},
                    {fall + side * 2 - 3, 60}})
            .fillDown(0xffffff, kWater.light, 0.95f);
        brush.ellipse({fall + side * 2, 85}, 7, 2.6f).fill(0xffffff, 0.8f);
    }
    for (int i = 0; i < 3; ++i) {
        // The steps have half widths of 27, 23 and 19 and rise by 5 while being 6 high, so each
        // overlaps the one below by a unit and no gap shows.
        const float half = 27 - 4 * static_cast<float>(i);
        const float y = 88 - 5 * static_cast<float>(i);
        brush.box({50 - half, y, half * 2, 6}, 1).shade(kMarble, 1.1f);
    }
    // The back, with velvet between stone and gold.
    brush.curve({{32, 78}, {32, 78}, {30, 34}, {36, 16}, {50, 5}, {64, 16}, {70, 34}, {68, 78}, {68, 78}})
        .shade(kGold, 1.8f);
    brush.curve({{37, 72}, {37, 72}, {36, 36}, {40, 23}, {50, 14}, {60, 23}, {64, 36}, {63, 72}, {63, 72}})
        .shade(kSapphire, 1.3f);
    for (const Point stud : {Point{43, 32}, Point{57, 32}, Point{50, 42}, Point{43, 52}, Point{57, 52}, Point{50, 24}})
        brush.circle(stud, 1.5f).fill(kGold.light).rim(kSapphire.dark, 0.6f);
    brush.box({35, 61, 30, 9}, 3).shade(kSapphire, 1.3f);
    brush.box({35, 69, 30, 10}, 1).shade(kGold, 1.3f);
    for (const float x : {43.0f, 50.0f, 57.0f}) brush.box({x - 2, 71, 4, 6}, 1).fill(kGold.dark, 0.5f);
    // These are left edges. The arms cover 28 to 35 and 65 to 72, and the seat fills exactly the
    // 30 units between them.
    for (const float x : {28.0f, 65.0f}) {
        brush.box({x, 56, 7, 23}, 2).shade(kGold, 1.3f);
        brush.circle({x + 3.5f, 55}, 4.6f).shade(kGold, 1.3f);
    }
    brush.within({40, -3, 20, 16}, [&] { emblem::crown(brush); });
}

void bell(Brush& brush) {
    ground(brush, kGrass);
    // The base's near top corner lies at 98 - 22 = 76. The door at 18 is in the middle of a wall
    // 36 long.
    const Block base{{50, 98}, 36, 36, 22};
    shadeBelow(brush, base);
    paint(brush, base, kStone, masonry::Fabric::Stone);
    cover(brush, base, kCobbles);
    masonry::door(brush, base.leftWall(), 18, 10, 16);
    for (const float along : {11.0f, 25.0f}) masonry::window(brush, base.rightWall(), along, 8, 4, 8);
    // The posts share one size but are not painted together. Two are set before the bell and its
    // glow and the third after them, so the place of each call decides what it covers or is
    // covered by.
    const auto post = [&](Point foot) { tower(brush, foot, 3.6f, 36, kParchment); };
    post({50, 44});
    post({21, 58});
    // As high as a house, and one can hear it in three lands.
    brush.circle({50, 46}, 27).fillOut(0xffe9a0, 0xffd25a, 0.6f, 0);
    // The hanger ends at 32, below the bell's top at 30, and is painted first so that the bell
    // hides the joint.
    brush.path({{50, 22}, {50, 32}}).line(kWood.dark, 5).line(kWood.middle, 3);
    brush
        .curve({{31, 66},
                {31, 66},
                {37, 57},
                {38, 44},
                {43, 33},
                {50, 30},
                {57, 33},
                {62, 44},
                {63, 57},
                {69, 66},
                {69, 66},
                {50, 73}})
        .shade(kGold, 1.8f);
    brush.curve({{42, 36}, {47, 33}, {45, 46}, {43, 60}, {38, 62}, {41, 52}}).fill(0xffffff, 0.5f);
    brush.bend({{35, 60}, {50, 65}, {65, 60}}).line(kGold.dark, 1.8f);
    brush.bend({{38.5f, 46}, {50, 50}, {61.5f, 46}}).line(kGold.dark, 1.4f);
    // Painted after the bell so that it shows below the rim.
    brush.circle({50, 72}, 4.2f).shade(kBronze, 1.1f);
    post({79, 58});
    // The eaves are one unit longer each way than the base, so the roof stands out a little. They
    // and the roof come last and cover the upper ends of the posts.
    const Block eaves{{50, 45}, 37, 37, 3};
    paint(brush, eaves, kWood);
    pyramid(brush, eaves, 17, kRuby);
    brush.circle({50, 5.5f}, 2.6f).shade(kGold, 0.9f);
}

// No round patch of ground here: the soft green banks of the river take its place and must lie
// under the water.
void longBridge(Brush& brush) {
    // The river comes down from the left.
    brush.soft(4, [&] {
        brush.curve({{6, 50}, {34, 50}, {64, 65}, {93, 92}, {62, 95}, {32, 86}, {6, 74}}).fill(kGrass.dark, 0.7f);
    });
    brush.curve({{4, 52}, {34, 53}, {62, 67}, {94, 94}, {62, 97}, {32, 85}, {4, 73}})
        .fillDown(kWater.light, kWater.middle);
    for (const auto& [from, to] : {std::pair{Point{10, 58}, Point{28, 64}},
                                   {Point{52, 88}, Point{70, 94}},
                                   {Point{34, 82}, Point{48, 90}},
                                   {Point{70, 82}, Point{84, 92}}})
        brush.bend({from, (from + to) / 2 + Point{0, -2}, to}).line(0xffffff, 1.4f, 0.7f);
    // A block with one short side of 13 and one long side of 76. The long right wall is the one
    // that faces the river, and the arches are measured along it.
    const Block bridge{{15, 98}, 13, 76, 15};
    paint(brush, bridge, kStone, masonry::Fabric::Stone);
    const masonry::Wall side = bridge.rightWall();
    for (const float middle : {14.0f, 30.0f, 46.0f, 62.0f}) {
        // Turns a place within an arch into a point on the slanting wall, so the arch can be
        // written as if seen from the front. The arches are 12.8 wide and 16 apart, which leaves
        // piers of 3.2; at both ends of the wall 7.6 units stay free. They start one unit below
        // the wall's foot so that no stone shows beneath the water.
        const auto at = [&](float x, float up) { return side.at(middle + x, up); };
        brush.curve({at(-6.4f, -1), at(-6.4f, -1), at(-6, 5), at(0, 10.5f), at(6, 5), at(6.4f, -1), at(6.4f, -1)})
            .fillDown(0x14293a, 0x3f88aa)
            .line(kStone.light, 1.8f)
            .line(kStone.dark, 0.8f);
    }
    cover(brush, bridge, kCobbles);
    // The stones of the parapet begin at 15 up, the height of the bridge, and so must be changed
    // along with it. They come after the paving, which would otherwise cover them.
    for (const float along : steps(3, 74, 5.5f)) paint(brush, masonry::Wall{side.at(along, 15), 1, 3.4f, 3.2f}, kStone);
    // Two carts are on their way to the market.
    for (const Point at : {Point{36, 72}, Point{60, 60}}) prop::cart(brush, at, kGold);
    for (const Point foot : {Point{14, 91}, Point{86, 56}}) {
        tower(brush, foot, 8, 29, kStone);
        masonry::crown(brush, foot - Point{0, 29}, 8, kStone);
        // The roof starts 4 units above the battlements' foot and is slightly narrower than the
        // tower, so it rises from inside them.
        cone(brush, foot - Point{0, 33}, 7.6f, 17, kRuby);
        brush.box({foot.x - 3, foot.y - 21, 4.6f, 8}, 2.2f).fillDown(0xffe38a, 0xe28b2a).line(0x2b1a0d, 0.9f);
    }
}

void hundredMills(Brush& brush) {
    ground(brush, kGrass);
    // Everything hangs on the foot and is multiplied by the size, so one drawing serves for near
    // and far mills. Some thin outlines keep their width at any size.
    const auto mill = [&](Point foot, float size, const Ink& roof, float turn) {
        // The sails turn about this point in front of the roof. For the large mill, with its foot
        // at (46, 92) and size 1.12, it comes to (42.64, 43.84).
        const Point hub = foot + Point{-3, -43} * size;
        brush.ellipse(foot + Point{9, 2} * size, 17 * size, 6 * size).fill(0x101a24, 0.3f);
        tower(brush, foot, 12 * size, 9 * size, kStone);
        tower(brush, foot - Point{0, 9 * size}, 9.4f * size, 30 * size, kParchment);
        brush.box({foot.x - 4 * size, foot.y - 5 * size, 6 * size, 11 * size}, 3 * size)
            .fill(kWood.dark)
            .rim(0x1c0f06, 0.8f);
        for (const float up : {20.0f, 31.0f})
            brush.box({foot.x + 1 * size, foot.y - up * size, 3.4f * size, 5 * size}, 1)
                .fillDown(0xffe38a, 0xe28b2a)
                .rim(kWood.dark, 0.7f);
        cone(brush, foot - Point{0, 38 * size}, 12 * size, 15 * size, roof);
        for (const float quarter : {0.0f, 90.0f, 180.0f, 270.0f})
            brush.turned(hub, turn + quarter, [&] {
                // A single sail is drawn pointing right and turned into its four places. The cloth
                // lies on one side of the arm, and because the whole sail is turned, it trails the
                // same way on all four.
                brush.path({hub, hub + Point{26 * size, 0}}).line(kWood.dark, 2 * size);
                brush.box({hub.x + 6 * size, hub.y, 20 * size, 7 * size}).shade(kCloth, 0.9f);
                for (const float x : {11.0f, 16.0f, 21.0f})
                    brush.path({hub + Point{x, 0} * size, hub + Point{x, 7} * size}).line(kWood.middle, 0.7f);
            });
        brush.circle(hub, 2.6f * size).shade(kWood, 0.8f);
    };
    // The mills go from far to near: each foot lies lower, each size is larger, and the near mill
    // may cover the others. Different turns keep the sails from standing alike.
    mill({50, 52}, 0.55f, kTiles, 12);
    mill({20, 62}, 0.66f, kSapphire, 40);
    mill({80, 64}, 0.7f, kTiles, 70);
    mill({46, 92}, 1.12f, kRuby, 24);
    prop::sacks(brush, {{66, 94}, {72, 97}});
    prop::cart(brush, {86, 93}, kGold);
    prop::hay(brush, {{20, 92}});
}

void queensGarden(Brush& brush) {
    constexpr Ink kRose{0xffc2d4, 0xe0628a, 0x6b1f3a};
    const Block terrace{{50, 99}, 48, 48, 5};
    shadeBelow(brush, terrace);
    paint(brush, terrace, kMarble, masonry::Fabric::Stone);
    cover(brush, terrace, kGrass);
    brush.path({{50, 93}, {50, 47}}).line(kCobbles.middle, 7);
    brush.path({{27, 58}, {73, 82}}).line(kCobbles.middle, 6);
    brush.path({{73, 58}, {27, 82}}).line(kCobbles.middle, 6);
    // The two lengths say which way the hedge runs from its near corner. The roses go on the
    // longer wall; with equal lengths it would be the right one, and the loop's limit fits either
    // case.
    const auto hedge = [&](Point corner, float left, float right) {
        const Block block{corner, left, right, 6};
        paint(brush, block, kLeaf);
        cover(brush, block, {0xa6cf68, 0x6da645, 0x17381a});
        for (float along = 2; along < std::max(left, right); along += 4.6f) {
            const Point at = left > right ? block.leftWall().at(along, 5) : block.rightWall().at(along, 5);
            // The colour comes from the place, so the picture is the same each time. At 2 the
            // number is 20, which leaves 0 by 4 and gives pink; at 6.6 it is 66, which leaves 2
            // and gives the pale rose. Another spacing changes the pattern.
            brush.circle(at, 1.5f).fill(static_cast<int>(along * 10) % 4 < 2 ? kRose.middle : 0xfff2f6);
        }
    };
    // The far hedges are painted before the summer house and the near pair after it, so the house
    // stands between them.
    hedge({9, 72}, 4, 38);
    hedge({91, 72}, 38, 4);
    // A summer house under roses.
    tower(brush, {50, 74}, 21, 4, kMarble);
    // The far columns come before the light inside, the near four after it. This order makes the
    // house look hollow; the ring of the roof then covers the tops of both rows.
    for (const Point foot : {Point{37, 66}, Point{63, 66}}) tower(brush, foot, 2.2f, 24, kMarble);
    brush.ellipse({50, 62}, 9, 10).fillOut(0xfff0b8, 0xffd27a, 0.6f, 0);
    for (const Point foot : {Point{32, 72}, Point{68, 72}, Point{43, 78}, Point{57, 78}})
        tower(brush, foot, 2.4f, 28, kMarble);
    tower(brush, {50, 46}, 21, 3.4f, kMarble);
    brush.curve({{29, 43}, {29, 43}, {30, 26}, {50, 12}, {70, 26}, {71, 43}, {71, 43}, {50, 53}}).shade(kRose, 1.6f);
    // The ribs spread from the top of the dome. For x = 38 the rib passes 39.2 and ends at 35.6,
    // while the one at 50 stays straight.
    for (const float x : {38.0f, 50.0f, 62.0f})
        brush.bend({{50, 13}, {50 + (x - 50) * 0.9f, 30}, {x + (x - 50) * 0.2f, 48}}).line(kRose.dark, 0.9f, 0.6f);
    brush.curve({{34, 38}, {36, 26}, {46, 18}, {40, 30}}).fill(0xffffff, 0.45f);
    brush.circle({50, 11}, 3).shade(kGold, 0.9f);
    hedge({24, 84}, 20, 4);
    hedge({76, 84}, 4, 20);
    for (const Spot& bush : {Spot{{36, 88}, 5}, {{64, 88}, 5}, {{14, 70}, 4.6f}, {{86, 70}, 4.6f}}) {
        brush.circle(bush.at, bush.size).shade(kLeaf, 1);
        for (const Point rose : {Point{-2, -1.6f}, Point{1.6f, -2.2f}, Point{0.4f, 1.6f}})
            brush.circle(bush.at + rose, 1.4f).fill(kRose.middle);
    }
    tower(brush, {50, 92}, 7, 3, kMarble);
    // The water lies at 92 - 3 = 89, the top of the basin, and the jet rises and falls back within
    // it.
    brush.ellipse({50, 89}, 5.4f, 2.4f).fill(kWater.light);
    brush.bend({{46, 88}, {48, 80}, {50, 79}, {52, 80}, {54, 88}}).line(0xe9fbff, 1.3f);
}

void eyeOfTheSun(Brush& brush) {
    ground(brush, kSand);
    brush.circle({50, 22}, 40).fillOut(0xfff3b0, 0xffb340, 0.8f, 0);
    brush.polygon({{4, 88}, {50, 28}, {50, 100}}).fillDown(kSand.light, kSand.middle).rim(kSand.dark, 1.4f);
    brush.polygon({{50, 28}, {96, 88}, {50, 100}}).fillDown(kSand.middle, 0xa77b45).rim(kSand.dark, 1.4f);
    // The courses shrink toward the tip in step with the sides. At a share of 0.5 the ends are
    // (27, 58) and (73, 58) and the corner is (50, 64), each halfway down its edge. The numbers
    // 46, 60 and 72 come from the two faces above and must change with them.
    for (const float share : {0.3f, 0.5f, 0.7f, 0.88f}) {
        const Point foot{50, 28 + 72 * share};
        brush.path({{50 - 46 * share, 28 + 60 * share}, foot, {50 + 46 * share, 28 + 60 * share}})
            .line(kSand.dark, 1, 0.5f);
    }
    // The sun covers the tip of the pyramid at y = 28. White, iris and pupil follow on the same
    // centre, from large to small.
    brush.star({50, 22}, 16, 23, 15).shade(kGold, 1.2f);
    brush.curve({{34, 22}, {34, 22}, {50, 12}, {66, 22}, {66, 22}, {50, 32}}).fill(0xfffdf0).line(kGold.dark, 1.2f);
    brush.circle({50, 22}, 6.5f).shade(kAmber, 0.8f);
    brush.circle({50, 22}, 2.8f).fill(0x1a0d04);
}

void saltPalace(Brush& brush) {
    ground(brush, kSand);
    // The point is the middle of the dome's foot. The outline rises 1.6 radii above it and sinks
    // 0.4 below, so the near edge looks round. The ball has a fixed part of 0.8 so that it stays
    // visible on small domes: a radius of 17 gives 3.52, and 6.5 gives 1.84.
    const auto dome = [&](Point at, float radius) {
        brush
            .curve({at - Point{radius, 0}, at - Point{radius, 0}, at + Point{-radius * 0.95f, -radius * 0.8f},
                    at - Point{0, radius * 1.6f}, at + Point{radius * 0.95f, -radius * 0.8f}, at + Point{radius, 0},
                    at + Point{radius, 0}, at + Point{0, radius * 0.4f}})
            .shade(kTurquoise, 1.1f);
        brush.circle(at - Point{0, radius * 1.7f}, radius * 0.16f + 0.8f).shade(kGold, 0.6f);
    };
    for (const float x : {14.0f, 86.0f}) {
        tower(brush, {x, 80}, 5.5f, 44, kMarble);
        dome({x, 36}, 6.5f);
    }
    const Block hall{{50, 95}, 30, 30, 24};
    paint(brush, hall, kMarble);
    cover(brush, hall, kMarble);
    // The drum carries the dome: 60 - 8 = 52 is its top and the dome's foot, and the dome's radius
    // of 17 reaches one unit past the drum.
    tower(brush, {50, 60}, 16, 8, kMarble);
    dome({50, 52}, 17);
    for (const float along : {8.0f, 20.0f}) {
        masonry::door(brush, hall.leftWall(), along, 7, 15);
        masonry::door(brush, hall.rightWall(), along, 7, 15);
    }
}

void glassDesert(Brush& brush) {
    constexpr Ink kGlass{0xf0fff9, 0x86dcc6, 0x1f6f66};
    constexpr Ink kDeepGlass{0xc9f7ff, 0x4fb3c4, 0x14505f};
    ground(brush, kSand);
    // Lightning has turned the sand to glass.
    brush.circle({50, 48}, 44).fillOut(0xd8fff4, 0x9ff0da, 0.5f, 0);
    brush.curve({{8, 86}, {28, 78}, {52, 76}, {78, 79}, {93, 87}, {70, 95}, {36, 96}})
        .fillDown(0xd6fff5, 0x5fc4b4)
        .rim(kSand.dark, 1.2f);
    // The first entry names the tuple and so fixes the type for the whole list; the others are
    // converted to it. Its numbers must therefore stay floats. These darker stones come first and
    // form the back row.
    for (const auto& [foot, height, lean] :
         {std::tuple{Point{30, 80}, 46.0f, -20.0f}, {Point{70, 80}, 50.0f, 20.0f}, {Point{42, 80}, 66.0f, -7.0f}})
        crystal(brush, foot, 13, height, lean, kDeepGlass);
    // The tallest stone leads, and those after it grow shorter, from 44 down to 20, so the front
    // row does not hide it. Stones left of the middle have a negative lean and those on the right
    // a positive one.
    crystal(brush, {58, 83}, 21, 78, 6, kGlass);
    crystal(brush, {35, 88}, 14, 44, -13, kGlass);
    crystal(brush, {78, 87}, 12, 34, 22, kGlass);
    crystal(brush, {50, 93}, 12, 28, -3, kDeepGlass);
    crystal(brush, {20, 89}, 10, 25, -27, kGlass);
    crystal(brush, {66, 94}, 9, 20, 14, kGlass);
    for (const Point at : {Point{62, 14}, Point{32, 42}, Point{80, 52}, Point{46, 30}, Point{22, 70}})
        brush.star(at, 4, 6, 1.3f).fill(0xffffff);
}

void caravanStar(Brush& brush) {
    ground(brush, kSand);
    brush.circle({50, 16}, 26).fillOut(0xfff3b0, 0xffd25a, 0.8f, 0);
    brush.polygon({{43, 84}, {46, 28}, {50, 22}, {54, 28}, {57, 84}, {50, 88}}).shade(kSand, 1.4f);
    // Repeats the right half of the pillar's outline to lay it in shade. Both shapes must keep the
    // same points, or the shade will leave the stone.
    brush.polygon({{50, 22}, {54, 28}, {57, 84}, {50, 88}}).fill(kSand.dark, 0.35f);
    brush.star({50, 14}, 8, 17, 6).shade(kGold, 1.1f);
    marquee(brush, {20, 86}, 26, kRuby, kGold);
    marquee(brush, {80, 86}, 26, kSapphire, kGold);
}

void tombOfKings(Brush& brush) {
    constexpr Ink kCliff{0xe9b183, 0xb97350, 0x4c2417};
    ground(brush, kSand);
    const std::array cliff{Point{1, 92},  Point{4, 66},  Point{10, 58}, Point{11, 40}, Point{20, 34},
                           Point{24, 18}, Point{36, 14}, Point{44, 5},  Point{58, 8},  Point{66, 16},
                           Point{78, 20}, Point{82, 38}, Point{92, 46}, Point{94, 64}, Point{99, 92}};
    brush.polygon(cliff).fillDown(kCliff.light, kCliff.middle).rim(kCliff.dark, 1.7f);
    // The layers run from x = 0 to 100 and the shade even to 101, past the ragged edge of the
    // cliff. They need this limit, and it holds for the outline painted just before.
    brush.inside([&] {
        // The rock lies in layers, and its right side in the shade.
        for (const auto& [y, shade] :
             {std::pair{24.0f, 0xf6cfa4u}, {38.0f, 0x9c5a3cu}, {52.0f, 0xf0c095u}, {70.0f, 0x9c5a3cu}})
            brush.bend({{0, y + 3}, {26, y - 2}, {52, y + 2}, {76, y - 1}, {100, y + 4}}).line(shade, 4, 0.5f);
        brush.polygon({{72, 0}, {80, 30}, {76, 60}, {82, 94}, {101, 94}, {101, 0}}).fill(kCliff.dark, 0.35f);
        for (const float x : {14.0f, 22.0f, 84.0f, 91.0f})
            brush.path({{x, 44}, {x + 2, 62}, {x - 1, 90}}).line(kCliff.dark, 1, 0.5f);
    });
    // A temple, cut out of the rock.
    brush.polygon({{23, 92}, {23, 42}, {77, 42}, {77, 92}}).fillDown(0x5a2c1b, 0x2a130b);
    brush.polygon({{18, 43}, {50, 22}, {82, 43}}).shade(kSand, 1.6f);
    brush.polygon({{27, 40.5f}, {50, 26}, {73, 40.5f}}).fill(kSand.dark, 0.5f);
    brush.within({42, 27, 16, 14}, [&] { emblem::crown(brush); });
    brush.box({19, 42, 62, 6}, 0.5f).shade(kSand, 1.2f);
    brush.box({42, 58, 16, 34}, 1).fillDown(0x060302, 0x2a160c).line(kSand.light, 2).line(kSand.dark, 0.8f);
    brush.ellipse({50, 88}, 6, 3).fillOut(0xffb45a, 0xff7a1a, 0.7f, 0);
    // The inner columns end at x = 41.2 and begin again at 58.8, so the doorway between 42 and 58
    // stays open to view.
    for (const float x : {27.0f, 38.0f, 62.0f, 73.0f}) {
        brush.box({x - 3.2f, 48, 6.4f, 42}, 1).fillDown(kSand.light, kSand.middle).rim(kSand.dark, 1);
        for (const float groove : {-1.1f, 1.1f})
            brush.path({{x + groove, 52}, {x + groove, 87}}).line(kSand.dark, 0.7f, 0.5f);
        brush.box({x - 4.4f, 47, 8.8f, 3.4f}, 0.6f).shade(kSand, 0.8f);
    }
    for (int i = 0; i < 3; ++i) {
        // Here the steps go from the top down and grow wider, with half widths of 32, 36 and 40.
        // They are 3.6 high at a distance of 3.4, which closes the joints, and they cover the feet
        // of the columns at y = 90.
        const float half = 32 + 4 * static_cast<float>(i);
        brush.box({50 - half, 89 + 3.4f * static_cast<float>(i), half * 2, 3.6f}, 0.5f).shade(kSand, 0.9f);
    }
    // Two kings of stone sit before it, with their hands on their knees.
    for (const float x : {14.0f, 86.0f}) {
        // Each king is stacked from seat, body, lap, legs, head and crown. The lap must follow the
        // body, and the legs the lap, for the figure to seem to sit facing us.
        brush.box({x - 8, 84, 16, 14}, 1).shade(kSand, 1.2f);
        brush.box({x - 6, 64, 12, 18}, 3).shade(kSand, 1.2f);
        brush.box({x - 7, 78, 14, 8}, 2).shade(kSand, 1.2f);
        for (const float side : {-3.4f, 3.4f}) brush.box({x + side - 2, 82, 4, 13}, 1).shade(kSand, 0.9f);
        brush.circle({x, 59}, 5).shade(kSand, 1.2f);
        brush
            .polygon(
                {{x - 5.4f, 57}, {x - 5.4f, 49}, {x - 2, 53}, {x, 48}, {x + 2, 53}, {x + 5.4f, 49}, {x + 5.4f, 57}})
            .shade(kGold, 0.9f);
    }
}

void singingDunes(Brush& brush) {
    constexpr Ink kPipe{0xf3cf9a, 0xc08a58, 0x55301a};
    const auto dune = [&](std::initializer_list<Point> crest, float foot, float shade) {
        // The crest is kept as a vector because it is used twice, as the upper edge of the outline
        // and as the pattern for the ripples. It must hold at least one point, since its first and
        // last are read without a test.
        const std::vector<Point> line(crest);
        // The outline drops from both ends of the crest straight down to the foot. Each lower
        // corner is given twice, like other sharp corners in these scenes.
        std::vector<Point> outline{{line.front().x, foot}, {line.front().x, foot}};
        outline.insert(outline.end(), line.begin(), line.end());
        outline.insert(outline.end(), 2, Point{line.back().x, foot});
        brush.curve(outline).fillDown(kSand.light, mixed(kSand.middle, kSand.dark, shade)).rim(kSand.dark, 1.2f);
        brush.inside([&] {
            for (float down = 7; down < 50; down += 5) {
                // Each ripple starts from the crest itself and not from the ripple before, so the
                // shifts do not add up. At 12 down the copy lies 6 to the right. Copies that leave
                // the dune at the right or below are cut off by its outline.
                std::vector<Point> ripple = line;
                for (Point& at : ripple) at = at + Point{down * 0.5f, down};
                brush.bend(ripple).line(kSand.dark, 1.1f, 0.28f);
            }
        });
    };
    // The far dune comes before the pipes and the near one after them, so the rock stands between
    // two rows of sand.
    dune({{4, 74}, {22, 56}, {40, 50}, {62, 60}, {96, 72}}, 88, 0.1f);
    // The wind has bored its pipes into the rock.
    const auto pipe = [&](float x, float foot, float top, float thick) {
        brush
            .curve({{x - thick, foot},
                    {x - thick, foot},
                    {x - thick * 0.8f, (foot + top) / 2},
                    {x - thick, top + 3},
                    {x, top},
                    {x + thick, top + 3},
                    {x + thick * 0.7f, (foot + top) / 2},
                    {x + thick, foot},
                    {x + thick, foot}})
            .shade(kPipe, 1.5f);
        brush.inside([&] {
            for (float y = top + 9; y < foot; y += 9)
                brush.bend({{x - thick, y}, {x, y + 2}, {x + thick, y - 1}}).line(0xf9e0b8, 2, 0.55f);
            // The strip of shade starts a quarter of the thickness right of the middle and reaches
            // past the edge; the pipe's outline trims it to the curved side.
            brush.box({x + thick * 0.25f, top, thick, foot - top}).fill(kPipe.dark, 0.3f);
        });
        brush.ellipse({x, top + 2.5f}, thick * 0.62f, 1.9f).fill(0x2a1508);
        // The holes lie at shares of the pipe's height, so they move with it. In the middle pipe,
        // from 9 to 82, they come to about 26.5 and 41.1.
        for (const float y : {0.24f, 0.44f})
            brush.ellipse({x - thick * 0.1f, top + (foot - top) * y}, thick * 0.34f, thick * 0.55f)
                .fill(0x2a1508)
                .line(0xf9e0b8, 0.6f);
    };
    // The pipes go from the outside in, and the tallest and thickest comes last. Their feet are
    // set close: 22 + 6 and 35 - 7 both give 28, and 66 + 7.5 and 80 - 6.5 both give 73.5. A new
    // thickness opens a gap or an overlap.
    pipe(22, 74, 34, 6);
    pipe(80, 78, 30, 6.5f);
    pipe(35, 76, 18, 7);
    pipe(66, 78, 14, 7.5f);
    pipe(50, 82, 9, 8.5f);
    dune({{5, 91}, {18, 80}, {36, 75}, {54, 82}, {74, 77}, {95, 91}}, 97, 0.25f);
    // One sees it sing.
    for (const auto& [from, length] :
         {std::pair{Point{58, 22}, 36.0f}, {Point{74, 40}, 22.0f}, {Point{4, 36}, 22.0f}}) {
        brush.bend({from, from + Point{length * 0.3f, -5}, from + Point{length * 0.6f, 2}, from + Point{length, -4}})
            .line(0xfffbe6, 2.4f, 0.9f);
        // The note hangs above the gust at 72 percent of its length. For the first gust, from (58,
        // 22) with length 36, that is about (83.9, 15).
        const Point note = from + Point{length * 0.72f, -7};
        brush.path({note, note + Point{0, -10}, note + Point{5, -8}}).line(0x7a4a1a, 3).line(0xfff3c4, 1.6f);
        brush.ellipse(note - Point{2, 0}, 3, 2.3f).fill(0xfff3c4).line(0x7a4a1a, 0.7f);
    }
}

}  // namespace

// The scenes have no names outside their unnamed namespace and are reached through this table, so
// a place in it is what tells one from another. Moving an entry changes which scene a given index
// yields.
std::span<void (*const)(Brush&)> landmarks() {
    // The array must be static, because the span returned only points to it and would otherwise
    // outlive it. The count is written out: one scene too many does not compile, but one too few
    // leaves a null pointer at the end, so change the number along with the list.
    static constexpr std::array<void (*)(Brush&), 18> kLandmarks{
        crownOfIce,  frostGate,   wolfShrine,  hallOfWinds, starWell,     dawnTower,
        goldenOak,   riverThrone, bell,        longBridge,  hundredMills, queensGarden,
        eyeOfTheSun, saltPalace,  glassDesert, caravanStar, tombOfKings,  singingDunes};
    return kLandmarks;
}

}  // namespace building
