#pragma once

#include "engine/core/Ref.h"

class Troop;

/// A troop at home that a hero leads, and that soldiers can join who follow nobody yet. Null where nobody can.
Ref<Troop> findTroopToFill();
/// One at home that nobody leads, and that isn't there to scout. Null where each has its hero.
Ref<Troop> findTroopWithoutHero();
