/*
 * Checks a table view that keeps cells only for the rows in sight and asks its fill callback for
 * each new one. The fixture counts those calls in m_iFills and writes touch callbacks to
 * m_oStrLog, where m_oOnCall can act from within them. cells() maps the index of each living cell
 * to its place on the screen, which most checks compare with worked numbers. The last tests change
 * the table while it is busy making or removing cells, and it has to end with the state of the
 * nested call and without stray cells.
 */
#include "engine/actions/Actions.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/Menu.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "tests/engine/TouchTest.h"

namespace {

/// Cells of 100 x 40 units in a view of 100 x 100.
class TableTest : public TouchTest {
protected:
    void SetUp() override {
        TouchTest::SetUp();
        m_pScreen = scene()->add(Layer::create());
    }
    TableView* addTable(Direction direction, Size size = {100, 100}) {
        return m_pScreen->add(TableView::create({
            .size = size,
            .direction = direction,
            .cellSize = {100, 40},
            .fill = {m_pScreen,
                     [this](TableCell* cell, int index) {
                         ++m_iFills;
                         cell->add(Label::create(std::to_string(index)));
                     }},
            .touched = note("tap"),
            .highlighted = note("on"),
            .unhighlighted = note("off"),
        }));
    }
    Callback<int> note(const std::string& what) {
        return {m_pScreen, [this, what](int index) {
                    // The entry is written before m_oOnCall runs, so the log shows the call even
                    // if the action reloads or removes the table.
                    m_oStrLog += what + std::to_string(index) + " ";
                    if (m_oOnCall) m_oOnCall();
                }};
    }
    /// The cells in sight with the place of their lower left corner along the axis.
    static std::map<int, float> cells(const TableView& table) {
        std::map<int, float> places;
        for (int i = 0; i < table.getCount(); ++i) {
            // Cells out of sight are null and are left out, so comparing maps also checks that no
            // others exist.
            if (const TableCell* cell = table.getCell(i)) {
                const Point place = cell->toWorld({});
                places[i] = table.getDirection() == Direction::Vertical ? place.y : place.x;
            }
        }
        return places;
    }
    std::string takeLog() { return std::exchange(m_oStrLog, {}); }

    Layer* m_pScreen = nullptr;
    std::string m_oStrLog;
    int m_iFills = 0;
    std::function<void()> m_oOnCall;
};

using Cells = std::map<int, float>;

}  // namespace

TEST_F(TableTest, MakesOnlyTheCellsInSight) {
    auto* table = addTable(Direction::Vertical);
    table->reload(1000);
    // Counted down from the top edge at 100: 100 - 40 = 60, then 20, then -20, which is still
    // partly in sight. A fourth would begin at -60 and end at the lower edge.
    EXPECT_EQ(cells(*table), (Cells{{0, 60}, {1, 20}, {2, -20}}));
    // 4000 units are 100 cells of 40, so the same three places now hold cells 100 to 102. Three
    // cells were filled before and three now.
    table->setOffset(table->getOffset() + Point{0, 4000});
    EXPECT_EQ(cells(*table), (Cells{{100, 60}, {101, 20}, {102, -20}}));
    EXPECT_EQ(table->getCell(0), nullptr);
    EXPECT_EQ(m_iFills, 6);
    // The view shrinks at its upper edge. Cell 100 begins at 60, just outside, and is dropped
    // without any cell being filled.
    table->setContentSize({100, 60});
    EXPECT_EQ(table->getCell(100), nullptr);
    EXPECT_EQ(m_iFills, 6);
}

TEST_F(TableTest, FillsFromTheTopOrTheLeftAlsoWhenThereIsLittle) {
    auto* table = addTable(Direction::Vertical);
    table->reload(1);
    EXPECT_EQ(cells(*table), (Cells{{0, 60}}));
    table->reload(0);
    EXPECT_EQ(cells(*table), Cells{});
    auto* row = addTable(Direction::Horizontal, {250, 40});
    row->reload(2);
    EXPECT_EQ(cells(*row), (Cells{{0, 0}, {1, 100}}));
    // A list gives each cell its own width, so they begin at 0, 50 and 50 + 120 = 170.
    row->reload({50, 120, 100});
    EXPECT_EQ(cells(*row), (Cells{{0, 0}, {1, 50}, {2, 170}}));
    row->setDirection(Direction::Vertical);
    // The widths given before no longer count: cell 0 has its 40 units of height and fills the
    // view from 0, where 50 units would begin at -10.
    EXPECT_EQ(cells(*row), (Cells{{0, 0}}));
}

