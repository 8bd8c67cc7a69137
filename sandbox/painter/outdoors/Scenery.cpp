/*
 * Paints a wide snowy land with a camp of besiegers on it, and a pattern of dashes. Brook, roads
 * and towns are given in cells and turned into ground units, from which a plot is built once and
 * then painted for whatever part is in sight. Evening colours are laid over the plot and its
 * bridge, and the camp comes last, so it keeps its own colours.
 */
#include "sandbox/painter/outdoors/Scenery.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/land/LandPlot.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kSnowyLand = 1;

/// Some of the enemy, in red; every fourth rides.
void troop(Brush& brush, const Rect& place, int count) {
    constexpr int kFoot = 200'121'150;
    constexpr int kRider = 200'121'030;
    for (int i = 0; i < count; ++i) {
        const auto step = static_cast<float>(i);
        // Multiples of 0.618 without their whole part spread the soldiers without a visible
        // pattern: 0, 0.618, 0.236, 0.854. Down the place they go in even steps, so who stands
        // nearer is painted later and covers those behind. With a count of 0 nothing is divided.
        const Point foot{place.x + place.width * std::fmod(step * 0.618f, 1.0f),
                         place.y + place.height * step / static_cast<float>(count)};
        const bool rides = i % 4 == 3;
        const float size = rides ? 66.0f : 52.0f;
        // The foot is the middle of the square's lower edge, so riders and walkers of different
        // size stand on the same ground.
        brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] {
            people::fighter(brush, (rides ? kRider : kFoot) + people::kNeighbour * (i % 3),
                            i % 3 == 1 ? people::Pose::Strikes : people::Pose::Stands);
        });
    }
}

/// The camp of those who besiege the tower of the story.
void siege(Brush& brush) {
    brush.soft(14, [&] { brush.ellipse({810, 935}, 120, 75).fill(0x8d7c72, 0.75f); });
    building::marquee(brush, {742, 908}, 54, kWine, kCoal);
    building::marquee(brush, {800, 888}, 64, kWine, kCoal);
    building::marquee(brush, {860, 904}, 50, kWine, kCoal);
    prop::fire(brush, {808, 936}, 13);
    troop(brush, {740, 962, 160, 62}, 7);
}

/// In cells of the land, as the towns of the story.
using Cells = std::vector<Point>;
// It starts at -0.9, outside the picture, so that the brook comes in over the edge. Where its
// course changes near 11.5, kBridge has to follow.
const Cells kBrook{{13.2f, -0.9f}, {12.4f, 2},     {12.1f, 4.6f},  {11.3f, 7},     {11.4f, 8.6f},
                   {10.9f, 10},    {11.2f, 11.4f}, {11.6f, 12.6f}, {10.4f, 14.1f}, {8.7f, 14.5f},
                   {8.1f, 15.8f},  {8.9f, 17.8f},  {8, 20.9f}};
/// Two roads share it.
constexpr Point kBridge{11.17f, 11.5f};
/// All of them begin before the gate.
const Cells kRoads[] = {
    {{10, 11.4f}, {8.6f, 10.9f}, {7, 10.4f}, {4.4f, 10.2f}, {2, 10.4f}, {-0.9f, 9}},
    {{10, 11.4f},
     {10.7f, 11.5f},
     kBridge,
     {11.6f, 11.5f},
     {12.1f, 10.4f},
     {12.7f, 9.4f},
     {13, 8.4f},
     {14.4f, 7},
     {15, 6.4f},
     {20.9f, 4}},
    {{10, 11.4f}, {10.7f, 11.5f}, kBridge, {11.6f, 11.5f}, {12.2f, 13}, {13, 13.4f}, {16, 13}, {20.9f, 14}},
    {{10, 11.4f}, {9.7f, 10.4f}, {10, 9.3f}, {9.2f, 8.2f}, {10, 7.4f}, {9.3f, 5.8f}, {10, 4.4f}, {9, 2}, {10, -0.9f}},
    {{10, 11.4f},
     {8.6f, 10.9f},
     {7, 10.4f},
     {6.4f, 11.6f},
     {5, 12.4f},
     {4.3f, 13.4f},
     {4, 14.3f},
     {4.4f, 15.3f},
     {4, 16.4f},
     {3, 20.9f}}};

const Cells kTowns{{10, 4}, {10, 7}, {8, 7},  {13, 8},       {12, 10}, {10, 11.4f}, {13, 13},      {7, 4}, {15, 6},
                   {2, 8},  {4, 16}, {3, 10}, {4.6f, 11.5f}, {2, 13},  {7, 16},     {10.4f, 9.2f}, {4, 6}};

// Keeps the order of the points, which createNorth needs to join the roads into one way.
settlement::Line toGround(const Cells& cells) {
    settlement::Line line;
    for (const Point at : cells) line.push_back(at * land::kTile);
    return line;
}

/// The far north, where the story begins.
land::Plot createNorth(const Size& size) {
    land::Lie lie{.streams = {{settlement::soften(toGround(kBrook)), 44}},
                  .mountains = {{1225, 420, 290, 240},
                                {470, 1330, 290, 220},
                                {40, 440, 330, 260},
                                {700, 60, 330, 250},
                                {980, 1520, 420, 280}},
                  .woods = 0.38f};
    for (const Point town : toGround(kTowns)) lie.sites.push_back({town, 200});
    // One goes out on each road, and comes back.
    for (const Cells& road : kRoads) {
        const settlement::Line way = toGround(road);
        // Out and back again, a road ends where the next one begins, at (10, 11.4), so the joined
        // way has no leap across the country. The first road's six points become twelve.
        lie.way.insert(lie.way.end(), way.begin(), way.end());
        lie.way.insert(lie.way.end(), way.rbegin(), way.rend());
    }
    // A copy, so it has to be taken after the last road is added.
    lie.stops = lie.way;
    land::Climate climate = land::climateOf(kSnowyLand);
    climate.farmed = -1;
    return {climate, lie, size};
}

}  // namespace

void land(Brush& brush) {
    const Size size{brush.width(), brush.height()};
    // Built at the first call and kept for all later ones, with the size of that first picture.
    static const land::Plot north = createNorth(size);
    const Rect sight = brush.sight();
    // Widened to whole rows over the full width: a sight from 10.4 to 50.2 becomes the rows from
    // 10 to 51.
    const Rect seen{0, std::floor(sight.y), size.width, std::ceil(sight.top()) - std::floor(sight.y)};
    north.paint(brush, seen);
    settlement::bridge(brush, kBridge * land::kTile, {1, 0});
    // The sun has set in the north-west, behind the mountains.
    brush.box(brush.all()).fill(0x3a63d8, 0.1f);
    brush.circle({500, 300}, 1100).fillOut(0xffb27a, 0xffb27a, 0.26f, 0);
    siege(brush);
}

void dashes(Brush& brush) {
    constexpr int kDashes = 2;
    const float step = brush.width() / kDashes;
    const float thick = 0.58f * brush.height();
    for (int i = 0; i < kDashes; ++i) {
        // A dash leaves 0.16 of its step free on either side, so the gaps stay equal when the
        // picture is repeated. At a width of 100 the dashes run from 8 to 42 and from 58 to 92: 16
        // lie between them, and 8 + 8 across the edge.
        const Rect dash{step * (static_cast<float>(i) + 0.16f), (brush.height() - thick) / 2, 0.68f * step, thick};
        brush.box(dash, 0.4f * thick).line(0x30281c, 3, 0.8f).fill(0xffffff);
    }
}

}  // namespace scenery
