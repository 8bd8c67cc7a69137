/*
 * Declares a daily card that keeps no state of its own: the base class holds the card and calls
 * claim and showRest when needed.
 */
#pragma once

#include "activities/DailyCardLayer.h"

class getPreciousCardInfo;

/// The supreme card, which pays for ever.
class ActivityZhiZunHuiKui final : public DailyCardLayer {
public:
    static Ref<ActivityZhiZunHuiKui> create() { return make<ActivityZhiZunHuiKui>(); }
    bool init() override;

private:
    void reqGetInfo() override;
    void respGetInfo(const getPreciousCardInfo& card);
    void claim(const Callback<int>& answered) override;
    void showRest(TargetState today) override;
};
