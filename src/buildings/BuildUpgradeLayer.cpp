#include "buildings/BuildUpgradeLayer.h"

#include "buildings/LevelEffect.h"
#include "buildings/UpgradeCosts.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GainLines.h"
#include "uikit/panels/QueueLine.h"

namespace {

constexpr float kUpgradeLeft = 0.1f;
constexpr float kTextX = 0.389f;

}  // namespace

bool BuildUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    setTag(iTAG_UPGRADE);
    m_pBuilding = building;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::UpgradeBuilding)}).panel;
    addBuilding();
    addEffect();
    uiAddSpSpliter(m_pPanel, 0.325f);
    m_pCosts = UpgradeCosts::addTo(m_pPanel, building, {kUpgradeLeft, 0.302f}, kOnPanel);
    m_pPanel->add(QueueLine::create(QueueLine::Kind::Build, kOnPanel, kOnPanel.value),
                  {.at = m_pPanel->at(kUpgradeLeft, 0.17f)});
    m_pFlow = UpgradeFlow::create(building, m_pIcon,
                                  {.heedsEvents = true, .keepsFreeOffer = true, .closesOfferToRecharge = true});
    nameThing(
        *uiAddButton(m_pPanel, TranslateUI(Text::Upgrade), 0.5f, 0.1f, {m_pFlow.get(), &UpgradeFlow::callUpgrade}),
        Thing::ConfirmUpgrade);
    refreshUI();
    observe(this, "event_refresh_building_level", &BuildUpgradeLayer::refreshUI);
    return true;
}

void BuildUpgradeLayer::addBuilding() {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    const Ref<Sprite> icon = kind != nullptr ? Sprite::create(kind->getIconName()) : nullptr;
    m_pIcon = m_pPanel->add(icon != nullptr ? icon : Sprite::create(), {.at = m_pPanel->at(0.25f, 0.67f)});
    m_pLevel = uiAddCaption(m_pPanel, "", kTextX, 0.75f);
    const float width = BMLayout::choose(300.0f, 300.0f, 340.0f);
    const TextStyle style{
        .font = "Arial", .size = 22, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left};
    m_pDescription = m_pPanel->add(Label::create(kind != nullptr ? kind->getBuildingDesc() : "", style),
                                   {.at = m_pPanel->at(kTextX, 0.72f), .anchor = {0, 1}});
}

void BuildUpgradeLayer::addEffect() {
    const float free = std::min(m_pIcon->getBoundingBox().y, m_pDescription->getBoundingBox().y);
    const float top = std::min(free / m_pPanel->getHeight() - 0.005f, 0.58f);
    uiAddSpSpliter(m_pPanel, top);
    uiAddCaption(m_pPanel, TranslateUI(Text::NextLevel), kUpgradeLeft, top - 0.031f);
    m_pEffect = GainLines::addTo(m_pPanel, {kUpgradeLeft, top - 0.055f});
}

void BuildUpgradeLayer::refreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    if (const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType()))
        showStage(*m_pIcon, kind->getIconName(), m_pBuilding->getLevel());
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
    m_pCosts->refresh();
    const Buildings* now = getBuildings(m_pBuilding->getType(), m_pBuilding->getLevel());
    const Buildings* next = getBuildings(m_pBuilding->getType(), m_pBuilding->getNextLevel());
    if (next != nullptr) m_pEffect->show(now != nullptr ? describeLevel(*now) : "", describeLevel(*next));
}
