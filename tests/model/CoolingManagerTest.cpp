/*
 * Drives the manager of build and research queues, regained free actions and daily counts through
 * a clock that the tests move themselves. State usually enters as the server would send it,
 * through the sync calls, then time passes with pass, or jumps with setNow, and the getters are
 * compared with worked out times. Ticks arrive as event_timing_done; setNow alone moves the clock
 * without one, which is how missed ticks are played. The later fixture adds a server, so that paid
 * clears go through a request and an answer before anything changes.
 */
#include "model/city/CoolingManager.h"

#include "net/Request.h"
#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

// Lets EXPECT_EQ compare shown queues. It stands beside CoolingManager and not inside the fixture,
// since the test library finds it by the namespace of its arguments.
bool operator==(const CoolingManager::ShownQueue& left, const CoolingManager::ShownQueue& right) {
    return left.queue == right.queue && left.left == right.left;
}

// Starts with a level 1 hall, which limits build queues to 3600 seconds and tech queues to 7200.
// The tables and the hall are in place before the manager is made.
class CoolingManagerTest : public ModelTest {
protected:
    using Info = CoolingManager::CoolCountInfo;

    void SetUp() override {
        ModelTest::SetUp();
        // Level 2 is left out on purpose for AMissingHallLevelKeepsTheLimits.
        addRows("base_hall(ID,BuildingLevel,BuildingCoolTime,TechCoolTime)",
                "(10000,1,3600,7200),(10000,3,10800,7200)");
        // The counts are queues on top of the one that is open without a VIP level. Level 4 grants
        // more than the three that exist, to test the cap.
        addRows("base_vip(VipLevel,CountQueueBuild,CountQueueTech)", "(1,0,0),(2,1,0),(3,2,1),(4,5,2)");
        addBuilding(10000, 1);
        m_pManager = CoolingManager::createInstance();
    }
    // The manager is told after the role has changed, so that its limits and queues match the new
    // level before a test goes on.
    void setVip(int level) const {
        m_pRole->setExpVipLevel(level);
        m_pManager->updateCoolingCfgByRoleLevel();
    }
    int getPrice(QueueKind kind, int queue) const { return m_pManager->getQueueClear(kind, queue).price; }

    CoolingManager* m_pManager = nullptr;
};

// A queue takes work while its remaining time is below the limit. Two works of 1800 seconds bring
// it to 3600, which is full. Busy merely means that something runs: after the first work the queue
// is busy and still takes the second.
TEST_F(CoolingManagerTest, AQueueTakesWorkUntilItReachesTheLimit) {
    m_pManager->syncServerCoolQueneTime({}, {});
    const Listener hints("event_refresh_event_hint");
    EXPECT_FALSE(m_pManager->isBuildBusy(1));
    EXPECT_TRUE(m_pManager->insertCoolingToBuildQueue(1, 1800));
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(1), now() + 1800 * kSecond);
    EXPECT_TRUE(m_pManager->isBuildBusy(1));
    EXPECT_TRUE(m_pManager->insertCoolingToBuildQueue(1, 1800));
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(1), now() + 3600 * kSecond);
    EXPECT_FALSE(m_pManager->buildQueueIsFree());
    // Four ways to be refused: queue 1 is full, 2 is not open without a VIP level, and 0 and 4 lie
    // outside the range from 1 to 3. None of them may post a hint, so the two accepted works
    // account for both that are heard.
    for (const int queue : {1, 2, 0, 4}) EXPECT_FALSE(m_pManager->insertCoolingToBuildQueue(queue, 1800)) << queue;
    EXPECT_EQ(hints.m_iHeard, 2);
    pass(1);
    // One second below the limit is enough, since the length of the new work is not weighed
    // against it.
    EXPECT_TRUE(m_pManager->insertCoolingToBuildQueue(1, 1));
}

