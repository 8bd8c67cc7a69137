/*
 * Replaces the working copy of the database in three steps, each of which runs only if the one
 * before succeeded: write the packaged file under a second name, copy the player's rows into it,
 * and rename it over the old one. Until the rename the old file keeps its name, so a failure only
 * means removing the new one. The connections of the second step are local to it and are closed
 * before the rename.
 */
#include "localdb/DatabaseUpdate.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "base/BMLog.h"
#include "base/TextFiles.h"
#include "engine/io/Files.h"
#include "localdb/Database.h"
#include "localdb/Texts.h"
#include "localdb/Transaction.h"

namespace {

constexpr const char* kPackagedFile = "data/VLConfig.db";
constexpr const char* kKeptSettings[] = {"isBgMusicOn", "isFgEffectOn", "millisRefreshWild", "isAppFresh",
                                         "lastServerIndex"};

/// What the database engine keeps beside a file. Left behind, a journal of the old file would be played into the new
/// one.
void removeCompanions(const std::string& path) {
    for (const char* ending : {"-journal", "-wal", "-shm"}) {
        // These files are often not there; with an error code the removal doesn't throw.
        std::error_code ignored;
        std::filesystem::remove(path + ending, ignored);
    }
}

bool flush(const std::string& path, int flags) {
    // The file was written through another descriptor, but fsync works on the file, so a new one
    // will do. Directories can't be opened for writing, hence the flags from the caller.
    const int descriptor = ::open(path.c_str(), flags);
    if (descriptor < 0) return false;
    const bool flushed = ::fsync(descriptor) == 0;
    ::close(descriptor);
    return flushed;
}

/// Hands over each row. False when one isn't taken, or when some can't be read now: they may be there the next time.
template <class Take>
bool readRows(const Database& old, std::string_view sql, const Take& take) {
    Statement rows = old.query(sql);
    while (rows.next()) {
        if (!take(rows)) return false;
    }
    // A table that the old file lacks gives SQLITE_ERROR. Like damage, that won't get better by
    // waiting, so the rows read so far are enough; other failures end the update and leave the old
    // file in use.
    const bool isMissing = rows.getResult() == SQLITE_ERROR;
    return !rows.hasFailed() || rows.isDamaged() || isMissing;
}

bool copySettings(const Database& from, const Database& to) {
    return readRows(from, "SELECT key,value FROM settings;", [&to](const Statement& old) {
        const std::string_view key = old.getText(0);
        // True means go on with the next row: a setting that isn't kept is skipped, not a failure.
        if (std::find(std::begin(kKeptSettings), std::end(kKeptSettings), key) == std::end(kKeptSettings)) return true;
        // An UPDATE that finds no row succeeds as well, so a setting that the new file no longer
        // has is dropped quietly.
        return to.execute("UPDATE settings SET value=? WHERE key=?;", {old.getText(1), key}) == SQLITE_OK;
    });
}

bool copyAccount(const Database& from, const Database& to) {
    constexpr const char* kFirst = "SELECT id,userName,password,millisLast,registered FROM account LIMIT 1;";
    return readRows(from, kFirst, [&to](const Statement& old) {
        // This runs only when the old file yields an account, so without one the packaged rows
        // stay. The INSERT names no columns and relies on the table having just these five, in
        // this order.
        return to.execute("DELETE FROM account;") == SQLITE_OK &&
               to.execute("INSERT INTO account VALUES(?,?,?,?,?);", {old.getInt64(0), old.getText(1), old.getText(2),
                                                                     old.getInt64(3), old.getInt64(4)}) == SQLITE_OK;
    });
}

}  // namespace

bool DatabaseUpdate::run() const {
    LOG_DEBUG("starting copy database ..........");
    if (makeNewFile() && carryOver() && moveIntoPlace()) return true;
    LOG_ERROR("The database could not be replaced; the old one stays");
    rmFileByAbsPath("castrelleDB.db", m_oStrNewPath, TranslateUI(Text::CouldNotBeDeleted));
    removeCompanions(m_oStrNewPath);
    return false;
}

bool DatabaseUpdate::makeNewFile() const {
    const auto packaged = files().read(kPackagedFile);
    if (!packaged) return false;
    // A journal left by an attempt that was cut short would otherwise be applied to the file
    // written next.
    removeCompanions(m_oStrNewPath);
    return files().write(m_oStrNewPath, *packaged);
}

bool DatabaseUpdate::carryOver() const {
    Database fresh;
    if (!fresh.open(m_oStrNewPath, m_oStrPassphrase) || fresh.checkStatus() != DBStatus::Good) return false;
    if (Files::isMissing(m_oStrPath)) return true;
    Database old;
    if (!old.open(m_oStrPath, m_oStrPassphrase)) return false;
    return transact(fresh, [&] { return copySettings(old, fresh) && (!m_bKeepsAccount || copyAccount(old, fresh)); });
}

bool DatabaseUpdate::moveIntoPlace() const {
    // The contents must be on the disk before the rename, or a power failure could leave the final
    // name on an incomplete file.
    if (!flush(m_oStrNewPath, O_RDWR)) return false;
    removeCompanions(m_oStrPath);
    if (std::rename(m_oStrNewPath.c_str(), m_oStrPath.c_str()) != 0) return false;
    // The new name has to reach the disk before the new version does.
    flush(std::filesystem::path(m_oStrPath).parent_path().string(), O_RDONLY | O_DIRECTORY);
    return true;
}
