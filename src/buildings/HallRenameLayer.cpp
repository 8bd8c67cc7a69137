#include "buildings/HallRenameLayer.h"

#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/city/HallOrders.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"

bool HallRenameLayer::init(const Ref<City>& city) {
    if (!Layer::init()) return false;
    Node* panel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::RenameCity), .emblem = "emblem/feather.png", .size = WindowSize::Small})
            .panel;
    TextForm::addTo(panel, {.text = city->getName(),  //
                            .button = TranslateUI(Text::Rename),
                            .check = isNameValid,
                            .commit = {this, &HallRenameLayer::callHallRename}});
    panel->add(Label::create(TranslateUI(Text::FreeOfCharge), {.size = 26, .color = kOnPanel.caption}),
               {.at = panel->at(0.5f, 0.33f)});
    return true;
}

void HallRenameLayer::callHallRename(const std::string& name) {
    renameMyCity(name, {this, &HallRenameLayer::respCityRename});
}

void HallRenameLayer::respCityRename(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
