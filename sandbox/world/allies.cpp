/*
 * Acts for the lords whom nobody plays, as seekers, officers and allies of the player. addAllies
 * registers three recurring jobs: decide answers waiting invitations and applications after a
 * while, answerCall reacts to a call that hearCall stored on the player, and a third passes one
 * habit at a time to callAlly, which can also be given other words. Apart from the battle help,
 * these lords act through World::ask with a message and operands, the same messages that a
 * player's deeds use.
 */
#include <algorithm>
#include <map>
#include <utility>

#include "sandbox/world/March.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// How long lords think about whom to join.
constexpr int64_t kThoughtMillis = 20'000;
/// Whoever asks to join them stands before their door.
constexpr int64_t kAnswerMillis = 1'500;

// Three things make such a lord: no account, a name, and not being a peasant. The choices below
// rest on it, so that a played lord is not made to act.
bool isNobodys(const Lord& lord) {
    return lord.getAccount().empty() && !lord.getRole().name().empty() && !isPeasant(lord);
}

/// A lord without alliance wants to join the player's.
void seek(World& world, Lord& player) {
    constexpr int kMostSeekers = 3;
    League* league = findLeague(world, player);
    if (league == nullptr || league->getRequests().size() >= kMostSeekers) return;
    populate(world);
    Lord* seeker = world.findLord([league](const Lord& lord) {
        const auto isHis = [&lord](const auto& one) { return one.requesterid() == lord.getId(); };
        return isNobodys(lord) && lord.getRole().allianceid() == 0 && findIn(&league->getRequests(), isHis) == nullptr;
    });
    if (seeker != nullptr) world.ask(*seeker, "applyAddAlliance", {seeker->getId(), league->getId()});
}

/// An alliance wants a player who has none.
void court(World& world, Lord& player) {
    if (player.getRole().allianceid() != 0) return;
    for (const auto& league : world.getLeagues()) {
        for (Lord* lord : listMembers(world, *league)) {
            if (!isNobodys(*lord) || findLeague(world, *lord, AllianceRight::Invite) == nullptr) continue;
            world.ask(*lord, "inviteRoleInAlliance", {lord->getId(), player.getId()});
            return;
        }
    }
}

// What an ally does if his office allows it. He asks the world for it, like a client.

