#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using EquipInfo = getEquipmentsInfo::EquipInfo;

/// Each piece has a slot of its own, from 1 on; 0 for what isn't known.
int getSlot(const EquipInfo& piece) {
    const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece.baseequipmentid());
    return kind != nullptr ? kind->getType() : 0;
}

/// The operands: the lord, the hero, the piece, and whether he takes it off.
int wear(const Ask& ask, wearEquipment& /*reply*/) {
    auto* pieces = ask.lord().getEquipment();
    auto* piece = findIn(pieces, [&ask](const EquipInfo& one) { return one.id() == ask.number(2); });
    const auto* hero = findIn(ask.lord().state.mutable_getheroesinfo()->mutable_heroinfo(),
                              [&ask](const auto& one) { return one.id() == ask.number(1); });
    if (piece == nullptr || hero == nullptr) return kUnknown;
    if (piece->heroid() != (ask.flag(3) ? hero->id() : 0)) return kRefused;
    const int slot = getSlot(*piece);
    if (ask.flag(3)) {
        piece->set_heroid(0);
        return kDone;
    }
    if (slot == 0 || hero->level() < getSlotLevel(slot)) return kTooLow;
    for (EquipInfo& one : *pieces) {
        if (one.heroid() == hero->id() && getSlot(one) == slot) one.set_heroid(0);
    }
    piece->set_heroid(hero->id());
    return kDone;
}

/// The operands: the lord and the piece.
int sell(const Ask& ask, sellEquipment& reply) {
    const auto isSold = [&ask](const EquipInfo& one) { return one.id() == ask.number(1) && one.heroid() == 0; };
    const auto* piece = findIn(ask.lord().getEquipment(), isSold);
    if (piece == nullptr) return kUnknown;
    reply.set_addcoin(getSellPrice(piece->reinforcelevel()));
    ask.lord().earn({.coin = reply.addcoin()});
    eraseFrom(ask.lord().getEquipment(), isSold);
    return kDone;
}

}  // namespace

void addEquipment(World& world) {
    world.on(wear);
    world.on(sell);
}
