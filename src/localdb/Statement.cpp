/*
 * Wraps one prepared SQLite statement from compiling to finalising. The constructor compiles the
 * SQL and binds the values, next() steps through the rows, and the getters read the current row.
 * Compiling and stepping leave their result in m_iResult, from which hasFailed() and isDamaged()
 * judge. Both report failures through tellFailure(), which logs them and passes damage on to the
 * owner's callback.
 */
#include "localdb/Statement.h"

#include <sqlite3.h>

#include "base/BMLog.h"

namespace {

struct Binder {
    sqlite3_stmt* statement;
    int place;

    void operator()(std::monostate) const { sqlite3_bind_null(statement, place); }
    void operator()(int64_t value) const { sqlite3_bind_int64(statement, place, value); }
    void operator()(double value) const { sqlite3_bind_double(statement, place, value); }
    void operator()(std::string_view text) const {
        // A text without characters has no address; that would bind NULL.
        const char* start = text.data() != nullptr ? text.data() : "";
        // SQLITE_STATIC makes SQLite keep the address instead of a copy, so the characters must
        // stay in place while the statement is stepped.
        sqlite3_bind_text64(statement, place, start, text.size(), SQLITE_STATIC, SQLITE_UTF8);
    }
    void operator()(SqlValue::Blob blob) const {
        sqlite3_bind_blob64(statement, place, blob.bytes.data(), blob.bytes.size(), SQLITE_STATIC);
    }
};

}  // namespace

Statement::Statement(sqlite3* connection, std::string_view sql, std::span<const SqlValue> values,
                     std::function<void()> noteDamage)
    : m_pConnection(connection), m_oNoteDamage(std::move(noteDamage)) {
    if (connection == nullptr) {
        // Marks the statement as failed; with m_pStatement still null, next() gives false and
        // there are no columns.
        m_iResult = SQLITE_MISUSE;
        LOG_ERROR("No database for: %s", sql);
        return;
    }
    // The length is passed because a view need not end in a zero. Only the first statement in the
    // text is compiled.
    m_iResult = sqlite3_prepare_v2(connection, sql.data(), static_cast<int>(sql.size()), &m_pStatement, nullptr);
    if (m_iResult == SQLITE_OK) {
        bind(values);
    } else {
        tellFailure(sql);
    }
}

Statement::~Statement() {
    sqlite3_finalize(m_pStatement);
}

void Statement::bind(std::span<const SqlValue> values) {
    int place = 0;
    // SQLite counts placeholders from 1, hence the increment before use.
    for (const SqlValue& value : values) std::visit(Binder{m_pStatement, ++place}, value.value());
}

void Statement::restart(std::span<const SqlValue> values) {
    // The reset must come first, as SQLite refuses to bind to a statement that is in the middle of
    // its rows. It keeps old bindings, so a shorter list leaves the later places as they were.
    sqlite3_reset(m_pStatement);
    bind(values);
}

bool Statement::next() {
    // Leaves m_iResult alone, so that a failure to compile can still be seen after the loop.
    if (m_pStatement == nullptr) return false;
    m_iResult = sqlite3_step(m_pStatement);
    if (hasFailed()) tellFailure(sqlite3_sql(m_pStatement));
    return m_iResult == SQLITE_ROW;
}

bool Statement::hasFailed() const {
    return m_iResult != SQLITE_OK && m_iResult != SQLITE_ROW && m_iResult != SQLITE_DONE;
}

bool Statement::isDamaged() const {
    // The low byte is the primary code. An extended one such as SQLITE_CORRUPT_VTAB, 267, gives
    // 267 & 0xff = 11, which is SQLITE_CORRUPT.
    return (m_iResult & 0xff) == SQLITE_CORRUPT || m_iResult == SQLITE_NOTADB;
}

void Statement::tellFailure(std::string_view sql) const {
    LOG_ERROR("%s, in: %s", sqlite3_errmsg(m_pConnection), sql);
    if (isDamaged()) m_oNoteDamage();
}

int Statement::getColumnCount() const {
    return m_pStatement != nullptr ? sqlite3_column_count(m_pStatement) : 0;
}

std::string_view Statement::getColumnName(int column) const {
    // The column must lie between 0 and getColumnCount() - 1, since SQLite gives null for others
    // and a view can't be made from null.
    return sqlite3_column_name(m_pStatement, column);
}

int Statement::findColumn(std::string_view name) const {
    for (int column = 0; column < getColumnCount(); ++column) {
        if (getColumnName(column) == name) return column;
    }
    return -1;
}

int Statement::getInt(int column) const {
    return sqlite3_column_int(m_pStatement, column);
}
int64_t Statement::getInt64(int column) const {
    return sqlite3_column_int64(m_pStatement, column);
}
double Statement::getReal(int column) const {
    return sqlite3_column_double(m_pStatement, column);
}

std::string_view Statement::getText(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(m_pStatement, column));
    if (text == nullptr) return {};
    // The size is asked for after the text, because fetching the text may convert the value: the
    // number 42 becomes "42" with 2 bytes.
    return {text, static_cast<size_t>(sqlite3_column_bytes(m_pStatement, column))};
}

std::string_view Statement::getBlob(int column) const {
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(m_pStatement, column));
    if (bytes == nullptr) return {};
    return {bytes, static_cast<size_t>(sqlite3_column_bytes(m_pStatement, column))};
}
