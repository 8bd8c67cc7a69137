/*
 * Tests the panel where a player throws fire pots at a city or puts its fire out, from the numbers
 * entered, through the question about diamonds, to the server's reply. The player's data and the
 * sandbox world keep separate accounts: give() fills both and expectHeld() compares both, so a
 * throw counted by only one of them is noticed. open() puts up a fresh panel and confirm() enters
 * the numbers. Some fires are lit by a direct burnCity request instead, and a panel that is
 * already open learns of them through an event.
 */
#include "base/NodeType.h"
#include "map/BurnCityLayer.h"

#include "base/Format.h"
#include "engine/controls/EditBox.h"
#include "map/MapScreens.h"
#include "map/NodeStatus.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/world/Fires.h"
#include "net/Notices.h"
#include "sandbox/world/Goal.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/FireForm.h"

namespace {

/// Maren stands before Tilda's city, or in her own.
class BurnCityTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        becomeRich();
        registerMapScreens();
    }
    /// The player and the world know of them.
    void give(int pots, int extinguishers) {
        for (const auto& [prop, count] : {std::pair{kFirePot, pots}, {kExtinguisher, extinguishers}}) {
            // The counts are totals, not additions: with 10 held and 1 wanted, this is -9 and
            // takes the surplus away. The world's count sets the difference for both sides, so
            // they must agree beforehand.
            const int more = count - lord().countProps(prop);
            lord().addProps(prop, more);
            Backpack::sharedInstance()->saveProperty(prop, more);
        }
    }
    // The burning flag only sets the status the map hands to the panel and lights no fire in the
    // world. A former panel is closed first, so find() can't return an old form. The result turns
    // false once the panel is gone.
    Weak<Node> open(int nodeId, bool isBurning) {
        closeScreen(m_oRobot.find<BurnCityLayer>());
        getMapInfo_NodeInfo node;
        node.set_nodeid(nodeId);
        node.set_nodetype(static_cast<int>(NodeType::City));
        node.set_cityname("Tilda's Mill");
        node.set_rolename("Tilda");
        node.set_citystatus(isBurning ? kNodeBurning : 0);
        Node* popup = openScreen("BurnCityLayer", node);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        return popup;
    }
    // Both fields are overwritten, so an empty string also clears a number the form has suggested.
    void confirm(const char* pots, const char* extinguishers) {
        const auto& form = *m_oRobot.find<FireForm>();
        form.getPots()->setText(pots);
        form.getExtinguishers()->setText(extinguishers);
        tap("Confirm");
    }
    void agree() { tap(Sight("OK").in(a<BMMessageBox>())); }
    void expectHeld(int pots, int extinguishers, int64_t diamonds) {
        EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kFirePot), pots);
        EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kExtinguisher), extinguishers);
        EXPECT_EQ(getMyRole()->getMoney(), diamonds);
        EXPECT_EQ(lord().countProps(kFirePot), pots);
        EXPECT_EQ(lord().countProps(kExtinguisher), extinguishers);
        EXPECT_EQ(lord().getRole().money(), diamonds);
    }
};

}  // namespace

TEST_F(BurnCityTest, LooksRightEverywhere) {
    give(120, 35);
    ask("burnCity", {getMyRoleId(), kTilda, 5, 0, 0});
    everywhere(m_oRobot, "fire", [this] { return open(kTilda, true).get(); });
}

TEST_F(BurnCityTest, NothingIsThrownWithoutReason) {
    struct Case {
        bool isBurning;
        const char* pots;
        const char* extinguishers;
        const char* reason;
    };
    give(10, 10);
    const int64_t diamonds = getMyRole()->getMoney();
    // The second row breaks two rules at once and shows that a city without fire is reported
    // before the mix of pots and water. Zeros count as nothing entered.
    for (const Case& c : {Case{false, "", "1", "The city is not burning. There is nothing to put out."},
                          {false, "2", "1", "The city is not burning. There is nothing to put out."},
                          {false, "", "", "Please enter how many to use. Diamonds buy what you lack."},
                          {true, "0", "0", "Please enter how many to use. Diamonds buy what you lack."},
                          {true, "2", "1", "Use either fire pots or water buckets, not both."}}) {
        SCOPED_TRACE(c.reason);
        open(kTilda, c.isBurning);
        confirm(c.pots, c.extinguishers);
        EXPECT_TRUE(m_oRobot.sees(c.reason)) << m_oRobot.describeScreen();
        // Neighbouring rows share a reason, so a message still on the screen could pass for the
        // next one.
        m_oRobot.wait(3);
    }
    expectHeld(10, 10, diamonds);
}

