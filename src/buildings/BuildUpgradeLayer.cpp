#include "buildings/BuildUpgradeLayer.h"

#include "buildings/LevelGains.h"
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

constexpr size_t kFewEffects = 3;
constexpr float kUpgradeLeft = 0.08f;
constexpr float kRight = 0.92f;
constexpr float kCaptions = 0.492f;
// Between the captions and the costs.
constexpr float kTop = 0.47f;
constexpr float kBottom = 0.33f;
/// For each thing that the next level opens, with its picture in a golden frame.
constexpr float kNewsStep = 0.19f;
/// Beside a table.
constexpr float kSmallNewsStep = 0.165f;
constexpr float kNewsSize = 0.142f;
constexpr float kNewsPicture = 0.82f;
constexpr float kNewsName = 0.337f;
constexpr float kNewsGap = 0.02f;
// On the vista.
constexpr float kNextLooks = 0.535f;
constexpr float kNextSize = 0.86f;
constexpr float kArrow = 0.385f;
constexpr float kTextRight = 0.95f;
constexpr float kLevelScale = 1.4f;
constexpr float kTextHeight = 0.6f;
constexpr const char* kCard = "card_";

}  // namespace

bool BuildUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    setTag(iTAG_UPGRADE);
    m_pBuilding = building;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::UpgradeBuilding), .emblem = "emblem/hammer.png"}).panel;
    addBuilding();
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
    const TextStyle style{.size = 23, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
    Label* text = m_pLooks->add(Label::create(kind != nullptr ? kind->getBuildingDesc() : "", style),
                                {.at = m_pLooks->at(left, 0.72f), .anchor = {0, 1}});
    text->setScale(std::min(1.0f, kTextHeight * m_pLooks->getHeight() / text->getHeight()));
}

void BuildUpgradeLayer::refreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    showLooks();
    m_pCosts->refresh();
    const Buildings* now = getBuildings(m_pBuilding->getType(), m_pBuilding->getLevel());
    const Buildings* next = getBuildings(m_pBuilding->getType(), m_pBuilding->getNextLevel());
    if (next == nullptr) return;
    if (m_pGains != nullptr) m_pGains->removeFromParent();
    m_pGains = m_pPanel->add(Node::create());
    m_pGains->setContentSize(m_pPanel->getContentSize());
    followReading(m_pGains);
    const auto effects = describeLevel(*next);
    const float right = showNews(getNews(*next), effects.size() > 1 ? kSmallNewsStep : kNewsStep);
    // A long table needs no caption.
    const bool isLong = effects.size() > kFewEffects;
    if (!isLong) uiAddCaption(m_pGains, TranslateUI(Text::NextLevel), kUpgradeLeft, kCaptions);
    const float top = isLong ? kCaptions + 0.015f : kTop;
    const Size size{(right - kUpgradeLeft) * m_pPanel->getWidth(), (top - kBottom) * m_pPanel->getHeight()};
    m_pGains->add(LevelGains::create(size, now != nullptr ? describeLevel(*now) : std::vector<LevelEffect>(), effects),
                  {.at = m_pPanel->at(kUpgradeLeft, kBottom)});
}

float BuildUpgradeLayer::showNews(const std::vector<LevelNews>& news, float step) {
    if (news.empty()) return kRight;
    const float left = kRight - step * static_cast<float>(news.size());
    uiAddCaption(m_pGains, TranslateUI(Text::LevelUnlocks), left, kCaptions);
    float x = left + step / 2;
    for (const auto& [picture, name] : news) {
        Sprite* frame =
            m_pGains->add(Sprite::create("SpecialUI/choujiangtubiaokuang01.png"), {.at = m_pGains->at(x, 0.413f)});
        frame->setScale(std::min(kNewsSize, 0.87f * step) * m_pGains->getWidth() / frame->getWidth());
        const float scale = kNewsPicture * frame->getHeight() / picture->getHeight();
        frame->add(picture, {.at = frame->at(0.5f, 0.5f), .z = -1, .scale = scale});
        const float width = (step - 0.01f) * m_pGains->getWidth();
        m_pGains->add(Label::create(name, {.size = 23, .color = kOnPanel.good, .maxWidth = width}),
                      {.at = m_pGains->at(x, kNewsName)});
        x += step;
    }
    return left - kNewsGap;
}
