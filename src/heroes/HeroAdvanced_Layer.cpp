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
#include "uikit/widgets/MultiText.h"

namespace {

constexpr float kAdvanceLeft = 0.33f;
constexpr float kAdvanceButtonX = 0.86f;
/// Between the texts and the button.
constexpr float kTextWidth = 0.41f;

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
    nameThing(*addArt({0.365f, Text::RaiseStars, Text::RaiseThisStar}, describeSouls(*m_pHero),
                      {this, &HeroAdvanced_Layer::callHeroStarUp}),
              Thing::HeroStars);
    ashing(addArt({0.25f, Text::Awakening, Text::Awaken}, TranslateUI(Text::AboutAwakening)));
    ashing(addArt({0.135f, Text::Ascension, Text::AdvancePiece}, TranslateUI(Text::AboutAscension)));
}

MenuItem* HeroAdvanced_Layer::addArt(const Art& art, const std::string& text, const MenuItem::Call& act) {
    uiAddLbl(this, TranslateUI(art.title), kAdvanceLeft, art.height, kOnBoard.caption);
    add(MultiText::create(text, {.box = {kTextWidth * getWidth(), 0.07f * getHeight()}}),
        {.at = at(kAdvanceLeft, art.height - 0.02f), .anchor = {0, 1}});
    return uiAddButton(this, TranslateUI(art.button), kAdvanceButtonX, art.height - 0.03f, act);
}

void HeroAdvanced_Layer::callHeroStarUp() {
    openScreen(HeroUpgradelayer::create(m_pHero));
}
