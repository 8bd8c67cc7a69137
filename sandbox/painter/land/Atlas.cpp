/*
 * Turns coasts, rivers, mountains and climes into a picture of lands in the sea. An Isle makes two
 * fields from its lines, one for the way to the coast and one for the way to the next river bank,
 * and roughens with waves what it reads from them. For each place, look asks all isles how far
 * inland it lies and lets the highest answer decide between land, shore and sea. That value is
 * handed on to getSpot, which lays the ground, the climes, the mountains, the volcanoes and at
 * last the rivers over each other.
 */
#include "sandbox/painter/land/Atlas.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"

namespace atlas {

namespace {

/// The country is the same as on the region map, seen from farther away.
constexpr float kFarther = 1.7f;
// The sea lies this far below the height 0, at which the land begins; the shore has to bridge it.
constexpr float kCliff = 13;
// The width of the strip of rock, counted inland from the coast.
constexpr float kShore = 7;
constexpr Size kSea{1024, 1024};

// Leaves room for the sea on all sides, as far as distances are measured. The coast must have at
// least one point.
Rect findArea(const settlement::Line& coast) {
    const auto [left, right] = std::ranges::minmax(coast, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(coast, {}, &Point::y);
    const float margin = Isle::kFarthest;
    return {left.x - margin, top.y - margin, right.x - left.x + 2 * margin, bottom.y - top.y + 2 * margin};
}

// Above 0 on land and below 0 on the sea, with kFarthest as the limit both ways.
float measure(const settlement::Line& coast, Point at) {
    const float nearest = std::min(settlement::distance(coast, at), Isle::kFarthest);
    return settlement::isInside(coast, at) ? nearest : -nearest;
}

/// They begin as brooks at their first place.
float toBank(const std::vector<settlement::Line>& rivers, Point at) {
    constexpr float kFar = 60;
    float nearest = kFar;
    for (const settlement::Line& river : rivers) {
        // Half the width: 1.2 at the first place, growing to 4.4 where the river is 170 away from
        // it as the crow flies.
        const float half = 1.2f + 3.2f * smooth(0, 170, (at - river.front()).length());
        // Below 0 between the banks. Without any river the result stays 60, too far for flow to do
        // anything.
        nearest = std::min(nearest, settlement::distance(river, at) - half);
    }
    return nearest;
}

/// Shallow and bright near a coast, deep and dark away from it.
Terrain::Spot getSea(Point at, float inland) {
    // Made once and read by the place on the map, so the pattern does not depend on the isle or on
    // the area shown.
    static const land::model::Waves swell(kSea, 90, 201);
    static const land::model::Waves ripples(kSea, 9, 202);
    constexpr uint32_t kShallow = 0x8fd8cc;
    constexpr uint32_t kDeep = 0x2a78a4;
    constexpr uint32_t kDeepest = 0x1c5684;
    // The swell shifts the distance, so that the bands of depth do not simply copy the coast.
    const float out = -inland + 9 * swell.at(at);
    const float ripple = ripples.at({at.x * 0.5f, at.y * 1.5f});
    uint32_t color = mixed(kShallow, kDeep, smooth(2, 46, out));
    color = land::model::blend(color, kDeepest, smooth(40, Isle::kFarthest, out) * (0.7f + 0.6f * swell.at(at * 0.7f)));
    // Breakers run along the coast.
    const float breaker = std::max(smooth(5, 1, -inland), 0.5f * smooth(2.5f, 0, std::abs(out - 15)));
    color =
        land::model::blend(color, 0xf4fbf4, std::max(breaker * (0.7f + ripple), 0.3f * smooth(0.62f, 0.85f, ripple)));
    return {.height = -kCliff + 1.2f * ripple, .color = color, .isWater = inland > -30};
}

/// Rock that falls to the sea in ledges: the share tells how far it is to the land above.
Terrain::Spot getShore(Point at, float share, const land::Climate& climate) {
    static const land::model::Waves rubble(kSea, 6, 206);
    const float rough = rubble.at(at);
    // Three steps, each flat for its first 0.4 and then rising. A share of 0.5 without roughness
    // gives 1.5, so it is barely above the first third.
    const float ledges = 3 * std::clamp(share + 0.25f * rough, 0.0f, 1.0f);
    const float ledge = std::floor(ledges);
    const float height = (ledge + smooth(0.4f, 1, ledges - ledge)) / 3;
    const uint32_t rock = land::model::blend(climate.rock.middle, climate.rock.light, 0.25f + 0.6f * height + rough);
    // Reaches from the level of the sea at height 0 up to the level of the land at height 1, so
    // both borders close.
    return {.height = -kCliff * (1 - height), .color = mixed(climate.rock.dark, rock, smooth(-0.3f, 0.35f, height))};
}

}  // namespace

// Members are made in the order in which the class declares them: m_oArea has to stay before the
// two fields, and m_oClimate before m_oGround.
Isle::Isle(const settlement::Line& coast, const land::Climate& climate, const std::vector<Rect>& mountains,
           std::vector<Point> volcanoes, std::vector<Clime> climes, std::vector<Terrain::Crown> trees,
           const std::vector<settlement::Line>& rivers)
    : m_oArea(findArea(coast)),
      m_oClimate(climate),
      m_oGround(land::quiet(m_oClimate), {1200, 1000}),
      m_vecVolcanoes(std::move(volcanoes)),
      m_vecClimes(std::move(climes)),
      m_vecTrees(std::move(trees)),
      m_oInland(m_oArea, [&coast](Point at) { return measure(coast, at); }),
      m_oBanks(m_oArea, [&rivers](Point at) { return toBank(rivers, at); }) {
    int number = 0;
    for (const Rect& area : mountains) m_vecRanges.push_back({area, {m_oClimate, area.size(), ++number}});
}

float Isle::getInland(Point at) const {
    if (!m_oArea.contains(at)) return -kFarthest;
    // The sea has gnawed at it.
    static const land::model::Waves capes(kSea, 52, 203);
    static const land::model::Waves rocks(kSea, 13, 204);
    // The coast that is seen lies where this sum is 0, not exactly on the given line: broad capes
    // from the first waves, small notches from the second.
    return m_oInland.at(at) + 16 * capes.at(at) + 6 * rocks.at(at);
}

Terrain::Spot Isle::getSpot(Point at, float inland) const {
    Terrain::Spot spot = m_oGround.getSpot(at * kFarther);
    // Flattened towards the coast, so that the land meets the upper edge of the shore; it has its
    // full height from 40 inland.
    spot.height = (spot.height - 10) * 0.6f * smooth(0, 40, inland);
    for (const Clime& clime : m_vecClimes) {
        const float out =
            std::hypot((at.x - clime.middle.x) / clime.reach.width, (at.y - clime.middle.y) / clime.reach.height);
        // An ellipse whose rim is at 1. The clime rules alone up to 0.72 and fades out from there;
        // where two overlap, the later one lies on top.
        if (out > 1) continue;
        const float share = smooth(1, 0.72f, out);
        spot.color = mixed(spot.color, clime.ground.getSpot(at * kFarther).color, share);
        // The wind heaps up sand and snow.
        static const land::model::Waves winds(kSea, 120, 209);
        const float drift = std::sin(at.y * 0.13f + at.x * 0.04f + 7 * winds.at(at));
        const float high = 2.6f * smooth(-0.5f, 0.4f, winds.at(at + Point{400, 200}));
        // 1 - |drift| is highest where the sine passes through 0, which gives narrow crests
        // instead of round waves.
        spot.height = spot.height * (1 - share) + high * share * smooth(0, 40, inland) * (1 - std::abs(drift));
    }
    for (const Range& range : m_vecRanges) {
        if (at.x <= range.area.x || at.y <= range.area.y || at.x >= range.area.right() || at.y >= range.area.top())
            continue;
        const Terrain::Spot rock = range.massif.getSpot(at - range.area.origin());
        // The rock is added to the height of the land below it, but its colour covers only as far
        // as its opacity goes.
        spot.height += rock.height;
        spot.color = mixed(spot.color, rock.color, rock.opacity);
    }
    for (const Point foot : m_vecVolcanoes) land::model::raiseVolcano(spot, at - foot);
    // Has to be last, because it judges the finished height: places above 18 are left alone, so no
    // river cuts through high mountains.
    flow(spot, at);
    return spot;
}

void Isle::flow(Terrain::Spot& spot, Point at) const {
    static const land::model::Waves bends(kSea, 14, 207);
    static const land::model::Waves ripples(kSea, 5, 208);
    const float bank = m_oBanks.at(at) + 1.4f * bends.at(at);
    constexpr float kValley = 22;
    constexpr float kSpring = 18;
    if (bank > kValley || spot.height > kSpring) return;
    if (bank > 0) {
        // The valley sinks to 0 at the bank: at 11, half of the height is left.
        spot.height *= smooth(0, kValley, bank);
        spot.color = mixed(m_oClimate.shore, spot.color, smooth(-1, 4, bank));
        return;
    }
    // bank is below 0 here and smallest in the middle of the river, which draws the colour there
    // towards the bottom.
    const float light = 0.25f + 0.5f * ripples.at(at) + 0.08f * bank;
    spot = {.height = -2,
            .color = land::model::blend(m_oClimate.water.bottom, m_oClimate.water.top, light),
            .isWater = true};
}

Grain look(const Rect& area, const std::vector<const Isle*>& isles, bool hasSea, float fineness) {
    constexpr int kHighest = 170;
    const auto spotAt = [&](Point at) {
        const Isle* nearest = nullptr;
        // Only an isle with a higher value than this sets nearest. So it may still be null on the
        // open sea, but not where inland is above 0 and it is used.
        float inland = -Isle::kFarthest;
        for (const Isle* isle : isles) {
            const float other = isle->getInland(at);
            if (other > inland) {
                inland = other;
                nearest = isle;
            }
        }
        if (inland > kShore) return nearest->getSpot(at, inland);
        if (inland > 0) return getShore(at, inland / kShore, nearest->getClimate());
        Terrain::Spot sea = getSea(at, inland);
        // Without a sea, a rim of shallow water remains that fades out 26 from the coast.
        if (!hasSea) sea.opacity = smooth(-26, 0, inland);
        return sea;
    };
    Terrain terrain(area, kHighest, spotAt, fineness);
    for (const Isle* isle : isles) {
        for (const Terrain::Crown& tree : isle->getTrees()) terrain.grow(tree);
    }
    return terrain.look({.sun = 0x94897a, .shade = 0x3c4862});
}

}  // namespace atlas
