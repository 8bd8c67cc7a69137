#include "heroes/HeroAdvanced_Layer.h"

#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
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
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/HeroPage.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/ResourceIcons.h"

namespace {

// Heights on the tab, by fractions of the window.
constexpr float kFirstValue = 0.752f;
constexpr float kValueStep = 0.044f;
constexpr float kChanceY = 0.59f;
constexpr float kSoulsY = 0.535f;
constexpr float kRaiseButton = 0.46f;
constexpr float kFailureY = 0.41f;
/// Before the name of a value.
constexpr float kSignWidth = 0.06f;

}  // namespace

void HeroAdvanced_Layer::showHero(Hero* hero) {
    using namespace heroPage;
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return;
    HeroCard::addTo(this, *m_pHero);
    const TextStyle title{.font = "Title", .size = 28, .color = kOnCloth.caption, .maxWidth = kWidth * getWidth()};
    add(Label::create(TranslateUI(Text::RaiseStars), title), {.at = at(kLeft, kTop), .anchor = {0, 0.5f}});
    MenuItem* raise = uiAddButton(this, TranslateUI(Text::RaiseThisStar), kMiddle, kRaiseButton,
                                  {this, &HeroAdvanced_Layer::callHeroStarUp}, ButtonSize::LL, ButtonRank::Main);
    nameThing(*raise, Thing::HeroStars);
    isTopHero(m_pHero->getNewId()) ? addHighest() : addNextStar(raise);
}

void HeroAdvanced_Layer::addHighest() {
    const TextStyle style{
        .size = 24, .color = kOnBoard.value, .box = {heroPage::kWidth * getWidth(), 0}, .align = Align::Left};
    add(Label::create(TranslateUI(Text::HighestStar), style),
        {.at = at(heroPage::kLeft, kFirstValue), .anchor = {0, 0.5f}});
    add(Sprite::create("state/highest.png"), {.at = at(heroPage::kMiddle, kChanceY)});
}

void HeroAdvanced_Layer::addNextStar(MenuItem* raise) {
    // The card tells how much it is now. Growth is what he came with; stars don't change it.
    const float width = heroPage::kWidth * getWidth();
    float y = kFirstValue;
    for (const StarGain& gain : getStarGains(*m_pHero)) {
        const Label* name =
            add(Label::create(TranslateUI(gain.name), {.size = 24, .color = kOnBoard.value, .maxWidth = 0.5f * width}),
                {.at = at(heroPage::kLeft + kSignWidth, y), .anchor = {0, 0.5f}});
        uiAddSign(*name, gain.sign);
        add(Label::create(formatStr("%+lld", gain.next - gain.now),
                          {.font = "Title", .size = 30, .color = kOnBoard.good, .maxWidth = 0.35f * width}),
            {.at = at(heroPage::kLeft + heroPage::kWidth, y), .anchor = {1, 0.5f}});
        y -= kValueStep;
    }
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    if (step == nullptr) return;
    add(Label::create(formatStr(TranslateUI(Text::ChanceWithSouls), std::lround(100 * step->getSoulRate())),
                      {.font = "Title", .size = 38, .color = kOnBoard.value, .maxWidth = width}),
        {.at = at(heroPage::kLeft, kChanceY), .anchor = {0, 0.5f}});
    const int held = getMyRole()->getSoulCount();
    setPricedCaption(raise, TranslateUI(Text::RaiseThisStar), RsType::Soul, step->getSoulCost(),
                     held >= step->getSoulCost());
    const Label* souls = add(Label::create(formatStr(TranslateUI(Text::HaveSoMany), held),
                                           {.size = 26, .color = kOnBoard.value, .maxWidth = 0.8f * width}),
                             {.at = at(heroPage::kLeft + kSignWidth, kSoulsY), .anchor = {0, 0.5f}});
    uiAddSign(*souls, getResourceIcon(RsType::Soul));
    const TextStyle failure{.size = 22, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
    add(Label::create(TranslateUI(Text::WhatFailedAttemptsCost), failure),
        {.at = at(heroPage::kLeft, kFailureY), .anchor = {0, 1}});
}

void HeroAdvanced_Layer::callHeroStarUp() {
    openScreen(HeroUpgradelayer::create(m_pHero));
}
