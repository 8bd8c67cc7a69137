#include "model/social/MailStore.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/TimeText.h"
#include "localdb/DBConnector.h"
#include "localdb/Settings.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int64_t kLongestKept = 40 * kMillisOfDay;
constexpr int kNotSerialized = -1;

/// A part of the mailbox with a limit of its own.
struct Category {
    const char* name;
    const char* condition;
    int most;
};
constexpr Category kPersonal{"personal", "collect=0 AND type NOT IN (2,3)", 100};
constexpr Category kBattle{"battle", "collect=0 AND type IN (2,3)", 100};
constexpr Category kCollected{"collected", "collect=1", 51};

int getServerIndex() {
    return Settings::sharedInstance().getIntForKey("lastServerIndex");
}

constexpr const char* kOfThisRole = " AND serverID=?1 AND playerID=?2";

int count(const std::string& mails) {
    Statement count =
        database().query("SELECT count(*) FROM email WHERE " + mails + ";", {getServerIndex(), getMyRoleId()});
    return count.next() ? count.getInt(0) : 0;
}

int trim(const Category& category) {
    const std::string mails = std::string(category.condition) + kOfThisRole;
    const int surplus = count(mails) - (category.most - 1);
    if (surplus <= 0) return 0;
    LOG_DEBUG("delete [%d] %s email which beyond the upper limit!", surplus, category.name);
    const std::string oldest =
        "DELETE FROM email WHERE " + mails + " AND date=(SELECT min(date) FROM email WHERE " + mails + ");";
    int result = 0;
    for (int i = 0; i < surplus; ++i) result = database().execute(oldest, {getServerIndex(), getMyRoleId()});
    return result;
}

EmailType toType(int type) {
    return type >= 0 && type <= 14 ? static_cast<EmailType>(type) : EmailType::None;
}

std::vector<Ref<Email>> readMails(const std::string& condition) {
    std::vector<Ref<Email>> mails;
    Statement rows = database().query(
        "SELECT id,emailID,type,collect,read,roleID,roleName,name,content,reportData,date FROM email WHERE " +
            condition + kOfThisRole + " ORDER BY date DESC;",
        {getServerIndex(), getMyRoleId()});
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
        if (mail->getType() == EmailType::Report) mail->setArgs(rows.getBlob(9));
        mail->setDate(rows.getInt64(10));
        mails.push_back(mail);
    }
    return mails;
}

}  // namespace

int checkEmailValidByDate_() {
    const int64_t oldest = getMillisServer() - kLongestKept;
    LOG_DEBUG("current email's effective data is [%s]", getDateFormat(oldest, true));
    return database().execute("DELETE FROM email WHERE date<? AND serverID=? AND playerID=?;",
                              {oldest, getServerIndex(), getMyRoleId()});
}

int checkPersonalEmail_() {
    return trim(kPersonal);
}
int checkBattleEmail_() {
    return trim(kBattle);
}
int checkCollectEmail_() {
    return trim(kCollected);
}

std::vector<Ref<Email>> getPersonalEmailArr_() {
    return readMails(kPersonal.condition);
}
std::vector<Ref<Email>> getBattleEmailArr_() {
    return readMails(kBattle.condition);
}

std::vector<Ref<Email>> getCollectEmailArr_() {
    std::vector<Ref<Email>> mails = readMails("collect=1 AND type NOT IN (2,3)");
    const std::vector<Ref<Email>> reports = readMails("collect=1 AND type IN (2,3)");
    mails.insert(mails.end(), reports.begin(), reports.end());
    return mails;
}

int getUnreadEmailCount_() {
    return count(std::string("collect=0 AND read=0") + kOfThisRole);
}

int saveReportEmail_(const Email& mail) {
    Statement stored = database().query("SELECT 1 FROM email WHERE id=?;", {mail.getID()});
    if (stored.next()) {
        return database().execute("UPDATE email SET collect=?,read=? WHERE id=?;",
                                  {mail.getCollect(), mail.getRead(), mail.getID()});
    }
    std::string report;
    if (!mail.getArgs().SerializeToString(&report)) {
        LOG_ERROR("EntityServ::saveReportMessage:failed to serialize message data!");
        return kNotSerialized;
    }
    checkBattleEmail_();
    const std::string sender = TranslateUI(81);
    return database().execute("INSERT INTO email VALUES(NULL,?,?,0,0,?,?,?,NULL,?,?,?,?);",
                              {mail.getEmailID(), mail.getType(), mail.getRoleID(), sender, mail.getEmailName(),
                               SqlValue::Blob{report}, mail.getDate(), mail.getServerID(), mail.getPlayerID()});
}
