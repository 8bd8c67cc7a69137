/*
 * Plays the alliance screens as a player would: a robot taps, types and looks, while a test server
 * answers. Two sides are compared throughout, the world on the server, reached through league(),
 * and the client's own model, reached through getMyAlliance() and WaitingRequests. The fixture's
 * helpers open the row menu, fill boxes and send requests for other lords, and the cases build on
 * them. Some cases change the server's world behind the client's back, or make the server refuse,
 * delay or drop a message, and then check that both sides still agree.
 */
#include "alliance/AllianceInvite.h"
#include "alliance/AllianceMainLayer.h"
#include "alliance/AllianceMemberLayer.h"
#include "alliance/AllianceNoticeMod.h"
#include "alliance/AllianceOperationLayer.h"
#include "alliance/AllianceRequestList.h"
#include "alliance/AllianceUpgrade.h"
#include "alliance/MemberInfoLayer.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "engine/views/TableCell.h"
#include "localdb/Texts.h"
#include "model/alliance/WaitingRequests.h"
#include "queues/QueueScreens.h"
#include "social/SocialScreens.h"
#include "tests/Everywhere.h"
#include "tests/alliance/AllianceTest.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/panels/TextArea.h"

namespace {

/// What members and officers of an alliance do.
class OfficeTest : public AllianceTest {
protected:
    void SetUp() override {
        AllianceTest::SetUp();
        registerQueueScreens();
        registerSocialScreens();
    }
    // A caption that isn't on the screen gives false, since the second half is then not evaluated.
    // One that is there must hang directly under a MenuItem, or the cast to a reference throws
    // std::bad_cast.
    bool canTap(const Sight& caption) const {
        return m_oRobot.sees(caption) && dynamic_cast<const MenuItem&>(*m_oRobot.see(caption).getParent()).isEnabled();
    }
    /// What the player can tap of these, in their order.
    std::string listUsable(std::initializer_list<const char*> captions, const Sight& where) const {
        // Every usable caption is followed by ", ", the last one too, so expected strings end with
        // a comma and a space, and nothing usable gives "". The order is that of the argument, not
        // of the buttons on the screen.
        std::string usable;
        for (const char* caption : captions) {
            if (canTap(Sight(caption).in(where))) usable += std::string(caption) + ", ";
        }
        return usable;
    }
    // Opens the row menu, reads it and closes it again, so the home must be showing with the menu
    // shut, and is left that way.
    std::string listOperations() {
        tap("Manage");
        const std::string usable = listUsable(
            {"Donate", "Mail to all", "Invite", "Requests", "Bulletin", "Upgrade", "Quit", "Disband"}, a<RowMenu>());
        RowMenu::closeOf(m_oRobot.see<AllianceOperationLayer>());
        return usable;
    }
    // The caption is sought inside the row menu alone, so the same word elsewhere on the screen
    // isn't hit.
    void operate(const char* caption) {
        tap("Manage");
        tap(Sight(caption).in(a<RowMenu>()));
    }
    void fill(EditBox& box, std::string_view text) {
        // The box needs the focus before keys reach it. What it holds is erased one Backspace at a
        // time until it is empty, so the box has to accept input; otherwise the loop has no end.
        m_oRobot.tap(box);
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    // Unlike fill(), this erases nothing before it types.
    void writeText(std::string_view text) {
        m_oRobot.tap(a<TextArea>());
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    // The applicant has no screens here: he is added to the world and his request is sent in his
    // name. The logged-in player merely learns of it.
    void apply(const char* name) {
        Lord& lord = addLord(name);
        ask(lord, "applyAddAlliance", {lord.getId(), league().getId()});
    }
    // This is the client's count, whereas getOfficeInWorld() asks the server's world. That one
    // needs the id of a present member, because findMember() gives null for someone who has left.
    static int countWaiting() { return WaitingRequests::sharedInstance()->getAllianceRequestCount(); }
    int getOfficeInWorld(int64_t id) { return league().findMember(id)->alliancegrade(); }
};

}  // namespace

TEST_F(OfficeTest, AFounderLeadsHisAllianceToTheThirdLevel) {
    Lord& boris = addLord("Boris");
    addLord("Anna").getRole().set_level(20);
    logIn("Anna");
    // This has to cover at least the gift of 2,000,000 coins and 1000 diamonds further down. The
    // upgrades, the technology and the purchase for leaders are then paid from the alliance's
    // funds.
    own({.coins = 3'001'000, .diamonds = 2000});
    open("AllianceStartLayer");
    tap("Let's go");
    // What his level has achieved is announced over the buttons.
    ASSERT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees(picture("emblem/trophy.png")); }));
    tap(Sight("New alliance").in(a<MenuItem>()));
    fill(m_oRobot.see<EditBox>(), "Foxes");
    tap(Sight("Create").in(a<MenuItem>()));
    ASSERT_TRUE(m_oRobot.sees("1/20")) << m_oRobot.describeScreen();
    EXPECT_EQ(listOperations(), "Donate, Mail to all, Invite, Requests, Bulletin, Upgrade, Disband, ");

    operate("Invite");
    fill(m_oRobot.see<EditBox>(), "Boris");
    tap("Search");
    tap(Sight("Invite").in(a<TableCell>()));
    EXPECT_TRUE(m_oRobot.sees("Invited"));
    tap(Sight("Back").in(a<AllianceInvite>()));
    // Boris answers by a message sent in his name, not by tapping. The wait lets the news arrive
    // before the founder's home is read.
    ask(boris, "confirmAlliancInvite", {boris.getId(), league().getId(), 0});
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("2/20"));

    // The count rises to 1 before the list of requests is opened, and accepting the one applicant
    // brings it back to 0.
    apply("Clara");
    EXPECT_EQ(countWaiting(), 1);
    operate("Requests");
    tap("Accept");
    EXPECT_TRUE(m_oRobot.sees("No join requests"));
    EXPECT_EQ(countWaiting(), 0);
    tap(Sight("Back").in(a<AllianceRequestList>()));
    EXPECT_TRUE(m_oRobot.sees("3/20"));

    operate("Donate");
    // The first box takes coins and the second diamonds, so the order in which the robot finds
    // them matters.
    const std::vector<Node*> boxes = m_oRobot.all(a<EditBox>());
    fill(dynamic_cast<EditBox&>(*boxes[0]), "2000000");
    fill(dynamic_cast<EditBox&>(*boxes[1]), "1000");
    waitForToast();
    tap(Sight("Donate").in(a<MenuItem>()));
    EXPECT_TRUE(m_oRobot.sees("2000000")) << "his home shows the funds";
    waitForToast();

    // Starting from level 1, each round rises by one. The server's level and the client's are both
    // checked, as the client could lag behind.
    for (const int level : {2, 3}) {
        operate("Upgrade");
        tap(Sight("Upgrade").in(a<AllianceUpgrade>()));
        waitForToast();
        EXPECT_EQ(league().getInfo().alliancelevel(), level);
        EXPECT_EQ(getMyAlliance()->getLevel(), level);
    }
    // Anna, Boris and Clara make three, and the third level has raised the places from 20 to 30.
    EXPECT_TRUE(m_oRobot.sees("3/30"));

    tap("Technology");
    tap("Upgrade");
    EXPECT_TRUE(m_oRobot.sees("Upgrade successful."));
    EXPECT_TRUE(m_oRobot.sees("Level: 1/36")) << m_oRobot.describeScreen();
    waitForToast();
    tap("Back");

    // The new alliance has nothing in its market. What the leader buys puts one thing there, and
    // buying it as a member takes it out again, which is why the market ends up empty.
    tap(Sight("Shop").in(a<AllianceOperationLayer>()));
    tap("For leaders");
    tap("Buy");
    tap("OK");
    waitForToast();
    tap("For members");
    tap("Buy");
    tap("OK");
    waitForToast();
    EXPECT_TRUE(m_oRobot.sees("The market is empty.")) << m_oRobot.describeScreen();
    expectPurses();
}

