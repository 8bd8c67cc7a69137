/*
 * Tests the parts that screens are built from: pages and windows with their titles and buttons,
 * captions with values, tabs, row lists and the view shown below short lists. Screens are opened
 * on the scene, the robot uses them like a player, and positions are compared in world space, so
 * it doesn't matter how deep a node is nested. A shared counter tells how often a callback ran.
 * Some tests change the device, the language or the pictures, which later screens would keep.
 */
#include "uikit/panels/Frames.h"

#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "tests/Everywhere.h"
#include "tests/PackageTest.h"
#include "uikit/Screens.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/lists/CardList.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr const char* kLongTitle = "Nâng cấp kho lương thực và doanh trại của liên minh";
constexpr const char* kCloseButton = "SecondUIBtn/guanbin.png";

class FramesTest : public PackageTest {
protected:
    void SetUp() override {
        PackageTest::SetUp();
        // The layer gives the scene something to lie below the screens that are opened and closed.
        scene()->add(Layer::create());
    }
    // The returned pointer doesn't own the screen. It holds only as long as the opened screen
    // stays in the scene.
    static Layer* open() {
        const auto screen = Layer::create();
        openScreen(screen);
        return screen.get();
    }
    // The rectangle of the node in the world, so nodes with different parents can be compared.
    static Rect place(const Node& node) {
        return node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()});
    }
    // The function counts in the fixture itself, so it may only run while the test is alive.
    auto count() {
        return [this] { ++m_iCalls; };
    }
    int m_iCalls = 0;
};

}  // namespace

TEST_F(FramesTest, PagesHaveAWayBackAndAnAdviser) {
    Layer* screen = open();
    uiAddPage(screen, {.title = "Farm", .help = Text::HelpOnTownHall});
    m_oRobot.tap(picture("SecondUIBtn/yuananniun.png"));
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees(a<HelpLayer>()));
    m_oRobot.tap(picture(kCloseButton));
    m_oRobot.tap("Back");
    EXPECT_FALSE(m_oRobot.sees("Farm"));

    // A back function of its own takes the place of closing: the page stays and the function runs
    // once. Without a help text there is no button for the adviser.
    uiAddPage(open(), {.title = "Farm", .back = {scene(), count()}});
    EXPECT_FALSE(m_oRobot.sees(picture("SecondUIBtn/yuananniun.png")));
    m_oRobot.tap("Back");
    EXPECT_TRUE(m_oRobot.sees("Farm"));
    EXPECT_EQ(m_iCalls, 1);
}

TEST_F(FramesTest, WindowsClose) {
    for (const WindowSize size : {WindowSize::Full, WindowSize::Low, WindowSize::Small}) {
        uiAddWindow(open(), {.title = "Farm", .size = size});
        m_oRobot.tap(picture(kCloseButton));
        EXPECT_FALSE(m_oRobot.sees("Farm"));
    }
    // The same holds for windows: with a close function the window remains until that function
    // does something about it.
    uiAddWindow(open(), {.title = "Farm", .close = {scene(), count()}});
    m_oRobot.tap(picture(kCloseButton));
    EXPECT_TRUE(m_oRobot.sees("Farm"));
    EXPECT_EQ(m_iCalls, 1);
}

TEST_F(FramesTest, ATapBesideAWindowClosesItUnlessSomethingIsWrittenThere) {
    for (const bool isWritten : {true, false}) {
        SCOPED_TRACE(isWritten);
        // The test keeps its own reference, because the tap beside it may remove the window and
        // isRunning is asked afterwards.
        const Ref<Layer> window = Layer::create();
        Node* panel = uiAddWindow(window.get(), {.title = "Letter"}).panel;
        auto* box = panel->add(EditBox::create({.size = {200, 40}}), {.at = panel->at(0.5f, 0.5f)});
        if (isWritten) box->setText("Dear Ann");
        openScreen(window);
        m_oRobot.wait(0.5f);
        // Below the edit box, which stands at half the height, but still on the panel.
        m_oRobot.tap(panel->toWorld(panel->at(0.5f, 0.3f)));
        EXPECT_TRUE(window->isRunning()) << "it lies on the window";
        m_oRobot.tap(Point{10, 10});
        // Text in the edit box keeps the window open, so a stray tap can't lose a letter. With an
        // empty box the same tap closes it.
        EXPECT_EQ(window->isRunning(), isWritten);
        // Clears away the window that stayed open, before the next round.
        window->removeFromParent();
    }
}

