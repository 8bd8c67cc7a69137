/*
 * Gives each test a packaged database and a writable folder inside a temporary place of its own,
 * and points the shared file, configuration and database objects there. A test calls package() to
 * lay out a version, start() to open the database as the program would, and readText() to look
 * inside. The passphrase set by encipher() applies both to the files made here and to the
 * program's database, so it has to be set before package().
 */
#pragma once

#include <gtest/gtest.h>
#include <sqlite3.h>

#include <filesystem>
#include <string>

#include "base/GameConfigs.h"
#include "engine/io/Files.h"
#include "localdb/DBConnector.h"
#include "tests/TestFolder.h"

/// A packaged database and a writable folder of the test's own.
class DatabaseTest : public testing::Test {
protected:
    void SetUp() override {
        std::filesystem::create_directory(path("writable"));
        files().setPackageRoot(path("package"));
        files().setSearchPaths({""});
        files().setWritablePath(path("writable"));
        // This comes last, because it writes into the package and loads the configuration through
        // the roots set above.
        encipher("");
    }
    // The shared database outlives the test, so it is closed before its folder goes.
    void TearDown() override { database().close(); }

    /// Databases are enciphered from now on. Most tests do without, which is much faster.
    void encipher(const std::string& passphrase) {
        m_oStrPassphrase = passphrase;
        write("package/ipad/config.ini", passphrase.empty() ? "[no_encrypt]"
                                                            : "[no_encrypt]<BaseConfig><sqliteEncrypt>true"
                                                              "</sqliteEncrypt></BaseConfig>");
        // The configuration is loaded after the file has been written, so that it takes up the new
        // cipher setting.
        GameConfigs::shareConfigs().load("ipad");
        database().setPassphrase(passphrase);
    }

    std::string path(const std::string& name) const { return m_oFolder / name; }
    void write(const std::string& name, const std::string& bytes) const {
        ASSERT_TRUE(files().write(path(name), bytes));
    }

    /// Makes a database of these statements.
    void makeDatabase(const std::string& name, const std::string& sql) const {
        std::filesystem::remove(path(name));
        // To SQLite an empty file is a valid database without tables.
        write(name, "");
        Database made;
        ASSERT_TRUE(made.open(path(name), m_oStrPassphrase));
        std::string_view rest = sql;
        while (rest.find(';') != rest.npos) {
            const size_t end = rest.find(';') + 1;
            ASSERT_EQ(made.execute(rest.substr(0, end)), SQLITE_OK) << rest.substr(0, end);
            rest.remove_prefix(end);
        }
    }
    /// Packages a database of a version, with the tables that every one has.
    void package(const std::string& version, const std::string& sql = "") const {
        // The extra statements are run after the standard ones, so they may rely on both tables.
        // The version is stored twice, in the settings and in the text file beside the database,
        // and a test can make the two disagree.
        makeDatabase("package/data/VLConfig.db",
                     "CREATE TABLE settings(key TEXT PRIMARY KEY, value TEXT);"
                     "CREATE TABLE account(id INTEGER PRIMARY KEY, userName TEXT, password TEXT, millisLast INTEGER, "
                     "registered INTEGER);"
                     "INSERT INTO settings VALUES('version','" +
                         version + "'),('isBgMusicOn','1'),('lastServerIndex','0'),('languageId','2');" + sql);
        write("package/data/DBVersions.txt", "[" + version + "]");
    }
    /// Starts as the program does, with the settings read anew.
    static int start() {
        database().close();
        return database().initAndOpenDB();
    }
    // Gives the first column of the first row. Without a row it gives the word "nothing", which
    // the tests compare against.
    static std::string readText(const std::string& sql) {
        Statement statement = database().query(sql);
        return statement.next() ? std::string(statement.getText(0)) : "nothing";
    }

    TestFolder m_oFolder;
    std::string m_oStrPassphrase;
};
