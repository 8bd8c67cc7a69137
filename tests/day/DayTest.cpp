#include <cstdlib>
#include <map>
#include <regex>
#include <sstream>

#include "sandbox/world/subjects.h"
#include "tests/Heap.h"
#include "tests/ModelText.h"
#include "tests/day/Life.h"
#include "tests/session/SessionTest.h"

namespace {

constexpr int64_t kSecond = 1000;
constexpr int64_t kMinute = 60 * kSecond;

/// DAY_HOURS=200 is a long game.
int getHours() {
    const char* hours = std::getenv("DAY_HOURS");
    return hours != nullptr ? std::max(std::atoi(hours), 1) : 24;
}

/// How a connection is lost.
struct Loss {
    /// The world does what this message asks, but the connection breaks before
    /// the answer.
    const char* message;
    /// What the lord does then. Without it the client asks by itself, sooner or
    /// later.
    void (Life::*deed)() = nullptr;
    /// It breaks at once, and again when the client has come back and asks this.
    bool isTwice = false;
};
constexpr Loss kLosses[] = {{"actionStart", &Life::march},
                            {"produceStart", &Life::train},
                            {"marchEnd"},
                            {"loginToCp", nullptr, true},
                            {"battleEnd"},
                            {"upgrade", &Life::build},
                            {"scoutEnd"},
                            {"getHeroesInfo", nullptr, true},
                            {"produceEnd"},
                            {"upgradeTech", &Life::research},
                            {"levy", &Life::levy},
                            {"backGame"}};

/// What the lord does each hour.
constexpr void (Life::*kDeeds[])() = {&Life::levy,  &Life::build, &Life::research,
                                      &Life::train, &Life::form,  &Life::march};
/// What neighbours do to him, beside what comes into their minds.
constexpr const char* kVisits[] = {"raid", "mail", "war", "raid", "fire", "friend"};

/// What the model was at a moment, and the world around it.
struct Moment {
    std::string name;
    int64_t time;
    std::vector<Lord> lords;
    std::vector<League> leagues;
    ModelText model;
};

/// The client estimates the server's clock, and reckons second by second what
/// the server reckons at once. Whoever has fallen at the gate eats until the
/// lord has seen the battle.
int64_t getAllowance(const std::string& field) {
    if (field.ends_with(", grain") || field.ends_with(", iron")) return 200;
    return field.ends_with("begin") || field.ends_with("end") ? kSecond : 0;
}

/// A line for each field that isn't the same.
std::string listDifferences(const ModelText& fresh, const ModelText& lived) {
    std::map<std::string, std::string> known;
    std::string differences;
    std::istringstream lines(compare(fresh, lived));
    for (std::string line; std::getline(lines, line);) {
        const size_t middle = line.find(" = ");
        const std::string field = line.substr(2, middle - 2);
        const std::string value = line.substr(middle + 3);
        const int64_t allowance = getAllowance(field);
        const auto other = known.find(field);
        if (line[0] == '-' && allowance > 0) {
            known[field] = value;
        } else if (other != known.end() && std::abs(std::stoll(other->second) - std::stoll(value)) <= allowance) {
            known.erase(other);
        } else {
            differences += line + "\n";
        }
    }
    for (const auto& [field, value] : known) differences += "- " + field + " = " + value + "\n";
    return differences;
}

/// A client that plays on and on, with a lord who is never idle.
class DayTest : public SessionTest {
protected:
    void SetUp() override {
        SessionTest::SetUp();
        DemoPlayer::logIn("demo");
        m_oRobot.wait(1);
        takeRequests();
        m_iSeries = BMNetMgr::sharedInstance().getSeries();
    }

