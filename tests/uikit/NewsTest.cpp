#include "uikit/moments/News.h"

#include "base/Lifetime.h"
#include "base/SceneTable.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"

namespace {

class NewsTest : public PopupTest {
protected:
    void SetUp() override {
        PopupTest::SetUp();
        m_pRoot->add(Node::create(), {.tag = iTAG_TOP_BAR});
        sm_iOpened = 0;
    }
    void TearDown() override {
        endSession();
        PopupTest::TearDown();
    }
    Node* openPage() {
        Node* page = m_pRoot->add(Node::create());
        nameThing(*page, Thing::Back);
        return page;
    }
    static void tell(const char* text) {
        showNews({text, "emblem/trophy.png", [] { ++sm_iOpened; }});
    }

    inline static int sm_iOpened = 0;
};

}  // namespace

TEST_F(NewsTest, TheyWaitForToastsAndPagesAndComeOneByOne) {
    Node* page = openPage();
    showToast("Raised");
    tell("Builder");
    tell("Farmer");
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Raised"));
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees("Raised"));
    EXPECT_FALSE(m_oRobot.sees("Builder")) << "it would lie on the page";
    EXPECT_FALSE(isAnnounced()) << "the guide goes on there";
    page->removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Builder"));
    EXPECT_FALSE(m_oRobot.sees("Farmer"));
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    EXPECT_TRUE(m_oRobot.sees("Farmer"));
    m_oRobot.wait(3);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(NewsTest, WhoeverOpensAPageBeforeHeHasReadThemFindsThemAfterwards) {
    tell("Builder");
    m_oRobot.wait(0.5f);
    Node* page = openPage();
    m_oRobot.wait(0.2f);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    page->removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Builder"));
}

TEST_F(NewsTest, ATapOpensWhatTheyAreAboutAndAnEarlierOneMeansWhatLiesBelow) {
    const Rect room = getRoomBelowBar();
    const Point place{room.x + room.width / 2, room.y + room.height / 2};
    addButton(place, -100);
    tell("Builder");
    m_oRobot.tap(place);
    EXPECT_EQ(takeCalled(), "screen ");
    EXPECT_EQ(sm_iOpened, 0);
    m_oRobot.wait(0.6f);
    m_oRobot.tap(place);
    EXPECT_EQ(takeCalled(), "");
    EXPECT_EQ(sm_iOpened, 1);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
}
