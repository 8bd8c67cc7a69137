/*
 * Uses props by a table that tells, for a kind of prop or a range of ids, what it does, what can
 * stand in its way and whether it fills the storage. useProps asks the server; on success
 * applyProps runs the effect first, then pays for the props and posts the news. findObstacle,
 * getStoredGain, fitsIntoStorage, isTreasure and isUsableNow read the same table, so a new row
 * reaches them as well. useProps doesn't call findObstacle: whoever wants that test makes it
 * beforehand.
 */
#include "model/PropUse.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/Soldier.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/shop/PropPrice.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/TeamMoves.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// One that is bought is used at once.
int countUsed(const PropUse& use) {
    // Without this floor a bought prop, whose count is 0, would bring 0 times its effect.
    return std::max(use.count, 1);
}

/// What they bring together, in whatever the prop's effect is told in.
int64_t getPropAmount(const PropUse& use) {
    // Multiplied first and cut to a whole number afterwards: an effect of 2.5 used 3 times brings
    // 7, not 6.
    return static_cast<int64_t>(double{use.prop->getEffect()} * countUsed(use));
}

// For props whose effect is no amount but a code: the soldier kind in hireSoldiers, the level in
// raiseVip.
int getEffectCode(const PropUse& use) {
    return toInt(use.prop->getEffect());
}

// Grain, iron, diamonds and coins.

template <RsType Type>
std::optional<PropGain> gainResource(const PropUse& use, const useProp& /*reply*/) {
    // The same list is granted and handed back for the screen, so both speak of one amount.
    const Rewards rewards{{Type, getPropAmount(use)}};
    grant(rewards, Gain::Quiet);
    return PropGain{.rewards = rewards};
}

// Packs of other props.

std::optional<PropGain> unpackItems(const PropUse& use, const useProp& /*reply*/) {
    const BaseProperty& pack = *use.prop;
    const std::pair<int, int> items[] = {{pack.getItem1(), pack.getItem1Num()},
                                         {pack.getItem2(), pack.getItem2Num()},
                                         {pack.getItem3(), pack.getItem3Num()}};
    Rewards rewards;
    for (const auto& [id, count] : items) {
        // Widened before the multiplication, which could overflow an int. Three packs with 5 of an
        // item each give 15.
        const Reward item{id, int64_t{count} * countUsed(use)};
        // Slots of the pack that hold nothing are left out here, so they don't show up in the gain
        // either.
        if (isThere(item)) rewards.push_back(item);
    }
    grant(rewards, Gain::Quiet);
    return PropGain{.rewards = rewards, .pack = pack.getId()};
}

// Mercenaries, who need a place to live.

Text findRoomForSoldiers(const PropUse& use) {
    const Soldier* soldier = rowsOf<Soldier>().find(getEffectCode(use));
    // 10 props of a kind with a population of 2 need 20 places: with 19 left they are refused,
    // with 20 they fit. A kind without a row needs 0.
    const int64_t people = soldier != nullptr ? int64_t{soldier->getPopulation()} * countUsed(use) : 0;
    return people > CityHelper::getPopuAvailable() ? Text::NoRoomForSoldiers : Text::None;
}

std::optional<PropGain> hireSoldiers(const PropUse& use, const useProp& reply) {
    const int count = countUsed(use);
    Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    // A team in the reply is one that the city doesn't have yet: its kind, count and id are then
    // taken from there. Otherwise the soldiers join the team of their kind in the ungrouped troop,
    // and the prop's own effect and count are used.
    const bool isNew = !reply.teaminfo().empty();
    const int kind = isNew ? reply.teaminfo(0).type() : getEffectCode(use);
    if (home == nullptr || rowsOf<Soldier>().find(kind) == nullptr) {
        LOG_ERROR("%d soldiers of the kind %d have no place in the city", count, kind);
    } else if (isNew || TroopHelper::getTeamBySoldierType(*home, kind) != nullptr) {
        addSoldiers(*home, kind, isNew ? reply.teaminfo(0).count() : count, isNew ? reply.teaminfo(0).teamid() : 0);
        // Comes after addSoldiers, so that the troop handed over already has the new soldiers in
        // it.
        ResourceMgr::sharedInstance()->updateTroopConsume(*home);
        post("event_refresh_troops");
    }
    return PropGain{.soldierType = kind, .soldiers = count};
}

// A hero whose soul has been gathered.

std::optional<PropGain> callHero(const PropUse& use, const useProp& reply) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(use.prop->getHeroid());
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    // Both are needed: the server's number to tell this hero from others, and the table's row for
    // his name. Without them nothing is returned, so applyProps doesn't pay and the props stay.
    if (!reply.has_roleheroid() || kind == nullptr) {
        LOG_ERROR("The hero %d has not come", use.prop->getHeroid());
        return std::nullopt;
    }
    grant({{HeroReward{use.prop->getHeroid(), use.prop->getEffect(), reply.roleheroid()}}});
    return PropGain{.text = formatStr(TranslateUI(Text::HeroHasJoined), kind->getName())};
}