// In a forecast, now is the wait before work can be given, then is that wait after one more work,
// and next is the queue the work would go to. The loop does the foreseen work and checks that the
// wait promised before it is the wait found after it.
TEST_F(CoolingManagerTest, AWorkIsForeseenAsItThenHappens) {
    setVip(2);  // two queues of an hour each
    m_pManager->syncServerCoolQueneTime({3000, 0, 0}, {});
    const auto foresee = [this] { return m_pManager->foresee(QueueKind::Build, 1500); };
    // One on the first, and three on the second, which may take longer than an hour.
    for (int works = 4; works > 0; --works) {
        const auto before = foresee();
        EXPECT_EQ(before.now, 0);
        // Queue 1 goes from 3000 to 4500 seconds and is full. Queue 2 takes 1500, 3000 and 4500,
        // so a wait appears with the last work alone.
        EXPECT_EQ(before.then > 0, works == 1) << works;
        EXPECT_EQ(before.next, m_pManager->getShownQueue(QueueKind::Build).queue);
        ASSERT_TRUE(m_pManager->insertCoolingToBuildQueue(m_pManager->getShownQueue(QueueKind::Build).queue, 1500));
        EXPECT_EQ(foresee().now, before.then);
    }
    EXPECT_FALSE(m_pManager->buildQueueIsFree());
    // Both queues stand at 4500 seconds, 900 above the limit. After 900 seconds they are exactly
    // at the limit and still closed; one second more opens them.
    pass(foresee().now / kSecond);
    EXPECT_FALSE(m_pManager->buildQueueIsFree());
    pass(1);
    EXPECT_TRUE(m_pManager->buildQueueIsFree());
}

TEST_F(CoolingManagerTest, QueuesEndWhenTheyShould) {
    setVip(3);
    m_pManager->syncServerCoolQueneTime({60, 0, 7200}, {30, 61, 0});
    // An idle queue has the end 0, not the present time.
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(2), 0);
    pass(60);
    // At the very second of its end a queue is still busy, and the next tick frees it. The tech
    // queue of 30 seconds is long over, and the one of 61 still runs.
    EXPECT_TRUE(m_pManager->isBuildBusy(1));
    EXPECT_FALSE(m_pManager->isTechBusy(1));
    EXPECT_TRUE(m_pManager->isTechBusy(2));
    pass(1);
    EXPECT_FALSE(m_pManager->isBuildBusy(1));
    // Ends are kept as points in time, so 7200 seconds less the 61 that passed leave 7139.
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(3), now() + 7139 * kSecond);

    // After hours without a tick work starts from now, not from the old end.
    setNow(now() + 5 * kHour);
    EXPECT_TRUE(m_pManager->insertCoolingToBuildQueue(3, 60));
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(3), now() + 60 * kSecond);
}

// Level 0 has no row and still leaves one queue of each kind. Level 4 would make six build queues
// and three for research; the first is cut to three. Times that the server sends for a closed
// queue are dropped.
TEST_F(CoolingManagerTest, TheVipLevelOpensQueues) {
    const std::tuple<int, int, int> levels[] = {{0, 1, 1}, {1, 1, 1}, {2, 2, 1}, {3, 3, 2}, {4, 3, 3}};
    for (const auto& [level, build, tech] : levels) {
        setVip(level);
        m_pManager->syncServerCoolQueneTime({9, 9, 9}, {9, 9, 9});
        for (int queue = 1; queue <= 3; ++queue) {
            EXPECT_EQ(m_pManager->isBuildBusy(queue), queue <= build) << level;
            EXPECT_EQ(m_pManager->isTechBusy(queue), queue <= tech) << level;
        }
    }
}

TEST_F(CoolingManagerTest, AQueueTakesWorkAsSoonAsTheVipLevelGrantsIt) {
    setVip(1);
    m_pManager->syncServerCoolQueneTime({7200, 0, 0}, {7200, 0, 0});
    EXPECT_FALSE(m_pManager->buildQueueIsFree());
    EXPECT_FALSE(m_pManager->techQueneIsFree());
    // No updateCoolingCfgByRoleLevel follows here. The manager has to notice the new level when
    // work arrives, or it would lose work that the server has already accepted.
    m_pRole->setVipLevel(3);
    EXPECT_TRUE(m_pManager->insertCoolingToBuildQueue(2, 60)) << "the answer to an order that was on its way";
    EXPECT_TRUE(m_pManager->buildQueueIsFree());
    EXPECT_TRUE(m_pManager->techQueneIsFree());
}

