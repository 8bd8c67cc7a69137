#include "net/Request.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>

#include "base/BMLog.h"
#include "engine/core/Scheduler.h"
#include "net/BMNetMgr.h"
#include "net/EnvelopeLog.h"
#include "net/Notices.h"
#include "net/Routes.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr float kLongestWait = 30;

/// Who has had an answer from the reply that is being delivered.
std::set<const Object*>& answered() {
    static auto* owners = new std::set<const Object*>;
    return *owners;
}

/// Heard by those alone who wait for a reply of this message.
std::string getFailureName(const Route& route) {
    return "unanswered " + std::to_string(route.getMessageId());
}

/// Heard when the connection is lost or closed: what was asked there is never answered.
constexpr std::string_view kConnectionEnd = "event_stop_auto_requester";

/// One request under way. It observes its reply and its failures in a slot of its own, and so ends with its owner's
/// other observers.
class Call : public Object {
public:
    Call(Object* owner, const Route& route, const Callback<Object*>& handler, std::function<void()> unanswered)
        : m_pOwner(owner), m_oRoute(route), m_oHandler(handler), m_oUnanswered(std::move(unanswered)) {
        calls().insert(this);
    }
    ~Call() override { calls().erase(this); }
    static std::set<Call*>& calls() {
        static auto* calls = new std::set<Call*>;
        return *calls;
    }

    void begin(const Ref<Call>& self) {
        static int64_t lastSlot = 0;
        // Nobody could tell whether a reply is for the late call or for this one.
        ignore(m_pOwner.get(), m_oRoute, getLateSlot());
        listen(self, ++lastSlot);
        m_oStrTimer = "request " + std::to_string(m_lSlot);
        timers().schedule({m_pOwner.get(), m_oStrTimer, [self] { self->waitNoLonger(self); }},
                          {.repeats = 0, .delay = kLongestWait});
    }
    /// No usable reply comes.
    void giveUp() {
        if (!isPending()) return;
        end();
        fail();
    }

    /// Late answers are no longer waited for.
    bool isAwaited() const { return m_lSlot > 0 && m_pOwner && isPending(); }

private:
    /// Of the last call that was not answered in time. Its answer still counts.
    int64_t getLateSlot() const { return -m_oRoute.getMessageId(); }

    void listen(const Ref<Call>& self, int64_t slot) {
        m_lSlot = slot;
        Object* owner = m_pOwner.get();
        notifications().observe(m_oRoute.getReplyName(), {owner, [self](Object* reply) { self->answer(reply); }}, slot);
        notifications().observe(getFailureName(m_oRoute), {owner, [self] { self->answer(nullptr); }}, slot);
        notifications().observe(kConnectionEnd, {owner, [self] { self->giveUp(); }}, slot);
    }
    static void ignore(const Object* owner, const Route& route, int64_t slot) {
        notifications().unobserve(owner, route.getReplyName(), slot);
        notifications().unobserve(owner, getFailureName(route), slot);
        notifications().unobserve(owner, kConnectionEnd, slot);
    }
    void waitNoLonger(const Ref<Call>& self) {
        if (!isPending()) return;
        end();
        listen(self, getLateSlot());
        fail();
    }
    void fail() {
        if (const auto unanswered = std::exchange(m_oUnanswered, nullptr)) unanswered();
    }
    bool isPending() const { return notifications().isObservedBy(m_pOwner.get(), getFailureName(m_oRoute), m_lSlot); }
    void end() const {
        ignore(m_pOwner.get(), m_oRoute, m_lSlot);
        timers().unschedule(m_pOwner.get(), m_oStrTimer);
    }
    void answer(Object* reply) {
        if (!isPending() || !answered().insert(m_pOwner.get()).second) return;
        end();
        const args* envelope = unbox<args>(reply);
        if (envelope == nullptr || !m_oRoute.isAnswer(*envelope)) return fail();
        m_oHandler(reply);
    }
    Weak<Object> m_pOwner;
    const Route& m_oRoute;
    Callback<Object*> m_oHandler;
    std::function<void()> m_oUnanswered;
    int64_t m_lSlot = 0;
    std::string m_oStrTimer;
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
    return std::ranges::any_of(Call::calls(), &Call::isAwaited);
}

ReplyDelivery::ReplyDelivery() : m_setOuter(std::exchange(answered(), {})) {}
ReplyDelivery::~ReplyDelivery() {
    answered() = std::move(m_setOuter);
}
void ReplyDelivery::leaveUnanswered(const Route& route) {
    notifications().post(getFailureName(route));
}

bool sendRequest(Object* owner, MessageName message, const Operands& operands, const Callback<Object*>& handler,
                 const RequestOptions& options) {
    const Route* route = message.getRoute();
    if (route == nullptr) return false;
    const args envelope = makeEnvelope(*route, operands);
    LOG_PROTO("%s", toLogText(envelope));
    const auto call = Ref<Call>::adopt(new Call(owner, *route, handler, options.unanswered));
    // The answer never comes within the send, but a broken connection may be reported there.
    if (handler || options.unanswered) call->begin(call);
    const bool sent = msgSendEx(envelope, options.wait);
    if (!sent) call->giveUp();
    return sent;
}
