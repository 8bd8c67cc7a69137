/*
 * Lets the player write a new name for his lord and pay for it in diamonds, unless the change is
 * free. The form first passes the name to canTake() and then to callCommit(), which sends it;
 * respChangeName() closes the window or tells what went wrong. showPrice() sets the button, the
 * form and the tag of missing diamonds together, in init() and again after a purchase.
 */
#include "login/ChangeNameLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Request.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/LordParts.h"
#include "uikit/prizes/HeldTag.h"
#include "uikit/prizes/PriceButton.h"

namespace {

/// Of the panel: where it says what keeps him from it.
constexpr float kAnswerY = 0.184f;

}  // namespace

bool ChangeNameLayer::init(const Ref<Role>& lord) {
    if (!Layer::init()) return false;
    const int price = RoleInfoMgr::getRenamePrice();
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::Rename), .emblem = "emblem/feather.png"}).panel;
    // He sits at his desk, and writes his new name.
    Vista* scene = Vista::addToTallWindow(panel, "login/signing.png");
    scene->addFigure(getLordPicture(*lord), 1.22f);
    Node* plate = scene->getPlate();
    const float width = 0.9f * plate->getWidth();
    plate->add(
        Label::create(lord->getName(), {.font = "Title", .size = 46, .color = kOnPanel.value, .maxWidth = width}),
        {.at = plate->at(0.5f, price == 0 ? 0.64f : 0.5f)});
    if (price == 0) {
        plate->add(
            Label::create(TranslateUI(Text::FreeThisTime), {.size = 28, .color = kOnPanel.good, .maxWidth = width}),
            {.at = plate->at(0.5f, 0.24f)});
    }
    m_pForm = TextForm::addTo(panel, {.text = lord->getName(),
                                      .placeholder = lord->getName(),
                                      .height = 0.246f,
                                      .longest = kLongestName,
                                      .shortest = kShortestName,
                                      .button = TranslateUI(Text::Rename),
                                      .buttonHeight = 0.1f,
                                      .check = [this](const std::string& name) { return canTake(name); },
                                      .commit = {this, &ChangeNameLayer::callCommit}});
    nameThing(*m_pForm->getButton(), Thing::ConfirmName);
    m_pHeld = panel->add(HeldTag::create(26, kOnPanel), {.at = panel->at(0.5f, kAnswerY), .anchor = {0.5f, 0.5f}});
    // Needs both the form and the tag, so it can't come before they are made.
    showPrice();
    const TextStyle style{.size = 24, .color = kOnPanel.bad, .maxWidth = 0.8f * panel->getWidth()};
    // Shares its place with the tag. The tag shows only while the form is closed for lack of
    // diamonds, and this only after a name was sent.
    m_pTaken = panel->add(Label::create(TranslateUI(Text::LordNameTaken), style), {.at = panel->at(0.5f, kAnswerY)});
    m_pTaken->setVisible(false);
    return true;
}

void ChangeNameLayer::showPrice() {
    const int price = RoleInfoMgr::getRenamePrice();
    // At a price of 0 even a lord without diamonds has enough, so the form is open to him.
    const bool isEnough = getMyRole()->getMoney() >= price;
    setPricedCaption(m_pForm->getButton(), TranslateUI(Text::Rename), RsType::Diamond, price, isEnough);
    m_pForm->close(!isEnough);
    m_pHeld->show(RsType::Diamond, price);
    m_pHeld->setVisible(!isEnough);
}

bool ChangeNameLayer::canTake(const std::string& name) {
    // The complaint was about the name sent before, so it goes as soon as another is tried.
    m_pTaken->setVisible(false);
    // The diamonds are checked only for a valid name, so a bad one never leads to an offer.
    // showPrice() goes along to bring the window up to date if he buys some.
    return isNameValid(name) && checkDiamonds(RoleInfoMgr::getRenamePrice(), {this, &ChangeNameLayer::showPrice});
}

void ChangeNameLayer::callCommit(const std::string& name) {
    RoleInfoMgr::sharedInstance()->reqChangeRoleName(name, {this, &ChangeNameLayer::respChangeName});
}

void ChangeNameLayer::respChangeName(int status) {
    if (status == iSUCCESS) return closeScreen(this);
    // A taken name is told in the window itself, where he can try another at once. Other failures
    // go to the common alert.
    if (status != kNameTaken) return alertRespInfo(status);
    m_pTaken->setVisible(true);
}