TEST_F(OfficeTest, EachOfficeHasItsRights) {
    // Rights shrink from the top down. The leader has "Disband" where the others have "Quit": he
    // can't simply walk out.
    const std::pair<int, const char*> offices[] = {
        {Office::Leader, "Donate, Mail to all, Invite, Requests, Bulletin, Upgrade, Disband, "},
        {Office::ViceLeader, "Donate, Mail to all, Invite, Requests, Bulletin, Upgrade, Quit, "},
        {Office::Elder, "Donate, Mail to all, Invite, Requests, Bulletin, Quit, "},
        {Office::Officer, "Donate, Mail to all, Invite, Quit, "},
        {Office::Member, "Donate, Mail to all, Quit, "},
    };
    apply("Clara");
    // There is just one applicant, but the client is given a count of 17, a figure that is easy to
    // recognise on the screen.
    WaitingRequests::sharedInstance()->setAllianceRequestCount(17);
    open("AllianceMainLayer");
    // The home is opened once, before the loop, so its buttons and badges have to follow a change
    // of office without being opened anew.
    for (const auto& [office, usable] : offices) {
        SCOPED_TRACE(office);
        setOffice(office);
        // A smaller number is a higher office. Leader, vice leader and elder pass, the same three
        // that have "Requests" in the table above.
        const bool canAnswer = office <= Office::Elder;
        EXPECT_EQ(m_oRobot.sees("17"), canAnswer) << "on the way there";
        tap("Manage");
        EXPECT_EQ(m_oRobot.sees("17"), canAnswer) << "at its end";
        EXPECT_EQ(m_oRobot.sees("Joining: By request"), office == Office::Leader);
        // listOperations() opens the menu itself, so the one opened for the badge has to be closed
        // first.
        RowMenu::closeOf(m_oRobot.see<AllianceOperationLayer>());
        EXPECT_EQ(listOperations(), usable);
    }
}

