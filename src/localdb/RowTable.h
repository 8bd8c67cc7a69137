#pragma once

#include <algorithm>
#include <unordered_map>

#include "engine/core/Missing.h"
#include "localdb/Row.h"

/// The rows of a configuration table, in the table's order. They are read at their first use, kept, and read anew when
/// the tables have changed; rows that somebody holds stay valid. Everybody gets them from rowsOf.
template <class T>
class RowTable {
public:
    const std::vector<Ref<T>>& getRows() const { return m_vecRows; }
    /// By the column that the row class names as its kKey. Null when no row has the key; of several the first one
    /// counts, or the last one where the class says so: kLastCounts.
    T* find(int64_t key) const {
        const auto row = m_mapRows.find(key);
        if (row != m_mapRows.end()) return row->second;
        if (isMissingWatched()) [[unlikely]]
            noteMissingRow(key);
        return nullptr;
    }

    void readIfChanged() {
        if (m_iEdition != m_oDatabase.getEdition()) read();
    }

private:
    void read() {
        m_iEdition = m_oDatabase.getEdition();
        m_vecRows = readRows<T>(std::string("SELECT * FROM ") + T::kTable);
        m_mapRows.clear();
        if constexpr (requires { T::kKey; }) {
            for (const Ref<T>& row : m_vecRows) {
                const int key = (row.get()->*T::kKey)();
                if constexpr (requires { T::kLastCounts; }) {
                    m_mapRows[key] = row.get();
                } else {
                    m_mapRows.emplace(key, row.get());
                }
            }
        }
    }

    /// Beyond the last row a level is the highest one; between others a row is missing.
    void noteMissingRow(int64_t key) const {
        const auto isBelow = [key](const auto& row) { return row.first < key; };
        const auto below = std::ranges::count_if(m_mapRows, isBelow);
        if (below == 0 || below == std::ssize(m_mapRows)) return;
        noteMissing(std::string("row ") + std::to_string(key) + " of " + T::kTable);
    }

    const Database& m_oDatabase = database();
    int m_iEdition = 0;
    std::vector<Ref<T>> m_vecRows;
    std::unordered_map<int64_t, T*> m_mapRows;
};

/// The one way to configuration rows: rowsOf<BaseSkill>().find(12), or getRows() for all.
template <class T>
const RowTable<T>& rowsOf() {
    static auto* table = new RowTable<T>;
    table->readIfChanged();
    return *table;
}
