/*
 * Lays out the boxes, the rules below them and the agreement line, and judges whether the form may
 * be sent. The tick sprite's visibility is the only record of the agreement: callAgree flips it,
 * showReadiness tints the button by it, and check reads it. The owner hands over its button with
 * setSend, and calls check before it takes the name and the password.
 */
#include "login/RegistrationForm.h"

#include <algorithm>
#include <array>

#include "base/Bytes.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "uikit/BMLayout.h"
#include "uikit/alerts/AccountInput.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"

bool RegistrationForm::init(Size size, const ValueLook& look, const MenuItem::Call& showTreaty) {
    if (!Node::init()) return false;
    setContentSize(size);
    m_pUserId = addAccountBox(this, {.placeholder = TranslateUI(Text::UserName)}, 0.95f, GateSheet::Parchment);
    addHint(Text::UserNameRule, 0.83f, look.caption);
    m_pPassword =
        addAccountBox(this, {.placeholder = TranslateUI(Text::Password), .password = true}, 0.7f, GateSheet::Parchment);
    addHint(Text::PasswordRule, 0.58f, look.caption);
    m_pRepeated = addAccountBox(this, {.placeholder = TranslateUI(Text::RepeatPassword), .password = true}, 0.45f,
                                GateSheet::Parchment);
    addAgreement(look, showTreaty);
    m_pReason = addHint(Text::AcceptAgreementFirst, 0.105f, look.caption);
    return true;
}

Label* RegistrationForm::addHint(Text text, float height, Color color) {
    return add(
        Label::create(TranslateUI(text), {.font = "Arial", .size = 24, .color = color, .maxWidth = 0.9f * getWidth()}),
        {.at = at(0.5f, height)});
}

void RegistrationForm::addAgreement(const ValueLook& look, const MenuItem::Call& showTreaty) {
    constexpr float kHeight = 0.245f;
    const float gap = BMLayout::toUnits(12);
    const TextStyle style{.size = 26, .color = look.value, .maxWidth = 0.38f * getWidth()};
    const auto box = makeButton({.normal = "login/tick_box.png"}, {this, &RegistrationForm::callAgree});
    m_pAccepted = box->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = box->at(0.5f, 0.5f), .z = 1});
    // Hidden means not accepted, so the player has to tick the box himself.
    m_pAccepted->setVisible(false);
    const Color link = kOnPanel.ofQuality(3);
    const auto treaty = makeButton(
        {.normal = Label::create(TranslateUI(Text::UserAgreement), {.font = "Title", .size = 28, .color = link})},
        showTreaty);
    treaty->add(ColorLayer::create({link.red, link.green, link.blue}, {treaty->getWidth(), BMLayout::toUnits(2)}));
    Label* text = add(Label::create(TranslateUI(Text::IAcceptThe), style));
    const std::array<Node*, 3> parts{uiAddButton(this, box, 0, 0), text, uiAddButton(this, treaty, 0, 0)};
    // Finds the left end that centres the three parts with their two gaps. With a width of 400, a
    // gap of 12 and parts of 40, 120 and 100, x is 200 - 12 - 130 = 58, and the line ends at 342,
    // which leaves 58 on the right too.
    float x = getWidth() / 2 - gap;
    for (const Node* part : parts) x -= part->getBoundingBox().width / 2;
    for (Node* part : parts) {
        part->setAnchor({0, 0.5f});
        part->setPosition({x, kHeight * getHeight()});
        x += part->getBoundingBox().width + gap;
    }
}

void RegistrationForm::callAgree() {
    m_pAccepted->setVisible(!m_pAccepted->isVisible());
    // The reminder stands only as long as the tick is missing.
    m_pReason->setVisible(!m_pAccepted->isVisible());
    // The box works before setSend has been called; there is just no button to tint yet.
    if (m_pSend != nullptr) showReadiness();
}

void RegistrationForm::setSend(MenuItem* button) {
    constexpr float kSealSize = 1.5f;
    m_pSend = button;
    m_pSeal = button->add(Sprite::create("vista/charter_seal.png"),
                          {.at = button->at(-0.14f, 0.45f), .z = 1, .height = kSealSize * button->getHeight()});
    showReadiness();
}

void RegistrationForm::showReadiness() {
    setPale(*m_pSend, !m_pAccepted->isVisible());
    // Comes after setPale, so that the seal keeps its colour even when the button has turned pale.
    if (m_pSeal != nullptr) m_pSeal->setGrey(false);
}

// Stops at the first fault, so at most one warning is given here: passwords that differ are told
// before a missing tick. The repeated password needs no rule of its own, since it must equal one
// that has passed.
bool RegistrationForm::check() const {
    if (!isUidValid(getUserId()) || !isPwdValid(m_pPassword->getText(), PasswordField::Login)) return false;
    const Text fault = m_pRepeated->getText() != m_pPassword->getText() ? Text::PasswordsDiffer
                       : !m_pAccepted->isVisible()                      ? Text::AcceptAgreementFirst
                                                                        : Text::None;
    if (fault != Text::None) showWarning(TranslateUI(fault));
    return fault == Text::None;
}

// Hashes whatever is in the box, even nothing, so check has to come first.
std::string RegistrationForm::getPassword() const {
    return getStrMd5(m_pPassword->getText());
}
