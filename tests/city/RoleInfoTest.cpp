/*
 * Opens the page about the player's own lord and checks that it follows both the server's answer
 * and the client's model. The fixture registers the real screens and open() gives a page a moment
 * to settle. Tests then spoil or delay the answer, change the role, or press and hold a row, and
 * look at the text on the screen.
 */
#include "city/RoleInfoLayer.h"
#include "city/ShowRoleInfoLayer.h"
#include "login/ChangeNameLayer.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "uikit/panels/Explained.h"

namespace {

constexpr const char* kMessage = "getRoleInfo";

class RoleInfoTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerScreen<RoleInfoLayer>("RoleInfoLayer");
        registerScreen<ShowRoleInfoLayer>("ShowRoleInfoLayer");
    }
    Node* open() {
        Node* screen = openScreen("RoleInfoLayer");
        m_oRobot.wait(0.3f);
        return screen;
    }
};

}  // namespace

TEST_F(RoleInfoTest, TheServerFillsInWhatOnlyItKnows) {
    // Set on the server's copy only, so the number can reach the page in no way but through the
    // answer.
    lord().getRole().set_currstrength(123456);
    open();
    EXPECT_TRUE(m_oRobot.sees("123456")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(getMyRole()->getName()));
}

TEST_F(RoleInfoTest, ARefusalOrALateAnswerLeavesItUsable) {
    m_oServer.refuse(kMessage, 29001);
    closeScreen(open());
    m_oServer.mend(kMessage);
    // Three seconds late, while open() waits only 0.3: the page is already closed when the answer
    // comes, and the five seconds below let it arrive with nobody there.
    m_oServer.delay(kMessage, 3000);
    lord().getRole().set_currstrength(123456);
    closeScreen(open());
    m_oRobot.wait(5);
    Node* screen = open();
    m_oRobot.wait(5);
    EXPECT_TRUE(m_oRobot.sees("123456"));
    closeScreen(screen);
    EXPECT_TRUE(stage().getRootLayer()->getChildren().size() > 0 && !m_oRobot.sees("123456"));
}

TEST_F(RoleInfoTest, ARestingFingerIsToldWhatARowMeans) {
    open();
    m_oRobot.tap("Details");
    const Node& title = m_oRobot.see("House");
    const Point place = title.toWorld(title.at(0.5f, 0.5f));
    m_oRobot.down(place);
    // After 0.05 seconds this is still a plain touch; at 0.55 the finger counts as resting.
    // Lifting it takes the words away at once.
    m_oRobot.wait(0.05f);
    EXPECT_FALSE(m_oRobot.sees("Your house decides your strengths."));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Your house decides your strengths.")) << m_oRobot.describeScreen();
    m_oRobot.up();
    EXPECT_FALSE(m_oRobot.sees("Your house decides your strengths."));
}

TEST_F(RoleInfoTest, ANewNameShowsAtOnce) {
    open();
    getMyRole()->setName("Marigold");
    // Carries the old name and the new one.
    post("event_change_self_name", NameChange{"Maren", "Marigold"});
    EXPECT_TRUE(m_oRobot.sees("Marigold"));
}

TEST_F(RoleInfoTest, ARowShowsWhatWasDoneBehindItsButton) {
    const ScreenThere there("AllianceStartLayer");
    getMyRole()->setAllianceId(0);
    getMyRole()->setAllianceName("");
    open();
    m_oRobot.tap("Alliance:");
    m_oRobot.wait(0.5f);
    ASSERT_TRUE(m_oRobot.sees(a<OpenedScreen>()));
    // Changed while the other page lies on top and without any event, so the rows have to be
    // brought up to date when it closes.
    getMyRole()->setAllianceName("The Larks");
    getMyRole()->setExploit(76543);
    getMyRole()->setVipLevel(7);
    closeScreen(m_oRobot.find<OpenedScreen>());
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("The Larks")) << m_oRobot.describeScreen();
    m_oRobot.tap("Details");
    EXPECT_TRUE(m_oRobot.sees("76543"));
    EXPECT_TRUE(m_oRobot.sees(picture("SecondUIBG/vip7.png")));
}

TEST_F(RoleInfoTest, ItLooksRightEverywhere) {
    everywhere(m_oRobot, "lord", [&] { return open(); });
    const auto look = [&]() -> Node* {
        // W is among the widest letters, and the exploit has ten digits, to try the narrowest fit.
        getMyRole()->setName("WWWWWWWWWWWW");
        getMyRole()->setIsShuHu(true);
        getMyRole()->setAllianceName("WWWWWWWWWWWW");
        getMyRole()->setZhuHouType(2);
        getMyRole()->setExploit(1'234'567'890);
        return open();
    };
    everywhere(m_oRobot, "lord-wide", look);
    everywhere(m_oRobot, "lord-details", [&] {
        Node* page = look();
        // The button is found as the last menu item, not by its text, which holds in whatever
        // language the page is shown.
        m_oRobot.tap(*m_oRobot.all(a<MenuItem>()).back());
        return page;
    });
    everywhere(m_oRobot, "card", [&]() -> Node* { return openScreen("ShowRoleInfoLayer", getMyRole()); });
}
