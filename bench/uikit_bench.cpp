// A list of 100 rows of six parts each opens, as the client's long lists are built.
#include <vector>

#include "bench/Compare.h"
#include "engine/render/Pictures.h"
#include "engine/render/Window.h"
#include "engine/scene/Stage.h"
#include "engine/views/TableView.h"
#include "sandbox/painter/Painter.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/MenuEx.h"

namespace {

constexpr int kRows = 100;
constexpr const char* kRow = "SecondUIBG/di004.png";

// number goes on from list to list, so the texts are new each time while the pictures repeat. All
// parts are placed by fractions of the row picture's size and so follow it if it changes.
void fillRow(TableCell* cell, int number) {
    const std::string text = std::to_string(number);
    Sprite* row = cell->add(Sprite::create(kRow), {.at = cell->at(0.5f, 0.5f)});
    const Size size = row->getContentSize();
    // The remainder is taken before the multiplication, which gives 50 looks: number 57 leads to 7
    // * 100, thus 1100811.
    row->add(getHeroSprite(HeroLook(1100100 + number % 50 * 100 + 11), number % 100),
             {.at = {0.1f * size.width, size.height / 2}, .scale = 0.8f});
    uiAddPlainText(row, "The hero " + text, 0.2f, 0.7f);
    row->add(Label::create("Has won " + text + " battles for his house and wants to win more.",
                           {.size = 20, .box = {0.4f * size.width, 0}, .align = Align::Left}),
             {.at = {0.2f * size.width, size.height * 0.35f}, .anchor = {0, 0.5f}});
    row->add(ResTagLayer::create(RsType::Coin, number, 24), {.at = {0.7f * size.width, size.height / 2}});
    const auto button = uiAddMis("SecondUIBtn/tongyonganniumn.png", "SecondUIBtn/tongyonganniump.png");
    button->add(Label::create("Hire " + text, {.font = "Helvetica-Bold", .size = 24}),
                {.at = {button->getWidth() / 2, button->getHeight() / 2}});
    // The button has to sit in a menu, and its place is given within that menu, which is itself
    // added to the row without a place of its own.
    row->add(MenuEx::create())->add(button, {.at = {0.9f * size.width, size.height / 2}});
}

void openList(benchmark::State& state) {
    // The painter lives on the stack, while pictures() keeps pointing to it until the last line of
    // this function.
    Painter painter;
    pictures().setStandIn(&painter);
    stage().open({});
    std::vector<std::string> paths;
    BMLayout::initialize(paths);
    stage().replaceScene(Scene::create());
    stage().step(0);
    int number = 0;
    // Opens a list and draws it once with no time passing. The sprite made for cellSize only lends
    // its size. The row's index is ignored in favour of the running number, as the same index
    // would bring back the same texts.
    const auto open = [&number] {
        auto* list = stage().getScene()->add(TableView::create(
            {.size = stage().size(),
             .cellSize = Sprite::create(kRow)->getContentSize(),
             .fill = {stage().getScene(), [&number](TableCell* cell, int /*index*/) { fillRow(cell, ++number); }}}));
        list->reload(kRows);
        stage().step(0);
        return list;
    };
    const auto close = [](Node* list) {
        list->removeFromParent();
        stage().step(0);
    };
    // The pictures are there already, the texts are always new.
    while (number < kRows) close(open());
    for ([[maybe_unused]] auto _ : state) {
        Node* list = open();
        // Only opening is timed, but the list must go before the next one opens, or the scene
        // would hold more of them each round.
        state.PauseTiming();
        close(list);
        state.ResumeTiming();
    }
    stage().close();
    pictures().dropAll();
    // Taken back before the painter goes out of scope, and after the stage is closed and the
    // pictures are dropped.
    pictures().setStandIn(nullptr);
}

const Compare kList("a list of 100 rows of six parts each opens", 3, openList, paintLayer);

}  // namespace
