/*
 * Plays the help that members of an alliance give each other, with building queues and with grain
 * and iron. Handlers answer what the player asks for, lists, or gives; two timers play the allies,
 * who help him and ask for his help in turn. A queue's canrequesthelp flag carries the state:
 * false means that help is wanted, true that it may still be asked for or has been given.
 * Resources sent by an ally travel in the player's single helpresourcetransport, so one cart is
 * under way at a time.
 */
#include <map>

#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/ModelTypes.h"
#include "model/city/CoolingQueues.h"
#include "model/world/MarchTime.h"
#include "sandbox/world/Counts.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// How the login counts what was asked for today.
enum Action { kQueueHelp = 13, kResourceHelp = 14 };

// In milliseconds: six hours and a hundred seconds more.
constexpr int kSixHours = 21'700'000;

/// What one member's help takes off a queue.
constexpr int kHelpedMillis = 300'000;
/// Allies take their time.
constexpr int64_t kPause = 20'000;
// How long a cart is under way, from sendCart until supplyPlayer may unload it.
constexpr int64_t kJourney = 20'000;

using Queue = loginToCp::UpgradeQueueInfo;
using Need = getResourceTransportInfo::TransportRequestInfo;

auto& getNeeds(Lord& lord) {
    return *lord.state.mutable_getresourcetransportinfo()->mutable_transportrequestinfo();
}

// The lord himself is among them. An alliance of 0 means none, so such a lord gets an empty list
// rather than all the others without an alliance.
std::vector<Lord*> getMembers(const World& world, const Lord& lord) {
    std::vector<Lord*> members;
    const int64_t alliance = lord.getRole().allianceid();
    for (const auto& other : world.getLords()) {
        if (alliance != 0 && other->getRole().allianceid() == alliance) members.push_back(other.get());
    }
    return members;
}
std::vector<Lord*> getAllies(const World& world, const Lord& lord) {
    std::vector<Lord*> allies = getMembers(world, lord);
    std::erase(allies, &lord);
    return allies;
}

// Both are in milliseconds, the start and the length, so a smaller usedtime brings the end nearer.
int64_t getEnd(const Queue& queue) {
    return queue.lasttime() + queue.usedtime();
}
/// Whether the lord has asked for help with his queue.
bool isOpen(const Queue& queue, int64_t now) {
    return queue.type() == 0 && !queue.canrequesthelp() && getEnd(queue) > now;
}
/// The number by which the members know it.
int64_t getId(const Lord& lord, const Queue& queue) {
    // Lord 42 and queue 3 give 423. The index must stay below 10, or the number would run into
    // those of the next lord: 42 with 13 gives 433, as does 43 with 3.
    return 10 * lord.getId() + queue.index();
}
// The start stays as it is, so the end moves five minutes nearer. It may then lie in the past, and
// isOpen no longer counts the queue.
void shorten(Queue& queue) {
    queue.set_usedtime(queue.usedtime() - kHelpedMillis);
}

/// False when the lord has asked often enough today.
bool countRequest(const Ask& ask, Action action, int most) {
    // This both tests and counts, so callers do it after their other checks; a request refused for
    // another reason uses up nothing.
    const int64_t now = ask.world.now();
    if (countToday(ask.lord(), action, now) >= most) return false;
    countOneMore(ask.lord(), action, now);
    return true;
}

// The player's own open queues are listed too, since getMembers includes him.
int tellQueues(const Ask& ask, getCoolingClearInfo& reply) {
    for (const Lord* member : getMembers(ask.world, ask.lord())) {
        for (const Queue& queue : member->getLogin().upgradequeueinfo()) {
            if (!isOpen(queue, ask.world.now())) continue;
            auto& info = *reply.add_clearinfo();
            info.set_queueid(getId(*member, queue));
            info.set_requesterid(member->getId());
            info.set_requestername(member->getRole().name());
            info.set_coolingtimeover(getEnd(queue));
        }
    }
    return kDone;
}

/// The operands: the lord, the city, and the building queue.
int askForQueue(const Ask& ask, postCoolingClear&) {
    Lord& lord = ask.lord();
    const int64_t index = ask.number(2);
    auto* queue = findIn(lord.getLogin().mutable_upgradequeueinfo(),
                         [=](const Queue& one) { return one.type() == 0 && one.index() == index; });
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(lord.getRole().level());
    if (lord.getRole().allianceid() == 0 || queue == nullptr || !queue->canrequesthelp()) return kRefused;
    // All queues share one count for the day, but the queue numbered kCount has a limit lower by
    // one. With 3 from the row, the others may be asked for until 4 requests are counted, this one
    // only until 3 are.
    const int most = grants->getCoolingHelpTimes() + (index == CoolingQueues::kCount ? 0 : 1);
    if (!countRequest(ask, kQueueHelp, most)) return kNoneLeft;
    // From here on isOpen holds until the queue ends, and helpPlayer finds it.
    queue->set_canrequesthelp(false);
    return kDone;
}

