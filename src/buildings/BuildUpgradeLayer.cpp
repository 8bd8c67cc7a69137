#include "buildings/BuildUpgradeLayer.h"

#include "buildings/LevelEffect.h"
#include "buildings/UpgradeCosts.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "net/Notices.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GainLines.h"
#include "uikit/panels/Reading.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr float kUpgradeLeft = 0.08f;
constexpr float kEffectTop = 0.47f;
constexpr float kEffectEnd = 0.334f;
/// Pictures of the buildings that the next level opens, beside what it brings.
constexpr int kNews = 4711;
constexpr float kNewsRight = 0.86f;
constexpr float kNewsHeight = 0.423f;
constexpr float kNewsSize = 0.13f;
constexpr float kNewsStep = 0.18f;
constexpr float kNewsName = 0.346f;
// On the vista.
constexpr float kNextLooks = 0.535f;
constexpr float kNextSize = 0.86f;
constexpr float kArrow = 0.385f;
constexpr float kTextRight = 0.97f;
constexpr float kLevelScale = 1.25f;
constexpr float kTextHeight = 0.58f;
constexpr const char* kCard = "card_";

}  // namespace

bool BuildUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    setTag(iTAG_UPGRADE);
    m_pBuilding = building;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::UpgradeBuilding), .emblem = "emblem/hammer.png"}).panel;
    addBuilding();
    addEffect();
    uiAddSpSpliter(m_pPanel, 0.312f);
    m_pCosts = UpgradeCosts::addTo(m_pPanel, building, {kUpgradeLeft, 0.288f}, kOnPanel);
    m_pFlow = UpgradeFlow::create(building, m_pLight,
                                  {.heedsEvents = true, .keepsFreeOffer = true, .closesOfferToRecharge = true});
    nameThing(*uiAddButton(m_pPanel, TranslateUI(Text::Upgrade), 0.5f, 0.08f,
                           {m_pFlow.get(), &UpgradeFlow::callUpgrade}, ButtonSize::LL, ButtonRank::Main),
              Thing::ConfirmUpgrade);
    refreshUI();
    observe(this, "event_refresh_building_level", &BuildUpgradeLayer::refreshUI);
    return true;
}

void BuildUpgradeLayer::addBuilding() {
    m_pVista = Vista::addToWindow(m_pPanel, getVistaOf(*m_pBuilding, kCard))->follow(m_pBuilding, kCard);
    // A new level shines before the building.
    m_pLight = m_pVista->add(Sprite::create(), {.at = m_pVista->at(0.225f, 0.5f), .z = 1});
}

void BuildUpgradeLayer::showLooks() {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    if (m_pLooks != nullptr) m_pLooks->removeFromParent();
    m_pLooks = m_pVista->add(Node::create());
    m_pLooks->setContentSize(m_pVista->getContentSize());
    followReading(m_pLooks);
    const int now = m_pBuilding->getLevel();
    const int next = m_pBuilding->getNextLevel();
    const std::string icon = kind != nullptr ? kind->getModelName() : "";
    const std::string looks = getStageOf(icon, next);
    Sprite* grown = looks != getStageOf(icon, now) ? m_pLooks->add(Sprite::create(looks)) : nullptr;
    if (grown != nullptr) {
        grown->setScale(kNextSize * m_pLooks->getHeight() / grown->getHeight());
        grown->setPosition(m_pLooks->at(kNextLooks, 0.5f));
        Sprite* arrow = m_pLooks->add(Sprite::create("vista/arrow.png"), {.at = m_pLooks->at(kArrow, 0.5f)});
        arrow->setFlipX(isMirrored(*m_pLooks));
    }
    const float left = grown != nullptr ? 0.67f : 0.48f;
    const std::string level = TranslateUI(Text::LevelColumn);
    // Two pictures say enough.
    const float top = grown != nullptr ? 0.6f : 0.95f;
    GainLines* levels = GainLines::addTo(m_pLooks, {left, top}, kOnBoard, left + (kTextRight - left) / kLevelScale);
    levels->show(level + std::to_string(now), level + std::to_string(next));
    levels->setScale(kLevelScale);
    if (grown != nullptr) return;
    const float width = (kTextRight - left) * m_pLooks->getWidth();
    const TextStyle style{.size = 20, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
    Label* text = m_pLooks->add(Label::create(kind != nullptr ? kind->getBuildingDesc() : "", style),
                                {.at = m_pLooks->at(left, 0.72f), .anchor = {0, 1}});
    text->setScale(std::min(1.0f, kTextHeight * m_pLooks->getHeight() / text->getHeight()));
}

void BuildUpgradeLayer::addEffect() {
    uiAddCaption(m_pPanel, TranslateUI(Text::NextLevel), kUpgradeLeft, 0.492f);
}

void BuildUpgradeLayer::refreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    showLooks();
    m_pCosts->refresh();
    const Buildings* now = getBuildings(m_pBuilding->getType(), m_pBuilding->getLevel());
    const Buildings* next = getBuildings(m_pBuilding->getType(), m_pBuilding->getNextLevel());
    if (next == nullptr) return;
    const int news = showNews(*next);
    if (m_pEffect != nullptr) m_pEffect->removeFromParent();
    m_pEffect = GainLines::addTo(m_pPanel, {kUpgradeLeft, kEffectTop}, kOnPanel,
                                 news > 0 ? kNewsRight + kNewsSize / 2 - static_cast<float>(news) * kNewsStep : 0.95f);
    const float height = m_pEffect->show(now != nullptr ? describeLevel(*now) : "", describeLevel(*next));
    // Much may open at once.
    m_pEffect->setScale(std::min(1.0f, (kEffectTop - kEffectEnd) * m_pPanel->getHeight() / height));
}

int BuildUpgradeLayer::showNews(const Buildings& level) {
    while (m_pPanel->getChildByTag(kNews) != nullptr) m_pPanel->removeByTag(kNews);
    const auto* hall = dynamic_cast<const TownHall*>(&level);
    if (hall == nullptr) return 0;
    int count = 0;
    for (const int type : {hall->getUnlockID2(), hall->getUnlockID1()}) {
        const BaseBuilding* building = type != 0 ? rowsOf<BaseBuilding>().find(type) : nullptr;
        const float x = kNewsRight - static_cast<float>(count) * kNewsStep;
        Sprite* picture = building != nullptr ? m_pPanel->add(Sprite::create(building->getIconName()),
                                                              {.at = m_pPanel->at(x, kNewsHeight), .tag = kNews})
                                              : nullptr;
        if (picture == nullptr) continue;
        picture->setScale(kNewsSize * m_pPanel->getWidth() / picture->getWidth());
        const TextStyle style{
            .size = 23, .color = kOnPanel.good, .maxWidth = (kNewsStep - 0.01f) * m_pPanel->getWidth()};
        m_pPanel->add(Label::create(building->getBuildingName(), style),
                      {.at = m_pPanel->at(x, kNewsName), .tag = kNews, .anchor = {0.5f, 0.5f}});
        ++count;
    }
    return count;
}
