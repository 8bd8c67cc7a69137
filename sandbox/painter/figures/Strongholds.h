#pragma once

class Brush;

/// Walls close behind somebody who is seen down to his hips, 100 units wide. The land is seen beyond them.
namespace stronghold {

/// Over a river.
void bridge(Brush& brush);
/// Two towers in the snow, and a gate between them.
void gate(Brush& brush);
/// Its teeth, in the light of torches.
void wallWalk(Brush& brush);
/// Older than all walls, on a heath in the evening.
void stoneCircle(Brush& brush);

}  // namespace stronghold