// The shown queue is the lowest one below the limit of 3600 seconds, even if it is running: with
// 3600 and 100 it is the second, with 1:40 left. When all are full, the one with the least time
// left is shown, and the lower number wins a tie.
TEST_F(CoolingManagerTest, TheShownQueueIsTheFirstThatTakesWork) {
    setVip(3);
    using Shown = CoolingManager::ShownQueue;
    const std::pair<CoolingManager::QueueSeconds, Shown> cases[] = {{{0, 0, 0}, {1, {0, 0, 0}}},
                                                                    {{3600, 100, 0}, {2, {0, 1, 40}}},
                                                                    {{9000, 7200, 8000}, {2, {2, 0, 0}}},
                                                                    {{7200, 9000, 7200}, {1, {2, 0, 0}}}};
    for (const auto& [seconds, shown] : cases) {
        m_pManager->syncServerCoolQueneTime(seconds, {});
        EXPECT_EQ(m_pManager->getShownQueue(QueueKind::Build), shown) << seconds[0];
    }
}

// Hall level 2 has no row, so the limit of one hour from level 1 stays in force until level 3
// brings three hours. Falling to zero instead would close all queues.
TEST_F(CoolingManagerTest, AMissingHallLevelKeepsTheLimits) {
    Building* hall = m_pCity->getBuildingArray()[0];
    const std::pair<int, TimeLeft> levels[] = {{1, {1, 0, 0}}, {2, {1, 0, 0}}, {3, {3, 0, 0}}};
    for (const auto& [level, limit] : levels) {
        hall->setLevel(level);
        m_pManager->updateCoolingCfgByRoleLevel();
        EXPECT_EQ(m_pManager->getBuildCoolingMax(), limit) << level;
    }
    EXPECT_EQ(m_pManager->getTechCoolingMax(), (TimeLeft{2, 0, 0}));
}

// Prices rise with the seconds left and with the clears already made that day. One second after 32
// clears costs 300, as ten hours do after 10 clears, while an idle queue costs nothing however
// many clears there were.
TEST_F(CoolingManagerTest, ClearingCostsMoreWithEachTimeOfADay) {
    const std::tuple<int, int, int> prices[] = {// seconds left, clears today, diamonds
                                                {2500, 0, 5}, {2500, 1, 7},  {2500, 2, 8},
                                                {3600, 0, 8}, {3600, 1, 10}, {36000, 10, 300},
                                                {1, 32, 300}, {1, 0, 1},     {0, 32, 0}};
    for (const auto& [seconds, clears, diamonds] : prices) {
        Info info;
        info.buildClears = {clears, now()};
        // These clears were made the day before, so the tech price stays at 5 in every round,
        // whatever their number.
        info.techClears = {clears, now() - 24 * kHour};
        m_pManager->syncServerCoolCountInfo(info);
        m_pManager->syncServerCoolQueneTime({seconds, 0, 0}, {2500, 0, 0});
        EXPECT_EQ(getPrice(QueueKind::Build, 1), diamonds) << seconds << " s, " << clears;
        EXPECT_EQ(getPrice(QueueKind::Tech, 1), 5);
    }
    // A queue outside the range costs nothing.
    EXPECT_EQ(getPrice(QueueKind::Build, 4), 0);
}

// The first help takes 300 of 420 seconds and leaves 120. Help for idle queue 2 must not give it
// an end in the past, and queue 4 does not exist. The second help takes more than is left, which
// simply ends the queue at the next tick.
TEST_F(CoolingManagerTest, HelpTakesFiveMinutes) {
    m_pManager->syncServerCoolQueneTime({420, 0, 0}, {});
    m_pManager->reduceCoolingTimeByindex(1);
    m_pManager->reduceCoolingTimeByindex(2);
    m_pManager->reduceCoolingTimeByindex(4);
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(1), now() + 120 * kSecond);
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(2), 0);
    m_pManager->reduceCoolingTimeByindex(1);
    pass(1);
    EXPECT_EQ(m_pManager->getBuildCoolingTimeByIndex(1), 0);
}

