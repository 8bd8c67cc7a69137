/*
 * Puts the same wishes on the garrison and battle screens through a refusal, a late answer and a
 * lost connection. A test spoils one message on the server, asks for the wish, mends the message
 * and looks for the wish's sign. Leaving a screen also compares the player's own troops in the
 * model with those of the world. The last test takes troops and the battle away behind an open
 * screen.
 */
#include "engine/controls/MenuItem.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "sandbox/envelopes/Loopback.h"
#include "session/LoginTime.h"
#include "tests/actions/ActionTest.h"
#include "uikit/lists/RowMenu.h"

namespace {

/// What the player asks for on a screen, and what shows that he got it.
struct Wish {
    // The payload's name in a request, by which the server is told what to spoil and countSent()
    // what to count.
    const char* message;
    const char* screen;
    int nodeId;
    const char* owner;
    // Empty where opening the screen is already the request.
    std::vector<const char*> taps;
    const char* sign;
    /// Whether it comes into sight, or goes.
    bool isSeen;
};

/// Quarrymen of Edda's stand in the player's city, his Lancers with Tilda, and his riders fight for Bertram's city.
class BadConnectionTest : public ActionTest {
protected:
    // The order counts, as all wishes of a test share one world: the Quarrymen must be seen before
    // the second wish sends them home.
    const std::vector<Wish> m_vecWishes{
        {"getPlayerGarrisonTroopInfo", "GarrisonManagerLayer", kHome, "Maren", {}, "Quarrymen", true},
        {"playerGarrisonTroopManage", "GarrisonManagerLayer", kHome, "Maren", {"Send home"}, "Quarrymen", false},
        {"playerGarrisonTroopManage", "GarrisonManagerLayer", kTilda, "Tilda", {"Recall"}, "Lancers", false},
        {"getBattleGroundInfo", "BattleGroundInfoLayer", kBertram, "Bertram", {}, "First Riders", true},
        {"battleCalling", "BattleGroundInfoLayer", kBertram, "Bertram", {"Call to arms", "World"}, "Sent.", true}};

    void SetUp() override {
        ActionTest::SetUp();
        sendLancers();
        choose(kBertram, "Attack", "First Riders");
        tap("March!");
        // needtime is in milliseconds: 30'000 would give 30 + 2 seconds. The riders have to arrive
        // before the battle can be looked at.
        m_oRobot.wait(static_cast<float>(lord().getLogin().actioninfo(0).needtime()) / 1000 + 2);
        m_oRobot.awaitReply();
    }
    void open(const Wish& wish) {
        getMapInfo_NodeInfo node = getNode(wish.nodeId);
        node.set_rolename(wish.owner);
        m_pScreen = openScreen(wish.screen, box(node), {});
    }
    /// Doesn't wait for the answer.
    void ask(const Wish& wish) {
        open(wish);
        for (const char* button : wish.taps) {
            // Waits before each tap for what the button depends on. After the last tap nothing
            // waits, so a test can act while the request is under way.
            m_oRobot.awaitReply();
            m_oRobot.tap(Sight(button).in(a<MenuItem>()));
        }
    }
    void leave() {
        // A menu of the call may still be open over the screen.
        RowMenu::closeOf(*m_pScreen.get());
        m_oRobot.tap("Back");
        EXPECT_EQ(m_pScreen.get(), nullptr);
        // Checks after each wish that the model hasn't drifted from the world, whatever became of
        // the answer.
        for (const TroopInfo& troop : lord().getLogin().troopinfo()) {
            if (troop.type() != static_cast<int>(TroopType::Formed)) continue;
            const Troop* own = TroopHelper::getTroopById(troop.id());
            ASSERT_NE(own, nullptr) << troop.name();
            EXPECT_EQ(static_cast<int>(own->getStatus()), troop.status()) << troop.name();
        }
    }
    void expectFulfilled(const Wish& wish) {
        EXPECT_EQ(m_oRobot.sees(wish.sign), wish.isSeen) << m_oRobot.describeScreen();
    }
    /// Nothing but a toast tells that it was heard.
    static bool isCall(const Wish& wish) { return wish.sign == std::string("Sent."); }
    // Tests compare this with an earlier count, because two wishes share one message and requests
    // of earlier wishes stay in the list.
    int64_t countSent(const Wish& wish) const {
        return std::ranges::count_if(m_oServer.getRequests(), [&wish](const args& request) {
            return findPayload(request)->name() == wish.message;
        });
    }

    Weak<Node> m_pScreen;
};

}  // namespace

