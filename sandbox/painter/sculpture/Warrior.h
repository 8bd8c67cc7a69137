#pragma once

#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Horse.h"
#include "sandbox/painter/sculpture/Parts.h"

/// Soldiers in the field and people of the town: on their feet or on a horse, seen from the side. They look to the
/// right.
namespace sculpture {

enum class Calling : uint8_t {
    Axeman,
    Spearman,
    Archer,
    ShieldArcher,
    Mage,
    RuneMage,
    Lancer,
    ShieldRider,
    Scout,
    Townsman,
    /// Rides, with his own tool.
    Hero
};

/// Some of the ways to do the same.
namespace way {

inline constexpr int kOnHisSeat = 2;
inline constexpr int kScratchesHead = 4;
inline constexpr int kOnHisSword = 5;
/// Who cheers needs more room above him.
inline constexpr int kWeaponHigh = 6;

}  // namespace way

struct Warrior {
    Looks looks;
    Calling calling;
    people::Pose pose;
    /// Neighbours do the same each in his own way.
    int way = 0;
    /// By how many degrees he is turned to the right.
    float aside = 48;
    /// What his horse does unless he strikes.
    Horse::Gait gait = Horse::Gait::Stands;
    /// He moves as his calling does, with a tool of his own.
    bool hasOwnTool = false;
    /// He runs, and is between two leaps.
    bool isInStep = false;

    /// Whoever is beaten has lost his horse.
    bool rides() const {
        using enum people::Pose;
        const bool isRider = calling == Calling::Lancer || calling == Calling::ShieldRider || calling == Calling::Hero;
        return isRider && pose != Sits && pose != Rests && pose != Reels && pose != Tumbles && pose != Lies;
    }
};

/// What he holds as he does that.
Looks::Tool toolOf(const Warrior& warrior);
/// Gives back how he stands.
Bones warrior(Sculpture& sculpture, const Warrior& warrior);
/// The horse that he rides, without him.
void steedOf(Sculpture& sculpture, const Place& ground, const Warrior& warrior);

}  // namespace sculpture
