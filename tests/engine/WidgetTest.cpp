/*
 * Checks how widgets are built from layout files, how touches reach them, and how lists, clones
 * and images behave. The fixture gives each test a scene with a widget layer and a painter that
 * stands in for real picture files, so sizes can be foretold. Touches are played in as fingers
 * going down, moving and going up. Widgets made for listening write what they hear into one
 * string, which a test takes out and compares, so the order of events is checked along with the
 * events.
 */
#include "engine/controls/EditBox.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/views/ButtonWidget.h"
#include "engine/views/LabelWidget.h"
#include "engine/views/LayoutFile.h"
#include "engine/views/ScrollWidget.h"
#include "engine/views/WidgetLayer.h"
#include "engine/visuals/ProgressBar.h"
#include "tests/Places.h"
#include "tests/TestFolder.h"
#include "tests/engine/TouchTest.h"

namespace {

/// Every picture is a square of 40 pixels.
class Squares : public StandInPainter {
public:
    // The name is ignored, so a widget that takes its size from its picture gets 40 by 40,
    // whatever the picture is called.
    Bitmap paint(std::string_view) override { return {40, 40}; }
    bool hasFrame(std::string_view) override { return true; }
};

// The painter, the layer and the log belong to the fixture, and each test gets fresh ones. The
// listeners write into the log through the fixture's own pointer, so they must not be called after
// it is gone.
class WidgetTest : public TouchTest {
protected:
    // The base goes first, because the layer is added to the scene that it provides. The package
    // root is what lets "sample.json" be loaded by its bare name.
    void SetUp() override {
        TouchTest::SetUp();
        files().setPackageRoot(sourceFile("engine/views"));
        pictures().setStandIn(&m_oPainter);
        m_pLayer = scene()->add(WidgetLayer::create());
    }
    // The picture store holds a bare pointer to a member of this fixture, so the pointer has to go
    // before the fixture does. The pictures go too, or later tests could meet squares painted
    // here. Log handlers of the tests refer to their local vectors and mustn't stay set either.
    void TearDown() override {
        TouchTest::TearDown();
        pictures().setStandIn(nullptr);
        pictures().dropAll();
        setEngineLog(nullptr);
    }
    Widget* addSample() { return m_pLayer->add(loadLayout("sample.json"), {.at = {300, 400}}); }
    /// A panel that takes touches.
    Ref<Widget> panel(const std::string& name, Size size) {
        auto widget = Widget::create();
        widget->setName(name);
        widget->setContentSize(size);
        listen(*widget);
        return widget;
    }
    // A widget hears nothing for the log until both are done: touches are switched on and the
    // listener is set.
    void listen(Widget& widget) {
        widget.setTouchEnabled(true);
        widget.setListener({m_pLayer, [this](const Widget* sender, TouchPhase phase) {
                                // The phase is used as an index into the four signs: b for 0, ~
                                // for 1, ^ for 2 and ! for 3. They stand for begun, moved, ended
                                // and cancelled, so the enum must keep that order. A tap on
                                // "inner" gives "innerb inner^ ".
                                m_oStrLog += sender->getName() + "b~^!"[static_cast<size_t>(phase)] + " ";
                            }});
    }
    // Taking the log also empties it, so each check sees what has come since the one before.
    std::string takeLog() { return std::exchange(m_oStrLog, {}); }

    Squares m_oPainter;
    WidgetLayer* m_pLayer = nullptr;
    std::string m_oStrLog;
};

}  // namespace