TEST_F(TableTest, BeginsOnTheRightWhereItIsMirrored) {
    auto* row = addTable(Direction::Horizontal, {250, 40});
    setMirrored(*row, true);
    row->reload(2);
    // Counted from the right edge: 250 - 100 = 150, then 50, then -50.
    EXPECT_EQ(cells(*row), (Cells{{0, 150}, {1, 50}}));
    row->reload(10);
    EXPECT_EQ(cells(*row), (Cells{{0, 150}, {1, 50}, {2, -50}}));
    tap({200, 20});
    EXPECT_EQ(takeLog(), "on0 off0 tap0 ");
    // The offset counts as in a table that is not mirrored: 300 less leads three cells further on,
    // though on the screen the content moves to the right.
    row->setOffset(row->getOffset() - Point{300, 0});
    EXPECT_EQ(cells(*row), (Cells{{3, 150}, {4, 50}, {5, -50}}));
    row->reload(9);
    EXPECT_EQ(cells(*row), (Cells{{3, 150}, {4, 50}, {5, -50}}));
    row->setContentSize({150, 40});
    EXPECT_EQ(cells(*row).size(), 2U);
    row->reload(1);
    EXPECT_EQ(cells(*row), (Cells{{0, 50}}));
    row->reload(10);
    down({20, 20});
    // In the view of 150, cell 0 stood at 50. The finger takes it 100 to the right and out of
    // sight, and cells 1 and 2 follow from the left.
    move({120, 20});
    EXPECT_EQ(cells(*row), (Cells{{1, 50}, {2, -50}})) << "the content follows the finger";
}

TEST_F(TableTest, ShowsNewCellsWhereverTheyComeIntoSight) {
    auto* table = addTable(Direction::Vertical);
    table->reload(10);
    // The offset of -300 would leave 80 units empty above cell 0, so it becomes 180 - 400 = -220.
    // The three cells there are kept and two are added, which makes 5 fills.
    table->setContentSize({100, 180});
    EXPECT_EQ(cells(*table), (Cells{{0, 140}, {1, 100}, {2, 60}, {3, 20}, {4, -20}}));
    EXPECT_EQ(m_iFills, 5);
    table->setContentSize({150, 60});
    EXPECT_EQ(table->getCell(4)->getWidth(), 150);
    // Moving the container itself, at once or by an action, has to bring cells as setOffset()
    // does. With ten cells, cell i begins at 360 - 40 * i plus the position: at -40, cell 7 stands
    // at 40 and cell 8 at 0.
    table->getContainer()->setPositionY(-40);
    EXPECT_EQ(cells(*table), (Cells{{7, 40}, {8, 0}}));
    table->getContainer()->run(moveTo(0.1f, {0, 0}));
    stage().pass(0.2f);
    EXPECT_EQ(cells(*table), (Cells{{8, 40}, {9, 0}}));
}

TEST_F(TableTest, AReloadKeepsThePlaceAsFarAsTheDataReaches) {
    auto* table = addTable(Direction::Vertical);
    table->reload(100);
    table->setOffset(table->getOffset() + Point{0, 400});
    table->reload(200);
    // 400 units down, cell 10 is the first; more data leaves it in place.
    EXPECT_EQ(cells(*table).begin()->first, 10);
    table->reload(5);
    // Five cells are 200 units, so the old place no longer exists. The table goes to the nearest
    // end, the bottom, where the last cell stands at 0.
    EXPECT_EQ(cells(*table), (Cells{{2, 80}, {3, 40}, {4, 0}}));
}

TEST_F(TableTest, AReloadWhileItIsPulledBeyondItsEndsPutsItBack) {
    auto* table = addTable(Direction::Vertical);
    table->reload(10);
    for (const float by : {-30.0f, 30.0f}) {
        // Both ends are tried: pulled down from the top at -300 and up from the bottom at 0. The
        // reload comes while the table is on its way back and must not keep it beyond the end.
        table->setOffset({0, by < 0 ? -300.0f : 0.0f});
        down({50, 50});
        move({50, 50 + by});
        up({50, 50 + by});
        table->reload(10);
        stage().pass(1);
        EXPECT_EQ(table->getOffset().y, by < 0 ? -300 : 0);
    }
}

