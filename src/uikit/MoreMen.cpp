#include "uikit/MoreMen.h"

#include <algorithm>

#include "base/Lifetime.h"
#include "base/SceneTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "uikit/Earning.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Things.h"

namespace {

/// In a troop or not, with a hero or without.
int countAllFighters() {
    int fighters = 0;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray())
        fighters += troop->getType() != TroopType::Injured ? countFighters(*troop) : 0;
    return fighters;
}

/// Before this mission's battle he went to train more men than these.
struct Reinforcement {
    int mission = 0;
    int fighters = 0;
    /// So many more he was told to train.
    int asked = 0;
};
Reinforcement& reinforcement() {
    static Reinforcement& last = ofSession<Reinforcement>();
    return last;
}

/// Whoever goes back to his foes as he is has thought better of it.
bool waitsForMore(const MissionPrimaryCfg& mission) {
    return reinforcement().mission == mission.getId() && countAllFighters() <= reinforcement().fighters &&
           (getTagOfRootLayer() == iTAG_LAYER_INNER_CITY || isThingThere(Thing::FirstSoldiers));
}

/// Whether more of his men are injured than so large a part of those who can fight, and can all be up again at once.
bool canHeal(double part) {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    const Building* infirmary = CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES);
    if (injured == nullptr || infirmary == nullptr || countSoldiers(*injured) <= part * countAllFighters())
        return false;
    const std::optional<TreatPrice> price = getTreatAllPrice(*infirmary);
    return price && price->coins <= getMyRole()->getCoin();
}

}  // namespace

Detour trainMore() {
    for (const Ref<Soldier>& soldier : getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_CAMP)) {
        if (getMostProduced(*soldier) > 0) return {Errand::TrainSoldiers, Text::GuideTrainFirst};
    }
    return {};
}

Detour gatherMen() {
    constexpr double kWorthIt = 0.05;
    return canHeal(kWorthIt) ? Detour{Errand::HealSoldiers, Text::GuideHealFirst} : trainMore();
}

Detour healMost() {
    return canHeal(1) ? Detour{Errand::HealSoldiers, Text::GuideHealFirst} : Detour{};
}

void awaitMoreMen(int count) {
    reinforcement() = {Mission::getMissionPrimary()->getId(), countAllFighters(), count};
}

int countAwaitedMen() {
    const Reinforcement& last = reinforcement();
    return last.asked > 0 ? std::max(last.fighters + last.asked - countAllFighters(), 0) : 0;
}

Detour findBeforeBattle(const MissionPrimaryCfg& mission) {
    if (const Detour healing = healMost(); healing.reason != Text::None) return healing;
    const bool hasSoldiers = countAllFighters() > 0;
    if (hasSoldiers && !waitsForMore(mission)) return {};
    const Detour training = trainMore();
    return hasSoldiers || training.reason != Text::None ? training : makeRoom();
}
