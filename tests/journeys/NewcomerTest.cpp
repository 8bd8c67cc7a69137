#include "robot/Newcomer.h"

#include "base/Format.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"

namespace {

/// Somebody who has never played before.
class NewcomerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        logout(false);
        logIn("somebody new");
    }
    /// Seconds go by like moments.
    bool wait(const std::function<bool()>& isSo) {
        for (int second = 0; second < 300 && !isSo(); ++second) {
            m_oRobot.setMillis(m_oRobot.getMillis() + 1000);
            m_oRobot.wait(0.1f);
        }
        return isSo();
    }
};

}  // namespace

TEST_F(NewcomerTest, FindsHisWayFromHisFirstCityToTheReplayOfHisFirstBattle) {
    const auto look = [this, step = 0](const std::string& what) mutable {
        const char* folder = std::getenv("PICTURES");
        if (folder != nullptr) m_oRobot.save(formatStr("%s/%02d-%s.png", folder, ++step, what));
    };
    Newcomer newcomer(m_oRobot, {.look = look, .wait = [this](const auto& isSo) { return wait(isSo); }});
    newcomer.play();
}
