/*
 * Drives the popup about a wonder with a robot that plays for Maren against a demo server, and
 * checks what it tells and which buttons it offers. A test first sets up the client's model, the
 * server's record or the server's answers, then calls open(), which builds the popup anew and
 * waits for the reply, and at last reads captions or taps buttons. Mission, shown land and the
 * day's worship are shared beyond a single test, so SetUp sets them again. Where a popup stays
 * open during a change, the test posts the matching event or waits long enough for the popup to
 * notice by itself.
 */
#include "map/WonderInfoLayer.h"

#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "localdb/NodeMgr.h"
#include "map/MapScreens.h"
#include "map/NodeInfoLayer.h"
#include "model/battle/SoldierCard.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/social/Email.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "uikit/ScreenSlides.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/ShownLand.h"

namespace {

/// The wonder next to Maren's city, one that is further away, and one that her people hold.
constexpr int kGoldenOak = 2110109;
constexpr int kRiverThrone = 2050049;
constexpr int kQueensGarden = 2190169;
// The first digit of a node is its land, then come three digits each for column and row. So this
// is cell 190,169 on land 1, the same cell that the Queen's Garden has on land 2.
constexpr int kTheDawnTower = 1190169;
// Column 110, row 111, which is two rows from the Golden Oak at 110,109.
constexpr int kVillageByOak = 2110111;
constexpr int64_t kIronOath = 9002;
constexpr int64_t kRiders = 4002;

class WonderInfoTest : public DemoPlayer {
protected:
    // Land 2 is where the Oak and her city are. Mission 17028 is just far enough for worship: with
    // 17027 the popup asks her to go on with her missions first.
    void SetUp() override {
        DemoPlayer::SetUp();
        forgetWorship();
        registerMapScreens();
        ShownLand::sm_eLandType = 2;
        Mission::setMissionPrimary({.id = 17028});
    }
    /// How strong its guards are is known unless it is 0.
    Node* open(int nodeId = kGoldenOak, int level = 0) {
        // A popup that an earlier call has left open goes first, so that find and see can't meet
        // the old one. This makes open() fit for a second look after the model has changed.
        closeScreen(m_oRobot.find<WonderInfoLayer>());
        getMapInfo_NodeInfo node;
        node.set_nodeid(nodeId);
        node.set_nodetype(static_cast<int>(NodeType::MiddleWonder));
        node.set_halllevel(level);
        Node* popup = openScreen("WonderInfoLayer", node);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        return popup;
    }
    // A caption that isn't on the screen counts as one that can't be pressed, so a false result
    // doesn't tell a missing button from a disabled one. The parent of the caption has to be a
    // MenuItem, or the cast throws.
    bool canPress(const std::string& caption) const {
        if (!m_oRobot.sees(caption)) return false;
        return dynamic_cast<const MenuItem&>(*m_oRobot.see(caption).getParent()).isEnabled();
    }
    void worship() { tap("Great worship"); }
    // The battle is stored under its node, so a second call replaces the first. With an end in the
    // future it is going on, and with the present time it is over. The event makes an open popup
    // look again.
    static void fight(int64_t end) {
        const auto battle = std::make_shared<getBattleInfo_BattleInfo>();
        battle->set_dstnodeid(kQueensGarden);
        battle->set_endtime(end);
        DataModel::sharedInstance()->getMapBattleInfo()[kQueensGarden] = battle;
        post("event_refresh_battle_info");
    }
};

}  // namespace

TEST_F(WonderInfoTest, LooksRightEverywhere) {
    everywhere(m_oRobot, "wonder", [this] { return open(); });
}

