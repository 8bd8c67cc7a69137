/*
 * Plays lords who found, join, leave and lose an alliance, and checks that the client (getMyRole)
 * and the server (lord) agree on it afterwards. Many tests begin with beginAs, which logs in a
 * lord without an alliance, go on through the start screen and end in expectHome or expectCity.
 * The others play Maren, a member of Dawn Watch from the outset. What other lords do meanwhile is
 * brought about on the server, by ask, admit or dissolve. Replies can be refused, delayed or lost
 * there to try what lies between a request and its answer.
 */
#include "alliance/AllianceCreateLayer.h"
#include "alliance/AllianceMainLayer.h"
#include "alliance/AllianceNoteLayer.h"
#include "alliance/AllianceSearchLayer.h"
#include "alliance/AllianceStartLayer.h"
#include "alliance/Welcome.h"
#include "engine/controls/EditBox.h"
#include "engine/views/TableCell.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/Tech.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "queues/QueueScreens.h"
#include "robot/NodeText.h"
#include "session/Responser.h"
#include "social/SocialScreens.h"
#include "tests/Everywhere.h"
#include "tests/alliance/AllianceTest.h"
#include "uikit/Roots.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

constexpr int64_t kDawnWatch = 9001;
constexpr int64_t kIronOath = 9002;

/// Into an alliance, and out of it.
class MembershipTest : public AllianceTest {
protected:
    // The tests open screens by name, so those of the queues and the social part are registered
    // before any test runs, on top of what the base class sets up.
    void SetUp() override {
        AllianceTest::SetUp();
        registerQueueScreens();
        registerSocialScreens();
    }
    /// The player goes on as a lord of this level who has no alliance.
    void beginAs(const char* name, int level = 6) {
        // The lord and his level have to be on the server before he logs in, as the client starts
        // with what it gets there.
        addLord(name).getRole().set_level(level);
        logIn(name);
        // He is told what he has achieved so far.
        waitForToast();
    }
    // A note lies over the start screen at first, and "Let's go" takes the player past it. The
    // start screen itself is returned, so that a test can check later whether it still runs.
    Node* openStart() {
        Node* start = open("AllianceStartLayer");
        tap("Let's go");
        return start;
    }
    void type(const char* name) {
        m_oRobot.tap(a<EditBox>());
        m_oRobot.type(name);
        m_oRobot.press(Key::Return);
    }
    void typeName(const char* name) {
        openStart();
        // The words are looked for inside a menu item, so that the same words elsewhere on the
        // screen, such as in a title, aren't tapped.
        tap(Sight("New alliance").in(a<MenuItem>()));
        type(name);
    }
    /// The player is at home in this alliance, and can close its screen.
    void expectHome(int64_t alliance) {
        EXPECT_EQ(getMyRole()->getAllianceId(), alliance);
        EXPECT_EQ(lord().getRole().allianceid(), alliance);
        m_oRobot.wait(1);
        if (m_oRobot.sees("Tap to go on")) m_oRobot.tap("Tap to go on");
        m_oRobot.wait(1);
        EXPECT_TRUE(m_oRobot.sees(a<AllianceMainLayer>())) << m_oRobot.describeScreen();
        EXPECT_FALSE(m_oRobot.sees(a<AllianceStartLayer>()));
        EXPECT_TRUE(m_oRobot.sees("Technology"));
        tap("Back");
        expectCity();
    }
    // No direct child of the root layer may be modal; a window left open would keep the player
    // from the city.
    void expectCity() {
        for (const Ref<Node>& child : stage().getRootLayer()->getChildren()) {
            EXPECT_FALSE(child->isModal()) << m_oRobot.describeScreen();
        }
    }
    // The invitation is written into the state of the lord who is logged in, so beginAs has to
    // come first. The client learns of it only by asking, hence the request and the wait for its
    // reply. The requester is the alliance here, not a lord.
    void invite(int64_t alliance) {
        auto& invitation = *lord().state.mutable_getalliancerequestinfo()->add_alliancerequestinfo();
        invitation.set_requesterid(alliance);
        invitation.set_requestername(m_oWorld.findLeague(alliance)->getName());
        invitation.set_requesterlevel("3/35");
        WaitingRequests::sharedInstance()->reqGetAllianceRequestInfo();
        m_oRobot.awaitReply();
    }
    // The record carries nothing but the id, and the screen has to get the rest from the server.
    // Given a record, the screen shows that alliance as a visitor sees it, even if it is the
    // player's own.
    Node* visit(int64_t id) {
        const auto record = Alliance::create();
        record->setId(id);
        return open("AllianceMainLayer", record);
    }
    static int countWaiting() { return WaitingRequests::sharedInstance()->getAllianceRequestCount(); }
};

}  // namespace

