#include "host/Tour.h"

#include <fmt/format.h>

#include "base/BMLog.h"
#include "base/SdkMgr.h"
#include "engine/controls/EditBox.h"
#include "engine/scene/Stage.h"
#include "net/SessionState.h"
#include "robot/Robot.h"
#include "session/CtrlFunc.h"

namespace {

/// Until what slides in has arrived, or what was tapped has opened.
constexpr float kSettled = 1;
/// The servers start together with the client, and need longer.
constexpr float kPatience = 100;

/// Plays as a newcomer would, and leaves a picture of each step.
class Tour {
public:
    explicit Tour(std::string folder) : m_oStrFolder(std::move(folder)) {}

    void play() {
        logInAtPlatform();
        chooseServer();
        becomeLord();
        seeOwnAccounts();
    }

private:
    void logInAtPlatform() {
        const Sight enter = picture("Loading/youxidengluanniu.png");
        await(picture("Loading/secLogo.png"));
        step("logo");
        await(enter);
        step("platform-login");
        m_oRobot.tap(enter);
    }
    void chooseServer() {
        await("News");
        step("news");
        tap("Confirm");
        tap(picture("Loading/daquxuanzedi01.pvr.ccz"));
        step("servers");
        tap("Thornvale");
        m_oRobot.tap(picture("Loading/kuaisudenglun.pvr.ccz"));
        await("Loading...");
        m_oRobot.wait(0.2f);
        step("loading");
    }
    void becomeLord() {
        await("Create your lord");
        m_oRobot.tap(a<EditBox>());
        while (!m_oRobot.see<EditBox>().getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type("Rowena");
        m_oRobot.press(Key::Return);
        m_oRobot.wait(kSettled);
        step("lord");
        m_oRobot.tap("Create");
        await("Choose your house");
        m_oRobot.wait(kSettled);
        step("house");
        m_oRobot.tap("OK");
        if (!m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }, kPatience)) {
            throw NotSeen("The game doesn't begin");
        }
        m_oRobot.wait(kSettled);
        step("game");
    }
    /// What players see whose build has no platform.
    void seeOwnAccounts() {
        SdkMgr::sharedInstance().setUsePlatformBm(true);
        logout(false);
        await("News");
        tap("Confirm");
        step("account");
        tap("Register");
        step("registration");
    }

    void await(const Sight& sight) { m_oRobot.await(sight, kPatience); }
    void tap(const Sight& sight) {
        m_oRobot.tap(sight);
        m_oRobot.wait(kSettled);
    }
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
