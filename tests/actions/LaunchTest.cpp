/*
 * Sends troops out and checks that the model of the player and the world agree about them. One
 * test runs for each kind of march and compares the model with what a new login makes of the same
 * world. The others spoil the answer to the order, take props along, end a newcomer's protection
 * and recall a troop. In each, the pop-up is opened and the troop chosen first, and only the last
 * tap gives the order that counts.
 */
#include "city/CityScreens.h"
#include "map/MapScreens.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "tests/ModelText.h"
#include "tests/actions/ActionTest.h"
#include "uikit/Roots.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/TroopSprite.h"

namespace {

struct Sending {
    // Becomes part of the test's name, so it must be unique and of letters, digits or underscores.
    const char* name;
    /// Null where there is no choice.
    const char* action;
    // Tapped only where a choice of troops appears. For "Scout" order() returns before that.
    const char* troop;
    int nodeId;
};
// The place alone doesn't make the kind: three of these go to the same one and differ by the
// action.
constexpr Sending kSendings[] = {
    {"Scouting", "Scout", "Swallows", 2'127'136},    {"Reinforcement", "Guard", "First Riders", 2'124'136},
    {"Robbery", "Rob", "First Riders", 2'124'136},   {"Siege", "Attack", "First Riders", 2'127'136},
    {"Conquest", "Take", "First Riders", 2'127'136}, {"Wild", nullptr, "First Riders", 5'011'005},
};

class SendingTest : public ActionTest, public testing::WithParamInterface<Sending> {
protected:
    /// What grows by the second is left out.
    static ModelText describe() {
        getMyCity()->setTotalGrain(0);
        getMyCity()->setTotalIron(0);
        return ModelText::describe();
    }
    // Replaces the model by what the world tells at login. The second of waiting matches the one
    // before the first description.
    ModelText enterAgain() {
        logIn("demo");
        m_oRobot.wait(1);
        return describe();
    }
};

}  // namespace

TEST_P(SendingTest, TheTroopGoesAndWhatBecomesOfItIsTheWorlds) {
    const Sending& c = GetParam();
    choose(c.nodeId, c.action, c.troop);
    tap(getLastStep(c.action));
    // Once the troop has left, its pop-up must close by itself.
    EXPECT_EQ(m_pPopup.get(), nullptr) << m_oRobot.describeScreen();
    ASSERT_EQ(countMarches(), 1);
    // What grows and is eaten is reckoned by the second.
    m_oRobot.wait(1);
    const ModelText sent = describe();
    // An empty text means no difference. Anything the model guessed otherwise than the world would
    // show up here.
    EXPECT_EQ(compare(sent, enterAgain()), "");
}

INSTANTIATE_TEST_SUITE_P(All, SendingTest, testing::ValuesIn(kSendings),
                         [](const auto& sending) { return sending.param.name; });

namespace {

class LaunchTest : public ActionTest {
protected:
    /// In the model, and in the world.
    void expectMarching(std::initializer_list<int64_t> troops) {
        // The first count is the model's, the second the world's.
        EXPECT_EQ(countMarches(), troops.size());
        EXPECT_EQ(lord().getLogin().actioninfo_size(), static_cast<int>(troops.size()));
        // Both troops are checked, also those not named, so a troop that should have stayed at
        // home is noticed as well.
        for (const int64_t id : {kRiders, kSwallows}) {
            const bool marches = std::ranges::find(troops, id) != troops.end();
            EXPECT_EQ(TroopHelper::getTroopById(id)->getStatus() == TroopStatus::Marching, marches);
            EXPECT_EQ(MarchHelper::getMarchingByTroopId(id) != nullptr, marches);
            EXPECT_EQ(lord().findTroop(id)->status() == static_cast<int>(TroopStatus::Marching), marches);
        }
    }
};

}  // namespace

