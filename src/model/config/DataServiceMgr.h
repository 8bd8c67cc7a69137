#pragma once

#include "localdb/rows/AllianceCfg.h"
#include "localdb/rows/BaseTraining.h"
#include "localdb/rows/Soldier.h"
#include "model/city/Building.h"
#include "model/city/Buildings.h"
#include "model/heroes/Skill.h"
#include "model/shop/Goods.h"
#include "model/social/Email.h"

/// One place for small questions of screens to the local database: to the mailbox, and to configuration tables.
/// Look-ups that find nothing give null, "", an empty list or 0. The model's own files ask each subject.
class DataServiceMgr {
public:
    static DataServiceMgr& sharedInstance();

    // Mails of the current server and role.
    std::vector<Ref<Email>> getPersonalEmailArr();
    std::vector<Ref<Email>> getBattleEmailArr();
    std::vector<Ref<Email>> getCollectEmailArr();
    void refreashUnreadEmailCount();

    /// The configuration of a building type at a level from 1 to 120.
    Buildings* getBuildings(int type, int level);
    /// What a building gives at its level, as in getBuildings<TownHall>(hall); null without a building, too.
    template <class T>
    const T* getBuildings(const Building* building) {
        return ::getBuildings<T>(building);
    }
    Soldier* getSoldier(int type);
    const std::vector<Ref<BaseTraining>>& getTraining();
    int getHeroExperienceCfg(int level);
    Ref<Skill> getSkillById(int id);

    /// The coins that each level of an alliance technology costs.
    std::vector<int> getAllianceTechUpgradeCfg();
    Ref<AllianceCfg> getAllianceCfgByLevel(int level) { return AllianceCfg::create(level); }

    std::vector<Ref<Goods>> getGoodsCfg();
};
