/*
 * Finds what keeps a building from its next level and puts it into words. The town hall is bound
 * by the lord's level, other buildings by the town hall's.
 */
#include "uikit/alerts/UpgradeAlert.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"

namespace {

int getHallLevel() {
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    if (hall == nullptr) LOG_DEBUG("Have not found Building: TownHall");
    // A missing hall counts as level 0, which holds back other buildings from level 1 on.
    return hall != nullptr ? hall->getLevel() : 0;
}

}  // namespace

Text findHindrance(const Building& building) {
    const int next = building.getNextLevel();
    if (building.getType() == iTYPE_TOWN_HALL) {
        // A hall at level 5 needs a lord of level 6.
        if (getMyRole()->getLevel() < next) return Text::LordLevelTooLow;
    } else if (getHallLevel() < next) {
        return Text::UpgradeTownHallFirst;
    }
    // Tested last, so a lord or hall that is too low is named first even at the highest level.
    return building.getLevel() >= VarMgr::sm_iMaxLevelOfBuilding ? Text::HighestLevelReached : Text::None;
}

std::string describeHindrance(const Building& building) {
    const Text hindrance = findHindrance(building);
    if (hindrance == Text::None) return {};
    return hindrance == Text::LordLevelTooLow ? formatStr(TranslateUI(Text::NeedsLordLevel), building.getNextLevel())
                                              : TranslateUI(hindrance);
}
