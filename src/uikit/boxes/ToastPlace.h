#pragma once

#include <span>

#include "engine/core/Geometry.h"

class Node;

/// That of every toast. They pass by themselves, and so hide nothing for long.
inline constexpr int kToastTag = 998'805;

/// The last one that keeps all touches from what lies behind it. Null when none does.
const Node* findFrontScreen();

/// Where a toast of this size hides neither a button nor a price of the screen in front, nor one of the others, as near
/// to the wanted height as can be. Both heights are those of its middle.
float findToastHeight(Size toast, float wanted, std::span<const Rect> others = {});