TEST_F(WidgetTest, ALayoutFileGivesATreeOfWidgets) {
    Widget* root = addSample();
    ASSERT_NE(root, nullptr);
    EXPECT_EQ(m_pLayer->find("Panel_root"), root);
    EXPECT_EQ(root->getContentSize(), (Size{600, 800}));
    EXPECT_EQ(root->getAnchor(), (Point{0.5f, 0.5f}));
    EXPECT_EQ(root->find("nobody"), nullptr);
    EXPECT_EQ(root->find<LabelWidget>("bg"), nullptr);

    auto* close = root->find<ButtonWidget>("closeBtn");
    ASSERT_NE(close, nullptr);
    EXPECT_EQ(close->getTag(), 7);
    EXPECT_EQ(close->getPosition(), (Point{560, 760}));
    EXPECT_EQ(close->getScale(), 0.8f);
    EXPECT_EQ(close->getContentSize(), (Size{40, 40}));
    EXPECT_TRUE(close->isTouchEnabled());
    EXPECT_FALSE(root->isTouchEnabled());
    EXPECT_EQ(root->find<ButtonWidget>("claimBtn")->getTitle(), "Claim");
    EXPECT_FALSE(root->find<ButtonWidget>("claimBtn")->isBright());

    auto* title = root->find<LabelWidget>("title");
    EXPECT_EQ(title->getText(), "Rewards");
    EXPECT_EQ(title->getColor(), (Color{255, 220, 130}));
    // The exact width depends on the font, so there is just a lower bound.
    EXPECT_GT(title->getWidth(), 50);
    EXPECT_EQ(root->find("description")->getContentSize(), (Size{520, 120}));
    Widget* stamp = root->find("stamp");
    EXPECT_FALSE(stamp->isVisible());
    // Mirrored from left to right; the height keeps its sign.
    EXPECT_EQ(stamp->getScaleX(), -1);
    EXPECT_EQ(stamp->getScaleY(), 1);
    EXPECT_EQ(root->find<ScrollWidget>("gallery")->getContent()->getContentSize(), (Size{900, 110}));
    EXPECT_EQ(root->find<ScrollWidget>("rows")->getItemCount(), 1);
    stage().draw();
}

TEST_F(WidgetTest, BrokenLayoutsAreLoggedAndSkipped) {
    std::vector<std::string> log;
    setEngineLog([&](LogLevel, const std::string& line) { log.push_back(line); });
    const TestFolder folder;
    // Text that isn't a whole JSON object gives no widget and one line in the log. An unknown type
    // still gives a widget, with one line for the entire tree. Values of the wrong kind are passed
    // over without a line.
    const struct {
        const char* text;
        bool loads;
        size_t lines;
    } cases[] = {
        {"", false, 1},
        {"{\"type\": \"panel\"", false, 1},
        {"[1, 2]", false, 1},
        {R"({"type": "carousel", "children": [{"type": "panel"}, 5]})", true, 1},
        {R"({"type": "panel", "name": 5, "at": "left", "size": [1], "tag": 1e30, "scale": {}, "children": 7})", true,
         0},
        {R"({"type": "label", "color": ["red", 300, -2], "text": [], "fontSize": "big"})", true, 0},
    };
    // Every round writes to the same path. A layout once loaded is kept under its name, and
    // setting the package root forgets it; without that, the fifth text would be answered with the
    // widget of the fourth.
    for (const auto& entry : cases) {
        log.clear();
        files().write(folder / "layout.json", entry.text);
        files().setPackageRoot("");
        EXPECT_EQ(loadLayout(folder / "layout.json") != nullptr, entry.loads) << entry.text;
        EXPECT_EQ(log.size(), entry.lines) << entry.text;
    }
    // The layout of the last round is still remembered, so it loads although its file is gone.
    // After the root is set again the file is really looked for, which fails and logs one line.
    files().remove(folder / "layout.json");
    log.clear();
    EXPECT_NE(loadLayout(folder / "layout.json"), nullptr) << "it is read once";
    files().setPackageRoot("");
    EXPECT_EQ(loadLayout(folder / "layout.json"), nullptr) << "the name may mean another file";
    EXPECT_EQ(log.size(), 1U);
}

