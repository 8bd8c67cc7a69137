/*
 * Feeds pushed mails, gifts, boss rewards, sales and chat to a logged-in player and checks what
 * reaches the mail list, the backpack, the coins and the message sequences. hear() builds a push,
 * hands it to the frame handler and by default lets the game run on, so results can be read right
 * after it. takeMails() erases what it returns, so each call shows only what came since the last
 * one. Goods in a push marked offline still bring a mail, but the login has already counted them.
 */
#include "base/GameConfigs.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/TextConfig.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/social/MessageSequenceMgr.h"
#include "tests/session/PushTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(PushTest, LettersHaveTheTitlesOfTheirKinds) {
    struct Case {
        int type;
        const char* content;
        EmailType stored;
        const char* title;
        const char* sender;
    };
    // Types 1 and 9 to 13 show System as the sender whatever sendRoleName says, and type 77 is
    // stored as Notice. For types 5 to 13 the title is made from type and content: with type 10,
    // "1:70" is the player's own burned city, "0:70" a fire that is out, and "1:99" somebody
    // else's city. Content that doesn't fit, such as "9" for type 12, leaves the title from the
    // push.
    const Case cases[] = {
        {0, "hello", EmailType::None, "Apples", "Bo"},
        {1, "hello", EmailType::System, "Apples", "System"},
        {2, "hello", EmailType::Notice, "Apples", "Bo"},
        {5, "Home:2121136", EmailType{5}, "Call to arms", "Bo"},
        {6, "Home:2121136", EmailType{6}, "Call for aid", "Bo"},
        {9, "70", EmailType{9}, "Under attack", "System"},
        {10, "1:70", EmailType{10}, "Your city has burned down", "System"},
        {10, "0:70", EmailType{10}, "The fire in your city is out", "System"},
        {10, "1:99", EmailType{10}, "The city you set on fire has burned down", "System"},
        {11, "a", EmailType{11}, "News from your allies", "System"},
        {12, "1:3", EmailType{12}, "Weekly battle ranking", "System"},
        {12, "2:Riders:3", EmailType{12}, "Ranking: Riders", "System"},
        {12, "9", EmailType{12}, "Apples", "System"},
        {13, "a", EmailType{13}, "Reward", "System"},
        {77, "hello", EmailType::Notice, "Apples", "Bo"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(formatStr("%d %s", c.type, c.content));
        // The push carries two entries, and the size check below holds only if the second is
        // passed over.
        hear("sendEmail", formatStr("emailInfo { emailId: 5 sendRoleName: 'Bo' title: 'Apples' content: '%s' "
                                    "sendTime: %lld emailType: %d } emailInfo { title: 'Not read' }",
                                    c.content, kNow, c.type));
        const auto mails = getPersonalEmailArr();
        ASSERT_EQ(mails.size(), 1U);
        EXPECT_EQ(mails[0]->getType(), c.stored);
        EXPECT_EQ(mails[0]->getEmailName(), c.title);
        EXPECT_EQ(mails[0]->getRoleName(), c.sender);
        EXPECT_EQ(mails[0]->getEmailID(), 5);
        EXPECT_EQ(mails[0]->getDate(), kNow);
        takeMails();
    }
}

TEST_F(PushTest, AMailThatJustCameSurvivesALogout) {
    // With 0 seconds hear() runs no frame, so the queue is emptied by hand and the logout follows
    // at once.
    hear("sendEmail", "emailInfo { title: 'Apples' }", When::Online, 0);
    BMNotiQue::sharedInstance().postNotifications();
    logout(false);
    logIn(read(kPlayer));
    EXPECT_THAT(takeMails(), ElementsAre("Apples: "));
}

TEST_F(PushTest, GiftsAreListedInAMail) {
    const Backpack& backpack = *Backpack::sharedInstance();
    const auto& weapons = DataModel::sharedInstance()->getWeaponArray();
    const int props = backpack.getPropertyCount(15002);
    const BaseProperty& prop = *rowsOf<BaseProperty>().find(15002);
    const BaseWeapon& sword = *rowsOf<BaseWeapon>().getRows().front();
    // The word for a quality is the text at 100 plus its number, so quality 3 is read from 103.
    const std::string quality = TextConfig::getText(TextFile::PubText, 100 + sword.getQuality());
    // Two swords with different equipIds but one base id are listed together as *2, and propId 1
    // isn't listed at all.
    const std::string mail = formatStr("You have received gifts: You have received: %s *3,%s%s *2,", prop.getName(),
                                       quality, sword.getName());
    GameConfigs::shareConfigs().setToArea(1);
    // Offline goes first because it must leave the numbers alone: props + 0 and no weapons, then
    // props + 3 and two weapons. The other way round, the offline round would start from changed
    // numbers.
    for (const When when : {When::Offline, When::Online}) {
        hear(
            "sendProps",
            formatStr("props { propId: 15002 quantity: 3 } props { propId: 1 quantity: 9 } "
                      "equipments { equipId: 801 baseEquipmentId: %d } equipments { equipId: 802 baseEquipmentId: %d }",
                      sword.getId(), sword.getId()),
            when);
        EXPECT_THAT(takeMails(), ElementsAre(mail));
        EXPECT_EQ(backpack.getPropertyCount(15002), props + (when == When::Online ? 3 : 0));
        EXPECT_EQ(weapons.size(), when == When::Online ? 2U : 0U);
    }
}

