/*
 * Plays through friends, enemies, requests and offers of truce with a robot on the screens, and
 * checks what the player sees against the client's model and the world. Other lords act either
 * through ask, which speaks to the world directly, or by logging in as them with the same client.
 * MessageCentre holds what waits for the player's answer, so requests and offers are counted
 * there. Many tests let the server refuse, delay or lose an answer and then expect both the lists
 * and the counts to be right.
 */
#include "city/CityScreens.h"
#include "city/ShowRoleInfoLayer.h"
#include "engine/controls/EditBox.h"
#include "friends/AddFriendLayer.h"
#include "friends/FriendLayer.h"
#include "friends/FriendScreens.h"
#include "friends/MessageDisposelLayer.h"
#include "model/alliance/WaitingRequests.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/RoleHelper.h"
#include "model/social/MessageCentre.h"
#include "model/world/Enemy.h"
#include "model/world/Neighbours.h"
#include "sandbox/world/subjects.h"
#include "session/Responser.h"
#include "social/EmailSendlayer.h"
#include "social/SocialScreens.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/Guided.h"

namespace {

constexpr int64_t kTildaId = 1005;

/// Tilda is the demo player's friend, and Osric is at war with her.
class FriendsTest : public DemoPlayer {
protected:
    // Screens open by name, so those used here are registered before any test opens one. The last
    // two lines give every test the same unfinished mission and no waiting request for help from
    // the alliance.
    void SetUp() override {
        DemoPlayer::SetUp();
        registerFriendScreens();
        registerCityScreens();
        registerSocialScreens();
        Mission::setMissionPrimary({.id = 17060, .isFinished = false});
        WaitingRequests::sharedInstance()->setAllianceCoolingHelpCount(0);
    }
    // The lists come from the server, so the reply and a short moment for the rows are awaited
    // before anything is looked for.
    Node* open(const char* name) {
        Node* screen = openScreen(name);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        return screen;
    }
    void tap(const Sight& button) { DemoPlayer::tap(button, 0.3f); }
    // Adds a lord who asks the demo player for friendship. The request goes straight to the world,
    // and status 1 says that it was accepted there.
    Lord& wantFriend(const char* name) {
        Lord& lord = addLord(name);
        EXPECT_EQ(ask(lord, "applyAddFriend", {lord.getId(), getMyRoleId()}).applyaddfriend().operatestatus(), 1);
        return lord;
    }
    // What the client has been told, not what the world knows.
    static int countRequests() { return MessageCentre::sharedInstance().getFriendApplyCount(); }
    static size_t countOffers() { return MessageCentre::sharedInstance().getPushArray().size(); }
    // Asks the world, so it stays true when the client merely takes somebody off a list.
    bool isAtWar() { return lord().getLogin().hostilityinfo_size() > 0; }
    /// Taps, and the connection breaks before the answer to this message. The client has logged in again.
    void tapAndLose(const Sight& button, const char* message) {
        // Set before the tap, or the answer might get through.
        m_oServer.hangUpAfter(message);
        m_oRobot.tap(button);
        // A failed ASSERT leaves only this helper; the test that called it goes on.
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        // Mended while the client is offline, so that the message gets through if it is sent again
        // after the login.
        m_oServer.mend(message);
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        // Logging in again sends requests of its own. Their answers must be in before the caller
        // looks at the lists.
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
    }
};

}  // namespace

TEST_F(FriendsTest, AFriendCanBeLookedAtWrittenToAndFound) {
    open("FriendLayer");
    tap("Tilda");
    tap("Profile");
    ASSERT_TRUE(m_oRobot.sees(a<ShowRoleInfoLayer>())) << m_oRobot.describeScreen();
    closeScreen(m_oRobot.find<ShowRoleInfoLayer>());
    // Chosen anew for each action, here and below.
    tap("Tilda");
    m_oRobot.tap(picture("emblem/letter.png"));
    ASSERT_TRUE(m_oRobot.sees(a<EmailSendlayer>())) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Tilda"));
    closeScreen(m_oRobot.find<EmailSendlayer>());

    Object map;
    int64_t place = 0;
    // The map is opened with an event that carries the place. The handler notes it, and map is
    // only there to be the listener.
    observe(&map, "event_locate_coord", [&place](const int64_t& nodeId) { place = nodeId; });
    // An empty layer takes the place of the world map, as only the way there matters.
    registerScreen("BattleMapLayer", [](const Ref<Object>&) { return Ref<Layer>(Layer::create()); });
    tap("Tilda");
    tap("Go there");
    EXPECT_EQ(place, m_oWorld.findLord(kTildaId)->getCity().nodeid());
    // The registration would outlive this test, so it is taken back.
    registerScreen("BattleMapLayer", nullptr);
}

