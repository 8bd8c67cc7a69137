/*
 * Paints the landscapes into which somebody comes: a hill with a trodden road, a cloud by night, a
 * rider on his way home, and recruits marching down from a hall. Where there is a sky it comes
 * first and nearer things follow, so later strokes cover earlier ones. Hillside and column take
 * their colours from the same table of hours, and both end with a dark veil at the foot, which has
 * to come last to lie over the rest.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>
#include <utility>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/battle/Turf.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace scenery {

namespace {

/// What lies below a sky, in the order of the hours.
struct Ground {
    panorama::Hour hour;
    // Ground colours are given in pairs, for the horizon and for the foot of the picture; what
    // lies between is mixed from them.
    uint32_t far;
    uint32_t near;
    uint32_t farRoad;
    uint32_t nearRoad;
    int trees;
    Point sun;
    panorama::Light firs;
};
// Picked by index modulo 3, so the order of the rows is the order in which the hours follow each
// other.
constexpr Ground kGrounds[] = {
    {panorama::Hour::Morning, 0xc4d474, 0x4c8438, 0xfff0c0, 0xa88050, 0, {180, 372}, {}},
    {panorama::Hour::Noon, 0x9cd070, 0x3c8438, 0xf0e4c0, 0xa88858, 14, {610, 130}, {0x8cc878, 0x1c5438}},
    {panorama::Hour::Evening, 0x9cb04c, 0x28482c, 0xe8a868, 0x5c4038, 14, {590, 330}, {0x98843c, 0x142824}}};

/// Snow lies on all of it, least where they ride.
Ground inWinter(Ground ground) {
    // The road takes on less white than the meadow, 0.6 against 0.9 far away, so that it still
    // stands out.
    ground.far = mixed(ground.far, 0xf4f8ff, 0.9f);
    ground.near = mixed(ground.near, 0x90a0c8, 0.85f);
    ground.farRoad = mixed(ground.farRoad, 0xf0f0f8, 0.6f);
    ground.nearRoad = mixed(ground.nearRoad, 0xa8acc4, 0.5f);
    return ground;
}

/// Below those who have come it grows darker, for the words.
void nightfall(Brush& brush) {
    const float height = brush.height();
    // One colour at both ends, so just its strength changes: nothing at 74 percent of the height,
    // 0.62 at 90 percent.
    brush.box(brush.all()).fillAlong({0, 0.74f * height}, 0x1c1420, {0, 0.9f * height}, 0x1c1420, 0, 0.62f);
}

/// Where the road begins on the hill, and where it leaves the picture.
constexpr float kRoadTop = 302;
constexpr float kRoadFoot = 1060;
/// How large something on it is, from 0 up there to 1 at its foot.
float nearnessAt(float y) {
    // At 681 it is 379 / 758 = 0.5. No y may lie above kRoadTop, as roadAt takes the root of this.
    return (y - kRoadTop) / (kRoadFoot - kRoadTop);
}
/// From its middle to its edge, which grass has eaten into.
float roadAt(float y, float side) {
    const float near = nearnessAt(y);
    // The root makes the waves longer towards the viewer. As side enters with its sign, the two
    // edges don't mirror each other.
    const float bend = 0.5f * std::sin(26 * std::sqrt(near) + 2 * side) + 0.5f * std::sin(61 * std::sqrt(near) - side);
    return 22 + (430 + 34 * bend) * near;
}

/// Hooves have left their marks on it, and grass hangs over its edges.
void troddenRoad(Brush& brush, const Ground& ground) {
    constexpr float kMiddle = 384;
    constexpr int kBends = 60;
    std::vector<Point> outline;
    // Down the right edge for i up to 60, then up the left one, so that the outline closes without
    // crossing itself.
    for (int i = 0; i <= 2 * kBends; ++i) {
        const float side = i <= kBends ? 1.0f : -1.0f;
        const float share = static_cast<float>(i <= kBends ? i : 2 * kBends - i) / kBends;
        // Squaring undoes the root in roadAt, which spreads the points evenly along its waves.
        const float y = std::lerp(kRoadTop, kRoadFoot, share * share);
        outline.push_back({kMiddle + side * roadAt(y, side), y});
    }
    brush.polygon(outline).inside([&] {
        panorama::meadow(brush, {{{0, 300}, {768, 300}}, ground.farRoad, ground.nearRoad, 420});
    });
    const uint32_t dark = mixed(ground.nearRoad, 0x20100c, 0.6f);
    constexpr int kMarks = 260;
    for (int i = 0; i < kMarks; ++i) {
        const float deep = static_cast<float>(i) / kMarks;
        const float y = std::lerp(kRoadTop + 20, kRoadFoot, deep * deep);
        const float size = 15 * nearnessAt(y);
        const Point at{kMiddle + 1.7f * (strewn(i, 1) - 0.5f) * roadAt(y, 0), y};
        // A stone: its shadow goes first, moved down and to the right, and the stone covers part
        // of it.
        if (i % 4 == 0) {
            brush.ellipse(at + Point{0.2f, 0.25f} * size, 0.5f * size, 0.28f * size).fill(dark, 0.5f);
            brush.ellipse(at, 0.45f * size, 0.28f * size).fillDown(ground.farRoad, ground.nearRoad);
        } else {
            // A horseshoe is open behind.
            brush
                .bend({at + Point{-0.6f, -0.3f} * size, at + Point{-0.5f, 0.45f} * size, at + Point{0.5f, 0.45f} * size,
                       at + Point{0.6f, -0.3f} * size})
                .line(dark, 0.3f * size, 0.4f);
        }
    }
    constexpr int kBlades = 900;
    for (int i = 0; i < kBlades; ++i) {
        const float deep = static_cast<float>(i) / kBlades;
        const float y = std::lerp(kRoadTop + 4, kRoadFoot, deep * deep);
        const float near = nearnessAt(y);
        const float side = i % 2 == 0 ? 1.0f : -1.0f;
        // Uses the same roadAt as the outline, or the blades would miss the bends of the edge.
        // From 0.3 on strewn puts the foot outside, below that on the road.
        const Point foot{kMiddle + side * (roadAt(y, side) + 26 * near * (strewn(i, 2) - 0.3f)), y + 4 * near};
        const Point tip = foot + Point{20 * (strewn(i, 3) - 0.5f), -18 - 22 * strewn(i, 4)} * near;
        const uint32_t grass = mixed(ground.far, ground.near, std::min(1.0f, 0.15f + 1.2f * near));
        brush.path({foot, tip}).line(mixed(grass, i % 3 == 0 ? 0xfff0a0 : 0x142010, 0.14f), 0.5f + 3 * near);
    }
}

/// A rider of the player's, with the dawn behind him.
void rideHome(Brush& brush, Point foot, float size, const steed::Rider& rider, bool isMirrored = false) {
    // The foot is the middle of the box's lower edge, so mirroring around foot.x leaves it in
    // place.
    const auto paint = [&] {
        brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { steed::ride(brush, rider); });
    };
    // Only its hind legs touch the ground, unless it stands.
    const bool stands = rider.pace == steed::Rider::Pace::Stands;
    // The shadows are painted outside of the mirroring, so the side of the hind legs has to be
    // chosen here.
    const float behind = stands ? 0 : isMirrored ? 0.25f : -0.25f;
    const float up = stands ? -0.02f : -0.055f;
    // A wide faint shadow below the whole horse and a small dark one where it treads. At a size of
    // 250 they reach 85 and 42.5 to each side.
    for (const auto& [at, wide, depth] : {std::tuple{Point{0, up}, 0.34f, 0.55f}, {Point{behind, up}, 0.17f, 0.7f}})
        brush.soft(0.012f * size, [&, middle = foot + at * size, half = wide * size, dark = depth] {
            brush.ellipse(middle, half, 0.14f * half).fill(0x2a1830, dark);
        });
    brush.lit([&] { isMirrored ? brush.mirrored(foot.x, paint) : paint(); },
              [&] {
                  brush.gleam(Point{0.01f, -0.01f} * size, 0xffe0a0, 0.8f);
              });
}

}  // namespace

void hillside(Brush& brush, int hour) {
    // Hour 3 is morning again. The cast comes before the remainder, so a negative hour can't give
    // a negative index.
    const Ground& summer = kGrounds[static_cast<size_t>(hour) % std::size(kGrounds)];
    const Ground ground = brush.isWinter() ? inWinter(summer) : summer;
    panorama::sky(brush, ground.hour);
    panorama::meadow(brush, {{{0, 322}, {180, 306}, {420, 300}, {620, 308}, {768, 326}}, ground.far, ground.near, 420});
    const Ink grass{mixed(ground.far, 0xffffff, 0.1f), mixed(ground.far, ground.near, 0.5f),
                    mixed(ground.near, 0x0c1030, 0.3f)};
    turf::lay(brush, {0, 350, panorama::kWidth, 674}, {.horizon = 300, .ink = grass, .groups = 50});
    // Trees stand on both sides of the hill.
    for (int i = 0; i < ground.trees; ++i) {
        // Dividing i as a whole number puts the firs up in pairs, one on each side at the same
        // depth. For 14 firs it runs from 0 to 6 / 7. Without firs the loop is skipped, and with
        // it the division by 0.
        const float near = static_cast<float>(i / 2) / static_cast<float>(ground.trees / 2);
        const float aside = 170 + 330 * near + 60 * strewn(i, 5);
        const Point foot{384 + (i % 2 == 0 ? -aside : aside), 312 + 130 * near};
        panorama::fir(brush, ground.sun, foot, 70 + 170 * near, ground.firs);
    }
    troddenRoad(brush, ground);
    nightfall(brush);
}

void nightCloud(Brush& brush) {
    constexpr panorama::Light kMoonlight{0xa4b4dc, 0x34406c};
    panorama::cloud(brush, {500, -200}, 7, {280, 270}, 300, kMoonlight);
}

void homecoming(Brush& brush) {
    using steed::Rider;
    constexpr int kLord = 11001;
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, 0xd0dc80, 0x4c8c44, 420});
    panorama::citadel(brush, {570, 486}, 236, kSapphire, kGold);
    brush
        .curve({{530, 484},
                {556, 486},
                {520, 512},
                {470, 536},
                {360, 580},
                {-60, 624},
                {-60, 624},
                {-60, 536},
                {-60, 536},
                {300, 528},
                {460, 508}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 480}, {768, 480}}, 0xfff0c8, 0xb08c58, 200});
        });
    for (const auto& [foot, size] : {std::pair{Point{448, 490}, 44.0f},
                                     {Point{410, 496}, 50.0f},
                                     {Point{700, 496}, 58.0f},
                                     {Point{742, 506}, 74.0f},
                                     {Point{472, 503}, 26.0f},
                                     {Point{660, 510}, 30.0f},
                                     {Point{716, 560}, 110.0f},
                                     {Point{650, 572}, 60.0f}})
        backdrop::stand(brush, foot, size,
                        [&, isTall = size > 40] { isTall ? plant::tree(brush) : plant::bush(brush); });
    // After the plants, so that none of them covers him.
    rideHome(brush, {166, 562}, 250, {.cloth = kSapphire, .tool = Rider::Spear, .hero = kLord});
    brush.box({0, 600, panorama::kWidth, 800}).fillAlong({0, 600}, 0x10283c, {0, 1000}, 0x10283c, 0, 0.7f);
}

void recruitsFollow(Brush& brush, const Recruits& recruits) {
    const auto& [house, level, count, kind] = recruits;
    // The whole division drops the last three digits: a kGuard of 4003 and a kind of 2 would give
    // 4020.
    const int first = kind != 0 ? backdrop::kGuard / 1000 * 1000 + 10 * kind : backdrop::kGuard;
    const int second = kind != 0 ? first : backdrop::kArcher;
    // Each time his hall has grown it is another hour.
    const Ground& ground = kGrounds[static_cast<size_t>(level) % std::size(kGrounds)];
    panorama::sky(brush, ground.hour);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, ground.far, ground.near, 300});
    const Ink& roofs = level > 0 ? *kHouseInks[house] : kThatch;
    // A hall of level 0 is painted like the first one, though under thatch.
    brush.within({370, 130, 370, 370}, [&] { building::hallFromBelow(brush, std::max(level, 1), roofs); });
    // They come down from the hall in a long column. Their banners fly beside whoever leads them.
    brush.curve({{484, 494}, {512, 496}, {520, 560}, {596, 690}, {660, 1060}, {110, 1060}, {230, 690}, {440, 560}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 490}, {768, 490}}, ground.farRoad, ground.nearRoad, 300});
        });
    brush.within({-191, 0, 1150, 1150}, [&] {
        std::vector<backdrop::Figure> column;
        constexpr int kRows = 6;
        constexpr int kAbreast = 4;
        for (int row = 0; row < kRows; ++row) {
            const auto near = static_cast<float>(row);
            // From 5 in the farthest row to 23.75 in the nearest, growing ever faster as the
            // column comes closer.
            const float high = 5 + 0.75f * near * near;
            // The first row is the last one that is painted.
            const int abreast = std::clamp(count - kAbreast * (kRows - 1 - row), 0, kAbreast);
            // Of 10 recruits the two nearest rows hold 4 each, the one behind them 2, and the far
            // rows stay empty. More than 24 aren't shown.
            for (int i = 0; i < abreast; ++i) {
                // The nearest ones leave room for him, so that he hides nobody's face.
                const float aside = (i < kAbreast / 2 ? -0.05f : 0.05f) * near;
                // The column drifts from 68 to 51 while coming closer. The spacing is a share of
                // the height, 0.63, so the ranks look equally close however near they are.
                const float x = 68 - 3.4f * near + ((static_cast<float>(i) - 1.5f) * 0.63f + aside) * high;
                column.push_back(
                    {{x, 46 + 0.9f * near * near},
                     high,
                     backdrop::ofHouse(i % 2 == 0 ? first : second, house) + (i + row) % 5 * people::kNeighbour,
                     i == 0 && row % 2 == 1 ? people::Pose::Banner
                     : (i + row) % 2 == 1   ? people::Pose::Cheers
                                            : people::Pose::Stands,
                     true});
            }
        }
        backdrop::company(brush, {0x2a3a5a, 0.06f, 0xfff0c0, -1}, column);
    });
    nightfall(brush);
}

}  // namespace scenery
