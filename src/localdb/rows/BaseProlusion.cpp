/*
 * Hands out the prologue's rows unfiltered and unsorted, as lines are found by position.
 */
#include "localdb/rows/BaseProlusion.h"

#include "localdb/RowTable.h"

std::vector<Ref<BaseProlusion>> BaseProlusion::getAllProlusion() {
    return rowsOf<BaseProlusion>().getRows();
}
