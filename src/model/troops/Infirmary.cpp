/*
 * Prices the treatment of injured soldiers, asks the server for it and, once it agrees, moves the
 * men from the injured troop into the city's own troop. The price is fixed when the request goes
 * out and travels with the handler of the reply. That handler looks up both troops again, because
 * they may have changed meanwhile, and charges the price only if the reply fits them. Single
 * teams, the whole infirmary and the easy recovery share this path and differ in how they pick the
 * men.
 */
#include "model/troops/Infirmary.h"

#include <algorithm>
#include <cmath>
#include <memory>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/troops/TeamMoves.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Stands in the request for both the team and the quantity when everybody is treated.
constexpr int kAll = -1;

std::optional<int64_t> getCosts(const Team& team, int quantity) {
    const Soldier* soldier = rowsOf<Soldier>().find(team.getSoldierType());
    if (soldier == nullptr) return std::nullopt;
    // Multiplied as 64 bits: 100000 men at 30000 coins make 3 billion, which an int can't hold.
    return int64_t{quantity} * soldier->getTreatCosts();
}

std::optional<TreatPrice> reduce(int64_t costs, const Building& infirmary) {
    const auto* level = getBuildings<TownInfirmary>(&infirmary);
    if (level == nullptr) return std::nullopt;
    // The reduction counts in ten-thousandths, so 10000 would make the treatment free.
    const float coins = static_cast<float>(costs) * (1 - level->getReduceRecoverSpend() / 10000);
    const int whole = toInt(std::ceil(double{coins}));
    // Both prices are rounded up, and the diamonds come from the rounded coins: 100.2 coins become
    // 101, and those 101 are exchanged.
    return TreatPrice{whole, toInt(std::ceil(double{exchangeCoinToDiamond(whole)}))};
}

/// Null when the player has no injured soldiers.
std::vector<Ref<Team>>* getInjured() {
    Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    return injured != nullptr ? &injured->getTeamArray() : nullptr;
}

Ref<Team> findInjured(int soldierType) {
    const auto* injured = getInjured();
    return injured == nullptr ? nullptr : Ref<Team>(findFirst(*injured, [soldierType](const Team& team) {
        return team.getSoldierType() == soldierType;
    }));
}

// The caller must hold a reference of its own and not pass the element of the list: the team may
// leave the list here, and it is still used afterwards.
void bringHome(Troop& home, const Ref<Team>& injured, int quantity, int64_t teamId) {
    addSoldiers(home, injured->getSoldierType(), quantity, teamId);
    injured->setQuantity(injured->getQuantity() - quantity);
    // A team without men must not stay in the list, or it would be offered for treatment again.
    if (injured->getQuantity() <= 0) std::erase(*getInjured(), injured);
    front().soldiersAreUp(injured->getSoldierType(), quantity);
}

/// The id of the team that they make at home. Nothing when the answer does not fit what is there.
std::optional<int64_t> getNewId(const Troop& home, const Team& injured, int quantity, const treatSoldier& result) {
    const bool isKnown = TroopHelper::getTeamBySoldierType(home, injured.getSoldierType()) != nullptr;
    const bool isWhole = quantity == injured.getQuantity();
    // A reply without a team is enough if such soldiers are at home already or the whole injured
    // team gets up, which then keeps its id. If 30 of 50 get up and none of their kind is at home,
    // the server has to name a new team.
    if (result.teaminfo().empty()) return isKnown || isWhole ? std::optional(injured.getId()) : std::nullopt;
    const auto& info = result.teaminfo(0);
    // A new team makes sense only where this kind is not yet at home, so any other answer is
    // refused.
    if (isKnown || !info.has_teamid() || !info.has_type()) return std::nullopt;
    return info.teamid();
}

bool bringTeam(Troop& home, const Ref<Team>& team, int quantity, const treatSoldier& result) {
    const auto* injured = getInjured();
    // The team was chosen before the request, and it may have left the list by the time of the
    // reply.
    const bool isThere = injured != nullptr && std::ranges::find(*injured, team) != injured->end();
    // Some may have got up by themselves meanwhile.
    quantity = std::min(quantity, team->getQuantity());
    // Works with the lowered quantity: if 50 were asked for and 40 are left, those 40 count as the
    // whole team.
    const std::optional<int64_t> id = isThere ? getNewId(home, *team, quantity, result) : std::nullopt;
    if (id) bringHome(home, team, quantity, *id);
    return id.has_value();
}

bool bringAll(Troop& home, const treatSoldier& result) {
    auto* injured = getInjured();
    if (injured == nullptr || result.teaminfo().empty()) return false;
    for (const auto& info : result.teaminfo()) {
        // Walks through the reply and not the list, because bringHome erases from the list. Teams
        // that are no longer there are skipped, and the reply still counts as applied.
        const Ref<Team> team(findFirst(*injured, [&info](const Team& one) { return one.getId() == info.teamid(); }));
        if (team != nullptr) bringHome(home, team, team->getQuantity(), team->getId());
    }
    return true;
}

void finish(const Troop& home, TreatPrice price, bool byDiamonds) {
    changeResoure(byDiamonds ? RsType::Diamond : RsType::Coin, byDiamonds ? -price.diamonds : -price.coins);
    ResourceMgr::sharedInstance()->updateTroopConsume(home);
    post("event_refresh_military_build_layer");
    MissionManager::sharedInstance()->testFinish("treatSoldier");
}

