/*
 * Drives the list of running waits as a player would: the robot taps the switch, reads rows and
 * clocks, asks for help, pays, and then looks at what the client and the world hold. Work is given
 * to the world and reaches the client's model by a login, so work() has to run before show()
 * builds the screen. Marches and attacks are put straight into the model instead. Time passes only
 * by the robot's waits, and several cases hang on the few seconds between a crew that can work and
 * one that is too tired.
 */
#include "queues/EventCoolingLayer.h"

#include "engine/views/ScrollView.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseTraining.h"
#include "model/city/City.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroLessons.h"
#include "model/role/Role.h"
#include "model/troops/Training.h"
#include "model/world/ActionStart.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "tests/queues/QueuesTest.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr const char* kSwitch = "SecondUIBtn/shijiantishianniun.png";
constexpr const char* kFullRest = "Now";
constexpr const char* kHelp = "Ask for help";
constexpr const char* kClear = "clearCoolQueue";
constexpr const char* kFreeAgain = "Ready for new work.";

class EventCoolingTest : public QueuesTest {
protected:
    // The layer alone doesn't open the list: the switch has to be tapped, and 0.3 seconds pass
    // before anything is read from it.
    void show() {
        stage().getRootLayer()->add(makeScreen("EventCoolingLayer"));
        m_oRobot.tap(picture(kSwitch));
        m_oRobot.wait(0.3f);
    }
    /// Nobody waits for a crew as long as another one can work: the others are too tired as well.
    void showWork(std::vector<Job> jobs) {
        // The loop walks over a copy, because push_back on the vector it walks through could move
        // its elements and leave the iterators dangling. The jobs that are added are thus not
        // visited themselves.
        for (const Job& job : std::vector(jobs)) {
            for (const int queue : {1, 2, 3}) {
                const auto isIt = [&](const Job& one) { return one.work == job.work && one.queue == queue; };
                // A queue is filled only if the caller gave it nothing. With {kBuild, 1, most + 5}
                // alone, builders 2 and 3 get three hours each and research stays idle; with
                // {kBuild, 3} and {kResearch, 3}, four jobs are added.
                if (std::ranges::none_of(jobs, isIt)) jobs.push_back({job.work, queue, 3 * kHour});
            }
        }
        work(jobs);
        show();
    }
    bool isOpen() const { return m_oRobot.sees(kFullRest); }
    /// Until the box has gone.
    void confirm() {
        m_oRobot.tap("OK");
        m_oRobot.wait(0.2f);
    }
    // Compares both ends: the client's role could show the right sum while the world has booked
    // another one.
    void expectDiamonds(int64_t diamonds) {
        EXPECT_EQ(getMyRole()->getMoney(), diamonds);
        EXPECT_EQ(lord().getRole().money(), diamonds);
    }
    // The manager gives the moment when the queue is free, in milliseconds of the server's clock,
    // so what is left is the difference to now.
    static int64_t getLeft(int queue) {
        return CoolingManager::sharedInstance()->getBuildCoolingTimeByIndex(queue) - getMillisServer();
    }
    // The march began 30,000 seconds ago and arrives in 60. It is in the model already when it is
    // given back, and callers still change it there, such as its end or its way home.
    static Ref<Marching> march(const Troop& troop, ActionType action, int land = 2) {
        const auto march = Marching::create();
        march->setTroopId(troop.getId());
        march->setActionType(action);
        march->setLandId(land);
        march->setMillisBegin(getMillisServer() - 30'000'000);
        march->setMillisEnd(getMillisServer() + 60'000);
        DataModel::sharedInstance()->add(march);
        return march;
    }
};

}  // namespace

