#include "training/WgAlertLayer.h"

#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/WarGround.h"
#include "uikit/Screens.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/panels/Frames.h"

/// Of the panel.
constexpr float kSpeechWidth = 0.94f;
/// As large as the panel has room; the letters make up for the scale.
constexpr SpeechBox::Look kSpeech{
    .portrait = {250, 285}, .boxHeight = 176, .textBegins = 0.98f, .padding = 22, .size = 33, .nameSize = 32};

bool WgAlertLayer::init() {
    if (!Layer::init()) return false;
    Sprite* panel =
        uiAddWindow(
            this, {.title = TranslateUI(Text::WrongPlaceTitle), .emblem = "emblem/map.png", .size = WindowSize::Small})
            .panel;
    const SpeechBox::Speaker speaker{.name = TranslateUI(Text::AdviserName), .picture = "AdrMain/merissexiao.pvr.ccz"};
    SpeechBox* adviser =
        panel->add(make<SpeechBox>(speaker, kSpeech), {.at = panel->at((1 - kSpeechWidth) / 2, 0.25f)});
    adviser->setScale(kSpeechWidth * panel->getWidth() / adviser->getWidth());
    adviser->say(TranslateUI(Text::WrongPlace), false);
    uiAddButton(panel, TranslateUI(Text::ShowRightPlace), 0.5f, 0.14f, {this, &WgAlertLayer::callConfirm},
                ButtonSize::M, ButtonRank::Main);
    return true;
}

void WgAlertLayer::callConfirm() {
    post("event_locate_focus");
    closeScreen(this);
}
