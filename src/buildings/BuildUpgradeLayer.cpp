#include "buildings/BuildUpgradeLayer.h"

#include <algorithm>

#include "buildings/LevelGains.h"
#include "buildings/UpgradeCosts.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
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
#include "uikit/panels/Reading.h"

namespace {

constexpr float kUpgradeLeft = 0.065f;
/// Of the panel's picture: above it is free, and the building stands there.
constexpr float kUpperEdge = 0.862f;
// In pixels.
constexpr float kMargin = 8;
constexpr float kTallestBuilding = 540;
constexpr float kBehindPanel = 14;
/// Of the building that it is now, of the next one's height.
constexpr float kPresent = 0.4f;
/// Of the screen's width.
constexpr float kDawn = 1.04f;
constexpr float kPresentX = 0.125f;
constexpr float kArrowX = 0.2f;

// On the panel.
constexpr float kLevels = 0.714f;
constexpr float kGainsTop = 0.664f;
constexpr float kGainsFoot = 0.467f;
constexpr float kNewsFoot = 0.295f;
constexpr float kNewsTop = 0.457f;
constexpr float kPrices = 0.237f;
constexpr float kUpgradeButton = 0.086f;
/// Without news there is room for what the building is for.
constexpr float kLoneGainsFoot = 0.435f;
constexpr float kWhatFor = 0.36f;
constexpr float kWhatForHeight = 0.11f;
// Of the line of levels, in pixels.
constexpr float kLevelGap = 14;
constexpr float kLevelArrow = 46;
// Of a card of news, in pixels.
constexpr float kNewsGap = 10;
constexpr float kNewsEdge = 10;

}  // namespace

bool BuildUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    setTag(iTAG_UPGRADE);
    m_pBuilding = building;
    addPanel();
    m_pCosts = UpgradeCosts::addTo(m_pPanel, building, {kUpgradeLeft, kPrices}, kOnPanel);
    m_pFlow = UpgradeFlow::create(building, m_pLight,
                                  {.heedsEvents = true, .keepsFreeOffer = true, .closesOfferToRecharge = true});
    nameThing(*uiAddButton(m_pPanel, TranslateUI(Text::Upgrade), 0.5f, kUpgradeButton,
                           {m_pFlow.get(), &UpgradeFlow::callUpgrade}, ButtonSize::LLL, ButtonRank::Main),
              Thing::ConfirmUpgrade);
    refreshUI();
    observe(this, "event_refresh_building_level", &BuildUpgradeLayer::refreshUI);
    return true;
}

void BuildUpgradeLayer::addPanel() {
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::UpgradeBuilding), .emblem = nullptr}).panel;
    const Size window = BMLayout::size();
    const float edge = kUpperEdge * m_pPanel->getHeight();
    const float margin = BMLayout::toUnits(kMargin);
    m_fRoom = std::min(window.height - edge - 2 * margin, BMLayout::toUnits(kTallestBuilding));
    const float foot = (window.height - edge - m_fRoom) / 2;
    m_pPanel->setPosition({window.width / 2, foot + m_pPanel->getHeight() / 2});
    // A new level shines before the building.
    m_pLight = m_pPanel->add(Sprite::create(), {.at = {m_pPanel->getWidth() / 2, edge + m_fRoom / 2}, .z = 1});
}

void BuildUpgradeLayer::refreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    m_pCosts->refresh();
    showBuilding();
    if (m_pFacts != nullptr) m_pFacts->removeFromParent();
    m_pFacts = m_pPanel->add(Node::create());
    m_pFacts->setContentSize(m_pPanel->getContentSize());
    followReading(m_pFacts);
    const int next = m_pBuilding->getNextLevel();
    addLevels(m_pBuilding->getLevel(), next);
    addGains(m_pBuilding->getLevel(), next);
}

void BuildUpgradeLayer::showBuilding() {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    const std::string model = kind != nullptr ? kind->getModelName() : "";
    if (m_pLooks != nullptr) m_pLooks->removeFromParent();
    m_pLooks = m_pPanel->add(Node::create(), {.z = -1});
    m_pLooks->setContentSize(m_pPanel->getContentSize());
    followReading(m_pLooks);
    const float edge = kUpperEdge * m_pPanel->getHeight();
    const auto place = [&](std::string_view picture, float x, float foot, float height) {
        const Ref<Sprite> sprite = Sprite::create(picture);
        if (sprite == nullptr) return;
        m_pLooks->add(sprite, {.at = {x * m_pPanel->getWidth(), edge + foot},
                               .anchor = {0.5f, 0},
                               .scale = height / sprite->getHeight()});
    };
    const float behind = -BMLayout::toUnits(kBehindPanel);
    const std::string now = getStageOf(model, m_pBuilding->getLevel());
    const std::string next = getStageOf(model, m_pBuilding->getNextLevel());
    if (const Ref<Sprite> dawn = Sprite::create("raise/dawn.png")) {
        m_pLooks->add(dawn, {.at = {m_pPanel->getWidth() / 2, edge + 1.5f * behind},
                             .anchor = {0.5f, 0},
                             .scale = kDawn * BMLayout::size().width / dawn->getWidth()});
    }
    place(next, 0.5f, behind, m_fRoom);
    if (next == now) return;
    place(now, kPresentX, 0, kPresent * m_fRoom);
    place("vista/arrow.png", kArrowX, 0.36f * m_fRoom, 0.14f * m_fRoom);
}

