#include "uikit/SortOrders.h"

#include <array>
#include <tuple>

#include "model/config/DataServiceMgr.h"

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

bool attTroopLess(const Ref<Troop>& first, const Ref<Troop>& second) {
    const auto rank = [](const Troop& troop) {
        return std::tuple(troop.getCharactor(), -int64_t{troop.getPopulation()});
    };
    return rank(*first) < rank(*second);
}

bool propsLess(const Ref<BaseProperty>& first, const Ref<BaseProperty>& second) {
    return first->getId() < second->getId();
}

TroopCharactor getTroopCharacter(const std::vector<Ref<Team>>& teams) {
    std::array<int64_t, 3> population{};
    for (const Ref<Team>& team : teams) {
        const Soldier* soldier = DataServiceMgr::sharedInstance().getSoldier(team->getSoldierType());
        if (soldier == nullptr) continue;
        population.at(static_cast<size_t>(Team::getRealType(team->getSoldierType()))) +=
            int64_t{soldier->getPopulation()} * team->getQuantity();
    }
    if (population[2] != 0) return TroopCharactor{2};
    return TroopCharactor{population[0] < population[1] ? 1 : 0};
}
