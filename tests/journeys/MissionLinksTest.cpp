#include "missions/MissionLinks.h"

#include "base/Format.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"

namespace {

/// Follows the missions' links from wherever he is.
class MissionLinksTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
    }
};

constexpr int kLastLink = 32;
/// They only show a part of the land.
constexpr int kToLand[] = {15, 16, 17};

}  // namespace

TEST_F(MissionLinksTest, EachLeadsToItsPlace) {
    for (const char* root : {"InnerCityLayer", "OuterCityLayer", "BattleMapLayer"}) {
        for (int link = 1; link <= kLastLink; ++link) {
            SCOPED_TRACE(formatStr("link %d from %s", link, root));
            ASSERT_TRUE(showRoot(root));
            m_oRobot.wait(0.5f);
            followMissionLink(link);
            m_oRobot.wait(1);
            if (std::ranges::find(kToLand, link) != std::end(kToLand)) {
                EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_OUTER_CITY);
            } else {
                EXPECT_FALSE(stage().getRootLayer()->isTouchEnabled()) << "something is open\n"
                                                                       << m_oRobot.describeScreen();
            }
        }
    }
}