TEST_F(OfficeTest, WhatAMemberMayDoWithAnotherDependsOnBothOffices) {
    struct Case {
        int mine;
        int his;
        const char* usable;
    };
    // A member can be raised only to an office below one's own: a leader may promote an elder to
    // vice leader, but a vice leader may not, as that would make an equal. An elder can promote a
    // plain member but not an officer. Demoting needs a lower office that isn't already the
    // lowest, and expelling begins with the vice leader. Leadership is offered to a vice leader,
    // not to an elder.
    const Case cases[] = {{Office::Leader, Office::ViceLeader, "Demote, Add friend, Mail, Expel, Make leader, "},
                          {Office::Leader, Office::Elder, "Promote, Demote, Add friend, Mail, Expel, "},
                          {Office::ViceLeader, Office::Elder, "Demote, Add friend, Mail, Expel, "},
                          {Office::Elder, Office::Officer, "Demote, Add friend, Mail, "},
                          {Office::Elder, Office::Member, "Promote, Add friend, Mail, "},
                          {Office::Elder, Office::Elder, "Add friend, Mail, "},
                          {Office::Member, Office::Leader, "Add friend, Mail, "}};
    // The card is opened afresh for each case and read after the reply, then closed so that the
    // next case doesn't read the old one.
    const auto listDeeds = [this](int64_t id) {
        Node* card = openScreen(MemberInfoLayer::create(id));
        m_oRobot.awaitReply();
        const std::string usable =
            listUsable({"Promote", "Demote", "Add friend", "Mail", "Expel", "Make leader"}, a<MemberInfoLayer>());
        closeScreen(card);
        return usable;
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.usable);
        league().findMember(kEddaId)->set_alliancegrade(c.his);
        setOffice(c.mine);
        EXPECT_EQ(listDeeds(kEddaId), c.usable);
    }
    EXPECT_EQ(listDeeds(kMarenId), "") << "nothing with himself";
}

TEST_F(OfficeTest, TheLeaderComesFirstWhereverTheServerTellsOfHim) {
    open("AllianceMemberLayer");
    // The height grows upwards, so a greater y means a place further up the list.
    const auto getPlace = [this](const char* name) { return m_oRobot.see(name).toWorld({}).y; };
    EXPECT_GT(getPlace("Tilda"), getPlace("Maren"));
    EXPECT_GT(getPlace("Maren"), getPlace("Edda"));
}

