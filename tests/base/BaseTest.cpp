/*
 * Checks the small helpers that the rest of the program builds on: formatting, UTF-8 stepping,
 * number and time texts, the clock, digests and the log. Many tests walk through a table of inputs
 * chosen at the edges and compare the returned text or number with a written result. The time zone
 * and the log belong to the whole process, so the fixture fixes the zone before each time test,
 * and the log tests install their own console first and take it away again.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <limits>
#include <thread>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Bytes.h"
#include "base/Format.h"
#include "base/LogFile.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "engine/core/Utf8.h"
#include "tests/TestFolder.h"

namespace {

/// Dates in tests are those of UTC.
class TimeTextTest : public testing::Test {
protected:
    void SetUp() override {
        // The C library takes over a changed TZ when tzset is called, so the order of these two
        // calls matters.
        setenv("TZ", "UTC", 1);
        tzset();
    }
};

// In milliseconds: 1'388'880'000 s is midnight of that day, 32'584 s more make 09:03:04, and 7 ms
// remain.
constexpr int64_t kJanuaryFifth = 1'388'912'584'007;  // 2014-01-05 09:03:04,007 UTC

}  // namespace

TEST(FormatTest, SurvivesWhatTextFilesGetWrong) {
    struct Case {
        const char* format;
        std::string result;
    };
    const Case cases[] = {
        {"%s has %d", "Ada has 7"},           {"%d has %s", "Ada has 7"},
        {"%lld%%, %05.1f", "Ada%, 007.0"},    {"only %s", "only Ada"},
        {"%s %d and %s %n", "Ada 7 and  %n"}, {"50 % of %s", "50 % of Ada"},
        {"ends in %", "ends in %"},           {"%99999999d", "Ada"},
    };
    for (const Case& c : cases) EXPECT_EQ(formatStr(c.format, "Ada", 7), c.result) << c.format;
    // The value is beyond 32 bits, and %d must not cut it.
    EXPECT_EQ(formatStr("%d", int64_t{9'000'000'000}), "9000000000");
    EXPECT_EQ(formatStr("%02d:%02d", 3, 15), "03:15");
}

TEST(FormatTest, CutsLongTextsBetweenCharacters) {
    // The first of the two characters takes three bytes and would end at byte 16'384. It doesn't
    // fit, so it is dropped whole and the 16'381 letters remain.
    const std::string text = formatStr("%s", std::string(16'381, 'a') + "城市");
    EXPECT_EQ(text.size(), 16'381U);
}

TEST(Utf8Test, StepsByWholeCharacters) {
    const std::string text = "a城\xE5\x9F";  // the last character is cut
    // Bytes that form no whole character count one each: 1 + 1 + 2.
    EXPECT_EQ(utf8::count(text), 4U);
    // The limit is in bytes. The middle character covers bytes 2 to 4, so a limit of 3 falls
    // inside it and leaves only the letter, while 4 just takes it in.
    EXPECT_EQ(utf8::cut("a城b", 3), "a");
    EXPECT_EQ(utf8::cut("a城b", 4), "a城");
}

TEST(NumberTextTest, AmountsAreCutNotRounded) {
    // Five digits are still written out, and K begins at 100'000. 9'999'999 must not become 10.0M,
    // since a player would read more than he owns; from ten millions on, one decimal is left.
    const std::pair<int64_t, const char*> cases[] = {
        {-5, "-5"},           {99'999, "99999"},    {100'000, "100K"},     {999'999, "999K"},      {1'000'000, "1.00M"},
        {1'034'567, "1.03M"}, {9'999'999, "9.99M"}, {10'000'000, "10.0M"}, {123'456'789, "123.4M"}};
    for (const auto& [amount, text] : cases) EXPECT_EQ(res2str(amount), text);
}

TEST(NumberTextTest, NumbersAreReadAsFarAsTheyGo) {
    // Leading blanks are skipped, a text without digits gives 0, and a number too large for an int
    // stops at the highest one instead of wrapping round.
    const std::pair<const char*, int> cases[] = {
        {"12abc", 12}, {" -7", -7}, {"abc", 0}, {"", 0}, {"99999999999", std::numeric_limits<int>::max()}};
    for (const auto& [text, number] : cases) EXPECT_EQ(string2int(text), number) << text;
    EXPECT_EQ(string2float("0.25x"), 0.25f);
    // Six significant digits are kept, so 1'234'567 loses its last one and gets an exponent.
    EXPECT_EQ(float2string(2.5f) + " " + float2string(1'234'567.0f), "2.5 1.23457e+06");
    // A text of zeros alone becomes empty; no single zero is left standing.
    EXPECT_EQ(rmZeros("00120") + "," + rmZeros("000"), "120,");
}

// Prices are rounded up from a single-precision number, and the server does the same.
TEST(NumberTextTest, CoinsInDiamonds) {
    // One diamond covers 4000 coins. 100'000 coins would be exactly 25, but the single-precision
    // result lies a little above, and rounding up makes it 26. A more exact type would give
    // another price here.
    const std::pair<int, float> cases[] = {{1000, 1}, {4000, 1}, {4001, 2}, {100'000, 26}};
    for (const auto& [coins, diamonds] : cases) EXPECT_EQ(std::ceil(exchangeCoinToDiamond(coins)), diamonds) << coins;
}

TEST(NumberTextTest, SplitKeepsEmptyPieces) {
    // There is one piece more than there are separators, so even an empty text gives one empty
    // piece. The extra parentheses keep the macro from splitting its arguments at the commas in
    // the braces.
    EXPECT_EQ(splitStr("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(splitStr("a--b--", "--"), (std::vector<std::string>{"a", "b", ""}));
    EXPECT_EQ(splitStr("", ","), (std::vector<std::string>{""}));
}

TEST_F(TimeTextTest, PadsEveryField) {
    EXPECT_EQ(getFormatDate(kJanuaryFifth), "2014-01-05 09:03:04,007");
    EXPECT_EQ(getTimeFormat(kJanuaryFifth), "09:03:04");
    EXPECT_EQ(getTimeTokenByMillis(kJanuaryFifth), 20140105);
    // Milliseconds are cut off: 59'999 is still 59 seconds.
    EXPECT_EQ(formatTimeRemain(59'999), "00:00:59");
    // Hours don't turn into days: 360'000 / 3600 = 100, and the field grows to three digits.
    EXPECT_EQ(formatSecondEx(360'000), "100:00:00");
}

TEST_F(TimeTextTest, GameDaysBeginAtMidnightInTheEast) {
    const int64_t midnight = getStartOfGameDay(kJanuaryFifth);
    // 09:03 UTC is 17:03 on the same date eight hours further east, and that day began at 16:00
    // UTC on the day before.
    EXPECT_EQ(getFormatDate(midnight), "2014-01-04 16:00:00,000");
    EXPECT_EQ(getGameDay(midnight - 1) + 1, getGameDay(midnight));
}

TEST(ClockTest, RunsOnFromTheServersTimeWhateverTheDeviceIsSetTo) {
    constexpr int64_t kHour = 3'600'000;
    int64_t device = 400'000;
    BMClock clock;
    // Held by reference, so that the test moves time by changing the variable.
    clock.setDeviceClock([&device] { return device; });
    clock.turnDeviceClock(kHour);
    EXPECT_EQ(clock.getMillisServer(), 400'000 + kHour) << "nobody has told it better";
    clock.setMillisServer(1'000'000);
    device += 5;
    // From the moment the server's time is known, turning the device's clock has no effect on it;
    // only the 5 ms that really passed are added. The client's time follows both turns, 1 - 3 = -2
    // hours.
    clock.turnDeviceClock(-3 * kHour);
    EXPECT_EQ(clock.getMillisServer(), 1'000'005);
    EXPECT_EQ(clock.getMillisClient(), 400'005 - 2 * kHour);
}

TEST(ClockTest, TheMachinesOwnClocksAgree) {
    using namespace std::chrono;
    constexpr int64_t kTold = 1'000'000;
    BMClock clock;
    // Taken before the server's time is set, so that this span encloses the one measured by the
    // clock.
    const auto start = steady_clock::now();
    EXPECT_NEAR(clock.getMillisServer(), duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count(),
                60'000);
    clock.setMillisServer(kTold);
    std::this_thread::sleep_for(milliseconds(20));
    const int64_t passed = clock.getMillisServer() - kTold;
    // Cutting to whole milliseconds can lose one of the 20 slept; the upper bound allows one for
    // the same reason.
    EXPECT_GE(passed, 19);
    EXPECT_LE(passed, duration_cast<milliseconds>(steady_clock::now() - start).count() + 1);
}

TEST(BytesTest, DigestsAndWireNumbers) {
    EXPECT_EQ(getStrMd5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(getStrMd5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    const auto bytes = uint2bytes(0x01020304);
    // The lowest byte goes first on the wire.
    EXPECT_EQ(bytes2hexStr(bytes), "04030201");
    EXPECT_EQ(bytes2uint(bytes), 0x01020304U);
}

TEST(LogTest, LevelsAreSwitchedByTheMask) {
    std::vector<std::string> lines;
    BMLog::setConsole([&lines](const std::string& line) { lines.push_back(line); });
    BMLog::setWriteToFile(false);
    BMLog::setLogLevel(iBMLogE);
    LOG_WARN("unseen");
    LOG_ERROR("width = %d", 5);
    // Changing the mask logs a line that lists the levels now switched on. That is the second line
    // caught here; the warning was masked out.
    BMLog::setLogLevel(126);
    // The console refers to a local vector, so it has to go before an ASSERT can leave the test.
    BMLog::setConsole(nullptr);
    ASSERT_EQ(lines.size(), 2U);
    EXPECT_NE(lines[0].find(" [Error] [BaseTest.cpp::TestBody:"), std::string::npos);
    EXPECT_TRUE(lines[0].ends_with("width = 5"));
    EXPECT_TRUE(lines[1].ends_with("iBMLogD |iBMLogI |iBMLogW |iBMLogE |iBMLogH |iBMLogP"));
}

TEST(LogTest, AFullFileBecomesTheLastOne) {
    namespace fs = std::filesystem;
    const TestFolder folder;
    const std::string path = folder / "vlm.log";
    std::ofstream(path) << "old";
    fs::permissions(path, fs::perms::all);
    LogFile file;
    file.setPath(path);
    // Exactly 1 MiB with its line end. The sizes below follow from a limit of 5 MiB that a line
    // may reach but not pass: "old" and 4 lines, then 5, then 5, then the last 4 of the 18.
    const std::string line = std::string((1 << 20) - 1, 'x') + "\n";
    for (int i = 0; i < 18; ++i) file.append(line);
    // Whoever reads it meanwhile sees all lines.
    EXPECT_EQ(fs::file_size(path), 4 << 20);
    EXPECT_EQ(fs::file_size(path + ".last"), 5 << 20);
    // An earlier full file is replaced, so there are never more than the current one and the last.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path()), {}), 2);
    for (const std::string& log : {path, path + ".last"}) {
        EXPECT_EQ(fs::status(log).permissions(), fs::perms::owner_read | fs::perms::owner_write) << log;
    }
    file.setPath(folder / "other.log");
    file.append("elsewhere");
    EXPECT_EQ(fs::file_size(path), 4 << 20);
    // Nine bytes: append adds no line end of its own.
    EXPECT_EQ(fs::file_size(folder / "other.log"), 9);
}

TEST(LogTest, LinesReachTheFileOnceItIsSet) {
    const TestFolder folder;
    const std::string path = folder / "vlm.log";
    // Only the file matters here, so the console drops what it gets.
    BMLog::setConsole([](const std::string&) {});
    BMLog::setWriteToFile(true);
    LOG_INFO("too early");
    BMLog::setWritePath(path);
    LOG_INFO("%s", std::string(20'000, 'x'));
    BMLog::setWriteToFile(false);
    LOG_INFO("too late");
    BMLog::setWritePath("");
    BMLog::setConsole(nullptr);
    std::ifstream file(path);
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);) lines.push_back(line);
    ASSERT_EQ(lines.size(), 2U);
    EXPECT_NE(lines[0].find("logger initialized"), std::string::npos);
    // The date and the level stand before the message.
    EXPECT_EQ(lines[1].size(), 23U + 9U + 10'239U);
}
