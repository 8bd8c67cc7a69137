/*
 * Tests the robot on small scenes whose nodes, places and sizes are known. The fixture opens a
 * stage of 768 by 1024 without a window and paints each picture as a white sheet of 60 by 50,
 * which the places in the tests reckon with. Each test adds nodes to the scene, lets the robot
 * look, touch, type or wait, and checks what the nodes have heard or what the robot reports. A
 * sight that can't be tapped raises NotSeen, and complaint() turns it into a text to compare.
 */
#include "robot/Robot.h"

#include <gmock/gmock.h>

#include "engine/controls/EditBox.h"
#include "engine/controls/Menu.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/touch/Keyboard.h"
#include "engine/touch/Touch.h"
#include "engine/views/ButtonWidget.h"
#include "engine/views/ScrollView.h"
#include "engine/views/ScrollWidget.h"
#include "engine/views/WidgetLayer.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/DimSheet.h"

namespace {

using testing::HasSubstr;

/// A sheet that counts what it hears.
class Pad : public ColorLayer {
public:
    // Says true to take the touch; the tests count on hearing its moves and its end as well.
    bool touchBegan(const Touch&) override {
        m_vecHeard.push_back("began");
        return true;
    }
    void touchMoved(const Touch& touch) override {
        m_vecHeard.push_back("moved");
        // Sums up the moves of all fingers, so opposite ones cancel each other out.
        m_oWay += touch.moved();
    }
    void touchEnded(const Touch&) override { m_vecHeard.push_back("ended"); }
    void touchCancelled(const Touch&) override { m_vecHeard.push_back("cancelled"); }

    std::vector<std::string> m_vecHeard;
    Point m_oWay;
};

/// Gives every picture the same few pixels.
class PlainPainter : public StandInPainter {
public:
    // The size is part of many tests: a child at 30, 25 stands in the middle of its picture, and
    // the buttons take their measure from it. All bytes are 255, which makes the ground white and
    // opaque.
    Bitmap paint(std::string_view) override {
        Bitmap bitmap(60, 50);
        std::fill(bitmap.pixels.begin(), bitmap.pixels.end(), uint8_t{255});
        return bitmap;
    }
    // Knows any name but one, which the search for faults uses to report a picture that doesn't
    // exist.
    bool hasFrame(std::string_view name) override { return name != "unknown.png"; }
};

class RobotTest : public testing::Test {
protected:
    // The painter comes first, so that no picture is asked for before it can be painted. The step
    // of 0 seconds makes the new scene current without letting time pass.
    void SetUp() override {
        pictures().setStandIn(&m_oPainter);
        stage().open({.frame = {768, 1024}, .offscreen = true});
        stage().replaceScene(Scene::create());
        stage().step(0);
    }
    // The stage goes before the pictures that its nodes use. The painter is taken out at the end
    // because it belongs to this fixture, while pictures() lives on and would keep a pointer to
    // it.
    void TearDown() override {
        stage().close();
        pictures().dropAll();
        pictures().setStandIn(nullptr);
    }

    static Scene* scene() { return stage().getScene(); }
    // Letters have a size of 30 unless a test changes it; the distances in the layout cases reckon
    // with that.
    static Label* write(Node* node, std::string_view text, Point at) {
        return node->add(Label::create(text, {.size = 30}), {.at = at});
    }
    Pad* addPad() {
        auto* pad = scene()->add(make<Pad>(ColorAlpha{0, 0, 80, 255}));
        pad->setTouchEnabled(true);
        return pad;
    }
    /// What the robot says when it can't tap.
    std::string complaint(const Sight& sight) {
        try {
            m_oRobot.tap(sight);
        } catch (const NotSeen& failure) {
            return failure.what();
        }
        return "tapped";
    }

    PlainPainter m_oPainter;
    Robot m_oRobot;
};

}  // namespace

