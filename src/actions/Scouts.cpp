/*
 * Turns one tap into scouts on their way. A troop that is free goes first; failing that, one is
 * formed from those who wait in the camp, and without any scouts the tap leads to their training.
 * What the tap would do, and what stands in its way, can be asked beforehand through nameScouting
 * and missScouts, and callScouts starts with the same check. Nothing is remembered between calls:
 * the city's troops and its training are read anew.
 */
#include "actions/Scouts.h"

#include <algorithm>

#include "actions/Departure.h"
#include "base/BMClock.h"
#include "base/Format.h"
#include "base/Search.h"
#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Training.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/troops/TroopPlan.h"
#include "model/world/MarchPlan.h"
#include "net/Notices.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/Sending.h"

namespace {

// One key for both schedule and unschedule in setOut; if they differed, the watch would go on
// after the departure.
constexpr std::string_view kScoutsLeave = "scouts leave";

// A troop with a single soldier of another kind doesn't count.
bool isScoutTroop(const Troop& troop) {
    return troop.getType() == TroopType::Formed && TroopHelper::isTroopAllSpy(troop);
}

MarchPlan getPlan(const getMapInfo_NodeInfo& place) {
    return {.node = place, .action = ActionType::Scout};
}

/// Whoever can go at once, or has only the place against him. Null where no troop of them is free.
Ref<Troop> findFreeScouts(const MarchPlan& plan) {
    // Two passes, so that a troop which can go now is preferred to an earlier one in the list that
    // is merely free. The latter is still returned, because setOut can then tell what the place
    // has against it.
    const auto& troops = getMyCity()->getTroopArray();
    Troop* ready = findFirst(troops, [&plan](const Troop& troop) { return canMarch(troop, plan); });
    return Ref<Troop>(
        ready != nullptr ? ready : findFirst(troops, [&plan](const Troop& troop) { return isFree(troop, plan); }));
}

SoldierCounts countScoutsInCamp() {
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    SoldierCounts scouts = home != nullptr ? countByKind(*home) : SoldierCounts();
    // Kinds with no men left go too, so that an empty result really means that nobody waits.
    std::erase_if(scouts, [](const auto& kind) { return !SoldierKind{kind.first}.isSpy() || kind.second <= 0; });
    return scouts;
}

/// Whoever is in training in the camp: it has room for one kind.
Ref<Training> findTraining() {
    // Training of wall defences is passed over, since it doesn't occupy the camp.
    return Ref<Training>(findFirst(getMyCity()->getTrainingArray(), [](const Training& one) {
        return !SoldierKind{one.getSoldierType()}.isWallDefend();
    }));
}

bool areInTraining() {
    const Ref<Training> training = findTraining();
    return training != nullptr && SoldierKind{training->getSoldierType()}.isSpy();
}

/// Those whom the camp can train already. Null without any.
Ref<Soldier> findKind(const Building& camp) {
    const auto isFit = [&camp](const Soldier& kind) {
        return SoldierKind{kind.getType()}.isSpy() && kind.getPreBuildingLevel() <= camp.getLevel();
    };
    return Ref<Soldier>(
        findFirst(getSoldierArray(static_cast<int>(getMyRole()->getRaceType()), iTYPE_MILITARY_CAMP), isFit));
}

void openScoutsTab(Building* camp) {
    openBuilding(camp);
    // The tab is looked up after the building has opened. If it isn't on the stage, the player is
    // left at the camp.
    if (auto* tab = dynamic_cast<MenuItem*>(findOnStage(Thing::ScoutsTab))) tab->activate();
}

/// What keeps the camp from training some.
Missing missTraining() {
    Building* camp = CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP);
    Missing missing{.what = TranslateUI(Text::NoScouts), .why = TranslateUI(Text::ScoutingNeedsSpies)};
    if (camp == nullptr) {
        if (const int hall = CityHelper::getHallThatBrings(iTYPE_MILITARY_CAMP); hall != 0)
            missing.why = formatStr(TranslateUI(Text::ScoutsComeWithCamp), hall);
        return missing;
    }
    // The Ref keeps the building alive for as long as the way to it may be tapped.
    missing.way = {getPopupLayer(), [camp = Ref(camp)] { openScoutsTab(camp.get()); }};
    const Ref<Training> training = findTraining();
    if (training == nullptr) return findKind(*camp) != nullptr ? Missing{} : missing;
    if (!areInTraining()) return missing;
    // The end may have passed before the training is cleared away, so the time stops at 0. Whole
    // seconds are rounded down: 61900 ms give 61.
    const int64_t left = std::max<int64_t>(training->getMillisEnd() - getMillisServer(), 0) / 1000;
    missing.what = getDuration(left);
    missing.why = formatStr(TranslateUI(Text::ScoutsStillTrain), getDuration(left));
    return missing;
}