// An info pair holds the count and the seconds until the next one. Counts stop at their maximum,
// so the 9 tavern refreshes become 6.
TEST_F(CoolingManagerTest, FreeActionsComeBackOneEachPeriod) {
    Info info;
    info.levies = {12, 0};
    info.quickTrainings = {12, 0};
    info.copyAttempts = {10, 90};
    info.tavernRefreshes = {9, 50};
    m_pManager->syncServerCoolCountInfo(info);
    m_pManager->syncServerCoolQueneTime({}, {});
    EXPECT_EQ(m_pManager->getTaverCoolingConfig().count, 6);
    EXPECT_EQ(m_pManager->reduceTrainingCount(), 11);
    EXPECT_EQ(m_pManager->reduceLevyCount(), 11);
    pass(600);
    EXPECT_TRUE(m_pManager->isTrainingCountMax());
    m_pManager->reduceLevyCount();
    m_pManager->reduceLevyCount();
    // The period of an hour began with the first levy used, and 600 seconds of it are gone. Using
    // two more does not start it again.
    EXPECT_EQ(m_pManager->getLevyCount().next, (TimeLeft{0, 50, 0}));

    // The attempt due after 90 seconds came back before this listener was made. It therefore hears
    // nothing until the twelfth returns.
    const Listener copies("event_refresh_copy_coun");
    pass(3000);
    // As with the queues, the second of the end itself does not count yet. One second later the
    // levy is there, and the next period has already lost that second: 59:59.
    EXPECT_EQ(m_pManager->getLevyCount().count, 9);
    pass(1);
    EXPECT_EQ(m_pManager->getLevyCount().count, 10);
    EXPECT_EQ(m_pManager->getLevyCount().next, (TimeLeft{0, 59, 59}));
    EXPECT_EQ(copies.m_iHeard, 0);
    EXPECT_EQ(m_pManager->getAttCopyCount(), 11);
    // The two missing levies need 3599 and 3600 seconds, together 7199, so both are back here. A
    // full counter has no countdown.
    pass(2 * 3600);
    EXPECT_TRUE(m_pManager->isLevyMax());
    EXPECT_EQ(m_pManager->getLevyCount().next, (TimeLeft{}));
    EXPECT_EQ(copies.m_iHeard, 1);
}

TEST_F(CoolingManagerTest, MissedFreeActionsAreCaughtUp) {
    Info info;
    // A negative wait is a levy that has been due for five hours. Each tick gives back one, so the
    // count goes 11, 12 and then stays at its maximum.
    info.levies = {10, -5 * 3600};
    // A count of -1 means different things: the tavern reads as full with 6, while the copies read
    // as none and keep their countdown of 50 seconds.
    info.tavernRefreshes = {-1, 50};
    info.copyAttempts = {-1, 50};
    m_pManager->syncServerCoolCountInfo(info);
    EXPECT_EQ(m_pManager->getTaverCoolingConfig().count, 6);
    EXPECT_EQ(m_pManager->getCopyCount().count, 0);
    EXPECT_EQ(m_pManager->getCopyCount().next, (TimeLeft{0, 0, 50}));
    for (const int count : {11, 12, 12}) {
        post("event_timing_done");
        EXPECT_EQ(m_pManager->getLevyCount().count, count);
    }
    // A clock that goes back takes nothing away.
    setNow(now() - 10 * kHour);
    post("event_timing_done");
    EXPECT_EQ(m_pManager->getLevyCount().count, 12);

    // The count neither falls below 0 nor rises above 12, and reaching 12 drops the countdown.
    m_pManager->reduceAttCopyCount();
    EXPECT_EQ(m_pManager->getAttCopyCount(), 0);
    for (int i = 0; i < 13; ++i) m_pManager->addingAttCopyCount();
    EXPECT_EQ(m_pManager->getAttCopyCount(), 12);
    EXPECT_EQ(m_pManager->getCopyCount().next, (TimeLeft{}));
}

