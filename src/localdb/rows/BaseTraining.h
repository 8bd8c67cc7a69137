#pragma once

#include "localdb/Row.h"

/// A way to train a hero.
class BaseTraining final : public Row {
public:
    static constexpr const char* kTable = "base_training";
    using Row::Row;

    /// 0 costs coins, others diamonds.
    const Column<int> getPayKind = next();
    const Column<int> getHours = next();
    const Column<int> getCost = next();
};
