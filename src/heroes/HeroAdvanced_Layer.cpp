#include "heroes/HeroAdvanced_Layer.h"

#include "base/Format.h"
#include "heroes/HeroUpgradelayer.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/DataModel.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/HeroPage.h"
#include "uikit/widgets/MultiText.h"

namespace {

/// Below the title, by fractions of the window.
constexpr float kTextDown = 0.022f;
constexpr float kButtonDown = 0.12f;

/// What the player has, and what the next star takes.
std::string describeSouls(const Hero& hero) {
    const BaseHeroLevel* step = isTopHero(hero.getNewId()) ? nullptr : getStarUpRow(hero.getNewId());
    const int needed = step != nullptr ? step->getSoulCost() : 0;
    const int held = getMyRole()->getSoulCount();
    return formatStr(TranslateUI(held >= needed ? Text::SoulsEnough : Text::SoulsTooFew), held, needed);
}

}  // namespace

/// Where it stands on the tab, and the texts of heroes that name it and its button.
struct HeroAdvanced_Layer::Art {
    float height;
    Text title;
    Text button;
};

void HeroAdvanced_Layer::showHero(Hero* hero) {
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return;
    HeroCard::addTo(this, *m_pHero);
    nameThing(*addArt({heroPage::kTop, Text::RaiseStars, Text::RaiseThisStar}, describeSouls(*m_pHero),
                      {this, &HeroAdvanced_Layer::callHeroStarUp}),
              Thing::HeroStars);
    ashing(addArt({0.595f, Text::Awakening, Text::Awaken}, TranslateUI(Text::AboutAwakening)));
    ashing(addArt({0.415f, Text::Ascension, Text::AdvancePiece}, TranslateUI(Text::AboutAscension)));
}

MenuItem* HeroAdvanced_Layer::addArt(const Art& art, const std::string& text, const MenuItem::Call& act) {
    using namespace heroPage;
    const TextStyle style{.font = "Title", .size = 28, .color = kOnCloth.caption, .maxWidth = kWidth * getWidth()};
    add(Label::create(TranslateUI(art.title), style), {.at = at(kLeft, art.height), .anchor = {0, 0.5f}});
    add(MultiText::create(text, {.box = {kWidth * getWidth(), 0.07f * getHeight()}}),
        {.at = at(kLeft, art.height - kTextDown), .anchor = {0, 1}});
    return uiAddButton(this, TranslateUI(art.button), kMiddle, art.height - kButtonDown, act, ButtonSize::LL,
                       act ? ButtonRank::Main : ButtonRank::Quiet);
}

void HeroAdvanced_Layer::callHeroStarUp() {
    openScreen(HeroUpgradelayer::create(m_pHero));
}
