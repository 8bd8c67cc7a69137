/*
 * Shows a window in which the worried adviser says that the tapped place was wrong. Everything is
 * laid out in shares of the panel, which is first stretched to nearly the width of the screen. Its
 * one button posts an event and closes the window; moving the view is left to whoever observes
 * that event.
 */
#include "training/WgAlertLayer.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/WarGround.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Frames.h"

namespace {

/// Of the screen.
constexpr float kWindowWidth = 0.96f;
// Of the panel. The adviser stands on its left, and speaks beside it.
constexpr float kAdviserX = 0.215f;
constexpr float kAdviserFoot = 0.018f;
constexpr float kAdviserHeight = 0.74f;
constexpr float kWordsX = 0.67f;
constexpr float kBubbleY = 0.54f;
// Around its middle the bubble reaches from 0.39 to 0.95 of the panel's width and from 0.34 to
// 0.74 of its height, which leaves the button at 0.17 free.
constexpr Size kBubble{0.56f, 0.4f};
/// Of the bubble.
constexpr float kWordsWidth = 0.86f;

}  // namespace

bool WgAlertLayer::init() {
    if (!Layer::init()) return false;
    Sprite* panel =
        uiAddWindow(this, {.title = TranslateUI(Text::WrongPlaceTitle), .emblem = nullptr, .size = WindowSize::Small})
            .panel;
    // It has the whole width: there is nothing else to see.
    panel->setScale(kWindowWidth * getWidth() / panel->getWidth());
    const Size size{kBubble.width * panel->getWidth(), kBubble.height * panel->getHeight()};
    Node* bubble = panel->add(NineSlice::create("speech/bubble.png", size), {.at = panel->at(kWordsX, kBubbleY)});
    // Its tail points to her mouth.
    const Ref<Sprite> tail = Sprite::create("speech/tail.png");
    if (tail != nullptr) tail->setFlipX(isMirrored(*panel));
    bubble->add(tail, {.at = {BMLayout::toUnits(5), 0.5f * size.height}, .anchor = {1, 0.5f}});
    const TextStyle words{.size = 31, .color = kOnPanel.value, .box = {kWordsWidth * size.width, 0}};
    bubble->add(Label::create(TranslateUI(Text::WrongPlace), words), {.at = bubble->at(0.5f, 0.5f)});
    panel->add(
        Sprite::create("AdrMain/merisse/worried.pvr.ccz"),
        {.at = panel->at(kAdviserX, kAdviserFoot), .anchor = {0.5f, 0}, .height = kAdviserHeight * panel->getHeight()});
    uiAddButton(panel, TranslateUI(Text::ShowRightPlace), kWordsX, 0.17f, {this, &WgAlertLayer::callConfirm},
                ButtonSize::L, ButtonRank::Main);
    return true;
}

void WgAlertLayer::callConfirm() {
    // Posted first, so that observers hear of it before the window is closed.
    post("event_locate_focus");
    closeScreen(this);
}
