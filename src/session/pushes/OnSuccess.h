#pragma once

#include <vector>

#include "base/BMLog.h"
#include "model/Front.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

using FieldNames = std::vector<std::string_view>;

/// Whether all these fields came; a list has to have entries. Logs what is missing.
bool hasFields(const google::protobuf::Message& message, const FieldNames& names);

/// The message of this kind in the envelope; its default when there is none.
template <class Message>
const Message& getMessage(const args& envelope) {
    static const auto* field = args::descriptor()->FindFieldByName(Message::descriptor()->name());
    return static_cast<const Message&>(args::GetReflection()->GetMessage(envelope, field));
}

/// Makes an observer of a function that applies a message. One that lacks its status or a needed field changes nothing,
/// and the player is told of a refusal. The function may also ask whether the player is online, or hears of what
/// happened while he was away.
///
///     observe(session, "event_declare_war_x", onSuccess(&respDeclareWar, {"roleId", "roleName"}));
template <class Message, class... Online>
auto onSuccess(void (*apply)(const Message&, Online... isOnline), const FieldNames& needed = {}) {
    return [apply, needed](const args& envelope) {
        const auto& message = getMessage<Message>(envelope);
        if (!hasFields(message, {"operateStatus"})) return;
        if (message.operatestatus() != iSUCCESS) return alertRespInfo(message.operatestatus());
        if (!hasFields(message, needed)) return;
        if constexpr (sizeof...(Online) == 0) {
            apply(message);
        } else {
            apply(message, !envelope.isoffline());
        }
    };
}