TEST_F(MembershipTest, FoundingTakesANameALevelAndCoinsOrDiamonds) {
    struct Case {
        const char* name;
        int level;
        int coins;
        int diamonds;
        const char* told;
        // Stays at -1 where no alliance may come about; from 0 up it is what the lord must have
        // left after founding one.
        int coinsLeft = -1;
        int diamondsLeft = -1;
    };
    // The limits show in pairs. A name of 3 letters is too short and 5 will do; 12 will do and 13
    // are too many. Level 5 is too low, 6 is enough. Founding takes 1000 coins, or 1 diamond if
    // there are fewer: 1000 coins and 9 diamonds leave 0 and 9, while 999 and 9 leave 999 and 8.
    // "moderator" has letters only, but is turned down with the same words.
    const Case cases[] = {{"Fox", 6, 5000, 9, "The name is too short."},
                          {"Fox-Hill", 6, 5000, 9, "Please use letters and digits only."},
                          {"moderator", 6, 5000, 9, "Please use letters and digits only."},
                          {"FoxesOfTheDay", 6, 5000, 9, "The name is too long."},
                          {"Foxes", 5, 5000, 9, "Your lord level is too low to found an alliance."},
                          {"Foxes", 6, 999, 0, "You don't have enough diamonds. Buy some now?"},
                          {"Foxes", 6, 1000, 9, "Your alliance has been founded!", 0, 9},
                          {"FoxesOfADawn", 6, 999, 9, "Your alliance has been founded!", 999, 8}};
    int count = 0;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.told);
        // Each case gets a lord of its own, as one who has founded an alliance couldn't found the
        // next.
        beginAs(formatStr("Ann%d", ++count).c_str(), c.level);
        own({.coins = c.coins, .diamonds = c.diamonds});
        typeName(c.name);
        tap(Sight("Create").in(a<MenuItem>()));
        // With too few coins he is asked whether to pay with diamonds instead. Having none, he is
        // offered to buy some, and nothing is founded.
        if (m_oRobot.sees(containing("instead?"))) tap(c.diamonds == 0 ? "Buy diamonds" : "OK");
        EXPECT_TRUE(m_oRobot.sees(c.told)) << m_oRobot.describeScreen();
        EXPECT_EQ(lord().getRole().allianceid() != 0, c.coinsLeft >= 0);
        // Checked for the refused cases too: neither side may have taken anything that the other
        // doesn't know of.
        EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
        EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
        if (c.coinsLeft < 0) continue;
        EXPECT_EQ(getMyRole()->getCoin(), c.coinsLeft);
        EXPECT_EQ(getMyRole()->getMoney(), c.diamondsLeft);
        expectHome(lord().getRole().allianceid());
    }
}

TEST_F(MembershipTest, WhoFoundsNoneComesBackToTheOthers) {
    beginAs("Anna");
    openStart();
    tap(Sight("New alliance").in(a<MenuItem>()));
    tap(picture("SecondUIBtn/guanbin.png"));
    EXPECT_TRUE(m_oRobot.sees("Find alliance")) << m_oRobot.describeScreen();
}

TEST_F(MembershipTest, ATakenNameCanBeChanged) {
    beginAs("Anna");
    own({.coins = 5000});
    // The name is taken on the server only, so the client can't tell beforehand. The refusal comes
    // as the reply to Create, and the 5000 coins must be untouched by it.
    m_oWorld.findLeague(kIronOath)->getInfo().set_alliancename("Foxes");
    typeName("Foxes");
    EXPECT_TRUE(stage().getRootLayer()->getChildren().front()->isVisible()) << "the city lies behind the window";
    tap(Sight("Create").in(a<MenuItem>()));
    EXPECT_TRUE(m_oRobot.sees("There is an alliance of this name already."));
    EXPECT_EQ(getMyRole()->getCoin(), 5000);
    waitForToast();
    // Typing replaces the name that is in the field: the alliance ends up as "Foxes1", not as
    // "FoxesFoxes1".
    type("Foxes1");
    tap(Sight("Create").in(a<MenuItem>()));
    EXPECT_EQ(getMyRole()->getAllianceName(), "Foxes1");
    expectHome(lord().getRole().allianceid());
}

