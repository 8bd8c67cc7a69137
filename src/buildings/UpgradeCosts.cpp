#include "buildings/UpgradeCosts.h"

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/UpgradeCost.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PriceRow.h"

UpgradeCosts* UpgradeCosts::addTo(Node* panel, const Ref<Building>& building, Point caption, ValueLook look) {
    return panel->add(make<UpgradeCosts>(building, caption, look, panel->getContentSize()));
}

bool UpgradeCosts::init(const Ref<Building>& building, Point caption, ValueLook look, Size size) {
    constexpr float kBelow = 54;
    constexpr float kWorkBelow = 116;
    constexpr float kBesideSign = 10;
    m_pBuilding = building;
    m_oLook = look;
    setContentSize(size);
    uiAddLbl(this, TranslateUI(Text::UpgradeCost), caption.x, caption.y, look.caption);
    const Point left = at(caption.x, caption.y);
    m_pPrices = PriceRow::addTo(this, {IconType::Grain, IconType::Iron},
                                {caption.x, caption.y - BMLayout::toUnits(kBelow) / getHeight()});
    m_pSign = add(Sprite::create("state/free.png"),
                  {.at = left - Point{0, BMLayout::toUnits(kWorkBelow)}, .anchor = {0, 0.5f}});
    const Point beside{m_pSign->getBoundingBox().right() + BMLayout::toUnits(kBesideSign), m_pSign->getPosition().y};
    m_pWork = add(Label::create("", {.size = 24, .maxWidth = getWidth() - left.x - beside.x}),
                  {.at = beside, .anchor = {0, 0.5f}});
    refresh();
    schedule({this, &UpgradeCosts::refresh}, {.every = 1});
    observe(this, "event_refresh_event_hint", &UpgradeCosts::refresh);
    observe(this, "event_refresh_building_level", &UpgradeCosts::refresh);
    return true;
}

void UpgradeCosts::refresh() {
    const std::optional<UpgradeCost> cost = getUpgradeCost(*m_pBuilding);
    const City* city = getMyCity();
    if (!cost || city == nullptr) return;
    m_pPrices->show(0, std::to_string(cost->grain), city->getTotalGrain() >= cost->grain);
    m_pPrices->show(1, std::to_string(cost->iron), city->getTotalIron() >= cost->iron);
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // They begin as long as any strength is left, however long it takes.
    const int64_t missing =
        cooling.getShownQueue(QueueKind::Build).left.inSeconds() - cooling.getBuildCoolingMax().inSeconds();
    const bool canBegin = missing < 0;
    m_pSign->setFrame(pictures().find(canBegin ? "state/free.png" : "state/full.png"));
    m_pWork->setColor(canBegin ? m_oLook.value : m_oLook.bad);
    m_pWork->setText(canBegin ? formatStr(TranslateUI(Text::WorkTiresBuilders), getDuration(cost->seconds))
                              : formatStr(TranslateUI(Text::BuildersRest), getDuration(missing + 1)));
}
