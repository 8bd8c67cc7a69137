#include "uikit/boxes/CityMoveCheck.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/NodeId.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "model/city/CityMove.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/world/MarchHelper.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"

namespace {

// Texts of the interface.
constexpr int kNotYet = 256;
constexpr int kInBattle = 103027;
constexpr int kBurning = 103028;
constexpr int kProtected = 103029;
constexpr int kLeaveTroops = 103030;
constexpr int kTroopsAway = 103031;

bool isMoveAllowedYet() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    return mission->getId() > kMayMoveCity ||
           (mission->getId() == kMayMoveCity && mission->getStatus() == MissionStatus::Finished);
}

/// The text that tells why the city must stay; 0 when it can go.
int findMoveObstacle(const City& city, int nodeId) {
    if (!isMoveAllowedYet()) return kNotYet;
    if (MarchHelper::isCityStatusBattling(city)) return kInBattle;
    if ((city.getStatus() & kCityBurning) != 0) return kBurning;
    if (getMillisServer() < std::max(city.getNewbieProtectEndTime(), city.getMoveProtectEndTime())) return kProtected;
    const bool keepsLand = nodeId == kAnywhere || isSameLandNodeID(city.getNodeId(), nodeId);
    return keepsLand || checkTroopAtMoveCity(city) ? 0 : kTroopsAway;
}

}  // namespace

bool checkCityMove(int nodeId) {
    const City* city = getMyCity();
    if (city == nullptr) {
        LOG_WARN("There is no city to move");
        return false;
    }
    const int obstacle = findMoveObstacle(*city, nodeId);
    if (obstacle != 0) showToast(TranslateUI(obstacle));
    return obstacle == 0;
}

void leaveTroops(const Callback<>& move) {
    const City* city = getMyCity();
    if (city == nullptr || checkTroopAtMoveCity(*city)) {
        move();
    } else {
        BMMessageBox::show({.text = TranslateUI(kLeaveTroops), .ok = {move.owner(), [move] { move(); }}});
    }
}