TEST_F(TableTest, ATapHighlightsAndTouchesADragOnlyScrolls) {
    auto* table = addTable(Direction::Vertical);
    table->reload(10);
    // The button covers the cell, yet table and button both act on the same tap, the table first.
    auto* menu = table->getCell(1)->add(Menu::create({.priority = 3}));
    menu->add(MenuItem::create({.normal = picture(100, 40)}, {m_pScreen, [this] { m_oStrLog += "button "; }}),
              {.at = {50, 20}});
    down({50, 40});
    EXPECT_EQ(takeLog(), "on1 ");
    move({52, 43});
    up({52, 43});
    EXPECT_EQ(takeLog(), "off1 tap1 button ");
    menu->removeFromParent();
    // Fingers slip.
    down({50, 40});
    // 18 units still pass for a tap, while the 21 below take the highlight away during the move
    // and leave nothing for the release.
    move({50, 58});
    up({50, 58});
    EXPECT_EQ(takeLog(), "on1 off1 tap1 ");
    // Lets the content come to rest before the next finger is set down on cell 1.
    stage().pass(1);
    table->scrollToTop();
    down({50, 40});
    move({50, 61});
    EXPECT_EQ(takeLog(), "on1 off1 ");
    up({50, 61});
    EXPECT_EQ(takeLog(), "");
    table->reload(1);
    // With a single cell, which spans 60 to 100, there is nothing at 20 to touch.
    tap({50, 20});
    EXPECT_EQ(takeLog(), "");
}

TEST_F(TableTest, MayBeReloadedFromWithinItsCallbacks) {
    auto* table = addTable(Direction::Vertical);
    table->reload(10);
    // The reload on "on0" takes 10 down to 6. Were the tap still alive, "off0" and "tap0" would
    // each reload again and take off another 4.
    m_oOnCall = [&] { table->reload(table->getCount() - 4); };
    tap({50, 80});
    // The first reload, under the finger, takes the tap away.
    EXPECT_EQ(takeLog(), "on0 ");
    EXPECT_EQ(table->getCount(), 6);
    m_oOnCall = nullptr;
    down({50, 80});
    // Set after down(), so the screen leaves during "off0". "tap0" has to come all the same, so
    // the table must last until its touch handling is done.
    m_oOnCall = [&] { m_pScreen->removeFromParent(); };
    up({50, 80});
    EXPECT_EQ(takeLog(), "on0 off0 tap0 ");
}

TEST_F(TableTest, MayBeReloadedByWhatLeavesWithACell) {
    TableView* table = nullptr;
    // The callback refers to the variable, not its value, so it may be built before the table
    // exists. It runs when an edit box leaves while it is being edited.
    const Callback<EditBox*> reload{m_pScreen, [&] { table->reload(7); }};
    table = m_pScreen->add(TableView::create({
        .size = {100, 100},
        .cellSize = {100, 40},
        .fill = {m_pScreen, [&](TableCell* cell, int) { cell->add(EditBox::create({.ended = reload}), {.tag = 1}); }},
    }));
    // Both removals take away cell 1, whose box then calls reload(7) in the middle of the running
    // scroll or reload.
    const std::function<void()> removals[] = {
        [&] {
            table->setOffset({0, 0});
        },
        [&] { table->reload(20); },
    };
    for (const auto& remove : removals) {
        table->reload(10);
        table->scrollToTop();
        table->getCell(1)->child<EditBox>(1)->startEditing();
        remove();
        // The later call knows better.
        EXPECT_EQ(table->getCount(), 7);
        // A child of the container that getCell() does not know would be a leftover of the
        // interrupted call.
        EXPECT_EQ(cells(*table).size(), table->getContainer()->getChildren().size());
    }
}

TEST_F(TableTest, MayBeMovedByWhatComesOrLeavesWithACell) {
    TableView* table = nullptr;
    bool moves = false;
    const auto move = [&] {
        // The flag is cleared before the table moves, as moving it fills cells and so comes back
        // here; otherwise the calls would nest without end. 200 units are 5 cells, which is why
        // each case ends with cell 5 at 60.
        if (std::exchange(moves, false)) table->setOffset(table->getTopOffset() + Point{0, 200});
    };
    const Callback<EditBox*> leave{m_pScreen, move};
    table = m_pScreen->add(TableView::create({
        .size = {100, 100},
        .cellSize = {100, 40},
        .fill = {m_pScreen,
                 [&](TableCell* cell, int) {
                     cell->add(EditBox::create({.ended = leave}), {.tag = 1});
                     move();
                 }},
    }));
    const struct {
        const char* name;
        bool edits;
        std::function<void()> change;
    } cases[] = {
        {"comes", false,
         [&] {
             table->setOffset({0, 0});
         }},
        {"leaves", true,
         [&] {
             table->setOffset({0, 0});
         }},
        {"leaves with the old data", true, [&] { table->reload(20); }},
    };
    for (const auto& entry : cases) {
        table->reload(10);
        table->scrollToTop();
        // Only a box that is being edited reports its end when its cell goes; without this the
        // move comes from the fill callback.
        if (entry.edits) table->getCell(1)->child<EditBox>(1)->startEditing();
        moves = true;
        entry.change();
        EXPECT_EQ(cells(*table), (Cells{{5, 60}, {6, 20}, {7, -20}})) << entry.name;
        EXPECT_EQ(table->getContainer()->getChildren().size(), 3U) << entry.name;
    }
}
