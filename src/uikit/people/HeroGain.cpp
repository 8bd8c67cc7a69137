#include "uikit/people/HeroGain.h"

#include <algorithm>
#include <span>

#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"
#include "uikit/people/HeroCard.h"
#include "uikit/widgets/Reading.h"

namespace {

using Values = std::array<int64_t, 4>;

/// Whoever is younger looks forward to this level.
constexpr int kGrownUp = 20;

/// With other stars or at another level.
Values getValues(const Hero& hero, int64_t variant, int level) {
    const Ref<Hero> one = Hero::create();
    one->setNewId(toInt(variant));
    one->setLevel(level);
    one->setInitialGrowth(hero.getInitialGrowth());
    return getCardValues(*one, getWorn(hero.getId()));
}

/// Growth is what he came with, and stays.
std::array<HeroGain, 3> compare(const Values& now, const Values& next) {
    return {{{"emblem/swords.png", Text::SoldierAttack, now[1], next[1]},
             {"emblem/shield.png", Text::SoldierDefence, now[2], next[2]},
             {"emblem/command.png", Text::RankedCommand, now[3], next[3]}}};
}

std::string describe(std::span<const HeroGain> all) {
    std::string gains;
    for (const HeroGain& gain : all) {
        if (!gain.isGrowing()) continue;
        if (!gains.empty()) gains += "   ";
        gains += formatStr("%s +%lld", TranslateUI(gain.name), gain.next - gain.now);
    }
    return gains;
}

}  // namespace

std::array<HeroGain, 3> getStarGains(const Hero& hero) {
    return compare(getValues(hero, hero.getNewId(), hero.getLevel()),
                   getValues(hero, getNextHeroId(hero.getNewId()), hero.getLevel()));
}

std::string describeRise(Text name, int64_t now, int64_t next) {
    return formatStr("%s %lld %s %lld", TranslateUI(name), now, getArrow(), next);
}

std::vector<std::string> describeStarGains(const Hero& hero) {
    // Such a part of what he has.
    constexpr int kLeast = 30;
    std::vector<std::string> lines = foretellStarGains(hero);
    if (!lines.empty()) return lines;
    for (const HeroGain& gain : getStarGains(hero)) {
        if (gain.isGrowing() && kLeast * (gain.next - gain.now) >= gain.now)
            lines.push_back(describeRise(gain.name, gain.now, gain.next));
    }
    return lines;
}

std::vector<std::string> foretellStarGains(const Hero& hero) {
    if (hero.getLevel() >= kGrownUp) return {};
    const auto gains =
        compare(getValues(hero, hero.getNewId(), kGrownUp), getValues(hero, getNextHeroId(hero.getNewId()), kGrownUp));
    const std::string later = formatStr(TranslateUI(Text::AtLevel), kGrownUp) + "  " + describe(gains);
    const std::string now = describe(getStarGains(hero));
    return now.empty() ? std::vector{later} : std::vector{TranslateUI(Text::SkillNow) + "  " + now, later};
}

std::string describeGains(const Values& before, const Values& now) {
    return describe(compare(before, now));
}

std::string describeLevelGains(const Hero& hero, int before) {
    return describeGains(getValues(hero, hero.getNewId(), before), getValues(hero, hero.getNewId(), hero.getLevel()));
}
