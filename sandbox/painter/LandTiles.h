#pragma once

#include <array>

#include "engine/core/Geometry.h"

class Brush;

/// What the region map is laid out with: ground, brooks and roads that join at the tiles' edges, and pieces of
/// landscape that lie on it. They are cut into tiles of one picture.
namespace land {

inline constexpr int kTile = 100;
/// In each direction.
inline constexpr int kTiles = 12;

// Tiles count row by row, from 0.

/// How high the ground lies at a tile's corners: from hollows (0) to rises (2), in the order of reading. The corners of
/// one tile differ by 1 at most.
using Levels = std::array<int, 4>;
inline constexpr int kGrounds = 36;
/// Level ground looks different from tile to tile, as the number tells.
constexpr int groundTile(const Levels& levels, unsigned number) {
    constexpr std::array<int, 4> kMeadows{15, 31, 32, 33};
    constexpr std::array<int, 2> kHollows{0, 34};
    constexpr std::array<int, 2> kRises{30, 35};
    int sum = 0;
    int high = 0;
    int lowest = 2;
    for (const int level : levels) {
        sum += level;
        lowest = level < lowest ? level : lowest;
    }
    for (size_t i = 0; i < levels.size(); ++i) high |= (levels[i] - lowest) << i;
    if (sum == 0) return kHollows[number % kHollows.size()];
    if (sum == 4 && lowest == 1) return kMeadows[number % kMeadows.size()];
    if (sum == 8) return kRises[number % kRises.size()];
    return lowest * 15 + high;
}

// The sides of a tile that something leads to.
inline constexpr int kNorth = 1;
inline constexpr int kEast = 2;
inline constexpr int kSouth = 4;
inline constexpr int kWest = 8;
/// Through the middles of a tile's sides; a road that crosses a brook has a bridge.
struct Way {
    int brook;
    int road;

    bool operator==(const Way&) const = default;
};
inline constexpr Way kWays[] = {{5, 0},  {5, 0},  {10, 0}, {10, 0}, {3, 0},  {6, 0},  {12, 0},
                                {9, 0},  {0, 3},  {0, 5},  {0, 6},  {0, 7},  {0, 9},  {0, 10},
                                {0, 11}, {0, 12}, {0, 13}, {0, 14}, {0, 15}, {5, 10}, {10, 5}};
/// -1 where there is none.
constexpr int wayTile(const Way& way, unsigned number) {
    int found = -1;
    for (int i = 0; i < static_cast<int>(std::size(kWays)); ++i) {
        if (kWays[i] == way && (found < 0 || number % 2 == 1)) found = kGrounds + i;
    }
    return found;
}

struct Piece {
    enum Kind { Fields, Meadow, Lake, Mountains, Hills, Wood, Growth, Find };
    Kind kind;
    /// In tiles from the upper left corner of the picture.
    int x;
    int y;
    int columns;
    int rows;
};
inline constexpr Piece kPieces[] = {
    {Piece::Mountains, 0, 5, 3, 2}, {Piece::Mountains, 3, 5, 2, 2}, {Piece::Hills, 5, 5, 3, 2},
    {Piece::Wood, 8, 5, 4, 2},      {Piece::Wood, 5, 7, 3, 2},      {Piece::Wood, 8, 7, 2, 2},
    {Piece::Lake, 0, 7, 3, 2},      {Piece::Lake, 3, 7, 2, 2},      {Piece::Fields, 6, 9, 3, 2},
    {Piece::Fields, 10, 7, 2, 2},   {Piece::Fields, 0, 9, 2, 2},    {Piece::Fields, 2, 9, 2, 2},
    {Piece::Fields, 4, 9, 2, 2},    {Piece::Meadow, 9, 9, 3, 2},    {Piece::Growth, 9, 4, 1, 1},
    {Piece::Growth, 10, 4, 1, 1},   {Piece::Growth, 11, 4, 1, 1},   {Piece::Growth, 0, 11, 1, 1},
    {Piece::Growth, 1, 11, 1, 1},   {Piece::Growth, 2, 11, 1, 1},   {Piece::Growth, 9, 11, 1, 1},
    {Piece::Growth, 10, 11, 1, 1},  {Piece::Growth, 11, 11, 1, 1},  {Piece::Find, 3, 11, 1, 1},
    {Piece::Find, 4, 11, 1, 1},     {Piece::Find, 5, 11, 1, 1},     {Piece::Find, 6, 11, 1, 1},
    {Piece::Find, 7, 11, 1, 1},     {Piece::Find, 8, 11, 1, 1},
};

// Snow lies in land 1 and sand in land 3; all others are green.

void tiles(Brush& brush, int land);
/// One more piece, for other pictures. The number tells it from others of its kind.
void paint(Brush& brush, int land, Piece::Kind kind, const Rect& area, int number);

}  // namespace land