// The number of members is asked from the server and not written down here, so the popup is held
// to the same source as the alliance's page. Guard is closed to her because Iron Oath holds the
// Oak and not her own people.
TEST_F(WonderInfoTest, TellsWhoHoldsIt) {
    open();
    EXPECT_TRUE(m_oRobot.sees("The Golden Oak")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Iron Oath") && m_oRobot.sees("Bertram"));
    const getAllianceInfo alliance = ask("getAllianceInfo", {kMarenId, kIronOath}).getallianceinfo();
    EXPECT_TRUE(m_oRobot.sees(std::to_string(alliance.allianceinfo(0).allianceroletotal())))
        << "as many as on its own page: " << m_oRobot.describeScreen();
    EXPECT_FALSE(canPress("Guard"));
    // Without an answer the popup still opens, only the holder's name is left out. The node
    // 2001001 after it has no wonder to tell about and must still give a popup, not null.
    m_oServer.refuse("getWonderInfo", 0);
    open();
    EXPECT_FALSE(m_oRobot.sees("Iron Oath"));
    EXPECT_NE(open(2001001), nullptr);
    EXPECT_TRUE(m_oRobot.sees("Nothing is known about this wonder."));
}

// Two rounds lead to the same march: in the first the troop exists already, in the second the
// popup has to form one from free soldiers before it can send it.
TEST_F(WonderInfoTest, WhoeverWouldWinIsSentToTheVillageWithOneTap) {
    constexpr int kMuch = 200;
    getMyCity()->setNewbieProtectTime(0);
    for (const bool isFormed : {true, false}) {
        SCOPED_TRACE(isFormed ? "her troop is at home" : "her soldiers are at home, and she is free to lead them");
        if (!isFormed) {
            // The second round starts from a fresh login, so nothing that the first march has
            // changed is carried over into it.
            logIn("demo");
            disbandOldGuard();
        }
        // Where a troop stands is kept twice, in the client's model and in the server's record.
        // Both have to name the village, or the two sides would disagree about who is free to
        // march.
        TroopHelper::getTroopById(kRiders)->setNodeId(kVillageByOak);
        lord().findTroop(kRiders)->set_nodeid(kVillageByOak);
        open(kGoldenOak, kMuch);
        tap("Send Dagmar to the village");
        const auto& marches = lord().getLogin().actioninfo();
        ASSERT_EQ(marches.size(), 1) << m_oRobot.describeScreen();
        // The last step of the path is the goal. A march names only its troop, so the hero is
        // looked up through the troop to see that it is the one on the button.
        EXPECT_EQ(marches[0].actionpath(marches[0].actionpath_size() - 1), kVillageByOak);
        EXPECT_EQ(lord().findTroop(marches[0].troopid())->heroid(), 6001);
        // The troop is set idle and the marches are cleared, so that a following round counts from
        // zero.
        lord().findTroop(marches[0].troopid())->set_status(0);
        lord().getLogin().clear_actioninfo();
    }
}

// The first tap forms a troop and then has its march refused. The second tap must send that same
// troop. With a count of 5 before, there have to be 6 at the end; 7 would mean that a second one
// was formed.
TEST_F(WonderInfoTest, ATroopThatWasFormedForItIsNotFormedAgainAfterARefusal) {
    constexpr int kMuch = 200;
    getMyCity()->setNewbieProtectTime(0);
    disbandOldGuard();
    TroopHelper::getTroopById(kRiders)->setNodeId(kVillageByOak);
    lord().findTroop(kRiders)->set_nodeid(kVillageByOak);
    open(kGoldenOak, kMuch);
    // Counted once the popup is open and before the first tap, so that the troop formed by that
    // tap is in the difference.
    const size_t troops = getMyCity()->getTroopArray().size();
    m_oServer.refuse("actionStart", 19000);
    tap("Send Dagmar to the village");
    m_oRobot.wait(3);
    EXPECT_EQ(lord().getLogin().actioninfo_size(), 0);
    m_oServer.mend("actionStart");
    tap("Send Dagmar to the village");
    EXPECT_EQ(lord().getLogin().actioninfo_size(), 1) << m_oRobot.describeScreen();
    EXPECT_EQ(getMyCity()->getTroopArray().size(), troops + 1);
}

// The report decides where Take leads: with it the popup shows the odds and goes on to the choice
// of troops, without it the military orders open instead.
TEST_F(WonderInfoTest, WhoeverHasScoutedItReadsTheOddsAndThenPreparesTheFight) {
    const Ref<Email> mail = Email::create();
    args report;
    report.mutable_scoutend()->set_dstnodeid(kGoldenOak);
    report.mutable_scoutend()->set_dstnodetype(static_cast<int>(NodeType::MiddleWonder));
    mail->setType(EmailType::Report);
    mail->setArgs(report);
    mail->setDate(getMillisServer());
    mail->persist();
    // The reports are remembered, so they have to be forgotten whenever a mail is stored or
    // erased. Otherwise the popup would go by what was known before.
    forgetScoutReports();
    getMyCity()->setNewbieProtectTime(0);
    Troop& riders = *TroopHelper::getTroopById(kRiders);
    riders.setNodeId(kVillageByOak);
    everywhere(m_oRobot, "wonder-scouted", [this] { return open(); });
    open();
    EXPECT_TRUE(m_oRobot.sees("Easy win") && m_oRobot.sees("Iron Oath")) << m_oRobot.describeScreen();
    Team& team = *riders.getTeamArray().front();
    // No event is posted for the ten new soldiers. The popup has to notice them by itself, and a
    // little more than a second is what it gets for that.
    team.setQuantity(team.getQuantity() + 10);
    m_oRobot.wait(1.1f);
    EXPECT_TRUE(m_oRobot.sees(std::to_string(countSoldiers(riders)))) << "ten more have joined them";
    {
        // The block ends this ScreenThere before the one for SelectTroopLayer is made. The popup
        // stays open while the mail is erased, so Take has to ask for the report at the tap and
        // not rely on what it showed before.
        const ScreenThere orders("MilitaryInfoLayer");
        mail->erase();
        forgetScoutReports();
        tap("Take");
        EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr) << "nobody knows any more who waits there";
        closeScreen(m_oRobot.find<OpenedScreen>());
    }
    mail->setID(0);
    mail->persist();
    forgetScoutReports();
    open();
    const ScreenThere preparation("SelectTroopLayer");
    tap("Take");
    const auto* opened = m_oRobot.find<OpenedScreen>();
    ASSERT_NE(opened, nullptr) << m_oRobot.describeScreen();
    // The screen is handed a MarchPlan as its user data. It must say Occupy, and the troop chosen
    // for the Oak must be the very one whose odds were shown.
    EXPECT_EQ(unbox<MarchPlan>(opened->getUserData())->action, ActionType::Occupy);
    EXPECT_EQ(findChosen(kGoldenOak), Ref<Troop>(&riders)) << "whom the card has named";
}

