/*
 * Derives a hero's command, attack and defence from his configuration, level and growth. The three
 * getters find the hero's kind through getBaseHeroEx and pass its figures to grow; without a kind
 * they give 0.
 */
#include "model/records/Hero.h"

#include "base/BMLog.h"

// The last digit of the id is the star, the one before it the grade. An id ending in 23 gives 5 *
// (2 - 1) + (3 - 1) = 7 steps, each adding 8 percent.
float calcHeroGrowth(int64_t newId, float initialGrowth) {
    const int64_t grade = newId / 10 % 10;
    const int64_t star = newId % 10;
    int64_t steps = grade >= 2 ? 5 * (grade - 1) : 0;
    if (star >= 2) steps += star - 1;
    float growth = initialGrowth;
    for (int64_t i = 0; i < steps; ++i) growth *= 1.08f;
    return growth;
}

// Looks the row up again when the id has changed, for instance after a new star. A row that was
// set from outside stays whatever the id.
BaseHeroEx* Hero::getBaseHeroEx() const {
    if (m_bIsFixed) return m_pBaseHeroEx.get();
    if (m_pBaseHeroEx == nullptr || m_pBaseHeroEx->getNewId() != getNewId()) {
        m_pBaseHeroEx = BaseHeroEx::create(getNewId());
        if (m_pBaseHeroEx == nullptr) LOG_DEBUG("Have not found BaseHeroEx by specified args~");
    }
    return m_pBaseHeroEx.get();
}

void Hero::setBaseHeroEx(const Ref<BaseHeroEx>& configuration) {
    m_pBaseHeroEx = configuration;
    m_bIsFixed = true;
}

// The fraction is cut off only at the end: an increase of 3, growth 1.5, level 5 and init 20 give
// 42.5, so 42.
int Hero::grow(int64_t increase, int init) const {
    const float growth = static_cast<float>(increase) * calcHeroGrowth(getNewId(), getInitialGrowth());
    const float grown = growth * static_cast<float>(getLevel());
    return static_cast<int>(grown + static_cast<float>(init));
}

int Hero::getCommand() const {
    const BaseHeroEx* variant = getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    return kind != nullptr ? grow(kind->getCmdIncrease(), kind->getCmdInit()) : 0;
}

int Hero::getActtack() const {
    const BaseHeroEx* variant = getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    return kind != nullptr ? grow(kind->getAtkIncrease(), kind->getAtkInit()) : 0;
}

int Hero::getDefe() const {
    const BaseHeroEx* variant = getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    return kind != nullptr ? grow(kind->getDfdIncrease(), kind->getDfdInit()) : 0;
}
