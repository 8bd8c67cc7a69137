#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;
struct sqlite3_stmt;

/// A value that is bound to a "?" of a statement. Texts and bytes must outlive the statement.
class SqlValue {
public:
    struct Blob {
        std::string_view bytes;
    };
    SqlValue(std::nullptr_t) {}
    template <class T>
    requires std::is_integral_v<T> || std::is_enum_v<T> SqlValue(T value) : m_oValue(static_cast<int64_t>(value)) {}
    SqlValue(double value) : m_oValue(value) {}
    SqlValue(std::string_view text) : m_oValue(text) {}
    SqlValue(const std::string& text) : m_oValue(std::string_view(text)) {}
    SqlValue(const char* text) : m_oValue(std::string_view(text)) {}
    SqlValue(Blob blob) : m_oValue(blob) {}

    const auto& value() const { return m_oValue; }

private:
    std::variant<std::monostate, int64_t, double, std::string_view, Blob> m_oValue;
};

/// A statement at work: while (statement.next()) read the row's columns. Numbers that are texts or are missing read as
/// their leading digits, or 0; a missing text is empty.
class Statement {
public:
    /// The connection outlives it. It notes damage when it meets a damaged place.
    Statement(sqlite3* connection, std::string_view sql, std::span<const SqlValue> values,
              std::function<void()> noteDamage);
    ~Statement();
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    /// Begins anew with other values.
    void restart(std::span<const SqlValue> values);
    /// Goes on to the next row; false at the end and on failure.
    bool next();
    /// The result of the last step as the database tells it.
    int getResult() const { return m_iResult; }
    bool hasFailed() const;
    /// Whether it failed because the file is damaged, or is no database.
    bool isDamaged() const;

    int getColumnCount() const;
    std::string_view getColumnName(int column) const;
    /// The column of this name, case-sensitive; -1 when there is none.
    int findColumn(std::string_view name) const;

    int getInt(int column) const;
    int64_t getInt64(int column) const;
    double getReal(int column) const;
    /// Valid until the next row.
    std::string_view getText(int column) const;
    std::string_view getBlob(int column) const;

private:
    void bind(std::span<const SqlValue> values);
    void tellFailure(std::string_view sql) const;

    sqlite3* m_pConnection;
    std::function<void()> m_oNoteDamage;
    sqlite3_stmt* m_pStatement = nullptr;
    int m_iResult = 0;
};
