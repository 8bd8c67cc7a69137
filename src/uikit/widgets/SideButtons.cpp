/*
 * Builds round buttons for the window's left side, each with a plate of words beside its sign, and
 * stacks those that are wanted at the moment. addSideButton makes a button that is hidden and has
 * only its distance to the side; showSideButtons then decides which are seen and gives those their
 * height. The words are hidden at first too, until unfold is called.
 */
#include "uikit/widgets/SideButtons.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In the pixels of pictures.
/// What a finger needs.
constexpr float kLeastStep = 60;
constexpr float kFromTop = 206;
/// Their distance to the window's side.
constexpr float kFromSide = 6;
constexpr float kLetters = 22;
constexpr float kMostWords = 170;
/// The plate begins below the sign's rim.
constexpr float kRim = 5;
/// Of the button.
constexpr float kSignPart = 0.62f;
constexpr float kReadSeconds = 2;
constexpr float kFadeSeconds = 0.2f;

}  // namespace

bool SideButton::init(std::string_view sign, const Call& act) {
    // The wrapper sounds the click before it acts, and takes over the owner of the given call.
    const Call call{act.owner(), [act](MenuItem* button) {
                        AudioMgr::sharedInstance().musicButtonClick();
                        act(button);
                    }};
    if (!MenuItem::init({.normal = "shijiantishidi01n.png", .pressed = "shijiantishidi01p.png"}, call)) return false;
    add(Sprite::create(sign), {.at = at(0.5f, 0.5f), .height = kSignPart * getHeight()});
    const TextStyle style{.size = kLetters, .color = kOnBoard.caption, .maxWidth = BMLayout::toUnits(kMostWords)};
    // The plate starts a little inside the button's right edge, and its negative z keeps it under
    // the sign there.
    m_pWords = add(NamePlate::create("", style),
                   {.at = {getWidth() - BMLayout::toUnits(kRim), getHeight() / 2}, .z = -1, .anchor = {0, 0.5f}});
    m_pWords->setVisible(false);
    // unfold fades the plate only; passed on, the opacity takes the words along.
    m_pWords->setPassesOpacity(true);
    setWords(m_pWords);
    return true;
}

const std::string& SideButton::getText() const {
    return m_pWords->getText();
}

void SideButton::setText(std::string_view text) {
    if (getText() != text) m_pWords->setText(text);
}

void SideButton::unfold(bool stays) {
    // A fade from an earlier call may still run. Unless it is stopped and the opacity set back,
    // the words would vanish too soon or stay half transparent.
    m_pWords->stopAllActions();
    m_pWords->setVisible(true);
    m_pWords->setOpacity(255);
    if (!stays) m_pWords->run(sequence(delay(kReadSeconds), fadeOut(kFadeSeconds), hide()));
}

void SideButton::alarm() {
    m_pWords->setGround("map/plate_grave.png");
}

SideButton* addSideButton(Node* layer, std::string_view name, std::string_view sign, const MenuItem::Call& act) {
    const Ref<SideButton> button = SideButton::create(sign, act);
    uiAddButton(layer, button, 0, 0);
    button->setAnchor({0, 0.5f});
    button->setPositionX(BMLayout::toUnits(kFromSide));
    button->setText(name);
    button->setVisible(false);
    // The pointer owns nothing: the button lives as long as the layer keeps it.
    return button.get();
}

void showSideButtons(const std::vector<SideButton*>& all, const std::function<bool(size_t)>& isThere) {
    // The first button's height sets the step for the whole column, so the list must not be empty.
    const float step = std::max(all.front()->getHeight(), BMLayout::toUnits(kLeastStep));
    float place = BMLayout::size().height - BMLayout::toUnits(kFromTop) - all.front()->getHeight() / 2;
    for (size_t i = 0; i < all.size(); ++i) {
        all[i]->setVisible(isThere(i));
        // A hidden button takes no place: without the second of three, the third stands one step
        // below the first.
        if (!all[i]->isVisible()) continue;
        all[i]->setPositionY(place);
        place -= step;
    }
}
