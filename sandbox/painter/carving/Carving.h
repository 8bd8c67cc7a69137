#pragma once

#include <numbers>
#include <vector>

#include "sandbox/painter/sculpture/Sculpture.h"

class Brush;

/// What signs are formed from in space. They stand in a field 24 wide and high, with its origin in the middle.
namespace carving {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Shape;
using sculpture::Stuff;
using sculpture::Vector;

Stuff metal(uint32_t color);
Stuff cloth(uint32_t color);
Stuff leather(uint32_t color);
/// Smooth and wet, as glass and polished stones are.
Stuff glass(uint32_t color);

inline constexpr float kCircle = 2 * std::numbers::pi_v<float>;

inline constexpr uint32_t kGold = 0xdd9430;
inline constexpr uint32_t kSteel = 0xb9c5d4;
inline constexpr uint32_t kIron = 0x6f7a8a;
inline constexpr uint32_t kWood = 0x7e4a22;
inline constexpr uint32_t kSilver = 0xd3dde9;
inline constexpr uint32_t kDiamond = 0x2bc4c0;
inline constexpr uint32_t kPaper = 0xecd9ae;
inline constexpr uint32_t kRed = 0x96261f;
inline constexpr uint32_t kBlue = 0x2c4d8c;

/// Round about its upright axis, as from a lathe: its radius at each height, from the foot up.
Shape::Distances turned(std::vector<Point> profile);
std::vector<Point> starOutline(int points, float outer, float inner);
/// With its other half on the left; the outline runs from the top to the foot.
std::vector<Point> mirrored(std::vector<Point> half);

/// Wood with its fibres, of boards so high.
Body::Dye boards(float high);
/// A wall of stones of this size.
Body::Dye stones(float wide, float high);
/// An edge along its middle, as blades have it.
Body::Relief ridge(float steep);

// Things that signs share.
void putCoin(Sculpture& things, const Place& place, float size);
void putSword(Sculpture& things, const Place& place);
void putHelmet(Sculpture& things, const Place& place, const Stuff& steel, const Stuff& trim);
void putBreastplate(Sculpture& things, const Place& place, const Stuff& steel, const Stuff& trim,
                    const Body::Relief& relief);
/// The plates on its shoulders.
void putPauldrons(Sculpture& things, const Place& place, const Stuff& steel);
/// Of grain, 20 high at size 1.
void putEar(Sculpture& things, const Place& place, float size);
/// A sack that is tied up; its mouth is 6 above the place.
void putSack(Sculpture& things, const Place& place, const Stuff& stuff, const Stuff& cord);

/// Shows what a function forms.
void show(Brush& brush, void (*form)(Sculpture&));
/// On the ground below it.
void shadow(Brush& brush, float y, float across);

}  // namespace carving