// The advice is read twice, with the best army at home and with it on its way back. The texts must
// be equal, since an army that will soon be home counts in full.
TEST_F(WonderInfoTest, AHopelessFightIsForeseenForTheBestArmyThoughItIsStillOnItsWayHome) {
    constexpr int kTooMuch = 3000;
    DataModel::sharedInstance()->getTroopInjured()->getTeamArray().clear();
    getMyCity()->setNewbieProtectTime(0);
    // The whole text is returned, so that comparing two of them also compares the number of
    // soldiers to train.
    const auto readAdvice = [this] {
        open(kGoldenOak, kTooMuch);
        return dynamic_cast<const Label&>(m_oRobot.see(containing("Train "))).getText();
    };
    // Has to be read before the status changes below, as it is the measure for the second reading.
    const std::string atHome = readAdvice();
    const Ref<Troop> best = getStrongestOfAll();
    best->setStatus(TroopStatus::Marching);
    const Ref<Marching> march = Marching::create();
    march->setTroopId(best->getId());
    march->setActionType(ActionType::Garrison);
    march->setIsGoingHome(true);
    march->setLandId(2);
    // A path holds cells without their land, which setLandId tells separately. The remainder drops
    // that digit: 2121136 becomes 121136.
    march->setActionPath(std::to_string(getNodeIdOfMyCity() % 1'000'000));
    march->setMillisEnd(getMillisServer() + 60'000);
    DataModel::sharedInstance()->add(march);
    EXPECT_EQ(readAdvice(), atHome);
    EXPECT_TRUE(m_oRobot.sees(containing("back in"))) << m_oRobot.describeScreen();
}

// Guard and View battle take turns: while a battle lasts only the second can be pressed, and as
// soon as its end is reached the garrison is open again.
TEST_F(WonderInfoTest, ABattleLeavesNoRoomForAGarrison) {
    open(kQueensGarden);
    EXPECT_TRUE(m_oRobot.sees("Maren")) << m_oRobot.describeScreen();
    const ScreenThere garrison("GarrisonManagerLayer");
    m_oRobot.tap("Guard");
    m_oRobot.wait(0.5f);
    ASSERT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
    closeScreen(m_oRobot.find<OpenedScreen>());
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(canPress("Guard"));
    EXPECT_FALSE(canPress("View battle"));
    fight(getMillisServer() + 60'000);
    EXPECT_FALSE(canPress("Guard"));
    EXPECT_TRUE(canPress("View battle"));
    fight(getMillisServer());
    EXPECT_TRUE(canPress("Guard"));
}

// Goes through a refused prayer, one that is heard, the rest of that day and the day after. A
// refusal must neither pay nor use up the prayer, so the button works again once the server is
// mended.
TEST_F(WonderInfoTest, APrayerADayIsHeard) {
    const int64_t coins = getMyRole()->getCoin();
    open();
    m_oServer.refuse("worship", 11008);
    worship();
    EXPECT_EQ(getMyRole()->getCoin(), coins);
    m_oServer.mend("worship");
    worship();
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("+888976 Coins"); }));
    m_oRobot.tap("Tap to go on");
    EXPECT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees("Tap to go on"); }));
    EXPECT_EQ(getMyRole()->getCoin(), coins + 888'976);
    // Coins and money must match the server's record too, so a reward that is added twice or only
    // on one side is noticed.
    EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
    EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
    EXPECT_FALSE(canPress("Great worship"));
    open();
    EXPECT_FALSE(canPress("Great worship"));

    // The next midnight is the start of today plus one day. The robot's clock is moved by what is
    // left until then and a second more: at 22:00 that is two hours and one second.
    const int64_t midnight = getStartOfGameDay(getMillisServer()) + kMillisOfDay;
    m_oRobot.setMillis(m_oRobot.getMillis() + midnight - getMillisServer() + 1000);
    open();
    EXPECT_TRUE(canPress("Great worship"));
    // One mission too early, the button can still be pressed, but the tap brings an explanation in
    // place of a prayer.
    Mission::setMissionPrimary({.id = 17027});
    m_oRobot.tap("Great worship");
    EXPECT_TRUE(m_oRobot.sees("Go on with your missions first. Then you can worship the wonder."));
    open(kRiverThrone);
    EXPECT_FALSE(canPress("Great worship")) << "there is one that is nearer to her city";
}

