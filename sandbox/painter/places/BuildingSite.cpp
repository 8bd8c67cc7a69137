/*
 * Paints a house being built, seen in a daylit room, with a row of helpers before it. The room is
 * painted first; the soil, the neighbouring houses and the goods are then gathered in one Diorama,
 * which appears only when room::show puts it on the stage. The people are painted flat on top of
 * that, so they have to come last.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/places/Grounds.h"
#include "sandbox/painter/places/Rooms.h"

using namespace diorama;
using architecture::Plot;

namespace behind {

void buildingSite(Brush& brush) {
    constexpr float kWindow = 100;
    constexpr Matter kSoil{{0xe0b880, 0xa87c50, 0x54381f}, Kind::Rock};
    room::daylight(brush, kWindow, 130, {76, 112});
    const room::Stage stage{{50, 134}, 0.82f};
    Diorama art;
    art.lookDown(16);
    art.block({0, 30, -2}, {170, 190, 2.1f}, kSoil);
    const Plot plot(art);
    // Places are written along the axes of the site and turned together by -42, so the houses and
    // goods keep their distances if the angle changes.
    const auto at = [](float x, float near) { return turned({x, near, 0}, -42); };
    plot.frameAbove({at(-46, -50), {28, 20, 34}, 20}, 14, architecture::kCrimson);
    plot.frameAbove({at(44, -54), {28, 20, 36}, 20}, 14, architecture::kAzure);
    plot.raise({at(2, -74), {30, 20, 30}, 20}, architecture::kLimestone, architecture::kOchre);
    building::unfinishedHouse(plot);
    plot.barrels({at(-50, 20), at(-45, 24)});
    plot.sacks({at(48, 22), at(44, 26)});
    room::show(brush, art, stage, {0xf0e4dc});
    // A chain of hands passes the stones on.
    const backdrop::Hour morning{0x2a2a5a, 0.06f, 0xfff0c0, -1};
    backdrop::company(brush, morning,
                      {{{14, 142}, 21, 0},
                       {{31, 145}, 20, 6},
                       {{48, 147}, 21, 3, people::Pose::Stands, true},
                       {{67, 146}, 21, 7, people::Pose::Stands, true},
                       {{86, 143}, 20, 5, people::Pose::Cheers, true}});
}

}  // namespace behind
