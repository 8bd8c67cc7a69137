#include "replay/OrderCards.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

/// On both sides of the middle.
constexpr float kAside = 0.245f;
constexpr float kWidth = 0.47f;
// In the pixels of the widest screen, from a card's lower edge.
constexpr float kRim = 7;
constexpr float kButtonY = 51;
constexpr float kEffectY = 119;

}  // namespace

float OrderCards::getPictureWidth() {
    return kWidth * BMLayout::size().width - 2 * BMLayout::toUnits(kRim);
}

bool OrderCards::init(const Options& options) {
    setContentSize(BMLayout::size());
    const float height = BMLayout::toUnits(options.height);
    const std::array effects{addCard(options.cards[0], 0.5f - kAside, height),
                             addCard(options.cards[1], 0.5f + kAside, height)};
    if (std::ranges::find(effects, nullptr) == effects.end()) evenLetters(effects);
    return true;
}

Label* OrderCards::addCard(const Card& card, float x, float height) {
    const Size size{kWidth * getWidth(), height};
    const MenuItem::Call act{this, [given = card.given] { given(); }};
    MenuItem* tile =
        uiAddButton(this, makeButton({.normal = NineSlice::create("SpecialUI/tile.png", size)}, act), 0, 0);
    tile->setAnchor({0.5f, 0});
    tile->setPosition(at(x, kY));
    const float rim = BMLayout::toUnits(kRim);
    tile->add(card.picture, {.at = tile->at(0.5f, 1) - Point{0, rim}, .anchor = {0.5f, 1}, .width = getPictureWidth()});
    MenuItem* button = uiAddButton(tile, card.order, 0.5f, BMLayout::toUnits(kButtonY) / height, act, ButtonSize::LLL,
                                   ButtonRank::Main);
    const float scale = 0.94f * size.width / button->getWidth();
    button->setScale(scale);
    button->run(forever(sequence(scaleTo(0.4f, 1.04f * scale), scaleTo(0.4f, scale))));
    if (card.effect.empty()) return nullptr;
    const TextStyle style{.font = "Title", .size = 28, .color = kOnBoard.good, .maxWidth = 0.92f * size.width};
    return tile->add(Label::create(card.effect, style), {.at = {size.width / 2, BMLayout::toUnits(kEffectY)}});
}