/// It takes a while to arrive; the player hears of it then.
void sendCart(const World& world, Lord& player, const Lord& ally, int grain, int iron) {
    // This overwrites a cart that is still under way, so callers make sure that there is none.
    auto& transport = *player.state.mutable_helpresourcetransport();
    transport.set_helperid(ally.getId());
    transport.set_helpername(ally.getRole().name());
    transport.set_grain(grain);
    transport.set_iron(iron);
    transport.set_arrivetime(world.now() + kJourney);
    // Type 0 is a cart on its way; supplyPlayer tells of the arrival with type 1.
    transport.set_type(0);
}

/// A small lord is thanked with what he can use.
void thank(const World& world, Lord& player, const Lord& ally) {
    constexpr int kThanks = 2000;
    const bool isSmall = player.getRole().level() < kExperienced;
    // When the player helps several queues at once, the first ally's cart blocks the later ones,
    // so he is thanked once.
    if (isSmall && !player.state.has_helpresourcetransport()) sendCart(world, player, ally, kThanks, kThanks);
}

/// Helps with the queue of this number, or with all. What the player has helped with is no longer asked for.
bool help(const Ask& ask, int64_t queueId) {
    bool hasHelped = false;
    for (Lord* ally : getAllies(ask.world, ask.lord())) {
        for (Queue& queue : *ally->getLogin().mutable_upgradequeueinfo()) {
            // A queueId of 0 matches each open queue.
            if (!isOpen(queue, ask.world.now()) || (queueId != 0 && getId(*ally, queue) != queueId)) continue;
            shorten(queue);
            // This closes the queue for isOpen, so it can't be helped a second time and leaves the
            // list of tellQueues.
            queue.set_canrequesthelp(true);
            hasHelped = true;
            thank(ask.world, ask.lord(), *ally);
        }
    }
    return hasHelped;
}
/// The operands: the lord, and the number of the queue.
int helpOne(const Ask& ask, helpCoolingClear&) {
    // A 0 is refused here because help would take it to mean all queues.
    return ask.number(1) != 0 && help(ask, ask.number(1)) ? kDone : kRefused;
}
int helpAll(const Ask& ask, helpAllCoolingClear&) {
    return help(ask, 0) ? kDone : kRefused;
}

int tellNeeds(const Ask& ask, getResourceTransportInfo& reply) {
    for (Lord* member : getMembers(ask.world, ask.lord())) {
        for (const Need& need : getNeeds(*member)) *reply.add_transportrequestinfo() = need;
    }
    return kDone;
}

/// The operands: the lord, the city, the grain, and the iron.
int askForResources(const Ask& ask, postResourceTransport&) {
    Lord& lord = ask.lord();
    const int64_t grain = ask.number(2);
    const int64_t iron = ask.number(3);
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(lord.getRole().level());
    if (lord.getRole().allianceid() == 0 || lord.getLevel(iTYPE_TOWN_MARKET) == 0) return kRefused;
    // One of the two may be 0, but not both, and neither may be negative.
    if (std::min(grain, iron) < 0 || std::max(grain, iron) == 0) return kRefused;
    // The limit holds for grain and iron separately: with 5000, asking for 5000 of each passes,
    // while 5001 of one alone is too much.
    if (std::max(grain, iron) > grants->getResourceTransCount()) return kTooLow;
    if (!countRequest(ask, kResourceHelp, grants->getResourceHelpTimes())) return kNoneLeft;
    Need& need = *getNeeds(lord).Add();
    need.set_transportrequestid(ask.world.makeId());
    need.set_requesterid(lord.getId());
    need.set_requestername(lord.getRole().name());
    need.set_grain(static_cast<int>(grain));
    need.set_iron(static_cast<int>(iron));
    need.set_requesttime(ask.world.now());
    return kDone;
}

/// The operands: the lord, the number of the request, and the city.
int sendResources(const Ask& ask, helpResourceTransport&) {
    const auto isIt = [id = ask.number(1)](const Need& one) { return one.transportrequestid() == id; };
    for (Lord* ally : getAllies(ask.world, ask.lord())) {
        const Need* need = findIn(&getNeeds(*ally), isIt);
        if (need == nullptr) continue;
        // The amounts are copied because need points into the list from which the request is
        // erased below. The ally gets them at once, without a cart.
        const Price price{.grain = need->grain(), .iron = need->iron()};
        if (!ask.lord().pay(price)) return kTooPoor;
        ally->earn(price);
        eraseFrom(&getNeeds(*ally), isIt);
        return kDone;
    }
    return kRefused;
}

