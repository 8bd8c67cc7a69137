#include "uikit/boxes/LevelUpLayer.h"

#include <climits>
#include <utility>
#include <vector>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Announcement.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kShownSeconds = 2;
constexpr float kFadeSeconds = 0.2f;
constexpr float kStep = 25;
/// Of the window: between the bar and the town hall.
constexpr float kHeight = 0.77f;
/// What it hides can't be mistaken for a part of it.
constexpr ColorAlpha kDusk{0, 0, 0, 150};
/// Every tenth level brings a gift.
constexpr int kGiftStep = 10;

// Of the banner; the others are pixels of the widest device.
constexpr Point kMedal{0.16f, 0.5f};
constexpr float kMedalSize = 150;
constexpr float kFactHeight = 38;
constexpr float kFactWidth = 480;

/// What a lord of the level has that the one before had not.
std::vector<std::string> getNews(int level) {
    using Count = const Column<int> BaseRoleCfg::*;
    static constexpr std::pair<Text, Count> kCounts[] = {{Text::HeroesBefore, &BaseRoleCfg::getHeroCount},
                                                         {Text::LordTroops, &BaseRoleCfg::getMapTroopMax},
                                                         {Text::LordWildLand, &BaseRoleCfg::getOccupyWildCount},
                                                         {Text::LordCities, &BaseRoleCfg::getOccupyCityCount}};
    std::vector<std::string> news{formatStr(TranslateUI(Text::LevelOpens), level)};
    const Ref<BaseRoleCfg> before = rowsOf<BaseRoleCfg>().find(level - 1);
    const Ref<BaseRoleCfg> now = rowsOf<BaseRoleCfg>().find(level);
    if (before == nullptr || now == nullptr) return news;
    for (const auto& [caption, count] : kCounts) {
        const int most = ((*now).*count)();
        if (most > ((*before).*count)()) news.push_back(TranslateUI(caption) + " " + std::to_string(most));
    }
    if (level % kGiftStep == 0) news.push_back(TranslateUI(Text::LevelGifts));
    return news;
}

}  // namespace

void LevelUpLayer::show(int level) {
    announce(Rank::Level, [level](Node& /*popup*/) -> Node* {
        const auto banner = create(LordLevel);
        if (banner == nullptr) return nullptr;
        AudioMgr::sharedInstance().musicRoleLevelUp();
        const Size window = BMLayout::size();
        const Point middle{window.width / 2, kHeight * window.height};
        banner->addLevel(level);
        banner->setPosition(middle);
        banner->m_pGroup->add(ColorLayer::create(kDusk, window), {.at = banner->at(0.5f, 0.5f) - middle, .z = -2});
        banner->setPassTime(kShownSeconds);
        return banner.get();
    });
}

void LevelUpLayer::addLevel(int level) {
    const auto medal = Sprite::create("SpecialUI/level.png");
    if (medal == nullptr) return;
    m_pGroup->add(
        medal, {.at = m_pGroup->at(kMedal.x, kMedal.y), .scale = BMLayout::toUnits(kMedalSize) / medal->getHeight()});
    medal->add(PanelTitle::create(std::to_string(level), {.size = 64, .maxWidth = 0.6f * medal->getWidth()}),
               {.at = medal->at(0.5f, 0.5f)});
    const std::vector<std::string> news = getNews(level);
    const float line = BMLayout::toUnits(kFactHeight);
    const Size size{BMLayout::toUnits(kFactWidth), line * (static_cast<float>(news.size()) + 1.2f)};
    Node* plate = m_pGroup->add(NineSlice::create("SpecialUI/tile.png", size),
                                {.at = m_pGroup->at(0.5f, 0.16f), .z = -1, .anchor = {0.5f, 1}});
    float y = size.height - 1.2f * line;
    for (const std::string& text : news) {
        plate->add(Label::create(text, {.size = 24, .color = kOnBoard.good, .maxWidth = 0.92f * size.width}),
                   {.at = {size.width / 2, y}});
        y -= line;
    }
}

bool LevelUpLayer::init(LuType type) {
    if (!Layer::init()) return false;
    const bool mission = type == MissionComplete;
    m_pBanner = Sprite::create(mission ? "WarGuide/wg_mission_complete.png" : "SpecialUI/dengjitishengdi.png");
    m_pLight = Sprite::create(mission ? "WarGuide/wg_mission_complete_.png" : "SpecialUI/dengjitishengbaiguang.png");
    if (m_pBanner == nullptr || m_pLight == nullptr) return false;
    const Size size = m_pBanner->getContentSize();
    const std::string& words = TranslateUI(mission ? Text::MissionComplete : Text::LevelUp);
    m_pBanner->add(PanelTitle::create(words, {.size = 54, .maxWidth = 0.66f * size.width}),
                   {.at = m_pBanner->at(0.5f, 0.59f)});
    m_pMixed = RenderTexture::create(size);
    if (m_pMixed == nullptr) return false;
    setContentSize(size);
    setPlacedByAnchor(true);

    const Point middle{size.width / 2, size.height / 2};
    m_pBanner->setPosition(middle);
    m_pLight->setPosition({-middle.x, middle.y});
    m_pLight->setOpacity(127);
    // It brightens the banner, and nothing where there is no banner.
    m_pLight->setBlend({BlendFactor::DestinationAlpha, BlendFactor::DestinationAlpha});
    m_pGroup = add(Node::create());
    m_pGroup->setContentSize(size);
    m_pGroup->setPassesOpacity(true);
    m_pGroup->add(m_pMixed->getSprite(), {.at = middle});
    m_pGroup->run(fadeIn(kFadeSeconds));
    return true;
}

void LevelUpLayer::setPassTime(float seconds) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return;
    sweep();
    schedule({this, &LevelUpLayer::sweep});
    popup->add(this);
    scheduleOnce({this, &LevelUpLayer::leave}, seconds);
    // It hears each touch first, and keeps none.
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
}

bool LevelUpLayer::touchBegan(const Touch& /*touch*/) {
    leave();
    return false;
}

void LevelUpLayer::leave() {
    if (std::exchange(m_bLeaves, true)) return;
    m_pGroup->run(fadeOut(kFadeSeconds));
    run(sequence(delay(kFadeSeconds), removeSelf()));
}

void LevelUpLayer::sweep() {
    const float next = m_pLight->getPosition().x + kStep;
    m_pLight->setPositionX(next > getWidth() ? -getWidth() / 2 : next);
    m_pMixed->draw({m_pBanner, m_pLight});
}
