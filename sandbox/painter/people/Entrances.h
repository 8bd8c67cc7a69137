#pragma once

class Brush;
struct Looks;

/// How a hero comes to his new lord, each in the way of those who fight as he does: somebody leaps over the wall,
/// another one breaks through the door. Below him lies what his words stand on.
namespace entrance {

void paint(Brush& brush, const Looks& looks);

}  // namespace entrance
