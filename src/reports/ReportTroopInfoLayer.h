#pragma once

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "reports/ReportTroops.h"
#include "uikit/maps/BattleSides.h"

class TableCell;

/// A troop of a report: whose it was, who led it, and what became of each of its teams. A tap on a team tells what its
/// soldiers could do.
class ReportTroopInfoLayer final : public Node {
public:
    /// The troops of the report outlive the row.
    static Ref<ReportTroopInfoLayer> create(const Ref<TroopX>& troop, Colours colours, const ReportTroops& report) {
        return make<ReportTroopInfoLayer>(troop, colours, report);
    }
    bool init(const Ref<TroopX>& troop, Colours colours, const ReportTroops& report);

private:
    bool addHero();
    void addNames(Text task);
    void addTeams();
    void fillTeam(TableCell* cell, int index);
    void callTeam(int index);

    Ref<TroopX> m_pTroopX;
    Colours m_eColours = Colours::Own;
    const ReportTroops* m_pReport = nullptr;
};
