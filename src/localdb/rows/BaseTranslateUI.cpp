/*
 * Reads the interface texts with a query of its own instead of going through rowsOf.
 */
#include "localdb/rows/BaseTranslateUI.h"

std::vector<Ref<BaseTranslateUI>> BaseTranslateUI::getBaseTranslateUIArray() {
    return readRows<BaseTranslateUI>("SELECT * FROM base_translateUI;");
}
