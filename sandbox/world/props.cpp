/*
 * Uses up props and applies what they bring. The handler use finds the prop's row and its entry in
 * kEffects, checks the stock or the price, runs the entry's function and takes the prop or the
 * diamonds only if that returns kDone. Each effect must therefore refuse before it changes
 * anything, or the lord would keep both the gain and the prop. The function give is the way for
 * other code to hand props to a lord and tell his client.
 */
#include <algorithm>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseVip.h"
#include "model/shop/BoughtAtOnce.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kTriedVip = 3;

/// Props for battle wait for the next troop that sets out.
bool isForBattle(int prop) {
    // The same range stands in kEffects for waitForTroop, and the two must be changed together.
    // This one decides which props diamonds may buy at the moment of use.
    return 15017 <= prop && prop <= 15022;
}

/// What uses them up, and how many.
struct Use {
    const BaseProperty& prop;
    int count;

    // Multiplies before it cuts off the fraction, so that fractions add up over the count: an
    // effect of 0.5 used three times gives 1, not 0.
    int64_t amount() const { return static_cast<int64_t>(double{prop.getEffect()} * count); }
};

int hire(const Ask& ask, const Use& use, useProp& reply) {
    const int kind = static_cast<int>(use.prop.getEffect());
    if (!hasRoomFor(ask.lord(), kind, use.count)) return kNoRoom;
    const int64_t newId = ask.world.makeId();
    const TeamInfo& team = addSoldiers(ask.lord().getGarrison(), kind, use.count, newId);
    // A different id means that the soldiers have joined a team that was there already. The reply
    // names a team only when a new one was made.
    if (team.id() != newId) return kDone;
    auto& joined = *reply.add_teaminfo();
    joined.set_teamid(newId);
    joined.set_type(kind);
    joined.set_count(use.count);
    return kDone;
}

int callHero(const Ask& ask, const Use& use, useProp& reply) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(use.prop.getHeroid());
    // The count must match the number needed for one hero exactly: if that is 10, both 9 and 20
    // are refused. One request thus calls one hero.
    if (variant == nullptr || use.count != use.prop.getCombine()) return kRefused;
    const int64_t hero = addHero(ask.world, ask.lord(), *variant, use.prop.getEffect());
    if (hero == 0) return kTooManyHeroes;
    reply.set_roleheroid(hero);
    return kDone;
}

int unpack(const Ask& ask, const Use& use, useProp&) {
    const BaseProperty& pack = use.prop;
    for (const auto& [id, count] : {std::pair(pack.getItem1(), pack.getItem1Num()),
                                    {pack.getItem2(), pack.getItem2Num()},
                                    {pack.getItem3(), pack.getItem3Num()}}) {
        // An id of 0 marks an unused slot of the pack. Counts grow with the packs opened: 5 in a
        // slot and 3 packs give 15.
        if (id != 0) ask.lord().addProps(id, count * use.count);
    }
    return kDone;
}

int protect(const Ask& ask, const Use& use, useProp& reply) {
    loginToCp::CityInfo& city = ask.lord().getCity();
    // Runs on from the end of a protection that still lasts, or from now if it has lapsed. The
    // effect is in seconds and the time in milliseconds: with 600 seconds left, an effect of 3600
    // leaves 4200.
    city.set_newprotecttime(std::max(city.newprotecttime(), ask.world.now()) + 1000 * use.amount());
    reply.set_newprotecttime(city.newprotecttime());
    return kDone;
}

int raiseVip(const Ask& ask, const Use& use, useProp&) {
    loginToCp::RoleInfo& role = ask.lord().getRole();
    const int level = static_cast<int>(use.prop.getEffect());
    const BaseVip* vip = rowsOf<BaseVip>().find(level);
    if (vip == nullptr) return kRefused;
    if (role.rechargedmoney() >= vip->getDiamond()) return kDone;
    // The higher level stays, as a trial may have put him above this one. The recharges are lifted
    // to the level's threshold too, so that countRecharge in the shop goes on from there.
    role.set_viplevel(std::max(role.viplevel(), level));
    role.set_rechargedmoney(vip->getDiamond());
    return kDone;
}

