/*
 * Works out what a star or a level adds to a hero's attack, defence and command. Each function
 * names two stages of the same hero, and compare has the card values reckoned for both; the
 * describe functions turn the differences into lines of text.
 */
#include "heroes/HeroGain.h"

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/text/TextLayout.h"
#include "localdb/Texts.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"
#include "uikit/people/HeroCard.h"

namespace {

/// The same hero with other stars or at another level.
struct Stage {
    int64_t variant;
    int level;
};

std::array<HeroGain, 3> compare(const Hero& hero, const Stage& before, const Stage& after) {
    const std::vector<Ref<Weapon>> worn = getWorn(hero.getId());
    // Reckoned on a fresh hero, so the real one is not changed. Both stages wear the same pieces,
    // so what differs comes from the stage.
    const auto getValues = [&](const Stage& stage) {
        const Ref<Hero> one = Hero::create();
        one->setNewId(toInt(stage.variant));
        one->setLevel(stage.level);
        one->setInitialGrowth(hero.getInitialGrowth());
        return getCardValues(*one, worn);
    };
    const auto now = getValues(before);
    const auto next = getValues(after);
    // Growth is what he came with, and stays.
    return {{{"emblem/swords.png", Text::SoldierAttack, now[1], next[1]},
             {"emblem/shield.png", Text::SoldierDefence, now[2], next[2]},
             {"emblem/people.png", Text::RankedCommand, now[3], next[3]}}};
}

}  // namespace

std::array<HeroGain, 3> getStarGains(const Hero& hero) {
    return compare(hero, {hero.getNewId(), hero.getLevel()}, {getNextHeroId(hero.getNewId()), hero.getLevel()});
}

std::vector<std::string> describeStarGains(const Hero& hero) {
    // A gain is told from one thirtieth of the present value on: at 300 a gain of 10 counts, 9
    // does not. Multiplying keeps whole-number division from rounding.
    constexpr int kLeast = 30;
    const char* arrow = isReadingFromRight() ? "←" : "→";
    std::vector<std::string> lines;
    for (const HeroGain& gain : getStarGains(hero)) {
        if (kLeast * (gain.next - gain.now) >= gain.now && gain.isGrowing())
            lines.push_back(formatStr("%s %lld %s %lld", TranslateUI(gain.name), gain.now, arrow, gain.next));
    }
    return lines;
}

// Called when the hero already has his new level; before is the one he had.
std::vector<std::string> describeLevelGains(const Hero& hero, int before) {
    std::vector<std::string> lines;
    for (const HeroGain& gain : compare(hero, {hero.getNewId(), before}, {hero.getNewId(), hero.getLevel()})) {
        if (gain.isGrowing()) lines.push_back(formatStr("%s +%lld", TranslateUI(gain.name), gain.next - gain.now));
    }
    return lines;
}
