#include "model/config/CfgObjCache.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "model/DataModel.h"
#include "model/Search.h"
#include "model/config/DataServiceMgr.h"

namespace {

/// Kinds from here on are not soldiers of a house.
constexpr int kBehindTheHouses = 123'000;

}  // namespace

CfgObjCache& CfgObjCache::sharedInstance() {
    static CfgObjCache* cache = [] {
        auto* made = new CfgObjCache;
        made->RefreshCache();
        return made;
    }();
    return *cache;
}

void CfgObjCache::RefreshCache() {
    const auto load = [](auto&... tables) { (tables.load(), ...); };
    load(m_oSkills, m_oAllianceTechs, m_oTechs, m_oWonderDats, m_oBuildLocs, m_oWilds, m_oWildExs, m_oVips, m_oVipGifts,
         m_oBuildings, m_oHeroes, m_oBosses, m_oSoldiers, m_oRoleCfgs, m_oProperties, m_oShopGoods, m_oTrials,
         m_oTrialAwards, m_oTrialRequires, m_oWeapons, m_oSuitWeapons, m_oWeaponUpgrades, m_oWeaponUpgradeLevels,
         m_oWeaponQualities);
    if (m_oProperties.getRows().empty()) LOG_ERROR("Assert failed: %s", "No have base_props");
    if (m_oShopGoods.getRows().empty()) LOG_ERROR("Assert failed: %s", "No have base_allianceshop");

    m_vecWonderLocs = readRows<BaseWonderLoc>("SELECT * FROM base_wonder_loc;");
    std::stable_sort(m_vecWonderLocs.begin(), m_vecWonderLocs.end(), [](const auto& left, const auto& right) {
        return combine(left->getThirdX(), left->getThirdY()) > combine(right->getThirdX(), right->getThirdY());
    });
    m_vecSoldierTypes.clear();
    for (const Ref<Soldier>& soldier : m_oSoldiers.getRows()) {
        if (soldier->getType() < kBehindTheHouses) m_vecSoldierTypes.push_back(soldier->getType());
    }
    loadHeroGrowths();
    loadDialogs();
    DataServiceMgr::sharedInstance().forgetBuildings();
}

void CfgObjCache::loadHeroGrowths() {
    m_mapHeroGrowths.clear();
    Statement rows = database().query("SELECT newId,Growth FROM base_hero_ex;");
    while (rows.next()) m_mapHeroGrowths.emplace(rows.getInt(0), static_cast<float>(rows.getReal(1)));
}

std::optional<float> CfgObjCache::getHeroGrowth(int newId) const {
    const auto found = m_mapHeroGrowths.find(newId);
    return found != m_mapHeroGrowths.end() ? std::optional(found->second) : std::nullopt;
}

void CfgObjCache::loadDialogs() {
    m_mapDialogs.clear();
    Statement rows = database().query("SELECT statusCode,msgInfo,msgType FROM dialog ORDER BY msgType,rowid;");
    while (rows.next()) {
        const int type = rows.getInt(2);
        if (type < 0 || type > 3) continue;
        // Of several texts for one code the one of the lowest type counts.
        m_mapDialogs.emplace(rows.getInt(0), Dialog{std::string(rows.getText(1)), static_cast<DialogType>(type)});
    }
    if (m_mapDialogs.empty()) LOG_ERROR("Assert failed: %s", "No have dialog cfg!");
}

BaseAllianceShopGoods* CfgObjCache::getBaseAllianceGoodsByGoodId(int goodsId) const {
    return findFirst(m_oShopGoods.getRows(), [goodsId](const auto& goods) { return goods.getGoodsid() == goodsId; });
}

BaseWonderLoc* CfgObjCache::getBaseWonderLocByNodeId(int nodeId) const {
    const NodePlace place = resolve(nodeId);
    return findFirst(m_vecWonderLocs, [&place](const BaseWonderLoc& wonder) {
        return place == NodePlace{wonder.getLand(), wonder.getThirdX(), wonder.getThirdY()};
    });
}

