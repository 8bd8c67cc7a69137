#pragma once

#include "activities/ActivityCSUILayer.h"

/// The contest for the three lands: who their lords are, what they enjoy, and when it begins or ends.
class ActivityZhuHouZhengXiong final : public ActivityCSUILayer {
public:
    static Ref<ActivityZhuHouZhengXiong> create() { return make<ActivityZhuHouZhengXiong>(); }
    bool init() override;

private:
    void reqGetInfo() override;
    void respGetInfo(int status);
    void initUIData();
    void showContest();
};
