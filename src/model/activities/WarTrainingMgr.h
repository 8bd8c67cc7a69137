#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

/// Claims what the lessons of the war training bring.
class WarTrainingMgr final : public Object, public SessionSingleton<WarTrainingMgr> {
public:
    /// Lessons count from 0. The function hears the answer's status.
    void reqGetTrainingAward(int lesson, const Callback<int>& answered);
};
