/*
 * Lets the player choose how many of one injured team to treat, and prices that number as it
 * changes. The picker reports to callSlide, which passes the price on to the two ways to pay;
 * these call reqTreat. Events lead to refresh, which makes the picker anew when the team's size
 * has changed, and does nothing while m_bHeals is set.
 */
#include "soldiers/TreatLayer.h"

#include <algorithm>

#include "base/ToInt.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "soldiers/TreatPrices.h"
#include "soldiers/Ward.h"
#include "uikit/Screens.h"
#include "uikit/panels/CountPicker.h"

namespace {

// Of the page, below the beds.
constexpr float kTreatBoard = 0.372f;
constexpr float kTreatedNameY = 0.334f;
constexpr float kAboutTreatedY = 0.287f;
constexpr float kTreatedY = 0.235f;
constexpr float kTreatmentY = 0.055f;

}  // namespace

bool TreatLayer::init(const Ref<Building>& infirmary, const Ref<Team>& injured) {
    // No team, or a kind that the table lacks, both end as a null row, and init gives up before it
    // builds anything.
    const Soldier* soldier = injured != nullptr ? rowsOf<Soldier>().find(injured->getSoldierType()) : nullptr;
    if (!Layer::init() || soldier == nullptr) return false;
    m_pInfirmary = infirmary;
    m_pInjured = injured;
    m_pWard = Ward::addTo(this, TranslateUI(Text::TreatSoldiers), kTreatBoard);
    const float width = 0.92f * getWidth();
    add(Label::create(soldier->getName(), {.font = "Title", .size = 46, .color = kOnPanel.value, .maxWidth = width}),
        {.at = at(0.5f, kTreatedNameY)});
    add(Label::create(soldier->getDesc(), {.size = 25, .color = kOnPanel.caption, .box = {width, 0}}),
        {.at = at(0.5f, kAboutTreatedY)});
    m_pPrices = TreatPrices::addTo(this, kTreatmentY, {this, &TreatLayer::reqTreat});
    addCount(injured->getQuantity());
    // Prices the starting number; m_pPrices has to exist by then.
    callSlide(m_pCount->getCount());
    observe(this, "event_refresh_military_build_layer", &TreatLayer::refresh);
    return true;
}

void TreatLayer::addCount(int64_t count) {
    // Remembers the size for which the picker was made, so that refresh can tell whether it still
    // fits. The wish is cut to it: of 50 chosen with 30 left, 30 remain, while 50 stay 50 when
    // more have come.
    m_iMost = m_pInjured->getQuantity();
    m_pWard->layBeds({m_pInjured});
    m_pCount = CountPicker::addTo(this, {.caption = TranslateUI(Text::NumberBefore),
                                         .height = kTreatedY,
                                         .most = m_iMost,
                                         .count = std::min<int64_t>(count, m_iMost),
                                         .look = kOnPanel,
                                         .changed = {this, &TreatLayer::callSlide}});
}

void TreatLayer::refresh() {
    if (m_bHeals) return;
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    const bool isThere = injured != nullptr && std::ranges::count(injured->getTeamArray(), m_pInjured) > 0;
    if (!isThere) return closeScreen(this);
    // Events that leave the team's size alone must not disturb the slider.
    if (m_pInjured->getQuantity() == m_iMost) return;
    // Some have got up by themselves, or have died, or more have come.
    const int64_t count = m_pCount->getCount();
    // The chosen number is read before this, as the picker may not outlive its removal; addCount
    // then points m_pCount to the new one.
    m_pCount->removeFromParent();
    addCount(count);
    callSlide(m_pCount->getCount());
}

void TreatLayer::callSlide(int64_t count) {
    // For 0 there is no price, and without one both buttons are unusable.
    m_pPrices->show(toInt(count), count > 0 ? getTreatPrice(*m_pInfirmary, *m_pInjured, toInt(count)) : std::nullopt);
}

void TreatLayer::reqTreat(bool byDiamonds) {
    m_bHeals = true;
    treatTeam(*m_pInfirmary, m_pInjured, toInt(m_pCount->getCount()), byDiamonds, {this, &TreatLayer::respTreat});
}

void TreatLayer::respTreat(int status) {
    // Cleared before refresh, which then catches up on events that it skipped during the wait.
    m_bHeals = status == iSUCCESS;
    if (!m_bHeals) {
        refresh();
        return alertRespInfo(status);
    }
    // Without a price nobody can pay again while the men get up.
    m_pPrices->show(0, {});
    scheduleOnce({this, [this] { closeScreen(this); }}, m_pWard->getUp());
}
