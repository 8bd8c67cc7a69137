/*
 * Opens the announcement board in a demo game and checks what it shows. Most tests change the
 * announcement in the demo lord's state first and then call ask(), which opens the board and gives
 * the answer time to come. One test fills the board itself with setDataText, to see how a short
 * and a long list scroll.
 */
#include "login/SysNoticeBoardLayer.h"

#include "engine/text/RichText.h"
#include "engine/views/ScrollView.h"
#include "login/LoginScreens.h"
#include "login/ScrollIndicator.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Toolkit.h"

namespace {

constexpr const char* kNoticeMessage = "getNoticeInfo";

class SysNoticeBoardLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        setUpToolkit();
        registerLoginScreens();
    }
    /// The game server's announcement.
    Node* ask() {
        // The short wait lets the server's answer arrive, so the announcement must be set before
        // this call.
        Node* board = openScreen("SysNoticeBoardLayer");
        m_oRobot.wait(0.3f);
        return board;
    }
    // A reference into the state that the server answers from: a change here is seen by the next
    // board that asks.
    getNoticeInfo& announcement() { return *lord().state.mutable_getnoticeinfo(); }
    bool isOpen() const { return m_oRobot.sees(a<SysNoticeBoardLayer>()); }
    std::vector<std::string> getTexts() const {
        std::vector<std::string> texts;
        for (const Node* text : m_oRobot.all(a<RichText>())) {
            texts.push_back(dynamic_cast<const RichText*>(text)->getText());
        }
        return texts;
    }
};

}  // namespace

TEST_F(SysNoticeBoardLayerTest, ShowsTheLastAnnouncement) {
    announcement().set_title("Harvest");
    announcement().clear_content();
    // Of several contents the last one is shown, and its T tags are not part of the text.
    for (const char* text : {"<T>Sow!</T>", "<T>Reap!</T>"}) announcement().add_content(text);
    ask();
    EXPECT_TRUE(m_oRobot.sees("News"));
    EXPECT_EQ(getTexts(), (std::vector<std::string>{"Harvest", "Reap!"}));
    m_oRobot.tap("Confirm");
    EXPECT_FALSE(isOpen());
}

TEST_F(SysNoticeBoardLayerTest, AnEmptyBoardBlocksNobody) {
    announcement().clear_title();
    announcement().clear_content();
    ask();
    EXPECT_FALSE(isOpen());
    announcement().set_title("Harvest");
    m_oServer.refuse(kNoticeMessage, 7);
    ask();
    EXPECT_FALSE(isOpen());
    // The refusal is taken back first, so that the lost answer is tested alone.
    m_oServer.mend(kNoticeMessage);
    m_oServer.lose(kNoticeMessage);
    ask();
    // No answer comes at all, so the board has to go by itself within these 31 seconds.
    m_oRobot.wait(31);
    // Unlike isOpen(), this also finds a board that is there but can't be seen.
    EXPECT_FALSE(m_oRobot.find<SysNoticeBoardLayer>());
}

TEST_F(SysNoticeBoardLayerTest, ListsWhatItWasGiven) {
    const auto open = [this](int notices) {
        const auto board = SysNoticeBoardLayer::create();
        for (int i = 1; i <= notices; ++i) board->setDataText("Title " + std::to_string(i), "Content");
        Node* screen = openScreen(board);
        m_oRobot.wait(0.3f);
        return screen;
    };
    closeScreen(open(2));
    open(2);
    EXPECT_EQ(getTexts(), (std::vector<std::string>{"Title 1", "Content", "Title 2", "Content"}));
    EXPECT_FALSE(m_oRobot.find<ScrollIndicator>()->isVisible());
    closeScreen(m_oRobot.find<SysNoticeBoardLayer>());

    open(20);
    EXPECT_TRUE(m_oRobot.sees("Title 2"));
    const Node* thumb = m_oRobot.find<ScrollIndicator>()->getChildren().back();
    // The list begins at its head, so the thumb touches the indicator's upper edge. Dragging the
    // content up by 200 moves the thumb down.
    const float top = thumb->getBoundingBox().top();
    EXPECT_FLOAT_EQ(top, m_oRobot.find<ScrollIndicator>()->getHeight());
    m_oRobot.drag({384, 200}, {384, 400});
    EXPECT_LT(thumb->getBoundingBox().top(), top);
    EXPECT_FALSE(m_oRobot.sees("Title 2"));
    EXPECT_TRUE(m_oRobot.sees("Title 1")) << "the headline stays";
}

TEST_F(SysNoticeBoardLayerTest, LooksRightEverywhere) {
    announcement().set_title("Harvest");
    announcement().add_content("<T fs='24' fc='3c0000'>Farms are busy all week. Bring home what your troops find!</T>");
    everywhere(m_oRobot, "announcement", [this] {
        Node* board = ask();
        EXPECT_TRUE(isOpen());
        return board;
    });
}
