#pragma once

#include <cstdint>

class Brush;
struct Looks;

/// How a hero comes to his new lord, each in the way of those who fight as he does: somebody leaps over the wall,
/// another one breaks through the door. Below him lies what his words stand on.
namespace entrance {

enum class Part : uint8_t { Place, Himself };
void paint(Brush& brush, const Looks& looks, Part part);
/// One of the pieces that fly about as he comes, in 100 by 100 units.
void splinter(Brush& brush, const Looks& looks);

}  // namespace entrance
