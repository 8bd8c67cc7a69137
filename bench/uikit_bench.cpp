// A list of 100 rows of six parts each is built and shown, against the time that a frame has.
#include <vector>

#include "bench/Compare.h"
#include "engine/render/Pictures.h"
#include "engine/render/Window.h"
#include "engine/scene/Stage.h"
#include "engine/views/ScrollView.h"
#include "sandbox/painter/Painter.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/widgets/MenuEx.h"

namespace {

constexpr int kRows = 100;

Ref<Sprite> makeRow(int number) {
    const std::string text = std::to_string(number);
    Ref<Sprite> row = Sprite::create("SecondUIBG/di004.png");
    const Size size = row->getContentSize();
    row->add(getHeroSprite(1100100 + number % 50 * 100 + 11, number % 100),
             {.at = {0.1f * size.width, size.height / 2}, .scale = 0.8f});
    uiAddLblBrown(row, "The hero " + text, 0.2f, 0.7f);
    row->add(Label::create("Has won " + text + " battles for his house and wants to win more.",
                           {.size = 20, .box = {0.4f * size.width, 0}, .align = Align::Left}),
             {.at = {0.2f * size.width, size.height * 0.35f}, .anchor = {0, 0.5f}});
    row->add(ResTagLayer::create(RsType::Coin, number, 24), {.at = {0.7f * size.width, size.height / 2}});
    const auto button = uiAddMis("SecondUIBtn/tongyonganniumn.png", "SecondUIBtn/tongyonganniump.png");
    button->add(Label::create("Hire " + text, {.font = "Helvetica-Bold", .size = 24}),
                {.at = {button->getWidth() / 2, button->getHeight() / 2}});
    row->add(MenuEx::create())->add(button, {.at = {0.9f * size.width, size.height / 2}});
    return row;
}

void buildList(benchmark::State& state) {
    Painter painter;
    pictures().setStandIn(&painter);
    stage().open({});
    std::vector<std::string> paths;
    BMLayout::initialize(paths);
    stage().replaceScene(Scene::create());
    stage().step(0);
    // The pictures are there already, the texts are always new.
    for (int i = 0; i < kRows; ++i) makeRow(i);
    int number = 0;
    for ([[maybe_unused]] auto _ : state) {
        const Size window = stage().size();
        auto* list = stage().getScene()->add(ScrollView::create({.size = window}));
        float height = 0;
        for (int i = 0; i < kRows; ++i) {
            const Ref<Sprite> row = makeRow(++number);
            list->getContainer()->add(row, {.at = {window.width / 2, height + row->getHeight() / 2}});
            height += row->getHeight();
        }
        list->getContainer()->setContentSize({window.width, height});
        stage().step(0);
        state.PauseTiming();
        list->removeFromParent();
        stage().step(0);
        state.ResumeTiming();
    }
    stage().close();
    pictures().dropAll();
    pictures().setStandIn(nullptr);
}

const Compare kList("a list of 100 rows of six parts each, in frames", 2, buildList, passFrame);

}  // namespace