// Peace for the city.

Text findWarOverCity(const PropUse& /*use*/) {
    const City* main = getMyCity();
    if (main == nullptr) return Text::FreeCityFirst;
    // Asked before the occupation: a city that is both burning and occupied is told of the fire
    // first.
    if ((main->getStatus() & kCityBurning) != 0) return Text::PutOutFireFirst;
    if (main->getOccupyRoleId() != 0) return Text::FreeCityFirst;
    // Only formed troops that march or fight are busy. Injured and ungrouped ones don't count,
    // whatever their status.
    const auto isBusy = [](const Ref<Troop>& troop) {
        return troop->getType() == TroopType::Formed && troop->getStatus() != TroopStatus::Standing &&
               troop->getStatus() != TroopStatus::StandingInside;
    };
    // Looks at the troops of every city in the model, not just the main one: a single march from
    // elsewhere is enough.
    const bool isAtWar = std::ranges::any_of(DataModel::sharedInstance()->getCityArray(), [&](const Ref<City>& city) {
        return std::ranges::any_of(city->getTroopArray(), isBusy);
    });
    return isAtWar ? Text::AllTroopsMustBeHome : Text::None;
}

std::optional<PropGain> protectCity(const PropUse& use, const useProp& /*reply*/) {
    City& city = *getMyCity();
    const int64_t seconds = getPropAmount(use);
    // Adds to protection that still runs, and starts from now when it is over. With 2 hours left,
    // 28800 seconds more make it end in 10 hours. The effect is in seconds, the end in
    // milliseconds, hence the 1000.
    city.setNewbieProtectTime(std::max(city.getNewbieProtectEndTime(), getMillisServer()) + 1000 * seconds);
    return PropGain{.text = formatStr(TranslateUI(Text::CityProtectedFor), seconds / 3600)};
}

// VIP levels.

std::optional<PropGain> raiseVip(const PropUse& use, const useProp& /*reply*/) {
    Role& role = *getMyRole();
    const int level = getEffectCode(use);
    // A prop for a level that the player has reached or passed changes nothing, so it can't lower
    // him.
    if (role.getVipLevel() < level) {
        role.setVipLevel(level);
        const BaseVip* vip = rowsOf<BaseVip>().find(level);
        // Replaces the recharged diamonds by the figure in the level's row, so that the two agree.
        // Without a row only the level changes.
        if (vip != nullptr) role.setRechargedDiamond(vip->getDiamond());
        post("event_refresh_role_info");
    }
    return PropGain{.text = TranslateUI(Text::InEffect)};
}

std::optional<PropGain> tryVip(const PropUse& /*use*/, const useProp& /*reply*/) {
    constexpr int kTriedLevel = 3;
    Role& role = *getMyRole();
    if (role.getVipLevel() < kTriedLevel) {
        // Kept apart from the VIP level itself, which stays as it is.
        role.setExpVipLevel(kTriedLevel);
        post("event_refresh_role_info");
    }
    return PropGain{};
}

// What helps a troop.

std::optional<PropGain> takeAlong(const PropUse& use, const useProp& /*reply*/) {
    BattleBuffMgr::sharedInstance()->addBattleBuff(use.prop->getId());
    // An empty gain is still a gain: applyProps goes on to pay. Only nullopt keeps the props.
    return PropGain{};
}

/// For all that the server alone brings about.
std::optional<PropGain> onlyTell(const PropUse& /*use*/, const useProp& /*reply*/) {
    return PropGain{.text = TranslateUI(Text::ItemUsed)};
}

// One row of the table. It sets either the kind or the range of ids; what it leaves out keeps the
// default given here.
struct PropEffect {
    /// All props of a kind, or those from one id to another.
    int kind = 0;
    // Both ends belong to the range, which is read only when the kind is 0.
    int first = 0;
    int last = 0;
    /// Nothing when the answer can't be used: then the props are still there.
    std::optional<PropGain> (*apply)(const PropUse& use, const useProp& reply) = onlyTell;
    /// The text that tells what is in the way; 0 when nothing is.
    Text (*findObstacle)(const PropUse& use) = nullptr;
    /// Fills the storage.
    std::optional<RsType> stored = {};
    bool isTreasure = false;
};
// The first row that matches wins, so the rows by kind come before those by id: a prop of the kind
// 4 is unpacked even if its id lies in a range below.
const PropEffect kEffects[] = {
    {.kind = 2, .apply = hireSoldiers, .findObstacle = findRoomForSoldiers},
    {.kind = kHeroProp, .apply = callHero},
    {.kind = 4, .apply = unpackItems, .isTreasure = true},
    {.first = 15000, .last = 15001, .apply = gainResource<RsType::Grain>, .stored = RsType::Grain},
    {.first = 15002, .last = 15003, .apply = gainResource<RsType::Iron>, .stored = RsType::Iron},
    {.first = 15017, .last = 15022, .apply = takeAlong},
    {.first = 15029, .last = 15031, .apply = protectCity, .findObstacle = findWarOverCity},
    {.first = 15047, .last = 15048, .apply = gainResource<RsType::Diamond>, .isTreasure = true},
    {.first = 15049, .last = 15050, .apply = gainResource<RsType::Coin>, .isTreasure = true},
    {.first = 15051, .last = 15059, .apply = raiseVip},
    {.first = 15061, .last = 15061, .apply = tryVip},
};

