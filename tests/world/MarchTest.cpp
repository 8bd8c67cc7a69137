/*
 * Sends troops across the map, lets the clock run past arrivals, battles and rides home, and
 * checks the outcome in the world's lords and in the client's model. A march begun with send() is
 * awaited and then ended with endMarch(), once at its goal and once at home; a battle in between
 * is read with battleEnd. The client doesn't know of marches requested this way until enterAgain()
 * logs it in anew, and from then on it carries them through by itself. Some tests put cities,
 * troops and soldiers in place by hand first, to reach a situation quickly. The last test runs
 * several kinds of march and compares the model the client has lived to see with the one a fresh
 * login gives.
 */
#include "sandbox/world/Marches.h"
#include "tests/DemoPlaces.h"

#include <gmock/gmock.h>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleType.h"
#include "model/social/MailStore.h"
#include "model/social/MessageSequenceMgr.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchInfo.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildNode.h"
#include "sandbox/world/Battle.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Revenge.h"
#include "sandbox/world/subjects.h"
#include "tests/DemoPlayer.h"
#include "tests/ModelText.h"

namespace {

constexpr int64_t kRiders = 4002;
constexpr int64_t kSwallows = 4004;
constexpr int64_t kOldGuard = 4005;

// The reply to actionStart is the key to all that follows: its action id and start time together
// name the march in later requests, and its needtime, in milliseconds, says how long one way
// takes.
class MarchTest : public DemoPlayer {
protected:
    actionStart send(int64_t troop, int nodeId, Order order) {
        return ask("actionStart", {getMyRoleId(), troop, nodeId, order, 1}).actionstart();
    }
    // This serves both ends of a march with the same id and start time. The status tells them
    // apart: in RobsAPlaceWithoutSoldiersAndComesHome it is kNotYet on the way, 19501 at the goal,
    // 1 at home and 19003 once all is over.
    marchEnd endMarch(const actionStart& march) {
        return ask("marchEnd", {getMyRoleId(), march.actionid(), march.starttime()}).marchend();
    }
    // needtime is in milliseconds and wait() takes seconds, so 30,000 becomes 31. The second on
    // top keeps the request that follows from coming a moment too early.
    void await(const actionStart& march) { m_oRobot.wait(static_cast<float>(march.needtime()) / 1000 + 1); }
    void enterAgain() {
        logIn("demo");
        m_oRobot.wait(1);
    }
    /// What grows by the second is left out.
    static ModelText describe() {
        // This writes to the client's own city, not to a copy. After describe() grain and iron
        // read 0 there until something sets them again, so amounts have to be checked before.
        getMyCity()->setTotalGrain(0);
        getMyCity()->setTotalIron(0);
        return ModelText::describe();
    }
    int64_t countSoldiers(int64_t troopId) {
        int64_t count = 0;
        const TroopInfo* troop = lord().findTroop(troopId);
        // A troop that no longer exists counts as 0 men, so losing it altogether needs no special
        // case in a test.
        if (troop == nullptr) return 0;
        for (const TeamInfo& team : troop->teaminfo()) count += team.quantity();
        return count;
    }
};

}  // namespace

TEST_F(MarchTest, RobsAPlaceWithoutSoldiersAndComesHome) {
    const actionStart march = send(kRiders, kTilda, Order::Rob);
    ASSERT_EQ(march.operatestatus(), 1);
    EXPECT_EQ(march.requestretinfo(0).pathnodeid_size(), 2);
    EXPECT_EQ(send(kRiders, kOsric, Order::Rob).operatestatus(), 19000) << "it is under way";
    // Asking too early must do no harm: the same march is ended properly further down.
    EXPECT_EQ(endMarch(march).operatestatus(), kNotYet);
    await(march);
    const marchEnd robbery = endMarch(march);
    EXPECT_EQ(robbery.operatestatus(), 19501);
    EXPECT_GT(robbery.robgrain(), 0);
    // The way home takes as long as the way there, so the same wait serves again.
    await(march);
    EXPECT_EQ(endMarch(march).operatestatus(), 1);
    EXPECT_EQ(lord().findTroop(kRiders)->status(), 1);
    EXPECT_EQ(lord().findTroop(kRiders)->nodeid(), lord().getCity().nodeid());
    EXPECT_EQ(endMarch(march).operatestatus(), 19003) << "it has ended";
}

