/*
 * Answers lords who found, look up, join, run, leave or end an alliance; addAlliance registers the
 * handlers with the world. A handler reads its operands from the Ask, where the lord is operand 0,
 * and returns a result code, filling the reply where there is something to show. Joining takes two
 * mirrored ways: an application waits in the alliance's request list for answerSeeker, an
 * invitation waits in the lord's own list for answerInvitation, and both end in admit. Disbanding
 * a grown alliance only sets a deadline, which a recurring task in addAlliance later enforces.
 */
#include <cmath>

#include "base/NumberText.h"
#include "localdb/rows/AllianceCfg.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kLeagueNameTaken = 11009;
constexpr int kNoRequest = 14004;
/// How requests and invitations are answered.
constexpr int kYes = 0;

// Compares the whole name exactly and skips dissolved alliances, which can still be in the world's
// list, so that their names may be taken again. The world keeps ownership of what the pointer
// shows; null means no living alliance has the name.
League* findLeagueByName(const World& world, const std::string& name) {
    for (const auto& league : world.getLeagues()) {
        if (!league->isDissolved() && league->getName() == name) return league.get();
    }
    return nullptr;
}

/// The operands: the lord, the name, and whether diamonds pay.
int foundAlliance(const Ask& ask, createAlliance& reply) {
    constexpr int kLeastLordLevel = 6;
    constexpr int kFoundingPrice = 1000;
    Lord& lord = ask.lord();
    const std::string name = ask.text(1);
    if (lord.getRole().allianceid() != 0) return kInOne;
    if (name.empty()) return kRefused;
    if (lord.getRole().level() < kLeastLordLevel) return kTooLow;
    if (findLeagueByName(ask.world, name) != nullptr) return kLeagueNameTaken;
    // The price is fixed in coins and converted for those who pay with diamonds. Rounding up keeps
    // the fraction from being lost: if 1000 coins came to 9.2 diamonds, he would pay 10.
    const auto diamonds = static_cast<int64_t>(std::ceil(exchangeCoinToDiamond(kFoundingPrice)));
    // Paying comes after every other check, so a refused founding costs nothing, and before
    // addLeague, so no alliance is created that nobody paid for.
    if (!lord.pay(ask.flag(2) ? Price{.diamonds = diamonds} : Price{.coin = kFoundingPrice})) return kTooPoor;
    League& league = ask.world.addLeague(name, ask.world.makeId());
    admit(ask.world, league, lord, Office::Leader);
    note(ask.world, league, League::Deed::Founded);
    reply.set_allianceid(league.getId());
    return kDone;
}

// Counts the alliances that are strictly stronger and adds one, so equals share a rank: with
// powers 900, 700, 700 and 500 the ranks are 1, 2, 2 and 4. getPower runs for every alliance in
// the world on each call.
int findRank(World& world, const League& league) {
    const int64_t power = getPower(world, league);
    return 1 + static_cast<int>(std::ranges::count_if(
                   world.getLeagues(), [&](const auto& other) { return getPower(world, *other) > power; }));
}

/// The operands: the lord, and the alliance.
int showAlliance(const Ask& ask, getAllianceInfo& reply) {
    populate(ask.world);
    League* league = ask.world.findLeague(ask.number(1));
    if (league == nullptr || league->isDissolved()) return kNoAlliance;
    const Ref<AllianceCfg> level = league->getLevel();
    const int land = ask.lord().findRuledLand(league->getId());
    auto& info = *reply.add_allianceinfo();
    // This assignment replaces the whole entry, so it has to stand before the setters below, which
    // add figures derived from the members and the world.
    info = league->getInfo();
    // Takes the first of listMembers as the leader, which needs that order kept and the list not
    // empty.
    info.set_allianceleadername(listMembers(ask.world, *league)[0]->getRole().name());
    info.set_allianceroletotal(league->getMembers().size());
    info.set_alliancemaxtotal(level != nullptr ? level->getMemberMax() : 0);
    info.set_allianceviceleadertotal(league->count(Office::ViceLeader));
    info.set_allianceoldleadertotal(league->count(Office::Elder));
    info.set_allianceelitetotal(league->count(Office::Officer));
    info.set_alliancepowertotal(static_cast<int>(getPower(ask.world, *league)));
    info.set_alliancerank(findRank(ask.world, *league));
    info.set_alliancemiracletotal(countWonders(ask.world, *league));
    info.set_isguardian(land != 0);
    info.set_zhuhoutype(land);
    if (const League::Member* member = league->findMember(ask.lord().getId())) {
        info.set_rolealliancegrade(member->alliancegrade());
        info.set_contributiontotal(member->contributiontotal());
    }
    return kDone;
}

