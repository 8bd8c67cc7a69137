#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"

/// Who of the player's heroes shall lead. A touch on one chooses him.
class LeaderLayer final : public Layer {
public:
    static Ref<LeaderLayer> create(const std::vector<Ref<Hero>>& heroes, const Hero* leader,
                                   const Callback<Hero*>& chosen) {
        return make<LeaderLayer>(heroes, leader, chosen);
    }
    bool init(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Callback<Hero*>& chosen);
};
