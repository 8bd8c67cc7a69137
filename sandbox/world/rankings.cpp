#include "sandbox/world/subjects.h"

void addRankings(World& /*world*/) {}
