#pragma once

class Troop;

// Whoever is injured still belongs to his troop. Once he is up again he goes back to it, as soon as it is at home and
// as far as its hero can lead him.

/// So many of its soldiers lie in the infirmary now.
void noteInjured(const Troop& troop, int soldierType, int count);
/// So many are up again, and at home. Those who have no troop any more are newcomers.
void returnToTroops(int soldierType, int count);
