/*
 * Picks what the player could raise next and, where it is a real choice, two buildings to set
 * against each other. findUpgradable tries the town hall, then a fixed order of buildings that lag
 * behind it. findRivals prefers the pair of an either-or mission, and otherwise sets the hall
 * against one rival that can't be paid along with it. askForOneOfRivals turns the pair into a
 * question.
 */
#include "uikit/NextBuilding.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/BuildingSites.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/UpgradeCost.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/OpenMission.h"
#include "model/role/Role.h"
#include "uikit/MissionNeeds.h"
#include "uikit/alerts/UpgradeAlert.h"

namespace {

// From this level on the hall is no longer proposed.
constexpr int kHighestHall = 120;

/// What is built next after the town hall.
constexpr int kBuildingOrder[] = {iTYPE_TOWN_SEMINARY, iTYPE_RES_FARM,         iTYPE_RES_SMELT,
                                  iTYPE_TOWN_HOUSE,    iTYPE_TOWN_STORAGE,     iTYPE_MILITARY_WALL,
                                  iTYPE_MILITARY_CAMP, iTYPE_TOWN_INFIRMARIES, iTYPE_TOWN_MARKET};

/// What somebody might rather have than a higher town hall.
constexpr int kRivals[] = {iTYPE_MILITARY_WALL, iTYPE_MILITARY_CAMP, iTYPE_TOWN_SEMINARY};

/// Whether it stands, and he can pay without taking what the mission needs.
bool isRaisable(const NeedResource& need) {
    const City& city = *getMyCity();
    const Building* building = CityHelper::getBuildingById(city, need.getBuildingId());
    if (building != nullptr && isSite(*building)) return false;
    // The stock must exceed the price: 500 grain don't do for a price of 500. The payment must
    // also leave the mission's own upgrade within reach.
    return need.getGrain() < city.getTotalGrain() && need.getIron() < city.getTotalIron() &&
           foreseeMission({need.getGrain(), need.getIron()}, building).empty();
}

/// The two that his mission names. What can't be raised now gives way to the next that can.
std::vector<Building*> findRivalsOfMission() {
    const Ref<MissionPrimaryCfg> row = findOpenMission("upgrade");
    if (row == nullptr || !asksForEither(*row)) return {};
    // The mission's two types go to the front, so the general order merely fills the gaps they
    // leave.
    std::vector<int> types{row->getJudgeId1(), row->getJudgeId2()};
    types.insert(types.end(), std::begin(kBuildingOrder), std::end(kBuildingOrder));
    std::vector<Building*> rivals;
    for (const int type : types) {
        Building* building = CityHelper::getLowestBuilding(type);
        if (building == nullptr || findHindrance(*building) != Text::None) continue;
        // The mission's types can turn up again in the general order. Without this test one
        // building could be both rivals.
        if (std::ranges::find(rivals, building) == rivals.end()) rivals.push_back(building);
        if (rivals.size() == 2) return rivals;
    }
    // A single candidate is no choice, so it is dropped.
    return {};
}

}  // namespace

bool canPayBoth(const Building& one, const Building& other) {
    const std::optional<UpgradeCost> first = getUpgradeCost(one);
    const std::optional<UpgradeCost> second = getUpgradeCost(other);
    const City& city = *getMyCity();
    // The sums must be covered for grain and iron alike, and an exact match is enough. Without a
    // known cost for both the answer is no.
    return first && second && first->grain + second->grain <= city.getTotalGrain() &&
           first->iron + second->iron <= city.getTotalIron();
}

Building* findUpgradable() {
    UpgradeNeeds& needs = *UpgradeNeeds::sharedInstance();
    const NeedResource* hall = needs.getNeedResourceByType(iTYPE_TOWN_HALL);
    if (hall == nullptr) return nullptr;
    // The hall may be raised while its level is at most the player's: at player level 10 a hall of
    // level 10 qualifies, one of 11 doesn't.
    const bool isHallNext = hall->getLevel() < kHighestHall && hall->getLevel() <= getMyRole()->getLevel();
    if (isHallNext && isRaisable(*hall)) return CityHelper::getBuildingById(*getMyCity(), hall->getBuildingId());
    for (const int type : kBuildingOrder) {
        const NeedResource* need = needs.getNeedResourceByType(type);
        // The others follow the hall and are passed over once they have its level.
        if (need == nullptr || need->getLevel() >= hall->getLevel() || !isRaisable(*need)) continue;
        return CityHelper::getBuildingById(*getMyCity(), need->getBuildingId());
    }
    return nullptr;
}

std::vector<Building*> findRivals() {
    if (const std::vector<Building*> asked = findRivalsOfMission(); !asked.empty()) return asked;
    UpgradeNeeds& needs = *UpgradeNeeds::sharedInstance();
    Building* first = findUpgradable();
    const NeedResource* hall = needs.getNeedResourceByType(iTYPE_TOWN_HALL);
    // This also guards the hall's use below: findUpgradable returns null when the hall's needs are
    // missing.
    if (first == nullptr || first->getType() != iTYPE_TOWN_HALL) return {};
    for (const int type : kRivals) {
        const NeedResource* need = needs.getNeedResourceByType(type);
        if (need == nullptr || need->getLevel() >= hall->getLevel() || !isRaisable(*need)) continue;
        Building* other = CityHelper::getBuildingById(*getMyCity(), need->getBuildingId());
        // The first raisable rival settles it. If both can be paid there is nothing to choose, and
        // the later rivals aren't tried.
        if (other == nullptr || canPayBoth(*first, *other)) return {};
        return {first, other};
    }
    return {};
}

std::string askForOneOfRivals() {
    const std::vector<Building*> rivals = findRivals();
    if (rivals.empty()) return "";
    const auto nameOf = [](const Building& building) {
        const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building.getType());
        return kind != nullptr ? kind->getBuildingName() : "";
    };
    // findRivals returns either nothing or exactly two, so both places are filled here.
    return formatStr(TranslateUI(Text::OneOrTheOther), nameOf(*rivals[0]), nameOf(*rivals[1]));
}
