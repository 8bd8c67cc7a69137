/*
 * Answers a few questions that no single subject helper covers, and dissolves formed troops across
 * all the player's cities.
 */
#include "model/EntityHelper.h"

#include <algorithm>

#include "base/BMLog.h"
#include "model/Records.h"
#include "model/city/ResourceMgr.h"
#include "model/social/MailLimits.h"

int EntityHelper::getNotReadEmailCount() {
    return getUnreadEmailCount_();
}

std::vector<Ref<CopyDataCfg>> EntityHelper::getCopyDataCfg(int chapter, int difficulty) {
    auto stages = CopyDataCfg::createAll(chapter, difficulty);
    if (stages.empty()) LOG_DEBUG("The base_copy table have no Row");
    return stages;
}

// Only a troop of type Formed matches, so another kind with the same id is left alone. The hero is
// freed before the erase, which invalidates the iterator that leads to him; the consumption is
// then removed by id. Only the first match goes.
void EntityHelper::rmTroopById(int64_t troopId) {
    const auto isMeant = [troopId](const Ref<Troop>& troop) {
        return troop->getId() == troopId && troop->getType() == TroopType::Formed;
    };
    for (const Ref<City>& city : cities()) {
        auto& troops = city->getTroopArray();
        const auto found = std::find_if(troops.begin(), troops.end(), isMeant);
        if (found == troops.end()) continue;
        if (Hero* hero = getHeroById((*found)->getHeroId())) hero->setIsGroup(false);
        troops.erase(found);
        if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->deleteTroopConsume(troopId);
        return;
    }
    LOG_DEBUG("Failed to rmTroopById(%lld)", troopId);
}