TEST_F(FriendsTest, WhoWantsToBeAFriendIsAcceptedOrRefused) {
    const Lord& ann = wantFriend("Ann");
    const Lord& bo = wantFriend("Bo");
    EXPECT_EQ(countRequests(), 2);
    open("FriendLayer");
    tap("Requests");
    EXPECT_TRUE(m_oRobot.sees("Ann wants to be your friend.")) << m_oRobot.describeScreen();
    tap("Ann wants to be your friend.");
    ASSERT_TRUE(m_oRobot.sees(a<ShowRoleInfoLayer>())) << "he can look at her first";
    closeScreen(m_oRobot.find<ShowRoleInfoLayer>());
    // Ann asked first and is on top, so the first "Accept" is hers. Bo is left for "Refuse".
    tap("Accept");
    EXPECT_TRUE(m_oRobot.sees("Friend added"));
    // Time for the toast to go, as it can cover the first rows.
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees("Ann wants to be your friend."));
    EXPECT_EQ(countRequests(), 1);
    tap("Refuse");
    EXPECT_TRUE(m_oRobot.sees("No friend requests"));
    EXPECT_EQ(countRequests(), 0);
    tap("Back");
    EXPECT_TRUE(m_oRobot.sees("Ann")) << m_oRobot.describeScreen();
    // A friendship has to be known on both sides, so it is asked in both directions.
    EXPECT_TRUE(isFriend(lord(), ann));
    EXPECT_TRUE(isFriend(ann, lord()));
    EXPECT_FALSE(isFriend(lord(), bo));
}

TEST_F(FriendsTest, SomebodyIsFoundByNameAndAskedOnce) {
    Lord& ann = addLord("Ann");
    open("AddFriendLayer");
    // Nothing has been typed yet, and an empty name is turned down with a hint.
    tap("Search");
    EXPECT_TRUE(m_oRobot.sees("Please enter a name of 1 to 18 letters."));
    m_oRobot.tap(a<EditBox>());
    m_oRobot.type("Ann");
    m_oRobot.press(Key::Return);
    tap("Search");
    EXPECT_EQ(m_oRobot.all("Add friend").size(), 1) << m_oRobot.describeScreen();
    // After a refusal the button must stay, for the world has noted no request.
    m_oServer.refuse("applyAddFriend", 29002);
    tap("Add friend");
    EXPECT_FALSE(m_oRobot.sees("Requested")) << "he can still be asked";
    m_oServer.mend("applyAddFriend");
    m_oRobot.wait(3);
    tap("Add friend");
    EXPECT_TRUE(m_oRobot.sees("Requested")) << m_oRobot.describeScreen();
    EXPECT_TRUE(hasAskedForFriendship(lord(), ann));
    // Ann answers directly in the world. The 0 accepts, as the next line shows.
    ask(ann, "confirmAddFriend", {ann.getId(), getMyRoleId(), 0});
    EXPECT_TRUE(isFriend(lord(), ann));
}

// Removing an enemy only tidies the list: model and world still have the war. Removing a friend
// really ends the friendship.
TEST_F(FriendsTest, WhoeverLeavesTheListOfEnemiesIsStillAtWar) {
    open("FriendLayer");
    tap("Enemies");
    tap("Osric");
    tap("Remove");
    EXPECT_TRUE(m_oRobot.sees("No enemies yet")) << m_oRobot.describeScreen();
    EXPECT_NE(RoleHelper::getEnemyByRoleId(kOsricId), nullptr);
    EXPECT_TRUE(isAtWar());
    // The list of enemies was open over that of friends and handled the answers to removals. Once
    // it is closed, the list below must do so again.
    tap("Back");
    tap("Tilda");
    tap("Remove");
    EXPECT_TRUE(m_oRobot.sees("No friends yet")) << "the list of friends hears its own answers again";
    EXPECT_FALSE(isFriend(lord(), *m_oWorld.findLord(kTildaId)));
}

