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

std::string getVersionPath() {
    return files().getWritablePath() + "DBVersions.txt";
}

/// The text between the first pair of square brackets.
std::string getVersion(const std::string& text) {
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
    if (!files().exists(getVersionPath())) {
        LOG_DEBUG("DBConnector::checkIsNeedCopyDataBase versoin file is null!! path:%s", getVersionPath());
        return true;
    }
    const std::string cached = getVersion(file2str(getVersionPath()));
    const std::string local = getVersion(file2str(kPackagedVersion));
    LOG_DEBUG(">>>cacheVersions:%s localVersions:%s<<<<", cached, local);
    return cached.empty() || cached != local;
}

int DBConnector::initAndOpenDB() {
    const bool isCurrent = !checkIsNeedCopyDataBase() && openDB() && checkStatus() == DBStatus::Good;
    if (!isCurrent) {
        close();
        const std::string passphrase =
            GameConfigs::shareConfigs().getIsSqliteEncrypt() ? m_oStrPassphrase : std::string();
        const DatabaseUpdate update(getPath(), passphrase, SdkMgr::sharedInstance().getUsePlatformBm());
        if (update.run()) {
            LOG_DEBUG("starting copy database version file..........");
            files().write(getVersionPath(), file2str(kPackagedVersion));
        }
        openDB();
    }
    const DBStatus status = checkStatus();
    LOG_DEBUG("DB Status code [%d]", status);
    if (status != DBStatus::Good) return 0;
    LOG_DEBUG("Sqlite DB exsit, Path:[%s]", getPath());
    const int probe = execute("select value from settings where key='version';");
    return probe == SQLITE_OK ? 1 : probe;
}
