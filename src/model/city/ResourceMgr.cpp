/*
 * Keeps what raises and lowers the city's grain and iron, and turns it into a change of the stock
 * at each tick. refreshAll clears everything, collects factories, troops, wild land and bonuses
 * from the model, and starts the timer. After that the other methods change single entries as
 * events come in, without touching the stock. resourceRefresh then sums what the troops eat, lets
 * both Produce objects grow with the bonuses of that moment, and passes whole units to
 * changeResoure.
 */
#include "model/city/ResourceMgr.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "engine/core/Scheduler.h"
#include "localdb/NodeMgr.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "localdb/rows/BaseVip.h"
#include "model/Records.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceChange.h"
#include "model/city/Supply.h"

namespace {

constexpr int kRoleTechGrain = 14000;
constexpr int kRoleTechIron = 14001;
constexpr int kAllianceTechGrain = 20003;
constexpr int kAllianceTechIron = 20004;

/// What tells grain from iron.
struct Kind {
    RsType type;
    FieldValue<int> (LandZhuHouInfo::*getRate)() const;
    const Column<int> BaseVip::*getIncrease;
};
// Pairs each resource with its own getters, so that the same functions serve both. A getter of the
// wrong kind would still compile, as the types are equal.
constexpr Kind kGrain{RsType::Grain, &LandZhuHouInfo::getGrainRate, &BaseVip::getGrainIncrease};
constexpr Kind kIron{RsType::Iron, &LandZhuHouInfo::getIronRate, &BaseVip::getIronIncrease};

// Bonuses are added up, not multiplied: 0.2 from the role's technology, 0.05 from the alliance's
// and a rate of 10 make 0.35. The rate counts in hundredths, the VIP increase in ten-thousandths,
// so 500 there is 0.05. The model must have a role; both callers check that first.
float getAllBonuses(const Produce& produce, const Kind& kind, const DataModel& model) {
    const Role& role = *model.getRole();
    float bonuses = produce.m_fRoleTech + produce.m_fAllianceTech + produce.m_fNodeFeature;
    if (role.getZhuHouType() > 0) bonuses += static_cast<float>((model.getZhuHouInfo()->*kind.getRate)()) * 0.01f;
    if (role.getRaceType() == RaceType::Sidrath) bonuses += 0.1f;
    if (const BaseVip* vip = getMyBaseVip()) {
        bonuses += static_cast<float>((vip->*kind.getIncrease)()) / 10000;
    }
    return bonuses;
}

// Brings the figures up to date without changing the stock, unlike accrue.
void reckon(Produce& produce, const Kind& kind) {
    const DataModel* model = DataModel::sharedInstance();
    if (model != nullptr && model->getRole() != nullptr) produce.reckon(getAllBonuses(produce, kind, *model));
}

void accrue(Produce& produce, const Kind& kind, float eaten) {
    const DataModel* model = DataModel::sharedInstance();
    if (model == nullptr || model->getRole() == nullptr) return;
    const int units = produce.grow(getAllBonuses(produce, kind, *model), eaten);
    // The change goes through changeResoure, so growth stops at the storage's maximum and hunger
    // stops at 0.
    if (units != 0) changeResoure(kind.type, units);
}

}  // namespace

ResourceMgr::ResourceMgr() {
    LOG_DEBUG("-----------------Resource manager init-----------------");
    refreshAll();
}

void ResourceMgr::refreshAll() {
    // Emptying comes first, because the steps below only add or replace entries: a lost wild node
    // or a dismissed troop would otherwise go on counting. It clears the bonuses too, so a
    // technology that the model lacks ends up at 0.
    m_oGrain = {};
    m_oIron = {};
    m_mapTroopConsume.clear();
    if (const City* city = getMyCity()) {
        for (const Ref<Building>& building : city->getBuildingArray()) {
            const int type = building->getType();
            if (type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT) refreshResourceFacCfg(*building);
        }
        for (const Ref<Troop>& troop : city->getTroopArray()) {
            // Injured troops get no entry and so eat nothing.
            if (troop->getType() != TroopType::Injured) updateTroopConsume(*troop);
        }
        for (const Ref<WildNode>& wild : city->getWildNodeArray()) {
            if (wild->getIsOccupied()) addWildProducePerHour(wild->getId());
        }
    }
    // Bonuses have to be in place before reckon, which reads them out of the Produce objects.
    checkTechIncrease();
    checkNodeFeature();
    refreshConsume();
    reckon(m_oGrain, kGrain);
    reckon(m_oIron, kIron);
    timers().schedule({this, &ResourceMgr::resourceRefresh}, {.every = 1});
}

