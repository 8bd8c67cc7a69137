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

bool TreatAllLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    if (!getTreatAllPrice(*infirmary)) {
        LOG_ERROR("The tables lack the infirmary's level, or a kind of injured soldiers");
        return false;
    }
    Node* panel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::TreatAll), .emblem = "emblem/potion.png", .size = WindowSize::Small})
            .panel;
    const TextStyle style{.size = 24, .color = kOnPanel.value, .box = {0.8f * panel->getWidth(), 0}};
    panel->add(Label::create(TranslateUI(Text::TreatAllForCoinsOrDiamonds), style),
               {.at = panel->at(0.5f, 0.74f), .anchor = {0.5f, 1}});
    m_pPrices = TreatPrices::addTo(panel, {.purse = 0.5f, .coins = 0.34f, .diamonds = 0.15f},
                                   {this, &TreatAllLayer::reqTreatAll});
    refresh();
    observe(this, "event_refresh_military_build_layer", &TreatAllLayer::refresh);
    return true;
}

void TreatAllLayer::refresh() {
    // Some get up by themselves, others die, and more come from a battle.
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    if (injured == nullptr || injured->getTeamArray().empty()) return closeScreen(this);
    m_pPrices->show(getTreatAllPrice(*m_pInfirmary));
}

void TreatAllLayer::reqTreatAll(bool byDiamonds) {
    treatAll(*m_pInfirmary, byDiamonds, {this, &TreatAllLayer::respTreatAll});
}

void TreatAllLayer::respTreatAll(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
