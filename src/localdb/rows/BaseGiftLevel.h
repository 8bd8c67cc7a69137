/*
 * Binds a row of the level gifts by column name, with prop ids and prop counts in separate fields.
 */
#pragma once

#include "localdb/Row.h"

/// What reaching a lord level earns.
class BaseGiftLevel final : public Row {
public:
    static constexpr const char* kTable = "base_gift_level";
    using Row::Row;

    const Column<int> getLevel = column("Level");
    // Up to four props.
    const Column<int> getProperty1Id = column("Property1Id");
    const Column<int> getProperty2Id = column("Property2Id");
    const Column<int> getProperty3Id = column("Property3Id");
    const Column<int> getProperty4Id = column("Property4Id");
    // Belongs to getProperty1Id: the digit in the name joins each count to its prop, so a pair
    // must be read with the same digit.
    const Column<int> getProperty1Count = column("Property1Count");
    const Column<int> getProperty2Count = column("Property2Count");
    const Column<int> getProperty3Count = column("Property3Count");
    const Column<int> getProperty4Count = column("Property4Count");
};
