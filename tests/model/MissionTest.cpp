/*
 * Runs missions through the MissionManager and checks what fulfils them: the player's state, the
 * content of a deed, a reply alone, or an answer from the server. A test writes a mission's row
 * with begin, which also makes it the current one, then reports replies through testFinish or
 * calls a method for a deed without a reply. The outcome is read from the global mission record
 * with takeFinished, which also clears it for the next step. MissionQuestionTest adds a served
 * client, for missions whose outcome only the server knows.
 */
#include "localdb/rows/CopyDataCfg.h"
#include "model/AccountValues.h"
#include "model/Front.h"
#include "model/Rooms.h"
#include "model/city/Tech.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/Hero.h"
#include "model/world/WildNode.h"
#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

/// Missions are triggered by an upgrade: service 2, event 1.
class MissionTest : public ModelTest {
protected:
    // The values of one row. A judge of 0 or 2 looks at the player's state, 2 with both conditions
    // required; 1 looks at the deed that came with the reply. For buildings, a condition is a
    // type, a count and a least level: 10012, 2, 3 asks for two farms of level 3 or more. Within
    // the fixture this name hides the global Mission, hence ::Mission where the record is meant.
    struct Mission {
        int judge, finishType;
        int id1 = 0, value11 = 0, value12 = 0;
        int id2 = 0, value21 = 0, value22 = 0;
    };

    void SetUp() override {
        ModelTest::SetUp();
        createRooms();
        m_pMissions = MissionManager::createInstance();
    }

    void begin(const Mission& mission, int id = 5) {
        std::string row = "(" + std::to_string(id);
        for (const int value : {mission.judge, mission.finishType, mission.id1, mission.value11, mission.value12,
                                mission.id2, mission.value21, mission.value22}) {
            row += "," + std::to_string(value);
        }
        // REPLACE lets a test begin one mission after another under the same id. A failed
        // assertion here leaves only begin, not the test that called it.
        ASSERT_EQ(database().execute("REPLACE INTO base_mission_primary(Id,Type,FinishType,JudgeId1,Judge1value1,"
                                     "Judge1value2,JudgeId2,Judge2value1,Judge2value2,ServiceKey,EventKey) VALUES" +
                                     row + ",2,1);"),
                  SQLITE_OK);
        database().beginEdition();
        // The manager looks at the state right here, so a mission may be fulfilled before any
        // reply comes.
        m_pMissions->changeMission(id);
    }
    /// Whether it was fulfilled since it was last asked.
    static bool takeFinished() {
        // Read before the record is replaced by an unfulfilled one for mission 5 with a count of
        // 0, whichever mission is running. The manager's running count is not touched by this, but
        // the next begin of mission 5 starts from zero.
        const bool isFinished = isMissionFinished();
        ::Mission::setMissionPrimary({5, 0, false});
        return isFinished;
    }

    MissionManager* m_pMissions = nullptr;
};