TEST_F(MembershipTest, InvitationsAreAcceptedOrRefused) {
    beginAs("Anna");
    // Asks for the value as it is without an alliance, so that the 0 below is an answer of the
    // server. The wait inside invite covers this reply as well.
    Responser::sharedInstance()->reqGetZhuHouInfo();
    invite(kDawnWatch);
    invite(kIronOath);
    EXPECT_EQ(countWaiting(), 2);
    EXPECT_EQ(getMyRole()->getZhuHouType(), 0);
    openStart();
    EXPECT_TRUE(m_oRobot.sees("Dawn Watch"));
    // Dawn Watch invited him first and stands first, so its button is the one that gets tapped.
    // One invitation is left then, and "Accept" can only mean Iron Oath.
    tap("Refuse");
    EXPECT_FALSE(m_oRobot.sees("Dawn Watch"));
    EXPECT_EQ(countWaiting(), 1);
    tap("Accept");
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees("Welcome to the alliance!"); }));
    EXPECT_EQ(countWaiting(), 0);
    expectHome(kIronOath);
    EXPECT_GT(getMyRole()->getZhuHouType(), 0) << "its lands bring him more, too";
    // What the alliance has learnt is the player's at once.
    const auto& techs = DataModel::sharedInstance()->getTechArray();
    EXPECT_TRUE(std::ranges::any_of(techs, [](const Ref<Tech>& one) {
        return one->getTechId() == 20'003 && one->getTechLevel() == 12 && one->getTechStatus() == 1;
    }));
}

TEST_F(MembershipTest, AnInvitationThatIsGoneLeavesTheList) {
    beginAs("Anna");
    invite(kDawnWatch);
    openStart();
    // The invitation vanishes on the server while the client still shows it. Accepting it must
    // fail with a message and take it off the list and out of the count, without making him a
    // member.
    lord().state.mutable_getalliancerequestinfo()->clear_alliancerequestinfo();
    tap("Accept");
    EXPECT_TRUE(m_oRobot.sees("This invitation no longer exists."));
    EXPECT_TRUE(m_oRobot.sees("No invitations"));
    EXPECT_EQ(countWaiting(), 0);
    EXPECT_EQ(getMyRole()->getAllianceId(), 0);
}

TEST_F(MembershipTest, AnAllianceTakesTheLordAtOnceOrDecidesLater) {
    beginAs("Anna");
    Node* start = openStart();
    tap("Find alliance");
    EXPECT_TRUE(m_oRobot.sees("Iron Oath"));
    EXPECT_TRUE(m_oRobot.sees("Many to help") && m_oRobot.sees("A few friends"));
    // Part of a name finds nothing, though there is a Dawn Watch. A search in vain must not empty
    // the list that was there before.
    type("Dawn");
    tap(Sight("Search").in(a<AllianceSearchLayer>()));
    EXPECT_TRUE(m_oRobot.sees("No alliance found."));
    EXPECT_TRUE(m_oRobot.sees("Iron Oath")) << "the list stays";
    waitForToast();

    // Whoever taps its faces sees who they are, and asks for nothing.
    m_oRobot.tap("A few friends");
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("Leader: ") && m_oRobot.sees("Tilda")) << m_oRobot.describeScreen();
    closeScreen(m_oRobot.find<AllianceMainLayer>());
    m_oRobot.wait(1);

    // The strongest one comes first, and takes everybody.
    EXPECT_EQ(m_oRobot.all("Apply").size(), 3);
    // The second button belongs to Dawn Watch, which lets its officers decide. So the lord has
    // merely asked: his id stays 0, the button turns into "Requested" and two others remain.
    m_oRobot.tap(*m_oRobot.all("Apply")[1]);
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("Requested"));
    EXPECT_EQ(m_oRobot.all("Apply").size(), 2);
    EXPECT_EQ(getMyRole()->getAllianceId(), 0);
    EXPECT_TRUE(start->isRunning());

    // The officer's answer comes while the player still looks around.
    ask(ally(kTildaId), "confirmAllianceRequest", {kTildaId, getMyRoleId(), 0});
    EXPECT_FALSE(m_oRobot.sees(a<AllianceSearchLayer>()));
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees("Welcome to the alliance!"); }));
    m_oRobot.awaitReply();
    expectHome(kDawnWatch);

    beginAs("Berta");
    openStart();
    tap("Find alliance");
    // The first button is Iron Oath's, and here the reply to the application already makes him a
    // member.
    tap("Apply");
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees("Welcome to the alliance!"); }));
    expectHome(kIronOath);
}

