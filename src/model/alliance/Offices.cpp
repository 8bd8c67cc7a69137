/*
 * Looks offices up in two packaged tables. A right is given by a row with the lowest office that
 * has it: a row with 3 lets offices 1 to 3 act, but not 4 and 5.
 */
#include "model/alliance/Offices.h"

#include <algorithm>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseAllianceAuthority.h"
#include "localdb/rows/BaseAllianceOfficial.h"

bool hasRight(int office, AllianceRight right) {
    const auto grants = [=](const Ref<BaseAllianceAuthority>& row) {
        return row->getFuncID() == static_cast<int>(right) && row->getOfficialID() >= office;
    };
    // Unknown is 0 and would pass the comparison with any of the offices, so it has to be ruled
    // out first.
    return office != Office::Unknown && std::ranges::any_of(rowsOf<BaseAllianceAuthority>().getRows(), grants);
}

std::string getOfficeName(int office) {
    const BaseAllianceOfficial* row = rowsOf<BaseAllianceOfficial>().find(office);
    return row != nullptr ? row->getOfficialName() : std::string();
}
