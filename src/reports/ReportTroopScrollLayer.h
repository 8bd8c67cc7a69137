#pragma once

#include "engine/views/TableView.h"
#include "reports/ReportTroops.h"
#include "uikit/maps/BattleSides.h"

/// All troops of a report: the attackers below their heading, then the defenders below theirs; the other way round
/// where scouts have seen them.
class ReportTroopScrollLayer final : public TableView {
public:
    static Ref<ReportTroopScrollLayer> create(const ReportTroops& troops, bool isReaderAttacking, Size size) {
        return make<ReportTroopScrollLayer>(troops, isReaderAttacking, size);
    }
    bool init(const ReportTroops& troops, bool isReaderAttacking, Size size);
    /// With which all of it is in sight.
    static float getWholeHeight(const ReportTroops& troops);

private:
    void fillRow(TableCell* row, int index);
    Colours getColours(BattleSide side) const {
        return ::getColours(side, m_bReaderAttacks ? BattleSide::Attack : BattleSide::Defence);
    }

    ReportTroops m_oTroops;
    bool m_bReaderAttacks = false;
    TroopList m_vecAttackers;
    TroopList m_vecDefenders;
};
