#pragma once

#include <cstddef>
#include <iterator>
#include <source_location>
#include <stdexcept>
#include <string>

/// What a table has for a name of an enumeration: a row for each, in their order, from the first one told on.
template <class Rows, class Name>
constexpr const auto& rowFor(const Rows& rows, Name name, Name first = Name{},
                             std::source_location where = std::source_location::current()) {
    const size_t row = static_cast<size_t>(name) - static_cast<size_t>(first);
    if (row >= std::size(rows))
        throw std::out_of_range(where.file_name() + (": no row " + std::to_string(row)) + " in the table of line " +
                                std::to_string(where.line()));
    return rows[row];
}
