/*
 * Paints small scenes of townspeople, animals and props, one function for each scene, and keeps
 * nothing between calls. The number beside the brush is a step of a movement in many scenes; in
 * others it chooses a person, a livery or the state of a tree. People come from townsfolk, often
 * by way of put or putTurned, and busy turns a step into what they do. Props are gathered as
 * solids in a Diorama, whose places are side, depth and height, and reach the picture only when
 * its paint is called. What is painted later covers what was there before.
 */
#include "sandbox/painter/town/StreetLife.h"

#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Sides.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/sculpture/Horse.h"
#include "sandbox/painter/town/Townsfolk.h"

using namespace ink;
using diorama::Diorama;
using townsfolk::Deed;
using townsfolk::Who;

namespace streetlife {

namespace {

/// A grown man.
constexpr float kHigh = 60;

void put(Brush& brush, Point foot, const townsfolk::Act& act) {
    townsfolk::paintOnGround(brush, foot, kHigh, act);
}

/// The same who looks to the left.
void putTurned(Brush& brush, Point foot, const townsfolk::Act& act) {
    // The shadow stays outside the mirrored call; within it, it would be turned over as well, and
    // fall to another side than the shadows of those whom put paints.
    townsfolk::throwShadow(brush, foot, kHigh);
    brush.mirrored(foot.x, [&] { townsfolk::paint(brush, foot, kHigh, act); });
}

/// What somebody does who is busy. From the third picture on somebody has called him: he looks up, and waves.
townsfolk::Act busy(Who who, Deed deed, int step, float aside = 40, int late = 0) {
    // Steps count from 0, so 2 is the third picture. The test looks at step without late: someone
    // with late 1 is already in movement 2 at step 1, but still looks up together with the others
    // at step 2. From then on the caller's aside gives way to 16.
    constexpr int kCalled = 2;
    return step < kCalled ? townsfolk::Act{who, deed, step + late, aside}
                          : townsfolk::Act{who, Deed::Cheers, step + late, 16};
}

void cask(Brush& brush, Point foot) {
    Diorama art;
    art.round({0, 0, 0}, 8, {0, 0, 9}, 9.4f, diorama::kTimber);
    art.round({0, 0, 9}, 9.4f, {0, 0, 18}, 8, diorama::kTimber);
    art.paint(brush, foot);
}

/// Who learns to fight begins with him.
void strawMan(Brush& brush, Point foot) {
    Diorama art;
    art.round({0, 0, 0}, 1.6f, {0, 0, 20}, 1.6f, diorama::kTimber);
    art.round({-13, 0, 33}, 1.6f, {13, 0, 33}, 1.6f, diorama::kTimber);
    art.round({0, 0, 17}, 6, {0, 0, 36}, 8, diorama::kStraw);
    art.ball({0, 0, 45}, {8, 8, 9}, diorama::kStraw);
    art.paint(brush, foot);
}

/// Of stones, with a chimney.
void hearth(Brush& brush, Point foot) {
    constexpr diorama::Matter kEmbers{{0xff9030, 0xe85414, 0x8c2408}, diorama::Kind::Plain, 0.9f};
    constexpr diorama::Matter kFlames{{0xfff0a0, 0xffc848, 0xff9828}, diorama::Kind::Plain, 1};
    Diorama art;
    // The parts stand on each other: the body ends at 20, where the hood begins, and 20 + 12 = 32
    // is where the chimney starts. Embers and flames lie at the front face, or the stones would
    // swallow them.
    art.block({0, 0, 0}, {30, 22, 20}, diorama::kWall);
    art.block({0, 10.6f, 4}, {16, 1, 11}, kEmbers);
    for (const auto& [x, high] : {std::pair{-4.4f, 6.0f}, {0.0f, 9.0f}, {4.4f, 5.0f}})
        art.round({x, 11.4f, 4}, 2.4f, {x, 11.4f, 4 + high}, 0.2f, kFlames);
    art.block({0, -2, 20}, {26, 18, 12}, diorama::kWall, 0, 0.5f, 0.5f);
    art.block({0, -2, 32}, {12, 9, 22}, diorama::kWall);
    art.paint(brush, foot);
}

}  // namespace

void drill(Brush& brush, int step) {
    strawMan(brush, {116, 88});
    // One of them is always late.
    put(brush, {14, 80}, busy(Who::Recruit, Deed::Thrusts, step, 56));
    put(brush, {58, 93}, busy(Who::Guard, Deed::Thrusts, step, 56, 1));
}

void forge(Brush& brush, int step) {
    hearth(brush, {98, 80});
    Diorama anvil;
    anvil.round({0, 0, 0}, 7, {0, 0, 11}, 6, diorama::kTimber);
    // Each block begins where the last one ends: 11 + 4 = 15, then 15 + 5 = 20, where the glowing
    // iron lies. Whoever changes one height has to move all above it.
    anvil.block({0, 0, 11}, {8, 6, 4}, {kIron, diorama::Kind::Metal});
    anvil.block({0, 0, 15}, {20, 8, 5}, {kIron, diorama::Kind::Metal});
    anvil.block({1, 0, 20}, {13, 3, 2}, {{0xfff0a0, 0xff9838, 0xc04010}, diorama::Kind::Plain, 0.9f});
    anvil.paint(brush, {64, 94});
    put(brush, {34, 93}, busy(Who::Smith, Deed::Hammers, step, 56));
    // Sparks fly in the second picture only. A step later busy lets the smith wave, and no hammer
    // strikes.
    if (step == 1) brush.star({62, 72}, 6, 9, 2).fill(0xffe88c);
}

void market(Brush& brush, int step) {
    brush.within({-20, -96, 200, 200}, [&] { building::stall(brush, {50, 92}, kRuby, kAmber); });
    put(brush, {14, 92}, busy(Who::Carpenter, Deed::Talks, step));
}

void chase(Brush& brush, int step) {
    put(brush, {16, 92}, busy(Who::Boy, Deed::Runs, step, 66));
    brush.within({28, 24, 78, 78}, [&] {
        Diorama geese;
        // Even and odd steps give the goose two poses by turns. It doesn't go through busy, so it
        // runs on when the boy has stopped to wave.
        diorama::goose(geese, {12, 0, 0}, step % 2 == 0);
        geese.paint(brush, {36, 86});
    });
}

void sweep(Brush& brush, int step) {
    put(brush, {40, 92}, busy(Who::Maid, Deed::Sweeps, step));
}

void chat(Brush& brush, int step) {
    put(brush, {26, 91}, busy(Who::Baker, Deed::Talks, step, 50));
    putTurned(brush, {72, 92}, busy(Who::Lady, Deed::Talks, step, 50, 1));
}

void robber(Brush& brush, int step) {
    constexpr int kTouched = 2;
    const Deed deed = step < kTouched ? Deed::Talks : Deed::Threatens;
    townsfolk::paintOnGround(brush, {50, 93}, 68, {Who::Robber, deed, step, 24});
}

void appleTree(Brush& brush, int picked) {
    constexpr diorama::Matter kApple{{0xffb098, 0xe03428, 0x7c1420}};
    Diorama art;
    diorama::tree(art, {0, 0, 0}, 62);
    // The number isn't a count of apples: 0 leaves five in the tree and no baskets, while 1 or 5
    // alike empty the tree and fill two baskets with three each.
    if (picked > 0) {
        for (const float x : {-17.0f, 16.0f}) {
            art.round({x, 10, 0}, 6, {x, 10, 7}, 7.4f, diorama::kStraw);
            for (const float aside : {-3.6f, 0.0f, 3.6f}) art.ball({x + aside, 12, 8.4f}, {2.6f, 2.6f, 2.6f}, kApple);
        }
    }
    for (const auto& [x, up] :
         {std::pair{-13.0f, 38.0f}, {4.0f, 31.0f}, {14.0f, 42.0f}, {-3.0f, 48.0f}, {-9.0f, 28.0f}})
        if (picked == 0) art.ball({x, 14, up}, {2.2f, 2.2f, 2.2f}, kApple);
    art.paint(brush, {50, 92});
}

void geese(Brush& brush, int /*number*/) {
    building::geese(brush);
}

void feast(Brush& brush, int step) {
    // From here on all are painted from far to near, by the height of their feet: 82, 82, 88, 93,
    // 94, 95. Some are a step ahead, so that the dancers don't move as one.
    putTurned(brush, {104, 82}, {Who::Lady, Deed::Cheers, step, 30});
    put(brush, {32, 82}, {Who::Carpenter, Deed::Cheers, step + 1, 30});
    cask(brush, {74, 88});
    put(brush, {4, 93}, {Who::Girl, Deed::Cheers, step, 50});
    put(brush, {50, 94}, {Who::Elder, Deed::Cheers, step + 1, 10});
    putTurned(brush, {92, 95}, {Who::Farmer, Deed::Drinks, step, 30});
}

void fear(Brush& brush, int step) {
    put(brush, {24, 88}, {Who::Grandmother, Deed::Trembles, step, 60});
    putTurned(brush, {66, 93}, {Who::Mason, Deed::Trembles, step + 1, 20});
}

void captain(Brush& brush, int step) {
    constexpr int kCaptain = 11069;
    cask(brush, {18, 88});
    townsfolk::paintGuest(brush, {50, 93}, kHigh, kCaptain, step);
}

void ownBanner(Brush& brush, int livery) {
    const Ink& cloth = kind::sideOf(livery, kSapphire);
    // This compares addresses, not colours. It holds only while sideOf hands back a reference to
    // kCorvane itself; a copy with the same colours would get a golden beast.
    const Ink& ink = &cloth == &kCorvane ? kCloth : kGold;
    brush.soft(4, [&] { brush.box({28, 12, 52, 66}).fill(0x182446, 0.5f); });
    brush.polygon({{18, 8}, {82, 8}, {82, 92}, {50, 78}, {18, 92}}).shade(cloth, 2.4f);
    if (const emblem::Beast beast = kind::beastOf(livery)) brush.within({24, 16, 52, 52}, [&] { beast(brush, ink); });
    brush.path({{12, 8}, {88, 8}}).line(0x38241c, 8).line(0xc89458, 4.4f);
}

void harvest(Brush& brush, int step) {
    constexpr diorama::Matter kCord{{0xd88c50, 0x94502c, 0x48200c}};
    constexpr diorama::Matter kEars{{0xffe896, 0xe4ac44, 0x8c5818}, diorama::Kind::Leaves};
    Diorama corn;
    const auto sheaf = [&](diorama::Place foot) {
        // Two cones meet at the waist: the straw narrows from 7 to 3.6 at height 11 and spreads to
        // 6 again at 20. The cord between them is 4.2 thick, more than the straw there, or it
        // would not be seen.
        const diorama::Place waist = foot + diorama::Place{0, 0, 11};
        corn.round(foot, 7, waist, 3.6f, diorama::kStraw);
        corn.round(waist, 4.2f, waist + diorama::Place{0, 0, 2}, 4.2f, kCord);
        corn.round(waist + diorama::Place{0, 0, 2}, 3.6f, waist + diorama::Place{0, 0, 9}, 6, diorama::kStraw);
        corn.ball(waist + diorama::Place{0, 0, 11}, {7.4f, 7, 6}, kEars);
    };
    for (const diorama::Place foot : {diorama::Place{-14, -10, 0}, {2, -13, 0}, {17, -8, 0}, {-5, 2, 0}, {11, 5, 0}})
        sheaf(foot);
    corn.paint(brush, {58, 84});
    put(brush, {0, 91}, busy(Who::Farmer, Deed::Sweeps, step, 56));
    putTurned(brush, {102, 93}, busy(Who::Maid, Deed::CarriesBasket, step, 50, 1));
}

void horses(Brush& brush, int step) {
    using sculpture::Horse;
    constexpr float kAdult = 0.34f;
    constexpr float kFoal = 0.21f;
    constexpr int kCalled = 2;
    const auto stand = [&brush](Point foot, float size, float aside, const Horse& horse) {
        townsfolk::throwShadow(brush, foot, 190 * size);
        sculpture::Sculpture sculpture;
        sculpture::horse(sculpture, sculpture::Place().at({}, {.aside = aside}), horse);
        sculpture.paint(brush, foot, size);
    };
    // The foal leaps at each odd step and lands a little aside. The white horse also needs to be
    // called, so it still stands at steps 1 and 2 and first rears at 3; the chestnut one takes no
    // notice of the step.
    const bool leaps = step % 2 == 1;
    stand({6, 78}, kAdult, 62, {.coat = Horse::Coat::Chestnut});
    stand({94, 84}, kAdult, -58,
          {.gait = step >= kCalled && leaps ? Horse::Gait::Rears : Horse::Gait::Stands, .coat = Horse::Coat::White});
    // The foal can't stand still.
    stand({leaps ? 54.0f : 48.0f, leaps ? 93.0f : 95.0f}, kFoal, 56,
          {.gait = leaps ? Horse::Gait::Leaps : Horse::Gait::Stands, .coat = Horse::Coat::Bay});
}

void mason(Brush& brush, int step) {
    Diorama stones;
    stones.block({}, {22, 15, 13}, diorama::kWall, 24);
    stones.block({17, 9, 0}, {9, 8, 6}, diorama::kWall, -12);
    stones.paint(brush, {66, 92});
    put(brush, {34, 92}, {Who::Mason, Deed::Hammers, step, 56});
    if (step == 1) brush.star({62, 74}, 5, 7, 2).fill(0xfff4d0);
}

void porter(Brush& brush, int step) {
    put(brush, {50, 92}, {Who::Farmer, Deed::CarriesStone, step, 50});
}

void hoist(Brush& brush, int step) {
    constexpr Point kMast{42, 93};
    constexpr Point kHands{58, 58};
    constexpr float kArm = 13;
    // A smaller number hangs higher: step 0 gives 74, step 3 gives 49, and kPulls gives 24. The
    // cast comes before the division, since whole numbers would leave the beam below until the
    // last pull. Steps beyond kPulls would lift it on towards the mast's arm.
    const float high = 74 - 50 * static_cast<float>(step) / kPulls;
    Diorama mast;
    mast.round({0, 0, 0}, 1.8f, {0, 0, 104}, 1.5f, diorama::kTimber);
    mast.round({-kArm, 0, 100}, 1.3f, {kArm, 0, 100}, 1.3f, diorama::kTimber);
    mast.round({0, 0, 84}, 1, {-kArm, 0, 99}, 1, diorama::kTimber);
    mast.paint(brush, kMast);
    // Where the arm, 100 high on the mast, comes out in the picture: only 84 above the foot. The
    // ropes are flat lines and don't follow the mast by themselves, so both must change together.
    constexpr Point kTop{kMast.x, 9};
    const auto rope = [&](Point from, Point to) { brush.path({from, to}).line(0x8c6c44, 1.4f); };
    rope(kTop + Point{kArm, 0}, kHands + Point{0, step % 2 == 1 ? 4.0f : -8.0f});
    const Point hook{kTop.x - kArm, high};
    rope(kTop - Point{kArm, 0}, hook);
    for (const float aside : {-14.0f, 14.0f}) rope(hook, hook + Point{aside, 8});
    Diorama beam;
    beam.block({0, 0, 0}, {44, 6, 6}, diorama::kTimber, 8);
    beam.paint(brush, hook + Point{0, 13});
    putTurned(brush, {68, 93}, {Who::Carpenter, Deed::Pulls, step, 40});
}

void cheer(Brush& brush, int who) {
    townsfolk::paintOnGround(brush, {47, 92}, 76, {townsfolk::anyone(who), Deed::Cheers, who, 20});
}

void friends(Brush& brush, int company) {
    // Company 3 asks for persons 6 and 7, company 4 for 8 and 9, so no number is asked for by two
    // companies.
    put(brush, {28, 91}, {townsfolk::anyone(2 * company), Deed::Cheers, company, 30});
    putTurned(brush, {72, 93}, {townsfolk::anyone(2 * company + 1), Deed::Cheers, company + 1, 30});
}

void sleeper(Brush& brush, int who) {
    Diorama boards;
    for (const float near : {-7.0f, 0.0f, 7.0f})
        boards.block({0.2f * near, near, 0}, {84, 6.4f, 7}, diorama::kTimber, 2);
    boards.paint(brush, {50, 70});
    // He is painted upright and the whole picture is turned, so his feet come from (45, 90) to
    // about (90, 55) and his head lies to the left, below the hat. It is paint and not
    // paintOnGround, whose shadow would be turned with him. The hat has to come last to cover his
    // face.
    brush.turned({50, 50}, -90, [&] {
        townsfolk::paint(brush, {45, 90}, 78, {townsfolk::anyone(who), Deed::Cheers, 0, 20});
    });
    brush.turned({24, 50}, -12, [&] {
        brush.ellipse({24, 51}, 15, 5).shade(kThatch, 1.4f);
        brush.curve({{15, 50}, {16, 38}, {24, 35}, {32, 38}, {33, 50}}).shade(kThatch, 1.4f);
        brush.path({{15.6f, 48}, {32.4f, 48}}).line(kWine.middle, 3);
    });
}

}  // namespace streetlife
