#include "training/WgAlertLayer.h"

#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/WarGround.h"
#include "uikit/Screens.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/WindowMedal.h"

/// Of the panel.
constexpr float kSpeechWidth = 1.12f;

bool WgAlertLayer::init() {
    if (!Layer::init()) return false;
    Sprite* panel = uiAddWindow(this, {.title = TranslateUI(Text::WrongPlaceTitle), .isSmall = true}).panel;
    uiAddMedal(panel, Sprite::create("emblem/map.png"));
    SpeechBox* adviser = panel->add(SpeechBox::create(), {.at = panel->at((1 - kSpeechWidth) / 2, 0.36f)});
    adviser->setScale(kSpeechWidth * panel->getWidth() / adviser->getWidth());
    adviser->say(TranslateUI(Text::WrongPlace), false);
    uiAddButton(panel, TranslateUI(Text::ShowRightPlace), 0.5f, 0.15f, {this, &WgAlertLayer::callConfirm});
    return true;
}

void WgAlertLayer::callConfirm() {
    post("event_locate_focus");
    closeScreen(this);
}
