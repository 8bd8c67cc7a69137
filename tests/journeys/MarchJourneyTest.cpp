/*
 * Plays marches from the tap on the map to their outcome, and checks when the player learns of it.
 * Most tests give the order through the screens, move the clock to the end of the march and then
 * look at troop, mails and map. Some hold the outcome back with a node on the stage and expect it
 * only once that node is gone. The last group sends the troop directly in the world and compares
 * the drawn figure with the march's times. Where a test logs in again, the client's model is
 * rebuilt from the world, so changes to the world come before that.
 */
#include "tests/journeys/MarchJourney.h"

#include "localdb/Settings.h"
#include "model/shop/Backpack.h"
#include "model/world/Coord.h"
#include "replay/BattleRepLayer.h"
#include "replay/OrderCall.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Neighbours.h"
#include "session/results/Occupiers.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/MapPlaces.h"

namespace {

// One row drives the whole path: the texts are tapped on the screens, while the ids are looked up
// in the model afterwards.
struct Sending {
    const char* name;
    const char* action;
    // Not tapped for the scouts, who have a button of their own and skip the choice of a troop.
    const char* troop;
    int64_t troopId;
    int goal;
    /// Where it is at last.
    int end;
    /// What the mail is called that tells of it; null for none.
    const char* mail;
};
// Four rows bring the troop home with one mail. The last leaves it at its goal without any, so a
// test of the end must not assume a way back.
constexpr Sending kSendings[] = {
    {"Scout", "Scout", "Swallows", kSwallows, kOsric, kHome, "Osric's Hold (127,136)"},
    {"Attack", "Attack", "First Riders", kRiders, kOsric, kHome, "Osric's Hold (127,136)"},
    {"Take", "Take", "First Riders", kRiders, kOsric, kHome, "Osric's Hold (127,136)"},
    {"Rob", "Rob", "First Riders", kRiders, kTilda, kHome, "(124,136)"},
    {"Reinforce", "Guard", "First Riders", kRiders, kTilda, kTilda, nullptr},
};

class SendingJourney : public MarchJourney, public testing::WithParamInterface<Sending> {};

}  // namespace

TEST_P(SendingJourney, EndsWithTheTroopWhereItBelongsAndAMail) {
    const Sending& c = GetParam();
    enter("BattleMapLayer");
    tapNode(c.goal);
    tap("Send troops");
    tap(c.action);
    // Scouts leave with this one tap. The others go through setOut, where the order is refused
    // once before it succeeds.
    if (c.troopId == kSwallows) {
        tap("Send scouts");
    } else {
        tap("Next");
        // Tilda is his friend.
        if (const Sight yes = Sight("Attack").in(a<BMMessageBox>()); m_oRobot.sees(yes)) tap(yes);
        chooseTroop(c.troop);
        setOut();
    }
    awaitEnd();

    const Troop* troop = TroopHelper::getTroopById(c.troopId);
    ASSERT_NE(troop, nullptr);
    EXPECT_EQ(troop->getNodeId(), c.end);
    // An upper bound and not an equality, so this depends on the order of the values in
    // TroopStatus.
    EXPECT_LE(troop->getStatus(), TroopStatus::StandingInside);
    const auto mails = getBattleEmailArr();
    // Has to stop the test on a wrong count: a row without a mail has a null text, and the loop
    // below would hand it to find if a mail were there after all.
    ASSERT_EQ(mails.size(), c.mail != nullptr ? 1U : 0U);
    for (const Ref<Email>& mail : mails)
        EXPECT_NE(mail->getEmailName().find(c.mail), std::string::npos) << mail->getEmailName();
    // Comes last because it logs in again, and the troop pointer taken above may not outlive that.
    expectSameAsWorld();
}

INSTANTIATE_TEST_SUITE_P(All, SendingJourney, testing::ValuesIn(kSendings),
                         [](const auto& sending) { return sending.param.name; });

