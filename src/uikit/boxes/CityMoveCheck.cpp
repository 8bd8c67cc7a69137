/*
 * Decides whether the main city may move and words the reason when it may not. findMoveObstacle()
 * just names the obstacle, while checkCityMove() shows it as well. Troops that merely stay behind
 * are no obstacle for leaveTroops(), which turns them into a question.
 */
#include "uikit/boxes/CityMoveCheck.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityMove.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/world/MarchHelper.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"

namespace {

// The main mission serves as the measure of progress: any id above kMayMoveCity will do, but that
// mission itself must be finished.
bool isMoveAllowedYet() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    return mission->getId() > kMayMoveCity ||
           (mission->getId() == kMayMoveCity && mission->getStatus() == MissionStatus::Finished);
}

// The first obstacle found is the one the player reads, so the order of the tests decides between
// several.
Text findObstacle(const City& city, int nodeId) {
    if (!isMoveAllowedYet()) return Text::CantMoveCityYet;
    if (MarchHelper::isCityStatusBattling(city)) return Text::CantMoveCityUnderAttack;
    if ((city.getStatus() & kCityBurning) != 0) return Text::CantMoveBurningCity;
    // The later of the two protections counts: with ends at 5000 and 8000 the city stays put at
    // 7999 and may go at 8000.
    if (getMillisServer() < std::max(city.getNewbieProtectEndTime(), city.getMoveProtectEndTime()))
        return Text::CantMoveProtectedCity;
    // Troops matter only for a move to a named node in another land. A move to anywhere passes as
    // if it kept the land.
    const bool keepsLand = nodeId == kAnywhere || isSameLandNodeID(city.getNodeId(), nodeId);
    return keepsLand || checkTroopAtMoveCity(city) ? Text::None : Text::TroopsMustBeHomeToMove;
}

}  // namespace

Text findMoveObstacle(int nodeId) {
    const City* city = getMyCity();
    return city != nullptr ? findObstacle(*city, nodeId) : Text::CantMoveCityYet;
}

bool checkCityMove(int nodeId) {
    const Text obstacle = findMoveObstacle(nodeId);
    if (obstacle != Text::None) showWarning(TranslateUI(obstacle));
    return obstacle == Text::None;
}

// An unknown city doesn't hold the move back either: it runs at once, without a question.
void leaveTroops(const Callback<>& move) {
    const City* city = getMyCity();
    if (city == nullptr || checkTroopAtMoveCity(*city)) {
        move();
    } else {
        BMMessageBox::show(
            {.text = TranslateUI(Text::TroopsCarryOnAfterMove), .ok = {move.owner(), [move] { move(); }}});
    }
}
