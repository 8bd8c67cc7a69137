#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"

/// Who of the player's heroes shall lead, and against whom. A touch on one chooses him.
class LeaderLayer final : public Layer {
public:
    /// Where he goes: what it is called, its picture, and how strong those are who wait there.
    struct Goal {
        std::string name;
        std::string picture;
        int strength;
    };
    static Ref<LeaderLayer> create(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Goal& goal,
                                   const Callback<Hero*>& chosen) {
        return make<LeaderLayer>(heroes, leader, goal, chosen);
    }
    bool init(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Goal& goal,
              const Callback<Hero*>& chosen);
};
