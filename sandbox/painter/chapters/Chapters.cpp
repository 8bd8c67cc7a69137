#include "sandbox/painter/chapters/Chapters.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <mutex>
#include <optional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Stops.h"
#include "sandbox/painter/land/LandPlot.h"
#include "sandbox/painter/outdoors/Plants.h"

using namespace ink;

namespace chapters {

Point getStopAhead(size_t stop, size_t count) {
    const float way = static_cast<float>(stop) / static_cast<float>(count - 1);
    return {0.07f + 0.83f * way, stop % 2 == 0 ? 0.72f : 0.56f};
}

namespace {

using Thing = void (*)(Brush&);

/// What its gates are named after, or what its master's home needs around it.
struct Landmark {
    Thing thing;
    /// In cells.
    Point foot;
    /// In widths of the ground.
    float size;
};

/// Small things that stand here and there, between two depths of the water: land is below 0.
struct Scatter {
    Thing thing;
    int count;
    float size;
    float from;
    float to;
    /// Too tall to look out from behind something else.
    bool isTall = false;
};

/// What tells a chapter's ground from the region map's.
struct Tint {
    /// Whose rocks and crops it has.
    int land = 2;
    /// From damp to dry.
    std::array<uint32_t, 3> country;
    Ink leaves;
    float firs = 0.5f;
    land::Slope water{0x6fc0d8, 0x2f7fa8};
    uint32_t shore = 0xc8b57a;
    Ink road{0xeed7a4, 0xd0b27a, 0x4f3a20};
    Terrain::Light light{0x988c6e, 0x3e4656};
    Ink rock{0xd6cbb4, 0x9a8d7a, 0x453d35};
    float farmed = -1;
};

/// A chapter of the copies: the land that it lies in, and the way through it.
struct Chapter {
    Tint tint;
    /// In cells of the ground. Its way leads past the gates, as the tables tell; the last one is the master's.
    land::Lie lie;
    /// Of what stands at a gate, in widths of the ground.
    float size = 0.225f;
    /// Of the master's home.
    float home = 0.42f;
    std::vector<Landmark> landmarks = {};
    std::vector<Scatter> scatters = {};
    /// Beside the way, where no sun shines.
    bool hasLamps = false;
    /// It burns, or has burnt.
    bool isSmouldering = false;
};

constexpr float kCell = 50;
constexpr land::Slope kLava{0xffd257, 0xe8531a};

const Chapter kChapters[] = {
    // Robbers' Forest.
    {.tint = {.country = {0x4c7c3c, 0x78a64c, 0xaabc5e}, .leaves = {0x9cbc5c, 0x588648, 0x274a2c}, .firs = 0.5f},
     .lie =
         {.stops = {{3, 16}, {11, 15}, {4, 12}, {9, 8}},
          .streams = {{{{-1, 11.2f}, {1.6f, 11.9f}, {3.6f, 13.5f}, {7, 13.9f}, {10, 12.6f}, {13, 12.2f}, {17, 10.6f}},
                       0.8f}},
          .woods = 0.56f},
     .size = 0.25f,
     .home = 0.5f,
     .landmarks = {{tent, {4.6f, 6.4f}, 0.15f}, {tent, {13.2f, 10}, 0.14f}}},
    // Misty Marsh.
    {.tint = {.country = {0x56823e, 0x84a850, 0xb8c066},
              .leaves = {0xb4cc6c, 0x648c4c, 0x28482e},
              .firs = 0.24f,
              .water = {0x9cdcc8, 0x2f8484},
              .shore = 0xb0a868},
     .lie = {.stops = {{12, 16}, {6, 16}, {2, 13}, {3, 9}, {5, 5}, {11, 9}},
             .basin = {{7.6f, 5.6f},
                       {9.6f, 2.4f},
                       {14, 2},
                       {19, 5},
                       {19, 12},
                       {13.6f, 13},
                       {9, 13},
                       {5.4f, 12.4f},
                       {5.6f, 8.8f}},
             .isles = {{{11.2f, 8.6f}, 6}},
             .woods = 0.3f},
     .size = 0.22f,
     .scatters = {{reeds, 16, 44, -12, 16}, {plant::deadTree, 3, 90, -220, -90}}},
    // Giant's Pass.
    {.tint = {.country = {0x5c7c48, 0x8a9c5c, 0xb4b07c},
              .leaves = {0x86a070, 0x446a4c, 0x1c3830},
              .firs = 1,
              .road = {0xf4d2a0, 0xcf9c62, 0x6b3c1c}},
     .lie = {.stops = {{2, 16}, {7, 16}, {12, 16}, {13, 12}, {8, 12}, {3, 12}, {2, 8}, {6, 8}, {3, 4}, {11, 7}},
             .ledges = {{-4, 10.6f, 13.2f}, {4.4f, 19, 9.4f}, {-4, 1.6f, 5.4f}, {11.4f, 19, 5.4f}},
             .mountains = {{4.6f, -0.6f, 6.4f, 4}, {12, -0.2f, 4.4f, 3.6f}},
             .woods = 0.34f,
             .snowline = 6}},
    // Burnt Fields.
    {.tint = {.country = {0x5c5044, 0x84705a, 0xa48c70},
              .leaves = {0x8c7c74, 0x54484a, 0x241c22},
              .firs = 1,
              .shore = 0x1c1310,
              .road = {0xfff4d4, 0xf4d8a4, 0x2a120a},
              .light = {0xa08c70, 0x4a4658},
              .rock = {0x8a7468, 0x58463e, 0x1c1412},
              .farmed = -0.12f},
     .lie = {.stops = {{5, 16}, {2, 13}, {2, 9}, {3, 5}, {7, 4}, {12, 4}, {13, 8}, {13, 12}, {12, 16}, {8, 12}},
             .woods = 0.2f},
     .isSmouldering = true},
    // Sunken Abbey.
    {.tint = {.country = {0x7c9a64, 0xa8b478, 0xd8cc9c},
              .leaves = {0x9cb46c, 0x5c8450, 0x28483a},
              .firs = 0,
              .water = {0x5cb4bc, 0x2a78a4},
              .shore = 0xe8d8b4},
     .lie = {.stops = {{2, 16}, {3, 12}, {2, 8}, {3, 4}, {7, 5}, {7, 9}, {6, 13}, {8, 16}, {13, 16}, {12, 10}},
             .isSea = true,
             .woods = 0.5f},
     .scatters = {{colonnade, 1, 130, 34, 120},
                  {sunkenRoof, 2, 90, 24, 120},
                  {brokenArch, 1, 90, 24, 90},
                  {fallenPillar, 2, 74, 18, 90},
                  {pillar, 3, 60, 18, 90},
                  {reeds, 8, 40, -8, 8}}},
    // Frozen Coast.
    {.tint = {.land = 1,
              .country = {0x9cb4cc, 0xc0d0e0, 0xd8e2ec},
              .leaves = {0xe8f0f4, 0x648a84, 0x284c46},
              .firs = 1,
              .water = {0x8fd0e8, 0x2a78ac},
              .shore = 0xd8e6f0,
              .road = {0xf2e2c4, 0xcdb490, 0x56698c},
              .light = {0x88827a, 0x5a6884}},
     .lie = {.stops = {{3, 16}, {2, 12}, {2, 8}, {3, 4}, {7, 4}, {12, 4}, {13, 8}, {13, 12}, {12, 16}, {7, 13}},
             .basin = {{5, 21},
                       {5, 16},
                       {4.2f, 12.6f},
                       {4.3f, 9},
                       {5.4f, 6.8f},
                       {7.6f, 6},
                       {9.8f, 6.8f},
                       {10.8f, 9},
                       {10.8f, 12.6f},
                       {10.2f, 16},
                       {10.4f, 21}},
             .woods = 0.4f,
             .hasFloes = true},
     .home = 0.5f},
    // Salt Desert.
    {.tint = {.land = 3,
              .country = {0xb48e64, 0xd0b084, 0xe8d0a4},
              .leaves = {0xb4b468, 0x8a8c4a, 0x54562c},
              .water = {0x9fe4d8, 0x2f949c},
              .shore = 0xa4b060,
              .road = {0xfff0c8, 0xf0d8a0, 0x9c6f3e},
              .light = {0x908270, 0x6a5c60},
              .rock = {0xf0bf94, 0xb97c53, 0x5a3322}},
     .lie = {.stops = {{2, 4}, {7, 4}, {12, 4}, {13, 8}, {8, 8}, {3, 8}, {2, 12}, {3, 16}, {7, 16}, {12, 15}},
             .basin = {{5.2f, 10.4f}, {6.6f, 9.9f}, {8, 10.1f}, {8.3f, 11}, {7, 11.8f}, {5.5f, 11.6f}},
             .woods = 0,
             .hasDunes = true},
     .home = 0.37f,
     .landmarks = {{palm, {5.3f, 10.3f}, 0.13f}, {palm, {4.9f, 12}, 0.14f}},
     .scatters = {{reeds, 5, 40, -8, 10}, {plant::cactus, 6, 70, -400, -60, true}}},
    // Iron Tunnels.
    {.tint = {.country = {0x2c3c4c, 0x42566a, 0x5c7488},
              .leaves = {0x5cc8c4, 0x2b7c84, 0x0c3440},
              .road = {0xb8ccd4, 0x7c94a4, 0x101c28},
              .light = {0x8c8a84, 0x30384e},
              .rock = {0x8098a8, 0x4c6074, 0x0c1420}},
     .lie = {.stops = {{12, 4}, {7, 4}, {2, 4}, {3, 8}, {8, 8}, {13, 8}, {12, 12}, {13, 16}, {8, 16}, {4, 14}},
             .woods = 0,
             .isCave = true},
     .home = 0.34f,
     .scatters = {{crystal, 12, 58, -400, 0}},
     .hasLamps = true},
    // Dragon's Stair.
    {.tint = {.country = {0x382a2a, 0x5a4440, 0x7c6258},
              .leaves = {0x6c5450, 0x3c2c2c, 0x140c0c},
              .firs = 1,
              .water = kLava,
              .shore = 0x180c0c,
              .road = {0xd0b090, 0x9c7c64, 0x1d1410},
              .light = {0x9c8070, 0x3c3044},
              .rock = {0xa98a80, 0x644844, 0x170a0a}},
     .lie = {.stops = {{12, 16}, {7, 16}, {2, 16}, {2, 12}, {7, 12}, {12, 12}, {13, 8}, {9, 8}, {12, 4}, {4, 7}},
             .streams = {{{{-2, 10}, {2, 9.6f}, {5, 9.4f}, {6.6f, 10}, {9, 10.2f}, {12, 9.7f}, {17, 9.4f}}, 0.7f}},
             .ledges = {{-4, 19, 13.2f}, {6, 19, 5.2f}},
             .woods = 0.2f,
             .isBurning = true},
     .isSmouldering = true},
    // Old Capital.
    {.tint = {.country = {0x5c8440, 0x88a458, 0xbcb47c},
              .leaves = {0x9cb464, 0x54804a, 0x24442c},
              .firs = 0.2f,
              .road = {0xf0dcae, 0xcfae78, 0x6f5d3c},
              .rock = {0xf4ead0, 0xcbb98f, 0x6f5d3c}},
     .lie = {.stops = {{2, 16}, {7, 16}, {12, 16}, {13, 12}, {8, 12}, {3, 12}, {2, 8}, {3, 4}, {7, 7}, {11, 7}},
             .woods = 0.12f},
     .home = 0.34f,
     .scatters = {{quarter<1>, 6, 112, -400, 0},
                  {quarter<3>, 6, 104, -400, 0},
                  {villa, 4, 100, -400, 0},
                  {quarter<8>, 8, 90, -400, 0},
                  {temple, 2, 90, -400, 0}}},
};

const Chapter& getChapter(int number) {
    return kChapters[static_cast<size_t>(std::clamp(number, 1, static_cast<int>(std::size(kChapters))) - 1)];
}

land::Climate getClimate(const Tint& tint) {
    land::Climate climate = land::climateOf(tint.land);
    std::ranges::copy(tint.country, climate.country);
    // No two trees are quite the same.
    climate.leaves[0] = tint.leaves;
    climate.leaves[1] = {tint.leaves.light, mixed(tint.leaves.middle, tint.leaves.light, 0.45f),
                         mixed(tint.leaves.dark, tint.leaves.middle, 0.35f)};
    climate.leaves[2] = {mixed(tint.leaves.light, tint.country[2], 0.5f),
                         mixed(tint.leaves.middle, tint.country[1], 0.5f), tint.leaves.dark};
    climate.firs = tint.firs;
    climate.water = tint.water;
    climate.shore = tint.shore;
    climate.road = tint.road;
    climate.light = tint.light;
    climate.rock = tint.rock;
    climate.farmed = tint.farmed;
    // What people have sown and planted is as green as the land, or as burnt.
    climate.hedge.dark = mixed(tint.leaves.dark, tint.country[0], 0.4f);
    climate.hedge.middle = mixed(climate.hedge.dark, tint.leaves.middle, 0.6f);
    for (size_t i = 0; i < std::size(climate.crops); ++i) {
        climate.crops[i].top = mixed(climate.crops[i].top, tint.country[i % 3], 0.7f);
        climate.crops[i].bottom = mixed(climate.crops[i].bottom, tint.country[i % 3], 0.7f);
    }
    std::ranges::fill(climate.flowers, tint.country[2]);
    climate.hill.bottom = mixed(tint.country[0], tint.rock.dark, 0.4f);
    return climate;
}

/// So much of the ground lies below the signs' legend.
constexpr float kSky = 58;

/// Something that stands on the ground, in pixels.
struct Stand {
    Thing thing;
    Point foot;
    float size;
};

/// What stands behind each gate, so that its sign hides little of it; the master's home comes last.
/// Up to the sky, or to the sign of a gate that lies behind.
float getRoomAbove(const settlement::Line& gates, Point foot, float width) {
    constexpr float kSign = 60;
    float room = foot.y - kSky;
    for (const Point gate : gates) {
        const Point way = foot - gate * kCell;
        if (way.y > kCell && std::abs(way.x) < 0.6f * width) room = std::min(room, way.y - kSign);
    }
    return room;
}

std::vector<Stand> listStands(const Chapter& chapter, int number, float width) {
    constexpr float kBehind = 22;
    /// How tall they are at most.
    constexpr float kOfSize = 0.94f;
    const std::span<const stops::Thing> things = stops::list(number);
    std::vector<Stand> stands;
    for (const Landmark& mark : chapter.landmarks) stands.push_back({mark.thing, mark.foot * kCell, mark.size * width});
    for (size_t i = 0; i < things.size(); ++i) {
        const Point foot = chapter.lie.stops[i] * kCell - Point{0, kBehind};
        const float size = (i + 1 < things.size() ? chapter.size : chapter.home) * width;
        stands.push_back({things[i], foot, std::min(size, getRoomAbove(chapter.lie.stops, foot, size) / kOfSize)});
    }
    return stands;
}

/// From cells to pixels.
land::Lie scale(land::Lie lie, const std::vector<Stand>& stands) {
    constexpr float kIsle = 1.36f;
    const auto scaleLine = [](settlement::Line& line) {
        for (Point& at : line) at = at * kCell;
    };
    scaleLine(lie.stops);
    lie.way = soften(lie.stops);
    if (!lie.basin.empty()) {
        scaleLine(lie.basin);
        lie.basin.push_back(lie.basin.front());
        lie.basin = settlement::soften(lie.basin);
    }
    for (settlement::Street& stream : lie.streams) {
        scaleLine(stream.line);
        stream = {settlement::soften(stream.line), stream.width * kCell};
    }
    for (settlement::Site& isle : lie.isles) isle = {isle.middle * kCell, isle.size * kCell};
    for (land::Ledge& ledge : lie.ledges) ledge = {ledge.left * kCell, ledge.right * kCell, ledge.y * kCell};
    for (Rect& area : lie.mountains) area = {area.x * kCell, area.y * kCell, area.width * kCell, area.height * kCell};
    lie.snowline *= kCell;
    for (const Stand& stand : stands) {
        lie.sites.push_back({stand.foot, stand.size});
        if (lie.isSea) lie.isles.push_back({stand.foot, kIsle * stand.size});
    }
    return lie;
}

/// Those parts of a line that a test picks, as places near one another.
std::vector<settlement::Line> pickParts(const settlement::Line& line, const std::function<bool(Point)>& isPicked) {
    constexpr float kStep = 4;
    std::vector<settlement::Line> parts;
    bool goesOn = false;
    for (const Point at : walk(line, kStep)) {
        const bool isIn = isPicked(at);
        if (isIn && !goesOn) parts.emplace_back();
        if (isIn) parts.back().push_back(at);
        goesOn = isIn;
    }
    std::erase_if(parts, [](const settlement::Line& part) { return part.size() < 3; });
    return parts;
}

/// A line beside another one, so far to the right of whoever walks there.
settlement::Line beside(const settlement::Line& line, float far) {
    settlement::Line other;
    for (size_t i = 0; i < line.size(); ++i) {
        const Point along = line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0];
        other.push_back(line[i] + Point{-along.y, along.x} * (far / along.length()));
    }
    return other;
}

/// The way goes on over boards or slabs, which lie across it; what carries them is so high.
void lay(Brush& brush, const settlement::Line& line, const Ink& ink, float high) {
    constexpr float kHalf = 16;
    constexpr float kBoard = 8;
    const settlement::Line places = walk(line, kBoard);
    const settlement::Line left = beside(places, -kHalf);
    const settlement::Line right = beside(places, kHalf);
    const auto strip = [&](Point by) -> Brush& {
        settlement::Line border(left);
        border.insert(border.end(), right.rbegin(), right.rend());
        for (Point& at : border) at += by;
        return brush.polygon(border);
    };
    brush.soft(4, [&] { strip({8, high + 8}).fill(0x0a1c2c, 0.5f); });
    for (const float down : {high, 0.5f * high})
        strip({0, down}).fill(mixed(ink.dark, ink.middle, 0.3f)).line(ink.dark, 1.4f);
    Dice dice(3);
    for (size_t i = 1; i < places.size(); ++i) {
        brush.polygon({left[i - 1], left[i], right[i], right[i - 1]})
            .fill(mixed(ink.middle, ink.light, dice.share()))
            .line(ink.dark, 1, 0.7f);
    }
    // A beam along each side keeps them together, between posts.
    for (const settlement::Line* edge : {&left, &right}) {
        brush.path(*edge).line(ink.dark, 6).line(ink.light, 3);
        for (const Point end : {edge->front(), edge->back()})
            brush.path({end + Point{0, 4}, end - Point{0, 9}}).line(ink.dark, 9).line(ink.light, 5);
    }
}

/// Wherever the way leads over water, or up a cliff.
void lay(Brush& brush, const land::Plot& land, const land::Lie& lie, const land::Climate& climate) {
    /// On both banks.
    constexpr float kOnLand = 9;
    constexpr Ink kBoards{0xe8c08c, 0xb88450, 0x3c2412};
    const Ink slabs{mixed(climate.road.light, climate.rock.light, 0.5f), climate.rock.middle, climate.rock.dark};
    const auto isWet = [&](Point at) { return land.getDepth(at) > -kOnLand; };
    for (const settlement::Line& part : pickParts(lie.way, isWet)) lay(brush, part, lie.isBurning ? slabs : kBoards, 9);
    for (const land::Ledge& ledge : lie.ledges) {
        const auto isSteep = [&](Point at) {
            const land::Plot::Face face = land.getFace(ledge, at.x);
            return face.height > 0 && at.y > face.foot - face.height - 12 && at.y < face.foot + 6;
        };
        for (const settlement::Line& part : pickParts(lie.way, isSteep)) lay(brush, part, slabs, 4);
    }
}

/// Courts that the sea has taken: one sees their slabs through the water, and the swell above them.
void drownedCourts(Brush& brush, const land::Plot& land) {
    constexpr float kSlab = 27;
    constexpr std::pair<Point, int> kCourts[] = {{{150, 170}, 5}, {{620, 140}, 4}, {{505, 520}, 4}, {{240, 770}, 5}};
    Dice dice(5);
    brush.soft(2.2f, [&] {
        for (const auto& [middle, reach] : kCourts) {
            for (int row = -reach; row <= reach; ++row) {
                for (int column = -reach; column <= reach; ++column) {
                    const Point foot = middle + Point{static_cast<float>(column) + 0.3f * static_cast<float>(row),
                                                      0.62f * static_cast<float>(row)} *
                                                    kSlab;
                    // Sand covers the edges of a court.
                    const float seen = 1 - std::hypot(static_cast<float>(column), static_cast<float>(row)) /
                                               (static_cast<float>(reach) + dice.between(0, 1.5f));
                    if (seen <= 0 || dice.share() < 0.16f || land.getDepth(foot) < 20) continue;
                    brush
                        .polygon({foot, foot + Point{kSlab - 3, 0}, foot + Point{1.3f * kSlab - 4, 0.62f * kSlab - 3},
                                  foot + Point{0.3f * kSlab, 0.62f * kSlab - 3}})
                        .fill(dice.share() < 0.4f ? 0xf0f4d8 : 0xb4e8dc, 0.05f + 0.22f * seen);
                }
            }
        }
    });
    brush.soft(5, [&] {
        for (int i = 0; i < 26; ++i) {
            const Point at{dice.between(0, brush.width()), dice.between(0, brush.height())};
            const float wide = dice.between(40, 110);
            if (land.getDepth(at) < 30) continue;
            brush.ellipse(at, wide, 0.13f * wide).fill(i % 2 == 0 ? 0x0c3a5c : 0xa8ecf0, i % 2 == 0 ? 0.24f : 0.14f);
        }
    });
}

/// Where there is room for them, away from one another. Phones don't show the ground's sides.
void scatter(std::vector<Stand>& stands, const Scatter& kind, const land::Plot& land, const Size& size, Dice& dice) {
    constexpr float kBeside = 50;
    int left = kind.count;
    for (int tries = 0; tries < 900 && left > 0; ++tries) {
        const float large = kind.size * dice.between(0.8f, 1.2f);
        const float edge = kBeside + 0.45f * large;
        const Point foot{dice.between(edge, size.width - edge), dice.between(kSky + large, 0.99f * size.height)};
        const float depth = land.getDepth(foot);
        const bool isCrowded = std::ranges::any_of(stands, [&](const Stand& other) {
            const Point way = other.foot - foot;
            const float near = 0.5f * (other.size + large);
            const bool isBefore = way.y > 0 && way.y < other.size && std::abs(way.x) < near;
            return std::hypot(way.x, 1.6f * way.y) < near || (kind.isTall && isBefore);
        });
        if (depth < kind.from || depth > kind.to || isCrowded || !land.isFree(foot, large)) continue;
        stands.push_back({kind.thing, foot, large});
        --left;
    }
}

/// Beside a leg of the way, as far from signs and their names as can be, if they leave room.
std::optional<Point> findLampPost(const settlement::Line& way, size_t leg) {
    const Point along = way[leg] - way[leg - 1];
    const Point across = Point{-along.y, along.x} / along.length();
    std::optional<Point> best;
    float most = 0;
    for (const float share : {0.5f, 0.36f, 0.64f}) {
        for (const float side : {-24.0f, 24.0f, -32.0f, 32.0f}) {
            const Point foot = way[leg - 1] + along * share + across * side;
            float room = kCell;
            for (const Point gate : way)
                room = std::min(room, std::max(std::abs(foot.x - gate.x) - 72, std::abs(foot.y - gate.y - 44) - 74));
            if (room <= most) continue;
            most = room;
            best = foot;
        }
    }
    return best;
}

/// In 100 by 100 units: the sun stands in the upper left, and is so low that all is warm.
void paintInTheSun(Brush& brush, Thing thing) {
    brush.lit([&] { thing(brush); },
              [&] {
                  brush.graded({10, 10}, 0xa8977c, {95, 95}, 0x948a80);
                  brush.gleam({-1.2f, -0.9f}, 0xfff2c0, 0.7f);
              });
}

void show(Brush& brush, const std::vector<Stand>& stands, const land::Plot& land, const land::Climate& climate) {
    constexpr float kVisited = 90;
    /// Of the water's edge.
    constexpr float kDry = -26;
    for (const auto& [thing, foot, size] : stands) {
        // Some reach beyond their place.
        if (!brush.reaches({foot.x - size, foot.y - 1.5f * size, 2 * size, 2 * size})) continue;
        const Point middle = foot - Point{0, 0.16f * size};
        // Many feet have worn the ground around the larger ones.
        if (size > kVisited && land.getDepth(middle - Point{0.5f * size, 0}) < kDry &&
            land.getDepth(middle + Point{0.5f * size, 0}) < kDry)
            brush.ellipse(middle, 0.62f * size, 0.3f * size)
                .fillOut(climate.road.middle, climate.road.middle, 0.95f, 0);
        brush.ellipse(middle + Point{0.26f * size, 0.05f * size}, 0.46f * size, 0.13f * size)
            .fillOut(climate.shadow, climate.shadow, 0.55f, 0);
        brush.soft(2, [&] {
            brush.ellipse(middle + Point{0.05f * size, 0.04f * size}, 0.36f * size, 0.1f * size)
                .fill(climate.shadow, 0.26f);
        });
        brush.within({foot.x - size / 2, foot.y - size, size, size},
                     [&, paint = thing] { paintInTheSun(brush, paint); });
    }
}

/// Sparks rise over burning land, and smoke drifts away from its middle.
void smoulder(Brush& brush, Point home, float size) {
    Dice dice(9);
    brush.ellipse(home - Point{0, 30}, 1.5f * size, 1.1f * size).fillOut(0xff9a3a, 0xd9501e, 0.4f, 0);
    brush.soft(18, [&] {
        for (int i = 0; i < 9; ++i) {
            const float way = static_cast<float>(i) / 8;
            const Point at =
                home + Point{size * (0.15f + 0.55f * way + dice.between(-0.1f, 0.1f)), -size * (0.75f + 0.5f * way)};
            brush.ellipse(at, size * (0.1f + 0.13f * way), size * (0.07f + 0.07f * way)).fill(0x1c1414, 0.3f);
        }
    });
    for (int i = 0; i < 60; ++i) {
        const Point at{dice.between(0, brush.width()), dice.between(0, brush.height())};
        const float spark = dice.between(0.8f, 2);
        light::glow(brush, at, spark * 5, 0xff7a20, 0.5f);
        brush.circle(at, spark).fill(0xffe08a, 0.9f);
    }
}

/// What takes long to find out.
struct Scene {
    land::Lie lie;
    land::Climate climate;
    land::Plot land;
    std::vector<Stand> stands;
    Stand home;
};

Scene createScene(const Chapter& chapter, int number, const Size& size) {
    std::vector<Stand> stands = listStands(chapter, number, size.width);
    const Stand home = stands.back();
    const land::Lie lie = scale(chapter.lie, stands);
    const land::Climate climate = getClimate(chapter.tint);
    const land::Plot land(climate, lie, size);
    Dice dice(static_cast<unsigned>(number + 20));
    for (const Scatter& kind : chapter.scatters) scatter(stands, kind, land, size, dice);
    for (size_t i = 1; chapter.hasLamps && i < lie.stops.size(); ++i) {
        if (const std::optional<Point> foot = findLampPost(lie.stops, i)) stands.push_back({lamp, *foot, 56});
    }
    // Those in front hide those behind.
    std::ranges::sort(stands, {}, [](const Stand& stand) { return stand.foot.y; });
    return {lie, climate, land, stands, home};
}

/// Its picture is painted in several parts, which share it.
const Scene& getScene(int number, const Size& size) {
    static std::mutex mutex;
    static std::map<int, Scene> scenes;
    const std::lock_guard lock(mutex);
    const auto known = scenes.find(number);
    return known != scenes.end() ? known->second
                                 : scenes.emplace(number, createScene(getChapter(number), number, size)).first->second;
}

/// All of its land: a path leads over it to the home of its master.
void paintGround(Brush& brush, const Subject& subject) {
    const Size size{brush.width(), brush.height()};
    const Scene& scene = getScene(subject.number, size);
    // Water mirrors what lies a little behind it.
    constexpr float kMirrored = 40;
    const Rect sight = brush.sight();
    const float top = std::floor(sight.y) - kMirrored;
    const Rect seen{0, top, size.width, std::ceil(sight.top()) - top};
    scene.land.paint(brush, seen);
    if (scene.lie.isSea) drownedCourts(brush, scene.land);
    lay(brush, scene.land, scene.lie, scene.climate);
    if (getChapter(subject.number).isSmouldering) smoulder(brush, scene.home.foot, scene.home.size);
    show(brush, scene.stands, scene.land, scene.climate);
    // The sun stands in the upper left, and the farthest corners lie in the shade.
    brush.sunlit([&] {
        brush.box(brush.all()).fillAlong({0, 0}, 0x988c78, {size.width, size.height}, 0x3c4468, 0.25f, 0.45f);
    });
}

/// The chapter's country on both sides of a road that leads through it from left to right, past all its gates.
Chapter lookAhead(int number, const Size& size) {
    Chapter ahead = getChapter(number);
    const size_t count = ahead.lie.stops.size();
    land::Lie lie{.isSea = ahead.lie.isSea, .woods = ahead.lie.woods, .hasDunes = ahead.lie.hasDunes};
    for (size_t i = 0; i < count; ++i) {
        const Point stop = getStopAhead(i, count);
        lie.stops.push_back({stop.x * size.width / kCell, stop.y * size.height / kCell});
    }
    ahead.lie = lie;
    ahead.size = std::min(0.15f, 1.3f / static_cast<float>(count));
    ahead.home = 0.2f;
    ahead.landmarks.clear();
    ahead.scatters.clear();
    return ahead;
}

/// It lies behind the crest of a hill, where others may stand.
void paintAhead(Brush& brush, const Subject& subject) {
    const Size size{brush.width(), brush.height()};
    const Scene scene = createScene(lookAhead(subject.number, size), subject.number, size);
    settlement::Line crest;
    for (int i = -1; i <= 13; ++i) {
        const auto bend = static_cast<float>(i);
        crest.push_back({bend / 12 * size.width, 30 + 6 * std::sin(1.7f * bend)});
    }
    crest = settlement::soften(crest);
    settlement::Line hill(crest);
    hill.push_back({size.width + 90, size.height + 9});
    hill.push_back({-90, size.height + 9});
    brush.polygon(hill).inside([&] { scene.land.paint(brush, brush.all()); });
    show(brush, scene.stands, scene.land, scene.climate);
}

/// What stands at a gate, alone: the number is the chapter's, and behind it two digits of the gate's.
void paintStop(Brush& brush, const Subject& subject) {
    const std::span<const stops::Thing> all = stops::list(subject.number / 100);
    const size_t gate = std::min(static_cast<size_t>(subject.number % 100), all.size() - 1);
    const float size = brush.height();
    brush.ellipse({0.54f * size, 0.86f * size}, 0.5f * size, 0.1f * size).fillOut(0x101a14, 0x101a14, 0.6f, 0);
    brush.within({0.04f * size, 0.06f * size, 0.92f * size, 0.92f * size}, [&] { paintInTheSun(brush, all[gate]); });
}

/// Its master's home.
void paintSign(Brush& brush, const Subject& subject) {
    const float size = 0.88f * brush.height();
    const float middle = brush.width() / 2;
    brush.ellipse({middle + 0.1f * size, 0.86f * brush.height()}, 0.5f * size, 0.12f * size)
        .fillOut(0x101a14, 0x101a14, 0.6f, 0);
    brush.within({middle - size / 2, 0.94f * brush.height() - size, size, size},
                 [&] { paintInTheSun(brush, stops::list(subject.number).back()); });
}

}  // namespace

const std::vector<Point>& getGates(int chapter) {
    return getChapter(chapter).lie.stops;
}

}  // namespace chapters

void kind::chapterGround(Brush& brush, const Subject& subject) {
    chapters::paintGround(brush, subject);
}

void kind::chapterAhead(Brush& brush, const Subject& subject) {
    chapters::paintAhead(brush, subject);
}

void kind::chapterStop(Brush& brush, const Subject& subject) {
    chapters::paintStop(brush, subject);
}

void kind::chapterSign(Brush& brush, const Subject& subject) {
    chapters::paintSign(brush, subject);
}
