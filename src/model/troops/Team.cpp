/*
 * Sorts a soldier type into one of three groups by its kind, with spies decided before anything
 * else.
 */
#include "model/troops/Team.h"

#include "model/ModelTypes.h"

int Team::getRealType(int soldierType) {
    const SoldierKind kind{soldierType};
    if (kind.isSpy()) return 2;
    const bool isFighter = kind.isOfAnyHouse() && kind.grade() == 1 && kind.soldierClass() >= 2 &&
                           kind.soldierClass() <= 5 && soldierType % 10 == 0;
    return isFighter ? 1 : 0;
}