TEST_F(FriendsTest, ABadConnectionLeavesListsThatAreRight) {
    // One message and the taps that lead to it. before is what must be seen if the message is
    // refused, after what must be seen once it has worked.
    struct Case {
        const char* message;
        /// From the list of friends to another one.
        std::vector<const char*> way;
        /// The last of these taps sends the message.
        std::vector<const char*> act;
        const char* before;
        const char* after;
    };
    // For example deleteEnemy: "Enemies" opens the list, "Osric" picks the row and "Remove" sends
    // the message. Refused, Osric stays; otherwise the list is empty.
    const Case cases[] = {
        {"getSidekickList", {}, {"Enemies"}, "Enemies", "Osric"},
        {"systemCommendRole", {}, {"Add friend"}, "Refresh", "Add friend"},
        {"getFriendRequestInfo", {}, {"Requests"}, "Requests", "Ann wants to be your friend."},
        {"applyAddFriend", {"Add friend"}, {"Add friend"}, "Add friend", "Requested"},
        {"confirmAddFriend", {"Requests"}, {"Accept"}, "Ann wants to be your friend.", "No friend requests"},
        {"deleteSidekick", {}, {"Tilda", "Remove"}, "Tilda", "No friends yet"},
        {"deleteEnemy", {"Enemies"}, {"Osric", "Remove"}, "Osric", "No enemies yet"},
    };
    wantFriend("Ann");
    std::vector<args> beginning;
    // Copies of every lord's state, with Ann's request already in it. They are put back by index,
    // so no lord may be added or removed until the loop is done.
    for (const auto& one : m_oWorld.getLords()) beginning.push_back(one->state);
    /// In a world that is as it was, up to the last tap.
    const auto prepare = [&](const Case& c) {
        for (size_t i = 0; i < beginning.size(); ++i) m_oWorld.getLords()[i]->state = beginning[i];
        // The login makes the client forget the last round and load the restored world.
        logIn("demo");
        open("FriendLayer");
        for (const char* step : c.way) tap(step);
        // Stops before the last tap, which each round makes itself. i + 1 is compared instead of
        // size() - 1, which would wrap around for an empty list.
        for (size_t i = 0; i + 1 < c.act.size(); ++i) tap(c.act[i]);
    };
    // Toasts lie over the first rows for a while.
    const auto shows = [&](const char* text) { return m_oRobot.until([&] { return m_oRobot.sees(text); }, 3); };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.message);
        prepare(c);
        // First round: refused. The player is told why, and the list stays as it was.
        m_oServer.refuse(c.message, 29002);
        tap(c.act.back());
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough"))) << m_oRobot.describeScreen();
        EXPECT_TRUE(shows(c.before));

        m_oServer.mend(c.message);
        prepare(c);
        // Second round: the answer is late, but the screen is still open and has to take it in.
        m_oServer.delay(c.message, 3000);
        tap(c.act.back());
        EXPECT_TRUE(shows(c.after)) << m_oRobot.describeScreen();

        m_oServer.mend(c.message);
        prepare(c);
        // Third round: the world has done it, but the answer is lost. The list must be right after
        // the new login.
        tapAndLose(c.act.back(), c.message);
        // Who was asked already can be asked again, which does no harm.
        if (c.message != std::string("applyAddFriend")) {
            EXPECT_TRUE(shows(c.after)) << m_oRobot.describeScreen();
        }

        prepare(c);
        // Fourth round: the screen is closed while the answer is on its way. Waiting 1 and then 4
        // seconds outlasts the delay of 3000, so the answer arrives with no screen to hear it.
        m_oServer.delay(c.message, 3000);
        m_oRobot.tap(c.act.back());
        m_oRobot.wait(1);
        closeScreen(m_oRobot.find<FriendLayer>());
        m_oRobot.wait(4);
        m_oServer.mend(c.message);
        open("FriendLayer");
        for (const char* step : c.way) tap(step);
        // What was only loaded is loaded again.
        if (c.act.size() == 1 && m_oRobot.sees(c.act.front())) tap(c.act.front());
        EXPECT_TRUE(shows(c.after)) << m_oRobot.describeScreen();
    }
}

// Two players, seen from the one and from the other.

