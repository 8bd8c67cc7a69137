/*
 * Answers questions about configuration by searching the row tables that rowsOf hands out.
 * Look-ups by a table's key go through find, while those by other columns run through the rows in
 * table order, so their cost grows with the table. Some answers also depend on the player: the VIP
 * row and the name of an unlocked soldier need his role. checkRoleTechByBuilding is the one that
 * writes, as it adds technologies to the data model.
 */
#include "model/config/CfgObjCache.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/DialogCfg.h"
#include "model/DataModel.h"

namespace {

/// Kinds from here on are not soldiers of a house.
constexpr int kBehindTheHouses = 123'000;

}  // namespace

CfgObjCache& CfgObjCache::sharedInstance() {
    static auto* cache = new CfgObjCache;
    return *cache;
}

void CfgObjCache::RefreshCache() {
    database().beginEdition();
}

BaseSkill* CfgObjCache::getBaseSkillById(int id) const {
    return rowsOf<BaseSkill>().find(id);
}

BaseTechAlliance* CfgObjCache::getBaseTechAllianceById(int id) const {
    return rowsOf<BaseTechAlliance>().find(id);
}

const std::vector<Ref<BaseTechAlliance>>& CfgObjCache::getBaseTechAllianceArray() const {
    return rowsOf<BaseTechAlliance>().getRows();
}

BaseTech* CfgObjCache::getBaseTechByTechId(int techId) const {
    return rowsOf<BaseTech>().find(techId);
}

BaseVip* CfgObjCache::getBaseVipByVipLevel(int vipLevel) const {
    return rowsOf<BaseVip>().find(vipLevel);
}

BaseVip* CfgObjCache::getMyBaseVip() const {
    const Role* role = getMyRole();
    return role != nullptr ? getBaseVipByVipLevel(role->getVipInForce()) : nullptr;
}

BaseBuilding* CfgObjCache::getBaseBuildingById(int type) const {
    return rowsOf<BaseBuilding>().find(type);
}

BaseHero* CfgObjCache::getBaseHeroByHeroId(int heroId) const {
    return rowsOf<BaseHero>().find(heroId);
}

BaseBoss* CfgObjCache::getBaseBossById(int id) const {
    return rowsOf<BaseBoss>().find(id);
}

BaseRoleCfg* CfgObjCache::getBaseRoleCfgByLevel(int level) const {
    return rowsOf<BaseRoleCfg>().find(level);
}

BaseProperty* CfgObjCache::getBaseProperty(int id) const {
    return rowsOf<BaseProperty>().find(id);
}

BaseAllianceShopGoods* CfgObjCache::getBaseAllianceGoods(int id) const {
    return rowsOf<BaseAllianceShopGoods>().find(id);
}

BaseWild* CfgObjCache::getBaseWildById(int id) const {
    return rowsOf<BaseWild>().find(id);
}

BaseWildEx* CfgObjCache::getBaseWildExByNewId(int newId) const {
    return rowsOf<BaseWildEx>().find(newId);
}

// Each miss is logged, so callers that expect many unknown types should test the type first, as
// getWallDefendKills does.
Soldier* CfgObjCache::getSoldierByType(int type) const {
    Soldier* soldier = rowsOf<Soldier>().find(type);
    if (soldier == nullptr) LOG_DEBUG("Have not found Soldier by id:%d", type);
    return soldier;
}

BaseTrialAward* CfgObjCache::getBaseTrialAwardById(int id) const {
    return rowsOf<BaseTrialAward>().find(id);
}

const std::vector<Ref<BaseWeapon>>& CfgObjCache::getBaseWeapon() const {
    return rowsOf<BaseWeapon>().getRows();
}

const std::vector<Ref<BaseWeaponUpgrade>>& CfgObjCache::getBaseWeaponUpgrade() const {
    return rowsOf<BaseWeaponUpgrade>().getRows();
}

const std::vector<Ref<BaseWeaponQualityImprove>>& CfgObjCache::getBaseWeaponQualityImprove() const {
    return rowsOf<BaseWeaponQualityImprove>().getRows();
}

BaseWeapon* CfgObjCache::getBaseWeaponByID(int id) const {
    return rowsOf<BaseWeapon>().find(id);
}

