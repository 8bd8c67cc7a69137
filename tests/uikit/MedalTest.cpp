/*
 * Shows two medals while a toast and an open page are in the way, and checks that they wait for
 * both, then come one after the other and leave nothing behind.
 */
#include "uikit/moments/Medal.h"

#include "base/Lifetime.h"
#include "base/SceneTable.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"

class MedalTest : public PopupTest {
protected:
    // Ends the session first, so that no medal still waiting reaches the next test.
    void TearDown() override {
        endSession();
        PopupTest::TearDown();
    }
};

TEST_F(MedalTest, WaitsInTheCityForToastsAndPagesAndComesOneByOne) {
    m_pRoot->add(Node::create(), {.tag = iTAG_TOP_BAR});
    Node* page = m_pRoot->add(Node::create());
    nameThing(*page, Thing::Back);
    showToast("Raised");
    showMedal("Builder");
    showMedal("Farmer");
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Raised"));
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    // The toast is over after 2.5 seconds, so from here on the page alone holds the medals back.
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees("Raised"));
    EXPECT_FALSE(m_oRobot.sees("Builder")) << "it would lie on the page";
    EXPECT_FALSE(isAnnounced()) << "the guide goes on there";
    page->removeFromParent();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Builder"));
    EXPECT_FALSE(m_oRobot.sees("Farmer"));
    m_oRobot.wait(2.5f);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    EXPECT_TRUE(m_oRobot.sees("Farmer"));
    m_oRobot.wait(3);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}
