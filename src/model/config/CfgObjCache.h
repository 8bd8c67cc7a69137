#pragma once

#include <array>
#include <map>
#include <optional>

#include "engine/core/Geometry.h"
#include "localdb/RowTable.h"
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
#include "localdb/rows/BaseVipGift.h"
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

/// The configuration rows that the game asks for all the time. Look-ups that find nothing give null, "" or 0. Rows that
/// somebody holds stay valid when the cache is filled anew.
class CfgObjCache {
public:
    /// Filled on first use.
    static CfgObjCache& sharedInstance();
    /// Reads every table again, after a change of the language.
    void RefreshCache();

    BaseSkill* getBaseSkillById(int id) const { return m_oSkills.find(id); }
    BaseTechAlliance* getBaseTechAllianceById(int id) const { return m_oAllianceTechs.find(id); }
    const std::vector<Ref<BaseTechAlliance>>& getBaseTechAllianceArray() const { return m_oAllianceTechs.getRows(); }
    BaseTech* getBaseTechByTechId(int techId) const { return m_oTechs.find(techId); }
    BaseVip* getBaseVipByVipLevel(int vipLevel) const { return m_oVips.find(vipLevel); }
    BaseBuilding* getBaseBuildingById(int type) const { return m_oBuildings.find(type); }
    BaseHero* getBaseHeroByHeroId(int heroId) const { return m_oHeroes.find(heroId); }
    /// What a variant of a hero grows by before it rolled a growth of its own; nothing when there is no such variant.
    std::optional<float> getHeroGrowth(int newId) const;
    BaseBoss* getBaseBossById(int id) const { return m_oBosses.find(id); }
    BaseRoleCfg* getBaseRoleCfgByLevel(int level) const { return m_oRoleCfgs.find(level); }
    BaseProperty* getBaseProperty(int id) const { return m_oProperties.find(id); }
    BaseAllianceShopGoods* getBaseAllianceGoods(int id) const { return m_oShopGoods.find(id); }
    BaseAllianceShopGoods* getBaseAllianceGoodsByGoodId(int goodsId) const;

    // Wild land and wonders.
    BaseWild* getBaseWildById(int id) const { return m_oWilds.find(id); }
    BaseWildEx* getBaseWildExByNewId(int newId) const { return m_oWildExs.find(newId); }
    /// The easternmost ones of the map first.
    const std::vector<Ref<BaseWonderLoc>>& getBaseWonderLocArray() const { return m_vecWonderLocs; }
    BaseWonderLoc* getBaseWonderLocByNodeId(int nodeId) const;
    BaseWonderDat* getBaseWonderDatByNodeId(int nodeId) const;
    /// Where a building slot lies on the city map; (0, 0) when it is not listed.
    Point getCoordByType(int buildingType, int index) const;

    // Soldiers.
    Soldier* getSoldierByType(int type) const { return m_oSoldiers.find(type); }
    std::vector<Ref<Soldier>> getSoldierArray(int house, int buildingType) const;
    std::string getSoldierNameByType(int type) const;
    /// The kind of the player's house that a building unlocks at a level.
    std::string getUnlockName(int buildingType, int buildingLevel) const;
    /// The kinds of the three houses, in the table's order.
    const std::vector<int>& getSoldierTypes() const { return m_vecSoldierTypes; }
    /// How much population one wall defence kills; 0 for other soldiers.
    int getWallDefendKills(int type) const;

    // The temple's trial.
    BaseTrial* getBaseTrialByLevelAndMode(int level, int mode) const;
    BaseTrialAward* getBaseTrialAwardById(int id) const { return m_oTrialAwards.find(id); }
    const std::vector<Ref<BaseTrialRequire>>& getBaseTrialRequireArray() const { return m_oTrialRequires.getRows(); }
    int getMinRoleLvByStair(int stair) const;

    // Equipment. Of several rows with one id the last one counts.
    const std::vector<Ref<BaseWeapon>>& getBaseWeapon() const { return m_oWeapons.getRows(); }
    const std::vector<Ref<BaseWeaponUpgrade>>& getBaseWeaponUpgrade() const { return m_oWeaponUpgrades.getRows(); }
    const std::vector<Ref<BaseWeaponQualityImprove>>& getBaseWeaponQualityImprove() const {
        return m_oWeaponQualities.getRows();
    }
    BaseWeapon* getBaseWeaponByID(int id) const { return m_oWeapons.find(id); }
    BaseWeaponUpgrade* getBaseWeaponUpgradeByID(int id) const { return m_oWeaponUpgrades.find(id); }
    BaseWeaponUpgrade* getBaseWeaponUpgradeByLevel(int level) const { return m_oWeaponUpgradeLevels.find(level); }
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
    void loadHeroGrowths();
    void loadDialogs();

    RowTable<BaseSkill> m_oSkills{&BaseSkill::getId};
    RowTable<BaseTechAlliance> m_oAllianceTechs{&BaseTechAlliance::getId};
    RowTable<BaseTech> m_oTechs{&BaseTech::getTechId};
    RowTable<BaseWonderDat> m_oWonderDats{&BaseWonderDat::getWonderId};
    RowTable<BaseBuildLoc> m_oBuildLocs{&BaseBuildLoc::getType};
    RowTable<BaseWild> m_oWilds{&BaseWild::getId};
    RowTable<BaseWildEx> m_oWildExs{&BaseWildEx::getNewId};
    RowTable<BaseVip> m_oVips{&BaseVip::getVipLevel};
    RowTable<BaseVipGift> m_oVipGifts{&BaseVipGift::getVipLevel};
    RowTable<BaseBuilding> m_oBuildings{&BaseBuilding::getId};
    RowTable<BaseHero> m_oHeroes{&BaseHero::getHeroId};
    RowTable<BaseBoss> m_oBosses{&BaseBoss::getId};
    RowTable<Soldier> m_oSoldiers{&Soldier::getType};
    RowTable<BaseRoleCfg> m_oRoleCfgs{&BaseRoleCfg::getLevel};
    RowTable<BaseProperty> m_oProperties{&BaseProperty::getId};
    RowTable<BaseAllianceShopGoods> m_oShopGoods{&BaseAllianceShopGoods::getId};
    RowTable<BaseTrial> m_oTrials{&BaseTrial::getId};
    RowTable<BaseTrialAward> m_oTrialAwards{&BaseTrialAward::getId};
    RowTable<BaseTrialRequire> m_oTrialRequires{&BaseTrialRequire::getId};
    RowTable<BaseWeapon> m_oWeapons{&BaseWeapon::getId, Match::Last};
    RowTable<BaseSuitWeapon> m_oSuitWeapons{&BaseSuitWeapon::getId};
    RowTable<BaseWeaponUpgrade> m_oWeaponUpgrades{&BaseWeaponUpgrade::getId, Match::Last};
    RowTable<BaseWeaponUpgrade> m_oWeaponUpgradeLevels{&BaseWeaponUpgrade::getUpgradeLevel, Match::Last};
    RowTable<BaseWeaponQualityImprove> m_oWeaponQualities{&BaseWeaponQualityImprove::getId};
    std::vector<Ref<BaseWonderLoc>> m_vecWonderLocs;
    std::vector<int> m_vecSoldierTypes;
    std::unordered_map<int, float> m_mapHeroGrowths;

    struct Dialog {
        std::string text;
        DialogType type;
    };
    std::unordered_map<int, Dialog> m_mapDialogs;
};
