/*
 * Lets queues, regained actions, daily counts, farms and troops share one clock, to show that they
 * keep pace together. The model is filled first, then the resource manager and the cooling manager
 * are made, and the server's values are synced last. From there the tests differ in how time
 * moves: second by second, in a jump forward, backward, or with extra ticks in one second. Stored
 * ends and counts must come out right in all four.
 */
#include "model/Rooms.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceMgr.h"
#include "tests/model/ModelTest.h"

/// A player whose queues, counters, farms and troops all run at once.
class DayTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        // Limits of ten hours let the tech queue hold its 36000 seconds.
        addRows("base_hall(ID,BuildingLevel,BuildingCoolTime,TechCoolTime)", "(10000,1,36000,36000)");
        addRows("base_storage", "(10001,1,0,0,0,50000)");
        addRows("base_farmland", "(10012,1,0,0,0,7200)");
        addRows("base_smeltland", "(10013,1,0,0,0,3600)");
        addRows("base_soldier(Type,PreBuildingID,Population)", "(120150,10009,1)");
        for (const int type : {10000, 10001, 10012, 10013}) addBuilding(type, 1, type);
        // The 3600 soldiers eat one grain an hour each. Of the 7200 that the farm yields, 3600
        // remain, which is one a second, the same as the iron.
        addTroop(1, TroopType::Ungrouped, {makeTeam(120150, 3600)});
        createRooms();
        ResourceMgr::createInstance();
        m_pCooling = CoolingManager::createInstance();
        CoolingManager::CoolCountInfo info;
        info.levies = {10, 3600};
        info.tavernRefreshes = {6, 0};
        info.quickTrainings = {12, 0};
        info.copyAttempts = {12, 0};
        info.freeWishes = {1, now()};
        m_pCooling->syncServerCoolCountInfo(info);
        m_pCooling->syncServerCoolQueneTime({5400, 0, 0}, {36000, 0, 0});
        m_pCooling->setForceLevyTime(3, now());
    }

    CoolingManager* m_pCooling = nullptr;
};

// Queues and levies change one second after their time, so the hour itself still shows the old
// state: at hour 1 the levy due is missing, and at hour 10 research still runs. Daily counts
// change at midnight exactly, which is hour 12.
TEST_F(DayTest, EverythingHappensInItsSecond) {
    struct State {
        int hour;
        int grain;
        int iron;
        bool builds;
        bool researches;
        int levies;
        int forcedLevies;
        int wishes;
    };
    // The day begins at noon; the storage is full in the night.
    const State states[] = {{1, 3600, 3600, true, true, 10, 3, 1},      {2, 7200, 7200, false, true, 11, 3, 1},
                            {10, 36000, 36000, false, true, 12, 3, 1},  {11, 39600, 39600, false, false, 12, 3, 1},
                            {12, 43200, 43200, false, false, 12, 0, 5}, {24, 50000, 50000, false, false, 12, 0, 5}};
    for (const State& state : states) {
        // Passes only the seconds since the previous row, so each state builds on the one before.
        // By hour 24 the stock would be 86400 and is held at the 50000 of the storage.
        pass(static_cast<int>((kNoon + state.hour * kHour - now()) / kSecond));
        SCOPED_TRACE(state.hour);
        EXPECT_EQ(m_pCity->getTotalGrain(), state.grain);
        EXPECT_EQ(m_pCity->getTotalIron(), state.iron);
        EXPECT_EQ(m_pCooling->isBuildBusy(1), state.builds);
        EXPECT_EQ(m_pCooling->isTechBusy(1), state.researches);
        EXPECT_EQ(m_pCooling->getLevyCount().count, state.levies);
        EXPECT_EQ(m_pCooling->getForceLevyTimes(), state.forcedLevies);
        EXPECT_EQ(m_pCooling->getFreeWishCount(), state.wishes);
    }
}

TEST_F(DayTest, APauseLosesNothing) {
    m_pCooling->reduceTrainingCount();
    m_pCooling->reduceTrainingCount();
    // A single tick follows five hours. The build queue of an hour and a half is over, and
    // research has five of its ten hours left.
    setNow(now() + 5 * kHour);
    post("event_timing_done");
    EXPECT_FALSE(m_pCooling->isBuildBusy(1));
    EXPECT_TRUE(m_pCooling->isTechBusy(1));
    EXPECT_EQ(m_pCooling->getTechCoolingTimeByIndex(1), now() + 5 * kHour);
    // What grew meanwhile is the server's to tell; from then on it grows as before.
    EXPECT_EQ(m_pCity->getTotalGrain(), 0);
    // This is the second tick after the gap. Levies and trainings return one per tick, so both
    // reach their maximum here.
    pass(1);
    EXPECT_EQ(m_pCity->getTotalGrain(), 1);
    EXPECT_EQ(m_pCooling->getLevyCount().count, 12);
    EXPECT_TRUE(m_pCooling->isTrainingCountMax());
}

// The levy gained after 3601 seconds and the grain stay, and ticks at the earlier time add
// nothing. The build end is a fixed point in time and does not move with the clock.
TEST_F(DayTest, AClockThatJumpsBackTakesNothing) {
    pass(3601);
    setNow(now() - 2 * kHour);
    post("event_timing_done");
    post("event_timing_done");
    EXPECT_EQ(m_pCooling->getLevyCount().count, 11);
    EXPECT_EQ(m_pCooling->getBuildCoolingTimeByIndex(1), kNoon + 5400 * kSecond);
    EXPECT_EQ(m_pCity->getTotalGrain(), 3601);
}

// Extra ticks find no time passed, so neither the count nor the countdown of the next levy may
// move.
TEST_F(DayTest, TwoTicksInASecondCountOnce) {
    pass(3601);
    for (int i = 0; i < 3; ++i) post("event_timing_done");
    EXPECT_EQ(m_pCooling->getLevyCount().count, 11);
    EXPECT_EQ(m_pCooling->getLevyCount().next, (TimeLeft{0, 59, 59}));
    EXPECT_TRUE(m_pCooling->isBuildBusy(1));
}
