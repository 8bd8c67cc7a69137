/*
 * Shows a hero's level progress on a bar with the numbers written over it, and lets the bar run on
 * from its old state when the same node is shown a hero again.
 */
#include "heroes/ExperienceBar.h"

#include <cmath>
#include <utility>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"

bool ExperienceBar::init(float width) {
    m_pBar = add(GroovedBar::create(kLook, width, kTaller));
    m_pText = add(Label::create("0/0", {.size = 25, .color = kWhite}));
    return true;
}

void ExperienceBar::showHero(const Hero& hero) {
    const bool isGrown = hero.getLevel() >= kHighestHeroLevel;
    const int needed = isGrown ? 0 : getHeroExperienceCfg(hero.getLevel());
    const int experience = isGrown ? 0 : hero.getExperience();
    m_pText->setText(isGrown ? TranslateUI(Text::HighestSkillLevel) : formatStr("%d/%d", experience, needed));
    // Rounded down, so 119 of 120 gives 99 and not a full bar.
    const float percent =
        needed > 0 ? std::floor(static_cast<float>(experience) / static_cast<float>(needed) * 100) : 0;
    // Level 0 marks the first call, which sets the bar without movement.
    const int before = std::exchange(m_iLevel, hero.getLevel());
    before == 0 ? m_pBar->setPercent(percent) : m_pBar->fillTo(percent, before < m_iLevel);
}
