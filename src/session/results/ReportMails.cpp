/*
 * Turns the server's results of marches, scouting and battles into mails. Notices are a finished
 * title and text; reports carry the whole server reply with them and are returned to the caller.
 * Titles are put together from the land, the place name and the coordinates, and some depend on
 * the language. Both kinds of report are refused with a warning and null when a field they need is
 * absent.
 */
#include "session/results/ReportMails.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleType.h"
#include "model/role/Role.h"
#include "model/social/Email.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "session/LoginTime.h"
#include "session/results/Statuses.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/moments/News.h"

namespace {

/// What a scout report of a village has in place of a sender's id, and one of any other place.
enum ScoutedPlace { kScoutedVillage = 1, kScoutedOther = 2 };

/// Whoever plays hears of it as soon as he has time.
void storeText(const std::string& title, const std::string& text, int64_t date) {
    Email::storeNotice(title, text, date, EmailType::BattleNotice);
    // A notice dated before the login goes to the mailbox without being announced.
    if (!isBeforeLogin(date)) showNews({title, "emblem/letter.png", [] { openFromBelow("EmailMainLayer"); }});
}

/// The kind of place stands where other mails have their sender.
Ref<Email> storeReport(const std::string& title, int place, int64_t date, const args& reply) {
    const auto mail = Email::create();
    mail->setType(EmailType::Report);
    mail->setRoleName(TranslateUI(Text::System));
    mail->setEmailName(title);
    mail->setDate(date);
    // Scout reports pass 1 or 2 here, battle reports the node type of their target.
    mail->setRoleID(place);
    mail->setArgs(reply);
    mail->persist();
    forgetScoutReports();
    return mail;
}

// The separator is already at the end, so a title can put this straight before the name of the
// place.
std::string getLand(int nodeId) {
    return getLandNameById(getLandId(nodeId)) + TranslateUI(Text::Comma);
}

// One matching troop on either side is enough, and a report without troops gives false. Raw battle
// types go through getPurpose first, so the list must hold purposes.
bool isAny(const battleEnd& report, std::initializer_list<BattleType> purposes) {
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            const BattleType purpose = getPurpose(static_cast<BattleType>(troop.battletype()));
            if (std::find(purposes.begin(), purposes.end(), purpose) != purposes.end()) return true;
        }
    }
    return false;
}

/// "(12,45), siege report"
std::string assembleReportTitle(const battleEnd& report) {
    const NodePlace place = resolve(report.dstnodeid());
    const std::string coordinates = std::to_string(place.x) + "," + std::to_string(place.y);
    // English titles leave the land out.
    const std::string land = GameConfigs::shareConfigs().isEnglish() ? std::string() : getLand(report.dstnodeid());
    const std::string& name = report.dstcityname();
    if (name.empty()) return land + TranslateUI(Text::VillageAt) + coordinates + TranslateUI(Text::BattleReportAt);
    if (report.roleinfo().empty()) return land + name + " (" + coordinates + TranslateUI(Text::BattleReportAt);
    const bool isRobbed = isAny(report, {BattleType::Rob});
    const bool isTaken = isAny(report, {BattleType::Attack, BattleType::Occupy});
    // Robbers together with troops that attack or occupy make a siege report, robbers alone a
    // plunder report. Without robbers the general title is used.
    return land + name + " (" + coordinates + ")" +
           TranslateUI(!isRobbed ? Text::BattleReport
                       : isTaken ? Text::SiegeReport
                                 : Text::PlunderReport);
}

// Looks up the words for the order and fills in the troop, the goal and its coordinates. An order
// without a row, such as Trial, leaves only a warning in the log.
void storeUndone(const Marching& march, ActionType order, const std::string& goal, int x, int y) {
    struct Words {
        ActionType order;
        Text title;
        Text text;
    };
    static constexpr Words kWords[] = {{ActionType::Scout, Text::OrderNotCarriedOut, Text::CouldNotScout},
                                       {ActionType::Garrison, Text::OrderNotCarriedOut, Text::CouldNotGarrison},
                                       {ActionType::Rob, Text::OrderNotCarriedOut, Text::CouldNotRob},
                                       {ActionType::Attack, Text::OrderNotCarriedOut, Text::CouldNotAttack},
                                       {ActionType::Occupy, Text::OccupationNotCarriedOut, Text::CouldNotOccupy}};
    // The text needs the troop's name, so call this while the troop is still in the model.
    const Troop* troop = TroopHelper::getTroopById(march.getTroopId());
    const auto* words =
        std::find_if(std::begin(kWords), std::end(kWords), [order](const Words& one) { return one.order == order; });
    if (troop == nullptr || words == std::end(kWords)) return LOG_WARN("There is nothing to say of this march");
    Email::storeNotice(TranslateUI(words->title),
                       formatStr(TranslateUI(words->text), troop->getName(), goal, formatStr("%d,%d", x, y)));
}

