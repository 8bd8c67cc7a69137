/*
 * Finds the route of a message by its two keys, posts the message under the names chosen for it,
 * and then settles the requests that were waiting for it. Those requests are collected before any
 * observer runs. The flag for the first login and the hook for an ended occupation can change the
 * names that the route would give.
 */
#include "net/Dispatch.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "net/Notices.h"
#include "net/OpenRequests.h"
#include "net/Routes.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr std::pair<int, int> kLogin{1, 0};
constexpr std::pair<int, int> kAbandonOccupy{3, 11};

std::function<bool(int)>& occupationEnd() {
    static auto* function = new std::function<bool(int)>;
    return *function;
}

bool s_bIsFirstLogin = false;

/// Two messages ask the program for their name.
std::vector<std::string_view> chooseNames(const Route& route, const args& message) {
    const std::pair pair{route.service, route.event};
    if (pair == kLogin) {
        if (!route.isAnswer(message)) LOG_ERROR("The login has no status");
        // The exchange clears the flag, so one login message at most goes out under the first name
        // for each call of expectFirstLogin(true).
        return {std::exchange(s_bIsFirstLogin, false) ? route.names[0].name : route.getReplyName()};
    }
    // When the hook says that it has dealt with the message, the empty list keeps it from the
    // observers.
    if (pair == kAbandonOccupy && occupationEnd() && occupationEnd()(message.abandonoccupy().dstnodeid())) return {};
    return route.getNames(message);
}

}  // namespace

void expectFirstLogin(bool isExpected) {
    s_bIsFirstLogin = isExpected;
}

void setOccupationEnd(std::function<bool(int)> endOccupation) {
    occupationEnd() = std::move(endOccupation);
}

void dispatch(std::shared_ptr<const args> message, Delivery delivery) {
    // Holds the message while observers run; the reference below points into it.
    const auto envelope = box(std::move(message));
    const args& received = envelope->value();
    const Route* route = findRoute(received.servicekey(), received.eventkey());
    // A live message without a route still takes the wait layer away, so the player isn't left
    // behind it.
    if (delivery == Delivery::Live && (route == nullptr || !route->is(Route::kKeepsWaitLayer))) {
        const int messageId = combine(received.servicekey(), received.eventkey());
        post("event_remove_modal_layer", messageId);
    }
    if (route == nullptr) return;
    OpenRequests& requests = OpenRequests::sharedInstance();
    // Who asks while it is being heard waits for another one.
    const std::vector<int64_t> asked = requests.findAsked(*route);
    const std::vector<std::string_view> names = chooseNames(*route, received);
    for (const std::string_view name : names) notifications().post(name, envelope.get());
    const bool isReply = std::ranges::find(names, route->getReplyName()) != names.end();
    // Requests stay open when the message went out under other names only and the route doesn't
    // count it as dropped.
    if (!isReply && !route->isDropped(received)) return;
    for (const int64_t id : asked) isReply ? requests.answer(id, received) : requests.giveUp(id);
}
