#pragma once

#include <unordered_map>

#include "localdb/Row.h"

/// Which of several rows with one key counts.
enum class Match { First, Last };

/// A configuration table in memory: its rows in the table's order, found by one key at the cost of a hash look-up.
template <class T>
class RowTable {
public:
    using Key = const Column<int> T::*;

    explicit RowTable(Key key, Match match = Match::First) : m_pKey(key), m_eMatch(match) {}

    /// Reads the table anew. Rows that others hold stay valid.
    void load() {
        m_vecRows = readRows<T>(std::string("SELECT * FROM ") + T::kTable);
        m_mapRows.clear();
        for (const Ref<T>& row : m_vecRows) {
            const int key = (row.get()->*m_pKey)();
            if (m_eMatch == Match::Last) {
                m_mapRows[key] = row.get();
            } else {
                m_mapRows.emplace(key, row.get());
            }
        }
    }
    const std::vector<Ref<T>>& getRows() const { return m_vecRows; }
    /// Null when no row has the key.
    T* find(int key) const {
        const auto found = m_mapRows.find(key);
        return found != m_mapRows.end() ? found->second : nullptr;
    }

private:
    Key m_pKey;
    Match m_eMatch;
    std::vector<Ref<T>> m_vecRows;
    std::unordered_map<int, T*> m_mapRows;
};
