#include "soldiers/TreatLayer.h"

#include "base/ToInt.h"
#include "localdb/TextConfig.h"
#include "model/config/DataServiceMgr.h"
#include "soldiers/TreatPrices.h"
#include "uikit/Screens.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/SoldierHead.h"

bool TreatLayer::init(const Ref<Building>& infirmary, const Ref<Team>& injured) {
    const Soldier* soldier =
        injured != nullptr ? DataServiceMgr::sharedInstance().getSoldier(injured->getSoldierType()) : nullptr;
    if (!Layer::init() || soldier == nullptr) return false;
    m_pInfirmary = infirmary;
    m_pInjured = injured;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(155001)}).panel;
    uiAddSoldierHead(panel, *soldier);
    m_pCount = CountPicker::addTo(panel, {.caption = TranslateUI(249),
                                          .height = 0.48f,
                                          .most = injured->getQuantity(),
                                          .changed = {this, &TreatLayer::callSlide}});
    m_pPrices = TreatPrices::addTo(panel, {.coins = 0.28f, .diamonds = 0.18f}, {this, &TreatLayer::reqTreat});
    return true;
}

void TreatLayer::callSlide(int64_t count) {
    m_pPrices->show(count > 0 ? getTreatPrice(*m_pInfirmary, *m_pInjured, toInt(count)) : std::nullopt);
}

void TreatLayer::reqTreat(bool byDiamonds) {
    InfirmaryMgr::createInstance()->reqTreat(*m_pInfirmary, m_pInjured, toInt(m_pCount->getCount()), byDiamonds,
                                             {this, &TreatLayer::respTreat});
}

void TreatLayer::respTreat(bool isDone) {
    if (isDone) closeScreen(this);
}
