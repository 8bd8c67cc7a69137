/*
 * Tests the screen of a battle: its two sides, the calls for help and the moments at which it
 * closes. Some tests write the battle themselves: begin() and add() fill m_oBattle, and open()
 * makes the server answer with it. The others send a real march and wait for the world to reach
 * the arrival, the fight and the report. Requests are kept by the server, so a test can also tell
 * which calls never went out.
 */
#include "actions/BattleGroundInfoLayer.h"
#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/shop/Backpack.h"
#include "model/social/MailStore.h"
#include "tests/Everywhere.h"
#include "tests/actions/ActionTest.h"
#include "uikit/lists/RowMenu.h"

namespace {

using Battle = getBattleGroundInfo;

constexpr int64_t kMinute = 60'000;

/// A battle of the test's own.
class BattleGroundTest : public ActionTest {
protected:
    // In these tests actions 0 and 1 put a troop among the defenders, 2 to 4 among the attackers.
    // Troops are only added, so a later battle of the same test still has the earlier ones.
    void add(const char* troop, const char* lord, int people, int action) {
        auto& info = *m_oBattle.add_battleinfo();
        info.set_troopname(troop);
        info.set_rolename(lord);
        info.set_troopsize(people);
        info.set_actiontype(action);
        info.set_addtime(m_oRobot.getMillis());
    }
    Node* open() {
        m_oBattle.set_operatestatus(iSUCCESS);
        // Copies m_oBattle when it is asked, not now, so a troop added later comes with the next
        // answer.
        m_oServer.replace("getBattleGroundInfo", [this](args reply) {
            *reply.mutable_getbattlegroundinfo() = m_oBattle;
            return reply;
        });
        // Agrees to each call. A test that wants a refusal sets it after open().
        m_oServer.replace("battleCalling", [](args reply) {
            reply.mutable_battlecalling()->set_operatestatus(iSUCCESS);
            return reply;
        });
        return show(kTilda);
    }
    Node* show(int nodeId) {
        Node* screen = openScreen("BattleGroundInfoLayer", getNode(nodeId));
        m_oRobot.awaitReply();
        return screen;
    }
    void begin(int64_t minutes) {
        m_oBattle.set_starttime(m_oRobot.getMillis());
        // A duration in milliseconds: begin(30) gives 30 * 60'000 = 1'800'000.
        m_oBattle.set_fighttime(minutes * kMinute);
    }
    /// The calls that were made: each one's side and kind.
    std::string getCalls() const {
        std::string calls;
        for (const args& request : m_oServer.getRequests()) {
            if (!request.has_battlecalling()) continue;
            const auto& operands = request.battlecalling().inputmeta();
            // "21 " is a call of side 2 to the world, "23 " one of the same side to friends, and
            // "11 " one of side 1 to the world.
            calls += operands[2] + operands[3] + " ";
        }
        return calls;
    }
    void expectToast(const char* button, const char* text) {
        tap(button);
        EXPECT_TRUE(m_oRobot.sees(text)) << text << "\n" << m_oRobot.describeScreen();
        // Gives the toast time to go, so that the next look doesn't take it for a new one.
        m_oRobot.wait(3);
    }

    Battle m_oBattle;
};

}  // namespace

TEST_F(BattleGroundTest, EachSideHasItsTab) {
    begin(30);
    // The rows make 500 + 5000 = 5500, so a 5530 on the screen can only be the total that the
    // server tells.
    m_oBattle.set_attteamsize(5530);
    add("First Riders", "Maren", 500, 3);
    add("Hammers", "Edda", 5000, 4);
    // One more than ten times the 500 of the player's own troop, which hides the number.
    add("Black Company", "Osric", 5001, 1);
    add("Crows", "Osric", 30, 0);
    open();
    EXPECT_TRUE(m_oRobot.sees("Hammers") && m_oRobot.sees("5000") && m_oRobot.sees("5530"));
    EXPECT_FALSE(m_oRobot.sees("Black Company"));
    EXPECT_FALSE(m_oRobot.sees("Defenders:") || m_oRobot.sees("0")) << "who lives there isn't counted";
    tap("Defenders");
    EXPECT_TRUE(m_oRobot.sees("Black Company") && m_oRobot.sees("Crows"));
    EXPECT_TRUE(m_oRobot.sees("???")) << "more than ten times as strong";
    EXPECT_FALSE(m_oRobot.sees("Hammers"));
}

