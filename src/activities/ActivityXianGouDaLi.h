#pragma once

#include "activities/ActivityCSUILayer.h"

/// Tells of packs that can be bought for a short time. They aren't on sale yet.
class ActivityXianGouDaLi final : public ActivityCSUILayer {
public:
    static Ref<ActivityXianGouDaLi> create() { return make<ActivityXianGouDaLi>(); }
    bool init() override;
};