TEST_F(FriendsTest, BothSidesSeeAWarEnd) {
    const int64_t me = getMyRoleId();
    // Only the ids are kept, as the client changes sides below and each side looks for the other
    // by id.
    const int64_t ann = addLord("Ann").getId();
    declareWarOn(ann, "Ann", {});
    m_oRobot.awaitReply();
    EXPECT_EQ(countOffers(), 0);

    // From here on the same client is Ann, with her view of the war.
    logIn("Ann");
    ASSERT_NE(RoleHelper::getEnemyByRoleId(me), nullptr) << "she has heard of it";
    askForTruce(me, {});
    m_oRobot.awaitReply();
    EXPECT_TRUE(RoleHelper::getEnemyByRoleId(me)->getIsRequested());
    EXPECT_EQ(countOffers(), 0) << "she waits, and is not waited for";

    logIn("demo");
    m_oRobot.wait(0.5f);
    // The offer was made while this player was not logged in, so it has to come with the login.
    EXPECT_EQ(countOffers(), 1);
    // A new login brings the offer again. It must neither be lost nor counted twice.
    loseConnection();
    m_oRobot.wait(1);
    EXPECT_EQ(countOffers(), 1);
    // Set to zero once more after the logins, so that the truce is the question that comes up.
    WaitingRequests::sharedInstance()->setAllianceCoolingHelpCount(0);
    // The Ref keeps the node alive after it has been closed, so that isRunning can still be asked.
    const Ref<Node> question(open("MessageDisposelLayer"));
    EXPECT_TRUE(m_oRobot.sees("Ann asks you for a truce.")) << m_oRobot.describeScreen();
    // The world has ended the war, but the client never hears the answer. The offer and the open
    // question must go all the same.
    tapAndLose("Accept", "conformTruceReponse");
    EXPECT_EQ(countOffers(), 0);
    EXPECT_FALSE(question->isRunning()) << "nothing is left to answer";
    EXPECT_EQ(RoleHelper::getEnemyByRoleId(ann), nullptr);

    logIn("Ann");
    m_oRobot.wait(0.5f);
    EXPECT_EQ(RoleHelper::getEnemyByRoleId(me), nullptr);
    EXPECT_EQ(countOffers(), 0);
}

TEST_F(FriendsTest, BothSidesSeeAFriendshipBeginAndEnd) {
    const int64_t me = getMyRoleId();
    addLord("Ann");
    logIn("Ann");
    // Sent without a screen, as Ann. Her own count stays 0, because it is the other side that has
    // to answer.
    Responser::createInstance()->reqApplyFriend(me);
    m_oRobot.awaitReply();
    EXPECT_EQ(countRequests(), 0);

    logIn("demo");
    m_oRobot.wait(0.5f);
    EXPECT_EQ(countRequests(), 1);
    // As with the truce, the request may not be doubled by a second login.
    loseConnection();
    m_oRobot.wait(1);
    EXPECT_EQ(countRequests(), 1);
    open("FriendLayer");
    tap("Requests");
    tap("Accept");
    EXPECT_EQ(countRequests(), 0);
    // An answered request must not come back, either.
    loseConnection();
    m_oRobot.wait(1);
    EXPECT_EQ(countRequests(), 0);

    logIn("Ann");
    open("FriendLayer");
    // Maren is the name under which Ann sees the demo player.
    tap("Maren");
    tap("Remove");
    EXPECT_TRUE(m_oRobot.sees("No friends yet")) << m_oRobot.describeScreen();
    logIn("demo");
    open("FriendLayer");
    // Ann alone ended it, yet she is gone from this list too, while other friends stay.
    EXPECT_FALSE(m_oRobot.sees("Ann"));
    EXPECT_TRUE(m_oRobot.sees("Tilda"));
}

TEST_F(FriendsTest, TheGuideLeadsToAFriend) {
    // Mission and level are written into the world before the login, so the client starts with
    // them and the guide has something to point at.
    auto& mission = *lord().getLogin().mutable_maintaskinfo(0);
    mission.set_taskid(kMakeFriend);
    mission.set_taskstatus(0);
    lord().getRole().set_level(kLastPointedLevel);
    logIn("demo");
    callGuide();
    open("FriendLayer");
    EXPECT_TRUE(isPointedAt(m_oRobot, m_oRobot.see("Add friend")));
    // The first "Add friend" opens the screen with suggestions, where the guide moves on to a
    // button in a row. The second one sends the request.
    tap("Add friend");
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(picture("AdrMain/yindaokuang.png")); })) << "of anybody";
    tap("Add friend");
    // Asking is enough. Nobody has to accept for the mission to be finished.
    EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Finished);
}

