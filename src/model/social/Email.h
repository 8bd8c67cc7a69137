#pragma once

#include <memory>

#include "base/BMClock.h"
#include "model/Field.h"

class args;

/// Kinds of mail. 0 to 14 are known; what the screens make of each is theirs.
enum class EmailType : int { None = 0, System = 1, Report = 2, BattleNotice = 3, Notice = 14 };

/// A mail of the mailbox on this device: a text, a notice, or a report of a battle or a scout with all its details. It
/// belongs to the server and the role that are current when it is made.
class Email final : public Object {
public:
    static Ref<Email> create() { return Ref<Email>::adopt(new Email); }
    ~Email() override;
    /// Tells the player in his mailbox what has happened.
    static void storeNotice(const std::string& title, const std::string& content, int64_t date = getMillisServer(),
                            EmailType type = EmailType::Notice);
    /// The same in a letter of another lord.
    static void storeLetter(const std::string& lord, const std::string& title, const std::string& content);
    /// The same in a letter of the player's adviser.
    static void storeAdvice(const std::string& title, const std::string& content);
    bool isAdvice() const;

    /// 0 until it is stored.
    FIELD(int, ID)
    /// The server's id; 0 for mails made here.
    FIELD(int64_t, EmailID)
    FIELD(EmailType, Type)
    FIELD(bool, Read)
    FIELD(bool, Collect)
    /// The sender.
    FIELD(int64_t, RoleID)
    FIELD(std::string, RoleName)
    /// The title, and the text.
    FIELD(std::string, EmailName)
    FIELD(std::string, EmailContent)
    FIELD(int64_t, Date)

    int getServerID() const { return m_iServerID; }
    int64_t getPlayerID() const { return m_lPlayerID; }
    /// The report.
    const args& getArgs() const { return *m_pArgs; }
    void setArgs(const args& report);
    void setArgs(std::string_view bytes);

    /// Stores the mail, or what changed of it, and makes room for it where the mailbox is full.
    void persist();
    void erase() const;
    /// One that was deleted since is not, nor one that had to make room.
    bool isStored() const;
    /// Whether it still lies in the mailbox as it came, whichever copy of it the player may have opened there.
    bool isUnread() const;

private:
    Email();
    int persistText() const;
    int persistReport() const;

    int m_iServerID;
    int64_t m_lPlayerID;
    std::unique_ptr<args> m_pArgs;
};
