#include "sandbox/world/subjects.h"

void addTroops(World& /*world*/) {}
