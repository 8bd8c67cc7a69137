/*
 * Reads the translations with a query of its own instead of going through rowsOf.
 */
#include "localdb/rows/BaseTranslate.h"

std::vector<Ref<BaseTranslate>> BaseTranslate::getBaseTranslateArray() {
    return readRows<BaseTranslate>("SELECT * FROM base_translate;");
}
