/*
 * Runs a copy of the play script while its port is taken, and expects one clear line and a
 * failure.
 */
#include <gtest/gtest.h>

#include <array>
#include <cstdio>
#include <filesystem>
#include <optional>

#include "sandbox/servers/Ports.h"
#include "sandbox/web/WebServer.h"
#include "tests/Places.h"
#include "tests/TestFolder.h"

TEST(PlayTest, ASecondGameSaysThatOneIsRunning) {
    // There is nothing to build beside the copy.
    const TestFolder folder;
    std::filesystem::copy_file(sourceFile("play"), folder / "play");
    std::filesystem::create_directory(folder / "tools");
    std::filesystem::copy_file(sourceFile("tools/steps.sh"), folder / "tools/steps.sh");
    std::optional<WebServer> game;
    try {
        // Holds the port for the rest of the test, so that the script finds it in use.
        game.emplace(folder / "", kResourcePort);
    } catch (const std::runtime_error&) {
        // Then a real one is running.
    }
    // popen reads standard output only, so 2>&1 brings error messages into the same pipe.
    FILE* second = ::popen(("bash " + (folder / "play") + " 2>&1").c_str(), "r");
    ASSERT_NE(second, nullptr);
    std::array<char, 200> line{};
    EXPECT_NE(std::fgets(line.data(), line.size(), second), nullptr);
    EXPECT_STREQ(line.data(), "The game is running already.\n");
    // pclose gives the exit status of the shell, and zero would mean success.
    EXPECT_NE(::pclose(second), 0);
}
