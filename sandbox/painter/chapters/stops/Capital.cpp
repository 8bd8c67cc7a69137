/*
 * Builds the sights of a city from halls, blocks and posts, most of them through a Plot, which
 * places parts on a Diorama by its own lie. Where a scene needs something a Plot isn't asked for
 * here, such as people or crowns of leaves, it reaches for plot.art() and passes places through
 * plot.at() first, so that they land where the Plot's own parts do. Heights are stacked by hand:
 * what stands on something starts where that ends. listCapital wraps the scenes with built, but
 * takes the throne as it is.
 */
#include <array>
#include <tuple>

#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace architecture;
using diorama::Diorama;
using diorama::kGilt;
using diorama::kMarble;

/// The old capital: what the kings have built, and what is left of it.
namespace stops {

namespace {

using Lie = Plot::Lie;

constexpr Matter kGlass{{0xf4fdff, 0x8cc4e0, 0x2a5a86}, Kind::Metal, 0.2f};
constexpr Matter kBlossoms{{0xffd0e8, 0xe0689c, 0x641c44}, Kind::Leaves};

// Each part starts at the sum of the heights below it: 3, 7, 16, 17.4 and 65.4. Whoever changes
// one height has to shift all that stands above it.
void oldMilestone(const Plot& plot) {
    plot.block({}, {34, 34, 3}, kFoundation);
    plot.block({0, 0, 3}, {25, 25, 4}, kMarble);
    plot.block({0, 0, 7}, {17, 17, 9}, kMarble);
    plot.block({0, 0, 16}, {18.4f, 18.4f, 1.4f}, kTrim);
    // Narrows to 0.62 of its foot, so 12 becomes about 7.4 at the top; the gilded tip is 7.6 wide
    // and just covers it.
    plot.block({0, 0, 17.4f}, {12, 12, 48}, kMarble, 0.62f, 0.62f);
    plot.block({0, 0, 65.4f}, {7.6f, 7.6f, 8}, kGilt, 0, 0);
    plot.plate({0, 8.4f, 8.6f}, Side::Long, {9, 1, 6}, kGilt);
    // So far one came from here; the end of the tale has fallen down.
    plot.block({24, 8, 0}, {11, 7, 6}, kMarble);
    plot.bushes({{{-22, 10, 0}, 3.4f}, {{22, -8, 0}, 3}});
}

/// A corner of the outer wall, with the hole through which everybody goes.
void outerRing(const Plot& plot) {
    constexpr float kHigh = 18;
    plot.block({-7, 20, 0}, {36, 6, kHigh}, kMarble);
    plot.parapet({-25, 21.6f, kHigh}, {11, 21.6f, kHigh}, 1.6f, kMarble);
    plot.block({22, 8, 0}, {6, 24, kHigh}, kMarble);
    plot.parapet({23.6f, 20, kHigh}, {23.6f, -4, kHigh}, 1.6f, kMarble);
    // The wall stands in full up to -4, sinks to 8 until -12, and is missing from there to -19,
    // where the next piece begins. These 7 cells are the hole, with its stones lying outside.
    plot.block({22, -8, 0}, {6, 8, 8}, kMarble, 1, 0.6f);
    plot.block({22, -28, 0}, {6, 18, 14}, kMarble, 1, 0.8f);
    for (const Place stone : {Place{31, -12, 0}, Place{35, -18, 0}, Place{30, -20, 0}})
        plot.block(stone, {5, 4, 3.4f}, kMarble);
    // The lambda bears the name of the function it calls, so diorama:: has to stay in front of the
    // inner one; without it, the name would mean the lambda itself.
    const auto bastion = [&](Place foot, float thick, float height) {
        diorama::bastion(plot.art(), plot.at(foot), thick, height, kMarble);
    };
    bastion({22, 20, 0}, 8.4f, 30);
    bastion({-27, 20, 0}, 7, 24);
    plot.flag({22, 20, 32}, 13, ink::kAmethyst);
    plot.banner({-8, 23, 16}, Side::Long, {6, 11}, ink::kAmethyst);
    plot.trees({{{2, 2, 0}, 19}, {{-14, 4, 0}, 15}});
    person(plot.art(), plot.at({4, 32, 0}), ink::kSapphire);
}

void beggarsGate(const Plot& plot) {
    gatehouse(plot, kMarble, kViolet);
    person(plot.art(), plot.at({-14, 24, 0}), ink::kLeather);
    person(plot.art(), plot.at({-8, 27, 0}), ink::kOlive);
    person(plot.art(), plot.at({13, 24, 0}), ink::kLeather);
}

/// One looks over its front, which has fallen, at two who fight.
void arena(const Plot& plot) {
    constexpr int kArches = 30;
    constexpr float kRadius = 40;
    Diorama& art = plot.art();
    // A turn is a share of the full circle. The front takes 0.38 of it, evenly around 0.25, the
    // point closest to the onlooker. The rings go straight into the diorama without plot.at, so
    // the gap doesn't follow the plot's lie.
    const auto isFront = [](float turn) { return turn > 0.06f && turn < 0.44f; };
    for (int tier = 0; tier < 4; ++tier) {
        const auto row = static_cast<float>(tier);
        diorama::ring(kArches, [&](int, float turn) {
            // The rows rise from 3 over 7.4 and 11.8 to 16.2, while their radius grows from 24 to
            // 37.8. Each is 5 deep at steps of 4.6, so they overlap. In front they stay at 2 to 5
            // to keep the view open.
            const float high = 3 + 4.4f * row;
            art.block(diorama::around(turn, kRadius - 16 + 4.6f * row, 0), {5, 8.6f, isFront(turn) ? 2 + row : high},
                      tier % 2 == 0 ? kMarble : kTrim, 360 * turn);
        });
    }
    diorama::ring(kArches, [&](int i, float turn) {
        const bool isLow = isFront(turn);
        // The fallen front is 8, 9 or 10 high in turn, which gives it a ragged edge.
        const float high = isLow ? 8 + static_cast<float>(i % 3) : 29;
        art.block(diorama::around(turn, kRadius, 0), {4, 9, high}, kMarble, 360 * turn);
        if (isLow) {
            // In front one sees the wall from outside, so its openings go onto the outer face, at
            // a radius of 42. The rest shows its inner face, at 38, and has its windows there,
            // above the highest row.
            art.block(diorama::around(turn, kRadius + 2, 0), {0.8f, 4, 5}, diorama::kHollow, 360 * turn);
            return;
        }
        // Windows all around below its edge.
        art.block(diorama::around(turn, kRadius - 2, 20), {0.8f, 4, 5}, diorama::kHollow, 360 * turn);
        art.block(diorama::around(turn, kRadius, high), {5.4f, 9.4f, 1.6f}, kTrim, 360 * turn);
    });
    art.round({}, kRadius - 17, {0, 0, 1}, kRadius - 17, {{0xf4dca4, 0xd0a868, 0x6c4c2c}});
    person(plot.art(), plot.at({-6, -2, 1}), ink::kRuby);
    person(plot.art(), plot.at({6, -2, 1}), ink::kSapphire);
}

/// The ground has risen up to the windows of its houses.
void sunkenStreet(const Plot& plot) {
    // A second plot on the same diorama, which shows the houses' gables; the bushes still go by
    // the first one.
    const Plot across(plot.art(), Lie::GableSide);
    // How far along the street, how deep in the ground, and which roof. With its foot at -10, the
    // second house has its lower windows, 13 up, only 3 above the street. Houses 17 wide stand 18
    // apart, so a gap of 1 remains.
    for (const auto& [along, sunk, roof] : {std::tuple{-27.0f, -7.0f, &kCrimson},
                                            {-9.0f, -10.0f, &kAzure},
                                            {9.0f, -6.0f, &kOchre},
                                            {27.0f, -9.0f, &kViolet}}) {
        const Hall house{{0, along, sunk}, {26, 17, 25}, 15};
        across.frame(house, *roof);
        across.windows(house, Side::Gable, {-4, 4}, 13, {3, 4});
        across.windows(house, Side::Gable, {0}, 25, {3, 3.4f});
        across.windows(house, Side::Long, {-7, 0, 7}, 13, {3, 4});
        // Height counts from the sunken foot as well, or the chimney would stay up when a house
        // sinks deeper.
        across.chimney({-5, along + 4, 18 + sunk}, 18);
    }
    for (const float along : {-30.0f, -12.0f, 5.0f, 24.0f}) plot.bushes({{{along, 17, -1}, 3}});
    plot.bushes({{{38, 8, 0}, 3}, {{38, -6, 0}, 2.6f}});
}

/// Whatever the king owed, he struck here.
void mint(const Plot& plot) {
    plot.block({0, 2, 0}, {62, 48, 2.4f}, kFoundation);
    plot.block({0, 1, 2.4f}, {57, 43, 2}, kTrim);
    // Stands on both slabs, at 2.4 + 2 = 4.4, as do the portico and the coins. The windows at 19
    // to either side keep clear of the portico, which reaches only 13.5.
    const Hall hall{{0, -6, 4.4f}, {48, 26, 19}, 15};
    plot.raise(hall, kMarble, kAzure);
    plot.windows(hall, Side::Long, {-19, 19}, 6, {3.6f, 7});
    plot.windows(hall, Side::Gable, {-7, 0, 7}, 6, {3.6f, 7});
    plot.chimney({-17, -10, 24}, 20);
    plot.door(hall.on(Side::Long, 0, 0), Side::Long, {6, 9});
    plot.portico({0, 12, 4.4f}, 27, 17, kAzure);
    // Coins stand about in piles, each as large as a wheel.
    for (const auto& [foot, coins] :
         {std::pair{Place{-24, 20, 4.4f}, 7}, {Place{-17, 21, 4.4f}, 4}, {Place{25, 15, 4.4f}, 6}, {{25, 6, 4.4f}, 3}})
        for (int i = 0; i < coins; ++i) {
            const auto coin = static_cast<float>(i);
            // A coin takes up 2.2, 1.8 for its body and 0.4 for the smaller face on top, so seven
            // make a pile of 15.4. The small shifts go by twos and threes and repeat after six
            // coins.
            const Place aside{i % 2 == 0 ? 0.4f : -0.3f, i % 3 == 0 ? 0.4f : -0.2f, 2.2f * coin};
            plot.post(foot + aside, 3.7f, 1.8f, kGilt);
            plot.post(foot + aside + Place{0, 0, 1.8f}, 3.1f, 0.4f, kGilt);
        }
}

void hangingGardens(const Plot& plot) {
    constexpr int kTiers = 4;
    constexpr float kStep = 10;
    for (int i = 0; i < kTiers; ++i) {
        const auto tier = static_cast<float>(i);
        // Half the width of a tier: 31, 23.6, 16.2 and 8.8. Each leaves a ledge of 7.4 around the
        // next one for the bushes.
        const float half = 31 - 7.4f * tier;
        const float up = kStep * tier;
        plot.block({0, 0, up}, {2 * half, 2 * half, kStep}, kMarble);
        plot.block({0, 0, up + kStep - 1}, {2 * half + 1.4f, 2 * half + 1.4f, 1.4f}, kTrim);
        // What grows on its edge hangs down.
        const int bushes = 6 - i;
        for (int bush = 0; bush < bushes; ++bush) {
            // Puts each bush in the middle of its equal share of the edge. Three bushes on the top
            // tier, with a half of 8.8, stand at about -5.9, 0 and 5.9.
            const float along = half * (2 * (static_cast<float>(bush) + 0.5f) / static_cast<float>(bushes) - 1);
            const Matter& leaves = (bush + i) % 2 == 0 ? kHedge : kBlossoms;
            for (const Place at : {Place{along, half - 2, up + kStep}, Place{half - 2, along, up + kStep}}) {
                plot.art().crown(plot.at(at + Place{0, 0, 1.6f}), {3.8f, 3.4f, 3.4f}, leaves);
                // The greater coordinate tells which edge a bush stands on, and so to which side
                // its leaves hang over. This works as long as no bush along an edge gets as far
                // out as half - 2; on the lowest tier the last one is at 25.8 of 29.
                plot.art().crown(plot.at(at + Place{at.x > at.near ? 2.4f : 0, at.x > at.near ? 0 : 2.4f, -3}),
                                 {1.8f, 1.8f, 4}, kHedge);
            }
        }
    }
    plot.trees({{{0, 0, kStep * kTiers}, 21}});
}

/// Glass from the floor to the roof, and before it a pool that shows all of it once more.
void hallOfMirrors(const Plot& plot) {
    plot.block({0, 0, 0}, {70, 48, 2.4f}, kFoundation);
    const Hall hall{{0, -9, 2.4f}, {60, 24, 22}, 13};
    plot.raise(hall, kMarble, kViolet);
    // The glass is narrower than its frame but deeper, 1.6 against 1, so it stands out with 0.8 of
    // gilt left on either side. The discs have half the plates' widths as radii and so round off
    // their tops.
    const auto mirror = [&](Side side, float along) {
        const Place sill = hall.on(side, along, 3);
        plot.plate(sill, side, {8, 1, 11}, kGilt);
        plot.disc(sill + Place{0, 0, 11}, side, 4, 0.5f, kGilt);
        plot.plate(sill, side, {6.4f, 1.6f, 11}, kGlass);
        plot.disc(sill + Place{0, 0, 11}, side, 3.2f, 0.8f, kGlass);
    };
    for (const float along : {-24.0f, -14.4f, -4.8f, 4.8f, 14.4f, 24.0f}) mirror(Side::Long, along);
    for (const float along : {-5.0f, 5.0f}) mirror(Side::Gable, along);
    // The roof's ridge is at 2.4 + 22 + 13 = 37.4, so the dome starts within the roof and grows
    // out of it.
    plot.dome({0, -9, 31}, 8.4f, kGilt);
    plot.block({0, 13, 2.4f}, {48, 13, 1.4f}, kTrim);
    plot.block({0, 13, 3.8f}, {44, 9.6f, 0.3f}, {{0xd8f4fa, 0x6cb4d0, 0x2a6c94}, Kind::Metal});
    plot.bushes({{{-30, 12, 2.4f}, 3}, {{30, 12, 2.4f}, 3}});
}

/// One step for each king, up to the gate of the palace's garden; the last one is broken.
void kingsStair(const Plot& plot) {
    constexpr int kKings = 9;
    constexpr float kStep = 2.6f;
    constexpr float kDeep = 4.6f;
    // Nine steps of 2.6 lead to 23.4, the height of the terrace; the gate above is placed from it
    // too.
    constexpr float kTop = kKings * kStep;
    plot.block({0, -24, 0}, {54, 20, kTop}, kMarble);
    plot.parapet({13, -15, kTop}, {27, -15, kTop}, 2, kMarble);
    plot.parapet({-27, -15, kTop}, {-13, -15, kTop}, 2, kMarble);
    for (int i = 0; i < kKings; ++i) {
        const auto step = static_cast<float>(i);
        const float near = 26 - kDeep * step;
        const bool isBroken = i + 1 == kKings;
        // Each step is a block from the ground up, so nothing is hollow below. A whole one reaches
        // from -12 to 12, the broken one only from -12 to 2.
        plot.block({isBroken ? -5.0f : 0.0f, near, 0}, {isBroken ? 14.0f : 24.0f, kDeep, kStep * (step + 1)}, kTrim);
        // Only the steps 1, 4 and 7 get a pair of pedestals, which are 12 deep and stand 13.8
        // apart.
        if (i % 3 != 1) continue;
        for (const float side : {-15.0f, 15.0f}) {
            const float high = kStep * (step + 1) + 4;
            plot.block({side, near, 0}, {7, 12, high}, kMarble);
            plot.block({side, near, high}, {8, 8, 1.4f}, kTrim);
            plot.cone({side, near, high + 1.4f}, 2.6f, 10, kGilt);
            plot.ball({side, near, high + 11}, 1.9f, kGilt);
        }
    }
    for (const float along : {-9.0f, 9.0f}) plot.pillar({along, -23, kTop}, 17);
    plot.block({0, -23, kTop + 17}, {26, 6, 3}, kTrim);
    plot.block({0, -23, kTop + 20}, {27, 7, 8}, kViolet, 0);
    plot.trees({{{-20, -27, kTop}, 15}, {{20, -27, kTop}, 13}});
}

}  // namespace

// The span points into a static array and so outlives the call.
std::span<const Thing> listCapital() {
    static constexpr std::array<Thing, 10> kStops{
        built<oldMilestone>, built<outerRing>,      built<beggarsGate>,   built<arena>,      built<sunkenStreet>,
        built<mint>,         built<hangingGardens>, built<hallOfMirrors>, built<kingsStair>, building::throne};
    return kStops;
}

}  // namespace stops