TEST_F(LaunchTest, ARefusedTroopStays) {
    choose(kTilda, "Rob", "First Riders");
    // This refusal keeps the pop-up open, so the second order below needs no new choice.
    m_oServer.refuse("actionStart", 19000);
    tap("March!");
    EXPECT_TRUE(m_oRobot.sees("This troop can't set out now. Please try again."));
    expectMarching({});
    // Another refusal leads back to the map.
    m_oServer.refuse("actionStart", 11016);
    tap("March!");
    EXPECT_EQ(m_pPopup.get(), nullptr);
    expectMarching({});
    // An answer that doesn't tell the way is none.
    m_oServer.replace("actionStart", [](const args& request) {
        args reply;
        // The keys of the request go back with it, so that it is taken for the answer to this
        // order.
        reply.set_servicekey(request.servicekey());
        reply.set_eventkey(request.eventkey());
        reply.mutable_actionstart()->set_operatestatus(1);
        reply.mutable_actionstart()->set_actionid(7);
        // Reports success, but the entry about the way is empty. No march may come of it.
        reply.mutable_actionstart()->add_requestretinfo();
        return reply;
    });
    choose(kTilda, "Rob", "First Riders");
    tap("March!");
    expectMarching({});
}

TEST_F(LaunchTest, ATroopLeavesOnceHoweverTheAnswerComes) {
    choose(kTilda, "Rob", "First Riders");
    m_oServer.delay("actionStart", 3000);
    // Doesn't wait for the answer, which is still three seconds off when the screen closes. The
    // march must start without it.
    m_oRobot.tap("March!");
    closeScreen(m_pPopup.get());
    m_oRobot.awaitReply();
    expectMarching({kRiders});
    m_oServer.mend("actionStart");

    choose(kOsric, "Scout", "Swallows");
    // The world lets the scouts go, but the answer is cut off. The player learns of them by the
    // new login.
    m_oServer.hangUpAfter("actionStart");
    m_oRobot.tap("Send scouts");
    ASSERT_TRUE(m_oRobot.until([&] { return countMarches() == 2 && !hasRequests(); }));
    expectMarching({kRiders, kSwallows});
    EXPECT_EQ(m_pPopup.get(), nullptr) << "whoever has left can't be sent again";
}

TEST_F(LaunchTest, ALostOrderCanBeGivenAgain) {
    choose(kTilda, "Guard", "First Riders");
    // Here the order itself never arrives, so the world knows of no march after the new connection
    // either.
    m_oServer.lose("actionStart");
    m_oRobot.tap("March!");
    m_oRobot.wait(2);
    m_oServer.mend("actionStart");
    loseConnection();
    m_oRobot.awaitReply();
    expectMarching({});
    // The pop-up has outlived the lost connection with its choice, and the order works from there.
    tap("March!");
    expectMarching({kRiders});
}

TEST_F(LaunchTest, ATroopTakesPropsAlong) {
    constexpr int kBoots = 15019;
    constexpr int kBanner = 15018;
    // Compares the bag and the money of the model with those of the world, after a refusal as well
    // as after a success.
    const auto expectSameBag = [&] {
        EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kBoots), lord().countProps(kBoots));
        EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
    };
    // Several props have a button with the same caption. Those above the prop's name are dropped,
    // and of the rest the nearest is tapped.
    const auto tapFor = [&](const char* prop, const char* caption) {
        // The next one below its name.
        const Point name = middleOf(m_oRobot.see(prop));
        std::vector<Node*> buttons = m_oRobot.all(caption);
        std::erase_if(buttons, [&](const Node* button) { return middleOf(*button).y > name.y; });
        std::ranges::sort(buttons, {}, [&](const Node* button) { return (middleOf(*button) - name).length(); });
        ASSERT_FALSE(buttons.empty());
        m_oRobot.tap(*buttons.front());
        m_oRobot.awaitReply();
    };
    // Given to the world and to the model alike, because nothing tells the player of props added
    // this way.
    lord().addProps(kBoots, 4);
    Backpack::sharedInstance()->saveProperty(kBoots, 4);
    choose(kBertram, "Rob", "First Riders");
    m_oServer.refuse("useProp", 29001);
    tapFor("Light Boots", "Use");
    EXPECT_FALSE(m_oRobot.sees("In effect"));
    expectSameBag();
    m_oServer.mend("useProp");
    tapFor("Light Boots", "Use");
    // Four less the one used: the refused try before has cost nothing.
    EXPECT_EQ(lord().countProps(kBoots), 3);
    expectSameBag();
    // Exactly its price is enough.
    own({.diamonds = 50});
    tapFor("Battle Banner", "Buy");
    // Buying asks first, so the money goes only with the "OK".
    EXPECT_TRUE(m_oRobot.sees(Sight("Battle Banner").in(a<BMMessageBox>()))) << m_oRobot.describeScreen();
    tap("OK");
    EXPECT_EQ(getMyRole()->getMoney(), 0);
    expectSameBag();
    EXPECT_EQ(m_oRobot.all("In effect").size(), 2);
    tap("March!");
    expectMarching({kRiders});
    const auto& taken = BattleBuffMgr::sharedInstance()->getBattleBuffInUse();
    EXPECT_EQ(taken.size(), 2);
    // Both have left with the troop: they count as in use, but none is kept ready for the next
    // march, neither here nor in the world.
    for (const int prop : {kBoots, kBanner}) EXPECT_FALSE(BattleBuffMgr::sharedInstance()->isBattleBuffExsit(prop));
    EXPECT_EQ(lord().getLogin().battlebuffinfo(), "");
}