TEST_F(FramesTest, LongTitlesStayBesideTheButtons) {
    for (const Size device : {Size{768, 1024}, Size{640, 960}, Size{640, 1136}}) {
        // The frame comes first, as the layout reads the stage. Then the pictures are dropped, so
        // none loaded for the last device is used again.
        stage().setFrameSize(device);
        std::vector<std::string> paths;
        BMLayout::initialize(paths);
        pictures().dropAll();
        const Page page = uiAddPage(open(), {.title = kLongTitle, .help = Text::HelpOnTownHall});
        // The title has to lie between the adviser's button on its left and the back button on its
        // right.
        EXPECT_LT(place(m_oRobot.see<PanelTitle>()).right(), place(*page.back).x);
        EXPECT_GT(place(m_oRobot.see<PanelTitle>()).x,
                  place(m_oRobot.see(picture("SecondUIBtn/yuananniun.png"))).right());
        const PanelWindow window = uiAddWindow(open(), {.title = kLongTitle});
        const Rect title = place(m_oRobot.see<PanelTitle>());
        EXPECT_LT(title.right(), place(*window.close).x);
    }
}

TEST_F(FramesTest, WithoutPicturesThereIsStillAllElse) {
    pictures().setStandIn(nullptr);
    pictures().dropAll();
    Layer* screen = open();
    const Page page = uiAddPage(screen, {.title = "Farm"});
    Vista::addOnTop(page.board, "vista/none.png")->write("Country", "Wide");
    RowList* list =
        RowList::addTo(page.board, {.columns = {{.name = "Name", .middle = 0.1f, .isName = true}},
                                    .fill = {screen, [&](TableCell* row, int) { list->write(row, {"Ann"}); }}});
    // The filling function uses the list through a captured variable, so rows may be filled only
    // after addTo has returned and the variable is set.
    list->reload(1);
    CardList* cards = page.board->add(CardList::create({.frame = "none.png", .width = 500, .fill = {}}));
    // There are two cards but no function to fill them, and one is chosen without its frame
    // picture. Neither may crash.
    cards->reload(2);
    cards->setChosen(1);
    TabPages::addTo(page.board, {{"First", {screen, [](Node* first) { uiAddPlainText(first, "Page", 0.1f, 0.5f); }}}});
    screen->add(SpeechBox::create())->say("Listen!", false);
    RowMenu::open(screen, *list, {.actions = {{.caption = "Ask", .act = {}}}});
    for (const char* text : {"Farm", "Country", "Name", "Ann", "First", "Page", "Listen!", "Ask"})
        EXPECT_TRUE(m_oRobot.sees(text)) << text;
    pictures().setStandIn(&getPainter());
}

TEST_F(FramesTest, ValuesStandBehindTheirCaptionsAndStayOnThePanel) {
    Node* panel = uiAddWindow(open(), {.title = "Farm"}).panel;
    const auto caption = [&] { return place(m_oRobot.see("Caption")); };
    const Label* value = uiAddValue(panel, "Caption", "12", 0.1f, 0.5f);
    EXPECT_GT(place(*value).x, caption().right());
    // The value follows its caption closely, with a gap of less than 20.
    EXPECT_LT(place(*value).x, caption().right() + 20);
    // The last number sets a column for the value. It begins there at 0.4 of the panel however
    // long the caption is, so the caption has to be kept short of it.
    const Label* inColumn = uiAddValue(panel, kLongTitle, kLongTitle, 0.1f, 0.4f, kOnPanel, 0.4f);
    EXPECT_NEAR(place(*inColumn).x, panel->toWorld(panel->at(0.4f, 0)).x, 0.1f);
    EXPECT_LT(place(*inColumn).right(), place(*panel).right());
    // Caption and value have the same text, and the first of the matches is the caption.
    EXPECT_LT(place(*m_oRobot.all(kLongTitle).front()).right(), place(*inColumn).x);
}

