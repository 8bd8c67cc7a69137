#pragma once

#include "engine/core/Geometry.h"

class Brush;

/// What the region map is laid out with: ground that joins on all sides, and pieces of landscape that lie on it. They
/// are cut into tiles of one picture.
namespace land {

inline constexpr int kTile = 100;
/// In each direction.
inline constexpr int kTiles = 12;

struct Piece {
    enum Kind { Ground, Patch, Lake, Mountains, Wood, Grove };
    Kind kind;
    /// In tiles from the upper left corner of the picture.
    int x;
    int y;
    int columns;
    int rows;
};
inline constexpr Piece kPieces[] = {
    {Piece::Ground, 0, 0, 6, 6},    {Piece::Patch, 6, 0, 3, 3},     {Piece::Patch, 9, 0, 3, 3},
    {Piece::Lake, 6, 3, 4, 3},      {Piece::Lake, 10, 3, 2, 2},     {Piece::Mountains, 0, 6, 4, 3},
    {Piece::Mountains, 4, 6, 3, 2}, {Piece::Mountains, 7, 6, 3, 2}, {Piece::Mountains, 10, 6, 2, 2},
    {Piece::Wood, 0, 9, 4, 3},      {Piece::Wood, 4, 9, 3, 3},      {Piece::Wood, 7, 9, 3, 2},
    {Piece::Wood, 10, 9, 2, 2},     {Piece::Grove, 10, 5, 1, 1},    {Piece::Grove, 11, 5, 1, 1},
    {Piece::Grove, 4, 8, 1, 1},     {Piece::Grove, 5, 8, 1, 1},     {Piece::Grove, 6, 8, 1, 1},
    {Piece::Grove, 7, 8, 1, 1},     {Piece::Grove, 8, 8, 1, 1},     {Piece::Grove, 9, 8, 1, 1},
    {Piece::Grove, 10, 8, 1, 1},    {Piece::Grove, 11, 8, 1, 1},    {Piece::Grove, 7, 11, 1, 1},
    {Piece::Grove, 8, 11, 1, 1},    {Piece::Grove, 9, 11, 1, 1},    {Piece::Grove, 10, 11, 1, 1},
    {Piece::Grove, 11, 11, 1, 1},
};

// Snow lies in land 1 and sand in land 3; all others are green.

void tiles(Brush& brush, int land);
/// One more piece, for other pictures. The number tells it from others of its kind.
void paint(Brush& brush, int land, Piece::Kind kind, const Rect& area, int number);

}  // namespace land
