#include "net/Request.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <optional>
#include <set>

#include "base/BMLog.h"
#include "engine/core/Scheduler.h"
#include "engine/core/TakeOut.h"
#include "net/BMNetMgr.h"
#include "net/EnvelopeLog.h"
#include "net/Notices.h"
#include "net/Routes.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr float kLongestWait = 30;

/// One request under way.
struct OpenRequest {
    int64_t id = 0;
    const Route* route = nullptr;
    Weak<Object> owner;
    Callback<const args&> handler;
    Callback<> unanswered;
    /// It has been given up, but its answer still counts.
    bool isLate = false;
};

/// What is open, the oldest first.
class RequestTable : public Object {
public:
    static RequestTable& shared() {
        static auto* table = new RequestTable;
        return *table;
    }

    int64_t add(OpenRequest request) {
        // Nobody could tell whether a reply is for the late request or for this one.
        drop([&](const OpenRequest& open) {
            return !open.owner || (open.isLate && open.route == request.route && open.owner == request.owner.get());
        });
        // Whoever ends all observers has ended this one, too.
        notifications().observe("event_stop_auto_requester", {this, &RequestTable::giveUpAll});
        const int64_t id = request.id = ++m_lLast;
        m_vecOpen.push_back(std::move(request));
        timers().scheduleOnce({this, [this, id] { waitNoLonger(id); }}, kLongestWait);
        return id;
    }
    /// No usable reply comes.
    void giveUp(int64_t id) {
        if (const auto request = take(id)) request->unanswered();
    }
    void answer(int64_t id, const args& reply) {
        const auto request = take(id);
        if (!request) return;
        request->route->isAnswer(reply) ? request->handler(reply) : request->unanswered();
    }

    std::vector<int64_t> findOldest(const Route& route) const {
        std::vector<int64_t> found;
        std::set<const Object*> owners;
        for (const OpenRequest& open : m_vecOpen) {
            if (open.route == &route && open.owner && owners.insert(open.owner.get()).second) found.push_back(open.id);
        }
        return found;
    }
    bool isAwaited() const {
        return std::ranges::any_of(m_vecOpen, [](const OpenRequest& open) { return open.owner && !open.isLate; });
    }

private:
    RequestTable() {
        notifications().setFarewell([this](const Object* owner) {
            drop([owner](const OpenRequest& open) { return owner == nullptr || open.owner == owner; });
        });
    }

    template <class Condition>
    void drop(const Condition& condition) {
        const std::vector<OpenRequest> dropped = takeOut(m_vecOpen, condition);
    }
    std::optional<OpenRequest> take(int64_t id) {
        std::vector<OpenRequest> taken = takeOut(m_vecOpen, [id](const OpenRequest& open) { return open.id == id; });
        return taken.empty() ? std::nullopt : std::optional(std::move(taken.front()));
    }
    void waitNoLonger(int64_t id) {
        const auto open = std::ranges::find(m_vecOpen, id, &OpenRequest::id);
        if (open == m_vecOpen.end()) return;
        open->isLate = true;
        const Callback<> unanswered = std::exchange(open->unanswered, {});
        unanswered();
    }
    void giveUpAll() {
        std::vector<int64_t> ids;
        for (const OpenRequest& open : m_vecOpen) ids.push_back(open.id);
        for (const int64_t id : ids) giveUp(id);
    }

    std::vector<OpenRequest> m_vecOpen;
    int64_t m_lLast = 0;
};

args makeEnvelope(const Route& route, const Operands& operands) {
    args envelope;
    envelope.set_servicekey(route.service);
    envelope.set_eventkey(route.event);
    auto* payload = envelope.GetReflection()->MutableMessage(&envelope, route.getField());
    const auto* inputMeta = payload->GetDescriptor()->FindFieldByName("inputMeta");
    for (const std::string& text : operands.getTexts()) payload->GetReflection()->AddString(payload, inputMeta, text);
    return envelope;
}

}  // namespace

void MessageName::noSuchName(std::string_view name) {
    LOG_ERROR("There is no message %s", name);
}

bool hasRequests() {
    return RequestTable::shared().isAwaited();
}

std::vector<int64_t> findAsked(const Route& route) {
    return RequestTable::shared().findOldest(route);
}

void answerRequests(const std::vector<int64_t>& requests, const args* reply) {
    RequestTable& table = RequestTable::shared();
    for (const int64_t id : requests) reply != nullptr ? table.answer(id, *reply) : table.giveUp(id);
}

bool sendRequest(Object* owner, MessageName message, const Operands& operands, const Callback<const args&>& handler,
                 const RequestOptions& options) {
    const Route* route = message.getRoute();
    if (route == nullptr) return false;
    const args envelope = makeEnvelope(*route, operands);
    LOG_PROTO("%s", toLogText(envelope));
    const Callback<> unanswered =
        options.unanswered ? Callback<>(owner, [run = options.unanswered] { run(); }) : Callback<>();
    int64_t id = 0;
    // The answer never comes within the send, but a broken connection may be reported there.
    if (owner != nullptr && (handler || unanswered)) {
        id = RequestTable::shared().add({.route = route, .owner = owner, .handler = handler, .unanswered = unanswered});
    }
    const bool sent = msgSendEx(envelope, options.wait);
    if (!sent) RequestTable::shared().giveUp(id);
    return sent;
}
