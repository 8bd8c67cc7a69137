#include "soldiers/TreatAllLayer.h"

#include "base/BMLog.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "soldiers/TreatPrices.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

/// Of the vista's plate.
constexpr float kCountLeft = 0.08f;

}  // namespace

bool TreatAllLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    if (!getTreatAllPrice(*infirmary)) {
        LOG_ERROR("The tables lack the infirmary's level, or a kind of injured soldiers");
        return false;
    }
    Node* panel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::TreatAll), .emblem = "emblem/potion.png", .size = WindowSize::Low})
            .panel;
    Node* plate = Vista::addToWindow(panel, getVistaOf(*infirmary, "card_"))->getPlate();
    uiAddLbl(plate, TranslateUI(Text::InjuredSoldiers), kCountLeft, 0.72f, kOnBoard.caption);
    m_pCount = uiAddLbl(plate, "", kCountLeft, 0.42f, kWhite);
    m_pCount->setFont("Title", 50);
    m_pPrices = TreatPrices::addTo(panel, {.purse = 0.325f, .coins = 0.228f, .diamonds = 0.105f},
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
}

void TreatAllLayer::reqTreatAll(bool byDiamonds) {
    treatAll(*m_pInfirmary, byDiamonds, {this, &TreatAllLayer::respTreatAll});
}

void TreatAllLayer::respTreatAll(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
