/*
 * Finds a trial opponent by stair and mode together, as a stair can have a row for each mode.
 */
#include "localdb/rows/BaseTrial.h"

#include "base/Search.h"
#include "localdb/RowTable.h"

BaseTrial* BaseTrial::find(int stair, int mode) {
    return findFirst(rowsOf<BaseTrial>().getRows(),
                     [=](const BaseTrial& row) { return row.getLevel() == stair && row.getType() == mode; });
}
