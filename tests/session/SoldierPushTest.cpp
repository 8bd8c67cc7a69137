/*
 * Sends pushes about injured, fighting and deserting soldiers to a logged-in client and checks the
 * troops, marches and mails that result. The tests first shape the model directly, by setting
 * quantities or adding marches, then let hear deliver a push and read the model again. Ids and
 * quantities not set here come from kPlayer, where the injured are team 3, the garrison is team 1
 * and troop 11 holds team 2.
 */
#include "model/city/ResourceMgr.h"
#include "model/troops/TroopHelper.h"
#include "tests/session/PushTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Each team ends with a comma and a space, the last one too, and a troop without teams gives an
// empty text. The expected texts are written accordingly.
std::string describe(const Troop& troop) {
    std::string text;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        text += formatStr("%lld: %d of %d, ", team->getId(), team->getQuantity(), team->getSoldierType());
    }
    return text;
}

}  // namespace

TEST_F(PushTest, TheInjuredRecoverOrDie) {
    struct Case {
        const char* push;
        int injured;
        const char* left;
        const char* garrison;
        size_t mails;
    };
    // Soldiers of kind 120030, whom the garrison lacks.
    const Case cases[] = {
        {"refreshType: 1 teamInfo { teamId: 8 type: 120030 }", 7, "3: 5 of 120030, ",
         "1: 30 of 120050, 8: 2 of 120030, ", 1},
        {"refreshType: 1", 1, "", "1: 30 of 120050, 3: 1 of 120030, ", 1},
        {"refreshType: 1 teamInfo { teamId: 8 type: 120050 }", 7, "3: 7 of 120030, ", "1: 30 of 120050, ", 0},
        {"refreshType: 2", 7, "3: 6 of 120030, ", "1: 30 of 120050, ", 1},
        {"refreshType: 2", 1, "", "1: 30 of 120050, ", 1},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.push);
        logIn(read(kPlayer));
        m_oRobot.wait(1);
        // Fetched in each round after the login, which may have put other objects into the model.
        Troop& injured = *DataModel::sharedInstance()->getTroopInjured();
        injured.getTeamArray()[0]->setQuantity(c.injured);
        hear("refreshInjuredSoldier", c.push, When::Offline);
        EXPECT_EQ(injured.getTeamArray()[0]->getQuantity(), c.injured) << "the login has counted them";
        hear("refreshInjuredSoldier", c.push);
        EXPECT_EQ(describe(injured), c.left);
        EXPECT_EQ(describe(*TroopHelper::getTroopUngrouped(getMyCity())), c.garrison);
        // Counted after both pushes, so a mail about the offline one would show here as one too
        // many.
        EXPECT_EQ(takeMails().size(), c.mails);
    }
}

TEST_F(PushTest, WhoeverWasInjuredInABattleThatIsNotSeenYetCountsWithTheOthers) {
    Team& injured = *DataModel::sharedInstance()->getTroopInjured()->getTeamArray()[0];
    injured.setQuantity(7);
    // He hears of its end any moment.
    const Ref<Marching> march = Marching::create();
    march->setIsAlive(true);
    march->setIsBattling(true);
    march->setMillisEnd(getMillisServer());
    auto& marches = DataModel::sharedInstance()->getMarchingArray();
    marches.push_back(march);
    hear("refreshInjuredSoldier", "refreshType: 2");
    EXPECT_EQ(injured.getQuantity(), 7);
    // The loss is reckoned when the battle is gone, from the number at that time: a tenth of 27 is
    // 2.7, so 3 die and 24 are left. Reckoned on arrival, from 7, it would have been a single
    // soldier.
    injured.setQuantity(27);
    std::erase(marches, march);
    m_oRobot.wait(5);
    EXPECT_EQ(injured.getQuantity(), 24) << "one in ten";
}

TEST_F(PushTest, WhatWaitsForABattleIsNotCountedAgainAfterANewLogin) {
    auto& marches = DataModel::sharedInstance()->getMarchingArray();
    marches.clear();
    const Ref<Marching> march = Marching::create();
    march->setIsAlive(true);
    march->setIsBattling(true);
    march->setMillisEnd(getMillisServer());
    marches.push_back(march);
    hear("refreshInjuredSoldier", "refreshType: 2");
    TroopHelper::getTroopById(11)->setStatus(TroopStatus::Battling);
    hear("actionStart", formatStr("ActionId: 20 startTime: %lld needTime: 90000 actionSpeed: 1 "
                                  "repatriateRetInfo { troopId: 11 pathNodeId: 2100100 pathNodeId: 2121136 }",
                                  getMillisServer()));
    loginToCp login = read(kPlayer);
    login.set_operatestatus(27100);
    setReply(login);
    m_oServer.drop();
    // Waits for the loss of the session first. Otherwise the next line could be satisfied by the
    // old session, before the new login has begun.
    ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
    ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
    m_oRobot.wait(5);
    // The 5 is what kPlayer says. Had the waiting push been applied on top of the new login, a
    // soldier would be missing.
    EXPECT_EQ(DataModel::sharedInstance()->getTroopInjured()->getTeamArray()[0]->getQuantity(), 5);
    // The login brings action 20 itself, so the actionStart that waited must not add a second
    // march with that id.
    EXPECT_EQ(std::ranges::count(marches, 20, &Marching::getId), 1);
}

TEST_F(PushTest, HungrySoldiersLeaveWhicheverTroopTheyAreIn) {
    const int eaten = ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour();
    // Declared before the screen, so that it outlives the observer that counts in it.
    int shown = 0;
    Object screen;
    observe(&screen, "event_refresh_troops", [&shown] { ++shown; });
    hear("troopDesertion", "cityId: 70 teamId: 2 count: 15 desertionTime: 1700000002000");
    // The push names only the team; the client has to find troop 11 by it. 15 of its 40 leave.
    EXPECT_EQ(describe(*TroopHelper::getTroopById(11)), "2: 25 of 120030, ");
    EXPECT_THAT(takeMails(),
                ElementsAre("Soldiers have deserted from Home: Your city Home lacks grain. 15 soldiers have "
                            "deserted."));
    m_oRobot.wait(1);
    EXPECT_LT(ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour(), eaten);
    hear("troopDesertion", "cityId: 70 teamId: 2 count: 25 desertionTime: 1700000002000");
    EXPECT_EQ(TroopHelper::getTroopById(11), nullptr) << "nobody is left";
    hear("troopDesertion", "cityId: 70 teamId: 1 count: 30 desertionTime: 1700000002000");
    // The garrison remains as a troop without teams, whereas troop 11 vanished with its last
    // soldier.
    EXPECT_EQ(describe(*TroopHelper::getTroopUngrouped(getMyCity())), "");
    EXPECT_EQ(shown, 3) << "open lists of troops follow";
}
