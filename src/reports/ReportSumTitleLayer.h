#pragma once

#include "engine/scene/Node.h"
#include "reports/ReportTroops.h"
#include "uikit/maps/BattleSides.h"

class Label;

/// The heading of a side's troops: how many soldiers it had, and how many of them it lost.
class ReportSumTitleLayer final : public Node {
public:
    static Ref<ReportSumTitleLayer> create(BattleSide side, Colours colours, const ReportTroops::Sum& sum) {
        return make<ReportSumTitleLayer>(side, colours, sum);
    }
    bool init(BattleSide side, Colours colours, const ReportTroops::Sum& sum);

private:
    Label* addText(const std::string& text, float x, float end, Color color);
};
