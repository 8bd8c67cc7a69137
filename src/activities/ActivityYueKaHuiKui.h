#pragma once

#include "activities/DailyCardLayer.h"

class getMoonCardInfo;

/// The month card. It tells how many days are left, and warns before the last one.
class ActivityYueKaHuiKui final : public DailyCardLayer {
public:
    static Ref<ActivityYueKaHuiKui> create() { return make<ActivityYueKaHuiKui>(); }
    bool init() override;

private:
    void reqGetInfo() override;
    void respGetInfo(const getMoonCardInfo& card);
    void claim(const Callback<int>& answered) override;
    void showRest(TargetState today) override;

    int64_t m_lExpiry = 0;
};
