#include "actions/Scouts.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/troops/TroopHelper.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"

bool hasScouts() {
    return std::ranges::any_of(getMyCity()->getTroopArray(), [](const Ref<Troop>& troop) {
        return troop->getType() == TroopType::Formed && TroopHelper::isTroopAllSpy(*troop);
    });
}

Missing missScouts() {
    if (hasScouts()) return {};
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
