/*
 * Plays the beginning of the game through a Robot and saves a numbered picture at each stop. The
 * clock is sped up first, then come the platform and the choice of a server, and a Newcomer plays
 * on until the alliance is joined and two last screens have been seen. The order is fixed, since
 * each part waits for what the one before has brought up. A std::exception on the way ends the
 * run, and the name of the last step tells where.
 */
#include "host/Tour.h"

#include <fmt/format.h>

#include <chrono>
#include <map>
#include <thread>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "robot/Newcomer.h"
#include "sandbox/servers/Ports.h"

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

/// Until what slides in has arrived, or what was tapped has opened.
constexpr float kSettled = 1;
/// The servers start together with the client, and need longer.
constexpr float kPatience = 100;
constexpr std::chrono::milliseconds kLongestMarch = 120s;
constexpr std::chrono::milliseconds kGlance = 100ms;

const Sight kPlatformEntry = picture("Loading/youxidengluanniu.png");

std::string translate(const std::string& english) {
    static const std::map<std::string, Text> texts{{"Free the tower!", Text::AttackTower},
                                                   {"Choose your house", Text::ChooseHouse},
                                                   {"Confirm", Text::Confirm},
                                                   {"Hold the gate!", Text::GarrisonTower},
                                                   {"Go on", Text::GoOn},
                                                   {"Join this house", Text::JoinHouse},
                                                   {"OK", Text::Ok},
                                                   {"Recruit", Text::Recruit},
                                                   {"Shields up!", Text::ShieldsUp},
                                                   {"Skip", Text::SkipReplay},
                                                   {"Spears out!", Text::SpearsOut},
                                                   {"Storage full", Text::StorageFull},
                                                   {"Take anyway", Text::TakeAnyway},
                                                   {"Take the crown!", Text::TakeCrown},
                                                   {"Tap to go on", Text::TapToGoOn},
                                                   {"Varn is coming!", Text::VarnIsComing},
                                                   {"Your people greet you!", Text::PeopleGreetYou}};
    // An English text that isn't listed makes at throw, so each one the newcomer asks for needs an
    // entry above.
    return TranslateUI(texts.at(english));
}

/// Plays as a newcomer would, and leaves a picture of each step.
class Tour {
public:
    explicit Tour(std::string folder) : m_oStrFolder(std::move(folder)) {}

    void play() {
        keepPace();
        beginAtPlatform();
        chooseServer();
        // Nobody sees the window, and it works: from now on only what he looks at is painted.
        stage().renderer().close();
        // The callbacks hold this and use the same robot as the tour, so the newcomer's pictures
        // are numbered in one row with the others.
        Newcomer newcomer(m_oRobot, {.look = [this](const std::string& what) { step(what); },
                                     .wait = [this](const auto& isSo) { return wait(isSo); },
                                     .translate = translate,
                                     .patience = kPatience});
        newcomer.hearStory();
        newcomer.becomeLord();
        newcomer.playUntil([] { return Mission::getMissionPrimary()->getId() == kJoinAlliance; });
        const auto isWelcome = [this] { return m_oRobot.sees(TranslateUI(Text::WelcomeToAlliance)); };
        const auto hasJoined = [] { return Mission::getMissionPrimary()->getId() > kJoinAlliance; };
        // Either sign ends the playing, because the mission may move on without the welcome being
        // seen. Waiting for the welcome alone could then go on in vain.
        newcomer.playUntil([&] { return isWelcome() || hasJoined(); });
        if (isWelcome()) {
            m_oRobot.wait(kSettled);
            step("alliance");
            // Nothing is tapped here; the welcome has to go away by itself.
            m_oRobot.until([&] { return !isWelcome(); });
        }
        // Needed when the welcome came before the mission had moved on.
        newcomer.playUntil(hasJoined);
        await(picture("guide/nailed.png"));
        m_oRobot.wait(kSettled);
        step("threat");
        tap(TranslateUI(Text::TapToGoOn));
        await(TranslateUI(Text::TomorrowForYou));
        m_oRobot.wait(kSettled);
        step("tomorrow");
    }
    /// What was seen last.
    const std::string& getStep() const { return m_oStrStep; }

private:
    /// The device's clock runs as fast as the servers'.
    static void keepPace() {
        BMClock& clock = BMClock::sharedInstance();
        // The reading at the start is taken once, before the new clock is set, and the real time
        // since then is added times kTourPace. Were the pace 10, two real seconds would move it on
        // by 20. A steady clock keeps changes of the system's time out of it.
        clock.setDeviceClock([start = clock.getMillisClient(), began = Clock::now()] {
            const auto passed = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - began);
            return start + passed.count() * kTourPace;
        });
    }
    void beginAtPlatform() {
        await(picture("Loading/secLogo.png"));
        step("logo");
        await(kPlatformEntry);
        step("platform-login");
        m_oRobot.tap(kPlatformEntry);
    }
    void chooseServer() {
        const Sight enter = picture("Loading/kuaisudenglun.pvr.ccz");
        await(containing("Thornvale"));
        m_oRobot.wait(kSettled);
        step("server");
        m_oRobot.tap(enter);
        await(TranslateUI(Text::Loading));
        m_oRobot.wait(0.2f);
        step("loading");
    }
    /// The servers go by a clock of their own, and he waits for them.
    bool wait(const std::function<bool()>& isSo) {
        // Each round sleeps for 100 ms of real time, in which the servers get on, and then has the
        // robot wait as long. Since left falls by one glance per round, however long the round
        // took, the limit is 1,200 rounds rather than exactly 120 seconds.
        for (auto left = kLongestMarch; left > 0ms && !isSo(); left -= kGlance) {
            std::this_thread::sleep_for(kGlance);
            m_oRobot.wait(std::chrono::duration<float>(kGlance).count());
        }
        // Asked once more, as the last round may have made it true just when the time ran out.
        return isSo();
    }
    void await(const Sight& sight) { m_oRobot.await(sight, kPatience); }
    // Waits after the tap so that the next step meets a screen that has settled.
    void tap(const Sight& sight) {
        m_oRobot.tap(sight);
        m_oRobot.wait(kSettled);
    }
    void step(const std::string& name) {
        // Two digits keep the files in order by name: 01-logo, 02-platform-login. The step is
        // stored before its picture is saved, so a failure in saving is reported under this name.
        m_oStrStep = fmt::format("{:02}-{}", ++m_iSteps, name);
        fmt::print("{}\n", m_oStrStep);
        // Shows the step at once even where the output goes to a pipe and would be held back.
        std::fflush(stdout);
        m_oRobot.save(fmt::format("{}/{}.png", m_oStrFolder, m_oStrStep));
    }

    Robot m_oRobot;
    std::string m_oStrFolder;
    int m_iSteps = 0;
    // Fills the error message when the tour gets stuck before its first picture.
    std::string m_oStrStep = "the beginning";
};

}  // namespace

bool playTour(const std::string& folder) {
    // Made outside the try block, so that the handler can still ask it for the last step.
    Tour tour(folder);
    try {
        tour.play();
        return true;
    } catch (const std::exception& stuck) {
        LOG_ERROR("The tour got stuck after %s: %s", tour.getStep(), stuck.what());
        return false;
    }
}
