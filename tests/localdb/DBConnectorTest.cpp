/*
 * Checks how the game's local database is installed, updated and repaired, and how settings and
 * texts pass through it. A test packages a database of some version, calls start() and reads
 * single values back; then it harms the writable copy, the package or the disk and starts again.
 * Child processes stand for updates that are cut short, and FailingDisk for writes and reads that
 * go wrong. The recurring rule is that the player's own values outlive an update or a failure, and
 * that start() returns 1 again afterwards.
 */
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "base/BMLog.h"
#include "base/SdkMgr.h"
#include "localdb/Settings.h"
#include "localdb/SqlFunctions.h"
#include "tests/localdb/DatabaseTest.h"
#include "tests/localdb/FailingDisk.h"

namespace {

// These values differ from the packaged ones, where music is '1', the language is '2' and there is
// no account. A check can therefore tell a kept value from a fresh one.
constexpr const char* kPlayersOwn =
    "UPDATE settings SET value='0' WHERE key='isBgMusicOn';"
    "UPDATE settings SET value='4' WHERE key='languageId';"
    "INSERT INTO account VALUES(7,'Ada','secret',5,1);";

// Runs the statements one by one, cutting after each semicolon. A semicolon inside a literal would
// cut too early, and text after the last one is not run: of "A;B" only "A;" is.
void execute(const std::string& sql) {
    std::string_view rest = sql;
    while (rest.find(';') != rest.npos) {
        const size_t end = rest.find(';') + 1;
        ASSERT_EQ(database().execute(rest.substr(0, end)), SQLITE_OK);
        rest.remove_prefix(end);
    }
}

}  // namespace

/// The program's database, enciphered as the packaged one is.
class ConnectorTest : public DatabaseTest {
protected:
    void SetUp() override {
        DatabaseTest::SetUp();
        // This must follow the base set-up, which ends by turning the cipher off.
        encipher("between the lines");
    }
};

TEST_F(ConnectorTest, FirstStartCopiesThePackagedDatabaseAndLaterOnesKeepIt) {
    package("1.0.7");
    EXPECT_EQ(start(), 1);
    execute("UPDATE settings SET value='0' WHERE key='isBgMusicOn';");
    EXPECT_EQ(start(), 1);
    EXPECT_EQ(readText("SELECT value FROM settings WHERE key='isBgMusicOn';"), "0");
}

TEST_F(ConnectorTest, NewVersionKeepsTheSettingsAndTheGamesOwnAccount) {
    for (const bool ownAccounts : {false, true}) {
        // This flag decides whether the account survives the update: with it "Ada" is kept,
        // without it the table comes up empty.
        SdkMgr::sharedInstance().setUsePlatformBm(ownAccounts);
        package("1.0.7");
        // The second round needs a first start of its own, so nothing of the first round may be
        // left.
        std::filesystem::remove_all(path("writable"));
        std::filesystem::create_directories(path("writable"));
        ASSERT_EQ(start(), 1);
        execute(kPlayersOwn);
        package("1.0.8");
        EXPECT_EQ(start(), 1);
        EXPECT_EQ(readText("SELECT value FROM settings WHERE key='version';"), "1.0.8");
        EXPECT_EQ(readText("SELECT value FROM settings WHERE key='isBgMusicOn';"), "0");
        // The language isn't carried over. The '4' set above gives way to the '2' of the new
        // package, while the music setting stays.
        EXPECT_EQ(readText("SELECT value FROM settings WHERE key='languageId';"), "2");
        EXPECT_EQ(readText("SELECT userName FROM account;"), ownAccounts ? "Ada" : "nothing");
    }
    // The manager is shared by the whole process, so the flag is put back for the tests that
    // follow.
    SdkMgr::sharedInstance().setUsePlatformBm(false);
}

