#pragma once

#include "model/Field.h"

class BaseWeapon;
class BaseWeaponQualityImprove;

/// A piece of equipment that somebody owns.
class Weapon final : public Object {
public:
    static Ref<Weapon> create() { return Ref<Weapon>::adopt(new Weapon); }

    FIELD(int64_t, Id)
    /// The kind: its configuration is found by it.
    FIELD(int, BaseId)
    /// Reinforcement.
    FIELD(int, Level)
    /// Who wears it; 0 for nobody.
    FIELD(int64_t, HeroId)
    /// The player hasn't seen it among his pieces yet.
    FIELD(bool, IsNew)

    // The kind's rows; null when the configuration lacks them.
    BaseWeapon* getBaseWeapon() const;
    /// What the next quality takes.
    BaseWeaponQualityImprove* getBaseWeaponQualityImprove() const;
};
