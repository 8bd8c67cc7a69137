#pragma once

#include "engine/core/Ref.h"

class Troop;

/// Whether soldiers who follow nobody yet can join a troop: it is at home, and its hero could lead more.
bool canTakeMore(const Troop& troop);
/// The first such troop. Null where nobody can.
Ref<Troop> findTroopToFill();
/// One at home that nobody leads, and that isn't there to scout. Null where each has its hero.
Ref<Troop> findTroopWithoutHero();
