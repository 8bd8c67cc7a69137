#include "uikit/alerts/UpgradeAlert.h"

#include "base/BMLog.h"
#include "localdb/TextConfig.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "uikit/boxes/Toast.h"

namespace {

// Texts on what is too low.
constexpr int kLordLevel = 17;
constexpr int kHallLevel = 18;
constexpr int kHighestLevel = 19;

int getHallLevel() {
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    if (hall == nullptr) LOG_DEBUG("Have not found Building: TownHall");
    return hall != nullptr ? hall->getLevel() : 0;
}

/// 0 when nothing is.
int findHindrance(const Building& building) {
    const int next = building.getNextLevel();
    if (building.getType() == iTYPE_TOWN_HALL) {
        if (getMyRole()->getLevel() < next) return kLordLevel;
    } else if (getHallLevel() < next) {
        return kHallLevel;
    }
    return building.getLevel() >= VarMgr::sm_iMaxLevelOfBuilding ? kHighestLevel : 0;
}

}  // namespace

bool checkUpgradeLevels(const Building& building) {
    const int hindrance = findHindrance(building);
    if (hindrance != 0) showWarning(TextConfig::getText(TextFile::StrPool, hindrance));
    return hindrance == 0;
}
