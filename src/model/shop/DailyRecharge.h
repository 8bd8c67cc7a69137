#pragma once

#include "base/SessionSingleton.h"
#include "model/shop/Property.h"

/// What the player has recharged today, and the event that rewards it.
class DailyRecharge : public Object, public SessionSingleton<DailyRecharge> {
public:
    /// The event's rewards.
    RECORDS(Property, PropsArrForRecharge)
    /// Server milliseconds; 0 without an event.
    FIELD(int64_t, DailyRechargeEventExpireTime)
    /// What the event asks for.
    FIELD(int, DailyEventRechargeMoney, 1)
    FIELD(int, DailyRechargedSum)
    /// The diamonds of the pack that was paid for last.
    FIELD(int, LastPack)
};
