/*
 * Opens the rankings of lords, heroes and alliances and uses the menu that a tapped row offers. A
 * choice leads to another screen, a request to the server or a message, and the tests check the
 * screen together with the state of the server or the role. Between the steps the fixture waits
 * for the replies, since the rows come from the server. The longest test disturbs the connection
 * in three ways and demands that the ranking can still be used afterwards.
 */
#include "alliance/AllianceMainLayer.h"
#include "alliance/AllianceScreens.h"
#include "city/CityScreens.h"
#include "city/ShowRoleInfoLayer.h"
#include "engine/controls/EditBox.h"
#include "heroes/HeroScreens.h"
#include "heroes/ShowHeroInfoLayer.h"
#include "model/alliance/MyAlliance.h"
#include "sandbox/world/subjects.h"
#include "social/EmailSendlayer.h"
#include "social/RankMainLayer.h"
#include "social/SocialScreens.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/lists/TabPages.h"

namespace {

// The values are handed to the tab pages as positions, so they must match the order of the tabs.
enum Tab { kLords = 0, kHeroes = 5, kAlliances = 6 };
// The frame around the chosen row; finding it tells whether a row is chosen.
const Sight kFrame = picture("SecondUIBG/liebiaoxuanzhongkuang.png");

class RankActionsTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerSocialScreens();
        registerAllianceScreens();
        registerCityScreens();
        registerHeroScreens();
    }
    // Settles twice, because the screen opens with a list of its own before the wanted tab is
    // chosen and filled.
    Node* open(Tab tab) {
        Node* screen = openScreen("RankMainLayer");
        settle();
        m_oRobot.find<TabPages>()->choose(tab);
        settle();
        return screen;
    }
    void settle() {
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
    }
    void tap(const Sight& sight) { DemoPlayer::tap(sight, 0.3f); }
    // The first tap opens the row's menu, and only then is there an action to tap.
    void choose(const char* row, const char* action) {
        tap(row);
        tap(action);
    }
};

}  // namespace

TEST_F(RankActionsTest, ALordIsBefriendedLookedAtAndWrittenTo) {
    open(kLords);
    // Maren is the demo player, so the row can be chosen but offers no menu.
    tap("Maren");
    EXPECT_TRUE(m_oRobot.sees(kFrame));
    EXPECT_FALSE(m_oRobot.sees(a<RowMenu>())) << "nothing can be done with oneself";
    tap("Osric");
    // The frame has moved from one row to the other, so there is still just one.
    EXPECT_EQ(m_oRobot.all(kFrame).size(), 1U);
    tap("Add friend");
    // Looks into the world of the server rather than at the screen, so the request must have
    // arrived.
    EXPECT_TRUE(isFriend(lord(), *m_oWorld.findLord(kOsricId)));
    EXPECT_FALSE(m_oRobot.sees(kFrame));
    choose("Osric", "Profile");
    EXPECT_TRUE(m_oRobot.sees(a<ShowRoleInfoLayer>())) << m_oRobot.describeScreen();
    EXPECT_EQ(ask("getRoleInfo", {getMyRoleId(), kOsricId}).getroleinfo().roleinfo(0).rank(), 3) << "as in the list";
    tap("Mail");
    // The name also stands in the ranking, so the search is limited to the mail screen.
    EXPECT_TRUE(m_oRobot.sees(Sight("Osric").in(a<EmailSendlayer>()))) << "his card leads there, too";
    closeScreen(m_oRobot.find<EmailSendlayer>());
    closeScreen(m_oRobot.find<ShowRoleInfoLayer>());
    choose("Osric", "Mail");
    EXPECT_TRUE(m_oRobot.sees(Sight("Osric").in(a<EmailSendlayer>()))) << m_oRobot.describeScreen();
    closeScreen(m_oRobot.find<EmailSendlayer>());
    tap("Osric");
    EXPECT_TRUE(m_oRobot.sees(a<RowMenu>())) << "the ranking hears touches again";
}

TEST_F(RankActionsTest, AHeroShowsWhatHeWears) {
    open(kHeroes);
    choose("Osric", "View hero");
    EXPECT_TRUE(m_oRobot.sees(a<ShowHeroInfoLayer>())) << m_oRobot.describeScreen();
    // Asks the server for the same hero, so that the numbers are checked without reading them from
    // pictures.
    const args reply = ask("getHeroInfo", {getMyRoleId(), 6201});
    EXPECT_EQ(reply.getheroinfo().baseheroid(), 1101044);
    EXPECT_EQ(reply.getheroinfo().heroskillid1(), 11007);
    // The count must hold before the first piece is read.
    ASSERT_EQ(reply.getheroinfo().equipments_size(), 1);
    EXPECT_EQ(reply.getheroinfo().equipments(0).baseequipmentid(), 3);
}

