#pragma once

#include "model/troops/TroopPlan.h"
#include "uikit/lists/CardList.h"

/// Soldiers who stand in no troop yet, one for each kind.
class UngroupTeamListLayer final : public CardList {
public:
    static constexpr const char* kFrame = "figure/spot.png";

    static Ref<UngroupTeamListLayer> create(float width, const Callback<int>& chosen) {
        return make<UngroupTeamListLayer>(width, chosen);
    }
    /// A tap chooses a kind.
    bool init(float width, const Callback<int>& chosen);

    void show(const SoldierCounts& soldiers);

private:
    void fillCard(TableCell* frame, int index);

    std::vector<std::pair<int, int>> m_vecSoldiers;
};