TEST_F(MarchTest, TheWayBackIsAsLongAsTheOneBehind) {
    const actionStart march = send(kRiders, kOsric, Order::Attack);
    // Dividing by 4000 turns milliseconds into seconds and takes a quarter of them. A march of
    // 40,000 ms is called back after 10 seconds and must then need about 10 seconds to get home,
    // not the 30 that were still ahead.
    m_oRobot.wait(static_cast<float>(march.needtime()) / 4000);
    const int64_t passed = m_oWorld.now() - march.starttime();
    const actionWithdraw back = ask("actionWithdraw", {getMyRoleId(), march.actionid()}).actionwithdraw();
    ASSERT_EQ(back.operatestatus(), 1);
    EXPECT_NEAR(static_cast<double>(back.starttime() + back.needtime() - m_oWorld.now()), static_cast<double>(passed),
                200);
}

TEST_F(MarchTest, TheMapShowsWhoComesForThePlayersCity) {
    Lord& osric = *m_oWorld.findLord(kOsricId);
    // Osric's troop is sent in the world directly, so the client has no part in it and can learn
    // of the march only from what the world tells it.
    sendTroop(m_oWorld, osric, *osric.findTroop(4102), findGoal(m_oWorld, osric, kHome), Order::Rob);
    ask("getMapInfo", {getMyRoleId(), 0, kHome});
    const auto isIt = [](const Ref<MarchInfo>& march) { return march->getTroopId() == 4102; };
    const auto isShown = [&] { return std::ranges::any_of(DataModel::sharedInstance()->getMarchInfoArray(), isIt); };
    // The march needn't be in the model as soon as the map has been asked for, so the test lets
    // time run until it is.
    EXPECT_TRUE(m_oRobot.until(isShown));
}

TEST_F(MarchTest, FightsAndLosesWhatTheReportSays) {
    const int64_t before = countSoldiers(kRiders);
    constexpr int kBanner = 15018;
    lord().getLogin().set_battlebuffinfo(std::to_string(kBanner) + ":");
    const actionStart march = send(kRiders, kOsric, Order::Attack);
    await(march);
    const marchEnd arrival = endMarch(march);
    ASSERT_EQ(arrival.operatestatus(), 1);
    ASSERT_NE(arrival.battleid(), 0);
    // After 61 seconds the battle is over and battleEnd answers with 1. Other tests wait as long
    // for the same reason.
    m_oRobot.wait(61);
    const battleEnd report = ask("battleEnd", {getMyRoleId(), arrival.battleid(), march.starttime()}).battleend();
    ASSERT_EQ(report.operatestatus(), 1);
    int64_t lost = 0;
    // countex holds the fallen of a team. Their sum must be just what the world has taken from the
    // troop.
    for (const auto& team : report.roleinfo(0).troopinfo(0).teaminfo()) lost += team.countex();
    EXPECT_GT(lost, 0);
    EXPECT_EQ(countSoldiers(kRiders), before - lost);
    EXPECT_EQ(report.roleinfo(0).troopinfo(0).battletype(), 12) << "five hundred riders and archers beat the garrison";
    EXPECT_THAT(report.roleinfo(0).troopinfo(0).propids(), testing::ElementsAre(kBanner)) << "it made them stronger";
    int fallen = 0;
    for (const auto& role : report.roleinfo()) {
        if (role.roleid() == getMyRoleId()) continue;
        for (const auto& troop : role.troopinfo()) {
            // The dead are weighed by the population of their kind: ten men of population 2 count
            // as 20.
            for (const auto& team : troop.teaminfo())
                fallen += team.countex() * rowsOf<Soldier>().find(team.soldiertype())->getPopulation();
        }
    }
    // Half as much again is added, in whole numbers: 101 fallen give 101 + 50 = 151.
    EXPECT_EQ(report.roleinfo(0).troopinfo(0).exploitnum(), fallen + fallen / 2) << "they came with force";
}

