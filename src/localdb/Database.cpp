#include "localdb/Database.h"

// The header declares the passphrase functions only for programs that ask for them.
#define SQLITE_HAS_CODEC 1
#include <sqlite3.h>

#include "base/BMLog.h"

bool Database::open(const std::string& path, const std::string& passphrase) {
    if (!connect(path, passphrase)) return false;
    // The key is made of the file's first bytes. When the disk fails there, the whole file seems to be none of ours.
    const int result = sqlite3_exec(m_pDatabase, "SELECT 1 FROM sqlite_master;", nullptr, nullptr, nullptr);
    return result != SQLITE_NOTADB || connect(path, passphrase);
}

bool Database::connect(const std::string& path, const std::string& passphrase) {
    close();
    beginEdition();
    int result = sqlite3_open_v2(path.c_str(), &m_pDatabase, SQLITE_OPEN_READWRITE, nullptr);
    if (result == SQLITE_OK && !passphrase.empty()) {
        result = sqlite3_key(m_pDatabase, passphrase.data(), static_cast<int>(passphrase.size()));
    }
    if (result == SQLITE_OK) return true;
    LOG_ERROR("failed to open the database,error code:%d,error reason:%s", result, sqlite3_errmsg(m_pDatabase));
    close();
    return false;
}

void Database::close() {
    sqlite3_close_v2(m_pDatabase);
    m_pDatabase = nullptr;
}

DBStatus Database::checkStatus() const {
    if (m_pDatabase == nullptr) return DBStatus::Broken;
    Statement count = query("SELECT count(*) FROM sqlite_master WHERE type='table';");
    if (count.next()) return count.getInt(0) > 0 ? DBStatus::Good : DBStatus::Empty;
    LOG_ERROR("failed to examinate database,error code:%d,error reason:%s", count.getResult(),
              sqlite3_errmsg(m_pDatabase));
    return count.getResult() == SQLITE_NOTADB ? DBStatus::NoDatabase : DBStatus::Broken;
}

int Database::executeWith(std::string_view sql, std::span<const SqlValue> values) const {
    Statement statement = queryWith(sql, values);
    while (statement.next()) {
    }
    return statement.hasFailed() ? statement.getResult() : SQLITE_OK;
}
