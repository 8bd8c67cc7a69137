#pragma once

#include <array>
#include <map>

#include "model/battle/FightRules.h"

class HeroX;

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
    void add(float toAttack, float toDefence) {
        attack += toAttack;
        addToDefence(toDefence);
    }
};

/// The level of each technology of a troop's owner and his alliance.
using TechLevels = std::map<int, int>;

/// What the owner's technology for the soldiers' class gives to attack and defence alike.
float getTechAddition(int soldierType, const TechLevels& techs);

// They add to what a team of soldiers has.

/// What the owner's technologies give to attack, defence and speed.
void addTech(TeamAdditions& additions, int soldierType, const TechLevels& techs);
/// What the skills of the troop's hero do for the soldiers' class.
void addSkills(TeamAdditions& additions, int soldierType, const HeroX& hero);
/// What the technologies of the owner's alliance give.
void addTechAlliance(TeamAdditions& additions, const TechLevels& techs);
