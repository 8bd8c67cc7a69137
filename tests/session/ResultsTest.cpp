/*
 * The demo player's marches run in the sandbox world, and the client's model is compared with what
 * that server holds. A test sends a troop, logs in so that the model learns of the march, lets
 * time run to the arrival, the battle or the homecoming, and then looks for differences. The
 * comparison itself logs in anew, so a march fetched earlier belongs to an older model and has to
 * be looked up again. Some tests delay, replace or repeat answers to show that a result counts
 * once.
 */
#include <sstream>

#include "model/social/Email.h"
#include "model/social/MailStore.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "net/Dispatch.h"
#include "net/Notices.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/subjects.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/ModelText.h"

namespace {

constexpr int64_t kRiders = 4002;
constexpr int64_t kSwallows = 4004;

/// The demo player's troops are under way, and the client asks by itself how they fare.
class ResultsTest : public DemoPlayer {
protected:
    /// A march is known to the model after the next login.
    const Marching* send(int64_t troop, int nodeId, Order order) {
        const args reply = ask("actionStart", {getMyRoleId(), troop, nodeId, order, 1});
        EXPECT_EQ(reply.actionstart().operatestatus(), 1);
        logInAnew();
        // Null if the model knows no such march, so callers assert it first. They keep it in a
        // Ref, since they still read it when the model may have let it go.
        return MarchHelper::getMarchingByTroopId(troop);
    }
    void logInAnew() {
        logIn("demo");
        m_oRobot.wait(1.1f);
    }
    void awaitArrival(const Marching& march) {
        // The whole way is waited for, even if part of it has passed, plus 2 seconds for the
        // answer. A march of 60,000 ms gives 62 seconds.
        m_oRobot.wait(static_cast<float>(march.getMillisEnd() - march.getMillisBegin()) / 1000 + 2);
    }
    /// Where the model and the server differ. Full stores keep time from showing.
    std::string findDifferences() {
        constexpr int64_t kMore = 1'000'000'000;
        lord().earn({.grain = kMore, .iron = kMore});
        // The lord was given these riches on the server alone, so the model is set to the same
        // totals. This also covers up any earlier gap in grain or iron, which therefore can't
        // appear in the result.
        getMyCity()->setTotalGrain(lord().getCity().totalgrain());
        getMyCity()->setTotalIron(lord().getCity().totaliron());
        m_oRobot.wait(1.1f);
        // The model as the client has worked it out is written down before the login rebuilds it
        // from the server. An empty result means that both texts tell the same.
        const ModelText after = ModelText::describe();
        logInAnew();
        return dropLegs(compare(ModelText::describe(), after));
    }
    static bool hasMail(std::string_view title) {
        const auto mails = getBattleEmailArr();
        return std::any_of(mails.begin(), mails.end(), [title](const Ref<Email>& mail) {
            return mail->getEmailName().find(title) != std::string::npos;
        });
    }

private:
    /// Client and server reckon the legs of a march in different ways, but with the same ends.
    static std::string dropLegs(const std::string& lines) {
        std::istringstream stream(lines);
        std::string kept;
        for (std::string line; std::getline(stream, line);) {
            const auto isAbout = [&line](const char* what) { return line.find(what) != std::string::npos; };
            // A line goes as a whole if it has one of these parts, so whatever else it tells isn't
            // compared either.
            if (isAbout("asked") || isAbout(", node") || isAbout(", begin") || isAbout("going home")) continue;
            kept += line + "\n";
        }
        return kept;
    }
};

}  // namespace

TEST_F(ResultsTest, ARobberyBringsItsLootOnce) {
    const Ref<const Marching> march(send(kRiders, kTilda, Order::Rob));
    ASSERT_NE(march, nullptr);
    const int grain = lord().getCity().totalgrain();
    awaitArrival(*march);
    EXPECT_TRUE(march->getIsGoingHome());
    // The loot is in the server's stores on arrival, while the riders are still on their way home.
    EXPECT_GT(lord().getCity().totalgrain(), grain);
    EXPECT_TRUE(hasMail("You have plundered Tilda"));
    EXPECT_EQ(findDifferences(), "") << "on the way home";
    m_oRobot.wait(600);
    EXPECT_EQ(MarchHelper::getMarchingByTroopId(kRiders), nullptr);
    EXPECT_EQ(findDifferences(), "") << "at home";
}

TEST_F(ResultsTest, ARobberyInThePlayersAbsenceLeadsHomeOnce) {
    const Ref<const Marching> march(send(kRiders, kTilda, Order::Rob));
    ASSERT_NE(march, nullptr);
    logout(false);
    // The session is over, but the Ref keeps the march readable, and its length is all that is
    // needed here.
    awaitArrival(*march);
    logInAnew();
    EXPECT_TRUE(hasMail("You have plundered Tilda"));
    // The march that the login brings must already be the way home, not the robbery over again.
    EXPECT_EQ(MarchHelper::getMarchingByTroopId(kRiders)->getDestNodeName(), getMyCity()->getName());
    EXPECT_EQ(findDifferences(), "");
}

