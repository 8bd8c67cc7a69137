#include "model/config/DataServiceMgr.h"

#include "localdb/rows/BaseAllianceAuthority.h"
#include "localdb/rows/BaseAllianceTechUpgrade.h"
#include "localdb/rows/GoodsCfg.h"
#include "model/alliance/Offices.h"
#include "model/config/CfgObjCache.h"
#include "model/heroes/HeroRules.h"
#include "model/shop/ResourceTradeOrder.h"
#include "model/social/MailLimits.h"
#include "model/social/MailStore.h"
#include "net/Notices.h"

DataServiceMgr& DataServiceMgr::sharedInstance() {
    static auto* manager = new DataServiceMgr;
    return *manager;
}

int DataServiceMgr::checkPersonalEmail() {
    return checkPersonalEmail_();
}
int DataServiceMgr::checkBattleEmail() {
    return checkBattleEmail_();
}
int DataServiceMgr::checkCollectEmail() {
    return checkCollectEmail_();
}
int DataServiceMgr::checkEmailValidByDate() {
    return checkEmailValidByDate_();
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
void DataServiceMgr::refreashUnreadEmailCount() {
    post("event_click_event");
}

Buildings* DataServiceMgr::getBuildings(int type, int level) {
    return ::getBuildings(type, level);
}
int DataServiceMgr::getWallLevelFromPersistence(int persistence) {
    return ::getWallLevelFromPersistence(persistence);
}
Soldier* DataServiceMgr::getSoldier(int type) {
    return CfgObjCache::sharedInstance().getSoldierByType(type);
}

std::vector<int> DataServiceMgr::getTechIdArrayByType(int techType) {
    std::vector<int> ids;
    for (const Ref<BaseTech>& tech : rowsOf<BaseTech>().getRows()) {
        if (tech->getTechType() == techType) ids.push_back(tech->getTechId());
    }
    return ids;
}

Ref<HeroTraining> DataServiceMgr::getTrainingHero(int64_t slotId) {
    Statement row = database().query("SELECT id,timeType,beganTime FROM heroTraining WHERE id=?;", {slotId});
    if (!row.next()) return nullptr;
    auto slot = HeroTraining::create();
    slot->setId(row.getInt64(0));
    slot->setTimeType(row.getInt(1));
    slot->setBeganTime(row.getInt64(2));
    return slot;
}

const std::vector<Ref<BaseTraining>>& DataServiceMgr::getTraining() {
    return rowsOf<BaseTraining>().getRows();
}

BaseHeroLevel* DataServiceMgr::getUpgradeCfg(int64_t newId) {
    return ::getUpgradeCfg(newId);
}
int DataServiceMgr::getHeroExperienceCfg(int level) {
    return ::getHeroExperienceCfg(level);
}
Ref<Skill> DataServiceMgr::getSkillById(int id) {
    return Skill::createById(id);
}

int DataServiceMgr::deletePlayerTradeByID(int64_t orderId) {
    return eraseTradeOrder(orderId);
}

std::string DataServiceMgr::getOffiNameByOffiID(int officialId) {
    return getOfficeName(officialId);
}

std::vector<int> DataServiceMgr::getAlliFuncArrByOffiID(int officialId) {
    std::vector<int> functions;
    for (const Ref<BaseAllianceAuthority>& authority : rowsOf<BaseAllianceAuthority>().getRows()) {
        if (authority->getOfficialID() >= officialId) functions.push_back(authority->getFuncID());
    }
    return functions;
}

std::vector<int> DataServiceMgr::getAllianceTechUpgradeCfg() {
    std::vector<int> costs;
    for (const auto& level : rowsOf<BaseAllianceTechUpgrade>().getRows()) costs.push_back(level->getCoinCosts());
    return costs;
}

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
