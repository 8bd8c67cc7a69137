#include "buildings/BuildUpgradeLayer.h"

#include "buildings/LevelGains.h"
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
#include "uikit/panels/Reading.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr float kUpgradeLeft = 0.075f;
// What the next level brings stands between the vista and the costs.
constexpr float kTop = 0.472f;
constexpr float kBottom = 0.315f;
// On the vista.
/// For each thing that the next level opens, with its picture in a golden frame.
constexpr float kNewsStep = 0.235f;
constexpr float kNewsCaption = 0.68f;
constexpr float kNewsFrame = 0.415f;
constexpr float kNewsSize = 0.42f;
constexpr float kNewsPicture = 0.82f;
constexpr float kNewsName = 0.12f;
constexpr float kNextLooks = 0.535f;
constexpr float kNextSize = 0.86f;
constexpr float kArrow = 0.385f;
constexpr float kVistaText = 0.48f;
constexpr float kTextRight = 0.95f;
constexpr float kLevelHeight = 0.83f;
// Of the line of levels, in pixels.
constexpr float kLevelGap = 12;
constexpr float kLevelArrow = 42;
constexpr float kTextHeight = 0.52f;
constexpr const char* kBroad = "broad_";

}  // namespace

bool BuildUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    setTag(iTAG_UPGRADE);
    m_pBuilding = building;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::UpgradeBuilding),
                                  .emblem = "emblem/hammer.png",
                                  .size = WindowSize::Tall})
                   .panel;
    addBuilding();
    m_pCosts = UpgradeCosts::addTo(m_pPanel, building, {kUpgradeLeft, 0.292f}, kOnPanel);
    m_pFlow = UpgradeFlow::create(building, m_pLight,
                                  {.heedsEvents = true, .keepsFreeOffer = true, .closesOfferToRecharge = true});
    nameThing(*uiAddButton(m_pPanel, TranslateUI(Text::Upgrade), 0.5f, 0.082f,
                           {m_pFlow.get(), &UpgradeFlow::callUpgrade}, ButtonSize::LL, ButtonRank::Main),
              Thing::ConfirmUpgrade);
    refreshUI();
    observe(this, "event_refresh_building_level", &BuildUpgradeLayer::refreshUI);
    return true;
}

void BuildUpgradeLayer::addBuilding() {
    m_pVista = Vista::addToTallWindow(m_pPanel, getVistaOf(*m_pBuilding, kBroad))->follow(m_pBuilding, kBroad);
    // A new level shines before the building.
    m_pLight = m_pVista->add(Sprite::create(), {.at = m_pVista->at(0.225f, 0.5f), .z = 1});
}

void BuildUpgradeLayer::showLooks(const std::vector<LevelNews>& news) {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    if (m_pLooks != nullptr) m_pLooks->removeFromParent();
    m_pLooks = m_pVista->add(Node::create());
    m_pLooks->setContentSize(m_pVista->getContentSize());
    followReading(m_pLooks);
    const int now = m_pBuilding->getLevel();
    const int next = m_pBuilding->getNextLevel();
    const std::string icon = kind != nullptr ? kind->getModelName() : "";
    const std::string looks = getStageOf(icon, next);
    Sprite* grown = news.empty() && looks != getStageOf(icon, now) ? m_pLooks->add(Sprite::create(looks)) : nullptr;
    if (grown != nullptr) {
        grown->setScale(kNextSize * m_pLooks->getHeight() / grown->getHeight());
        grown->setPosition(m_pLooks->at(kNextLooks, 0.5f));
        m_pLooks->add(Sprite::create("vista/arrow.png"), {.at = m_pLooks->at(kArrow, 0.5f)});
    }
    const float left = grown != nullptr ? 0.67f : kVistaText;
    // Two pictures say enough.
    addLevels(now, next, {left, grown != nullptr ? 0.5f : kLevelHeight});
    if (!news.empty()) return showNews(news);
    if (grown != nullptr) return;
    const float width = (kTextRight - left) * m_pLooks->getWidth();
    const TextStyle style{.size = 28, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
    Label* text = m_pLooks->add(Label::create(kind != nullptr ? kind->getBuildingDesc() : "", style),
                                {.at = m_pLooks->at(left, 0.68f), .anchor = {0, 1}});
    text->setScale(std::min(1.0f, kTextHeight * m_pLooks->getHeight() / text->getHeight()));
}

void BuildUpgradeLayer::addLevels(int now, int next, Point place) {
    Node* line = m_pLooks->add(Node::create(), {.at = m_pLooks->at(place.x, place.y)});
    float right = 0;
    const auto append = [line, &right](const Ref<Node>& part) {
        line->add(part, {.at = {right, 0}, .anchor = {0, 0.5f}});
        right += part->getBoundingBox().width + BMLayout::toUnits(kLevelGap);
    };
    append(Label::create(TranslateUI(Text::LevelColumn) + std::to_string(now), {.font = "Title", .size = 44}));
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    arrow->setScale(BMLayout::toUnits(kLevelArrow) / arrow->getHeight());
    append(arrow);
    append(Label::create(std::to_string(next), {.font = "Title", .size = 64, .color = kOnBoard.good}));
    line->setScale(std::min(1.0f, (kTextRight - place.x) * m_pLooks->getWidth() / right));
}

void BuildUpgradeLayer::refreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    m_pCosts->refresh();
    const Buildings* now = getBuildings(m_pBuilding->getType(), m_pBuilding->getLevel());
    const Buildings* next = getBuildings(m_pBuilding->getType(), m_pBuilding->getNextLevel());
    showLooks(next != nullptr ? getNews(*next) : std::vector<LevelNews>());
    if (next == nullptr) return;
    if (m_pGains != nullptr) m_pGains->removeFromParent();
    const Size size{(1 - 2 * kUpgradeLeft) * m_pPanel->getWidth(), (kTop - kBottom) * m_pPanel->getHeight()};
    m_pGains = m_pPanel->add(LevelGains::create(size, now != nullptr ? describeLevel(*now) : std::vector<LevelEffect>(),
                                                describeLevel(*next)),
                             {.at = m_pPanel->at(kUpgradeLeft, kBottom)});
}

void BuildUpgradeLayer::showNews(const std::vector<LevelNews>& news) {
    uiAddLbl(m_pLooks, TranslateUI(Text::LevelUnlocks), kVistaText, kNewsCaption, kOnBoard.caption);
    float x = kVistaText + kNewsStep / 2;
    for (const auto& [picture, name] : news) {
        Sprite* frame =
            m_pLooks->add(Sprite::create("SpecialUI/choujiangtubiaokuang01.png"), {.at = m_pLooks->at(x, kNewsFrame)});
        frame->setScale(kNewsSize * m_pLooks->getHeight() / frame->getHeight());
        const float scale = kNewsPicture * frame->getHeight() / picture->getHeight();
        frame->add(picture, {.at = frame->at(0.5f, 0.5f), .z = -1, .scale = scale});
        const float width = (news.size() > 1 ? kNewsStep - 0.01f : kTextRight - kVistaText) * m_pLooks->getWidth();
        m_pLooks->add(Label::create(name, {.size = 23, .color = kOnBoard.good, .maxWidth = width}),
                      {.at = m_pLooks->at(x, kNewsName)});
        x += kNewsStep;
    }
}
