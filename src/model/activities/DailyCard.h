#pragma once

#include "engine/core/Callback.h"

// What the cards for money pay their holders each day. The server told before how many diamonds that are.

void claimMonthCard(int diamonds, const Callback<int>& answered);
void claimSupremeCard(int diamonds, const Callback<int>& answered);
