#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/heroes/Weapon.h"

/// Changes the player's equipment, and posts "event_refresh_equipment" whenever it has. The player is told of a
/// refusal; the functions hear whether it was done, and false also when no answer came.
class WeaponMgr : public Object, public SessionSingleton<WeaponMgr> {
public:
    /// A hero puts a piece on, in the place of what he wears there.
    void reqWearEquipment(const Ref<Weapon>& weapon, int64_t heroId, const Callback<bool>& answered);
    void reqTakeOffEquipment(const Ref<Weapon>& weapon, const Callback<bool>& answered);
    void reqSellEquipment(const Ref<Weapon>& weapon, const Callback<bool>& answered);

private:
    void sendWearing(const Ref<Weapon>& weapon, int64_t heroId, bool isTakenOff, const Callback<bool>& answered);
};
