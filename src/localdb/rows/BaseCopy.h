/*
 * Describes a chapter row of base_copy_select, with its columns asked for by name and Id as the
 * key.
 */
#pragma once

#include "localdb/Row.h"

/// A chapter of copies.
class BaseCopy final : public Row {
public:
    static constexpr const char* kTable = "base_copy_select";
    using Row::Row;

    const Column<int> getId = column("Id");
    static constexpr auto kKey = &BaseCopy::getId;
    const Column<std::string> getName = column("Name");
    const Column<int> getNeedLevel = column("NeedLevel");
    const Column<int> getIconId = column("IconId");
    // Held as text, unlike NeedLevel, so it can't be compared as a number.
    const Column<std::string> getCommendLevel = column("CommendLevel");
    const Column<std::string> getDesc = column("Desc");
};
