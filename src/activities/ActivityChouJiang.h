#pragma once

#include "activities/ActivityCSUILayer.h"

class getLotteryInfo;

/// The treasure feast: when it takes place, and the way to the treasure draw.
class ActivityChouJiang final : public ActivityCSUILayer {
public:
    static Ref<ActivityChouJiang> create() { return make<ActivityChouJiang>(); }
    bool init() override;

private:
    void reqGetInfo() override;
    void respGetInfo(const getLotteryInfo& feast);
    /// The finest ones that wait at the draw.
    void showPrizes(int status);
    void callDraw();
};
