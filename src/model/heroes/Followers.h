#pragma once

#include "model/guide/MissionIds.h"

// With each star of a young lord's hero some men want to follow him, the more the more it costs, if there are beds for
// all of them: they lie in the bag until he leads them.

inline constexpr int countMenForStar(int souls) {
    constexpr int kSoulsForMan = 4;
    return souls / kSoulsForMan;
}
/// With the first one. Nobody else sends so many at once.
inline constexpr int kFewestMenForStar = 10;
/// As which prop they come.
inline constexpr int kMenForStarProp = 15023;
inline constexpr int kMenForStar = 123050;

/// A grown lord has thousands, and wouldn't notice.
inline constexpr bool drawFollowers(int lordLevel) {
    return lordLevel <= kLastGuidedLevel;
}
