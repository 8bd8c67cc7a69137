/*
 * Decides at the start whether the working copy of the database is used as it stands or replaced,
 * and then opens it. The version file beside the copy carries that decision: it is written only
 * after a successful replacement, and removing it is how damage is noted. When the versions agree,
 * the tables are read through first, which may remove that file and so turn the same start into a
 * replacement. If the replacement fails, whatever copy is there gets opened.
 */
#include "localdb/DBConnector.h"

#include <sqlite3.h>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/SdkMgr.h"
#include "base/TextFiles.h"
#include "engine/io/Files.h"
#include "localdb/DatabaseUpdate.h"

namespace {

constexpr const char* kPackagedVersion = "data/DBVersions.txt";
constexpr const char* kProbe = "select value from settings where key='version';";

std::string getVersionPath() {
    return files().getWritablePath() + "DBVersions.txt";
}

/// The text between the first pair of square brackets.
std::string getVersion(const std::string& text) {
    // For "v[1.20]" start is 1 and end is 6, so four characters from place 2 on are taken: "1.20".
    const size_t start = text.find('[');
    if (start == text.npos) return {};
    const size_t end = text.find(']', start);
    return end == text.npos ? std::string() : text.substr(start + 1, end - start - 1);
}

}  // namespace

DBConnector& DBConnector::sharedInstance() {
    static auto* connector = new DBConnector;
    return *connector;
}

DBConnector::DBConnector() : m_oStrPassphrase(DATABASE_PASSPHRASE) {}

std::string DBConnector::getPath() {
    return files().getWritablePath() + "VLConfig.db";
}

bool DBConnector::openDB() {
    const bool encrypted = GameConfigs::shareConfigs().getIsSqliteEncrypt();
    return open(getPath(), encrypted ? m_oStrPassphrase : std::string());
}

bool DBConnector::checkIsNeedCopyDataBase() const {
    if (Files::isMissing(getVersionPath())) {
        LOG_DEBUG("DBConnector::checkIsNeedCopyDataBase versoin file is null!! path:%s", getVersionPath());
        return true;
    }
    const std::optional<std::string> cached = files().read(getVersionPath());
    const std::optional<std::string> local = files().read(kPackagedVersion);
    // What can't be read now may be the same as ever.
    if (!cached || !local) return false;
    LOG_DEBUG("Versions of the texts: cached %s, packaged %s", getVersion(*cached), getVersion(*local));
    // A cached text without a version counts as outdated. Any difference does too, so an older
    // packaged version also replaces the copy.
    return getVersion(*cached).empty() || getVersion(*cached) != getVersion(*local);
}

void DBConnector::noteDamage() const {
    LOG_ERROR("%s is damaged", getPath());
    files().remove(getVersionPath());
}

/// Opens the working copy and looks for damaged places. The mailbox, which may be large, is left for its first reader.
void DBConnector::examine() {
    if (Files::isMissing(getPath())) return noteDamage();
    if (!openDB()) return;
    std::vector<std::string> tables;
    Statement names = query("SELECT name FROM sqlite_master WHERE type='table' AND name<>'email';");
    while (names.next()) tables.emplace_back(names.getText(0));
    const bool isUnknown = names.getResult() == SQLITE_ERROR;
    // An empty file opens without an error but holds no tables, so it counts as damaged too.
    if (isUnknown || (tables.empty() && !names.hasFailed())) return noteDamage();
    // The rows themselves don't matter here: reading each table to its end makes the statement
    // report damaged places through noteDamage.
    for (const std::string& table : tables) execute("SELECT * FROM \"" + table + "\";");
    execute(kProbe);
}

int DBConnector::initAndOpenDB() {
    if (!checkIsNeedCopyDataBase()) examine();
    // Asked a second time because examine may have removed the version file.
    if (checkIsNeedCopyDataBase()) {
        // An open connection would stay with the replaced file, and isOpen below would then keep
        // the new one from being opened.
        close();
        const std::string passphrase =
            GameConfigs::shareConfigs().getIsSqliteEncrypt() ? m_oStrPassphrase : std::string();
        const DatabaseUpdate update(getPath(), passphrase, SdkMgr::sharedInstance().getUsePlatformBm());
        if (update.run()) {
            LOG_DEBUG("starting copy database version file..........");
            files().write(getVersionPath(), file2str(kPackagedVersion));
        }
    }
    if (!isOpen()) openDB();
    const DBStatus status = checkStatus();
    LOG_DEBUG("DB Status code [%d]", status);
    if (status != DBStatus::Good) return 0;
    LOG_DEBUG("Sqlite DB exsit, Path:[%s]", getPath());
    const int probe = execute(kProbe);
    return probe == SQLITE_OK ? 1 : probe;
}
