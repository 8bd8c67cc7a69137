#include "sandbox/world/subjects.h"

void addTrials(World& /*world*/) {}
