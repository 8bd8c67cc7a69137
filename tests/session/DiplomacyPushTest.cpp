/*
 * Hears declarations of war and offers and answers of truce, and checks the list of enemies, the
 * mails and the messages that wait for an answer. A war stays in the list until a truce is
 * accepted, and offers of truce go once there is no war that they could end.
 */
#include "model/role/RoleHelper.h"
#include "model/social/MessageCentre.h"
#include "model/world/Neighbours.h"
#include "tests/session/PushTest.h"

using testing::ElementsAre;

TEST_F(PushTest, WarsBeginAndEnd) {
    hear("declareWar", "roleId: 8 roleName: 'Cy'");
    const Enemy* enemy = RoleHelper::getEnemyByRoleId(8);
    ASSERT_NE(enemy, nullptr);
    EXPECT_FALSE(enemy->getIsValidated());
    EXPECT_THAT(takeMails(), ElementsAre("War!: Cy has declared war on you. Guard your city!"));

    // Here requestType is a yes or no. A refusal only brings news and keeps the enemy; an
    // acceptance also takes him off the list.
    hear("conformTruceReponse", "reponserName: 'Cy' requestType: false");
    EXPECT_TRUE(hearsNews("Your offer of truce has been refused."));
    EXPECT_NE(RoleHelper::getEnemyByRoleId(8), nullptr);
    hear("conformTruceReponse", "reponserName: 'Cy' requestType: true");
    EXPECT_TRUE(hearsNews("Your offer of truce has been accepted."));
    EXPECT_EQ(RoleHelper::getEnemyByRoleId(8), nullptr);
}

TEST_F(PushTest, AWarThatTheLoginToldOfIsNotASecondOne) {
    // Role 9 is an enemy since the login, so the push must not add him a second time, though its
    // mail still comes.
    const size_t wars = DataModel::sharedInstance()->getEnemyArray().size();
    hear("declareWar", "roleId: 9 roleName: 'Bo'", When::Offline);
    EXPECT_EQ(DataModel::sharedInstance()->getEnemyArray().size(), wars);
    EXPECT_EQ(takeMails().size(), 1U);
}

TEST_F(PushTest, AnOfferOfTruceWaitsForAnAnswer) {
    hear("truceRequest", "roleId: 9 roleName: 'Bo'");
    const auto& messages = MessageCentre::sharedInstance().getPushArray();
    ASSERT_EQ(messages.size(), 1U);
    EXPECT_EQ(messages[0]->getId(), 9);
    EXPECT_EQ(messages[0]->getName(), "Bo");
}

TEST_F(PushTest, OnlyOffersOfTruceEndWithTheirWar) {
    MessageCentre& centre = MessageCentre::sharedInstance();
    // Two messages come from role 77, with whom there is no war. Type 0 is an offer of truce and
    // has to go; type 1 is something else and has to stay.
    for (const int type : {0, 1}) {
        const auto message = MessagePush::create();
        message->setId(77);
        message->setType(type);
        centre.insertPushArray(message);
    }
    dropSettledOffers();
    ASSERT_EQ(centre.getPushArray().size(), 1U);
    EXPECT_EQ(centre.getPushArray()[0]->getType(), 1);
}
