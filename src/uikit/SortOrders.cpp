#include "uikit/SortOrders.h"

#include <tuple>

bool attLess(const Ref<Hero>& first, const Ref<Hero>& second) {
    return first->getActtack() > second->getActtack();
}

bool heroLess(const Ref<Hero>& first, const Ref<Hero>& second) {
    const auto rank = [](const Hero& hero) {
        return std::tuple(hero.getNewId() % 100, hero.getLevel(),
                          calcHeroGrowth(hero.getNewId(), hero.getInitialGrowth()), hero.getMillisRecruit());
    };
    return rank(*first) > rank(*second);
}

bool leaderLess(const Ref<Hero>& first, const Ref<Hero>& second) {
    if (first->getIsGroup() != second->getIsGroup()) return first->getIsGroup();
    return heroLess(first, second);
}

bool attTroopLess(const Ref<Troop>& first, const Ref<Troop>& second) {
    const auto rank = [](const Troop& troop) {
        return std::tuple(troop.getCharactor(), -int64_t{troop.getPopulation()});
    };
    return rank(*first) < rank(*second);
}
