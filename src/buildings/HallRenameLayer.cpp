#include "buildings/HallRenameLayer.h"

#include "engine/controls/EditBox.h"
#include "localdb/TextConfig.h"
#include "model/city/HallMgr.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"

bool HallRenameLayer::init(const Ref<City>& city) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(146), .isSmall = true}).panel;
    m_pName = panel->add(EditBox::create({.background = "SecondUIBG/shurukuang03.png", .text = city->getName()}),
                         {.at = panel->at(0.5f, 0.5f)});
    uiAddButton(panel, TranslateUI(66), 0.5f, 0.15f, {this, &HallRenameLayer::callHallRename});
    return true;
}

void HallRenameLayer::callHallRename() {
    const std::string name = m_pName->getText();
    if (isNameValid(name)) HallMgr::createInstance()->reqRenameCity(name, {this, &HallRenameLayer::respCityRename});
}

void HallRenameLayer::respCityRename(bool isRenamed) {
    if (isRenamed) closeScreen(this);
}
