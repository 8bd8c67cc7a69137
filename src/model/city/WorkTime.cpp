/*
 * Takes the server time passed since the start off the work's length, and stops at 0.
 */
#include "model/city/WorkTime.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/ToInt.h"

int getWorkLeft(int seconds, int64_t beganMillis) {
    const float passed = static_cast<float>(getMillisServer() - std::max<int64_t>(beganMillis, 0)) / 1000 + 0.5f;
    return toInt(std::max<int64_t>(int64_t{seconds} - toInt(passed), 0));
}
