/*
 * Drives the screen that asks for a coordinate: a test opens it for a land, types or taps a place,
 * and checks the node id that comes with "event_locate_coord". That id is land * 1,000,000 + x *
 * 1,000 + y, so land 2 with 52 and 240 gives 2052240. The land is global state in ShownLand, which
 * is why open() sets it before the screen is made.
 */
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "map/MapScreens.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/maps/LandChart.h"
#include "uikit/maps/ShownLand.h"

namespace {

/// Over a region map that only hears where it shall look.
class LocateLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerMapScreens();
        stage().getRootLayer()->setTag(iTAG_LAYER_BATTLE_MAP);
        observe(&m_oMap, "event_locate_coord", [this](int64_t nodeId) { m_lNode = nodeId; });
    }

    Node* open(int land) {
        ShownLand::sm_eLandType = land;
        return openScreen("LocateLayer");
    }
    /// Into the first box or the second one.
    std::string type(size_t box, const std::string& text) {
        auto& edit = dynamic_cast<EditBox&>(*m_oRobot.all(a<EditBox>()).at(box));
        m_oRobot.tap(edit);
        m_oRobot.type(text);
        return edit.getText();
    }
    // The result is the last id heard, so it keeps its former value, or 0, when no notice comes.
    int64_t confirm() {
        m_oRobot.tap(TranslateUI(Text::Locate));
        m_oRobot.wait(0.5f);
        return m_lNode;
    }

    Object m_oMap;
    int64_t m_lNode = 0;
};

}  // namespace

TEST_F(LocateLayerTest, LooksRightEverywhere) {
    everywhere(m_oRobot, "locate", [this] {
        Node* panel = open(2);
        m_oRobot.wait(0.5f);
        m_oRobot.tap(*m_oRobot.find<LandChart>());
        return panel;
    });
}

TEST_F(LocateLayerTest, LeadsToThePlaceThatIsTyped) {
    open(2);
    EXPECT_EQ(type(0, "0a52"), "52");
    // A number above 240 is cut down to 240.
    EXPECT_EQ(type(1, "241"), "240");
    EXPECT_EQ(confirm(), 2052240);
    EXPECT_FALSE(m_oRobot.sees(TranslateUI(Text::Locate))) << "it has closed";

    open(2);
    m_oRobot.tap("Snow Land");
    // Nothing was typed into the new boxes, which counts as 0, 0 of land 1.
    EXPECT_EQ(confirm(), 1000000);
    EXPECT_EQ(ShownLand::sm_eLandType, 1);

    // Land 5 has become 3 once the place is confirmed.
    open(5);
    confirm();
    EXPECT_EQ(ShownLand::sm_eLandType, 3);
}

TEST_F(LocateLayerTest, LeadsToThePlaceThatIsTappedOnTheChart) {
    open(2);
    m_oRobot.tap(*m_oRobot.find<LandChart>());
    EXPECT_EQ(confirm(), 2120120);
}

TEST_F(LocateLayerTest, LeadsToTheWonderThatIsTappedOnTheChart) {
    open(2);
    m_oRobot.tap(picture("wonder_12.png"));
    EXPECT_EQ(confirm(), 2'190'169);
}
