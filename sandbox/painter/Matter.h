#pragma once

#include "sandbox/painter/sculpture/Sculpture.h"

/// What furniture, goods and tools in space are made of.
namespace matter {

using sculpture::Body;
using sculpture::Stuff;

Stuff metal(uint32_t color);
Stuff cloth(uint32_t color);
Stuff leather(uint32_t color);
/// Smooth and wet, as glass and wine are.
Stuff glass(uint32_t color);

inline constexpr uint32_t kGold = 0xdd9430;
inline constexpr uint32_t kSteel = 0xb9c5d4;
inline constexpr uint32_t kIron = 0x6f7a8a;
inline constexpr uint32_t kWood = 0x7e4a22;
inline constexpr uint32_t kSilver = 0xd3dde9;

/// Wood with its fibres, of boards so high.
Body::Dye boards(float high);

}  // namespace matter
