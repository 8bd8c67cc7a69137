#pragma once

#include <vector>

#include "base/SessionSingleton.h"
#include "model/city/NeedResource.h"

/// A city has several of these, each with a level of its own.
bool hasMany(int type);

/// What the next levels of the main city's buildings take, so that the player can be told which one he can afford.
class UpgradeNeeds : public Object, public SessionSingleton<UpgradeNeeds> {
public:
    /// The lowest of the buildings of a type; null when the city has none.
    NeedResource* getNeedResourceByType(int type);
    /// A building shows its next level. A lower one than known changes nothing.
    void setNeedResource(const Ref<NeedResource>& need);

private:
    void initUpgradeCache();

    std::vector<Ref<NeedResource>> m_vecNeeds;
};
