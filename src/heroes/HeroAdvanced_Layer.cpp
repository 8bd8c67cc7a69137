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
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/HeroPage.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/ResourceIcons.h"

namespace {

// Heights on the tab, by fractions of the window.
constexpr float kTitleY = 0.811f;
constexpr float kFirstValue = 0.745f;
constexpr float kValueStep = 0.087f;
constexpr float kValueHeight = 0.08f;
constexpr float kBlockTop = 0.522f;
constexpr float kBlockEdge = 0.008f;
constexpr float kChanceY = 0.488f;
constexpr float kSoulsY = 0.44f;
constexpr float kRaiseButton = 0.38f;
constexpr float kFailureY = 0.338f;
/// Of the window's width, on the board of a value.
constexpr float kValueEdge = 0.018f;
constexpr float kSignWidth = 0.07f;

}  // namespace

void HeroAdvanced_Layer::showHero(Hero* hero) {
    using namespace heroPage;
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return;
    HeroCard::addTo(this, *m_pHero);
    const TextStyle title{.font = "Title", .size = 28, .color = kOnCloth.caption, .maxWidth = kWidth * getWidth()};
    add(Label::create(TranslateUI(Text::RaiseStars), title), {.at = at(kLeft, kTitleY), .anchor = {0, 0.5f}});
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
        add(NineSlice::create("uiEffects/didis01.png", {width, kValueHeight * getHeight()}),
            {.at = at(heroPage::kMiddle, y)});
        const float left = heroPage::kLeft + kValueEdge + kSignWidth;
        const Label* name =
            add(Label::create(TranslateUI(gain.name), {.size = 26, .color = kOnBoard.value, .maxWidth = 0.4f * width}),
                {.at = at(left, y), .anchor = {0, 0.5f}});
        uiAddSign(*name, gain.sign);
        add(Label::create(formatStr("%+lld", gain.next - gain.now),
                          {.font = "Title", .size = 38, .color = kOnBoard.good, .maxWidth = 0.32f * width}),
            {.at = at(heroPage::kLeft + heroPage::kWidth - kValueEdge, y), .anchor = {1, 0.5f}});
        y -= kValueStep;
    }
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    if (step == nullptr) return;
    const float inner = width - 2 * kValueEdge * getWidth();
    add(Label::create(formatStr(TranslateUI(Text::ChanceWithSouls), std::lround(100 * step->getSoulRate())),
                      {.font = "Title", .size = 38, .color = kOnBoard.value, .maxWidth = inner}),
        {.at = at(heroPage::kMiddle, kChanceY)});
    const int held = getMyRole()->getSoulCount();
    if (held < step->getSoulCost()) setRank(raise, ButtonRank::Quiet, ButtonSize::LL);
    setPricedCaption(raise, TranslateUI(Text::RaiseThisStar), RsType::Soul, step->getSoulCost(),
                     held >= step->getSoulCost());
    const Label* souls = add(Label::create(formatStr(TranslateUI(Text::HaveSoMany), held),
                                           {.size = 26, .color = kOnBoard.value, .maxWidth = 0.75f * width}),
                             {.at = at(heroPage::kMiddle + kSignWidth / 3, kSoulsY)});
    uiAddSign(*souls, getResourceIcon(RsType::Soul));
    const TextStyle failure{.size = 23, .color = kOnBoard.value, .box = {inner, 0}};
    const Label* note = add(Label::create(TranslateUI(Text::WhatFailedAttemptsCost), failure),
                            {.at = at(heroPage::kMiddle, kFailureY), .z = 1, .anchor = {0.5f, 1}});
    // One board holds all that an attempt is about.
    const float foot = note->getBoundingBox().y - kBlockEdge * getHeight();
    add(NineSlice::create("uiEffects/didis01.png", {width, kBlockTop * getHeight() - foot}),
        {.at = {heroPage::kMiddle * getWidth(), foot}, .z = -1, .anchor = {0.5f, 0}});
}

void HeroAdvanced_Layer::callHeroStarUp() {
    openScreen(HeroUpgradelayer::create(m_pHero));
}