TEST_F(RobotTest, FindsWhatAPlayerSees) {
    auto* window = scene()->add(Node::create(), {.tag = 7});
    auto* lower = window->add(Sprite::create("close.png"), {.at = {400, 300}, .tag = 3});
    auto* upper = window->add(Sprite::create("close.png"), {.at = {400, 600}, .tag = 3});
    auto* other = scene()->add(Sprite::create("help.png"), {.at = {100, 300}, .tag = 3});
    auto* label = write(upper, "Level 12", {30, 20});
    EXPECT_EQ(&m_oRobot.see("Level 12"), label);
    EXPECT_EQ(&m_oRobot.see(containing("12")), label);
    // A plain text has to match as a whole; for a part of it there is containing().
    EXPECT_FALSE(m_oRobot.sees("Level 1"));
    // From top to bottom, though the lower one was added first: the y axis points upwards, so 600
    // is above 300.
    EXPECT_EQ(m_oRobot.all(picture("close.png")), (std::vector<Node*>{upper, lower}));
    EXPECT_EQ(&m_oRobot.see(picture("help.png")), other);
    // The tags form a path, 3 somewhere below 7, so the help picture with its own tag 3 doesn't
    // count.
    EXPECT_EQ(m_oRobot.all(tagged({7, 3})), (std::vector<Node*>{upper, lower}));
    EXPECT_EQ(m_oRobot.all(a<Sprite>().in(tagged({7}))), (std::vector<Node*>{upper, lower}));
    EXPECT_EQ(&m_oRobot.see<Label>(), label);
}

// Goes through the reasons one by one on the same nodes. Each obstacle is undone or made harmless
// before the next, otherwise the robot might name the earlier one.
TEST_F(RobotTest, SaysWhyItCantTap) {
    auto* panel = scene()->add(ColorLayer::create({0, 90, 0, 255}, {400, 400}), {.at = {100, 100}, .tag = 5});
    auto* label = write(panel, "Upgrade", {200, 200});
    write(scene(), "Shop", {600, 900});
    EXPECT_EQ(complaint("Upgrade"), "tapped");

    // Besides what was sought, the message lists the texts that are there, which helps to spot a
    // wrong caption.
    const std::string missing = complaint("Sell");
    EXPECT_THAT(missing, HasSubstr("\"Sell\""));
    EXPECT_THAT(missing, HasSubstr("\"Upgrade\""));
    EXPECT_THAT(missing, HasSubstr("\"Shop\""));

    auto* dim = scene()->add(DimSheet::create({0, 0, 0, 170}), {.tag = 9});
    EXPECT_THAT(complaint("Upgrade"), HasSubstr("is covered by DimSheet 9"));
    // The panel stands at 100, 100 and the label at 200, 200 within it, so its middle is at 300,
    // 300, the middle of this hole. "Shop" at 600, 900 stays behind the sheet.
    dim->setHole({{250, 250}, {350, 250}, {350, 350}, {250, 350}});
    EXPECT_EQ(complaint("Upgrade"), "tapped") << "through the hole";
    EXPECT_THAT(complaint("Shop"), HasSubstr("is covered"));
    // The sheet stays for the rest of the test, but at 60 of 255 it no longer counts as a cover.
    dim->setOpacity(60);
    EXPECT_EQ(complaint("Shop"), "tapped") << "behind a thin veil";

    panel->setVisible(false);
    EXPECT_THAT(complaint("Upgrade"), HasSubstr("is hidden with ColorLayer 5"));
    panel->setVisible(true);
    label->setOpacity(0);
    EXPECT_THAT(complaint("Upgrade"), HasSubstr("is fully transparent"));
    label->setOpacity(255);
    // Puts the label at -400, left of the window.
    panel->setPosition({-600, 0});
    EXPECT_THAT(complaint("Upgrade"), HasSubstr("lies outside the window"));
    panel->setPosition({0, 0});
    // The panel now ends at 50, so the row at 300, 300 lies outside what it lets through.
    panel->setContentSize({50, 50});
    panel->setClipping(true);
    write(panel, "Row 9", {300, 300});
    EXPECT_THAT(complaint("Row 9"), HasSubstr("is cut off by ColorLayer 5"));
}

