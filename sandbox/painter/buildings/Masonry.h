#pragma once

#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

/// Houses as seen from above, past the corner that is nearest: one wall looks to the lower left and lies in the light,
/// the other to the lower right. Lengths along the ground count across the picture.
namespace masonry {

/// One of the two walls in sight.
struct Wall {
    /// Its end at the nearest corner.
    Point foot;
    /// -1 goes to the left, 1 to the right.
    float side;
    float length;
    float height;

    /// A place on the wall, counted from the nearest corner.
    Point at(float along, float up) const { return foot + Point{side * along, -along / 2 - up}; }
};

struct Block {
    Point corner;
    float left;
    float right;
    float height;

    Wall leftWall() const { return {corner, -1, left, height}; }
    Wall rightWall() const { return {corner, 1, right, height}; }
};

/// The front half of a level circle, from the left to the right.
std::vector<Point> hoop(Point middle, float radius);

enum class Ridge { ToTheLeft, ToTheRight };
/// How a wall is made.
enum class Fabric { Plain, Plaster, Timber, Stone, Planks };

void paint(Brush& brush, const Wall& wall, const Ink& ink, Fabric fabric = Fabric::Plain);
/// Both walls, without a roof.
void paint(Brush& brush, const Block& block, const Ink& ink, Fabric fabric = Fabric::Plain);
/// What a block throws on the ground, away from the light.
void shadeBelow(Brush& brush, const Block& block);
/// Two slopes that meet in a ridge; the wall reaches up to it at the end in sight.
void gable(Brush& brush, const Block& block, float rise, Ridge ridge, const Ink& roof, const Ink& walls,
           Fabric fabric = Fabric::Plain);
/// A whole house with its shadow; doors and windows come later.
void house(Brush& brush, const Block& block, float rise, Ridge ridge, const Ink& roof, const Ink& walls, Fabric fabric);

void door(Brush& brush, const Wall& wall, float along, float width, float height);
void window(Brush& brush, const Wall& wall, float along, float up, float width, float height);

/// Round, with its foot's middle at a place.
void tower(Brush& brush, Point foot, float radius, float height, const Ink& ink);
/// On a round tower of this radius.
void cone(Brush& brush, Point at, float radius, float rise, const Ink& roof);

}  // namespace masonry