void ResourceMgr::checkNodeFeature() {
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(getNodeIdOfMyCity());
    // The rate is in ten-thousandths: 1500 becomes a bonus of 0.15.
    if (node != nullptr) updateNodeFeatureIncrease(node->additionType, static_cast<float>(node->additionRate) / 10000);
}

void ResourceMgr::checkTechIncrease() {
    const DataModel* model = DataModel::sharedInstance();
    if (model == nullptr) return;
    for (const Ref<Tech>& tech : model->getTechArray()) {
        const int id = tech->getTechId();
        // Any other id is kept away from updateTechIncrease here, which would only log it as
        // unexpected. refreshAllianceTech does its own sorting and can be given every technology.
        if (id == kRoleTechGrain || id == kRoleTechIron) updateTechIncrease(id, CityHelper::getAdditionByTechId(id));
        refreshAllianceTech(*tech);
    }
}

void ResourceMgr::refreshAllianceTech(const Tech& tech) {
    const int id = tech.getTechId();
    if (id != kAllianceTechGrain && id != kAllianceTechIron) return;
    // A level that is not in force counts as a bonus of 0, which also takes back one set earlier.
    if (tech.getTechStatus() == 0) return updateTechIncrease(id, 0);
    const BaseTechAlliance* row = rowsOf<BaseTechAlliance>().find(id);
    if (row == nullptr) {
        LOG_DEBUG("A technology of the alliance has no row");
        return;
    }
    // The effect is per level and in ten-thousandths: an effect of 200 at level 3 gives 0.02 * 3 =
    // 0.06.
    const float perLevel = static_cast<float>(row->getLevelEffect()) / 10000;
    updateTechIncrease(id, perLevel * static_cast<float>(tech.getTechLevel()));
}

void ResourceMgr::refreshResourceFacCfg(const Building& building) {
    const int type = building.getType();
    if (type != iTYPE_RES_FARM && type != iTYPE_RES_SMELT) {
        LOG_DEBUG("unexpect building type [%d]", type);
        return;
    }
    const auto* factory = getBuildings<ResourceFactory>(&building);
    if (factory == nullptr) {
        LOG_DEBUG("There is no such farm or mine");
        return;
    }
    Produce& produce = type == iTYPE_RES_FARM ? m_oGrain : m_oIron;
    // The output is filed under the building's id, with the level's plain figure. Bonuses are left
    // out here, as they are applied to the whole at each tick.
    produce.setFactory(building.getId(), factory->getPerHourProduction());
}

void ResourceMgr::addWildProducePerHour(int wildNodeId) {
    // A node that the city does not have comes back as 0 and 0, so nothing is entered. The node
    // must therefore be in the city's list before this is called.
    const WildProduction production = calcWildProduction(wildNodeId);
    LOG_DEBUG("Wild node [%d]: grain [%d], iron [%d]", wildNodeId, production.grain, production.iron);
    if (production.grain > 0) m_oGrain.setWild(wildNodeId, production.grain);
    if (production.iron > 0) m_oIron.setWild(wildNodeId, production.iron);
}

void ResourceMgr::removeWildProduce(int wildNodeId) {
    LOG_DEBUG("Wild node [%d]", wildNodeId);
    // Wild land gives either grain or iron, so the iron is only searched when the grain did not
    // have the node.
    if (!m_oGrain.removeWild(wildNodeId)) m_oIron.removeWild(wildNodeId);
}

