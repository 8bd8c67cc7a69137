#include "localdb/TranslateTables.h"

#include "base/BMLog.h"
#include "localdb/SqlFunctions.h"
#include "localdb/rows/BaseTranslate.h"

void translateTables(Language language) {
    using Text = const Column<std::string> BaseTranslate::*;
    static constexpr Text kTexts[] = {&BaseTranslate::getCh, &BaseTranslate::getEn, &BaseTranslate::getTw,
                                      &BaseTranslate::getSa, &BaseTranslate::getVn};
    const int index = static_cast<int>(language) - 1;
    if (index < 0 || index >= static_cast<int>(std::size(kTexts))) {
        LOG_ERROR("Language Error");
        return;
    }
    database().execute("BEGIN;");
    for (const Ref<BaseTranslate>& row : BaseTranslate::getBaseTranslateArray()) {
        updateData(row->getTName(), {{row->getFName(), (row.get()->*kTexts[index])()}},
                   {{row->getRow(), std::to_string(row->getRowID())}});
    }
    database().execute("COMMIT;");
    database().beginEdition();
}
