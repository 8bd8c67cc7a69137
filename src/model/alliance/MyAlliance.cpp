/*
 * Keeps the player's membership, which is split between his role and a record held for the
 * session. enterAlliance and leaveAlliance change both through setMembership; loadMyAlliance fills
 * the record by way of take(). Own loads and visits use the same message, and answers can be told
 * apart only by the alliance's name, so both check the name and ask again when an answer seems to
 * belong to the other.
 */
#include "model/alliance/MyAlliance.h"

#include <utility>

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/alliance/AllianceTechs.h"
#include "model/alliance/WaitingRequests.h"
#include "model/guide/MissionManager.h"
#include "model/social/Badges.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// The alliance doesn't exist any more.
constexpr int kDissolved = 17017;

struct Membership {
    /// Of the alliance that was loaded last.
    Ref<Alliance> record = nullptr;
    AllianceTurn turn = AllianceTurn::None;
    /// The player has looked at another one since an answer was in doubt.
    bool hasVisited = false;
};
Membership& membership() {
    static Membership& kept = ofSession(Membership());
    return kept;
}

// Drops the record and notes the turn even when there is no role. The office becomes unknown, so
// the player has no rights until take() reads his office. followLandLords comes last because it
// reads the new alliance id from the role.
void setMembership(int64_t id, const std::string& name, AllianceTurn how) {
    membership().record = nullptr;
    membership().turn = how;
    Role* role = getMyRole();
    if (role == nullptr) return;
    role->setAllianceId(id);
    role->setAllianceName(name);
    role->setGradeId(Office::Unknown);
    followLandLords(*role);
}

// Answers don't say which alliance they are about.

bool isNamedLikeMine(const getAllianceInfo& info) {
    // An answer without an alliance is never named like the own one.
    return !info.allianceinfo().empty() && info.allianceinfo(0).alliancename() == getMyRole()->getAllianceName();
}
/// It may be the answer to a visit, where the own one never came.
bool isInDoubt(const getAllianceInfo& info) {
    // The order matters: the mark is cleared only when the name differs, so one visit causes one
    // repeat at most. If the player of A has visited B and the answer names B, the load is
    // repeated; if the next answer still has another name, it is taken, as after a change of name.
    return !isNamedLikeMine(info) && std::exchange(membership().hasVisited, false);
}

void take(int64_t id, const getAllianceInfo& reply) {
    // The id is the one asked for. The player may have left or changed alliance while the answer
    // was on its way, and then it must not touch his role.
    if (getMyRole()->getAllianceId() != id) return LOG_DEBUG("The player has left alliance %lld", id);
    if (reply.operatestatus() == kDissolved) return leaveAlliance(AllianceTurn::Dissolved);
    if (reply.allianceinfo().empty()) return LOG_DEBUG("The answer names no alliance");
    const auto& info = reply.allianceinfo(0);
    Ref<Alliance>& record = membership().record;
    // Reuses the object for the same alliance, so pointers from getMyAlliance() stay good over a
    // reload. Another id gets a new object.
    if (record == nullptr || record->getId() != id) record = Alliance::create();
    record->setId(id);
    record->read(info);
    // An answer without the office leaves the known one in place.
    if (info.has_rolealliancegrade()) getMyRole()->setGradeId(info.rolealliancegrade());
    post("event_alliance_changed");
}

}  // namespace

Alliance* getMyAlliance() {
    const Role* role = getMyRole();
    Alliance* record = membership().record.get();
    // Compares the ids at each call, so a record of another alliance than the role's is never
    // handed out.
    const bool isMine = role != nullptr && record != nullptr && record->getId() == role->getAllianceId();
    return isMine ? record : nullptr;
}

int getMyOffice() {
    const Role* role = getMyRole();
    return role != nullptr ? role->getGradeId() : Office::Unknown;
}

bool hasMyOffice(AllianceRight right) {
    return hasRight(getMyOffice(), right);
}

void loadMyAlliance(const Callback<int>& answered) {
    const int64_t id = getMyRole()->getAllianceId();
    const auto respond = [id, answered](const getAllianceInfo& info) {
        // Starts over with the id that the role has by then; the caller hears only the answer that
        // counts.
        if (isInDoubt(info)) return loadMyAlliance(answered);
        // Other statuses leave the record as it is, but the caller still hears them.
        if (info.operatestatus() == iSUCCESS || info.operatestatus() == kDissolved) take(id, info);
        answered(info.operatestatus());
    };
    // Nothing is in the way of who knows it already.
    request(DataModel::sharedInstance(), "getAllianceInfo", {getMyRoleId(), id}, respond,
            {.wait = getMyAlliance() == nullptr, .unanswered = [answered] { answered(kUnanswered); }});
}

void loadVisitedAlliance(Object* screen, int64_t id, const Callback<const getAllianceInfo&>& answered,
                         const RequestOptions& options) {
    // Set before the request goes out, so that an own load already under way knows that its answer
    // may be in doubt.
    membership().hasVisited = true;
    const auto respond = [screen, id, answered, options](const getAllianceInfo& info) {
        // The own name in answer to a question about another alliance belongs to a load of the own
        // one. When the visited alliance is the own one, that name is expected, and asking again
        // would never end.
        const bool isForMine = isNamedLikeMine(info) && id != getMyRole()->getAllianceId();
        if (isForMine) return loadVisitedAlliance(screen, id, answered, options);
        answered(info);
    };
    request(screen, "getAllianceInfo", {getMyRoleId(), id}, respond, options);
}

void followLandLords(Role& role) {
    const LandZhuHouInfo& lords = *DataModel::sharedInstance()->getZhuHouInfo();
    role.setZhuHouType(lords.getZhuHouType(role.getAllianceId()));
    // Without an alliance the flag is off, whatever the list says of the role.
    role.setIsShuHu(role.getAllianceId() != 0 && lords.isShouHu(role.getId()));
}

AllianceTurn getAllianceTurn() {
    return membership().turn;
}

void enterAlliance(int64_t id, const std::string& name, AllianceTurn how) {
    LOG_DEBUG("join [%s] alliance success!", name);
    setMembership(id, name, how);
    // Comes after setMembership, because readAllianceTechs drops its answer while the role has no
    // alliance.
    reqAllianceTechs();
    if (MissionManager* missions = MissionManager::sharedInstance()) missions->joinAlliance();
    if (WaitingRequests* waiting = WaitingRequests::sharedInstance()) waiting->setAllianceRequestCount(0);
    refreshBadges();
    post("event_alliance_changed");
}

void leaveAlliance(AllianceTurn how) {
    // Comes before the technologies are forgotten: with the id at 0, a late answer can't bring
    // them back. The event is posted last, when everything is cleared.
    setMembership(0, TranslateUI(Text::NoAlliance), how);
    forgetAllianceTechs();
    if (WaitingRequests* waiting = WaitingRequests::sharedInstance()) {
        waiting->setAllianceRequestCount(0);
        waiting->setAllianceCoolingHelpCount(0);
    }
    refreshBadges();
    post("event_alliance_changed");
}
