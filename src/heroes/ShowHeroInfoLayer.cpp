/*
 * Builds a page about one hero from what the caller hands over. init refuses a missing hero, then
 * lays out title, card, quality plate and skill tiles by fractions of the layer's size. The
 * quality is read from the hero's id through HeroLook, and the skills are left to createSkillTile,
 * one call for each slot.
 */
#include "heroes/ShowHeroInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "heroes/SkillTile.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroLook.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr int kCardGrades = 5;

// Places in the window, by fractions of its size.
constexpr float kHisTop = 0.88f;
constexpr float kHisHeight = 0.6f;
constexpr float kHisGradeY = 0.85f;
constexpr float kHisSkillsY = 0.157f;
constexpr Size kHisSkill{0.307f, 0.215f};
constexpr float kHisSkillStep = 0.3215f;

// Qualities count from 1 and their texts follow QualityCommon, so 3 takes the third text; a number
// outside 1 to 5 reads as common.
std::string getGradeName(int quality) {
    return TranslateUI(Text::QualityCommon + (quality >= 1 && quality <= kCardGrades ? quality - 1 : 0));
}

}  // namespace

bool ShowHeroInfoLayer::init(const DressedHero& subject) {
    if (!Layer::init()) return false;
    if (subject.hero == nullptr) {
        LOG_ERROR("There is no hero");
        return false;
    }
    const Hero& hero = *subject.hero;
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    uiAddPage(this, {.title = kind != nullptr ? kind->getName() : std::string()});
    HeroCard* card = HeroCard::addTo(this, hero, subject.worn,
                                     {.height = kHisHeight, .top = kHisTop, .pieces = HeroCardOptions::Pieces::All});
    if (card != nullptr && isExpert()) card->addGrowth(hero);
    const int quality = HeroLook(hero.getNewId()).quality;
    // The clamp keeps the grade asked of the palette within 1 to 5, whatever quality the id
    // yields.
    const TextStyle style{
        .size = 28, .color = kOnBoard.ofQuality(std::clamp(quality, 1, kCardGrades)), .maxWidth = 0.4f * getWidth()};
    NamePlate* grade = add(NamePlate::create(getGradeName(quality), style), {.at = at(0.5f, kHisGradeY), .z = 1});
    explain(*grade, {0, 0, grade->getWidth(), grade->getHeight()}, Text::Quality);
    addSkills(hero);
    return true;
}

void ShowHeroInfoLayer::addSkills(const Hero& hero) {
    const Size size{kHisSkill.width * getWidth(), kHisSkill.height * getHeight()};
    // Slot 2 stands in the middle: slots 1 to 3 have their centres at 0.1785, 0.5 and 0.8215 of
    // the width, which leaves 0.0145 between tiles 0.307 wide.
    for (int slot = 1; slot <= kSkillSlots; ++slot)
        add(createSkillTile(hero, slot, size),
            {.at = at(0.5f + kHisSkillStep * static_cast<float>(slot - 2), kHisSkillsY), .anchor = {0.5f, 0.5f}});
}
