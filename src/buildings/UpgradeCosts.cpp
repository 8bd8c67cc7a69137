#include "buildings/UpgradeCosts.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/UpgradeCost.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PriceRow.h"

UpgradeCosts* UpgradeCosts::addTo(Node* panel, const Ref<Building>& building, Point caption, ValueLook look) {
    return panel->add(make<UpgradeCosts>(building, caption, look, panel->getContentSize()));
}

bool UpgradeCosts::init(const Ref<Building>& building, Point caption, ValueLook look, Size size) {
    constexpr float kBelow = 54;
    constexpr float kLastField = 0.678f;
    m_pBuilding = building;
    setContentSize(size);
    uiAddLbl(this, TranslateUI(Text::UpgradeCost), caption.x, caption.y, look.caption);
    // The level is there at once; the time is what the builders rest afterwards.
    const float last = caption.x + (1 - 2 * caption.x) * kLastField;
    uiAddLbl(this, TranslateUI(Text::BuildersRestFor), last, caption.y, look.caption)
        ->setMaxWidth((1 - caption.x - last) * getWidth());
    m_pPrices = PriceRow::addTo(this, {IconType::Grain, IconType::Iron, IconType::Time},
                                {caption.x, caption.y - BMLayout::toUnits(kBelow) / getHeight()});
    refresh();
    schedule({this, &UpgradeCosts::refresh}, {.every = 1});
    return true;
}

void UpgradeCosts::refresh() {
    const std::optional<UpgradeCost> cost = getUpgradeCost(*m_pBuilding);
    const City* city = getMyCity();
    if (!cost || city == nullptr) return;
    m_pPrices->show(0, std::to_string(cost->grain), city->getTotalGrain() >= cost->grain);
    m_pPrices->show(1, std::to_string(cost->iron), city->getTotalIron() >= cost->iron);
    m_pPrices->show(2, getDuration(cost->seconds));
}
