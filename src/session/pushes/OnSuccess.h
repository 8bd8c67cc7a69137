#pragma once

#include <vector>

#include "base/BMLog.h"
#include "model/Front.h"
#include "net/Messages.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

using FieldNames = std::vector<std::string_view>;

/// Whether all these fields came; a list has to have entries. Logs what is missing.
bool hasFields(const google::protobuf::Message& message, const FieldNames& names);

/// Whether the server has done it: not when the message lacks its status or a needed field, or tells of a refusal,
/// which the player hears.
template <class Message>
bool isDone(const Message& message, const FieldNames& needed = {}) {
    if (!hasFields(message, {"operateStatus"})) return false;
    if (message.operatestatus() != iSUCCESS) {
        alertRespInfo(message.operatestatus());
        return false;
    }
    return hasFields(message, needed);
}

/// An observer that reads the message for itself: it hears only what brings this one.
template <class Kind, class Function>
struct ObserverOf : Function {
    using Message = Kind;
};

/// Makes an observer of a function that applies a message, where that has been carried out and brings what is needed.
/// The function may also ask whether the player is online, or hears of what happened while he was away.
///
///     observe(session, "event_declare_war_x", onSuccess(&respDeclareWar, {"roleId", "roleName"}));
template <class Message, class... Online>
auto onSuccess(void (*apply)(const Message&, Online... isOnline), const FieldNames& needed = {}) {
    const auto run = [apply, needed](const args& envelope) {
        const auto& message = getMessage<Message>(envelope);
        if (!isDone(message, needed)) return;
        if constexpr (sizeof...(Online) == 0) {
            apply(message);
        } else {
            apply(message, !envelope.isoffline());
        }
    };
    return ObserverOf<Message, std::remove_const_t<decltype(run)>>{run};
}

/// The same for a function that takes the whole envelope: onSuccess<transferAlliance>(&parseAllianceTransfer).
template <class Message>
auto onSuccess(void (*apply)(const args&)) {
    const auto run = [apply](const args& envelope) {
        if (isDone(getMessage<Message>(envelope))) apply(envelope);
    };
    return ObserverOf<Message, std::remove_const_t<decltype(run)>>{run};
}
