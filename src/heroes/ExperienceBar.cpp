#include "heroes/ExperienceBar.h"

#include <cmath>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"

namespace {

constexpr float kThickness = 1.35f;

}  // namespace

bool ExperienceBar::init(float width) {
    Sprite* groove = add(Sprite::create("SecondUIBG/jindutiaodi01.png"));
    groove->setScale(width / groove->getWidth(), kThickness);
    m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao01.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pText = add(Label::create("0/0", {.size = 25, .color = kWhite}));
    return true;
}

void ExperienceBar::showHero(const Hero& hero) {
    const bool isGrown = hero.getLevel() >= kHighestHeroLevel;
    const int needed = isGrown ? 0 : getHeroExperienceCfg(hero.getLevel());
    const int experience = isGrown ? 0 : hero.getExperience();
    m_pText->setText(isGrown ? TranslateUI(Text::HighestSkillLevel) : formatStr("%d/%d", experience, needed));
    m_pBar->setPercent(needed > 0 ? std::floor(static_cast<float>(experience) / static_cast<float>(needed) * 100) : 0);
}
