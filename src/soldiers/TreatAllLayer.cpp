/*
 * Adds up the injured of all teams, shows the price for treating them together and sends one
 * request for it. refresh fills the page and runs again on each event, until a payment sets
 * m_bHeals and holds it back. A failed answer lifts that and brings the prices back; a good one
 * lets the men get up and then closes the page.
 */
#include "soldiers/TreatAllLayer.h"

#include <utility>

#include "base/BMLog.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "soldiers/TreatPrices.h"
#include "soldiers/Ward.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/Tally.h"

namespace {

// Of the page, below the beds.
constexpr float kBoard = 0.25f;
constexpr float kInjuredY = 0.2f;
constexpr float kInjuredX = 0.64f;
constexpr float kInjuredGap = 0.03f;
constexpr float kPriceOfAllY = 0.075f;

}  // namespace

bool TreatAllLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    if (!getTreatAllPrice(*infirmary)) {
        LOG_ERROR("The tables lack the infirmary's level, or a kind of injured soldiers");
        return false;
    }
    m_pWard = Ward::addTo(this, TranslateUI(Text::TreatAll), kBoard);
    // It ends at 0.61 of the width and may be 0.58 wide, so it begins at 0.03 at the earliest; the
    // number follows from 0.64.
    add(Label::create(TranslateUI(Text::InjuredSoldiers),
                      {.size = 34, .color = kOnPanel.caption, .maxWidth = (kInjuredX - 0.06f) * getWidth()}),
        {.at = at(kInjuredX - kInjuredGap, kInjuredY), .anchor = {1, 0.5f}});
    m_pCount = add(Label::create("", {.font = "Title", .size = 84, .color = kOnPanel.value}),
                   {.at = at(kInjuredX, kInjuredY), .anchor = {0, 0.5f}});
    m_pPrices = TreatPrices::addTo(this, kPriceOfAllY, {this, &TreatAllLayer::reqTreatAll});
    // Comes after the ward, the number and the prices, since it writes to all three.
    refresh();
    observe(this, "event_refresh_military_build_layer", &TreatAllLayer::refresh);
    return true;
}

void TreatAllLayer::refresh() {
    // Otherwise an event would lay the beds anew or close the page while the men are getting up.
    if (m_bHeals) return;
    // Some get up by themselves, others die, and more come from a battle.
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    if (injured == nullptr || injured->getTeamArray().empty()) return closeScreen(this);
    // Counted afresh each time: teams of 30 and 12 give 42, whatever stood there before.
    m_iCount = 0;
    for (const Ref<Team>& team : injured->getTeamArray()) m_iCount += team->getQuantity();
    m_pCount->setText(std::to_string(m_iCount));
    m_pPrices->show(m_iCount, getTreatAllPrice(*m_pInfirmary));
    m_pWard->layBeds(injured->getTeamArray());
}

void TreatAllLayer::reqTreatAll(bool byDiamonds) {
    // Set before the request goes out, so that an event ahead of the answer already finds refresh
    // held back.
    m_bHeals = true;
    m_pPrices->setVisible(false);
    treatAll(*m_pInfirmary, byDiamonds, {this, &TreatAllLayer::respTreatAll});
}

void TreatAllLayer::respTreatAll(int status) {
    // After a success it stays set until the page closes. After a failure it must be false before
    // refresh is called, which would return at once otherwise.
    m_bHeals = status == iSUCCESS;
    if (!m_bHeals) {
        m_pPrices->setVisible(true);
        refresh();
        return alertRespInfo(status);
    }
    // exchange hands over the old sum as the start and leaves 0 behind, so 42 runs down to 0.
    runTo(*m_pCount, std::exchange(m_iCount, 0), 0);
    scheduleOnce({this, [this] { closeScreen(this); }}, m_pWard->getUp());
}
