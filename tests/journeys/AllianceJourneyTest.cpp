/*
 * Walks out of an alliance and into another one twice, first from the city and then from the
 * lord's own page, and checks that the way back ends where it began. quit() needs the alliance's
 * page and join() the one for a lord without an alliance, so the two have to alternate. On the way
 * look() can save a numbered picture of each step.
 */
#include "base/Format.h"
#include "city/RoleInfoLayer.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/Guided.h"

namespace {

/// In and out of alliances, from the city and from the lord's own page. Whatever took the place of what, the way back
/// is the same.
class AllianceJourney : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        readVarnsThreat();
        // The adviser has nothing to say about it.
        lord().getLogin().mutable_maintaskinfo(0)->set_taskid(17050);
        logIn("demo");
        m_oRobot.wait(1);
    }
    void tap(const Sight& sight) { DemoPlayer::tap(sight, 1); }
    void look(const std::string& what) {
        // Without PICTURES nothing is saved and the step isn't counted; with it the numbers follow
        // the order of the walk.
        const char* folder = std::getenv("PICTURES");
        if (folder != nullptr) m_oRobot.save(formatStr("%s/alliance-%02d-%s.png", folder, ++m_iStep, what));
    }
    void quit() {
        tap("Manage");
        look("actions");
        tap("Quit");
        look("question");
        tap("OK");
    }
    void join() {
        look("note");
        tap("Let's go");
        tap("Find alliance");
        look("search");
        tap("Apply");
        look("joined");
        EXPECT_TRUE(m_oRobot.sees("Iron Oath")) << m_oRobot.describeScreen();
        // He is welcomed first.
        m_oRobot.wait(1);
        m_oRobot.tap("Tap to go on");
        m_oRobot.wait(1);
    }

    const Sight m_oEntry = picture("thornvale/zjmlianmengn.png");
    int m_iStep = 0;
};

}  // namespace

TEST_F(AllianceJourney, ALordChangesHisAlliance) {
    look("city");
    tap(m_oEntry);
    look("home");
    quit();
    ASSERT_TRUE(m_oRobot.sees(m_oEntry)) << m_oRobot.describeScreen();
    look("left");
    tap(m_oEntry);
    join();
    tap("Back");
    ASSERT_TRUE(m_oRobot.sees(m_oEntry)) << m_oRobot.describeScreen();

    openScreen("RoleInfoLayer");
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Iron Oath"));
    tap("Alliance:");
    // Started from the lord's page, so quitting has to lead back to it and not to the city.
    quit();
    EXPECT_TRUE(m_oRobot.sees("No alliance")) << m_oRobot.describeScreen();
    tap("Alliance:");
    join();
    tap("Back");
    // The name is looked for inside the lord's page, because seeing it on another page wouldn't
    // prove that "Back" has led there.
    EXPECT_TRUE(m_oRobot.sees(Sight("Iron Oath").in(a<RoleInfoLayer>())));
    tap("Back");
    EXPECT_TRUE(m_oRobot.sees(m_oEntry));
}