TEST_F(ResultsTest, ABattleCostsSoldiersAndTheRestComeHome) {
    const Ref<const Marching> march(send(kRiders, kOsric, Order::Attack));
    ASSERT_NE(march, nullptr);
    awaitArrival(*march);
    EXPECT_TRUE(march->getIsBattling());
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getStatus(), TroopStatus::Battling);
    EXPECT_EQ(findDifferences(), "") << "in the battle";
    // The battle has to be over within these 62 seconds, and the 600 further down cover the way
    // home.
    m_oRobot.wait(62);
    EXPECT_TRUE(hasMail("Osric's Hold (127,136), battle report"));
    EXPECT_EQ(findDifferences(), "") << "after the battle";
    m_oRobot.wait(600);
    EXPECT_EQ(findDifferences(), "") << "at home";
}

/// Answers overtake one another, and some come twice.
TEST_F(ResultsTest, ABattleIsFoughtOnceHoweverItIsTold) {
    for (const Order order : {Order::Attack, Order::Occupy}) {
        SCOPED_TRACE(static_cast<int>(order));
        const Ref<const Marching> march(send(kRiders, kOsric, order));
        ASSERT_NE(march, nullptr);
        std::vector<std::shared_ptr<args>> told;
        Object listener;
        observe(&listener, "event_march_end", [&](const args& reply) {
            // Copies are kept, as the answers are dispatched again later. Those without a battle
            // id tell of no battle and are left out.
            if (reply.marchend().has_battleid()) told.push_back(std::make_shared<args>(reply));
        });
        // The start of the battle is told 90 seconds late, so that its end gets there first.
        // Counted from the arrival, 2 + 60 + 31 = 93 seconds pass before told is checked, just
        // enough for the late answer.
        m_oServer.delay("marchEnd", 90'000);
        awaitArrival(*march);
        EXPECT_FALSE(march->getIsBattling());
        m_oRobot.wait(60);
        const auto& actions = lord().getLogin().actioninfo();
        // The model doesn't know of the battle yet, so its id is taken from the server's own list.
        const auto battle = std::ranges::find(actions, march->getId(), &loginToCp::ActionInfo::id);
        ASSERT_NE(battle, actions.end());
        ask("battleEnd", {getMyRoleId(), battle->battleid(), march->getMillisBegin()});
        EXPECT_NE(TroopHelper::getTroopById(kRiders)->getStatus(), TroopStatus::Battling);
        m_oServer.mend("marchEnd");
        m_oRobot.wait(31);
        ASSERT_FALSE(told.empty());
        // The start is told twice more after the end is known, and must not open the battle again.
        for (int i = 0; i < 2; ++i) dispatch(told.front(), Delivery::Live);
        EXPECT_EQ(findDifferences(), "");
        m_oRobot.wait(600);
        EXPECT_EQ(findDifferences(), "") << "at home";
    }
}

/// They had set out before the player came back, when none of his troops was there yet: he isn't warned of them.
TEST_F(ResultsTest, GuestsFightForTheirHostAgainstWhoeverComes) {
    Ref<const Marching> march(send(kRiders, kTilda, Order::Garrison));
    ASSERT_NE(march, nullptr);
    Lord& osric = *findNeighbour(m_oWorld, "Osric");
    TroopInfo& troop = addTroop(m_oWorld, osric, "Late riders");
    addSoldiers(troop, 120050, 100'000, m_oWorld.makeId());
    const auto way = static_cast<int>(march->getMillisEnd() - march->getMillisBegin());
    // Osric's riders take 5 seconds longer than the garrison. The steps up to the next check take
    // about 1 + 1.1 + 2 = 4.1 seconds beyond the way, so by then the guests are in place and not
    // yet attacked.
    sendTroop(m_oWorld, osric, troop, findGoal(m_oWorld, osric, kTilda), Order::Attack, way + 5000);
    m_oRobot.wait(1);
    logInAnew();
    march = MarchHelper::getMarchingByTroopId(kRiders);
    awaitArrival(*march);
    ASSERT_EQ(MarchHelper::getMarchingByTroopId(kRiders), nullptr);
    m_oRobot.wait(200);
    EXPECT_EQ(TroopHelper::getTroopById(kRiders), nullptr);
    EXPECT_EQ(findDifferences(), "");
}

TEST_F(ResultsTest, WhatATroopTookAlongGoesWithItsMarch) {
    constexpr int kSavesGrain = 15021;
    const Ref<const Marching> march(send(kRiders, kTilda, Order::Occupy));
    ASSERT_NE(march, nullptr);
    BattleBuffMgr& props = *BattleBuffMgr::sharedInstance();
    props.addBattleBuff(kSavesGrain);
    props.receiveBattleBuff(kRiders);
    awaitArrival(*march);
    m_oRobot.wait(62);
    EXPECT_EQ(MarchHelper::getMarchingByTroopId(kRiders), nullptr);
    // The prop must be out of use along with the march that carried it, though the test never
    // takes it off.
    EXPECT_TRUE(props.getBattleBuffInUse().empty());
    EXPECT_EQ(findDifferences(), "");
}

TEST_F(ResultsTest, ABattleThatTheServerHasDroppedKeepsNoMarch) {
    const Ref<const Marching> march(send(kRiders, kOsric, Order::Attack));
    ASSERT_NE(march, nullptr);
    awaitArrival(*march);
    logInAnew();
    ASSERT_NE(MarchHelper::getMarchingByTroopId(kRiders), nullptr) << "it fights since before the login";
    constexpr int kDropped = 19003;
    m_oServer.replace("battleEnd", [](const args& request) {
        args reply = request;
        reply.mutable_battleend()->set_operatestatus(kDropped);
        // The battle's id is the second input of the request, after the role's. The answer carries
        // it back to say which battle is dropped.
        reply.mutable_battleend()->set_battleid(std::stoll(request.battleend().inputmeta(1)));
        return reply;
    });
    m_oRobot.wait(62);
    EXPECT_EQ(MarchHelper::getMarchingByTroopId(kRiders), nullptr);
}

TEST_F(ResultsTest, AWayHomeThatTheServerHasDroppedEndsAtHome) {
    const Ref<const Marching> march(send(kRiders, kTilda, Order::Rob));
    ASSERT_NE(march, nullptr);
    awaitArrival(*march);
    ASSERT_TRUE(march->getIsGoingHome());
    m_oServer.replace("marchEnd", [&march](const args& request) {
        args reply = request;
        reply.mutable_marchend()->set_operatestatus(19003);
        reply.mutable_marchend()->set_actionid(march->getId());
        return reply;
    });
    // This refusal comes too early, while the riders are still under way, and must not end their
    // march. The same answer at the end of the way lets them arrive.
    ask("marchEnd", {getMyRoleId()});
    EXPECT_NE(MarchHelper::getMarchingByTroopId(kRiders), nullptr) << "it is still on its way";
    m_oRobot.wait(600);
    EXPECT_EQ(MarchHelper::getMarchingByTroopId(kRiders), nullptr);
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getNodeId(), getNodeIdOfMyCity());
    EXPECT_NE(TroopHelper::getTroopById(kRiders)->getStatus(), TroopStatus::Marching);
}

TEST_F(ResultsTest, ScoutsComeBackWithAReport) {
    const Ref<const Marching> march(send(kSwallows, kOsric, Order::Scout));
    ASSERT_NE(march, nullptr);
    awaitArrival(*march);
    EXPECT_TRUE(hasMail("Scout report"));
    EXPECT_TRUE(march->getIsGoingHome());
    EXPECT_EQ(findDifferences(), "");
}

TEST_F(ResultsTest, AnAttackOnThePlayerCostsWhatTheWorldSays) {
    Lord& osric = *m_oWorld.findLord(1004);
    const Goal home = findGoal(m_oWorld, osric, lord().getCity().nodeid());
    sendTroop(m_oWorld, osric, *osric.findTroop(4102), home, Order::Attack);
    logInAnew();
    ASSERT_EQ(DataModel::sharedInstance()->getActionStartArray().size(), 1);
    // The 700 seconds have to cover both the enemy's way and the battle.
    m_oRobot.wait(700);
    EXPECT_TRUE(DataModel::sharedInstance()->getActionStartArray().empty());
    EXPECT_EQ(findDifferences(), "");
}

TEST_F(ResultsTest, WhatIsToldTwiceOrOfUnknownMarchesChangesNothing) {
    const ModelText before = ModelText::describe();
    // Builds an answer and dispatches it like a live one. The event key has to fit the part that
    // fill sets: 5 for scoutEnd, 6 for marchEnd, 7 for battleEnd.
    const auto tell = [](int event, const auto& fill) {
        auto reply = std::make_shared<args>();
        reply->set_servicekey(3);
        reply->set_eventkey(event);
        fill(*reply);
        dispatch(reply, Delivery::Live);
    };
    // Ten codes in three kinds of answer make 30 messages about id 99, which the model doesn't
    // know. No login comes before the comparison, so it shows what the messages themselves have
    // done.
    for (const int status : {1, 11008, 19003, 19004, 19005, 19008, 19501, 19100, 19102, 20001}) {
        tell(5, [&](args& reply) {
            reply.mutable_scoutend()->set_operatestatus(status);
            reply.mutable_scoutend()->set_actionid(99);
        });
        tell(6, [&](args& reply) {
            reply.mutable_marchend()->set_operatestatus(status);
            reply.mutable_marchend()->set_actionid(99);
        });
        tell(7, [&](args& reply) {
            reply.mutable_battleend()->set_operatestatus(status);
            reply.mutable_battleend()->set_battleid(99);
        });
    }
    EXPECT_EQ(compare(before, ModelText::describe()), "");
}