TEST_F(MarchJourney, TheFightForACityIsSeenWhateverLiesBeforeIt) {
    enter("BattleMapLayer");
    tapNode(kOsric);
    for (const char* step : {"Send troops", "Attack", "Next", "First Riders", "Next"}) tap(step);
    setOut();
    // The robot's clock and the server's may differ, so the time that remains is added instead of
    // setting the end itself. With the robot at 1000, the server at 1500 and the end at 9500, the
    // robot goes to 9000, which is 8000 further.
    m_oRobot.setMillis(m_oRobot.getMillis() + marches()[0]->getMillisEnd() - getMillisServer());
    ASSERT_TRUE(m_oRobot.until([] { return marches()[0]->getIsBattling(); }));
    EXPECT_FALSE(m_oRobot.sees("Call to arms")) << "nothing opens by itself";
    m_oRobot.wait(1);
    tap(picture("emblem/swords.png"));
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Call to arms"); })) << "both armies wait there";
    tap("Call to arms");
    EXPECT_TRUE(m_oRobot.sees("Whom do you call?")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<BattleRepLayer>()); }, 70)) << m_oRobot.describeScreen();
}

TEST_F(MarchJourney, AVillageIsNobodysUntilTheFightForItIsSeen) {
    // For a length of 2 the search starts two columns before home and looks at the single row
    // home.y - 1. It then goes on column by column until it meets a village.
    const int village = findVillage(2);
    enter("BattleMapLayer");
    tapNode(village);
    for (const char* step : {"Other orders", "Take", "Next", "First Riders", "Next"}) tap(step);
    setOut();
    // As long as this node is on the stage, the outcome waits. The Ref keeps it alive until it is
    // removed below, which lets the battle open.
    const Ref<Node> story = stage().getRootLayer()->add(Node::create());
    holdMoments(story.get());
    // Stays 0 until the event comes, so it shows both that no flag has appeared yet and, later,
    // whose node was taken.
    int taken = 0;
    Object listener;
    observe(&listener, "event_node_occupied", [&taken](const NodeOccupier& occupier) { taken = occupier.nodeId; });
    // The mail proves that the result has reached the client. What is still unchanged after it is
    // being held back, not merely late.
    ASSERT_TRUE(m_oRobot.until([] { return !getBattleEmailArr().empty(); }, 200));
    m_oRobot.wait(5);
    // One object is read before and after the release, so the result has to be written into this
    // troop and not into a new one.
    const Ref<Troop> riders(TroopHelper::getTroopById(kRiders));
    EXPECT_EQ(riders->getStatus(), TroopStatus::Battling);
    EXPECT_EQ(taken, 0) << "no flag";
    story->removeFromParent();
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<BattleRepLayer>()); }, 9)) << m_oRobot.describeScreen();
    EXPECT_NE(riders->getStatus(), TroopStatus::Battling);
    EXPECT_EQ(taken, village);
}

namespace {

class UnseenBattle : public MarchJourney, public testing::WithParamInterface<const char*> {};

}  // namespace

