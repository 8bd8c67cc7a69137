#include "model/world/WildLand.h"

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "localdb/VarMgr.h"

int getWildPeriod() {
    constexpr int kHour = 3600;
    constexpr int kDay = 24;
    const int hours = VarMgr::sm_iMaxHoursOfOneOffWild;
    const int64_t now = getMillisServer();
    const int length = (hours < 1 || hours > kDay ? kDay : hours) * kHour;
    return static_cast<int>(now / 1000 - getSecondOfDay(now) % length);
}
