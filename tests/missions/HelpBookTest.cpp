/*
 * Turns the pages of the help book by swiping and by its tabs, and lays out two of its chapters
 * through everywhere(). The book is opened in SetUp() at page 0, and getPage() asks the layer
 * itself which page is current. Pages are counted from 0 to kHelpChapters - 1.
 */
#include "localdb/Texts.h"
#include "missions/HelpChapters.h"
#include "missions/MissionScreens.h"
#include "missions/NewPlayerHelpLayer.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"

namespace {

class HelpBookTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerMissionScreens();
        openScreen("NewPlayerHelpLayer");
        m_oRobot.wait(0.5f);
    }
    int getPage() { return m_oRobot.find<NewPlayerHelpLayer>()->getCurPage(); }
    /// By this part of the window's width.
    void swipe(float part) {
        const Size window = stage().size();
        const Point middle{0.5f * window.width, 0.4f * window.height};
        // A negative part goes left to the next page, a positive one back. In a window 640 wide,
        // -0.4 moves the finger 256 to the left; -0.1 moves it 64, which does not turn the page.
        m_oRobot.drag(middle, middle + Point{part * window.width, 0}, 0.5f);
        m_oRobot.wait(1);
    }
};

}  // namespace

TEST_F(HelpBookTest, AFingerTurnsOnePageAndTheTabsFollow) {
    swipe(-0.1f);
    EXPECT_EQ(getPage(), 0) << "too little";
    swipe(0.4f);
    EXPECT_EQ(getPage(), 0) << "there is nothing before the first";
    for (int page = 1; page < kHelpChapters; ++page) {
        swipe(-0.4f);
        ASSERT_EQ(getPage(), page);
        EXPECT_TRUE(m_oRobot.sees(getChapterName(page))) << "its tab";
    }
    // Beyond the last chapter the book stays where it is, and one swipe back then has to arrive at
    // the page before it, with no lost step.
    swipe(-0.4f);
    EXPECT_EQ(getPage(), kHelpChapters - 1);
    swipe(0.4f);
    EXPECT_EQ(getPage(), kHelpChapters - 2);
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::HelpAboutWildLand)));
}

TEST_F(HelpBookTest, ATabOpensItsChapter) {
    m_oRobot.tap(TranslateUI(Text::HelpCity));
    m_oRobot.wait(0.5f);
    EXPECT_EQ(getPage(), 2);
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::HelpAboutTownHall)));
    m_oRobot.tap("Back");
    m_oRobot.wait(0.5f);
    EXPECT_EQ(m_oRobot.find<NewPlayerHelpLayer>(), nullptr);
}

TEST_F(HelpBookTest, AllTextsHaveTheirPlace) {
    // One that is short, and one that scrolls.
    for (const int page : {0, 5}) {
        everywhere(m_oRobot, formatStr("help%d", page), [this, page] {
            Node* book = openScreen("NewPlayerHelpLayer");
            // Opens the chapter as its tab would, without a tap that depends on the language
            // shown.
            dynamic_cast<NewPlayerHelpLayer*>(book)->callMenuBack(page);
            m_oRobot.wait(0.5f);
            return book;
        });
    }
}
