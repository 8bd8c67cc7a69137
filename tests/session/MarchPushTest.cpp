/*
 * Sends pushes about marches, battles and scouts to a logged-in player and checks the lists they
 * land in: attacks on him among the action starts, his own marches among the marchings, other
 * lords' among the march infos. The tests lean on the login's data, where action 20 is the march
 * of troop 11 and action 21 an attack; several first bend that march into the state they need.
 * Node ids become path entries without their first digit, so 2100100 is 100100.
 */
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchInfo.h"
#include "tests/session/PushTest.h"

TEST_F(PushTest, AnAttackIsKnownOnce) {
    const char* push =
        "ActionId: 90 startTime: 1700000002000 needTime: 9000 actionSpeed: 1 "
        "defenderRetInfo { startNodeId: 2100100 dstNodeId: 2121136 actionType: 3 }";
    hear("actionStart", push);
    // The repeated push must be recognised by its id: the list then holds the attack from the
    // login and a single 90. Its end is startTime plus needTime, 1700000002000 + 9000.
    hear("actionStart", push);
    const auto& actions = DataModel::sharedInstance()->getActionStartArray();
    ASSERT_EQ(actions.size(), 2U);
    EXPECT_EQ(actions[1]->getId(), 90);
    EXPECT_EQ(actions[1]->getMillisEnd(), 1700000011000);
    EXPECT_EQ(actions[1]->getBegin(), 2100100);
    EXPECT_EQ(actions[1]->getEnd(), 2121136);
    hear("actionWithdraw", "actionId: 90 startTime: 1700000003000");
    EXPECT_EQ(actions.size(), 1U);
}

TEST_F(PushTest, ATroopThatIsSentHomeMarches) {
    // Troop 11 is already marching after the login, and that march could be taken for the one the
    // push starts.
    DataModel::sharedInstance()->getMarchingArray().clear();
    TroopHelper::getTroopById(11)->setNodeName("Camp");
    hear("actionStart",
         "ActionId: 90 startTime: 1700000002000 needTime: 9000 actionSpeed: 1 "
         "repatriateRetInfo { troopId: 11 pathNodeId: 2100100 pathNodeId: 2121136 dstNodeName: 'Home' }");
    const Marching* march = MarchHelper::getMarchingByTroopId(11);
    ASSERT_NE(march, nullptr);
    EXPECT_EQ(march->getActionPath(), "100100,121136");
    // The start is named after the place where the troop stood; the push names only the
    // destination.
    EXPECT_EQ(march->getFromNodeName(), "Camp");
    EXPECT_EQ(march->getDestNodeName(), "Home");
    EXPECT_TRUE(march->getIsGoingHome());
    EXPECT_EQ(TroopHelper::getTroopById(11)->getStatus(), TroopStatus::Marching);
}

TEST_F(PushTest, ATroopLeavesAtOnceUnlessItsBattleIsStillToBeSeen) {
    Troop& troop = *TroopHelper::getTroopById(11);
    auto& marches = DataModel::sharedInstance()->getMarchingArray();
    // Both rounds have a battle about to end, but only a troop that is itself battling is held
    // back. Battling comes last, since the wait after the loop checks that its march starts once
    // the battle is over.
    for (const TroopStatus status : {TroopStatus::Standing, TroopStatus::Battling}) {
        marches.clear();
        // Somebody's battle is over any moment.
        const Ref<Marching> battle = Marching::create();
        battle->setIsAlive(true);
        battle->setIsBattling(true);
        battle->setMillisEnd(getMillisServer());
        marches.push_back(battle);
        troop.setStatus(status);
        hear("actionStart", formatStr("ActionId: 90 startTime: %lld needTime: 90000 actionSpeed: 1 "
                                      "repatriateRetInfo { troopId: 11 pathNodeId: 2100100 pathNodeId: 2121136 }",
                                      getMillisServer()));
        EXPECT_EQ(MarchHelper::getMarchingByTroopId(11) != nullptr, status == TroopStatus::Standing);
    }
    m_oRobot.wait(5);
    EXPECT_NE(MarchHelper::getMarchingByTroopId(11), nullptr);
}