TEST_F(ConnectorTest, UnreadableCopiesAreReplaced) {
    package("1.0.7");
    ASSERT_EQ(start(), 1);
    const auto good = files().read(path("writable/VLConfig.db"));
    // An empty file, plain text, a database cut in half and 8192 bytes of one letter: each has to
    // be replaced by the packaged copy.
    const std::string broken[] = {"", "no database at all", good->substr(0, good->size() / 2), std::string(8192, 'x')};
    for (const std::string& bytes : broken) {
        database().close();
        write("writable/VLConfig.db", bytes);
        EXPECT_EQ(start(), 1) << bytes.size() << " bytes";
    }
    // The last case is a sound database under another passphrase. The cipher is switched only
    // while the file is made and then switched back, so that start() meets a file it has no key
    // for.
    database().close();
    encipher("another passphrase");
    makeDatabase("writable/VLConfig.db", "CREATE TABLE settings(key TEXT, value TEXT);");
    encipher("between the lines");
    EXPECT_EQ(start(), 1);
}

TEST_F(ConnectorTest, BrokenPackageKeepsTheOldDatabase) {
    package("1.0.7");
    ASSERT_EQ(start(), 1);
    execute(kPlayersOwn);
    // The package announces 1.0.8 but its database can't be read, and further down it is missing
    // altogether. The account would be lost in a completed update, because the platform flag is
    // off here, so finding "Ada" proves that the old file is still in use.
    write("package/data/DBVersions.txt", "[1.0.8]");
    write("package/data/VLConfig.db", "half a file");
    EXPECT_EQ(start(), 1);
    EXPECT_EQ(readText("SELECT userName FROM account;"), "Ada");
    std::filesystem::remove(path("package/data/VLConfig.db"));
    EXPECT_EQ(start(), 1);
    EXPECT_EQ(readText("SELECT userName FROM account;"), "Ada");
}

// A child process brings the update as far as the limit lets it: files can't grow beyond it, as on a full disk.
TEST_F(DatabaseTest, FullDiskLeavesTheOldOrTheNewDatabaseWhole) {
    package("1.0.7");
    ASSERT_EQ(start(), 1);
    execute("UPDATE settings SET value='0' WHERE key='isBgMusicOn';");
    // SQLite connections must not be carried through a fork, so the parent closes its own first.
    database().close();
    package("1.0.8", "CREATE TABLE filler(x); INSERT INTO filler VALUES(zeroblob(60000));");
    // The blob of 60000 bytes alone exceeds the first four limits, so the new file can't be
    // completed under them.
    for (const rlim_t limit : {0, 100, 8192, 40000, 65536}) {
        const pid_t child = fork();
        if (child == 0) {
            // By default this signal would end the child at the first write beyond the limit.
            // Ignored, it lets the write fail with an error that the program has to deal with.
            std::signal(SIGXFSZ, SIG_IGN);
            const rlimit most{limit, limit};
            setrlimit(RLIMIT_FSIZE, &most);
            database().initAndOpenDB();
            // _exit leaves without running the exit handlers and destructors that the child has
            // inherited from the test program.
            _exit(0);
        }
        waitpid(child, nullptr, 0);
        // The file is opened directly and not through start(), which could mend it and hide what
        // the child has left behind.
        Database found;
        ASSERT_TRUE(found.open(path("writable/VLConfig.db"), m_oStrPassphrase));
        EXPECT_EQ(found.checkStatus(), DBStatus::Good) << "at " << limit;
        Statement value = found.query("SELECT value FROM settings WHERE key='isBgMusicOn';");
        ASSERT_TRUE(value.next());
        EXPECT_EQ(value.getText(0), "0") << "at " << limit;
    }
    EXPECT_EQ(start(), 1);
    EXPECT_EQ(readText("SELECT value FROM settings WHERE key='version';"), "1.0.8");
}

