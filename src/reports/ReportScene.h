#pragma once

#include <optional>
#include <string>

#include "engine/render/Sprite.h"
#include "reports/ReportTroops.h"
#include "uikit/maps/WildLook.h"
#include "uikit/people/SoldierLooks.h"

struct ReportResult;

/// How both sides of a report met: their leaders and soldiers face each other, and below them stand their names, with
/// what they lost. Attackers stand on the left in all languages.
class ReportScene final : public Node {
public:
    struct Options {
        const ReportTroops& troops;
        const ReportResult& result;
        /// Of the castle behind those who defended its wall.
        std::optional<Colours> roofs = {};
        /// The picture of what they fought for, if it stands there.
        std::string place = {};
        FieldLook look = FieldLook::Meadow;
    };
    static Ref<ReportScene> create(const Options& options, Size size) { return make<ReportScene>(options, size); }
    bool init(const Options& options, Size size);

    /// Where somebody stands: shares of the width from his side's own edge, and of the field's height.
    struct Spot {
        Point at;
        float height;
    };

private:
    void addGround(BattleSide side, const Options& options);
    /// Whoever took it has set it on fire.
    void burnCity();
    void addSide(BattleSide side, const Options& options);
    /// Null where there is no such picture.
    Sprite* addFigure(BattleSide side, const std::string& picture, const Spot& spot);
    /// Large, among his men or apart from them.
    void addLeader(BattleSide side, const Options& options, const TroopX& troop);
    /// Below them: whose they are, and how many have fallen.
    void addLosses(BattleSide side, const Options& options, const TroopList& troops);
    /// How many of them are left, on a bar that is as long as they were many.
    static void addLeft(Node& field, BattleSide side, Colours colours, int64_t left, int64_t all, int64_t most);
    void addSoldiers(BattleSide side, const Options& options, const TroopList& troops);
};