TEST_F(MarchTest, TroopsWaitForOneAnotherAndFightTogether) {
    disbandOldGuard();
    const int64_t lancers = ask("groupTroop", {getMyRoleId(), "Lancers", 0, "5005:200"}).grouptroop().troopid();
    const actionStart fast = send(lancers, kOsric, Order::Occupy);
    const actionStart slow = send(kRiders, kOsric, Order::Attack);
    // The test says something only if the lancers would arrive first. Both marches having one
    // battle id after the slower has arrived then shows that the faster has waited.
    ASSERT_GT(slow.needtime(), fast.needtime());
    enterAgain();
    await(slow);
    const auto& marches = lord().getLogin().actioninfo();
    ASSERT_EQ(marches.size(), 2);
    EXPECT_EQ(marches[0].battleid(), marches[1].battleid());
    // Time for both ways of the slower troop, for the battle and for some slack: a needtime of
    // 30,000 gives 60 + 70 = 130 seconds.
    m_oRobot.wait(2 * static_cast<float>(slow.needtime()) / 1000 + 70);
    EXPECT_EQ(lord().findTroop(kRiders)->nodeid(), kHome);
    EXPECT_EQ(lord().findTroop(lancers)->nodeid(), kHome);
    EXPECT_EQ(findOccupier(m_oWorld, kOsric), &lord()) << "nobody has to stay there";
    const auto isAboutIt = [](const auto& saying) {
        return saying->getRoleName() == "Osric" && saying->getMsgContent().find("Maren") != std::string::npos;
    };
    EXPECT_TRUE(std::ranges::any_of(MessageSequenceMgr::sharedInstance().getWorldMsgSequence(), isAboutIt));
    // The client has followed the marches by itself up to here. Logging in replaces its model with
    // what the world says, and an empty text from compare() means that the two agree.
    const ModelText lived = describe();
    enterAgain();
    EXPECT_EQ(compare(lived, describe()), "");
}

TEST_F(MarchTest, AnAllyWhoIsCalledFightsBesideThePlayer) {
    const actionStart march = send(kRiders, kOsric, Order::Attack);
    await(march);
    const marchEnd arrival = endMarch(march);
    const auto countAttackers = [this] {
        return ask("getBattleGroundInfo", {getMyRoleId(), kOsric}).getbattlegroundinfo().attteamsize();
    };
    const int before = countAttackers();
    ASSERT_EQ(ask("battleCalling", {getMyRoleId(), kOsric, 1, 2}).battlecalling().operatestatus(), 1);
    // The ally needs some time to arrive, and the attackers have to be counted while the battle is
    // still on. With the 50 seconds below it makes 62, enough for the battle to end.
    m_oRobot.wait(12);
    EXPECT_GT(countAttackers(), before);
    m_oRobot.wait(50);
    const battleEnd report = ask("battleEnd", {getMyRoleId(), arrival.battleid(), march.starttime()}).battleend();
    const auto isTilda = [](const auto& role) { return role.rolename() == "Tilda"; };
    ASSERT_TRUE(std::ranges::any_of(report.roleinfo(), isTilda));

    // The same battle is fought again without Tilda, on a copy of the report. battletype holds the
    // outcome in a finished report, so it is set back to Attack before decideBattle() fills it in
    // anew.
    battleEnd alone = report;
    eraseFrom(alone.mutable_roleinfo(), isTilda);
    for (auto& troop : *alone.mutable_roleinfo(0)->mutable_troopinfo())
        troop.set_battletype(static_cast<int>(BattleType::Attack));
    decideBattle(alone);
    const auto countLost = [](const battleEnd& battle) {
        int lost = 0;
        for (const auto& team : battle.roleinfo(0).troopinfo(0).teaminfo()) lost += team.countex();
        return lost;
    };
    // His losses must be less than three quarters of those he would have had alone: if these are
    // 200, fewer than 150.
    EXPECT_LT(countLost(report), countLost(alone) * 3 / 4) << "she takes her share of the blows";
}

TEST_F(MarchTest, AVillageStaysHisWhoGoesOnToItsWonder) {
    constexpr int kVillage = 2110111;
    constexpr int kGoldenOak = 2110109;
    const auto isHis = [this] { return findOccupier(m_oWorld, kVillage) == &lord(); };
    // The troop is put into the village by hand, and that alone makes the place his. The march
    // below takes it away again, so from then on his hold can't rest on a troop standing there.
    lord().findTroop(kRiders)->set_nodeid(kVillage);
    lord().findTroop(kRiders)->set_status(0);
    ASSERT_TRUE(isHis());
    ASSERT_EQ(send(kRiders, kGoldenOak, Order::Occupy).operatestatus(), 1);
    EXPECT_TRUE(isHis());
}

