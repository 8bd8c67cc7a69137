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

std::vector<std::string> StarGains::describe(const Hero& hero) const {
    std::vector<std::string> lines;
    std::string later = formatStr(TranslateUI(Text::AtHeroLevel), level);
    for (const StarGain& gain : values) {
        if (gain.next > gain.now) lines.push_back(gain.describe());
        later += formatStr(" %s +%lld", TranslateUI(gain.name), gain.later);
    }
    if (level > hero.getLevel()) lines.push_back(later);
    return lines;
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
    const auto now = getValues(hero.getNewId(), level);
    const auto next = getValues(getNextHeroId(hero.getNewId()), level);
    auto then = now;
    auto better = next;
    // Growth is what he came with; stars don't change it.
    while ((better[1] == then[1] || better[2] == then[2] || better[3] == then[3]) && level < kHighestHeroLevel) {
        level = (level / kStep + 1) * kStep;
        then = getValues(hero.getNewId(), level);
        better = getValues(getNextHeroId(hero.getNewId()), level);
    }
    const auto gain = [&](size_t i, const char* sign, Text name) {
        return StarGain{sign, name, now.at(i), next.at(i), better.at(i) - then.at(i)};
    };
    return {level,
            {gain(1, "emblem/swords.png", Text::SoldierAttack), gain(2, "emblem/shield.png", Text::SoldierDefence),
             gain(3, "emblem/people.png", Text::RankedCommand)}};
}
