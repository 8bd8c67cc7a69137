/*
 * Asks the player to confirm a price, with a check box where the caller wants one. init() lays out
 * price and buttons, but neither title nor check box: these are added after creation, as ask()
 * does. Confirming runs the callback and then removes the box, while the other two ways out just
 * remove it. The tick lives in m_bChecked, and showCheck() brings the mark in line with it.
 */
#include "uikit/boxes/DialogBoxLayer.h"

#include "base/SceneTable.h"
#include "localdb/Texts.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/panels/WindowMedal.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

constexpr float kDialogTextSize = 26;

}  // namespace

void DialogBoxLayer::ask(const PriceText& price, const Call& confirmed, const Callback<bool>& silenced) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return;
    auto* dialog = popup->add(create(price, confirmed), {.z = iZ_BOX});
    dialog->setTitle();
    // The listener hears of the tick at the moment it changes, not on confirming, so the choice
    // stands even if the player then cancels.
    dialog->setSecondTarget(TranslateUI(Text::DontAskAgain),
                            {dialog, [silenced](const DialogBoxLayer* box) { silenced(box->isChecked()); }});
}

bool DialogBoxLayer::init(const PriceText& price, const Call& confirmed) {
    if (!PanelBox::init()) return false;
    m_oConfirmed = confirmed;
    nameThing(*addButton(getPayCaption(price, Text::Confirm), kDialogTextSize, 0.3f,
                         {this, &DialogBoxLayer::callConfirm}, ButtonRank::Main),
              Thing::Ok);
    addButton(TranslateUI(Text::CancelOrder), kDialogTextSize, 0.7f, {this, &Node::removeFromParent},
              ButtonRank::Quiet);
    addCloseButton({this, &Node::removeFromParent});
    addPrice(price, 0.62f, 0.43f);
    uiStandOnBox(getPanel(), Sprite::create(getResourceEmblem(price.type)));
    return true;
}

void DialogBoxLayer::setSecondTarget(std::string_view caption, const Call& toggled) {
    m_oToggled = toggled;
    const auto box = makeButton({.normal = "SecondUIBtn/duoxuananniun02.png"}, {this, &DialogBoxLayer::callCheck});
    // The text may be as wide as the panel's text column less the check box and its gap, so the
    // whole row fits.
    const auto text =
        Label::create(caption, {.font = "Arial",
                                .size = kDialogTextSize,
                                .color = kOnBoard.value,
                                .maxWidth = kTextWidth * getPanel()->getWidth() - 1.2f * box->getWidth()});
    const float textStart = 1.2f * box->getWidth();
    // Centres box and text as one row. With a box 40 wide and a text of 152, the text starts at 48
    // and the row is 200 wide, so it begins 100 left of the middle.
    const Point start = getPanel()->at(0.5f, 0.345f) - Point{(textStart + text->getWidth()) / 2, 0};
    getMenu()->add(box, {.at = start + Point{box->getWidth() / 2, 0}});
    getPanel()->add(text, {.at = start + Point{textStart, 0}, .anchor = {0, 0.5f}});
    // The mark is in the panel and the box in the menu, yet they share one position: this needs
    // both parents to have the same origin.
    m_pCheckMark = getPanel()->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = box->getPosition()});
    showCheck();
}

// The callback comes before the removal, so it can still ask the box whether it is checked.
void DialogBoxLayer::callConfirm() {
    m_oConfirmed(this);
    removeFromParent();
}

void DialogBoxLayer::callCheck() {
    // Changed before the callback runs, which therefore reads the new state.
    m_bChecked = !m_bChecked;
    showCheck();
    m_oToggled(this);
}

void DialogBoxLayer::showCheck() {
    if (m_pCheckMark != nullptr) m_pCheckMark->setVisible(m_bChecked);
}
