#pragma once

class HeroX;
class TroopX;

/// What a troop's hero adds. A hero without configuration adds nothing.
void calcAddHero(TroopX& troop);
/// What the owner's house adds.
void calcAddRace(TroopX& troop);
/// What the ground adds for those who defend it.
void calcAddNode(TroopX& troop);
/// What the items that the troop carried add.
void calcAddBuff(TroopX& troop);

struct HeroAdditions {
    float attack = 0;
    float defence = 0;
};
/// What the hero's skills add to its own values.
HeroAdditions getAtribAddToHero(const HeroX& hero);