    /// Long frames while nothing happens, and short ones as soon as something
    /// does.
    void pass(int64_t millis) {
        for (const int64_t end = m_oRobot.getMillis() + millis; m_oRobot.getMillis() < end;) {
            const size_t heard = m_oServer.getHeardCount();
            const size_t sent = m_oServer.getSentCount();
            m_oRobot.setMillis(m_oRobot.getMillis() + kSecond);
            stage().step(1);
            m_oServer.step();
            if (m_oServer.getSentCount() == sent && m_oServer.getHeardCount() == heard) continue;
            m_oRobot.until([] { return !hasRequests(); }, 0.1f);
            m_oRobot.wait(0.05f);
        }
    }
    /// Until nothing ends just now, and nobody waits for an answer.
    void settle() {
        const auto isDue = [](const auto& record) { return record->getMillisEnd() < getMillisServer() + 3 * kSecond; };
        // What a battle is like in its midst, a login tells in another way than a client knows it.
        const auto fights = [](const auto& record) { return record->getIsBattling(); };
        // The server reckons at once what the client counts second by second: they differ while one comes back.
        const auto comesBack = [](const CoolingCounters::FreeActions& free) { return free.next.inSeconds() <= 5; };
        const auto isQuiet = [&] {
            // The client looks once a second whether its city is still protected.
            const int64_t protectionLeft = getMyCity()->getMoveProtectEndTime() - getMillisServer();
            if (std::abs(protectionLeft) < 5 * kSecond) return false;
            const CoolingManager& cooling = *CoolingManager::sharedInstance();
            if ((!cooling.isLevyMax() && comesBack(cooling.getLevyCount())) ||
                (!cooling.isTrainingCountMax() && comesBack(cooling.getTrainingCoolingCount())))
                return false;
            for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) {
                const int64_t end = cooling.getBuildCoolingTimeByIndex(queue);
                if (end != 0 && end < getMillisServer() + 3 * kSecond) return false;
            }
            const DataModel& model = *DataModel::sharedInstance();
            return !hasRequests() && std::ranges::none_of(model.getMarchingArray(), isDue) &&
                   std::ranges::none_of(model.getMarchingArray(), fights) &&
                   std::ranges::none_of(model.getActionStartArray(), fights) &&
                   std::ranges::none_of(model.getActionStartArray(), isDue) &&
                   std::ranges::none_of(getMyCity()->getTrainingArray(), isDue);
        };
        EXPECT_TRUE(m_oRobot.until(isQuiet, 120));
        m_oRobot.wait(1.1f);
    }

    void loseConnection(const Loss& loss) {
        SCOPED_TRACE(loss.message);
        const BMNetMgr& connection = BMNetMgr::sharedInstance();
        const int series = connection.getSeries();
        m_oServer.hangUpAfter(loss.message);
        if (loss.isTwice) m_oServer.drop();
        if (loss.deed != nullptr) (m_oLife.*loss.deed)();
        for (int i = 0; i < 3600 && connection.getSeries() == series; ++i) pass(kSecond);
        // Where the lord had nothing of the kind to do, it breaks for no reason.
        if (connection.getSeries() == series) m_oServer.drop();
        EXPECT_TRUE(m_oRobot.until([&] { return connection.getSeries() >= series + (loss.isTwice ? 2 : 1); }));
        m_oServer.mend(loss.message);
        m_oRobot.wait(0.05f);
        const auto isBack = [] {
            return SessionState::sharedInstance().isReady() && AutoRequester::sharedInstance() != nullptr &&
                   AutoRequester::sharedInstance()->isChecking();
        };
        ASSERT_TRUE(m_oRobot.until(isBack, 60));
        m_oRobot.wait(1);
        // What the lord was doing has no answer.
        m_oLife.takeRefusals();
        remember(std::string("after a loss at ") + loss.message);
    }

