/*
 * Checks that settings outlive the object that wrote them, and what happens when their file is
 * broken, can't be written or can't be read. The fixture points the engine at a test folder and
 * collects its log lines, whose number tells how often something was reported.
 */
#include "engine/io/UserDefaults.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/MessageBox.h"
#include "tests/TestFolder.h"

namespace {

class UserDefaultsTest : public testing::Test {
protected:
    void SetUp() override {
        files().setWritablePath(m_oFolder / "data");
        setEngineLog([this](LogLevel, const std::string& line) { m_vecLog.push_back(line); });
    }
    void TearDown() override {
        // The log function holds this fixture, so it goes before the fixture does.
        setEngineLog(nullptr);
        files().setWritablePath(m_oStrBefore);
    }

    // Filled before SetUp() changes the path, so it still holds the former one.
    const std::string m_oStrBefore = files().getWritablePath();
    const TestFolder m_oFolder;
    std::vector<std::string> m_vecLog;
};

}  // namespace

TEST_F(UserDefaultsTest, ValuesAreThereInTheNextRun) {
    // Quotes, a line break, Chinese characters, a backslash and a byte that is no valid UTF-8 must
    // all come back unchanged.
    const std::string text = "\"127.0.0.1\"\n\u4e2d\u6587 \\ \xff";
    UserDefaults first;
    EXPECT_EQ(first.getText("server_ip", "none"), "none");
    first.setText("server_ip", text);
    first.setInteger("server_port", 9'000'000'000);
    first.setInteger("server_port", -9'000'000'000);
    UserDefaults next;
    EXPECT_EQ(next.getText("server_ip"), text);
    EXPECT_EQ(next.getInteger("server_port"), -9'000'000'000);
    EXPECT_EQ(next.getInteger("server_ip", 7), 7);
    EXPECT_EQ(next.getInteger("server_id"), 0);
}

TEST_F(UserDefaultsTest, ABrokenFileIsForgottenAndAFullDiskKeepsTheValuesInMemory) {
    files().write("defaults.json", "{\"server_port\": 80");
    UserDefaults defaults;
    EXPECT_EQ(defaults.getInteger("server_port"), 0);
    EXPECT_EQ(m_vecLog.size(), 1);

    // With a plain file in the folder's place, the write below fails and adds the second log line.
    std::filesystem::remove_all(m_oFolder / "data");
    files().write(m_oFolder / "data", "a file where the folder was");
    defaults.setInteger("server_port", 81);
    EXPECT_EQ(defaults.getInteger("server_port"), 81);
    EXPECT_EQ(m_vecLog.size(), 2);
}

TEST_F(UserDefaultsTest, WhatCantBeReadNowIsKept) {
    files().write("defaults.json", R"({"server_id":"3","former":"x","of_a_later_version":[1,2]})");
    UserDefaults defaults;
    rlimit before{};
    getrlimit(RLIMIT_NOFILE, &before);
    // With no more files to open, the read fails though the file is whole. The hard limit stays,
    // so the soft one can be raised again.
    const rlimit none{0, before.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    EXPECT_EQ(defaults.getText("server_id"), "");
    // Both changes are made blind. Once the file can be read they are joined with it: server_port
    // is added, former goes, and server_id and the unknown array stay.
    defaults.setInteger("server_port", 80);
    defaults.remove("former");
    setrlimit(RLIMIT_NOFILE, &before);
    EXPECT_EQ(defaults.getText("server_id"), "3");

    EXPECT_EQ(files().read(m_oFolder / "data/defaults.json"),
              "{\n\t\"of_a_later_version\" : \n\t[\n\t\t1,\n\t\t2\n\t],\n\t\"server_id\" : \"3\",\n\t\"server_port\" : "
              "80\n}");
    EXPECT_EQ(defaults.getKeys("server_"), (std::vector<std::string>{"server_id", "server_port"}));
    EXPECT_EQ(std::filesystem::status(m_oFolder / "data/defaults.json").permissions(), std::filesystem::perms{0600});
}

TEST_F(UserDefaultsTest, AMessageIsShownOnceAndHoldsUpNobody) {
    static int runs = 0;
    // The title is new for each run in this process, so a repeated test isn't met by its own
    // earlier message.
    const std::string title = "Error " + std::to_string(++runs);
    for (int i = 0; i < 3; ++i) showNativeMessage(title, "The disk is full");
    showNativeMessage(title, "The disk is empty");
    EXPECT_EQ(m_vecLog.size(), 2);
}
