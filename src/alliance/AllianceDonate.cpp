#include "alliance/AllianceDonate.h"

#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceFunds.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"

namespace {

bool isRight(const CountPicker& amount) {
    return amount.isInRange() && amount.getCount() > 0;
}

}  // namespace

bool AllianceDonate::init() {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::DonateTitle)}).panel;
    m_pCoins = addPicker(panel, Text::DonateCoins, 0.68f, getMyRole()->getCoin());
    m_pDiamonds = addPicker(panel, Text::DonateDiamonds, 0.49f, getMyRole()->getMoney());
    m_pContribution = uiAddValue(panel, TranslateUI(Text::DonateContribution), "", 0.12f, 0.29f, kOnPanel, 0.35f);
    m_pDonate = uiAddButton(panel, TranslateUI(Text::Donate), 0.5f, 0.15f, {this, &AllianceDonate::callAllianceDonate});
    showContribution();
    return true;
}

CountPicker* AllianceDonate::addPicker(Node* panel, Text caption, float height, int64_t most) {
    return CountPicker::addTo(panel, {.caption = TranslateUI(caption),
                                      .height = height,
                                      .most = most,
                                      .changed = {this, &AllianceDonate::showContribution},
                                      .ended = {this, &AllianceDonate::typed}});
}

/// Where one amount is right, the other may be too large: then it is all that he has.
void AllianceDonate::typed() {
    if (!isRight(*m_pCoins) && !isRight(*m_pDiamonds)) return showToast(TranslateUI(Text::EnterValidNumber));
    m_pCoins->correct();
    m_pDiamonds->correct();
    showContribution();
}

void AllianceDonate::showContribution() {
    m_pContribution->setText(num2str(getContribution(m_pCoins->getCount(), m_pDiamonds->getCount())));
    setUsable(m_pDonate, isRight(*m_pCoins) || isRight(*m_pDiamonds));
}

void AllianceDonate::callAllianceDonate() {
    donate(m_pCoins->getCount(), m_pDiamonds->getCount(), {this, &AllianceDonate::respAllianceDonate});
}

void AllianceDonate::respAllianceDonate(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::ThankYouForDonation));
    closeScreen(this);
}
