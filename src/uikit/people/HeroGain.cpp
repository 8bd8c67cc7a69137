/*
 * Works out what a hero gains from one more star or from new levels, and puts it into words. Each
 * comparison builds two sets of card values, pairs them as now and next, and yields either a list
 * or text. The star functions drop gains that are small beside what he has; the others tell
 * whatever has grown.
 */
#include "uikit/people/HeroGain.h"

#include <algorithm>
#include <iterator>
#include <span>

#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"
#include "uikit/people/Followers.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/Recruits.h"
#include "uikit/widgets/Reading.h"

namespace {

using Values = std::array<int64_t, 4>;

/// With other stars or at another level.
Values getValues(const Hero& hero, int64_t variant, int level) {
    // A scratch hero takes the variant and level asked for, while the initial growth and the worn
    // pieces come from the real one. So two results differ by nothing but variant and level, and
    // the real hero stays untouched.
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
        // The gap is tied to the text so far, not to the index, so a skipped first value leaves no
        // leading blanks.
        if (!gains.empty()) gains += "   ";
        gains += formatStr("%s +%lld", TranslateUI(gain.name), gain.next - gain.now);
    }
    return gains;
}

}  // namespace

std::vector<HeroGain> getStarGains(const Hero& hero) {
    // Such a part of what he has.
    constexpr int kLeast = 30;
    const auto next = getNextHeroId(hero.getNewId());
    std::vector<HeroGain> gains;
    // Kept from a thirtieth of the present value upwards. At 70 a gain of 3 passes, as 30 × 3 =
    // 90, but 2 gives only 60. Multiplying avoids the rounding of a division. At 0 the product
    // test holds even without a gain, so isGrowing must be asked too.
    std::ranges::copy_if(
        compare(getValues(hero, hero.getNewId(), hero.getLevel()), getValues(hero, next, hero.getLevel())),
        std::back_inserter(gains),
        [](const HeroGain& gain) { return gain.isGrowing() && kLeast * (gain.next - gain.now) >= gain.now; });
    return gains;
}

std::string describeRise(Text name, int64_t now, int64_t next) {
    return formatStr("%s %lld %s %lld", TranslateUI(name), now, getArrow(), next);
}

std::vector<std::string> describeStarGains(const Hero& hero) {
    // Followers take precedence: their single line replaces the gains, which are then not worked
    // out.
    if (const int comers = countFollowers(hero); comers > 0)
        return {canFollow(hero, comers) ? describeJoining(comers, getHeroName(hero.getNewId()))
                                        : formatStr(TranslateUI(Text::TakeAlong), comers)};
    std::vector<std::string> lines;
    for (const HeroGain& gain : getStarGains(hero)) lines.push_back(describeRise(gain.name, gain.now, gain.next));
    return lines;
}

std::string describeGains(const Values& before, const Values& now) {
    return describe(compare(before, now));
}

// Both sides use his present variant and pieces, so only the levels count. The same level twice
// gives an empty text.
std::string describeLevelGains(const Hero& hero, int before) {
    return describeGains(getValues(hero, hero.getNewId(), before), getValues(hero, hero.getNewId(), hero.getLevel()));
}
