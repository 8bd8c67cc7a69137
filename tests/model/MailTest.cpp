/*
 * Stores mails in a real database and checks which of them remain when a category is full, when
 * they are too old, and after a restart. Uncollected texts, uncollected reports and collected
 * mails are limited separately, and each player has his own. Tests put rows there with fill or
 * save mails through persist and storeMails, then read the lists back. A second call of start
 * stands for a restart, and the clock stands still at kNow so that ages are exact.
 */
#include "base/BMClock.h"
#include "base/TimeText.h"
#include "localdb/Settings.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/social/MailLimits.h"
#include "model/social/MailStore.h"
#include "protocol/VLProtocol.pb.h"
#include "tests/localdb/DatabaseTest.h"

namespace {

constexpr int64_t kNow = 1'700'000'000'000;

}  // namespace

class MailTest : public DatabaseTest {
protected:
    void SetUp() override {
        DatabaseTest::SetUp();
        package("1.0.0",
                "CREATE TABLE email(id INTEGER PRIMARY KEY,emailID,type,collect,read,roleID,roleName,name,content,"
                "reportData BLOB,date,serverID,playerID);");
        ASSERT_EQ(start(), 1);
        Settings::sharedInstance().loadSettings();
        BMClock::sharedInstance().setDeviceClock([] { return kNow; });
        loginAs(7);
    }
    void TearDown() override {
        DataModel::purge();
        BMClock::sharedInstance().reset();
        DatabaseTest::TearDown();
    }
    // Replaces the whole DataModel. Called again in the middle of a test, it switches to another
    // player, whose mails are then the ones listed.
    static void loginAs(int64_t roleId) {
        auto role = Role::create();
        role->setId(roleId);
        DataModel::createInstance()->setRole(role);
    }
    static Ref<Email> makeMail(EmailType type, int64_t date, const std::string& title = "") {
        auto mail = Email::create();
        mail->setType(type);
        mail->setDate(date);
        mail->setEmailName(title);
        return mail;
    }
    /// Puts rows there without the limits.
    static void fill(int count, EmailType type, bool collected, int64_t firstDate) {
        // One transaction holds all the rows. They are unread, belong to player 7, and their dates
        // rise by one millisecond each, so the oldest date left tells how many were dropped.
        database().execute("BEGIN;");
        for (int i = 0; i < count; ++i) {
            database().execute("INSERT INTO email VALUES(NULL,0,?,?,0,0,'','','',NULL,?,0,7);",
                               {type, collected, firstDate + i});
        }
        database().execute("COMMIT;");
    }
    // The lists run from newest to oldest, so the last entry is the oldest. The list must not be
    // empty.
    static int64_t oldest(const std::vector<Ref<Email>>& mails) { return mails.back()->getDate(); }
};

TEST_F(MailTest, FullCategoriesLoseTheirOldestMailsOnly) {
    fill(120, EmailType::Notice, false, kNow - 1000);
    fill(100, EmailType::Report, false, kNow - 1000);
    fill(3, EmailType::Notice, true, kNow - 1000);
    makeMail(EmailType::Notice, kNow)->persist();
    EXPECT_EQ(getPersonalEmailArr().size(), 100U);
    // 120 + 1 notices are 21 too many: the offsets 0 to 20 are gone and 21 is the oldest.
    EXPECT_EQ(oldest(getPersonalEmailArr()), kNow - 1000 + 21);
    EXPECT_EQ(getBattleEmailArr().size(), 100U);
    EXPECT_EQ(getCollectEmailArr().size(), 3U);

    makeMail(EmailType::Report, kNow)->persist();
    EXPECT_EQ(getBattleEmailArr().size(), 100U);
    EXPECT_EQ(oldest(getBattleEmailArr()), kNow - 1000 + 1);

    // Marking a mail as read makes no room.
    const Ref<Email> known = getPersonalEmailArr().front();
    known->setRead(true);
    known->persist();
    EXPECT_EQ(getPersonalEmailArr().size(), 100U);
    EXPECT_TRUE(getPersonalEmailArr().front()->getRead());
}

TEST_F(MailTest, LimitsHoldThroughRestarts) {
    fill(100, EmailType::Notice, false, kNow - 1000);
    fill(100, EmailType::Report, false, kNow - 1000);
    fill(51, EmailType::Notice, true, kNow - 1000);
    ASSERT_EQ(start(), 1);
    EXPECT_EQ(getPersonalEmailArr().size(), 100U);
    EXPECT_EQ(getBattleEmailArr().size(), 100U);
    EXPECT_EQ(getCollectEmailArr().size(), 51U);
    makeMail(EmailType::BattleNotice, kNow)->persist();
    makeMail(EmailType::Report, kNow)->persist();
    const Ref<Email> wanted = getPersonalEmailArr().back();
    // The mail is marked, room is made, and only then is it saved. The 51 collected mails lose
    // their oldest and gain this one, which leaves 51.
    wanted->setCollect(true);
    checkCollectEmail_();
    wanted->persist();

    ASSERT_EQ(start(), 1);
    // A notice of a battle takes a text's place, and is then shown among the reports.
    EXPECT_EQ(getPersonalEmailArr().size(), 98U);
    EXPECT_EQ(getBattleEmailArr().size(), 100U);
    // The new report pushed out offset 0, and the notice of the battle offset 1.
    EXPECT_EQ(oldest(getBattleEmailArr()), kNow - 1000 + 2);
    EXPECT_EQ(getCollectEmailArr().size(), 51U);
    EXPECT_EQ(oldest(getCollectEmailArr()), kNow - 1000 + 1);
    // 98 texts and 100 reports. The collected mails are unread too but are not counted.
    EXPECT_EQ(getUnreadEmailCount(), 198);
}

