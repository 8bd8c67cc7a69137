#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "localdb/DBConnector.h"

/// One value of a row, read as row->getName().
template <class T>
class Column {
public:
    explicit Column(T value) : m_oValue(std::move(value)) {}
    const T& operator()() const { return m_oValue; }

private:
    T m_oValue;
};

/// Where a row class reads its columns from, one after the other.
class RowReader {
public:
    explicit RowReader(const Statement& statement) : m_oStatement(statement) {}

    void startRow() { m_iNext = 0; }
    template <class T>
    T read(int column) const;
    /// The next column by position, or the one of this name. Names are looked up for the first row only.
    int next() { return m_iNext++; }
    int next(std::string_view name);

private:
    const Statement& m_oStatement;
    std::vector<int> m_vecNamed;
    int m_iNext = 0;
};

/// The base of all configuration rows. A row class names its columns once, in the table's order:
///
///     const Column<int> getHeroId = next();
///     const Column<std::string> getName = next();
///
/// and is filled while it is made. Classes that read by name write column("Id") instead of next().
class Row : public Object {
public:
    explicit Row(RowReader& reader) : m_pReader(&reader) {}

protected:
    class Cell {
    public:
        Cell(const RowReader& reader, int column) : m_oReader(reader), m_iColumn(column) {}
        template <class T>
        operator Column<T>() const {
            return Column<T>(m_oReader.read<T>(m_iColumn));
        }

    private:
        const RowReader& m_oReader;
        int m_iColumn;
    };
    /// Its flags are words: yes, unless the text is empty, "0" or "false".
    class NamedCell : public Cell {
    public:
        using Cell::Cell;
        operator Column<bool>() const {
            const Column<std::string> text = *this;
            return Column<bool>(!text().empty() && text() != "0" && text() != "false");
        }
    };
    Cell next() { return {*m_pReader, m_pReader->next()}; }
    NamedCell column(std::string_view name) { return {*m_pReader, m_pReader->next(name)}; }

private:
    // Only while the row is made.
    RowReader* m_pReader;
};

/// All rows of a query, in its order.
template <class T>
std::vector<Ref<T>> readRows(std::string_view sql, std::initializer_list<SqlValue> values = {}) {
    std::vector<Ref<T>> rows;
    Statement statement = database().query(sql, values);
    RowReader reader(statement);
    while (statement.next()) {
        reader.startRow();
        rows.push_back(Ref<T>::adopt(new T(reader)));
    }
    return rows;
}

/// The first row of a query; null when there is none.
template <class T>
Ref<T> readRow(std::string_view sql, std::initializer_list<SqlValue> values = {}) {
    Statement statement = database().query(sql, values);
    if (!statement.next()) return nullptr;
    RowReader reader(statement);
    return Ref<T>::adopt(new T(reader));
}
