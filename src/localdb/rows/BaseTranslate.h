#pragma once

#include "localdb/Row.h"

/// The text of one cell of a configuration table in the five languages.
class BaseTranslate final : public Row {
public:
    static constexpr const char* kTable = "base_translate";
    using Row::Row;

    static std::vector<Ref<BaseTranslate>> getBaseTranslateArray();

    const Column<int> getId = column("id");
    /// The table, and its column to rewrite.
    const Column<std::string> getTName = column("tname");
    const Column<std::string> getFName = column("fname");
    /// The key column, and the key of the row to rewrite.
    const Column<std::string> getRow = column("row");
    const Column<int> getRowID = column("rowid");
    const Column<std::string> getCh = column("ch");
    const Column<std::string> getEn = column("en");
    const Column<std::string> getTw = column("tw");
    const Column<std::string> getSa = column("sa");
    const Column<std::string> getVn = column("vn");
};