TEST_F(MailTest, OfManyMailsAtOnceTheNewestStay) {
    fill(60, EmailType::Notice, false, kNow - 1000);
    fill(3, EmailType::Report, false, kNow - 9000);
    std::vector<Ref<Email>> mails;
    for (int i = 0; i < 70; ++i) mails.push_back(makeMail(EmailType::System, kNow + i, "It's \"new\""));
    storeMails(mails);
    ASSERT_EQ(getPersonalEmailArr().size(), 100U);
    EXPECT_EQ(getPersonalEmailArr().front()->getEmailName(), "It's \"new\"");
    // 60 + 70 mails are 30 too many, so the notices with the offsets 0 to 29 are gone.
    EXPECT_EQ(oldest(getPersonalEmailArr()), kNow - 1000 + 30);
    // Now the batch alone exceeds the limit, and its first 70 mails have been stored before.
    for (int i = 0; i < 500; ++i) mails.push_back(makeMail(EmailType::System, kNow));
    storeMails(mails);
    EXPECT_EQ(getPersonalEmailArr().size(), 100U);
    EXPECT_EQ(getBattleEmailArr().size(), 3U);
}

TEST_F(MailTest, AReportThatHadToMakeRoomCanStillBeSaved) {
    fill(100, EmailType::Report, false, kNow - 1000);
    // This reference keeps the mail alive after its row is gone, as when a player is still looking
    // at it.
    const Ref<Email> shown = getBattleEmailArr().back();
    makeMail(EmailType::Report, kNow)->persist();
    ASSERT_FALSE(shown->isStored());
    // Collecting writes the dropped report anew. It joins the collection, so the hundred
    // uncollected reports all stay.
    switchCollected(*shown);
    EXPECT_TRUE(shown->isStored());
    EXPECT_EQ(getCollectEmailArr().size(), 1U);
    EXPECT_EQ(getBattleEmailArr().size(), 100U);
}

TEST_F(MailTest, OtherRolesMailsStay) {
    fill(100, EmailType::Notice, false, kNow - 1000);
    loginAs(8);
    EXPECT_TRUE(getPersonalEmailArr().empty());
    makeMail(EmailType::Notice, kNow)->persist();
    EXPECT_EQ(getPersonalEmailArr().size(), 1U);
    loginAs(7);
    EXPECT_EQ(getPersonalEmailArr().size(), 100U);
}

TEST_F(MailTest, MailsExpireAfterFortyDays) {
    constexpr int64_t kLimit = kNow - 40 * kMillisOfDay;
    // The two dates are kLimit - 1 and kLimit. A mail of exactly forty days stays; one that is a
    // millisecond older goes, although it is collected.
    fill(2, EmailType::Notice, true, kLimit - 1);
    makeMail(EmailType::Notice, kNow)->persist();
    ASSERT_EQ(getCollectEmailArr().size(), 1U);
    EXPECT_EQ(getCollectEmailArr()[0]->getDate(), kLimit);
}

TEST_F(MailTest, ReportsAndTextsComeBackAsTheyWere) {
    // Quotes, a percent sign, the start of an SQL comment, a line break and a multi-byte character
    // must all come back from the database unchanged.
    const std::string odd = "It's 100% \"theirs\"; --\n城";
    auto report = makeMail(EmailType::Report, kNow, odd);
    args battle;
    battle.set_servicekey(3);
    battle.mutable_battleend()->set_battleid(99);
    report->setArgs(battle);
    report->persist();
    makeMail(EmailType::Notice, kNow, odd)->persist();

    ASSERT_EQ(start(), 1);
    ASSERT_EQ(getBattleEmailArr().size(), 1U);
    const Ref<Email> stored = getBattleEmailArr()[0];
    EXPECT_EQ(stored->getArgs().battleend().battleid(), 99);
    EXPECT_EQ(stored->getEmailName(), odd);
    EXPECT_EQ(getPersonalEmailArr()[0]->getEmailName(), odd);
    // Saving a report that was itself loaded must not lose its battle data, which is read again
    // from the collection below.
    stored->setCollect(true);
    stored->persist();
    ASSERT_EQ(getCollectEmailArr().size(), 1U);
    EXPECT_EQ(getCollectEmailArr()[0]->getArgs().battleend().battleid(), 99);
    stored->erase();
    EXPECT_TRUE(getCollectEmailArr().empty());
}
