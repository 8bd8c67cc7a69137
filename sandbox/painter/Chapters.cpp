/*
 * Paints the grounds of ten chapters and the signs of their masters' homes from one table. A row
 * holds colours, the lie of the land in cells, the home, landmarks and things to scatter. For a
 * ground, createScene() turns the row into pixels, builds climate and land, and finds places for
 * what stands there; getScene() keeps the result, as several parts of a picture ask for it.
 * paintGround() then lays land, bridges, stairs, standing things and shade over one another. The
 * dice have fixed seeds, so parts painted apart fit together. A sign needs no scene.
 */
#include "sandbox/painter/Chapters.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <mutex>
#include <optional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/ChapterThings.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/LandPlot.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/Plants.h"

using namespace ink;
using settlement::Dice;

namespace chapters {

namespace {

using Thing = void (*)(Brush&);

/// What its gates are named after, or what its master's home needs around it.
struct Landmark {
    // Draws in units of a 100 by 100 picture; show() fits that square to the size, with the foot
    // at the middle of its lower edge.
    Thing thing;
    /// In cells.
    Point foot;
    /// In widths of the ground.
    float size;
};

/// Small things that stand here and there, between two depths of the water: land is below 0.
struct Scatter {
    Thing thing;
    // At most so many: scatter() gives up after a number of tries if the ground is too full.
    int count;
    // In pixels, unlike the size of a Landmark, and varied by up to a fifth either way.
    float size;
    // Both bounds are compared with the plot's getDepth(). Reeds from -12 to 16 thus grow on
    // either side of the shore, while dead trees from -220 to -90 keep well away from it.
    float from;
    float to;
};

/// What tells a chapter's ground from the region map's.
struct Tint {
    /// Whose rocks and crops it has.
    int land = 2;
    /// From damp to dry.
    std::array<uint32_t, 3> country;
    // One set of colours for light, middle and dark, from which getClimate() mixes two more kinds
    // of tree.
    Ink leaves;
    float firs = 0.5f;
    // This and the fields below hold for chapters that don't name their own, so a new value here
    // changes several grounds at once.
    land::Slope water{0x6fc0d8, 0x2f7fa8};
    uint32_t shore = 0xc8b57a;
    Ink road{0xeed7a4, 0xd0b27a, 0x4f3a20};
    Terrain::Light light{0x988c6e, 0x3e4656};
    Ink rock{0xd6cbb4, 0x9a8d7a, 0x453d35};
    float farmed = -1;
};

/// A chapter of the copies: the land that it lies in, and where its master lives.
struct Chapter {
    Tint tint;
    /// In cells of the ground. Its way leads through the gates, as the tables tell; the last one is the master's.
    land::Lie lie;
    // Painted twice over: small on the ground, and large on the chapter's sign.
    Thing home;
    /// From the last gate to the foot of its master's home, in cells.
    Point yard{0, -0.9f};
    /// Of the home, in widths of the ground.
    float size = 0.36f;
    // They stand where the table says, without a test for room, and the land learns of them as
    // sites before anything is scattered.
    std::vector<Landmark> landmarks = {};
    std::vector<Scatter> scatters = {};
    /// An old town's quarters stand between its streets, side by side.
    Rect town = {};
    /// Clouds throw their shadows there, so that the way stands out.
    std::vector<Rect> shades = {};
    /// Beside the way, where no sun shines.
    bool hasLamps = false;
    /// It burns, or has burnt.
    bool isSmouldering = false;
};

// Pixels to a cell. Measures in the table are in cells or in widths of the ground, except for the
// sizes and depths of scattered things, which are in pixels already.
constexpr float kCell = 50;
/// From street to street, in cells.
constexpr Size kQuarter{2, 1.72f};
// Takes the place of water in a burning land, so whatever asks for the depth of water, such as the
// bridges, treats lava alike.
constexpr land::Slope kLava{0xffd257, 0xe8531a};

// A chapter's number is its place in this list, counted from 1, so rows can't change places
// freely. Fields have to be named in the order of their declaration. Much in a row hangs together:
// in the chapter of the sea all isles but the last lie 0.3 cells below their gates, and in the
// last chapter the streets run along the edges of the town's quarters. Who moves a gate should
// look at isles, ledges, streams and the home's yard as well.
const Chapter kChapters[] = {
    {.tint = {.country = {0x4c7c3c, 0x78a64c, 0xaabc5e}, .leaves = {0x9cbc5c, 0x588648, 0x274a2c}, .firs = 0.5f},
     .lie = {.way = {{3, 15}, {10, 14}, {4, 10}, {9, 6}},
             .streams = {{{{-1, 9.6f}, {2, 11.4f}, {5, 11.6f}, {7.4f, 12.2f}, {10.4f, 10.6f}, {13, 11.2f}, {17, 9.4f}},
                          0.8f}},
             .woods = 0.56f},
     .home = building::rebelCamp,
     .yard = {2.9f, 0.6f},
     .size = 0.37f,
     .landmarks = {{building::waterMill, {1.9f, 11.2f}, 0.22f},
                   {tent, {9.6f, 3.9f}, 0.13f},
                   {tent, {7.6f, 4.6f}, 0.11f},
                   {campfire, {11.2f, 8.4f}, 0.09f},
                   {tent, {13.4f, 9.3f}, 0.13f}}},
    {.tint = {.country = {0x56823e, 0x84a850, 0xb8c066},
              .leaves = {0xb4cc6c, 0x648c4c, 0x28482e},
              .firs = 0.24f,
              .water = {0x9cdcc8, 0x2f8484},
              .shore = 0xb0a868},
     .lie = {.way = {{11, 15}, {6, 15}, {3, 12}, {3, 8}, {6, 5}, {9, 8}},
             .basin = {{7, 6.6f},
                       {10, 3.4f},
                       {14, 3},
                       {19, 5},
                       {19, 12},
                       {13.6f, 12.8f},
                       {9, 12.8f},
                       {5.6f, 11.4f},
                       {5.2f, 8.8f}},
             .isles = {{{12.1f, 8}, 5.4f}, {{9.1f, 8.4f}, 4}, {{13.6f, 11.3f}, 1.7f}, {{8.2f, 11.2f}, 1.5f}},
             .woods = 0.3f},
     .home = hut,
     .yard = {3.1f, 0.3f},
     .landmarks = {{ferryHouse, {7.9f, 13.8f}, 0.15f},
                   {lostVillage, {1.3f, 6.6f}, 0.17f},
                   {willowCircle, {4.1f, 3.8f}, 0.19f}},
     .scatters = {{reeds, 14, 44, -12, 16}, {plant::deadTree, 3, 90, -220, -90}}},
    {.tint = {.country = {0x5c7c48, 0x8a9c5c, 0xb4b07c},
              .leaves = {0x86a070, 0x446a4c, 0x1c3830},
              .firs = 1,
              .road = {0xf4d2a0, 0xcf9c62, 0x6b3c1c}},
     .lie =
         {.way = {{6, 16}, {11, 14}, {7, 13}, {3, 13}, {5, 10}, {9, 10}, {12, 8}, {8, 7}, {4, 6}, {8, 4}},
          .streams = {{{{9.7f, 11.9f},
                        {9.5f, 13},
                        {9, 13.9f},
                        {7.8f, 14.5f},
                        {6.2f, 14.8f},
                        {4.4f, 14.9f},
                        {2.4f, 15.1f},
                        {0.6f, 15},
                        {-2, 15.4f}},
                       0.8f}},
          .ledges = {{9.2f, 19, 5.4f}, {-4, 6.2f, 7.9f}, {-4, 19, 11}},
          .mountains = {{-1.5f, 0.4f, 6.4f, 4.6f}, {12.6f, 8.6f, 4.4f, 3.6f}, {-1, 16, 4, 3}, {12.2f, 14.2f, 5, 4.2f}},
          .woods = 0.42f,
          .snowline = 6},
     .home = building::tower,
     .yard = {2.8f, 1},
     .landmarks = {{inn, {3.6f, 17.6f}, 0.17f},
                   {bearCave, {1.4f, 12.9f}, 0.17f},
                   {tollGate, {7.1f, 10.3f}, 0.14f},
                   {quarry, {5.8f, 8.9f}, 0.14f},
                   {nest, {2.3f, 5.4f}, 0.16f},
                   {campfire, {3.6f, 9.9f}, 0.1f}}},
    {.tint = {.country = {0x5c5044, 0x84705a, 0xa48c70},
              .leaves = {0x8c7c74, 0x54484a, 0x241c22},
              .firs = 1,
              .shore = 0x1c1310,
              .road = {0xfff4d4, 0xf4d8a4, 0x2a120a},
              .light = {0xa08c70, 0x4a4658},
              .rock = {0x8a7468, 0x58463e, 0x1c1412},
              .farmed = -0.12f},
     .lie = {.way = {{5, 16}, {2, 13}, {2, 10}, {3, 7}, {6, 4}, {10, 4}, {13, 7}, {13, 10}, {12, 13}, {7, 11}},
             .woods = 0.2f},
     .home = building::burntTown,
     .size = 0.34f,
     .landmarks = {{building::ashes<2>, {4.9f, 9.6f}, 0.2f},
                   {building::ashes<3>, {10.1f, 9.5f}, 0.21f},
                   {building::ashes<4>, {7.2f, 7.1f}, 0.2f}},
     .isSmouldering = true},
    {.tint = {.country = {0x7c9a64, 0xa8b478, 0xd8cc9c},
              .leaves = {0x9cb46c, 0x5c8450, 0x28483a},
              .firs = 0,
              .water = {0x5cb4bc, 0x2a78a4},
              .shore = 0xe8d8b4},
     .lie = {.way = {{3, 16}, {2, 13}, {3, 10}, {3, 7}, {7, 5}, {8, 8}, {7, 11}, {8, 14}, {12, 14}, {12, 8}},
             .isSea = true,
             .isles = {{{3, 16.3f}, 3.4f},
                       {{2, 13.3f}, 2.9f},
                       {{3, 10.3f}, 3.4f},
                       {{3, 7.3f}, 3},
                       {{7, 5.3f}, 3.2f},
                       {{8, 8.3f}, 3},
                       {{7, 11.3f}, 3.2f},
                       {{8, 14.3f}, 3},
                       {{12, 14.3f}, 3.4f},
                       {{12, 7.6f}, 5.6f}},
             .woods = 0.5f},
     .home = chapel,
     .scatters = {{colonnade, 2, 140, 34, 120},
                  {bellTower, 2, 112, 30, 120},
                  {sunkenRoof, 3, 96, 24, 120},
                  {brokenArch, 2, 96, 24, 90},
                  {fallenPillar, 2, 78, 18, 90},
                  {pillar, 3, 62, 18, 90},
                  {reeds, 8, 40, -8, 8}}},
    {.tint = {.land = 1,
              .country = {0x9cb4cc, 0xc0d0e0, 0xd8e2ec},
              .leaves = {0xe8f0f4, 0x648a84, 0x284c46},
              .firs = 1,
              .water = {0x8fd0e8, 0x2a78ac},
              .shore = 0xd8e6f0,
              .road = {0xf2e2c4, 0xcdb490, 0x56698c},
              .light = {0x88827a, 0x5a6884}},
     .lie = {.way = {{2, 16}, {3, 13}, {2, 10}, {3, 7}, {5, 4}, {9, 4}, {12, 6}, {13, 9}, {12, 12}, {8, 14}},
             .basin = {{4.4f, 21},
                       {4.8f, 14},
                       {4, 10.6f},
                       {5, 8},
                       {6.4f, 6.4f},
                       {8.2f, 6.2f},
                       {10, 7.6f},
                       {11, 10},
                       {10.4f, 12.6f},
                       {11.6f, 14.6f},
                       {12.6f, 21}},
             .isles = {{{8, 14.4f}, 3.4f}},
             .woods = 0.4f,
             .hasFloes = true},
     .home = longship},
    {.tint = {.land = 3,
              .country = {0xb48e64, 0xd0b084, 0xe8d0a4},
              .leaves = {0xb4b468, 0x8a8c4a, 0x54562c},
              .water = {0x9fe4d8, 0x2f949c},
              .shore = 0xa4b060,
              .road = {0xfff0c8, 0xf0d8a0, 0x9c6f3e},
              .light = {0x908270, 0x6a5c60},
              .rock = {0xf0bf94, 0xb97c53, 0x5a3322}},
     .lie = {.way = {{2, 3}, {6, 3}, {10, 3}, {12, 6}, {9, 8}, {6, 10}, {3, 12}, {3, 15}, {7, 15}, {11, 15}},
             .basin = {{0.4f, 6.2f}, {3, 5}, {7, 5.2f}, {9.6f, 5.4f}, {9, 6.4f}, {6, 7.6f}, {3.4f, 9.4f}, {1, 9}},
             .woods = 0.02f,
             .hasDunes = true},
     .home = pyramid,
     .size = 0.29f,
     .landmarks = {{palm, {7.4f, 8.1f}, 0.15f},
                   {palm, {9.4f, 6.6f}, 0.13f},
                   {palm, {1.7f, 9.7f}, 0.2f},
                   {palm, {2.9f, 10.2f}, 0.15f}},
     .scatters = {{reeds, 7, 40, -8, 10}, {plant::cactus, 9, 76, -400, -60}}},
    {.tint = {.country = {0x2c3c4c, 0x42566a, 0x5c7488},
              .leaves = {0x5cc8c4, 0x2b7c84, 0x0c3440},
              .road = {0xb8ccd4, 0x7c94a4, 0x101c28},
              .light = {0x8c8a84, 0x30384e},
              .rock = {0x8098a8, 0x4c6074, 0x0c1420}},
     .lie = {.way = {{3, 3}, {3, 6}, {7, 6}, {11, 5}, {12, 8}, {8, 9}, {4, 10}, {3, 13}, {7, 14}, {12, 15}},
             .woods = 0,
             .isCave = true},
     .home = forgeHall,
     .scatters = {{crystal, 16, 62, -400, 0}},
     .hasLamps = true},
    {.tint = {.country = {0x382a2a, 0x5a4440, 0x7c6258},
              .leaves = {0x6c5450, 0x3c2c2c, 0x140c0c},
              .firs = 1,
              .water = kLava,
              .shore = 0x180c0c,
              .road = {0xd0b090, 0x9c7c64, 0x1d1410},
              .light = {0x9c8070, 0x3c3044},
              .rock = {0xa98a80, 0x644844, 0x170a0a}},
     .lie = {.way = {{12, 16}, {8, 16}, {4, 16}, {3, 13}, {7, 13}, {7, 10}, {11, 10}, {11, 7}, {7, 6}, {3, 7}},
             .streams = {{{{4.6f, 5.6f},
                           {6, 4.2f},
                           {9, 3.7f},
                           {12, 4.3f},
                           {13.4f, 6.6f},
                           {13.3f, 10},
                           {13.5f, 13},
                           {13.8f, 15.2f},
                           {16, 17},
                           {18, 21}},
                          0.84f}},
             .ledges = {{-4, 12, 8.1f}, {-4, 12.3f, 11.1f}, {-4, 12.5f, 14.1f}},
             .mountains = {{4.6f, -0.6f, 8, 4}},
             .woods = 0.2f,
             .isBurning = true},
     .home = hoard,
     .yard = {1, -0.9f},
     .size = 0.29f,
     .isSmouldering = true},
    {.tint = {.country = {0x5c8440, 0x88a458, 0xbcb47c},
              .leaves = {0x9cb464, 0x54804a, 0x24442c},
              .firs = 0.2f,
              .road = {0xf0dcae, 0xcfae78, 0x6f5d3c},
              .rock = {0xf4ead0, 0xcbb98f, 0x6f5d3c}},
     .lie = {.way = {{13, 6}, {13, 9}, {13, 12}, {12, 15}, {8, 16}, {4, 16}, {3, 13}, {7, 13}, {7, 9}, {7, 6}},
             .walls = {{{-1, 11.25f}, {6, 11.25f}}, {{8, 11.25f}, {12, 11.25f}}, {{14, 11.25f}, {18, 11.25f}}},
             .streets = {{{1, -1}, {1, 10.6f}},
                         {{3, -1}, {3, 10.6f}},
                         {{5, -1}, {5, 10.6f}},
                         {{7, 5}, {7, 13}},
                         {{9, -1}, {9, 10.6f}},
                         {{11, -1}, {11, 10.6f}},
                         {{13, -1}, {13, 12}},
                         {{-1, 2.06f}, {16, 2.06f}},
                         {{-1, 3.78f}, {16, 3.78f}},
                         {{-1, 5.5f}, {16, 5.5f}},
                         {{-1, 7.22f}, {16, 7.22f}},
                         {{-1, 8.94f}, {16, 8.94f}},
                         {{-1, 10.66f}, {16, 10.66f}}},
             .woods = 0.1f},
     .home = building::throne,
     .yard = {0, -0.8f},
     .size = 0.42f,
     .landmarks = {{building::tower, {5.8f, 11.7f}, 0.14f},
                   {building::tower, {8.2f, 11.7f}, 0.14f},
                   {building::tower, {1.6f, 11.7f}, 0.14f},
                   {building::tower, {11.8f, 11.7f}, 0.14f},
                   {building::tower, {14.2f, 11.7f}, 0.14f},
                   {building::ruin, {9.7f, 14.2f}, 0.17f},
                   {quarter<7>, {5.3f, 14.8f}, 0.13f},
                   {villa, {1.9f, 17.5f}, 0.14f},
                   {quarter<9>, {10.3f, 17.5f}, 0.14f},
                   {quarter<8>, {14, 17}, 0.14f}},
     .town = {-1, 0.34f, 17, 10},
     .shades = {{-1, -1, 6, 11.6f}, {9, -1, 3.2f, 11.6f}, {13.9f, -1, 3, 11.6f}}},
};

const Chapter& getChapter(int number) {
    // Numbers outside the list give the nearest chapter: 0 or less the first, 11 or more the last.
    // The bound is applied while the number still has a sign; cast earlier, a negative one would
    // turn into a huge index.
    return kChapters[static_cast<size_t>(std::clamp(number, 1, static_cast<int>(std::size(kChapters))) - 1)];
}

land::Climate getClimate(const Tint& tint) {
    // Starts from the climate of the land whose rocks and crops it borrows. What isn't set below,
    // such as the colour of shadows that show() uses, stays as that land has it.
    land::Climate climate = land::climateOf(tint.land);
    std::ranges::copy(tint.country, climate.country);
    // No two trees are quite the same.
    climate.leaves[0] = tint.leaves;
    climate.leaves[1] = {tint.leaves.light, mixed(tint.leaves.middle, tint.leaves.light, 0.45f),
                         mixed(tint.leaves.dark, tint.leaves.middle, 0.35f)};
    // The third kind takes half of its light and middle tones from the ground, so some trees
    // nearly melt into the country.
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
    // Reads the dark tone set just above, so the two lines can't change places.
    climate.hedge.middle = mixed(climate.hedge.dark, tint.leaves.middle, 0.6f);
    // Crops take the damp, middle and dry colours of the country in turn: the first and the fourth
    // both lean on the damp one.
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

/// The master's home comes first, behind the last gate or beside it, so that its sign hides nothing.
std::vector<Stand> listLandmarks(const Chapter& chapter, float width) {
    // In the first chapter the last gate (9, 6) and the yard (2.9, 0.6) add up to (11.9, 6.6)
    // cells, or (595, 330) pixels.
    const Point home = (chapter.lie.way.back() + chapter.yard) * kCell;
    // The home's top must not rise into the strip below the legend, so its size is at most the
    // foot's height less 58: 272 for a foot at 330, however wide the ground is. createScene()
    // relies on its being first in the list.
    std::vector<Stand> stands{{chapter.home, home, std::min(chapter.size * width, home.y - kSky)}};
    for (const Landmark& mark : chapter.landmarks) stands.push_back({mark.thing, mark.foot * kCell, mark.size * width});
    return stands;
}

/// From cells to pixels.
land::Lie scale(land::Lie lie, const std::vector<Stand>& landmarks) {
    // Works on the caller's own copy, as the lie is passed by value; the table stays in cells.
    const auto scaleLine = [](settlement::Line& line) {
        for (Point& at : line) at = at * kCell;
    };
    scaleLine(lie.way);
    // A basin is a closed shore. Its first point is added again at the end before the line is
    // softened, so that the rounding runs through the joint too. Most lands have none, and front()
    // may not be asked of an empty line.
    if (!lie.basin.empty()) {
        scaleLine(lie.basin);
        lie.basin.push_back(lie.basin.front());
        lie.basin = settlement::soften(lie.basin);
    }
    for (settlement::Line& wall : lie.walls) scaleLine(wall);
    for (settlement::Line& street : lie.streets) scaleLine(street);
    for (settlement::Street& stream : lie.streams) {
        scaleLine(stream.line);
        // Width is scaled along with the line: 0.8 cells make a stream of 40 pixels.
        stream = {settlement::soften(stream.line), stream.width * kCell};
    }
    for (settlement::Site& isle : lie.isles) isle = {isle.middle * kCell, isle.size * kCell};
    for (land::Ledge& ledge : lie.ledges) ledge = {ledge.left * kCell, ledge.right * kCell, ledge.y * kCell};
    for (Rect& area : lie.mountains) area = {area.x * kCell, area.y * kCell, area.width * kCell, area.height * kCell};
    lie.snowline *= kCell;
    // These are in pixels already and must not be scaled again.
    for (const Stand& mark : landmarks) lie.sites.push_back({mark.foot, mark.size});
    return lie;
}

/// Planks between two rails, on posts in the water; both ends lie on stones.
void bridge(Brush& brush, Point from, Point to) {
    constexpr float kPlank = 8;
    constexpr float kHalf = 17;
    constexpr float kThick = 7;
    constexpr float kRail = 5;
    constexpr Point kUp{0, -1};
    const Point leg = to - from;
    // Needs two different ends, since a bridge without length would divide by zero.
    const Point along = leg / leg.length();
    // The side that one sees lies in front.
    const Point front = (along.x >= 0 ? Point{-along.y, along.x} : Point{along.y, -along.x}) * kHalf;
    // Draws the line twice, the dark one 2 wider, which leaves a rim of 1 on either side.
    const auto beam = [&](Point side, float up, float thick) {
        brush.path({from + side + kUp * up, to + side + kUp * up}).line(kWood.dark, thick + 2).line(0xd8a468, thick);
    };
    const auto posts = [&](Point side, float below) {
        // Posts stand at most 30 apart and evenly: 70 pixels make three spans of about 23.3, with
        // posts at 0, 23.3, 46.7 and 70. The extra 1 in the bound keeps the last post even if
        // rounding puts it slightly beyond the end.
        for (const float at : steps(0, leg.length() + 1, leg.length() / std::ceil(leg.length() / 30))) {
            const Point foot = from + along * at + side;
            brush.path({foot - kUp * below, foot + kUp * (kRail + 3)}).line(kWood.dark, 6).line(0xb88452, 3.4f);
        }
    };
    brush.soft(4, [&] {
        const Point shade{9, 17};
        brush.polygon({from - front + shade, to - front + shade, to + front + shade, from + front + shade})
            .fill(0x0a1c2c, 0.6f);
    });
    for (const Point end : {from, to}) {
        brush.path({end - front * 1.2f, end + front * 1.2f}).line(0x4c443c, 17).line(0xb8ac98, 12);
    }
    // From back to front: the far posts and rail come before the deck, which covers their feet,
    // and the near ones come last, over the planks.
    posts(front * -1, 0);
    beam(front * -1, kRail, 3);
    brush.polygon({from + front, to + front, to + front - kUp * kThick, from + front - kUp * kThick})
        .fill(0x5c3a20)
        .line(kWood.dark, 1.4f);
    // The same seed for all bridges, so a bridge that crosses the edge between two painted parts
    // has the same planks in both.
    Dice dice(3);
    for (const float at : steps(0, leg.length(), kPlank)) {
        const Point near = from + along * at;
        // The last plank is cut to fit: on a bridge of 70 it runs from 64 to 70.
        const Point far = from + along * std::min(at + kPlank, leg.length());
        brush.polygon({near - front, far - front, far + front, near + front})
            .fill(mixed(0xe0b27c, 0xb07c4c, dice.share()))
            .line(kWood.dark, 0.9f, 0.7f);
    }
    posts(front, kThick + 6);
    beam(front, kRail, 4);
}

/// Wherever the way leads over water.
void bridge(Brush& brush, const land::Plot& land, const settlement::Line& way) {
    constexpr float kStep = 4;
    /// On both banks.
    constexpr float kOnLand = 7;
    // Legs are looked at one by one, so a bridge is straight and doesn't turn at a gate.
    for (size_t i = 1; i < way.size(); ++i) {
        const Point leg = way[i] - way[i - 1];
        const Point along = leg / leg.length();
        std::optional<float> begin;
        // Goes one step past the end of the leg, where isWet is false by definition. That closes a
        // bridge that is still open when the leg ends in the water.
        for (const float at : steps(0, leg.length() + kStep, kStep)) {
            // The length is tested first, so no depth is asked for beyond the leg. Land within 7
            // of the water counts as wet already, which lets bridges begin on the bank.
            const bool isWet = at < leg.length() && land.getDepth(way[i - 1] + along * at) > -kOnLand;
            if (isWet && !begin) begin = at;
            if (isWet || !begin) continue;
            // If the steps from 40 to 60 are wet, the dry one at 64 ends the bridge, and it
            // reaches from 33 to 71.
            bridge(brush, way[i - 1] + along * (*begin - kOnLand), way[i - 1] + along * (at + kOnLand));
            begin.reset();
        }
    }
}

/// Courts that the sea has taken: one sees their slabs through the water, and the swell above them.
void drownedCourts(Brush& brush, const land::Plot& land) {
    constexpr float kSlab = 27;
    // Middles in pixels, and how many slabs a court reaches to each side of its middle slab.
    constexpr std::pair<Point, int> kCourts[] = {{{150, 170}, 5}, {{620, 140}, 4}, {{505, 520}, 4}, {{240, 770}, 5}};
    Dice dice(5);
    brush.soft(2.2f, [&] {
        for (const auto& [middle, reach] : kCourts) {
            for (int row = -reach; row <= reach; ++row) {
                for (int column = -reach; column <= reach; ++column) {
                    // Rows are slanted: one row down moves a slab 0.3 * 27 = 8.1 to the right and
                    // 0.62 * 27, about 16.7, down. The corners below use the same slant less a few
                    // pixels, which leaves joints between the slabs.
                    const Point foot = middle + Point{static_cast<float>(column) + 0.3f * static_cast<float>(row),
                                                      0.62f * static_cast<float>(row)} *
                                                    kSlab;
                    // Sand covers the edges of a court.
                    const float seen = 1 - std::hypot(static_cast<float>(column), static_cast<float>(row)) /
                                               (static_cast<float>(reach) + dice.between(0, 1.5f));
                    // About one slab in six is missing, and none lies in shallow water. The dice
                    // are rolled just for slabs within reach, so another order of these tests
                    // would change all that follow.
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
            // Place and width are rolled before the depth is tested, so the land's shape decides
            // which waves show but doesn't shift the others.
            const Point at{dice.between(0, brush.width()), dice.between(0, brush.height())};
            const float wide = dice.between(40, 110);
            if (land.getDepth(at) < 30) continue;
            brush.ellipse(at, wide, 0.13f * wide).fill(i % 2 == 0 ? 0x0c3a5c : 0xa8ecf0, i % 2 == 0 ? 0.24f : 0.14f);
        }
    });
}

/// Steps in a cliff, below the way from its upper end to the lower one.
void climb(Brush& brush, Point upper, Point lower, land::Plot::Face face, const land::Climate& climate) {
    constexpr float kRise = 8;
    constexpr float kHalf = 23;
    const uint32_t tread = mixed(climate.road.light, climate.rock.light, 0.5f);
    const uint32_t shade = mixed(tread, climate.rock.dark, 0.6f);
    // The point of the way at a given height of the picture. It needs a leg whose ends differ in
    // y.
    const auto at = [&](float y) {
        return Point{upper.x + (lower.x - upper.x) * (y - upper.y) / (lower.y - upper.y), y};
    };
    // Stairs begin 16 above the cliff's upper edge and end 4 below its foot, so they join the way
    // on both sides. A face 40 high with its foot at 300 gets them from 244 to 304.
    const Point top = at(face.foot - face.height - 16);
    const Point bottom = at(face.foot + 4);
    const Point side{kHalf + 4, 0};
    brush.soft(3, [&] {
        brush.polygon({top - side, top + side, bottom + side + Point{12, 4}, bottom - side + Point{4, 4}})
            .fill(climate.rock.dark, 0.6f);
    });
    brush.polygon({top - side, top + side, bottom + side, bottom - side}).fill(climate.rock.middle);
    for (const float y : steps(top.y, bottom.y, kRise)) {
        const Point left = at(y) - Point{kHalf, 0};
        // Of the 8 pixels of a step, the lower 3.6 stay dark as its front, and the upper 4.4 are
        // covered by the lighter tread.
        brush.box({left.x, y, 2 * kHalf, kRise}).fill(shade);
        brush.box({left.x, y, 2 * kHalf, 0.55f * kRise}).fill(tread);
    }
    // Cheeks of stone keep them together.
    for (const float side : {-kHalf, kHalf}) {
        brush.path({top + Point{side, 0}, bottom + Point{side, 0}}).line(climate.rock.dark, 9).line(tread, 6);
    }
}

/// Wherever the way leads up a cliff.
void climb(Brush& brush, const land::Plot& land, const land::Lie& lie, const land::Climate& climate) {
    for (size_t i = 1; i < lie.way.size(); ++i) {
        // Sorted by height, as the way may lead up or down. Both names refer to points within the
        // way itself, not to copies that would be gone after this line.
        const auto [upper, lower] = std::minmax(lie.way[i - 1], lie.way[i], [](Point a, Point b) { return a.y < b.y; });
        for (const land::Ledge& ledge : lie.ledges) {
            if (ledge.y < upper.y || ledge.y > lower.y) continue;
            // Where the leg crosses the ledge. In the third chapter the leg between (3, 13) and
            // (5, 10) meets the ledge at 11 a third of the way down, at about 4.33 cells.
            const float x = upper.x + (lower.x - upper.x) * (ledge.y - upper.y) / (lower.y - upper.y);
            const land::Plot::Face face = land.getFace(ledge, x);
            // Without a face at this spot there is no cliff to climb, and the way simply goes on.
            if (face.height > 0) climb(brush, upper, lower, face, climate);
        }
    }
}

/// Where there is room for them, away from one another. Phones don't show the ground's sides.
void scatter(std::vector<Stand>& stands, const Scatter& kind, const land::Plot& land, const Size& size, Dice& dice) {
    constexpr float kBeside = 50;
    int left = kind.count;
    // The limit on tries ends the search when no room is left; there are then fewer things than
    // asked for.
    for (int tries = 0; tries < 900 && left > 0; ++tries) {
        const float large = kind.size * dice.between(0.8f, 1.2f);
        const float edge = kBeside + 0.45f * large;
        // Its top stays below the legend's strip too, because the foot lies at least its own size
        // under that.
        const Point foot{dice.between(edge, size.width - edge), dice.between(kSky + large, 0.99f * size.height)};
        const float depth = land.getDepth(foot);
        // Height counts 1.6 times, so things may stand closer behind one another than side by
        // side: two of size 60 need 48 pixels across but just 30 up and down. The list already
        // holds the home, the landmarks and whatever has been scattered so far.
        const bool isCrowded = std::ranges::any_of(stands, [&](const Stand& other) {
            return std::hypot(other.foot.x - foot.x, 1.6f * (other.foot.y - foot.y)) < 0.4f * (other.size + large);
        });
        if (depth < kind.from || depth > kind.to || isCrowded || !land.isFree(foot, large)) continue;
        stands.push_back({kind.thing, foot, large});
        --left;
    }
}

/// No two neighbours are alike.
void settle(std::vector<Stand>& stands, const Rect& town, const land::Plot& land) {
    // The order matters. Nine quarters fit in a row and the list has eleven entries, so the one
    // below is two entries back in the list. The two villas are far enough apart that they don't
    // meet sideways, downwards or across a corner.
    constexpr Thing kQuarters[] = {quarter<1>, villa,      quarter<2>, temple,     quarter<3>, market,
                                   quarter<4>, quarter<6>, villa,      quarter<8>, quarter<5>};
    size_t next = 0;
    // Starts where the streets of the table do: 0.34 + 1.72 = 2.06 is the first cross street, and
    // -1 + 2 = 1 the first one down.
    for (const float y : steps(town.y, town.top(), kQuarter.height)) {
        for (const float x : steps(town.x, town.right(), kQuarter.width)) {
            // The count goes on even if the quarter finds no room below, which keeps the pattern
            // in step with the grid.
            const Thing thing = kQuarters[next++ % std::size(kQuarters)];
            const Point foot = Point{x + kQuarter.width / 2, y + 0.8f * kQuarter.height} * kCell;
            const float size = 0.96f * kQuarter.width * kCell;
            if (land.isFree(foot, 0.62f * size)) stands.push_back({thing, foot, size});
        }
    }
}

/// Beside a leg of the way, as far from signs and their names as can be, if they leave room.
std::optional<Point> findLampPost(const settlement::Line& way, size_t leg) {
    // Not cut to length 1, so a share of it is a share of the leg; the sideways step, in contrast,
    // is in pixels. The leg is named by the gate at its end and so starts at 1.
    const Point along = way[leg] - way[leg - 1];
    const Point across = Point{-along.y, along.x} / along.length();
    std::optional<Point> best;
    // A spot has to beat this, so one that touches a sign is refused, and without any other the
    // leg stays dark.
    float most = 0;
    for (const float share : {0.5f, 0.36f, 0.64f}) {
        for (const float side : {-24.0f, 24.0f, -32.0f, 32.0f}) {
            const Point foot = way[leg - 1] + along * share + across * side;
            // More room than a cell doesn't count. Of several spots that are far enough away the
            // first one wins, which favours the middle of the leg and the nearer side steps.
            float room = kCell;
            // A sign and its name fill a box that reaches 72 to both sides of the gate, and from
            // 30 above it to 118 below. Being clear of it in one direction is enough: 100 to the
            // side and 10 lower gives the larger of 28 and -40, so 28.
            for (const Point gate : way)
                room = std::min(room, std::max(std::abs(foot.x - gate.x) - 72, std::abs(foot.y - gate.y - 44) - 74));
            if (room <= most) continue;
            most = room;
            best = foot;
        }
    }
    return best;
}

/// In the sun, which stands in the upper left.
void show(Brush& brush, const std::vector<Stand>& stands, uint32_t shadow) {
    for (const auto& [thing, foot, size] : stands) {
        // Some reach beyond their place.
        if (!brush.reaches({foot.x - size, foot.y - 1.5f * size, 2 * size, 2 * size})) continue;
        // Lies to the right of the foot, away from the sun, and is painted right before its owner,
        // so it can fall on things farther back.
        brush.ellipse(foot + Point{0.2f * size, -0.04f * size}, 0.56f * size, 0.14f * size)
            .fillOut(shadow, shadow, 0.6f, 0);
        brush.within({foot.x - size / 2, foot.y - size, size, size},
                     [&, paint = thing] { building::inTheSun(brush, 0.34f, [&] { paint(brush); }); });
    }
}

/// Sparks rise over burning land, and smoke drifts away from its middle.
void smoulder(Brush& brush, Point home, float size) {
    // Seed and rolls depend on the whole ground and not on the part in sight, so smoke and sparks
    // go on unbroken from one part to the next.
    Dice dice(9);
    brush.ellipse(home - Point{0, 30}, 1.5f * size, 1.1f * size).fillOut(0xff9a3a, 0xd9501e, 0.4f, 0);
    brush.soft(18, [&] {
        for (int i = 0; i < 9; ++i) {
            // From 0 at the first puff to 1 at the last: they drift from 0.15 to 0.7 of the home's
            // size to the right, climb from 0.75 to 1.25 above its foot, and grow on the way.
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
    // In pixels, unlike the one in the table.
    land::Lie lie;
    land::Climate climate;
    land::Plot land;
    std::vector<Stand> stands;
    // A copy of its own, because after the sorting the home is no longer known by its place in the
    // list.
    Stand home;
};

Scene createScene(int number, const Size& size) {
    const Chapter& chapter = getChapter(number);
    std::vector<Stand> stands = listLandmarks(chapter, size.width);
    // Has to be taken now, before anything else is added and the list is sorted.
    const Stand home = stands.front();
    // The land is told of the home and the landmarks alone, as nothing else has a place yet.
    const land::Lie lie = scale(chapter.lie, stands);
    const land::Climate climate = getClimate(chapter.tint);
    const land::Plot land(climate, lie, size);
    // Seeded with the number, so a chapter looks the same in every run. All kinds share these
    // dice: a new kind, or another count, moves whatever is scattered after it.
    Dice dice(static_cast<unsigned>(number + 20));
    for (const Scatter& kind : chapter.scatters) scatter(stands, kind, land, size, dice);
    // Starts at 1 because a leg lies between a gate and the one before it. Lamps come after the
    // scattered things and aren't tested against them.
    for (size_t i = 1; chapter.hasLamps && i < lie.way.size(); ++i) {
        if (const std::optional<Point> foot = findLampPost(lie.way, i)) stands.push_back({lamp, *foot, 56});
    }
    settle(stands, chapter.town, land);
    // Those in front hide those behind.
    std::ranges::sort(stands, {}, [](const Stand& stand) { return stand.foot.y; });
    return {lie, climate, land, stands, home};
}

/// Its picture is painted in several parts, which share it.
const Scene& getScene(int number, const Size& size) {
    static std::mutex mutex;
    static std::map<int, Scene> scenes;
    // Held while a scene is made, so a second painter of the same chapter waits for it and doesn't
    // build it again.
    const std::lock_guard lock(mutex);
    const auto known = scenes.find(number);
    // The number alone is the key, so the size counts just at the first call, and a chapter is to
    // be asked for in one size. References into a map outlast later insertions, and nothing is
    // erased, so the scene can be read after the lock is gone.
    return known != scenes.end() ? known->second : scenes.emplace(number, createScene(number, size)).first->second;
}

/// All of its land: a path leads over it to the home of its master.
void paintGround(Brush& brush, const Subject& subject) {
    const Size size{brush.width(), brush.height()};
    const Scene& scene = getScene(subject.number, size);
    // Water mirrors what lies a little behind it.
    constexpr float kMirrored = 40;
    const Rect sight = brush.sight();
    // Rounded outwards to whole pixels and begun 40 higher for the mirrored land. A sight from
    // 512.3 to 768.3 gives 472 to 769.
    const float top = std::floor(sight.y) - kMirrored;
    const Rect seen{0, top, size.width, std::ceil(sight.top()) - top};
    brush.box(seen).print(scene.land.look(seen), seen);
    // Lies on the water, and thus comes before the bridges that cross it.
    if (scene.lie.isSea) drownedCourts(brush, scene.land);
    bridge(brush, scene.land, scene.lie.way);
    climb(brush, scene.land, scene.lie, scene.climate);
    // Before the standing things, which hide the glow and the smoke behind them.
    if (getChapter(subject.number).isSmouldering) smoulder(brush, scene.home.foot, scene.home.size);
    show(brush, scene.stands, scene.climate.shadow);
    // Over all that stands there, so that houses darken together with their ground.
    brush.soft(16, [&] {
        for (const Rect& shade : getChapter(subject.number).shades)
            brush.box({shade.x * kCell, shade.y * kCell, shade.width * kCell, shade.height * kCell}, 40)
                .fill(0x24345c, 0.36f);
    });
    // The sun stands in the upper left, and the farthest corners lie in the shade.
    brush.sunlit([&] {
        // Runs from corner to corner of the whole ground and not of the part in sight, or the
        // light would jump from part to part.
        brush.box(brush.all()).fillAlong({0, 0}, 0x988c78, {size.width, size.height}, 0x3c4468, 0.25f, 0.45f);
    });
}

/// Its master's home.
void paintSign(Brush& brush, const Subject& subject) {
    // On a sign 100 high the home is 88 high and stands at 94, which leaves 6 free both above and
    // below.
    const float size = 0.88f * brush.height();
    const float middle = brush.width() / 2;
    brush.ellipse({middle + 0.1f * size, 0.86f * brush.height()}, 0.5f * size, 0.12f * size)
        .fillOut(0x101a14, 0x101a14, 0.6f, 0);
    brush.within({middle - size / 2, 0.94f * brush.height() - size, size, size},
                 [&] { building::inTheSun(brush, 0.34f, [&] { getChapter(subject.number).home(brush); }); });
}

}  // namespace

const std::vector<Point>& getGates(int chapter) {
    // In cells, as the table has them, and with the master's gate last. The reference points into
    // the table and stays valid while the program runs.
    return getChapter(chapter).lie.way;
}

}  // namespace chapters

void kind::chapterGround(Brush& brush, const Subject& subject) {
    chapters::paintGround(brush, subject);
}

void kind::chapterSign(Brush& brush, const Subject& subject) {
    chapters::paintSign(brush, subject);
}
