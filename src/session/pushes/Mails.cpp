/*
 * Turns mails sent by the server into stored Email objects. Each goes through toMail, which picks
 * type, sender, title and date, and then into a Postbag that stores the mails of a frame in one
 * go, after any battle. Letters of the server's own may hold numbers in place of words, and their
 * titles are worked out here from type and content. System messages take a path of their own to
 * MessageSequenceMgr.
 */
#include "base/Format.h"
#include "base/NumberText.h"
#include "base/Search.h"
#include "engine/core/Scheduler.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/social/MailStore.h"
#include "model/social/MessageSequenceMgr.h"
#include "model/social/SensitiveWords.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "session/results/BattleNews.h"

namespace {

/// Mails come one by one, after a long absence by the hundred: those of one frame are stored together. What is written
/// about a battle is read after it.
class Postbag final : public Object {
public:
    // What still waits when the bag goes is stored and not lost.
    ~Postbag() override { empty(); }
    void add(const Ref<Email>& mail) {
        // Only the first mail in an empty bag sets the timer. Those that come later, even while a
        // battle holds the delivery back, join the same bag and leave with it.
        if (m_vecMails.empty()) timers().scheduleOnce({this, &Postbag::deliver}, 0);
        m_vecMails.push_back(mail);
    }

private:
    void deliver() { happenAfterBattle(Callback<>{this, &Postbag::empty}); }
    // The exchange empties the bag before the mails are stored, so a mail added meanwhile starts a
    // new round with its own timer.
    void empty() { storeMails(std::exchange(m_vecMails, {})); }
    std::vector<Ref<Email>> m_vecMails;
};

// The server's own letters come as numbers, and have their titles from here.

/// "1:70" tells that the fire in the city 70 has done its work.
std::string getFireTitle(const std::string& content) {
    const std::vector<std::string> numbers = splitStr(content, ":");
    const bool isBurnedDown = string2int(numbers.front()) != 0;
    // A content without a city counts as city 0.
    const int64_t cityId = numbers.size() > 1 ? string2int64(numbers[1]) : 0;
    const auto isMeant = [cityId](const City& city) { return city.getId() == cityId; };
    const bool isMine = findFirst(DataModel::sharedInstance()->getCityArray(), isMeant) != nullptr;
    // The same number is read from two sides. "1:70" gives YourCityBurnedDown if city 70 is the
    // player's, and otherwise CityYouSetOnFireBurnedDown.
    if (isMine) return TranslateUI(isBurnedDown ? Text::YourCityBurnedDown : Text::FireInYourCityIsOut);
    return TranslateUI(isBurnedDown ? Text::CityYouSetOnFireBurnedDown : Text::CityYouSetOnFireWasSaved);
}

/// "2:Battles:5" tells of the fifth place in the battles' ranking.
std::string getRankingTitle(const std::string& content, const std::string& otherwise) {
    enum Ranking { kPower = 0, kBattle = 1, kNamed = 2 };
    const std::vector<std::string> pieces = splitStr(content, ":");
    switch (string2int(pieces.front())) {
        case kPower:
            return TranslateUI(Text::WeeklyPowerRanking);
        case kBattle:
            return TranslateUI(Text::WeeklyBattleRanking);
        case kNamed:
            // "2:Battles:5" puts "Battles" into the title; the place is not used here. Without a
            // second piece the name stays empty.
            return formatStr(TranslateUI(Text::NamedRanking), pieces.size() > 1 ? pieces[1] : "");
        default:
            // A ranking of an unknown number keeps the title that came with the mail.
            return otherwise;
    }
}

std::string getTitle(const sendEmail::EmailInfo& mail) {
    // Filtered ahead of the choice, since it is both the default and what a ranking falls back on.
    const std::string title = SensitiveWords::sharedInstance()->filterSensitiveWord(mail.title());
    switch (mail.emailtype()) {
        case 4:
        case 5:
            return TranslateUI(Text::CallToArms);
        case 6:
        case 7:
            return TranslateUI(Text::CallForAid);
        case 8:
            return TranslateUI(Text::WonderHasNewMaster);
        case 9:
            return TranslateUI(Text::UnderAttack);
        case 10:
            return getFireTitle(mail.content());
        case 11:
            return TranslateUI(Text::NewsFromAlliesTitle);
        case 12:
            return getRankingTitle(mail.content(), title);
        case 13:
            return TranslateUI(Text::RewardTitle);
        default:
            return title;
    }
}

// Types 1 and 8 to 13 are signed by the system; for the others toMail takes the name of the
// sender.
bool isFromServer(int type) {
    return type == 1 || (type >= 8 && type <= 13);
}

/// Reports have types of their own, which no letter takes.
EmailType getStoredType(int type) {
    // The range is checked before the cast: 7 stays 7, while 2, 3, -1 and 14 become a Notice.
    const bool isKept = type >= 0 && type <= 13 && type != 2 && type != 3;
    return isKept ? static_cast<EmailType>(type) : EmailType::Notice;
}

Ref<Email> toMail(const sendEmail::EmailInfo& info) {
    auto mail = Email::create();
    mail->setEmailID(info.emailid());
    mail->setType(getStoredType(info.emailtype()));
    mail->setRoleName(isFromServer(info.emailtype()) ? TranslateUI(Text::System) : info.sendrolename());
    mail->setEmailName(getTitle(info));
    mail->setEmailContent(SensitiveWords::sharedInstance()->filterSensitiveWord(info.content()));
    // A mail without a time of its own is dated by the server's clock at its arrival.
    mail->setDate(info.has_sendtime() ? info.sendtime() : getMillisServer());
    return mail;
}

void respSystemMessage(const systemMessage& push) {
    MessageSequenceMgr::sharedInstance().setMsgFromServer(push);
}

}  // namespace

void observeMails(Responser* session) {
    // One bag is made here and kept by the observer, so the mails of a frame meet in it. A bag
    // made for each push would store them one by one.
    observe(session, "event_receive_email", [bag = Ref<Postbag>::adopt(new Postbag)](const sendEmail& push) {
        // The first entry is read only after isDone has asked for emailInfo.
        if (isDone(push, {"emailInfo"})) bag->add(toMail(push.emailinfo(0)));
    });
    observe(session, "event_ststem_messag", onSuccess(&respSystemMessage));
}
