/*
 * Keeps what an alliance reads together, the log of its deeds and a board of comments, and spreads
 * the news of battles. tellLog and tellBoard copy entries out of the league's saved state, newest
 * first and a page at a time, starting before a time that the asker names. writeOnBoard adds to
 * the board that tellBoard reads. noteBattle answers no request: it notes an attack for both
 * leagues and may go on to callToBattle, which sends one message to the lords being played.
 */
#include "sandbox/world/Goal.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// So many entries are told at a time.
constexpr int kLogPage = 20;
constexpr int kLongestBoard = 500;

/// The operands: the lord, the time before which he wants to know more, and whether he asks for battles.
int tellLog(const Ask& ask, getAllianceEvent& reply) {
    constexpr int kBattles = 4;
    const League* league = findLeague(ask.world, ask.lord());
    if (league == nullptr) return kNoAlliance;
    const auto& log = league->state.getallianceevent().allianceeventinfo();
    for (auto entry = log.rbegin(); entry != log.rend() && reply.allianceeventinfo_size() < kLogPage; ++entry) {
        // With the flag set only battles pass, without it only the other events do. Entries that
        // fail do not count towards the page, so the search goes on to older ones.
        if (entry->eventtime() < ask.number(1) && (entry->eventtype() == kBattles) == ask.flag(2)) {
            *reply.add_allianceeventinfo() = *entry;
        }
    }
    return kDone;
}

/// The operands: the lord, and the time before which he wants to read more.
int tellBoard(const Ask& ask, getAllianceComments& reply) {
    const League* league = findLeague(ask.world, ask.lord());
    if (league == nullptr) return kNoAlliance;
    const auto& board = league->state.getalliancecomments().alliancecomment();
    for (auto entry = board.rbegin(); entry != board.rend() && reply.alliancecomment_size() < kLogPage; ++entry) {
        // The bound itself is left out, so the time of the last comment on one page can serve to
        // ask for the next.
        if (entry->commenttime() < ask.number(1)) *reply.add_alliancecomment() = *entry;
    }
    return kDone;
}

/// The operands: the lord, the alliance, and the text. Strangers write there too.
int writeOnBoard(const Ask& ask, commentAlliance&) {
    League* league = ask.world.findLeague(ask.number(1));
    if (league == nullptr || league->isDissolved()) return kNoAlliance;
    if (ask.text(2).empty()) return kRefused;
    const loginToCp::RoleInfo& role = ask.lord().getRole();
    auto& board = *league->state.mutable_getalliancecomments()->mutable_alliancecomment();
    const int64_t last = board.empty() ? 0 : board.rbegin()->commenttime();
    auto& comment = *board.Add();
    comment.set_rolename(role.name());
    comment.set_alliancename(role.alliancename());
    comment.set_viplevel(role.viplevel());
    comment.set_content(ask.text(2));
    // Times on a board must rise strictly, or tellBoard, which pages by time alone, could skip a
    // comment at the edge of a page. Two comments written at 5000 are kept as 5000 and 5001.
    comment.set_commenttime(std::max(ask.world.now(), last + 1));
    // New comments are added at the end, so cutting from the front drops the oldest.
    if (board.size() > kLongestBoard) board.DeleteSubrange(0, board.size() - kLongestBoard);
    return kDone;
}

}  // namespace

void noteBattle(World& world, const Lord& attacker, const Goal& goal) {
    const std::string& name = attacker.getRole().name();
    const std::string& target = goal.owner != nullptr ? goal.owner->getRole().name() : goal.name;
    if (League* league = findLeague(world, attacker))
        note(world, *league, League::Deed::Attacks, {name, target, goal.nodeId});
    League* league = goal.owner != nullptr ? findLeague(world, *goal.owner) : nullptr;
    // The attacker's league has had its note by now; a goal without an owner, or an owner without
    // a league, needs no more.
    if (league == nullptr) return;
    note(world, *league, League::Deed::IsAttacked, {target, goal.nodeId});
    if (goal.owner->getAccount().empty()) callToBattle(world, {*goal.owner, goal.nodeId, false, true});
}

void callToBattle(World& world, const CallToBattle& call) {
    // How a call is shown, by who calls for what.
    enum CallType { kAttackForAll = 9, kAttackForAllies = 10, kDefenceForAll = 11, kDefenceForAllies = 12 };
    const loginToCp::RoleInfo& role = call.caller.getRole();
    systemMessage news;
    news.set_msgtype(call.isToAllies ? (call.isAttacker ? kAttackForAllies : kDefenceForAllies)
                                     : (call.isAttacker ? kAttackForAll : kDefenceForAll));
    news.set_roleid(role.id());
    news.set_rolename(role.name());
    news.set_viplevel(role.viplevel());
    news.set_content(role.name() + ":" + std::to_string(call.nodeId));
    news.set_sendtime(world.now());
    for (const auto& lord : world.getLords()) {
        // A call to allies also reaches the caller himself, since his alliance equals his own.
        const bool isMeant = !call.isToAllies || lord->getRole().allianceid() == role.allianceid();
        if (isMeant && world.isPlayed(*lord)) world.tell(*lord, news);
    }
}

void addBoard(World& world) {
    world.on(tellLog);
    world.on(tellBoard);
    world.on(writeOnBoard);
}