TEST_F(RobotTest, TapsWhereTheNodeIsInSight) {
    auto* pad = addPad();
    auto* half = scene()->add(ColorLayer::create({0, 0, 0, 255}, {500, 1024}));
    // The sheet hides everything left of 500, the window's middle at 384 included, so the robot
    // has to find a place on the rest.
    m_oRobot.tap(a<Pad>());
    EXPECT_EQ(pad->m_vecHeard, (std::vector<std::string>{"began", "ended"}));
    // Now nothing of the pad is left in sight, and the tap must fail instead of landing on the
    // sheet.
    half->setContentSize({768, 1024});
    EXPECT_THROW(m_oRobot.tap(a<Pad>()), NotSeen);
}

TEST_F(RobotTest, DragsWithSeveralFingers) {
    auto* pad = addPad();
    m_oRobot.drag({100, 100}, {160, 180}, 0.1f);
    // The single steps have to add up to the whole way: 160 - 100 = 60 and 180 - 100 = 80.
    EXPECT_EQ(pad->m_oWay, (Point{60, 80}));
    EXPECT_EQ(pad->m_vecHeard.front(), "began");
    // A beginning, an end and at least four moves between them, so the finger glides instead of
    // jumping.
    EXPECT_GE(pad->m_vecHeard.size(), 6u);
    EXPECT_EQ(pad->m_vecHeard.back(), "ended");

    pad->m_vecHeard.clear();
    // The second number tells the fingers apart. Each of them ends in its own way, one cancelled
    // and one lifted, while the other isn't disturbed.
    m_oRobot.down({100, 100}, 1);
    m_oRobot.down({300, 100}, 2);
    m_oRobot.move({320, 100}, 2);
    m_oRobot.cancel(1);
    m_oRobot.up(2);
    EXPECT_EQ(pad->m_vecHeard, (std::vector<std::string>{"began", "began", "moved", "cancelled", "ended"}));
}

TEST_F(RobotTest, PressesButtonsWithCaptions) {
    int taps = 0;
    auto* menu = scene()->add(Menu::create());
    auto* item = menu->add(MenuItem::create({.normal = "buy.png", .pressed = "buy_p.png"}, {menu, [&] { ++taps; }}),
                           {.at = {300, 300}});
    write(item, "BUY", {30, 20});
    // The caption is a child of the button, and a tap on it has to press the button below.
    m_oRobot.tap("BUY");
    m_oRobot.tap(picture("buy.png"));
    EXPECT_EQ(taps, 2);
    // After the finger is lifted, the button must show its normal picture again.
    EXPECT_FALSE(m_oRobot.sees(picture("buy_p.png")));
    scene()->add(ColorLayer::create({0, 0, 0, 255}));
    EXPECT_THAT(complaint("BUY"), HasSubstr("is covered"));
}

TEST_F(RobotTest, PressesWidgetsWhereTheirListShowsThem) {
    std::string pressed;
    auto* layer = scene()->add(WidgetLayer::create());
    auto* list = layer->add(ScrollWidget::create(), {.at = {100, 100}});
    list->setList(true, Direction::Vertical);
    // Three rows of 50 need 150, but the list shows 80: the first row and 30 of the second.
    // "Second" can therefore be tapped and "Third" can't.
    list->setContentSize({300, 80});
    for (const char* title : {"First", "Second", "Third"}) {
        const auto button = ButtonWidget::create();
        button->loadFiles("row.png", "row_pressed.png");
        button->setTitle(title);
        button->setListener({layer, [&pressed, title](Widget*, TouchPhase phase) {
                                 // A press is told in phases, and the end alone counts as pressed.
                                 if (phase == TouchPhase::Ended) pressed = title;
                             }});
        list->insertItem(button, list->getItemCount());
    }
    m_oRobot.wait(0.1f);
    m_oRobot.tap("Second");
    EXPECT_EQ(pressed, "Second");
    EXPECT_THAT(complaint("Third"), HasSubstr("is cut off by ScrollWidget"));
    // Moves the list by 190 - 120 = 70, just what 150 - 80 leaves to scroll.
    m_oRobot.drag({200, 120}, {200, 190});
    EXPECT_EQ(complaint("Third"), "tapped");
    EXPECT_FALSE(m_oRobot.sees(picture("row_pressed.png")));
}

