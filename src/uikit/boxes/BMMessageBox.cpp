#include "uikit/boxes/BMMessageBox.h"

#include <utility>

#include "localdb/Texts.h"
#include "uikit/Recharge.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Things.h"

namespace {

constexpr float kBoxCaptionSize = 26;
constexpr float kMiddle = 0.5f;
constexpr float kLeft = 0.3f;
constexpr float kRight = 0.7f;

}  // namespace

Ref<BMMessageBox> BMMessageBox::create(const MessageBoxOptions& options) {
    auto box = create();
    box->setTitle(options.title);
    if (!options.text.empty()) box->setString(options.text, options.color);
    if (options.price) box->addPrice(*options.price, 0.58f);
    if (options.content != nullptr) box->setLayer(options.content);
    if (!options.button.empty()) box->setButton(options.button);
    if (options.mustAnswer) {
        box->setTargetX(options.ok);
    } else {
        box->setTarget(options.ok);
    }
    box->setBackCallSel(options.back);
    box->setCloseCallSel(options.closed);
    return box;
}

BMMessageBox* BMMessageBox::show(const MessageBoxOptions& options) {
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(create(options), {.z = iZ_BOX}) : nullptr;
}

BMMessageBox* BMMessageBox::offerRecharge(const Callback<>& returned) {
    BMMessageBox* box = show({.text = TranslateUI(Text::NotEnoughDiamonds)});
    if (box != nullptr) box->setOpenRecharge(returned);
    return box;
}

bool BMMessageBox::init() {
    if (!PanelBox::init()) return false;
    m_pOk = addButton(TranslateUI(Text::Ok), kBoxCaptionSize, kMiddle, {this, &BMMessageBox::callClickMenu});
    nameThing(*m_pOk, Thing::Ok);
    m_pClose = addCloseButton({this, &BMMessageBox::callClose});
    m_pBack = addButton(TranslateUI(Text::Close), kBoxCaptionSize, kRight, {this, &BMMessageBox::callBtnBack});
    m_pBack->setVisible(false);
    return true;
}

void BMMessageBox::setNoEffectTitle(std::string_view text, Color color, float size) {
    addPlainTitle(text, {.font = "Title", .size = size, .color = color});
}

void BMMessageBox::setString(std::string_view text, Color color, float size) {
    m_pText = addText(text, {.font = "Arial", .size = size, .color = color}, 0.55f);
}

void BMMessageBox::setContentAnchorPoint(Point anchor) {
    // A text that scrolls fills its room.
    if (m_pText != nullptr && m_pText->getParent() == getPanel()) m_pText->setAnchor(anchor);
}

void BMMessageBox::setTarget(const Call& ok) {
    if (!ok) return;
    m_oOk = ok;
    showBack();
}

void BMMessageBox::setTargetX(const Call& ok) {
    if (!ok) return;
    m_oOk = ok;
    m_pClose->setVisible(false);
}

void BMMessageBox::setOpenRecharge(const Callback<>& returned) {
    m_oOk = {this, [returned] { openRecharge(returned); }};
    showBack();
}

void BMMessageBox::showBack() {
    m_pOk->setPositionX(getPanel()->at(kLeft, 0).x);
    m_pBack->setVisible(true);
}

void BMMessageBox::setLayer(const Ref<Layer>& content) {
    getPanel()->add(content, {.at = getPanel()->at(0.5f, 0.5f) - Point{content->getWidth() / 2, 0}});
}

void BMMessageBox::setClearButton() {
    m_pOk->setVisible(false);
    m_pBack->setVisible(false);
    getPanel()->setScale(1.2f);
}

void BMMessageBox::callClickMenu() {
    m_oOk(this);
    callClose();
}

void BMMessageBox::callBtnBack() {
    m_oBack(this);
    removeFromParent();
}

void BMMessageBox::callClose() {
    // What it calls may close the box too.
    std::exchange(m_oClosed, {})(this);
    removeFromParent();
}
