/*
 * Carries out the player's orders for his equipment through requestChange, each with a handler
 * that updates the pieces and then posts the event. Nothing changes locally when an order is sent.
 * Putting on and taking off use the same request, and its last argument says which is meant.
 */
#include "model/heroes/WeaponOrders.h"

#include "base/BMLog.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/heroes/EquipmentRules.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// The piece worn in that place is released first; searching after the assignment could find the
// new piece itself. When the kind is unknown, nothing is released.
void putOn(Weapon& weapon, int64_t heroId) {
    const BaseWeapon* kind = weapon.getBaseWeapon();
    Weapon* former = kind != nullptr ? findWorn(heroId, kind->getType()) : nullptr;
    if (former != nullptr) former->setHeroId(0);
    weapon.setHeroId(heroId);
}

// The removal doesn't depend on the coins: without them the stock is left alone and an error is
// logged. The id is read after the removal, which works because the handler holds a Ref.
void sell(const Weapon& weapon, const sellEquipment& result) {
    DataModel::sharedInstance()->remove(&weapon);
    if (!result.has_addcoin()) return LOG_ERROR("The coins for equipment %lld are missing", weapon.getId());
    changeResoure(RsType::Coin, result.addcoin());
}

}  // namespace

void wearWeapon(const Ref<Weapon>& weapon, int64_t heroId, const Callback<int>& answered) {
    requestChange("wearEquipment", {getMyRoleId(), heroId, weapon->getId(), false}, answered, [=] {
        putOn(*weapon, heroId);
        post("event_refresh_equipment");
    });
}

void takeOffWeapon(const Ref<Weapon>& weapon, const Callback<int>& answered) {
    // The wearer is read before sending, as the handler resets him to 0.
    requestChange("wearEquipment", {getMyRoleId(), weapon->getHeroId(), weapon->getId(), true}, answered, [=] {
        weapon->setHeroId(0);
        post("event_refresh_equipment");
    });
}

void sellWeapon(const Ref<Weapon>& weapon, const Callback<int>& answered) {
    requestChange("sellEquipment", {getMyRoleId(), weapon->getId()}, answered, [=](const sellEquipment& reply) {
        sell(*weapon, reply);
        post("event_refresh_equipment");
    });
}
