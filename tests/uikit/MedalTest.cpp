#include "uikit/moments/Medal.h"

#include "base/Lifetime.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/boxes/Toast.h"

class MedalTest : public PopupTest {
protected:
    void TearDown() override {
        endSession();
        PopupTest::TearDown();
    }
};

TEST_F(MedalTest, ComesAfterTheToastsAndOneByOne) {
    showToast("Raised");
    showMedal("Builder");
    showMedal("Farmer");
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Raised"));
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees("Raised"));
    EXPECT_TRUE(m_oRobot.sees("Builder"));
    EXPECT_FALSE(m_oRobot.sees("Farmer"));
    m_oRobot.wait(2.5f);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    EXPECT_TRUE(m_oRobot.sees("Farmer"));
    m_oRobot.wait(3);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}