TEST_F(EventCoolingTest, ItListsAllThatTakesTime) {
    disbandOldGuard();
    work({{kBuild, 1, kHour}, {kBuild, 2, kHour}, {kBuild, 3, 100 * kHour}, {kResearch, 1, kHour}});
    Troop& riders = *getMyCity()->getTroopArray()[1];
    Troop& swallows = *getMyCity()->getTroopArray()[2];
    riders.setStatus(TroopStatus::Marching);
    march(riders, ActionType::Rob)->setIsGoingHome(true);
    swallows.setStatus(TroopStatus::Battling);
    const auto attack = ActionStart::create();
    attack->setEnd(swallows.getNodeId());
    attack->setMillisEnd(getMillisServer() + 90'000);
    DataModel::sharedInstance()->add(attack);
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    while (cooling.levyIsFree()) cooling.reduceLevyCount();
    show();
    for (int look = 0; look < 2; ++look) {
        m_oRobot.wait(1);
        const int64_t now = getMillisServer();
        // The label may have been written just before the second changed, so the text of the
        // second before counts as well. Two looks a second apart show that the clock goes on.
        EXPECT_TRUE(m_oRobot.sees("Time: " + getTimeFormat(now)) ||
                    m_oRobot.sees("Time: " + getTimeFormat(now - 1000)));
    }
    struct Row {
        std::string text;
        Color time;
    };
    // The rows stand in the order in which they are expected on the screen. The hour of research
    // that was given above has no row: one research queue is busy, and others can still work.
    const Row rows[] = {{"Aldric: Back", kOnPanel.bad}, {"Swallows is being attacked", kOnPanel.bad},
                        {"Builders 1", kOnPanel.bad},   {"Builders 2", kOnPanel.bad},
                        {"Builders 3", kOnPanel.bad},   {"Taxes", kOnPanel.value}};
    const std::vector<RunningTimer> timers = getRunningTimers();
    ASSERT_EQ(timers.size(), std::size(rows));
    const Hero* leader = HeroHelper::getHeroById(riders.getHeroId());
    ASSERT_NE(leader, nullptr);
    EXPECT_THAT(timers[0].picture, testing::HasSubstr(std::to_string(getOwnLook(*leader).getNumber())))
        << "whose name stands there is seen";
    const std::vector<Node*> times = m_oRobot.all(a<ReverseTimeLayer>());
    for (size_t i = 0; i < timers.size(); ++i) {
        SCOPED_TRACE(rows[i].text);
        EXPECT_EQ(timers[i].text, rows[i].text);
        // The others can be scrolled to.
        if (i >= times.size()) continue;
        // Text and clock must share a parent, or a row could show the time of its neighbour and
        // both would still be found.
        EXPECT_EQ(m_oRobot.see(rows[i].text).getParent(), times[i]->getParent());
        EXPECT_EQ(times[i]->getColor(), rows[i].time);
    }
    // The march ends 60 seconds after it was made, and two seconds or more have passed since, so
    // 62 more leave it well behind.
    m_oRobot.wait(62);
    EXPECT_FALSE(m_oRobot.sees(rows[0].text)) << "it has arrived";
}

TEST_F(EventCoolingTest, WhoeverIsTrainedStandsInTheListAndIsFoundThere) {
    const auto training = Training::create();
    training->setSoldierType(121150);
    training->setQuantity(40);
    training->setMillisBegin(getMillisServer());
    training->setMillisEnd(getMillisServer() + 600'000);
    getMyCity()->getTrainingArray().push_back(training);
    show();
    const ScreenThere camp("MilitaryCampLayer");
    EXPECT_TRUE(m_oRobot.sees("Pikeman: 40")) << m_oRobot.describeScreen();
    const Sight lesson = containing(": Training");
    EXPECT_FALSE(m_oRobot.sees(lesson));
    // The list is open already when the lesson begins, so its row has to appear by itself once the
    // world has answered.
    trainHero(DataModel::sharedInstance()->getHeroArray().front(), *rowsOf<BaseTraining>().getRows().front(), {});
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees(lesson)) << m_oRobot.describeScreen();
    m_oRobot.tap("View");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>()));
}

TEST_F(EventCoolingTest, NobodyWaitsForACrewAsSoonAsOneCanWork) {
    // A crew can work as long as its wait is below the maximum. Queue 1 starts 5 seconds above it
    // and the others have three hours, so nobody can work at first; 8 seconds later queue 1 can.
    const auto most = static_cast<int>(CoolingManager::sharedInstance()->getBuildCoolingMax().inSeconds());
    showWork({{kBuild, 1, most + 5}});
    EXPECT_TRUE(m_oRobot.sees("Ready again in")) << m_oRobot.describeScreen();
    m_oRobot.wait(8);
    EXPECT_FALSE(m_oRobot.sees("Ready again in"));
    EXPECT_TRUE(m_oRobot.sees(kFreeAgain));
    EXPECT_FALSE(m_oRobot.sees(kFullRest)) << "diamonds would buy nothing";
}

