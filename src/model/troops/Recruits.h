#pragma once

#include "engine/core/Ref.h"

class Troop;

/// A troop at home that a hero leads, and that soldiers can join who follow nobody yet. Null where nobody can.
Ref<Troop> findTroopToFill();
