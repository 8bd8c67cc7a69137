/*
 * Compares what a hero's card shows now with what it would show one star further on. Both sets of
 * values come from the same gear, level and growth, so only the variant makes a difference; the
 * lines of text leave out gains that are small beside the present value.
 */
#include "heroes/StarGain.h"

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/text/TextLayout.h"
#include "localdb/Texts.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"
#include "uikit/people/HeroCard.h"

std::array<StarGain, 3> getStarGains(const Hero& hero) {
    const std::vector<Ref<Weapon>> worn = getWorn(hero.getId());
    const auto getValues = [&](int64_t variant) {
        const Ref<Hero> one = Hero::create();
        one->setNewId(toInt(variant));
        one->setLevel(hero.getLevel());
        one->setInitialGrowth(hero.getInitialGrowth());
        return getCardValues(*one, worn);
    };
    const auto now = getValues(hero.getNewId());
    const auto next = getValues(getNextHeroId(hero.getNewId()));
    // Growth is what he came with; stars don't change it.
    return {{{"emblem/swords.png", Text::SoldierAttack, now[1], next[1]},
             {"emblem/shield.png", Text::SoldierDefence, now[2], next[2]},
             {"emblem/people.png", Text::RankedCommand, now[3], next[3]}}};
}

std::vector<std::string> describeStarGains(const Hero& hero) {
    constexpr int kLeast = 30;
    const char* arrow = isReadingFromRight() ? "←" : "→";
    std::vector<std::string> lines;
    for (const StarGain& gain : getStarGains(hero)) {
        // The bar is a thirtieth of the present value: from 300 to 310 passes it, since 30 * 10 >=
        // 300, and from 300 to 309 doesn't, with 270.
        if (kLeast * (gain.next - gain.now) >= gain.now && gain.isGrowing())
            lines.push_back(formatStr("%s %lld %s %lld", TranslateUI(gain.name), gain.now, arrow, gain.next));
    }
    return lines;
}
