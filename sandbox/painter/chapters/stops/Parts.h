#pragma once

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/DioramaParts.h"

/// What several of the places along a chapter's way are built of.
namespace stops {

using diorama::Diorama;
using diorama::Matter;
using diorama::Place;

inline constexpr Matter kBone{{0xfffaea, 0xdcd0b4, 0x6a5c48}};
inline constexpr Matter kSoot{{0x9c8880, 0x5c4c4a, 0x1c1418}, Matter::Kind::Stones};
inline constexpr Matter kCharcoal{{0x86746c, 0x443838, 0x141010}, Matter::Kind::Planks};
inline constexpr Matter kPlanks{{0xd8ac78, 0x94683e, 0x3a2414}, Matter::Kind::Planks};
inline constexpr Matter kIronwork{{0xc8d0dc, 0x5c6674, 0x161c26}, Matter::Kind::Metal};
inline constexpr Matter kEmbers{{0xffc860, 0xf47a1c, 0x8a2408}, Matter::Kind::Plain, 0.7f};

/// Fronts look into the light, as those of houses do: so many degrees.
inline constexpr float kAskew = 32;
/// The middle of what is as deep as it is broad.
inline constexpr Point kPlotFoot{50, 77};

/// Where a place of a diorama is seen.
Point seenAt(Place at);

/// One that is built of bodies alone.
template <void (*Build)(Diorama&)>
void raised(Brush& brush) {
    Diorama art;
    Build(art);
    art.turn(kAskew);
    art.paint(brush, diorama::kFoot);
}

/// The same where snow lies.
template <void (*Build)(Diorama&)>
void snowy(Brush& brush) {
    Diorama art(diorama::kSnow);
    Build(art);
    art.turn(kAskew);
    art.paint(brush, diorama::kFoot);
}

/// One that stands as the houses of the town do.
template <void (*Build)(const architecture::Plot&)>
void built(Brush& brush) {
    Diorama art;
    Build(architecture::Plot(art));
    art.paint(brush, kPlotFoot);
}

/// Flames with their light around them.
void burn(Brush& brush, Place at, float size);

/// It looks to us.
void wheel(Diorama& art, Place hub, float radius);
void barrel(Diorama& art, Place foot, float size);
/// With a horse's shafts before it, and one wheel lost.
void brokenCart(Diorama& art);
/// Where a way begins: it tells where it leads.
void signpost(Diorama& art);
/// Of an animal, in a row from left to right.
void ribs(Diorama& art, int count, float size);
/// A bowl on three legs, for a fire.
void brazier(Diorama& art, Place foot);
/// A gate between two towers, and a part of the wall that it stands in.
void gatehouse(const architecture::Plot& plot, const Matter& walls, const Matter& roof);
/// Somebody, as small as he is beside a house.
void person(Diorama& art, Place foot, const Ink& coat);

}  // namespace stops
