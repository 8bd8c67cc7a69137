#pragma once

#include "localdb/Row.h"

/// The lord level that opens a trial stair.
class BaseTrialRequire final : public Row {
public:
    static constexpr const char* kTable = "base_trial_require";
    using Row::Row;

    const Column<int> getId = next();
    static constexpr auto kKey = &BaseTrialRequire::getId;
    const Column<int> getRoleLv = next();
};