TEST_F(OfficeTest, MembersRiseAndFallAndGo) {
    setOffice(Office::Leader);
    league().findMember(kTildaId)->set_alliancegrade(Office::ViceLeader);
    open("AllianceMainLayer");
    tap("Members");
    EXPECT_TRUE(m_oRobot.sees("Vice leader"));
    tap("Edda");
    tap("Promote");
    EXPECT_TRUE(m_oRobot.sees("Officer"));
    // One tap is one step: Edda goes from member to officer and back. As a member she has nothing
    // below her, so "Demote" can't be tapped any more.
    EXPECT_EQ(getOfficeInWorld(kEddaId), Office::Officer);
    tap("Demote");
    EXPECT_EQ(getOfficeInWorld(kEddaId), Office::Member);
    EXPECT_FALSE(canTap("Demote"));
    tap("Expel");
    EXPECT_TRUE(m_oRobot.sees("Expel Edda from the alliance?"));
    // The fresh list is held back far longer than the wait(1) below. If Edda's row is gone by
    // then, the client has removed it itself and not waited for the server's list.
    m_oServer.delay("getAllianceMemberList", 5000);
    m_oRobot.tap("OK");
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("The member has been expelled."));
    EXPECT_FALSE(m_oRobot.sees("Edda")) << "before the list is loaded anew";
    // The delay has to go before the next steps, which need the list again.
    m_oServer.mend("getAllianceMemberList");
    EXPECT_EQ(league().findMember(kEddaId), nullptr);

    waitForToast();
    tap("Tilda");
    tap("Make leader");
    tap("OK");
    EXPECT_TRUE(m_oRobot.sees("You have handed over the leadership."));
    // Who hands over the leadership falls to plain member, not to vice leader. The shorter menu at
    // the end shows that his home knows it too.
    EXPECT_EQ(getMyOffice(), Office::Member);
    EXPECT_EQ(getOfficeInWorld(kTildaId), Office::Leader);
    tap("Back");
    EXPECT_TRUE(m_oRobot.sees("2/35")) << "his home follows";
    EXPECT_EQ(listOperations(), "Donate, Mail to all, Quit, ");
}

TEST_F(OfficeTest, WhoComesBackHomeSeesWhatOthersHaveGiven) {
    open("AllianceMainLayer");
    tap("Members");
    // The sum changes on the server alone, while the list of members covers the home. To show 7531
    // after "Back", the home has to ask again when it is uncovered.
    league().getInfo().set_alliancecoin(7531);
    tap("Back");
    EXPECT_TRUE(m_oRobot.sees("7531")) << m_oRobot.describeScreen();
}

TEST_F(OfficeTest, TheBulletinIsFilteredAndMeasured) {
    open("AllianceMainLayer");
    const auto write = [this](const std::string& text) {
        operate("Bulletin");
        writeText(text);
        tap("Publish");
    };
    write("");
    EXPECT_TRUE(m_oRobot.sees("Please enter a text."));
    // An empty text is turned down and the window stays open, so it has to be closed here before
    // the menu can be used again.
    closeScreen(m_oRobot.find<AllianceNoticeMod>());
    waitForToast();
    // Of the 100 letters typed, 70 arrive, both on the server and on the screen. This time the
    // window closes by itself.
    write(std::string(100, 'a'));
    EXPECT_EQ(league().getInfo().alliancebulletin(), std::string(70, 'a')) << "the box takes no more";
    EXPECT_TRUE(m_oRobot.sees(std::string(70, 'a'))) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(a<AllianceNoticeMod>()));
}

TEST_F(OfficeTest, AnUpgradeTakesBothFunds) {
    // From the fourth level to the fifth.
    const int coins = 2'000'000;
    const int diamonds = 1000;
    struct Case {
        int coins;
        int diamonds;
        const char* told;
        int level;
    };
    open("AllianceMainLayer");
    // With 1,999,999 coins and 999 diamonds both are short, and the player hears of the diamonds:
    // they are checked first. With 1000 diamonds he hears of the coins. Having exactly the price
    // is enough.
    for (const Case& c : {Case{coins - 1, diamonds - 1, "The alliance doesn't have enough diamonds.", 4},
                          {coins - 1, diamonds, "The alliance doesn't have enough coins.", 4},
                          {coins, diamonds, "Upgrade successful.", 5}}) {
        SCOPED_TRACE(c.told);
        setFunds(c.coins, c.diamonds);
        operate("Upgrade");
        tap(Sight("Upgrade").in(a<AllianceUpgrade>()));
        EXPECT_TRUE(m_oRobot.sees(c.told));
        // After a refusal there is a box to close, and the upgrade window is still open behind it.
        // After a success the window has gone by itself.
        if (c.level == 4) tap("Close");
        EXPECT_EQ(league().getInfo().alliancelevel(), c.level);
        EXPECT_EQ(m_oRobot.sees(a<AllianceUpgrade>()), c.level == 4);
        if (Node* window = m_oRobot.find<AllianceUpgrade>()) closeScreen(window);
        waitForToast();
    }
    expectPurses();

    // The level is changed on the server, so load() is needed before the client knows of it.
    league().getInfo().set_alliancelevel(10);
    load();
    operate("Upgrade");
    EXPECT_TRUE(m_oRobot.sees("The alliance has reached its highest level."));
    // A level that nobody knows can be closed again.
    league().getInfo().set_alliancelevel(99);
    load();
    open("AllianceUpgrade");
    tap(picture("SecondUIBtn/guanbin.png"));
    EXPECT_FALSE(m_oRobot.sees(a<AllianceUpgrade>()));
}

