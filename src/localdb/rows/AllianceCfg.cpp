#include "localdb/rows/AllianceCfg.h"

Ref<AllianceCfg> AllianceCfg::create(int allianceLevel) {
    // Of two rows for one level the later one counts.
    const auto rows = readRows<AllianceCfg>("SELECT * FROM base_Alliance WHERE AllianceLevel=?;", {allianceLevel});
    return rows.empty() ? nullptr : rows.back();
}