// Daily counts are judged by the day of their last use each time they are read. The reset is
// therefore not stored by reading: going back to one step before midnight shows the old counts
// again.
TEST_F(CoolingManagerTest, DailyCountsStartAgainAtMidnight) {
    const int64_t midnight = kNoon + 12 * kHour;
    Info info;
    // This count is from the day before and so reads as 0 at once.
    info.kingDraws = {3, kNoon - 24 * kHour};
    info.freeWishes = {2, kNoon};
    info.freeDraws = {2, kNoon};
    m_pManager->syncServerCoolCountInfo(info);
    EXPECT_EQ(m_pManager->getMoneyKingRewardUsedCount(), 0);
    m_pManager->setForceLevyTime(4, now());
    m_pManager->increaseCoolingHelpTimes();
    m_pManager->setLastBuildCoolingHelpTime(now());
    m_pManager->addingMoneyFlokUsedCount();
    m_pManager->addingMoneyFlokUsedCount();
    using Counts = std::vector<int>;
    const auto read = [this] {
        return Counts{m_pManager->getForceLevyTimes(), m_pManager->getBuildCoolingHelpCount(),
                      m_pManager->getMoneyFlokRewardUsedCount(), m_pManager->getFreeWishCount(),
                      m_pManager->getFreeRewardCount()};
    };
    setNow(midnight - 1);
    EXPECT_EQ(read(), (Counts{4, 1, 2, 2, 2}));
    setNow(midnight);
    // Wishes start afresh at 5. Draws carry over: the 2 that were left and 5 for the new day make
    // 7.
    EXPECT_EQ(read(), (Counts{0, 0, 0, 5, 7}));
    setNow(midnight - 1);
    EXPECT_EQ(read(), (Counts{4, 1, 2, 2, 2}));

    // The first use of a day counts from the day's start, also when nobody asked before.
    setNow(midnight + kHour);
    // Moving the time of the last help into the new day must not bring yesterday's count of 1 with
    // it.
    m_pManager->setLastBuildCoolingHelpTime(now());
    m_pManager->addingMoneyFlokUsedCount();
    m_pManager->reduceFreeWishCount();
    m_pManager->reduceFreeRewardCount();
    // Flok uses restart at 1 and not at 3, and wishes and draws lose one from their new values, 5
    // and 7.
    EXPECT_EQ(read(), (Counts{0, 0, 1, 4, 6}));
    setNow(midnight + 49 * kHour);
    // Two more midnights have passed. The 6 draws and twice 5 would make 16, and the count stops
    // at 15.
    EXPECT_EQ(read(), (Counts{0, 0, 0, 5, 15}));
}

// The count is set before its time, and the pair has to be judged together: an hour ago is still
// today and keeps the 3, a day ago gives 0. Reducing a count of 0 leaves it at 0.
TEST_F(CoolingManagerTest, HelpCountsFromTheLoginKeepTheirDay) {
    m_pManager->setBuildCoolingHelpCount(3);
    m_pManager->setLastBuildCoolingHelpTime(kNoon - kHour);
    m_pManager->setResourceTransHelpCount(3);
    m_pManager->setLastResourceTransHelpTime(kNoon - 24 * kHour);
    EXPECT_EQ(m_pManager->getBuildCoolingHelpCount(), 3);
    EXPECT_EQ(m_pManager->getResourceTransHelpCount(), 0);
    m_pManager->reduceResourceHelpTimes();
    EXPECT_EQ(m_pManager->getResourceTransHelpCount(), 0);
}

