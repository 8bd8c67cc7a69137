/*
 * Turns a message name and its operands into an envelope, registers whoever waits for the reply,
 * and sends it. The reply doesn't come back through this code: OpenRequests keeps the handler
 * under an id until it is answered or given up.
 */
#include "net/Request.h"

#include <google/protobuf/descriptor.h>

#include "base/BMLog.h"
#include "net/BMNetMgr.h"
#include "net/EnvelopeLog.h"
#include "net/OpenRequests.h"
#include "protocol/VLProtocol.pb.h"

namespace {

args makeEnvelope(const Route& route, const Operands& operands) {
    args envelope;
    envelope.set_servicekey(route.service);
    envelope.set_eventkey(route.event);
    // The route was found by a message name that isn't empty, so getField has a name to look for.
    // MutableMessage also marks the payload as present when there are no operands.
    auto* payload = envelope.GetReflection()->MutableMessage(&envelope, route.getField());
    const auto* inputMeta = payload->GetDescriptor()->FindFieldByName("inputMeta");
    // The texts go into one repeated field, so their order alone tells what each of them is.
    for (const std::string& text : operands.getTexts()) payload->GetReflection()->AddString(payload, inputMeta, text);
    return envelope;
}

}  // namespace

void MessageName::noSuchName(std::string_view name) {
    LOG_ERROR("There is no message %s", name);
}

bool hasRequests() {
    return OpenRequests::sharedInstance().isAwaited();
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
        id = OpenRequests::sharedInstance().add(
            {.route = route, .owner = owner, .handler = handler, .unanswered = unanswered});
    }
    const bool sent = msgSendEx(envelope, options.wait);
    // If a broken connection has already ended the request within the send, its id finds nothing
    // and unanswered doesn't run twice. The same holds for id 0, when nobody waits.
    if (!sent) OpenRequests::sharedInstance().giveUp(id);
    return sent;
}
