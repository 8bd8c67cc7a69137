#pragma once

#include <string>

/// Puts the packaged database in the place of the working copy and carries the player's settings over, and the account
/// where the game's own accounts are used, as far as they are not damaged. The new file is made whole beside the old
/// one: whatever fails, and whenever the program is killed, one of the two is there.
class DatabaseUpdate {
public:
    DatabaseUpdate(std::string path, std::string passphrase, bool keepsAccount)
        : m_oStrPath(std::move(path)),
          m_oStrNewPath(m_oStrPath + ".new"),
          m_oStrPassphrase(std::move(passphrase)),
          m_bKeepsAccount(keepsAccount) {}

    /// False when the old file stayed.
    bool run() const;

private:
    bool makeNewFile() const;
    bool carryOver() const;
    bool moveIntoPlace() const;

    std::string m_oStrPath;
    std::string m_oStrNewPath;
    std::string m_oStrPassphrase;
    bool m_bKeepsAccount;
};