// The answer is held back for two seconds and the popup is closed in between. The reward and the
// mark for the day must not depend on the popup being alive when the answer comes.
TEST_F(WonderInfoTest, APrayerCountsWhenThePopUpHasGone) {
    const int64_t coins = getMyRole()->getCoin();
    Node* popup = open();
    m_oServer.delay("worship", 2000);
    m_oRobot.tap("Great worship");
    closeScreen(popup);
    m_oRobot.awaitReply();
    EXPECT_EQ(getMyRole()->getCoin(), coins + 888'976);
    EXPECT_FALSE(canWorship(kGoldenOak));
}

// The tower is on land 1 and her city on land 2, so the popup offers to move the city there. The
// root layer only gets the tag of the region map; no such map is really shown.
TEST_F(WonderInfoTest, WhereHerTroopsCantGoHerCityMoves) {
    constexpr int kTower = 1'190'169;
    Mission::setMissionPrimary({.id = kMayMoveCity + 1});
    stage().getRootLayer()->setTag(iTAG_LAYER_BATTLE_MAP);
    ShownLand::sm_eLandType = 1;
    Object map;
    int64_t shown = 0;
    // The event carries the node that the map shall move to. It is kept to compare it with the
    // city's new place.
    observe(&map, "event_locate_coord", [&shown](int64_t place) { shown = place; });
    everywhere(m_oRobot, "wonder-abroad", [&] { return open(kTower); });
    open(kTower);
    // The village is given to somebody else while the popup is already open. The free place
    // therefore has to be looked for at the tap, with what is known by then.
    getMapInfo_NodeInfo taken;
    taken.set_nodeid(findVillageBy(kTower));
    taken.set_nodetype(static_cast<int>(NodeType::Village));
    taken.set_occupyname("Osric");
    rememberPlace(taken);
    m_oRobot.tap("Move city");
    m_oRobot.tap("OK");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(isAnybodyBy(kTower));
    EXPECT_NE(getNodeIdOfMyCity(), taken.nodeid()) << "somebody else holds it";
    EXPECT_EQ(shown, getNodeIdOfMyCity());
    EXPECT_EQ(m_oRobot.find<WonderInfoLayer>(), nullptr);
    EXPECT_NE(getPopupLayer(), nullptr) << "where the next pages open";
}

// Level 9 is handed over in all these calls, so the strength of the guards is known throughout.
// That the odds are missing at first and shown at the end comes from the mission alone.
TEST_F(WonderInfoTest, TheDawnTowerTellsWhatComesFirst) {
    for (const auto& [mission, first] :
         {std::pair{kRaiseCamp, "First: Stop the riders"}, {kSeeFamousTown, "First: Upgrade City Wall to 4"}}) {
        Mission::setMissionPrimary({.id = mission});
        open(kTheDawnTower, 9);
        EXPECT_TRUE(m_oRobot.sees(first)) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.find<OddsBar>(), nullptr) << "he can't fight there yet";
    }
    const ScreenThere steps("RoadLayer");
    m_oRobot.tap("Send troops");
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << "they tell how to get there";
    Mission::setMissionPrimary({.id = kRaiseWall + 1});
    open(kTheDawnTower, 9);
    EXPECT_FALSE(m_oRobot.sees(containing("First: ")));
    EXPECT_NE(m_oRobot.find<OddsBar>(), nullptr);
}

