/*
 * Builds a castle as a small three-dimensional model and paints it in one go. seat() lays trodden
 * ground straight on the brush, then fills a Diorama through a Plot with paving, keep, homes and
 * ramparts, and paints that model last, so nothing of the castle is seen before the final call.
 * The style picks a Build, whose walls and tower top serve all the towers, while the holder's ink
 * colours the roofs and the banner. The growth sets the size of the plot and the height of keep
 * and walls.
 */
#include "sandbox/painter/Seats.h"

#include "sandbox/painter/Architecture.h"

using namespace architecture;
using diorama::Diorama;
using diorama::kGilt;

namespace building {

namespace {

// The top gets its own Build back, so that battlement() can make its teeth of the walls' matter.
struct Build {
    Matter walls;
    /// What stands on a round tower of this radius.
    void (*top)(Diorama& art, Place at, float thick, const Build& build, const Matter& roof);
};

Place up(float height) {
    return {0, 0, height};
}

// Measures are multiples of the tower's radius: at a radius of 4 the eaves reach out to 6, narrow
// to 4.4 at a height of 3.2, and the tip stands at 14.4. The gilt ball keeps one size.
void spire(Diorama& art, Place at, float thick, const Build& /*build*/, const Matter& roof) {
    art.round(at, 1.5f * thick, at + up(0.8f * thick), 1.1f * thick, roof);
    art.round(at + up(0.8f * thick), 1.1f * thick, at + up(3.6f * thick), 0.1f, roof);
    art.ball(at + up(3.6f * thick), Place{1, 1, 1} * 0.9f, kGilt);
}

/// Teeth around a low roof.
void battlement(Diorama& art, Place at, float thick, const Build& build, const Matter& roof) {
    art.round(at - up(1), thick, at + up(1), 1.3f * thick, build.walls);
    // turn is a share of the full circle, so 360 * turn swings each tooth along the rim.
    diorama::ring(10, [&](int, float turn) {
        art.block(at + diorama::around(turn, 1.16f * thick, 1), Place{0.3f, 0.44f, 0.5f} * thick, build.walls,
                  360 * turn);
    });
    art.round(at + up(1), thick, at + up(2.3f * thick), 0.1f, roof);
    art.ball(at + up(2.3f * thick), Place{1, 1, 1} * 0.9f, kGilt);
}

void dome(Diorama& art, Place at, float thick, const Build& /*build*/, const Matter& roof) {
    art.round(at, 1.2f * thick, at + up(0.6f), 1.2f * thick, kGilt);
    art.ball(at + up(0.8f * thick), Place{1.24f, 1.24f, 1.1f} * thick, roof);
    art.round(at + up(1.6f * thick), 0.7f * thick, at + up(2.7f * thick), 0.1f, roof);
    art.ball(at + up(2.7f * thick), Place{1, 1, 1} * 0.9f, kGilt);
}

/// By the numbers of the styles.
constexpr Build kBuilds[] = {{{{0xfff8e6, 0xdccdb2, 0x685a4c}, Kind::Stones}, spire},
                             {{{0xdcd2c8, 0xa2968c, 0x443a38}, Kind::Stones}, battlement},
                             {{{0xffe8b8, 0xdcb27c, 0x6a462c}, Kind::Stones}, dome}};

/// Large enough to tell the house from afar.
void banner(Diorama& art, Place foot, const Ink& house) {
    const Place top = foot + up(19);
    art.round(foot, 0.8f, top, 0.7f, kBeam);
    diorama::pennon(art, top, {19, 11}, house);
    art.ball(top, Place{1, 1, 1} * 1.7f, kGilt);
}

/// A seat of one style, with roofs in the colour of whoever holds it.
struct Seat {
    const Plot& plot;
    const Build& build;
    Matter roof;
    float grown;