BaseWeaponUpgrade* CfgObjCache::getBaseWeaponUpgradeByID(int id) const {
    return rowsOf<BaseWeaponUpgrade>().find(id);
}

std::optional<float> CfgObjCache::getHeroGrowth(int newId) const {
    const BaseHeroEx* variant = rowsOf<BaseHeroEx>().find(newId);
    return variant != nullptr ? std::optional(variant->getGrowth()) : std::nullopt;
}

// Goes by the goods' id and not by the row's own id, which getBaseAllianceGoods takes; hence the
// scan instead of find.
BaseAllianceShopGoods* CfgObjCache::getBaseAllianceGoodsByGoodId(int goodsId) const {
    return findFirst(rowsOf<BaseAllianceShopGoods>().getRows(),
                     [goodsId](const auto& goods) { return goods.getGoodsid() == goodsId; });
}

std::vector<Ref<BaseWonderLoc>> CfgObjCache::getBaseWonderLocArray() const {
    // This copies the list, though not the rows, because sorting the table's own list would change
    // the order for its other readers.
    auto wonders = rowsOf<BaseWonderLoc>().getRows();
    // Both coordinates are joined into one value by combine and the greatest comes first; rows
    // with equal values keep the table's order.
    std::stable_sort(wonders.begin(), wonders.end(), [](const auto& left, const auto& right) {
        return combine(left->getThirdX(), left->getThirdY()) > combine(right->getThirdX(), right->getThirdY());
    });
    return wonders;
}

// The node id is first resolved into a land and two coordinates, and a wonder matches only when
// all three agree. The same coordinates on another land are a different place.
BaseWonderLoc* CfgObjCache::getBaseWonderLocByNodeId(int nodeId) const {
    const NodePlace place = resolve(nodeId);
    return findFirst(rowsOf<BaseWonderLoc>().getRows(), [&place](const BaseWonderLoc& wonder) {
        return place == NodePlace{wonder.getLand(), wonder.getThirdX(), wonder.getThirdY()};
    });
}

BaseWonderDat* CfgObjCache::getBaseWonderDatByNodeId(int nodeId) const {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    return wonder != nullptr ? rowsOf<BaseWonderDat>().find(wonder->getWonderId()) : nullptr;
}

// A slot is known by its type and index together. One listed at (0, 0) can't be told from one that
// is missing.
Point CfgObjCache::getCoordByType(int buildingType, int index) const {
    const BaseBuildLoc* slot =
        findFirst(rowsOf<BaseBuildLoc>().getRows(), [buildingType, index](const BaseBuildLoc& row) {
            return row.getType() == buildingType && row.getIdx() == index;
        });
    return slot != nullptr ? Point{slot->getX(), slot->getY()} : Point{};
}

std::vector<Ref<Soldier>> CfgObjCache::getSoldierArray(int house, int buildingType) const {
    return collect(rowsOf<Soldier>().getRows(), [house, buildingType](const Soldier& soldier) {
        return soldier.getRaceType() == house && soldier.getPreBuildingID() == buildingType;
    });
}

std::string CfgObjCache::getSoldierNameByType(int type) const {
    const Soldier* soldier = getSoldierByType(type);
    return soldier != nullptr ? soldier->getName() : std::string();
}

// The limit itself is left out: type 122999 is listed, 123000 isn't.
std::vector<int> CfgObjCache::getSoldierTypes() const {
    std::vector<int> types;
    for (const Ref<Soldier>& soldier : rowsOf<Soldier>().getRows()) {
        if (soldier->getType() < kBehindTheHouses) types.push_back(soldier->getType());
    }
    return types;
}

// Without a role the house is unknown, and so the name is empty. The level must match exactly: a
// soldier unlocked at level 5 isn't named for level 6.
std::string CfgObjCache::getUnlockName(int buildingType, int buildingLevel) const {
    const Role* role = getMyRole();
    if (role == nullptr) return {};
    const int house = static_cast<int>(role->getRaceType());
    const Soldier* soldier = findFirst(rowsOf<Soldier>().getRows(), [=](const Soldier& row) {
        return row.getRaceType() == house && row.getPreBuildingID() == buildingType &&
               row.getPreBuildingLevel() == buildingLevel;
    });
    return soldier != nullptr ? soldier->getName() : std::string();
}