// How lords come to an alliance.

bool isRequested(const League& league, const Lord& lord) {
    // In an alliance's list requesterid is the id of a lord; in a lord's own list, which isInvited
    // searches, it is the id of an alliance.
    const auto isHis = [id = lord.getId()](const auto& one) { return one.requesterid() == id; };
    return findIn(&league.state.getalliancerequestinfo().alliancerequestinfo(), isHis) != nullptr;
}

template <class Info>
void describeForSeekers(const League& league, const Lord& seeker, Info& info) {
    info.set_allianceid(league.getId());
    info.set_alliancename(league.getName());
    info.set_alliancerolecount(league.getSize());
    info.set_requesttype(isRequested(league, seeker) ? 1 : 0);
}

/// The strongest first.
int commendAlliances(const Ask& ask, systemCommendAlliance& reply) {
    populate(ask.world);
    std::vector<const League*> leagues;
    for (const auto& league : ask.world.getLeagues()) {
        if (!league->isDissolved() && !league->isFull()) leagues.push_back(league.get());
    }
    // Sorts by power as the projection, with greater for descending order; being stable, it leaves
    // equals in the world's order. The power is computed anew for the comparisons, not stored.
    std::ranges::stable_sort(leagues, std::greater(),
                             [&](const League* league) { return getPower(ask.world, *league); });
    for (const League* league : leagues) describeForSeekers(*league, ask.lord(), *reply.add_commendallianceinfo());
    return kDone;
}

/// The operands: the lord, and the name.
int searchForAlliance(const Ask& ask, searchAlliance& reply) {
    const League* league = findLeagueByName(ask.world, ask.text(1));
    if (league != nullptr) describeForSeekers(*league, ask.lord(), *reply.add_searchallianceinfo());
    return kDone;
}

/// The operands: the lord, and the alliance. It takes him at once, or its officers decide.
int applyToAlliance(const Ask& ask, applyAddAlliance& reply) {
    Lord& lord = ask.lord();
    League* league = ask.world.findLeague(ask.number(1));
    if (lord.getRole().allianceid() != 0) return kInOne;
    if (league == nullptr || league->isDissolved()) return kNoAlliance;
    if (league->isFull()) return kAllianceFull;
    // An alliance set to open by openToAll skips the request list and admits him here; the note
    // names the leader as the one who let him in.
    if (league->getInfo().autoapplystatus() != 0) {
        const std::string leader = listMembers(ask.world, *league)[0]->getRole().name();
        admit(ask.world, *league, lord);
        note(ask.world, *league, League::Deed::Admitted, {leader, lord.getRole().name()});
        reply.set_allianceid(league->getId());
        reply.set_alliancename(league->getName());
        return kDone;
    }
    // Applying twice succeeds without a second entry and without telling the officers again.
    if (isRequested(*league, lord)) return kDone;
    auto& request = *league->getRequests().Add();
    request.set_requesterid(lord.getId());
    request.set_requestername(lord.getRole().name());
    request.set_requesterlevel(std::to_string(lord.getRole().level()));
    applyAddAlliance news;
    news.set_requestroleid(lord.getId());
    tellOfficers(ask.world, *league, AllianceRight::AnswerRequests, World::wrap(news));
    return kDone;
}

/// Who wants to join the lord's alliance, if he may decide about it; for a lord without one, who wants him.
int listRequests(const Ask& ask, getAllianceRequestInfo& reply) {
    const Lord& lord = ask.lord();
    // Three cases: a lord without alliance sees his own invitations, a member with the right sees
    // the applications, and a member without it gets an empty reply that still counts as done.
    if (findLeague(ask.world, lord) == nullptr) {
        reply = lord.state.getalliancerequestinfo();
    } else if (const League* league = findLeague(ask.world, lord, AllianceRight::AnswerRequests)) {
        reply = league->state.getalliancerequestinfo();
    }
    return kDone;
}

