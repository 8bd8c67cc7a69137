#pragma once

#include "sandbox/world/Lord.h"

// How often a lord does something, as the login counts it.

/// What is free so many times. With each period one comes back.
struct FreeAction {
    int counter;
    int most;
    int64_t period;
};
int countFree(Lord& lord, const FreeAction& action, int64_t now);
void useFree(Lord& lord, const FreeAction& action, int64_t now);
/// One more, bought or given.
void addFree(Lord& lord, const FreeAction& action, int64_t now);

int countToday(Lord& lord, int action, int64_t now);
void countOneMore(Lord& lord, int action, int64_t now);
