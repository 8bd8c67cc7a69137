#pragma once

#include "sandbox/painter/sculpture/Locks.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

/// What people wear on their heads: all of it leaves the eyes free.
namespace sculpture::hats {

inline constexpr Ink kHorn{0xfff2d4, 0xcdb48a, 0x5a3f26};

struct Wearer {
    Sculpture& sculpture;
    const Bones& bones;
    const Looks& looks;

    Body& add(const Stuff& stuff) const { return sculpture.add(bones.head, stuff); }
    /// Told in the chest's numbers: what hangs down does so however the head is turned.
    Vector fall(const Vector& at) const { return bones.head.in(bones.chest.out(at)); }
    const Ink& plume() const { return looks.plume != nullptr ? *looks.plume : *looks.cloth; }
};

/// A rim around the head stands upright, or rises by so many degrees towards the front.
struct Rim {
    float height;
    float rise = 0;
    /// Half of what it measures from side to side; from front to back it is longer.
    float wide = 9.3f;

    /// How far above it a place is.
    float above(const Vector& at) const;
    /// On it, so many degrees from the front to our right.
    Vector at(float aside, float out = 0) const;
    /// A flat band along it, between two angles; its outer side looks so much upwards.
    std::vector<Section> band(float from, float to, const Section& section, float upwards = 0) const;
};

/// A hoop with rivets.
void hoop(const Wearer& wearer, const Stuff& stuff, const Rim& rim, float high);
/// Takes away what is below the rim.
void cutBelow(const Chisel& chisel, const Rim& rim);
/// A stone in its setting.
void gem(const Wearer& wearer, const Vector& at, float radius, const Ink& stone, const Ink& setting);

void helmet(const Wearer& wearer);
void hornedHelmet(const Wearer& wearer);
void wingedHelmet(const Wearer& wearer);
void kettleHat(const Wearer& wearer);

void pointedHat(const Wearer& wearer);
void featherCap(const Wearer& wearer);
void hood(const Wearer& wearer);
void turban(const Wearer& wearer);
void kerchief(const Wearer& wearer);
void nightcap(const Wearer& wearer);

void crown(const Wearer& wearer);
void circlet(const Wearer& wearer);
void antlers(const Wearer& wearer);
void pelt(const Wearer& wearer);

}  // namespace sculpture::hats
