#pragma once

#include <array>
#include <utility>
#include <vector>

#include "sandbox/painter/town/Settlement.h"

/// Where everything lies in the player's town.
namespace scenery {

/// The player's buildings. The hall on its hill and the plaza come first, the gate last: they end at edges of their
/// own.
inline constexpr settlement::Site kSites[] = {
    {{665, 340}, 270}, {{576, 562}, 170},  {{268, 405}, 170}, {{395, 545}, 165}, {{430, 290}, 160},
    {{740, 530}, 155}, {{770, 698}, 160},  {{150, 592}, 165}, {{240, 275}, 150}, {{300, 690}, 150},
    {{492, 692}, 150}, {{1005, 500}, 150}, {{576, 778}, 170}};

/// The ground around a building, where nothing else grows.
Rect yardOf(const settlement::Site& site);

/// The town hall stands above all others, on a hill.
inline constexpr Point kHill{665, 416};
inline constexpr Size kHillReach{180, 66};
inline constexpr float kHillHeight = 24;

/// Between the market and the hall.
inline constexpr Point kPond{508, 520};
/// Trodden by those who drill, forge and trade there.
inline constexpr Point kSquares[] = {{822, 326}, {800, 254}, {432, 450}};
inline constexpr Size kSquareReach{46, 18};
/// Here gardens lie for good: whatever the town comes to, nobody builds on them.
inline constexpr Point kGardens[] = {{538, 290}, {1008, 392}, {112, 396}, {1034, 642}};
inline constexpr Size kGardenReach{62, 28};
/// Where the sky ends, and the hills begin.
inline constexpr float kHorizon = 96;

/// What differs while the town grows.
struct Age {
    /// Of all houses, so many stand.
    float built;
    /// Of its streets, from the main one on: where stones lie, and where lamps burn.
    size_t pavedStreets;
    size_t litStreets;
    /// Stones lie on the squares and around the player's buildings, too.
    bool pavesYards = false;
};
const Age& ageOf(int growth);

/// They lead to the town hall from everywhere, the first ones first.
std::vector<settlement::Street> layStreets();
/// From the lake to the moat, below both walls.
settlement::Street layRiver();
/// Where it has washed out its banks, and how far.
inline constexpr std::pair<Point, float> kPools[] = {
    {{962, 216}, 32}, {{888, 372}, 27}, {{890, 574}, 29}, {{910, 730}, 31}};
/// Where streets cross it, and which way they go there.
inline constexpr std::pair<Point, Point> kBridges[] = {{{864, 470}, {0.93f, 0.37f}}, {{892, 659}, {0.79f, 0.61f}}};
/// The town wall, from the gate clockwise.
settlement::Line layWall();
/// Before the rows of houses that stand by now.
std::vector<settlement::Line> layPavements(int growth);

/// Houses, gardens and trees within the wall.
std::vector<settlement::Thing> settleTown(std::vector<settlement::Street> streets, const settlement::Line& wall,
                                          Dice& dice, int growth);
/// Trees around the wall and its moat, the smaller the farther away; the road to the gate stays open.
std::vector<settlement::Thing> growWoods(const settlement::Line& wall, const settlement::Street& river, Dice& dice);

}  // namespace scenery