struct AllyDeed {
    const char* word;
    MessageName message;
    Operands (*getOperands)(const Lord& ally, const Lord& player);
};
Operands nameHimself(const Lord& ally, const Lord& /*player*/) {
    return {ally.getId()};
}
Operands namePlayer(const Lord& ally, const Lord& player) {
    return {ally.getId(), player.getId()};
}
// The table can be constexpr because its lambdas capture nothing and so turn into plain function
// pointers. Promote and demote send the same message and differ only in the last operand, 0 or 1.
constexpr AllyDeed kAllyDeeds[] = {
    {"donate", "donateToAlliance",
     [](const Lord& ally, const Lord&) -> Operands {
         return {ally.getId(), 12'000, 0};
     }},
    {"board", "commentAlliance",
     [](const Lord& ally, const Lord& player) -> Operands {
         return {ally.getId(), ally.getRole().allianceid(),
                 "Thank you for your help, " + player.getRole().name() + "!"};
     }},
    {"learn", "upgradeAllianceTech",
     [](const Lord& ally, const Lord&) -> Operands {
         return {ally.getId(), 20'003};
     }},
    {"grow", "allianceUpgrade", nameHimself},
    {"promote", "regulateGrade",
     [](const Lord& ally, const Lord& player) -> Operands {
         return {ally.getId(), player.getId(), 0};
     }},
    {"demote", "regulateGrade",
     [](const Lord& ally, const Lord& player) -> Operands {
         return {ally.getId(), player.getId(), 1};
     }},
    {"lead", "transferAlliance", namePlayer},
    {"expel", "expelAlliance", namePlayer},
    {"disband", "disbandAlliance",
     [](const Lord& ally, const Lord&) -> Operands {
         return {ally.getId(), 1};
     }},
};

// What they do by themselves, in turn.

constexpr const char* kHabits[] = {"apply", "donate", "invite", "board"};

/// What lords whom nobody plays are asked, and since when they think about it: lord and alliance.
using Thoughts = std::map<std::pair<int64_t, int64_t>, int64_t>;

/// Those whom the player's alliance wants decide, and those whom he wants to join.
void decide(World& world, Lord& player, Thoughts& thoughts) {
    Thoughts open;
    // The first look at a pair stores the present time, so it is not ready at once; later looks
    // keep that time. With a start at 5,000 and a wait of 20,000 it is ready from 25,000 on.
    const auto isReady = [&](int64_t lord, int64_t league, int64_t millis) {
        const auto known = thoughts.find({lord, league});
        const int64_t since = known != thoughts.end() ? known->second : world.now();
        open[{lord, league}] = since;
        return world.now() - since >= millis;
    };
    for (const auto& lord : world.getLords()) {
        const auto& invitations = lord->state.getalliancerequestinfo().alliancerequestinfo();
        if (!isNobodys(*lord) || invitations.empty()) continue;
        const int64_t league = invitations[0].requesterid();
        // The id alone decides, so a lord always gives the same answer: 8 refuses, 10 accepts.
        // True arrives as a number other than 0, which answerInvitation reads as a refusal.
        const bool isRefused = lord->getId() % 4 == 0;
        if (isReady(lord->getId(), league, kThoughtMillis))
            world.ask(*lord, "confirmAlliancInvite", {lord->getId(), league, isRefused});
    }
    for (const auto& league : world.getLeagues()) {
        const auto isHis = [&player](const auto& one) { return one.requesterid() == player.getId(); };
        // The order matters: isReady notes the pair, so it may only run where the player has
        // really applied.
        if (findIn(&league->getRequests(), isHis) == nullptr ||
            !isReady(player.getId(), league->getId(), kAnswerMillis))
            continue;
        for (Lord* officer : listMembers(world, *league)) {
            if (!isNobodys(*officer)) continue;
            world.ask(*officer, "confirmAllianceRequest", {officer->getId(), player.getId(), 0});
            break;
        }
    }
    // Replacing the old map forgets pairs that were not seen on this look, so a later invitation
    // from the same alliance is thought about anew.
    thoughts = std::move(open);
}

/// As many as the player has there himself, and never just a few.
TroopInfo& gatherHelpers(World& world, Lord& ally, int playersMen) {
    constexpr const char* kHelpers = "Good Neighbours";
    constexpr int kFewest = 20;
    TroopInfo* troop = findIn(ally.getLogin().mutable_troopinfo(), [&ally](const TroopInfo& one) {
        return one.name() == kHelpers && one.status() <= kInside && one.nodeid() == ally.getCity().nodeid();
    });
    if (troop == nullptr) troop = &addTroop(world, ally, kHelpers);
    // Fills up but never takes away: for 35 men a troop of 12 gets 23 more, for 5 it is filled to
    // 20, and a troop of 50 stays as it is.
    const int missing = std::max(playersMen, kFewest) - countMen(*troop);
    if (missing > 0) addSoldiers(*troop, getAxemen(ally), missing, world.makeId());
    return *troop;
}

/// Whoever is called to a battle says whether he comes, and is seen there before it begins.
void answerCall(World& world, Lord& player) {
    constexpr int64_t kShortestWay = 1'000;
    constexpr int64_t kIsSeen = 4'000;
    constexpr int64_t kLongestWay = 6'000;
    if (player.callsFrom == 0 || world.now() < player.answerTime) return;
    // Clears the call at once, so it is answered a single time whatever follows; 0 stands for no
    // call.
    const int nodeId = std::exchange(player.callsFrom, 0);
    const std::vector<March> fights = findMarches(
        world, [&](const March& one) { return &one.lord == &player && one.isBattling() && one.goalNode() == nodeId; });
    Lord* ally = findAlly(world, player);
    if (ally == nullptr) return;
    const std::string& name = player.getRole().name();
    // In a city that is attacked nobody gets through the gate.
    if (fights.empty()) return void(speakAsAlly(world, player, "Hold your gate, " + name + "! I'm behind them."));
    const int64_t left = getEnd(world, fights.front()) - world.now();
    // The way must take at least a second and end four seconds before the battle, so under 5,000
    // ms he declines. Otherwise he uses what is left, up to six seconds: 8,000 gives a way of
    // 4,000, and 12,000 gives 6,000.
    if (left < kShortestWay + kIsSeen)
        return void(speakAsAlly(world, player, "Too late for me, " + name + ". Next time!"));
    TroopInfo& troop = gatherHelpers(world, *ally, countMen(fights.front().troop()));
    const std::string men = std::to_string(countMen(troop));
    sendTroop(world, *ally, troop, findGoal(world, player, nodeId), Order::Attack,
              static_cast<int>(std::min(left - kIsSeen, kLongestWay)));
    speakAsAlly(world, player, "I'm coming, " + name + ", with " + men + " axemen!");
}

}  // namespace

// Stores the place and the time from which answerCall may react. There is room for one call, so a
// newer one replaces it and restarts the wait.
void hearCall(const World& world, Lord& caller, int nodeId) {
    constexpr int64_t kThinks = 1'500;
    caller.callsFrom = nodeId;
    caller.answerTime = world.now() + kThinks;
}

// Takes the first member whom isNobodys accepts, in the order of listMembers. Null means that the
// player has no alliance, or one without such a member.
Lord* findAlly(World& world, const Lord& player) {
    const League* league = findLeague(world, player);
    if (league == nullptr) return nullptr;
    const std::vector<Lord*> members = listMembers(world, *league);
    const auto ally = std::ranges::find_if(members, [](const Lord* lord) { return isNobodys(*lord); });
    return ally != members.end() ? *ally : nullptr;
}

void callAlly(World& world, Lord& player, const std::string& word) {
    if (word == "apply") return seek(world, player);
    if (word == "invite") return court(world, player);
    Lord* ally = findAlly(world, player);
    for (const AllyDeed& deed : kAllyDeeds) {
        if (deed.word == word && ally != nullptr) world.ask(*ally, deed.message, deed.getOperands(*ally, player));
    }
}

void addAllies(World& world) {
    constexpr int64_t kLookMillis = 700;
    constexpr int64_t kHabitMillis = 1'700'000;
    const auto think = [thoughts = Thoughts()](World& world, Lord& player) mutable { decide(world, player, thoughts); };
    world.every(kLookMillis, think);
    world.every(kLookMillis, answerCall);
    const auto act = [habit = size_t{0}](World& world, Lord& player) mutable {
        // Goes round the four habits, one every 1,700 seconds, so the same one returns after 6,800
        // seconds.
        callAlly(world, player, kHabits[habit++ % std::size(kHabits)]);
    };
    // Nobody comes in the first minutes.
    world.every(kHabitMillis, act, World::First::AfterThem);
}
