#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

void addGarrisons(World& /*world*/) {}
