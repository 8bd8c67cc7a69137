#include "city/CityScreens.h"
#include "city/ShowRoleInfoLayer.h"
#include "engine/controls/EditBox.h"
#include "friends/AddFriendLayer.h"
#include "friends/FriendScreens.h"
#include "friends/MessageDisposelLayer.h"
#include "model/activities/WelfareMgr.h"
#include "model/guide/Mission.h"
#include "model/role/RoleHelper.h"
#include "model/world/Neighbours.h"
#include "sandbox/world/subjects.h"
#include "social/EmailSendlayer.h"
#include "social/SocialScreens.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/boxes/MessageManager.h"

namespace {

constexpr int64_t kTildaId = 1005;

/// Tilda is the demo player's friend, and Osric is at war with her.
class FriendsTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerFriendScreens();
        registerCityScreens();
        registerSocialScreens();
        Mission::setMissionPrimary({.id = 17060, .isFinished = false});
        WelfareMgr::sharedInstance()->setAllianceCoolingHelpCount(0);
    }
    Node* open(const char* name) {
        Node* screen = openScreen(name);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        return screen;
    }
    void tap(const Sight& button) { DemoPlayer::tap(button, 0.3f); }
    Lord& wantFriend(const char* name) {
        Lord& lord = addLord(name);
        EXPECT_EQ(ask(lord, "applyAddFriend", {lord.getId(), getMyRoleId()}).applyaddfriend().operatestatus(), 1);
        return lord;
    }
    static int countRequests() { return MessageManager::sharedInstance().getFriendApplyCount(); }
    static size_t countOffers() { return MessageManager::sharedInstance().getPushArray().size(); }
    bool isAtWar() { return lord().getLogin().hostilityinfo_size() > 0; }
    /// Once the client has logged in again.
    void awaitReturn() {
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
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
    tap("Tilda");
    tap("Mail");
    ASSERT_TRUE(m_oRobot.sees(a<EmailSendlayer>())) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Tilda"));
    closeScreen(m_oRobot.find<EmailSendlayer>());

    Object map;
    int64_t place = 0;
    observe(&map, "event_locate_coord", [&place](const int64_t& nodeId) { place = nodeId; });
    registerScreen("BattleMapLayer", [](const Ref<Object>&) { return Ref<Layer>(Layer::create()); });
    tap("Tilda");
    tap("Locate");
    EXPECT_EQ(place, m_oWorld.findLord(kTildaId)->getCity().nodeid());
    registerScreen("BattleMapLayer", nullptr);
}

TEST_F(FriendsTest, WhoWantsToBeAFriendIsAcceptedOrRefused) {
    const Lord& ann = wantFriend("Ann");
    const Lord& bo = wantFriend("Bo");
    EXPECT_EQ(countRequests(), 2);
    open("FriendLayer");
    tap("Requests");
    EXPECT_TRUE(m_oRobot.sees("Ann wants to be your friend.")) << m_oRobot.describeScreen();
    tap("Accept");
    EXPECT_TRUE(m_oRobot.sees("Friend added"));
    EXPECT_FALSE(m_oRobot.sees("Ann wants to be your friend."));
    EXPECT_EQ(countRequests(), 1);
    tap("Refuse");
    EXPECT_TRUE(m_oRobot.sees("No friend requests"));
    EXPECT_EQ(countRequests(), 0);
    tap("Back");
    EXPECT_TRUE(m_oRobot.sees("Ann")) << m_oRobot.describeScreen();
    EXPECT_TRUE(isFriend(lord(), ann));
    EXPECT_TRUE(isFriend(ann, lord()));
    EXPECT_FALSE(isFriend(lord(), bo));
}

TEST_F(FriendsTest, SomebodyIsFoundByNameAndAskedOnce) {
    Lord& ann = addLord("Ann");
    open("AddFriendLayer");
    tap("Search");
    EXPECT_TRUE(m_oRobot.sees("Please enter a name of 1 to 18 letters."));
    m_oRobot.tap(a<EditBox>());
    m_oRobot.type("Ann");
    m_oRobot.press(Key::Return);
    tap("Search");
    EXPECT_EQ(m_oRobot.all("Add friend").size(), 1) << m_oRobot.describeScreen();
    m_oServer.refuse("applyAddFriend", 29002);
    tap("Add friend");
    EXPECT_FALSE(m_oRobot.sees("Requested")) << "he can still be asked";
    m_oServer.mend("applyAddFriend");
    m_oRobot.wait(3);
    tap("Add friend");
    EXPECT_TRUE(m_oRobot.sees("Requested")) << m_oRobot.describeScreen();
    EXPECT_TRUE(hasAskedForFriendship(lord(), ann));
    ask(ann, "confirmAddFriend", {ann.getId(), getMyRoleId(), 0});
    EXPECT_TRUE(isFriend(lord(), ann));
}

