/*
 * Copies the texts of one language into the columns that the BaseTranslate rows point to. Each row
 * names a table, a field, a key column and a key, from which an UPDATE is built. All updates run
 * between one BEGIN and COMMIT, and beginEdition() follows once they are through.
 */
#include "localdb/TranslateTables.h"

#include <fmt/format.h>

#include <memory>

#include "base/BMLog.h"
#include "localdb/DBConnector.h"
#include "localdb/rows/BaseTranslate.h"

void translateTables(Language language) {
    using Text = const Column<std::string> BaseTranslate::*;
    static constexpr Text kTexts[] = {&BaseTranslate::getCh, &BaseTranslate::getEn, &BaseTranslate::getTw,
                                      &BaseTranslate::getSa, &BaseTranslate::getVn};
    // Languages count from 1 and the array from 0: Arabic, 4, picks kTexts[3], getSa.
    const int index = static_cast<int>(language) - 1;
    if (index < 0 || index >= static_cast<int>(std::size(kTexts))) {
        LOG_ERROR("Language Error");
        return;
    }
    database().execute("BEGIN;");
    // The rows of a column follow one another.
    std::string sql;
    std::unique_ptr<Statement> update;
    for (const Ref<BaseTranslate>& row : BaseTranslate::getBaseTranslateArray()) {
        const std::string column = row->getFName();
        // ?1 stands twice but is bound once. IS NOT also holds for NULL, so missing texts are
        // filled and equal ones left untouched.
        const std::string needed = fmt::format("UPDATE {0} SET {1}=?1 WHERE {2}=?2 AND {1} IS NOT ?1;", row->getTName(),
                                               column, row->getRow());
        // Compiles only when the SQL changes. The first row differs from the empty sql, so update
        // is set before its first use.
        if (sql != needed) update.reset(new Statement(database().query(sql = needed)));
        // Must live until the step below, as the binding holds only its address.
        const std::string key = std::to_string(row->getRowID());
        const SqlValue values[] = {(row.get()->*kTexts[index])(), key};
        update->restart(values);
        update->next();
    }
    // Finalises the last statement, so that none is open at the COMMIT.
    update = nullptr;
    database().execute("COMMIT;");
    database().beginEdition();
}
