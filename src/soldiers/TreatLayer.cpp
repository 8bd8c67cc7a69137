#include "soldiers/TreatLayer.h"

#include <algorithm>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "soldiers/Sickbed.h"
#include "soldiers/TreatPrices.h"
#include "uikit/Screens.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"

namespace {

// Of the room above the window: beside the healer.
constexpr float kBedHeight = 0.84f;
constexpr float kBedX = 0.24f;

}  // namespace

bool TreatLayer::init(const Ref<Building>& infirmary, const Ref<Team>& injured) {
    const Soldier* soldier = injured != nullptr ? rowsOf<Soldier>().find(injured->getSoldierType()) : nullptr;
    if (!Layer::init() || soldier == nullptr) return false;
    m_pInfirmary = infirmary;
    m_pInjured = injured;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::TreatSoldiers), .emblem = nullptr}).panel;
    m_pBed = OpenStage::addTo(m_pPanel, "raise/ward.png");
    const float width = 0.86f * m_pPanel->getWidth();
    m_pPanel->add(
        Label::create(soldier->getName(), {.font = "Title", .size = 42, .color = kOnPanel.value, .maxWidth = width}),
        {.at = m_pPanel->at(0.5f, 0.72f)});
    m_pPanel->add(Label::create(soldier->getDesc(), {.size = 27, .color = kOnPanel.caption, .box = {width, 0}}),
                  {.at = m_pPanel->at(0.5f, 0.63f)});
    m_pPrices = TreatPrices::addTo(m_pPanel, {.purse = 0.34f, .coins = 0.24f, .diamonds = 0.125f},
                                   {this, &TreatLayer::reqTreat});
    addCount(injured->getQuantity());
    callSlide(m_pCount->getCount());
    observe(this, "event_refresh_military_build_layer", &TreatLayer::refresh);
    return true;
}

void TreatLayer::addCount(int64_t count) {
    m_iMost = m_pInjured->getQuantity();
    m_pBed->clear();
    m_pBed->stand(createSickbed(*m_pInjured), kBedHeight, kBedX);
    m_pCount = CountPicker::addTo(m_pPanel, {.caption = TranslateUI(Text::NumberBefore),
                                             .height = 0.5f,
                                             .most = m_iMost,
                                             .count = std::min<int64_t>(count, m_iMost),
                                             .changed = {this, &TreatLayer::callSlide}});
}

void TreatLayer::refresh() {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    const bool isThere = injured != nullptr && std::ranges::count(injured->getTeamArray(), m_pInjured) > 0;
    if (!isThere) return closeScreen(this);
    if (m_pInjured->getQuantity() == m_iMost) return;
    // Some have got up by themselves, or have died, or more have come.
    const int64_t count = m_pCount->getCount();
    m_pCount->removeFromParent();
    addCount(count);
    callSlide(m_pCount->getCount());
}

void TreatLayer::callSlide(int64_t count) {
    m_pPrices->show(toInt(count), count > 0 ? getTreatPrice(*m_pInfirmary, *m_pInjured, toInt(count)) : std::nullopt);
}

void TreatLayer::reqTreat(bool byDiamonds) {
    treatTeam(*m_pInfirmary, m_pInjured, toInt(m_pCount->getCount()), byDiamonds, {this, &TreatLayer::respTreat});
}

void TreatLayer::respTreat(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