TEST_F(EventCoolingTest, TheAllianceHelpsWithLongWorkOnly) {
    struct Case {
        const char* name;
        int queue;
        int seconds;
        int asked;
        int64_t alliance;
        bool isHelped;
    };
    // The login and the panel take their time. A lord of this level may ask six times a day.
    const Case cases[] = {
        {"four hours", 1, 4 * kHour + 2, 0, 9001, false},      {"a second more", 1, 4 * kHour + 3, 0, 9001, true},
        {"five hours", 1, 5 * kHour + 2, 0, 9001, false},      {"the third time", 2, 5 * kHour + 9, 6, 9001, true},
        {"asked too often", 2, 5 * kHour + 9, 7, 9001, false}, {"the third queue", 3, 5 * kHour + 9, 5, 9001, true},
        {"is helped less", 3, 5 * kHour + 9, 6, 9001, false},  {"alone", 1, 5 * kHour + 9, 0, 0, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        showWork({{kBuild, c.queue, c.seconds}});
        // How often he has asked counts for each case anew. Queue 2 is still helped after 6
        // requests and not after 7; queue 3 is helped after 5 and not after 6, so it reaches its
        // end one request earlier.
        CoolingManager::sharedInstance()->setBuildCoolingHelpCount(c.asked);
        getMyRole()->setAllianceId(c.alliance);
        post("event_refresh_event_hint");
        EXPECT_EQ(m_oRobot.sees(kHelp), c.isHelped);
        // The three queues have one button each. Where help can be asked for, its button takes the
        // place of one "Now", which leaves two.
        EXPECT_EQ(m_oRobot.all(kFullRest).size(), c.isHelped ? 2U : 3U);
        EXPECT_EQ(m_oRobot.find<EventCoolingLayer>()->getClearCount(), c.isHelped ? 1 : 0);
    }
}

TEST_F(EventCoolingTest, AnAllyTakesTimeOffTheQueue) {
    showWork({{kBuild, 1, 5 * kHour}});
    m_oRobot.wait(1);
    post("event_refresh_event_hint");
    m_oRobot.tap(kHelp);
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Your alliance has been asked for help."));
    EXPECT_FALSE(m_oRobot.sees(kHelp));
    EXPECT_EQ(CoolingManager::sharedInstance()->getBuildCoolingHelpCount(), 1);
    m_oRobot.wait(100);
    const auto& queue = lord().getLogin().upgradequeueinfo(0);
    EXPECT_EQ(queue.usedtime(), (5 * kHour - 600) * 1000) << "both allies have helped";
    // The end is the start plus the time used, here 18,000 - 600 = 17,400 seconds. The client
    // counts down on its own clock, hence the tolerance of 1.5 seconds.
    EXPECT_NEAR(getLeft(1), queue.lasttime() + queue.usedtime() - m_oRobot.getMillis(), 1500);

    m_oRobot.find<EventCoolingLayer>()->setClearCooling();
    m_oRobot.wait(0.1f);
    EXPECT_EQ(countRequests(&args::has_postcoolingclear), 4) << "one for each queue with work";
}

TEST_F(EventCoolingTest, DiamondsFinishTheWork) {
    showWork({{kBuild, 3, 2 * kHour}, {kResearch, 3, kHour}});
    const char* const prices[] = {" 15", " 8"};
    int64_t diamonds = getMyRole()->getMoney();
    for (const char* price : prices) {
        m_oRobot.tap(kFullRest);
        EXPECT_TRUE(m_oRobot.sees(containing(price))) << m_oRobot.describeScreen();
        m_oRobot.tap("Close");
        expectDiamonds(diamonds);
        m_oRobot.tap(kFullRest);
        confirm();
        EXPECT_TRUE(m_oRobot.sees(kFreeAgain));
        // std::atoi skips the blank before the number, which is there so that " 8" isn't found
        // within a longer number. The sum goes from 5200 to 5185 and then to 5177.
        expectDiamonds(diamonds -= std::atoi(price));
        m_oRobot.wait(1.3f);
        EXPECT_FALSE(isOpen());
        // Compares pointers, not texts: price is a copy of an element of the array, so only the
        // last element is equal to it.
        const bool isLast = price == std::end(prices)[-1];
        EXPECT_EQ(m_oRobot.sees(picture(kSwitch)), !isLast) << "it shows only what he waits for";
        if (isLast) break;
        m_oRobot.tap(picture(kSwitch));
        m_oRobot.wait(0.3f);
    }
}

TEST_F(EventCoolingTest, WorkThatEndsMeanwhileCostsNothing) {
    // The box stays open for 25 seconds while the wait is only 20 above the maximum. By the time
    // he confirms, a crew can work, and no request may leave the client.
    const auto most = static_cast<int>(CoolingManager::sharedInstance()->getBuildCoolingMax().inSeconds());
    showWork({{kBuild, 3, most + 20}});
    m_oRobot.tap(kFullRest);
    m_oRobot.wait(25);
    confirm();
    EXPECT_TRUE(m_oRobot.sees(kFreeAgain));
    expectDiamonds(5200);
    EXPECT_EQ(countRequests(&args::has_clearcoolqueue), 0);
    EXPECT_FALSE(m_oRobot.sees("Builders 1"));
}

TEST_F(EventCoolingTest, WhateverComesOfTheRequestItGoesOn) {
    showWork({{kBuild, 3, 2 * kHour}});
    m_oServer.refuse(kClear, 29002);
    m_oRobot.tap(kFullRest);
    confirm();
    EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough")));
    expectDiamonds(5200);
    m_oServer.mend(kClear);

    // The answer takes 3 seconds, and the layer is removed before it comes. Whatever handles the
    // answer must not need the layer: 4 seconds later the 15 diamonds are gone and queue 3 is
    // free.
    m_oRobot.wait(3);
    m_oServer.delay(kClear, 3'000);
    m_oRobot.tap(picture(kSwitch));
    m_oRobot.wait(0.3f);
    m_oRobot.tap(kFullRest);
    confirm();
    m_oRobot.find<EventCoolingLayer>()->removeFromParent();
    m_oRobot.wait(4);
    expectDiamonds(5185);
    EXPECT_EQ(CoolingManager::sharedInstance()->getBuildCoolingTimeByIndex(3), 0);
    m_oServer.mend(kClear);

    showWork({{kBuild, 3, 2 * kHour}});
    // The connection breaks around this request, so the client can't tell from an answer whether
    // he has paid. It has to end up with the queue free and with the same sum as the world.
    m_oServer.hangUpAfter(kClear);
    m_oRobot.tap(kFullRest);
    confirm();
    ASSERT_TRUE(m_oRobot.until([] { return !CoolingManager::sharedInstance()->isBuildBusy(3); }));
    expectDiamonds(lord().getRole().money());
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Builders 1"));
}

TEST_F(EventCoolingTest, ItLeadsToTheTroop) {
    struct Case {
        int land;
        const char* told;
    };
    // The land decides what "View" does: 6 shows the route, 2 shows the place of the troop, and 4
    // tells nobody anything and leaves the root layer as it is.
    const Case cases[] = {{6, "route"}, {2, "place"}, {4, ""}};
    for (const char* root : {"OuterCityLayer", "BattleMapLayer"}) registerScreen<BareRoot>(root);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.land);
        work({});
        Troop& troop = *getMyCity()->getTroopArray()[1];
        troop.setStatus(TroopStatus::Marching);
        march(troop, ActionType::Attack, c.land);
        show();
        std::string told;
        // The observer belongs to this round of the loop, as does the text it writes to, so no
        // message of one case is counted in the next.
        Object map;
        observe(&map, "event_show_route_ex", [&told](int64_t /*troop*/) { told += "route"; });
        observe(&map, "event_lcoate_troop", [&told](Troop* /*troop*/) { told += "place"; });
        const Node* root = stage().getRootLayer();
        m_oRobot.tap("View");
        m_oRobot.wait(0.3f);
        EXPECT_EQ(told, c.told);
        EXPECT_EQ(stage().getRootLayer() != root, c.land != 4);
    }
    // Takes the bare roots away again, because the registration outlasts this test.
    for (const char* root : {"OuterCityLayer", "BattleMapLayer"}) registerScreen(root, nullptr);
}

