/*
 * Tells whether troops are free to act, and sends two orders for them: to dissolve and to pass the
 * wall. Both work the same way: requestChange gets the request together with a function that
 * changes the model, and that function looks the troop up again by its id through applyTo. The
 * screens learn of the changes by events.
 */
#include "model/troops/TroopOrders.h"

#include <algorithm>

#include "base/BMLog.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/Hero.h"
#include "model/troops/TeamMoves.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// The soldiers go home before the troop is removed, since its teams are what is read here. A team
// whose kind is new at home keeps its id there. The consumption of those at home is updated when
// they are complete.
int disband(const Troop& troop) {
    Troop* home = TroopHelper::getTroopUngrouped(TroopHelper::getCityOfTroop(troop));
    if (home == nullptr) {
        LOG_ERROR("There are no soldiers without a troop");
        return kUnanswered;
    }
    for (const Ref<Team>& team : troop.getTeamArray()) {
        addSoldiers(*home, team->getSoldierType(), team->getQuantity(), team->getId());
    }
    TroopHelper::rmTroopById(troop.getId());
    ResourceMgr::sharedInstance()->updateTroopConsume(*home);
    post("event_refresh_heroes");
    post("event_refresh_troops");
    post("event_refresh_battle_map_icons");
    return iSUCCESS;
}

/// A troop that has set out meanwhile, or fights, stands there when it is back.
int stand(Troop& troop, TroopStatus status) {
    troop.setInitStatus(status);
    if (isAtRest(troop)) troop.setStatus(status);
    post("event_refresh_troops");
    MissionManager::sharedInstance()->testFinish("troopInOutCity", {.value = static_cast<int>(status)});
    return iSUCCESS;
}

/// The troop as it is by now. A battle may have left nobody of it.
template <class Apply>
int applyTo(int64_t troopId, const Apply& apply) {
    // The Ref keeps the troop alive while disband takes it out of its city's array.
    const Ref<Troop> troop(TroopHelper::getTroopById(troopId));
    return troop != nullptr ? apply(*troop) : kUnanswered;
}

}  // namespace

bool isAtRest(const Troop& troop) {
    return troop.getStatus() == TroopStatus::Standing || troop.getStatus() == TroopStatus::StandingInside;
}

bool isLastThere(const Troop& troop) {
    return !TroopHelper::isTroopAtHome(troop) && std::ranges::none_of(cities(), [&troop](const Ref<City>& city) {
        return std::ranges::any_of(city->getTroopArray(), [&troop](const Ref<Troop>& other) {
            // The troop itself is told apart by its address, so it must be the object from the
            // array and not a copy. Troops that march don't count, though they may still carry the
            // node that they left: depart changes only the status.
            return other != &troop && other->getType() == TroopType::Formed && isAtRest(*other) &&
                   other->getNodeId() == troop.getNodeId();
        });
    });
}

bool isUnderWay(const Hero& hero) {
    return std::ranges::any_of(cities(), [&hero](const Ref<City>& city) {
        return std::ranges::any_of(city->getTroopArray(), [&hero](const Ref<Troop>& troop) {
            return troop->getHeroId() == hero.getId() && !isAtRest(*troop);
        });
    });
}

void depart(Troop& troop) {
    troop.setStatus(TroopStatus::Marching);
}

void dissolveTroop(const Troop& troop, const Callback<int>& answered) {
    requestChange("disbandTroop", {getMyRoleId(), troop.getId()}, answered,
                  [id = troop.getId()] { return applyTo(id, disband); });
}

void passWall(const Troop& troop, const Callback<int>& answered) {
    // Read now and not with the answer, so that the change fits the status that was sent.
    const bool isInside = troop.getStatus() == TroopStatus::StandingInside;
    const auto change = [isInside](Troop& one) {
        return stand(one, isInside ? TroopStatus::Standing : TroopStatus::StandingInside);
    };
    requestChange("troopInOutCity", {getMyRoleId(), troop.getId(), troop.getStatus()}, answered,
                  [id = troop.getId(), change] { return applyTo(id, change); });
}