BaseWonderDat* CfgObjCache::getBaseWonderDatByNodeId(int nodeId) const {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    return wonder != nullptr ? m_oWonderDats.find(wonder->getWonderId()) : nullptr;
}

Point CfgObjCache::getCoordByType(int buildingType, int index) const {
    const BaseBuildLoc* slot = findFirst(m_oBuildLocs.getRows(), [buildingType, index](const BaseBuildLoc& row) {
        return row.getType() == buildingType && row.getIdx() == index;
    });
    return slot != nullptr ? Point{slot->getX(), slot->getY()} : Point{};
}

std::vector<Ref<Soldier>> CfgObjCache::getSoldierArray(int house, int buildingType) const {
    return collect(m_oSoldiers.getRows(), [house, buildingType](const Soldier& soldier) {
        return soldier.getRaceType() == house && soldier.getPreBuildingID() == buildingType;
    });
}

std::string CfgObjCache::getSoldierNameByType(int type) const {
    const Soldier* soldier = getSoldierByType(type);
    return soldier != nullptr ? soldier->getName() : std::string();
}

std::string CfgObjCache::getUnlockName(int buildingType, int buildingLevel) const {
    const Role* role = getMyRole();
    if (role == nullptr) return {};
    const int house = static_cast<int>(role->getRaceType());
    const Soldier* soldier = findFirst(m_oSoldiers.getRows(), [=](const Soldier& row) {
        return row.getRaceType() == house && row.getPreBuildingID() == buildingType &&
               row.getPreBuildingLevel() == buildingLevel;
    });
    return soldier != nullptr ? soldier->getName() : std::string();
}

int CfgObjCache::getWallDefendKills(int type) const {
    const Soldier* soldier = SoldierKind{type}.grade() == 4 ? getSoldierByType(type) : nullptr;
    return soldier != nullptr ? soldier->getPopulationKills() : 0;
}

BaseTrial* CfgObjCache::getBaseTrialByLevelAndMode(int level, int mode) const {
    return findFirst(m_oTrials.getRows(),
                     [level, mode](const BaseTrial& row) { return row.getLevel() == level && row.getType() == mode; });
}

int CfgObjCache::getMinRoleLvByStair(int stair) const {
    const BaseTrialRequire* row = m_oTrialRequires.find(stair);
    return row != nullptr ? row->getRoleLv() : 0;
}

std::vector<Ref<BaseSuitWeapon>> CfgObjCache::getBaseSuitWeaponBySuitType(int weaponId) const {
    return collect(m_oSuitWeapons.getRows(),
                   [weaponId](const BaseSuitWeapon& row) { return row.getWeapon1Id() == weaponId; });
}

std::vector<int> CfgObjCache::getRoleTechIDArray(int kind) const {
    std::vector<int> ids;
    if (kind != 1 && kind != 2) return ids;
    for (const Ref<BaseTech>& row : m_oTechs.getRows()) {
        if (row->getTechType() == kind) ids.push_back(row->getTechId());
    }
    return ids;
}

void CfgObjCache::checkRoleTechByBuilding(const Building& building) const {
    DataModel* model = DataModel::sharedInstance();
    if (model == nullptr) return;
    auto& techs = model->getTechArray();
    for (const int kind : {1, 2}) {
        for (const int id : getRoleTechIDArray(kind)) {
            if (building.getLevel() < getBaseTechByTechId(id)->getUnlockLevel()) continue;
            if (findFirst(techs, [id](const Tech& tech) { return tech.getTechId() == id; }) != nullptr) continue;
            techs.push_back(Tech::create());
            techs.back()->setTechId(id);
        }
    }
}

std::string CfgObjCache::getDialogInfoByStatusCode(int statusCode, DialogType& type) const {
    const auto found = m_mapDialogs.find(statusCode);
    type = found != m_mapDialogs.end() ? found->second.type : DialogType::Unknown;
    return found != m_mapDialogs.end() ? found->second.text : std::string();
}

std::string CfgObjCache::getDialogInfoByStatusCode(int statusCode) const {
    DialogType type{};
    return getDialogInfoByStatusCode(statusCode, type);
}