// The lowest byte is grain, then iron, soul and exploit. The top byte makes the int negative, so
// exploit must be masked to give 255 and not -1. From another day the whole value reads as 0.
TEST_F(CoolingManagerTest, PackedWishesAreFourBytesOfOneDay) {
    const auto packed = static_cast<int>(0xFF'03'02'01U);
    m_pManager->setDiamondWishCount(packed, kNoon - 24 * kHour);
    EXPECT_EQ(m_pManager->getDiamondWishCount(), 0);
    m_pManager->setDiamondWishCount(packed, kNoon - kHour);
    EXPECT_EQ(m_pManager->getDiamondWishCount(), packed);
    EXPECT_EQ(m_pManager->getWishGrain(), 1);
    EXPECT_EQ(m_pManager->getWishIron(), 2);
    EXPECT_EQ(m_pManager->getWishSoul(), 3);
    EXPECT_EQ(m_pManager->getWishExploit(), 255);
}

TEST_F(CoolingManagerTest, SeveralScreensHearOfANewClock) {
    struct Screen : Object {
        void updateTimeForGround() { ++m_iCalls; }
        int m_iCalls = 0;
    };
    Screen first;
    const auto second = Ref<Screen>::adopt(new Screen);
    auto third = Ref<Screen>::adopt(new Screen);
    for (Screen* screen : {&first, second.get(), third.get()}) {
        m_pManager->setUpdateTimeTarget({screen, &Screen::updateTimeForGround});
    }
    // Adding the same target again must not make it heard twice.
    m_pManager->setUpdateTimeTarget({&first, &Screen::updateTimeForGround});
    m_pManager->removeUpdateTimeTarget(second.get());
    // Drops the last reference to a screen that is still registered. The manager has to pass over
    // it at the next tick.
    third = nullptr;
    post("event_timing_done");
    EXPECT_EQ(first.m_iCalls, 1);
    EXPECT_EQ(second->m_iCalls, 0);

    // The tick goes on.
    m_pManager->syncServerCoolQueneTime({5, 0, 0}, {});
    // No screen is left, yet the queue of 5 seconds must still run out.
    m_pManager->removeUpdateTimeTarget(&first);
    pass(6);
    EXPECT_FALSE(m_pManager->isBuildBusy(1));
}

/// With a server that grants or refuses what is asked.
class CoolingRequestTest : public CoolingManagerTest, protected ServedClient {
protected:
    // Collects the answers it is given, so that a test can see how many came and not just the
    // last.
    struct Screen : Object {
        void respond(int status) { m_vecStatus.push_back(status); }
        std::vector<int> m_vecStatus;
    };

    // The handlers copy the keys of the request into the reply, which is how the client tells what
    // is being answered. A test chooses the outcome through m_iStatus before it asks: 1 grants,
    // and 12 stands here for a refusal.
    void SetUp() override {
        CoolingManagerTest::SetUp();
        startClient();
        m_oServer.answer("clearCoolQueue", [this](const args& request) {
            args reply = makeReply(request.servicekey(), request.eventkey());
            reply.mutable_clearcoolqueue()->set_operatestatus(m_iStatus);
            return std::vector{reply};
        });
        m_oServer.answer("erasureQucikTrainTimes", [this](const args& request) {
            args reply = makeReply(request.servicekey(), request.eventkey());
            reply.mutable_erasurequciktraintimes()->set_operatestatus(m_iStatus);
            return std::vector{reply};
        });
    }
    // The client stops before the manager and the model go, so no late answer meets a model that
    // is torn down.
    void TearDown() override {
        stopClient();
        CoolingManagerTest::TearDown();
    }
    // Takes all answers that have come and leaves the list empty for the next wait. Exactly one is
    // accepted, so an order answered twice by then fails as much as a wrong status does.
    bool waitForStatus(int status) {
        const bool came = waitUntil([this] { return !m_oScreen.m_vecStatus.empty(); });
        return came && std::exchange(m_oScreen.m_vecStatus, {}) == std::vector{status};
    }

    // Atomic because the handlers may read it on another thread while the test writes it.
    std::atomic<int> m_iStatus{1};
    Screen m_oScreen;
};

TEST_F(CoolingRequestTest, AClearedQueueIsPaidOnce) {
    m_pRole->setMoney(100);
    m_pManager->syncServerCoolQueneTime({2500, 0, 0}, {2500, 0, 0});
    m_pManager->setBuildCoolingHelpPermission(1, false);
    const Callback<int> answered{&m_oScreen, &Screen::respond};

    m_iStatus = 12;
    const int64_t asked = now();
    // The clear holds the price and the moment at which it was shown. It is used twice below,
    // first refused and then granted.
    const auto clear = m_pManager->getQueueClear(QueueKind::Build, 1);
    EXPECT_EQ(clear.price, 5);
    setNow(now() + 800 * kSecond);
    m_pManager->clearQueue(clear, answered);
    EXPECT_TRUE(waitForStatus(12));
    EXPECT_EQ(m_pRole->getMoney(), 100);
    EXPECT_TRUE(m_pManager->isBuildBusy(1));
    const args sent = m_oServer.getRequests().at(0);
    const auto& operands = sent.clearcoolqueue().inputmeta();
    // The request carries the moment when the price was asked, not the one 800 seconds later when
    // the order was sent.
    EXPECT_EQ(std::vector<std::string>(operands.begin(), operands.end()),
              (std::vector<std::string>{"7", "70", "1", "0", std::to_string(asked), "4"}));

    // The price is the one that the player saw, whatever was asked for since.
    m_iStatus = 1;
    m_pManager->clearQueue(clear, answered);
    // Asking for the price of another queue while the order is under way must not replace the 5
    // diamonds with 0.
    EXPECT_EQ(getPrice(QueueKind::Build, 2), 0);
    EXPECT_TRUE(waitForStatus(1));
    EXPECT_EQ(m_pRole->getMoney(), 95);
    EXPECT_FALSE(m_pManager->isBuildBusy(1));
    // A cleared queue may ask for help again, which was forbidden above. The tech queue with the
    // same number is left alone.
    EXPECT_TRUE(m_pManager->getBuildCoolingHelpPermission(1));
    EXPECT_TRUE(m_pManager->isTechBusy(1));

    // The next one of the day costs more.
    m_pManager->syncServerCoolQueneTime({2500, 0, 0}, {2500, 0, 0});
    // One clear counts so far. Had the refused attempt counted as well, the price would be 8. Tech
    // clears have a count of their own and still start at 5.
    EXPECT_EQ(getPrice(QueueKind::Build, 1), 7);
    EXPECT_EQ(getPrice(QueueKind::Tech, 1), 5);
    m_pManager->clearQueue(m_pManager->getQueueClear(QueueKind::Tech, 1), answered);
    EXPECT_TRUE(waitForStatus(1));
    EXPECT_FALSE(m_pManager->isTechBusy(1));
    EXPECT_EQ(m_pRole->getMoney(), 90);
}

// The screen gets its answer for a grant, a refusal and a lost connection alike, so it cannot stay
// waiting. The count is filled by the grant alone.
TEST_F(CoolingRequestTest, ScreensHearOfEveryEnd) {
    m_pManager->setTrainingTarget({&m_oScreen, &Screen::respond});
    m_iStatus = 12;
    m_pManager->callClearTrainingCount();
    EXPECT_TRUE(waitForStatus(12));
    EXPECT_FALSE(m_pManager->isTrainingCountMax());
    m_iStatus = 1;
    m_pManager->callClearTrainingCount();
    EXPECT_TRUE(waitForStatus(1));
    EXPECT_TRUE(m_pManager->isTrainingCountMax());

    // A screen that is gone takes nothing with it.
    m_pManager->reduceTrainingCount();
    // The only reference ends with this statement, so the target is gone when the answer comes.
    // The count must be refilled nonetheless.
    m_pManager->setTrainingTarget({Ref<Screen>::adopt(new Screen).get(), &Screen::respond});
    m_pManager->callClearTrainingCount();
    EXPECT_TRUE(waitUntil([this] { return m_pManager->isTrainingCountMax(); }));

    BMNetMgr::sharedInstance().closeConn();
    m_pManager->setTavernTarget({&m_oScreen, &Screen::respond});
    m_pManager->callClearTavernCount();
    EXPECT_TRUE(waitForStatus(kUnanswered));
}