TEST_F(RobotTest, TypesLetterByLetterIntoTheEditedBox) {
    std::vector<std::string> texts;
    scene()->add(EditBox::create({.size = {300, 60},
                                  .placeholder = "Name",
                                  .changed = {scene(), [&](EditBox* box) { texts.push_back(box->getText()); }}}),
                 {.at = {300, 300}});
    // Without a box that is being edited there is nowhere for letters to go.
    EXPECT_THROW(m_oRobot.type("A"), NotSeen);
    m_oRobot.tap(a<EditBox>());
    // In UTF-8 these letters take one, two and three bytes. The box must report whole letters, and
    // the backspace must take away all three bytes of the last.
    m_oRobot.type("Lý王");
    m_oRobot.press(Key::Backspace);
    EXPECT_EQ(texts, (std::vector<std::string>{"L", "Lý", "Lý王", "Lý"}));
    EXPECT_TRUE(m_oRobot.sees("Lý"));
}

TEST_F(RobotTest, TellsLayersOfTheKeyboard) {
    struct Listener : Layer {
        void keyboardWillShow(const KeyboardNotice& notice) override { m_fHeight = notice.height; }
        void keyboardHasHidden(const KeyboardNotice&) override { m_fHeight = 0; }
        // Neither 300 nor 0, so both calls have to arrive for the test to pass.
        float m_fHeight = -1;
    };
    auto* layer = scene()->add(make<Listener>());
    m_oRobot.showKeyboard(300);
    EXPECT_EQ(layer->m_fHeight, 300);
    m_oRobot.hideKeyboard();
    EXPECT_EQ(layer->m_fHeight, 0);
}

TEST_F(RobotTest, PinchesAroundAPlace) {
    auto* pad = addPad();
    m_oRobot.pinch({300, 300}, 100, 260);
    // The pad adds up both fingers, so equal ways in opposite directions leave nothing.
    EXPECT_EQ(pad->m_oWay, (Point{0, 0})) << "as far to the left as to the right";
    EXPECT_EQ(std::ranges::count(pad->m_vecHeard, "ended"), 2);
    EXPECT_GE(std::ranges::count(pad->m_vecHeard, "moved"), 10);
}

