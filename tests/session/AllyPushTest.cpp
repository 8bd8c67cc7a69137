/*
 * Hears pushes about allies and the alliance and checks the counters, cooling times, resources,
 * mails and technologies that follow. A push comes either online or offline, that is together with
 * a login. An offline one may still bring its mail, but it must not change the model again, since
 * the login has already told how things stand.
 */
#include "base/Search.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/CoolingManager.h"
#include "tests/session/PushTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

/// Those that were made before the login came with it.
TEST_F(PushTest, EachRequestOfAlliesIsCountedOnce) {
    struct Case {
        const char* message;
        const char* fields;
        When when;
        int toJoin;
        int forHelp;
    };
    // Help counts when role 8 asks for it but not when role 7 does, the id that the login tests
    // give the player. Offline, no push counts.
    const Case cases[] = {
        {"postCoolingClear", "roleId: 8", When::Online, 0, 1},
        {"postCoolingClear", "roleId: 7", When::Online, 0, 0},
        {"postCoolingClear", "roleId: 8", When::Offline, 0, 0},
        {"applyAddAlliance", "requestRoleId: 8", When::Online, 1, 0},
        {"applyAddAlliance", "requestRoleId: 8", When::Offline, 0, 0},
        {"inviteRoleInAlliance", "allianceId: 5", When::Online, 1, 0},
        {"inviteRoleInAlliance", "allianceId: 5", When::Offline, 0, 0},
    };
    WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    for (const Case& c : cases) {
        SCOPED_TRACE(std::string(c.message) + " " + c.fields);
        // The singleton keeps both counters from one case to the next. Set back to zero, they show
        // what this push alone has added.
        waiting.setAllianceRequestCount(0);
        waiting.setAllianceCoolingHelpCount(0);
        hear(c.message, c.fields, c.when);
        EXPECT_EQ(waiting.getAllianceRequestCount(), c.toJoin);
        EXPECT_EQ(waiting.getAllianceCoolingHelpCount(), c.forHelp);
    }
}

TEST_F(PushTest, AlliesSpeedUpABuildingOnce) {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    cooling.insertCoolingToBuildQueue(1, 600);
    // The end is read before the pushes, so that the checks compare two ends and need no fixed
    // time. Offline help must leave it alone; online, num 1 brings it forward by 300'000.
    const int64_t end = cooling.getBuildCoolingTimeByIndex(1);
    hear("helpCoolingClear", "num: 1 roleName: 'Bo'", When::Offline);
    EXPECT_EQ(cooling.getBuildCoolingTimeByIndex(1), end);
    hear("helpCoolingClear", "num: 1 roleName: 'Bo'");
    EXPECT_EQ(cooling.getBuildCoolingTimeByIndex(1), end - 300'000);
    EXPECT_TRUE(hearsNews("Bo has sped up your building."));
}

TEST_F(PushTest, AlliesSendResources) {
    struct Case {
        std::string type;
        When when;
        int gain;
        const char* mail;
    };
    const std::string arrived = "Resources have arrived: Bo has sent you 30 grain and 20 iron.";
    // The time is that of kNow: 1700000000000 milliseconds are 14 Nov 22:13 in UTC.
    const std::string underWay = "Resources: Bo is sending you resources. They arrive on 14 Nov 22:13.";
    // The mails are pointers into the two strings above, which therefore have to outlive the
    // cases.
    const Case cases[] = {
        {"type: 0", When::Online, 0, underWay.c_str()},
        {"type: 1", When::Online, 1, arrived.c_str()},
        {"type: 1", When::Offline, 0, arrived.c_str()},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.mail);
        City& city = *getMyCity();
        // Both stocks start from 100 in each case, as the city stays the same. With a gain of 1
        // they have to reach 130 grain and 120 iron; with 0 they stay at 100, either because the
        // transport is still on its way or because the login has counted it already.
        city.setTotalGrain(100);
        city.setTotalIron(100);
        hear("helpResourceTransport",
             c.type + formatStr(" helperId: 8 helperName: 'Bo' arriveTime: %lld grain: 30 iron: 20", kNow), c.when);
        EXPECT_EQ(city.getTotalGrain(), 100 + 30 * c.gain);
        EXPECT_EQ(city.getTotalIron(), 100 + 20 * c.gain);
        EXPECT_THAT(takeMails(), ElementsAre(c.mail));
    }
}

/// What each of them changes is told where it is changed.
TEST_F(PushTest, ThePlayerHearsWhatHisAllianceDecides) {
    constexpr const char* kDecisions[][2] = {
        {"confirmAllianceRequest", "roleName: 'Bo' allianceName: 'Us' allianceId: 5 responseType: 0"},
        {"confirmAlliancInvite", "roleName: 'Bo' requestType: 0"},
        {"regulateGrade", "roleName: 'Bo' type: 0"},
        {"transferAlliance", "roleName: 'Bo' responseName: 'Cy' transferTime: 1700000000000"},
        {"allianceUpgrade", "allianceLevel: 2"},
        {"disbandAlliance", "roleName: 'Bo' type: 1"},
        {"expelAlliance", "roleName: 'Bo'"},
    };
    for (const auto& [message, fields] : kDecisions) {
        SCOPED_TRACE(message);
        // The same fields are heard twice. With status 3 the decision has failed and must bring no
        // mail; without a status it counts as done and brings exactly one.
        hear(message, std::string("operateStatus: 3 ") + fields);
        EXPECT_THAT(takeMails(), IsEmpty());
        hear(message, fields);
        EXPECT_EQ(takeMails().size(), 1U);
    }
}

TEST_F(PushTest, AllianceTechnologiesFollow) {
    getMyRole()->setAllianceId(5);
    hear("getAllianceTechInfo", "allianceTechInfo { techId: 20003 techLevel: 2 techStatus: 1 }");
    // This push names only the id and the new level, so it has to find the entry that the first
    // one brought at level 2 and raise it to 3.
    hear("upgradeAllianceTech", "allianceTechId: 20003 techLevel: 3");
    const auto& techs = DataModel::sharedInstance()->getTechArray();
    const Tech* tech = findFirst(techs, [](const Tech& one) { return one.getTechId() == 20003; });
    ASSERT_NE(tech, nullptr);
    EXPECT_EQ(tech->getTechLevel(), 3);
}