TEST_F(FramesTest, InArabicAPageIsReadFromTheRight) {
    speak(Language::Arabic);
    Layer* screen = open();
    const Page page = uiAddPage(screen, {.title = "Farm"});
    const Label* value = uiAddValue(page.board, "Caption", "12", 0.1f, 0.5f);
    const Rect caption = place(m_oRobot.see("Caption"));
    EXPECT_LT(place(*value).right(), caption.x);
    // Positions are mirrored: what begins at 0.1 from the left now ends at 0.1 from the right,
    // which is 0.9.
    EXPECT_NEAR(caption.right(), page.board->toWorld(page.board->at(0.9f, 0)).x, 1);
    const MenuItem* button = uiAddButton(page.board, "Levy", 0.8f, 0.5f, {scene(), count()});
    // The button is given at 0.8, right of the value, but mirrored it lies on the left of it.
    EXPECT_LT(place(*button).right(), place(*value).x);
    m_oRobot.tap("Levy");
    EXPECT_EQ(m_iCalls, 1) << "it is touched where it shows";
    speak(Language::English);
}

TEST_F(FramesTest, ButtonsInListsAreTappedWhereTheListShowsThemAndNotByDrags) {
    auto* list = open()->add(ScrollView::create({.size = {400, 300}}), {.at = {100, 300}});
    list->getContainer()->setContentSize({400, 600});
    // In a container 600 high the buttons stand at 120 and 450. Scrolled to its top, the list of
    // height 300 shows only 300 to 600, so the lower button is out of sight.
    for (const float height : {0.2f, 0.75f}) {
        uiAddButton(list->getContainer(), "Buy", 0.5f, height, {scene(), count()});
    }
    list->scrollToTop();
    const Point shown = list->getContainer()->toWorld({200, 450});
    // The button is there in the container, but the list cuts it off, so a touch at its place must
    // not reach it.
    m_oRobot.tap(list->getContainer()->toWorld({200, 120}));
    EXPECT_EQ(m_iCalls, 0) << "below the list";
    m_oRobot.tap(shown);
    EXPECT_EQ(m_iCalls, 1);
    const float before = list->getOffset().y;
    // A slip of 15 still counts as a tap, while 25 scrolls the list and presses nothing.
    m_oRobot.drag(shown, shown - Point{0, 15});
    EXPECT_EQ(m_iCalls, 2) << "fingers slip";
    m_oRobot.wait(1);
    m_oRobot.drag(shown, shown + Point{0, 25});
    EXPECT_EQ(m_iCalls, 2);
    EXPECT_GT(list->getOffset().y, before);
}

TEST_F(FramesTest, TabsShowOnePageAndFillItOnce) {
    std::vector<std::string> filled;
    const auto fill = [&](const char* name) {
        // The name is copied, but the list of names is the test's own, so the returned functions
        // must not outlive it.
        return [&filled, name](Node* page) {
            filled.emplace_back(name);
            uiAddButton(page, name, 0.5f, 0.5f, {});
        };
    };
    TabPages* pages =
        TabPages::addTo(uiAddPage(open(), {.title = "Market"}).board,
                        {{"Trade", {scene(), fill("grain")}, {scene(), count()}}, {"Orders", {scene(), fill("mine")}}});
    // The first tab is filled at once, but its second function isn't run for that, only when the
    // player comes back to it.
    EXPECT_EQ(m_iCalls, 0);
    m_oRobot.tap("Orders");
    EXPECT_TRUE(m_oRobot.sees("mine"));
    EXPECT_FALSE(m_oRobot.sees("grain"));
    m_oRobot.tap("Trade");
    EXPECT_FALSE(m_oRobot.sees("mine"));
    EXPECT_EQ(m_iCalls, 1) << "it came back";
    pages->choose(1);
    EXPECT_TRUE(m_oRobot.sees("mine"));
    EXPECT_EQ(pages->getChosen(), 1);
    // Each page was filled once, though both were shown more than once.
    EXPECT_EQ(filled, (std::vector<std::string>{"grain", "mine"}));
}

