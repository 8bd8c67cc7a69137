#include "soldiers/TreatAllLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "soldiers/Sickbed.h"
#include "soldiers/TreatPrices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"

namespace {

// Of the panel.
constexpr float kAllCountX = 0.63f;
constexpr float kAllCountY = 0.61f;
constexpr float kCountGap = 0.025f;
// Of the room above it.
constexpr float kHighestBed = 0.74f;
constexpr float kBedsWidth = 1.02f;
/// Of the screen's.
constexpr float kFloorWidth = 1.04f;

}  // namespace

bool TreatAllLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    if (!getTreatAllPrice(*infirmary)) {
        LOG_ERROR("The tables lack the infirmary's level, or a kind of injured soldiers");
        return false;
    }
    Node* panel =
        uiAddWindow(this, {.title = TranslateUI(Text::TreatAll), .emblem = nullptr, .size = WindowSize::Low}).panel;
    m_pBeds = OpenStage::addTo(panel, "raise/ward.png");
    // The room goes on behind the window and below it.
    panel->add(Sprite::create("ward/floor.png"), {.at = {panel->getWidth() / 2, m_pBeds->getPosition().y},
                                                  .z = -2,
                                                  .anchor = {0.5f, 1},
                                                  .width = kFloorWidth * BMLayout::size().width});
    panel->add(
        Label::create(TranslateUI(Text::InjuredSoldiers),
                      {.size = 32, .color = kOnPanel.caption, .maxWidth = (kAllCountX - 0.08f) * panel->getWidth()}),
        {.at = panel->at(kAllCountX - kCountGap, kAllCountY), .anchor = {1, 0.5f}});
    m_pCount = uiAddLbl(panel, "", kAllCountX, kAllCountY, kOnPanel.value);
    m_pCount->setFont("Title", 52);
    m_pPrices = TreatPrices::addTo(panel, {.purse = 0.475f, .coins = 0.33f, .diamonds = 0.155f},
                                   {this, &TreatAllLayer::reqTreatAll});
    refresh();
    observe(this, "event_refresh_military_build_layer", &TreatAllLayer::refresh);
    return true;
}

void TreatAllLayer::refresh() {
    // Some get up by themselves, others die, and more come from a battle.
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    if (injured == nullptr || injured->getTeamArray().empty()) return closeScreen(this);
    int count = 0;
    for (const Ref<Team>& team : injured->getTeamArray()) count += team->getQuantity();
    m_pCount->setText(std::to_string(count));
    m_pPrices->show(count, getTreatAllPrice(*m_pInfirmary));
    showBeds(injured->getTeamArray());
}

void TreatAllLayer::showBeds(const std::vector<Ref<Team>>& teams) {
    m_pBeds->clear();
    const float step = kBedsWidth / static_cast<float>(teams.size());
    float x = 0.5f - kBedsWidth / 2 + step / 2;
    for (const Ref<Team>& team : teams) {
        const Ref<Sprite> bed = createSickbed(*team);
        // Many kinds are smaller.
        const float most = step * m_pBeds->getWidth() * bed->getHeight() / bed->getWidth() / m_pBeds->getHeight();
        m_pBeds->stand(bed, std::min(kHighestBed, most), x);
        x += step;
    }
}

void TreatAllLayer::reqTreatAll(bool byDiamonds) {
    treatAll(*m_pInfirmary, byDiamonds, {this, &TreatAllLayer::respTreatAll});
}

void TreatAllLayer::respTreatAll(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
