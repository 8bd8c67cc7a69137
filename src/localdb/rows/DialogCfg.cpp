/*
 * Picks the text for a status code from the dialog table in one pass over its rows.
 */
#include "localdb/rows/DialogCfg.h"

#include "localdb/RowTable.h"

std::string getDialogInfoByStatusCode(int statusCode, DialogType& type) {
    // Unknown is the highest value, so it serves as the starting bound. Rows of types 3, 1, 1 give
    // 3, then 1; the equal one is skipped and the first text stays.
    type = DialogType::Unknown;
    std::string text;
    for (const Ref<DialogCfg>& row : rowsOf<DialogCfg>().getRows()) {
        // Of several texts for one code the one of the lowest type counts.
        const auto rowType = static_cast<DialogType>(row->getMsgType());
        if (row->getStatusCode() != statusCode || rowType < DialogType::Logged || rowType >= type) continue;
        type = rowType;
        text = row->getMsgInfo();
    }
    return text;
}

std::string getDialogInfoByStatusCode(int statusCode) {
    DialogType type{};
    return getDialogInfoByStatusCode(statusCode, type);
}