TEST_F(MarchTest, OnceAWonderIsWonThoseWhoHeldTheWayToItRideHome) {
    constexpr int kGoldenOak = 2110109;
    constexpr int kGate = 2110111;
    constexpr int kOtherGate = 2110106;
    constexpr int kFriendsGate = 2107109;
    // Tilda's city is moved to this node first, so the old guard stands in a friend's castle and
    // not at a village of his own.
    moveHome(*findNeighbour(m_oWorld, "Tilda"), kFriendsGate, 0);
    for (const auto& [id, node] : {std::pair(kRiders, kGate), {kSwallows, kOtherGate}, {kOldGuard, kFriendsGate}}) {
        lord().findTroop(id)->set_nodeid(node);
        lord().findTroop(id)->set_status(kStanding);
    }
    // Nine thousand more men are there to win the wonder, as the rest of the test depends on that.
    addSoldiers(*lord().findTroop(kRiders), 121150, 9000, m_oWorld.makeId());
    const actionStart march = send(kRiders, kGoldenOak, Order::Occupy);
    enterAgain();
    await(march);
    m_oRobot.wait(60);
    ASSERT_EQ(findOccupier(m_oWorld, kGoldenOak), &lord());
    EXPECT_TRUE(m_oRobot.until([&] { return lord().findTroop(kSwallows)->nodeid() == kHome; }, 60));
    EXPECT_EQ(findOccupier(m_oWorld, kOtherGate), &lord()) << "the village stays his";
    // The old guard is looked at after the swallows have reached home, when an order to ride home
    // would have moved it too.
    EXPECT_EQ(lord().findTroop(kOldGuard)->nodeid(), kFriendsGate);
    EXPECT_EQ(lord().findTroop(kOldGuard)->status(), kStanding) << "they guard a friend's castle";
}

TEST_F(MarchTest, WhoeverTakesAWonderWhileThePlayerIsAwayIsAtHomeWhenHeComesBack) {
    constexpr int kGoldenOak = 2110109;
    constexpr int kGate = 2110111;
    for (const int64_t id : {kRiders, kSwallows}) {
        lord().findTroop(id)->set_nodeid(kGate);
        lord().findTroop(id)->set_status(kStanding);
    }
    addSoldiers(*lord().findTroop(kRiders), 121150, 9000, m_oWorld.makeId());
    ASSERT_EQ(send(kRiders, kGoldenOak, Order::Occupy).operatestatus(), 1);
    // The world keeps its lords when a player leaves, so this reference still serves after the
    // logout.
    Lord& maren = lord();
    logout(false);
    // The clock jumps an hour in one step. March, battle and the ride home all fall into it, and
    // the world has to catch up with them in the second that follows.
    m_oRobot.setMillis(m_oRobot.getMillis() + 3'600'000);
    m_oRobot.wait(1);
    ASSERT_EQ(findOccupier(m_oWorld, kGoldenOak), &maren);
    for (const int64_t id : {kRiders, kSwallows}) EXPECT_EQ(maren.findTroop(id)->nodeid(), kHome) << id;
}

TEST_F(MarchTest, ABattleThatBeginsAtOnceIsAwaitedAndASiegeIsSeen) {
    constexpr int kVillage = 2110111;
    for (const bool isCity : {true, false}) {
        SCOPED_TRACE(isCity);
        const int64_t troop = isCity ? kRiders : kSwallows;
        ASSERT_EQ(send(troop, isCity ? kOsric : kVillage, Order::Attack).operatestatus(), 1);
        enterAgain();
        const args map = ask("getMapInfo", {getMyRoleId(), 0, kHome});
        // The client has to know the places around before it is asked about the march, since what
        // stands at the goal decides the result.
        std::ranges::for_each(map.getmapinfo().nodeinfo(), rememberPlace);
        const Marching* march = MarchHelper::getMarchingByTroopId(troop);
        ASSERT_NE(march, nullptr);
        // Both sides are truth values, so each case is a real check: for the city the moment is
        // the end of the march, and for the village it must be a different one.
        EXPECT_EQ(MarchHelper::getMoment(*march) == march->getMillisEnd(), isCity);
    }
}