void ResourceMgr::updateTroopConsume(const Troop& troop) {
    const float perHour = getTroopPerHourConsume(troop);
    // The new figure replaces the old one entirely, including a saving from setTroopConsumeBuff or
    // an addition from addConsumeToUngroupTroop.
    const bool isNew = m_mapTroopConsume.insert_or_assign(troop.getId(), perHour).second;
    LOG_DEBUG("%s troop[%s(%lld)] consume[%f].", isNew ? "Insert" : "Update", troop.getName(), troop.getId(), perHour);
}

void ResourceMgr::addConsumeToUngroupTroop(int perHour) {
    const City* city = getMyCity();
    if (city == nullptr) return;
    const Troop* troop =
        findFirst(city->getTroopArray(), [](const Troop& one) { return one.getType() == TroopType::Ungrouped; });
    if (troop == nullptr) return;
    // An ungrouped troop without an entry starts at 0 here, so the newcomers are counted even if
    // it was never updated.
    float& consume = m_mapTroopConsume[troop->getId()];
    consume += static_cast<float>(perHour);
    LOG_DEBUG("Ungrouped troop[%lld] consume[%f].", troop->getId(), consume);
}

void ResourceMgr::deleteTroopConsume(int64_t troopId) {
    if (m_mapTroopConsume.erase(troopId) != 0) {
        LOG_DEBUG("Removed Troop[%lld] consume!", troopId);
    } else {
        LOG_DEBUG("Can not find Troop[%lld] when Remove Troop consume!", troopId);
    }
}

void ResourceMgr::setTroopConsumeBuff(int64_t troopId, float saved) {
    const auto found = m_mapTroopConsume.find(troopId);
    if (found == m_mapTroopConsume.end()) {
        LOG_DEBUG("Can not find troop[%lld] when use battle buff!", troopId);
        return;
    }
    // Savings multiply and are not remembered: with 0.2, a troop that eats 100 goes to 80, and a
    // second call brings it to 64. Only updateTroopConsume restores the full figure.
    found->second *= 1 - saved;
    LOG_DEBUG("Troop[%lld] consume[%f].", troopId, found->second);
}

// Sets the bonus as a whole rather than adding to it, so repeated calls with the same value do no
// harm. The next tick picks it up.
void ResourceMgr::updateTechIncrease(int techId, float bonus) {
    LOG_DEBUG("Technology [%d] bonus[%f]", techId, bonus);
    switch (techId) {
        case kRoleTechGrain:
            m_oGrain.m_fRoleTech = bonus;
            return;
        case kRoleTechIron:
            m_oIron.m_fRoleTech = bonus;
            return;
        case kAllianceTechGrain:
            m_oGrain.m_fAllianceTech = bonus;
            return;
        case kAllianceTechIron:
            m_oIron.m_fAllianceTech = bonus;
            return;
        default:
            LOG_DEBUG("unexpect science ID[%d]", techId);
    }
}

void ResourceMgr::updateNodeFeatureIncrease(int feature, float bonus) {
    LOG_DEBUG("Feature [%d] bonus[%f]", feature, bonus);
    // Both are written each time, so a change from feature 1 to 2 also takes the bonus away from
    // the grain.
    m_oGrain.m_fNodeFeature = feature == 1 ? bonus : 0;
    m_oIron.m_fNodeFeature = feature == 2 ? bonus : 0;
}

void ResourceMgr::resourceRefresh() {
    // Must run before the grain grows, which takes off what is eaten per second. Iron passes 0,
    // since troops eat only grain.
    refreshConsume();
    accrue(m_oGrain, kGrain, m_fConsumePerSecond);
    accrue(m_oIron, kIron, 0);
}

// Sums anew from the map instead of keeping running totals, so changes to single troops need no
// bookkeeping. Troops that eat 1800 and 5400 an hour give 0.5 + 1.5 = 2 per second and 7200 per
// hour.
void ResourceMgr::refreshConsume() {
    m_fConsumePerSecond = 0;
    m_iConsumePerHour = 0;
    for (const auto& [troopId, perHour] : m_mapTroopConsume) {
        m_fConsumePerSecond += perHour / 3600;
        // The hourly total is an int again after each troop, so fractions are not carried on; the
        // sum per second keeps them.
        m_iConsumePerHour = toInt(static_cast<float>(m_iConsumePerHour) + perHour);
    }
}
