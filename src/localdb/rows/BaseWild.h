/*
 * Maps the kinds of wild land, keyed by their id, to fields that follow the order of their
 * declaration.
 */
#pragma once

#include "localdb/Row.h"

/// A kind of wild land.
class BaseWild final : public Row {
public:
    static constexpr const char* kTable = "base_wild";
    using Row::Row;

    const Column<int> getId = next();
    static constexpr auto kKey = &BaseWild::getId;
    const Column<int> getType = next();
    const Column<std::string> getName = next();
    const Column<std::string> getDesc = next();
};
