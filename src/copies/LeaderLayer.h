#pragma once

#include <utility>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"

class CopyDataCfg;

/// Who of the player's heroes shall lead, and against whom. A touch on one chooses him.
class LeaderLayer final : public Layer {
public:
    /// The gates that he shall take, and the kinds of soldiers that he leads there.
    struct Goal {
        std::vector<Ref<CopyDataCfg>> gates;
        std::vector<std::pair<int, int>> soldiers;
    };
    static Ref<LeaderLayer> create(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Goal& goal,
                                   const Callback<Hero*>& chosen) {
        return make<LeaderLayer>(heroes, leader, goal, chosen);
    }
    bool init(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Goal& goal,
              const Callback<Hero*>& chosen);
};
