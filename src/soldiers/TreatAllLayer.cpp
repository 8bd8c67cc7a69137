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
#include "uikit/panels/Vista.h"

namespace {

/// Of the vista's plate.
constexpr float kCountLeft = 0.08f;
constexpr float kKindsLeft = kCountLeft;
constexpr float kKindsRight = 0.96f;
constexpr float kKindsY = 0.38f;
constexpr float kKindHeight = 0.68f;
constexpr float kKindGap = 0.03f;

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
    Node* plate = m_pPlate = Vista::addToWindow(panel, getVistaOf(*infirmary, "card_"))->getPlate();
    const Label* caption = uiAddLbl(plate, TranslateUI(Text::InjuredSoldiers), kCountLeft, 0.86f, kOnBoard.caption);
    m_pCount = uiAddLbl(plate, "", caption->getBoundingBox().right() / plate->getWidth() + kKindGap, 0.86f, kWhite);
    m_pCount->setFont("Title", 40);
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
    showKinds(*injured);
}

void TreatAllLayer::showKinds(const Troop& injured) {
    m_pPlate->remove(m_pKinds);
    m_pKinds = m_pPlate->add(Node::create(), {.at = m_pPlate->at(kKindsLeft, kKindsY)});
    float right = 0;
    for (const Ref<Team>& team : injured.getTeamArray()) {
        const Ref<Sprite> card = getSoldierSprite(team->getSoldierType(), team->getQuantity(), false);
        if (card == nullptr) continue;
        const float scale = kKindHeight * m_pPlate->getHeight() / card->getHeight();
        m_pKinds->add(card, {.at = {right, 0}, .anchor = {0, 0.5f}, .scale = scale});
        right += scale * card->getWidth() + kKindGap * m_pPlate->getWidth();
    }
    // Many kinds are smaller.
    m_pKinds->setScale(std::min(1.0f, (kKindsRight - kKindsLeft) * m_pPlate->getWidth() / std::max(right, 1.0f)));
}

void TreatAllLayer::reqTreatAll(bool byDiamonds) {
    treatAll(*m_pInfirmary, byDiamonds, {this, &TreatAllLayer::respTreatAll});
}

void TreatAllLayer::respTreatAll(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