TEST_F(MissionTest, TheStateFulfilsAMissionAtItsStartOrLater) {
    const auto addHero = [](int level) {
        auto hero = Hero::create();
        hero->setLevel(level);
        DataModel::sharedInstance()->add(hero);
    };
    const auto addWild = [this](bool isOccupied) {
        auto wild = WildNode::create();
        wild->setIsOccupied(isOccupied);
        m_pCity->getWildNodeArray().push_back(wild);
    };
    const auto addTech = [](int id, int level) {
        auto tech = Tech::create();
        tech->setTechId(id);
        tech->setTechLevel(level);
        DataModel::sharedInstance()->getTechArray().push_back(tech);
    };
    struct Case {
        const char* name;
        Mission mission;
        /// One brings the player close, the other there.
        std::function<void()> almost, enough;
    };
    // The player is not reset between the cases, so what one case adds is still there in the next.
    // In the first case only one farm reaches level 3 at first: the other is of level 2, and the
    // smelter is of another type. The farm of level 4 then makes two.
    const Case cases[] = {
        {"two farms of level 3",
         {0, 0, 10012, 2, 3},
         [&] { addBuilding(10012, 3), addBuilding(10012, 2), addBuilding(10013, 3); },
         [&] { addBuilding(10012, 4); }},
        {"a technology",
         {0, 1, 14000, 0, 2},
         [&] { addTech(14000, 1), addTech(14001, 5); },
         [&] { addTech(14000, 2); }},
        {"three heroes of level 5", {0, 2, 0, 3, 5}, [&] { addHero(5), addHero(4), addHero(6); }, [&] { addHero(5); }},
        {"two pieces of wild land", {0, 3, 0, 2}, [&] { addWild(true), addWild(false); }, [&] { addWild(true); }},
        {"level 8", {0, 9, 0, 0, 8}, [&] { m_pRole->setLevel(7); }, [&] { m_pRole->setLevel(8); }},
        {"an alliance", {0, 11}, [] {}, [&] { m_pRole->setAllianceId(3); }},
        {"an account", {0, 13}, [] {}, [] { AccountValues::sm_bIsRegistered = true; }},
        {"a house and two walls",
         {2, 0, 10002, 1, 2, 10008, 2, 1},
         [&] { addBuilding(10002, 2), addBuilding(10008, 1); },
         [&] { addBuilding(10008, 1); }},
    };
    for (const Case& one : cases) {
        one.almost();
        begin(one.mission);
        m_pMissions->testFinish("upgrade");
        EXPECT_FALSE(takeFinished()) << one.name;
        one.enough();
        // The condition is met by now, but these replies are not the mission's own, so it is not
        // looked at again until the upgrade.
        m_pMissions->testFinish("produceStart");
        m_pMissions->testFinish("actionStart");
        EXPECT_FALSE(takeFinished()) << one.name << ", other replies";
        m_pMissions->testFinish("upgrade");
        EXPECT_TRUE(takeFinished()) << one.name;
        begin(one.mission);
        EXPECT_TRUE(takeFinished()) << one.name << ", fulfilled before";
    }
}

TEST_F(MissionTest, SomeMissionsWaitForTheirReplyAlone) {
    // The player has nothing special here; the matching reply is enough. The start of such a
    // mission doesn't fulfil it, and finish type 7 isn't fulfilled even by the reply.
    for (const int finishType : {5, 8, 14}) {
        begin({0, finishType});
        EXPECT_FALSE(takeFinished()) << finishType;
        m_pMissions->testFinish("upgrade");
        EXPECT_TRUE(takeFinished()) << finishType;
    }
    begin({0, 7});
    m_pMissions->testFinish("upgrade");
    EXPECT_FALSE(takeFinished());
}

TEST_F(MissionTest, ADeedFulfilsAMissionByItsContent) {
    struct Case {
        const char* name;
        Mission mission;
        std::vector<MissionDeed> deeds;
        /// Which deed fulfils it, counted from 1; 0 for none.
        size_t fulfilling;
    };
    // For soldiers, a deed is a quantity and a type, and the tens and hundreds of the type are
    // compared: 120150 and 121150 both give 15, 120140 gives 14. The 30 infantry are thus reached
    // by 20 + 9 + 1 at the fifth deed; the one without a quantity adds nothing. For finish type 2
    // the last value selects the kind: with 4 the first match is enough, with 5 matches are
    // counted up to the middle value, and 1 is unknown.
    const Case cases[] = {
        {"any soldiers", {1, 0, 0, 1}, {{}, {5, 120150}}, 2},
        {"infantry once", {1, 0, 15, 1}, {{5, 120140}, {5, 120150}}, 2},
        {"30 infantry", {1, 0, 15, 30}, {{20, 120150}, {20, 120140}, {{}, 120150}, {9, 121150}, {1, 120150}}, 5},
        {"a value", {1, 1, 0, 0, 4}, {{3}, {4}}, 2},
        {"whatever value", {1, 1, 0, 0, 4}, {{}}, 1},
        {"a city", {1, 2, 7, 3, 4}, {{7, 3}, {8, 4}, {{}, 4}, {7, 4}}, 4},
        {"two pieces of wild land", {1, 2, 7, 2, 5}, {{7, 5}, {8, 5}, {7, 5}}, 3},
        {"an unknown kind", {1, 2, 7, 1, 1}, {{7, 1}}, 0},
    };
    for (const Case& one : cases) {
        begin(one.mission);
        size_t fulfilling = 0;
        for (size_t i = 0; i < one.deeds.size(); ++i) {
            m_pMissions->testFinish("upgrade", one.deeds[i]);
            // Asked after each deed, so that a mission fulfilled too early or twice shows up as a
            // wrong number.
            if (takeFinished()) fulfilling = i + 1;
        }
        EXPECT_EQ(fulfilling, one.fulfilling) << one.name;
    }
}

