/*
 * Draws the seat of the town's lord, which grows with the level of his town. hallOfLevel() picks a
 * stage by level, lays worn ground if the stage wants it, lets the stage build into a fresh
 * diorama and then sets that on the plot. A Lord with house and level is handed down to the
 * stages, and in the stone ones the parts ask it whether they have grown or turned to gold.
 * Stronghold and great hall end with adorn(), which adds what the level has earned around the
 * terrace they describe. Coordinates run along the long side, towards the eye, and up.
 */
#include <algorithm>
#include <array>

#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"

using namespace architecture;
using diorama::Diorama;
using ink::kRuby;

namespace building {

namespace {

/// They are gilded before the hall itself.
constexpr int kAllTowers = 11;
constexpr Matter kGoldenTiles{{0xffd866, 0xd88c18, 0x6c3c10}, Kind::Tiles};

/// At each of these levels his seat grows into the sky or into its court, where everybody sees it from afar.
enum Growth : int { StrongCorners = 5, Gatehouse = 6, Chapel = 7, LeftTower = 8, RightTower = 9 };

/// Whose hall it is, and the level of his town.
struct Lord {
    const Ink& house;
    int level;

    bool has(Growth growth) const { return level >= growth; }

    /// Roofs get golden tops one after another, towers first. Below them they keep the colour of their house.
    bool hasGilded(int tower) const {
        constexpr int kFirst = 14;
        return level >= kFirst + tower;
    }
};

void spire(const Plot& plot, Place foot, float thick, float height, const Lord& lord, int tower) {
    plot.spire(foot, thick, height, roofsOf(lord.house));
    if (!lord.hasGilded(tower)) return;
    // Gold goes on as extra shells over a finished roof: a ring at the eaves and a cone over the
    // tip. With a thickness of 5 the cone begins 10.5 above the eaves and ends at 23.5, and
    // between the two the colour of the house stays visible.
    const Place eaves = foot + Place{0, 0, height + 2.8f};
    plot.post(eaves, 1.7f * thick, 0.7f, kGoldenTiles);
    plot.cone(eaves + Place{0, 0, 2.1f * thick}, 0.84f * thick, 2.6f * thick, kGoldenTiles);
}

/// Where the lord lives: a great hall with a door in its gable.
void residence(const Plot& plot, Place foot, const Lord& lord) {
    const Matter roof = roofsOf(lord.house);
    // Walls of 17 and a roof of 19 put the ridge 36 above the foot.
    const Hall hall{foot, {36, 22, 17}, 19};
    plot.raise(hall, kGranite, roof);
    // A cap over the ridge. At 30.4 the gable is still about 6.5 wide, so 9.6 covers it on both
    // sides, and the cap closes above the ridge at 38.6.
    if (lord.hasGilded(kAllTowers)) plot.block(foot + Place{0, 0, 30.4f}, {40, 9.6f, 8.2f}, kGoldenTiles, 1, 0.02f);
    for (const float along : {-13.0f, -6.5f, 0.0f, 6.5f, 13.0f}) {
        plot.window(hall.on(Side::Long, along, 4.6f), Side::Long, {3.2f, 7});
        // Buttresses between them.
        plot.block(hall.on(Side::Long, along + 3.25f, 0), {1.4f, 3.4f, 13}, kTrim, 1, 0.5f);
    }
    for (const float along : {-9.0f, 2.0f, 13.0f})
        plot.dormer(hall.on(Side::Long, along, 19.6f) - Place{0, 1.6f, 0}, 5, kTrim, roof);
    plot.door(hall.on(Side::Gable, 0, 0), Side::Gable, {5.4f, 7});
    for (const float along : {-7.2f, 7.2f})
        plot.banner(hall.on(Side::Gable, along, 14), Side::Gable, {3.4f, 9}, lord.house);
    plot.windows(hall, Side::Gable, {-3.4f, 3.4f}, 17, {2.2f, 5});
    plot.windows(hall, Side::Gable, {0}, 18, {2.2f, 5});
}

/// The square tower above all others.
void greatTower(const Plot& plot, Place foot, float height, const Lord& lord) {
    constexpr float kWide = 15;
    const Hall lookout{foot + Place{0, 0, height}, {kWide + 3, kWide + 3, 7}, 20};
    plot.block(foot, {kWide, kWide, height}, kGranite);
    // Widens upwards by 1.2, from the 15 of the shaft to exactly the 18 of the lookout above.
    plot.block(lookout.foot - Place{0, 0, 2}, {kWide, kWide, 2}, kTrim, 1.2f, 1.2f);
    for (const Side side : {Side::Long, Side::Gable})
        plot.banner(Hall{foot, {kWide, kWide, height}, 0}.on(side, 0, height - 3), side, {8, 17}, lord.house);
    plot.block(lookout.foot, lookout.size, kGranite);
    for (const Side side : {Side::Long, Side::Gable}) plot.windows(lookout, side, {-5, 0, 5}, 1.4f, {2.4f, 3});
    const Place top = lookout.foot + Place{0, 0, lookout.size.up};
    plot.block(top - Place{0, 0, 0.6f}, {kWide + 4, kWide + 4, 1}, kTrim);
    plot.pyramid(top + Place{0, 0, 0.4f}, kWide + 3, lookout.rise, roofsOf(lord.house));
    // The pyramid is about 9.7 wide at this height, so gold of 10.4 lies just outside it.
    if (lord.hasGilded(3)) plot.block(top + Place{0, 0, 9.6f}, {10.4f, 10.4f, 10.4f}, kGoldenTiles, 0.02f, 0.02f);
    plot.flag(top + Place{0, 0, 19}, 11, lord.house);
}

/// On both sides of the residence; they rise above its roof one after the other.
void highTowers(const Plot& plot, float ground, const Lord& lord) {
    // Both are always there; their level only makes them thicker and higher. The left one goes
    // from 36 to 44, the right one from 28 to 42.
    spire(plot, {-20, -8, ground}, lord.has(LeftTower) ? 5.6f : 4.6f, lord.has(LeftTower) ? 44.0f : 36.0f, lord, 2);
    spire(plot, {21, -11, ground}, lord.has(RightTower) ? 5.8f : 5, lord.has(RightTower) ? 42.0f : 28.0f, lord, 0);
}

/// At a corner of the wall, so far from its middle. Those on the left and on the right grow strong; before the hall
/// they stay low.
void cornerTower(const Plot& plot, Place foot, float height, const Lord& lord, int tower) {
    // The product is negative only where one coordinate is left of or behind the middle and the
    // other is not: at -28 and 28 on the left, and at 28 and -28 on the right. The corner nearest
    // to the eye and the one farthest from it stay low.
    const bool isStrong = lord.has(StrongCorners) && foot.x * foot.near < 0;
    if (!isStrong) return spire(plot, foot, 3.8f, height, lord, tower);
    spire(plot, foot, 5.6f, height + 9, lord, tower);
    plot.flag(foot + Place{0, 0, height + 35}, 9, lord.house);
}

/// Whoever comes rides through it, between two towers.
void gatehouse(const Plot& plot, Place foot, const Lord& lord, int tower) {
    const Hall gate{foot, {10, 15, 16}, 11};
    plot.raise(gate, kGranite, roofsOf(lord.house));
    plot.door(gate.on(Side::Gable, 0, 0), Side::Gable, {7, 7});
    plot.banner(gate.on(Side::Gable, 0, 20), Side::Gable, {5.4f, 10}, lord.house);
    for (const float aside : {-9.2f, 9.2f}) spire(plot, foot + Place{2, aside, 0}, 4.2f, 21, lord, tower++);
}

/// Its golden dome shines in the court.
void chapel(const Plot& plot, Place foot) {
    plot.post(foot, 6.2f, 6, kLimestone);
    for (const float aside : {-3.2f, 1.6f}) plot.window(foot + Place{aside, 6, 1.4f}, Side::Long, {1.8f, 4});
    // Begins 1 below the top of the round wall, so that no gap shows under the dome.
    plot.dome(foot + Place{0, 0, 5}, 6, kGoldenTiles);
}

/// A residence on its terrace.
void raiseKeep(const Plot& plot, const Lord& lord) {
    constexpr float kGround = 4;
    plot.block({}, {58, 58, kGround}, kFoundation);
    plot.block({0, 0, kGround}, {56, 56, 0.3f}, kPaving);
    plot.block({-5, 21, kGround}, {42, 12, 0.7f}, kLawn);
    highTowers(plot, kGround, lord);
    residence(plot, {1, 2, kGround}, lord);
    plot.bushes({{{-22, 23, kGround}, 2.6f}, {{-12, 24, kGround}, 2.2f}, {{-2, 23, kGround}, 2.8f}});
    plot.trees({{{9, 22, kGround}, 11}});
    plot.parapet({-28, 28, 0}, {28, 28, 0}, kGround + 2.4f, kGranite);
    plot.parapet({28, 28, 0}, {28, -28, 0}, kGround + 2.4f, kGranite);
    for (const auto& [x, near] : {std::pair{-28.0f, 28.0f}, {28.0f, -28.0f}, {28.0f, 28.0f}})
        cornerTower(plot, {x, near, 0}, 12, lord, kAllTowers);
    // Before there is a gatehouse, a plain door sits slightly outside the parapet at 28.
    if (lord.has(Gatehouse))
        gatehouse(plot, {29, 2, 0}, lord, kAllTowers);
    else
        plot.door({29.2f, 2, 0}, Side::Gable, {6, 5.2f});
    if (lord.has(Chapel)) chapel(plot, {-18, 21, kGround});
    plot.bushes({{{-20, 31, 0}, 2}, {{-10, 31, 0}, 2.2f}, {{12, 31, 0}, 2}, {{31, 18, 0}, 2.2f}, {{31, -12, 0}, 2}});
}

/// From there one sees who comes.
void lookout(const Plot& plot, Place foot, const Ink& house) {
    const auto up = [&](float high) { return foot + Place{0, 0, high}; };
    plot.block(foot, {10, 10, 34}, kLimestone);
    plot.block(up(34), {11, 11, 1.4f}, kBeam);
    plot.block(up(35), {10.6f, 10.6f, 2.6f}, kOak);
    for (const float x : {-4.6f, 4.6f}) {
        for (const float near : {-4.6f, 4.6f}) plot.post(up(35) + Place{x, near, 0}, 0.6f, 7, kBeam);
    }
    plot.pyramid(up(42), 11, 10, tilesOf(house));
    plot.flag(up(50), 10, house);
}

void firstHall(Diorama& art, const Lord& lord) {
    const Ink& house = lord.house;
    const Plot plot(art);
    // Stakes run only along the two sides behind the hall; in front they would hide it.
    plot.stakes({-28, -26, 0}, {27, -26, 0}, 8);
    plot.stakes({-28, -26, 0}, {-28, 24, 0}, 8);
    lookout(plot, {-19, -14, 0}, house);
    const Hall hall{{3, 4, 0}, {40, 24, 13}, 20};
    plot.raise(hall, kLimestone, tilesOf(house));
    plot.chimney({-10, -2, 18}, 18);
    plot.windows(hall, Side::Long, {-14, -5, 4, 13}, 4.5f, {3.4f, 3.6f});
    plot.door(hall.on(Side::Gable, 0, 0), Side::Gable, {5.6f, 6});
    plot.windows(hall, Side::Gable, {0}, 18, {3.4f, 3});
    for (const float along : {-7.6f, 7.6f}) plot.banner(hall.on(Side::Gable, along, 12), Side::Gable, {3.4f, 8}, house);
    plot.barrels({{28, -10, 0}, {27, -15, 0}});
    plot.crates({{-24, 20, 0}});
    plot.flowers({{-12, 19, 0}, {2, 19, 0}, {14, 19, 0}});
    plot.lantern({28, 13, 0});
}

void woodenHall(Diorama& art, const Lord& lord) {
    const Ink& house = lord.house;
    const Matter roof = roofsOf(house);
    const Plot plot(art, kGranite);
    plot.stakes({-29, -27, 0}, {28, -27, 0}, 10);
    plot.stakes({-29, -27, 0}, {-29, 26, 0}, 10);
    for (const Place foot : {Place{-20, -17, 0}, Place{22, -18, 0}}) {
        plot.spire(foot, 5, 34, roof);
        plot.flag(foot + Place{0, 0, 57}, 9, house);
    }
    // Beams and plaster above a storey of stone.
    const Hall hall = plot.frameAbove({{0, 3, 0}, {38, 26, 24}, 22}, 11, roof);
    plot.windows(hall, Side::Long, {-13, 0, 13}, 3.5f, {3.4f, 4.6f});
    plot.windows(hall, Side::Long, {-12, 0, 12}, -7, {3.2f, 3.6f});
    for (const float along : {-9.0f, 5.0f})
        plot.dormer(hall.on(Side::Long, along, 17) - Place{0, 2.5f, 0}, 5, kLime, roof);
    plot.windows(hall, Side::Gable, {-8, 0, 8}, 3.5f, {3.2f, 4.6f});
    plot.door(hall.on(Side::Gable, 0, -11), Side::Gable, {6, 5.4f});
    for (const float along : {-9.0f, 9.0f}) plot.banner(hall.on(Side::Gable, along, 1), Side::Gable, {3.6f, 8}, house);
    plot.sacks({{-24, 16, 0}, {-25, 20, 0}});
    plot.barrels({{26, -10, 0}, {27, -6, 0}});
    plot.flowers({{-12, 20, 0}, {2, 20, 0}, {14, 20, 0}});
}

// What a lord adorns his residence with.

/// Where it ends on each side, and how high it lies.
struct Terrace {
    float half;
    float ground;
};

void bannersOnTheLeft(const Plot& plot, const Terrace& at, const Ink& house) {
    for (const float x : {-19.0f, -7.0f, 5.0f, 17.0f})
        plot.banner({x, at.half + 1.2f, at.ground + 2.4f}, Side::Long, {4.4f, 6}, house);
}

void bannersOnTheRight(const Plot& plot, const Terrace& at, const Ink& house) {
    for (const float near : {-20.0f, -11.0f, 16.0f})
        plot.banner({at.half + 1.2f, near, at.ground + 2.4f}, Side::Gable, {4.4f, 6}, house);
}

/// A golden man with a raised sword.
void statue(const Plot& plot, Place foot) {
    const auto up = [&](float high) { return foot + Place{0, 0, high}; };
    plot.block(foot, {4.2f, 4.2f, 1}, kTrim);
    plot.block(up(1), {3.2f, 3.2f, 3}, kTrim);
    plot.cone(up(4), 1.7f, 8, diorama::kGilt);
    plot.ball(up(8), 1.4f, diorama::kGilt);
    plot.ball(up(10.4f), 1.1f, diorama::kGilt);
    plot.post(up(8) + Place{1.7f, 0, 0}, 0.4f, 4.4f, diorama::kGilt);
}

void statuesAtTheGate(const Plot& plot, const Terrace& at, const Ink&) {
    for (const float near : {-15.5f, 21.0f}) statue(plot, {at.half + 5, near, 0});
}

void flowerBeds(const Plot& plot, const Terrace& at, const Ink&) {
    // One row on the terrace behind the parapet, the other outside on the earth, so its height is
    // 0.
    for (const float x : {-22.0f, -15.0f, -8.0f, -1.0f, 6.0f}) plot.flowers({{x, at.half - 5, at.ground + 1}});
    for (const float x : {-22.0f, -14.0f, -6.0f, 2.0f, 10.0f}) plot.flowers({{x, at.half + 3.4f, 0}});
}

void guards(const Plot& plot, const Terrace& at, const Ink& house) {
    // Their middle is 3, where the gatehouse of the great hall stands, so they flank its entrance.
    for (const float near : {-8.4f, 14.4f}) {
        const Place foot{at.half + 5, near, 0};
        plot.cone(foot, 1.5f, 6.4f, {house});
        plot.ball(foot + Place{0, 0, 5.4f}, 1, {{0xe4ecf4, 0x8c98a8, 0x343c4c}, Kind::Metal});
        plot.post(foot + Place{1.6f, 0, 0}, 0.3f, 9, kBeam);
    }
}

/// The sun rises on the great tower's banner.
void goldenSun(const Plot& plot, const Terrace& at, const Ink&) {
    // What is added while this object lives counts as ornament, so it must stay until the last
    // ray.
    const diorama::Adding adding(plot.art(), diorama::Part::Ornament);
    const Place middle{-2.5f, -5.6f, at.ground + 37};
    plot.disc(middle, Side::Long, 3, 0.9f, diorama::kGilt);
    diorama::ring(8, [&](int, float turn) {
        const Place ray = diorama::around(turn, 1, 0);
        // The ring lies flat; its depth is turned into height here, which sets the rays upright
        // against the tower.
        const Place way{ray.x, 0, ray.near};
        // Rays start at 2.6, inside the disc of 3, so no gap opens between them. The art knows
        // nothing of the plot, so places go through at() first.
        plot.art().round(plot.at(middle + way * 2.6f), 0.9f, plot.at(middle + way * 6), 0.1f, diorama::kGilt);
    });
}

void fountain(const Plot& plot, const Terrace& at, const Ink&) {
    const Place foot{-9, at.half - 8, at.ground + 0.6f};
    plot.post(foot, 5, 1.6f, kTrim);
    // The water is narrower than the basin and ends at 1.8, just above the rim at 1.6, or it could
    // not be seen.
    plot.post(foot + Place{0, 0, 1}, 4.2f, 0.8f, diorama::kRiver);
    plot.post(foot, 0.9f, 6, kTrim);
    plot.post(foot + Place{0, 0, 5.4f}, 2.2f, 0.8f, diorama::kGilt);
    plot.ball(foot + Place{0, 0, 7.4f}, 1.3f, diorama::kGilt);
}

void statuesOnTheLeft(const Plot& plot, const Terrace& at, const Ink&) {
    for (const float x : {-19.0f, -7.0f, 5.0f}) statue(plot, {x, at.half + 5, 0});
}

void carpet(const Plot& plot, const Terrace& at, const Ink&) {
    // From 1.5 to 14.5 outside the edge of the terrace, in line with the gate.
    plot.block({at.half + 8, 3, 0}, {13, 5.4f, 0.5f}, {kRuby});
}

/// Lanterns on a rope from one roof to another.
void garland(const Plot& plot, Place from, Place to, const Ink& house) {
    constexpr int kLanterns = 10;
    constexpr float kSag = 9;
    const diorama::Adding adding(plot.art(), diorama::Part::Ornament);
    Place before = from;
    for (int i = 1; i <= kLanterns; ++i) {
        const float way = static_cast<float>(i) / kLanterns;
        // The sag is a parabola: 0 at both ends and the full 9 half way, since 4 * 9 * 0.5 * 0.5
        // is 9. At a tenth of the way it is 3.2.
        const Place next = from + (to - from) * way - Place{0, 0, 4 * kSag * way * (1 - way)};
        plot.art().round(plot.at(before), 0.25f, plot.at(next), 0.25f, kTrim);
        // None hangs at the end on the roof, so ten pieces of rope carry nine lanterns, which
        // alternate between ruby and the colour of the house.
        if (i < kLanterns) plot.ball(next - Place{0, 0, 1.4f}, 1.6f, {i % 2 == 0 ? house : kRuby});
        before = next;
    }
}

// From the great tower to those at the corners, and from one of these to the next.

constexpr Place kLookout{-3, -15, 57};
// Here `x` and `near` are only signs, 1 or -1. As in cornerTower(), opposite signs mean a strong
// and therefore higher tower.
constexpr Place getCornerTip(const Terrace& at, float x, float near) {
    return {x * at.half, near * at.half, x * near < 0 ? 49.0f : 33.0f};
}

void garlandOnTheLeft(const Plot& plot, const Terrace& at, const Ink& house) {
    // Half of the lookout's 18 is 9, so the rope starts at its corner.
    garland(plot, kLookout + Place{-9, 9, 0}, getCornerTip(at, -1, 1), house);
}

void garlandOnTheRight(const Plot& plot, const Terrace& at, const Ink& house) {
    garland(plot, kLookout + Place{9, 9, 0}, getCornerTip(at, 1, -1), house);
}

void garlandBefore(const Plot& plot, const Terrace& at, const Ink& house) {
    garland(plot, getCornerTip(at, -1, 1), getCornerTip(at, 1, 1), house);
}

void flagsOnTowers(const Plot& plot, const Terrace&, const Ink& house) {
    // The two high towers and the spire behind them, as greatHall() places them; whoever moves
    // those must change these places too.
    for (const Place tip : {Place{-20, -8, 75}, {12, -22, 74}, {21, -11, 74}}) plot.flag(tip, 10, house);
}

void cypress(const Plot& plot, Place foot) {
    plot.post(foot, 2.2f, 2.4f, kTrim);
    plot.cone(foot + Place{0, 0, 2}, 2.4f, 13, kHedge);
}

void cypressesOnTheLeft(const Plot& plot, const Terrace& at, const Ink&) {
    // They stand in the gaps between the statues at -19, -7 and 5.
    for (const float x : {-25.0f, -13.0f, -1.0f, 11.0f, 22.0f}) cypress(plot, {x, at.half + 6, 0});
}

void cypressesOnTheRight(const Plot& plot, const Terrace& at, const Ink&) {
    for (const float near : {-14.0f, 20.0f, 26.0f}) cypress(plot, {at.half + 6, near, 0});
}

// Every function takes the same three arguments, so that a table can hold them; those that need no
// house leave its name out.
struct Adornment {
    int level;
    void (*add)(const Plot& plot, const Terrace& at, const Ink& house);
};
// Each stays once its level is reached. Other things happen at the levels left out: at 7 the
// chapel comes, at 12 the great hall, and from 14 to 23 its ten towers turn golden one by one.
// What comes before 12 must fit both terraces.
constexpr Adornment kAdornments[] = {
    {5, bannersOnTheLeft},    {6, statuesAtTheGate},  {8, bannersOnTheRight},   {9, flowerBeds},
    {10, goldenSun},          {11, guards},           {13, fountain},           {24, carpet},
    {25, statuesOnTheLeft},   {26, garlandOnTheLeft}, {27, garlandOnTheRight},  {28, flagsOnTowers},
    {29, cypressesOnTheLeft}, {30, garlandBefore},    {31, cypressesOnTheRight}};

/// Gold creeps along both walls from their common corner, a little farther at each level, and then below it once more.
void gildWalls(const Plot& plot, const Terrace& at, int level) {
    constexpr int kFirst = 26;
    constexpr int kLevels = 24;
    constexpr float kBroad = 1.1f;
    // From tower to tower.
    constexpr float kTower = 4;
    for (int band = 0; level >= kFirst + band * kLevels; ++band) {
        // Level 26 gives 1/24 and level 49 the whole. From 50 on the first band stays full, which
        // is why the share is capped below, and a second begins again at 1/24.
        const auto share = static_cast<float>(level - kFirst - band * kLevels + 1) / kLevels;
        const float length = 2 * (at.half - kTower) * std::min(share, 1.0f);
        // One end stays at the common corner while the other moves away from it. With a half of 30
        // a full band is 52 long and runs from 26 to -26; both walls share the same numbers.
        const float middle = at.half - kTower - length / 2;
        // Each further band lies 1.6 lower, and as it is 1.1 broad, 0.5 of stone remains between
        // two.
        const float up = at.ground + 2.6f - 1.6f * static_cast<float>(band);
        plot.plate({middle, at.half, up}, Side::Long, {length, 3.4f, kBroad}, diorama::kGilt);
        plot.plate({at.half, middle, up}, Side::Gable, {length, 3.4f, kBroad}, diorama::kGilt);
    }
}

void adorn(const Plot& plot, const Terrace& at, const Lord& lord) {
    for (const auto& [level, add] : kAdornments) {
        if (lord.level >= level) add(plot, at, lord.house);
    }
    gildWalls(plot, at, lord.level);
}

void keep(Diorama& art, const Lord& lord) {
    raiseKeep(Plot(art, kGranite), lord);
}

void stronghold(Diorama& art, const Lord& lord) {
    const Plot plot(art, kGranite);
    greatTower(plot, {-2, -16, 4}, 48, lord);
    raiseKeep(plot, lord);
    // The half and the ground of raiseKeep(); they have to change together.
    adorn(plot, {28, 4}, lord);
}

void greatHall(Diorama& art, const Lord& lord) {
    constexpr float kGround = 5;
    constexpr float kHalf = 30;
    const Plot plot(art, kGranite);
    plot.block({}, {2 * kHalf, 2 * kHalf, kGround}, kFoundation);
    plot.block({0, 0, kGround}, {2 * kHalf - 2, 2 * kHalf - 2, 0.3f}, kPaving);
    plot.block({-4, 22, kGround}, {40, 10, 0.7f}, kLawn);
    greatTower(plot, {-3, -15, kGround}, 48, lord);
    highTowers(plot, kGround, lord);
    // Number 1 in the order of gilding; the high towers above have 2 and 0.
    spire(plot, {12, -22, kGround}, 4, 50, lord, 1);
    residence(plot, {1, 3, kGround}, lord);
    plot.parapet({-kHalf, kHalf, 0}, {kHalf, kHalf, 0}, kGround + 3.4f, kGranite);
    plot.parapet({kHalf, kHalf, 0}, {kHalf, -kHalf, 0}, kGround + 3.4f, kGranite);
    // Numbers 0 to 3 are taken by the towers above. The corners get 4 to 7 in the order of this
    // list, so the farthest turns golden first, at level 18. Then the count stands at 8, and the
    // gatehouse uses 8 and 9.
    int corner = 4;
    for (const auto& [x, near] : {std::pair{-kHalf, -kHalf}, {-kHalf, kHalf}, {kHalf, -kHalf}, {kHalf, kHalf}})
        cornerTower(plot, {x, near, 0}, 17, lord, corner++);
    gatehouse(plot, {kHalf + 1, 3, 0}, lord, corner);
    chapel(plot, {-19, 23, kGround});
    plot.bushes({{{-20, 24, kGround}, 2.6f}, {{-11, 25, kGround}, 2}, {{8, 25, kGround}, 2.2f}});
    plot.trees({{{-3, 23, kGround}, 10}, {{21, 20, kGround}, 9}, {{-25, 12, kGround}, 10}});
    plot.bushes({{{-26, 33, 0}, 2},
                 {{-12, 33, 0}, 1.8f},
                 {{12, 33, 0}, 2},
                 {{24, 33, 0}, 1.8f},
                 {{33, 20, 0}, 2.2f},
                 {{33, -18, 0}, 2}});
    adorn(plot, {kHalf, kGround}, lord);
}

// One shape of the hall, from its level on until the next stage begins. `size` is the scale at
// which it is set on the plot.
struct Stage {
    void (*build)(Diorama& art, const Lord& lord);
    /// The town has this level by then.
    int level;
    float size;
    /// Wood stands on bare earth.
    bool isWorn = false;
};
// Must stay sorted by level, since stageOf() takes the one before the first that is too high.
constexpr std::array kStages{Stage{firstHall, 1, 1.14f, true}, Stage{woodenHall, 2, 1.08f, true}, Stage{keep, 3, 1.04f},
                             Stage{stronghold, 4, 0.95f}, Stage{greatHall, 12, 0.94f}};

const Stage& stageOf(int level) {
    // Level 7 finds the great hall with its 12 and steps back to the stronghold. Beyond the last
    // stage the search ends behind the list, and stepping back gives the last one.
    const auto next = std::ranges::find_if(kStages, [level](const Stage& stage) { return stage.level > level; });
    // For a level below 1 the search stops at the very first stage, before which there is none;
    // the larger of the two positions makes sure that the first is returned then.
    return *std::prev(std::max(next, std::next(kStages.begin())));
}

void show(Brush& brush, const Diorama& art, const Stage& stage) {
    stand(brush, art, stage.size, getPlotMiddle(brush) + Point{0, stage.isWorn ? 0 : 1.5f});
}

}  // namespace

void hall(Brush& brush, int stage, const Ink& house) {
    // Shows a stage as it is when it begins: stage 3 is drawn at level 4 and stage 4 at level 12,
    // before any gold. Numbers outside 0 to 4 take the nearest one; the upper bound must follow
    // the length of kStages.
    hallOfLevel(brush, kStages[static_cast<size_t>(std::clamp(stage, 0, 4))].level, house);
}

void hallOfLevel(Brush& brush, int level, const Ink& house) {
    // Goes straight onto the brush, so it has to come before show(), or it would cover the hall.
    if (stageOf(level).isWorn) wornGround(brush);
    Diorama art;
    stageOf(level).build(art, {house, level});
    show(brush, art, stageOf(level));
}

void hallFromBelow(Brush& brush, int level, const Ink& house) {
    standBefore(brush, kSquare, [&] { hallOfLevel(brush, level, house); });
}

}  // namespace building