// Takes each action through three mishaps: the server refuses it, the answer comes after the
// screen has closed, and the connection breaks after the message. The client must tell the player
// of a refusal, survive the closed screen, and agree with the server after the break.
TEST_F(OfficeTest, ABadConnectionChangesNothingHalf) {
    setOffice(Office::Leader);
    struct Case {
        const char* screen;
        const char* message;
        std::function<void()> act;
    };
    // Returns the action instead of doing it, so that it can be run several times. The caption is
    // captured by value because the inner function outlives this call. The robot's own tap is
    // used, and waiting for the reply is left to the loop.
    const auto tapIn = [this](const char* caption) {
        return [this, caption] { m_oRobot.tap(Sight(caption).in(a<TableCell>())); };
    };
    const Case cases[] = {
        {"AllianceRequestList", "confirmAllianceRequest", tapIn("Accept")},
        {"AllianceInvite", "inviteRoleInAlliance", tapIn("Invite")},
        {"AllianceNoticeMod", "changeAllianceBulletin",
         [this] {
             // The time makes each bulletin differ from the last. The same text twice would leave
             // the world unchanged, and the check that something has changed would fail.
             writeText("Day " + std::to_string(m_oRobot.getMillis()));
             m_oRobot.tap("Publish");
         }},
        {"AllianceUpgrade", "allianceUpgrade", [this] { m_oRobot.tap(Sight("Upgrade").in(a<AllianceUpgrade>())); }},
        {"AllianceMemberLayer", "regulateGrade",
         [this] {
             tap("Edda");
             m_oRobot.tap("Promote");
         }},
    };
    // The names of the applicants; each answer takes one.
    for (const char* name : {"Clara", "Doris", "Erika", "Frida"}) apply(name);
    // With funds this large an upgrade can't fail for want of money, so a refusal is the one
    // ordered from the server.
    setFunds(2'000'000'000, 2'000'000'000);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.screen);
        // Writes the world out as text so that two moments can be compared. The lords' request
        // info is added to the alliance's state, so that a change kept with a lord, and not with
        // the alliance, shows as well.
        const auto getWorld = [this] {
            std::string all = league().state.DebugString();
            for (const auto& one : m_oWorld.getLords()) all += one->state.getalliancerequestinfo().DebugString();
            return all;
        };
        const std::string before = getWorld();
        m_oServer.refuse(c.message, 29002);
        Node* home = open("AllianceMainLayer");
        // The screen is opened over a living home, as in the game, so the home is there to receive
        // the news when the screen on top has gone.
        const auto openInHome = [&] {
            Node* screen = openScreen(c.screen, {.in = home, .covers = true});
            m_oRobot.awaitReply();
            m_oRobot.wait(0.3f);
            return screen;
        };
        Node* screen = openInHome();
        c.act();
        m_oRobot.awaitReply();
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough"))) << m_oRobot.describeScreen();
        EXPECT_EQ(getWorld(), before);
        closeScreen(screen);
        waitForToast();

        // The order matters: act, close, then wait. The reply finds no screen, yet the action must
        // have changed the world, and the client's level, members and bulletin must match it.
        m_oServer.delay(c.message, 2000);
        screen = openInHome();
        c.act();
        closeScreen(screen);
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
        EXPECT_NE(getWorld(), before);
        EXPECT_EQ(getMyAlliance()->getLevel(), league().getInfo().alliancelevel());
        EXPECT_EQ(getMyAlliance()->getMemberCount(), league().getMembers().size());
        EXPECT_EQ(getMyAlliance()->getNotice(), league().getInfo().alliancebulletin());

        m_oServer.hangUpAfter(c.message);
        screen = openInHome();
        c.act();
        // The break has to be seen first. Asking at once whether the session is ready could be
        // answered by the old one, before it has ended.
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        m_oServer.mend(c.message);
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
        // Whether the action itself went through isn't checked after a break, only that the client
        // holds the same as the server.
        EXPECT_EQ(getMyAlliance()->getLevel(), league().getInfo().alliancelevel());
        EXPECT_EQ(getMyAlliance()->getNotice(), league().getInfo().alliancebulletin());
        EXPECT_EQ(countWaiting(), league().getRequests().size());
        closeScreen(home);
        m_oRobot.wait(1);
    }
    expectPurses();
}