TEST_F(WidgetTest, ALayoutTakesInWidgetsOfOtherFiles) {
    std::vector<std::string> log;
    setEngineLog([&](LogLevel, const std::string& line) { log.push_back(line); });
    const TestFolder folder;
    const std::string row = folder / "row.json";
    const std::string rows = folder / "rows.json";
    // Two files: the second takes in the first under another name and at a place of its own, then
    // tries to take in itself, then has a plain panel at the end.
    files().write(row, R"({"type": "panel", "name": "row", "tag": 5, "size": [70, 20],
                           "children": [{"type": "label", "name": "first"}]})");
    files().write(rows, R"({"type": "panel", "children": [{"from": ")" + row + R"(", "name": "own", "at": [3, 4],
                            "children": [{"type": "label", "name": "second"}]},
                            {"from": ")" +
                            rows + R"("}, {"type": "panel", "name": "last"}]})");
    const Ref<Widget> root = loadLayout(rows);
    ASSERT_NE(root, nullptr);
    Widget* own = root->find("own");
    ASSERT_NE(own, nullptr);
    // Tag and size come from the file taken in, name and position from the entry that takes it in.
    // The children of both are there together.
    EXPECT_EQ(own->getTag(), 5);
    EXPECT_EQ(own->getPosition(), (Point{3, 4}));
    EXPECT_EQ(own->getContentSize(), (Size{70, 20}));
    EXPECT_NE(own->find("first"), nullptr);
    EXPECT_NE(own->find("second"), nullptr);
    // A file that takes in itself gives nothing there, and the rest stands.
    EXPECT_NE(root->find("last"), nullptr);
    // These are "own" and "last". The entry in between has left no child, but one line in the log.
    EXPECT_EQ(root->getChildren().size(), 2U);
    EXPECT_EQ(log.size(), 1U);
}

TEST_F(WidgetTest, TheListenerHearsThePhasesOfATouch) {
    auto* outer = m_pLayer->add(panel("outer", {200, 200}));
    auto* inner = outer->add(panel("inner", {100, 100}));
    // The point lies in both panels, yet the inner one alone hears of it.
    down({50, 50});
    EXPECT_TRUE(inner->isPressed());
    move({60, 50});
    up({60, 50});
    EXPECT_EQ(takeLog(), "innerb inner~ inner^ ");
    down({50, 50});
    // The finger goes up outside the inner panel but still inside the outer one. The touch stays
    // with the widget where it began, so that one is cancelled and the outer one hears nothing.
    up({150, 50});
    EXPECT_EQ(takeLog(), "innerb inner! ");
    // A widget's switch covers only itself.
    inner->setTouchEnabled(false);
    tap({50, 50});
    EXPECT_EQ(takeLog(), "outerb outer^ ");
    inner->setTouchEnabled(true);
    outer->setTouchEnabled(false);
    tap({50, 50});
    EXPECT_EQ(takeLog(), "innerb inner^ ");
    // Unlike the touch switch, hiding a widget also takes its children out of reach.
    outer->setVisible(false);
    tap({50, 50});
    EXPECT_EQ(takeLog(), "");
}

TEST_F(WidgetTest, TheLayersSwitchCoversAllWidgets) {
    auto layer = WidgetLayer::create();
    auto* widget = layer->add(panel("a", {100, 100}));
    // Switched off before it is on stage, which has no lasting effect: the touch below is heard.
    layer->setTouchEnabled(false);
    // It switches itself on when it comes on stage.
    scene()->add(layer);
    down({50, 50});
    // Switching off in the middle of a touch cancels it, so the widget doesn't stay pressed.
    layer->setTouchEnabled(false);
    EXPECT_EQ(takeLog(), "ab a! ");
    EXPECT_FALSE(widget->isPressed());
    tap({50, 50});
    layer->setTouchEnabled(true);
    layer->setVisible(false);
    tap({50, 50});
    EXPECT_EQ(takeLog(), "");
}

TEST_F(WidgetTest, ATapOnAWidgetEndsTheEditingFirst) {
    m_pLayer->add(panel("a", {100, 100}));
    const auto box = EditBox::create({.size = {100, 40}, .ended = {m_pLayer, [this] { m_oStrLog += "ended "; }}});
    m_pLayer->add(box, {.at = {300, 300}});
    // The first tap begins the editing. The second one must end it before the panel hears
    // anything, so that a listener finds the text complete.
    tap({300, 300});
    tap({50, 50});
    EXPECT_EQ(takeLog(), "ended ab a^ ");
}

