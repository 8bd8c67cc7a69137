#pragma once

#include "localdb/Row.h"

/// What a level of an alliance technology costs.
class BaseAllianceTechUpgrade final : public Row {
public:
    static constexpr const char* kTable = "base_AllianceTechUpgrade";
    using Row::Row;

    const Column<int> getCoinCosts = column("coincosts");
};