// Puts up one small layout at a time and compares the robot's findings. Cases with a fault are
// followed by similar ones without, which show where the limit lies.
TEST_F(RobotTest, FindsFaultsOfTheLayout) {
    struct Case {
        // How the report has to begin; an empty text means that there must be no fault.
        const char* fault;
        std::function<void(Node*)> add;
    };
    const auto addButton = [](Node* to, std::string_view look, Point at) {
        return to->add(Menu::create())->add(MenuItem::create({.normal = look}), {.at = at});
    };
    // The text stands in a list 200 wide: at 190 it runs over the side, at 100 it is in the
    // middle.
    const auto addList = [](Node* to, float textAt) {
        auto* list = to->add(ScrollView::create({.size = {200, 300}}), {.at = {100, 100}});
        list->getContainer()->setContentSize({200, 900});
        write(list->getContainer(), "Upgrade", {textAt, 300});
    };
    const Case cases[] = {
        {"",
         [&](Node* to) {
             Label* text = write(addButton(to, "buy.png", {200, 200}), "BUY", {30, 20});
             text->setFontSize(20);
             text->setColor(kBlack);
         }},
        {"\"Up\" (Label) overlaps \"Down\" (Label).\n",
         [](Node* to) {
             write(to, "Up", {200, 200});
             write(to, "Down", {210, 210});
         }},
        {"",
         [](Node* to) {
             write(to, "Up", {200, 200});
             // A distance of 30 is enough for letters of 30, while the 10 of the case before
             // isn't.
             write(to, "Down", {200, 230});
         }},
        {"\"اللورد:\" (Label) is read after what it names.\n",
         [](Node* to) {
             // Arabic is read from the right, so the caption must stand to the right of the name,
             // as in the next case.
             write(to, "اللورد:", {200, 200});
             write(to, "Osric", {300, 200});
         }},
        {"",
         [](Node* to) {
             write(to, "Osric", {200, 200});
             write(to, "اللورد:", {300, 200});
         }},
        {"\"Upgrade\" (Label) is cut off",
         [](Node* to) {
             write(to, "Upgrade", {760, 200});
         }},
        {"\"Upgrade\" (Label) is cut off", [&](Node* to) { addList(to, 190); }},
        {"", [&](Node* to) { addList(to, 100); }},
        {"\"Upgrade\" (Label) leaves plate.png (Sprite)",
         [](Node* to) {
             // At a size of 36 the word is wider than the 60 of its plate.
             write(to->add(Sprite::create("plate.png"), {.at = {200, 200}}), "Upgrade", {30, 20})->setFontSize(36);
         }},
        {"",
         [](Node* to) {
             // The middle of this text lies below the picture's edge, so it counts as a caption
             // under it and needn't fit on it.
             write(to->add(Sprite::create("face.png"), {.at = {200, 200}}), "Upgrade", {30, -5});
         }},
        {"\"I I I\" (Label) leaves buy.png (Sprite)",
         [&](Node* to) {
             // A light ground all around keeps the black letters readable beyond the button, so
             // that leaving it is the sole fault.
             to->add(ColorLayer::create({240, 228, 196, 255}, {200, 200}), {.at = {100, 100}});
             Label* text = write(addButton(to, "buy.png", {200, 200}), "I I I", {30, 25});
             // So narrow a box breaks the text into three lines, which at a size of 30 are about
             // 90 high on a button of 50.
             text->setBox({12, 0});
             text->setColor(kBlack);
         }},
        // From edge to edge.
        {"\"I\" (Label) leaves buy.png (Sprite)",
         [&](Node* to) {
             Label* text = write(addButton(to, "buy.png", {200, 200}), "I", {30, 25});
             text->setFontSize(68);
             text->setColor(kBlack);
         }},
        {"\"Upgrade\" (Label) is covered by ColorLayer",
         [](Node* to) {
             write(to, "Upgrade", {200, 200});
             // Covers the width from 185 to 215, so the middle of the word is hidden while its
             // ends still show.
             to->add(ColorLayer::create({0, 0, 0, 255}, {30, 90}), {.at = {185, 150}});
         }},
        {"",
         [&](Node* to) {
             // Halved, the button measures 30 by 25. That is allowed as long as nothing else to
             // press is near.
             addButton(to, "buy.png", {200, 200})->setScale(0.5f);
         }},
        {"MenuItem at 200, 200 has no room for a finger beside MenuItem.\n",
         [&](Node* to) {
             addButton(to, "buy.png", {200, 200})->setScale(0.5f);
             // This button begins at 255 - 25 = 230 and the small one ends at 200 + 12.5 = 212.5,
             // so 17.5 lie between them, too little for a finger.
             addButton(to, "buy.png", {200, 255});
         }},
        {"MenuItem can't be reached: it lies outside",
         [&](Node* to) {
             // The window ends at 1024, so the middle of the button is above it.
             addButton(to, "buy.png", {0, 1030});
         }},
        {"MenuItem can't be reached: it is covered by plate.png",
         [&](Node* to) {
             addButton(to, "buy.png", {200, 200});
             to->add(Sprite::create("plate.png"), {.at = {200, 200}});
         }},
        {"\"Upgrade\" (Label) hardly stands out from its ground: ",
         [](Node* to) {
             to->add(ColorLayer::create({60, 40, 30, 255}, {200, 100}), {.at = {100, 150}});
             // Dark red on dark brown differs in hue but hardly in lightness. On the same ground
             // the light red of the next case passes.
             write(to, "Upgrade", {200, 200})->setColor({200, 0, 0});
         }},
        {"",
         [](Node* to) {
             to->add(ColorLayer::create({60, 40, 30, 255}, {200, 100}), {.at = {100, 150}});
             write(to, "Upgrade", {200, 200})->setColor({255, 133, 122});
         }},
        {"\"Upgrade\" (Label) has letters that are too small: 14",
         [](Node* to) {
             // What counts is the size on the screen: 30 times 14 / 30 makes 14.
             write(to, "Upgrade", {200, 200})->setScale(14.0f / 30);
         }},
        // Thin letters that are drawn smaller than they were laid out.
        {"",
         [](Node* to) {
             to->add(ColorLayer::create({240, 228, 196, 255}, {400, 100}), {.at = {100, 150}});
             Label* text = write(to, "每个礼包码只能使用一次。", {300, 200});
             text->setColor({107, 74, 44});
             text->setFontSize(24);
             // Draws the letters at 24 * 0.7 = 16.8, still above the 14 that is refused.
             text->setScale(0.7f);
         }},
        {"There is no picture unknown.png.\n", [](Node* to) { to->add(Sprite::create("unknown.png")); }},
    };
    for (const Case& c : cases) {
        auto* screen = scene()->add(Layer::create());
        c.add(screen);
        // Lays out what has just been added, without time passing.
        stage().step(0);
        const std::string faults = m_oRobot.findFaults();
        SCOPED_TRACE(faults);
        EXPECT_TRUE(faults.starts_with(c.fault));
        // Any text starts with an empty one, so the check above can't fail for a case without
        // faults. This one can.
        EXPECT_EQ(faults.empty(), std::string(c.fault).empty());
        // One line for each fault: a second fault, even a true one, fails the case.
        EXPECT_EQ(std::ranges::count(faults, '\n'), faults.empty() ? 0 : 1);
        EXPECT_EQ(m_oRobot.findFaults({.except = {a<Label>(), a<MenuItem>()}}), "");
        screen->removeFromParent();
    }
}

