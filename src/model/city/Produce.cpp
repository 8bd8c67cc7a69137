/*
 * Turns the hourly yields of factories and wild nodes into totals per hour and whole units per
 * second, with the bonuses applied to the factories alone.
 */
#include "model/city/Produce.h"

#include <cmath>

#include "base/ToInt.h"

namespace {

struct Sum {
    int64_t perHour = 0;
    float perSecond = 0;
};

template <class Sources>
Sum sum(const Sources& sources) {
    Sum sum;
    for (const auto& [id, perHour] : sources) {
        sum.perHour += perHour;
        sum.perSecond += static_cast<float>(perHour) / 3600;
    }
    return sum;
}

}  // namespace

void Produce::reckon(float allBonuses) {
    m_iFactoriesPerHour = toInt(std::floor(static_cast<float>(sum(m_mapFactories).perHour) * (1 + allBonuses)));
    m_iWildPerHour = toInt(sum(m_mapWild).perHour);
}

int Produce::grow(float allBonuses, float eaten) {
    reckon(allBonuses);
    if (m_mapFactories.empty() && m_mapWild.empty()) return 0;
    const float factories = sum(m_mapFactories).perSecond * (1 + allBonuses);
    const float grown = factories + sum(m_mapWild).perSecond - eaten + m_fRemainder;
    const float whole = std::floor(grown);
    // Carries the fraction over: 1.5 a second brings 1, then 2. A loss of 0.25 takes 1 and leaves
    // 0.75.
    m_fRemainder = grown - whole;
    return toInt(whole);
}