TEST_F(MembershipTest, WhoLeavesThePageMeanwhileIsWelcomedToo) {
    beginAs("Anna");
    openStart();
    tap("Find alliance");
    // Parts the two steps of joining: the id is there at once, the alliance's data a second later.
    // In between the screens are taken away, and the welcome must come even so.
    m_oServer.delay("getAllianceInfo", 1000);
    m_oRobot.tap("Apply");
    EXPECT_TRUE(m_oRobot.until([] { return getMyRole()->getAllianceId() != 0; }));
    uncoverRoot();
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees("Welcome to the alliance!"); })) << m_oRobot.describeScreen();
}

TEST_F(MembershipTest, WhatHappensWhileTheConnectionIsLostIsSeenAfterwards) {
    beginAs("Anna");
    openStart();
    // Runs something on the server while the client is away, then waits until the session is ready
    // and has caught up. A failing ASSERT_TRUE leaves just this lambda; the test itself goes on.
    const auto meanwhile = [this](const std::function<void()>& happens) {
        setAway(true);
        m_oRobot.wait(1);
        happens();
        setAway(false);
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        m_oRobot.awaitReply();
        m_oRobot.wait(0.5f);
    };
    meanwhile([this] { admit(m_oWorld, *m_oWorld.findLeague(kDawnWatch), lord()); });
    EXPECT_TRUE(m_oRobot.sees("Dawn Watch")) << m_oRobot.describeScreen();
    EXPECT_EQ(getMyOffice(), Office::Member);
    // One step up from Member is Officer, and one more would be Elder. So Officer shows that the
    // promotion was neither missed nor added to an office that was already up to date.
    meanwhile([this] { ask(ally(kTildaId), "regulateGrade", {kTildaId, getMyRoleId(), 0}); });
    EXPECT_EQ(getMyOffice(), Office::Officer) << "one that was missed counts once";
    meanwhile([this] { ask(ally(kTildaId), "expelAlliance", {kTildaId, getMyRoleId()}); });
    expectCity();
    EXPECT_EQ(getMyRole()->getAllianceId(), 0);
    // The value is asked for explicitly here. After joining Iron Oath below it must be above 0
    // without such a request.
    Responser::sharedInstance()->reqGetZhuHouInfo();
    m_oRobot.awaitReply();
    EXPECT_EQ(getMyRole()->getZhuHouType(), 0);
    meanwhile([this] { admit(m_oWorld, *m_oWorld.findLeague(kIronOath), lord()); });
    EXPECT_GT(getMyRole()->getZhuHouType(), 0) << "its lands bring him more at once";
}

TEST_F(MembershipTest, TheScreensOfAnAllianceGoWithTheMembership) {
    constexpr const char* kScreens[] = {
        "AllianceMemberLayer", "AllianceTechLayer",    "AllianceEventLayer",        "AllianceHelpLayer",
        "AllianceMarket",      "AllianceMessageLayer", "AllianceMilitaryInfoLayer", "AllianceDonate",
        "EmailSendlayer",      "AllianceInvite",       "AllianceRequestList",       "AllianceNoticeMod",
        "AllianceUpgrade"};
    for (const char* name : kScreens) {
        SCOPED_TRACE(name);
        // Each pass takes the lord from Officer up to Leader, with the screen open over the
        // alliance's home, and then out of the alliance. A change of office must leave the screen
        // running; the expulsion must close it and the home beneath.
        setOffice(Office::Officer);
        Node* home = open("AllianceMainLayer");
        Node* screen = openScreen(name, {.in = home, .covers = true});
        ASSERT_NE(screen, nullptr);
        m_oRobot.awaitReply();

        ask(ally(kTildaId), "regulateGrade", {kTildaId, kMarenId, 0});
        m_oRobot.awaitReply();
        EXPECT_EQ(getMyOffice(), Office::Elder);
        setOffice(Office::ViceLeader);
        ask(ally(kTildaId), "transferAlliance", {kTildaId, kMarenId});
        m_oRobot.awaitReply();
        EXPECT_EQ(getMyOffice(), Office::Leader);
        EXPECT_TRUE(screen->isRunning()) << "he goes on";

        // The transfer has made Maren the leader. Tilda gets the office back and he becomes a
        // member, so that she can expel him.
        league().findMember(kTildaId)->set_alliancegrade(Office::Leader);
        setOffice(Office::Member);
        ask(ally(kTildaId), "expelAlliance", {kTildaId, kMarenId});
        EXPECT_TRUE(m_oRobot.sees("You have been expelled from the alliance.")) << m_oRobot.describeScreen();
        expectCity();
        // The next screen needs him as a member again. He is admitted on the server, and the login
        // brings the client up to date.
        admit(m_oWorld, *m_oWorld.findLeague(kDawnWatch), lord());
        logIn("demo");
    }
}

