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
                    {.title = TranslateUI(Text::RenameCity), .emblem = "emblem/feather.png", .size = WindowSize::Low})
            .panel;
    TextForm::addTo(panel, {.text = city->getName(),
                            .scene = "vista/card_city.png",
                            .whose = city->getName(),
                            .about = TranslateUI(Text::FreeOfCharge),
                            .height = 0.27f,
                            .button = TranslateUI(Text::Rename),
                            .check = isNameValid,
                            .commit = {this, &HallRenameLayer::callHallRename}});
    return true;
}

void HallRenameLayer::callHallRename(const std::string& name) {
    renameMyCity(name, {this, &HallRenameLayer::respCityRename});
}

void HallRenameLayer::respCityRename(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