TEST_F(MissionTest, WhoeverHasTrainedMenAgainstTheRidersHasToBeatThemFirst) {
    begin({1, 0, 0, 1}, kStopRiders);
    ::Mission::setMissionPrimary({kStopRiders});
    // This deed satisfies the mission's row, yet the mission stays open until it is ticked off.
    m_pMissions->testFinish("upgrade", {5, 120150});
    EXPECT_TRUE(isMissionOpen(kStopRiders));
    m_pMissions->tickOff(kStopRiders);
    EXPECT_FALSE(isMissionOpen(kStopRiders));
}

TEST_F(MissionTest, AStageOfACopyIsPassed) {
    addRows("base_copy(Id,Type,Toll)", "(2,1,3),(2,1,4),(2,2,4),(3,1,4)");
    // The condition is chapter 2, difficulty 1, stage 4. Each of the first three stages below
    // differs from it in exactly one of these.
    begin({0, 4, 2, 1, 4});
    m_pMissions->testFinish("upgrade");
    const std::tuple<int, int, int, bool> stages[] = {
        {2, 1, 3, false}, {2, 2, 4, false}, {3, 1, 4, false}, {2, 1, 4, true}};
    for (const auto& [chapter, difficulty, number, isWanted] : stages) {
        const auto stage = CopyDataCfg::create(chapter, difficulty, number);
        ASSERT_NE(stage, nullptr);
        m_pMissions->testFinish("upgrade", {.stage = stage});
        EXPECT_EQ(takeFinished(), isWanted) << chapter << "-" << difficulty << "-" << number;
    }
}

TEST_F(MissionTest, DeedsWithoutReplyCountForTheirMission) {
    // Registered and at a high level, so the calls that must not fulfil this mission don't fail
    // merely for want of an account or a level.
    AccountValues::sm_bIsRegistered = true;
    m_pRole->setLevel(50);
    begin({0, 5}, 17028);
    m_pMissions->addHeroExperience();
    m_pMissions->bindAccount();
    EXPECT_FALSE(takeFinished());
    m_pMissions->getSuperCity();
    EXPECT_TRUE(takeFinished());
    begin({0, 2, 0, 1, 5});
    // The deed belongs to mission 17028, so it does nothing for this one. Hero experience does
    // count here, once a hero of level 5 is there.
    m_pMissions->getSuperCity();
    EXPECT_FALSE(takeFinished());
    auto hero = Hero::create();
    hero->setLevel(5);
    DataModel::sharedInstance()->add(hero);
    m_pMissions->addHeroExperience();
    EXPECT_TRUE(takeFinished());
}

TEST_F(MissionTest, AnUnknownMissionIsNeverFulfilled) {
    begin({0, 5});
    // Zero leaves the current mission in place, which is why the reply still fulfils it. An id
    // without a row, such as 99, leaves nothing to fulfil.
    m_pMissions->changeMission(0);
    m_pMissions->testFinish("upgrade");
    EXPECT_TRUE(takeFinished());
    m_pMissions->changeMission(99);
    m_pMissions->testFinish("upgrade");
    m_pMissions->getSuperCity();
    EXPECT_FALSE(takeFinished());
}

TEST_F(MissionTest, ALoginGoesOnWithTheCount) {
    begin({1, 2, 7, 3, 5});
    // Either way the manager takes the count from the record: 2 are done, and one more deed makes
    // the 3 that are wanted.
    const std::pair<const char*, std::function<void()>> logins[] = {
        {"the first one",
         [this] {
             MissionManager::purge();
             m_pMissions = MissionManager::createInstance();
         }},
        {"after a lost connection", [this] { m_pMissions->changeMission(5); }}};
    for (const auto& [name, login] : logins) {
        ::Mission::setMissionPrimary({5, 2, false});
        login();
        // Created after the login, so that only changes made by the deed are heard.
        const Listener changes("event_local_mission_is_change");
        m_pMissions->testFinish("upgrade", {7, 5});
        EXPECT_TRUE(takeFinished()) << name;
        EXPECT_EQ(changes.m_iHeard, 1) << name;
        // Once fulfilled, the mission is not fulfilled again by further deeds.
        m_pMissions->testFinish("upgrade", {7, 5});
        EXPECT_FALSE(takeFinished()) << name;
    }
    ::Mission::setMissionPrimary({5, 2, false});
    // The record's 2 belong to mission 5. Mission 6 starts from zero, and a single deed leaves it
    // at 1 of 3.
    begin({1, 2, 7, 3, 5}, 6);
    m_pMissions->testFinish("upgrade", {7, 5});
    EXPECT_FALSE(takeFinished()) << "another mission's count";
}

