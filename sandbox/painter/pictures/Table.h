#pragma once

#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Ink.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"

/// What pictures there are: a table for each subject, in the file of its name. Where a row stands doesn't matter: see
/// `rowOf`.
namespace table {

using namespace ink;
using namespace kind;

using Rows = std::vector<PictureRow>;

/// Windows, panels, rows and what divides them.
Rows panels();
/// What stands below the rows of lists.
Rows places();
/// Buttons, tabs, boxes to tick, fields and bars.
Rows buttons();
/// Small signs that many screens show, and light.
Rows icons();
/// The city, its bars and their entries.
Rows city();
/// Buildings, in the city and in their own screens.
Rows buildings();
/// Heroes, their equipment and skills.
Rows heroes();
/// Soldiers and troops.
Rows troops();
/// Battles: reports, the replay, what burns.
Rows battle();
/// How a battle ends that is won.
Rows victory();
/// The maps, and what stands on them.
Rows map();
/// From the first picture to the city.
Rows login();
/// The market.
Rows market();
/// Mail, chat, friends and ranking lists.
Rows social();
/// The alliance.
Rows alliance();
/// Recharge, VIP, the backpack and all props.
Rows shop();
/// Welfare, the treasure draw and wishes.
Rows welfare();
/// The activity centre.
Rows activities();
/// Copies: chapters to conquer alone.
Rows copies();
/// Prologue, guide, missions and help book.
Rows guide();
/// War training.
Rows training();

// Hours of the day: the sky from the horizon up, and the land.
inline constexpr Ink kNoon{0xdcf1ff, 0x3f8aee, 0x5c9a36};
inline constexpr Ink kMorning{0xf0f0fa, 0x4c8eee, 0x5f9c3c};
inline constexpr Ink kHarvest{0xe4f4fc, 0x3c8cee, 0x78a632};
inline constexpr Ink kEvening{0xffa868, 0x41408a, 0x4f6240};

inline constexpr Ink kSnow{0xffffff, 0xd5dde6, 0x7c8794};

/// A thing that is painted in one of several colours.
template <void (*Build)(Brush&, const Ink&), const Ink& Colour>
void built(Brush& brush) {
    Build(brush, Colour);
}

/// A card, whose edges and corners don't look out of its frame.
template <void (*Paint)(Brush&, const Subject&)>
void behindFrame(Brush& brush, const Subject& subject) {
    constexpr float kEdge = 3;
    const Rect all = brush.all();
    brush.box({kEdge, kEdge, all.width - 2 * kEdge, all.height - 2 * kEdge}, 8).inside([&] { Paint(brush, subject); });
}

/// A part of a landscape that is put together from several pictures.
template <void (*Paint)(Brush&), int Whole, int From, int Scale = 1>
void part(Brush& brush) {
    brush.spread(Whole, From, Scale, [&] { Paint(brush); });
}

}  // namespace table
