#pragma once

#include <array>

#include "engine/core/Geometry.h"

class Brush;

/// What the region map is laid out with: open country, brooks and roads that join at the tiles' edges, and pieces of
/// landscape that lie on it. They are cut into tiles of one picture.
namespace land {

inline constexpr int kTile = 100;
// In each direction of the picture.
inline constexpr int kTiles = 12;
inline constexpr int kRows = 26;

// Tiles count row by row, from 0. The first ones are open country, which joins itself at all sides.
inline constexpr int kGroundRows = 10;
inline constexpr int kGrounds = kTiles * kGroundRows;
constexpr int groundTile(int x, int y) {
    return y % kGroundRows * kTiles + x % kTiles;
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
    enum Kind { Fields, Lake, Mountains, Hills, Wood, Find, Farm, Pasture, Marvel, Sight };
    Kind kind;
    /// In tiles from the upper left corner of the picture.
    int x;
    int y;
    int columns;
    int rows;
};
inline constexpr Piece kPieces[] = {
    {Piece::Mountains, 0, 12, 3, 2}, {Piece::Mountains, 3, 12, 2, 2}, {Piece::Marvel, 5, 12, 3, 2},
    {Piece::Wood, 8, 12, 4, 2},      {Piece::Wood, 0, 14, 3, 2},      {Piece::Wood, 3, 14, 2, 2},
    {Piece::Lake, 5, 14, 3, 2},      {Piece::Marvel, 8, 14, 2, 2},    {Piece::Marvel, 10, 14, 2, 2},
    {Piece::Find, 0, 16, 1, 1},      {Piece::Find, 1, 16, 1, 1},      {Piece::Find, 2, 16, 1, 1},
    {Piece::Find, 3, 16, 1, 1},      {Piece::Find, 4, 16, 1, 1},      {Piece::Find, 5, 16, 1, 1},
    {Piece::Farm, 6, 16, 2, 1},      {Piece::Farm, 8, 16, 1, 1},      {Piece::Pasture, 9, 16, 1, 1},
    {Piece::Pasture, 10, 16, 1, 1},  {Piece::Pasture, 11, 16, 1, 1},  {Piece::Marvel, 0, 17, 2, 2},
    {Piece::Marvel, 2, 17, 2, 2},    {Piece::Marvel, 4, 17, 2, 2},    {Piece::Marvel, 6, 17, 2, 2},
    {Piece::Marvel, 8, 17, 2, 2},    {Piece::Marvel, 10, 17, 2, 2},   {Piece::Mountains, 0, 19, 4, 2},
    {Piece::Mountains, 4, 19, 3, 2}, {Piece::Mountains, 7, 19, 2, 2}, {Piece::Mountains, 9, 19, 3, 2},
    {Piece::Mountains, 0, 21, 3, 2}, {Piece::Mountains, 3, 21, 2, 2}, {Piece::Wood, 5, 21, 3, 2},
    {Piece::Wood, 8, 21, 2, 2},      {Piece::Wood, 10, 21, 2, 2},     {Piece::Sight, 0, 23, 4, 3},
    {Piece::Sight, 4, 23, 4, 3},     {Piece::Sight, 8, 23, 4, 3},
};

// Snow lies in land 1 and sand in land 3; all others are green.

void tiles(Brush& brush, int land);
/// One more piece, for other pictures. The number tells it from others of its kind.
void paint(Brush& brush, int land, Piece::Kind kind, const Rect& area, int number);

}  // namespace land
