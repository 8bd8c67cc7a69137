/*
 * Takes a code from an input box, sends it, and lets the rewards fly in when it was accepted. The
 * box exists only if the layout has a frame for it; its content decides whether the button looks
 * bright. The panel stays open after an exchange, so the player can go on typing while an answer
 * is still under way, and the answer is therefore matched with the code it belongs to.
 */
#include "activities/ActivityLiBaoDuiHuan.h"

#include "engine/controls/EditBox.h"
#include "engine/views/ButtonWidget.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/activities/GiftCode.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr int kLongestCode = 20;

}  // namespace

bool ActivityLiBaoDuiHuan::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_lbdh.json", Text::GiftCodes)) return false;
    setText(getRootLayout(), "desc1_lb", TranslateUI(Text::EnterGiftCode));
    setText(getRootLayout(), "tishi_lb", TranslateUI(Text::AboutGiftCodes));
    setText(getRootLayout(), "ok_btn", TranslateUI(Text::ExchangeCode));
    onTap(getRootLayout(), "ok_btn", {this, &ActivityLiBaoDuiHuan::callExchange});
    if (Widget* frame = findWidget(getRootLayout(), "inputbg")) {
        // The corner lies at minus half the size, 540 / 2 and 84 / 2, which centres the box on the
        // frame's origin. m_pCode must be set before showButton() reads it.
        m_pCode = frame->add(EditBox::create({.background = "SecondUIBG/youjianwenzishurudi.png",
                                              .size = {540, 84},
                                              .placeholder = TranslateUI(Text::GiftCode),
                                              .fontSize = 38,
                                              .color = kOnPanel.value,
                                              .placeholderColor = kOnPanel.wanted,
                                              .maxLength = kLongestCode,
                                              .changed = {this, [this](EditBox*) { showButton(); }}}),
                             {.at = {-270, -42}, .anchor = {0, 0}});
        showButton();
    }
    return true;
}

void ActivityLiBaoDuiHuan::showButton() {
    // A touch still tells what is missing.
    auto* button = findWidget<ButtonWidget>(getRootLayout(), "ok_btn");
    // Changes the look alone: the button still takes taps, and callExchange() answers an empty box
    // with a warning.
    if (button != nullptr) button->setBright(!m_pCode->getText().empty());
}

void ActivityLiBaoDuiHuan::callExchange() {
    if (m_pCode == nullptr) return;
    if (m_pCode->getText().empty()) return showWarning(TranslateUI(Text::EnterGiftCode));
    const std::string code = m_pCode->getText();
    // The code travels with its request, so that respGetGift() can compare it with what the box
    // holds by then.
    useGiftCode(code, {this, [this, code](int status, const Rewards& gift) { respGetGift(code, status, gift); }});
}

void ActivityLiBaoDuiHuan::respGetGift(const std::string& code, int status, const Rewards& gift) {
    // A refused code stays in the box, where the player can correct it.
    if (status != iSUCCESS) return alertRespInfo(status);
    // After a late answer he may have typed another one.
    if (m_pCode->getText() == code) m_pCode->setText("");
    showButton();
    showFlight({gift.rbegin(), gift.rend()}, {.present = kParcel});
}
