#include "model/city/WorkTime.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/ToInt.h"

int getWorkLeft(int seconds, int64_t beganMillis) {
    const float passed = static_cast<float>(getMillisServer() - beganMillis) / 1000 + 0.5f;
    return std::max(seconds - toInt(passed), 0);
}
