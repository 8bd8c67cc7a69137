/*
 * Forwards calls from one object to the singletons that hold the data. The constructor creates the
 * rooms and the destructor purges them, so the calls that go to them belong between the two. Some
 * calls bypass the rooms: the tavern lies with the city, the days of absence and the worship time
 * with the role, and two flags are static members of other classes. The methods are const because
 * this object has no state, though many of them change what lies behind it.
 */
#pragma once

#include "model/DataModel.h"
#include "model/activities/Achievements.h"
#include "model/activities/CopyRun.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/DailyMissions.h"
#include "model/heroes/HeroLessons.h"
#include "model/shop/Backpack.h"
#include "model/shop/DailyRecharge.h"
#include "model/shop/TreasureDraw.h"
#include "model/social/SensitiveWords.h"

/// One place where screens find what several subjects keep of the player. It makes their rooms, ends them, and holds
/// nothing itself. The model's own files go to the rooms.
class WelfareMgr : public Object, public SessionSingleton<WelfareMgr> {
public:
    // Has to run before the private accessors below are used, as they dereference the singletons
    // without a test.
    WelfareMgr();
    ~WelfareMgr() override;

    // Props.

    std::vector<Ref<Property>>& getMyAllProperty() const { return backpack().getMyAllProperty(); }
    int getPropertyCount(int id) const { return backpack().getPropertyCount(id); }
    // The default change is an empty PropertyChange; TrialMgr, for one, passes {.animate = true}.
    bool saveProperty(int id, int count, const PropertyChange& change = {}) const {
        return backpack().saveProperty(id, count, change);
    }

    // The daily recharge event, and its rewards.

    std::vector<Ref<Property>>& getPropsArrForRecharge() const { return recharge().getPropsArrForRecharge(); }
    // Appends to the room's own vector through the reference that the getter returns. Nothing is
    // checked here, so adding a reward twice lists it twice.
    void addPropsForRecharge(const Ref<Property>& reward) const { getPropsArrForRecharge().push_back(reward); }
    int64_t getDailyRechargeEventExpireTime() const { return recharge().getDailyRechargeEventExpireTime(); }
    void setDailyRechargeEventExpireTime(int64_t time) const { recharge().setDailyRechargeEventExpireTime(time); }
    int getDailyEventRechargeMoney() const { return recharge().getDailyEventRechargeMoney(); }
    void setDailyEventRechargeMoney(int money) const { recharge().setDailyEventRechargeMoney(money); }
    int getDailyRechargedSum() const { return recharge().getDailyRechargedSum(); }
    void setDailyRechargedSum(int sum) const { recharge().setDailyRechargedSum(sum); }

    // Missions, achievements, and what the login says.

    std::vector<Ref<Mission>>& getDaliyMission() const { return missions().getDaliyMission(); }
    void saveMissionDaliy(const Ref<Mission>& mission) const { missions().saveMissionDaliy(mission); }
    void removeMissionDaliy(int id) const { missions().removeMissionDaliy(id); }
    // The flag is static in Mission, so it holds for all missions at once.
    void setMissionLastLogin(bool isFromLogin) const { Mission::sm_bIsFromLogin = isFromLogin; }
    std::vector<Ref<Fruition>>& getFruition() const { return Achievements::sharedInstance()->getFruition(); }
    void saveFruition(int id, int type, GiftStatus status, int progress) const {
        Achievements::sharedInstance()->saveFruition(id, type, status, progress);
    }
    // Both tavern calls go through getMyCity() without a test, so the city has to be there first.
    const Ref<Tavern>& getTavern() const { return getMyCity()->getTavern(); }
    void setTavern(const Ref<Tavern>& tavern) const { getMyCity()->setTavern(tavern); }
    // The reference isn't const: writing to it changes the data of the run directly, without
    // setProfileData.
    ProfileData& getCopyData() const { return copies().getCopyData(); }
    void setProfileData(const ProfileData& profile) const { copies().setProfileData(profile); }
    std::string profileToString() const { return copies().profileToString(); }
    // The role is used without a test here and in the next three methods, so it has to be loaded.
    int getBackGameDays() const { return getMyRole()->getBackGameDays(); }
    void setBackGameDays(int days) const { getMyRole()->setBackGameDays(days); }
    int64_t getLastWorshipTime() const { return getMyRole()->getLastWorshipTime(); }
    void setLastWorshipTime(int64_t time) const { getMyRole()->setLastWorshipTime(time); }

    // Choices that screens remember for the session.

    bool getSpeedTrainAutoBuy() const { return HeroLessons::sm_bPaysUnasked; }
    // HeroLessons isn't among the rooms that the constructor makes. The choice is a static member
    // there, so it needs no instance.
    void setSpeedTrainAutoBuy(bool isChosen) const { HeroLessons::sm_bPaysUnasked = isChosen; }

    // Words that must not be written.

    bool hasForbidden(std::string_view text) const { return SensitiveWords::sharedInstance()->hasForbidden(text); }
    // Takes the text by value and moves it on, so the caller's own string stays as it was.
    std::string filterSensitiveWord(std::string text) const {
        return SensitiveWords::sharedInstance()->filterSensitiveWord(std::move(text));
    }

    // What the next levels of buildings take.

    NeedResource* getNeedResourceByType(int type) const {
        return UpgradeNeeds::sharedInstance()->getNeedResourceByType(type);
    }

    // How many requests wait for an answer: to join the alliance, and its members' for help with their queues.

    int getAllianceRequestCount() const { return requests().getAllianceRequestCount(); }
    // The count lies in WaitingRequests, where the answers in AllianceOrders lower it by one
    // directly. Whoever reads it here sees that too.
    void setAllianceRequestCount(int count) const { requests().setAllianceRequestCount(count); }
    int getAllianceCoolingHelpCount() const { return requests().getAllianceCoolingHelpCount(); }
    void setAllianceCoolingHelpCount(int count) const { requests().setAllianceCoolingHelpCount(count); }
    void reqGetAllianceRequestInfo() const { requests().reqGetAllianceRequestInfo(); }

private:
    // These shorten the forwards above. They return references to the singletons and keep no
    // copies, so a call reaches the instance that exists at that moment.
    static Backpack& backpack() { return *Backpack::sharedInstance(); }
    static DailyRecharge& recharge() { return *DailyRecharge::sharedInstance(); }
    static DailyMissions& missions() { return *DailyMissions::sharedInstance(); }
    static CopyRun& copies() { return *CopyRun::sharedInstance(); }
    static WaitingRequests& requests() { return *WaitingRequests::sharedInstance(); }
};