TEST_F(EventCoolingTest, ATouchBesideItPutsItAway) {
    showWork({{kBuild, 1, 2 * kHour}});
    m_oRobot.tap("Builders 3");
    EXPECT_TRUE(isOpen());
    m_oRobot.tap(Point{600, 900});
    m_oRobot.wait(0.3f);
    EXPECT_FALSE(isOpen());
}

TEST_F(EventCoolingTest, AllTextsHaveTheirPlace) {
    work({{kBuild, 1, 2 * kHour}, {kBuild, 2, 100 * kHour + 5}, {kBuild, 3, kHour}});
    Troop& troop = *getMyCity()->getTroopArray()[1];
    troop.setStatus(TroopStatus::Marching);
    // 100,000,000 milliseconds are 27:46:40, and the second crew waits 100 hours and 5 seconds, so
    // clocks beyond a day must find room, too.
    march(troop, ActionType::Garrison)->setMillisEnd(getMillisServer() + 100'000'000);
    everywhere(m_oRobot, "queues",
               [this] {
                   // The earlier layer has to go first, or find() could give back that one instead
                   // of the new one.
                   if (Node* before = m_oRobot.find<EventCoolingLayer>()) before->removeFromParent();
                   show();
                   return m_oRobot.find<EventCoolingLayer>();
               },
               // No crew is ever so tired.
               {.except = {" 300"}});
}