TEST_F(WidgetTest, AListPlacesItsItemsAndScrollsThem) {
    std::vector<float> reports;
    auto list = ScrollWidget::create();
    list->setContentSize({100, 100});
    list->setList(true, Direction::Vertical);
    list->setScrolled(
        {m_pLayer, [&](ScrollWidget* sender) { reports.push_back(sender->getScroller().getOffset().y); }});
    m_pLayer->add(list);
    // Whatever their anchors are.
    list->getContent()->add(panel("a", {100, 40}), {.anchor = {1, 1}});
    list->getContent()->add(panel("c", {100, 40}));
    // Put between the two others, so the order becomes a, b, c.
    list->insertItem(panel("b", {100, 40}), 1);
    list->setGap(10);
    // Three items of 40 and two gaps of 10 make the content 140 high. Counted from the bottom, the
    // items stand at 100, 50 and 0.
    EXPECT_EQ(list->getItem(0)->getBoundingBox(), (Rect{0, 100, 100, 40}));
    EXPECT_EQ(list->getItem(1)->getName(), "b");
    EXPECT_EQ(list->getItem(2)->getBoundingBox(), (Rect{0, 0, 100, 40}));
    EXPECT_EQ(list->getItem(3), nullptr);
    // Filled from the top, which stays in sight.
    EXPECT_EQ(list->getContent()->getPosition(), (Point{0, -40}));
    // Building the list may have reported offsets as well; from here on just the finger counts.
    reports.clear();

    down({50, 80});
    move({50, 85});
    EXPECT_EQ(takeLog(), "ab a~ ");
    move({50, 102});
    // The press ends as soon as the finger scrolls.
    EXPECT_EQ(takeLog(), "a! ");
    up({50, 102});
    EXPECT_EQ(takeLog(), "");
    // The content starts at 100 - 140 = -40 and follows the finger from its first small move: up
    // by 5 gives -35, up by 22 in all gives -18.
    EXPECT_EQ(reports, (std::vector<float>{-35, -18}));

    list->showPercent(100);
    EXPECT_EQ(list->getContent()->getPosition(), (Point{0, 0}));
    // Out of sight above the list, where it can't be touched.
    tap({50, 120});
    EXPECT_EQ(takeLog(), "");
    // After each removal the next item moves up to index 0, so this removes a and then b. Left is
    // c, at 100 - 40 = 60: items too few to fill the list still hang from its top.
    list->getItem(0)->removeFromParent();
    list->getItem(0)->removeFromParent();
    EXPECT_EQ(list->getItem(0)->getBoundingBox(), (Rect{0, 60, 100, 40}));
    list->removeAll();
    EXPECT_EQ(list->getItemCount(), 0);
}

TEST_F(WidgetTest, AScrollViewLeavesPlacesToItsUsers) {
    auto* gallery = addSample()->find<ScrollWidget>("gallery");
    listen(*gallery);
    const Point place = gallery->toWorld({100, 50});
    down(place);
    // The finger also goes 30 down, but the gallery scrolls sideways only.
    move(place - Point{150, 30});
    EXPECT_EQ(gallery->getContent()->getPosition(), (Point{-150, 0}));
    move(place - Point{700, 0});
    // The finger goes 700 to the left, but the content stops where its right edge meets that of
    // the view, 520 wide.
    EXPECT_EQ(gallery->getContent()->getPosition(), (Point{520 - 900, 0}));
    up(place);
    // Places and sizes set by code are taken over as they are, and the new size doesn't move the
    // content.
    gallery->getContent()->setPosition({-20, 0});
    gallery->getContent()->setContentSize({2000, 110});
    EXPECT_EQ(gallery->getScroller().getOffset(), (Point{-20, 0}));
    // Laid out in a row from now on.
    gallery->removeAll();
    gallery->setList(true, Direction::Horizontal);
    gallery->getContent()->add(panel("a", {300, 50}));
    gallery->getContent()->add(panel("b", {300, 50}));
    // As a list, the content takes its width from the items, 300 + 300, in place of the 2000 set
    // before. The height stays, and the items are centred in it: (110 - 50) / 2 = 30.
    EXPECT_EQ(gallery->getContent()->getContentSize(), (Size{600, 110}));
    EXPECT_EQ(gallery->getItem(1)->getBoundingBox(), (Rect{300, 30, 300, 50}));
}

