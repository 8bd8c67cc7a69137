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
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GainLines.h"
#include "uikit/panels/QueueLine.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr float kUpgradeLeft = 0.08f;
constexpr float kEffectTop = 0.47f;
constexpr float kEffectEnd = 0.334f;
/// Pictures of the buildings that the next level opens, beside what it brings.
constexpr int kNews = 4711;
constexpr float kNewsRight = 0.86f;
constexpr float kNewsHeight = 0.385f;
constexpr float kNewsSize = 0.13f;
constexpr const char* kCard = "card_";

}  // namespace

bool BuildUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    setTag(iTAG_UPGRADE);
    m_pBuilding = building;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::UpgradeBuilding)}).panel;
    addBuilding();
    addEffect();
    uiAddSpSpliter(m_pPanel, 0.312f);
    m_pCosts = UpgradeCosts::addTo(m_pPanel, building, {kUpgradeLeft, 0.288f}, kOnPanel);
    m_pPanel->add(QueueLine::create(QueueLine::Kind::Build, kOnPanel, kOnPanel.value),
                  {.at = m_pPanel->at(kUpgradeLeft, 0.158f)});
    m_pFlow = UpgradeFlow::create(building, m_pLight,
                                  {.heedsEvents = true, .keepsFreeOffer = true, .closesOfferToRecharge = true});
    nameThing(
        *uiAddButton(m_pPanel, TranslateUI(Text::Upgrade), 0.5f, 0.09f, {m_pFlow.get(), &UpgradeFlow::callUpgrade}),
        Thing::ConfirmUpgrade);
    refreshUI();
    observe(this, "event_refresh_building_level", &BuildUpgradeLayer::refreshUI);
    return true;
}

void BuildUpgradeLayer::addBuilding() {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    Vista* vista = Vista::addToWindow(m_pPanel, getVistaOf(*m_pBuilding, kCard))->follow(m_pBuilding, kCard);
    m_pLevel = vista->writeOnStrip("", kind != nullptr ? kind->getBuildingDesc() : "");
    // A new level shines before the building.
    m_pLight = vista->add(Sprite::create(), {.at = vista->at(0.225f, 0.5f)});
}

void BuildUpgradeLayer::addEffect() {
    uiAddCaption(m_pPanel, TranslateUI(Text::NextLevel), kUpgradeLeft, 0.492f);
    m_pEffect = GainLines::addTo(m_pPanel, {kUpgradeLeft, kEffectTop});
}

void BuildUpgradeLayer::refreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
    m_pCosts->refresh();
    const Buildings* now = getBuildings(m_pBuilding->getType(), m_pBuilding->getLevel());
    const Buildings* next = getBuildings(m_pBuilding->getType(), m_pBuilding->getNextLevel());
    if (next == nullptr) return;
    const float height = m_pEffect->show(now != nullptr ? describeLevel(*now) : "", describeLevel(*next));
    // Much may open at once.
    m_pEffect->setScale(std::min(1.0f, (kEffectTop - kEffectEnd) * m_pPanel->getHeight() / height));
    showNews(*next);
}

void BuildUpgradeLayer::showNews(const Buildings& level) {
    while (m_pPanel->getChildByTag(kNews) != nullptr) m_pPanel->removeByTag(kNews);
    const auto* hall = dynamic_cast<const TownHall*>(&level);
    if (hall == nullptr) return;
    float x = kNewsRight;
    for (const int type : {hall->getUnlockID2(), hall->getUnlockID1()}) {
        const BaseBuilding* building = type != 0 ? rowsOf<BaseBuilding>().find(type) : nullptr;
        Sprite* picture = building != nullptr ? m_pPanel->add(Sprite::create(building->getIconName()),
                                                              {.at = m_pPanel->at(x, kNewsHeight), .tag = kNews})
                                              : nullptr;
        if (picture == nullptr) continue;
        picture->setScale(kNewsSize * m_pPanel->getWidth() / picture->getWidth());
        x -= kNewsSize + 0.02f;
    }
}