TEST_F(WonderInfoTest, ItsSoldiersAreExplained) {
    const ScreenThere soldiers("ItemInfoLayer");
    open();
    m_oRobot.tap(picture("BattleMap/spec_bg.png"));
    const auto* opened = m_oRobot.find<OpenedScreen>();
    ASSERT_NE(opened, nullptr);
    EXPECT_EQ(unbox<SoldierCard>(opened->getUserData())->soldierType, 123040);
}

// The popup stays open while the hindrances are cleared one after the other, and it must follow
// each event. The missing alliance is told first, and the village only once she has one.
TEST_F(WonderInfoTest, WhatIsMissingGoesOnceThePlayerHasIt) {
    const char* alliance = "Needs an alliance";
    const char* village = "Take its village";
    disbandOldGuard();
    // A reference to the city's own list and then a copy of it. The scouts are erased from the
    // list itself, and assigning the copy later brings them back.
    auto& troops = getMyCity()->getTroopArray();
    const auto all = troops;
    std::erase_if(troops, [](const Ref<Troop>& troop) { return TroopHelper::isTroopContainsSpy(*troop); });
    getMyRole()->setAllianceId(0);
    open();
    EXPECT_TRUE(m_oRobot.sees(alliance)) << m_oRobot.describeScreen();
    getMyRole()->setAllianceId(9001);
    post("event_alliance_changed");
    EXPECT_TRUE(!m_oRobot.sees(alliance) && m_oRobot.sees(village)) << m_oRobot.describeScreen();
    int64_t shown = 0;
    Object map;
    observe(&map, "event_locate_coord", [&shown](int64_t node) { shown = node; });
    // Without a foothold nobody can be sent, and without scouts nobody can look, so neither button
    // is there.
    EXPECT_FALSE(m_oRobot.sees("Send troops") || m_oRobot.sees("Scout"));
    m_oRobot.tap(village);
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(static_cast<int>(shown));
    ASSERT_NE(place, nullptr) << m_oRobot.describeScreen();
    EXPECT_EQ(place->nodeType, NodeType::Village);
    // The village must be near the wonder. The one at 110,111 would be 2 cells from 110,109, well
    // within the 5 allowed.
    EXPECT_LE((getCell(static_cast<int>(shown)) - getCell(kGoldenOak)).length(), 5);
    m_oRobot.wait(1);
    const Ref<Node> card(m_oRobot.find<NodeInfoLayer>());
    ASSERT_NE(card, nullptr) << "he takes it there";
    closeScreen(card.get());
    open(kGoldenOak, 1);
    troops = all;
    post("event_refresh_troops");
    const ScreenThere orders("MilitaryInfoLayer");
    m_oRobot.tap("Scout");
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << "they can always look at it";
    closeScreen(m_oRobot.find<OpenedScreen>());
    // A troop in the village is the foothold that was missing, so Take replaces the hint about it.
    TroopHelper::getTroopById(kRiders)->setNodeId(kVillageByOak);
    post("event_refresh_troops");
    EXPECT_TRUE(m_oRobot.sees("Take") && !m_oRobot.sees(village)) << m_oRobot.describeScreen();
}
