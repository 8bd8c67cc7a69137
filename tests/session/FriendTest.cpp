/*
 * Covers both sides of a friendship, the requests of others and the player's own, and the card
 * that shows another lord. Pushes are heard directly, while the player's own requests go through
 * Responser to a test server whose answers are set beforehand. The robot lets time pass so that an
 * answer can arrive, and then looks at the screen.
 */
#include "model/social/MessageCentre.h"
#include "session/Responser.h"
#include "tests/session/PushTest.h"

using testing::ElementsAre;

namespace {

/// Another lord's card, as far as it matters here.
class Card : public Layer {
public:
    // Keeps the lord it is made for, so that the test can read what the answer has filled in.
    static Ref<Card> create(const Ref<Role>& lord) {
        auto card = make<Card>();
        card->m_pLord = lord;
        return card;
    }
    Ref<Role> m_pLord;
};

}  // namespace

TEST_F(PushTest, WhoWantsToBeAFriendWaitsOnce) {
    // The count is taken before, as some may be waiting already. The same requester, heard twice,
    // must add only one.
    const int waiting = MessageCentre::sharedInstance().getFriendApplyCount();
    hear("applyAddFriend", "requesterId: 8 requesterName: 'Cy'");
    hear("applyAddFriend", "requesterId: 8 requesterName: 'Cy'", When::Offline);
    EXPECT_EQ(MessageCentre::sharedInstance().getFriendApplyCount(), waiting + 1);
}

TEST_F(PushTest, OthersAnswerTheWishForFriendship) {
    hear("confirmAddFriend", "responserId: 8 responserName: 'Cy' responserType: 0");
    EXPECT_THAT(takeMails(), ElementsAre("Friend added: Cy is your friend now."));
    hear("confirmAddFriend", "responserId: 8 responserName: 'Cy' responserType: 1");
    EXPECT_THAT(takeMails(), ElementsAre("Friend request refused: Cy does not want to be your friend."));
}

TEST_F(PushTest, ThePlayerIsToldWhatBecameOfHisWish) {
    constexpr std::pair<int, const char*> kAnswers[] = {{1, "Friend request sent."},
                                                        {14000, "Your friends list is full."},
                                                        {14003, "You are friends already."},
                                                        {14004, "You have sent this request already."}};
    for (const auto& [status, text] : kAnswers) {
        // Sets the status of the answer, which may also be 1, the one for success.
        m_oServer.refuse("applyAddFriend", status);
        Responser::sharedInstance()->reqApplyFriend(8);
        m_oRobot.wait(0.2f);
        EXPECT_TRUE(m_oRobot.sees(text));
    }
    // Throws away the requests made so far, so that the check below speaks only of the one to
    // himself. That one is turned down before anything is sent.
    takeRequests();
    Responser::sharedInstance()->reqApplyFriend(getMyRoleId());
    m_oRobot.wait(0.2f);
    EXPECT_TRUE(m_oRobot.sees("You can't be your own friend."));
    EXPECT_TRUE(takeRequests().empty());
}

TEST_F(PushTest, ACardOpensOverItsScreenWhileThatIsThere) {
    registerScreen<Card>("ShowRoleInfoLayer");
    std::string lords = "roleInfo { name: 'Cy' level: 9 powerTotal: 70 }";
    // The answer starts as a copy of the request and so keeps its keys. The text is caught by
    // reference, so what lords holds when a request comes decides the answer.
    m_oServer.replace("getRoleInfo", [&lords](const args& request) {
        args reply = request;
        google::protobuf::TextFormat::ParseFromString("operateStatus: 1 " + lords, reply.mutable_getroleinfo());
        return reply;
    });
    // The returned Ref keeps the screen alive for the caller even after it has left the stage.
    const auto ask = [] {
        const auto screen = make<Layer>();
        stage().getRootLayer()->add(screen);
        Responser::reqGetRoleInfo(screen.get(), 8);
        return screen;
    };
    const auto screen = ask();
    m_oRobot.wait(0.2f);
    const Card* card = m_oRobot.find<Card>();
    ASSERT_NE(card, nullptr);
    EXPECT_EQ(card->getParent(), screen.get());
    EXPECT_EQ(card->m_pLord->getName(), "Cy");
    EXPECT_EQ(card->m_pLord->getPower(), 70);
    // The card is a child of the screen and leaves with it. Otherwise the next search would find
    // this old card.
    screen->removeFromParent();

    // The screen is gone before the answer comes, so no card may open.
    ask()->removeFromParent();
    m_oRobot.wait(0.2f);
    EXPECT_EQ(m_oRobot.find<Card>(), nullptr);
    // The answer now says success but holds no lord, and again no card may open, although the
    // screen is there.
    lords.clear();
    ask();
    m_oRobot.wait(0.2f);
    EXPECT_EQ(m_oRobot.find<Card>(), nullptr);
}