bool hasPlace(const scoutEnd& report) {
    // Presence is tested, not content: an empty city name that was sent still passes.
    const bool isWhole = report.has_dstnodeid() && report.has_dstcityname() && report.has_scoutendtime();
    if (!isWhole) LOG_WARN("Field is missing:%s", "dstNodeId, dstCityName, scoutEndTime");
    return isWhole;
}

std::string getTitle(const scoutEnd& report) {
    return TranslateUI(Text::ScoutReport) + getLand(report.dstnodeid()) +
           withPlace(report.dstcityname(), report.dstnodeid());
}

}  // namespace

void storeRobberyNotice(const marchEnd& robbery) {
    if (!robbery.has_robrolename() || !robbery.has_attackerfromnodeid() || !robbery.has_robgrain() ||
        !robbery.has_robiron() || !robbery.has_fightendtime()) {
        LOG_WARN("Field is missing:%s", "robRoleName,attackerFromNodeId,robGrain,robIron,fightEndTime");
    }
    const std::string target = withPlace(robbery.dstcityname(), robbery.dstnodeid());
    const std::string robber = withPlace(robbery.robrolename(), robbery.attackerfromnodeid());
    const int grain = robbery.robgrain();
    const int iron = robbery.robiron();
    // The same message serves both sides; the robber's name alone decides whether the player is
    // told of his gain or of his loss.
    const bool isMine = robbery.robrolename() == getMyRole()->getName();
    const std::string title = formatStr(TranslateUI(isMine ? Text::YouHavePlundered : Text::HasBeenPlundered), target);
    // The arguments follow the word order of the sentence: English begins with the robber and ends
    // with the target, other languages get the target first. Whoever changes the text's
    // placeholders must change these lists as well.
    const std::string text = isMine ? formatStr(TranslateUI(Text::YouPlundered), grain, iron)
                             : GameConfigs::shareConfigs().isEnglish()
                                 ? formatStr(TranslateUI(Text::YouWerePlundered), robber, grain, iron, target)
                                 : formatStr(TranslateUI(Text::YouWerePlundered), target, robber, grain, iron);
    storeText(title, text, robbery.fightendtime());
}

Ref<Email> storeScoutReport(const args& reply) {
    const scoutEnd& report = reply.scoutend();
    if (!hasPlace(report)) return nullptr;
    // A village is recognised by its name in the language now in use, so this holds only as long
    // as the report names it with that same word.
    const bool isVillage = report.dstcityname() == TranslateUI(Text::Village);
    return storeReport(getTitle(report), isVillage ? kScoutedVillage : kScoutedOther, report.scoutendtime(), reply);
}

// Three outcomes are worth a notice: the player's scouts were caught, or foreign ones were caught
// or seen. Other statuses return silently. Just the first party in the attack info is read.
void storeScoutNotice(const scoutEnd& report) {
    const int status = report.operatestatus();
    if (status != kScoutsCaught && status != kForeignScoutsCaught && status != kForeignScoutsSeen) return;
    if (report.attackinfo().empty() || !report.has_scoutendtime())
        return LOG_WARN("Field is missing:%s", "scoutEndTime, attackInfo");
    const auto& party = report.attackinfo(0);
    if (status == kScoutsCaught) {
        // Only this title names the scouted place, so the check for it isn't needed for foreign
        // scouts.
        if (!hasPlace(report)) return;
        return storeText(getTitle(report), formatStr(TranslateUI(Text::AllScoutsCaught), party.soldiercount()),
                         report.scoutendtime());
    }
    const Text text = status == kForeignScoutsCaught ? Text::YourGuardsCaughtScouts : Text::SomeScoutsEscaped;
    storeText(TranslateUI(Text::YouWereScouted),
              formatStr(TranslateUI(text), withPlace(party.rolename(), party.troopnodeid())), report.scoutendtime());
}

Ref<Email> storeBattleReport(const args& reply) {
    const battleEnd& report = reply.battleend();
    if (!report.has_dstnodeid() || !report.has_dstcityname() || !report.has_dstnodetype() ||
        !report.has_fightendtime()) {
        LOG_WARN("Field is missing:%s", "dstNodeId, dstCityName, dstNodeType, fightEndTime!");
        return nullptr;
    }
    return storeReport(assembleReportTitle(report), report.dstnodetype(), report.fightendtime(), reply);
}

// Goal and order are read from the march itself, so this has to come before troopGoBack, which
// swaps the place names and replaces the order.
void storeNotCarriedOut(const Marching& march) {
    const Point end = MarchHelper::getLastPoint(march.getActionPath());
    storeUndone(march, march.getActionType(), march.getDestNodeName(), static_cast<int>(end.x),
                static_cast<int>(end.y));
}

// A march already turned round has its home as destination and Garrison as its order. Therefore
// the goal comes from the report and the order is given as Scout; the march is asked only when the
// report doesn't name the place.
void storeNotScouted(const Marching& march, const scoutEnd& report) {
    if (!report.has_dstnodeid() || !report.has_dstcityname()) return storeNotCarriedOut(march);
    const NodePlace goal = resolve(report.dstnodeid());
    storeUndone(march, ActionType::Scout, report.dstcityname(), goal.x, goal.y);
}
