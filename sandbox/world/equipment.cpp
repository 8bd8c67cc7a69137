#include "sandbox/world/subjects.h"

void addEquipment(World& /*world*/) {}
