#include "buildings/UpgradeCosts.h"

#include "base/TimeText.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "uikit/TextLook.h"

UpgradeCosts* UpgradeCosts::addTo(Node* panel, const Ref<Building>& building, const Places& places, ValueLook look) {
    return panel->add(make<UpgradeCosts>(building, places, look, panel->getContentSize()));
}

bool UpgradeCosts::init(const Ref<Building>& building, const Places& places, ValueLook look, Size size) {
    m_pBuilding = building;
    m_oLook = look;
    setContentSize(size);
    uiAddLbl(this, TranslateUI(37003), places.caption.x, places.caption.y, look.caption);
    const auto addAmount = [&](IconType icon, float x) { return uiAddSpIconText(this, icon, "", x, places.height); };
    m_pGrain = addAmount(IconType::Grain, places.columns[0]);
    m_pIron = addAmount(IconType::Iron, places.columns[1]);
    m_pTime = addAmount(IconType::Time, places.columns[2]);
    m_pTime->setColor(m_oLook.value);
    refresh();
    schedule({this, &UpgradeCosts::showLack}, {.every = 1});
    return true;
}

void UpgradeCosts::refresh() {
    const std::optional<UpgradeCost> cost = getUpgradeCost(*m_pBuilding);
    if (!cost) return;
    m_oCost = *cost;
    m_pGrain->setText(std::to_string(cost->grain));
    m_pIron->setText(std::to_string(cost->iron));
    m_pTime->setText(formatSecondEx(cost->seconds));
    showLack();
}

void UpgradeCosts::showLack() {
    const City* city = getMyCity();
    if (city == nullptr) return;
    m_pGrain->setColor(city->getTotalGrain() < m_oCost.grain ? m_oLook.bad : m_oLook.value);
    m_pIron->setColor(city->getTotalIron() < m_oCost.iron ? m_oLook.bad : m_oLook.value);
}