/// The operands: the lord, who wants to join, and whether he is refused.
int answerSeeker(const Ask& ask, confirmAllianceRequest&) {
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::AnswerRequests);
    Lord* seeker = ask.world.findLord(ask.number(1));
    const std::string& officer = ask.lord().getRole().name();
    if (league == nullptr) return kNotAllowed;
    if (seeker == nullptr || !isRequested(*league, *seeker)) return kNoRequest;
    confirmAllianceRequest answer;
    answer.set_rolename(officer);
    answer.set_allianceid(league->getId());
    answer.set_alliancename(league->getName());
    answer.set_responsetype(static_cast<int>(ask.number(2)));
    // 0 admits and any other number refuses. When the alliance is full the handler returns before
    // touching the request, so it can be accepted once there is room.
    if (answer.responsetype() == kYes) {
        if (league->isFull()) return kAllianceFull;
        admit(ask.world, *league, *seeker);
        note(ask.world, *league, League::Deed::Admitted, {officer, seeker->getRole().name()});
    } else {
        eraseFrom(&league->getRequests(), [=](const auto& one) { return one.requesterid() == seeker->getId(); });
    }
    if (!seeker->getAccount().empty()) ask.world.tell(*seeker, answer);
    return kDone;
}

// How it looks for lords.

bool isInvited(const Lord& lord, int64_t leagueId) {
    const auto isIts = [leagueId](const auto& one) { return one.requesterid() == leagueId; };
    return findIn(&lord.state.getalliancerequestinfo().alliancerequestinfo(), isIts) != nullptr;
}

// These numbers go out as the request type. describeInvitable tests membership first, so a lord
// who has joined an alliance is shown as kHasAlliance even if an invitation still waits in his
// list.
enum Invitable { kCanBeInvited = 0, kIsInvited = 1, kHasAlliance = 2 };

template <class Info>
void describeInvitable(const Lord& lord, int64_t leagueId, Info& info) {
    info.set_roleid(lord.getId());
    info.set_name(lord.getRole().name());
    info.set_level(lord.getRole().level());
    info.set_requesttype(lord.getRole().allianceid() != 0 ? kHasAlliance
                         : isInvited(lord, leagueId)      ? kIsInvited
                                                          : kCanBeInvited);
}

/// The same for whoever looks for friends.
template <class Info>
void describeStranger(const Lord& lord, const Lord& asker, Info& info) {
    info.set_roleid(lord.getId());
    info.set_name(lord.getRole().name());
    info.set_level(lord.getRole().level());
    info.set_requesttype(isFriend(asker, lord) || hasAskedForFriendship(asker, lord));
}

/// The operands: the lord, and whether he looks for members of his alliance. Each time others come first.
int commendLords(const Ask& ask, systemCommendRole& reply) {
    constexpr size_t kMostLords = 8;
    populate(ask.world);
    std::vector<const Lord*> lords;
    for (const auto& lord : ask.world.getLords()) {
        const bool fits = ask.flag(1) ? lord->getRole().allianceid() == 0 : !isFriend(ask.lord(), *lord);
        if (fits && lord.get() != &ask.lord() && !lord->getRole().name().empty()) lords.push_back(lord.get());
    }
    if (lords.empty()) return kDone;
    // Starting at a random place and taking the first eight gives a varying choice in unbroken
    // order: with ten lords and a start of 7 he sees 7, 8, 9 and then 0 to 4. The check above
    // keeps random from being asked for a range of 0.
    std::ranges::rotate(lords, lords.begin() + ask.world.random(static_cast<int>(lords.size())));
    lords.resize(std::min(lords.size(), kMostLords));
    for (const Lord* lord : lords) {
        auto& info = *reply.add_commendroleinfo();
        if (ask.flag(1)) {
            describeInvitable(*lord, ask.lord().getRole().allianceid(), info);
        } else {
            describeStranger(*lord, ask.lord(), info);
        }
    }
    return kDone;
}