TEST_F(PushTest, WhoFoughtTheBossIsRewarded) {
    struct Case {
        std::string heroes;
        const char* mail;
    };
    // The place is read from the last six digits of the node id: 2121136 gives (121,136). No name,
    // one or two choose the wording, while four bring no mail though the reward still counts. Each
    // text stops before the name of the goods, which the test appends.
    const Case cases[] = {
        {"", "The mammoth has left: The mammoth has left, but you fought bravely. Your reward: 3 × "},
        {"Bo", "The mammoth is tame: The mammoth at (121,136) is tame. First place: Bo. Your reward: 3 × "},
        {"Bo Cy",
         "The mammoth is tame: The mammoth at (121,136) is tame. First places: Bo and Cy. Your "
         "reward: 3 × "},
        {"Bo Cy Di Ed", ""},
    };
    const Backpack& backpack = *Backpack::sharedInstance();
    const std::string prop = rowsOf<BaseProperty>().find(15002)->getName();
    const auto reward = [this](const std::string& heroes, int64_t time) {
        std::string push =
            formatStr("bossNodeId: 2121136 awardTime: %lld awardInfo { propId: 15002 quantity: 3 }", time);
        for (const std::string& hero : splitStr(heroes, " ")) {
            if (!hero.empty()) push += " roleRankInfo { roleName: '" + hero + "' }";
        }
        hear("sendWorldBossAward", push);
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.heroes);
        const int props = backpack.getPropertyCount(15002);
        reward(c.heroes, getMillisServer());
        EXPECT_EQ(backpack.getPropertyCount(15002), props + 3);
        const std::vector<std::string> mails = takeMails();
        EXPECT_EQ(mails, *c.mail != 0 ? std::vector{c.mail + prop} : std::vector<std::string>());
    }
    // Counted anew, since the four cases above have added 12.
    const int props = backpack.getPropertyCount(15002);
    // A reward dated before the login, or undated but marked offline, isn't added; the same
    // undated push while online is. All three bring a mail, hence the 3 at the end.
    reward("Bo", kNow - 1000);
    const char* undated = "awardInfo { propId: 15002 quantity: 3 }";
    hear("sendWorldBossAward", undated, When::Offline);
    EXPECT_EQ(backpack.getPropertyCount(15002), props) << "the login has counted it";
    hear("sendWorldBossAward", undated);
    EXPECT_EQ(backpack.getPropertyCount(15002), props + 3);
    EXPECT_EQ(takeMails().size(), 3U);
}

TEST_F(PushTest, SoldGoodsBringCoins) {
    const int64_t coins = getMyRole()->getCoin();
    // The income is added to the coins the client already has.
    hear("resourceBuy", "buyerName: 'Bo' income: 40 sellTime: 1700000000000 sellType: 1");
    EXPECT_EQ(getMyRole()->getCoin(), coins + 40);
    EXPECT_EQ(takeMails().size(), 1U);
}

// What is said.

TEST_F(PushTest, EachChannelKeepsItsLastMessages) {
    const MessageSequenceMgr& talk = MessageSequenceMgr::sharedInstance();
    // These 201 pushes run no frames of their own; the wait of the next hear() lets them through.
    // With room for 200 the oldest goes, so the front is "2".
    for (int i = 1; i <= 201; ++i) hear("systemMessage", formatStr("msgType: 4 content: '%d'", i), When::Online, 0);
    hear("systemMessage", "msgType: 5 content: 'psst'");
    ASSERT_EQ(talk.getWorldMsgSequence().size(), 200U);
    EXPECT_EQ(talk.getWorldMsgSequence().front()->getMsgContent(), "2");
    ASSERT_EQ(talk.getUnionMsgSequence().size(), 1U);
    EXPECT_EQ(talk.getCurrentMsgInfo()->getMsgContent(), "psst");
}

TEST_F(PushTest, MessagesSayWhoSpeaksOfWhat) {
    const BaseHero& hero = *rowsOf<BaseHero>().getRows().front();
    const std::string id = std::to_string(hero.getHeroId());
    const std::string name = hero.getName();
    const auto hearInfo = [&](const std::string& fields) {
        hear("systemMessage", fields);
        return MessageSequenceMgr::sharedInstance().getCurrentMsgInfo();
    };
    // For type 6 a heroName that is a hero's id becomes that hero's name, and one that isn't, such
    // as Ajax, stays. Type 7 keeps the id as it came.
    EXPECT_EQ(hearInfo("msgType: 6 heroName: '" + id + "'")->getHeroName(), name);
    EXPECT_EQ(hearInfo("msgType: 7 heroName: '" + id + "'")->getHeroName(), id);
    EXPECT_EQ(hearInfo("msgType: 6 heroName: 'Ajax'")->getHeroName(), "Ajax");
    // The text format turns the escape into a real line break, which type 4 shows as a space and
    // type 6 keeps.
    EXPECT_EQ(hearInfo("msgType: 4 content: 'a\\nb'")->getMsgContent(), "a b");
    EXPECT_EQ(hearInfo("msgType: 6 content: 'a\\nb'")->getMsgContent(), "a\nb");
    EXPECT_EQ(hearInfo("msgType: 4 titles: 2 mapType: 2")->getMsgTitle(), "Lord of the Plains");
    EXPECT_EQ(hearInfo("msgType: 4 titles: 2 mapType: 4")->getMsgTitle(), "Warlord");
    // Without a sendTime the message takes the server's present time.
    EXPECT_EQ(hearInfo("msgType: 4")->getMsgTime(), getTimeFormat(getMillisServer()));
    EXPECT_EQ(hearInfo(formatStr("msgType: 4 sendTime: %lld", kNow))->getMsgTime(), getTimeFormat(kNow));
    EXPECT_THAT(hearInfo("msgType: 4 bossNodeId: 8 bossNodeId: 9")->getVecBossNodeId(), ElementsAre(8, 9));
}
