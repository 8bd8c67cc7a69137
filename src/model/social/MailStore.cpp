/*
 * Writes new mails to the email table in one batch and reads the lists of the mailbox back through
 * one shared reader. Storing also deletes what is out of date or over the limit, in the same
 * transaction, so a failing step takes the insertion with it. No list is kept here, so callers
 * read again after a change.
 */
#include "model/social/MailStore.h"

#include <algorithm>
#include <functional>

#include "base/BMLog.h"
#include "localdb/Transaction.h"
#include "model/social/MailLimits.h"
#include "net/Notices.h"

namespace {

// A stored number outside 0 to 14 becomes None: 14 is kept, 15 and -1 are not.
EmailType toType(int type) {
    return type >= 0 && type <= 14 ? static_cast<EmailType>(type) : EmailType::None;
}

// The condition becomes SQL text as it stands, so it has to be a fixed one. The column numbers
// below follow the order of the SELECT list.
std::vector<Ref<Email>> readMails(const std::string& condition) {
    std::vector<Ref<Email>> mails;
    Statement rows = queryMails(
        "SELECT id,emailID,type,collect,read,roleID,roleName,name,content,reportData,date FROM email WHERE " +
            condition,
        " ORDER BY date DESC");
    while (rows.next()) {
        auto mail = Email::create();
        mail->setID(rows.getInt(0));
        mail->setEmailID(rows.getInt64(1));
        mail->setType(toType(rows.getInt(2)));
        mail->setCollect(rows.getInt(3) != 0);
        mail->setRead(rows.getInt(4) != 0);
        mail->setRoleID(rows.getInt64(5));
        mail->setRoleName(std::string(rows.getText(6)));
        mail->setEmailName(std::string(rows.getText(7)));
        mail->setEmailContent(std::string(rows.getText(8)));
        // Needs the type that was set above: only a Report has its data read.
        if (mail->getType() == EmailType::Report) mail->setArgs(rows.getBlob(9));
        mail->setDate(rows.getInt64(10));
        mails.push_back(mail);
    }
    return mails;
}

/// Up to a hundred in one statement, which takes 999 values at most.
bool insert(const std::vector<Ref<Email>>& mails) {
    std::string sql = "INSERT INTO email VALUES";
    std::vector<SqlValue> values;
    for (const Ref<Email>& mail : mails) {
        sql += values.empty() ? "" : ",";
        // Nine values for each mail, so a hundred mails take 900. The first NULL lets the database
        // choose the id, and the zeros mean neither collected nor read.
        sql += "(NULL,?,?,0,0,?,?,?,?,NULL,?,?,?)";
        values.insert(values.end(), {mail->getEmailID(), mail->getType(), mail->getRoleID(), mail->getRoleName(),
                                     mail->getEmailName(), mail->getEmailContent(), mail->getDate(),
                                     mail->getServerID(), mail->getPlayerID()});
    }
    return database().executeWith(sql, values) == 0;
}

}  // namespace

void storeMails(std::vector<Ref<Email>> mails) {
    // Without a mail the statement would end at VALUES, which is not valid SQL.
    if (mails.empty()) return;
    // What would be deleted at once isn't stored.
    std::ranges::stable_sort(mails, std::greater(), [](const Ref<Email>& mail) { return mail->getDate(); });
    if (mails.size() > kMostPersonalMails) mails.resize(kMostPersonalMails);
    const bool isStored = transact(database(), [&mails] {
        // The clean-up has to see the new rows, so it follows the insertion; the first step that
        // fails ends the chain.
        return insert(mails) && checkEmailValidByDate_() == 0 && keepNewestPersonalEmail_() == 0;
    });
    if (!isStored) LOG_ERROR("%d mails can't be stored", mails.size());
    post("event_refresh_icon_count");
}

void markMailsRead(const std::vector<Ref<Email>>& mails) {
    transact(database(), [&mails] {
        for (const Ref<Email>& mail : mails) {
            if (mail->getRead()) continue;
            mail->setRead(true);
            mail->persist();
        }
        return true;
    });
}

void eraseMails(const std::vector<Ref<Email>>& mails) {
    transact(database(), [&mails] {
        for (const Ref<Email>& mail : mails) mail->erase();
        return true;
    });
}

void switchCollected(Email& mail) {
    mail.setCollect(!mail.getCollect());
    // Room is made before this mail is written as collected; letting go of one needs no room.
    if (mail.getCollect()) checkCollectEmail_();
    mail.persist();
}

int getNewestMail() {
    Statement rows = database().query("SELECT MAX(id) FROM email;");
    return rows.next() ? rows.getInt(0) : 0;
}

std::vector<Ref<Email>> getPersonalEmailArr() {
    return readMails(kPersonalMails);
}
std::vector<Ref<Email>> getBattleEmailArr() {
    return readMails(kBattleMails);
}

std::vector<Ref<Email>> getCollectEmailArr() {
    // Each part is newest first, but the whole is not: a report of today stands behind a text of
    // last week.
    std::vector<Ref<Email>> mails = readMails(kCollectedMails + std::string(" AND type NOT IN (2,3)"));
    const std::vector<Ref<Email>> reports = readMails(kCollectedMails + std::string(" AND type IN (2,3)"));
    mails.insert(mails.end(), reports.begin(), reports.end());
    return mails;
}
