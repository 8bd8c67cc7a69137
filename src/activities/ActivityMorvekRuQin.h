#pragma once

#include "activities/ActivityCSUILayer.h"

/// Tells of Morvek's invasion, and what can be won against him.
class ActivityMorvekRuQin final : public ActivityCSUILayer {
public:
    static Ref<ActivityMorvekRuQin> create() { return make<ActivityMorvekRuQin>(); }
    bool init() override;
};
