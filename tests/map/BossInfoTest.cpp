/*
 * Tests the popup of the world boss through what a robot player reads on it: who can attack, how
 * long the boss stays, and when the popup closes by itself. Each test starts an hour after the
 * boss time and opens the popup through open(). Several then change what the popup draws on, such
 * as troop status, battle data or the clock, and post an event, tap a button or let time pass to
 * see it react.
 */
#include "map/BossInfoLayer.h"

#include "map/MapScreens.h"
#include "model/battle/SoldierCard.h"
#include "model/world/Marching.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "uikit/maps/ShownLand.h"

namespace {

// The same id goes into the popup's node, the events about the boss and the key of his battle.
constexpr int kBoss = 2125125;

class BossInfoTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerMapScreens();
        ShownLand::sm_eLandType = 2;
        // Adding only the difference between boss time and server time keeps the offset between
        // the robot's clock and the server's. Server time ends up one hour past the boss time.
        m_oRobot.setMillis(m_oRobot.getMillis() + WorldBoss::sm_llBossTime - getMillisServer() + kHour);
        m_oRobot.wait(0.5f);
    }
    Node* open() {
        getMapInfo_NodeInfo node;
        node.set_nodeid(kBoss);
        node.set_nodetype(static_cast<int>(NodeType::WorldBoss));
        Node* popup = openScreen("BossInfoLayer", node);
        m_oRobot.wait(0.3f);
        return popup;
    }
};

}  // namespace

TEST_F(BossInfoTest, LooksRightEverywhere) {
    everywhere(m_oRobot, "boss", [this] { return open(); });
}

TEST_F(BossInfoTest, TellsWhoIsStillAway) {
    // Troops with hero id 0 are left as they are. The others are marching, but no march is added
    // for them here, so the popup can't name a time of return.
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        if (troop->getHeroId() != 0) troop->setStatus(TroopStatus::Marching);
    }
    everywhere(m_oRobot, "boss-alone", [this] { return open(); });
    open();
    EXPECT_TRUE(m_oRobot.sees("Aldric: still away")) << m_oRobot.describeScreen();
    TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray().clear();
    m_oRobot.tap("Attack");
    EXPECT_TRUE(m_oRobot.sees("Dagmar has time, but no soldiers yet.") && m_oRobot.sees("Train soldiers"))
        << m_oRobot.describeScreen();
}

TEST_F(BossInfoTest, TellsWhenWhoeverRidesToAFightCouldBeBack) {
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        if (troop->getHeroId() == 0) continue;
        troop->setStatus(TroopStatus::Marching);
        const auto march = Marching::create();
        march->setTroopId(troop->getId());
        march->setActionType(ActionType::Occupy);
        // 40 seconds to the goal and 50 seconds back make 90 seconds, shown as 1 min 30 s.
        march->setMillisEnd(getMillisServer() + 40'000);
        march->setMillisRecord(50'000);
        DataModel::sharedInstance()->add(march);
    }
    open();
    EXPECT_TRUE(m_oRobot.sees("Aldric: back in 1 min 30 s")) << m_oRobot.describeScreen();
}

TEST_F(BossInfoTest, LeavesForSomeMinutes) {
    // A weak reference doesn't keep the popup alive, so it turns false once the popup is gone.
    const Weak<Node> popup = open();
    ASSERT_TRUE(popup);
    // An hour into the visit 1 h 50 min remain, less the 0.8 seconds waited in SetUp() and open().
    // The jump below is 120 - 10 = 110 minutes, just enough to end it.
    EXPECT_TRUE(m_oRobot.sees("01:49:59")) << m_oRobot.describeScreen();
    m_oRobot.setMillis(m_oRobot.getMillis() + 2 * kHour - kHour / 6);
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(popup);
    // By now the player knows when he comes again.
    EXPECT_TRUE(WorldBoss::sm_bIsBossTime);
    EXPECT_GT(WorldBoss::sm_llBossTime, getMillisServer());
    EXPECT_EQ(open(), nullptr);
}

TEST_F(BossInfoTest, IsGoneWhenHeIsBeaten) {
    const Weak<Node> popup = open();
    // News about another node must leave this popup open.
    post("event_turn_rebel_to_village", kBoss + 1);
    EXPECT_TRUE(popup);
    post("event_turn_rebel_to_village", kBoss);
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(popup);
}

TEST_F(BossInfoTest, IsFoughtByTroopsOfHisLand) {
    const ScreenThere preparation("SelectTroopLayer");
    const ScreenThere battle("BattleGroundInfoLayer");
    open();
    EXPECT_FALSE(m_oRobot.sees("View battle")) << "nobody fights him yet";
    const auto fight = std::make_shared<getBattleInfo_BattleInfo>();
    fight->set_endtime(getMillisServer() + kHour);
    DataModel::sharedInstance()->getMapBattleInfo()[kBoss] = fight;
    post("event_refresh_battle_info");
    m_oRobot.tap("View battle");
    ASSERT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
    // Left open, this screen would satisfy the last check even if Attack opened nothing.
    closeScreen(m_oRobot.find<OpenedScreen>());

    ShownLand::sm_eLandType = 1;
    m_oRobot.tap("Attack");
    EXPECT_TRUE(m_oRobot.sees("Your troops can't cross to another land."));
    ShownLand::sm_eLandType = 2;
    m_oRobot.tap("Attack");
    m_oRobot.wait(0.3f);
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr) << "nobody waits for his snow";
}

TEST_F(BossInfoTest, GrowsStrongerEveryDay) {
    struct Case {
        int day;
        int level;
        int soldiers;
    };
    // Level stops at 120 by day 85, while the number of soldiers still grows by day 400.
    for (const Case& c : {Case{1, 22, 90'000}, {30, 79, 770'465}, {85, 120, 1'796'088}, {400, 120, 6'563'449}}) {
        EXPECT_EQ(WorldBoss::getHeroLevel(c.day), c.level);
        EXPECT_EQ(WorldBoss::getSoldierCount(c.day), c.soldiers);
    }
    const ScreenThere soldiers("ItemInfoLayer");
    open();
    m_oRobot.tap("? ? ?");
    const auto* opened = m_oRobot.find<OpenedScreen>();
    ASSERT_NE(opened, nullptr);
    const auto& card = *unbox<SoldierCard>(opened->getUserData());
    EXPECT_EQ(card.soldierType, 124120);
    EXPECT_EQ(card.heroLevel, WorldBoss::getHeroLevel(getServiceOpenDays()));
}
