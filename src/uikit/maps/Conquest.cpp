/*
 * Finds a march that will hold a place, says how long it still takes and shows its troop.
 * findConquest() goes through the data model's marches and lets the caller judge each goal by its
 * node id; the march it returns can be given to the other two functions.
 */
#include "uikit/maps/Conquest.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"

namespace {

/// Whoever only fights or looks around there comes back.
bool staysThere(const Marching& march) {
    const ActionType action = march.getActionType();
    return !march.getIsGoingHome() && (action == ActionType::Occupy || action == ActionType::Garrison);
}

// The march's land and the last cell of its path together make the node id that isMeant gets.
int getTarget(const Marching& march) {
    const Point cell = MarchHelper::getLastPoint(march.getActionPath());
    return combine(march.getLandId(), static_cast<int>(cell.x), static_cast<int>(cell.y));
}

}  // namespace

// The plain pointer that is returned doesn't keep the march alive.
const Marching* findConquest(const std::function<bool(int)>& isMeant) {
    const auto& marches = DataModel::sharedInstance()->getMarchingArray();
    const auto found = std::ranges::find_if(
        marches, [&](const Ref<Marching>& march) { return staysThere(*march) && isMeant(getTarget(*march)); });
    return found != marches.end() ? found->get() : nullptr;
}

std::string describeConquest(const Marching& march) {
    // A moment that has passed counts as 0 instead of a negative time; 45900 ms left give 45 s.
    const int64_t left = std::max<int64_t>(MarchHelper::getMoment(march) - getMillisServer(), 0) / 1000;
    return formatStr(TranslateUI(Text::OnTheWay), formatTimeLeft(left));
}

void showConquest(const Marching& march) {
    showTroop(Ref<Troop>(TroopHelper::getTroopById(march.getTroopId())));
}
