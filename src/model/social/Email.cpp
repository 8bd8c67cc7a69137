/*
 * Keeps mails in the email table of the local database. An ID of 0 marks a mail as new, and this
 * decides whether room is made and whether the database chooses the row's id. persist runs the
 * whole path: it deletes what is too old, makes room, writes the row, takes over the new id and
 * posts the change. Texts are stored as plain columns, reports as serialized bytes.
 */
#include "model/social/Email.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "localdb/DBConnector.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/social/MailLimits.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Anything but 0 counts as a failure in persist.
constexpr int kNotSerialized = -1;

// Holds for the latest insert on the connection, so no other insert may come between storing the
// mail and this call.
int getNewestRow() {
    Statement row = database().query("SELECT last_insert_rowid();");
    return row.next() ? row.getInt(0) : 0;
}

void storeFrom(const std::string& sender, const std::string& title, const std::string& content, int64_t date,
               EmailType type) {
    const auto mail = Email::create();
    mail->setType(type);
    mail->setRoleName(sender);
    mail->setEmailName(title);
    mail->setEmailContent(content);
    mail->setDate(date);
    mail->persist();
}

}  // namespace

// The report is made for mails of all types, so getArgs can always dereference it.
Email::Email()
    : m_iServerID(Settings::sharedInstance().getIntForKey("lastServerIndex")),
      m_lPlayerID(getMyRoleId()),
      m_pArgs(std::make_unique<args>()) {}

// Defined here because args is incomplete in the header, and unique_ptr needs the whole type to
// delete it.
Email::~Email() = default;

void Email::storeNotice(const std::string& title, const std::string& content, int64_t date, EmailType type) {
    storeFrom(TranslateUI(Text::System), title, content, date, type);
}

void Email::storeLetter(const std::string& lord, const std::string& title, const std::string& content) {
    storeFrom(lord, title, content, getMillisServer(), EmailType::None);
}

void Email::storeAdvice(const std::string& title, const std::string& content) {
    storeFrom(TranslateUI(Text::AdviserName), title, content, getMillisServer(), EmailType::Notice);
}

bool Email::isAdvice() const {
    // storeNotice uses the same type by default, so only the sender's name tells the two apart.
    return getType() == EmailType::Notice && getRoleName() == TranslateUI(Text::AdviserName);
}

void Email::setArgs(const args& report) {
    *m_pArgs = report;
}

void Email::setArgs(std::string_view bytes) {
    // Parsing clears the report first, so after a failure the earlier one is gone too.
    if (!m_pArgs->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) {
        LOG_WARN("The report of mail %d can't be read", getID());
    }
}

void Email::persist() {
    // Goes first, so that mails which are too old don't count when room is made. A failure is only
    // logged, and the mail is still stored.
    if (const int result = checkEmailValidByDate_(); result != 0) {
        LOG_ERROR("the examination about effective date of Email is failed!status code[%d]", result);
    }
    const int result = getType() == EmailType::Report ? persistReport() : persistText();
    if (result != 0) {
        LOG_ERROR("insert or update data failed,status code:%d", result);
    } else {
        // Stored again, it is still the same one.
        if (getID() == 0) setID(getNewestRow());
        LOG_DEBUG("Email ID[%d] persist success!", getID());
    }
    // Posted after a failure too, since old mails may have been deleted by then.
    post("event_refresh_icon_count");
}

int Email::persistText() const {
    const bool isNew = getID() == 0;
    if (isNew) checkPersonalEmail_();
    // A null id lets the database choose one; a known id replaces its row. The values follow the
    // order of the table's columns, and the tenth, the report, stays NULL. persistReport fills
    // that one and leaves the ninth, the text, NULL instead, so a change of the columns concerns
    // both statements.
    return database().execute(
        "INSERT OR REPLACE INTO email VALUES(?,?,?,?,?,?,?,?,?,NULL,?,?,?);",
        {isNew ? SqlValue(nullptr) : SqlValue(getID()), getEmailID(), getType(), getCollect(), getRead(), getRoleID(),
         getRoleName(), getEmailName(), getEmailContent(), getDate(), getServerID(), getPlayerID()});
}

bool Email::isStored() const {
    return database().query("SELECT 1 FROM email WHERE id=?;", {getID()}).next();
}

bool Email::isUnread() const {
    return database().query("SELECT 1 FROM email WHERE id=? AND read=0;", {getID()}).next();
}

int Email::persistReport() const {
    // Of one that is stored only the marks change.
    if (isStored()) {
        // A new title or report set on a stored mail doesn't reach the table.
        return database().execute("UPDATE email SET collect=?,read=? WHERE id=?;", {getCollect(), getRead(), getID()});
    }
    std::string report;
    if (!m_pArgs->SerializeToString(&report)) {
        LOG_ERROR("A report could not be written");
        return kNotSerialized;
    }
    // One that had to make room comes back as the player has marked it.
    const bool isNew = getID() == 0;
    if (isNew) checkBattleEmail_();
    // A report that was deleted returns under its old id. No room is made for it, so there can be
    // one too many until the next new report trims them.
    return database().execute(
        "INSERT INTO email VALUES(?,?,?,?,?,?,?,?,NULL,?,?,?,?);",
        {isNew ? SqlValue(nullptr) : SqlValue(getID()), getEmailID(), getType(), getCollect(), getRead(), getRoleID(),
         TranslateUI(Text::System), getEmailName(), SqlValue::Blob{report}, getDate(), getServerID(), getPlayerID()});
}

// The object keeps its ID, so persisting it later stores it under the same one.
void Email::erase() const {
    const int result = database().execute("DELETE FROM email WHERE id=?;", {getID()});
    if (result != 0) {
        LOG_ERROR("Email ID[%d] erase failed,status code:%d", getID(), result);
    } else {
        LOG_DEBUG("Email ID[%d] erase success!", getID());
    }
}
