#include "activities/ActivityScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"

namespace {

class ActivityTest : public DemoPlayer {
protected:
    void SetUp() override {
        registerActivityScreens();
        DemoPlayer::SetUp();
    }
};

}  // namespace

TEST_F(ActivityTest, TheListLooksRightEverywhere) {
    everywhere(m_oRobot, "activities", [this] {
        Node* list = openScreen("ActivityMainUILayer");
        m_oRobot.wait(0.5f);
        return list;
    });
}

TEST_F(ActivityTest, TheFeastLooksRightEverywhere) {
    everywhere(m_oRobot, "feast", [this] {
        Node* panel = openScreen("ActivityChouJiang");
        m_oRobot.wait(0.5f);
        return panel;
    });
}