TEST_F(RobotTest, NoTextNeedsToFitOnWhatIsNotLookedAt) {
    scene()->add(Sprite::create("plate.png"), {.at = {200, 200}});
    // The text is the plate's neighbour, not its child, and still has to fit, because it lies on
    // it. Leaving the plate out frees the text from this.
    write(scene(), "Upgrade", {200, 200})->setFontSize(36);
    EXPECT_TRUE(m_oRobot.findFaults().starts_with("\"Upgrade\" (Label) leaves plate.png (Sprite)"));
    EXPECT_EQ(m_oRobot.findFaults({.except = {picture("plate.png")}}), "");
}

TEST_F(RobotTest, LooksForFaultsInFrontOnly) {
    // So near the right edge at 768 the text is cut off, a fault for as long as it is looked at.
    write(scene(), "Behind", {760, 200});
    auto* front = scene()->add(Layer::create());
    EXPECT_NE(m_oRobot.findFaults(), "");
    // A modal layer that takes touches shuts off what lies behind it, so the robot no longer
    // judges the text there.
    front->setModal(true);
    front->setTouchEnabled(true);
    EXPECT_EQ(m_oRobot.findFaults(), "");
}

TEST_F(RobotTest, TimePassesOnlyWhileItWaits) {
    float seconds = 0;
    scene()->schedule({scene(), "count", [&](float passed) { seconds += passed; }});
    // The robot's clock starts where it is set and moves with the waiting: 1,000 + 2,500 = 3,500.
    m_oRobot.setMillis(1'000);
    m_oRobot.wait(2.5f);
    EXPECT_NEAR(seconds, 2.5f, 0.001f);
    EXPECT_EQ(m_oRobot.getMillis(), 3'500);

    scene()->scheduleOnce({scene(), [] { write(scene(), "Done", {300, 300}); }}, 1);
    // Half a second isn't enough for something due after one, so until() gives up and says false,
    // where await() would throw.
    EXPECT_FALSE(m_oRobot.until([&] { return m_oRobot.sees("Done"); }, 0.5f));
    const Node& done = m_oRobot.await("Done");
    EXPECT_EQ(&done, m_oRobot.find<Label>());
    // Due at 3,500 + 1,000 = 4,500. The robot looks once a step, so it may notice a little later.
    EXPECT_NEAR(static_cast<double>(m_oRobot.getMillis()), 4'500, 40);
    EXPECT_THROW(m_oRobot.await("Never", 0.1f), NotSeen);
}
