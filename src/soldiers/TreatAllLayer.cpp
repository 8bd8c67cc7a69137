#include "soldiers/TreatAllLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "soldiers/TreatPrices.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/OpenStage.h"

namespace {

// Of the panel.
constexpr float kWidth = 0.84f;
constexpr float kCountX = 0.63f;
constexpr float kCountY = 0.71f;
constexpr float kKindsY = 0.535f;
constexpr float kKindHeight = 0.24f;
constexpr float kKindGap = 0.025f;

}  // namespace

bool TreatAllLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    if (!getTreatAllPrice(*infirmary)) {
        LOG_ERROR("The tables lack the infirmary's level, or a kind of injured soldiers");
        return false;
    }
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::TreatAll), .emblem = nullptr}).panel;
    OpenStage::addTo(m_pPanel, "raise/ward.png");
    m_pPanel->add(
        Label::create(TranslateUI(Text::InjuredSoldiers),
                      {.size = 32, .color = kOnPanel.caption, .maxWidth = (kCountX - 0.08f) * m_pPanel->getWidth()}),
        {.at = m_pPanel->at(kCountX - kKindGap, kCountY), .anchor = {1, 0.5f}});
    m_pCount = uiAddLbl(m_pPanel, "", kCountX, kCountY, kOnPanel.value);
    m_pCount->setFont("Title", 52);
    m_pPrices = TreatPrices::addTo(m_pPanel, {.purse = 0.36f, .coins = 0.25f, .diamonds = 0.125f},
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
    showKinds(*injured);
}

void TreatAllLayer::showKinds(const Troop& injured) {
    m_pPanel->remove(m_pKinds);
    m_pKinds = m_pPanel->add(Node::create(), {.at = m_pPanel->at(0.5f, kKindsY), .anchor = {0.5f, 0}});
    float right = 0;
    for (const Ref<Team>& team : injured.getTeamArray()) {
        const Ref<Sprite> card = getSoldierSprite(team->getSoldierType(), team->getQuantity(), false);
        if (card == nullptr) continue;
        const float scale = kKindHeight * m_pPanel->getHeight() / card->getHeight();
        m_pKinds->add(card, {.at = {right, 0}, .anchor = {0, 0.5f}, .scale = scale});
        right += scale * card->getWidth() + kKindGap * m_pPanel->getWidth();
    }
    m_pKinds->setContentSize({right - kKindGap * m_pPanel->getWidth(), 0});
    // Many kinds are smaller.
    m_pKinds->setScale(std::min(1.0f, kWidth * m_pPanel->getWidth() / std::max(right, 1.0f)));
}

void TreatAllLayer::reqTreatAll(bool byDiamonds) {
    treatAll(*m_pInfirmary, byDiamonds, {this, &TreatAllLayer::respTreatAll});
}

void TreatAllLayer::respTreatAll(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
