/*
 * Fills a page with a hero's card and, on a plate below it, what his next star costs in souls.
 * showHero builds the page anew for the hero given and then takes one of two ways: a hero at the
 * top gets a plain notice, any other the gains on his card and the price beside the button. The
 * attempt itself is left to the screen that the button opens.
 */
#include "heroes/HeroAdvanced_Layer.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "heroes/HeroGain.h"
#include "heroes/HeroUpgradelayer.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/DataModel.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroPage.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

/// In pixels: what one has to know of an attempt, below the hero.
constexpr float kAttemptHeight = 150;
// Of its plate.
constexpr float kAttemptWidth = 0.95f;
constexpr float kNeededY = 0.68f;
constexpr float kSoulsX = 0.1f;
constexpr float kSoulsY = 0.28f;
constexpr float kAttemptText = 0.46f;
constexpr float kRaiseX = 0.75f;

}  // namespace

// Null clears the page and leaves it empty. Otherwise the plate must be made before addHighest or
// addNextStar, as both write on it.
void HeroAdvanced_Layer::showHero(Hero* hero) {
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return;
    HeroCard* card = HeroCard::addTo(this, *m_pHero,
                                     {.height = heroPage::getCardHeight(*this, kAttemptHeight),
                                      .top = heroPage::kTop,
                                      .mood = HeroLook::Mood::Triumphant});
    // 14 pixels less than the room kept for it, so with its centre in the middle of that room 7
    // stay free above and 7 below.
    const Size size{kAttemptWidth * getWidth(), BMLayout::toUnits(kAttemptHeight - 14)};
    m_pPlate = add(NineSlice::create("uiEffects/didis01.png", size),
                   {.at = at(0.5f, heroPage::share(*this, heroPage::kStripHeight + kAttemptHeight / 2))});
    MenuItem* raise = uiAddButton(m_pPlate, TranslateUI(Text::RaiseThisStar), kRaiseX, 0.5f,
                                  {this, &HeroAdvanced_Layer::callHeroStarUp}, ButtonSize::LLL, ButtonRank::Main);
    nameThing(*raise, Thing::HeroStars);
    // He has no next star, so neither gains nor a price are looked up for him.
    if (isTopHero(m_pHero->getNewId())) return addHighest();
    if (card != nullptr) {
        // The card takes differences, in the order in which getStarGains lists them: 120 now and
        // 150 next shows as 30.
        const auto [attack, defence, command] = getStarGains(*m_pHero);
        card->showGains({attack.next - attack.now, defence.next - defence.now, command.next - command.now});
    }
    addNextStar(raise);
}

void HeroAdvanced_Layer::addHighest() {
    const TextStyle style{
        .size = 26, .color = kOnPanel.value, .box = {kAttemptText * m_pPlate->getWidth(), 0}, .align = Align::Left};
    m_pPlate->add(Label::create(TranslateUI(Text::HighestStar), style),
                  {.at = m_pPlate->at(0.04f, 0.5f), .anchor = {0, 0.5f}});
}

void HeroAdvanced_Layer::addNextStar(MenuItem* raise) {
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    // Without a row there is no price to tell, and the button stays as showHero made it.
    if (step == nullptr) return;
    const float width = kAttemptText * m_pPlate->getWidth();
    const int held = getMyRole()->getSoulCount();
    // Exactly the cost is enough: 40 held for a cost of 40 leaves the button in full colour.
    const bool isEnough = held >= step->getSoulCost();
    const Label* needed =
        m_pPlate->add(Label::create(formatStr(TranslateUI(Text::NeededOf), std::to_string(step->getSoulCost())),
                                    {.font = "Title", .size = 38, .color = kOnPanel.value, .maxWidth = 0.8f * width}),
                      {.at = m_pPlate->at(kSoulsX, kNeededY), .anchor = {0, 0.5f}});
    uiAddSign(*needed, getResourceIcon(RsType::Soul));
    m_pPlate->add(Label::create(formatStr(TranslateUI(Text::HaveSoMany), held),
                                {.size = 28, .color = isEnough ? kOnPanel.good : kOnPanel.bad, .maxWidth = width}),
                  {.at = m_pPlate->at(kSoulsX, kSoulsY), .anchor = {0, 0.5f}});
    setPale(*raise, !isEnough);
    // To where he tries.
    leadOn(raise);
}

void HeroAdvanced_Layer::callHeroStarUp() {
    openScreen(HeroUpgradelayer::create(m_pHero));
}
