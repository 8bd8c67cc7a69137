/*
 * Builds a question box from its options: two answer buttons report true or false through one
 * callback, while the close button goes its own way through callClose().
 */
#include "uikit/boxes/MessageAlertLayer.h"

#include "localdb/Texts.h"
#include "uikit/TextLook.h"
#include "uikit/panels/WindowMedal.h"

namespace {

constexpr float kAlertCaptionSize = 24;

}  // namespace

bool MessageAlertLayer::init(const AlertOptions& options) {
    if (!PanelBox::init()) return false;
    m_oClosed = options.closed;
    const auto answer = [answered = options.answered](bool agrees) { return [=] { answered(agrees); }; };
    addTitle(TranslateUI(Text::Requests));
    if (options.lords.empty()) uiStandOnBox(getPanel(), Sprite::create(options.emblem));
    addButton(options.agree, kAlertCaptionSize, 0.3f, {this, answer(true)}, ButtonRank::Main);
    addButton(options.refuse, kAlertCaptionSize, 0.7f, {this, answer(false)}, ButtonRank::Quiet);
    addCloseButton({this, &MessageAlertLayer::callClose});
    // With lords the text moves up to 0.7, to stay above the names that addLords() puts below it.
    addText(options.text, {.font = "Arial", .size = 28, .color = kOnBoard.value}, options.lords.empty() ? 0.5f : 0.7f);
    addLords(options.lords);
    return true;
}

void MessageAlertLayer::callClose() {
    // The outer node is looked up first, since after the removal getParent() no longer leads to
    // it.
    Node* around = getParent() != nullptr ? getParent()->getParent() : nullptr;
    removeFromParent();
    if (around != nullptr) around->setTouchEnabled(true);
    m_oClosed();
}
