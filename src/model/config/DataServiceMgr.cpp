#include "model/config/DataServiceMgr.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/Settings.h"
#include "model/DataModel.h"
#include "model/config/CfgObjCache.h"
#include "model/social/MailStore.h"
#include "net/Notices.h"

namespace {

constexpr int kHighestLevel = 120;

/// The first column of every row.
std::vector<int> readIntegers(std::string_view sql, std::initializer_list<SqlValue> values = {}) {
    std::vector<int> numbers;
    Statement rows = database().query(sql, values);
    while (rows.next()) numbers.push_back(rows.getInt(0));
    return numbers;
}

}  // namespace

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
    if (level < 1 || level > kHighestLevel) {
        LOG_DEBUG("illegal grade argument :%d", level);
        return nullptr;
    }
    const auto known = m_mapBuildings.find({type, level});
    if (known != m_mapBuildings.end()) return known->second.get();
    const Ref<Buildings> buildings = buildBuildilngs_(type, level);
    if (buildings != nullptr) m_mapBuildings.emplace(std::pair(type, level), buildings);
    return buildings.get();
}

int DataServiceMgr::getWallLevelFromPersistence(int persistence) {
    return getWallLevelFromPersistence_(persistence);
}

Soldier* DataServiceMgr::getSoldier(int type) {
    Soldier* soldier = CfgObjCache::sharedInstance().getSoldierByType(type);
    if (soldier == nullptr) LOG_DEBUG("Have not found Soldier by id:%d", type);
    return soldier;
}

std::vector<int> DataServiceMgr::getTechIdArrayByType(int techType) {
    return readIntegers("SELECT techId FROM base_tech WHERE techType=?;", {techType});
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

std::vector<DataServiceMgr::TrainingOffer> DataServiceMgr::getTraining() {
    std::vector<TrainingOffer> offers;
    Statement rows = database().query("SELECT * FROM base_training;");
    while (rows.next()) offers.push_back({rows.getInt(0), rows.getInt(1), rows.getInt(2)});
    return offers;
}

std::optional<DataServiceMgr::UpgradeCfg> DataServiceMgr::getUpgradeCfg(int64_t newId) {
    Statement row =
        database().query("SELECT * FROM base_heroLevel WHERE grade=? AND starLevel=?;", {newId / 10 % 10, newId % 10});
    if (!row.next()) return std::nullopt;
    return UpgradeCfg{row.getInt(2), static_cast<float>(row.getReal(3)), row.getInt(4), row.getInt(5),
                      row.getInt(6), static_cast<float>(row.getReal(7))};
}

int DataServiceMgr::getHeroExperienceCfg(int level) {
    Statement row = database().query("SELECT * FROM base_heroExp WHERE level=?;", {std::max(level, 1)});
    return row.next() ? row.getInt(1) : 0;
}

Ref<Skill> DataServiceMgr::getSkillById(int id) {
    const BaseSkill* row = CfgObjCache::sharedInstance().getBaseSkillById(id);
    if (row == nullptr) return nullptr;
    auto skill = Skill::create();
    skill->setId(row->getId());
    skill->setGrade(row->getGrade());
    skill->setName(row->getName());
    skill->setInitLevel(row->getInitLevel());
    skill->setMaxLevel(row->getMaxLevel());
    skill->setInitEffect(row->getInitEffect());
    skill->setEffectIncrease(row->getLevelEffect());
    skill->setCoinCost(row->getCoin());
    skill->setIconId(row->getIconId());
    skill->setEffectType(row->getEffectType());
    skill->setDesc(row->getDesc());
    return skill;
}

int DataServiceMgr::deletePlayerTradeByID(int64_t orderId) {
    LOG_DEBUG("Delete the trade order %lld", orderId);
    return database().execute("DELETE FROM tradeOrder WHERE ID=? AND roleId=? AND serverId=?;",
                              {orderId, getMyRoleId(), Settings::sharedInstance().getIntForKey("lastServerIndex")});
}

std::string DataServiceMgr::getOffiNameByOffiID(int officialId) {
    Statement row =
        database().query("SELECT OfficialName FROM base_AllianceOfficial WHERE OfficialID=?;", {officialId});
    return row.next() ? std::string(row.getText(0)) : std::string();
}

std::vector<int> DataServiceMgr::getAlliFuncArrByOffiID(int officialId) {
    return readIntegers("SELECT FuncID FROM base_AllianceAuthority WHERE OfficialID>=?;", {officialId});
}

std::vector<int> DataServiceMgr::getAllianceTechUpgradeCfg() {
    return readIntegers("SELECT coincosts FROM base_AllianceTechUpgrade;");
}

std::vector<Ref<Goods>> DataServiceMgr::getGoodsCfg() {
    std::vector<Ref<Goods>> packages;
    Statement rows = database().query("SELECT * FROM goods;");
    while (rows.next()) {
        auto goods = Goods::create();
        goods->setId(rows.getInt(0));
        goods->setPrice(static_cast<float>(rows.getReal(1)));
        goods->setCount(rows.getInt(2));
        goods->setAddition(rows.getInt(3));
        packages.push_back(goods);
    }
    return packages;
}