    // foot is in the plot's measure; plot.at() carries it into the diorama, and the rest is
    // stacked from there. The top is set on the finished walls, so a tower ends higher than height
    // says.
    void turret(Place foot, float thick, float height) const {
        const Place at = plot.at(foot);
        plot.art().round(at, 1.14f * thick, at + up(2), 1.1f * thick, kFoundation);
        plot.art().round(at, thick, at + up(height), 0.95f * thick, build.walls);
        plot.art().block(at + Place{-0.25f * thick, 0.96f * thick, 0.56f * height}, {0.5f * thick, 0.8f, thick},
                         kWindow);
        build.top(plot.art(), at + up(height), thick, build, roof);
    }
    /// The lord's house, high above all others: a steep roof, and towers of several heights.
    void keep(Place foot, const Ink& house) const {
        // From growth 1 to 3 the keep widens from 16 to 20 and rises from 27 to 35.
        const float broad = 14 + 2 * grown;
        const float high = 23 + 4 * grown;
        const float half = broad / 2;
        const Hall hall{foot, {broad, broad, high}, 0};
        plot.block(foot, hall.size, build.walls);
        plot.block(foot + up(high - 1.4f), {broad + 1.6f, broad + 1.6f, 1.4f}, kTrim);
        plot.pyramid(foot + up(high), broad, 17 + 2.6f * grown, roof);
        for (const Side side : {Side::Long, Side::Gable})
            plot.windows(hall, side, {-0.26f * broad, 0.26f * broad}, 0.62f * high, {3, 4.4f});
        turret(foot + Place{0.1f * half, -half - 1, 0}, 3.8f, high + 9);
        const Place tallest{half + 1, -half, 0};
        turret(foot + tallest, 4.4f, high + 6 + grown);
        // The pole starts 12 above the walls of the tower just built, so the two heights have to
        // change together.
        banner(plot.art(), plot.at(foot + tallest) + up(high + 18 + grown), house);
        // The third tower comes with growth 2, the fourth and lowest with growth 3.
        if (grown > 1) turret(foot + Place{-half - 1, half, 0}, 4, high - 3);
        if (grown > 2) turret(foot + Place{half, half, 0}, 3.6f, 0.62f * high);
    }
    /// Common people have roofs of tiles and straw.
    void homes(float half) const {
        int number = 0;
        // Places are shares of half, so the homes move apart as the plot grows, while each stays 8
        // by 6.
        for (const auto& [x, near] : {std::pair{-0.66f, 0.1f},
                                      {-0.7f, 0.64f},
                                      {-0.2f, 0.7f},
                                      {0.24f, 0.72f},
                                      {0.7f, 0.5f},
                                      {0.72f, -0.56f},
                                      {-0.62f, -0.5f}}) {
            const bool isTurned = number % 2 == 1;
            diorama::house(plot.art(), plot.at({x * half, near * half, 0}), {8, 6, 4.6f}, isTurned ? 132.0f : 42.0f,
                           kLime, number % 3 == 0 ? kReed : diorama::kRedTiles);
            ++number;
        }
    }
    // Walls run only along the two sides where x or y equals half; the corner at -half, -half gets
    // neither wall nor tower.
    void rampart(float half) const {
        const float high = 6 + 1.2f * grown;
        plot.parapet({-half, half, 0}, {half, half, 0}, high, build.walls);
        plot.parapet({half, half, 0}, {half, -half, 0}, high, build.walls);
        plot.door({half + 1.2f, 0, 0}, Side::Gable, {5, 0.6f * high});
        // The middles of the gate towers are 11.2 apart, which at a radius of 2.8 leaves 5.6 for a
        // gate 5 wide.
        for (const float near : {-5.6f, 5.6f}) turret({half + 1, near, 0}, 2.8f, high + 4);
        for (const auto& [x, near] : {std::pair{-half, half}, {half, -half}, {half, half}})
            turret({x, near, 0}, 4.8f, high + 6 + grown);
    }
};

}  // namespace

void seat(Brush& brush, Style style, const Ink& roofs, int growth) {
    const auto grown = static_cast<float>(growth);
    const float half = 20 + 2.8f * grown;
    brush.ellipse({50, 78}, 50, 22).fillOut(0xd8bc80, 0xb89a60, 0.9f, 0);
    Diorama art;
    const Plot plot(art);
    plot.block({}, {2 * half, 2 * half, 0.6f}, kPaving);
    // The style indexes kBuilds without a check, so both lists must keep one order. Seat merely
    // refers to plot and build, which have to outlive it.
    const Seat seat{plot, kBuilds[static_cast<size_t>(style)], tilesOf(roofs), grown};
    seat.keep({-0.1f * half, -0.16f * half, 0}, roofs);
    seat.homes(half);
    seat.rampart(half);
    // The origin moves up the picture as the plot grows, from 74.9 at growth 1 to 70.7 at growth
    // 3.
    art.paint(brush, {50, 92 - 0.75f * half});
}

}  // namespace building