// Uses the camp and the kind without a test. That holds because callScouts gets here after
// missTraining has found both.
void trainSome() {
    const Ref<Soldier> kind = findKind(*CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP));
    const Missing missing = findMissing(*kind);
    missing.what.empty() ? void(openScreen("TrainLayer", kind)) : tell(missing);
}

void setOut(Node* screen, const Ref<Troop>& scouts, const MarchPlan& plan) {
    // Whoever is free but can't go to this place is stopped here with the reason, before anything
    // is sent.
    if (const Text obstacle = findObstacle(*scouts, plan); obstacle != Text::None)
        return showWarning(TranslateUI(obstacle));
    // Even if the answer is lost. The screen goes on listening for its own troops.
    const auto look = [=] {
        if (scouts->getStatus() != TroopStatus::Marching) return;
        screen->unschedule(kScoutsLeave);
        showDeparture(screen, scouts.get(), plan);
    };
    // Watches the troop itself, so a departure is noticed by its status and not just by the answer
    // to sendOut.
    screen->schedule({screen, kScoutsLeave, look});
    sendOut(screen, *scouts, plan, {screen, [screen] { closeWayToMarch(screen); }});
}

}  // namespace

Text nameScouting() {
    // Scouts in training already count as scouts to send; missScouts then tells how long they
    // still need.
    return TroopHelper::hasScouts() || areInTraining() ? Text::SendScouts : Text::TrainScouts;
}

Missing missScouts() {
    if (!TroopHelper::hasScouts()) return missTraining();
    const auto& troops = getMyCity()->getTroopArray();
    const auto isThere = [](const Ref<Troop>& troop) { return isScoutTroop(*troop) && isAtRest(*troop); };
    if (std::ranges::any_of(troops, isThere)) return {};
    // Those in the camp help only if one more troop may be formed.
    if (!countScoutsInCamp().empty() && TroopHelper::hasPlaceForTroop()) return {};
    // The first troop of scouts found away tells when it returns. Without one nothing is reported,
    // and callScouts goes on to formTroop, whose status is then shown if it fails.
    const Ref<Troop> away(findFirst(troops, isScoutTroop));
    return away != nullptr ? Missing{.what = findReturn(*away).describe()} : Missing{};
}

void callScouts(Node* screen, const getMapInfo_NodeInfo& place) {
    if (const Missing missing = missScouts(); !missing.what.empty()) return tell(missing);
    if (!TroopHelper::hasScouts()) return trainSome();
    const MarchPlan plan = getPlan(place);
    if (const Ref<Troop> scouts = findFreeScouts(plan)) return setOut(screen, scouts, plan);
    const SoldierCounts scouts = countScoutsInCamp();
    // Looks for the troop again instead of relying on the status: if it is there, it sets out, and
    // the status is shown only when it isn't.
    const auto formed = [screen, plan](int status) {
        const Ref<Troop> ready = findFreeScouts(plan);
        ready != nullptr ? setOut(screen, ready, plan) : alertRespInfo(status);
    };
    formTroop(Ref<City>(getMyCity()), {.name = nameNewTroop(scouts), .soldiers = scouts}, {screen, formed});
}
