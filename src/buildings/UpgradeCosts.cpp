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
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PriceRow.h"

namespace {

// On the line of the builders' rest, in pixels.
constexpr float kSignX = 34;
constexpr float kSignSize = 44;
constexpr float kTextX = 64;
/// The prices are larger than in other rows.
constexpr float kPriceSize = 1.2f;
constexpr float kBetweenRows = 8;
constexpr float kWorkSize = 28;
constexpr float kSmallWorkSize = 24;

}  // namespace

UpgradeCosts* UpgradeCosts::addTo(Node* panel, const Ref<Building>& building, Point caption, ValueLook look) {
    return panel->add(make<UpgradeCosts>(building, caption, look, panel->getContentSize()));
}

bool UpgradeCosts::init(const Ref<Building>& building, Point caption, ValueLook look, Size size) {
    constexpr float kBelow = 56;
    m_pBuilding = building;
    setContentSize(size);
    uiAddLbl(this, TranslateUI(Text::UpgradeCost), caption.x, caption.y, look.caption);
    m_pPrices = PriceRow::addTo(this, {IconType::Grain, IconType::Iron},
                                {caption.x, caption.y - BMLayout::toUnits(kBelow) / getHeight()}, kPriceSize);
    const Rect prices = m_pPrices->getBoundingBox();
    Node* work = add(NineSlice::create("vista/price.png", prices.size()),
                     {.at = {prices.x, prices.y - BMLayout::toUnits(kBetweenRows)}, .anchor = {0, 1}});
    Sprite* sign =
        work->add(Sprite::create("emblem/hourglass.png"), {.at = {BMLayout::toUnits(kSignX), work->getHeight() / 2}});
    sign->setScale(BMLayout::toUnits(kSignSize) / sign->getHeight());
    const float text = BMLayout::toUnits(kTextX);
    m_pWork =
        work->add(Label::create("", {.size = kWorkSize, .box = {prices.width - 1.2f * text, 0}, .align = Align::Left}),
                  {.at = {text, work->getHeight() / 2}, .anchor = {0, 0.5f}});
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
    // Rather one line in smaller letters than two.
    m_pWork->setFontSize(kWorkSize);
    if (m_pWork->getLines().size() > 1) m_pWork->setFontSize(kSmallWorkSize);
}
