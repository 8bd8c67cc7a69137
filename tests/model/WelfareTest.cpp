/*
 * Checks the backpack, the word filter, the choice of the building to upgrade next, missions, and
 * the count of requests to join an alliance. The fixture fills tables and creates the rooms, and
 * the tests then work on shared instances. The last fixture adds a server whose answers are shaped
 * by two values that the test sets before each request.
 */
#include "model/Front.h"
#include "model/Rooms.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/DailyMissions.h"
#include "model/shop/Backpack.h"
#include "model/social/SensitiveWords.h"
#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

class WelfareTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        // The words stand in one text, parted by commas. The empty entry between two commas must
        // match nothing, and é is one letter though it takes two bytes.
        addRows("base_txt", "('ab,,坏,*x,é')");
        addRows("base_props(id)", "(15001),(15004),(15012),(15013)");
        createRooms();
    }
};

TEST_F(WelfareTest, PropsChangeByTheirRules) {
    struct Change {
        int id, held, change;
        int left;
        bool isApplied;
        bool isListed;
    };
    // Taking more than is held is refused and leaves the count, as with 1 and -2, but taking from
    // nothing counts as applied. 15001 stays listed at 0, while 15004 goes from the list. 15999
    // has no row in base_props, so nothing is kept of it. A gain beyond the greatest int stops
    // there, and the lowest int is refused like any loss that is too big.
    constexpr Change kChanges[] = {{15004, 2, -1, 1, true, true},
                                   {15004, 1, -1, 0, true, false},
                                   {15004, 1, -2, 1, false, true},
                                   {15001, 1, -1, 0, true, true},
                                   {15004, 0, -1, 0, true, false},
                                   {15001, 0, -1, 0, true, false},
                                   {15001, 0, 0, 0, true, true},
                                   {15004, 0, 0, 0, true, false},
                                   {15004, 0, 3, 3, true, true},
                                   {15999, 0, 3, 0, true, false},
                                   {15004, 2'147'483'647, 1, 2'147'483'647, true, true},
                                   {15004, 1, -2'147'483'647 - 1, 1, false, true}};
    for (const Change& change : kChanges) {
        Backpack::sharedInstance()->getMyAllProperty().clear();
        // With 0 held nothing is saved, so such a case starts without an entry, not with an entry
        // that counts 0.
        if (change.held > 0) Backpack::sharedInstance()->saveProperty(change.id, change.held);
        EXPECT_EQ(Backpack::sharedInstance()->saveProperty(change.id, change.change), change.isApplied);
        EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(change.id), change.left);
        EXPECT_EQ(Backpack::sharedInstance()->getMyAllProperty().size(), change.isListed ? 1 : 0)
            << change.id << ", " << change.held << " and " << change.change;
    }
}

TEST_F(WelfareTest, TreasuresGoToTheLord) {
    // The 50 are added to the 5 that he has, which gives 55. None of the three treasures may leave
    // an entry in the backpack.
    m_pRole->setMoney(5);
    EXPECT_TRUE(Backpack::sharedInstance()->saveProperty(15013, 50));
    EXPECT_TRUE(Backpack::sharedInstance()->saveProperty(15012, 60));
    EXPECT_TRUE(Backpack::sharedInstance()->saveProperty(15010, 70));
    EXPECT_EQ(m_pRole->getMoney(), 55);
    EXPECT_EQ(m_pRole->getCoin(), 60);
    EXPECT_EQ(m_pRole->getSoulCount(), 70);
    EXPECT_TRUE(Backpack::sharedInstance()->getMyAllProperty().empty());
}

TEST_F(WelfareTest, OnlyGainsAreShown) {
    std::vector<int> shown;
    // The callback refers to a local vector, so front() has to be reset before the test returns.
    front().showGain = [&](const Reward& gain) { shown.push_back(std::get<int>(gain.what)); };
    Backpack& backpack = *Backpack::sharedInstance();
    backpack.saveProperty(15001, 1, {.animate = true});
    backpack.saveProperty(15013, 1, {.animate = true});
    // With onlyShow the gain is shown but not kept: the call gives false and the count stays 0.
    EXPECT_FALSE(backpack.saveProperty(15004, 1, {.animate = true, .onlyShow = true}));
    // Neither of these two is shown: the first is a loss, and the second doesn't ask for it.
    backpack.saveProperty(15001, -1, {.animate = true});
    backpack.saveProperty(15001, 1);
    EXPECT_EQ(backpack.getPropertyCount(15004), 0);
    EXPECT_EQ(shown, (std::vector{15001, 15013, 15004}));
    front() = {};
}

TEST_F(WelfareTest, SensitiveWordsBecomeStars) {
    // Each letter of a found word gives one star, not each byte: 坏 and é become a single one. In
    // "aabb" the word begins at the second letter, and "*x" shows that a star can be part of a
    // word.
    const std::pair<const char*, const char*> texts[] = {{"xaby坏z", "x**y*z"},      {"aabb", "a**b"},
                                                         {"good, b a", "good, b a"}, {"*x", "**"},
                                                         {"caféé", "caf**"},         {"", ""}};
    for (const auto& [text, masked] : texts) {
        EXPECT_EQ(SensitiveWords::sharedInstance()->filterSensitiveWord(text), masked);
        EXPECT_EQ(SensitiveWords::sharedInstance()->hasForbidden(text), std::string(text) != masked) << text;
    }
}

TEST_F(WelfareTest, WithoutTheWordListEveryTextPasses) {
    // The old instance goes first, so that words it has read can't answer for the emptied table.
    SensitiveWords::purge();
    ASSERT_EQ(database().execute("DELETE FROM base_txt;"), SQLITE_OK);
    EXPECT_FALSE(SensitiveWords::createInstance()->hasForbidden("ab"));
    EXPECT_EQ(SensitiveWords::sharedInstance()->filterSensitiveWord("ab"), "ab");
}

TEST_F(WelfareTest, TheLowestBuildingOfATypeIsUpgradedFirst) {
    // The second value is the level that a row leads to, the third its grain: a building of level
    // 1 looks for the row of level 2 and needs 20.
    addRows("base_farmland", "(10012,2,20,0,0,0),(10012,4,40,0,0,0),(10012,6,60,0,0,0)");
    addRows("base_wall(ID,BuildingLevel,GrainRequire)", "(10008,3,30)");
    addBuilding(10012, 3, 1);
    addBuilding(10012, 1, 2);
    addBuilding(10012, 2, 3);  // Level 3 has no row.
    addBuilding(10008, 2, 4);
    // Takes the place in the array, which counts from 0, not the building's id: place 1 is the
    // building with id 2.
    const auto raise = [this](size_t building, int level) { m_pCity->getBuildingArray()[building]->setLevel(level); };
    // A failed ASSERT leaves only this lambda, so the test goes on with its next step.
    const auto expect = [](int type, int64_t id, int grain) {
        const NeedResource* need = UpgradeNeeds::sharedInstance()->getNeedResourceByType(type);
        ASSERT_NE(need, nullptr);
        EXPECT_EQ(need->getBuildingId(), id);
        EXPECT_EQ(need->getGrain(), grain);
    };
    expect(10012, 2, 20);
    raise(1, 5);
    // Building 2 is now at 5, and building 3 is the lowest with 2, but it is passed over for want
    // of a row. Building 1 is next: from 3 to 4 for 40.
    expect(10012, 1, 40);
    raise(1, 1);
    expect(10012, 2, 20);  // It has burned down.
    expect(10008, 4, 30);
    EXPECT_EQ(UpgradeNeeds::sharedInstance()->getNeedResourceByType(10000), nullptr);
}

TEST_F(WelfareTest, TheMainLinesMissionIsKept) {
    auto mission = Mission::getMissionPrimary();
    EXPECT_EQ(mission->getId(), 1'000'000);
    mission->setId(17003);
    mission->setLastTime(4);
    mission->setStatus(static_cast<MissionStatus>(2));
    EXPECT_TRUE(mission->save());
    // The same object as a daily mission is not saved, so reading again gives 17003 and not 5.
    mission->setType(MissionType::Daily);
    mission->setId(5);
    EXPECT_FALSE(mission->save());
    mission = Mission::getMissionPrimary();
    EXPECT_EQ(mission->getId(), 17003);
    EXPECT_EQ(mission->getLastTime(), 4);
    EXPECT_EQ(mission->getStatus(), MissionStatus::Finished);
}

TEST_F(WelfareTest, OfTwoDailyMissionsTheLaterOneGoes) {
    // The list is 1, 2, 1, 3, as a repeated id is kept. Removing 1 takes the later one and leaves
    // 1, 2, 3; taking the first would leave 2, 1, 3. The unknown 9 changes nothing.
    for (const int id : {1, 2, 1, 3}) {
        auto mission = Mission::create();
        mission->setId(id);
        DailyMissions::sharedInstance()->saveMissionDaliy(mission);
    }
    DailyMissions::sharedInstance()->removeMissionDaliy(1);
    DailyMissions::sharedInstance()->removeMissionDaliy(9);
    std::vector<int> left;
    for (const Ref<Mission>& mission : DailyMissions::sharedInstance()->getDaliyMission())
        left.push_back(mission->getId());
    EXPECT_EQ(left, (std::vector{1, 2, 3}));
}

/// With a server that knows who wants to join the alliance.
class AllianceRequestCountTest : public WelfareTest, protected ServedClient {
protected:
    void SetUp() override {
        WelfareTest::SetUp();
        startClient();
        m_oServer.answer("getAllianceRequestInfo", [this](const args& request) {
            args reply = makeReply(request.servicekey(), request.eventkey());
            auto* info = reply.mutable_getalliancerequestinfo();
            info->set_operatestatus(m_iStatus);
            // Empty entries will do, since only their number is counted.
            for (int i = 0; i < m_iRequests; ++i) info->add_alliancerequestinfo();
            return std::vector{reply};
        });
    }
    void TearDown() override {
        // In the reverse order of SetUp: the client stops while the model that it works on is
        // still there.
        stopClient();
        WelfareTest::TearDown();
    }
    std::atomic<int> m_iStatus{1};
    std::atomic<int> m_iRequests{2};
};

TEST_F(AllianceRequestCountTest, RequestsAreCountedAndShown) {
    const Listener badges("event_refresh_icon_count");
    const Listener replies("event_get_alliance_request_info");
    struct Case {
        int64_t allianceId;
        int status, requests;
        int counted, posts;
    };
    // The posts add up over the cases. The first answer counts 2 and posts once. The second has
    // status 0, so its 3 requests are ignored and the 2 stays. The third counts 0 and posts again.
    constexpr Case kCases[] = {{0, 1, 2, 2, 1}, {5, 0, 3, 2, 1}, {5, 1, 0, 0, 2}};
    for (const Case& one : kCases) {
        m_pRole->setAllianceId(one.allianceId);
        m_iStatus = one.status;
        m_iRequests = one.requests;
        WaitingRequests::sharedInstance()->reqGetAllianceRequestInfo();
        // The capture keeps the count from when the lambda is made, and the body compares it with
        // the current one.
        ASSERT_TRUE(waitUntil([&, before = replies.m_iHeard] { return replies.m_iHeard > before; }));
        EXPECT_EQ(WaitingRequests::sharedInstance()->getAllianceRequestCount(), one.counted);
        EXPECT_EQ(badges.m_iHeard, one.posts);
        const args sent = m_oServer.getRequests().back();
        EXPECT_EQ(sent.getalliancerequestinfo().inputmeta(1), one.allianceId > 0 ? "2" : "1");
    }
}