// Each round kills the update a little later, until one comes to its end.
TEST_F(DatabaseTest, KilledUpdatesLeaveTheOldOrTheNewDatabaseWhole) {
    package("1.0.7");
    ASSERT_EQ(start(), 1);
    execute("UPDATE settings SET value='0' WHERE key='isBgMusicOn';");
    database().close();
    package("1.0.8");
    // As a wait status this value reads as "ended by a signal", so the loop is entered before any
    // child has run.
    int status = SIGKILL;
    // The delay grows by 300 microseconds and a tenth of itself: 0, 300, 630, 993 and so on. The
    // loop ends when a child exits by itself before the signal reaches it.
    for (useconds_t delay = 0; WIFSIGNALED(status); delay += 300 + delay / 10) {
        // No round may start with a version file that the one before has left.
        std::filesystem::remove(path("writable/DBVersions.txt"));
        const pid_t child = fork();
        if (child == 0) {
            database().initAndOpenDB();
            _exit(0);
        }
        usleep(delay);
        // A child that has already ended keeps its process id until waitpid() collects it, so the
        // signal can't hit another process.
        kill(child, SIGKILL);
        waitpid(child, &status, 0);
        Database found;
        ASSERT_TRUE(found.open(path("writable/VLConfig.db"), ""));
        Statement value = found.query("SELECT value FROM settings WHERE key='isBgMusicOn';");
        ASSERT_TRUE(value.next()) << "after " << delay;
        EXPECT_EQ(value.getText(0), "0") << "after " << delay;
    }
    EXPECT_EQ(start(), 1);
    EXPECT_EQ(readText("SELECT value FROM settings WHERE key='version';"), "1.0.8");
}

TEST_F(DatabaseTest, ADiskThatFailsOnceLosesNothing) {
    SdkMgr::sharedInstance().setUsePlatformBm(true);
    BMLog::setConsole([](const std::string&) {});
    package("1.0.7");
    ASSERT_EQ(start(), 1);
    execute(kPlayersOwn);
    database().close();
    // This copy is the common starting point: each round below puts it back, so failures don't add
    // up.
    std::filesystem::copy(path("writable"), path("before"));
    // The first version equals the installed one, so it covers a plain start, and the second
    // covers an update.
    for (const std::string version : {"1.0.7", "1.0.8"}) {
        package(version);
        bool hasFailed = true;
        // The disk fails one operation later in each round, until a start and a close get through
        // without reaching the failure.
        for (int operations = 0; hasFailed; ++operations) {
            SCOPED_TRACE(version + " after " + std::to_string(operations));
            std::filesystem::remove_all(path("writable"));
            std::filesystem::copy(path("before"), path("writable"));
            {
                // The failing disk lives only in this block, so the start after it runs on a sound
                // one. Closing belongs inside, because it may write too, and hasFailed() has to be
                // asked before the object is gone.
                const FailingDisk disk(operations);
                start();
                database().close();
                hasFailed = disk.hasFailed();
            }
            EXPECT_EQ(start(), 1);
            EXPECT_EQ(readText("SELECT value FROM settings WHERE key='version';"), version);
            EXPECT_EQ(readText("SELECT value FROM settings WHERE key='isBgMusicOn';"), "0");
            EXPECT_EQ(readText("SELECT userName FROM account;"), "Ada");
            // Only another version resets it.
            EXPECT_EQ(readText("SELECT value FROM settings WHERE key='languageId';"), version == "1.0.7" ? "4" : "2");
        }
    }
    BMLog::setConsole(nullptr);
    SdkMgr::sharedInstance().setUsePlatformBm(false);
}

TEST_F(ConnectorTest, AFailingDiskDoesNotMakeTheKeyAWrongOne) {
    package("1.0.7");
    for (int operations = 0; operations < 8; ++operations) {
        const FailingDisk disk(operations);
        Database file;
        file.open(path("package/data/VLConfig.db"), m_oStrPassphrase);
        // Opening may succeed or fail in some other way. Only the verdict that belongs to a wrong
        // key or a foreign file is ruled out.
        EXPECT_NE(file.checkStatus(), DBStatus::NoDatabase) << "after " << operations;
    }
}

