/*
 * Checks that a page bears the name of the entry that led to it, for the bar at the bottom and for
 * the menu. Both tests open a page, compare its title and leave it again before the next entry, so
 * that no older title can answer for a newer page.
 */
#include "base/Format.h"
#include "city/BottomEntries.h"
#include "localdb/Texts.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/Guided.h"
#include "uikit/panels/PanelTitle.h"

namespace {

/// Whoever has tapped a name finds it again above the page.
class MenuNamesTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        readVarnsThreat();
        // The adviser has nothing to say about it.
        lord().getLogin().mutable_maintaskinfo(0)->set_taskid(17100);
        // The task was changed in the world only; this further login brings it to the client.
        logIn("demo");
        m_oRobot.wait(1);
    }
    void expectTitle(const std::string& name) {
        // The type is checked besides the text, since the tapped entry may still be on the screen
        // with the same words.
        const Sight title("the title", [name](const Node& node) {
            const auto* found = dynamic_cast<const PanelTitle*>(&node);
            return found != nullptr && found->getText() == name;
        });
        EXPECT_TRUE(m_oRobot.sees(title)) << name << "\n" << m_oRobot.describeScreen();
    }
};

}  // namespace

TEST_F(MenuNamesTest, APageIsCalledLikeItsEntryInTheBar) {
    for (const BottomEntry& entry : getBottomEntries()) {
        entry.open();
        m_oRobot.wait(1);
        expectTitle(TranslateUI(entry.name));
        m_oRobot.tap("Back");
        m_oRobot.wait(1);
    }
}

TEST_F(MenuNamesTest, APageIsCalledLikeItsEntryInTheMenu) {
    for (const auto& [name, button] : {std::pair{"Missions", "zjmrenwu"},
                                       {"Stages", "zjmjuqingfubenn"},
                                       {"War training", "zjmzhanchangn"},
                                       {"Gifts", "zjmlibaon"},
                                       {"Activities", "zjmhuodongn"},
                                       {"Rankings", "zjmpaihangn"},
                                       {"Settings", "zjmshezhin"}}) {
        m_oRobot.tap("Menu");
        m_oRobot.wait(1);
        EXPECT_TRUE(m_oRobot.sees(name));
        m_oRobot.tap(picture(formatStr("thornvale/%s.png", button)));
        m_oRobot.wait(1);
        expectTitle(name);
        // Shows the city anew instead of going back, so the next round begins without the page and
        // without an open menu.
        showRoot("InnerCityLayer");
        m_oRobot.wait(1);
    }
}
