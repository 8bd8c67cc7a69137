#pragma once

#include <array>

#include "sandbox/painter/carving/Gems.h"

class Brush;

/// Where precious things are put together, and what they are made of.
namespace carving {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Turn;
using sculpture::Vector;

inline constexpr uint32_t kBrightGold = 0xf0a83a;
inline constexpr std::array kTints{Vector{0.12f, 0.74f, 1}, Vector{1, 0.12f, 0.2f}, Vector{0.62f, 0.22f, 1},
                                   Vector{0.2f, 0.95f, 0.4f}};

/// Somebody looks down on it a little.
inline const Place kGround = Place().at({}, {.nod = 20});

/// On a ring that lies around the upright axis: so many degrees from its front, and so far out.
Vector onRound(float way, float out, float high = 0);
/// The same on one that stands upright before us, from its top.
Vector onFace(float way, float out);

/// Silk that shines along its folds.
Stuff silk(uint32_t color);
/// Smooth and round, it shines softly.
Stuff pearl(uint32_t color = 0xfff0dc);
/// Like glass, with sharp gleams.
Stuff enamel(uint32_t color);

Stuff marble(uint32_t color = 0xe6dccf);
/// Its veins run aslant.
void vein(const Vector& at, Stuff& own);

/// A king's, closed by arches, 64 centimetres wide.
void putCrown(Sculpture& things, const Place& place);
/// Struck with a star and a raised edge; it lies at its place.
void coin(Sculpture& things, const Place& place, float radius);

/// Coins and stones of all colours, which lie about in a heap: as broad and as high as told.
struct Heap {
    Vector middle;
    Vector size;
    int count;
    float stone;
    /// So many of the first ones are coins.
    int coins = 0;
};

/// Diamonds in rows, the broadest one below and in front.
struct Pile {
    /// The middle of its lowest row.
    Vector foot;
    int count;
    float stone;
    /// From one row to the next one behind it, of a stone's size.
    float deep = 2;
};

/// How many lie in the lowest row, and how far apart, of a stone's size.
int getBroadest(int count);
inline constexpr float kApart = 1.45f;
void pileUp(Sculpture& things, const Place& ground, const Pile& pile);

/// They lie evenly in a spiral, those in its middle on top.
void heapUp(Sculpture& things, const Place& ground, const Heap& heap);

/// Paints what was formed on the ground, with the middle of its foot there; so many units make a centimetre. Its
/// shadow is so broad.
void show(Brush& brush, const Sculpture& things, Point foot, float scale, float half);

/// Paints what stands on nothing.
void present(Brush& brush, const Sculpture& things, Point at, float scale);

}  // namespace carving
