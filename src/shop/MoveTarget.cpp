/*
 * Lets the player choose a land and type two coordinates, and turns them into the id of a map
 * node. The form reports choices and letters, which lead through refresh() to the hint and to the
 * owner's callback; the owner then asks getNodeId(). When typing ends, a toast names what is
 * wrong.
 */
#include "shop/MoveTarget.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/PlaceForm.h"

namespace {

bool isCoordinate(int64_t number) {
    constexpr int kHighest = 239;
    return 1 <= number && number <= kHighest;
}

}  // namespace

MoveTarget* MoveTarget::addTo(Node* panel, const Callback<>& changed) {
    return panel->add(make<MoveTarget>(changed, panel->getContentSize()));
}

bool MoveTarget::init(const Callback<>& changed, Size size) {
    setContentSize(size);
    m_oChanged = changed;
    const auto choose = [this](int land) {
        LOG_DEBUG("Select No[%d] land to move city!", land);
        m_iLand = land;
        refresh();
    };
    // The callbacks reach refresh(), which needs both m_pPlace and m_pMissing, so they may run
    // only once init() has set the two.
    m_pPlace = PlaceForm::addTo(this, {.land = m_iLand,
                                       .text = TranslateUI(Text::AboutTargetedMove),
                                       .x = TranslateUI(Text::RangeOfX),
                                       .y = TranslateUI(Text::RangeOfY),
                                       .landChosen = {this, choose},
                                       .typed = {this, &MoveTarget::typed},
                                       .ended = {this, &MoveTarget::ended}});
    const TextStyle style{.size = 24, .color = kOnPanel.caption, .maxWidth = 0.8f * getWidth()};
    m_pMissing = add(Label::create(TranslateUI(Text::EnterBothCoordinates), style), {.at = at(0.5f, 0.122f)});
    return true;
}

int MoveTarget::getNodeId() const {
    const int x = m_pPlace->getX();
    const int y = m_pPlace->getY();
    // Both must lie within 1 to 239; with 240 and 5 the result is 0, as with an empty field.
    return isCoordinate(x) && isCoordinate(y) ? combine(m_iLand, x, y) : 0;
}

void MoveTarget::typed(EditBox* box) {
    // No number begins with a 0.
    if (box->getText().starts_with('0')) box->setText(rmZeros(box->getText()));
    // Runs after the zeros are gone, so the owner is told of the cleaned text.
    refresh();
}

void MoveTarget::refresh() {
    // The hint stays for numbers out of range too; ended() tells these cases apart.
    m_pMissing->setVisible(getNodeId() == 0);
    m_oChanged();
}

void MoveTarget::ended() {
    const int x = m_pPlace->getX();
    const int y = m_pPlace->getY();
    // A 0 counts as not entered, so it is asked for before the ranges. Just one warning appears:
    // with 240 in both fields, the one for x.
    if (x == 0 || y == 0) return showWarning(TranslateUI(Text::EnterBothCoordinates));
    if (!isCoordinate(x)) return showWarning(TranslateUI(Text::XOutOfRange));
    if (!isCoordinate(y)) showWarning(TranslateUI(Text::YOutOfRange));
}
