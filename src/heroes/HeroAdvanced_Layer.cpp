#include "heroes/HeroAdvanced_Layer.h"

#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "heroes/HeroUpgradelayer.h"
#include "heroes/StarGain.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/DataModel.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroPage.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

/// In pixels: what one has to know of an attempt, below the hero.
constexpr float kAttemptHeight = 150;
// Of its plate.
constexpr float kAttemptWidth = 0.95f;
constexpr float kChanceX = 0.04f;
constexpr float kChanceY = 0.68f;
constexpr float kSoulsX = 0.1f;
constexpr float kSoulsY = 0.28f;
constexpr float kAttemptText = 0.46f;
constexpr float kRaiseX = 0.75f;

}  // namespace

void HeroAdvanced_Layer::showHero(Hero* hero) {
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return;
    HeroCard* card = HeroCard::addTo(this, *m_pHero,
                                     {.height = heroPage::getCardHeight(*this, kAttemptHeight),
                                      .top = heroPage::kTop,
                                      .mood = HeroLook::Mood::Triumphant});
    const Size size{kAttemptWidth * getWidth(), BMLayout::toUnits(kAttemptHeight - 14)};
    m_pPlate = add(NineSlice::create("uiEffects/didis01.png", size),
                   {.at = at(0.5f, heroPage::share(*this, heroPage::kStripHeight + kAttemptHeight / 2))});
    MenuItem* raise = uiAddButton(m_pPlate, TranslateUI(Text::RaiseThisStar), kRaiseX, 0.5f,
                                  {this, &HeroAdvanced_Layer::callHeroStarUp}, ButtonSize::LLL, ButtonRank::Main);
    nameThing(*raise, Thing::HeroStars);
    if (isTopHero(m_pHero->getNewId())) return addHighest();
    if (card != nullptr) {
        const auto& [level, gains] = getStarGains(*m_pHero);
        std::array<int64_t, 3> now{};
        // A low one has to grow before he is stronger.
        for (size_t i = 0; i < gains.size() && level == m_pHero->getLevel(); ++i) now[i] = gains[i].next - gains[i].now;
        card->showGains(now);
    }
    addNextStar(raise);
}

void HeroAdvanced_Layer::addHighest() {
    const TextStyle style{
        .size = 26, .color = kOnPanel.value, .box = {kAttemptText * m_pPlate->getWidth(), 0}, .align = Align::Left};
    m_pPlate->add(Label::create(TranslateUI(Text::HighestStar), style),
                  {.at = m_pPlate->at(kChanceX, 0.5f), .anchor = {0, 0.5f}});
}

void HeroAdvanced_Layer::addNextStar(MenuItem* raise) {
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    if (step == nullptr) return;
    const float width = kAttemptText * m_pPlate->getWidth();
    m_pPlate->add(Label::create(formatStr(TranslateUI(Text::ChanceWithSouls), std::lround(100 * step->getSoulRate())),
                                {.font = "Title", .size = 46, .color = kOnPanel.value, .maxWidth = width}),
                  {.at = m_pPlate->at(kChanceX, kChanceY), .anchor = {0, 0.5f}});
    const int held = getMyRole()->getSoulCount();
    setPale(*raise, held < step->getSoulCost());
    setPricedCaption(raise, TranslateUI(Text::RaiseThisStar), RsType::Soul, step->getSoulCost(),
                     held >= step->getSoulCost());
    const Label* souls = m_pPlate->add(Label::create(formatStr(TranslateUI(Text::HaveSoMany), held),
                                                     {.size = 28, .color = kOnPanel.value, .maxWidth = 0.8f * width}),
                                       {.at = m_pPlate->at(kSoulsX, kSoulsY), .anchor = {0, 0.5f}});
    uiAddSign(*souls, getResourceIcon(RsType::Soul));
}

void HeroAdvanced_Layer::callHeroStarUp() {
    openScreen(HeroUpgradelayer::create(m_pHero));
}
