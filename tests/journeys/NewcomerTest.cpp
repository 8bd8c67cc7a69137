#include "robot/Newcomer.h"

#include "base/Format.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/ModelText.h"

namespace {

/// Somebody who has never played before.
class NewcomerTest : public DemoPlayer {
protected:
    static constexpr const char* kAccount = "somebody new";

    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        logIn(kAccount);
    }
    /// What grows by the second is left out.
    static ModelText describe() {
        getMyCity()->setTotalGrain(0);
        getMyCity()->setTotalIron(0);
        return ModelText::describe();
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

    EXPECT_EQ(lord().getLevel(iTYPE_TOWN_HALL), 2);
    EXPECT_EQ(lord().state.getheroesinfo().heroinfo_size(), 1);
    const ModelText lived = describe();
    logIn(kAccount);
    m_oRobot.wait(1);
    EXPECT_EQ(compare(lived, describe()), "") << "the world knows him as he knows himself";
}
