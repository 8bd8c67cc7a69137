/*
 * Builds pieces of landscape as pictures that fade out around their shapes. In each, a function of
 * the place gives height, colour and opacity; a Terrain takes it, trees are grown where the piece
 * has them, and look turns all that into the Grain, so it comes last. The number seeds waves and
 * chances, so the same number and size give the same piece; ways has fixed seeds instead. Massif
 * works out its peaks once and then answers for single places, and raiseVolcano changes a spot it
 * is given, so it can stand on other ground too.
 */
#include "sandbox/painter/land/LandModels.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"

namespace land::model {

namespace {

uint32_t country(const Climate& climate, float dry) {
    // Stops just short of 2, for low + 1 must stay within the three colours: 1.3 mixes 0.3 of
    // country[2] into country[1].
    const float at = std::clamp(dry, 0.0f, 1.999f);
    const auto low = static_cast<size_t>(at);
    return mixed(climate.country[low], climate.country[low + 1], at - static_cast<float>(low));
}

uint32_t rock(const Climate& climate, float light) {
    return mixed(climate.rock.middle, climate.rock.light, std::clamp(light, 0.0f, 1.0f));
}

/// How high mountains are along their range, from 0 to 1: no two of them have the same outline.
float getOutline(float along, int number) {
    constexpr std::array<std::array<float, 2>, 8> kSummits{{{0.5f, 0.5f},
                                                            {0.5f, 0.5f},
                                                            {0.28f, 0.74f},
                                                            {0.3f, 0.3f},
                                                            {0.62f, 0.62f},
                                                            {0.24f, 0.76f},
                                                            {0.7f, 0.7f},
                                                            {0.38f, 0.38f}}};
    float rise = 0;
    // Each summit has 1 and falls evenly to 0 at the end farther from it; the higher one counts.
    // For 0.28 that end is 0.72 away, so the near end still has 1 - 0.28 / 0.72 = 0.61. Two equal
    // numbers make a single summit.
    for (const float summit : kSummits[static_cast<size_t>(number) % kSummits.size()])
        rise = std::max(rise, 1 - std::abs(along - summit) / std::max(summit, 1 - summit));
    return rise;
}

}  // namespace

uint32_t blend(uint32_t from, uint32_t to, float share) {
    return mixed(from, to, std::clamp(share, 0.0f, 1.0f));
}

Terrain::Crown tree(const Climate& climate, Point foot, float size, bool isPointed, float choice) {
    // The choice must stay within 0 to 1: 2.99 turns even 1 into index 2, the last of the leaves.
    const Ink& leaves = climate.leaves[static_cast<size_t>(choice * 2.99f)];
    return {.foot = foot,
            .radius = (isPointed ? 7 : 9) * size,
            .height = (isPointed ? 25 : 15) * size,
            .isPointed = isPointed,
            .color = mixed(leaves.dark, leaves.middle, 0.4f),
            .top = mixed(leaves.middle, leaves.light, 0.5f)};
}

// The waves go from long to short: bends shift places, ridges and spurs fold the slopes, and the
// ragged ones roughen them. Length and seed of the bends are the same in mountains, so its trees
// follow the waves that bend the rock.
Massif::Massif(const Climate& climate, const Size& size, int number)
    : m_oClimate(climate),
      m_fSnowline(0.34f * size.height),
      m_oBends(size, 60, number + 1),
      m_oRidges(size, 30, number + 2),
      m_oSpurs(size, 13, number + 3),
      m_oRagged(size, 5, number + 4) {
    const float room = size.height - 40;
    const int count = std::max(static_cast<int>(size.width / 42), 3);
    for (int i = 0; i < count; ++i) {
        const float along = (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
        const float middle = getOutline(along, number);
        const auto back = static_cast<float>(i % 2);
        const float height =
            room * (0.3f + 0.5f * middle * (0.6f + 0.4f * back)) * (0.75f + 0.4f * chance(i, number, 71));
        // Keeps the foot 6 inside the picture's sides. The floor of 18 below wins close to them,
        // where 15 becomes 18, and it keeps the reach above 0, as getSpot divides by it.
        const float reach = std::min(0.42f * height + 24, size.width * std::min(along, 1 - along) - 6);
        m_vecPeaks.push_back({{size.width * along, size.height - 44 - 26 * back - 10 * chance(i, number, 72)},
                              std::max(reach, 18.0f),
                              height});
    }
}

// Shifts a height within its layer of 19 so that it lies level, climbs fast and lies level again.
// At a share of 0.1 the step is still 0, which takes 1.9 away; at 0.9 it is 1, which adds 1.9. At
// whole layers nothing shifts, so they join. Below a height of 8 there are no ledges, and 0 stays
// 0.
float Massif::breakOff(float height, Point at) const {
    constexpr float kLedge = 19;
    const float layer = height / kLedge + 1.1f * m_oRidges.at(at) + 0.25f * m_oSpurs.at(at);
    const float share = layer - std::floor(layer);
    const float shift = (smooth(0.15f, 0.8f, share) - share) * kLedge;
    return height + shift * smooth(8, 26, height);
}

Terrain::Spot Massif::getSpot(Point at) const {
    const Point bent = at + Point{12 * m_oBends.at(at), 8 * m_oBends.at(at + Point{50, 70})};
    const auto reaches = [bent](const Peak& peak) {
        const Point way = (bent - peak.foot) / peak.reach;
        return way.x * way.x + way.y * way.y < 1;
    };
    // Saves the finer waves where nothing stands. The circle is wider than the flattened shape
    // below, so no slope is lost.
    if (std::ranges::none_of(m_vecPeaks, reaches)) return {.opacity = 0};
    // Highest where the wave passes through 0, which makes sharp crests instead of round humps.
    const float ridge = 1 - 2.6f * std::abs(m_oRidges.at({bent.x, bent.y * 0.7f}));
    const float spur = 1 - 2.6f * std::abs(m_oSpurs.at(bent));
    float height = 0;
    for (const Peak& peak : m_vecPeaks) {
        const Point way = (bent - peak.foot) / peak.reach;
        const float out = std::hypot(way.x, way.y * 1.6f);
        if (out >= 1) continue;
        // At the summit both parts are 0, so it has 0.8 of its height whatever the waves do;
        // ridges count more the farther out.
        const float slope = 0.5f * ridge * out + 0.22f * spur * std::min(4 * out, 1.0f);
        // The highest slope wins rather than the sum, so that neighbours lean on each other
        // without piling up.
        height = std::max(height, peak.height * std::pow(1 - out, 1.1f) * (0.8f + slope));
    }
    const float rough = m_oRagged.at(at);
    height += std::min(height * 0.1f, 2.5f) * rough;
    height = breakOff(height, at);
    const float line = height + 14 * spur + 8 * rough;
    // Cracks run across a cliff, which hardly has a width as it is seen.
    const float crack = m_oRagged.at({0.6f * at.x, 1.9f * height});
    const uint32_t stone = rock(m_oClimate, 0.35f + 0.25f * spur + 0.4f * rough + 0.8f * crack);
    // Rock and snow both go by the shaken line, so neither border keeps to one height. Snow is
    // mixed in last and covers the rock.
    const uint32_t color = mixed(country(m_oClimate, 0.7f + rough), stone, smooth(12, 34, line));
    return {.height = height,
            .color = mixed(color, m_oClimate.cap, smooth(m_fSnowline, m_fSnowline + 7, line)),
            .opacity = smooth(0.5f, 7, height)};
}

void raiseVolcano(Terrain::Spot& spot, Point way, float size) {
    constexpr float kReach = 46;
    constexpr float kHeight = 64;
    constexpr float kCrater = 0.2f;
    // Made once and kept for all volcanoes, so its size and seed are fixed and do not follow the
    // piece.
    static const Waves gullies({1024, 1024}, 11, 205);
    const float out = std::hypot(way.x, 1.5f * way.y) / (kReach * size);
    if (out >= 1) return;
    const float rough = gullies.at(way / size + Point{100, 100});
    // The height at which the outer slope meets the crater, about 46.8, so that both join there
    // but for the roughness. The middle of the crater lies 14 lower.
    const float rim = kHeight * std::pow(1 - kCrater, 1.4f);
    spot.height +=
        size * (out < kCrater ? rim - 14 * (1 - out / kCrater) : kHeight * std::pow(1 - out, 1.4f) + 5 * rough * out);
    spot.color = mixed(spot.color, blend(0x3a3236, 0x7a6c6c, 0.5f + rough), smooth(1, 0.7f, out));
    // It runs down in three streams, and the longest comes towards us.
    const float turn = std::atan2(way.y, way.x) + 0.5f * rough;
    // Straight down the picture is about 1.57, so the stream at 1.5 comes forward. The 0.1 keeps
    // the two others narrower.
    const float stream = std::min({std::abs(turn - 1.5f), std::abs(turn - 0.5f) + 0.1f, std::abs(turn - 2.7f) + 0.1f});
    // The crater glows fully up to 0.12 from its middle and cools towards its rim at 0.2. Outside,
    // the factor grows with the distance, so a stream spreads less than a wedge would.
    const float heat = out < kCrater ? smooth(kCrater, 0.6f * kCrater, out)
                                     : smooth(0.16f, 0.04f, stream * (0.4f + out)) * smooth(0.85f, 0.5f, out);
    spot.color = mixed(spot.color, blend(0xff6a1e, 0xfff0a0, heat - 0.3f + rough), heat);
}

Grain volcano(const Climate& climate, const Size& size, int number) {
    const Point middle{0.47f * size.width, size.height - 66};
    const auto spotAt = [&](Point at) {
        Terrain::Spot spot{.color = climate.country[0], .opacity = 0};
        raiseVolcano(spot, at - middle, 1.8f);
        // Has to follow raiseVolcano, which sets the height; beyond its reach the piece shows
        // nothing.
        spot.opacity = smooth(0.5f, 9, spot.height);
        return spot;
    };
    Terrain terrain({0, 0, size.width, size.height}, static_cast<int>(size.height), spotAt);
    for (int i = 0; i < 26; ++i) {
        // Runs from -0.2 to about 3.3, the half in front: step 13 is near 1.55, almost straight
        // below the middle.
        const float turn = 3.5f * (static_cast<float>(i) / 26 + 0.04f * chance(i, number, 77)) - 0.2f;
        const Point foot = middle + Point{80 * std::cos(turn), 48 * std::sin(turn)};
        terrain.grow(tree(climate, foot, 0.5f + 0.3f * chance(i, number, 78), true, chance(i, number, 79)));
    }
    return terrain.look(climate.light);
}

Grain mountains(const Climate& climate, const Size& size, int number) {
    const Massif massif(climate, size, number);
    const auto spotAt = [&massif](Point at) { return massif.getSpot(at); };
    const Waves bends(size, 60, number + 1);
    Terrain terrain({0, 0, size.width, size.height}, static_cast<int>(size.height), spotAt);
    const int trees = static_cast<int>(size.width / 3);
    for (int i = 0; i < trees; ++i) {
        const float along = (static_cast<float>(i) + chance(i, number, 73)) / static_cast<float>(trees);
        const float middle = 1 - std::abs(2 * along - 1);
        // The feet form a bow: about 20 to 34 above the lower edge in the middle, and 38 at the
        // ends.
        const Point foot{size.width * (0.08f + 0.84f * along),
                         size.height - 26 + 14 * middle * (chance(i, number, 74) - 0.6f) - 12 * (1 - middle)};
        if (bends.at(foot) > -0.16f)
            terrain.grow(tree(climate, foot, 0.45f + 0.3f * chance(i, number, 75), true, chance(i, number, 76)));
    }
    return terrain.look(climate.light);
}

Grain ridge(const Climate& climate, const Size& size, int number) {
    const Waves bends(size, 70, number + 11);
    const Waves ragged(size, 16, number + 12);
    const Waves blades(size, 5, number + 13);
    const Point middle = Point{size.width, size.height} / 2;
    const auto ledgeAt = [&](Point at) {
        // The same measure shapes the ground and places the trees. The size must be over 32 by 44,
        // or a divisor is no longer above 0.
        const Point way{(at.x - middle.x) / (middle.x - 16), (at.y - middle.y - 8) / (middle.y - 22)};
        return 0.8f - way.length() + 0.9f * bends.at(at) + 0.12f * ragged.at(at);
    };
    const auto spotAt = [&](Point at) {
        const float ledge = ledgeAt(at);
        // It rises gently from the sun's side, and breaks off on the other one.
        const float side = (at.x - middle.x) / size.width + (at.y - middle.y) / size.height;
        // This is the width of a rise, so more of it is gentler: 0.56 on the upper left, and 0.06
        // on the lower right, where the cliffs are.
        const float steep = 0.06f + 0.5f * smooth(0, -0.16f, side);
        const float lower = smooth(0.02f, 0.02f + steep, ledge);
        const float upper = smooth(0.36f, 0.36f + steep, ledge);
        const auto breaksOff = [](float rise) { return rise > 0.04f && rise < 0.97f; };
        // Rock shows where the rise is short and still under way, not on the level ground above or
        // below it.
        const bool isRock = steep < 0.3f && (breaksOff(lower) || breaksOff(upper));
        const float height = 15 * lower + 17 * upper;
        const uint32_t color = isRock ? rock(climate, 0.45f + 0.3f * std::sin(height * 0.9f) + 1.2f * blades.at(at))
                                      : mixed(climate.country[1], climate.country[2], 0.16f * upper);
        return Terrain::Spot{.height = height, .color = color, .opacity = smooth(0, isRock ? 0.1f : 0.3f, lower)};
    };
    Terrain terrain({0, 0, size.width, size.height}, 70, spotAt);
    for (int i = 0; i < static_cast<int>(size.width * size.height / 420); ++i) {
        const Point foot{size.width * chance(i, number, 81), size.height * chance(i, number, 82)};
        const float ledge = ledgeAt(foot);
        const bool isWood = bends.at(foot + Point{30, 90}) > -0.08f;
        // The first ledge must be climbed, and the band from 0.38 to 0.54, around the second one,
        // stays free of trees.
        if (ledge > 0.2f && isWood && std::abs(ledge - 0.46f) > 0.08f)
            terrain.grow(tree(climate, foot, 0.6f + 0.4f * chance(i, number, 83), i % 3 == 0, chance(i, number, 84)));
    }
    return terrain.look(climate.light);
}

Grain wood(const Climate& climate, const Size& size, int number) {
    const Waves bends(size, 60, number + 21);
    const Waves kinds(size, 80, number + 22);
    const Point middle = Point{size.width, size.height} / 2 + Point{0, 8};
    // It has bays and clearings, and ends before the picture does.
    const auto densityAt = [&](Point at) {
        const Point way{(at.x - middle.x) / (middle.x - 20), (at.y - middle.y) / (middle.y - 24)};
        // Takes density away within 38 of an edge, and a full 1 within 10. The upper edge counts
        // 16 sooner, for crowns rise above their feet.
        const float toEdge = std::min({at.x, size.width - at.x, at.y - 16, size.height - at.y});
        return 1 - way.length() + 0.5f * bends.at(at) - smooth(38, 10, toEdge);
    };
    const auto spotAt = [&](Point at) {
        return Terrain::Spot{.color = mixed(climate.country[0], climate.shadow, 0.3f),
                             .opacity = 0.8f * smooth(0.1f, 0.3f, densityAt(at))};
    };
    Terrain terrain({0, 0, size.width, size.height}, 50, spotAt);
    const float apart = 11;
    for (int row = 0; row < static_cast<int>(size.height / apart); ++row) {
        for (int column = 0; column < static_cast<int>(size.width / apart); ++column) {
            const auto luck = [&](int seed) { return chance(column, row, seed + number); };
            const Point foot{(static_cast<float>(column) + luck(91)) * apart,
                             (static_cast<float>(row) + luck(92)) * apart};
            const float density = densityAt(foot);
            // The bar lies between 0.1 and 0.26, so the border frays. Below it about one in eight
            // still grows if the density is at least -0.05: at 0, a luck of 0.1 gives a lone tree.
            if (density < 0.1f + 0.16f * luck(93) && (density < -0.05f || luck(94) > 0.12f)) continue;
            const bool isPointed = kinds.at(foot) + 0.4f * luck(95) > 0.5f - 0.6f * climate.firs;
            terrain.grow(tree(climate, foot, 0.85f + 0.45f * luck(96), isPointed, luck(97)));
        }
    }
    return terrain.look(climate.light);
}

Grain lake(const Climate& climate, const Size& size, int number) {
    const Waves bends(size, 80, number + 31);
    const Waves ripples(size, 7, number + 32);
    const Point middle = Point{size.width, size.height} / 2;
    const auto depthAt = [&](Point at) {
        const Point way{(at.x - middle.x) / (middle.x - 22), (at.y - middle.y) / (middle.y - 26)};
        return 0.9f - way.length() + 0.5f * bends.at(at);
    };
    const auto spotAt = [&](Point at) {
        const float depth = depthAt(at);
        // Depth 0.2 is the waterline. Short of it the bank fades in from 0.02 and turns into shore
        // from 0.1.
        if (depth < 0.2f) {
            const float bank = smooth(0.02f, 0.16f, depth);
            return Terrain::Spot{.color = mixed(country(climate, 0.6f), climate.shore, smooth(0.1f, 0.19f, depth)),
                                 .opacity = bank};
        }
        const float ripple = ripples.at({at.x * 0.4f, at.y * 1.6f});
        const uint32_t water =
            blend(climate.water.top, climate.water.bottom, smooth(0.2f, 0.7f, depth) + 0.15f * ripple);
        return Terrain::Spot{.color = mixed(water, 0xfff6e0, 0.6f * smooth(0.5f, 0.7f, ripple)), .isWater = true};
    };
    Terrain terrain({0, 0, size.width, size.height}, 40, spotAt);
    for (int i = 0; i < static_cast<int>(size.width * size.height / 260); ++i) {
        const Point foot{size.width * chance(i, number, 101), size.height * chance(i, number, 102)};
        const float depth = depthAt(foot);
        const bool isFar = foot.y < middle.y;
        // Trees keep to the bank, short of the water. On the near side one of four is kept, and
        // smaller, so that the lake stays in sight.
        if (depth > 0.02f && depth < 0.15f && (isFar || i % 4 == 0))
            terrain.grow(tree(climate, foot, (isFar ? 0.9f : 0.5f) * (0.7f + 0.5f * chance(i, number, 103)), i % 3 == 0,
                              chance(i, number, 104)));
    }
    return terrain.look(climate.light);
}

Grain ways(const Climate& climate, const Size& size, const settlement::Line& brook,
           const std::vector<settlement::Line>& roads) {
    // The same for all tiles, so that they join.
    const Waves bends(size, 24, 41);
    const Waves ragged(size, 8, 42);
    const Waves pebbles(size, 3, 43);
    constexpr float kBrook = 9;
    constexpr float kRoad = 5.5f;
    constexpr float kBank = 8;
    const auto spotAt = [&](Point at) {
        // Here it is narrow, and there wide and shallow.
        const float rough = 6 * bends.at(at) + 2 * ragged.at(at);
        const float pebble = pebbles.at(at);
        const float fromBrook = settlement::distance(brook, at) + rough;
        // Far beyond the edge of a road, so a tile without roads shows none.
        float fromRoad = 1000;
        for (const settlement::Line& road : roads) fromRoad = std::min(fromRoad, settlement::distance(road, at));
        // Water is asked first, so it cuts through a road that crosses it.
        if (fromBrook < kBrook) {
            const float ripple = ragged.at({at.x * 0.5f, at.y * 2});
            const uint32_t water =
                blend(climate.water.bottom, climate.water.top, smooth(-3, kBrook, fromBrook) + 0.3f * ripple);
            const float shallow =
                std::max(0.7f * smooth(0.45f, 0.65f, ripple), 0.4f * smooth(3, 0, kBrook - fromBrook));
            return Terrain::Spot{.color = mixed(water, 0xfff6e0, shallow), .isWater = true};
        }
        // Waves and pebbles fray the edge of the road, but the ruts below use the bare distance
        // and run evenly, 3.1 to both sides; on the middle line no rut is left.
        const float worn = fromRoad + 0.3f * rough + 2 * pebble;
        if (worn < kRoad + 2.5f) {
            // Grass stands between the ruts.
            const float rut = smooth(2.6f, 0.8f, std::abs(fromRoad - 3.1f));
            const uint32_t earth = blend(climate.road.middle, climate.road.light, 0.2f + 0.6f * rut + 0.8f * pebble);
            return Terrain::Spot{.height = kBank - 0.8f * rut - smooth(kRoad + 2.5f, kRoad, worn),
                                 .color = earth,
                                 .opacity = smooth(kRoad + 2.5f, kRoad - 1, worn)};
        }
        const float bank = smooth(kBrook + 9, kBrook + 1, fromBrook);
        const uint32_t shore = blend(climate.country[0], climate.shore, smooth(kBrook + 3, kBrook, fromBrook) + pebble);
        return Terrain::Spot{
            .height = kBank * smooth(kBrook - 1, kBrook + 4, fromBrook), .color = shore, .opacity = bank};
    };
    // Begins kBank lower, the same 8 by which the land stands above the water, so both have to
    // change together.
    Terrain terrain({0, kBank, size.width, size.height}, 30, spotAt);
    return terrain.look(climate.light);
}

}  // namespace land::model