TEST_F(MarchTest, AVillageThatIsFreedFromRebelsIsHisAlsoWhenHisTroopGoesHome) {
    const auto look = [this] { return ask("getMapInfo", {getMyRoleId(), 0, kHome}).getmapinfo(); };
    const auto isCamp = [](const auto& node) { return NodeType{node.nodetype()} == NodeType::RebelCamp; };
    // The map is kept as a copy of its own because camp points into it and is still used after the
    // second look.
    const getMapInfo before = look();
    const auto camp = std::ranges::find_if(before.nodeinfo(), isCamp);
    ASSERT_NE(camp, before.nodeinfo().end());
    const actionStart march = send(kRiders, camp->nodeid(), Order::Attack);
    await(march);
    const int64_t battle = endMarch(march).battleid();
    m_oRobot.wait(61);
    ask("battleEnd", {getMyRoleId(), battle, march.starttime()});
    // The battle has been fought under an order to attack, not to occupy, so the troop rides home.
    // The village must be his although nobody stays behind.
    await(march);
    endMarch(march);
    EXPECT_EQ(lord().findTroop(kRiders)->nodeid(), kHome);
    const getMapInfo after = look();
    const auto village = std::ranges::find(after.nodeinfo(), camp->nodeid(), &getMapInfo::NodeInfo::nodeid);
    ASSERT_NE(village, after.nodeinfo().end());
    EXPECT_EQ(NodeType{village->nodetype()}, NodeType::Village);
    EXPECT_EQ(village->occupyname(), "Maren");
}

TEST_F(MarchTest, AnOreIsDugNoLongerThanItHasBeenHis) {
    constexpr int kOre = 2'118'117;
    // What the lord knew of this place and had dug there is wiped out, so his time at the ore
    // starts now and not at some earlier visit.
    forgetPlace(lord(), kOre);
    lord().diggings.clear();
    TroopInfo& riders = *lord().findTroop(kRiders);
    riders.set_nodeid(kOre);
    riders.set_status(0);
    ASSERT_EQ(send(kRiders, kTilda, Order::Rob).operatestatus(), 1);
    EXPECT_EQ(findOccupier(m_oWorld, kOre), &lord());
    // The ore is still his after the riders have left, but he has held it for no time worth
    // speaking of, so there is nothing to collect yet.
    EXPECT_EQ(ask("collectDiamond", {getMyRoleId(), kOre}).collectdiamond().operatestatus(), kNotYet);
}

TEST_F(MarchTest, ScoutsSeeWhoIsThere) {
    const actionStart march = send(kSwallows, kOsric, Order::Scout);
    await(march);
    // Scouts finish with scoutEnd in place of marchEnd. The status isn't 1 here, yet the report
    // still lists the troops they have seen.
    const scoutEnd report = ask("scoutEnd", {getMyRoleId(), march.actionid(), march.starttime()}).scoutend();
    EXPECT_EQ(report.operatestatus(), 19102) << "Osric has spies of his own";
    EXPECT_EQ(report.troopinfo_size(), 3);
    EXPECT_LT(countSoldiers(kSwallows), 30);
}

