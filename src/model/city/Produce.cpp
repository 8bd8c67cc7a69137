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

int Produce::grow(float allBonuses, float eaten) {
    const Sum factories = sum(m_mapFactories);
    const Sum wild = sum(m_mapWild);
    const float factor = 1 + allBonuses;
    m_iFactoriesPerHour = toInt(std::floor(static_cast<float>(factories.perHour) * factor));
    m_iWildPerHour = toInt(wild.perHour);
    if (m_mapFactories.empty() && m_mapWild.empty()) return 0;
    const float grown = factories.perSecond * factor + wild.perSecond - eaten + m_fRemainder;
    const float whole = std::floor(grown);
    m_fRemainder = grown - whole;
    return toInt(whole);
}
