#include "localdb/rows/BaseLansquenet.h"

Ref<BaseLansquenet> BaseLansquenet::createWithId(int chapter, int difficulty) {
    return readRow<BaseLansquenet>("SELECT * FROM base_lansquenet WHERE id=? AND type=?;", {chapter, difficulty});
}
