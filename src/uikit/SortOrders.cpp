/*
 * Orders for lists of heroes and troops. The hero orders compare with "greater than", so the
 * larger value leads, while the troop order runs upwards. Equal strength falls back to the general
 * hero order, and the search for the strongest hero uses that same order, so it agrees with a list
 * sorted by strength.
 */
#include "uikit/SortOrders.h"

#include <algorithm>
#include <tuple>

#include "model/DataModel.h"

bool attLess(const Ref<Hero>& first, const Ref<Hero>& second) {
    return first->getActtack() > second->getActtack();
}

bool heroLess(const Ref<Hero>& first, const Ref<Hero>& second) {
    const auto rank = [](const Hero& hero) {
        // Fields count from left to right: a later one decides only when all before it are equal.
        return std::tuple(hero.getNewId() % 100, hero.getLevel(),
                          calcHeroGrowth(hero.getNewId(), hero.getInitialGrowth()), hero.getMillisRecruit());
    };
    return rank(*first) > rank(*second);
}

bool strongerLess(const Ref<Hero>& first, const Ref<Hero>& second) {
    const auto getStrength = [](const Hero& hero) { return hero.getActtack() + hero.getDefe(); };
    const int ahead = getStrength(*first) - getStrength(*second);
    return ahead != 0 ? ahead > 0 : heroLess(first, second);
}

bool isStrongest(const Hero& hero) {
    const auto& all = DataModel::sharedInstance()->getHeroArray();
    // The least element is the one that comes first, hence the strongest. Addresses are compared,
    // so a copy of a hero doesn't match.
    return all.size() > 1 && std::ranges::min_element(all, strongerLess)->get() == &hero;
}

bool attTroopLess(const Ref<Troop>& first, const Ref<Troop>& second) {
    const auto rank = [](const Troop& troop) {
        // Negated, so that 500 men come before 300 although the order runs upwards.
        return std::tuple(troop.getCharactor(), -int64_t{troop.getPopulation()});
    };
    return rank(*first) < rank(*second);
}
