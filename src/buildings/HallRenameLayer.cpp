#include "buildings/HallRenameLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/HallOrders.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"

bool HallRenameLayer::init(const Ref<City>& city) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::RenameCity), .emblem = "emblem/feather.png"}).panel;
    panel->add(Sprite::create(formatStr("vista/city_at_noon_%d.png", static_cast<int>(getMyHouse()))),
               {.at = getTitleFoot(*panel), .anchor = {0.5f, 1}});
    panel->add(Label::create(TranslateUI(Text::FreeOfCharge),
                             {.size = 28, .color = kOnPanel.good, .maxWidth = 0.8f * panel->getWidth()}),
               {.at = panel->at(0.5f, 0.175f)});
    TextForm::addTo(panel, {.text = city->getName(),
                            .height = 0.25f,
                            .longest = kLongestName,
                            .button = TranslateUI(Text::Rename),
                            .buttonHeight = 0.095f,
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
