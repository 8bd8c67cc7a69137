#pragma once

class Brush;
struct Ink;

/// Walls close behind somebody who is seen down to his hips, 100 units wide. The land is seen beyond them.
/// Roofs and flags are those of his house.
namespace stronghold {

/// Over a river.
void bridge(Brush& brush, const Ink& house);
/// Two towers in the snow, and a gate between them.
void gate(Brush& brush, const Ink& house);
/// Its teeth, in the light of torches.
void wallWalk(Brush& brush);
/// Older than all walls, on a heath in the evening.
void stoneCircle(Brush& brush);

}  // namespace stronghold
