#include "uikit/NextBuilding.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "uikit/MissionNeeds.h"

namespace {

constexpr int kHighestHall = 120;

/// What is built next after the town hall.
constexpr int kBuildingOrder[] = {iTYPE_TOWN_SEMINARY, iTYPE_RES_FARM,         iTYPE_RES_SMELT,
                                  iTYPE_TOWN_HOUSE,    iTYPE_TOWN_STORAGE,     iTYPE_MILITARY_WALL,
                                  iTYPE_MILITARY_CAMP, iTYPE_TOWN_INFIRMARIES, iTYPE_TOWN_MARKET};

/// What somebody might rather have than a higher town hall.
constexpr int kRivals[] = {iTYPE_MILITARY_WALL, iTYPE_MILITARY_CAMP, iTYPE_TOWN_SEMINARY};

/// Without taking what the mission needs.
bool isAffordable(const NeedResource& need) {
    const City& city = *getMyCity();
    return need.getGrain() < city.getTotalGrain() && need.getIron() < city.getTotalIron() &&
           foreseeMission({need.getGrain(), need.getIron()}, CityHelper::getBuildingById(city, need.getBuildingId()))
               .empty();
}

bool canPayBoth(const NeedResource& one, const NeedResource& other) {
    const City& city = *getMyCity();
    return one.getGrain() + other.getGrain() <= city.getTotalGrain() &&
           one.getIron() + other.getIron() <= city.getTotalIron();
}

/// Both, as long as he has raised neither of them for it.
std::vector<Building*> findRivalsOfMission() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    if (row == nullptr || !asksForEither(*row)) return {};
    return {CityHelper::getBuildingByType(row->getJudgeId1()), CityHelper::getBuildingByType(row->getJudgeId2())};
}

}  // namespace

bool asksForEither(const MissionPrimaryCfg& mission) {
    const MissionManager* manager = MissionManager::sharedInstance();
    const std::pair<int, int> wanted[] = {{mission.getJudgeId1(), mission.getJudge1_value2()},
                                          {mission.getJudgeId2(), mission.getJudge2_value2()}};
    return mission.getType() == static_cast<int>(MissionJudge::TwoBuildings) && mission.getJudge1_value1() == 1 &&
           manager != nullptr && std::ranges::all_of(wanted, [manager](const auto& one) {
               const auto [type, level] = one;
               return CityHelper::getBuildingByType(type) != nullptr && !manager->hasBuildings(type, 1, level);
           });
}

Building* findUpgradable() {
    UpgradeNeeds& needs = *UpgradeNeeds::sharedInstance();
    const NeedResource* hall = needs.getNeedResourceByType(iTYPE_TOWN_HALL);
    if (hall == nullptr) return nullptr;
    const bool isHallNext = hall->getLevel() < kHighestHall && hall->getLevel() <= getMyRole()->getLevel();
    if (isHallNext && isAffordable(*hall)) return CityHelper::getBuildingById(*getMyCity(), hall->getBuildingId());
    for (const int type : kBuildingOrder) {
        const NeedResource* need = needs.getNeedResourceByType(type);
        if (need == nullptr || need->getLevel() >= hall->getLevel() || !isAffordable(*need)) continue;
        return CityHelper::getBuildingById(*getMyCity(), need->getBuildingId());
    }
    return nullptr;
}

std::vector<Building*> findRivals() {
    if (const std::vector<Building*> asked = findRivalsOfMission(); !asked.empty()) return asked;
    UpgradeNeeds& needs = *UpgradeNeeds::sharedInstance();
    Building* first = findUpgradable();
    const NeedResource* hall = needs.getNeedResourceByType(iTYPE_TOWN_HALL);
    if (first == nullptr || first->getType() != iTYPE_TOWN_HALL) return {};
    for (const int type : kRivals) {
        const NeedResource* need = needs.getNeedResourceByType(type);
        if (need == nullptr || need->getLevel() >= hall->getLevel() || !isAffordable(*need)) continue;
        if (canPayBoth(*hall, *need)) return {};
        return {first, CityHelper::getBuildingById(*getMyCity(), need->getBuildingId())};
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
    return formatStr(TranslateUI(Text::OneOrTheOther), nameOf(*rivals[0]), nameOf(*rivals[1]));
}
