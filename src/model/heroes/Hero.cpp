/*
 * Works out a hero's attributes from his variant's configuration, his level and his rolled growth.
 * The three getters each name two columns of BaseHero and leave the sum to getValue, which finds
 * the row through getBaseHeroEx and scales the increase with calcHeroGrowth.
 */
#include "model/heroes/Hero.h"

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"

namespace {

/// What the hero's kind has at the start, and what his levels and his growth add.
template <class T>
int getValue(const Hero& hero, const Column<T> BaseHero::*increase, const Column<int> BaseHero::*init) {
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (kind == nullptr) return 0;
    const float growth =
        static_cast<float>((kind->*increase)()) * calcHeroGrowth(hero.getNewId(), hero.getInitialGrowth());
    const float grown = growth * static_cast<float>(hero.getLevel());
    return toInt(grown + static_cast<float>((kind->*init)()));
}

}  // namespace

// Variant 723 has grade 2 and star 3, so it takes 5 + 2 = 7 steps of 1.08. The float product is
// rounded at each step, so a single power could give a slightly different growth.
float calcHeroGrowth(int64_t newId, float initialGrowth) {
    const int64_t grade = newId / 10 % 10;
    const int64_t star = newId % 10;
    int64_t steps = grade >= 2 ? 5 * (grade - 1) : 0;
    if (star >= 2) steps += star - 1;
    float growth = initialGrowth;
    for (int64_t i = 0; i < steps; ++i) growth *= 1.08f;
    return growth;
}

Hero::Hero() = default;
Hero::~Hero() = default;

BaseHeroEx* Hero::getBaseHeroEx() const {
    // The row is kept until the variant's id changes. A failed search leaves null behind, so the
    // next call searches and logs again.
    if (m_pBaseHeroEx == nullptr || m_pBaseHeroEx->getNewId() != getNewId()) {
        m_pBaseHeroEx = rowsOf<BaseHeroEx>().find(getNewId());
        if (m_pBaseHeroEx == nullptr) LOG_DEBUG("Have not found BaseHeroEx by specified args~");
    }
    return m_pBaseHeroEx.get();
}

int Hero::getCommand() const {
    return getValue(*this, &BaseHero::getCmdIncrease, &BaseHero::getCmdInit);
}
int Hero::getActtack() const {
    return getValue(*this, &BaseHero::getAtkIncrease, &BaseHero::getAtkInit);
}
int Hero::getDefe() const {
    return getValue(*this, &BaseHero::getDfdIncrease, &BaseHero::getDfdInit);
}