TEST_F(MarchTest, LordVarnLeadsHisOwnMenAtTheDawnTower) {
    constexpr int kTower = 1190169;
    lord().getCity().set_nodeid(1193169);
    // Troops carry a node of their own, so moving the city alone would leave them standing at the
    // old place.
    for (TroopInfo& troop : *lord().getLogin().mutable_troopinfo()) troop.set_nodeid(1193169);
    enterAgain();
    // This is the tower as the map would describe it, put together by hand. findGuards() has to
    // foretell from it the army that the battle below really meets.
    getMapInfo::NodeInfo place;
    place.set_nodeid(kTower);
    place.set_nodetype(static_cast<int>(NodeType::SmallWonder));
    place.set_alliancename(describeHolder(m_oWorld, kTower).occupyalliance());
    place.set_halllevel(findGoal(m_oWorld, lord(), kTower).level);
    const std::optional<scoutEnd> expected = findGuards(place);
    ASSERT_TRUE(expected);
    EXPECT_EQ(expected->troopinfo(0).baseheroinfoid(), kVarn);

    const actionStart march = send(kRiders, kTower, Order::Occupy);
    ASSERT_EQ(march.operatestatus(), 1);
    await(march);
    const int64_t battle = endMarch(march).battleid();
    m_oRobot.wait(61);
    const battleEnd report = ask("battleEnd", {getMyRoleId(), battle, march.starttime()}).battleend();
    const auto varn = std::ranges::find(report.roleinfo(), "Lord Varn", &battleEnd::RoleInfo::rolename);
    ASSERT_NE(varn, report.roleinfo().end());
    const auto& army = varn->troopinfo(0);
    EXPECT_EQ(army.heroinfo(0).baseheroinfoid(), kVarn);
    ASSERT_EQ(army.teaminfo_size(), expected->troopinfo(0).teaminfo_size());
    for (int i = 0; i < army.teaminfo_size(); ++i) {
        EXPECT_EQ(army.teaminfo(i).soldiertype(), expected->troopinfo(0).teaminfo(i).soldiertype());
        // count is compared and not countex, which holds the fallen: the forecast is about the men
        // who came, whatever the battle did to them.
        EXPECT_EQ(army.teaminfo(i).count(), expected->troopinfo(0).teaminfo(i).count());
    }
}

TEST_F(MarchTest, WhoeverHasLostTheDawnTowerCampsBesideNoCity) {
    constexpr int kTower = 1190169;
    const auto isVarnThere = [this] {
        return std::ranges::any_of(lord().getLogin().wildinfo(), [](const auto& camp) {
            return WildNode::create(camp.basewildid())->getWildId() == kVarnsOwnCamp;
        });
    };
    // The camp has to be there before the tower falls. Otherwise its absence at the end would
    // prove nothing.
    findWild(m_oWorld, lord());
    EXPECT_TRUE(isVarnThere());
    lord().getCity().set_nodeid(1193169);
    for (TroopInfo& troop : *lord().getLogin().mutable_troopinfo()) troop.set_nodeid(1193169);
    addSoldiers(*lord().findTroop(kRiders), 121150, 9000, m_oWorld.makeId());
    const actionStart march = send(kRiders, kTower, Order::Occupy);
    enterAgain();
    await(march);
    m_oRobot.wait(60);
    ASSERT_FALSE(isVarnsHome(m_oWorld, kTower));
    EXPECT_FALSE(isVarnThere());
    const auto countLetters = [] {
        return std::ranges::count_if(getPersonalEmailArr(), [](const Ref<Email>& mail) {
            return mail->getEmailContent().find("Crown of Ice") != std::string::npos;
        });
    };
    EXPECT_EQ(countLetters(), 1) << "he writes where he is";
    // He is made to write once more, and the second that follows gives a letter time to arrive.
    // The count must still be 1.
    hearFromVarn(m_oWorld, lord(), true);
    m_oRobot.wait(1);
    EXPECT_EQ(countLetters(), 1) << "he has told him so already";
    // With the old list gone, findWild() has to choose afresh, and the camp must not be among its
    // new choices.
    lord().getLogin().clear_wildinfo();
    findWild(m_oWorld, lord());
    EXPECT_FALSE(isVarnThere()) << "he doesn't come back with the next wild land";
}

