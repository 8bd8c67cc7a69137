/*
 * Counts and deletes mails of the current server and role. The trimming functions share trim,
 * which makes room for one mail before it is stored, while keepNewestPersonalEmail_ cuts down
 * after many were stored.
 */
#include "model/social/MailLimits.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/TimeText.h"
#include "localdb/Settings.h"
#include "model/DataModel.h"

namespace {

constexpr int64_t kLongestKept = 40 * kMillisOfDay;

// Begins with AND, so a condition must stand before it. The numbered parameters let it occur twice
// in one statement while each value is bound once.
constexpr const char* kOfThisRole = " AND serverID=?1 AND playerID=?2";

int getServerIndex() {
    return Settings::sharedInstance().getIntForKey("lastServerIndex");
}

int count(const std::string& condition) {
    Statement count = queryMails("SELECT count(*) FROM email WHERE " + condition);
    return count.next() ? count.getInt(0) : 0;
}

/// Leaves room for one more of the most that are kept.
int trim(const char* name, const char* condition, int most) {
    // With 100 mails of at most 100 the surplus is 1, so 99 stay and the new one fits; with 99
    // nothing is deleted.
    const int surplus = count(condition) - (most - 1);
    if (surplus <= 0) return 0;
    LOG_DEBUG("delete [%d] %s email which beyond the upper limit!", surplus, name);
    const std::string mails = std::string(condition) + kOfThisRole;
    const std::string oldest =
        "DELETE FROM email WHERE " + mails + " AND date=(SELECT min(date) FROM email WHERE " + mails + ");";
    int result = 0;
    // Each round looks for the lowest date anew and deletes all mails that have it. The result is
    // that of the last round.
    for (int i = 0; i < surplus; ++i) result = database().execute(oldest, {getServerIndex(), getMyRoleId()});
    return result;
}

}  // namespace

// The end comes after the conditions, which is the place for an ORDER BY or a LIMIT.
Statement queryMails(const std::string& sql, const std::string& end) {
    return database().query(sql + kOfThisRole + end + ";", {getServerIndex(), getMyRoleId()});
}

int getUnreadEmailCount() {
    return count("collect=0 AND read=0");
}

int checkEmailValidByDate_() {
    const int64_t oldest = getMillisServer() - kLongestKept;
    LOG_DEBUG("current email's effective data is [%s]", getFormatDate(oldest));
    // A mail of exactly 40 days stays, as only smaller dates match.
    return database().execute("DELETE FROM email WHERE date<? AND serverID=? AND playerID=?;",
                              {oldest, getServerIndex(), getMyRoleId()});
}

int checkPersonalEmail_() {
    return trim("personal", kPersonalMails, kMostPersonalMails);
}
int checkBattleEmail_() {
    return trim("battle", kBattleMails, 100);
}
int checkCollectEmail_() {
    // Trims to 50, so that the new one is the 51st.
    return trim("collected", kCollectedMails, 51);
}

// Unlike trim it leaves no room for another: of 103 mails the 100 newest stay. Among mails of one
// date the higher id counts as newer, so the limit is met exactly.
int keepNewestPersonalEmail_() {
    const std::string mails = std::string(kPersonalMails) + kOfThisRole;
    return database().execute("DELETE FROM email WHERE " + mails + " AND id NOT IN (SELECT id FROM email WHERE " +
                                  mails + " ORDER BY date DESC,id DESC LIMIT ?3);",
                              {getServerIndex(), getMyRoleId(), kMostPersonalMails});
}
