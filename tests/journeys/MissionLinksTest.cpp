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
    static size_t countScreens() { return stage().getRootLayer()->getChildren().size(); }
    /// Whether a press opens something.
    bool opens(int link) {
        const size_t before = countScreens();
        followMissionLink(link);
        m_oRobot.wait(0.5f);
        return countScreens() > before;
    }
};

constexpr int kLastLink = 32;
/// They only show a part of the land.
constexpr int kToLand[] = {15, 16, 17};

}  // namespace

TEST_F(MissionLinksTest, EachLeadsToItsPlaceAfterTwoPressesAtMost) {
    for (const char* root : {"InnerCityLayer", "OuterCityLayer", "BattleMapLayer"}) {
        for (int link = 1; link <= kLastLink; ++link) {
            SCOPED_TRACE(formatStr("link %d from %s", link, root));
            ASSERT_TRUE(showRoot(root));
            m_oRobot.wait(0.5f);
            if (std::ranges::find(kToLand, link) != std::end(kToLand)) {
                followMissionLink(link);
                m_oRobot.wait(0.5f);
                EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_OUTER_CITY);
            } else {
                EXPECT_TRUE(opens(link) || opens(link)) << m_oRobot.describeScreen();
            }
        }
    }
}