// Each page of the file in turn is lost.
TEST_F(DatabaseTest, DamagedPlacesAreReplacedAndTheRestIsKept) {
    // With the flag on, the account is worth keeping, so its loss can be traced to the damaged
    // page alone.
    SdkMgr::sharedInstance().setUsePlatformBm(true);
    package("1.0.7",
            "CREATE TABLE base_filler(x); INSERT INTO base_filler VALUES(zeroblob(9000)),(zeroblob(9000));"
            "CREATE TABLE email(x); INSERT INTO email VALUES(zeroblob(3000)),(zeroblob(3000));");
    ASSERT_EQ(start(), 1);
    execute(kPlayersOwn);
    // The root page tells which damaged page hits which table. These tables are small enough to
    // have no other page for their rows.
    const auto getPage = [](const std::string& table) {
        return std::stoul(readText("SELECT rootpage FROM sqlite_master WHERE name='" + table + "';"));
    };
    const size_t settings = getPage("settings");
    const size_t account = getPage("account");
    database().close();
    const std::string whole = files().read(path("writable/VLConfig.db")).value_or("");
    constexpr size_t kPage = 4096;
    for (size_t page = 1; page <= whole.size() / kPage; ++page) {
        SCOPED_TRACE(page);
        std::string damaged = whole;
        // Pages count from 1, so page 1 covers the bytes 0 to 4095 and page 2 begins at 4096.
        damaged.replace((page - 1) * kPage, kPage, kPage, '\xff');
        database().close();
        write("writable/VLConfig.db", damaged);
        EXPECT_EQ(start(), 1);
        // Whoever opens the mailbox finds out about it.
        readText("SELECT sum(length(x)) FROM email;");
        // The first start may not notice a damaged mailbox. Reading it brings the damage to light,
        // and this start has to mend it.
        EXPECT_EQ(start(), 1);
        // Both fillers come back whole, whichever page was hit: twice 9000 and twice 3000 bytes.
        EXPECT_EQ(readText("SELECT sum(length(x)) FROM base_filler;"), "18000");
        EXPECT_EQ(readText("SELECT sum(length(x)) FROM email;"), "6000");
        EXPECT_EQ(readText("SELECT value FROM settings WHERE key='isBgMusicOn';"),
                  page == 1 || page == settings ? "1" : "0");
        EXPECT_EQ(readText("SELECT userName FROM account;"), page == 1 || page == account ? "nothing" : "Ada");
    }
    SdkMgr::sharedInstance().setUsePlatformBm(false);
}

TEST_F(DatabaseTest, TextsFromOutsideAreValuesOnly) {
    package("1.0.7");
    ASSERT_EQ(start(), 1);
    Settings settings;
    settings.loadSettings();
    // Quotes, a semicolon, a comment mark, a percent sign and letters beyond ASCII would each
    // change a statement or a format they were pasted into.
    const std::string odd = "100% 'sure'; DROP TABLE settings; -- \"城\"";
    settings.setValueForKey(odd, "isBgMusicOn");
    settings.loadSettings();
    EXPECT_EQ(settings.getStringForKey("isBgMusicOn"), odd);
    EXPECT_EQ(updateData("settings", {{"value", odd}}, {{"key", "languageId"}}), SQLITE_OK);
    const auto rows = getDataByKey("settings", {{"value", odd}, {"key", "languageId"}}, TYPE::Every);
    ASSERT_EQ(rows.size(), 1U);
    EXPECT_EQ(rows[0].at("value"), odd);
    // Either condition is enough here, and the odd text now stands in two rows: isBgMusicOn and
    // languageId.
    EXPECT_EQ(getDataByKey("settings", {{"value", odd}}, TYPE::Any).size(), 2U);
    EXPECT_TRUE(getAllDataByTable("no_such_table").empty());
}

TEST_F(DatabaseTest, SettingsWithoutRowLastUntilTheEnd) {
    package("1.0.7");
    ASSERT_EQ(start(), 1);
    Settings settings;
    settings.loadSettings();
    settings.setValueForKey("12abc", "unlisted");
    // The number is read from the leading digits, so "12abc" gives 12. After reloading there is no
    // such key, which gives -1 and false.
    EXPECT_EQ(settings.getIntForKey("unlisted"), 12);
    EXPECT_TRUE(settings.getBoolForKey("unlisted"));
    settings.loadSettings();
    EXPECT_EQ(settings.getIntForKey("unlisted"), -1);
    EXPECT_FALSE(settings.getBoolForKey("unlisted"));
}
