#include "sandbox/world/subjects.h"

void addHeroes(World& /*world*/) {}
