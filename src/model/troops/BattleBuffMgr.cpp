/*
 * Follows battle props from their use to the end of a march. They wait without a troop until one
 * sets out, which then takes them all and leaves the queue empty. Props that save grain also
 * change the troop's consumption in ResourceMgr, so that has to be set when they are taken and
 * reckoned anew when they go.
 */
#include "model/troops/BattleBuffMgr.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "model/city/ResourceMgr.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"

namespace {

bool savesGrain(int propId) {
    return propId == 15021 || propId == 15022;
}

/// The part of a troop's grain that a prop saves.
float getSaving(int propId) {
    const BaseProperty* prop = savesGrain(propId) ? rowsOf<BaseProperty>().find(propId) : nullptr;
    // The effect counts in ten-thousandths, so 10000 would save all the grain. Other props and
    // unknown rows save nothing.
    return prop != nullptr ? prop->getEffect() / 10'000 : 0;
}

void saveGrain(int64_t troopId, float saved) {
    ResourceMgr* resources = ResourceMgr::sharedInstance();
    if (saved > 0 && resources != nullptr) resources->setTroopConsumeBuff(troopId, saved);
}

}  // namespace

bool BattleBuffMgr::isBattleBuffExsit(int propId) const {
    return std::find(m_vecPending.begin(), m_vecPending.end(), propId) != m_vecPending.end();
}

void BattleBuffMgr::addBattleBuff(int propId) {
    LOG_DEBUG("Add battle buff[%d] to buff queue!", propId);
    // A prop waits at most once, so using it twice before a march has the effect of one.
    if (isBattleBuffExsit(propId)) {
        LOG_DEBUG("Battle buff[%d] exsit, don't need add again!", propId);
        return;
    }
    m_vecPending.push_back(propId);
    LOG_DEBUG("Add battle buff[%d] finished!", propId);
}

void BattleBuffMgr::receiveBattleBuff(int64_t troopId) {
    // Nobody told of the end of its last march when the connection was lost meanwhile.
    removeBattleBuff(troopId);
    float saved = 0;
    for (const int propId : m_vecPending) {
        // Savings of several props add up and are handed over as one sum after the loop.
        saved += getSaving(propId);
        m_vecInUse.emplace_back(troopId, propId);
        LOG_DEBUG("Troop[%lld] received buff[%d]!", troopId, propId);
    }
    m_vecPending.clear();
    saveGrain(troopId, saved);
}

void BattleBuffMgr::refreshConsumeWithBattleBuff(int64_t troopId) const {
    LOG_DEBUG("Troop ID [%lld].", troopId);
    float saved = 0;
    for (const BattleBuffInUse& buff : m_vecInUse) {
        // Reckoned from the props the troop holds, so it can be repeated without adding a saving
        // twice.
        if (buff.getBuffTroopId() == troopId) saved += getSaving(buff.getBuffIdInUse());
    }
    saveGrain(troopId, saved);
}

void BattleBuffMgr::removeBattleBuff(int64_t troopId) {
    bool hasSaved = false;
    for (const BattleBuffInUse& buff : m_vecInUse) {
        if (buff.getBuffTroopId() != troopId) continue;
        LOG_DEBUG("Troop[%lld] removed buff[%d]!", troopId, buff.getBuffIdInUse());
        // Has to be found out before the props are erased, since afterwards nothing tells whether
        // grain was saved.
        hasSaved = hasSaved || savesGrain(buff.getBuffIdInUse());
    }
    std::erase_if(m_vecInUse, [troopId](const BattleBuffInUse& buff) { return buff.getBuffTroopId() == troopId; });
    // The consumption is reckoned only after the erasing, so that the old props no longer count. A
    // troop that saved no grain needs no update.
    const Troop* troop = hasSaved ? TroopHelper::getTroopById(troopId) : nullptr;
    ResourceMgr* resources = ResourceMgr::sharedInstance();
    if (troop != nullptr && resources != nullptr) resources->updateTroopConsume(*troop);
}
