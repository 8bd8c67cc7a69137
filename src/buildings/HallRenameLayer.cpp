#include "buildings/HallRenameLayer.h"

#include "localdb/TextConfig.h"
#include "model/city/HallMgr.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"

bool HallRenameLayer::init(const Ref<City>& city) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(146), .isSmall = true}).panel;
    TextForm::addTo(panel, {.text = city->getName(),  //
                            .check = isNameValid,
                            .commit = {this, &HallRenameLayer::callHallRename}});
    return true;
}

void HallRenameLayer::callHallRename(const std::string& name) {
    HallMgr::createInstance()->reqRenameCity(name, {this, &HallRenameLayer::respCityRename});
}

void HallRenameLayer::respCityRename(bool isRenamed) {
    if (isRenamed) closeScreen(this);
}
