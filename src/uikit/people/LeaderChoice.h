#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"
#include "model/troops/TroopCounts.h"

/// Soldiers have come: the player says who leads them, and sees how many each hero has, and how many he would have.
/// Whoever closes the window lets them hold the gate.
class LeaderChoice final : public Layer {
public:
    /// Of the heroes he sees the first ones.
    static Ref<LeaderChoice> create(const SoldierCounts& newcomers, const std::vector<Ref<Hero>>& heroes) {
        return make<LeaderChoice>(newcomers, heroes);
    }
    bool init(const SoldierCounts& newcomers, const std::vector<Ref<Hero>>& heroes);

private:
    void addNewcomers(Node& panel);
    void addHero(Node& panel, const Ref<Hero>& hero, float x, float width);
    void callChoose(const Ref<Hero>& hero);
    void callClose();

    SoldierCounts m_mapNewcomers;
};
