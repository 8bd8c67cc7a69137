#include "training/WgAlertLayer.h"

#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/WarGround.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/WindowMedal.h"

bool WgAlertLayer::init() {
    if (!Layer::init()) return false;
    Sprite* panel = uiAddWindow(this, {.title = TranslateUI(Text::WrongPlaceTitle), .isSmall = true}).panel;
    uiAddMedal(panel, Sprite::create("emblem/map.png"));
    const Ref<Sprite> adviser = Sprite::create("AdrMain/merissexiao.pvr.ccz");
    if (adviser != nullptr)
        panel->add(adviser, {.at = panel->at(0.2f, 0.25f),
                             .anchor = {0.5f, 0},
                             .scale = 0.5f * panel->getHeight() / adviser->getHeight()});
    const TextStyle style{.font = "Helvetica-Bold",
                          .size = 24,
                          .color = kOnPanel.value,
                          .box = {0.55f * panel->getWidth(), 0},
                          .align = Align::Left};
    panel->add(Label::create(TranslateUI(Text::WrongPlace), style),
               {.at = panel->at(0.36f, 0.52f), .anchor = {0, 0.5f}});
    uiAddButton(panel, TranslateUI(Text::ShowRightPlace), 0.5f, 0.15f, {this, &WgAlertLayer::callConfirm});
    return true;
}

void WgAlertLayer::callConfirm() {
    post("event_locate_focus");
    closeScreen(this);
}
