/*
 * Keeps the requests that wait for a reply, from add until an answer, a failure or the end of
 * their owner takes them out. A timer only marks a request as late: it stays in m_vecOpen, so that
 * its handler can still be reached. A request leaves the list before its callbacks run, except in
 * waitNoLonger, which takes the callback out instead; so callbacks may change the list.
 */
#include "net/OpenRequests.h"

#include <algorithm>
#include <set>

#include "engine/core/Scheduler.h"
#include "engine/core/TakeOut.h"
#include "net/Notices.h"
#include "net/Route.h"

namespace {

constexpr float kLongestWait = 30;

}  // namespace

OpenRequests& OpenRequests::sharedInstance() {
    static auto* requests = new OpenRequests;
    return *requests;
}

OpenRequests::OpenRequests() {
    notifications().setFarewell([this](const Object* owner) {
        // A null owner stands for all of them and empties the list.
        drop([owner](const Request& open) { return owner == nullptr || open.owner == owner; });
    });
}

template <class Condition>
void OpenRequests::drop(const Condition& condition) {
    // Neither callback of a dropped request runs. They are destroyed on return, when m_vecOpen is
    // already in order.
    const std::vector<Request> dropped = takeOut(m_vecOpen, condition);
}

int64_t OpenRequests::add(Request request) {
    // Nobody could tell whether a reply is for the late request or for this one.
    drop([&](const Request& open) {
        return !open.owner || (open.isLate && open.route == request.route && open.owner == request.owner.get());
    });
    // Whoever ends all observers has ended this one, too.
    notifications().observe("event_stop_auto_requester", {this, &OpenRequests::giveUpAll});
    // Ids start at 1, so 0 can stand for a request that was never added.
    const int64_t id = request.id = ++m_lLast;
    m_vecOpen.push_back(std::move(request));
    timers().scheduleOnce({this, [this, id] { waitNoLonger(id); }}, kLongestWait);
    return id;
}

std::vector<OpenRequests::Request> OpenRequests::take(int64_t id) {
    return takeOut(m_vecOpen, [id](const Request& open) { return open.id == id; });
}

void OpenRequests::giveUp(int64_t id) {
    for (const Request& request : take(id)) request.unanswered();
}

void OpenRequests::answer(int64_t id, const args& reply) {
    for (const Request& request : take(id)) {
        request.route->isAnswer(reply) ? request.handler(reply) : request.unanswered();
    }
}

void OpenRequests::giveUpAll() {
    // The ids are copied because a callback may add or remove requests during the loop. One added
    // meanwhile isn't given up, and an id that is gone by then finds nothing.
    std::vector<int64_t> ids;
    for (const Request& open : m_vecOpen) ids.push_back(open.id);
    for (const int64_t id : ids) giveUp(id);
}

void OpenRequests::waitNoLonger(int64_t id) {
    const auto open = std::ranges::find(m_vecOpen, id, &Request::id);
    if (open == m_vecOpen.end()) return;
    open->isLate = true;
    // Emptied before the call, so that a later giveUp can't run it again. After the call the
    // iterator may be invalid, as the callback may have changed m_vecOpen.
    const Callback<> unanswered = std::exchange(open->unanswered, {});
    unanswered();
}

std::vector<int64_t> OpenRequests::findAsked(const Route& route) const {
    std::vector<int64_t> found;
    std::set<const Object*> owners;
    for (const Request& open : m_vecOpen) {
        // The insertion comes last, so that only requests of this route use up their owner. If one
        // owner has asked 1 and 2 and another 3, the result is 1 and 3.
        if (open.route == &route && open.owner && owners.insert(open.owner.get()).second) found.push_back(open.id);
    }
    return found;
}

bool OpenRequests::isAwaited() const {
    return std::ranges::any_of(m_vecOpen, [](const Request& open) { return open.owner && !open.isLate; });
}
