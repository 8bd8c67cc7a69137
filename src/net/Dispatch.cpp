#include "net/Dispatch.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "engine/core/Notifications.h"
#include "net/Request.h"
#include "net/Routes.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr std::pair<int, int> kLogin{1, 0};
constexpr std::pair<int, int> kAbandonOccupy{3, 11};

std::function<bool(int)>& occupationEnd() {
    static auto* function = new std::function<bool(int)>;
    return *function;
}

/// Two messages ask the program for their name.
std::vector<std::string_view> chooseNames(const Route& route, const args& message) {
    const std::pair pair{route.service, route.event};
    if (pair == kLogin) {
        if (!route.isAnswer(message))
            LOG_ERROR("!in_pArgs->has_logintocp() || !in_pArgs->logintocp().has_operatestatus()");
        const bool first = SessionState::sharedInstance().takeFirstLogin();
        return {first ? route.names.front().name : route.names.back().name};
    }
    if (pair == kAbandonOccupy && occupationEnd() && occupationEnd()(message.abandonoccupy().dstnodeid())) return {};
    return route.getNames(message);
}

}  // namespace

void setOccupationEnd(std::function<bool(int)> endOccupation) {
    occupationEnd() = std::move(endOccupation);
}

void handleByteArray(std::string_view bytes) {
    auto message = std::make_unique<args>();
    if (!message->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) {
        LOG_WARN("!t_pArgs->ParseFromArray(in_pArrByteData, in_iDataSize)~");
        return;
    }
    if (!message->has_servicekey() || !message->has_eventkey()) {
        LOG_WARN("!t_pArgs->has_servicekey() || !t_pArgs->has_eventkey()~");
        return;
    }
    LOG_DEBUG("[%d][%d]", message->servicekey(), message->eventkey());
    const Route* route = findRoute(message->servicekey(), message->eventkey());
    SessionState::sharedInstance().receive(std::move(message), route != nullptr && route->is(Route::kEarly));
}

void dispatch(args message, Delivery delivery) {
    const auto envelope = box(std::move(message));
    const args& received = envelope->value();
    const Route* route = findRoute(received.servicekey(), received.eventkey());
    if (delivery == Delivery::Live && (route == nullptr || !route->is(Route::kKeepsWaitLayer))) {
        const int messageId = combine(received.servicekey(), received.eventkey());
        post("event_remove_modal_layer", box(messageId).get());
    }
    if (route == nullptr) return;
    const ReplyDelivery reply;
    const std::vector<std::string_view> names = chooseNames(*route, received);
    for (const std::string_view name : names) post(name, envelope.get());
    if (route->getNames(received).empty()) ReplyDelivery::leaveUnanswered(*route);
}