/// On the world map he is called to it; elsewhere it would open, but he listens to somebody.
TEST_P(UnseenBattle, IsToldByNothing) {
    // SetUp had put a bare root in place of the inner city. Registering everything again brings
    // the real one back, and the adviser with it, who has to be silenced once more.
    AppLauncher::registerScreens();
    registerScreen("NoviceMissionMainLayer", nullptr);
    enter("BattleMapLayer");
    tapNode(findVillage(2));
    for (const char* step : {"Other orders", "Take", "Next", "First Riders", "Next", "March!"}) tap(step);
    ASSERT_EQ(marches().size(), 1U) << m_oRobot.describeScreen();
    enter(GetParam());
    const Ref<Node> story = Node::create();
    // On the world map nothing is held by a node: the battle waits there until he taps the call to
    // it.
    if (stage().getRootLayer()->getTag() != iTAG_LAYER_WORLD_MAP) {
        stage().getRootLayer()->add(story);
        holdMoments(story.get());
    }
    // Emptied so that the count of two at the end covers only what this test sends.
    eraseMails(getPersonalEmailArr());
    ASSERT_TRUE(m_oRobot.until([] { return !getBattleEmailArr().empty(); }, 200));

    constexpr int kHorn = 15017;
    constexpr auto kCheer = "We have won!";
    const int horns = Backpack::sharedInstance()->getPropertyCount(kHorn);
    // A letter, a cheer in the chat and a prize arrive during the battle, since each of them could
    // give away how it ended.
    sendLetter(m_oWorld, lord(), {"Tilda", "Your battle", kCheer});
    say(m_oWorld, lord(), *findNeighbour(m_oWorld, "Tilda"), kRealmChannel, kCheer);
    sendProps prize;
    prize.set_operatestatus(iSUCCESS);
    auto& prop = *prize.add_props();
    prop.set_propid(kHorn);
    prop.set_quantity(1);
    m_oWorld.tell(lord(), prize);
    m_oRobot.wait(15);
    EXPECT_TRUE(getPersonalEmailArr().empty()) << "no letter";
    EXPECT_FALSE(m_oRobot.sees(containing(kCheer))) << "no cheers";
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kHorn), horns) << "no prize";
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getStatus(), TroopStatus::Battling) << "nobody counts who is left";

    story->removeFromParent();
    if (m_oRobot.sees("Watch")) tap("Watch");
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<BattleRepLayer>()); }, 9)) << m_oRobot.describeScreen();
    m_oRobot.wait(0.5f);
    EXPECT_EQ(getPersonalEmailArr().size(), 2U) << "a letter, and what the prize was";
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kHorn), horns + 1);
    EXPECT_NE(TroopHelper::getTroopById(kRiders)->getStatus(), TroopStatus::Battling);
    enter("BattleMapLayer");
    EXPECT_TRUE(m_oRobot.sees(containing(kCheer)));
}

INSTANTIATE_TEST_SUITE_P(On, UnseenBattle,
                         testing::Values("InnerCityLayer", "OuterCityLayer", "BattleMapLayer", "WorldMapLayer"),
                         [](const auto& map) { return std::string(map.param); });

TEST_F(MarchJourney, AConquestWaitsForWhoeverWasAwayAndLeadsToItsPlace) {
    // The first order of all would wait for him.
    Settings::sharedInstance().setValueForKey("1", OrderCall::kHasOrdered);
    const int village = findVillage(2);
    enter("BattleMapLayer");
    tapNode(village);
    for (const char* step : {"Other orders", "Take", "Next", "First Riders", "Next"}) tap(step);
    setOut();
    enter("OuterCityLayer");
    // He isn't home before the player has seen it.
    m_oRobot.setMillis(m_oRobot.getMillis() + marches()[0]->getMillisEnd() - getMillisServer());
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Victory!"); }, 200)) << "it opens by itself";
    const Sight call = "Your battle waits!";
    ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(call); }, 70)) << m_oRobot.describeScreen();
    // A long wait, to show that the call neither runs out nor marks the mail as read by itself.
    m_oRobot.wait(120);
    EXPECT_FALSE(getBattleEmailArr()[0]->getRead()) << "nobody has seen it";
    tap("Watch");
    tap("Skip");
    m_oRobot.wait(2);
    tap("Go on");
    m_oRobot.wait(2);
    EXPECT_TRUE(getBattleEmailArr()[0]->getRead());
    // The map marks its nodes with their ids, so finding this tag means that the way led to the
    // conquered village.
    EXPECT_NE(m_oRobot.find(tagged({village})), nullptr) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(call));
}

