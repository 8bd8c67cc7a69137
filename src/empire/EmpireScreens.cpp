#include "empire/EmpireScreens.h"

void registerEmpireScreens() {}
