/*
 * Checks pushes that must leave no trace, and gifts that arrive around a broken connection. The
 * first test compares a description of the model from before with one after each useless push. The
 * second lets gifts come before a login is answered and while it is being answered, and counts
 * them in the backpack and in the mails. The last sends a gift for which no mail may appear.
 */
#include "tests/session/PushTest.h"
#include "base/Format.h"
#include "model/city/City.h"
#include "model/city/Storage.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Followers.h"
#include "model/role/Role.h"

using testing::IsEmpty;

/// Whatever is refused, incomplete, absurd, or about somebody who is gone.
TEST_F(PushTest, WhatCannotBeAppliedChangesNothing) {
    // Each row is a message and its fields. hear() adds operateStatus 1 unless the row has its
    // own, so the others fail by what they say or lack: city 71 isn't the player's, troop 77 isn't
    // known, a speed of 0 gives no time of arrival, and troop 11 is his own and not another
    // lord's.
    constexpr const char* kUseless[][2] = {
        {"declareWar", "operateStatus: 3 roleId: 8 roleName: 'Cy'"},
        {"declareWar", "roleName: 'Cy'"},
        {"truceRequest", "roleName: 'Bo'"},
        {"conformTruceReponse", "reponserName: 'Nobody' requestType: true"},
        {"conformTruceReponse", "reponserName: 'Bo'"},
        {"moveCity", "cityId: 70"},
        {"moveCity", "cityId: 70 nodeId: -5"},
        {"moveCityByRandom", "cityId: 70 nodeId: 99000000"},
        {"moveCity", "cityId: 71 nodeId: 2100100"},
        {"burnCity", "nodeId: 2121136 roleName: 'Bo'"},
        {"endBurnCity", "status: 1 oldNodeId: 2121136 roleName: 'Bo' cityName: 'Home'"},
        {"endBurnCity", "status: 0 oldNodeId: 2100100 roleName: 'Bo' cityName: 'Home' downGradeLevel: 1"},
        {"actionStart", "ActionId: 90 startTime: 5 needTime: 9 actionSpeed: 1 defenderRetInfo { dstNodeId: 2121136 }"},
        {"actionStart",
         "ActionId: 90 startTime: 1700000002000 needTime: 9 actionSpeed: 1 "
         "repatriateRetInfo { troopId: 77 pathNodeId: 2121136 }"},
        {"actionWithdraw", "actionId: 77 startTime: 1700000002000"},
        {"getMarchInfo", "marchInfo { troopId: 77 startTime: 1700000002000 pathNodeId: 2121136 actionSpeed: 0 }"},
        {"getMarchInfo", "marchInfo { troopId: 11 startTime: 1700000002000 pathNodeId: 2121136 actionSpeed: 5 }"},
        {"collectDiamond", "collectTime: 1700000002000 diamondCount: -9 nodeId: 2121136"},
        {"refreshInjuredSoldier", "refreshType: 9"},
        {"troopDesertion", "cityId: 70 teamId: 2 count: 41 desertionTime: 1700000002000"},
        {"troopDesertion", "cityId: 70 teamId: 2 count: -1 desertionTime: 1700000002000"},
        {"troopDesertion", "cityId: 71 teamId: 2 count: 1 desertionTime: 1700000002000"},
        {"troopDesertion", "cityId: 70 teamId: 2 desertionTime: 1700000002000"},
        {"paymentInfo", "trade_no: 'A' addMoney: 7"},
        {"paymentInfo", "addMoney: 60"},
        {"updateVipLevel", "vipLevel: 999"},
        {"titleChanged", "titleType: 5"},
    };
    // What is full doesn't grow.
    getMyCity()->setTotalGrain(kStorageWithoutLimit);
    getMyCity()->setTotalIron(kStorageWithoutLimit);
    // Taken once for all rows, so a change made by one row can make the later ones fail too; the
    // first trace names the culprit.
    const ModelText before = ModelText::describe();
    for (const auto& [message, fields] : kUseless) {
        SCOPED_TRACE(std::string(message) + " " + fields);
        hear(message, fields);
        EXPECT_EQ(compare(before, ModelText::describe()), "");
        EXPECT_EQ(DataModel::sharedInstance()->getMarchInfoArray().size(), 0U);
        EXPECT_THAT(takeMails(), IsEmpty());
    }
}

/// A login that isn't answered yet keeps gifts waiting. What came before it is in its answer.
TEST_F(PushTest, GiftsCountOnceWhateverTheConnectionDoes) {
    constexpr int kHorn = 15001;
    const auto give = [this] { hear("sendProps", "props { propId: 15001 quantity: 2 }", When::Online, 0); };
    const auto loseConnection = [this](const std::function<bool()>& isOver) {
        m_oServer.drop();
        ASSERT_TRUE(m_oRobot.until(isOver));
    };
    const auto isReady = [] { return SessionState::sharedInstance().isReady(); };
    // With no answer to the login, the first gift meets a session that isn't ready and has to
    // wait.
    m_oServer.lose("loginToCp");
    loseConnection([&isReady] { return !isReady(); });
    give();
    loginToCp login = read(kPlayer);
    login.set_operatestatus(27100);
    // These 5 horns include the first gift. The second is new and is added, 5 + 2 = 7, where 9
    // would mean that the first was counted twice.
    login.mutable_knapsackinfo(0)->set_count(5);
    m_oServer.replace("loginToCp", [&](const args& request) {
        args reply = request;
        *reply.mutable_logintocp() = login;
        reply.mutable_logintocp()->set_currenttime(m_oRobot.getMillis());
        // Called inside the server's handler, so the gift reaches the client ahead of the reply.
        give();
        return reply;
    });
    loseConnection(isReady);
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kHorn), 7) << "the second gift is new";
    EXPECT_EQ(takeMails().size(), 2U);
}

TEST_F(PushTest, NobodyReadsOfAStarsFollowers) {
    getMyRole()->setLevel(kLastGuidedLevel);
    // The same kind of push brings a mail for other goods; here the prop, its number and the
    // lord's level keep it silent.
    hear("sendProps", formatStr("props { propId: %d quantity: %d }", kMenForStarProp, kFewestMenForStar));
    EXPECT_THAT(takeMails(), IsEmpty()) << "they join him";
}