void BuildUpgradeLayer::addLevels(int now, int next) {
    std::vector<Ref<Node>> parts;
    parts.push_back(Label::create(TranslateUI(Text::LevelColumn) + std::to_string(now),
                                  {.font = "Title", .size = 44, .color = kOnPanel.value}));
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    arrow->setScale(BMLayout::toUnits(kLevelArrow) / arrow->getHeight());
    parts.push_back(arrow);
    parts.push_back(Label::create(std::to_string(next), {.font = "Title", .size = 66, .color = kOnPanel.good}));
    const float gap = BMLayout::toUnits(kLevelGap);
    float width = -gap;
    for (const Ref<Node>& part : parts) width += part->getBoundingBox().width + gap;
    float x = (m_pFacts->getWidth() - width) / 2;
    for (const Ref<Node>& part : parts) {
        m_pFacts->add(part, {.at = {x, kLevels * m_pFacts->getHeight()}, .anchor = {0, 0.5f}});
        x += part->getBoundingBox().width + gap;
    }
}

void BuildUpgradeLayer::addGains(int now, int next) {
    const Buildings* level = getBuildings(m_pBuilding->getType(), now);
    const Buildings* nextLevel = getBuildings(m_pBuilding->getType(), next);
    if (nextLevel == nullptr) return;
    const std::vector<LevelNews> news = getNews(*nextLevel);
    const float foot = news.empty() ? kLoneGainsFoot : kGainsFoot;
    const float width = (1 - 2 * kUpgradeLeft) * m_pFacts->getWidth();
    m_pFacts->add(LevelGains::create({width, (kGainsTop - foot) * m_pFacts->getHeight()},
                                     level != nullptr ? describeLevel(*level) : std::vector<LevelEffect>(),
                                     describeLevel(*nextLevel)),
                  {.at = m_pFacts->at(kUpgradeLeft, foot)});
    if (!news.empty()) return addNews(news);
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    Label* text = m_pFacts->add(Label::create(kind != nullptr ? kind->getBuildingDesc() : "",
                                              {.size = 27, .color = kOnPanel.caption, .box = {width, 0}}),
                                {.at = m_pFacts->at(0.5f, kWhatFor)});
    text->setScale(std::min(1.0f, kWhatForHeight * m_pFacts->getHeight() / text->getHeight()));
}

void BuildUpgradeLayer::addNews(const std::vector<LevelNews>& news) {
    const float gap = BMLayout::toUnits(kNewsGap);
    const float edge = BMLayout::toUnits(kNewsEdge);
    const auto count = static_cast<float>(news.size());
    const float whole = (1 - 2 * kUpgradeLeft) * m_pFacts->getWidth();
    const Size size{(whole - gap * (count - 1)) / count, (kNewsTop - kNewsFoot) * m_pFacts->getHeight()};
    float x = kUpgradeLeft * m_pFacts->getWidth();
    for (const auto& [picture, name] : news) {
        Node* card = m_pFacts->add(NineSlice::create("SecondUIBG/tanchukuang04.png", size),
                                   {.at = {x, kNewsFoot * m_pFacts->getHeight()}, .anchor = {0, 0}});
        const float side = size.height - 2 * edge;
        card->add(picture, {.at = {edge + side / 2, size.height / 2},
                            .anchor = {0.5f, 0.5f},
                            .scale = side / std::max(picture->getWidth(), picture->getHeight())});
        const float left = side + 2 * edge;
        const float room = size.width - left - edge;
        card->add(
            Label::create(TranslateUI(Text::LevelUnlocks), {.size = 24, .color = kOnBoard.caption, .maxWidth = room}),
            {.at = {left, 0.72f * size.height}, .anchor = {0, 0.5f}});
        const TextStyle style{
            .font = "Title", .size = 31, .color = kOnBoard.good, .box = {room, 0}, .align = Align::Left};
        Label* title = card->add(Label::create(name, style), {.at = {left, 0.38f * size.height}, .anchor = {0, 0.5f}});
        title->setScale(std::min(1.0f, 0.5f * size.height / title->getHeight()));
        x += size.width + gap;
    }
}