TEST_F(WidgetTest, ACloneLooksTheSameButHasNoNameAndNoListener) {
    Widget* root = addSample();
    Widget* row = root->find("row");
    row->find<LabelWidget>("count")->setText("x 5");
    row->find<ImageWidget>("icon")->loadFrame("icon.png");
    listen(*row);
    // What code has put between the widgets.
    auto* badge = row->add(Sprite::create("badge.png"), {.at = {12, 7}, .z = 1, .tag = 9});
    badge->setFlipX(true);
    badge->add(Label::create("New", {.size = 11, .color = kYellow}))->setOpacity(90);
    row->add(ProgressBar::create("bar.png"), {.tag = 10})->setPercent(40);
    auto* copy = m_pLayer->add(row->clone(), {.at = {0, 0}, .z = 5});
    EXPECT_EQ(copy->getName(), "");
    EXPECT_EQ(copy->getContentSize(), row->getContentSize());
    EXPECT_EQ(copy->find<LabelWidget>("count")->getText(), "x 5");
    EXPECT_EQ(copy->find<LabelWidget>("count")->getContentSize(), row->find<LabelWidget>("count")->getContentSize());
    EXPECT_EQ(copy->find<ImageWidget>("icon")->getPicture(), row->find<ImageWidget>("icon")->getPicture());
    ASSERT_EQ(copy->getChildren().size(), row->getChildren().size());
    const auto* copied = copy->child<Sprite>(9);
    ASSERT_NE(copied, nullptr);
    EXPECT_EQ(copied->getPosition(), (Point{12, 7}));
    EXPECT_EQ(copied->getFrame()->getTexture(), badge->getFrame()->getTexture());
    EXPECT_TRUE(copied->isFlipX());
    const auto* text = dynamic_cast<const Label*>(copied->getChildren().front().get());
    ASSERT_NE(text, nullptr);
    EXPECT_EQ(text->getText(), "New");
    EXPECT_EQ(text->getOpacity(), 90);
    EXPECT_EQ(copy->child<ProgressBar>(10)->getPercent(), 40);
    // The copy lies at the origin, under the finger. The listener of the original must not be
    // called for it.
    tap({5, 5});
    EXPECT_EQ(takeLog(), "");

    // Now a whole window, where the items of a list and the state of a button have to come along.
    const auto window = root->clone();
    EXPECT_EQ(window->find<ScrollWidget>("rows")->getItemCount(), 1);
    EXPECT_EQ(window->find<ButtonWidget>("claimBtn")->getTitle(), "Claim");
    EXPECT_FALSE(window->find<ButtonWidget>("claimBtn")->isBright());
    EXPECT_EQ(window->find("closeBtn")->getContentSize(), (Size{40, 40}));
}

TEST_F(WidgetTest, ImagesFollowTheirPictureUntilTheyHaveASize) {
    auto image = ImageWidget::create();
    EXPECT_TRUE(image->loadFile("a.png"));
    EXPECT_EQ(image->getContentSize(), (Size{40, 40}));
    // A size set by hand stays, so the next picture is fitted to it and no longer decides it.
    image->setContentSize({70, 20});
    EXPECT_TRUE(image->loadFrame("b.png"));
    EXPECT_EQ(image->getContentSize(), (Size{70, 20}));
    // Without the painter the names below lead to no picture. Loading then returns false and
    // leaves the image with the one it had.
    pictures().setStandIn(nullptr);
    const Ref<SpriteFrame> before = image->getPicture();
    EXPECT_FALSE(image->loadFile("missing.png"));
    EXPECT_FALSE(image->loadFrame("missing.png"));
    EXPECT_EQ(image->getPicture(), before);
}
