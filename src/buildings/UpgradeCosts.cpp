#include "buildings/UpgradeCosts.h"

#include "base/Format.h"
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

namespace {

// On the line of the builders' rest, in pixels.
constexpr float kSignX = 22;
constexpr float kSignSize = 34;
constexpr float kTextX = 44;

}  // namespace

UpgradeCosts* UpgradeCosts::addTo(Node* panel, const Ref<Building>& building, Point caption, ValueLook look) {
    return panel->add(make<UpgradeCosts>(building, caption, look, panel->getContentSize()));
}

bool UpgradeCosts::init(const Ref<Building>& building, Point caption, ValueLook look, Size size) {
    constexpr float kBelow = 54;
    constexpr float kWorkBelow = 108;
    m_pBuilding = building;
    setContentSize(size);
    uiAddLbl(this, TranslateUI(Text::UpgradeCost), caption.x, caption.y, look.caption);
    const Point left = at(caption.x, caption.y);
    m_pPrices = PriceRow::addTo(this, {IconType::Grain, IconType::Iron},
                                {caption.x, caption.y - BMLayout::toUnits(kBelow) / getHeight()});
    Sprite* groove = add(Sprite::create("SecondUIBG/jindutiaodi04.png"),
                         {.at = left - Point{0, BMLayout::toUnits(kWorkBelow)}, .anchor = {0, 0.5f}});
    const float width = m_pPrices->getWidth();
    const float stretch = width / groove->getWidth();
    groove->setScaleX(stretch);
    const Point middle{groove->getBoundingBox().x, groove->getPosition().y};
    Sprite* sign = add(Sprite::create("emblem/hourglass.png"), {.at = middle + Point{BMLayout::toUnits(kSignX), 0}});
    sign->setScale(BMLayout::toUnits(kSignSize) / sign->getHeight());
    const float text = BMLayout::toUnits(kTextX);
    m_pWork = add(Label::create("", {.size = 24, .maxWidth = width - 1.2f * text}),
                  {.at = middle + Point{text, 0}, .anchor = {0, 0.5f}});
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
    const int64_t tired = cooling.getShownQueue(QueueKind::Build).left.inSeconds();
    const int64_t most = cooling.getBuildCoolingMax().inSeconds();
    // They begin as long as any strength is left, however long it takes.
    const bool canBegin = tired < most;
    m_pWork->setColor(canBegin ? kOnBoard.value : kOnBoard.bad);
    m_pWork->setText(canBegin ? formatStr(TranslateUI(Text::BuiltAtOnceThenRest), getDuration(cost->seconds))
                              : formatStr(TranslateUI(Text::BuildersRest), getDuration(tired - most + 1)));
}