TEST_F(MarchTest, LordVarnsNextWonderIsLostWithoutMoreMenAndWonWithThem) {
    constexpr int kTower = 1190169;
    takePlace(m_oWorld, lord(), kTower);
    gatherVarnsMen(m_oWorld, lord());
    const Goal home = findGoal(m_oWorld, lord(), findVarnsHome(m_oWorld));
    // This tries the battle with a changed number of men on a copy of the troop, so the lord's own
    // army stays as it is: with 1.3, a team of 1000 becomes 1300. A result of 1 means that all are
    // lost.
    const auto getLosses = [&](double times) {
        TroopInfo army = *lord().findTroop(kOldGuard);
        for (TeamInfo& team : *army.mutable_teaminfo()) team.set_quantity(toInt(times * team.quantity()));
        return foreseeLosses(m_oWorld, lord(), army, home);
    };
    EXPECT_EQ(getLosses(1), 1);
    EXPECT_LT(getLosses(1.3), 0.95);
    // Her real army grows here, after his men were gathered. The level of his home must not
    // follow, or more men would never help her.
    lord().findTroop(kOldGuard)->mutable_teaminfo(0)->set_quantity(5000);
    EXPECT_EQ(findGoal(m_oWorld, lord(), home.nodeId).level, home.level) << "he doesn't keep up with her";

    lord().getCity().set_totaliron(0);
    lord().getLogin().clear_knapsackinfo();
    // His men are gathered again now that she has neither iron nor anything in her knapsack, so
    // this time they are measured against a lord who can't add to her army.
    gatherVarnsMen(m_oWorld, lord());
    // With those who are well again.
    lord().findTroop(kOldGuard)->mutable_teaminfo(0)->set_quantity(5200);
    const Goal next = findGoal(m_oWorld, lord(), home.nodeId);
    EXPECT_LT(foreseeLosses(m_oWorld, lord(), *lord().findTroop(kOldGuard), next), 0.65) << "she can't train anybody";
}

TEST_F(MarchTest, LordVarnRidesToWhoeverHasTakenAWonderFromHimButNotTwiceInARow) {
    constexpr int kHiredRider = 15025;
    lord().getCity().set_nodeid(1193169);
    for (TroopInfo& troop : *lord().getLogin().mutable_troopinfo()) troop.set_nodeid(1193169);
    enterAgain();
    const int horses = lord().countProps(kHiredRider);
    provokeVarn(m_oWorld, lord());
    m_oRobot.wait(60);
    EXPECT_FALSE(findVarnsRide(lord())) << "she reads his letter";
    const actionStart march = send(kRiders, 1190169, Order::Occupy);
    ASSERT_EQ(march.operatestatus(), 1);
    m_oRobot.wait(20);
    EXPECT_FALSE(findVarnsRide(lord())) << "her army is on its way";
    // Her army on the march was what held him back. Once it has been called home, he sets out
    // within 15 seconds.
    ask("actionWithdraw", {getMyRoleId(), march.actionid()});
    m_oRobot.wait(15);
    ASSERT_TRUE(findVarnsRide(lord()));
    EXPECT_NE(MarchHelper::findNextAttack(), nullptr) << "her watchmen have seen him";
    m_oRobot.wait(95);
    EXPECT_FALSE(findVarnsRide(lord()));
    EXPECT_EQ(MarchHelper::findNextAttack(), nullptr);
    EXPECT_GT(lord().countProps(kHiredRider), horses) << "her whole army was at home";
    provokeVarn(m_oWorld, lord());
    // The first time he was on his way 95 seconds after being provoked (60 + 20 + 15), so 120
    // seconds would be enough to see him ride again.
    m_oRobot.wait(120);
    EXPECT_FALSE(findVarnsRide(lord())) << "his horses are tired";
}

TEST_F(MarchTest, LordVarnsRideEndsAsForeseen) {
    lord().getCity().set_nodeid(1193169);
    for (TroopInfo& troop : *lord().getLogin().mutable_troopinfo()) troop.set_nodeid(1193169);
    enterAgain();
    // fits is a plain function pointer, so the lambdas handed in for it must not capture anything.
    const auto count = [this](TroopType type, bool (*fits)(SoldierKind)) {
        int men = 0;
        for (const TroopInfo& troop : lord().getLogin().troopinfo()) {
            for (const TeamInfo& team : troop.teaminfo())
                men += troop.type() == static_cast<int>(type) && fits({team.soldiertype()}) ? team.quantity() : 0;
        }
        return men;
    };
    const auto isFighter = [](SoldierKind kind) { return kind.isFighter(); };
    const int injured = count(TroopType::Injured, isFighter);
    provokeVarn(m_oWorld, lord());
    m_oRobot.wait(90);
    ASSERT_TRUE(findVarnsRide(lord()));
    // The forecast is made while he is still riding: afterwards findVarnsRide() has nothing to
    // give, and the troops have already changed.
    const Forecast expected = foreseeAtGate(getMyCity()->getTroopArray(), findVarnsRide(lord())->riders);
    m_oRobot.wait(90);
    const auto isMan = [](SoldierKind kind) { return !kind.isWallDefend(); };
    // Those who come back may stand in formed troops or be ungrouped, so both are added up. Wall
    // defences are no men and are left out.
    EXPECT_EQ(count(TroopType::Formed, isMan) + count(TroopType::Ungrouped, isMan), expected.back);
    EXPECT_EQ(count(TroopType::Injured, isMan), injured + expected.injured);
}

