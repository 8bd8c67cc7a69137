/*
 * Builds village houses as dioramas and puts them on the brush. Remainders of a number pick shape,
 * roof and walls, so the same number gives the same house. cottage and houseInRow go through
 * showHouse, which draws a large house directly and prints a stored picture of a small one; this
 * relies on their names holding everything the house is built from. cottageOf goes round that
 * store, as its tiles may have any ink, which no such name would tell.
 */
#include <fmt/format.h>

#include <array>
#include <functional>
#include <string>

#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Models.h"

using namespace architecture;
using diorama::Diorama;

namespace building {

namespace {

constexpr std::array<Matter, 6> kRoofs{{{{0xe08a62, 0xa84c34, 0x481a14}, Kind::Tiles},
                                        {{0xcc7454, 0x8e3e2c, 0x3c1614}, Kind::Tiles},
                                        {{0xd4a060, 0x986434, 0x442818}, Kind::Straw},
                                        {{0x7c94ac, 0x46607c, 0x1c2c40}, Kind::Tiles},
                                        {{0xd0b478, 0x947840, 0x40301c}, Kind::Straw},
                                        {{0xbc7866, 0x7c443c, 0x34181a}, Kind::Tiles}}};
/// A cottage's parts are as large as those of other buildings.
constexpr float kUnit = 2;

/// Beams above a storey of stone, and a room below the roof.
void raiseHigh(const Plot& plot, const Matter& roof) {
    // What comes back is the storey above the stone, with its foot at 8. Hence the door is set at
    // -8 to reach the ground, and the dormer at 12 is 20 up, 2 above the eaves.
    const Hall home = plot.frameAbove({{}, {24, 20, 18}, 16}, 8, roof);
    plot.chimney({-6, -3, 20}, 15);
    plot.windows(home, Side::Long, {-6, 6}, 3, {3.2f, 3.4f});
    plot.windows(home, Side::Gable, {-4, 4}, 3, {3.2f, 3.4f});
    plot.door(home.on(Side::Long, 0, -8), Side::Long, {4, 5});
    plot.dormer(home.on(Side::Long, 0, 12) - Place{0, 1.4f, 0}, 4.4f, kLime, roof);
}

/// A stable leans on it.
void raiseFarm(const Plot& plot, const Matter& roof) {
    // The two overlap: the home ends at x 8, while the stable starts at 2.5 and comes 7 nearer. So
    // the home's door and window keep to the left, at x -6 and -12.
    const Hall home{{-4, -3, 0}, {24, 18, 12}, 13};
    const Hall stable{{9, 6, 0}, {13, 14, 8}, 8};
    plot.frame(home, roof);
    plot.raise(stable, kOak, kReed);
    plot.chimney({-9, -6, 13}, 12);
    plot.windows(home, Side::Long, {-8}, 4.6f, {3.6f, 3});
    plot.door(home.on(Side::Long, -2, 0), Side::Long, {4, 5});
    plot.door(stable.on(Side::Gable, 0, 0), Side::Gable, {5, 4.6f});
    plot.barrels({{-12, 10, 0}});
}

void raiseSmall(const Plot& plot, const Matter& roof, bool isOfStone) {
    const Hall home{{}, {27, 20, 12}, 14};
    isOfStone ? plot.raise(home, kLimestone, roof) : plot.frame(home, roof);
    plot.chimney({-5, -2, 14}, 13);
    plot.windows(home, Side::Long, {-8, 8}, 4.6f, {3.6f, 3});
    plot.door(home.on(Side::Long, 0, 0), Side::Long, {4, 5});
    plot.windows(home, Side::Gable, {-4, 4}, 4.6f, {3.4f, 3});
}

/// No two neighbours have built alike.
constexpr size_t kKinds = 2 * kRoofs.size();

Diorama build(size_t number, bool isTurned, const Matter& roof) {
    Diorama art;
    const Plot plot(art, isTurned ? Plot::Lie::GableSide : Plot::Lie::LongSide);
    // Kinds 0 and 3 share one plan; the first is framed and the other is of stone.
    const size_t kind = number % 4;
    if (kind == 1) {
        raiseHigh(plot, roof);
    } else if (kind == 2) {
        raiseFarm(plot, roof);
    } else {
        raiseSmall(plot, roof, kind == 3);
    }
    return art;
}

constexpr std::array<Matter, 5> kPlasters{{{{0xfffae4, 0xf6e4c0, 0xb89c78}},
                                           {{0xffe8b0, 0xf0c880, 0xac8450}},
                                           {{0xffdcc8, 0xecb09c, 0xa87468}},
                                           {{0xecf4f0, 0xc8d8d4, 0x84989c}},
                                           {{0xfff4e4, 0xf0dccc, 0xa89890}}}};

/// Some roofs are new, others have bleached in the sun, and moss grows on the oldest.
constexpr std::array<Matter, 7> kRoofsOfRows{{{{0xff8c5c, 0xcc4c2c, 0x5c1a12}, Kind::Tiles},
                                              {{0xe4ac80, 0xbc7c54, 0x683c28}, Kind::Tiles},
                                              {{0xf4b870, 0xcc8444, 0x643418}, Kind::Tiles},
                                              {{0x98b8d0, 0x5c84a8, 0x24405c}, Kind::Tiles},
                                              {{0xffa078, 0xd0603c, 0x602014}, Kind::Tiles},
                                              {{0xec7450, 0xa83a28, 0x481412}, Kind::Tiles},
                                              {{0xb0b484, 0x848858, 0x3c4028}, Kind::Tiles}}};

/// Of stone below, with its eaves or its gable to the street.
Diorama buildInRow(size_t number, int turn) {
    constexpr float kWide = 23;
    constexpr float kDeep = 18;
    constexpr float kStorey = 9.6f;
    constexpr Size kWindowSize{3.6f, 4};
    /// How high the walls are, and the roof on them.
    constexpr std::array<Size, 5> kHeights{{{19, 12}, {20, 17}, {28, 11}, {18, 16}, {23, 13}}};
    const bool showsGable = number % 3 == 1;
    const Side front = showsGable ? Side::Gable : Side::Long;
    const Matter& roof = kRoofsOfRows[number % kRoofsOfRows.size()];
    Diorama art;
    const Plot plot(art, showsGable ? Plot::Lie::GableSide : Plot::Lie::LongSide);
    // The lists differ in length, so walls and roofs do not repeat in step. Number 4, for example,
    // shows its gable, takes the fifth roof and the fifth heights, 23 and 13, and is framed above
    // stone.
    const auto [high, steep] = kHeights[number % kHeights.size()];
    // Width and depth change places with the gable, so the front is 23 wide either way.
    const Hall home{{}, showsGable ? Place{kDeep, kWide, high} : Place{kWide, kDeep, high}, steep};
    if (number % 4 == 0) {
        // The upper storey it gives back is left aside here: home still counts from the ground,
        // and so do the windows and the door below.
        plot.frameAbove(home, kStorey, roof);
    } else {
        plot.raise(home, kPlasters[number % kPlasters.size()], roof);
    }
    // A window ends 6.4 above its floor, so 7 has to fit below the eaves. Walls of 19 get one
    // upper row, as 19.2 + 7 is too much; walls of 28 get two.
    for (float up = kStorey; up + 7 < high; up += kStorey) plot.windows(home, front, {-6, 6}, up + 2.4f, kWindowSize);
    plot.windows(home, front, {6}, 3, kWindowSize);
    plot.door(home.on(front, -4, 0), front, {5.6f, 5.8f});
    if (showsGable) plot.window(home.on(front, 0, high + 4), front, kWindowSize);
    // It starts 2 above the eaves and ends 4 above the ridge.
    plot.chimney({-5, -4, high + 2}, steep + 2);
    art.turn(static_cast<float>(turn) - kPlotTurn);
    return art;
}

/// Small ones stand in hundreds, and far away: each is drawn once.
void showHouse(Brush& brush, const std::string& name, const std::function<Diorama()>& raise) {
    constexpr float kSmall = 1.2f;
    const bool isFromGround = brush.getEye().has_value();
    const Point foot{49, isFromGround ? 88.0f : 77.0f};
    if (brush.pixels() > kSmall) {
        stand(brush, raise(), kUnit, foot);
        return;
    }
    constexpr float kFar = 300;
    constexpr Point kHorizon{0, 16};
    // The brush's square in the diorama's units, counted from the foot: 100 / 2 is 50 on a side.
    // So the stored picture fills kSquare with the house at the same foot as one drawn directly.
    const Rect seen{-foot.x / kUnit, -foot.y / kUnit, 100 / kUnit, 100 / kUnit};
    // The key has to tell whatever alters the picture. The eye and the winter are added here,
    // since the callers' names do not hold them.
    const auto house = models::find(fmt::format("{} {} {}", name, isFromGround, brush.isWinter()), [&] {
        Diorama art = raise();
        // drawAlone is not given the brush, so the art must take the season from it beforehand.
        art.followSeason(brush);
        if (isFromGround) art.standBefore(kFar, kHorizon);
        return art.drawAlone(seen, kUnit);
    });
    // It has its light already.
    brush.keepPlain();
    brush.box(kSquare).print(*house, kSquare);
}

}  // namespace

void cottage(Brush& brush, int number, bool isTurned) {
    // Twelve is a multiple of both the 4 shapes and the 6 roofs, so the remainder changes neither:
    // 14 becomes 2, and both are farms with the third roof.
    const size_t which = static_cast<size_t>(number) % kKinds;
    showHouse(brush, fmt::format("cottage {} {}", which, isTurned),
              [&] { return build(which, isTurned, kRoofs[which % kRoofs.size()]); });
}

void cottageFromBelow(Brush& brush, int number, bool isTurned) {
    standBefore(brush, kSquare, [&] { cottage(brush, number, isTurned); });
}

void cottageOf(Brush& brush, int number, bool isTurned, const Ink* tiles) {
    // Without an ink for tiles it gets the third roof, which is of straw.
    const Matter roof = tiles != nullptr ? Matter{*tiles, Kind::Tiles} : kRoofs[2];
    standBefore(brush, kSquare, [&] {
        stand(brush, build(static_cast<size_t>(number), isTurned, roof), kUnit, {49, 88});
    });
}

void houseInRow(Brush& brush, int number, int turn) {
    const size_t which = static_cast<size_t>(number) % kKinds;
    // The turn belongs in the name because it changes the picture; each further turn of a small
    // house is stored separately.
    showHouse(brush, fmt::format("house in a row {} {}", which, turn), [&] { return buildInRow(which, turn); });
}

}  // namespace building