TEST_F(OfficeTest, AScreenThatCannotBeFilledCanBeClosed) {
    struct Case {
        const char* name;
        const char* message;
        // A text that the screen shows once its data has arrived. For the requests it is the
        // notice of an empty list, as nobody has applied here.
        const char* filled;
    };
    const Case screens[] = {{"AllianceMainLayer", "getAllianceInfo", "Dawn Watch"},
                            {"AllianceMemberLayer", "getAllianceMemberList", "Edda"},
                            {"AllianceRequestList", "getAllianceRequestInfo", "No join requests"},
                            {"AllianceInvite", "systemCommendRole", "Invite"},
                            {"AllianceSearchLayer", "systemCommendAlliance", "Iron Oath"}};
    for (const auto& [name, message, filled] : screens) {
        SCOPED_TRACE(name);
        m_oServer.refuse(message, 29002);
        logIn("demo");
        // The reference keeps the node alive after it is closed, so that isRunning() can still be
        // asked.
        Ref<Node> screen(open(name));
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough"))) << m_oRobot.describeScreen();
        tap("Back");
        EXPECT_FALSE(screen->isRunning());
        m_oServer.mend(message);

        // This time the request gets no answer at all. The server is mended before the connection
        // is cut, so that what the screen asks for after reconnecting can be answered and fill it.
        m_oServer.lose(message);
        screen = Ref<Node>(openScreen(name));
        m_oRobot.wait(1);
        m_oServer.mend(message);
        loseConnection();
        m_oRobot.awaitReply();
        // The last refusal may still stand there.
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(filled); }, 4)) << m_oRobot.describeScreen();
        tap("Back");
        EXPECT_FALSE(screen->isRunning());
    }
}

TEST_F(OfficeTest, AllTextsHaveTheirPlace) {
    // Ten-digit funds make the figures wide, and a leader with a vice leader and an applicant has
    // something to see on the screens below.
    setFunds(2'100'000'000, 2'000'000'000);
    setOffice(Office::Leader);
    league().findMember(kTildaId)->set_alliancegrade(Office::ViceLeader);
    apply("Clara");
    for (const auto& [name, screen] : {std::pair{"alliance-home", "AllianceMainLayer"},
                                       {"alliance-members", "AllianceMemberLayer"},
                                       {"alliance-requests", "AllianceRequestList"},
                                       {"alliance-invite", "AllianceInvite"},
                                       {"alliance-bulletin", "AllianceNoticeMod"},
                                       {"alliance-upgrade", "AllianceUpgrade"}}) {
        everywhere(m_oRobot, name, [&] { return open(screen); });
    }
    everywhere(m_oRobot, "alliance-visit", [this] {
        constexpr int64_t kIronOath = 9002;
        // Only the id of the foreign alliance is set; what the home shows of it has to be fetched.
        const auto foreign = Alliance::create();
        foreign->setId(kIronOath);
        return open("AllianceMainLayer", foreign);
    });
    everywhere(m_oRobot, "alliance-member", [this] {
        Node* card = openScreen(MemberInfoLayer::create(kEddaId));
        m_oRobot.awaitReply();
        return card;
    });
    everywhere(m_oRobot, "alliance-operations", [this] {
        Node* home = open("AllianceMainLayer");
        // The caption comes from the texts and not from an English word as in the other cases, so
        // the button is found in whatever language is set.
        tap(TranslateUI(Text::ManageAlliance));
        return home;
    });
}
