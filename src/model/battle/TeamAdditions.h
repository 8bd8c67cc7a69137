#pragma once

#include <array>

#include "model/battle/FightRules.h"

class TeamX;

/// What the values of a team's soldiers are multiplied by.
struct TeamAdditions {
    float attack = 1;
    // On top of it against these.
    float attackMage = 0;
    float attackCavalry = 0;
    /// Against mages, cavalry, archers and infantry.
    std::array<float, 4> defence{1, 1, 1, 1};
    float speed = 1;

    float get(FightAddType type) const;
    void addToDefence(float addition) {
        for (float& value : defence) value += addition;
    }
};

/// What the owner's technologies add to the attack and the defences of the team.
float getAddTech(const TeamX& team);
/// What they add to its speed.
float getSpeedTech(const TeamX& team);
/// Adds what the skills of the troop's hero do for the team's class.
void addSkills(TeamX& team);
/// Adds what the technologies of the owner's alliance give.
void addTechAlliance(TeamX& team);
