#include "actions/Scouts.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/troops/TroopHelper.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"

Missing missScouts() {
    if (TroopHelper::hasScouts()) return {};
    Missing missing{.what = TranslateUI(Text::NoScouts), .why = TranslateUI(Text::ScoutingNeedsSpies)};
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    Building* camp = CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP);
    if (home != nullptr && TroopHelper::isTroopContainsSpy(*home)) {
        missing.way = {getPopupLayer(), [] { openScreen("TroopGroupLayer", {.covers = true}); }};
    } else if (camp != nullptr) {
        missing.way = {getPopupLayer(), [camp = Ref(camp)] { openBuilding(camp.get()); }};
    } else if (const int hall = CityHelper::getHallThatBrings(iTYPE_MILITARY_CAMP); hall != 0) {
        missing.why = formatStr(TranslateUI(Text::ScoutsComeWithCamp), hall);
    }
    return missing;
}
