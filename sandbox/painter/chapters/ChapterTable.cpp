/*
 * Holds the ten chapters as a table of plain data, and turns a chapter's colours into the climate
 * that its land is painted with. getChapter finds an entry by its number, and getClimate takes the
 * tint of such an entry, lays it over the climate of a known land and returns the result as a
 * value of its own. Nothing here changes after the table has been built. Measures stay in cells or
 * in shares of the ground's width until the painter of the ground scales them to pixels.
 */
#include "sandbox/painter/chapters/ChapterTable.h"

#include <algorithm>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/outdoors/Plants.h"

using namespace ink;

namespace chapters {

namespace {

// It goes where other chapters have the colours of their water, so that streams of Dragon's Stair
// run with it.
constexpr land::Slope kLava{0xffd257, 0xe8531a};

// A chapter's number is its place here, so a new one in the middle renumbers those behind it.
// Fields left out take the header's defaults: Robbers' Forest names no water and gets the usual
// one. With cells of 50 pixels, a stop at {3, 16} lies at 150, 800. listStands reads a stop for
// each thing of stops::list without a check, so stops must not be the shorter list. A scatter such
// as {plant::cactus, 6, 70, -400, -60, true} asks for up to six tall things of about 70 pixels, at
// depths from -400 to -60.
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

}  // namespace

// The reference points into the table and stays valid while the program runs; whoever wants to
// change a chapter, as lookAhead does, takes a copy.
const Chapter& getChapter(int number) {
    // Clamping comes before the step to an index, so that 0 or a negative number gives index 0
    // rather than a huge size_t, and 12 gives index 9. The count is cast to int because std::clamp
    // wants three values of one type.
    return kChapters[static_cast<size_t>(std::clamp(number, 1, static_cast<int>(std::size(kChapters))) - 1)];
}

// Starts from the whole climate of the land that the tint names, then replaces parts of it. What
// isn't written here, such as the shadow, keeps that land's value, so a new field of Climate needs
// a line here only if chapters should differ in it.
land::Climate getClimate(const Tint& tint) {
    land::Climate climate = land::climateOf(tint.land);
    std::ranges::copy(tint.country, climate.country);
    // No two trees are quite the same.
    climate.leaves[0] = tint.leaves;
    // The second kind is the paler one: its middle tone lies between middle and light, its dark
    // one between dark and middle.
    climate.leaves[1] = {tint.leaves.light, mixed(tint.leaves.middle, tint.leaves.light, 0.45f),
                         mixed(tint.leaves.dark, tint.leaves.middle, 0.35f)};
    // The third kind borrows from the country, light from its driest colour and middle from the
    // one between, and keeps the dark tone so that its outlines match the others.
    climate.leaves[2] = {mixed(tint.leaves.light, tint.country[2], 0.5f),
                         mixed(tint.leaves.middle, tint.country[1], 0.5f), tint.leaves.dark};
    // From here on the tint's values replace the land's even if the table doesn't name them, as
    // the defaults of Tint count too: a chapter without firs gets 0.5, whatever its land has.
    climate.firs = tint.firs;
    climate.water = tint.water;
    climate.shore = tint.shore;
    climate.road = tint.road;
    climate.light = tint.light;
    climate.rock = tint.rock;
    climate.farmed = tint.farmed;
    // What people have sown and planted is as green as the land, or as burnt.
    climate.hedge.dark = mixed(tint.leaves.dark, tint.country[0], 0.4f);
    // Built on the dark tone of the line before, so the two can't change places: the hedge would
    // then take its middle from the land's old dark.
    climate.hedge.middle = mixed(climate.hedge.dark, tint.leaves.middle, 0.6f);
    // The three country colours take turns, so crop 0 gets the damp one, 1 the middle one, 2 the
    // dry one and 3 the damp one again.
    for (size_t i = 0; i < std::size(climate.crops); ++i) {
        // Mixes into the land's own crop colour, in place. That is right just once for a climate,
        // and holds because each call begins with a fresh one.
        climate.crops[i].top = mixed(climate.crops[i].top, tint.country[i % 3], 0.7f);
        climate.crops[i].bottom = mixed(climate.crops[i].bottom, tint.country[i % 3], 0.7f);
    }
    // None of the land's own flower colours is left; all flowers take the dry tone of the country.
    std::ranges::fill(climate.flowers, tint.country[2]);
    // Ties the foot of the hills to the damp ground and to the dark of the rocks; the rest of the
    // hill stays as the land has it.
    climate.hill.bottom = mixed(tint.country[0], tint.rock.dark, 0.4f);
    return climate;
}

}  // namespace chapters
