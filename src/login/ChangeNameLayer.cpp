#include "login/ChangeNameLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Request.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceRow.h"
#include "uikit/panels/TextForm.h"

namespace {

constexpr int kNameTaken = 11009;

Label* addLine(Node* panel, Text text, float height, Color color) {
    const TextStyle style{.font = "Arial", .size = 26, .color = color, .maxWidth = 0.8f * panel->getWidth()};
    return panel->add(Label::create(TranslateUI(text), style), {.at = panel->at(0.5f, height)});
}

}  // namespace

bool ChangeNameLayer::init(const Ref<Role>& lord) {
    if (!Layer::init()) return false;
    Node* panel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::Rename), .emblem = "emblem/feather.png", .size = WindowSize::Small})
            .panel;
    m_pTaken = addLine(panel, Text::LordNameTaken, 0.65f, kOnPanel.bad);
    m_pTaken->setVisible(false);
    TextForm::addTo(panel, {.text = lord->getName(),
                            .placeholder = lord->getName(),
                            .check = [this](const std::string& name) { return canTake(name); },
                            .commit = {this, &ChangeNameLayer::callCommit}});
    addPrice(panel);
    return true;
}

void ChangeNameLayer::addPrice(Node* panel) {
    const int price = RoleInfoMgr::getRenamePrice();
    if (price == 0) {
        addLine(panel, Text::FreeThisTime, 0.33f, kOnPanel.value);
    } else {
        PriceRow::addTo(panel, {IconType::Diamond}, {0.32f, 0.33f})
            ->show(0, std::to_string(price), getMyRole()->getMoney() >= price);
    }
}

bool ChangeNameLayer::canTake(const std::string& name) const {
    m_pTaken->setVisible(false);
    return isNameValid(name) && checkDiamonds(RoleInfoMgr::getRenamePrice());
}

void ChangeNameLayer::callCommit(const std::string& name) {
    RoleInfoMgr::sharedInstance()->reqChangeRoleName(name, {this, &ChangeNameLayer::respChangeName});
}

void ChangeNameLayer::respChangeName(int status) {
    if (status == iSUCCESS) return closeScreen(this);
    if (status != kNameTaken) return alertRespInfo(status);
    m_pTaken->setVisible(true);
}