// The grade is tested before the look-up, so that kinds of other grades give 0 without a search or
// a logged miss.
int CfgObjCache::getWallDefendKills(int type) const {
    const Soldier* soldier = SoldierKind{type}.grade() == 4 ? getSoldierByType(type) : nullptr;
    return soldier != nullptr ? soldier->getPopulationKills() : 0;
}

BaseTrial* CfgObjCache::getBaseTrialByLevelAndMode(int level, int mode) const {
    return findFirst(rowsOf<BaseTrial>().getRows(),
                     [level, mode](const BaseTrial& row) { return row.getLevel() == level && row.getType() == mode; });
}

int CfgObjCache::getMinRoleLvByStair(int stair) const {
    const BaseTrialRequire* row = rowsOf<BaseTrialRequire>().find(stair);
    return row != nullptr ? row->getRoleLv() : 0;
}

// Searches from the end, so that the last of several rows with this level wins: with rows for
// levels 1, 2, 2 the third row answers for level 2.
BaseWeaponUpgrade* CfgObjCache::getBaseWeaponUpgradeByLevel(int level) const {
    const auto& rows = getBaseWeaponUpgrade();
    const auto last = std::find_if(rows.rbegin(), rows.rend(), [level](const Ref<BaseWeaponUpgrade>& row) {
        return row->getUpgradeLevel() == level;
    });
    return last != rows.rend() ? last->get() : nullptr;
}

std::vector<Ref<BaseSuitWeapon>> CfgObjCache::getBaseSuitWeaponBySuitType(int weaponId) const {
    return collect(rowsOf<BaseSuitWeapon>().getRows(),
                   [weaponId](const BaseSuitWeapon& row) { return row.getWeapon1Id() == weaponId; });
}

std::vector<int> CfgObjCache::getRoleTechIDArray(int kind) const {
    std::vector<int> ids;
    // Other kinds give an empty list, even if the table has rows of them.
    if (kind != 1 && kind != 2) return ids;
    for (const Ref<BaseTech>& row : rowsOf<BaseTech>().getRows()) {
        if (row->getTechType() == kind) ids.push_back(row->getTechId());
    }
    return ids;
}

// Only the building's level is compared, not its type, so the caller has to pass the building that
// the technologies belong to. Nothing happens before the data model exists.
void CfgObjCache::checkRoleTechByBuilding(const Building& building) const {
    DataModel* model = DataModel::sharedInstance();
    if (model == nullptr) return;
    auto& techs = model->getTechArray();
    for (const int kind : {1, 2}) {
        for (const int id : getRoleTechIDArray(kind)) {
            if (building.getLevel() < getBaseTechByTechId(id)->getUnlockLevel()) continue;
            // Technologies that the player has keep their level, and a repeated call adds nothing
            // twice. The search also sees those added in this loop.
            if (findFirst(techs, [id](const Tech& tech) { return tech.getTechId() == id; }) != nullptr) continue;
            techs.push_back(Tech::create());
            techs.back()->setTechId(id);
        }
    }
}

std::string CfgObjCache::getDialogInfoByStatusCode(int statusCode, DialogType& type) const {
    // Unknown, the highest type, is the starting limit that each accepted row lowers, and it is
    // what the caller gets when no row matches. For rows of types 3, 1, 1 the first is taken, the
    // second replaces it, and the third is refused because 1 isn't below 1.
    type = DialogType::Unknown;
    std::string text;
    for (const Ref<DialogCfg>& row : rowsOf<DialogCfg>().getRows()) {
        // Of several texts for one code the one of the lowest type counts.
        const auto rowType = static_cast<DialogType>(row->getMsgType());
        if (row->getStatusCode() != statusCode || rowType < DialogType::Logged || rowType >= type) continue;
        type = rowType;
        text = row->getMsgInfo();
    }
    return text;
}

std::string CfgObjCache::getDialogInfoByStatusCode(int statusCode) const {
    DialogType type{};
    return getDialogInfoByStatusCode(statusCode, type);
}
