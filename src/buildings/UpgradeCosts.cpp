/*
 * Shows what a building's next level costs in grain, iron and builders' time, and keeps the
 * upgrade button in step with it. After addTo the prices work alone; setButton ties in the button,
 * and from then on refresh updates both, driven by a timer, two events and direct calls. When the
 * building is done, leadTo hides both and puts another button in the same place, so it needs
 * setButton to have been called before.
 */
#include "buildings/UpgradeCosts.h"

#include <utility>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/UpgradeCost.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/MissionNeeds.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/CrewSign.h"
#include "uikit/prizes/PriceRow.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// The prices are larger than in other rows.
constexpr float kPriceSize = 1.25f;
/// In pixels.
constexpr float kBelowPrices = 42;

}  // namespace

UpgradeCosts* UpgradeCosts::addTo(Node* panel, const Ref<Building>& building, Point place) {
    UpgradeCosts* costs = panel->add(make<UpgradeCosts>(building, place, panel->getContentSize()));
    if (costs != nullptr) costs->m_pCrew->setHolder(panel);
    return costs;
}

bool UpgradeCosts::init(const Ref<Building>& building, Point place, Size size) {
    m_pBuilding = building;
    setContentSize(size);
    m_pPrices = PriceRow::addTo(this, {IconType::Grain, IconType::Iron}, place, kPriceSize);
    const Rect prices = m_pPrices->getBoundingBox();
    m_pCrew = add(CrewSign::create(QueueKind::Build, prices.width),
                  {.at = {prices.x, prices.y - BMLayout::toUnits(kBelowPrices)}, .anchor = {0, 0.5f}});
    refresh();
    // Stores and queues can also change with time alone, so it doesn't rely on the two events.
    schedule({this, &UpgradeCosts::refresh}, {.every = 1});
    observe(this, "event_refresh_event_hint", &UpgradeCosts::refresh);
    observe(this, "event_refresh_building_level", &UpgradeCosts::refresh);
    return true;
}

void UpgradeCosts::setButton(MenuItem* upgrade) {
    m_pUpgrade = upgrade;
    // Whoever taps what is lacking gets the same help.
    const Rect prices = upgrade->getWorldTransform().inverse().apply(
        m_pPrices->getWorldTransform().apply(Rect{0, 0, m_pPrices->getWidth(), m_pPrices->getHeight()}));
    m_pLacking = upgrade->add(Node::create(), {.at = prices.origin()});
    m_pLacking->setContentSize({prices.width, prices.height});
    upgrade->setWords(m_pLacking);
    refresh();
}

void UpgradeCosts::show(bool isShown) {
    setVisible(isShown);
    if (m_pUpgrade != nullptr) m_pUpgrade->setVisible(isShown);
    if (isShown) refresh();
}

void UpgradeCosts::leadTo(const Ref<Building>& next, const Callback<const Ref<Building>&>& turn) {
    show(false);
    m_bLeadsOn = true;
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(next->getType());
    const std::string name = kind != nullptr ? kind->getBuildingName() : "";
    // The callback keeps copies of next and turn, which are mere references here, and is bound to
    // the parent instead of this hidden node. The place of 0, 0 is provisional: position and scale
    // come from the hidden button.
    MenuItem* button = uiAddButton(getParent(), formatStr(TranslateUI(Text::NextGoal), name), 0, 0,
                                   {getParent(), [=] { turn(next); }}, ButtonSize::LLL, ButtonRank::Main);
    button->setPosition(m_pUpgrade->getPosition());
    button->setScale(m_pUpgrade->getScale());
}

void UpgradeCosts::refresh() {
    const std::optional<UpgradeCost> cost = getUpgradeCost(*m_pBuilding);
    const City* city = getMyCity();
    // Without a cost or a city the last numbers and the button's state stay.
    if (!cost || city == nullptr) return;
    m_pPrices->show(0, cost->grain, city->getTotalGrain());
    m_pPrices->show(1, cost->iron, city->getTotalIron());
    m_pCrew->setWork(cost->seconds);
    // The first refresh comes from init, before there is a button.
    if (m_pUpgrade == nullptr) return;
    const Missing missing = findMissing(*m_pBuilding);
    m_pLacking->setVisible(!missing.what.empty());
    // A tap is about the builders first, and then about grain and iron.
    const bool canBeTapped = missing.what.empty() || missing.hasAnswer;
    const bool rests = canBeTapped && !CoolingManager::sharedInstance()->buildQueueIsFree();
    if (rests) return setMissing(m_pUpgrade, {.what = TranslateUI(Text::BuildersRest), .hasAnswer = true}, kOnPanel);
    if (!missing.what.empty()) return setMissing(m_pUpgrade, missing, kOnPanel);
    // Looks ahead to what the mission would lack once this price is paid. An empty caution is
    // passed on too. The rank below changes only when a caution comes or goes: the exchange stores
    // the new state and returns the old one, which starts as true, as for a button that is already
    // Main.
    const std::string caution = foreseeMission({cost->grain, cost->iron}, m_pBuilding.get());
    setMissing(m_pUpgrade, {.what = caution, .isCaution = true}, kOnPanel);
    // The mission calls louder.
    if (std::exchange(m_bIsCalling, caution.empty()) != caution.empty())
        setRank(m_pUpgrade, caution.empty() ? ButtonRank::Main : ButtonRank::Act, ButtonSize::LLL);
}
