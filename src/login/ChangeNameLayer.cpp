#include "login/ChangeNameLayer.h"

#include "base/Format.h"
#include "engine/controls/EditBox.h"
#include "localdb/TextConfig.h"
#include "model/Front.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Request.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr int kNameTaken = 11009;
constexpr Color kPlaceholder{150, 150, 150};

Label* addLine(Node* panel, int text, float height, Color color) {
    const TextStyle style{.font = "Arial", .size = 26, .color = color, .maxWidth = 0.8f * panel->getWidth()};
    return panel->add(Label::create(TranslateUI(text), style), {.at = panel->at(0.5f, height)});
}

}  // namespace

bool ChangeNameLayer::init(const Ref<Role>& lord) {
    if (!Layer::init()) return false;
    m_pLord = lord;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(146), .isSmall = true}).panel;
    m_pTaken = addLine(panel, 43001, 0.65f, kDarkRed);
    m_pTaken->setVisible(false);
    addNameBox(panel);
    addPrice(panel);
    uiAddButton(panel, TranslateUI(66), 0.5f, 0.15f, {this, &ChangeNameLayer::callCommit});
    return true;
}

void ChangeNameLayer::addNameBox(Node* panel) {
    const std::string& name = m_pLord->getName();
    m_pName = panel->add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                          .text = name,
                                          .placeholder = name,
                                          .placeholderColor = kPlaceholder}),
                         {.at = panel->at(0.5f, 0.5f)});
}

void ChangeNameLayer::addPrice(Node* panel) {
    const int price = RoleInfoMgr::getRenamePrice();
    if (price == 0) {
        addLine(panel, 163299, 0.33f, kBrown);
    } else {
        uiAddSpIconText(panel, IconType::Diamond, formatStr(" X %d", price), 0.42f, 0.33f);
    }
}

void ChangeNameLayer::callCommit() {
    m_pTaken->setVisible(false);
    const std::string name = m_pName->getText();
    if (!isNameValid(name)) return;
    if (!checkDiamonds(RoleInfoMgr::getRenamePrice())) return;
    RoleInfoMgr::sharedInstance()->reqChangeRoleName(name, {this, &ChangeNameLayer::respChangeName});
}

void ChangeNameLayer::respChangeName(int status) {
    if (status == iSUCCESS) return closeScreen(this);
    if (status != kNameTaken) return alertRespInfo(status);
    m_pTaken->setVisible(true);
}
