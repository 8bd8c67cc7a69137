#include "actions/Scouts.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Training.h"
#include "model/troops/TroopHelper.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"

namespace {

/// Those that are ready first; null where none are trained.
Ref<Training> findScoutsInTraining() {
    auto trained = collect(getMyCity()->getTrainingArray(),
                           [](const Training& training) { return SoldierKind{training.getSoldierType()}.isSpy(); });
    const auto first = std::ranges::min_element(trained, {}, [](const auto& one) { return one->getMillisEnd(); });
    return first != trained.end() ? *first : nullptr;
}

void openScoutsTab(Building* camp) {
    openBuilding(camp);
    if (auto* tab = dynamic_cast<MenuItem*>(findOnStage(Thing::ScoutsTab))) tab->activate();
}

}  // namespace

Missing missScouts() {
    if (TroopHelper::hasScouts()) return {};
    Missing missing{.what = TranslateUI(Text::NoScouts), .why = TranslateUI(Text::ScoutingNeedsSpies)};
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    Building* camp = CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP);
    if (home != nullptr && TroopHelper::isTroopContainsSpy(*home)) {
        missing.why = TranslateUI(Text::ScoutsWaitInCamp);
        missing.way = {getPopupLayer(), [] { openScreen("TroopGroupLayer", {.covers = true}); }};
    } else if (const Ref<Training> training = findScoutsInTraining()) {
        const int64_t left = std::max<int64_t>(training->getMillisEnd() - getMillisServer(), 0) / 1000;
        missing.why = formatStr(TranslateUI(Text::ScoutsStillTrain), getDuration(left));
    } else if (camp != nullptr) {
        missing.way = {getPopupLayer(), [camp = Ref(camp)] { openScoutsTab(camp.get()); }};
    } else if (const int hall = CityHelper::getHallThatBrings(iTYPE_MILITARY_CAMP); hall != 0) {
        missing.why = formatStr(TranslateUI(Text::ScoutsComeWithCamp), hall);
    }
    return missing;
}