TEST_F(MarchJourney, ATroopIsCalledBack) {
    enter("BattleMapLayer");
    tapNode(kOsric);
    for (const char* step : {"Send troops", "Attack", "Next", "First Riders", "Next"}) tap(step);
    setOut();
    // Brings the map back to his own city, near which the troop has just left, so that its figure
    // can be tapped.
    post("event_locate_city_major");
    m_oRobot.wait(2);
    m_oRobot.tap(m_oRobot.see<TroopSprite>());
    // A refused recall must leave the model as it was. The same tap works once the server is
    // mended, and the march turns round in its own entry instead of getting a second one.
    const ModelText before = describe();
    m_oServer.refuse("actionWithdraw", 19003);
    tap("Recall");
    EXPECT_EQ(compare(before, describe()), "");
    m_oServer.mend("actionWithdraw");
    tap("Recall");
    EXPECT_TRUE(marches()[0]->getIsGoingHome());
    awaitEnd();
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getNodeId(), kHome);
    EXPECT_TRUE(getBattleEmailArr().empty());
    expectSameAsWorld();
}

namespace {

struct Way {
    const char* name;
    int soldierType;
    /// Battle props, as the world keeps them.
    const char* boots;
    /// Cells to the goal, at least.
    int length;
};
constexpr Way kWays[] = {
    {"Cavalry", 121030, "", 2}, {"FastInfantry", 121050, "15020:", 12}, {"Engines", 121340, "15019:", 40}};

class WayJourney : public MarchJourney, public testing::WithParamInterface<Way> {
protected:
    /// Where the march is, as a part of its way; 1 when it has gone.
    float getShown(int goal) {
        const auto* figure = m_oRobot.find<TroopSprite>();
        if (figure == nullptr) return 1;
        const float factor = BMLayout::factor().value;
        const Point start = getPosiFromCoord(getCell(kHome), factor);
        const Point way = getPosiFromCoord(getCell(goal), factor) - start;
        return (figure->getPosition() - start).length() / way.length();
    }
};

}  // namespace

TEST_P(WayJourney, TheFigureIsWhereTheWorldHasTheTroop) {
    const Way& c = GetParam();
    TroopInfo& riders = *lord().findTroop(kRiders);
    // Leaves the first team only, so that the whole troop is of the type set next: of three teams,
    // two are deleted from index 1 on. There has to be at least one.
    riders.mutable_teaminfo()->DeleteSubrange(1, riders.teaminfo_size() - 1);
    riders.mutable_teaminfo(0)->set_soldiertype(c.soldierType);
    lord().getLogin().set_battlebuffinfo(c.boots);
    const int goal = findVillage(c.length);
    // The order is given in the world and not on the screens, so the client learns of the march
    // from the login below. The result is a copy and stays valid after the march is over.
    const ActionInfo march = sendTroop(m_oWorld, lord(), riders, findGoal(m_oWorld, lord(), goal), Order::Garrison);
    logIn("demo");
    // Moves the clock by what is missing to the wanted part. If a march needs 100000 and 10000
    // have passed, 0.3 means 20000 more, and the figure may be off by 0.001. The parts have to
    // rise, or the clock would go back.
    const auto expectAt = [&](float part) {
        const int64_t passed = m_oWorld.now() - march.starttime();
        m_oRobot.setMillis(m_oRobot.getMillis() + static_cast<int64_t>(part * march.needtime()) - passed);
        m_oRobot.wait(0.05f);
        EXPECT_NEAR(getShown(goal), part, 100.0f / march.needtime());
    };
    enter("BattleMapLayer");
    expectAt(0.3f);
    // The program was away.
    expectAt(0.6f);
    // Leaving and coming back builds the map anew, so the figure has to be placed by the march's
    // times and not by an animation that went on.
    enter("OuterCityLayer");
    enter("BattleMapLayer");
    expectAt(0.99f);
    EXPECT_EQ(marches().front()->getMillisEnd(), march.starttime() + march.needtime());

    m_oRobot.setMillis(march.starttime() + march.needtime());
    ASSERT_TRUE(m_oRobot.until([] { return marches().empty(); }, 1.5f));
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getNodeId(), goal);
    const auto asked = std::ranges::count_if(m_oServer.getRequests(), &args::has_marchend);
    EXPECT_EQ(asked, 1) << "it had arrived for the server, too";
}

INSTANTIATE_TEST_SUITE_P(All, WayJourney, testing::ValuesIn(kWays), [](const auto& way) { return way.param.name; });
