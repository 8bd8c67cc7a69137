/*
 * Tests the screen on which a lord buys a new name for 500 diamonds. choose() types a name and
 * confirms it as a player would, and expectLord() compares the client's model with the demo world,
 * so that a change made on one side alone is noticed. The lord starts with 5200 diamonds, from
 * which the sums below follow. Several tests disturb the server, by refusing, delaying or hanging
 * up, and check that name and money still change together, once.
 */
#include "login/ChangeNameLayer.h"

#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "login/LoginScreens.h"
#include "model/guide/MissionIds.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr const char* kRenameMessage = "changeRoleName";
constexpr const char* kTaken = "This name is taken. Please choose another.";
// Narrowed to the button, so that the same word elsewhere on the screen is not tapped.
const Sight kRename = Sight("Rename").in(a<MenuItem>());

class ChangeNameLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        becomeRich();
        registerLoginScreens();
        open();
    }
    static Node* open() { return openScreen("ChangeNameLayer", getMyRole()); }
    bool isOpen() const { return m_oRobot.sees(a<ChangeNameLayer>()); }
    void choose(const std::string& name) {
        // The box must have the focus before the keys are pressed; Backspace then takes away
        // whatever it holds until it is empty.
        m_oRobot.tap(a<EditBox>());
        while (!m_oRobot.see<EditBox>().getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(name);
        m_oRobot.press(Key::Return);
        m_oRobot.tap(kRename);
        m_oRobot.wait(0.1f);
    }
    /// The model and the world agree.
    void expectLord(const std::string& name, int64_t diamonds) {
        EXPECT_EQ(getMyRole()->getName(), name);
        EXPECT_EQ(getMyRole()->getMoney(), diamonds);
        EXPECT_EQ(lord().getRole().name(), name);
        EXPECT_EQ(lord().getRole().money(), diamonds);
    }
    size_t countRequests() const {
        return static_cast<size_t>(std::ranges::count_if(m_oServer.getRequests(), &args::has_changerolename));
    }
};

}  // namespace

TEST_F(ChangeNameLayerTest, ANewNameIsPaidAndTold) {
    std::string told;
    Object listener;
    observe(&listener, "event_change_self_name",
            [&told](const NameChange& change) { told = change.before + " is " + change.now; });
    choose("Marigold");
    EXPECT_FALSE(isOpen());
    // 5200 less the price of 500.
    expectLord("Marigold", 4700);
    EXPECT_EQ(told, "Maren is Marigold");
}

TEST_F(ChangeNameLayerTest, NamesThatCannotBeAreNotSent) {
    struct Case {
        const char* name;
        const char* seen;
    };
    const Case cases[] = {
        {"", "Please enter a name."},
        {"Ann", "The name is too short."},
        {"Marigold Rose", "The name is too long."},
        {"Mari-gold", "Please use letters and digits only."},
        {"moderator", "This text contains a forbidden word."},
    };
    GameConfigs::shareConfigs().setToArea(1);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        choose(c.name);
        EXPECT_TRUE(m_oRobot.sees(c.seen)) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.see<EditBox>().getText(), c.name);
        m_oRobot.wait(3);
    }
    // One diamond short of the price.
    getMyRole()->setMoney(499);
    choose("Marigold");
    EXPECT_TRUE(m_oRobot.sees("You don't have enough diamonds. Buy some now?"));
    EXPECT_EQ(countRequests(), 0);
}

TEST_F(ChangeNameLayerTest, ARefusalLeavesTheScreenUsable) {
    choose("Osric");
    EXPECT_TRUE(m_oRobot.sees(kTaken));
    m_oServer.refuse(kRenameMessage, 29001);
    choose("Marigold");
    EXPECT_FALSE(m_oRobot.sees(kTaken));
    EXPECT_TRUE(isOpen());
    // Neither refusal may cost anything or change the name, on either side.
    expectLord("Maren", 5200);
    m_oServer.mend(kRenameMessage);
    m_oRobot.wait(3);
    choose("Marigold");
    expectLord("Marigold", 4700);
}

TEST_F(ChangeNameLayerTest, ALateAnswerCountsWithoutTheScreen) {
    m_oServer.delay(kRenameMessage, 3'000);
    choose("Marigold");
    closeScreen(m_oRobot.find<ChangeNameLayer>());
    // The name changes with the server's answer, not with the tap; closing the screen must not
    // lose that answer.
    EXPECT_EQ(getMyRole()->getName(), "Maren");
    EXPECT_TRUE(m_oRobot.awaitReply());
    expectLord("Marigold", 4700);
}

TEST_F(ChangeNameLayerTest, ALostConnectionLosesNothing) {
    m_oServer.hangUpAfter(kRenameMessage);
    choose("Marigold");
    // The connection breaks once the request has gone through, so the client has to learn the
    // outcome by itself. 4700 and not 4200 shows that the name was paid for once.
    ASSERT_TRUE(m_oRobot.until([] { return getMyRole()->getName() == "Marigold"; }));
    expectLord("Marigold", 4700);
    m_oServer.mend(kRenameMessage);
    m_oRobot.wait(1);
    choose("Primrose");
    EXPECT_FALSE(isOpen());
    expectLord("Primrose", 4200);
}

TEST_F(ChangeNameLayerTest, ItIsFreeOnceWhileTheMissionAsksForIt) {
    lord().getRole().set_level(kLastGuidedLevel);
    // The world must be prepared before logIn(), which fills the model from it. With no diamonds
    // at all, the rename can succeed only if it is free.
    auto& mission = *lord().getLogin().mutable_maintaskinfo(0);
    mission.set_taskid(17019);
    mission.set_taskstatus(0);
    lord().getRole().set_money(0);
    logIn("demo");
    open();
    EXPECT_TRUE(m_oRobot.sees("Free this time"));
    choose("Marigold");
    expectLord("Marigold", 0);
    // The mission's free turn is used up, so the price is shown again.
    open();
    EXPECT_TRUE(m_oRobot.sees(" 500"));
}

TEST_F(ChangeNameLayerTest, AllTextsHaveTheirPlace) {
    // A refusal keeps the screen open and makes the message appear whose place is measured below.
    m_oServer.refuse(kRenameMessage, 11009);
    closeScreen(m_oRobot.find<ChangeNameLayer>());
    const auto place = [](const Node& node) {
        // Brings nodes with different parents into one system of coordinates, so that their edges
        // can be compared.
        return node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()});
    };
    own({.diamonds = 177});
    everywhere(m_oRobot, "rename-poor", [] { return open(); });
    own({.diamonds = 5200});
    everywhere(m_oRobot, "rename", [&] {
        getMyRole()->setName("WWWWWWWWWWWW");
        Node* screen = open();
        const Rect button = place(*m_oRobot.see(containing("500")).getParent()->getParent());
        m_oRobot.tap(button.origin() + Point{button.width / 2, button.height / 2});
        m_oRobot.wait(0.5f);
        const Rect panel = place(m_oRobot.see(picture("tanchukuang01.png")));
        for (const Node* text : m_oRobot.all(a<Label>())) {
            const Rect here = place(*text);
            EXPECT_GE(here.x, panel.x) << m_oRobot.describeScreen();
            EXPECT_LE(here.right(), panel.right());
            EXPECT_GE(here.y, panel.y);
        }
        const Rect taken = place(m_oRobot.see(TranslateUI(Text::LordNameTaken)));
        // y grows upwards: the message must end below the box and begin above the button.
        EXPECT_LE(taken.top(), place(m_oRobot.see<EditBox>()).y);
        EXPECT_GE(taken.y, button.top());
        return screen;
    });
}
