#include "empire/CardStrip.h"

#include "engine/render/Sprite.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"

namespace {

/// Of the strip.
constexpr float kWidth = 0.95f;
constexpr float kCardHeight = 0.92f;
constexpr uint8_t kPalePlace = 70;

}  // namespace

Ref<Node> createCardStrip(const std::vector<Ref<Node>>& cards, float height) {
    const Ref<Node> strip = NineSlice::create("di004.png", {Sprite::create("di004.png")->getWidth(), height});
    const Size room{kWidth * strip->getWidth(), strip->getHeight()};
    const auto view = ScrollView::create({.size = room, .direction = Direction::Horizontal});
    const float gap = BMLayout::toUnits(8);
    float end = 0;
    for (const Ref<Node>& card : cards) {
        const float scale = kCardHeight * room.height / card->getHeight();
        view->getContainer()->add(card, {.at = {end, room.height / 2}, .anchor = {0, 0.5f}, .scale = scale});
        end += scale * card->getWidth() + gap;
    }
    // There is room for more of them.
    while (const Ref<Sprite> place = Sprite::create("SpecialUI/pinzhikuang01.png")) {
        const float scale = kCardHeight * room.height / place->getHeight();
        if (end + scale * place->getWidth() > room.width) break;
        place->setOpacity(kPalePlace);
        view->getContainer()->add(place, {.at = {end, room.height / 2}, .anchor = {0, 0.5f}, .scale = scale});
        end += scale * place->getWidth() + gap;
    }
    view->getContainer()->setContentSize({end, room.height});
    strip->add(view, {.at = strip->at((1 - kWidth) / 2, 0)});
    return strip;
}
