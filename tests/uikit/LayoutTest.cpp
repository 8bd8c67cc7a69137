#include "tests/Everywhere.h"
#include "tests/PackageTest.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RowList.h"

namespace {

/// What all screens are made of, looked over on each device and in each language.
class LayoutTest : public PackageTest {
protected:
    void SetUp() override {
        PackageTest::SetUp();
        addPopupLayer(scene()->add(Layer::create()));
    }
    void TearDown() override {
        speak(Language::English);
        PackageTest::TearDown();
    }
    Node* rest(Node* screen) {
        m_oRobot.wait(1.2f);
        return screen;
    }
    static Layer* open() {
        const auto screen = Layer::create();
        openScreen(screen);
        return screen.get();
    }
};

}  // namespace

TEST_F(LayoutTest, Boxes) {
    everywhere(m_oRobot, "dialog", [&] {
        auto* box = scene()->add(DialogBoxLayer::create(
            {.before = TranslateUI(104), .amount = 25, .after = TranslateUI(105)}, {scene(), [] {}}));
        box->setTitle();
        box->setSecondTarget(TranslateUI(43001), {scene(), [] {}});
        return rest(box);
    });
    everywhere(m_oRobot, "box", [&] {
        std::string text;
        for (int i = 0; i < 12; ++i) text += TranslateUI(102) + " ";
        return rest(BMMessageBox::show({.text = text, .ok = {scene(), [] {}}}));
    });
}

TEST_F(LayoutTest, Frames) {
    everywhere(m_oRobot, "page", [&] {
        Layer* screen = open();
        RowList* list = nullptr;
        const auto fill = [&](TableCell* row, int index) {
            list->write(row, {TranslateUI(102), std::to_string(index)});
        };
        list =
            RowList::addTo(uiAddPage(screen, {.title = TranslateUI(146), .help = 55}).board,
                           {.columns = {{TranslateUI(66), 0.3f}, {TranslateUI(95001), 0.7f}}, .fill = {screen, fill}});
        list->reload(100);
        return rest(screen);
    });
    everywhere(m_oRobot, "window", [&] {
        Layer* screen = open();
        Node* panel = uiAddWindow(screen, {.title = TranslateUI(146)}).panel;
        uiAddValue(panel, TranslateUI(146), "12", 0.1f, 0.6f);
        uiAddSpIconText(panel, IconType::Diamond, "500", 0.6f, 0.6f);
        uiAddButton(panel, TranslateUI(66), 0.3f, 0.1f, {});
        HelpLayer::show(screen, 55);
        return rest(screen);
    });
}

TEST_F(LayoutTest, TellsWhichTextsAndRowsAreMissing) {
    m_oRobot.findFaults();
    TranslateUI(9'999'999);
    CfgObjCache::sharedInstance().getSoldierByType(120151);
    // So callers learn that a level is the highest one.
    CfgObjCache::sharedInstance().getBaseVipByVipLevel(1000);
    EXPECT_EQ(m_oRobot.findFaults(),
              "There is no text 9999999 of file 0.\nThere is no row 120151 of " + std::string(Soldier::kTable) + ".\n");
}