/// A level that his recharges don't earn is a trial.
int tryVip(const Ask& ask, const Use&, useProp&) {
    loginToCp::RoleInfo& role = ask.lord().getRole();
    // A lord at this level or above keeps what he has. Unlike raiseVip, this leaves his recharges
    // alone.
    role.set_viplevel(std::max(role.viplevel(), kTriedVip));
    return kDone;
}

// The member pointer picks the field of Price to fill, so one function serves grain, iron,
// diamonds and coin.
template <int64_t Price::*Treasure>
int gain(const Ask& ask, const Use& use, useProp&) {
    Price gained;
    gained.*Treasure = use.amount();
    ask.lord().earn(gained);
    return kDone;
}

int waitForTroop(const Ask& ask, const Use& use, useProp&) {
    // The ids are strung together, each closed by a colon: 15017 and then 15018 leave 15017:15018:
    // behind.
    ask.lord().getLogin().mutable_battlebuffinfo()->append(std::to_string(use.prop.getId()) + ":");
    return kDone;
}

/// By the kind of the prop, or by its id.
struct Effect {
    int first;
    int last;
    int (*work)(const Ask& ask, const Use& use, useProp& reply);
};
constexpr Effect kEffects[] = {
    {2, 2, hire},
    {3, 3, callHero},
    {4, 4, unpack},
    {15000, 15001, gain<&Price::grain>},
    {15002, 15003, gain<&Price::iron>},
    {15017, 15022, waitForTroop},
    {15029, 15031, protect},
    {15047, 15048, gain<&Price::diamonds>},
    {15049, 15050, gain<&Price::coin>},
    {15051, 15059, raiseVip},
    {15061, 15061, tryVip},
};

const Effect* findEffect(const BaseProperty& prop) {
    // Types and ids are tried against the same ranges, and the first entry that fits wins. This
    // works as long as types stay clear of the id ranges and ids clear of 2 to 4. A prop of type 2
    // is hired whatever its id.
    const auto* found = std::ranges::find_if(kEffects, [&prop](const Effect& one) {
        return (one.first <= prop.getType() && prop.getType() <= one.last) ||
               (one.first <= prop.getId() && prop.getId() <= one.last);
    });
    return found != std::end(kEffects) ? found : nullptr;
}

/// The operands: the lord, the prop, how many, his city, and whether diamonds pay.
int use(const Ask& ask, useProp& reply) {
    Lord& lord = ask.lord();
    const BaseProperty* prop = rowsOf<BaseProperty>().find(static_cast<int>(ask.number(1)));
    const Effect* effect = prop != nullptr ? findEffect(*prop) : nullptr;
    const int64_t count = ask.number(2);
    if (effect == nullptr || count < 1) return kRefused;
    const bool isBought = ask.flag(4);
    if (isBought) {
        // Paying at once is for a single prop, and only for battle props and those on the list of
        // isBoughtAtOnce.
        if (count != 1 || (!isForBattle(prop->getId()) && !isBoughtAtOnce(prop->getId()))) return kRefused;
        if (lord.getRole().money() < prop->getMoney()) return kTooPoor;
    } else if (count > lord.countProps(prop->getId())) {
        return kNoneLeft;
    }
    const Use used{*prop, static_cast<int>(count)};
    const int status = effect->work(ask, used, reply);
    // Nothing has been paid yet, so a refused use costs the lord neither prop nor diamonds.
    if (status != kDone) return status;
    if (isBought) {
        lord.pay({.diamonds = prop->getMoney()});
    } else {
        lord.addProps(prop->getId(), -used.count);
    }
    return kDone;
}

}  // namespace

void give(World& world, Lord& lord, int propId, int count) {
    lord.addProps(propId, count);
    sendProps gift;
    auto& props = *gift.add_props();
    props.set_propid(propId);
    props.set_quantity(count);
    world.tell(lord, gift);
}

void addProps(World& world) {
    world.on(use);
}