TEST_F(FriendsTest, WhoeverLeavesTheListOfEnemiesIsStillAtWar) {
    open("FriendLayer");
    tap("Enemies");
    tap("Osric");
    tap("Remove");
    EXPECT_TRUE(m_oRobot.sees("No enemies yet")) << m_oRobot.describeScreen();
    EXPECT_NE(RoleHelper::getEnemyByRoleId(kOsricId), nullptr);
    EXPECT_TRUE(isAtWar());
    tap("Back");
    tap("Tilda");
    tap("Remove");
    EXPECT_TRUE(m_oRobot.sees("No friends yet")) << "the list of friends hears its own answers again";
    EXPECT_FALSE(isFriend(lord(), *m_oWorld.findLord(kTildaId)));
}

TEST_F(FriendsTest, ABadConnectionLeavesListsThatAreRight) {
    struct Case {
        const char* message;
        std::vector<const char*> way;
        const char* before;
        const char* after;
    };
    const Case cases[] = {{"confirmAddFriend",
                           {"Requests", "Accept"},
                           "Ann wants to be your friend.",  //
                           "No friend requests"},
                          {"deleteSidekick", {"Tilda", "Remove"}, "Tilda", "Ann"},
                          {"deleteEnemy", {"Enemies", "Osric", "Remove"}, "Osric", "No enemies yet"}};
    wantFriend("Ann");
    for (const Case& c : cases) {
        SCOPED_TRACE(c.message);
        const auto act = [&] {
            open("FriendLayer");
            for (const char* step : c.way) {
                m_oRobot.awaitReply();
                m_oRobot.wait(0.3f);
                m_oRobot.tap(step);
            }
        };
        m_oServer.refuse(c.message, 29002);
        act();
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough"))) << m_oRobot.describeScreen();
        EXPECT_TRUE(m_oRobot.sees(c.before));
        logIn("demo");

        m_oServer.hangUpAfter(c.message);
        act();
        awaitReturn();
        m_oServer.mend(c.message);
        EXPECT_TRUE(m_oRobot.sees(c.after)) << m_oRobot.describeScreen();
        EXPECT_FALSE(m_oRobot.sees(c.before));
        EXPECT_EQ(countRequests(), 0);
        logIn("demo");
    }
}

TEST_F(FriendsTest, AnEnemyWhoWantsATruceGetsAnAnswer) {
    EXPECT_EQ(openScreen("MessageDisposelLayer"), nullptr);
    m_oRobot.wait(0.3f);
    EXPECT_TRUE(m_oRobot.sees("No new messages"));

    for (int i = 0; i < 2; ++i) quarrel(m_oWorld, lord());
    m_oRobot.wait(0.3f);
    EXPECT_EQ(countOffers(), 1) << "he asks twice, and is answered once";
    Ref<Node> question(open("MessageDisposelLayer"));
    EXPECT_TRUE(m_oRobot.sees("Osric asks you for a truce.")) << m_oRobot.describeScreen();
    m_oRobot.tap(picture("SecondUIBtn/guanbin.png"));
    m_oRobot.wait(0.3f);
    EXPECT_FALSE(question->isRunning());
    EXPECT_EQ(countOffers(), 1);

    m_oServer.refuse("conformTruceReponse", 29002);
    question = Ref<Node>(open("MessageDisposelLayer"));
    tap("Accept");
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
    ask("conformTruceReponse", {getMyRoleId(), kOsricId, 1});
    DataModel::sharedInstance()->getEnemyArray().clear();
    const Ref<Node> question(open("MessageDisposelLayer"));
    tap("Refuse");
    EXPECT_FALSE(question->isRunning());
    EXPECT_EQ(countOffers(), 0);
}

TEST_F(FriendsTest, AnOfferThatCannotBeAnsweredNowLetsOthersPass) {
    const Lord& bo = addLord("Bo");
    EXPECT_EQ(ask("declareWar", {getMyRoleId(), bo.getId()}).declarewar().operatestatus(), 1);
    addEnemy(bo.getId(), "Bo");
    quarrel(m_oWorld, lord());
    truceRequest offer;
    offer.set_roleid(bo.getId());
    offer.set_rolename("Bo");
    m_oWorld.tell(lord(), offer);
    m_oRobot.wait(0.3f);
    m_oServer.refuse("conformTruceReponse", 29002);
    open("MessageDisposelLayer");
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
    const Ref<Node> question(open("MessageDisposelLayer"));
    EXPECT_TRUE(m_oRobot.sees("You have friend requests.")) << m_oRobot.describeScreen();
    Object bar;
    int entry = 0;
    observe(&bar, "event_open_object_layer", [&entry](const int& id) { entry = id; });
    tap("View");
    EXPECT_EQ(entry, 6);
    EXPECT_FALSE(question->isRunning());
}

TEST_F(FriendsTest, AllTextsHaveTheirPlace) {
    wantFriend("Ann");
    everywhere(m_oRobot, "friends", [this] { return open("FriendLayer"); });
    everywhere(m_oRobot, "friends-add", [this] { return open("AddFriendLayer"); });
    everywhere(m_oRobot, "friends-requests", [this] { return open("AnswerFriend"); });
    everywhere(m_oRobot, "friends-enemies", [this] { return open("EnemyLayer"); });
    everywhere(m_oRobot, "friends-message", [this] { return open("MessageDisposelLayer"); });
}