/// Bring says whether the reply could be applied.
template <class Bring>
auto makeApply(TreatPrice price, bool byDiamonds, const Bring& bring) {
    // Copies all it needs, since the reply comes after the caller has returned.
    return [=](const treatSoldier& reply) {
        Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
        if (home == nullptr || !bring(*home, reply)) {
            LOG_WARN("The treated soldiers are not those of the infirmary");
            // Nothing has been moved or charged at this point, so the local state stays as it was.
            return kUnanswered;
        }
        finish(*home, price, byDiamonds);
        return iSUCCESS;
    };
}

}  // namespace

int countInjured(int64_t lost) {
    // Multiplies before it divides, to lose less to rounding down: 9 lost give 36 / 5 = 7, while 9
    // / 5 * 4 would give 4.
    return toInt(lost * 4 / 5);
}

std::string tellWhereTheyWait() {
    const Troop* all = DataModel::sharedInstance()->getTroopInjured();
    return tellWhereTheyWait(all != nullptr ? countSoldiers(*all) : 0);
}

std::string tellWhereTheyWait(int injured) {
    // The hint is for injured men without any infirmary; it also stays empty if no level of the
    // hall brings one.
    if (injured == 0 || CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES) != nullptr) return "";
    const int level = CityHelper::getHallThatBrings(iTYPE_TOWN_INFIRMARIES);
    return level != 0 ? formatStr(TranslateUI(Text::InjuredWaitForInfirmary), injured, level) : "";
}

std::optional<TreatPrice> getTreatPrice(const Building& infirmary, const Team& team, int quantity) {
    const std::optional<int64_t> costs = getCosts(team, quantity);
    return costs ? reduce(*costs, infirmary) : std::nullopt;
}

std::optional<TreatPrice> getTreatAllPrice(const Building& infirmary) {
    const auto* injured = getInjured();
    if (injured == nullptr) return std::nullopt;
    int64_t sum = 0;
    for (const Ref<Team>& team : *injured) {
        const std::optional<int64_t> costs = getCosts(*team, team->getQuantity());
        // One unknown kind leaves the whole without a price, as a partial sum would be too low.
        if (!costs) return std::nullopt;
        sum += *costs;
    }
    // Rounds once for the sum: three teams at 10.4 coins cost 32 together, but 33 if each were
    // rounded.
    return reduce(sum, infirmary);
}

std::optional<EasyRecovery> findEasyRecovery(const SoldierCounts& injured) {
    /// Such a part of his coins he spends without a question.
    constexpr int kSmallPart = 10;
    const Building* infirmary = CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES);
    if (infirmary == nullptr) return std::nullopt;
    EasyRecovery recovery{infirmary};
    for (const auto& [type, count] : injured) {
        const Ref<Team> team = findInjured(type);
        if (team == nullptr || count <= 0) continue;
        const int men = std::min(count, team->getQuantity());
        const std::optional<TreatPrice> price = getTreatPrice(*infirmary, *team, men);
        if (!price) return std::nullopt;
        recovery.men[type] = men;
        // Adds prices that are already rounded for each team, because treat() sends and pays for
        // each team on its own.
        recovery.coins += price->coins;
    }
    // With 5000 coins a recovery may cost up to 500. If none of the men are in bed, the result is
    // a recovery without men, not an empty optional.
    return recovery.coins <= getMyRole()->getCoin() / kSmallPart ? std::optional(recovery) : std::nullopt;
}

void treatTeam(const Building& infirmary, const Ref<Team>& team, int quantity, bool byDiamonds,
               const Callback<int>& answered) {
    const auto bring = [team, quantity](Troop& home, const treatSoldier& result) {
        return bringTeam(home, team, quantity, result);
    };
    const TreatPrice price = getTreatPrice(infirmary, *team, quantity).value_or(TreatPrice{});
    requestChange("treatSoldier", {getMyRoleId(), infirmary.getId(), team->getId(), quantity, byDiamonds}, answered,
                  makeApply(price, byDiamonds, bring));
}

void treatAll(const Building& infirmary, bool byDiamonds, const Callback<int>& answered) {
    const TreatPrice price = getTreatAllPrice(infirmary).value_or(TreatPrice{});
    requestChange("treatSoldier", {getMyRoleId(), infirmary.getId(), kAll, kAll, byDiamonds}, answered,
                  makeApply(price, byDiamonds, bringAll));
}

// Use the recovery while its teams still lie in the infirmary, as they are looked up again by
// their kind.
void treat(const EasyRecovery& recovery, const Callback<const EasyRecovery&>& answered) {
    // Shared by the handlers, which outlive this call. The count is complete before the first
    // request goes out, so an early reply can't end it too soon.
    const auto left = std::make_shared<size_t>(recovery.men.size());
    const auto treated = std::make_shared<EasyRecovery>(EasyRecovery{recovery.infirmary});
    const auto hear = [=] {
        if (--*left == 0) answered(*treated);
    };
    for (const auto& [type, count] : recovery.men) {
        const Ref<Team> team = findInjured(type);
        const TreatPrice price = getTreatPrice(*recovery.infirmary, *team, count).value_or(TreatPrice{});
        const auto bring = [team, men = count](Troop& home, const treatSoldier& result) {
            return bringTeam(home, team, men, result);
        };
        const auto apply = makeApply(price, false, bring);
        const auto respond = [=, kind = type, men = count](const treatSoldier& reply) {
            // A refused team, or one that no longer fits, adds neither men nor coins, but it is
            // still counted as heard below.
            if (reply.operatestatus() == iSUCCESS && apply(reply) == iSUCCESS) {
                treated->men[kind] = men;
                treated->coins += price.coins;
            }
            hear();
        };
        // A request without an answer has to count down as well, or the caller would never hear
        // the result.
        request(DataModel::sharedInstance(), "treatSoldier",
                {getMyRoleId(), recovery.infirmary->getId(), team->getId(), count, false}, respond,
                {.wait = false, .unanswered = hear});
    }
}