TEST_F(BurnCityTest, DiamondsPayForWhatIsMissing) {
    give(0, 0);
    open(kTilda, false);
    EXPECT_TRUE(m_oRobot.sees(" 160")) << m_oRobot.describeScreen();
    give(1, 0);
    const int64_t diamonds = getMyRole()->getMoney();
    Object map;
    std::vector<int> fires;
    observe(&map, "event_add_burning", [&fires](int node) { fires.push_back(node); });
    Weak<Node> panel = open(kTilda, false);
    // Three pots wanted and one held leaves two to buy, at 10 diamonds each. Closing the question
    // must cost nothing.
    confirm("3", "");
    EXPECT_TRUE(m_oRobot.sees(containing("for 20 diamonds"))) << m_oRobot.describeScreen();
    m_oRobot.tap(Sight("Close").in(a<BMMessageBox>()));
    m_oRobot.wait(0.5f);
    expectHeld(1, 0, diamonds);

    // One pot is held and one is thrown, so no purchase is needed and the refusal is tested alone.
    // It must leave pots and diamonds untouched on both sides.
    m_oServer.refuse("burnCity", 0);
    confirm("1", "");
    EXPECT_TRUE(panel) << "he may try again";
    m_oRobot.wait(3);
    expectHeld(1, 0, diamonds);
    m_oServer.mend("burnCity");
    confirm("3", "");
    agree();
    EXPECT_FALSE(panel);
    EXPECT_TRUE(m_oRobot.sees("Done."));
    expectHeld(0, 0, diamonds - 20);
    // Exactly one entry proves that neither the cancelled nor the refused attempt announced a
    // fire.
    EXPECT_EQ(fires, std::vector{kTilda});

    // No pots are left, so 9999 of them cost 99,990 diamonds, one more than the player has.
    getMyRole()->setMoney(99'989);
    m_oRobot.wait(3);
    open(kTilda, true);
    confirm("9999", "");
    agree();
    EXPECT_TRUE(m_oRobot.sees(containing("You don't have enough diamonds."))) << m_oRobot.describeScreen();
}

TEST_F(BurnCityTest, SoManyPotsAsAreAnnouncedBurnACityDown) {
    give(100, 0);
    // A city needs as many pots as its town hall has levels. At level 10, for example, the panel
    // would ask for 10, and for 7 after three were thrown.
    const int hall = findGoal(m_oWorld, lord(), kTilda).owner->getLevel(iTYPE_TOWN_HALL);
    const auto needed = [](int pots) { return formatStr("Fire pots needed: %d. Then Tilda must move away.", pots); };
    open(kTilda, false);
    EXPECT_TRUE(m_oRobot.sees(needed(hall))) << m_oRobot.describeScreen();
    confirm("3", "");
    open(kTilda, true);
    EXPECT_TRUE(m_oRobot.sees(needed(hall - 3))) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("The city will not burn down."));
    // Nothing is typed here, so this throws the number the form suggests, which must be exactly
    // the rest that is needed.
    tap("Confirm");
    open(kTilda, true);
    EXPECT_TRUE(m_oRobot.sees("This fire will burn the city down.")) << "he was offered just as many";
    EXPECT_FALSE(m_oRobot.sees(containing("Fire pots needed")));
}

TEST_F(BurnCityTest, ANumberThatThePlayerHasSetStaysWhenOthersFeedTheFire) {
    give(100, 0);
    open(kTilda, false);
    m_oRobot.find<FireForm>()->getPots()->setText("2");
    // Five more pots change how many are still needed, and the event makes the open panel catch
    // up. The typed 2 must survive that instead of giving way to a new suggestion.
    ask("burnCity", {getMyRoleId(), kTilda, 5, 0, 0});
    post("event_refresh_fire", kTilda);
    m_oRobot.awaitReply();
    m_oRobot.wait(0.3f);
    EXPECT_EQ(m_oRobot.find<FireForm>()->getPots()->getText(), "2");
}

TEST_F(BurnCityTest, WhatWasThrownIsGoneWhenThePanelIs) {
    give(5, 0);
    const int64_t diamonds = getMyRole()->getMoney();
    const Weak<Node> panel = open(kTilda, false);
    // The delay lets the panel close before the reply arrives. The pots must still be deducted
    // then, 5 - 4 = 1, so the bookkeeping can't depend on a living panel.
    m_oServer.delay("burnCity", 2000);
    dynamic_cast<EditBox&>(*m_oRobot.all(a<EditBox>()).at(0)).setText("4");
    m_oRobot.tap("Confirm");
    closeScreen(panel.get());
    m_oRobot.awaitReply();
    expectHeld(1, 0, diamonds);
}

TEST_F(BurnCityTest, TheFireGoesOnWhileItIsWatched) {
    give(200, 100);
    lord().getCity().clear_moveprotecttime();
    ask("burnCity", {getMyRoleId(), kHome, 30, 0, 0});
    Weak<Node> panel = open(kHome, false);
    // A hall of level 25, and 30 pots: it takes 25 minutes.
    EXPECT_TRUE(m_oRobot.sees("600") && m_oRobot.sees("249 / 250")) << m_oRobot.describeScreen();
    // 63 seconds burn about 10.5 points, which leaves 239 after rounding down.
    m_oRobot.wait(63);
    EXPECT_TRUE(m_oRobot.sees("239 / 250")) << m_oRobot.describeScreen();
    // Somebody feeds it.
    ask("burnCity", {getMyRoleId(), kHome, 30, 0, 0});
    post("event_refresh_fire", kHome);
    m_oRobot.awaitReply();
    // 60 pots in all burn twice as fast as 30.
    EXPECT_TRUE(m_oRobot.sees("1200")) << m_oRobot.describeScreen();
    confirm("", "100");
    EXPECT_FALSE(panel);
    m_oRobot.wait(1);
    EXPECT_EQ(getMyCity()->getStatus() & kCityBurning, 0);

    // No ally saves it.
    lord().getRole().set_allianceid(0);
    ask("burnCity", {getMyRoleId(), kHome, 30, 0, 0});
    panel = open(kHome, true);
    // The jump equals the whole burning time of 30 pots, and the wait after it carries the clock
    // past the end and gives the panel time to close.
    m_oRobot.setMillis(m_oRobot.getMillis() + 25 * 60'000);
    m_oRobot.wait(2);
    EXPECT_FALSE(panel) << "the city has burnt down";
}
