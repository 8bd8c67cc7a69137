/*
 * Sends the requests to wear, take off and sell equipment, and changes the local pieces once the
 * reply reports success. Wearing and taking off share sendWearing and one kind of request, told
 * apart by a flag. After a success the pieces change first, then the event is posted, then the
 * caller is answered; without a reply he hears false.
 */
#include "model/heroes/WeaponMgr.h"

#include "base/BMLog.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/heroes/EquipmentRules.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// The player is told why not.
bool isDone(int status) {
    if (status != iSUCCESS) alertRespInfo(status);
    return status == iSUCCESS;
}

// Frees the former piece of the same type before the new one is assigned, so the search can't be
// confused by two pieces in one place. If the hero already wears this very piece, it is released
// and put on again, which leaves it as it was. A piece of unknown kind replaces nothing.
void putOn(Weapon& weapon, int64_t heroId) {
    const BaseWeapon* kind = weapon.getBaseWeapon();
    Weapon* former = kind != nullptr ? findWorn(heroId, kind->getType()) : nullptr;
    if (former != nullptr) former->setHeroId(0);
    weapon.setHeroId(heroId);
}

// The piece goes even when the reply names no coins; then the stock stays unchanged and the gap is
// logged. The caller's Ref keeps the weapon alive, so its id can still be read after the removal.
void sell(const Weapon& weapon, const sellEquipment& result) {
    DataModel::sharedInstance()->remove(&weapon);
    if (!result.has_addcoin()) return LOG_ERROR("The coins for equipment %lld are missing", weapon.getId());
    changeResoure(RsType::Coin, result.addcoin());
}

}  // namespace

void WeaponMgr::reqWearEquipment(const Ref<Weapon>& weapon, int64_t heroId, const Callback<bool>& answered) {
    sendWearing(weapon, heroId, false, answered);
}

void WeaponMgr::reqTakeOffEquipment(const Ref<Weapon>& weapon, const Callback<bool>& answered) {
    // The request also names the wearer, so he is read from the piece while it still knows him.
    sendWearing(weapon, weapon->getHeroId(), true, answered);
}

void WeaponMgr::sendWearing(const Ref<Weapon>& weapon, int64_t heroId, bool isTakenOff,
                            const Callback<bool>& answered) {
    const auto respond = [weapon, heroId, isTakenOff, answered](const args& reply) {
        const bool isChanged = isDone(reply.wearequipment().operatestatus());
        if (isChanged) {
            // heroId is the one captured when the request was sent, not a later value of the
            // piece.
            isTakenOff ? weapon->setHeroId(0) : putOn(*weapon, heroId);
            post("event_refresh_equipment");
        }
        answered(isChanged);
    };
    // The unanswered handler makes sure that a caller waiting for the outcome isn't left hanging
    // when no reply comes.
    request(this, "wearEquipment", {getMyRoleId(), heroId, weapon->getId(), isTakenOff}, respond,
            {.unanswered = [answered] { answered(false); }});
}

void WeaponMgr::reqSellEquipment(const Ref<Weapon>& weapon, const Callback<bool>& answered) {
    const auto respond = [weapon, answered](const args& reply) {
        const bool isSold = isDone(reply.sellequipment().operatestatus());
        if (isSold) {
            sell(*weapon, reply.sellequipment());
            post("event_refresh_equipment");
        }
        answered(isSold);
    };
    request(this, "sellEquipment", {getMyRoleId(), weapon->getId()}, respond,
            {.unanswered = [answered] { answered(false); }});
}
