/*
 * Lays cards side by side in a horizontal scroll view on a board, spaced so that a whole number of
 * places fills the view exactly. Where there are fewer cards than places, empty frames take the
 * rest. Where there are more, createCardStrip calls addArrow for both sides, and does so after it
 * has set the content size, because the arrows work out from that how far the view can still move.
 */
#include "empire/CardStrip.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Of the strip.
constexpr float kWidth = 0.9f;
constexpr float kArrowX = 0.026f;
constexpr float kCardHeight = 0.73f;
constexpr float kCardMiddle = 0.595f;
constexpr float kNameHeight = 0.125f;
/// Of the card's place.
constexpr float kNameWidth = 0.96f;
constexpr uint8_t kPalePlace = 70;
constexpr float kTurnSeconds = 0.25f;

/// Leads to the cards beyond one side, and is there only while there are some.
void addArrow(Node& strip, ScrollView* view, float way) {
    // Zero when all cards fit, so that the clamp below keeps a valid range.
    const auto getMost = [view] { return std::max(view->getContainer()->getWidth() - view->getWidth(), 0.0f); };
    const auto turn = [=] {
        // The offset runs from 0 down to minus getMost. In a view 600 wide with 1000 of content
        // and an offset of -300, the right arrow asks for 600 + 300 = 900 and gets 400.
        const float passed = std::clamp(way * view->getWidth() - view->getOffset().x, 0.0f, getMost());
        view->setOffset({-passed, 0}, kTurnSeconds);
    };
    const char* picture = way < 0 ? "mainBg/zjmzuojiantou02.png" : "mainBg/zjmyoujiantou02.png";
    MenuItem* arrow = uiAddButton(&strip, makeButton({.normal = picture, .pressedOpacity = 150}, {view, turn}),
                                  way < 0 ? kArrowX : 1 - kArrowX, 0.5f);
    const auto show = [=](float) {
        const float passed = -view->getOffset().x;
        // One unit of slack, so that a rounding rest at either end does not keep the arrow there.
        arrow->setVisible(way < 0 ? passed > 1 : passed + 1 < getMost());
    };
    show(0);
    strip.schedule({&strip, way < 0 ? "left" : "right", show});
}

}  // namespace

Ref<Node> createCardStrip(const std::vector<NamedCard>& cards, float height) {
    const Ref<Node> strip = NineSlice::create("di004.png", {Sprite::create("di004.png")->getWidth(), height});
    const Size room{kWidth * strip->getWidth(), strip->getHeight()};
    ScrollView* view = strip->add(ScrollView::create({.size = room, .direction = Direction::Horizontal}),
                                  {.at = strip->at((1 - kWidth) / 2, 0)});
    const auto makePlace = [] { return Sprite::create("SpecialUI/pinzhikuang01.png"); };
    const Ref<Node> measure = cards.empty() ? Ref<Node>(makePlace()) : cards.front().card;
    // The first card stands for all: its shape decides how wide a place must be.
    const float width = kCardHeight * height * measure->getWidth() / measure->getHeight() + BMLayout::toUnits(8);
    // With 1000 of room and a width of 180, 5 cards are in sight and the step is 200. At least 1,
    // or a card wider than the room would make the step a division by zero.
    const float inSight = std::max(std::floor(room.width / width), 1.0f);
    const float step = room.width / inSight;
    const auto places = std::max(cards.size(), static_cast<size_t>(inSight));
    for (size_t i = 0; i < places; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) * step;
        const bool isFree = i >= cards.size();
        const Ref<Node> card = isFree ? Ref<Node>(makePlace()) : cards[i].card;
        // Scaled by its own height, so that cards of different sizes come out equally high.
        view->getContainer()->add(card, {.at = {x, kCardMiddle * height},
                                         .anchor = {0.5f, 0.5f},
                                         .scale = kCardHeight * height / card->getHeight()});
        // There is room for more of them.
        if (isFree) card->setOpacity(kPalePlace);
        if (isFree) continue;
        const TextStyle style{.size = 22, .color = kOnBoard.caption, .maxWidth = kNameWidth * step};
        view->getContainer()->add(Label::create(cards[i].name, style), {.at = {x, kNameHeight * height}});
    }
    view->getContainer()->setContentSize({step * static_cast<float>(places), room.height});
    if (static_cast<float>(cards.size()) <= inSight) return strip;
    for (const float way : {-1.0f, 1.0f}) addArrow(*strip, view, way);
    return strip;
}
