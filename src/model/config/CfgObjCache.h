#pragma once

#include <optional>

#include "engine/core/Geometry.h"
#include "localdb/rows/BaseAllianceShopGoods.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/BaseSuitWeapon.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "localdb/rows/BaseTrial.h"
#include "localdb/rows/BaseTrialAward.h"
#include "localdb/rows/BaseTrialRequire.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponQualityImprove.h"
#include "localdb/rows/BaseWeaponUpgrade.h"
#include "localdb/rows/BaseWild.h"
#include "localdb/rows/BaseWildEx.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "localdb/rows/Soldier.h"

class Building;

/// How the player is shown a reply's status code.
enum class DialogType { Logged = 0, Toast = 1, Silent = 2, Fatal = 3, Unknown = 4 };

/// The configuration rows by what the game looks for. Look-ups that find nothing give null, "" or 0. It keeps nothing
/// itself: every row comes from rowsOf.
class CfgObjCache {
public:
    static CfgObjCache& sharedInstance();
    /// The tables have changed, as with the language: each is read anew at its next use.
    void RefreshCache();

    BaseSkill* getBaseSkillById(int id) const;
    BaseTechAlliance* getBaseTechAllianceById(int id) const;
    const std::vector<Ref<BaseTechAlliance>>& getBaseTechAllianceArray() const;
    BaseTech* getBaseTechByTechId(int techId) const;
    BaseVip* getBaseVipByVipLevel(int vipLevel) const;
    /// What the higher of the player's two VIP levels grants; null below level 1.
    BaseVip* getMyBaseVip() const;
    BaseBuilding* getBaseBuildingById(int type) const;
    BaseHero* getBaseHeroByHeroId(int heroId) const;
    /// What a variant of a hero grows by before it rolled a growth of its own; nothing when there is no such variant.
    std::optional<float> getHeroGrowth(int newId) const;
    BaseBoss* getBaseBossById(int id) const;
    BaseRoleCfg* getBaseRoleCfgByLevel(int level) const;
    BaseProperty* getBaseProperty(int id) const;
    BaseAllianceShopGoods* getBaseAllianceGoods(int id) const;
    BaseAllianceShopGoods* getBaseAllianceGoodsByGoodId(int goodsId) const;

    // Wild land and wonders.
    BaseWild* getBaseWildById(int id) const;
    BaseWildEx* getBaseWildExByNewId(int newId) const;
    /// The easternmost ones of the map first.
    std::vector<Ref<BaseWonderLoc>> getBaseWonderLocArray() const;
    BaseWonderLoc* getBaseWonderLocByNodeId(int nodeId) const;
    BaseWonderDat* getBaseWonderDatByNodeId(int nodeId) const;
    /// Where a building slot lies on the city map; (0, 0) when it is not listed.
    Point getCoordByType(int buildingType, int index) const;

    // Soldiers.
    Soldier* getSoldierByType(int type) const;
    std::vector<Ref<Soldier>> getSoldierArray(int house, int buildingType) const;
    std::string getSoldierNameByType(int type) const;
    /// The kind of the player's house that a building unlocks at a level.
    std::string getUnlockName(int buildingType, int buildingLevel) const;
    /// The kinds of the three houses, in the table's order.
    std::vector<int> getSoldierTypes() const;
    /// How much population one wall defence kills; 0 for other soldiers.
    int getWallDefendKills(int type) const;

    // The temple's trial.
    BaseTrial* getBaseTrialByLevelAndMode(int level, int mode) const;
    BaseTrialAward* getBaseTrialAwardById(int id) const;
    int getMinRoleLvByStair(int stair) const;

    // Equipment. Of several rows with one id the last one counts.
    const std::vector<Ref<BaseWeapon>>& getBaseWeapon() const;
    const std::vector<Ref<BaseWeaponUpgrade>>& getBaseWeaponUpgrade() const;
    const std::vector<Ref<BaseWeaponQualityImprove>>& getBaseWeaponQualityImprove() const;
    BaseWeapon* getBaseWeaponByID(int id) const;
    BaseWeaponUpgrade* getBaseWeaponUpgradeByID(int id) const;
    BaseWeaponUpgrade* getBaseWeaponUpgradeByLevel(int level) const;
    /// The rows of the set that begins with this piece.
    std::vector<Ref<BaseSuitWeapon>> getBaseSuitWeaponBySuitType(int weaponId) const;

    // Technologies.
    /// The ids of the role technologies of kind 1 or 2.
    std::vector<int> getRoleTechIDArray(int kind) const;
    /// Gives the player, at level 0, the technologies that a building has unlocked.
    void checkRoleTechByBuilding(const Building& building) const;

    // Status codes of replies.
    std::string getDialogInfoByStatusCode(int statusCode, DialogType& type) const;
    std::string getDialogInfoByStatusCode(int statusCode) const;

private:
    CfgObjCache() = default;
};
