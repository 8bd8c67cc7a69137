#pragma once

#include <string>

#include "localdb/Database.h"

/// The program's database: the balance tables that ship with the game and the tables that the client writes. A working
/// copy of the packaged file lies in the writable folder and is replaced when the packaged version changes.
class DBConnector : public Database {
public:
    static DBConnector& sharedInstance();

    /// The passphrase of the packaged file, a setting of the build.
    void setPassphrase(std::string passphrase) { m_oStrPassphrase = std::move(passphrase); }

    /// Brings the working copy up to date and opens it. 1 when it can be used; otherwise 0, or the database's code when
    /// the settings can't be read.
    int initAndOpenDB();
    bool checkIsNeedCopyDataBase() const;
    bool openDB();
    /// The next start replaces the file, and keeps what it can of the player's.
    void noteDamage() const override;

    static std::string getPath();

private:
    DBConnector();
    void examine();
    std::string m_oStrPassphrase;
};

/// The program's database.
inline DBConnector& database() {
    return DBConnector::sharedInstance();
}