TEST_F(MarchTest, WhatHappensWhileThePlayerIsAwayIsToldWhenHeComesBack) {
    ASSERT_EQ(send(kRiders, kOsric, Order::Attack).operatestatus(), 1);
    Lord& osric = *m_oWorld.findLord(1004);
    const Goal home = findGoal(m_oWorld, osric, lord().getCity().nodeid());
    sendTroop(m_oWorld, osric, *osric.findTroop(4103), home, Order::Scout);
    Lord& maren = lord();
    logout(false);
    // An hour of the robot's time covers both marches there and back. Nobody is logged in, so the
    // world has to finish them alone and keep the news in missed, which the next login empties.
    m_oRobot.wait(3600);
    EXPECT_EQ(maren.missed.size(), 2);
    EXPECT_EQ(maren.findTroop(kRiders)->status(), 1);
    EXPECT_EQ(osric.findTroop(4103), nullptr) << "sixty spies have caught his fifteen";
    EXPECT_EQ(maren.getLogin().actioninfo_size(), 0);
    logIn("demo");
    EXPECT_TRUE(maren.missed.empty());
}

namespace {

// name becomes part of the test's name, so it has to be unique and made of letters, digits or
// underscores. The troop must belong to the sender, as it is looked up among his and used at once.
struct Sending {
    const char* name;
    int64_t sender;
    int64_t troop;
    int nodeId;
    Order order;
};
constexpr int kFarm = 5'011'005;
// Most rows send the player's troops out. In the last two Osric comes to the player's home, so the
// client has to follow marches that aren't its own.
constexpr Sending kSendings[] = {
    {"Robbery", kMarenId, kRiders, kTilda, Order::Rob},      {"Visit", kMarenId, kRiders, kTilda, Order::Garrison},
    {"Scouting", kMarenId, kSwallows, kOsric, Order::Scout}, {"Siege", kMarenId, kRiders, kOsric, Order::Attack},
    {"Conquest", kMarenId, kRiders, kOsric, Order::Occupy},  {"Wild", kMarenId, kRiders, kFarm, Order::Wild},
    {"Robbers", kOsricId, 4102, kHome, Order::Rob},          {"Spies", kOsricId, 4103, kHome, Order::Scout},
};

// MarchTest is already a test fixture, so the parameter comes in through WithParamInterface;
// TestWithParam would bring a second testing::Test along.
class SendingTest : public MarchTest, public testing::WithParamInterface<Sending> {};

}  // namespace

TEST_P(SendingTest, TheClientEndsWhereTheWorldDoes) {
    const Sending& c = GetParam();
    Lord& sender = *m_oWorld.findLord(c.sender);
    // The march starts in the world itself, without a request from the client, so rows with
    // another sender work the same way as the player's own.
    const ActionInfo march =
        sendTroop(m_oWorld, sender, *sender.findTroop(c.troop), findGoal(m_oWorld, sender, c.nodeId), c.order);
    // Nobody comes for what she has robbed.
    if (c.sender == kMarenId) lord().getCity().set_moveprotecttime(m_oWorld.now() + 3'600'000);
    // The client learns of its own marches with its next login, as no screen has asked for them.
    if (c.sender == kMarenId) enterAgain();
    m_oRobot.wait(2 * static_cast<float>(march.needtime()) / 1000 + 70);
    // The description has to be taken before the login, which replaces everything the client has
    // worked out by itself.
    const ModelText lived = describe();
    enterAgain();
    EXPECT_EQ(compare(lived, describe()), "");
}

// The names in the table replace the running numbers, so a failure reads as .../Siege and not as
// .../3.
INSTANTIATE_TEST_SUITE_P(All, SendingTest, testing::ValuesIn(kSendings),
                         [](const auto& sending) { return sending.param.name; });
