#include "buildings/UpgradeCosts.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/UpgradeCost.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Missing.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/prizes/PriceRow.h"

namespace {

// On the line of the builders' rest, in pixels.
constexpr float kSignSize = 40;
constexpr float kTextX = 50;
/// The prices are larger than in other rows.
constexpr float kPriceSize = 1.25f;
constexpr float kBelowPrices = 28;
constexpr float kWorkSize = 28;
constexpr float kSmallWorkSize = 24;

}  // namespace

UpgradeCosts* UpgradeCosts::addTo(Node* panel, const Ref<Building>& building, Point place, ValueLook look) {
    return panel->add(make<UpgradeCosts>(building, place, look, panel->getContentSize()));
}

bool UpgradeCosts::init(const Ref<Building>& building, Point place, ValueLook look, Size size) {
    m_pBuilding = building;
    m_oLook = look;
    setContentSize(size);
    m_pPrices = PriceRow::addTo(this, {IconType::Grain, IconType::Iron}, place, kPriceSize);
    const Rect prices = m_pPrices->getBoundingBox();
    const float text = BMLayout::toUnits(kTextX);
    const float height = prices.y - BMLayout::toUnits(kBelowPrices);
    Sprite* sign = add(Sprite::create("emblem/hourglass.png"), {.at = {prices.x, height}, .anchor = {0, 0.5f}});
    sign->setScale(BMLayout::toUnits(kSignSize) / sign->getHeight());
    m_pWork = add(Label::create("", {.size = kWorkSize, .box = {prices.width - text, 0}, .align = Align::Left}),
                  {.at = {prices.x + text, height}, .anchor = {0, 0.5f}});
    refresh();
    schedule({this, &UpgradeCosts::refresh}, {.every = 1});
    observe(this, "event_refresh_event_hint", &UpgradeCosts::refresh);
    observe(this, "event_refresh_building_level", &UpgradeCosts::refresh);
    return true;
}

void UpgradeCosts::setButton(MenuItem* upgrade) {
    m_pUpgrade = upgrade;
    refresh();
}

void UpgradeCosts::show(bool isShown) {
    setVisible(isShown);
    if (m_pUpgrade != nullptr) m_pUpgrade->setVisible(isShown);
    if (isShown) refresh();
}

void UpgradeCosts::refresh() {
    const std::optional<UpgradeCost> cost = getUpgradeCost(*m_pBuilding);
    const City* city = getMyCity();
    if (!cost || city == nullptr) return;
    m_pPrices->show(0, std::to_string(cost->grain), city->getTotalGrain() >= cost->grain);
    m_pPrices->show(1, std::to_string(cost->iron), city->getTotalIron() >= cost->iron);
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const int64_t tired = cooling.getShownQueue(QueueKind::Build).left.inSeconds();
    const int64_t most = cooling.getBuildCoolingMax().inSeconds();
    // They begin as long as any strength is left, however long it takes.
    const bool canBegin = tired < most;
    m_pWork->setColor(canBegin ? m_oLook.value : m_oLook.bad);
    m_pWork->setText(canBegin ? formatStr(TranslateUI(Text::BuiltAtOnceThenRest), getDuration(cost->seconds))
                              : formatStr(TranslateUI(Text::BuildersRest), getDuration(tired - most + 1)));
    // Rather one line in smaller letters than two.
    m_pWork->setFontSize(kWorkSize);
    if (m_pWork->getLines().size() > 1) m_pWork->setFontSize(kSmallWorkSize);
    if (m_pUpgrade != nullptr) setMissing(m_pUpgrade, findMissing(*m_pBuilding), m_oLook);
}