TEST_F(MembershipTest, QuestionsGoWithTheMembership) {
    setOffice(Office::Leader);
    open("AllianceMainLayer");
    tap("Manage");
    tap("Disband");
    EXPECT_TRUE(m_oRobot.sees(a<BMMessageBox>()));
    // The alliance vanishes while its leader is still being asked whether to disband it. The
    // question has to close with the screens, as there is nothing left to decide on.
    dissolve(m_oWorld, league());
    m_oRobot.wait(0.2f);
    m_oRobot.until([this] { return m_oRobot.sees("The alliance has been disbanded."); });
    EXPECT_FALSE(m_oRobot.sees(a<BMMessageBox>()));
    expectCity();
}

TEST_F(MembershipTest, AMemberQuitsAndALeaderDisbands) {
    open("AllianceMainLayer");
    tap("Manage");
    tap("Quit");
    tap("OK");
    EXPECT_TRUE(m_oRobot.sees("You have left the alliance."));
    EXPECT_EQ(lord().getRole().allianceid(), 0);
    EXPECT_EQ(getMyRole()->getAllianceId(), 0);
    expectCity();

    admit(m_oWorld, *m_oWorld.findLeague(kDawnWatch), lord(), Office::Leader);
    logIn("demo");
    open("AllianceMainLayer");
    const auto decide = [this](const char* button) {
        tap("Manage");
        tap(button);
        tap("OK");
        waitForToast();
    };
    // The reply itself tells what can be done next.
    m_oServer.lose("getAllianceInfo");
    decide("Disband");
    EXPECT_EQ(league().getInfo().alliancestatus(), 1);
    decide("Don't disband");
    tap("Manage");
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::DisbandAgain)));
    tap("Manage");
    m_oServer.mend("getAllianceInfo");
    EXPECT_EQ(league().getInfo().alliancestatus(), 0);
    // At level 1 there is no waiting: the alliance is gone right after OK, instead of getting
    // status 1 as before. The level is changed on the server, so load has to follow, and it needs
    // getAllianceInfo mended first.
    league().getInfo().set_alliancelevel(1);
    load();
    tap("Manage");
    tap("Disband");
    EXPECT_TRUE(m_oRobot.sees(containing("This takes effect at once.")));
    tap("OK");
    m_oRobot.until([this] { return m_oRobot.sees("The alliance has been disbanded."); });
    expectCity();
}

TEST_F(MembershipTest, WhoeverShallJoinOneSeesAtOnceWhichThereAre) {
    beginAs("Anna");
    // With this mission, "Let's go" leads straight to the list of alliances. Elsewhere "Find
    // alliance" has to be tapped before any "Apply" is to be seen.
    Mission::setMissionPrimary({.id = kJoinAlliance});
    open("AllianceStartLayer");
    tap("Let's go");
    EXPECT_TRUE(m_oRobot.sees("Apply")) << m_oRobot.describeScreen();
}

TEST_F(MembershipTest, AnAllianceThatIsGoneLeadsToTheOthers) {
    dissolve(m_oWorld, league());
    // Puts the id back, so that the client still believes in an alliance that the server no longer
    // has. Opening its home must uncover this and reset the id to 0.
    getMyRole()->setAllianceId(kDawnWatch);
    open("AllianceMainLayer");
    EXPECT_TRUE(m_oRobot.sees("This alliance no longer exists."));
    EXPECT_EQ(getMyRole()->getAllianceId(), 0);
    tap("Let's go");
    EXPECT_TRUE(m_oRobot.sees("No invitations")) << m_oRobot.describeScreen();
    tap("Back");
    expectCity();
}