TEST_F(FramesTest, TabsWithoutRoomAreDraggedIntoSight) {
    std::vector<TabPages::Tab> tabs;
    for (const char* name : {"One", "Two", "Three", "Four", "Five", "Six", "Seven"}) {
        tabs.push_back({name, {scene(), [](Node*) {}}});
    }
    TabPages* pages = TabPages::addTo(uiAddPage(open(), {.title = "Rankings"}).board, tabs);
    // Seven tabs don't fit beside each other, so the last begins out of sight.
    EXPECT_FALSE(m_oRobot.sees("Seven"));
    const Point second = m_oRobot.see("Two").toWorld({});
    // Each drag starts 300 to the right of the second tab and ends on it, which pulls the row to
    // the left. Its place is taken before the row moves.
    for (int i = 0; i < 4; ++i) m_oRobot.drag(second + Point{300, 0}, second);
    m_oRobot.wait(1);
    EXPECT_EQ(pages->getChosen(), 0) << "a drag is no choice";
    m_oRobot.tap("Seven");
    EXPECT_EQ(pages->getChosen(), 6);
}

TEST_F(FramesTest, AViewFillsTheRoomBelowFewRows) {
    RowList* list = RowList::addTo(uiAddPage(open(), {.title = "Friends"}).board,
                                   {.columns = {{"Name", 0.3f}},
                                    .fill = {scene(), [](TableCell*, int) {}},
                                    .nothing = {"No friends yet", "Ask some lords.", "emblem/handshake.png"}});
    struct Case {
        int rows;
        bool hasNothing;
        bool hasView;
    };
    // With no rows the list shows the text for nothing. With one or three, the view below them
    // shows the description. Forty rows leave no room for it.
    for (const Case& c : {Case{0, true, false}, {3, false, true}, {40, false, false}, {1, false, true}}) {
        SCOPED_TRACE(c.rows);
        // Without rows the description is empty, so "0 / 40" is not looked for as something that
        // should show.
        list->describe(c.rows > 0 ? std::to_string(c.rows) + " / 40" : "", "Ask some lords.");
        list->reload(c.rows);
        EXPECT_EQ(m_oRobot.sees("No friends yet"), c.hasNothing);
        EXPECT_EQ(m_oRobot.sees(std::to_string(c.rows) + " / 40"), c.hasView);
    }
}

TEST_F(FramesTest, RowsKeepTheirTextsInTheColumns) {
    RowList* list = nullptr;
    const auto fill = [&](TableCell* row, int index) { list->write(row, {kLongTitle, std::to_string(index)}); };
    list = RowList::addTo(uiAddPage(open(), {.title = "Friends"}).board,
                          {.columns = {{"Name", 0.3f}, {"Level", 0.7f}}, .fill = {scene(), fill}});
    list->reload(100);
    // Every row on show bears the same name, so the first match is taken; the level differs by
    // row.
    const Node& name = *m_oRobot.all(kLongTitle).front();
    const Node& level = m_oRobot.see("0");
    const auto middle = [](const Node& node) { return place(node).x + place(node).width / 2; };
    EXPECT_NEAR(middle(level), middle(m_oRobot.see("Level")), 2);
    EXPECT_LT(place(name).right(), place(level).x);
    EXPECT_GE(place(name).x, place(*list).x);
    // At offset zero the end of the list is in sight. Row 99 must have been filled by then, and
    // row 0 may not be seen any more.
    list->setOffset({0, 0});
    EXPECT_TRUE(m_oRobot.sees("99"));
    EXPECT_FALSE(m_oRobot.sees("0"));
}
