#pragma once

#include <initializer_list>
#include <string>

#include "localdb/Statement.h"

struct sqlite3;

/// How usable an opened file is.
enum class DBStatus { Empty = 0, Good = 1, NoDatabase = 2, Broken = 3 };

/// One connection to a database file; closed with the object.
class Database {
public:
    Database() = default;
    virtual ~Database() { close(); }
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    /// Opens a file that exists. An empty passphrase opens a plain one.
    bool open(const std::string& path, const std::string& passphrase);
    void close();
    bool isOpen() const { return m_pDatabase != nullptr; }
    /// A statement has met a damaged place.
    virtual void noteDamage() const {}
    /// Changes whenever the tables may say something else: who keeps what he has read of them reads it anew.
    int getEdition() const { return m_iEdition; }
    void beginEdition() { ++m_iEdition; }
    /// Whether the file can be read and holds tables.
    DBStatus checkStatus() const;

    Statement query(std::string_view sql, std::initializer_list<SqlValue> values = {}) const {
        return queryWith(sql, {values.begin(), values.size()});
    }
    Statement queryWith(std::string_view sql, std::span<const SqlValue> values) const {
        return Statement(m_pDatabase, sql, values, [this] { noteDamage(); });
    }
    /// Runs a statement to its end; 0, or the database's code for the failure.
    int execute(std::string_view sql, std::initializer_list<SqlValue> values = {}) const {
        return executeWith(sql, {values.begin(), values.size()});
    }
    int executeWith(std::string_view sql, std::span<const SqlValue> values) const;

private:
    bool connect(const std::string& path, const std::string& passphrase);

    sqlite3* m_pDatabase = nullptr;
    int m_iEdition = 1;
};
