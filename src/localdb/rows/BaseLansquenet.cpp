/*
 * Scans the rows for the first that matches both chapter and difficulty, since neither number
 * alone picks an offer.
 */
#include "localdb/rows/BaseLansquenet.h"

#include "base/Search.h"
#include "localdb/RowTable.h"

Ref<BaseLansquenet> BaseLansquenet::createWithId(int chapter, int difficulty) {
    return findFirst(rowsOf<BaseLansquenet>().getRows(),
                     [=](const BaseLansquenet& row) { return row.getId() == chapter && row.getType() == difficulty; });
}