/// With a server that knows the player's cities and copies.
class MissionQuestionTest : public MissionTest, protected ServedClient {
protected:
    void SetUp() override {
        MissionTest::SetUp();
        startClient();
        // The answers read the status and the count when a question arrives, so a test can change
        // them between two questions.
        m_oServer.answer("getOccupyCityCount", [this](const args& request) {
            args reply = makeReply(request.servicekey(), request.eventkey());
            reply.mutable_getoccupycitycount()->set_operatestatus(m_iStatus);
            reply.mutable_getoccupycitycount()->set_citycount(m_iCities);
            return std::vector{reply};
        });
        m_oServer.answer("checkCopyTaskFinish", [this](const args& request) {
            args reply = makeReply(request.servicekey(), request.eventkey());
            reply.mutable_checkcopytaskfinish()->set_operatestatus(m_iStatus);
            return std::vector{reply};
        });
        front().alertRespInfo = [this](int status, auto...) { m_vecAlerts.push_back(status); };
    }
    void TearDown() override {
        // The alert callback holds this fixture and has to go before it does. The client is
        // stopped before the base class ends the session and the database.
        front() = {};
        stopClient();
        MissionTest::TearDown();
    }
    /// Until this many replies were delivered.
    bool waitForReplies(const Listener& replies, int count) {
        // Counts from the creation of the listener, not from the last wait, so a second question
        // waits for 2.
        return waitUntil([&] { return replies.m_iHeard >= count; });
    }

    // Atomic because the server's answers may read them while the test writes.
    std::atomic<int> m_iStatus{1};
    std::atomic<int> m_iCities{1};
    std::vector<int> m_vecAlerts;
};

TEST_F(MissionQuestionTest, TheServerCountsTheCities) {
    begin({0, 6, 0, 2});
    // The question was already sent by begin. This relies on its reply not being delivered before
    // the wait below.
    const Listener replies("event_get_occupy_city_count");
    ASSERT_TRUE(waitForReplies(replies, 1));
    EXPECT_FALSE(takeFinished());
    m_iCities = 2;
    // The city count would suffice now, but the reply reports a failure: its count is ignored and
    // the status is shown to the player.
    m_iStatus = 14000;
    m_pMissions->testFinish("upgrade");
    ASSERT_TRUE(waitForReplies(replies, 2));
    EXPECT_FALSE(takeFinished());
    EXPECT_EQ(m_vecAlerts, std::vector{14000});
    m_iStatus = 1;
    m_pMissions->testFinish("upgrade");
    ASSERT_TRUE(waitForReplies(replies, 3));
    EXPECT_TRUE(takeFinished());
}

TEST_F(MissionQuestionTest, TheServerKnowsThePassedStages) {
    // Here a status other than 1 means that the stage isn't passed. That is an ordinary answer, so
    // no alert appears.
    m_iStatus = 27005;
    begin({0, 4, 2, 1, 4});
    const Listener replies("event_check_mission_finish");
    ASSERT_TRUE(waitForReplies(replies, 1));
    EXPECT_FALSE(takeFinished());
    m_iStatus = 1;
    begin({0, 4, 2, 1, 4});
    ASSERT_TRUE(waitForReplies(replies, 2));
    EXPECT_TRUE(takeFinished());
    EXPECT_TRUE(m_vecAlerts.empty());
}

TEST_F(MissionQuestionTest, AnAnswerForAnEarlierMissionCountsForNothing) {
    begin({0, 4, 2, 1, 4}, 6);
    // One city is wanted and the server reports one, so this answer would fulfil mission 7 if it
    // were still the current one.
    begin({0, 6, 0, 1}, 7);
    const Listener stages("event_check_mission_finish");
    const Listener cities("event_get_occupy_city_count");
    begin({0, 5});
    ASSERT_TRUE(waitForReplies(stages, 1));
    ASSERT_TRUE(waitForReplies(cities, 1));
    EXPECT_FALSE(takeFinished());
}
