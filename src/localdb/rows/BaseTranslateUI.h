/*
 * Binds the interface texts by column name, with one field for each language, so a single row
 * carries a text in all five.
 */
#pragma once

#include "localdb/Row.h"

/// A text of the interface in the five languages.
class BaseTranslateUI final : public Row {
public:
    static constexpr const char* kTable = "base_translateUI";
    using Row::Row;

    // The whole table, unfiltered; picking the language is left to the caller.
    static std::vector<Ref<BaseTranslateUI>> getBaseTranslateUIArray();

    const Column<int> getId = column("id");
    const Column<int> getKey = column("key");
    const Column<std::string> getCh = column("ch");
    const Column<std::string> getEn = column("en");
    const Column<std::string> getTw = column("tw");
    const Column<std::string> getSa = column("sa");
    const Column<std::string> getVn = column("vn");
};
