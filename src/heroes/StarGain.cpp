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

StarGains getStarGains(const Hero& hero) {
    constexpr int kStep = 10;
    const std::vector<Ref<Weapon>> worn = getWorn(hero.getId());
    const auto getValues = [&](int64_t variant, int level) {
        const Ref<Hero> one = Hero::create();
        one->setNewId(toInt(variant));
        one->setLevel(level);
        one->setInitialGrowth(hero.getInitialGrowth());
        return getCardValues(*one, worn);
    };
    int level = hero.getLevel();
    auto now = getValues(hero.getNewId(), level);
    auto next = getValues(getNextHeroId(hero.getNewId()), level);
    // Growth is what he came with; stars don't change it.
    while ((next[1] == now[1] || next[2] == now[2] || next[3] == now[3]) && level < kHighestHeroLevel) {
        level = (level / kStep + 1) * kStep;
        now = getValues(hero.getNewId(), level);
        next = getValues(getNextHeroId(hero.getNewId()), level);
    }
    return {level,
            {{{"emblem/swords.png", Text::SoldierAttack, now[1], next[1]},
              {"emblem/shield.png", Text::SoldierDefence, now[2], next[2]},
              {"emblem/people.png", Text::RankedCommand, now[3], next[3]}}}};
}