/// The operands: the lord, and the number of his request.
int cancelRequest(const Ask& ask, cancelResourceTransport&) {
    const auto isIt = [id = ask.number(1)](const Need& one) { return one.transportrequestid() == id; };
    const Need* need = findIn(&getNeeds(ask.lord()), isIt);
    if (need == nullptr) return kRefused;
    auto& counter = ask.lord().getCounter(kResourceHelp);
    // Only a request made on the present game day is taken off the count; an older one belongs to
    // a day that is over.
    if (getGameDay(need->requesttime()) == getGameDay(ask.world.now()))
        counter.set_remaincount(counter.remaincount() - 1);
    eraseFrom(&getNeeds(ask.lord()), isIt);
    return kDone;
}

/// The ally who comes next helps with each of the player's queues; none helps twice.
void helpPlayer(World& world, Lord& player, std::map<int64_t, size_t>& helped) {
    const std::vector<Lord*> allies = getAllies(world, player);
    std::map<int64_t, size_t> open;
    for (Queue& queue : *player.getLogin().mutable_upgradequeueinfo()) {
        if (!isOpen(queue, world.now())) continue;
        // The reference is to the entry in open, so the increment below lands there. Only open
        // queues are carried over; a later queue with the same number starts again from 0.
        size_t& count = open[getId(player, queue)] = helped[getId(player, queue)];
        if (count >= allies.size()) continue;
        shorten(queue);
        helpCoolingClear help;
        help.set_num(queue.index());
        help.set_rolename(allies[count++]->getRole().name());
        world.tell(player, help);
    }
    helped = open;
}

/// Somebody who has enough sends what the player needs.
void supplyPlayer(World& world, Lord& player) {
    if (player.state.has_helpresourcetransport()) {
        // A copy, because the field is cleared before the goods are handed over and the player is
        // told.
        helpResourceTransport transport = player.state.helpresourcetransport();
        if (transport.arrivetime() > world.now()) return;
        player.state.clear_helpresourcetransport();
        player.earn({.grain = transport.grain(), .iron = transport.iron()});
        transport.set_type(1);
        return world.tell(player, transport);
    }
    auto& needs = getNeeds(player);
    // New requests are appended, so the first is the oldest. It has to wait for kPause before an
    // ally answers.
    if (needs.empty() || world.now() - needs[0].requesttime() < kPause) return;
    for (Lord* ally : getAllies(world, player)) {
        // The first ally who can pay sends the cart. If none can, the request stays and is tried
        // again on a later run.
        if (!ally->pay({.grain = needs[0].grain(), .iron = needs[0].iron()})) continue;
        sendCart(world, player, *ally, needs[0].grain(), needs[0].iron());
        return needs.DeleteSubrange(0, 1);
    }
}

/// Whoever was not helped in time has begun something else, and the player has heard of him already.
bool waitOn(World& world, const Lord& player) {
    for (Lord* ally : getAllies(world, player)) {
        for (Queue& queue : *ally->getLogin().mutable_upgradequeueinfo()) {
            if (queue.type() != 0 || queue.canrequesthelp()) continue;
            queue.set_lasttime(world.now());
            queue.set_usedtime(kSixHours);
            return true;
        }
    }
    return false;
}

}  // namespace

// The first ally loses all the queues he had and gets a single new one. Its canrequesthelp flag is
// left unset; isOpen needs it to be false.
void askForHelp(World& world, Lord& player) {
    const std::vector<Lord*> allies = getAllies(world, player);
    if (allies.empty()) return;
    auto* queues = allies[0]->getLogin().mutable_upgradequeueinfo();
    queues->Clear();
    Queue& queue = *queues->Add();
    queue.set_index(1);
    queue.set_type(0);
    queue.set_lasttime(world.now());
    queue.set_usedtime(kSixHours);
    postCoolingClear request;
    request.set_roleid(allies[0]->getId());
    world.tell(player, request);
}

// More than a count: when nothing is open, waitOn may restart an ally's queue, which is then
// counted as 1. A 0 therefore means that no ally has a request left, neither running nor overdue.
int countQueuesToHelp(World& world, const Lord& lord) {
    int count = 0;
    for (const Lord* ally : getAllies(world, lord)) {
        const auto& queues = ally->getLogin().upgradequeueinfo();
        count += static_cast<int>(
            std::count_if(queues.begin(), queues.end(), [&](const Queue& one) { return isOpen(one, world.now()); }));
    }
    return count == 0 && waitOn(world, lord) ? 1 : count;
}

void addHelp(World& world) {
    world.on(tellQueues);
    world.on(askForQueue);
    world.on(helpOne);
    world.on(helpAll);
    world.on(tellNeeds);
    world.on(askForResources);
    world.on(sendResources);
    world.on(cancelRequest);
    // The map lives in the lambda, which is mutable so that the counts last from one run to the
    // next.
    world.every(kPause, [helped = std::map<int64_t, size_t>()](World& world, Lord& player) mutable {
        helpPlayer(world, player, helped);
        supplyPlayer(world, player);
    });
    // When nobody needs the player any more, an ally begins to build.
    world.every(kHour / 2, [](World& world, Lord& player) {
        if (countQueuesToHelp(world, player) == 0) askForHelp(world, player);
    });
}
