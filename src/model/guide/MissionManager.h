#pragma once

#include <set>
#include <vector>

#include "base/SessionSingleton.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/Field.h"
#include "model/guide/MissionDeed.h"
#include "net/Request.h"

class getOccupyCityCount;

/// Finds out when the main line's current mission is fulfilled. It stays the current one until its reward is taken.
class MissionManager : public Object, public SessionSingleton<MissionManager> {
public:
    MissionManager();

    /// The city whose buildings count.
    void changeCity(int index) { m_iCity = index; }
    /// Begins a mission. The player may have fulfilled it already.
    void changeMission(int id);

    /// The answer to this message was applied.
    void testFinish(MessageName message, const MissionDeed& deed = {});

    /// The server knows that the player has done it, maybe before it comes up.
    void tickOff(int id);
    /// Whether the current mission was fulfilled when it came up.
    bool wasDoneBefore() const;
    /// Those whose rewards wait: the current one, and what comes after it as far as the player has long done it.
    std::vector<Ref<MissionPrimaryCfg>> findFulfilled() const;
    /// The first mission that he still has something to do for.
    int getFirstToDo() const;
    /// How many more of them he takes with the same tap.
    FIELD(int, MoreClaims)
    /// The last mission whose reward he has seen elsewhere: it comes by itself.
    FIELD(int, SeenReward)

    // Deeds that have no message of their own.

    void joinAlliance();
    void readReport();
    /// The lord has reached another level.
    void raiseLord();
    /// A hero gained experience, or is new.
    void addHeroExperience();
    void bindAccount();
    /// The player looks at a famous town.
    void getSuperCity();

    /// Somebody who could lead a troop.
    static bool hasFreeHero();
    /// So many of a type, each of this level at least.
    bool hasBuildings(int type, int count, int level) const;
    /// What a mission asks for, also one that comes later.
    bool hasLongDone(const MissionPrimaryCfg& mission) const;

private:
    /// Missions name what triggers them by its service and event.
    void testFinish(int service, int event, const MissionDeed& deed);
    void saveMissionFinish();
    void finishIf(bool isFulfilled);
    void testAlreadyFinish();
    bool isJudgedByState(StateCondition condition) const;

    // Whether the mission is fulfilled.

    bool isFulfilledByState(const MissionPrimaryCfg& mission) const;
    /// Counts the deed, so that the next login tells of it as well.
    bool isFulfilledBy(const MissionDeed& deed);
    bool hasBothBuildings(const MissionPrimaryCfg& mission) const;
    /// That counts whenever a troop got its hero.
    static bool hasLedTroop();

    // Conditions that only the server knows.

    void reqOccupyCityCount();
    void respOccupyCityCount(const getOccupyCityCount& cities);
    void reqGetCopyProcess();

    /// Null when there is none, or the tables lack it.
    Ref<MissionPrimaryCfg> m_pMission;
    int m_iCity = 0;
    std::set<int> m_setTicked;
    int m_iDoneBefore = 0;
    /// How often the player has done what the mission asks for.
    int64_t m_lProgress = 0;
};
