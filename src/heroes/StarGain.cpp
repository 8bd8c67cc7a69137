#include "heroes/StarGain.h"

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/text/TextLayout.h"
#include "localdb/Texts.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"
#include "uikit/people/HeroCard.h"

std::string StarGain::describe() const {
    const char* arrow = isReadingFromRight() ? "←" : "→";
    return formatStr("%s %lld %s %lld", TranslateUI(name), now, arrow, next);
}

std::array<StarGain, 3> getStarGains(const Hero& hero) {
    const Ref<Hero> raised = Hero::create();
    raised->setNewId(toInt(getNextHeroId(hero.getNewId())));
    raised->setLevel(hero.getLevel());
    raised->setInitialGrowth(hero.getInitialGrowth());
    const std::vector<Ref<Weapon>> worn = getWorn(hero.getId());
    const auto now = getCardValues(hero, worn);
    const auto next = getCardValues(*raised, worn);
    // Growth is what he came with; stars don't change it.
    return {{{"emblem/swords.png", Text::SoldierAttack, now[1], next[1]},
             {"emblem/shield.png", Text::SoldierDefence, now[2], next[2]},
             {"emblem/people.png", Text::RankedCommand, now[3], next[3]}}};
}
