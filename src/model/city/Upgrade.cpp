/*
 * Asks the server to raise a building and repeats the result in the local model once it agrees.
 * raiseBuilding sends the request, and apply handles the reply: it pays, raises the level, adds
 * buildings that came with it, fills the work queue and then tells the rest of the program.
 * Nothing is paid or raised before the reply.
 */
#include "model/city/Upgrade.h"

#include "base/BMLog.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/Research.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/city/UpgradeCost.h"
#include "model/city/UpgradeNeeds.h"
#include "model/city/WorkTime.h"
#include "model/guide/MissionManager.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void pay(const UpgradeCost& cost, bool byDiamonds) {
    // Costs are passed as negative amounts. Diamonds replace both grain and iron, so the function
    // ends here.
    if (byDiamonds) return changeResoure(RsType::Diamond, -cost.diamonds);
    changeResoure(RsType::Grain, -cost.grain);
    changeResoure(RsType::Iron, -cost.iron);
}

/// What others know of the building's level.
void spreadLevel(const Building& building) {
    const int type = building.getType();
    if (type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT) {
        ResourceMgr::sharedInstance()->refreshResourceFacCfg(building);
    }
    if (type == iTYPE_TOWN_HALL) CoolingManager::sharedInstance()->updateCoolingCfgByRoleLevel();
    if (type == iTYPE_TOWN_SEMINARY) checkRoleTechByBuilding(building);
    if (const Ref<NeedResource> need = makeNeedResource(building)) {
        UpgradeNeeds::sharedInstance()->setNeedResource(need);
    }
}

void addBuilding(const upgrade_UpgradeInfo& info) {
    City& city = *getMyCity();
    const auto building = Building::create();
    building->setId(info.id());
    building->setType(info.type());
    // Level and type must be set before spreadLevel, which reads both.
    building->setLevel(1);
    building->setCityId(city.getId());
    city.getBuildingArray().push_back(building);
    spreadLevel(*building);
    post("event_add_new_building", building.get());
}

int apply(Building& building, const UpgradeChoice& choice, const upgrade& result) {
    if (!result.has_index() || !result.has_lasttime()) {
        LOG_DEBUG("The upgrade has no queue or no time");
        return kUnanswered;
    }
    // The server raises the level that the building has when it answers: a fire may have taken some meanwhile.
    const std::optional<UpgradeCost> cost = getUpgradeCost(building);
    // The cost is taken before the level changes, since it is always that of the next one: a
    // building of level 4 pays for level 5. Leaving here, or above, changes nothing in the model.
    if (!cost) return kUnanswered;
    pay(*cost, choice.byDiamonds);
    building.setLevel(building.getNextLevel());
    for (const auto& info : result.upgradeinfo()) addBuilding(info);
    // Halving needs both the caller's choice and the server's word that an event is on. Odd times
    // lose the half second: 601 becomes 300.
    const int seconds = choice.heedsEvents && result.isactivity() == 1 ? cost->seconds / 2 : cost->seconds;
    CoolingManager::sharedInstance()->insertCoolingToBuildQueue(result.index(),
                                                                getWorkLeft(seconds, result.lasttime()));
    spreadLevel(building);
    post("event_refresh_building_level");
    post("event_refresh_outer_city_layer");
    MissionManager::sharedInstance()->testFinish("upgrade", {.value = building.getLevel(), .kind = building.getType()});
    return iSUCCESS;
}

}  // namespace

void raiseBuilding(const Ref<Building>& building, const UpgradeChoice& choice, const Callback<int>& answered) {
    // The lambda copies the reference and the choice, so the building stays alive until the reply
    // comes.
    requestChange("upgrade", {getMyRoleId(), building->getId(), choice.byDiamonds}, answered,
                  [=](const upgrade& reply) { return apply(*building, choice, reply); });
}
