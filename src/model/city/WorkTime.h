#pragma once

#include <cstdint>

/// The seconds that a work still takes which the server has begun at this moment.
int getWorkLeft(int seconds, int64_t beganMillis);
