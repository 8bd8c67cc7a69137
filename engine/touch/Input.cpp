#include "engine/touch/Input.h"

void readInput() {}
