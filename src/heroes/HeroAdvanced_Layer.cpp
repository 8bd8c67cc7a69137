#include "heroes/HeroAdvanced_Layer.h"

#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "heroes/HeroUpgradelayer.h"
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
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/HeroPage.h"
#include "uikit/widgets/MultiText.h"

namespace {

// Heights on the tab, by fractions of the window.
constexpr float kFirstValue = 0.752f;
constexpr float kValueStep = 0.044f;
constexpr float kChanceY = 0.59f;
constexpr float kSoulsY = 0.535f;
constexpr float kRaiseButton = 0.46f;
constexpr float kFailureY = 0.41f;

/// What the player has, and what the next star takes.
std::string describeSouls(const Hero& hero) {
    const BaseHeroLevel* step = isTopHero(hero.getNewId()) ? nullptr : getStarUpRow(hero.getNewId());
    const int needed = step != nullptr ? step->getSoulCost() : 0;
    const int held = getMyRole()->getSoulCount();
    return formatStr(TranslateUI(held >= needed ? Text::SoulsEnough : Text::SoulsTooFew), held, needed);
}

/// The same hero with one star more.
Ref<Hero> getRaised(const Hero& hero) {
    const Ref<Hero> raised = Hero::create();
    raised->setNewId(toInt(getNextHeroId(hero.getNewId())));
    raised->setLevel(hero.getLevel());
    raised->setInitialGrowth(hero.getInitialGrowth());
    return raised;
}

}  // namespace

void HeroAdvanced_Layer::showHero(Hero* hero) {
    using namespace heroPage;
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return;
    HeroCard::addTo(this, *m_pHero);
    const TextStyle title{.font = "Title", .size = 28, .color = kOnCloth.caption, .maxWidth = kWidth * getWidth()};
    add(Label::create(TranslateUI(Text::RaiseStars), title), {.at = at(kLeft, kTop), .anchor = {0, 0.5f}});
    isTopHero(m_pHero->getNewId()) ? addHighest() : addNextStar();
    add(MultiText::create(describeSouls(*m_pHero), {.box = {kWidth * getWidth(), 0}}),
        {.at = at(kLeft, kSoulsY), .anchor = {0, 0.5f}});
    nameThing(*uiAddButton(this, TranslateUI(Text::RaiseThisStar), kMiddle, kRaiseButton,
                           {this, &HeroAdvanced_Layer::callHeroStarUp}, ButtonSize::LL, ButtonRank::Main),
              Thing::HeroStars);
}

void HeroAdvanced_Layer::addHighest() {
    const TextStyle style{
        .size = 24, .color = kOnBoard.value, .box = {heroPage::kWidth * getWidth(), 0}, .align = Align::Left};
    add(Label::create(TranslateUI(Text::HighestStar), style),
        {.at = at(heroPage::kLeft, kFirstValue), .anchor = {0, 0.5f}});
}

void HeroAdvanced_Layer::addNextStar() {
    const std::vector<Ref<Weapon>> worn = getWorn(m_pHero->getId());
    const auto now = getCardValues(*m_pHero, worn);
    const auto next = getCardValues(*getRaised(*m_pHero), worn);
    const float width = heroPage::kWidth * getWidth();
    // Growth is what he came with; stars don't change it.
    for (int i = 1; i < 4; ++i) {
        const auto value = static_cast<size_t>(i);
        const float y = kFirstValue - kValueStep * static_cast<float>(i - 1);
        add(Label::create(formatStr(TranslateUI(Text::CardGrowth + i), now[value]),
                          {.size = 24, .color = kOnBoard.value, .maxWidth = 0.62f * width}),
            {.at = at(heroPage::kLeft, y), .anchor = {0, 0.5f}});
        add(Sprite::create("vista/arrow.png"),
            {.at = at(heroPage::kLeft + 0.68f * heroPage::kWidth, y), .scale = 0.45f});
        add(Label::create(formatStr("%lld", next[value]),
                          {.font = "Helvetica-Bold", .size = 24, .color = kOnBoard.good, .maxWidth = 0.25f * width}),
            {.at = at(heroPage::kLeft + heroPage::kWidth, y), .anchor = {1, 0.5f}});
    }
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    if (step == nullptr) return;
    add(Label::create(formatStr(TranslateUI(Text::ChanceWithSouls), std::lround(100 * step->getSoulRate())),
                      {.font = "Title", .size = 34, .color = kOnBoard.value, .maxWidth = width}),
        {.at = at(heroPage::kLeft, kChanceY), .anchor = {0, 0.5f}});
    const TextStyle failure{.size = 22, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
    add(Label::create(TranslateUI(Text::WhatFailedAttemptsCost), failure),
        {.at = at(heroPage::kLeft, kFailureY), .anchor = {0, 1}});
}

void HeroAdvanced_Layer::callHeroStarUp() {
    openScreen(HeroUpgradelayer::create(m_pHero));
}
