#pragma once

#include <cstdint>
#include <vector>

#include "model/ModelTypes.h"

class HeroX;

struct HeroAdditions {
    float attack = 0;
    float defence = 0;
};
/// What a hero adds to his troop. One without configuration adds nothing.
HeroAdditions getHeroAdditions(const HeroX& hero);
/// What the hero's skills add to his own values.
HeroAdditions getAtribAddToHero(const HeroX& hero);

/// What the owner's house adds to the attack.
float getRaceAddition(RaceType race);
/// What the ground adds for those who defend it.
float getNodeAddition(int nodeId);
/// What the props that the troop carried add.
float getPropAddition(const std::vector<int>& props);
