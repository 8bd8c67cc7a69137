/*
 * Binds its columns by position with next(), not by name, so the order of the fields matters.
 */
#pragma once

#include "localdb/Row.h"

/// A recharge package.
class GoodsCfg final : public Row {
public:
    static constexpr const char* kTable = "goods";
    using Row::Row;

    const Column<int> getId = next();
    const Column<float> getPrice = next();
    const Column<int> getCount = next();
    const Column<int> getAddition = next();
};
