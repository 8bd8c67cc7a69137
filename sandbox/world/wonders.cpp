#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

void addWonders(World& /*world*/) {}
