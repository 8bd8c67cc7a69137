/*
 * Builds a lord's hall in five stages from blocks, spires, roofs and small props, and paints it
 * with a brush. A town level goes through stageOf to one row of kStages, whose build function
 * fills a fresh Diorama, which is then stood on the picture at that row's size. The stone stages
 * share pieces: raiseKeep sets a residence on a terrace, and the stronghold puts a great tower
 * behind that same keep. Positions are plain numbers in one space, so pieces meet only while their
 * numbers agree.
 */
#include <algorithm>
#include <array>

#include "sandbox/painter/Architecture.h"
#include "sandbox/painter/Buildings.h"

using namespace architecture;
using diorama::Diorama;
using ink::kGold;

namespace building {

namespace {

/// Where the lord lives: a great hall with a door in its gable.
void residence(const Plot& plot, Place foot, const Ink& house) {
    const Matter roof = roofsOf(house);
    const Hall hall{foot, {36, 22, 17}, 19};
    plot.raise(hall, kGranite, roof);
    // Windows sit 6.5 apart and each buttress 3.25 further on, half a step, so it falls midway to
    // the next window. The last stands at 16.25, still short of the wall's end at 18.
    for (const float along : {-13.0f, -6.5f, 0.0f, 6.5f, 13.0f}) {
        plot.window(hall.on(Side::Long, along, 4.6f), Side::Long, {3.2f, 7});
        // Buttresses between them.
        plot.block(hall.on(Side::Long, along + 3.25f, 0), {1.4f, 3.4f, 13}, kTrim, 1, 0.5f);
    }
    // The walls end at 17, so 19.6 is already on the roof. The slope goes back 11 while it climbs
    // 19, about 1.5 at that height, and the shift of 1.6 follows it so that the dormer does not
    // hang in front of the roof.
    for (const float along : {-9.0f, 2.0f, 13.0f})
        plot.dormer(hall.on(Side::Long, along, 19.6f) - Place{0, 1.6f, 0}, 5, kTrim, roof);
    plot.door(hall.on(Side::Gable, 0, 0), Side::Gable, {5.4f, 7});
    for (const float along : {-7.2f, 7.2f}) plot.banner(hall.on(Side::Gable, along, 14), Side::Gable, {3.4f, 9}, house);
    plot.windows(hall, Side::Gable, {-3.4f, 3.4f}, 17, {2.2f, 5});
    plot.windows(hall, Side::Gable, {0}, 18, {2.2f, 5});
}

/// The square tower above all others.
void greatTower(const Plot& plot, Place foot, float height, const Ink& house) {
    constexpr float kWide = 15;
    // Lives until the function returns, so every piece of the tower is added while it is in force.
    const diorama::Adding adding(plot.art(), plot.art().nextTower());
    const Hall lookout{foot + Place{0, 0, height}, {kWide + 3, kWide + 3, 7}, 20};
    plot.block(foot, {kWide, kWide, height}, kGranite);
    plot.block(lookout.foot - Place{0, 0, 2}, {kWide, kWide, 2}, kTrim, 1.2f, 1.2f);
    plot.block(lookout.foot, lookout.size, kGranite);
    for (const Side side : {Side::Long, Side::Gable}) plot.windows(lookout, side, {-5, 0, 5}, 1.4f, {2.4f, 3});
    const Place top = lookout.foot + Place{0, 0, lookout.size.up};
    plot.block(top - Place{0, 0, 0.6f}, {kWide + 4, kWide + 4, 1}, kTrim);
    plot.pyramid(top + Place{0, 0, 0.4f}, kWide + 3, lookout.rise, roofsOf(house));
    // The roof starts at 0.4 and climbs 20, so its tip is at 20.4. The pole starts at 19, inside
    // the tip, and leaves no gap.
    plot.flag(top + Place{0, 0, 19}, 11, house);
}

/// A residence on its terrace.
void raiseKeep(const Plot& plot, const Ink& house) {
    // The stronghold's tower and the snow on the lawn use this height as a bare 4, so all three
    // must change together.
    constexpr float kGround = 4;
    plot.block({}, {58, 58, kGround}, kFoundation);
    plot.block({0, 0, kGround}, {56, 56, 0.3f}, kPaving);
    plot.block({-5, 21, kGround}, {42, 12, 0.7f}, kLawn);
    plot.spire({-20, -9, kGround}, 4.6f, 36, tilesOf(house));
    plot.spire({21, -12, kGround}, 5, 28, tilesOf(house));
    residence(plot, {1, 2, kGround}, house);
    plot.bushes({{{-22, 23, kGround}, 2.6f}, {{-12, 24, kGround}, 2.2f}, {{-2, 23, kGround}, 2.8f}});
    plot.trees({{{9, 22, kGround}, 11}});
    // Parapets rise from the ground outside, not from the terrace, so their height includes
    // kGround: 6.4 in all, 2.4 of it above the terrace.
    plot.parapet({-28, 28, 0}, {28, 28, 0}, kGround + 2.4f, kGranite);
    plot.parapet({28, 28, 0}, {28, -28, 0}, kGround + 2.4f, kGranite);
    // The corner at -28, -28 gets no spire. Only the first pair is spelled out, since the list
    // takes its type from it.
    for (const auto& [x, near] : {std::pair{-28.0f, 28.0f}, {28.0f, -28.0f}, {28.0f, 28.0f}})
        plot.spire({x, near, 0}, 3.4f, 11, roofsOf(house));
    plot.door({29.2f, 2, 0}, Side::Gable, {6, 5.2f});
    plot.bushes({{{-20, 31, 0}, 2}, {{-10, 31, 0}, 2.2f}, {{12, 31, 0}, 2}, {{31, 18, 0}, 2.2f}, {{31, -12, 0}, 2}});
}

/// From there one sees who comes.
void lookout(const Plot& plot, Place foot, const Ink& house) {
    const diorama::Adding adding(plot.art(), plot.art().nextTower());
    const auto up = [&](float high) { return foot + Place{0, 0, high}; };
    plot.block(foot, {10, 10, 34}, kLimestone);
    plot.block(up(34), {11, 11, 1.4f}, kBeam);
    plot.block(up(35), {10.6f, 10.6f, 2.6f}, kOak);
    // Posts start at 35 and are 7 high, which brings them to 42, where the roof begins.
    for (const float x : {-4.6f, 4.6f}) {
        for (const float near : {-4.6f, 4.6f}) plot.post(up(35) + Place{x, near, 0}, 0.6f, 7, kBeam);
    }
    plot.pyramid(up(42), 11, 10, tilesOf(house));
    plot.flag(up(50), 10, house);
}

void firstHall(Diorama& art, const Ink& house) {
    const Plot plot(art);
    plot.stakes({-28, -26, 0}, {27, -26, 0}, 8);
    plot.stakes({-28, -26, 0}, {-28, 24, 0}, 8);
    lookout(plot, {-19, -14, 0}, house);
    const Hall hall{{3, 4, 0}, {40, 24, 13}, 20};
    plot.raise(hall, kLimestone, tilesOf(house));
    // At 6 behind the ridge the roof is about 23 high, so a foot at 18 is hidden under it.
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

void woodenHall(Diorama& art, const Ink& house) {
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
    // Heights on this hall count from the top of the stone storey, 11 above the ground. So -7 is 4
    // above the ground, and the door at -11 stands on it.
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

void keep(Diorama& art, const Ink& house) {
    raiseKeep(Plot(art, kGranite), house);
}

void stronghold(Diorama& art, const Ink& house) {
    const Plot plot(art, kGranite);
    // The foot is at 4 because raiseKeep puts its terrace there.
    greatTower(plot, {-2, -16, 4}, 36, house);
    raiseKeep(plot, house);
}

void greatHall(Diorama& art, const Ink& house) {
    constexpr float kGround = 5;
    constexpr float kHalf = 30;
    const Matter tiles = roofsOf(house);
    const Plot plot(art, kGranite);
    plot.block({}, {2 * kHalf, 2 * kHalf, kGround}, kFoundation);
    plot.block({0, 0, kGround}, {2 * kHalf - 2, 2 * kHalf - 2, 0.3f}, kPaving);
    plot.block({-4, 22, kGround}, {40, 10, 0.7f}, kLawn);
    greatTower(plot, {-3, -15, kGround}, 40, house);
    plot.spire({-19, -6, kGround}, 4.6f, 40, tiles);
    plot.spire({14, -20, kGround}, 3.8f, 42, tiles);
    plot.spire({21, -10, kGround}, 5, 31, tiles);
    residence(plot, {1, 3, kGround}, house);
    plot.parapet({-kHalf, kHalf, 0}, {kHalf, kHalf, 0}, kGround + 3.4f, kGranite);
    plot.parapet({kHalf, kHalf, 0}, {kHalf, -kHalf, 0}, kGround + 3.4f, kGranite);
    for (const float x : {-18.0f, -6.0f, 6.0f, 18.0f})
        plot.banner({x, kHalf + 1.2f, kGround + 2.4f}, Side::Long, {3.6f, 6}, house);
    for (const auto& [x, near] : {std::pair{-kHalf, -kHalf}, {-kHalf, kHalf}, {kHalf, -kHalf}, {kHalf, kHalf}})
        plot.spire({x, near, 0}, 3.8f, 17, tiles);
    // The gate between its two towers.
    plot.door({kHalf + 1.2f, 3, 0}, Side::Gable, {6, 5.4f});
    // The gate is at 3, in line with the residence's own door, and each tower stands 6.6 to one
    // side of it.
    for (const float near : {-3.6f, 9.6f}) plot.spire({kHalf + 1, near, 0}, 2.8f, 13, tiles);
    plot.bushes({{{-20, 24, kGround}, 2.6f}, {{-11, 25, kGround}, 2}, {{8, 25, kGround}, 2.2f}});
    plot.trees({{{-3, 23, kGround}, 10}, {{21, 20, kGround}, 9}, {{-25, 12, kGround}, 10}});
    plot.bushes({{{-26, 33, 0}, 2},
                 {{-12, 33, 0}, 1.8f},
                 {{12, 33, 0}, 2},
                 {{24, 33, 0}, 1.8f},
                 {{33, 20, 0}, 2.2f},
                 {{33, -18, 0}, 2}});
}

struct Stage {
    void (*build)(Diorama& art, const Ink& house);
    /// The town has this level by then.
    int level;
    float size;
    /// Wood stands on bare earth.
    bool isWorn = false;
};
// Levels must rise from row to row, because stageOf takes the first higher one as its limit. A new
// row also needs the clamp in hall to be widened.
constexpr std::array kStages{Stage{firstHall, 1, 1.14f, true}, Stage{woodenHall, 2, 1.08f, true}, Stage{keep, 3, 1.04f},
                             Stage{stronghold, 4, 1}, Stage{greatHall, 12, 1}};

// Finds the first stage above the level and steps back one: level 7 stops at the row for 12 and
// gives the stronghold. Past the last row the search ends at the end, which gives the great hall.
// For level 0 it stops at the first row, and the max moves it on by one so that stepping back
// stays inside the table.
const Stage& stageOf(int level) {
    const auto next = std::ranges::find_if(kStages, [level](const Stage& stage) { return stage.level > level; });
    return *std::prev(std::max(next, std::next(kStages.begin())));
}

void raise(Diorama& art, int level, const Ink& house) {
    stageOf(level).build(art, house);
}

void show(Brush& brush, const Diorama& art, const Stage& stage) {
    stand(brush, art, stage.size, stage.isWorn ? kPlotMiddle : Point{50, 75.5f});
}

}  // namespace

// Takes a row number from 0, not a town level; it is clamped before the cast, so a negative one
// gives the first hall. The row's level then leads stageOf back to the same row: 3 becomes level
// 4, the stronghold.
void hall(Brush& brush, int stage, const Ink& house) {
    hallOfLevel(brush, kStages[static_cast<size_t>(std::clamp(stage, 0, 4))].level, house);
}

void hallOfLevel(Brush& brush, int level, const Ink& house) {
    // Comes before the hall is shown, so that the hall is painted over the earth.
    if (stageOf(level).isWorn) wornGround(brush);
    Diorama art;
    raise(art, level, house);
    show(brush, art, stageOf(level));
}

void partOfHall(Brush& brush, int level, const Ink& house, diorama::Part part) {
    Diorama art;
    raise(art, level, house);
    // The hall must be raised first, for there is nothing to pick from before. Size and position
    // stay those of the whole hall.
    art.keepOnly(part);
    show(brush, art, stageOf(level));
}

// Calls the stronghold directly, so the size of 1 is written here and does not follow kStages.
void castleInSnow(Brush& brush, const Ink& house) {
    constexpr Matter kDeepSnow{{0xffffff, 0xdfe8f6, 0x8ea6d2}};
    Diorama art(diorama::kSnow);
    stronghold(art, house);
    // Its lawn lies below.
    Plot(art).block({-5, 21, 4}, {43, 12.4f, 1.2f}, kDeepSnow);
    stand(brush, art, 1, {50, 75.5f});
}

void hallFromBelow(Brush& brush, int level, const Ink& house) {
    const Stage& stage = stageOf(level);
    // Stages are told apart by their build function. From level 4 up castle takes over and gets
    // only the house, not the level.
    if (stage.build == stronghold || stage.build == greatHall) return castle(brush, house);
    Diorama art;
    art.lookDown(14);
    stage.build(art, house);
    stand(brush, art, stage.size, {50, 87});
}

}  // namespace building
