#include "welfare/WelfareScreens.h"

void registerWelfareScreens() {}