/// The operands: the lord, the name, and 2 when he looks for friends.
int searchForLord(const Ask& ask, searchRole& reply) {
    constexpr int kAsFriend = 2;
    const Lord* lord = ask.world.findLord([&](const Lord& one) { return one.getRole().name() == ask.text(1); });
    if (lord == nullptr) return kDone;
    auto& info = *reply.add_searchroleinfo();
    if (ask.number(2) == kAsFriend) {
        describeStranger(*lord, ask.lord(), info);
    } else {
        describeInvitable(*lord, ask.lord().getRole().allianceid(), info);
    }
    return kDone;
}

/// The operands: the lord, and whom he wants.
int inviteLord(const Ask& ask, inviteRoleInAlliance&) {
    const League* league = findLeague(ask.world, ask.lord(), AllianceRight::Invite);
    Lord* lord = ask.world.findLord(ask.number(1));
    if (league == nullptr) return kNotAllowed;
    if (lord == nullptr) return kRefused;
    if (lord->getRole().allianceid() != 0) return kInAnother;
    if (league->isFull()) return kAllianceFull;
    if (isInvited(*lord, league->getId())) return kDone;
    // The entry is what counts later: isInvited finds it by the alliance's id, and
    // answerInvitation goes on only with it. The message below merely tells a lord who has an
    // account.
    auto& invitation = *lord->state.mutable_getalliancerequestinfo()->add_alliancerequestinfo();
    invitation.set_requesterid(league->getId());
    invitation.set_requestername(league->getName());
    invitation.set_requesterlevel(league->getSize());
    inviteRoleInAlliance news;
    news.set_allianceid(league->getId());
    news.set_alliancename(league->getName());
    news.set_alliancerolecount(league->getSize());
    news.set_requesterid(ask.lord().getId());
    if (!lord->getAccount().empty()) ask.world.tell(*lord, news);
    return kDone;
}

/// The operands: the lord, the alliance that wants him, and whether he refuses.
int answerInvitation(const Ask& ask, confirmAlliancInvite&) {
    Lord& lord = ask.lord();
    League* league = ask.world.findLeague(ask.number(1));
    const bool isRefused = ask.number(2) != kYes;
    if (!isInvited(lord, ask.number(1))) return kNoInvitation;
    const bool isOver = league == nullptr || league->isDissolved();
    // Tested before the entry is erased, so that a lord who finds the alliance full keeps his
    // invitation and may accept later. Refusing works even when it is full.
    if (!isOver && !isRefused && league->isFull()) return kAllianceFull;
    eraseFrom(lord.state.mutable_getalliancerequestinfo()->mutable_alliancerequestinfo(),
              [&](const auto& one) { return one.requesterid() == ask.number(1); });
    // An invitation from an alliance that is gone is erased first and then reported as missing, so
    // it does not linger in his list. Past this line league is not null.
    if (isOver) return kNoInvitation;
    confirmAlliancInvite answer;
    answer.set_rolename(lord.getRole().name());
    answer.set_requesttype(static_cast<int>(ask.number(2)));
    tellOfficers(ask.world, *league, AllianceRight::Invite, World::wrap(answer));
    if (isRefused) return kDone;
    const std::string leader = listMembers(ask.world, *league)[0]->getRole().name();
    admit(ask.world, *league, lord);
    note(ask.world, *league, League::Deed::Admitted, {leader, lord.getRole().name()});
    return kDone;
}

/// The operands: the lord, and whether everybody may join.
int openToAll(const Ask& ask, setAutoApplyAlliance&) {
    // Opening the doors needs the same right as disbanding. Applications that already wait stay in
    // the list; the setting only changes how applyToAlliance treats new ones.
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::Disband);
    if (league == nullptr) return kNotAllowed;
    league->getInfo().set_autoapplystatus(ask.flag(1) ? 1 : 0);
    return kDone;
}

// How it grows, and ends.

/// The operands: the lord, and the text.
int writeBulletin(const Ask& ask, changeAllianceBulletin&) {
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::EditBulletin);
    if (league == nullptr) return kNotAllowed;
    if (ask.text(1).empty()) return kRefused;
    league->getInfo().set_alliancebulletin(ask.text(1));
    note(ask.world, *league, League::Deed::WroteBulletin, {ask.lord().getRole().name()});
    return kDone;
}

