/*
 * Finds columns by name and turns them into values, with zero, false or an empty text for a
 * negative column number.
 */
#include "localdb/Row.h"

int RowReader::next(std::string_view name) {
    const auto place = static_cast<size_t>(m_iNext++);
    // Grows only during the first row. Later rows reuse the numbers by position, so they must ask
    // for the same names in the same order.
    if (place >= m_vecNamed.size()) m_vecNamed.push_back(m_oStatement.findColumn(name));
    return m_vecNamed[place];
}

template <>
int RowReader::read<int>(int column) const {
    return column >= 0 ? m_oStatement.getInt(column) : 0;
}
template <>
int64_t RowReader::read<int64_t>(int column) const {
    return column >= 0 ? m_oStatement.getInt64(column) : 0;
}
template <>
float RowReader::read<float>(int column) const {
    return column >= 0 ? static_cast<float>(m_oStatement.getReal(column)) : 0;
}
template <>
bool RowReader::read<bool>(int column) const {
    return read<int>(column) != 0;
}
template <>
std::string RowReader::read<std::string>(int column) const {
    return column >= 0 ? std::string(m_oStatement.getText(column)) : std::string();
}