TEST_F(BadConnectionTest, WhatWasRefusedCanBeAskedAgain) {
    for (const Wish& wish : m_vecWishes) {
        SCOPED_TRACE(wish.sign);
        m_oServer.refuse(wish.message, 19000);
        ask(wish);
        m_oRobot.awaitReply();
        // The opposite of the wish: what should appear is missing, and what should go is still
        // there.
        EXPECT_NE(m_oRobot.sees(wish.sign), wish.isSeen);
        m_oServer.mend(wish.message);
        m_oRobot.wait(3);
        leave();
        ask(wish);
        m_oRobot.awaitReply();
        expectFulfilled(wish);
        leave();
    }
}

TEST_F(BadConnectionTest, LateAnswersCountWithTheScreenAndWithoutIt) {
    for (const Wish& wish : m_vecWishes) {
        SCOPED_TRACE(wish.sign);
        m_oServer.delay(wish.message, 2000);
        const int64_t sent = countSent(wish);
        const bool isOrder = !wish.taps.empty();
        ask(wish);
        // An order's screen closes before its answer comes, so the answer has to reach the model
        // without it. A mere question keeps its screen, which the late answer must fill.
        if (isOrder) closeScreen(m_pScreen.get());
        m_oRobot.awaitReply();
        m_oServer.mend(wish.message);
        EXPECT_EQ(countSent(wish), sent + 1);
        if (isOrder) open(wish);
        m_oRobot.awaitReply();
        // The toast of a call can't be found by opening the screen again, so only the count above
        // speaks for it.
        if (!isCall(wish)) expectFulfilled(wish);
        leave();
    }
}

TEST_F(BadConnectionTest, AfterALostConnectionTheScreenShowsWhatIsTrue) {
    for (const Wish& wish : m_vecWishes) {
        SCOPED_TRACE(wish.sign);
        // The world carries out the request, but the connection ends before the player hears of
        // it.
        m_oServer.hangUpAfter(wish.message);
        const int64_t sent = countSent(wish);
        // A changed login time tells that the player is connected again.
        const int64_t login = LoginTime::sm_lMillisLogin;
        ask(wish);
        ASSERT_TRUE(m_oRobot.until([&] { return countSent(wish) > sent; }));
        // Mended only once the request is out, so that the trouble strikes this one and not what
        // follows the new login.
        m_oServer.mend(wish.message);
        ASSERT_TRUE(m_oRobot.until([login] { return LoginTime::sm_lMillisLogin != login; }));
        m_oRobot.awaitReply();
        if (isCall(wish)) {
            // A call isn't repeated by itself after the new login. The player makes it again.
            EXPECT_EQ(countSent(wish), sent + 1);
            tap("Call to arms");
            tap("World");
        }
        expectFulfilled(wish);
        leave();
    }
}

TEST_F(BadConnectionTest, WhatIsGoneIsTold) {
    // Sends a troop home in the world itself, without a tap of the player's.
    const auto leaves = [this](const char* owner, const char* name) {
        Lord& lord = findLord(owner);
        for (TroopInfo& troop : *lord.getLogin().mutable_troopinfo()) {
            if (troop.name() == name) return sendHome(m_oWorld, lord, troop, m_oWorld.now());
        }
    };
    open(m_vecWishes[1]);
    m_oRobot.awaitReply();
    leaves("Edda", "Quarrymen");
    // The screen still offers the button for a guest who has left, so the refusal has to be told.
    tap(Sight("Send home").in(a<MenuItem>()));
    EXPECT_TRUE(m_oRobot.sees("This troop can't set out now. Please try again.")) << m_oRobot.describeScreen();
    m_oRobot.wait(3);
    leave();

    open(m_vecWishes[2]);
    m_oRobot.awaitReply();
    leaves("Maren", "Lancers");
    m_oRobot.wait(1);
    // His own troop's leaving reaches the player unasked, and the button goes without a tap.
    EXPECT_FALSE(m_oRobot.sees("Recall")) << m_oRobot.describeScreen();
    leave();

    open(m_vecWishes[4]);
    m_oRobot.awaitReply();
    m_oRobot.tap("Call to arms");
    // Long enough for the fight to begin, upon which the screen closes by itself.
    m_oRobot.wait(90);
    m_oRobot.awaitReply();
    EXPECT_EQ(m_pScreen.get(), nullptr) << "the fight has begun\n" << m_oRobot.describeScreen();
    open(m_vecWishes[3]);
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("This battle is over")) << m_oRobot.describeScreen();
    leave();
}