TEST_F(MembershipTest, ALordWithoutAllianceHasNoHomeThere) {
    beginAs("Anna");
    open("AllianceMainLayer");
    EXPECT_TRUE(m_oRobot.sees("You are no longer in an alliance."));
    expectCity();
}

TEST_F(MembershipTest, WhoOnlyLooksAtAnAllianceChangesNothing) {
    // Dawn Watch is his own alliance, but opened by its id it is shown as to any visitor, without
    // Technology. Neither visit may change his own alliance or office.
    for (const auto& [id, name] : {std::pair{kDawnWatch, "Dawn Watch"}, {kIronOath, "Iron Oath"}}) {
        Node* view = visit(id);
        EXPECT_TRUE(m_oRobot.sees(name));
        EXPECT_FALSE(m_oRobot.sees("Technology"));
        EXPECT_EQ(getMyAlliance()->getName(), "Dawn Watch");
        EXPECT_EQ(getMyOffice(), Office::ViceLeader);
        closeScreen(view);
    }
    visit(kIronOath);
    // He loses his own alliance while looking at another one. Only screens of his own have to
    // close, so Iron Oath stays open.
    ask(ally(kTildaId), "expelAlliance", {kTildaId, kMarenId});
    EXPECT_TRUE(m_oRobot.sees("Iron Oath")) << "another alliance goes on";
    tap("Back");
    dissolve(m_oWorld, *m_oWorld.findLeague(kIronOath));
    visit(kIronOath);
    EXPECT_TRUE(m_oRobot.sees("This alliance no longer exists."));
    expectCity();
}

TEST_F(MembershipTest, AnAnswerAboutAnotherAllianceIsNotAboutHisOwn) {
    constexpr const char* kMessage = "getAllianceInfo";
    loadMyAlliance();
    visit(kIronOath);
    EXPECT_TRUE(m_oRobot.sees("Iron Oath")) << m_oRobot.describeScreen();
    tap("Back");
    for (const bool isGone : {false, true}) {
        SCOPED_TRACE(isGone);
        if (isGone) dissolve(m_oWorld, *m_oWorld.findLeague(kIronOath));
        // The home of his own alliance asks for its data, gets no answer and is closed. The next
        // answer is about Iron Oath and must not be taken for the one still owed. In the second
        // pass it says that the alliance is gone, which would otherwise cost him his membership in
        // Dawn Watch.
        m_oServer.lose(kMessage);
        Node* home = openScreen("AllianceMainLayer");
        m_oRobot.wait(1);
        closeScreen(home);
        m_oServer.mend(kMessage);
        visit(kIronOath);
        EXPECT_TRUE(m_oRobot.sees(isGone ? "This alliance no longer exists." : "Iron Oath"));
        EXPECT_EQ(getMyRole()->getAllianceId(), kDawnWatch);
        ASSERT_NE(getMyAlliance(), nullptr);
        EXPECT_EQ(getMyAlliance()->getName(), "Dawn Watch");
        if (!isGone) tap("Back");
        waitForToast();
    }
}