TEST_F(PushTest, AMarchThatIsCalledBackTurnsRoundOnce) {
    Marching& march = *MarchHelper::getMarchingByActionId(20);
    march.setIsGoingHome(false);
    march.setMillisEnd(march.getMillisBegin() + 5000);
    // A copy of the way out, as the march itself is changed. Both rounds compare with its reverse,
    // so a second turn, which would restore the old path, is noticed.
    const std::string path = march.getActionPath();
    for (int i = 0; i < 2; ++i) {
        hear("actionWithdraw", "actionId: 20 startTime: 1700000003000 needTime: 5000");
        EXPECT_EQ(march.getActionPath(), MarchHelper::getReversePath(path));
        EXPECT_EQ(march.getMillisBegin(), 1700000003000);
        EXPECT_EQ(march.getMillisEnd(), 1700000008000);
        EXPECT_EQ(march.getDestNodeName(), "Home");
    }
}

TEST_F(PushTest, AnAttackIsCalledOffWithoutATimeAndAnOwnMarchIsNot) {
    const int64_t begin = MarchHelper::getMarchingByActionId(20)->getMillisBegin();
    // Without a startTime the own march 20 keeps its begin, while the attack 21 is simply removed.
    for (const char* push : {"actionId: 20", "actionId: 21"}) hear("actionWithdraw", push);
    EXPECT_EQ(MarchHelper::getMarchingByActionId(20)->getMillisBegin(), begin);
    EXPECT_EQ(MarchHelper::getActionStartByActionId(21), nullptr);
}

TEST_F(PushTest, OtherLordsMarchesAreShownAsTheyAreNow) {
    // From 100100 to 103104 is 3 one way and 4 the other, so 5 cells; 5 * 2 / 4 is 2.5 seconds.
    // The second push is about the same troop and replaces the first, whose speed 10 would have
    // given 1 second.
    VarMgr::sm_fMarchingRatio = 2;
    const auto& marches = DataModel::sharedInstance()->getMarchInfoArray();
    const std::string march = "troopId: 77 startTime: 1700000100000 pathNodeId: 2100100 pathNodeId: 2103104 ";
    hear("getMarchInfo", "marchInfo { " + march + "actionSpeed: 10 }");
    hear("getMarchInfo", "marchInfo { " + march + "actionSpeed: 4 }");
    // Called before the first ASSERT, which could leave the test early.
    VarMgr::cache();
    ASSERT_EQ(marches.size(), 1U);
    EXPECT_EQ(marches[0]->getActionPath(), "100100,103104");
    EXPECT_EQ(marches[0]->getMillisEnd(), 1700000102500) << "5 cells at speed 4";
}

TEST_F(PushTest, WhoComesHomeFromWildLandFightsAtHome) {
    constexpr int kWildLand = 5;
    const Troop& riders = *TroopHelper::getTroopById(11);
    Marching& march = *MarchHelper::getMarchingByActionId(20);
    march.setActionType(ActionType::Garrison);
    march.setLandId(kWildLand);
    march.setIsGoingHome(true);
    march.setIsBattling(false);
    // The battleId makes the difference: the troop is home, but the city's ungrouped troop is now
    // battling. The battleEnd has to name the same battle 31, and after it the march must be gone.
    hear("marchEnd", "actionId: 20 battleId: 31 fightEndTime: 1700000090000");
    EXPECT_EQ(riders.getNodeId(), getNodeIdOfMyCity());
    EXPECT_EQ(TroopHelper::getTroopUngrouped(getMyCity())->getStatus(), TroopStatus::Battling);
    hear("battleEnd",
         "battleId: 31 dstNodeId: 2121136 fightEndTime: 1700000090000 "
         "roleInfo { roleId: 7 troopInfo { troopName: 'Riders' battleType: 0 } }");
    EXPECT_EQ(MarchHelper::getMarchingByTroopId(11), nullptr);
    EXPECT_EQ(riders.getNodeId(), getNodeIdOfMyCity());
    EXPECT_EQ(riders.getStatus(), TroopStatus::Standing);
}

TEST_F(PushTest, ScoutsWhoCameTooLateAreReportedAlsoAfterAnAbsence) {
    Marching& march = *MarchHelper::getMarchingByActionId(20);
    march.setActionType(ActionType::Garrison);
    march.setIsBattling(false);
    march.setIsHandled(true);
    // Taken after the march has been changed, so that only the push can make a difference.
    const ModelText before = ModelText::describe();
    // The fields bring their own operateStatus, so hear() doesn't put a 1 before them.
    hear("scoutEnd", "operateStatus: 19106 actionId: 20 dstNodeId: 2130140 dstCityName: 'Fort'", When::Offline);
    EXPECT_THAT(takeMails(),
                testing::ElementsAre(testing::AllOf(testing::HasSubstr("Riders"), testing::HasSubstr("Fort"),
                                                    testing::HasSubstr("130,140"))));
    EXPECT_EQ(compare(before, ModelText::describe()), "");
}
