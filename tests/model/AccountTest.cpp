/*
 * Checks how an account and its password survive being stored, and how the protection behind the
 * password treats damaged input. The first test loads a row with a plain password, persists it and
 * reads it back both as raw SQL text and through Account::create. The second calls protect and
 * unprotect directly. Both depend on the key in writable/device.key, which they damage or remove
 * on purpose.
 */
#include <sys/stat.h>

#include "model/role/Account.h"
#include "model/role/Protection.h"
#include "tests/localdb/DatabaseTest.h"

TEST_F(DatabaseTest, AccountsKeepTheirPasswordUnreadable) {
    package("1.0.0", "INSERT INTO account VALUES(3,'Ada','plain from before',3000000000,2);");
    ASSERT_EQ(start(), 1);
    const auto load = [] {
        Statement row = database().query("SELECT * FROM account;");
        return row.next() ? Account::create(row) : nullptr;
    };
    Ref<Account> account = load();
    EXPECT_EQ(account->getPassword(), "plain from before");
    // The value is beyond 2'147'483'647, so the time must not pass through 32 bits on its way from
    // the row.
    EXPECT_EQ(account->getMillisLast(), 3'000'000'000);
    EXPECT_TRUE(account->getRegistered());
    account->persist();
    account->persist();
    EXPECT_EQ(readText("SELECT count(*) FROM account;"), "1");
    EXPECT_EQ(readText("SELECT password FROM account;").find("plain"), std::string::npos);
    EXPECT_EQ(load()->getPassword(), "plain from before");

    const auto other = Account::create();
    other->setId(4);
    other->setUserName("Bo");
    ASSERT_EQ(database().execute("CREATE TRIGGER full BEFORE INSERT ON account BEGIN SELECT RAISE(FAIL,'full'); END;"),
              SQLITE_OK);
    // The trigger makes the insert fail, and Ada's row must survive that: the old row may only go
    // together with a successful insert.
    EXPECT_FALSE(other->replaceStored());
    EXPECT_EQ(readText("SELECT group_concat(userName) FROM account;"), "Ada");
    ASSERT_EQ(database().execute("DROP TRIGGER full;"), SQLITE_OK);
    EXPECT_TRUE(other->replaceStored());
    EXPECT_EQ(readText("SELECT group_concat(userName) FROM account;"), "Bo");
    account->replaceStored();

    // Without its key the stored text is no password, and a damaged key is replaced.
    write("writable/device.key", "cut");
    EXPECT_EQ(load()->getPassword(), "");
    // The object in memory still holds the password, so persisting it can seal the text again
    // under a new key.
    account->persist();
    EXPECT_EQ(load()->getPassword(), "plain from before");
}

TEST_F(DatabaseTest, OnlyThisInstallationReadsWhatItProtected) {
    const std::string sealed = protect("secret");
    EXPECT_EQ(unprotect(sealed), "secret");
    EXPECT_EQ(unprotect(protect("")), "");
    // Equal secrets give different stored texts, so two stored texts can't be compared to find
    // equal passwords.
    EXPECT_NE(protect("secret"), sealed);
    std::string changed = sealed;
    // Choosing the new letter by the present one guarantees that the text really changes.
    changed[20] = changed[20] == 'A' ? 'B' : 'A';
    EXPECT_FALSE(unprotect(changed));
    EXPECT_FALSE(unprotect("secret"));
    for (const char* stored :
         {"protected:", "protected:=", "protected:====", "protected:A===", "protected:\xff\xff=="}) {
        EXPECT_FALSE(unprotect(stored)) << stored;
    }

    struct stat key {};
    ASSERT_EQ(stat(path("writable/device.key").c_str(), &key), 0);
    EXPECT_EQ(key.st_mode & 0777, 0600U);
    // The key was in use a moment ago, so this also shows that unprotect does not go on with a
    // remembered one.
    std::filesystem::remove(path("writable/device.key"));
    EXPECT_FALSE(unprotect(sealed));
}
