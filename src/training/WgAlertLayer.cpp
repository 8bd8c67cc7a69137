#include "training/WgAlertLayer.h"

#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/WarGround.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Frames.h"

namespace {

// Of the panel. The adviser stands on its left, and speaks beside it.
constexpr float kAdviserX = 0.215f;
constexpr float kAdviserFoot = 0.018f;
constexpr float kAdviserHeight = 0.74f;
constexpr float kWordsX = 0.67f;
constexpr float kWordsWidth = 0.53f;

}  // namespace

bool WgAlertLayer::init() {
    if (!Layer::init()) return false;
    Sprite* panel =
        uiAddWindow(this, {.title = TranslateUI(Text::WrongPlaceTitle), .emblem = nullptr, .size = WindowSize::Small})
            .panel;
    const TextStyle words{.size = 33, .color = kOnBoard.value, .box = {kWordsWidth * panel->getWidth(), 0}};
    panel->add(Label::create(TranslateUI(Text::WrongPlace), words), {.at = panel->at(kWordsX, 0.54f)});
    panel->add(
        Sprite::create("AdrMain/merisse/worried.pvr.ccz"),
        {.at = panel->at(kAdviserX, kAdviserFoot), .anchor = {0.5f, 0}, .height = kAdviserHeight * panel->getHeight()});
    uiAddButton(panel, TranslateUI(Text::ShowRightPlace), kWordsX, 0.17f, {this, &WgAlertLayer::callConfirm},
                ButtonSize::L, ButtonRank::Main);
    return true;
}

void WgAlertLayer::callConfirm() {
    post("event_locate_focus");
    closeScreen(this);
}
