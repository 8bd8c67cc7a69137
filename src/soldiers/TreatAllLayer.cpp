#include "soldiers/TreatAllLayer.h"

#include "base/BMLog.h"
#include "localdb/TextConfig.h"
#include "soldiers/TreatPrices.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

bool TreatAllLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    const std::optional<TreatPrice> price = getTreatAllPrice(*infirmary);
    if (!price) {
        LOG_ERROR("The tables lack the infirmary's level, or a kind of injured soldiers");
        return false;
    }
    Node* panel = uiAddWindow(this, {.title = TranslateUI(196), .isSmall = true}).panel;
    const TextStyle style{.size = 24, .color = kOnPanel.value, .box = {0.8f * panel->getWidth(), 0}};
    panel->add(Label::create(TranslateUI(156002), style), {.at = panel->at(0.5f, 0.74f), .anchor = {0.5f, 1}});
    TreatPrices::addTo(panel, {.coins = 0.4f, .diamonds = 0.2f}, {this, &TreatAllLayer::reqTreatAll})->show(*price);
    return true;
}

void TreatAllLayer::reqTreatAll(bool byDiamonds) {
    InfirmaryMgr::createInstance()->reqTreatAll(*m_pInfirmary, byDiamonds, {this, &TreatAllLayer::respTreatAll});
}

void TreatAllLayer::respTreatAll(bool isDone) {
    if (isDone) closeScreen(this);
}
