/*
 * Passes questions on to the mailbox, the configuration tables and free functions of the model,
 * and keeps no state of its own. The lists of technology costs and of goods are built anew at each
 * call by walking a table in its order; the other answers come straight from whatever is asked.
 */
#include "model/config/DataServiceMgr.h"

#include "localdb/rows/BaseAllianceTechUpgrade.h"
#include "localdb/rows/GoodsCfg.h"
#include "model/config/CfgObjCache.h"
#include "model/heroes/HeroRules.h"
#include "model/social/MailStore.h"
#include "net/Notices.h"

DataServiceMgr& DataServiceMgr::sharedInstance() {
    static auto* manager = new DataServiceMgr;
    return *manager;
}

std::vector<Ref<Email>> DataServiceMgr::getPersonalEmailArr() {
    return getPersonalEmailArr_();
}
std::vector<Ref<Email>> DataServiceMgr::getBattleEmailArr() {
    return getBattleEmailArr_();
}
std::vector<Ref<Email>> DataServiceMgr::getCollectEmailArr() {
    return getCollectEmailArr_();
}
// Counts nothing here: it only posts the notice, and the counting is left to its listeners.
void DataServiceMgr::refreashUnreadEmailCount() {
    post("event_click_event");
}

// The leading :: is needed, since the plain name would find this method and call it without end.
Buildings* DataServiceMgr::getBuildings(int type, int level) {
    return ::getBuildings(type, level);
}
Soldier* DataServiceMgr::getSoldier(int type) {
    return CfgObjCache::sharedInstance().getSoldierByType(type);
}

const std::vector<Ref<BaseTraining>>& DataServiceMgr::getTraining() {
    return rowsOf<BaseTraining>().getRows();
}

int DataServiceMgr::getHeroExperienceCfg(int level) {
    return ::getHeroExperienceCfg(level);
}
Ref<Skill> DataServiceMgr::getSkillById(int id) {
    return Skill::createById(id);
}

std::vector<int> DataServiceMgr::getAllianceTechUpgradeCfg() {
    std::vector<int> costs;
    for (const auto& level : rowsOf<BaseAllianceTechUpgrade>().getRows()) costs.push_back(level->getCoinCosts());
    return costs;
}

// Each call makes new goods, so a change to them doesn't reach the table's rows.
std::vector<Ref<Goods>> DataServiceMgr::getGoodsCfg() {
    std::vector<Ref<Goods>> packages;
    for (const Ref<GoodsCfg>& row : rowsOf<GoodsCfg>().getRows()) {
        auto goods = Goods::create();
        goods->setId(row->getId());
        goods->setPrice(row->getPrice());
        goods->setCount(row->getCount());
        goods->setAddition(row->getAddition());
        packages.push_back(goods);
    }
    return packages;
}