    /// Keeps the model, and the world as it is now.
    void remember(const std::string& name) {
        settle();
        // Only now: what lies around may change while he waits.
        m_oLife.lookAround();
        ask("microSync", {getMyRoleId()});
        keep([&] {
            std::vector<Lord> lords;
            for (const auto& lord : m_oWorld.getLords()) lords.push_back(*lord);
            std::vector<League> leagues;
            for (const auto& league : m_oWorld.getLeagues()) leagues.push_back(*league);
            m_vecMoments.push_back(
                {name, m_oRobot.getMillis(), std::move(lords), std::move(leagues), ModelText::describe()});
        });
    }
    /// Goes back to the moment, and logs in as if nothing had been before.
    void compareWithSnapshot(const Moment& moment) {
        constexpr int64_t kLogin = 2000;
        logout(false);
        m_oRobot.wait(0.1f);
        for (size_t i = 0; i < moment.lords.size(); ++i) *m_oWorld.getLords()[i] = moment.lords[i];
        for (size_t i = 0; i < moment.leagues.size(); ++i) *m_oWorld.getLeagues()[i] = moment.leagues[i];
        m_oRobot.setMillis(moment.time - kLogin);
        DemoPlayer::logIn("demo");
        while (m_oRobot.getMillis() < moment.time) m_oRobot.wait(Scheduler::kFrame);
        EXPECT_EQ(withoutForgotten(listDifferences(ModelText::describe(), moment.model)), "") << moment.name;
    }
    /// Whoever marches to a place that the player has left meanwhile doesn't concern him any more: a login leaves that
    /// out, and a client that was warned before keeps it until it is over.
    std::string withoutForgotten(const std::string& differences) {
        static const std::regex goal("\\+ (foreign action \\d+), to = (\\d+)\n");
        std::string left = differences;
        for (std::smatch match; std::regex_search(left, match, goal);) {
            const int node = std::stoi(match[2]);
            const auto stands = [node](const TroopInfo& troop) {
                return troop.nodeid() == node && troop.status() != 2;
            };
            if (lord().getCity().nodeid() == node || std::ranges::any_of(lord().getLogin().troopinfo(), stands)) break;
            left = std::regex_replace(left, std::regex("\\+ " + match[1].str() + ", [^\n]*\n"), "");
        }
        return left;
    }

    void countRequests() {
        const std::vector<std::string> requests = takeRequests();
        keep([&] {
            for (const std::string& request : requests) ++m_mapRequests[request];
        });
    }
    /// What the client has asked more often than it had to, a line each.
    std::string listNeedless() const {
        const auto countAll = [this](const char* message) {
            int all = 0;
            for (const auto& [request, count] : m_mapRequests) all += request.starts_with(message) ? count : 0;
            return all;
        };
        const int logins = countAll("loginToCp ");
        const auto minutes = static_cast<int>((m_oRobot.getMillis() - kNow) / kMinute);
        // With the same operands. All else the lord has asked for.
        const std::map<std::string, int> most = {{"produceEnd", 1},
                                                 {"marchEnd", 1},
                                                 {"scoutEnd", 1},
                                                 {"battleEnd", 1},
                                                 // Soldiers whom a prize or a victory at the gate brings come at
                                                 // once: at most every hour.
                                                 {"useProp", minutes / 60 + 1},
                                                 {"backGame", minutes + logins},
                                                 {"loginToCp", BMNetMgr::sharedInstance().getSeries() - m_iSeries},
                                                 {"getOfflineMsg", logins},
                                                 {"getHeroesInfo", logins},
                                                 {"getEquipmentsInfo", logins},
                                                 {"getDailyTaskList", logins + minutes / 1440 + 1},
                                                 {"getFriendRequestInfo", logins},
                                                 {"getAllianceRequestInfo", logins},
                                                 {"getDailyRechargeActivity", logins + minutes / 1440 + 1},
                                                 {"getGiftProgress", logins + minutes / 1440 + 1}};
        std::string needless;
        int orders = 0;
        for (const auto& [request, count] : m_mapRequests) {
            const auto found = most.find(request.substr(0, request.find(' ')));
            if (found == most.end()) {
                orders += count;
            } else if (count > found->second) {
                needless += request + " " + std::to_string(count) + " times\n";
            }
        }
        // Whoever is healed goes back to his troop, and whoever has come by himself follows a hero.
        constexpr int kSomeGetUp = 5 * 60;
        const int joined =
            countAll("treatSoldier ") + countAll("useProp ") + countAll("produceEnd ") + minutes / kSomeGetUp;
        const int asked = m_oLife.getOrderCount() + static_cast<int>(m_vecMoments.size()) + joined;
        if (orders > asked) needless += std::to_string(orders - asked) + " that the lord hasn't asked for\n";
        return needless;
    }