TEST_F(FriendsTest, AnEnemyWhoWantsATruceGetsAnAnswer) {
    // With nothing waiting no screen opens. The player gets a short notice instead, and the caller
    // a null pointer.
    EXPECT_EQ(openScreen("MessageDisposelLayer"), nullptr);
    m_oRobot.wait(0.3f);
    EXPECT_TRUE(m_oRobot.sees("No new requests"));

    for (int i = 0; i < 2; ++i) quarrel(m_oWorld, lord());
    m_oRobot.wait(0.3f);
    EXPECT_EQ(countOffers(), 1) << "he asks twice, and is answered once";
    Ref<Node> question(open("MessageDisposelLayer"));
    EXPECT_TRUE(m_oRobot.sees("Osric asks you for a truce.")) << m_oRobot.describeScreen();
    // Closing the question is no answer, so the offer stays and can be opened again.
    m_oRobot.tap(picture("SecondUIBtn/guanbin.png"));
    m_oRobot.wait(0.3f);
    EXPECT_FALSE(question->isRunning());
    EXPECT_EQ(countOffers(), 1);

    m_oServer.refuse("conformTruceReponse", 29002);
    question = Ref<Node>(open("MessageDisposelLayer"));
    tap("Accept");
    // After a refusal the question stays open and nothing is lost, so the same button can be
    // tapped again.
    EXPECT_TRUE(question->isRunning());
    EXPECT_EQ(countOffers(), 1);
    EXPECT_NE(RoleHelper::getEnemyByRoleId(kOsricId), nullptr);
    m_oServer.mend("conformTruceReponse");
    m_oRobot.wait(3);
    tap("Accept");
    EXPECT_TRUE(m_oRobot.sees("The war is over.")) << m_oRobot.describeScreen();
    EXPECT_FALSE(question->isRunning());
    EXPECT_EQ(countOffers(), 0);
    EXPECT_EQ(RoleHelper::getEnemyByRoleId(kOsricId), nullptr);
    EXPECT_FALSE(isAtWar());
}

TEST_F(FriendsTest, AnOfferWhoseWarIsOverGoesWithAnyAnswer) {
    quarrel(m_oWorld, lord());
    m_oRobot.wait(0.3f);
    // Ends the war in the world behind the client's back. The next line removes the enemy from the
    // model too, so only the offer is left.
    ask("conformTruceReponse", {getMyRoleId(), kOsricId, 1});
    DataModel::sharedInstance()->getEnemyArray().clear();
    const Ref<Node> question(open("MessageDisposelLayer"));
    tap("Refuse");
    // There is nothing to refuse any more, but the offer must not stay for ever.
    EXPECT_FALSE(question->isRunning());
    EXPECT_EQ(countOffers(), 0);
}

TEST_F(FriendsTest, AnOfferThatCannotBeAnsweredNowLetsOthersPass) {
    const Lord& bo = addLord("Bo");
    // War with Bo has to exist on both sides: in the world through declareWar, in the model
    // through addEnemy.
    EXPECT_EQ(ask("declareWar", {getMyRoleId(), bo.getId()}).declarewar().operatestatus(), 1);
    addEnemy(bo.getId(), "Bo");
    quarrel(m_oWorld, lord());
    // Osric's offer came in through quarrel just before, so his is the first in line and Bo's the
    // second.
    truceRequest offer;
    offer.set_roleid(bo.getId());
    offer.set_rolename("Bo");
    m_oWorld.tell(lord(), offer);
    m_oRobot.wait(0.3f);
    m_oServer.refuse("conformTruceReponse", 29002);
    open("MessageDisposelLayer");
    // Osric's offer is shown and cannot be answered now. It is kept but steps back, so the next
    // opening shows Bo's, and both still count.
    tap("Accept");
    tap(picture("SecondUIBtn/guanbin.png"));
    m_oServer.mend("conformTruceReponse");
    open("MessageDisposelLayer");
    EXPECT_TRUE(m_oRobot.sees("Bo asks you for a truce.")) << m_oRobot.describeScreen();
    EXPECT_EQ(countOffers(), 2);
}

TEST_F(FriendsTest, FriendsComeBeforeEnemies) {
    wantFriend("Ann");
    quarrel(m_oWorld, lord());
    // Both a request and an offer are waiting, and the request is shown first.
    const Ref<Node> question(open("MessageDisposelLayer"));
    EXPECT_TRUE(m_oRobot.sees("You have friend requests.")) << m_oRobot.describeScreen();
    Object bar;
    // 0 would mean that the event never came.
    int entry = 0;
    observe(&bar, "event_open_object_layer", [&entry](const int& id) { entry = id; });
    tap("View");
    EXPECT_EQ(entry, 6);
    EXPECT_FALSE(question->isRunning());
}

TEST_F(FriendsTest, AllTextsHaveTheirPlace) {
    // Without a request the list of requests would have no row, and the message screen nothing to
    // ask.
    wantFriend("Ann");
    everywhere(m_oRobot, "friends", [this] { return open("FriendLayer"); });
    everywhere(m_oRobot, "friends-add", [this] { return open("AddFriendLayer"); });
    everywhere(m_oRobot, "friends-requests", [this] { return open("AnswerFriend"); });
    everywhere(m_oRobot, "friends-enemies", [this] { return open("EnemyLayer"); });
    everywhere(m_oRobot, "friends-message", [this] { return open("MessageDisposelLayer"); });
}