TEST_F(LaunchTest, APropWhoseAnswerWasLostIsNotOfferedAgain) {
    choose(kTilda, "Rob", "First Riders");
    // The world has used the prop, but its answer is lost. After the new login the screen must
    // show it without another tap.
    m_oServer.hangUpAfter("useProp");
    m_oRobot.tap("Use");
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("In effect"); })) << m_oRobot.describeScreen();
}

TEST_F(LaunchTest, TheFirstMarchAcrossTheRegionEndsANewcomersProtection) {
    // 24 hours in milliseconds.
    const int64_t tomorrow = m_oRobot.getMillis() + 86'400'000;
    // Set on both sides, as expectProtected() compares both.
    const auto protect = [&] {
        getMyCity()->setNewbieProtectTime(tomorrow);
        lord().getCity().set_newprotecttime(tomorrow);
    };
    const auto expectProtected = [&](int64_t until) {
        EXPECT_EQ(getMyCity()->getNewbieProtectEndTime(), until);
        EXPECT_EQ(lord().getCity().newprotecttime(), until);
    };
    protect();
    // This march goes to the wild and must leave the protection as it is.
    choose(5'011'005, nullptr, "First Riders");
    tap("March!");
    expectMarching({kRiders});
    expectProtected(tomorrow);
    const char* question =
        "Nobody can attack you now. If you attack, they can, too. On your own land you can fight and stay protected.";
    open(getNode(kOsric));
    EXPECT_TRUE(m_oRobot.sees(question)) << "before he has chosen or spent anything";
    // Closing is a refusal: no choice follows, and the protection stays.
    tap("Close");
    EXPECT_FALSE(m_oRobot.sees("Next"));
    expectProtected(tomorrow);
    open(getNode(kOsric));
    tap("Send troops");
    // Not choose(), which would open the pop-up anew, while this one has the question answered
    // already.
    order("Scout", "Swallows");
    tap("Send scouts");
    EXPECT_FALSE(m_oRobot.sees(question)) << "once is enough";
    expectMarching({kRiders, kSwallows});
    // Zero on both sides: the protection is over, not just shortened.
    expectProtected(0);
}

TEST_F(LaunchTest, FromTheMapToTheTroopThatIsHomeAgain) {
    registerCityScreens();
    registerMapScreens();
    ShownLand::sm_eLandType = 2;
    ASSERT_TRUE(showRoot("BattleMapLayer"));
    m_oRobot.wait(2);
    choose(kOsric, "Attack", "First Riders");
    tap("March!");
    m_oRobot.wait(2);
    // The troop is tapped on the map itself, which brings up the button to recall it.
    m_oRobot.tap(m_oRobot.see<TroopSprite>());
    tap("Recall");
    const Marching* march = MarchHelper::getMarchingByTroopId(kRiders);
    EXPECT_TRUE(march->getIsGoingHome());
    EXPECT_FALSE(m_oRobot.sees("Recall"));
    // Sets the clock to the arrival instead of waiting for it. The march isn't used after this, as
    // it may be gone once the troop is home.
    m_oRobot.setMillis(march->getMillisEnd());
    ASSERT_TRUE(m_oRobot.until([] { return countMarches() == 0; }));
    expectMarching({});
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getNodeId(), getNodeIdOfMyCity());
}