    /// What the test keeps is no part of the client.
    template <class Work>
    void keep(const Work& work) {
        const size_t before = getBytesHeld();
        work();
        m_iBytesKept += getBytesHeld() - before;
    }
    /// Without the world around it.
    int64_t getBytesOfClient() {
        const std::vector<args>& requests = m_oServer.getRequests();
        size_t others = m_iBytesKept + (requests.capacity() - requests.size()) * sizeof(args);
        for (const args& request : requests) others += request.SpaceUsedLong();
        for (const auto& lord : m_oWorld.getLords()) {
            others += lord->state.SpaceUsedLong();
            for (const args& message : lord->missed) others += message.SpaceUsedLong();
        }
        return static_cast<int64_t>(getBytesHeld()) - static_cast<int64_t>(others);
    }
    /// What an ordinary hour of the second half has added. In some hours a
    /// picture is seen for the first time, and kept.
    int64_t getGrowth() const {
        std::vector<int64_t> growth;
        for (size_t hour = m_vecBytes.size() / 2 + 1; hour < m_vecBytes.size(); ++hour)
            growth.push_back(m_vecBytes[hour] - m_vecBytes[hour - 1]);
        std::ranges::sort(growth);
        return growth.empty() ? 0 : growth[growth.size() / 2];
    }

    void liveHour(int hour) {
        const Loss& loss = kLosses[hour / 2 % std::size(kLosses)];
        const bool isLost = hour % 2 == 0;
        if (isLost && loss.deed != nullptr) loseConnection(loss);
        for (const auto deed : kDeeds) (m_oLife.*deed)();
        if (isLost && loss.deed == nullptr) loseConnection(loss);
        remember("hour " + std::to_string(hour));
        pass(30 * kMinute);
        m_oLife.heal();
        callNeighbour(m_oWorld, lord(), kVisits[hour % std::size(kVisits)]);
        pass(2 * kMinute);
        remember("half past " + std::to_string(hour));
        pass(26 * kMinute);
        EXPECT_EQ(m_oLife.takeRefusals(), "");
        countRequests();
        keep([&] { m_vecBytes.push_back(getBytesOfClient()); });
    }

    Life m_oLife{m_oRobot, m_oWorld};
    std::vector<Moment> m_vecMoments;
    /// How often the world heard each of them, with its operands.
    std::map<std::string, int> m_mapRequests;
    /// The connection that the day began with.
    int m_iSeries = 0;
    size_t m_iBytesKept = 0;
    /// Of the client, after each hour.
    std::vector<int64_t> m_vecBytes;
};

}  // namespace

TEST_F(DayTest, TheClientStaysInStepAllDay) {
    const int hours = getHours();
    for (int hour = 0; hour < hours; ++hour) {
        SCOPED_TRACE("hour " + std::to_string(hour));
        liveHour(hour);
        if (HasFatalFailure()) return;
    }
    // The ids of the marches and battles whose end is known, what the mails are
    // listed by, and what was said in the chat, which keeps its last messages.
    constexpr int64_t kBytes = 8000;
    if (countsHeapExactly()) {
        EXPECT_LT(getGrowth(), kBytes);
    }
    EXPECT_EQ(listNeedless(), "");
    remember("at the end");
    for (const Moment& moment : m_vecMoments) compareWithSnapshot(moment);
}
