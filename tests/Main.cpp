#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <deque>
#include <filesystem>
#include <mutex>
#include <string>
#include <utility>

#include "base/BMLog.h"
#include "tests/LastWords.h"

namespace {

/// Keeps the log to itself. A failure is told after the lines that led to it, and nothing follows it. The environment
/// variable LOG=1 shows them all at once.
class HeldLog final : public testing::EmptyTestEventListener {
public:
    void OnTestSuiteStart(const testing::TestSuite&) override { begin(); }
    /// Tests that listen to the log themselves let go of it at their end.
    void OnTestStart(const testing::TestInfo&) override { begin(); }
    void OnTestProgramEnd(const testing::UnitTest&) override {
        BMLog::setConsole([](const std::string&) {});
    }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (result.failed()) tell();
    }

private:
    static constexpr size_t kKept = 30;

    void begin() {
        BMLog::setConsole([this](const std::string& line) {
            const std::lock_guard lock(m_oLock);
            m_vecLines.push_back(line);
            if (m_vecLines.size() > kKept) m_vecLines.pop_front();
        });
        const std::lock_guard lock(m_oLock);
        m_vecLines.clear();
    }
    void tell() {
        // Whoever stopped the program may have been writing.
        const std::unique_lock lock(m_oLock, std::try_to_lock);
        if (!lock) return;
        for (const std::string& line : m_vecLines) std::printf("%s\n", line.c_str());
        std::fflush(stdout);
        m_vecLines.clear();
    }

    std::mutex m_oLock;
    std::deque<std::string> m_vecLines;
    const LastWords m_oLastWords{[this] { tell(); }};
};

/// The client waits until the disk has what it must not lose. Tests would mostly do that: where there is room, they
/// keep their files in memory.
void keepFilesInMemory() {
    constexpr const char* kMemory = "/dev/shm";
    constexpr uintmax_t kRoom = uintmax_t{1} << 30;
    std::error_code error;
    const uintmax_t room = std::filesystem::space(kMemory, error).available;
    if (!error && room > kRoom && ::access(kMemory, W_OK) == 0) ::setenv("TMPDIR", kMemory, 0);
}

}  // namespace

int main(int count, char** arguments) {
    // Tests need neither a screen nor a loudspeaker, and use none. With one on each core, the threads of the graphics
    // driver would only wait for one another.
    for (const auto& [name, value] :
         {std::pair{"SDL_VIDEODRIVER", "offscreen"}, {"SDL_AUDIODRIVER", "dummy"}, {"LP_NUM_THREADS", "0"}}) {
        ::setenv(name, value, 0);
    }
    keepFilesInMemory();
    testing::InitGoogleTest(&count, arguments);
    if (std::getenv("LOG") == nullptr) {
        // The printer comes after it.
        testing::TestEventListeners& listeners = testing::UnitTest::GetInstance()->listeners();
        testing::TestEventListener* printer = listeners.Release(listeners.default_result_printer());
        listeners.Append(new HeldLog);
        listeners.Append(printer);
    }
    return RUN_ALL_TESTS();
}