TEST_F(RankActionsTest, AnAllianceIsVisitedAndWrittenTo) {
    open(kAlliances);
    choose("Dawn Watch", "Alliance info");
    ASSERT_TRUE(m_oRobot.sees(a<AllianceMainLayer>())) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(Sight("Dawn Watch").in(a<AllianceMainLayer>())));
    // The demo lord belongs to this alliance, yet the screen opened from a ranking lacks the hub.
    EXPECT_EQ(m_oRobot.find<AllianceMainLayer>()->getChildByTag(iTAG_ALLIANCE_HUB), nullptr)
        << "also his own one is only looked at";
    closeScreen(m_oRobot.find<AllianceMainLayer>());
    choose("Iron Oath", "Apply");
    EXPECT_TRUE(m_oRobot.sees("You are in an alliance already."));
    // The toast lies over the place for the text.
    m_oRobot.wait(3);
    tap("Messages");
    m_oRobot.tap(picture("SecondUIBG/youjianwenzishurudi.png"));
    m_oRobot.type("Well fought!");
    m_oRobot.press(Key::Return);
    tap("Send");
    // The comment must be the latest request, or the next line would read the operands of another
    // message.
    ASSERT_TRUE(m_oServer.getRequests().back().has_commentalliance()) << m_oRobot.describeScreen();
    EXPECT_EQ(m_oServer.getRequests().back().commentalliance().inputmeta(2), "Well fought!");
}

TEST_F(RankActionsTest, WhoAppliesMayBeAMemberAtOnce) {
    // A new lord belongs to no alliance, which the demo player could not offer.
    addLord("Ann");
    logIn("Ann");
    open(kAlliances);
    choose("Dawn Watch", "Apply");
    EXPECT_TRUE(m_oRobot.sees("Request sent. Wait for the alliance's answer.")) << m_oRobot.describeScreen();
    // One alliance only takes the request down, so the id stays 0; the other lets her in at once.
    EXPECT_EQ(getMyRole()->getAllianceId(), 0);
    choose("Iron Oath", "Apply");
    EXPECT_TRUE(m_oRobot.sees("You have joined the alliance!")) << m_oRobot.describeScreen();
    EXPECT_EQ(getMyRole()->getAllianceName(), "Iron Oath");
    EXPECT_EQ(getAllianceTurn(), AllianceTurn::Joined);
}

TEST_F(RankActionsTest, ABadConnectionLeavesARankingThatCanBeUsed) {
    struct Case {
        const char* message;
        Tab tab;
        const char* row;
        const char* action;
        Sight result;
    };
    // The result is what the action shows when it succeeds, and so what must be missing after a
    // refusal.
    const Case cases[] = {
        {"applyAddFriend", kLords, "Osric", "Add friend", containing("friend")},
        {"getRoleInfo", kLords, "Osric", "Profile", a<ShowRoleInfoLayer>()},
        {"getHeroInfo", kHeroes, "Osric", "View hero", a<ShowHeroInfoLayer>()},
        {"getAllianceInfo", kAlliances, "Iron Oath", "Alliance info", Sight("Bertram").in(a<AllianceMainLayer>())},
        {"applyAddAlliance", kAlliances, "Dawn Watch", "Apply", containing("Request sent")},
    };
    // Two lords, because a request of the first may change what she can ask for later.
    addLord("Ann");
    addLord("Bo");
    for (const Case& c : cases) {
        SCOPED_TRACE(c.message);
        logIn("Ann");
        // Ends the fault, waits until messages are gone and closes an alliance screen that may
        // have opened over the ranking. Then a tap on the row must bring its menu, which is closed
        // again for the next step.
        const auto expectUsable = [&] {
            m_oServer.mend(c.message);
            m_oRobot.wait(3);
            if (auto* home = m_oRobot.find<AllianceMainLayer>()) closeScreen(home);
            tap(c.row);
            EXPECT_TRUE(m_oRobot.sees(a<RowMenu>())) << m_oRobot.describeScreen();
            RowMenu::closeOf(*m_oRobot.find<RankMainLayer>());
        };
        open(c.tab);
        // First way: the server answers, but with an error that has to be told to the player.
        m_oServer.refuse(c.message, 29002);
        choose(c.row, c.action);
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough"))) << m_oRobot.describeScreen();
        EXPECT_FALSE(m_oRobot.sees(c.result));
        expectUsable();

        // Second way: the request arrives, but the connection breaks before the answer.
        m_oServer.hangUpAfter(c.message);
        tap(c.row);
        m_oRobot.tap(c.action);
        // The loss has to be seen first, as otherwise the wait for a ready session below could end
        // before anything has happened.
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        m_oServer.mend(c.message);
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady() && !hasRequests(); }));
        expectUsable();

        // What Ann has asked for may have got through.
        logIn("Bo");
        open(c.tab);
        // Third way: the answer comes after 3 seconds, but the ranking is closed after 1. The
        // further wait of 4 lets the answer arrive while its screen is gone, and a newly opened
        // ranking must work.
        m_oServer.delay(c.message, 3000);
        tap(c.row);
        m_oRobot.tap(c.action);
        m_oRobot.wait(1);
        closeScreen(m_oRobot.find<RankMainLayer>());
        m_oRobot.wait(4);
        open(c.tab);
        expectUsable();
    }
}

TEST_F(RankActionsTest, MenusHaveTheirPlace) {
    struct Case {
        const char* name;
        Tab tab;
        const char* row;
    };
    for (const Case& c : {Case{"ranked-lord-menu", kLords, "Osric"},
                          {"ranked-hero-menu", kHeroes, "Osric"},
                          {"ranked-alliance-menu", kAlliances, "Dawn Watch"}}) {
        // The bubble lies over other rows.
        everywhere(m_oRobot, c.name,
                   [&] {
                       // The menu belongs to the picture, so it is opened along with the screen.
                       Node* screen = open(c.tab);
                       tap(c.row);
                       return screen;
                   },
                   {.except = {a<RowList>()}});
    }
}