TEST_F(BattleGroundTest, WhoTakesPartCallsOthersOnce) {
    begin(30);
    add("First Riders", "Maren", 500, 1);
    const Weak<Node> screen = open();
    const auto call = [this](const char* whom, const char* answer) {
        tap("Call for aid");
        expectToast(whom, answer);
    };
    call("World", "Sent.");
    call("World", "You have made this call already.");
    // This call goes out and is answered with status 0. It counts as made all the same, so the
    // second try with Friends sends nothing.
    m_oServer.refuse("battleCalling", 0);
    tap("Call for aid");
    tap("Friends");
    m_oRobot.wait(3);
    call("Friends", "You have made this call already.");
    tap("Call for aid");
    // The 30 minutes of the fight in seconds, passed with the menu open.
    m_oRobot.wait(30 * 60);
    expectToast("Alliance", "It is too late to call for help.");
    // Five taps on a kind of call, but two requests: the repeated ones and the late one are
    // stopped before they are sent.
    EXPECT_EQ(getCalls(), "21 23 ");
    // It may have ended with the siege.
    if (screen != nullptr) closeScreen(screen.get());

    getMyRole()->setAllianceId(0);
    begin(30);
    add("Swallows", "Maren", 30, 2);
    open();
    tap("Call to arms");
    expectToast("Alliance", "Needs an alliance");
    EXPECT_EQ(getCalls(), "21 23 ") << "he has none";
    // The menu is still open after the missing alliance was told, so World needs no new tap on the
    // call.
    expectToast("World", "Sent.");
    EXPECT_EQ(getCalls(), "21 23 11 ");
}

TEST_F(BattleGroundTest, WhoeverFollowsTheCallIsSeenToCome) {
    begin(30);
    add("First Riders", "Maren", 500, 4);
    open();
    // Joins while the screen is open, and comes with the next answer that the screen asks for.
    add("Good Neighbours", "Tilda", 400, 4);
    m_oRobot.wait(2);
    EXPECT_FALSE(m_oRobot.sees("Tilda is here!")) << "nobody has called";
    tap("Call to arms");
    tap("World");
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Tilda is here!"); }, 3)) << m_oRobot.describeScreen();
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("Soldiers +400") && m_oRobot.sees("Good Neighbours")) << m_oRobot.describeScreen();
}

TEST_F(BattleGroundTest, OnlookersCallNobody) {
    begin(30);
    add("Hammers", "Edda", 5000, 4);
    open();
    tap("Call for aid");
    // The player has no troop in this battle, so the button opens no menu.
    EXPECT_FALSE(m_oRobot.sees("World"));
}

TEST_F(BattleGroundTest, AFightOfTheWorldIsTold) {
    choose(kBertram, "Attack", "First Riders");
    tap("March!");
    m_oRobot.wait(static_cast<float>(lord().getLogin().actioninfo(0).needtime()) / 1000 + 2);
    m_oRobot.awaitReply();
    show(kBertram);
    EXPECT_TRUE(m_oRobot.sees("First Riders") && m_oRobot.sees("500")) << m_oRobot.describeScreen();
    tap("Call to arms");
    expectToast("World", "Sent.");
    // The call's menu is closed first, as the tabs are tapped later.
    RowMenu::closeOf(*m_oRobot.find<BattleGroundInfoLayer>());
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(containing(" is here!")); }, 12)) << "a friend follows it";
    m_oRobot.wait(2);
    tap("Defenders");
    EXPECT_TRUE(m_oRobot.sees("Garrison") && m_oRobot.sees("Bertram")) << m_oRobot.describeScreen();
    // The same event comes twice: while this battle lasts the screen must stay, and once it is
    // over it must close.
    post("event_watch_battle");
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(a<BattleGroundInfoLayer>())) << "another battle";
    m_oRobot.wait(90);
    post("event_watch_battle");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(a<BattleGroundInfoLayer>())) << "this one is over\n" << m_oRobot.describeScreen();
}

