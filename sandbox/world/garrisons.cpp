#include "model/ModelTypes.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

bool isResting(const TroopInfo& troop) {
    return troop.type() == static_cast<int>(TroopType::Formed) &&
           troop.status() <= static_cast<int>(TroopStatus::StandingInside);
}

/// The operands: the lord, and the place. He knows himself which of his own troops are there.
int list(const Ask& ask, getPlayerGarrisonTroopInfo& reply) {
    for (const auto& lord : ask.world.getLords()) {
        if (lord.get() == &ask.lord()) continue;
        for (const TroopInfo& troop : lord->getLogin().troopinfo()) {
            if (!isResting(troop) || troop.nodeid() != ask.number(1)) continue;
            auto& info = *reply.add_troopinfo();
            info.set_troopid(troop.id());
            info.set_troopname(troop.name());
            info.set_trooprolename(lord->getRole().name());
            info.set_troopsize(countMen(troop));
            info.set_troopfeedtype(troop.supplycityid() == ask.lord().getCity().id());
        }
    }
    return kDone;
}

/// The operands: the lord, the troop, and what becomes of it: 3 sends it home. Lords call their own troops back, and
/// send others away from where they rule.
int manage(const Ask& ask, playerGarrisonTroopManage& reply) {
    constexpr int kSendHome = 3;
    const int64_t id = ask.number(1);
    const auto isHere = [id](const TroopInfo& one) { return one.id() == id; };
    Lord* owner =
        ask.world.findLord([&](const Lord& lord) { return findIn(&lord.getLogin().troopinfo(), isHere) != nullptr; });
    if (owner == nullptr || ask.number(2) != kSendHome) return kBusyTroop;
    TroopInfo& troop = *owner->findTroop(id);
    const bool isAtHome = troop.nodeid() == owner->getCity().nodeid();
    if (!isResting(troop) || isAtHome) return kBusyTroop;
    const bool rules =
        troop.nodeid() == ask.lord().getCity().nodeid() || findOccupier(ask.world, troop.nodeid()) == &ask.lord();
    if (owner != &ask.lord() && !rules) return kRefused;
    reply.set_troopid(id);
    sendHome(ask.world, *owner, troop, ask.world.now());
    return kDone;
}

}  // namespace

void addGarrisons(World& world) {
    world.on(list);
    world.on(manage);
}
