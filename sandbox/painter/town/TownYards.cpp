/*
 * Builds the storage, the market, the fountain and the military camp as small models of blocks,
 * discs, balls and cones, and stands them in the picture. A building either hands a lambda to
 * build, which supplies the plot, or keeps a diorama of its own and calls stand once everything is
 * in it. Places read as aside, near and up, so a larger second number is closer to the viewer.
 * Later stages reuse the helpers of earlier ones, so a change to a shared barn, ground or camp
 * shows in each building made from it.
 */
#include <cmath>

#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"

using namespace architecture;
using diorama::Diorama;
using diorama::kGilt;
using namespace ink;

/// Where goods are kept and sold, and soldiers live.
namespace building {

namespace {

using Lie = Plot::Lie;

constexpr Matter kIronwork{{0xc4ccd8, 0x707a8c, 0x262c3a}, Kind::Metal};
constexpr Matter kHay{{0xf4d078, 0xc8963c, 0x644418}, Kind::Straw};

void wheel(const Plot& plot, Place hub, float radius) {
    // Each disc is smaller but thicker than the one before, so it stands out from it instead of
    // vanishing inside.
    plot.disc(hub, Side::Long, radius, 0.8f, kBeam);
    plot.disc(hub, Side::Long, 0.76f * radius, 1, kOak);
    plot.disc(hub, Side::Long, 0.24f * radius, 1.4f, kIronwork);
}

/// Full of hay.
void cart(const Plot& plot, Place foot) {
    const auto in = [&](float x, float near, float up) { return foot + Place{x, near, up}; };
    // The bed reaches from 3 to 6, and the hay is centred at 6, so half of each ball sinks in and
    // the rest looks heaped.
    plot.block(in(0, 0, 3), {13, 7, 3}, kOak, 1.1f, 1.2f);
    plot.ball(in(-2.4f, 0, 6), 3.6f, kHay);
    plot.ball(in(2.4f, 0, 6), 3.4f, kHay);
    // The hub is as high as the radius, so the wheel touches the ground; 3.8 puts it just outside
    // the bed, whose side is at 3.5.
    wheel(plot, in(0, 3.8f, 2.8f), 2.8f);
    plot.block(in(10, 0, 3), {9, 0.8f, 0.8f}, kBeam);
}

void silo(const Plot& plot, Place foot, float height) {
    plot.post(foot, 9, 2.4f, kFoundation);
    plot.post(foot, 8.2f, height, kLime);
    for (const float share : {0.3f, 0.62f}) plot.post(foot + Place{0, 0, share * height}, 8.6f, 1, kBeam);
    // Starts 0.6 below the top of the wall, so no gap shows under the roof.
    plot.cone(foot + Place{0, 0, height - 0.6f}, 10.4f, 13, kOchre);
    plot.window(foot + Place{0, 8, 0.76f * height}, Side::Long, {3, 2.4f});
}

void barn(const Plot& plot, const Hall& hall, const Matter& walls) {
    plot.raise(hall, walls, kOchre);
    const Place door = hall.on(Side::Gable, 0, 0);
    plot.door(door, Side::Gable, {9, 8});
    // Sacks are pulled up to the loft.
    plot.plate(hall.on(Side::Gable, 0, hall.size.up + 2), Side::Gable, {5, 1.4f, 6}, diorama::kHollow);
    // Loft, beam and load are all measured from the top of the walls. With walls of 15, the loft
    // opens at 17, the beam juts out at 25, the rope hangs from there down to 17, and the sack is
    // placed at 13.
    const Place beam = hall.on(Side::Gable, 0, hall.size.up + 10);
    plot.block(beam + Place{2.4f, 0, 0}, {8, 1, 1}, kBeam);
    plot.post(beam + Place{5.4f, 0, -8}, 0.16f, 8, kBeam);
    plot.sacks({beam + Place{5.4f, 0, -12}});
}

void archery(const Plot& plot, Place foot) {
    for (const float aside : {-2.6f, 2.6f}) plot.block(foot + Place{aside, -1.4f, 0}, {0.8f, 0.8f, 8}, kBeam);
    const Place middle = foot + Place{0, -1, 6.4f};
    constexpr Ink kRings[] = {kThatch, kRuby, kCloth, kRuby};
    // Radii go 4.6, 3.4, 2.2 and 1, while each ring is 0.25 thicker than the last, so the inner
    // ones show in front. The count must match the colours.
    for (int i = 0; i < 4; ++i) {
        const auto ring = static_cast<float>(i);
        plot.disc(middle, Side::Long, 4.6f - 1.2f * ring, 1 + 0.25f * ring, {kRings[i]});
    }
}

void spears(const Plot& plot, Place foot) {
    for (const float aside : {-3.6f, 3.6f}) plot.post(foot + Place{aside, 0, 0}, 0.5f, 6, kBeam);
    plot.block(foot + Place{0, 0, 5}, {8, 0.7f, 0.7f}, kBeam);
    for (const float aside : {-2.4f, -0.8f, 0.8f, 2.4f}) {
        const Place shaft = foot + Place{aside, 0.8f, 0};
        plot.post(shaft, 0.28f, 11, kOak);
        plot.cone(shaft + Place{0, 0, 11}, 0.7f, 2.6f, kIronwork);
    }
}

/// The ground of merchants: paved, and round.
void square(Diorama& art) {
    // The paving is 1.5 smaller and ends 0.3 higher, which leaves a kerb around it. Whatever
    // stands on the square should keep within 43.5 of the middle.
    art.round({}, 45, {0, 0, 0.5f}, 45, kFoundation);
    art.round({}, 43.5f, {0, 0, 0.8f}, 43.5f, kPaving);
}

}  // namespace

// The storage.

void firstBarn(Brush& brush) {
    // This factor falls from stage to stage, down to 1.08 for the granary, while the halls grow:
    // 30 * 1.34 is about 40, and 42 * 1.08 about 45.
    build(brush, Lie::LongSide, 1.34f, [](const Plot& plot) {
        // Nothing but a roof on posts.
        for (const float x : {-14.0f, 0.0f, 14.0f}) {
            for (const float near : {-10.0f, 10.0f}) plot.post({x, near, 0}, 0.9f, 14, kBeam);
        }
        // A hall with walls just 1 high, lifted to 13. The posts are 14 high and so reach its top,
        // leaving no gap below the roof.
        const Hall roof{{0, 0, 13}, {30, 22, 1}, 15};
        plot.raise(roof, kOak, kReed);
        plot.crates({{-9, 3, 0}, {-9, 3, 4}, {-3, 5, 0}, {8, -3, 0}});
        plot.sacks({{3, 6, 0}, {8, 5, 0}, {5.5f, 5, 3}, {-14, 14, 0}, {-9, 15, 0}});
        plot.barrels({{20, 4, 0}, {20, -2, 0}});
        plot.ball({-20, 6, 0}, 5, kHay);
    });
}

void smallBarn(Brush& brush) {
    build(brush, Lie::LongSide, 1.26f, [](const Plot& plot) {
        const Hall hall{{-2, 0, 0}, {36, 27, 15}, 21};
        barn(plot, hall, kOak);
        // Windows go on the long side, as barn already fills the gable with door, loft and beam.
        plot.windows(hall, Side::Long, {-11, 0, 11}, 6, {4, 3});
        plot.sacks({{-22, 10, 0}, {-22, 14, 0}, {22, 15, 0}});
        plot.crates({{23, -11, 0}, {-14, 18, 0}});
        plot.ball({4, 17, 0}, 4, kHay);
    });
}

namespace {

void store(const Plot& plot, const Matter& walls) {
    // Its near side lies at 1 + 15.5 = 16.5. The ground before it, around {4, 21} to {4, 25}, is
    // left free, for the callers put hay or a cart there.
    const Hall hall{{-3, 1, 0}, {42, 31, 20}, 23};
    barn(plot, hall, walls);
    plot.windows(hall, Side::Long, {-14, -5, 5, 14}, 10, {4.4f, 4});
    plot.dormer(hall.on(Side::Long, 0, 24) - Place{0, 3, 0}, 6, kLime, kOchre);
    plot.sacks({{24, 14, 0}, {27, 17, 0}, {23, 19, 0}, {25, 16, 3}});
    plot.barrels({{25, -13, 0}, {25, -18, 0}});
    plot.crates({{-18, 22, 0}, {-12, 22, 0}, {-15, 22, 4}});
}

}  // namespace

void storehouse(Brush& brush) {
    build(brush, Lie::LongSide, 1.14f, [](const Plot& plot) {
        store(plot, kOak);
        plot.ball({4, 21, 0}, 4, kHay);
    });
}

void depot(Brush& brush) {
    build(brush, Lie::LongSide, 1.1f, [](const Plot& plot) {
        silo(plot, {21, -20, 0}, 34);
        store(plot, kOak);
        cart(plot, {4, 25, 0});
    });
}

void granary(Brush& brush) {
    build(brush, Lie::LongSide, 1.08f, [](const Plot& plot) {
        // Both silos stand towards the back of the hall. Their middles are about 19 apart, just
        // more than two feet of radius 9, so they do not run into each other.
        silo(plot, {5, -25, 0}, 36);
        silo(plot, {23, -19, 0}, 32);
        store(plot, kLimestone);
        cart(plot, {4, 25, 0});
    });
}

// The market.

void firstMarket(Brush& brush) {
    build(brush, Lie::LongSide, 1.8f, [](const Plot& plot) {
        plot.stall({0, 0, 0}, kRuby, kAmber);
        plot.sacks({{-13, 6, 0}, {-14, 2, 0}});
        plot.crates({{13, 6, 0}});
        cart(plot, {4, -16, 0});
    });
}

void smallMarket(Brush& brush) {
    build(brush, Lie::LongSide, 1.16f, [](const Plot& plot) {
        plot.stall({4, -19, 0}, kEmerald, kGold);
        plot.stall({-17, 7, 0}, kRuby, kAmber);
        plot.stall({16, 12, 0}, kSapphire, kGold);
        plot.sacks({{0, 17, 0}, {-2, 21, 0}});
        plot.barrels({{-20, -12, 0}, {-15, -14, 0}});
    });
}

void market(Brush& brush) {
    // The round ground goes straight into the diorama, so it is set up by hand here. The plot adds
    // to the same one, and stand must come last.
    Diorama art;
    const Plot plot(art);
    square(art);
    plot.stall({-13, -17, 0}, kSapphire, kGold);
    plot.stall({18, -19, 0}, kAmethyst, kEmerald);
    plot.stall({-19, 15, 0}, kRuby, kAmber);
    plot.stall({15, 16, 0}, kEmerald, kRuby);
    plot.barrels({{-2, 26, 0}, {-6, 28, 0}});
    plot.sacks({{31, 6, 0}, {33, 1, 0}});
    plot.lantern({0, 0, 0});
    stand(brush, art, 1.06f);
}

void marketHall(Brush& brush) {
    Diorama art;
    const Plot plot(art);
    square(art);
    // Under the great canopy the guilds sell what is dear.
    plot.tent({-7, -14, 0}, 21, kRuby);
    plot.stall({-21, 17, 0}, kSapphire, kAmber);
    plot.stall({24, -14, 0}, kEmerald, kRuby);
    plot.stall({15, 17, 0}, kAmber, kEmerald);
    plot.barrels({{-2, 27, 0}, {-6, 30, 0}});
    plot.sacks({{32, 4, 0}, {30, 8, 0}});
    // The farther pole is about 37.4 from the middle, still on the paving.
    for (const Place foot : {Place{-34, 0, 0}, Place{10, -36, 0}}) plot.flag(foot, 24, kGold);
    stand(brush, art, 1.06f);
}

// The fountain.

void plaza(Brush& brush) {
    constexpr Matter kPool{{0xd8fbff, 0x48a8d0, 0x185880}, Kind::Ice};
    constexpr Matter kSpray{{0xffffff, 0xd0f0fa, 0x78b0d0}, Kind::Plain, 0.5f};
    Diorama art;
    // Four flat discs, each smaller and slightly higher than the last, so that each leaves a
    // visible band of the one below.
    art.round({}, 46, {0, 0, 0.5f}, 46, kFoundation);
    art.round({}, 44.6f, {0, 0, 0.8f}, 44.6f, kPaving);
    art.round({}, 33, {0, 0, 1.1f}, 33, kTrim);
    art.round({}, 31.6f, {0, 0, 1.3f}, 31.6f, kPaving);
    art.round({}, 25, {0, 0, 6}, 24, kLimestone);
    art.round({0, 0, 6}, 23.6f, {0, 0, 6.3f}, 23.6f, kPool);
    // Two bowls, one above the other.
    const auto rim = [&](float radius, float up, int count) {
        diorama::ring(count, [&](int, float turn) {
            // A little longer than the arc it has to cover, 6.6 instead of 2 pi, so the blocks
            // overlap: 24 of them at radius 24 are 6.6 long for an arc of 6.28.
            const float length = 6.6f * radius / static_cast<float>(count);
            art.block(diorama::around(turn, radius, up), {2.4f, length, 1.8f}, kTrim, 360 * turn);
        });
    };
    rim(24, 6, 24);
    art.round({0, 0, 6}, 5.4f, {0, 0, 9}, 4, kTrim);
    art.round({0, 0, 9}, 3.4f, {0, 0, 22}, 2.8f, kLimestone);
    art.round({0, 0, 21}, 3, {0, 0, 27}, 12.6f, kTrim);
    art.round({0, 0, 27}, 11.6f, {0, 0, 27.4f}, 11.6f, kPool);
    rim(12, 26.8f, 18);
    diorama::ring(10, [&](int, float turn) {
        // Distance from the middle and height along one jet. It leaves above the upper rim and
        // comes down at 18.8, well inside the lower pool, which reaches 23.6.
        constexpr std::pair<float, float> kArc[] = {{12.6f, 28.4f}, {15.4f, 27}, {17.2f, 22}, {18.4f, 14}, {18.8f, 6}};
        for (size_t i = 1; i < std::size(kArc); ++i)
            art.round(diorama::around(turn, kArc[i - 1].first, kArc[i - 1].second), 0.5f,
                      diorama::around(turn, kArc[i].first, kArc[i].second), 0.6f, kSpray);
        art.ball(diorama::around(turn, 18.8f, 6.2f), {2, 1.6f, 0.8f}, kSpray);
    });
    // Fortune's wheel.
    art.round({0, 0, 27}, 3.4f, {0, 0, 36}, 1.6f, kGilt);
    constexpr Place kHub{0, 0, 53};
    constexpr int kSpokes = 8;
    // Three steps of 15 degrees for each spoke. Every step lays a piece of the rim, and the last
    // one ends at step 24, which falls on step 0 and closes it; only each third step goes on to a
    // spoke.
    for (int i = 0; i < 3 * kSpokes; ++i) {
        const auto on = [&](int step, float radius) {
            const float angle = static_cast<float>(step) * 2 * std::numbers::pi_v<float> / (3 * kSpokes);
            return kHub + Place{radius * std::cos(angle), 0, radius * std::sin(angle)};
        };
        art.round(on(i, 12.6f), 1.5f, on(i + 1, 12.6f), 1.5f, kGilt);
        if (i % 3 != 0) continue;
        // Spokes pass the rim at 12.6. The one pointing straight down, at step 18, ends at 53 - 17
        // = 36, exactly on top of the pedestal.
        art.round(kHub, 0.8f, on(i, 17), 0.8f, kGilt);
        art.ball(on(i, 17.4f), {1.8f, 1.8f, 1.8f}, kGilt);
    }
    art.round(kHub - Place{0, 1.6f, 0}, 4, kHub + Place{0, 2, 0}, 3.4f, kGilt);
    art.ball(kHub + Place{0, 2, 0}, {2, 1.6f, 2}, {kRuby, Kind::Ice});
    const Plot plot(art);
    // Beds at 37 and lanterns at about 38.2 from the middle share the outer ring of paving,
    // between 33 and 44.6.
    for (const Place bed : {Place{37, 0, 1}, Place{-37, 0, 1}, Place{0, 37, 1}, Place{0, -37, 1}}) plot.flowers({bed});
    for (const Place foot : {Place{27, 27, 0}, Place{-27, 27, 0}, Place{27, -27, 0}, Place{-27, -27, 0}})
        plot.lantern(foot);
    stand(brush, art);
}

// The military camp.

void recruits(Brush& brush) {
    build(brush, Lie::LongSide, 1.44f, [](const Plot& plot) {
        plot.tent({-2, -3, 0}, 15, kRuby);
        // The fire goes into the diorama directly, so its place has to pass through plot.at first,
        // as the plot's own parts need not.
        diorama::campfire(plot.art(), plot.at({15, 12, 0}));
        spears(plot, {-17, 12, 0});
        plot.crates({{18, -9, 0}});
    });
}

void firstCamp(Brush& brush) {
    build(brush, Lie::LongSide, 1.28f, [](const Plot& plot) {
        plot.tent({-16, -3, 0}, 13, kRuby);
        plot.tent({9, -16, 0}, 13, kSapphire);
        diorama::campfire(plot.art(), plot.at({5, 10, 0}));
        archery(plot, {22, 4, 0});
        spears(plot, {-10, 18, 0});
        plot.barrels({{-27, 10, 0}});
    });
}

namespace {

void tents(const Plot& plot) {
    // Stakes close the far side and one flank only; along the near side they would hide the camp.
    plot.stakes({-30, -28, 0}, {30, -28, 0}, 11);
    plot.stakes({-30, -28, 0}, {-30, 26, 0}, 11);
    plot.tent({-3, -8, 0}, 16, kRuby);
    plot.tent({-20, 12, 0}, 9, kSteel);
    plot.tent({20, -17, 0}, 9, kSteel);
    diorama::campfire(plot.art(), plot.at({10, 15, 0}));
    spears(plot, {-6, 22, 0});
    archery(plot, {25, 5, 0});
    plot.barrels({{-26, 24, 0}, {-22, 26, 0}});
}

}  // namespace

void camp(Brush& brush) {
    build(brush, Lie::LongSide, 1.12f, [](const Plot& plot) { tents(plot); });
}

void stockade(Brush& brush) {
    build(brush, Lie::LongSide, 1.1f, [](const Plot& plot) {
        // These towers stand at the two rows of stakes that tents lays, so move them together.
        for (const Place foot : {Place{-29, -12, 0}, Place{12, -28, 0}}) {
            plot.spire(foot, 5.4f, 26, kCrimson);
            plot.flag(foot + Place{0, 0, 50}, 7, kGold);
        }
        tents(plot);
    });
}

void barracks(Brush& brush) {
    build(brush, Lie::LongSide, 1.08f, [](const Plot& plot) {
        constexpr Matter kLead{{0x98a8c0, 0x4c5c78, 0x1a2234}, Kind::Tiles};
        plot.stakes({8, -29, 0}, {31, -29, 0}, 12);
        diorama::bastion(plot.art(), plot.at({-22, -16, 0}), 9, 44, kLimestone);
        // Its foot is the height of the bastion, 44, and has to follow it.
        plot.flag({-22, -16, 44}, 14, kRuby);
        const Hall quarters{{3, -7, 0}, {46, 25, 20}, 18};
        plot.raise(quarters, kLimestone, kLead);
        // Door, banners and windows share a wall 46 long. From its middle the door reaches 3.5,
        // the banners cover 7 to 13 and the windows 17 to 21, so none overlap.
        plot.windows(quarters, Side::Long, {-19, 19}, 7, {4, 5});
        plot.windows(quarters, Side::Gable, {-7, 7}, 7, {4, 5});
        for (const float along : {-10.0f, 10.0f})
            plot.banner(quarters.on(Side::Long, along, 18), Side::Long, {6, 14}, kRuby);
        plot.door(quarters.on(Side::Long, 0, 0), Side::Long, {7, 8});
        // Two swords lie crossed above the gate.
        const Place crest = quarters.on(Side::Gable, 0, 24);
        plot.disc(crest, Side::Gable, 5, 1, {kRuby});
        // Each sword runs from one side below to the other side above, which makes them cross.
        // They lie 1.4 out, in front of the disc, and a gilt ball ends each hilt.
        for (const float way : {-3.0f, 3.0f}) {
            plot.art().round(plot.at(crest + Place{1.4f, way, -3}), 0.6f, plot.at(crest + Place{1.4f, -way, 4}), 0.4f,
                             kIronwork);
            plot.art().ball(plot.at(crest + Place{1.4f, way, -3}), {1, 1, 1}, kGilt);
        }
        // The quarters end at 5.5 on the near side, so the tent and the gear, from 16 on, keep
        // clear of door and banners.
        plot.tent({21, 16, 0}, 8, kRuby);
        archery(plot, {-22, 18, 0});
        archery(plot, {-12, 22, 0});
        spears(plot, {4, 20, 0});
    });
}

}  // namespace building
