#pragma once

#include <algorithm>

#include "base/SessionSingleton.h"
#include "model/activities/Fruition.h"
#include "model/city/Storage.h"
#include "model/city/Tavern.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/Mission.h"
#include "model/shop/Property.h"
#include "model/social/SensitiveWords.h"

class args;

/// The last run through a copy of the dungeon; id 0 for none.
struct ProfileData {
    int64_t id = 0;
    int level = 0;
    int64_t heroid = 0;
    int gate = 0;
    int troopSize = 0;
    /// The copy's heroes still have something to say.
    bool isOpenDialog = false;
};

/// How a change of a prop is shown.
struct PropertyChange {
    /// A gain flies to where it is kept, one after the other.
    bool animate = false;
    /// It only flies: the inventory stays as it is.
    bool onlyShow = false;
    /// Of equipment, for the picture.
    int quality = 0;
};

/// State of the player that belongs to no single record.
class WelfareMgr : public Object, public SessionSingleton<WelfareMgr> {
public:
    WelfareMgr();
    ~WelfareMgr() override;

    /// The most grain, and the most iron, that the main city keeps.
    int getStorageMax() const { return ::getStorageMax(); }

    // Props.

    RECORDS(Property, MyAllProperty)
    int getPropertyCount(int id) const;

    /// Changes how many the player holds of a prop. Coins, diamonds and soul fragments go to the lord's treasures.
    /// False when nothing may change: there are too few, or it was only to be shown.
    bool saveProperty(int id, int count, const PropertyChange& change = {});

    // The daily recharge event, and its rewards.

    RECORDS(Property, PropsArrForRecharge)
    void addPropsForRecharge(const Ref<Property>& reward) { m_vecPropsArrForRecharge.push_back(reward); }
    /// Server milliseconds; 0 without an event.
    FIELD(int64_t, DailyRechargeEventExpireTime)
    FIELD(int, DailyEventRechargeMoney, 1)
    FIELD(int, DailyRechargedSum)

    // Missions, achievements, and what the login says.

    RECORDS(Mission, DaliyMission)
    void saveMissionDaliy(const Ref<Mission>& mission) { m_vecDaliyMission.push_back(mission); }
    void removeMissionDaliy(int id);
    /// The main line's mission came with the login.
    FIELD(bool, MissionLastLogin)
    RECORDS(Fruition, Fruition)
    void saveFruition(int id, int type, GiftStatus status, int progress);
    /// Null until the tavern has offered heroes.
    FIELD(Ref<Tavern>, Tavern)
    ProfileData& getCopyData() { return m_oCopyData; }
    void setProfileData(const ProfileData& profile) { m_oCopyData = profile; }
    std::string profileToString() const;
    /// How long a returning player was away; 0 for others.
    FIELD(int, BackGameDays)
    /// Server milliseconds.
    FIELD(int64_t, LastWorshipTime)

    // Choices that screens remember for the session.

    FIELD(bool, CopyAutoBuy)
    FIELD(bool, SpeedTrainAutoBuy)
    FIELD(bool, ShopWish, true)
    FIELD(bool, TenFlok, true)
    FIELD(bool, TenKing, true)

    // Words that must not be written.

    bool hasForbidden(std::string_view text) const { return m_oWords.hasForbidden(text); }
    std::string filterSensitiveWord(std::string text) const { return m_oWords.filterSensitiveWord(std::move(text)); }

    // What the next levels of buildings take.

    NeedResource* getNeedResourceByType(int type) { return m_oNeeds.getNeedResourceByType(type); }
    void setNeedResource(const Ref<NeedResource>& need) { m_oNeeds.setNeedResource(need); }

    // How many requests wait for an answer: to join the alliance, and its members' for help with their queues.

    int getAllianceRequestCount() const { return m_iAllianceRequestCount; }
    void setAllianceRequestCount(int count) { m_iAllianceRequestCount = std::max(0, count); }
    int getAllianceCoolingHelpCount() const { return m_iAllianceCoolingHelpCount; }
    void setAllianceCoolingHelpCount(int count) { m_iAllianceCoolingHelpCount = std::max(0, count); }
    void reqGetAllianceRequestInfo();

private:
    void addProperty(int id, int count);
    void respGetAllianceRequestInfo(const args& reply);

    ProfileData m_oCopyData;
    SensitiveWords m_oWords;
    UpgradeNeeds m_oNeeds;
    int m_iAllianceRequestCount = 0;
    int m_iAllianceCoolingHelpCount = 0;
};
