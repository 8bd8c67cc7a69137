#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "reports/ReportTroops.h"
#include "uikit/maps/WildLook.h"

struct ReportResult;

/// How both sides of a report met: their leaders and soldiers face each other, and below them stand their names, with
/// what they lost. Attackers stand on the left in all languages.
class ReportScene final : public Node {
public:
    /// Whoever defended a wall stands before it.
    struct Options {
        const ReportTroops& troops;
        const ReportResult& result;
        bool isWalled = false;
        /// The picture of what they fought for, if it stands there.
        std::string place = {};
        FieldLook look = FieldLook::Meadow;
    };
    static Ref<ReportScene> create(const Options& options, Size size) { return make<ReportScene>(options, size); }
    bool init(const Options& options, Size size);

private:
    void addGround(BattleSide side, const Options& options);
    void addSide(BattleSide side, const Options& options);
    /// Large, in front of his men.
    void addLeader(BattleSide side, const Options& options, const TroopX& troop);
    /// Below them: whose they are, and how many of them are left.
    void addLosses(BattleSide side, const Options& options, const TroopList& troops);
    void addSoldiers(BattleSide side, const Options& options, const TroopList& troops);
};
