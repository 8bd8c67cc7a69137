#include "tests/monkey/Monkey.h"

#include <cstdlib>
#include <iostream>
#include <map>
#include <memory>
#include <sstream>

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "model/social/MailStore.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/Heap.h"
#include "tests/LastWords.h"
#include "tests/ModelText.h"
#include "uikit/Roots.h"

namespace {

/// The client counts by the second what the world counts by the millisecond: what lies that near is the same.
std::string dropNear(const std::string& difference) {
    struct Counted {
        const char* name;
        double near;
    };
    // The client takes the time at which the answer came, and that may be late.
    constexpr double kLatest = 40'000;
    static constexpr Counted kCounted[] = {{"grain", 100},         {"iron", 100}, {"begin", 1000},
                                           {"build end", kLatest}, {"end", 1000}, {"last worship", kLatest}};
    std::map<std::string, double> before;
    std::string left;
    std::istringstream lines(difference);
    for (std::string line; std::getline(lines, line);) {
        const size_t value = line.rfind(" = ");
        const std::string name = line.substr(2, value - 2);
        const auto isOfName = [&name](const Counted& counted) { return name.ends_with(counted.name); };
        const auto counted = std::ranges::find_if(kCounted, isOfName);
        if (counted == std::end(kCounted)) {
            left += line + "\n";
        } else if (const double number = std::stod(line.substr(value + 3)); line.starts_with("- ")) {
            before[name] = number;
        } else if (!before.contains(name) || std::abs(before[name] - number) > counted->near) {
            left += line + (before.contains(name) ? formatStr(", was %.0f\n", before[name]) : "\n");
        }
    }
    return left;
}

/// MONKEY_SEED=7 MONKEY_ROUNDS=500 plays another game, and a longer one.
int readSetting(const char* name, int usual) {
    const char* value = std::getenv(name);
    return value != nullptr ? std::atoi(value) : usual;
}

class MonkeyTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        logout(false);
        AppLauncher::registerScreens();
        // Whoever leaves the game is let in again at once.
        registerScreen<BareRoot>("QuickLoginLayer");
        registerScreen<BareRoot>("LoadingPicLayer");
        stage().setPauseHandler([this](bool away) {
            away ? m_oLauncher.applicationDidEnterBackground() : m_oLauncher.applicationWillEnterForeground();
        });
        // Full stores keep time from showing, and a rich player gets further.
        constexpr int64_t kMuch = 1'000'000'000;
        m_oWorld.findLord(1001)->earn({.grain = kMuch, .iron = kMuch});
        logIn("demo");
        m_oRobot.wait(1);
    }
    void TearDown() override {
        if (HasFailure()) tell();
        stage().setPauseHandler(nullptr);
        DemoPlayer::TearDown();
    }

    void tell() const {
        std::cerr << "MONKEY_SEED=" << sm_iSeed << ", the last actions:\n" << m_oMonkey.getDiary() << std::flush;
    }
    /// By itself the monkey seldom gets far from home: each round begins somewhere else.
    void begin(int round) {
        const auto visit = [this](int64_t nodeId) {
            return [=, this] {
                showNode(nodeId);
                m_oRobot.wait(2);
                m_oRobot.tap(Point{stage().size().width / 2, stage().size().height / 2});
            };
        };
        // Lords at war and at peace, a village, two wonders, and the world boss.
        const std::function<void()> beginnings[] = {[] {},
                                                    visit(2127136),
                                                    openReport,
                                                    visit(2110109),
                                                    [] { openScreen("ActivityMainUILayer"); },
                                                    [] { openScreen("EmailMainLayer"); },
                                                    [] { openScreen("AllianceMainLayer"); },
                                                    visit(2121136),
                                                    [] { showRoot("OuterCityLayer"); },
                                                    visit(2125125),
                                                    [] { openScreen("OvMainLayer", 3); },
                                                    visit(2123129),
                                                    [] { openScreen("EmailSendlayer"); },
                                                    visit(2050049),
                                                    visit(2127140),
                                                    visit(2124136)};
        beginnings[static_cast<size_t>(round) % std::size(beginnings)]();
        m_oRobot.wait(1);
    }
    static void openReport() {
        const std::vector<Ref<Email>> reports = getBattleEmailArr();
        if (!reports.empty()) openScreen("ReportMainLayer", reports[sm_iSeed % reports.size()]);
    }
    void playRound() {
        for (int i = 0; i < 20; ++i) {
            m_oMonkey.act();
            if (Monkey::isOut()) comeBack();
        }
        m_oMonkey.settle();
        EXPECT_EQ(Monkey::isOut() ? "" : m_oMonkey.askInVain(), "");
        ASSERT_TRUE(m_oMonkey.goHome()) << m_oRobot.describeScreen();
        if (Monkey::isOut()) comeBack();
    }
    void comeBack() {
        m_oMonkey.settle();
        logIn("demo");
        m_oRobot.wait(1);
    }
    /// The same place, opened anew.
    void expectLiveButtons() {
        const std::string dead = Monkey::listDead();
        ASSERT_TRUE(showRoot(Monkey::getPlace()));
        m_oRobot.wait(1);
        EXPECT_EQ(dead, Monkey::listDead());
    }

    /// In the inner city, with no other pictures than its own.
    size_t getBytesAtHome() {
        pictures().dropAll();
        EXPECT_TRUE(showRoot("InnerCityLayer"));
        m_oRobot.wait(1);
        // A fight that he has begun opens by itself.
        EXPECT_TRUE(m_oMonkey.goHome());
        pictures().forgetUnseen();
        return getBytesHeld();
    }

    static inline const unsigned sm_iSeed = readSetting("MONKEY_SEED", 1);
    AppLauncher m_oLauncher;
    Monkey m_oMonkey{m_oRobot, m_oServer, sm_iSeed};
    const LastWords m_oLastWords{[this] { tell(); }};
};

}  // namespace

TEST_F(MonkeyTest, NothingBreaksAndNoScreenIsADeadEnd) {
    const int rounds = readSetting("MONKEY_ROUNDS", 20);
    // Until each screen was seen once, caches fill.
    constexpr size_t kCaches = 36'000'000;
    size_t most = 0;
    for (int round = 0; round < rounds && !HasFailure(); ++round) {
        begin(round);
        playRound();
        if (!HasFailure()) expectLiveButtons();
        const size_t held = getBytesAtHome();
        if (round < rounds / 2) {
            most = std::max(most, held);
        } else {
            EXPECT_LT(held, most + kCaches);
        }
    }
    if (HasFailure()) return;
    // Wild land is asked for where it shows.
    ASSERT_TRUE(showRoot("OuterCityLayer"));
    // So does the store, a while after it was refused.
    m_oRobot.wait(6);
    m_oRobot.awaitReply();
    const ModelText lived = ModelText::describe();
    logIn("demo");
    m_oRobot.wait(1);
    EXPECT_EQ(dropNear(compare(lived, ModelText::describe())), "");
}