const PropEffect& findPropEffect(const BaseProperty& prop) {
    // Static, because a reference to it is returned.
    static const PropEffect otherwise;
    const auto* found = std::ranges::find_if(kEffects, [&prop](const PropEffect& one) {
        // The id 15003 lies in 15002 to 15003 and brings iron. 15004 lies in no range, so unless
        // its kind has a row it gets the default.
        return one.kind != 0 ? one.kind == prop.getType() : one.first <= prop.getId() && prop.getId() <= one.last;
    });
    return found != std::end(kEffects) ? *found : otherwise;
}

std::optional<PropGain> applyProps(const PropUse& use, const useProp& reply) {
    std::optional<PropGain> gained = findPropEffect(*use.prop).apply(use, reply);
    // Leaves before the payment, the mission and the notice.
    if (!gained) return gained;
    // A count of 0 says that the prop was bought, so it is paid for in diamonds and not out of the
    // bag.
    payProp(*use.prop, use.count == 0, use.count);
    MissionManager::sharedInstance()->testFinish("useProp");
    // Posted last, so that listeners find the effect and the payment done.
    post("event_refresh_property");
    return gained;
}

}  // namespace

int getMostUsed(const BaseProperty& prop, int owned) {
    const Soldier* soldier = prop.getType() == kSoldierProp ? rowsOf<Soldier>().find(toInt(prop.getEffect())) : nullptr;
    // Also keeps a population of 0 out of the division below.
    if (soldier == nullptr || soldier->getPopulation() <= 0) return owned;
    // With 50 places left and a population of 4, 50 / 4 lets 12 be used, or all when fewer are
    // owned. Less than no room gives 0.
    return toInt(std::clamp<int64_t>(CityHelper::getPopuAvailable() / soldier->getPopulation(), 0, owned));
}

std::string findObstacle(const PropUse& use) {
    // A purchase has the count 0 and so passes even when none is owned.
    if (use.count > Backpack::sharedInstance()->getPropertyCount(use.prop->getId()))
        return TranslateUI(Text::ItemMissing);
    const auto find = findPropEffect(*use.prop).findObstacle;
    const Text obstacle = find != nullptr ? find(use) : Text::None;
    return obstacle != Text::None ? TranslateUI(obstacle) : "";
}

std::vector<std::pair<RsType, int64_t>> getStoredGain(const PropUse& use) {
    const std::optional<RsType> stored = findPropEffect(*use.prop).stored;
    if (!stored) return {};
    return {{*stored, getPropAmount(use)}};
}

bool fitsIntoStorage(const PropUse& use) {
    const auto gains = getStoredGain(use);
    // none_of is true for an empty list: without the first test a prop that brings no grain or
    // iron would count as fitting.
    return !gains.empty() &&
           std::ranges::none_of(gains, [](const auto& gain) { return checkStorageOverbrim(gain.first, gain.second); });
}

bool isTreasure(const BaseProperty& prop) {
    return findPropEffect(prop).isTreasure;
}

bool isUsableNow(const BaseProperty& prop) {
    const int owned = Backpack::sharedInstance()->getPropertyCount(prop.getId());
    // A hero's prop works only once enough are gathered: if getCombine() is 10, 9 are not enough.
    const bool isWhole = prop.getType() != kHeroProp || owned >= prop.getCombine();
    // Asked for a single one, so a prop that isn't owned fails in findObstacle as missing.
    return prop.getApplyUse() && isWhole && findObstacle({Ref(&prop), 1}).empty();
}

void useProps(const PropUse& use, const Callback<int, PropGain>& answered) {
    const bool isBought = use.count == 0;
    // The city must exist, as its id goes along. A purchase is sent as a count of 1 with isBought
    // set.
    sendChange("useProp", {getMyRoleId(), use.prop->getId(), countUsed(use), getMyCity()->getId(), isBought},
               [use, answered](int status, const args& reply) {
                   const std::optional<PropGain> gained =
                       status == iSUCCESS ? applyProps(use, reply.useprop()) : std::nullopt;
                   // A success that brought nothing usable is passed on as kUnanswered, so that
                   // the caller doesn't take it for a success; alertRespInfo stays silent for it.
                   answered(status == iSUCCESS && !gained ? kUnanswered : status, gained.value_or(PropGain{}));
               });
}
