#include "uikit/boxes/LevelUpLayer.h"

#include <climits>
#include <utility>

#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kShownSeconds = 2;
constexpr float kFadeSeconds = 0.2f;
constexpr float kStep = 25;

}  // namespace

void LevelUpLayer::show(LuType type) {
    const auto banner = create(type);
    if (banner == nullptr) return;
    if (type == LordLevel) AudioMgr::sharedInstance().musicRoleLevelUp();
    banner->setPosition({BMLayout::size().width / 2, BMLayout::size().height * 0.7f});
    banner->setPassTime(kShownSeconds);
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
    add(m_pMixed->getSprite(), {.at = middle})->run(fadeIn(kFadeSeconds));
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
    m_pMixed->getSprite()->run(fadeOut(kFadeSeconds));
    run(sequence(delay(kFadeSeconds), removeSelf()));
}

void LevelUpLayer::sweep() {
    const float next = m_pLight->getPosition().x + kStep;
    m_pLight->setPositionX(next > getWidth() ? -getWidth() / 2 : next);
    m_pMixed->draw({m_pBanner, m_pLight});
}
