#include "host/Tour.h"

#include <fmt/format.h>

#include "base/BMLog.h"
#include "engine/controls/Menu.h"
#include "model/DataModel.h"
#include "robot/Robot.h"

namespace {

/// Plays as a newcomer would, and leaves a picture of each step.
class Tour {
public:
    explicit Tour(std::string folder) : m_oStrFolder(std::move(folder)) {}

    void play() {
        m_oRobot.await(picture("Loading/secLogo.png"));
        step("logo");
        m_oRobot.await(picture("Loading/youxidengluanniu.png"));
        step("platform-login");
        m_oRobot.tap(picture("Loading/youxidengluanniu.png"));
        if (!m_oRobot.until([] { return !DataModel::sm_oStrTokenKey.empty(); })) throw NotSeen("No login came");
    }

private:
    void step(const char* name) {
        fmt::print("{}\n", name);
        std::fflush(stdout);
        m_oRobot.save(fmt::format("{}/{:02}-{}.png", m_oStrFolder, ++m_iSteps, name));
    }

    Robot m_oRobot;
    std::string m_oStrFolder;
    int m_iSteps = 0;
};

}  // namespace

bool playTour(const std::string& folder) {
    try {
        Tour(folder).play();
        return true;
    } catch (const std::exception& stuck) {
        LOG_ERROR("The tour is stuck: %s", stuck.what());
        return false;
    }
}