TEST_F(MembershipTest, ABadConnectionLeavesNobodyInBetween) {
    // One request that changes the membership: message is the one to be disturbed, act does all
    // that leads up to it, and isDone asks the server whether it took effect.
    struct Case {
        const char* name;
        const char* message;
        std::function<void()> act;
        std::function<bool()> isDone;
    };
    const auto isMember = [this] { return lord().getRole().allianceid() != 0; };
    const Case cases[] = {{"founding", "createAlliance",
                           [this] {
                               // A name can be founded once, and this runs several times, so it
                               // ends in the current second. At most six digits follow "Foxes",
                               // which makes 11 characters and stays within the 12 allowed.
                               typeName(formatStr("Foxes%d", int(m_oRobot.getMillis() / 1000 % 1'000'000)).c_str());
                               m_oRobot.tap(Sight("Create").in(a<MenuItem>()));
                           },
                           isMember},
                          {"invitation", "confirmAlliancInvite",
                           [this] {
                               openStart();
                               m_oRobot.tap("Accept");
                           },
                           isMember},
                          {"application", "applyAddAlliance",
                           [this] {
                               openStart();
                               tap("Find alliance");
                               m_oRobot.tap("Apply");
                           },
                           isMember},
                          {"leaving", "quitAlliance",
                           [this] {
                               // Each round begins with a lord without an alliance, so he has to
                               // be admitted and logged in again before there is something to
                               // leave.
                               admit(m_oWorld, *m_oWorld.findLeague(kDawnWatch), lord());
                               logIn(std::string(lord().getAccount()));
                               open("AllianceMainLayer");
                               tap("Manage");
                               tap("Quit");
                               m_oRobot.tap("OK");
                           },
                           [this] { return lord().getRole().allianceid() == 0; }}};
    int count = 0;
    // A fresh lord for each round, with coins for founding and an invitation for accepting, so
    // that any of the cases can start from here.
    const auto begin = [&] {
        beginAs(formatStr("Anna%d", ++count).c_str());
        own({.coins = 5000});
        invite(kIronOath);
    };
    const auto expectAgreement = [this] {
        EXPECT_EQ(getMyRole()->getAllianceId(), lord().getRole().allianceid());
        EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        begin();
        // First round: the server refuses. Nothing may have changed on either side.
        m_oServer.refuse(c.message, 29002);
        c.act();
        m_oRobot.awaitReply();
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough")));
        EXPECT_FALSE(c.isDone());
        expectAgreement();

        begin();
        m_oServer.delay(c.message, 2000);
        c.act();
        // Second round: the reply is still two seconds away when the screens that wait for it are
        // closed. The loop runs over a copy, since closing a screen can change the children, and
        // the Ref in it keeps each one alive.
        for (const Ref<Node>& screen : std::vector(stage().getRootLayer()->getChildren())) {
            if (dynamic_cast<Layer*>(screen.get()) != nullptr && screen->getZOrder() == iZ_SCREEN) {
                closeScreen(screen.get(), ExitDirection::None);
            }
        }
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
        EXPECT_TRUE(c.isDone()) << "also without its screen";
        expectAgreement();
        expectCity();

        begin();
        m_oServer.hangUpAfter(c.message);
        c.act();
        // Third round: the connection breaks after the request. The loss has to be seen first, as
        // the session would still count as ready right after act and the second wait would end too
        // early.
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        m_oServer.mend(c.message);
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
        EXPECT_TRUE(c.isDone());
        expectAgreement();
        EXPECT_EQ(m_oRobot.sees(a<AllianceMainLayer>()), getMyRole()->getAllianceId() != 0);
    }
}

TEST_F(MembershipTest, AllTextsHaveTheirPlace) {
    beginAs("Anna");
    invite(kDawnWatch);
    everywhere(m_oRobot, "alliance-note", [this] { return open("AllianceStartLayer"); });
    everywhere(m_oRobot, "alliance-start", [this] {
        Node* start = open("AllianceStartLayer");
        // The note would hide the start screen, which has its own turn here.
        closeScreen(m_oRobot.find<AllianceNoteLayer>());
        return start;
    });
    for (const auto& [name, screen] :
         {std::pair{"alliance-found", "AllianceCreateLayer"}, {"alliance-search", "AllianceSearchLayer"}}) {
        everywhere(m_oRobot, name, [&] { return open(screen); });
    }
    // Nobody has answered him yet.
    auto& request = *m_oWorld.findLeague(kDawnWatch)->getRequests().Add();
    request.set_requesterid(getMyRoleId());
    everywhere(m_oRobot, "alliance-asked", [this] { return open("AllianceSearchLayer"); });
}

TEST_F(MembershipTest, TheWelcomeHasItsPlaceEverywhere) {
    const Alliance* alliance = getMyAlliance();
    ASSERT_NE(alliance, nullptr);
    everywhere(m_oRobot, "alliance-welcome", [&] {
        showWelcome(*alliance, {"Maren", "Tilda", "Edda"});
        // Waits until the welcome has unfolded. It is then found by the end of its class name and
        // returned as the screen to be looked at.
        m_oRobot.wait(2.2f);
        return &m_oRobot.see({"a moment", [](const Node& node) { return classOf(node).ends_with("MomentLayer"); }});
    });
}
