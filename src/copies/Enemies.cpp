#include "copies/Enemies.h"

#include "base/BMLog.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/config/CfgObjCache.h"

const BaseBoss* getBoss(const CopyDataCfg& gate) {
    if (gate.getBossId() == 0) return nullptr;
    const BaseBoss* boss = CfgObjCache::sharedInstance().getBaseBossById(gate.getBossId());
    if (boss == nullptr) LOG_ERROR("NULL == getBaseBossById(%d)", gate.getBossId());
    return boss;
}

const BaseHero* getBossHero(const CopyDataCfg& gate) {
    const BaseBoss* boss = getBoss(gate);
    if (boss == nullptr) return nullptr;
    const BaseHero* hero = CfgObjCache::sharedInstance().getBaseHeroByHeroId(boss->getHeroId());
    if (hero == nullptr) LOG_ERROR("NULL == getBaseHeroByHeroId(%d)", boss->getHeroId());
    return hero;
}

std::string getBossName(const CopyDataCfg& gate) {
    const BaseHero* hero = getBossHero(gate);
    return hero != nullptr ? hero->getName() : std::string();
}