int raiseAlliance(const Ask& ask, allianceUpgrade&) {
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::Upgrade);
    if (league == nullptr) return kNotAllowed;
    League::Info& info = league->getInfo();
    // getLevel(1) is the row one level above the present one; null means there is none, so the
    // alliance cannot grow further.
    const Ref<AllianceCfg> next = league->getLevel(1);
    if (next == nullptr) return kUnknown;
    // Both funds must suffice before either is touched. With needs of 200 diamonds and 4000 coins,
    // an alliance holding 500 and 3000 is refused and keeps all of it.
    if (info.alliancemoney() < next->getDiamondNeed() || info.alliancecoin() < next->getCoinNeed()) return kTooPoor;
    info.set_alliancemoney(info.alliancemoney() - next->getDiamondNeed());
    info.set_alliancecoin(info.alliancecoin() - next->getCoinNeed());
    info.set_alliancelevel(next->getAllianceLevel());
    note(ask.world, *league, League::Deed::RaisedLevel, {ask.lord().getRole().name(), info.alliancelevel()});
    allianceUpgrade news;
    news.set_alliancelevel(info.alliancelevel());
    tellMembers(ask.world, *league, World::wrap(news));
    return kDone;
}

/// Somebody has to lead those who stay.
int quit(const Ask& ask, quitAlliance&) {
    League* league = findLeague(ask.world, ask.lord());
    if (league == nullptr) return kNoAlliance;
    // The leader has to hand over or disband instead. findMember is used without a null check
    // because findLeague has just found the lord's own alliance.
    if (league->findMember(ask.lord().getId())->alliancegrade() == Office::Leader) return kNotAllowed;
    dismiss(ask.world, *league, ask.lord());
    note(ask.world, *league, League::Deed::Left, {ask.lord().getRole().name()});
    return kDone;
}

/// The operands: the lord, and 2 to go on after all. A small alliance ends at once.
int disband(const Ask& ask, disbandAlliance&) {
    constexpr int64_t kDisbandMillis = 24 * kHour;
    constexpr int kGoesOn = 2;
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::Disband);
    if (league == nullptr) return kNotAllowed;
    League::Info& info = league->getInfo();
    const bool goesOn = ask.number(1) == kGoesOn;
    // Only a change of state passes: a disbanding alliance can only be told to go on, any other
    // only to disband. Asking to disband twice is therefore refused and can't push the deadline
    // back.
    if (goesOn != (info.alliancestatus() != 0)) return kRefused;
    if (info.alliancelevel() < 2) {
        dissolve(ask.world, *league);
        return kDone;
    }
    info.set_alliancestatus(goesOn ? 0 : 1);
    // The status and the time change together; the task in addAlliance ends the alliance once the
    // status is set and the time has come, 24 hours from now.
    info.set_disbandalliancetime(goesOn ? 0 : ask.world.now() + kDisbandMillis);
    if (!goesOn) note(ask.world, *league, League::Deed::Disbands, {ask.lord().getRole().name()});
    disbandAlliance news;
    news.set_rolename(ask.lord().getRole().name());
    news.set_type(goesOn ? 2 : 1);
    news.set_disbandtime(info.disbandalliancetime());
    tellMembers(ask.world, *league, World::wrap(news), &ask.lord());
    return kDone;
}

}  // namespace

void addAlliance(World& world) {
    world.on(foundAlliance);
    world.on(showAlliance);
    world.on(commendAlliances);
    world.on(searchForAlliance);
    world.on(applyToAlliance);
    world.on(listRequests);
    world.on(answerSeeker);
    world.on(commendLords);
    world.on(searchForLord);
    world.on(inviteLord);
    world.on(answerInvitation);
    world.on(openToAll);
    world.on(writeBulletin);
    world.on(raiseAlliance);
    world.on(quit);
    world.on(disband);
    world.often([](World& world, Lord& /*player*/) {
        for (const auto& league : world.getLeagues()) {
            const League::Info& info = league->getInfo();
            const bool isOver = info.alliancestatus() != 0 && info.disbandalliancetime() <= world.now();
            // A dissolved alliance can stay in the list with its time run out, so without this
            // check it would be dissolved again on each run.
            if (isOver && !league->isDissolved()) dissolve(world, *league);
        }
    });
}
