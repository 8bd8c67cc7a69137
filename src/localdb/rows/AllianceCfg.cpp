/*
 * Finds the limits and costs of an alliance by its level, the table's key.
 */
#include "localdb/rows/AllianceCfg.h"

#include "localdb/RowTable.h"

Ref<AllianceCfg> AllianceCfg::create(int allianceLevel) {
    return rowsOf<AllianceCfg>().find(allianceLevel);
}
