/*
 * Finds a building slot's place by comparing type and index together, since the index alone
 * repeats from type to type.
 */
#include "localdb/rows/BaseBuildLoc.h"

#include "base/Search.h"
#include "localdb/RowTable.h"

Point getCoordByType(int buildingType, int index) {
    const BaseBuildLoc* slot = findFirst(rowsOf<BaseBuildLoc>().getRows(), [=](const BaseBuildLoc& row) {
        return row.getType() == buildingType && row.getIdx() == index;
    });
    return slot != nullptr ? Point{slot->getX(), slot->getY()} : Point{};
}
