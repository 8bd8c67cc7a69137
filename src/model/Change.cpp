/*
 * Sends a request and brings both outcomes to one callback: the status read from a reply, or
 * kUnanswered with an empty default reply.
 */
#include "model/Change.h"

#include "model/DataModel.h"
#include "protocol/VLProtocol.pb.h"

bool sendChange(MessageName message, const Operands& operands,
                const std::function<void(int status, const args& reply)>& settle) {
    // Both closures copy settle, because they may run after the caller's reference has ended.
    const auto respond = [settle, route = message.getRoute()](const args& reply) {
        settle(route->getStatus(reply), reply);
    };
    const auto giveUp = [settle] { settle(kUnanswered, args::default_instance()); };
    return request(DataModel::sharedInstance(), message, operands, respond, {.unanswered = giveUp});
}