TEST_F(BattleGroundTest, ACampIsKnownOnceItIsScoutedAndItsLootComesWithTheReport) {
    constexpr int kCaptainsChest = 15015;
    const int camp = combine(2, 112, 138);
    // Counted before the march, so that the loot can be told from what the player had.
    const int chests = Backpack::sharedInstance()->getPropertyCount(kCaptainsChest);
    const auto march = [this, camp](const char* order, const char* troop) {
        choose(camp, order, troop);
        tap(getLastStep(order));
        // The newest march is the last in the list. The scouts' may still be there before it.
        m_oRobot.wait(static_cast<float>(lord().getLogin().actioninfo().rbegin()->needtime()) / 1000 + 0.5f);
        m_oRobot.awaitReply();
    };
    march("Scout", "Swallows");
    march("Attack", "First Riders");
    Node* ground = show(camp);
    EXPECT_TRUE(m_oRobot.sees("110")) << m_oRobot.describeScreen();
    tap("Defenders");
    EXPECT_TRUE(m_oRobot.sees("Guard") && m_oRobot.sees("Rebels")) << m_oRobot.describeScreen();
    closeScreen(ground);
    m_oRobot.wait(70);
    m_oRobot.awaitReply();
    const auto& mails = getBattleEmailArr();
    // Other battles may have left reports, so the one about the camp is picked by its place.
    const auto mail =
        std::ranges::find(mails, camp, [](const auto& one) { return one->getArgs().battleend().dstnodeid(); });
    ASSERT_NE(mail, mails.end());
    const battleEnd& report = (*mail)->getArgs().battleend();
    ASSERT_EQ(report.propinfo_size(), 2) << report.ShortDebugString();
    EXPECT_EQ(report.propinfo(0).id(), kCaptainsChest);
    // The bag has to grow by just what the report says, neither twice nor not at all.
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kCaptainsChest), chests + report.propinfo(0).count());
}

TEST_F(BattleGroundTest, AllTextsHaveTheirPlace) {
    begin(30);
    m_oBattle.set_attteamsize(12'000);
    m_oBattle.set_defteamsize(8000);
    for (const char* troop : {"First Riders", "Swallows", "Wardens"}) add(troop, "Maren", 500, 1);
    // Eight attackers against three defenders, so both sides have several rows to lay out.
    for (const char* troop : {"Hammers", "Black Company", "Crows", "Picks", "Axes", "Spears", "Old Guard", "Riders"}) {
        add(troop, "Osric", 1500, 3);
    }
    // The function opens the screen anew each time it is called.
    everywhere(m_oRobot, "battleground", [&] { return open(); });
    everywhere(m_oRobot, "battleground-call", [&] {
        Node* screen = open();
        // Looked up instead of written in English, so that the button is found in whatever
        // language is set.
        tap(TranslateUI(Text::CallForAid));
        return screen;
    });
}

TEST_F(BattleGroundTest, WhoWaitsThereSeesTheFight) {
    choose(kBertram, "Attack", "First Riders");
    tap("March!");
    const loginToCp::ActionInfo& march = lord().getLogin().actioninfo(0);
    m_oRobot.wait(static_cast<float>(march.needtime()) / 1000 + 2);
    m_oRobot.awaitReply();
    const Weak<Node> ground(show(kBertram));
    // The screen is still there after 25 seconds and must be gone after 25 + 12 = 37, without a
    // tap.
    m_oRobot.wait(25);
    EXPECT_TRUE(ground);
    m_oRobot.wait(12);
    EXPECT_FALSE(ground) << "it has begun without him\n" << m_oRobot.describeScreen();
}

TEST_F(BattleGroundTest, OnlookersLeaveAnEmptyField) {
    begin(1);
    add("Hammers", "Edda", 5000, 4);
    const Weak<Node> ground(open());
    // The fight takes one minute: at 55 seconds the screen stays, at 55 + 15 = 70 it has closed.
    m_oRobot.wait(55);
    EXPECT_TRUE(ground);
    m_oRobot.wait(15);
    EXPECT_FALSE(ground);
}
